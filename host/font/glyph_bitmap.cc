/*
 * Renders one glyph to a coverage bitmap with FreeType. The outline is loaded at the wanted size,
 * styled in the face's slot, copied out, grown if a border is asked for, and only then turned into
 * pixels. A failure to load, copy or render gives an empty bitmap. The size is set on the shared
 * FreeType face, so each call sets it anew.
 */
#include "host/font/glyph_bitmap.h"

#include <ft2build.h>

#include <algorithm>
#include <memory>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include "host/font/face.h"

namespace host {
namespace {

constexpr int kLargestSize = 512;

using OwnedGlyph = std::unique_ptr<FT_GlyphRec, void (*)(FT_Glyph)>;

void ApplyStyle(FT_GlyphSlot slot, int pixel_size, FontStyle style) {
  // FreeType counts in 1/64 pixel here, so the strokes gain 1/24 of the size: at 24 pixels, 24 *
  // 64 / 24 = 64, one whole pixel.
  if (style == FontStyle::kBold) FT_Outline_Embolden(&slot->outline, pixel_size * 64 / 24);
  if (style == FontStyle::kItalic) {
    // In 16.16 fixed point, x gains a fifth of y: a point 10 pixels above the baseline moves 2 to
    // the right.
    FT_Matrix slant{0x10000, 0x10000 / 5, 0, 0x10000};
    FT_Outline_Transform(&slot->outline, &slant);
  }
}

/// Replaces the glyph by its shape with a border of that many pixels around it.
void Grow(OwnedGlyph& glyph, FT_Library library, int pixels) {
  FT_Stroker stroker = nullptr;
  if (FT_Stroker_New(library, &stroker) != 0) return;
  FT_Stroker_Set(stroker, pixels * 64, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
  FT_Glyph grown = glyph.get();
  // The last 0 leaves the source glyph alive; `reset` then frees it and takes the new one. If
  // stroking fails, the glyph stays without a border.
  if (FT_Glyph_StrokeBorder(&grown, stroker, 0, 0) == 0) glyph.reset(grown);
  FT_Stroker_Done(stroker);
}

}  // namespace

GlyphBitmap GlyphBitmap::Draw(const PlacedGlyph& placed, int pixel_size, FontStyle style,
                              int outline) {
  FT_Face face = placed.face->FreeType();
  const bool hard = placed.face->HasHardEdges();
  // Without embedded bitmaps the slot holds an outline, which styling and stroking need.
  const FT_Int32 loading = FT_LOAD_NO_BITMAP | (hard ? FT_LOAD_NO_HINTING : FT_LOAD_TARGET_LIGHT);
  const auto size = static_cast<FT_UInt>(std::clamp(pixel_size, 1, kLargestSize));
  if (FT_Set_Pixel_Sizes(face, size, size) != 0 ||
      FT_Load_Glyph(face, placed.index, loading) != 0) {
    return {};
  }
  // Must come before `FT_Get_Glyph`, which copies the outline out of the slot.
  ApplyStyle(face->glyph, pixel_size, style);
  FT_Glyph loaded = nullptr;
  if (FT_Get_Glyph(face->glyph, &loaded) != 0) return {};
  OwnedGlyph glyph(loaded, FT_Done_Glyph);
  if (outline > 0) Grow(glyph, face->glyph->library, outline);
  FT_Glyph drawn = glyph.get();
  const FT_Render_Mode mode = hard ? FT_RENDER_MODE_MONO : FT_RENDER_MODE_NORMAL;
  // The 0 keeps the outline glyph with `glyph`; `drawn` now points to a new bitmap glyph, which
  // needs an owner of its own.
  if (FT_Glyph_To_Bitmap(&drawn, mode, nullptr, 0) != 0) return {};
  const OwnedGlyph owner(drawn, FT_Done_Glyph);

  const auto* result = reinterpret_cast<FT_BitmapGlyph>(drawn);
  GlyphBitmap bitmap{static_cast<int>(result->bitmap.width), static_cast<int>(result->bitmap.rows),
                     result->left, result->top};
  for (int row = 0; row < bitmap.height; ++row) {
    // Rows are `pitch` bytes apart, which may differ from the width through padding or packing.
    const uint8_t* source = result->bitmap.buffer + row * result->bitmap.pitch;
    if (!hard) {
      bitmap.coverage.insert(bitmap.coverage.end(), source, source + bitmap.width);
      continue;
    }
    for (int x = 0; x < bitmap.width; ++x) {  // eight to a byte
      // The highest bit is the leftmost pixel: x = 10 is in byte 1 under the mask 0x80 >> 2 =
      // 0x20.
      bitmap.coverage.push_back(source[x / 8] & 0x80 >> x % 8 ? 0xFF : 0);
    }
  }
  return bitmap;
}

}  // namespace host
