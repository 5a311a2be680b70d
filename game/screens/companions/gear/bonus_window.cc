/*
 * Runs a window that lists the gain in each value from PARAM_HP to PARAM_WORK. frame_ drives it
 * all: the window opens for 5 frames, then the texts rise into place for 10. An early press skips
 * to the resting state, a later one leaves and closes.
 */
#include "game/screens/companions/gear/bonus_window.h"

#include "framework/util/math/graph.h"
#include "game/data/equip.h"
#include "game/screens/companions/portraits.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/texts.h"
#include "game/state/soft_labels.h"

namespace game {
namespace {

constexpr int kOpenFrames = 5, kRiseFrames = 10, kAtRest = 20;

}  // namespace

void BonusWindow::Init() {
  SetSoftLabels(SoftLabels::SOFT_NONE, SoftLabels::SOFT_NONE);
}

void BonusWindow::Update() {
  frame_ = NextCount(frame_);
  if (!Selected()) return;
  // lastHurried_ must not exceed kAtRest, or a press after the jump would end up here again.
  if (frame_ <= lastHurried_) {
    frame_ = kAtRest;
  } else {
    Leave();
    Close();
  }
}

void BonusWindow::Draw(Graphics& g) {
  AddScreenClick();
  DrawMoveWindow(g, title_, WindowOffsetY(), 190, 109, frame_, kOpenFrames);
  if (frame_ <= kOpenFrames) return;
  for (int param = Equip::PARAM_HP; param <= Equip::PARAM_WORK; ++param) DrawBonus(g, param);
  DrawRemarks(g);
  DrawGoOnArrow(g, 179, 100, frame_ - kOpenFrames);
}

int BonusWindow::Below(int depth) const {
  // Gives the full depth at frame 5 and 0 from frame 15 on.
  return Graph::Easing(depth, 0, kRiseFrames, frame_ - kOpenFrames, 80);
}

void BonusWindow::DrawBonus(Graphics& g, int param) const {
  const int x = 84 * (param % 2), y = 35 + 17 * (param / 2);
  const paint::EnglishFont font(g, 10);
  const int name = kValueNames.at(static_cast<size_t>(param));
  paint::TextFit(g, Enemy::GetParamName(name), x + 23, y, 40, 0x272E77);
  const int bonus = GetBonus(param);
  if (bonus < 1) return;
  const paint::Clip clip(g, {x + 59, y - 3, 45, 20});
  // Each further value starts 10 pixels deeper and so comes into its clip later: param 0 begins 10
  // below its place, param 3 begins 40 below.
  paint::Text(g, Phrase(u"+<0>", bonus), x + 65, y + Below(10 * (param + 1)), paint::kWhite);
}

void BonusWindow::DrawFootnote(Graphics& g, std::u16string_view text) const {
  const paint::Clip clip(g, {0, 82, 190, 24});
  paint::TextFit(g, text, 95, 88 + Below(60), 170, paint::kWhite, paint::kCentre);
}

}  // namespace game
