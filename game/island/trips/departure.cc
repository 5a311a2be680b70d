#include "game/island/trips/departure.h"

#include <algorithm>

#include "game/data/area.h"
#include "game/data/course.h"
#include "game/data/enemy.h"
#include "game/island/player.h"
#include "game/world/search/search_course.h"

namespace game {

bool IsPartyFit(const Player& player) {
  return std::ranges::any_of(player.party_.enemyBox_, [](const auto& monster) {
    return monster->IsMainForce() && !monster->IsDead();
  });
}

int GetMissingFood(const Player& player, const Area& area) {
  return std::max(area.GetDepartureCost() - player.GetResearchPoint(Player::FOOD), 0);
}

bool WouldLoseChests(const Player& player, const Course& course) {
  const Exploration& search = player.search_;
  return search.searchCourse_ && search.searchCourse_->GetCourse().id_ != course.id_ &&
         search.CountChestsOfCourse() > 0;
}

bool SetOut(Player& player, Course& course) {
  player.GoSearchArea(course);
  if (player.state_ != Player::STATE_GOING) return false;
  Area& area = *course.GetArea();
  player.AddResearchPoint(Player::RESEARCH_ADD_OTHER, Player::FOOD, -area.GetDepartureCost());
  area.new_ = false;
  return true;
}

}  // namespace game
