/*
 * Reads keys and draws the pieces that the battle's menus share. The key readers turn a pair of
 * keys into a step of -1, 0 or 1, which a menu can add to its focus. Where a piece can be touched,
 * the function that draws or places it also registers the area, with a value that tells which row
 * or target is meant.
 */
#include "game/screens/battle/commands/menu_parts.h"

#include "framework/input/canvas/canvas.h"
#include "game/data/enemy.h"
#include "game/screens/base/my_form_base.h"
#include "game/screens/battle/picture/battle_layout.h"
#include "game/screens/battle/picture/bottom_panel.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/widgets.h"
#include "game/state/soft_labels.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

constexpr int kRule = 0x0B3E63, kRuleGleam = 0x476C87;
constexpr int kFooterY = 55;

int ReadPair(Keys back, Keys on) {
  Canvas& canvas = Canvas::GetInstance();
  // With both keys held, the one leading back wins.
  if (canvas.CheckKeyRepeat(back)) return -1;
  return canvas.CheckKeyRepeat(on) ? 1 : 0;
}

}  // namespace

int ReadUpDown() {
  return ReadPair(Keys::Up, Keys::Down);
}

int ReadLeftRight() {
  return ReadPair(Keys::Left, Keys::Right);
}

int ReadAnyArrow() {
  // Up and down count just when left and right give no step.
  const int step = ReadLeftRight();
  return step != 0 ? step : ReadUpDown();
}

bool IsBackPressed() {
  return SoftLabels::IsPushSoftLabel(SoftLabels::SOFT_MODORU);
}

void DrawNotice(Graphics& g, const BattleScene& scene) {
  DrawTelop(g, scene.field.telop_);
  AddScreenClick();
}

void DrawMenuColumn(Graphics& g, const BattleScene& scene, const MenuColumn& column, Pixel corner) {
  // Needs at least one row, or this divides by zero. A bar is 16 high around the middle of its
  // row: at a pitch of 24 the bars begin 5, 29 and 53 below the corner.
  const int pitch = BOTTOM_HEIGHT / std::ssize(column.rows);
  paint::Fill(g, {corner.x + 73, corner.y + 3, 2, 70}, kRule);
  for (int index = 0; index < std::ssize(column.rows); ++index) {
    const MenuRow& row = column.rows[index];
    const bool chosen = index == column.focus;
    const Rect bar(corner.x + 20, corner.y + pitch / 2 + index * pitch - 7, column.barWidth, 16);
    paint::Frame(g, *scene.resBattle_, anim::battle::COMMAND_ICON, corner.x + 4, bar.Y, row.icon);
    if (chosen) paint::Fill(g, bar, paint::kChosen);
    if (chosen && column.active) paint::Common(g, anim::com::HAND_LEFT, corner.x + 77, bar.Y + 8);
    paint::TextFit(g, row.label, bar.X + 1, bar.Y + 2, bar.Width - 1,
                   chosen ? paint::kBlack : paint::kWhite);
    // The index is merged into the bits of the type, so `touchType` must leave the low bits clear.
    AddTouch(g, bar, column.active ? GameView::ID_DLGSEL : GameView::ID_SEL,
             column.touchType | index, TouchOption::Create()->Margin(16, 16, 12, 12));
  }
}

void DrawFooterRule(Graphics& g, int x, int top) {
  paint::Fill(g, {x, top + kFooterY, kFrameSize - x, 1}, kRule);
  paint::Fill(g, {x, top + kFooterY + 1, kFrameSize - x, 1}, kRuleGleam);
}

// The attribute is a secret until one of its kind has been befriended.
void DrawLvInfo(Graphics& g, int x, int top, int width, const Fighter& fighter) {
  const Enemy& monster = *fighter.model_;
  const bool known = monster.Species().isCapture_;
  const int y = top + kFooterY + 5, sixth = width / 6;
  // The shift makes room for the attribute: with x 0 and a width of 120 the middle is 66 instead
  // of 60, the attribute starts at 3 and LV at 30.
  const int middle = x + width / 2 + (known ? width / 20 : 0);
  if (known) {
    const paint::EnglishFont font(g, 8);
    monster.Species().DrawFeature(g, middle - 3 * sixth - 3, y, 24);
  }
  paint::Text(g, u"LV", middle - sixth - 16, y, paint::kBlue);
  paint::Number(g, anim::com::DIGITS_YELLOW, monster.Lv_, middle - sixth + 2, y + 1);
  paint::Text(g, u"ﾗﾝｸ", middle + sixth - (MyFormBase::En() ? 32 : 26), y, paint::kBlue);
  // Counts from 0, so a `racialLv_` of 2 marks three stars.
  for (int star = 0; star < Enemy::RACIAL_MAX_LV; ++star) {
    paint::Common(g, anim::com::STAR, middle + sixth + 2 + 10 * star, y + 5,
                  star <= monster.racialLv_);
  }
}

void AddTargetTouches(Graphics& g, const Rect& row, const Fighter& fighter, int value) {
  const Spot feet = fighter.GetSpot();
  AddTouch(g, row, GameView::ID_DLGSEL, value);
  // A box 40 wide and 60 high that stands on the fighter's feet.
  AddTouch(g, {feet.x - 20, feet.y - 60, 40, 60}, GameView::ID_DLGSEL, value);
}

}  // namespace game
