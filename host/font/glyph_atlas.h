#pragma once

#include <memory>
#include <unordered_map>

#include "host/base/geometry.h"
#include "host/font/font.h"
#include "host/gpu/texture.h"

namespace host {

/// Drawn glyphs, white on transparent, gathered in one texture so that all text of a screen can be
/// drawn together.
class GlyphAtlas {
 public:
  struct Glyph {
    PixelBox box;           // in the texture
    int left = 0, top = 0;  // of the box, from the pen position on the baseline, y upwards
  };

  static GlyphAtlas& Get();

  const Glyph& Find(const PlacedGlyph& glyph, int pixel_size, FontStyle style);
  const std::shared_ptr<PixelTexture>& Texture() const { return texture_; }
  static constexpr int kSide = 1024;

 private:
  GlyphAtlas();
  Glyph Draw(const PlacedGlyph& glyph, int pixel_size, FontStyle style);
  PixelBox Place(int width, int height);
  void StartAnew();

  std::shared_ptr<PixelTexture> texture_;
  std::unordered_map<uint64_t, Glyph> glyphs_;
  int x_ = 0, y_ = 0, row_height_ = 0;  // glyphs are set in rows
};

}  // namespace host
