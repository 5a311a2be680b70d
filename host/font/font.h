#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace host {

class Face;

enum class FontStyle { kNormal, kBold, kItalic };

struct PlacedGlyph {
  const Face* face = nullptr;
  unsigned index = 0;
  float x = 0, y = 0;  // on the baseline, from its start, y upwards
};

/// One line of text turned into glyphs. Lengths are shares of the font size.
struct ShapedText {
  std::vector<PlacedGlyph> glyphs;
  float width = 0;
  std::vector<float> ends;  // how far the text reaches with each of its UTF-16 units
};

/// A font as the program knows it: one face for most text, and installed ones for the characters
/// that it lacks. Fonts live for the whole run; UI thread only.
class Font {
 public:
  /// A font file of the package by that path. Where there is none, "Fonts/default" is an installed
  /// font; with "-" and a language behind it, the one that this language needs instead, or none
  /// when it needs no other.
  static std::shared_ptr<const Font> Load(const std::string& path);

  const std::string& Name() const { return name_; }
  /// Pixels from the upper edge of a line to its baseline.
  float Baseline(int pixel_size) const;

  /// The glyphs of one line, from the cache when it was shaped lately. Valid until the next call.
  const ShapedText& Shape(std::u16string_view text) const;
  float Measure(std::u16string_view text, int pixel_size) const {
    return Shape(text).width * static_cast<float>(pixel_size);
  }

 private:
  struct Hash : std::hash<std::u16string_view> {
    using is_transparent = void;
  };

  Font(std::string name, const Face* face) : name_(std::move(name)), face_(face) {}
  ShapedText ShapeAnew(std::u16string_view text) const;
  const Face* FaceFor(char32_t character) const;

  std::string name_;
  const Face* face_;
  mutable std::unordered_map<char32_t, const Face*> fallbacks_;
  mutable std::unordered_map<std::u16string, ShapedText, Hash, std::equal_to<>> shaped_;
};

}  // namespace host
