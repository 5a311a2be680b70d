#pragma once

#include <functional>
#include <string>

namespace host {

/// What the host itself paints over the program's finished picture on its way into the window:
/// short notices and boxes. The picture stays as it is.
class Overlay {
 public:
  static void AddToast(std::u16string text, int milliseconds);
  /// A notice appeared or is due to go.
  static bool HasChanged();

  /// Shows the picture in the window, with the notices and whatever `paint` adds.
  static void Show(const std::function<void()>& paint = nullptr);
};

}  // namespace host
