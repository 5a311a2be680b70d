/*
 * Draws glyphs on demand and packs them into shared texture pages. `Find` looks a glyph up by
 * face, style, size and index; on a miss `Draw` renders it, `Place` picks a box in the current
 * row, and the pixels go onto the page being filled. When a page is full `TurnPage` goes on to the
 * next, and after the last it forgets all glyphs and fills the pages again from the first.
 */
#include "host/font/glyph_atlas.h"

#include <algorithm>
#include <vector>

#include "host/font/face.h"
#include "host/font/glyph_bitmap.h"
#include "host/gpu/renderer.h"

namespace host {
namespace {

constexpr int kWhiteSide = 3;  // of the corner that plain shapes go through
constexpr size_t kMostPages = 8;

uint64_t KeyOf(const PlacedGlyph& glyph, int pixel_size, FontStyle style) {
  // From the top: 16 bits of face, 4 of style, 12 of size, 32 of glyph index. Face 2 in bold at 16
  // pixels with index 5 gives 0x0002101000000005.
  return static_cast<uint64_t>(glyph.face->Id()) << 48 | static_cast<uint64_t>(style) << 44 |
         static_cast<uint64_t>(pixel_size & 0xFFF) << 32 | glyph.index;
}

std::shared_ptr<PixelTexture> MakePage() {
  constexpr int kSide = GlyphAtlas::kSide;
  const auto page = std::make_shared<PixelTexture>(kSide, kSide, PixelFormat::kArgb32);
  const std::vector<Rgba> white(kWhiteSide * kWhiteSide, {255, 255, 255, 255});
  page->SetPixels({0, 0, kWhiteSide, kWhiteSide}, white);
  // The middle of the white corner, 1.5 / 1024, so that filtering around it still meets only
  // white.
  page->SetWhitePoint({kWhiteSide / 2.0f / kSide, kWhiteSide / 2.0f / kSide});
  return page;
}

}  // namespace

GlyphAtlas& GlyphAtlas::Get() {
  static auto* atlas = new GlyphAtlas;
  return *atlas;
}

GlyphAtlas::GlyphAtlas() {
  BeginPage(0);
}

const GlyphAtlas::Glyph& GlyphAtlas::Find(const PlacedGlyph& glyph, int pixel_size,
                                          FontStyle style) {
  const uint64_t key = KeyOf(glyph, pixel_size, style);
  const auto found = glyphs_.find(key);
  if (found != glyphs_.end()) return found->second;
  // Drawn before anything is inserted, since `Draw` may turn the page and clear `glyphs_`. That
  // also ends references from earlier calls.
  const Glyph drawn = Draw(glyph, pixel_size, style);
  return glyphs_.insert_or_assign(key, drawn).first->second;
}

GlyphAtlas::Glyph GlyphAtlas::Draw(const PlacedGlyph& placed, int pixel_size, FontStyle style) {
  const GlyphBitmap drawn = GlyphBitmap::Draw(placed, pixel_size, style);
  const int width = drawn.width, height = drawn.height;
  // Blank and oversized glyphs get an empty entry, which is cached like the others. A side of 1023
  // is the longest that fits with its gap.
  if (width == 0 || height == 0 || width >= kSide || height >= kSide) return {};

  const PixelBox box = Place(width, height);
  std::vector<Rgba> pixels(drawn.coverage.size());
  for (int row = 0; row < height; ++row) {
    // Coverage starts at the top row, the page at the bottom one: of 10 rows, row 0 takes coverage
    // row 9.
    const uint8_t* source = drawn.coverage.data() + (height - 1 - row) * width;
    for (int x = 0; x < width; ++x) {
      pixels[static_cast<size_t>(row * width + x)] = {255, 255, 255, source[x]};
    }
  }
  pages_[page_]->SetPixels(box, pixels);
  pages_[page_]->Apply();
  return {page_, box, drawn.left, drawn.top};
}

PixelBox GlyphAtlas::Place(int width, int height) {
  constexpr int kGap = 1;
  if (x_ + width + kGap > kSide) {
    x_ = 0;
    // The next row starts above the tallest glyph of this one, gap included.
    y_ += row_height_;
    row_height_ = 0;
  }
  if (y_ + height + kGap > kSide) TurnPage();
  const PixelBox box{x_, y_, width, height};
  x_ += width + kGap;
  row_height_ = std::max(row_height_, height + kGap);
  return box;
}

void GlyphAtlas::TurnPage() {
  if (page_ + 1 < kMostPages) return BeginPage(page_ + 1);
  Renderer::Get().Flush();  // what waits still samples the old glyphs
  glyphs_.clear();
  BeginPage(0);
}

void GlyphAtlas::BeginPage(size_t page) {
  // Pages are made in the first round only; later rounds draw over them, and their white corners
  // stay.
  if (page == pages_.size()) pages_.push_back(MakePage());
  page_ = page;
  x_ = kWhiteSide + 1;  // beside the white corner
  y_ = 0;
  // Counts the corner as a glyph, so the second row clears it even if the first holds only lower
  // ones.
  row_height_ = kWhiteSide + 1;
}

}  // namespace host
