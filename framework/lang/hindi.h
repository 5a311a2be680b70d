#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace velmo::loom {

/// A Devanagari sequence and the glyphs that stand for it in the font that draws Hindi.
struct HindiPair {
  std::u16string_view Source, Glyphs;
};

/// In the order in which they are applied: longer sequences come before their parts.
extern const std::vector<HindiPair> kHindiMap;

/// Hindi in the encoding of a font from before Unicode: glyphs in the order in which they are
/// drawn.
std::u16string ConvertToChanakya(std::u16string text);

}  // namespace velmo::loom
