#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "host/base/geometry.h"
#include "host/font/font.h"
#include "host/gpu/texture.h"

namespace host {

/// Drawn glyphs, white on transparent, gathered on a few large pages so that the text of a screen
/// can be drawn together. Pages are added as they fill; only when sizes that nobody uses any more
/// have filled them all does it start anew.
class GlyphAtlas {
 public:
  struct Glyph {
    size_t page = 0;
    PixelBox box;           // on its page
    int left = 0, top = 0;  // of the box, from the pen position on the baseline, y upwards
  };

  static GlyphAtlas& Get();

  const Glyph& Find(const PlacedGlyph& glyph, int pixel_size, FontStyle style);
  const std::shared_ptr<PixelTexture>& Page(size_t page) const { return pages_[page]; }
  static constexpr int kSide = 1024;

 private:
  GlyphAtlas();
  Glyph Draw(const PlacedGlyph& glyph, int pixel_size, FontStyle style);
  PixelBox Place(int width, int height);
  void TurnPage();
  void BeginPage(size_t page);

  std::vector<std::shared_ptr<PixelTexture>> pages_;
  std::unordered_map<uint64_t, Glyph> glyphs_;
  size_t page_ = 0;                     // that is being filled
  int x_ = 0, y_ = 0, row_height_ = 0;  // glyphs are set in rows
};

}  // namespace host
