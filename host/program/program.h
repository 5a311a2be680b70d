#pragma once

#include <functional>
#include <memory>
#include <string>

#include "host/program/component.h"
#include "host/program/options.h"

namespace host {

/// Runs the program: its frames, its window, and what it asks of them. UI thread only, but for
/// `Wake` and `SendMessage`.
class Program {
 public:
  using Factory = std::function<std::unique_ptr<Component>()>;

  /// Runs until the program quits. 0 when no step failed.
  static int Run(const Options& options, const Factory& create);
  /// After this frame the component goes and another one starts in its place.
  static void Replace(Factory create);

  static void SetFrameRate(int frames_a_second);
  static int FrameRate();
  static void RequestQuit();

  /// Runs once a frame after the updates, until it returns false.
  static void AddRoutine(std::function<bool()> step);
  /// Writes the next finished picture to a PNG file.
  static void CaptureScreenshot(std::string file);

  /// Delivers a text to whoever listens under the name, at the start of the next frame.
  static void SendMessage(std::string name, std::u16string text);
  /// None stops listening.
  static void Listen(std::string name, std::function<void(const std::u16string&)> listener);

  /// Holds the program still and paints over its picture: `step` runs for every GUI event until it
  /// returns true. Without a window nobody could answer, so it must not be called.
  static void RunModal(const std::function<bool()>& step);
  /// The same while the program goes on, without any input, until `step` returns true. Another box
  /// takes the open one's place.
  static void OpenBox(std::function<bool()> step);
  /// Shows a line of text over the picture for a while.
  static void ShowToast(std::u16string text, int milliseconds);

  /// Work waits in `Component::ServeTasks`. From any thread.
  static void Wake();
};

}  // namespace host
