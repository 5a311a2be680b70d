/*
 * Sends the party to an island map or a course, runs the search there and clears up after it.
 * GoSearchArea prepares the course, StartSearch starts or resumes it, and repeated calls of
 * ProSearch carry it on until it is done. They share search_, where an index of -1 stands for no
 * island or no course.
 */
#include "game/data/area.h"
#include "game/data/course.h"
#include "game/data/island.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"
#include "game/world/search/search_course.h"
#include "host/base/failures.h"
#include "javalib/exceptions.h"

namespace game {
namespace {

// Throws when there is no area; GoSearchArea catches this and returns the player to STATE_NORMAL.
int IslandOf(const Course& course) {
  const Area* area = course.GetArea();
  if (!area) throw InvalidDataException(u"The course " + course.name_ + u" lies in no area.");
  return area->GetIsLand().id_;
}

}  // namespace

void Player::GoSearchMap(int island) {
  SetCursor(MAP_SEARCH, 0, 0);
  search_.searchIslandIndex_ = island;
  SendParty(Human::STATE_GO_ISLAND, Human::ENEMY_STATE_GO_ISLAND);
}

Map* Player::LoadSearchMap() {
  if (search_.searchIslandIndex_ == -1) return nullptr;
  Map& map = *(map_[MAP_SEARCH] = Map::CreateMap(search_.searchIslandIndex_, false));
  map.UpdataMapInfo(false);
  SetCursor(MAP_SEARCH, map.curX_, map.curY_);
  return &map;
}

void Player::GoSearchArea(Course& course) {
  try {
    const int island = IslandOf(course);
    // Setting out again for the same course on the same island keeps the SearchCourse and its
    // progress.
    if (course.id_ != search_.searchAreaIndex_ || island != search_.searchIslandIndex_) {
      // Has to run before the indices are stored, because it sets searchAreaIndex_ back to -1.
      ResetSearch();
      search_.searchCourse_ = std::make_unique<SearchCourse>(course);
    }
    search_.searchIslandIndex_ = island;
    search_.searchAreaIndex_ = course.id_;
    SendParty(Human::STATE_GO_AREA, Human::ENEMY_STATE_GO_AREA);
  } catch (const std::exception& failure) {
    host::Failures::Report("setting out for a course", failure);
    ResetSearch();
    state_ = STATE_NORMAL;
  }
}

void Player::SendParty(int residentState, int monsterState) {
  human_->Interrupt(residentState);
  for (const auto& monster : AppData::GetInstance().humans_[Human::TYPE_ENEMY]) {
    if (monster->IsPartyMonster()) monster->Interrupt(monsterState);
  }
  state_ = STATE_GOING;
}

void Player::StartSearch() {
  SearchCourse* course = search_.searchCourse_.get();
  // Events left over mean that the course was suspended, so it goes on instead of beginning anew.
  if (course) course->HasEventsLeft() ? course->ReStart() : course->StartSearch();
}

void Player::ProSearch() {
  SearchCourse* course = search_.searchCourse_.get();
  if (!course || !course->ProSearch()) return;
  // A suspended course stays in search_ with its reserved caskets, ready for StartSearch. A forced
  // end is final even with events left.
  const bool suspended = !course->IsForceEnd() && course->HasEventsLeft();
  if (suspended) return;
  ResetSearch();
  if (course->IsForceEnd() && human_->state_ == Human::STATE_HOME) {
    human_->ClearScript();
    human_->GoHome();
  }
  // Comes last, since `course` points to this object and IsForceEnd is still asked above.
  search_.searchCourse_.reset();
}

void Player::ResetSearch() {
  search_.searchAreaIndex_ = -1;
  RemoveReserveCasket();
}

void Player::AddReserveCasket(Casket::Type type, const Loot& info) {
  if (search_.searchCourse_) search_.searchCourse_->AddAchievePoint(Island::COL_FIND_CASKET);
  search_.reserveCasket_.push_back({type, info});
}

// Caskets that don't belong to a course stay reserved.
void Player::RemoveReserveCasket() {
  std::erase_if(search_.reserveCasket_, [](const Casket& chest) { return chest.IsOfCourse(); });
}

void Player::DrawSearch(Graphics& g, int ofx, int ofy, int areaW, int areaH, bool isBattle) {
  if (search_.searchCourse_) search_.searchCourse_->DrawSearch(g, ofx, ofy, areaW, areaH, isBattle);
}

}  // namespace game
