/*
 * Wraps the drawing calls of `Graphics` and the image archives so that windows can paint with
 * plain 0xRRGGBB colours and short argument lists. The functions set whatever colour they need on
 * each call, so none relies on what was drawn before. The small classes change the state of
 * `Graphics` in their constructors and undo it in their destructors; as the state is a stack, they
 * belong in nested scopes.
 */
#include "game/screens/sub/paint.h"

#include <algorithm>

#include "framework/graphics/text/text_layout.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "game/screens/base/my_form_base.h"
#include "game/state/app_data.h"

namespace game::paint {
namespace {

// Black has no red, green or blue of its own, so or-ing it in leaves the colour alone and adds
// just its alpha.
constexpr int Argb(int color) {
  return color | Graphics::BLACK;
}

}  // namespace

// Works out each channel by itself, dropping fractions. Half of the way from 0x000000 to 0xFF8000
// is 0x7F4000. `whole` must not be 0, and a `part` outside 0 to `whole` could spill into the next
// channel.
int Mix(int from, int to, int part, int whole) {
  int mixed = 0;
  for (const int shift : {0, 8, 16}) {
    const int start = from >> shift & 0xFF, end = to >> shift & 0xFF;
    mixed |= (start + part * (end - start) / whole) << shift;
  }
  return mixed;
}

void Fill(Graphics& g, const Rect& area, int color) {
  g.SetColor(Argb(color));
  g.FillRect(area.X, area.Y, area.Width, area.Height);
}

void Outline(Graphics& g, const Rect& area, int color) {
  g.SetColor(Argb(color));
  g.DrawRect(area.X, area.Y, area.Width, area.Height);
}

void Gradient(Graphics& g, const Rect& area, int from, int to, int step) {
  // A step of 0 would keep the loop from advancing. With a height of 10 and a step of 4 the bands
  // are 4, 4 and 2 high, at 0, 40 and 80 percent.
  const int band = std::max(step, 1);
  for (int top = 0; top < area.Height; top += band) {
    Fill(g, {area.X, area.Y + top, area.Width, std::min(band, area.Height - top)},
         Mix(from, to, top * 100 / area.Height, 100));
  }
}

void Dim(Graphics& g, const Rect& area) {
  const Opacity half(g, Opacity::kHalf);
  Fill(g, area, 0);
}

void Text(Graphics& g, std::u16string_view text, int x, int y, int color, int anchor) {
  g.SetColor(Argb(color));
  g.DrawString(text, x, y, anchor);
}

void TextFit(Graphics& g, std::u16string_view text, int x, int y, int width, int color,
             int anchor) {
  // `DrawText` wants the left edge of the room, not the anchor point: centred on 111 with a width
  // of 168, that is 27.
  const int left = Graphics::GetAnchorPosition(x, y, width, 0, anchor)[0];
  g.SetColor(Argb(color));
  g.DrawText(text, left, y, width, anchor);
}

void TextIn(Graphics& g, std::u16string_view text, const Rect& box, int color, int anchor,
            int lineSpace) {
  // Here the line space comes before the anchor, the reverse of this function's own order.
  TextLayout::Draw(g, text, box.X, box.Y, box.Width, box.Height, Argb(color), lineSpace, anchor);
}

void BoldText(Graphics& g, std::u16string_view text, int x, int y, int color, int outline,
              int anchor) {
  g.SetColor(Argb(color));
  g.DrawStringBold(text, x, y, Argb(outline), anchor);
}

void Frame(Graphics& g, ResourceManager& archive, int animation, int x, int y, int frame) {
  // This has to be tested first, as the value is -1 and is no frame number.
  if (frame == kRunningFrame) {
    archive.DrawSeb(g, x, y, animation);
  } else {
    // Beyond that number frames are mirrored.
    archive.DrawSeb(g, x, y, animation, frame % Seb::FLIP_FRAME);
  }
}

void Common(Graphics& g, int animation, int x, int y, int frame) {
  Frame(g, *AppData::GetInstance().resCom_, animation, x, y, frame);
}

void Game(Graphics& g, int animation, int x, int y, int frame) {
  Frame(g, *AppData::GetInstance().resGame_, animation, x, y, frame);
}

void WindowItem(Graphics& g, int animation, int x, int y, int frame) {
  Frame(g, *AppData::GetInstance().resWindowItem_, animation, x, y, frame);
}

void Tobiran(Graphics& g, int animation, int x, int y) {
  Frame(g, *AppData::GetInstance().resTobiran_, animation, x, y);
}

void Number(Graphics& g, int digits, int64_t value, int x, int y, int anchor, int padding) {
  AppData::DrawNumImage(g, digits, value, x, y, padding, anchor);
}

Clip::Clip(Graphics& g, const Rect& area) : g_(g) {
  g.ClipRect(area.X, area.Y, area.Width, area.Height, true);
}

Origin::Origin(Graphics& g, int x, int y) : g_(g) {
  g.PushOrigin(x, y, false);
}

Opacity::Opacity(Graphics& g, int opacity) : g_(g) {
  // The two weights add up to 255: `kHalf` gives 128 to the new pixels and 127 to those beneath.
  g.PushRenderMode(Graphics::OP_ADD, opacity, 255 - opacity);
}

EnglishFont::EnglishFont(Graphics& g, int size) : g_(g) {
  if (MyFormBase::En()) {
    g.PushFont(size);
  } else {
    // Something has to be pushed here too, because the destructor pops in either case.
    g.PushFont();
  }
}

}  // namespace game::paint
