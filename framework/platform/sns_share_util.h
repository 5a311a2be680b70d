#pragma once

#include <functional>
#include <string_view>

// This game doesn't use it.
namespace velmo::loom {

/// Hands a text and a link to another program of the player's choice.
class SNSShareUtil {
 public:
  using OnCaptureCompleted = std::function<void()>;

  /// The text is translated; "<br>" starts a new line.
  static void ShareText(std::u16string_view text, std::u16string_view url);
  /// Pictures are not shared: only the callback runs, two seconds later.
  static void ShareScreenshot(std::u16string_view text, std::u16string_view url,
                              OnCaptureCompleted method);
};

}  // namespace velmo::loom
