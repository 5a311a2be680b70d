/*
 * Runs the steps that follow a won battle: the victory message, the window, the winners sliding
 * in, the experience counting up, and a page for each winner who gained a level. Updata advances
 * one step at a time, with frame_ counting within the step and GoTo starting it afresh. The shares
 * and the values from before are noted in the constructor, since the counting changes the monsters
 * themselves. Without a scene to show, the music and messages are left out while the steps stay
 * the same.
 */
#include "game/screens/battle/commands/win_sequence.h"

#include <algorithm>

#include "framework/input/canvas/canvas.h"
#include "framework/resources/seb/seb.h"
#include "framework/util/math/graph.h"
#include "game/data/fix_event.h"
#include "game/fighters/formulas.h"
#include "game/numbers/events.h"
#include "game/numbers/world_animations.h"
#include "game/screens/base/my_form_base.h"
#include "game/screens/battle/commands/commands.h"
#include "game/state/app_data.h"
#include "game/util/sprite_pieces.h"

namespace game {

std::shared_ptr<BattleCommand> CreateWin(BattleScene& scene) {
  return std::make_shared<WinSequence>(scene);
}

WinSequence::WinSequence(BattleScene& scene) : shown_(scene.IsExAutoBattle() ? nullptr : &scene) {
  constexpr int kStagger = 2;
  // Sorting works on a copy and leaves the field's own order alone.
  Force party = scene.field.playerAllForce_;
  SortBySlot(party);
  for (const auto& fighter : party) {
    // The starts are staggered: slide begins at -1, -3, -5 and so on, so each winner sets off two
    // frames after the one before.
    const Enemy& monster = *fighter->model_;
    winners_.push_back({.fighter = fighter,
                        .share = ExperienceShare(*fighter, scene.field.totalExp_),
                        .paramsBefore = monster.defParam_,
                        .skillsBefore = monster.skill_.size(),
                        .slide = -kStagger * static_cast<int>(winners_.size()) - 1,
                        .animation = anim::enemy::WALK_RIGHT});
  }
}

int WinSequence::Winner::Slid(int from) const {
  return Graph::Easing(from, 0, kSlideFrames, std::max(slide, 0), kBattleEdging);
}

void WinSequence::Init() {
  AppData::GetInstance().PlaySe(RESSND_SE_WIN);
  // workExp_ counts in hundredths of a point, so that a small share can still grow smoothly.
  for (const Winner& winner : winners_) winner.Monster().workExp_ = winner.Monster().exp_ * 100;
  if (!shown_) return;
  shown_->SetSoftLabel(AppData::SOFT_NONE, AppData::SOFT_NONE);
  shown_->StopMusic();
  shown_->field.telop_.Announce(u"勝利しました!!");
}

bool WinSequence::Updata() {
  Animate();
  const bool select = step_ != WIN_TELOP && Canvas::GetInstance().CheckKeyPulse(Keys::Select);
  switch (step_) {
    case WIN_TELOP:
      ReadVictory();
      break;
    case WIN_WINDOW_OPEN:
      if (HasWindowOpened(select)) GoTo(WIN_APPEAR_CHAR);
      break;
    case WIN_APPEAR_CHAR:
      SlideIn(select);
      break;
    case WIN_ADD_EXP:
      CountUp(select);
      break;
    case WIN_LVUP_WINDOW_OPEN:
      if (!HasWindowOpened(select)) break;
      AppData::GetInstance().PlaySe(RESSND_SE_LVUP);
      GoTo(WIN_LVUP_CHECK);
      break;
    case WIN_LVUP_CHECK:
      ReadLevelUp(select);
      break;
    case WIN_LOOK_LV:
      return !select;
  }
  return true;
}

void WinSequence::GoTo(Step step) {
  step_ = step;
  frame_ = 0;
}

void WinSequence::Animate() {
  clock_ = NextCount(clock_);
  for (Winner& winner : winners_) {
    if (winner.fighter->dead_ || !winner.fighter->enterBattle_) continue;
    const Seb& animation = GetSeb(*AppData::GetInstance().resEnemy_, winner.animation);
    // An animation without frames counts as one frame, which avoids a division by zero.
    winner.frame = (winner.frame + 1) % std::max(animation.GetMaxFrame(), 1);
  }
}

void WinSequence::ReadVictory() {
  if (shown_ && !shown_->CheckTelop()) return;
  if (shown_) shown_->PlayBgm(RESSND_BGM_TITLE_USHIRO);
  GoTo(WIN_WINDOW_OPEN);
}

bool WinSequence::HasWindowOpened(bool select) {
  return ++frame_ > kOpeningFrames || select;
}

void WinSequence::SlideIn(bool select) {
  for (Winner& winner : winners_) {
    winner.slide = select ? kSlideFrames : std::min(winner.slide + 1, kSlideFrames);
  }
  // The last winner set off last, so its arrival means that the others are in place too.
  if (winners_.empty() || winners_.back().slide == kSlideFrames) GoTo(WIN_ADD_EXP);
}

void WinSequence::CountUp(bool select) {
  if (frame_ > kCountFrames) {
    if (select) ShowNextLevelUp();
    return;
  }
  // Select runs the remaining frames in one go: pressed at frame 5 it counts 5 to 19, and the next
  // call adds frame 20. Frame 0 adds nothing, as it has no frame before it to compare with.
  for (int frames = select ? kCountFrames - frame_ : 1; frames > 0; --frames, ++frame_) {
    if (frame_ > 0) AddExperience();
  }
}

void WinSequence::AddExperience() {
  for (Winner& winner : winners_) {
    const auto counted = [&](int frame) {
      return Graph::Easing(0, winner.share * 100, kCountFrames, frame, 0);
    };
    // Adds the difference between two eased totals instead of a rounded portion, so that the steps
    // together come to the whole share.
    winner.Monster().workExp_ += std::max(counted(frame_) - counted(frame_ - 1), 0);
    winner.levelsGained += winner.Monster().AddExp();
    if (winner.levelsGained == 0 || winner.animation == anim::enemy::CHEER_RIGHT) continue;
    winner.animation = anim::enemy::CHEER_RIGHT;
    // The old frame number may lie beyond the end of the new animation.
    winner.frame = 0;
  }
}

void WinSequence::ShowNextLevelUp() {
  // focus_ starts at -1 and keeps its place between calls, so each winner is looked at once.
  while (++focus_ < std::ssize(winners_)) {
    if (winners_[focus_].levelsGained > 0) return GoTo(WIN_LVUP_WINDOW_OPEN);
  }
  GoTo(WIN_LOOK_LV);
}

// The first press only brings the gains into place.
void WinSequence::ReadLevelUp(bool select) {
  frame_ = NextCount(frame_);
  if (!select) return;
  if (frame_ <= kGainFrames) {
    // At 20 the gains stand still. The next call counts to 21, and from then on a press leads to
    // the next winner.
    frame_ = kGainFrames;
    return;
  }
  const Enemy& monster = winners_[focus_].Monster();
  if (monster.IsGrowUp()) {
    AppData::GetInstance().eventList_[EV_FIRST_GROW_UP_SEASON].ExeEvent(monster.name_);
  }
  ShowNextLevelUp();
}

}  // namespace game
