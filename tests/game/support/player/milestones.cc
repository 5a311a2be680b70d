/*
 * Keeps a table of steps in a game's progress, each with a name, a window of months and a test of
 * whether it has been reached. The tests take no arguments and change nothing here: they read the
 * live state through helpers such as Me(), App() and Home(), so the answer holds for the moment of
 * the call. Milestones() hands out a view of the table, and IsLastBossBeaten() is both its last
 * test and a function for callers elsewhere.
 */
#include "tests/game/support/player/milestones.h"

#include "game/island/building.h"
#include "tests/game/support/player/facts.h"
#include "tests/game/support/player/town_plan.h"

namespace game::scripted {
namespace {

// The flag is a template argument because Milestone holds a plain function pointer, which has no
// room for captured values. Each use in the table becomes a function of its own.
template <EventFlags::Flag flag>
bool Opened() {
  return IsOpen(flag);
}

template <int kind>
bool HasTool() {
  return Me().GetSurvival(kind) != nullptr;
}

template <int count>
bool HasVisitedNeighbours() {
  return CountIslandsWithGuests() >= count;
}

// First gives a pointer that is null when nothing matches, and the return turns it into a bool.
// Both conditions must hold for the same island.
bool HasVisited(auto isOfKind) {
  return First(App().islandList_,
               [&](const Island& island) { return island.firstArrive_ && isOfKind(island); });
}

bool HasVisitedArena() {
  return HasVisited(std::mem_fn(&Island::colosseumFlag_));
}

bool HasVisitedPirates() {
  return HasVisited(std::mem_fn(&Island::pirateShipFlag_));
}

bool HasVisitedWilds() {
  return HasVisited([](const Island& island) {
    // Without the two exclusions, an arena or pirate island that also has noHuman_ set would reach
    // this milestone too.
    return island.noHuman_ && !island.colosseumFlag_ && !island.pirateShipFlag_;
  });
}

bool HasClearedArea() {
  return First(App().areaList_, std::mem_fn(&Area::searchEnd_));
}

bool HasBefriended() {
  return Me().statistics_.allCaptureNum_ > 0;
}

bool HasResident() {
  // Companions are among the workers and are taken off. Of the rest, one does not count: 5 workers
  // with 3 companions pass, 4 with 3 do not.
  return CountWorkers() - std::ssize(Companions()) > 1;
}

bool HasStore() {
  constexpr int kWithoutStores = 50;
  // Either limit is enough: 50 and 80 pass, 50 and 50 do not.
  return std::max(Limit(Player::FOOD), Limit(Player::WOOD)) > kWithoutStores;
}

bool HasHatchetAndHammer() {
  return HasTool<Survival::TYPE_BREAK_WOOD>() && HasTool<Survival::TYPE_BREAK_ROCK>();
}

bool HasFullParty() {
  return std::ssize(Companions()) >= Player::FORCE_MAX;
}

bool HasRebuilt() {
  return std::ranges::any_of(Standing([](const ChipModel&) { return true; }),
                             [](const MapChip* chip) { return chip->building_->IsRebuild(); });
}

bool HasHadGuests() {
  return Me().statistics_.allGuestVisitNum_ > 0;
}

bool HasHotel() {
  return !Home().hotelPos_.empty();
}

bool HasAirRoute() {
  return First(App().islandList_,
               [](const Island& island) { return island.visitSkyLv_ != Island::CLOSED; });
}

bool HasBestSight() {
  constexpr int kBestFare = 60;
  return std::ranges::any_of(Home().tourPos_, [](const MapChip* sight) {
    return sight->GetModel().guestPrice_ >= kBestFare;
  });
}

constexpr Milestone By(int month, const char* name, bool (*isReached)()) {
  return {name, 1, month, isReached};
}

// The window is open on both sides: About(7, ...) runs from month 4 to month 10, while By(7, ...)
// runs from 1 to 7.
constexpr Milestone About(int month, const char* name, bool (*isReached)()) {
  constexpr int kLeeway = 3;
  return {name, month - kLeeway, month + kLeeway, isReached};
}

// The rows need not be sorted by month, but the last boss has to stay at the end, since callers
// are told to find it there. Its window is written out because neither helper yields 52 to 59.
constexpr Milestone kMilestones[] = {
    By(1, "first clear", HasClearedArea),
    By(4, "research", Opened<Player::FLAG_RESEARCH_OK>),
    By(5, "first capture", HasBefriended),
    By(5, "first resident", HasResident),
    By(6, "first store", HasStore),
    By(6, "raft", HasTool<Survival::TYPE_MOVE_SEA>),
    By(7, "hatchet and hammer", HasHatchetAndHammer),
    By(7, "three companions", HasFullParty),
    By(8, "first rebuild", HasRebuilt),
    By(8, "first guest", HasHadGuests),
    About(7, "island 1", HasVisitedNeighbours<1>),
    About(9, "item shop", Opened<Player::FLAG_ITEM_SHOP_OK>),
    About(11, "hotel", HasHotel),
    About(12, "agency", Opened<Player::FLAG_GACHA_OK>),
    About(13, "island 2", HasVisitedNeighbours<2>),
    About(11, "medal shop", Opened<Player::FLAG_GOLD_SHOP_OK>),
    About(16, "road", Opened<Player::FLAG_ROAD_OK>),
    By(12, "fast mode", Opened<Player::FLAG_HIGH_SPEED>),
    About(17, "level limit", HasTool<Survival::TYPE_LV_LIMIT>),
    About(19, "masters", Opened<Player::FLAG_MASTER_OK>),
    About(21, "island 3", HasVisitedNeighbours<3>),
    About(22, "air route", HasAirRoute),
    About(24, "arena", HasVisitedArena),
    About(25, "cart", HasTool<Survival::TYPE_CARRY>),
    About(26, "wild island", HasVisitedWilds),
    About(28, "railway", Opened<Player::FLAG_RAIL_ROAD_OK>),
    About(29, "balloon", HasTool<Survival::TYPE_MOVE_SKY>),
    About(30, "island 4", HasVisitedNeighbours<4>),
    About(33, "swapping", HasTool<Survival::TYPE_MAPCHIP_CHANGE>),
    About(38, "pirates", HasVisitedPirates),
    About(40, "island 5", HasVisitedNeighbours<5>),
    By(44, "auto battle", Opened<Player::FLAG_AUTO_BATTLE_OK>),
    About(44, "best sights", HasBestSight),
    About(50, "flying suit", HasTool<Survival::TYPE_VELMO_MAN>),
    {"last boss", 52, 59, IsLastBossBeaten},
};

}  // namespace

std::span<const Milestone> Milestones() {
  return kMilestones;
}

bool IsLastBossBeaten() {
  const auto isAtHome = [](const Area& area) { return area.GetIsLand().homeIsland_; };
  // The boss is taken to be in the home island's area with the highest defLv_. At least one area
  // must lie there, as the result is used without a check.
  return Best(App().areaList_, isAtHome, std::mem_fn(&Area::defLv_))->searchEnd_;
}

}  // namespace game::scripted
