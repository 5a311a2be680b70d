#pragma once

#include <functional>
#include <string_view>

namespace velmo::loom {

/// Hands a text and a link to another program of the player's choice.
class SNSShareUtil {
 public:
  using OnCaptureCompleted = std::function<void()>;

  /// The text is translated; "<br>" starts a new line.
  static void ShareText(std::u16string_view text, std::u16string_view url);
  /// Pictures are no longer shared: only the callback runs, two seconds later.
  static void ShareScreenshot(std::u16string_view text, std::u16string_view url,
                              OnCaptureCompleted method);
};

}  // namespace velmo::loom
