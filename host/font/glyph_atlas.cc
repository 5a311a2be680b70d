#include "host/font/glyph_atlas.h"

#include <ft2build.h>

#include <algorithm>
#include <vector>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include "host/font/face.h"
#include "host/gpu/renderer.h"

namespace host {
namespace {

uint64_t KeyOf(const PlacedGlyph& glyph, int pixel_size, FontStyle style) {
  return static_cast<uint64_t>(glyph.face->Id()) << 48 | static_cast<uint64_t>(style) << 44 |
         static_cast<uint64_t>(pixel_size & 0xFFF) << 32 | glyph.index;
}

void ApplyStyle(FT_GlyphSlot slot, int pixel_size, FontStyle style) {
  if (style == FontStyle::kBold) FT_Outline_Embolden(&slot->outline, pixel_size * 64 / 24);
  if (style == FontStyle::kItalic) {
    FT_Matrix slant{0x10000, 0x10000 / 5, 0, 0x10000};
    FT_Outline_Transform(&slot->outline, &slant);
  }
}

}  // namespace

GlyphAtlas& GlyphAtlas::Get() {
  static auto* atlas = new GlyphAtlas;
  return *atlas;
}

GlyphAtlas::GlyphAtlas()
    : texture_(std::make_shared<PixelTexture>(kSide, kSide, PixelFormat::kArgb32)) {}

const GlyphAtlas::Glyph& GlyphAtlas::Find(const PlacedGlyph& glyph, int pixel_size,
                                          FontStyle style) {
  const uint64_t key = KeyOf(glyph, pixel_size, style);
  const auto found = glyphs_.find(key);
  if (found != glyphs_.end()) return found->second;
  const Glyph drawn = Draw(glyph, pixel_size, style);
  return glyphs_.insert_or_assign(key, drawn).first->second;
}

GlyphAtlas::Glyph GlyphAtlas::Draw(const PlacedGlyph& glyph, int pixel_size, FontStyle style) {
  FT_Face face = glyph.face->FreeType();
  const auto size = static_cast<FT_UInt>(std::clamp(pixel_size, 1, kSide / 2));
  if (FT_Set_Pixel_Sizes(face, size, size) != 0 ||
      FT_Load_Glyph(face, glyph.index, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT) != 0) {
    return {};
  }
  ApplyStyle(face->glyph, pixel_size, style);
  if (FT_Render_Glyph(face->glyph, FT_RENDER_MODE_NORMAL) != 0) return {};
  const FT_Bitmap& bitmap = face->glyph->bitmap;
  const int width = static_cast<int>(bitmap.width), height = static_cast<int>(bitmap.rows);
  if (width == 0 || height == 0 || width >= kSide || height >= kSide) return {};

  const PixelBox box = Place(width, height);
  std::vector<Rgba> pixels(static_cast<size_t>(width * height));
  for (int row = 0; row < height; ++row) {
    const uint8_t* source = bitmap.buffer + (height - 1 - row) * bitmap.pitch;
    for (int x = 0; x < width; ++x) {
      pixels[static_cast<size_t>(row * width + x)] = {255, 255, 255, source[x]};
    }
  }
  texture_->SetPixels(box, pixels);
  texture_->Apply();
  return {box, face->glyph->bitmap_left, face->glyph->bitmap_top};
}

PixelBox GlyphAtlas::Place(int width, int height) {
  constexpr int kGap = 1;
  if (x_ + width + kGap > kSide) {
    x_ = 0;
    y_ += row_height_;
    row_height_ = 0;
  }
  if (y_ + height + kGap > kSide) StartAnew();
  const PixelBox box{x_, y_, width, height};
  x_ += width + kGap;
  row_height_ = std::max(row_height_, height + kGap);
  return box;
}

void GlyphAtlas::StartAnew() {
  Renderer::Get().Flush();  // what waits still samples the old glyphs
  glyphs_.clear();
  x_ = y_ = row_height_ = 0;
}

}  // namespace host
