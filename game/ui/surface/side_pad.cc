/*
 * Draws a small keypad in the margins beside the game and turns touches on it into key events of
 * the canvas. Each Draw moves the slide counters, draws the switch and, unless the pad is fully
 * closed, lays out, draws and registers the keys. sideOpenFrame_ drives the keys and the shift of
 * the game area, sideFrameOpenFrame_ the panels. The touch handler presses and releases keys and
 * marks a key for a flash, which the next DrawKey starts. Places are computed in pixels of the
 * view and turned into units for touch areas and effects.
 */
#include "game/ui/surface/side_pad.h"

#include <algorithm>
#include <limits>

#include "framework/input/canvas/canvas.h"
#include "framework/util/math/graph.h"
#include "game/data/support/pictures.h"
#include "game/numbers/interface_animations.h"
#include "game/state/app_data.h"
#include "game/state/my_config.h"
#include "game/state/screens.h"
#include "game/ui/surface/form_queries.h"
#include "game/ui/surface/game_pad.h"
#include "game/ui/surface/game_view.h"
#include "game/ui/surface/surface_scope.h"
#include "game/ui/surface/touch_effect_manager.h"
#include "game/util/geometry.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

// The first four entries of keys_ are the arrows, which stand left of the game; what follows
// stands right of it.
constexpr int kArrows = 4;
constexpr int kSlideEasing = 100;
// The values are frame numbers of the key animation, so their order matters.
enum KeyFrame { kReleased, kPressed };

// Dereferences the resources unchecked; Draw makes sure they are there before it gets to any code
// that uses them.
const ResourceManager& Common() {
  return *AppData::GetInstance().resCom_;
}

Sprite Layer(int seb, int frame, int layer = 0) {
  return GetSeb(Common(), seb).GetSprite(frame, layer);
}

/// The pad's pictures may be finer than its animations say: pixels of them to one of theirs.
float Fineness() {
  // A picture 480 high with a cell of 240 gives 2. Without a picture or a cell height it is 1.
  const IconSheet panel(Common(), anim::com::SIDE_PANEL);
  return panel.image && panel.cell.H() > 0
             ? static_cast<float>(panel.image->GetHeight()) / panel.cell.H()
             : 1;
}

ButtonPicture PictureOf(const Sprite& sprite) {
  // The animation gives the source in its own units, so it is scaled to the picture's real pixels
  // and made whole.
  const Rect pixels(RectF(Rect(sprite.U(), sprite.V(), sprite.W(), sprite.H())) * Fineness());
  const RectF source = pixels;
  return {Common().GetImage(sprite.TexId()), 0, 0, source.X, source.Y, source.Width, source.Height};
}

void DrawAt(Graphics& g, const Sprite& sprite, const Rect& place) {
  if (sprite) PictureOf(sprite).Draw(g, place.X, place.Y, place.Width, place.Height);
}

Rect Scaled(const Sprite& sprite, float scale) {
  return Rect(RectF(Rect(sprite.X(), sprite.Y(), sprite.W(), sprite.H())) * scale);
}

/// Arrows reach across the cross, so that a finger in a corner presses two.
Rect ReachOf(int keyId, const Rect& key) {
  // A key of 20 by 20 at (30, 40) gives, as the up arrow, x 10, y 30, width 60 and height 40.
  // RegisterKeys uses this for the area around the whole cross; each arrow's own area keeps the
  // size of the key.
  const int x = key.X, y = key.Y, w = key.Width, h = key.Height;
  switch (keyId) {
    case TouchVocabulary::KEYID_UP:
      return {x - w, y - 10, 3 * w, h + 20};
    case TouchVocabulary::KEYID_DOWN:
      return {x - w, y, 3 * w, h + 10};
    case TouchVocabulary::KEYID_LEFT:
      return {x, y - h, w, 3 * h};
    default:
      return {x, y - h, w + 10, 3 * h};
  }
}

}  // namespace

/// In pixels of the view.
struct SidePad::Layout {
  // At 300 percent, 150 pixels are 50 units. The percentage must not be 0.
  Rect ToUnits(const Rect& pixels) const { return pixels * 100 / percent; }

  /// Pixels to 100 units.
  int percent;
  // Reads percent, which therefore has to be declared before it.
  int gameWidth = percent * MyConfig::GAMESCREEN_WIDTH / 100;
  int margin = 0;
  float fineness = Fineness();
  /// Pixels of the view to one of the pictures.
  float scale = 1;
  /// How far down the keys begin.
  int top = 0;
};

int SidePad::GetShift() const {
  if (GamePad::GetInstance().GetMode() != GamePad::MODE_OVERLAP) return 0;
  // The game area ends in the middle of the view: a view 160 units wider than the game shifts it
  // by 80.
  return Slide(0, (view_.GetGameWidth() - MyConfig::GAMESCREEN_WIDTH) / 2, sideOpenFrame_);
}

// The last step returns the target exactly, without easing, so an open pad rests where it belongs.
int SidePad::Slide(int from, int to, int step) {
  return step >= SIDE_PAD_OPEN_MAX ? to
                                   : Graph::Easing(from, to, SIDE_PAD_OPEN_MAX, step, kSlideEasing);
}

void SidePad::Draw(Graphics& g, int logicalWidth) {
  // During the boot another thread is still loading its pictures.
  const bool hasPictures =
      !HasId(BottomForm(), AppData::FORMID_BOOT) && AppData::GetInstance().resCom_;
  if (GamePad::GetInstance().GetMode() != GamePad::MODE_OVERLAP || !hasPictures ||
      logicalWidth < 1) {
    // The switch's choice in sidePadOpen_ survives this, so the pad slides in anew when it can be
    // shown again.
    sideOpenFrame_ = sideFrameOpenFrame_ = 0;
    return;
  }
  const bool battle = HasId(BottomForm(), AppData::FORMID_BATTLE);
  // A battle opens the pad without touching the switch, so afterwards it returns to what the
  // player chose.
  const bool open = sidePadOpen_ || battle;
  if (!open) {
    sideOpenFrame_ = std::max(sideOpenFrame_ - 1, 0);
    sideFrameOpenFrame_ = std::max(sideFrameOpenFrame_ - 1, 0);
  }
  DrawSidePadOpenButton(g);
  // A closed pad draws nothing and registers no keys; only the switch above stays.
  if (!open && sideOpenFrame_ == 0) return;
  DrawPad(g, logicalWidth);
  if (open) sideOpenFrame_ = std::min(sideOpenFrame_ + 1, SIDE_PAD_OPEN_MAX);
  // If the switch keeps the pad open after a battle, the panels slide out alone.
  sideFrameOpenFrame_ = std::clamp(sideFrameOpenFrame_ + (battle ? 1 : -1), 0, SIDE_PAD_OPEN_MAX);
}

void SidePad::DrawSidePadOpenButton(Graphics& g) const {
  constexpr float kMostUnits = 16;  // the message bar begins below it
  const Sprite sprite = Layer(anim::com::SIDE_SWITCH, sidePadOpen_ ? 1 : 0);
  // Caps the switch at 16 units of height. At a ratio of 300 and a sprite height of 20 this is 48
  // / 20 = 2.4, and the switch gets 48 pixels high.
  const float most = kMostUnits * view_.GetScaleRatio() / 100 / std::max(sprite.H(), 1);
  Rect place = Scaled(sprite, std::min(1.5f * Fineness(), most));
  // The sprite's own offset counts from the right edge of the view.
  place.X += view_.GetWidth();
  // Below the gauges with their limits, and on the title below the language button.
  place.Y += static_cast<int>(view_.GetScaleRatio() * (Screens::Get().GetMapViewTop() + 27) / 100);
  DrawAt(g, sprite, place);
  GameView::AddTouch(g, ID_SIDE_PAD_OPEN, place.X, place.Y, place.Width, place.Height);
}

void SidePad::DrawPad(Graphics& g, int logicalWidth) {
  Layout layout{std::max(view_.GetWidth() * 100 / logicalWidth, 1)};
  layout.margin = std::max((view_.GetWidth() - layout.gameWidth) / 2, 0);
  // Makes a panel as high as the view: with height 720, fineness 2 and a panel of 240 the scale is
  // 1.5, and 240 * 2 * 1.5 is 720 again.
  layout.scale =
      view_.GetHeight() / (layout.fineness * std::max(Layer(anim::com::SIDE_PANEL, 0).H(), 1));
  const SmoothScope smooth(g);
  // The panels come before FitKeys, which may lower the scale that they need in full. RegisterKeys
  // comes last, since it reads the places that DrawKey stores.
  DrawPanels(g, layout);
  FitKeys(layout);
  for (int index = 0; index < std::ssize(keys_); ++index) DrawKey(g, layout, index);
  RegisterKeys(layout);
}

/// A panel stretches to fill a margin that is wider than it.
void SidePad::DrawPanels(Graphics& g, const Layout& layout) const {
  const int margin = layout.margin;
  for (const bool left : {true, false}) {
    const Sprite sprite = Layer(anim::com::SIDE_PANEL, left ? 0 : 1);
    Rect place = Scaled(sprite, layout.scale * layout.fineness);
    // Starts one margin further out and ends at the panel's own place.
    place.X = Slide(place.X + (left ? -margin : margin), place.X, sideFrameOpenFrame_);
    const int gap = std::max(margin - place.Width, 0);
    if (gap > 0) place.Width = left ? margin - 1 : margin;
    // With margin 200, a left panel at -150 and 150 wide has a gap of 50: it gets width 199 and x
    // -1. In a margin narrower than the panel, its outer part falls outside the view.
    place.X += margin + (left ? -gap - 1 : layout.gameWidth);
    DrawAt(g, sprite, place);
  }
}

/// The keys shrink, at their height, where the cross of arrows would reach out of the margin.
void SidePad::FitKeys(Layout& layout) const {
  Rect cross = PlaceKey(layout, 0, kReleased);
  for (int index = 1; index < kArrows; ++index)
    cross = Geometry::CompositeRect(cross, PlaceKey(layout, index, kReleased));
  if (cross.X >= 0) return;
  // With margin 90 and a cross starting at -10 the ratio is 0.9, so the 100 pixels it reached to
  // the left become 90. If its middle was at 500, top becomes 50, and 0.9 * 500 + 50 is 500 again.
  const float ratio = static_cast<float>(layout.margin) / (layout.margin - cross.X);
  layout.scale *= ratio;
  layout.top = static_cast<int>((1 - ratio) * (cross.Y + cross.Height / 2));
}

Rect SidePad::PlaceKey(const Layout& layout, int index, int frame) const {
  const Sprite sprite = Layer(anim::com::SIDE_KEYS, frame, index);
  const Key& key = keys_[index];
  const float fine = layout.fineness;
  Rect place(RectF(key.offsetX + fine * sprite.X(), key.offsetY + fine * sprite.Y(),
                   fine * sprite.W(), fine * sprite.H()) *
             layout.scale);
  // Arrows are placed from the left edge of the game area, the select key from its right edge.
  place.X += layout.margin + (index < kArrows ? 0 : layout.gameWidth);
  place.Y += layout.top;
  return place;
}

void SidePad::DrawKey(Graphics& g, const Layout& layout, int index) {
  Key& key = keys_[index];
  const bool arrow = index < kArrows;
  const bool pressed =
      arrow ? view_.CheckTouch(ID_SIDE_KEY, key.id) : view_.CheckFirstTouch(ID_SIDE_KEY, key.id);
  const int frame = pressed ? kPressed : kReleased;
  Rect place = PlaceKey(layout, index, frame);
  // Stored before the slide is added and only when fully open, so touch areas never follow a
  // moving key.
  if (IsOpen()) key.place = place;
  place.X = Slide(place.X + (arrow ? -layout.margin : layout.margin), place.X, sideOpenFrame_);
  DrawAt(g, Layer(anim::com::SIDE_KEYS, frame, index), place);
  // Clears the mark while reading it, so one release flashes once.
  if (std::exchange(key.flashDue, false)) Flash(index, layout.ToUnits(place));
}

void SidePad::Flash(int index, const Rect& place) const {
  ButtonPicture picture = PictureOf(Layer(anim::com::SIDE_KEYS, kPressed, index));
  // The effect is placed in units, so the picture's size is replaced by the key's size in units
  // too.
  picture.width = place.Width;
  picture.height = place.Height;
  TouchEffectManager::GetInstance().AddEffect(view_, TouchEffect::ID_BUTTON, place.X, place.Y,
                                              nullptr, picture);
}

void SidePad::RegisterKeys(const Layout& layout) const {
  const auto add = [&](const Rect& pixels, int value, TouchOption::Ptr option) {
    const Rect area = layout.ToUnits(pixels);
    view_.AddTouchComponent(ID_SIDE_KEY, area.X, area.Y, area.Width, area.Height, value,
                            std::move(option));
  };
  // A touch between the arrows must not reach the game below.
  if (IsOpen()) {
    Rect cross = ReachOf(keys_[0].id, keys_[0].place);
    for (int index = 1; index < kArrows; ++index)
      cross = Geometry::CompositeRect(cross, ReachOf(keys_[index].id, keys_[index].place));
    add(cross, 0, nullptr);
  }
  // Registered during the slide too, at the places of the last open paint. The handler then
  // refuses presses but still takes releases.
  for (const Key& key : keys_)
    add(key.place, key.id,
        key.id == KEYID_SELECT ? nullptr : TouchOption::Create(TouchOption::FLAG_THROUGH));
}

void SidePad::OnTouchSideKeyPadPress(const TouchEvent& e) {
  const auto key = std::ranges::find(keys_, e.component->value, &Key::id);
  // An area whose value is no key's id does nothing here.
  if (key == keys_.end()) return;
  // On the map a finger may slide from arrow to arrow.
  const bool slides = key->id != KEYID_SELECT && HasId(BottomForm(), AppData::FORMID_GAME);
  const bool arrives = e.type == TouchEvent::TYPE_ENTER || e.type == TouchEvent::TYPE_ON;
  const bool departs = e.type == TouchEvent::TYPE_UP || e.type == TouchEvent::TYPE_LEAVE;
  // Sliding from up to left, for example, releases up on TYPE_LEAVE and presses left on
  // TYPE_ENTER. Elsewhere, and for the select key, TYPE_UP and TYPE_LEAVE are ignored, and only
  // TYPE_LOST or TYPE_CANCEL releases.
  if (e.type == TouchEvent::TYPE_LOST || e.type == TouchEvent::TYPE_CANCEL || (slides && departs)) {
    // Also when the pad has begun to close meanwhile, or the key would stay down.
    key->flashDue = IsOpen();
    Canvas::GetInstance().KeyUp(KeyOf(key->id));
  } else if (IsOpen() && (e.type == TouchEvent::TYPE_DOWN || (slides && arrives))) {
    Canvas::GetInstance().KeyDown(KeyOf(key->id), true);
  }
}

}  // namespace game
