#pragma once

#include <array>
#include <cstddef>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace velmo::loom {

/// A text with its tags read: the letters that remain of it, and what the tags say between them.
/// What is no tag is text; nothing that a text holds is a failure.
struct Markup {
  enum class Tag {
    Letters,
    LineBreak,
    Color,
    EndColor,
    Size,
    EndSize,
    Style,
    EndStyle,
    Blink,
    EndBlink,
    Position,
    Pictograph,
    Outline,
    EndOutline,
    Button,
    PageBreak,
  };

  struct Item {
    Tag tag = Tag::Letters;
    size_t begin = 0, end = 0;  // of its letters
    std::u16string name;        // of a pictograph, or the letters of a position
    /// Those that were given; what is not a number is 0. Colours are one number, 0xRRGGBB.
    std::array<std::optional<int>, 4> numbers;

    int Number(size_t index = 0) const { return numbers[index].value_or(0); }
    bool IsIcon() const { return tag == Tag::Pictograph || tag == Tag::Button; }
  };

  static Markup Parse(std::u16string_view text);

  std::u16string letters;
  std::vector<Item> items;
};

}  // namespace velmo::loom
