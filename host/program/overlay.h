#pragma once

#include <functional>
#include <string>

namespace host {

/// What the host itself lays over the program's finished picture on its way into the window: short
/// notices, and boxes that the player answers. The picture stays as it is.
class Overlay {
 public:
  /// Runs for every GUI event, and returns true once the player is done with it.
  using Box = std::function<bool()>;

  static void AddToast(std::u16string text, int milliseconds);

  /// Stays open while the program goes on. Another box takes the open one's place.
  static void OpenBox(Box box);
  /// While a box is open all input is for it, and the program sees none.
  static void StepOpenBox();
  /// Shows a box what the player did; true once they are done with it.
  static bool Step(const Box& box);

  /// The window shows an old picture.
  static void Renew();
  /// Paints the window if that is due. A resting program draws nothing, and showing its picture
  /// again would only cost power.
  static void ShowWhatChanged();
  /// The same with another box than the open one.
  static void ShowWhatChanged(const Box& box);

  static void Clear();
};

}  // namespace host
