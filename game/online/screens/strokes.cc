/*
 * Draws borders, shaded boxes, bands, gradations and strips of repeated pictures, and loads
 * picture archives. The boxes are nested: each colour takes a ring one pixel further in, and what
 * remains is either filled or left as it was. The finished boxes, such as MiniBox and CoinBox,
 * only choose colours for Bordered.
 */
#include "game/online/screens/strokes.h"

#include "framework/io/files/storage.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "game/screens/sub/widgets.h"
#include "javalib/exceptions.h"

namespace game::paint {
namespace {

/// Steps beyond the last go on in the same direction, as far as colours go.
int Between(int from, int to, int step, int steps) {
  int color = 0;
  for (const int shift : {0, 8, 16}) {
    // Each channel is mixed on its own, so none spills into its neighbour. Dividing last keeps the
    // precision: from 0 to 128 in 4 steps, step 1 gives (0 * 4 + 128 * 1) / 4 = 32.
    const int first = from >> shift & 0xFF, last = to >> shift & 0xFF;
    color |= std::clamp((first * steps + (last - first) * step) / steps, 0, 0xFF) << shift;
  }
  return color;
}

}  // namespace

void Bordered(Graphics& g, const Rect& area, std::initializer_list<int> colors) {
  Rect rest = area;
  for (size_t left = colors.size(); const int color : colors) {
    // The last colour fills what the rings have left; a single colour therefore fills the whole
    // area, and an empty list draws nothing.
    if (--left == 0) return Fill(g, rest, color);
    // One less each way puts the outline's far edges on the last pixels of the area as Fill counts
    // them, so the next ring fits inside without a gap.
    Outline(g, {rest.X, rest.Y, rest.Width - 1, rest.Height - 1}, color);
    rest = {rest.X + 1, rest.Y + 1, rest.Width - 2, rest.Height - 2};
  }
}

void Outlines(Graphics& g, const Rect& area, std::initializer_list<int> colors) {
  Rect rest = area;
  for (const int color : colors) {
    // Unlike in Bordered, the size is passed on unreduced, and the inside is never filled.
    Outline(g, rest, color);
    rest = {rest.X + 1, rest.Y + 1, rest.Width - 2, rest.Height - 2};
  }
}

void Shaded(Graphics& g, const Rect& area, int border, int shade, int color) {
  Bordered(g, area, {border, shade});
  // Three less, not two: the border takes a pixel on each side, and one more column on the right
  // and row at the bottom keep the shade.
  Fill(g, {area.X + 1, area.Y + 1, area.Width - 3, area.Height - 3}, color);
}

void Band(Graphics& g, const Rect& area, int edge, int color) {
  for (const int y : {area.Y, area.Y + area.Height - 1}) Fill(g, {area.X, y, area.Width, 1}, edge);
  Fill(g, {area.X, area.Y + 1, area.Width, area.Height - 2}, color);
}

void DottedLine(Graphics& g, int left, int right, int y, int color) {
  for (int x = left; x < right; x += 3) Fill(g, {x, y, 2, 1}, color);
}

void Gradation(Graphics& g, const Rect& area, int from, int to, int skipped) {
  constexpr int kBand = 4;
  if (area.Width < 1) return;
  const int steps = area.Height / kBand + 1;
  for (int top = 0; top < area.Height;) {
    // `skipped` is the number of rows of the gradation that lie above the area, so a part drawn
    // alone keeps its bands in step. With 6 skipped and a height of 10, the bands are 2, 4 and 4
    // rows high at steps 1, 2 and 3 of 3. With none skipped, the last band stops short of `to`.
    const int step = (skipped + top) / kBand;
    const int height = std::min(kBand - (skipped + top) % kBand, area.Height - top);
    Fill(g, {area.X, area.Y + top, area.Width, height}, Between(from, to, step, steps));
    top += height;
  }
}

void MiniBox(Graphics& g, int x, int y, int width) {
  Bordered(g, {x, y, width, 18}, {0x4258B8, 0x7984B5, 0xDEE4FF});
}

void CoinBox(Graphics& g, const Rect& area, int outer, int inner) {
  Bordered(g, area, {outer, inner, 0xFDB5FF});
}

void Repeat(Graphics& g, const ImageList& images, Seb& seb, Pixel at, int kind, int height,
            int middle) {
  const auto draw = [&](const Sprite& part, int width) {
    g.DrawImage(images.at(part.TexId()), at.x + part.X(), at.y + part.Y(), part.U(), part.V(),
                width, height);
    at.x += width;
  };
  const auto drawEnd = [&](const Sprite& end) {
    draw(end, end.W());
    // The end's own offset is added as well, so that the next piece joins its drawn edge.
    at.x += end.X();
  };
  // Each kind takes three entries in a row: the first end, the tile and the last end.
  drawEnd(seb.GetSprite(3 * kind, 0));
  const Sprite tile = seb.GetSprite(3 * kind + 1, 0);
  // The last tile is cut to fit: a middle of 50 with tiles of 16 draws 16, 16, 16 and 2. A tile
  // without width would never use up the rest, so it ends the loop at once.
  for (int left = middle; left > 0 && tile.W() > 0; left -= tile.W())
    draw(tile, std::min(left, tile.W()));
  drawEnd(seb.GetSprite(3 * kind + 2, 0));
}

void FillFullAlpha(Graphics& g) {
  // Moves the origin to the view's corner, so the dimming covers the whole view wherever the
  // caller was drawing.
  const Origin corner(g, 0, 0);
  Dim(g, {0, 0, ViewWidth(), ViewHeight()});
}

void LoadPictures(ResourceManager& archive, std::u16string_view file) {
  std::optional<Bytes> data = Storage::Read(Storage::MEDIA_RESOURCE, false, file);
  // Checked before the archive is touched, so a missing file leaves its contents as they were.
  if (!data) {
    throw IOException(u"The game's file " + std::u16string(file) +
                      u" is missing. Build the game anew.");
  }
  archive.Load(std::move(*data));
}

}  // namespace game::paint
