#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace velmo::loom::native::util {

/// Lists of texts as they cross the bridge to the device: one text, every item quoted, an absent
/// item empty. The two directions nest their separators in opposite orders, as the device does.
class StringUtil {
 public:
  using Text = std::optional<std::u16string>;
  using List = std::vector<Text>;
  using List2 = std::vector<List>;
  using List3 = std::vector<List2>;

  /// The characters that a backslash goes before inside the quotes.
  static constexpr std::u16string_view ESCAPES = u",&@\\";

  static std::u16string GetString(std::span<const Text> list);
  static std::u16string GetString(std::span<const List> lists);
  static std::u16string GetString(std::span<const List2> lists);

  static List GetStrArray(std::u16string_view packed);
  static List2 GetStrArray2(std::u16string_view packed);
  static List3 GetStrArray3(std::u16string_view packed);
};

}  // namespace velmo::loom::native::util
