#pragma once

#include <string>
#include <string_view>

namespace velmo::loom {

// The tags of the text markup, as far as looking texts up has to know them.

/// The position tag that a text starts with, "<po=c>"; empty when there is none.
std::u16string_view PositionTag(std::u16string_view text);

/// A text without its position tags, wherever they stand.
std::u16string RemovePositionTags(std::u16string_view text);

/// A translation between the position tags of its source, as far as it lacks them.
std::u16string FramePosition(std::u16string_view source, std::u16string_view text);

/// Closes the colour, size and style spans that a text leaves open, in the order of their opening.
std::u16string CloseSpans(std::u16string_view text);

/// "<co=FF0000>" with its letters in lower case, everywhere in a text.
std::u16string LowerColorTags(std::u16string_view text);
/// "<co=255,0,0>" as "<co=ff0000>".
std::u16string HexColorTags(std::u16string_view text);
/// "<co=ff0000>" as "<co=255,0,0>".
std::u16string DecimalColorTags(std::u16string_view text);

/// Line feeds as the markup writes them, "<br>".
std::u16string MarkLineBreaks(std::u16string_view text);

}  // namespace velmo::loom
