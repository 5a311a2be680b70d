/*
 * Sends monsters running at the explorer at four times the pace of the course and queues a battle
 * once one comes within reach. A countdown decides when the next sets out. SearchCourse steps all
 * this once a tick before the explorer may walk, and a runner that has caught him holds him and
 * the other runners in place for as long as it stays in the list.
 */
#include "game/world/search/dash_enemies.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <ranges>

#include "framework/graphics/graphics.h"
#include "game/data/battle/group.h"
#include "game/data/course.h"
#include "game/data/enemy.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/util/fields.h"
#include "game/world/animations.h"
#include "game/world/search/search_course.h"

namespace game {
namespace {

constexpr int kNever = std::numeric_limits<int>::max();
constexpr int kLongestWait = 2000;
constexpr int kStartDistance = 240, kDashReach = 16, kTimesFaster = 4;
constexpr int kPeaceFromPercent = 90;

int GetDashEnemyNextTime(const Course& course) {
  const int often = course.surpriseEnemy_;
  // With surpriseEnemy_ at 4 the bounds are 2000 / 4 = 500 and 2000 / 5 = 400 ticks; a higher
  // value shortens the wait.
  return often <= 0 ? kNever : AppData::GetRand(kLongestWait / often, kLongestWait / (often + 1));
}

bool IsNearTheEnd(const SearchCourse& run) {
  // A single event left ahead also counts as the end, however far away it is.
  return run.events_.ahead_.size() < 2 ||
         AppData::GetRatio(run.explorer_.X(), run.GetCourse().searchLength_) >= kPeaceFromPercent;
}

void DrawRunner(Graphics& g, const DashEnemies::Runner& runner, Pixel at) {
  AppData& app = AppData::GetInstance();
  // At least 1, because the frames are taken modulo this number.
  const int dustFrames = std::max(AppData::GetEffectMaxFrame(anim::effect::DUST_LEFT), 1);
  const int puff = runner.age % dustFrames;
  const auto dust = [&](int forward, int y, int frame) {
    g.SetFlipMode(runner.fromBehind ? Graphics::FLIP_VERTICAL : Graphics::FLIP_NONE);
    app.DrawEffect(g, at.x + forward * runner.Heading(), at.y + y,
                   anim::effect::DUST_LEFT + runner.fromBehind, frame % dustFrames);
    // The flip mode belongs to the shared Graphics, so it is set back before anything else is
    // drawn.
    g.SetFlipMode(Graphics::FLIP_NONE);
  };
  // Adding 0 or 1 picks the side, so the left and right animations must keep neighbouring numbers;
  // the dust relies on the same.
  const int seb = anim::enemy::DASH_LEFT + runner.fromBehind;
  // This puff is drawn before the monster and so lies behind it; the two after it lie in front.
  dust(10, -puff / 2 - 2, puff + 4);
  app.enemyList_[app.groupList_[runner.group].GetGroupLeader()].Draw(
      g, at.x, at.y, 0, seb, runner.age % CountFrames(*app.resEnemy_, seb));
  dust(0, 0, puff);
  dust(-8, 2 - puff, 2 * puff);
}

}  // namespace

void DashEnemies::Reset(const Course& course) {
  runners_.clear();
  wait_ = GetDashEnemyNextTime(course);
}

bool DashEnemies::UpdataDashEnemy(SearchCourse& run) {
  if (IsNearTheEnd(run)) {
    runners_.clear();
    return false;
  }
  // Nobody moves or sets out while a caught runner is in the list, which also keeps the index in
  // its queued command right.
  if (std::ranges::any_of(runners_, &Runner::hasCaught)) return true;
  const Course& course = run.GetCourse();
  // The countdown only runs on courses that have such monsters.
  if (course.surpriseEnemy_ > 0 && --wait_ <= 0) SendOne(course, run.explorer_.X());
  const int speed = static_cast<int>(course.GetMoveSpeed() * kTimesFaster);
  for (int index = static_cast<int>(runners_.size()) - 1; index >= 0; --index) {
    Runner& runner = runners_[index];
    runner.x += speed * runner.Heading();
    ++runner.age;
    // A hit needs a distance of 16 or less either way, measured after the runner's step.
    if (std::abs(run.explorer_.x - static_cast<float>(runner.x)) > kDashReach) continue;
    runner.hasCaught = true;
    run.InsertCommandDashBattle(index, runner.group, runner.timeZone);
    // Stops at the first catch, so at most one battle is queued in a tick; runners earlier in the
    // list miss this step.
    return true;
  }
  return false;
}

void DashEnemies::SendOne(const Course& course, int explorerX) {
  wait_ = GetDashEnemyNextTime(course);
  Runner runner{.fromBehind = AppData::GetRandInt(100) > 50};
  const Course::Encounter encounter = course.ChoiceEnemyGroupIndex();
  // With the explorer at 500, one from behind starts at 260 and one from ahead at 740.
  runner.x = explorerX - kStartDistance * runner.Heading();
  runner.group = encounter.group;
  runner.timeZone = encounter.timeZone;
  runners_.push_back(runner);
}

void DashEnemies::DrawDashEnemy(Graphics& g, Pixel origin) const {
  for (const Runner& runner : std::views::reverse(runners_)) {
    DrawRunner(g, runner, origin + Pixel{runner.x, runner.y});
  }
}

void DashEnemies::ListFields(Fields& fields) {
  fields.List(runners_, [&](Runner& runner) {
    fields
        .IntArrayOf(runner.fromBehind, runner.x, runner.y, runner.group, runner.timeZone,
                    runner.age, runner.hasCaught)
        .CheckIndex("the side of a charging monster", runner.fromBehind, 2)
        .CheckIndex("the age of a charging monster", runner.age, kNever)
        .Check("a charging monster", AppData::GetInstance().groupList_.Has(runner.group));
  });
  fields.Int(wait_);
}

}  // namespace game
