/*
 * Builds the regions of the islands from their table lines, keeps their state in the current game
 * and draws the figures that stand on them. `UnPack` fills the table values, `NewGame` derives the
 * starting state from them, and `ListFields` names what a save holds and the ranges it must keep.
 * Courses, islands and figures are entry numbers, looked up in `AppData` at each use. `GetLvExp`
 * is the one curve that ties level and experience together.
 */
#include "game/data/area.h"

#include <algorithm>
#include <cstdint>

#include "game/data/character.h"
#include "game/data/client.h"
#include "game/data/course.h"
#include "game/data/enemy.h"
#include "game/data/support/pictures.h"
#include "game/data/support/table_line.h"
#include "game/island/player.h"
#include "game/numbers/interface_animations.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/util/fields.h"
#include "game/util/sprite_pieces.h"
#include "game/world/search/search_course.h"

namespace game {
namespace {

constexpr int kLevelsARank = 8;
constexpr int kRankMax = 4;

// Climbs to the highest level whose start has been reached. With 10 points the answer is 2, as
// level 2 begins at 9 and level 3 at 18. Fewer than 9 points give level 1.
int LevelOf(int experience) {
  int level = 1;
  while (Area::GetLvExp(level + 1) <= experience) ++level;
  return level;
}

void DrawIslander(Graphics& g, const Area::Figure& figure, int x, int y, int frame) {
  AppData& app = AppData::GetInstance();
  const int seb = figure.tiedUp ? anim::body::TIED_UP : anim::body::STAND;
  app.charList_[figure.who].Draw(g, x, y, seb, frame % GetSeb(*app.resBody_, seb).GetMaxFrame());
  if (figure.tiedUp) app.resGame_->DrawSeb(g, x, y - 18, anim::game::HELP_CALL);
}

void DrawBoss(Graphics& g, int species, int x, int y, int frame) {
  AppData& app = AppData::GetInstance();
  const int seb = anim::enemy::WALK_DOWN;
  app.enemyList_[species].Draw(g, x, y, 0, seb, frame % GetSeb(*app.resEnemy_, seb).GetMaxFrame());
  app.resGame_->DrawSeb(g, x - 12, y, anim::game::BOSS_LABEL);
}

}  // namespace

Area Area::UnPack(std::u16string_view text) {
  Area area;
  TableLine line(text);
  line.Int(area.id_).Text(area.name_).Flag(area.defHide_, area.break_);
  line.Int(area.cost_, area.defLv_).List(area.course_);
  line.Text(area.beforeTxt_).Int(area.beforeClient_).Text(area.afterTxt_).Int(area.afterClient_);
  // The fourth number falls back to -1 where it is missing.
  line.Int(area.clearFindChar_).Rows(area.eventObj_, [](const ScriptRow& row) {
    return Figure{row[0], row[1], row[2], row.Or(3, -1), row.Has(4)};
  });
  return area;
}

// The experience starts where the default level begins, so `GetNowExp` is 0 at first.
void Area::NewGame() {
  lv_ = defLv_;
  exp_ = GetLvExp(defLv_);
  hide_ = defHide_;
  new_ = true;
  searchEnd_ = forceBreak_ = drawObject_ = perfect_ = false;
}

// The order is the layout of the save, so moving a field would misread existing ones.
void Area::ListFields(Fields& fields) {
  fields.Flag(hide_, break_).Byte(lv_).Flag(searchEnd_, new_).Int(exp_);
  fields.Flag(forceBreak_, drawObject_, perfect_);
  fields.CheckRange("the level of an area", lv_, 0, LV_MAX);
  fields.CheckRange("the experience of an area", exp_, 0, GetLvExp(LV_MAX));
}

// The table line does not set `islandIndex_`. It is -1 until it is assigned elsewhere, which must
// happen before this call.
Island& Area::GetIsLand() const {
  return AppData::GetInstance().islandList_[islandIndex_];
}

std::vector<Course*> Area::GetOpenCourse() const {
  std::vector<Course*> open;
  for (const int index : course_) {
    Course& course = AppData::GetInstance().courseList_[index];
    if (!course.hide_) open.push_back(&course);
  }
  return open;
}

bool Area::CheckSearchCourse(const SearchCourse* run) const {
  return run && run->GetCourse().GetArea() == this;
}

bool Area::IsClearCourse() const {
  return searchEnd_ || std::ranges::any_of(course_, [](int index) {
           return AppData::GetInstance().courseList_[index].clearNum_ > 0;
         });
}

// A cost of 5 with two members that `IsForce` accepts comes to 8, as the player eats too.
int Area::GetDepartureCost() const {
  constexpr int kPlayer = 1;
  const auto members =
      std::ranges::count_if(AppData::GetPlayer().party_.enemyBox_, &Enemy::IsForce);
  return cost_ + static_cast<int>(members) + kPlayer;
}

// Levels below 8 give 0, 8 gives 1 and 31 gives 3. From 32 on it is 4; without the clamp, level 99
// would give 12.
int Area::GetRankLv() const {
  return std::clamp(lv_ / kLevelsARank, 0, kRankMax);
}

// Each level is 3 points longer than the one before: levels 1, 2 and 3 begin at 3, 9 and 18, and
// level 99 at 14850.
int Area::GetLvExp(int level) {
  return level < 1 ? 0 : 3 * level * (level + 1) / 2;
}

bool Area::AddExp(int amount) {
  const int most = GetLvExp(LV_MAX);
  if (lv_ >= LV_MAX) {
    lv_ = LV_MAX;
    exp_ = most;
    return false;
  }
  // The sum is made in 64 bits, so that a huge amount cannot overflow before the clamp.
  exp_ = static_cast<int>(std::clamp<int64_t>(int64_t{exp_} + amount, 0, most));
  const int before = lv_;
  // A negative amount lowers the experience, but the level stays.
  lv_ = std::max(lv_, LevelOf(exp_));
  return lv_ > before;
}

void Area::DrawObject(Graphics& g, int index, int x, int y, int frame) const {
  if (!AppData::CheckLength(eventObj_, index)) return;
  AppData& app = AppData::GetInstance();
  const Figure& figure = eventObj_[index];
  x += figure.dx;
  y += figure.dy;
  // The kind decides which list `who` points into: characters, clients or enemies. A chest has no
  // use for it.
  switch (figure.kind) {
    case Figure::ISLANDER:
      return DrawIslander(g, figure, x, y, frame);
    case Figure::CLIENT:
      return app.clientList_[figure.who].Draw(g, x, y);
    case Figure::CHEST:
      return app.resGame_->DrawSeb(g, x, y, anim::game::RED_CHEST);
    case Figure::MONSTER:
      return DrawBoss(g, figure.who, x, y, frame);
  }
}

}  // namespace game
