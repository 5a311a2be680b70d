/*
 * Draws a single key of the keypad and makes it touchable. `AddTouch` works out the key's final
 * position and picks one of three ways: a shrunk soft key for narrow margins, a disabled picture
 * without a touch area, or the ordinary key followed by `RegisterKey`. `LookOf` ties an id to its
 * pictures and to the reach of its touch area. Both touchable ways end in `Register`, which stores
 * the drawing position in the area, and `AddPressEffect` reads it from there to show the pressed
 * picture in the same place.
 */
#include <cmath>

#include "framework/graphics/drawing_scopes.h"
#include "framework/input/canvas/canvas.h"
#include "framework/lang/language.h"
#include "framework/lang/language_state.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/settings/config.h"
#include "game/state/soft_labels.h"
#include "game/ui/surface/form_queries.h"
#include "game/ui/surface/game_pad.h"
#include "game/ui/surface/game_view.h"
#include "game/ui/surface/touch_effect_manager.h"
#include "javalib/jsystem.h"
#include "javalib/numbers.h"

namespace game {
namespace {

using G = GamePad;

constexpr int kCentred = Graphics::ANCHOR_CENTER | Graphics::ANCHOR_MIDDLE;

/// How a key looks, and by how much its touch area reaches beyond its pressed picture.
struct Look {
  // A negative reach pulls the edge inwards. The -1 marks a key without a disabled picture, as on
  // the direction pad; `DrawDisabledKey` returns before it would use one.
  int left, right, top, bottom;
  int resting, pressed, disabled = -1;
};

Look SoftKey(int left, int right) {
  return {left, right, 10, 10, G::TEX_BUTTON, G::TEX_BUTTON_L, G::TEX_BUTTON_H};
}

/// One old system has buttons of its own where the sideways arrows would reach.
int OuterReach() {
  // Static, so the release is asked for once and not for each key of each paint.
  static const int reach = VelmoPlugin::GetReleaseNumber().starts_with(u'3') ? 0 : 30;
  return reach;
}

Look LookOf(int id) {
  switch (id) {
    case G::ID_SOFT1:
    case G::ID_SOFT3:
    case G::ID_WEB:
    case G::ID_SOFT_BONUS:
      return SoftKey(10, -7);
    case G::ID_SOFT2:
    case G::ID_SOFT4:
      return SoftKey(-6, 10);
    case G::ID_SOFTM:
      return SoftKey(10, 10);
    case G::ID_UP:
      return {25, 29, 0, -9, G::TEX_UP_L, G::TEX_UP_L};
    case G::ID_DOWN:
      return {27, 27, -5, 20, G::TEX_DOWN_L, G::TEX_DOWN_L};
    case G::ID_LEFT:
      return {OuterReach(), -8, 27, 27, G::TEX_LEFT_L, G::TEX_LEFT_L};
    case G::ID_RIGHT:
      return {-7, OuterReach(), 25, 26, G::TEX_RIGHT_L, G::TEX_RIGHT_L};
    case G::ID_SELECT:
      return {-16, -15, -16, -15, G::TEX_SELECT_L, G::TEX_SELECT_L};
    // The developers' keys and the switch between the large and small forms share the small
    // button.
    default:
      return {1, 1, 0, 0, G::TEX_SBUTTON, G::TEX_SBUTTON_L, G::TEX_SBUTTON_H};
  }
}

// Relies on the four arrows standing side by side in the enum, from up to right.
bool IsArrow(int id) {
  return id >= G::ID_UP && id <= G::ID_RIGHT;
}

/// At rest these are part of the keypad's ground.
bool IsOnDirectionPad(int id) {
  return IsArrow(id) || id == G::ID_SELECT;
}

// The left edge takes the picture's offset, while the right one is `x + pressed.w + right`. For x
// 100, reaches 10 and -7, and a picture 80 wide with offset -4, the area runs from 86 to 173. Top
// and bottom go the same way.
RectF ReachOf(int id, float x, float y) {
  const Look look = LookOf(id);
  const Texture pressed = G::GetTexture(look.pressed);
  return RectF(x - look.left + pressed.x, y - look.top + pressed.y,
               pressed.w + look.left + look.right - pressed.x,
               pressed.h + look.top + look.bottom - pressed.y);
}

PointF CentreOf(int id, float x, float y, float scale) {
  const Texture resting = G::GetTexture(LookOf(id).resting);
  return {x + scale * (resting.w + resting.x) / 2 - 1, y + scale * (resting.h + resting.y) / 2 - 1,
          0};
}

/// Answers by how much the label moves aside for it.
float DrawMakersMark(Graphics& g, const PointF& centre, float scale) {
  // Two frames of 400 ms each, chosen by the clock, so no animation state is kept.
  const bool firstFrame = JSystem::CurrentTimeMillis() % 800 < 400;
  G::DrawImage(g, centre.X - 27 * scale, centre.Y - 10 * scale,
               firstFrame ? G::TEX_VELMO1 : G::TEX_VELMO2, scale);
  return 12 * scale;
}

/// Lists keep the way back easy to hit; the developers' screen has controls right beside it.
void FitBackKey(RectF& reach, int mode) {
  // The list screens push the left edge out by 10 and the top by 30, with the right and bottom
  // edges staying put. The developers' screen pulls the left edge in by 30.
  const bool list =
      HasId(TopForm(), ScreenStack::FORMID_RANK) || HasId(TopForm(), ScreenStack::FORMID_SUB);
  if (list && mode == G::MODE_OVERLAP)
    reach = {reach.X - 10, reach.Y - 30, reach.Width + 10, reach.Height + 30};
  if (HasId(TopForm(), ScreenStack::FORMID_DEBUG))
    reach = {reach.X + 30, reach.Y, reach.Width - 30, reach.Height};
}

}  // namespace

void GamePad::AddTouch(Graphics& g, float x, float y, int id, int value, bool enable) {
  // The origin goes into the key's position and is then replaced by zero, so that pictures and
  // touch area share the same coordinates and neither is shifted twice.
  const Key key{id, value, x + g.GetOriginX(), y + g.GetOriginY()};
  const StateScope state(g);
  g.PushOrigin(0, 0, false);
  // The check for a label matters: `DrawShrunkLabel` dereferences it without asking again. A soft
  // key without one takes the ordinary way below, even in narrow margins.
  if (IsSmallSideView() && IsSoftLabelID(id) && GetSoftLabel(id))
    return DrawSoftLabel(g, key, enable);
  if (!enable) return DrawDisabledKey(g, key);
  DrawKey(g, key);
  RegisterKey(key);
}

/// Null for a key without one.
const std::u16string* GamePad::GetSoftLabel(int id) const {
  const Canvas& canvas = Canvas::GetInstance();
  // The site key takes the place of the first soft key and borrows its label. The single middle
  // key stands for the third or the fourth, the third going first, as in `AddMiddleSoftKeys`.
  if (id == ID_WEB) id = ID_SOFT1;
  if (id == ID_SOFTM) id = canvas.GetSoftLabel(ID_SOFT3) ? ID_SOFT3 : ID_SOFT4;
  if (id > ID_SOFT4 && id != ID_SOFT_BONUS) return nullptr;
  // Refers to the stored label and not to a copy, so the pointer that is returned holds only until
  // that label changes.
  const Canvas::SoftLabel& label =
      id == ID_SOFT_BONUS ? strSoftLabelBonus_ : canvas.GetSoftLabel(id);
  return label ? &*label : nullptr;
}

std::u16string GamePad::GetDeveloperLabel(int id) const {
  switch (id) {
    case ID_DEBUG:
      return u"debug";
    case ID_SKIP:
      return u"skip";
    case ID_DIALOG:
      return u"dialog";
    case ID_HITTEST:
      return u"hittest";
    case ID_SLOW:
      return u"slow";
    case ID_OPTION:
      // Pages count from 0 but are shown from 1, so the first reads "1 / 2".
      return JInteger::ToString(optionPage_ + 1) + u" / " + JInteger::ToString(OPTION_PAGES);
    case ID_LAYOUT:
      return u"layout";
    case ID_PAUSE:
      return FormManagerBase::GetInstance()->IsPause() ? u"play" : u"pause";
    case ID_CAPTCHA:
      return u"captcha";
    case ID_HIDE:
      return u"hide";
    default:
      return {};
  }
}

/// Translating allocates, so each key keeps its last label.
const std::u16string& GamePad::Translated(int id, const std::u16string& label) {
  ShownLabel& shown = shownLabels_.at(id);
  const auto language = LanguageState::Get();
  // Comparing the pointers is enough to notice a change of language: the entry shares ownership of
  // its tables, so new ones can't turn up at the same address while it is kept.
  if (shown.source != label || shown.language != language)
    shown = {label, Language::TranslateSoftLabel(label), language};
  return shown.text;
}

void GamePad::DrawKey(Graphics& g, const Key& key) {
  const Look look = LookOf(key.id);
  if (!IsOnDirectionPad(key.id)) DrawImage(g, key.x, key.y, look.resting);
  // The pressed picture goes on top of the resting one; on the direction pad it is the only one
  // drawn.
  if (CheckFirstTouch(key.id)) DrawImage(g, key.x, key.y, look.pressed);
  if (key.id == ID_PAD_ON || key.id == ID_PAD_OFF) {
    DrawImage(g, key.x + (Config::DEBUG ? 10 : 28), key.y + 4,
              key.id == ID_PAD_ON ? TEX_PAD_ON : TEX_PAD_OFF);
  } else if (!IsOnDirectionPad(key.id)) {
    DrawLabel(g, key);
  }
}

void GamePad::DrawDisabledKey(Graphics& g, const Key& key) const {
  // A middle key without a label leaves no trace, while the outer soft keys keep their place with
  // the disabled picture.
  const bool middle = key.id == ID_SOFT3 || key.id == ID_SOFT4 || key.id == ID_SOFTM;
  if (IsOnDirectionPad(key.id) || (middle && !GetSoftLabel(key.id))) return;
  if (key.id != ID_SOFTM || mode_ != MODE_FULL) DrawImage(g, key.x, key.y, LookOf(key.id).disabled);
}

void GamePad::DrawLabel(Graphics& g, const Key& key) {
  constexpr int kWidth = 60;
  PointF centre = CentreOf(key.id, key.x, key.y, 1);
  if (key.id == ID_WEB) centre.X += DrawMakersMark(g, centre, 1);
  g.SetColor(Graphics::WHITE);
  if (const std::u16string* label = GetSoftLabel(key.id)) {
    g.DrawText(Translated(key.id, *label), centre.X - kWidth / 2, centre.Y, kWidth, kCentred);
    return;
  }
  // A copy of the current font, so the smaller size ends with `PopFont`.
  Font small = g.GetFont();
  small.SetSize(8, true);
  g.PushFont(small);
  g.DrawText(GetDeveloperLabel(key.id), centre.X - kWidth / 2, centre.Y, kWidth, kCentred);
  g.PopFont();
}

void GamePad::RegisterKey(const Key& key) {
  const bool through =
      IsArrow(key.id) || key.id == ID_DIALOG || (key.id == ID_SKIP && mode_ == MODE_FULL);
  int flags = through ? TouchOption::FLAG_THROUGH : 0;
  if (mode_ != MODE_OVERLAP) flags |= TouchOption::FLAG_MIN_PRIORITY;
  RectF reach = ReachOf(key.id, key.x, key.y);
  // The canvas holds labels untranslated, so this comparison works in every language.
  if (key.id == ID_SOFT2 &&
      Canvas::GetInstance().GetSoftLabelR() == SoftLabels::softLabels_[SoftLabels::SOFT_MODORU])
    FitBackKey(reach, mode_);
  Register(key, Rect(reach), TouchOption::Create(flags));
}

void GamePad::Register(const Key& key, const Rect& reach, TouchOption::Ptr option) {
  const auto area = AddTouchComponent(key.id, reach.X, reach.Y, reach.Width, reach.Height,
                                      key.value, std::move(option));
  // The area reaches beyond the picture, so the place of the picture is kept separately for
  // `AddPressEffect`.
  if (area) area->SetPaint(static_cast<int>(key.x), static_cast<int>(key.y));
}

/// A picture that shrinks stays in its corner of the window.
GamePad::Key GamePad::ShrunkPlace(Key key, int texture) const {
  const Texture cut = GetTexture(texture);
  const float ratio = GetSideViewRatio();
  // Keys at or beyond the game's width move right by what they lose; the others keep their left
  // edge. At a ratio of 0.75 a picture of 80 by 40 moves 20 right and 10 down, which leaves its
  // right and bottom edges in place.
  if (key.x >= GameView::GetInstance().GetGameWidth()) key.x += cut.w - std::trunc(ratio * cut.w);
  key.y += cut.h - std::trunc(ratio * cut.h);
  return key;
}

void GamePad::DrawSoftLabel(Graphics& g, const Key& wholeKey, bool enable) {
  const Look look = LookOf(wholeKey.id);
  const float ratio = GetSideViewRatio();
  const Key key = ShrunkPlace(wholeKey, look.resting);
  if (key.id == ID_SOFT1 || key.id == ID_WEB) DrawImage(g, key.x - 2, key.y - 3, TEX_SOFT1_FRAME);
  if (key.id == ID_SOFT2) DrawImage(g, key.x - 6, key.y - 3, TEX_SOFT2_FRAME);
  DrawImage(g, key.x, key.y, enable ? look.resting : look.disabled, ratio);
  if (!enable) return;
  if (CheckFirstTouch(key.id)) {
    // Placed anew from the whole key, since the shift depends on the size of the picture and the
    // pressed one has its own.
    const Key pressed = ShrunkPlace(wholeKey, look.pressed);
    DrawImage(g, pressed.x, pressed.y, look.pressed, ratio);
  }
  DrawShrunkLabel(g, key);

  const RectF reach = ReachOf(key.id, key.x, key.y);
  // The area narrows with the key but gains height at the top, with its bottom edge unmoved: at a
  // ratio of 0.75 and a pressed picture 40 high, it reaches 5 further up.
  const float lift = (1 - ratio) * GetTexture(look.pressed).h / 2;
  Register(key, Rect(RectF(reach.X, reach.Y - lift, ratio * reach.Width, reach.Height + lift)),
           nullptr);
}

// Needs a key that has a label; `AddTouch` sees to that.
void GamePad::DrawShrunkLabel(Graphics& g, const Key& key) {
  const float ratio = GetSideViewRatio();
  PointF centre = CentreOf(key.id, key.x, key.y, ratio);
  if (key.id == ID_WEB) centre.X += DrawMakersMark(g, centre, ratio);
  // The size is cut to a whole number, so 14 at a ratio of 0.75 becomes 10.
  g.PushFont(static_cast<int>(ratio * g.GetFont().GetSize()));
  g.SetColor(Graphics::WHITE);
  g.DrawString(Translated(key.id, *GetSoftLabel(key.id)), centre.X, centre.Y, kCentred);
  g.PopFont();
}

void GamePad::AddPressEffect(const TouchComponent& area) const {
  // Areas that were added without `Register`, such as the strip that stays while the keys are
  // hidden, have no picture to show.
  if (area.paintX == TouchComponent::kNoPaint || area.id == ID_PAD_ON || area.id == ID_PAD_OFF)
    return;
  const int pressed = LookOf(area.id).pressed;
  const Texture cut = GetTexture(pressed);
  TouchEffectManager::GetInstance().AddEffect(*this, TouchEffect::ID_BUTTON, area.paintX + cut.x,
                                              area.paintY + cut.y, &area, GetPicture(pressed));
}

}  // namespace game
