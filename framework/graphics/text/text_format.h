#pragma once

#include <optional>
#include <string_view>

namespace velmo::loom {

/// Moves or resizes one text in languages other than Japanese, so that a screen laid out for
/// Japanese has room for its translation. The default changes nothing.
class TextFormat {
 public:
  TextFormat() = default;
  /// Size, x, y and anchor, separated by commas, each of which may be left out: "10,,+1". Positions
  /// may begin with "+", "-", "*" or "/". Raises when a number can't be read.
  explicit TextFormat(std::u16string_view format);
  static TextFormat Create(std::u16string_view format) { return TextFormat(format); }

  /// Changes nothing.
  bool IsEmpty() const { return font_ == -1 && !x_ && !y_ && anchor_ == -1; }
  /// -1 keeps the size.
  int GetFont() const { return font_; }
  float GetX(float basis) const { return Apply(x_, basis); }
  float GetY(float basis) const { return Apply(y_, basis); }
  int GetAnchor(int anchor) const;

 private:
  struct Rule {
    char16_t operation = 0;  // 0 replaces the position
    int tenths = 0;
  };
  static std::optional<Rule> ReadRule(std::u16string_view field);
  static float Apply(const std::optional<Rule>& rule, float basis);

  int font_ = -1;
  std::optional<Rule> x_, y_;
  int anchor_ = -1;
};

}  // namespace velmo::loom
