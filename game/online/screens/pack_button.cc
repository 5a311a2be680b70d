/*
 * Draws a round button at about half size and adds its touch area under the button's value, by
 * which Owns later knows the events that belong to it.
 */
#include "game/online/screens/pack_button.h"

#include "framework/resources/seb/seb.h"
#include "game/online/screens/strokes.h"
#include "game/screens/sub/widgets.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

int Along(int length, bool middle, bool end) {
  // The middle wins over the far end, and neither flag means the near edge: a length of 240 gives
  // 120, 220 or 20.
  constexpr int kMargin = 20;
  if (middle) return length / 2;
  return end ? length - kMargin : kMargin;
}

}  // namespace

Pixel PackButton::Place(int anchor) {
  return {Along(ViewWidth(), anchor & Graphics::ANCHOR_CENTER, anchor & Graphics::ANCHOR_RIGHT),
          Along(ViewHeight(), anchor & Graphics::ANCHOR_MIDDLE, anchor & Graphics::ANCHOR_BOTTOM)};
}

void PackButton::Draw(Graphics& g, Pixel at) const {
  const paint::Origin corner(g, 0, 0);
  Seb& seb = *Zuvareza::GetSeb(picture);
  const bool pressed = GameView::GetInstance().CheckTouch(GameView::ID_DLGSEL, value);
  {
    const float scale = pressed ? 0.55f : 0.5f;
    const paint::Transform sized(g, Matrix::Scale(scale, scale));
    if (pressed) g.PushBlendMode(Graphics::BLEND_COLOR, 255, 255, 255, 128);
    seb.Draw(g, at.x, at.y);
    if (pressed) g.PopBlendMode();
  }
  const Sprite face = seb.GetSprite(0, 0);
  // The area is halved from the sprite even while the pressed picture is drawn at 0.55, so the
  // target doesn't change under the finger.
  AddTouch(g, {at.x + face.X() / 2, at.y + face.Y() / 2, face.W() / 2, face.H() / 2},
           GameView::ID_DLGSEL, value);
}

bool PackButton::Owns(const TouchEvent& e) const {
  return e.component && e.component->id == GameView::ID_DLGSEL && e.component->value == value;
}

}  // namespace game
