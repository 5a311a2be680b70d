#pragma once

#include <functional>
#include <memory>
#include <string>

#include "host/program/component.h"
#include "host/program/options.h"

namespace host {

/// Runs the program: its frames, its window, and what it asks of them. UI thread only, but for
/// `Wake`, `HurryNextFrame` and `SendMessage`.
class Program {
 public:
  using Factory = std::function<std::unique_ptr<Component>()>;

  /// Starts, steps until the program quits, and finishes.
  static int Run(const Options& options, const Factory& create);

  static void Start(const Options& options, Factory create);
  /// One frame, and the time until the next; false once the program has quit. In a stepped run that
  /// time passes at once, as soon as every worker sleeps or has ended, and what is drawn leaves no
  /// pixels.
  static bool Step();
  /// The same, with pixels in any case: `Screen` holds the frame's picture afterwards.
  static bool StepWithPicture();
  /// The status of the run: 0, unless `SetFailed` was called, or it had no window and a failure was
  /// reported.
  static int Finish();

  /// Gives a run without a window another size, as the player would.
  static void Resize(int width, int height);
  /// After this frame the component goes and another one starts in its place.
  static void Replace(Factory create);

  static void SetFrameRate(int frames_a_second);
  static int FrameRate();
  static void RequestQuit();
  /// The run ends because of a failure.
  static void SetFailed();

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
  /// The next frame begins without waiting for its time; those after it keep their distance. From
  /// any thread. A stepped run has no wait to shorten.
  static void HurryNextFrame();
};

}  // namespace host
