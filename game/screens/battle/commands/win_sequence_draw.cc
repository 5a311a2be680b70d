/*
 * Draws the win sequence from the state that Updata leaves behind, without changing it. The
 * results window comes first, with one cell for each winner, and the level-up window is laid over
 * it while that step lasts. Movement comes from Slid for the winners and from frame_ for windows
 * and gains, and clip areas hide whatever has not yet arrived.
 */
#include <algorithm>

#include "framework/util/math/graph.h"
#include "game/data/battle/skill.h"
#include "game/screens/battle/commands/win_sequence.h"
#include "game/screens/battle/picture/bottom_panel.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/texts.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/util/number_text.h"

namespace game {
namespace {

constexpr int kWidth = 190, kResultsHeight = 187, kLevelUpHeight = 109;
// The sixth winner starts a second column.
constexpr int kWinnersInColumn = 5;

struct GainRow {
  int name, param;
};
// The order here is the order on screen, two to a row. Each row pairs a label with the parameter
// whose gain it shows.
constexpr std::array<GainRow, 6> kGainRows{{
    {Enemy::NAME_HP, Enemy::PARAM_HP_MAX},
    {Enemy::NAME_MP, Enemy::PARAM_MP_MAX},
    {Enemy::NAME_ATK, Enemy::PARAM_ATK_MAX},
    {Enemy::NAME_DEF, Enemy::PARAM_DEF_MAX},
    {Enemy::NAME_SPD, Enemy::PARAM_SPD_MAX},
    {Enemy::NAME_WORK, Enemy::PARAM_WORK_MAX},
}};

/// A little ahead of the truth, so that the gauge is seen full before it starts anew.
int PercentToNextLevel(const Enemy& monster) {
  const int64_t begin = Enemy::GetLvExp(monster.Lv_), end = Enemy::GetLvExp(monster.Lv_ + 1);
  // Multiplied by 100 because workExp_ counts in hundredths. The span is at least 1, so two equal
  // thresholds cannot cause a division by zero.
  const int64_t span = std::max<int64_t>(end - begin, 1) * 100;
  // The factor of 105 fills the gauge at about 95 percent of the way. For a level from 100 to 200
  // points, a workExp_ of 15000 gives 52, and 19600 already gives 100.
  return static_cast<int>(
      std::clamp<int64_t>((monster.workExp_ - 100 * begin) * 105 / span, 0, 100));
}

}  // namespace

void WinSequence::Draw(Graphics& g, int /*ofx*/, int /*ofy*/) {
  AddScreenClick();
  if (shown_) DrawTelop(g, shown_->field.telop_);
  if (step_ == WIN_TELOP) return;
  const paint::Origin view(g, 0, 0);
  paint::Dim(g, {0, 0, ViewWidth() + 1, ViewHeight() + 1});
  DrawResults(g);
  // focus_ points at a winner only in these two steps; before them it is -1, and afterwards it has
  // run past the end.
  if (step_ == WIN_LVUP_WINDOW_OPEN || step_ == WIN_LVUP_CHECK) DrawLevelUp(g, winners_[focus_]);
}

void WinSequence::DrawResults(Graphics& g) const {
  const bool opening = step_ == WIN_WINDOW_OPEN, over = step_ == WIN_LOOK_LV;
  // frame_ measures the opening only during that step. Later it counts other things, so the full
  // size is passed instead.
  DrawMoveWindow(g, over ? u"戦闘終了" : u"経験値ゲット!", 0, kWidth, kResultsHeight,
                 opening ? frame_ : kOpeningFrames, kOpeningFrames);
  if (opening) return;
  for (int index = 0; const Winner& winner : winners_) {
    // Winner 7 lands in the second column, third row: x 86, y 64.
    const Pixel at{index / kWinnersInColumn * 86, index % kWinnersInColumn * 32};
    DrawPortrait(g, winner, at);
    over ? DrawLevel(g, winner, at) : DrawExperience(g, winner, at);
    ++index;
  }
  // The arrow appears only once a press of Select would lead on.
  if (over || (step_ == WIN_ADD_EXP && frame_ > kCountFrames)) DrawGoOnArrow(g, 178, 178, clock_);
}

void WinSequence::DrawPortrait(Graphics& g, const Winner& winner, Pixel at) {
  const bool fallen = winner.fighter->dead_;
  const int x = at.x + winner.Slid(-60);
  {
    // The monster slides in behind this frame. The clip ends with the block, because the balloon
    // below needs a larger area.
    const paint::Clip frame(g, {at.x + 10, at.y + 20, 30, 30});
    Enemy& monster = winner.Monster();
    paint::Fill(g, {x + 10, at.y + 20, 30, 30}, fallen ? 0x555CBC : 0x99ACED);
    // Large monsters are drawn 20 pixels lower than the others.
    monster.Draw(g, x + 25, at.y + (monster.size_ == Enemy::SIZE_L ? 68 : 48), 0, winner.animation,
                 winner.frame);
  }
  if (!fallen) return;
  const paint::Clip window(g, {at.x + 1, at.y + 1, kWidth - 2, kResultsHeight - 2});
  AppData::DrawBalloon(g, AppData::BALLOON_OOKEGA, x + 25, at.y + 40);
}

void WinSequence::DrawExperience(Graphics& g, const Winner& winner, Pixel at) const {
  {
    const paint::Clip row(g, {at.x + 41, at.y + 28, 50, 20});
    if (winner.share > 0) {
      const int x = at.x + 41 + winner.Slid(-50);
      paint::Common(g, anim::com::DIGITS_BLUE, x, at.y + 31, paint::kPlus);
      paint::Number(g, anim::com::DIGITS_BLUE, winner.share, x + 9, at.y + 30);
    }
    AppData::DrawMater(g, *AppData::GetInstance().resWindowItem_,
                       anim::windowitem::EXPERIENCE_GAUGE, at.x + 41 + winner.Slid(-51), at.y + 40,
                       PercentToNextLevel(winner.Monster()));
  }
  // The label blinks, eight counts of clock_ on and eight off.
  if (step_ == WIN_ADD_EXP && winner.levelsGained > 0 && IsLit()) {
    paint::Common(g, anim::com::LEVEL_UP_LABEL, at.x + 42, at.y + 20);
  }
}

void WinSequence::DrawLevel(Graphics& g, const Winner& winner, Pixel at) {
  const Enemy& monster = winner.Monster();
  paint::Common(g, anim::com::LEVEL_LABEL, at.x + 42, at.y + 30);
  // Yellow digits mark a level that was gained in this battle.
  paint::Number(g, winner.levelsGained > 0 ? anim::com::DIGITS_YELLOW : anim::com::DIGITS_BLUE,
                monster.Lv_, at.x + 58, at.y + 29);
  if (monster.ChekcLimit()) paint::Common(g, anim::com::LOCK, at.x + 76, at.y + 27);
}

void WinSequence::DrawLevelUp(Graphics& g, const Winner& winner) const {
  const bool opening = step_ == WIN_LVUP_WINDOW_OPEN;
  const Enemy& monster = winner.Monster();
  DrawMoveWindow(g, monster.name_, 0, kWidth, kLevelUpHeight, opening ? frame_ : kOpeningFrames,
                 kOpeningFrames);
  if (opening) return;
  if (monster.IsGrowUp()) paint::Common(g, anim::com::GROWTH_TAG, -13, 10);
  paint::Text(g, Phrase(u"LV <0>になった", monster.Lv_), kWidth / 2, 19, paint::kWhite,
              paint::kCentre);
  DrawGains(g, winner);
  // Only the newest skill is named, even if several were learnt. The comparison also ensures that
  // the list is not empty when back() is read.
  if (monster.skill_.size() > winner.skillsBefore) {
    const Skill& newest = AppData::GetInstance().skillList_[monster.skill_.back().skill];
    // The text starts 120 pixels further down, outside this clip, and rises into it over 20
    // frames.
    const paint::Clip line(g, {0, 83, kWidth, 22});
    paint::Text(g, Phrase(u"<0>を覚えた", newest.name_), kWidth / 2,
                87 + Graph::Easing(120, 0, kGainFrames, frame_, kBattleEdging), paint::kWhite,
                paint::kCentre);
  }
  if (frame_ > kGainFrames) DrawGoOnArrow(g, 179, 100, clock_);
}

// The numbers rise into place, the later ones from further down.
void WinSequence::DrawGains(Graphics& g, const Winner& winner) const {
  const paint::EnglishFont font(g, 10);
  for (int index = 0; index < std::ssize(kGainRows); ++index) {
    const auto [name, param] = kGainRows[index];
    const int x = index % 2 * 84, y = index / 2 * 17 + 36;
    paint::TextIn(g, Enemy::GetParamName(name), {x + 23, y, 38, 12}, 0x272E77, paint::kMiddle, 1);
    // Compared with the values from before the counting, so several levels gained at once show up
    // as one sum.
    const int gain = winner.Monster().defParam_[param] - winner.paramsBefore[param];
    if (gain <= 0) continue;
    // Each number takes the same 20 frames, but the first starts 20 pixels below its place and the
    // sixth 120, so the later ones move faster.
    const int below = Graph::Easing(20 + 20 * index, 0, kGainFrames, frame_, kBattleEdging);
    const paint::Clip cell(g, {x + 63, y - 6, 41, 20});
    paint::Text(g, NumberText(gain).Prepend(u'+').view(), x + 65, y + below, paint::kWhite);
  }
}

}  // namespace game
