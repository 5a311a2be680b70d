/*
 * Holds the choice of a target on one side of the battle and draws it in either of two layouts.
 * The rule decides who may be chosen: those standing, or the fallen too. Steer and PointAt change
 * target_ only to an index that CanBeTarget accepts, and the drawing methods read it through
 * IsMarked. Steer also has to run on each frame of the choice, since it is what marks the fighters
 * in the scene.
 */
#include "game/screens/battle/commands/target_choice.h"

#include "game/screens/battle/commands/menu_parts.h"
#include "game/screens/battle/picture/battle_layout.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/texts.h"
#include "game/ui/surface/game_view.h"
#include "game/util/arithmetic.h"

namespace game {
namespace {

constexpr int kRowPitch = 16;

}  // namespace

TargetChoice::TargetChoice(BattleScene& scene, Rule rule, int target)
    : scene_(scene), rule_(rule), target_(target) {
  // Last turn's target may have fallen since, so the first one standing takes its place. The index
  // is kept from going below 0, because the drawing looks it up.
  if (!CanBeTarget(target_)) target_ = std::max(FirstStanding(Side()), 0);
  // The texts are gathered once, in the order of the side, and are found again by the fighter's
  // index.
  for (const auto& fighter : Side()) {
    ailments_.push_back({fighter->GetActErrAllName(false), fighter->GetActErrAllName(true)});
  }
}

bool TargetChoice::CanBeTarget(int index) const {
  return rule_.fallenToo ? Arithmetic::CheckLength(Side(), index) : IsStanding(Side(), index);
}

bool TargetChoice::IsMarked(int index) const {
  // With a rule for all, target_ has no say in the marks, but still picks whose level is shown.
  return rule_.all ? IsStanding(Side(), index) : index == target_;
}

void TargetChoice::PointAt(int index) {
  if (CanBeTarget(index)) target_ = index;
}

void TargetChoice::Steer() {
  const int step = ReadAnyArrow(), count = std::ssize(Side());
  // Tries each other fighter once, nearest first. With four fighters, target 1, step 1 and number
  // 2 fallen, it tries 2 and settles on 3. If nobody else can be chosen, the target stays.
  for (int distance = 1; step != 0 && distance < count; ++distance) {
    const int next = Wrapped(target_ + step * distance, count);
    if (!CanBeTarget(next)) continue;
    target_ = next;
    break;
  }
  MarkFighters();
}

void TargetChoice::MarkFighters() const {
  for (int index = 0; index < std::ssize(Side()); ++index) {
    if (IsMarked(index)) scene_.AddFocus(rule_.side, index);
    if (rule_.side != Fighter::TYPE_PLAYER) continue;
    // Those not marked are written as well, which clears a mark left by an earlier target.
    Side()[index]->inputFocusChar_ = IsMarked(index) ? Fighter::kChosen : Fighter::kPassedOver;
  }
}

void TargetChoice::DrawBottomTarget(Graphics& g, Pixel corner, std::u16string_view what) const {
  for (int index = 0; index < std::ssize(Side()); ++index) {
    const Fighter& fighter = *Side()[index];
    const Rect bar(corner.x + 14, corner.y + 6 + index * kRowPitch, 99, 15);
    if (IsMarked(index)) {
      paint::Fill(g, bar, paint::kChosen);
      paint::Common(g, anim::com::HAND_RIGHT, bar.X - 2, bar.Y + 7);
    }
    if (CheckTouchTarget(index)) {
      AddTargetTouches(g, bar, fighter, GameView::VALUE_BATTLE_TARGET | index);
    }
    paint::TextFit(g, fighter.GetName(), bar.X + 7, bar.Y + 2, bar.Width - 8,
                   IsMarked(index) ? paint::kBlack : paint::kWhite);
    paint::TextIn(g, ailments_[index].full, {bar.X + 109, bar.Y + 2, 112, 12}, paint::kWhite);
  }
  DrawFooterRule(g, corner.x, corner.y);
  if (rule_.side == Fighter::TYPE_ENEMY) {
    return DrawLvInfo(g, corner.x, corner.y, kFrameSize, *Side().at(target_));
  }
  paint::TextCentred(g, Phrase(u"<co=128,128,128>｢</co><0><co=128,128,128>｣を使います</co>", what),
                     {corner.x + 4, corner.y + 60, kFrameSize - 8, 12}, paint::kWhite);
}

void TargetChoice::DrawBeside(Graphics& g, Pixel corner) const {
  constexpr int kLeft = 74;
  Rect bar(corner.x + 84, corner.y + 6, 78, kRowPitch);
  for (int index = 0; index < std::ssize(Side()); ++index) {
    const Fighter& enemy = *Side()[index];
    // The fallen take up no row here, so row and index can differ: with enemy 1 fallen, enemy 2
    // stands in the second row. The touch value below therefore carries the index.
    if (enemy.dead_) continue;
    if (IsMarked(index)) {
      paint::Fill(g, bar, paint::kChosen);
      paint::Common(g, anim::com::HAND_RIGHT, bar.X - 7, bar.Y + 8);
    }
    const paint::FontSize small(g, 10);
    paint::TextIn(g, enemy.GetName(), {bar.X + 2, bar.Y, 72, 15},
                  IsMarked(index) ? paint::kBlack : paint::kWhite);
    paint::TextIn(g, ailments_[index].brief, {bar.X + 82, bar.Y + 2, 70, 12}, paint::kWhite);
    AddTargetTouches(g, bar, enemy, GameView::VALUE_BATTLE_SUB_INPUT | index);
    bar.Y += kRowPitch;
  }
  DrawFooterRule(g, corner.x + kLeft, corner.y);
  DrawLvInfo(g, corner.x + kLeft, corner.y, kFrameSize - kLeft, *Side().at(target_));
}

}  // namespace game
