/*
 * Paints the bar above the battle stage afresh from the scene on each call, keeping no state of
 * its own. `DrawUpinfo` lifts the origin by the sky space, then paints from back to front: the
 * trip panel, the frame, the highlight of slots in focus, and last the content of each slot. A
 * slot is shaded black without a fighter, repainted in red-brown for a dead one, and given gauges
 * otherwise. `ShownHundredths` feeds the gauges, so numbers and bars count up together while a
 * battle opens.
 */
#include "game/screens/battle/picture/party_bar.h"

#include <algorithm>

#include "framework/util/math/graph.h"
#include "game/data/enemy.h"
#include "game/island/player.h"
#include "game/screens/battle/picture/battle_layout.h"
#include "game/screens/main/game_form.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"

namespace game {
namespace {

constexpr int kSlotWidth = 79;

void DrawTripAbove(Graphics& g) {
  // The panel needs room above the bar, so nothing is drawn in the side layout or when the view is
  // no taller than the frame and the sky space together.
  if (IsSide() || ViewHeight() <= GetSkySpace() + kFrameSize) return;
  Player& player = AppData::GetPlayer();
  if (player.voyage_.sailingBottomHeight_ == Player::BOTTOM_HEIGHT) {
    GameForm::Current().DrawSailing(g, 0, -33, true);
  } else {
    player.DrawSearch(g, 0, 0, kFrameSize, ViewHeight(), true);
  }
}

void DrawFrame(Graphics& g) {
  constexpr int kBright = 0x42C2E2, kMedium = 0x459CAE, kDark = 0x156870;
  ShadeOrFill(g, {0, 0, kFrameSize, TOP_HEIGHT}, {{1, 2, 5}, {20, 43, 73}, TOP_HEIGHT});
  paint::Outline(g, {0, 0, 239, 51}, kBright);
  paint::Outline(g, {1, 1, 237, 49}, kMedium);
  for (int slot = 0; slot < Player::FORCE_MAX; ++slot) {
    const int left = slot * kSlotWidth;
    paint::Outline(g, {left + 2, 1, 77, 49}, kMedium);
    paint::Outline(g, {left + 3, 2, 75, 47}, kDark);
    if (slot > 0) paint::Fill(g, {left + 1, 1, 1, 50}, kBright);
  }
}

void DrawEmptySlot(Graphics& g, int slot) {
  // The shade is translucent, so it must come after `DrawFrame`, whose lines still show through
  // it. Its step is 80, not `kSlotWidth`, so slot 1 covers x from 80 to 159 and neighbouring
  // shades meet without a gap.
  const paint::Opacity shade(g, 180);
  paint::Fill(g, {slot * 80, 0, 80, TOP_HEIGHT}, 0x000000);
}

void DrawCompanionName(Graphics& g, const Fighter& companion, int left, int color) {
  const paint::FontSize small(g, 10);
  paint::TextIn(g, companion.GetName(), {left + 16, 5, 58, 12}, color);
}

void DrawFallen(Graphics& g, const Fighter& companion, int slot) {
  constexpr int kBright = 0xCD4F17, kMedium = 0x9B4623, kDark = 0x671600;
  const int left = slot * kSlotWidth;
  paint::Outline(g, {left + 2, 0, 77, 51}, kBright);
  paint::Outline(g, {left + 2, 1, 77, 49}, kMedium);
  paint::Outline(g, {left + 3, 2, 75, 47}, kDark);
  ShadeOrFill(g, {left + 4, 3, 74, 46}, {{3, 3, 2}, {53, 22, 0}, 46});
  // Slot 1 gets a second outline around it, while the others recolour the outer edge of the bar: x
  // = 0 for slot 0 and x = 238 for the last.
  if (slot == 1) {
    paint::Outline(g, {80, 0, kSlotWidth, 51}, kBright);
  } else {
    const int edge = slot == 0 ? 0 : 238;
    paint::Fill(g, {edge, 0, 2, TOP_HEIGHT}, kBright);
    paint::Fill(g, {edge + 1, 1, 1, 50}, kMedium);
  }
  DrawCompanionName(g, companion, left, 0x834216);
}

struct Gauge {
  std::u16string_view label;
  int param, labelY, numberY;
};

void DrawGauge(Graphics& g, const BattleScene& scene, const Fighter& companion, int left,
               const Gauge& gauge) {
  constexpr int kWidth = 57;
  const bool low = gauge.param == Fighter::PARAM_HP && companion.IsBadlyHurt();
  const int hundredths = ShownHundredths(scene, companion.GetNowParam(gauge.param));
  // Hundredths of the value divided by the maximum are already a percentage. With 45 of 60, 4500 /
  // 60 gives 75, and the bar is 75 * 57 / 100 = 42 pixels long. The maximum counts as at least 1
  // to avoid a division by zero, and the cap at 100 keeps the bar inside its trough.
  const int percent = std::min(hundredths / std::max(companion.GetMaxParam(gauge.param), 1), 100);
  {
    const paint::FontSize small(g, 10);
    paint::Text(g, gauge.label, left + 5, gauge.labelY, 0x6BA6B2);
  }
  paint::Number(g, low ? anim::com::DIGITS_ORANGE : anim::com::DIGITS_BLUE, hundredths / 100,
                left + 24, gauge.numberY);
  paint::Fill(g, {left + 17, gauge.numberY + 11, kWidth, 2}, 0x4D4D4D);
  paint::Fill(g, {left + 17, gauge.numberY + 11, percent * kWidth / 100, 2},
              low ? 0xFB4E16 : 0x1AFFAE);
}

/// An aura that burns blinks, and shows the turns that it has left.
void DrawAura(Graphics& g, const Fighter& companion, int x, int frame) {
  constexpr int kHeight = 47, kBottom = 50;
  paint::Fill(g, {x, kBottom - kHeight, 3, kHeight}, 0x000000);
  const bool burning = companion.IsAuraTime(), hot = burning || companion.IsAuraMax();
  // While burning, frames 8 to 15 of each 16 leave just the black trough, which makes the blink.
  if (burning && frame / 8 % 2 == 1) return;
  // The column means two things: the share of `AURA_TIME` still left while burning, and otherwise
  // `auraValue_`, taken as a percentage. At 50 it is 23 pixels high and grows up from `kBottom`.
  const int percent =
      burning ? companion.auraTime_ * 100 / Fighter::AURA_TIME : companion.auraValue_;
  const int height = percent * kHeight / 100;
  paint::Fill(g, {x, kBottom - height, 3, height}, hot ? 0xF70C00 : 0x3165AD);
  // The lighter core is two pixels shorter than the column, so below 3 nothing of it would remain.
  if (height < 3) return;
  paint::Fill(g, {x, kBottom - height + 1, 2, height - 2}, hot ? 0xFF3F34 : 0x4085E6);
}

void DrawStanding(Graphics& g, const BattleScene& scene, const Fighter& companion, int slot) {
  const int left = slot * kSlotWidth;
  DrawCompanionName(g, companion, left, 0xA4A4A4);
  companion.model_->DrawAttribute(g, left + 5, 6);
  // The arrow lies on the same spot as the attribute, so the two alternate, 20 frames each.
  if (companion.model_->friend_ && scene.loopFrame_ / 20 % 2 == 0) {
    paint::Common(g, anim::com::BOND_ARROW, left + 5, 6, 1);
  }
  DrawGauge(g, scene, companion, left, {u"HP", Fighter::PARAM_HP, 20, 19});
  DrawGauge(g, scene, companion, left, {u"MP", Fighter::PARAM_MP, 36, 34});
  DrawAura(g, companion, left + 76, scene.loopFrame_);
}

}  // namespace

int ShownHundredths(const BattleScene& scene, int value) {
  // Hundredths let the bar move smoothly even for small values: with a value of 7, an eased 350
  // shows the number 3 while the bar already stands at three and a half.
  if (scene.state_ != STATE_BATTLE_IN) return value * 100;
  return Graph::Easing(0, value * 100, BattleOpening::BATTILE_IN_MAX, scene.opening.battleInFrame_,
                       kBattleEdging);
}

void DrawUpinfo(Graphics& g, const BattleScene& scene) {
  const paint::Origin raised(g, g.GetOriginX(), g.GetOriginY() - GetSkySpace());
  DrawTripAbove(g);
  DrawFrame(g);
  // The highlight goes beneath the slots, so names and gauges stay readable on it. Enemies in
  // focus are skipped here, as the stage marks them with pointers.
  for (const auto [side, slot] : scene.focusPoint_) {
    if (side != Fighter::TYPE_PLAYER) continue;
    ShadeOrFill(g, {slot * kSlotWidth + 3, 2, 76, 48}, {{0, 10, 140}, {30, 30, 255}, 48});
  }
  for (int slot = 0; slot < Player::FORCE_MAX; ++slot) {
    const Fighter* companion = scene.field.Find(Fighter::TYPE_PLAYER, slot);
    if (!companion) {
      DrawEmptySlot(g, slot);
    } else {
      companion->dead_ ? DrawFallen(g, *companion, slot) : DrawStanding(g, scene, *companion, slot);
    }
  }
}

}  // namespace game
