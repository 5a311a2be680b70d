#include "tests/game/support/player/journal.h"

#include <numeric>

#include "game/island/human/human.h"
#include "game/screens/main/time/calendar.h"
#include "game/screens/sub/ending/clear_points.h"
#include "game/screens/sub/screen_table.h"
#include "host/base/text.h"
#include "tests/game/support/player/facts.h"
#include "tests/game/support/player/hands.h"
#include "tests/game/support/player/printed.h"
#include "tests/game/support/player/town_plan.h"

namespace game::scripted {
namespace {

constexpr int kTicksAMonth = GameDate::kSecondsAMonth / GameDate::kSecondsATick;
constexpr int kMonthsOfGrowingStores = 36;

constexpr std::pair<EventFlags::Flag, const char*> kUnlocks[] = {
    {Player::FLAG_RESEARCH_OK, "RESEARCH"},
    {Player::FLAG_ROAD_OK, "ROAD"},
    {Player::FLAG_RAIL_ROAD_OK, "RAILWAY"},
    {Player::FLAG_ITEM_SHOP_OK, "ITEM SHOP"},
    {Player::FLAG_GACHA_OK, "AGENCY"},
    {Player::FLAG_GOLD_SHOP_OK, "MEDAL SHOP"},
    {Player::FLAG_MASTER_OK, "MASTERS"},
    {Player::FLAG_HIGH_SPEED, "FAST MODE"},
    {Player::FLAG_AUTO_BATTLE_OK, "AUTO BATTLE"},
    {Player::FLAG_CAPTURE_EVENT_GROUP, "BOSS PERMIT"},
};

/// Everything that the game has brought so far, by name.
std::vector<std::string> ListAchievements() {
  std::vector<std::string> names;
  const auto add = [&](bool has, std::u16string_view name, const char* remark = "") {
    if (has) names.push_back(host::ToUtf8(name) + remark);
  };
  for (const auto& [flag, name] : kUnlocks) add(IsOpen(flag), u"", name);
  for (const Island& island : App().islandList_) {
    add(island.firstArrive_, island.name_, " REACHED");
    add(island.visitSkyLv_ != Island::CLOSED, island.name_, " BY AIR");
  }
  for (const Area& area : App().areaList_) add(area.searchEnd_, area.name_, " cleared");
  for (const Survival& tool : App().survivalList_) add(tool.find_, tool.name_);
  for (const ChipModel& model : App().chipModel_) add(model.find_, model.name_);
  for (const Rebuild& rule : App().rebuildList_)
    add(!rule.new_, App().chipModel_[rule.dstChip_].name_);
  return names;
}

template <typename Row>
int Sum(const Table<Row>& rows, auto valueOf) {
  int sum = 0;
  for (const Row& row : rows) sum += std::invoke(valueOf, row);
  return sum;
}

int HighestClearedLevel() {
  const Area* area =
      Best(App().areaList_, std::mem_fn(&Area::searchEnd_), std::mem_fn(&Area::defLv_));
  return area ? area->defLv_ : 0;
}

int CountInvestments(const Island& island) {
  return std::accumulate(island.investEnventStep_.begin(), island.investEnventStep_.end(), 0);
}

int Upkeep() {
  int sum = 0;
  for (const MapChip* chip : Standing(std::mem_fn(&ChipModel::maintenanceCost_)))
    sum += chip->GetModel().maintenanceCost_;
  return sum;
}

double Share(double part, double whole) {
  return whole == 0 ? 0 : part / whole;
}

}  // namespace

void Journal::Watch() {
  ++frames_;
  if (const auto type = Hands::TopType()) screensSeen_.insert(*type);
  if (!App().player_) return;
  const int now = GameDate::Now().seconds;
  const int passed = (now - std::exchange(game_.clock, now) + GameDate::kSecondsAMonth) %
                     GameDate::kSecondsAMonth / GameDate::kSecondsATick;
  if (passed == 0) return;
  ticks_ += passed;
  WatchTicks(passed);
  WatchGuests();
}

void Journal::WatchTicks(int passed) {
  const Purse& purse = Me().purse_;
  game_.takings.Follow(purse.moneyTable_[Player::MONEY_TYPE_GUEST].month.gained);
  game_.food.Follow(purse.pointTables_[Player::FOOD][Player::RESEARCH_ADD_HARVEST].month.gained);
  game_.wood.Follow(purse.pointTables_[Player::WOOD][Player::RESEARCH_ADD_HARVEST].month.gained);
  game_.waiting.sum += passed * IsPartyAtHome();
  if (Month() > kMonthsOfGrowingStores) return;
  ++game_.ticks;
  game_.foodFull += Food() == Limit(Player::FOOD);
  game_.woodFull += Wood() == Limit(Player::WOOD);
}

void Journal::WatchGuests() {
  constexpr int kFramesBetweenLooks = 16;
  if (frames_ % kFramesBetweenLooks != 0) return;
  const auto& guests = App().humans_[Human::TYPE_GUEST];
  game_.mostGuests = std::max(game_.mostGuests, static_cast<int>(guests.size()));
  for (const auto& guest : guests) {
    const bool touring = std::ssize(guest->visit_.history) < guest->visit_.moveCount;
    if (guest->moveHP_ <= 0 && touring) game_.worn.insert(guest->id_);
  }
}

void Journal::NoteFight(const FightRecord& fight) {
  Fights& fights = fight.boss ? game_.bossFights : game_.fights;
  ++fights.count;
  fights.turns += fight.turns;
  game_.flights += fight.fled;
  if (!details_) return;
  out_ << Printed("      %02d:00 %-18s %2d turns, HP %3d to %3d %%%s  ", GameDate::Now().Hour(),
                  fight.course.c_str(), fight.turns, fight.healthBefore, fight.healthAfter,
                  fight.fled ? ", fled" : "")
       << fight.party << "against " << fight.enemies << '\n';
}

void Journal::BeginGame() {
  game_ = {.clock = GameDate::Now().seconds};
  TakeNews();
  out_ << "month   money takings upkeep guests      food      wood medals workers level area runs "
          "fights fled lost home  new\n"
          "                                   gain/room gain/room\n";
}

std::string Journal::TakeNews() {
  std::string news;
  for (const std::string& name : ListAchievements()) {
    if (game_.known.insert(name).second) news += (news.empty() ? "" : ", ") + name;
  }
  return news;
}

void Journal::WriteMonth(int month) {
  game_.guests.Follow(Me().statistics_.allGuestVisitNum_);
  game_.runs.Follow(Sum(App().courseList_, &Course::clearNum_));
  game_.allFights.Follow(game_.fights.count + game_.bossFights.count);
  out_ << Printed("%5d %7ld %7d %6d %6d", month, Me().GetMoney(), game_.takings.Take(), Upkeep(),
                  game_.guests.Take())
       << Printed(" %5d/%-3d %5d/%-3d %6d", game_.food.Take(), Limit(Player::FOOD),
                  game_.wood.Take(), Limit(Player::WOOD), Medals())
       << Printed(" %7d %5d %4d %4d %6d %4d %4d %3d%%  ", CountWorkers(), PartyLevel(),
                  HighestClearedLevel(), game_.runs.Take(), game_.allFights.Take(), game_.flights,
                  Me().statistics_.destroyTeam_, 100 * game_.waiting.Take() / kTicksAMonth)
       << TakeNews() << std::endl;
}

void Journal::WriteGameSummary() const {
  const ClearPoints score = CountClearPoints(App());
  out_ << Printed("Turns: %.1f in %d fights, %.1f against %d bosses.\n",
                  Share(game_.fights.turns, game_.fights.count), game_.fights.count,
                  Share(game_.bossFights.turns, game_.bossFights.count), game_.bossFights.count)
       << Printed("Stores full, up to month %d: food %.0f %%, wood %.0f %% of the time.\n",
                  kMonthsOfGrowingStores, 100 * Share(game_.foodFull, game_.ticks),
                  100 * Share(game_.woodFull, game_.ticks))
       << Printed("Guests: %d, at most %d at once; %zu were too tired for their whole tour.\n",
                  Me().statistics_.allGuestVisitNum_, game_.mostGuests, game_.worn.size())
       << Printed("Done: %d areas, %d research stages, %d investments, %d trophies, %d masters.\n",
                  Sum(App().areaList_, &Area::searchEnd_),
                  Sum(App().researchList_, &Research::end_),
                  Sum(App().islandList_, CountInvestments),
                  Sum(App().trophyList_, &Trophy::IsClear), Me().GetMasterSize())
       << Printed("Points: %ld for trophies, %ld for money, %ld for defeats.\n", score.trophies,
                  score.funds, score.defeats);
}

void Journal::WriteMishaps() const {
  for (const auto& [what, times] : mishaps_)
    out_ << Printed("Sidetracked %d times: %s\n", times, what.c_str());
}

void Journal::WriteRunSummary(double seconds) const {
  WriteMishaps();
  out_ << "Screens never seen (game/screens/sub/sub_form_type.h):";
  for (const ScreenRow& row : GetScreenRows()) {
    if (!screensSeen_.contains(row.type)) out_ << ' ' << row.type;
  }
  out_ << Printed("\n%ld ticks and %ld frames in %.0f s: %.0f ticks a second.\n", ticks_, frames_,
                  seconds, Share(static_cast<double>(ticks_), seconds));
}

}  // namespace game::scripted
