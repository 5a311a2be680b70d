/*
 * Follows the game after every frame, adds up what happens and prints it as a monthly table and
 * closing summaries. `Watch` works out how many ticks have passed and hands them to the watchers
 * of accounts and stores, then looks at the guests. The tallies they fill are emptied by
 * `WriteMonth`, so it has to be called once a month. `BeginGame` resets what belongs to one game,
 * while frames, ticks, screens seen and mishaps add up over the whole run.
 */
#include "tests/game/support/player/journal.h"

#include "game/island/clear_points.h"
#include "game/island/human/human.h"
#include "game/screens/sub/screen_table.h"
#include "tests/game/support/player/choices.h"
#include "tests/game/support/player/facts.h"
#include "tests/game/support/player/hands.h"
#include "tests/game/support/player/milestones.h"
#include "tests/game/support/player/novelties.h"
#include "tests/game/support/player/printed.h"

namespace game::scripted {
namespace {

constexpr int kMonthsOfGrowingStores = 36;
/// In ticks. Beyond it no time has passed: a game was loaded.
constexpr int kLongestStep = 20;

// `valueOf` may be a field, a method or a function. A bool counts as 1, so summing `searchEnd_`
// gives the number of areas explored.
template <typename Row>
int Sum(const Table<Row>& rows, auto valueOf) {
  int sum = 0;
  for (const Row& row : rows) sum += std::invoke(valueOf, row);
  return sum;
}

// Gives 0 while no area has been explored to its end.
int HighestClearedLevel() {
  const Area* area =
      Best(App().areaList_, std::mem_fn(&Area::searchEnd_), std::mem_fn(&Area::defLv_));
  return area ? area->defLv_ : 0;
}

// Either lack is enough: no open area whose departure the food pays for, or no harvest building
// that the wood pays for. Areas with both `break_` and `searchEnd_` set don't count as a way out.
bool IsInNeed() {
  const bool canSetOut = First(App().areaList_, [](const Area& area) {
    return !area.IsHide() && !(area.break_ && area.searchEnd_) && area.GetDepartureCost() <= Food();
  });
  return !canSetOut || !First(App().chipModel_, [](const ChipModel& model) {
    return model.find_ && model.IsHarvest() && model.buildCost_ <= Wood();
  });
}

std::string InCapitals(std::string text) {
  for (char& letter : text) letter = static_cast<char>(std::toupper(letter));
  return text;
}

std::string Joined(const std::vector<std::string>& names) {
  std::string list;
  for (const std::string& name : names) list += (list.empty() ? "" : ", ") + name;
  return list;
}

}  // namespace

void Journal::Watch() {
  ++frames_;
  // Comes before the check for a player, so that screens shown without a game are noted too.
  if (const auto type = Hands::TopType()) screensSeen_.insert(*type);
  if (!App().player_) return;
  const int now = GameDate::Now().seconds;
  // The clock starts again each month, hence the added month and the remainder, which is taken
  // before the division. From one tick before the month's end to 0 the difference is one tick less
  // a month; adding a month leaves one tick.
  const int ticks = (now - std::exchange(game_.clock, now) + GameDate::kSecondsAMonth) %
                    GameDate::kSecondsAMonth / GameDate::kSecondsATick;
  // The clock has already been stored, so after a jump the next frame counts from the new time.
  if (ticks == 0 || ticks > kLongestStep) return;
  ticks_ += ticks;
  WatchAccounts(ticks);
  WatchStores(ticks);
  WatchGuests();
}

void Journal::WatchAccounts(int ticks) {
  const Purse& purse = Me().purse_;
  game_.takings.Follow(purse.moneyTable_[Player::MONEY_TYPE_GUEST].month.gained);
  game_.food.Follow(purse.pointTables_[Player::FOOD][Player::RESEARCH_ADD_HARVEST].month.gained);
  game_.wood.Follow(purse.pointTables_[Player::WOOD][Player::RESEARCH_ADD_HARVEST].month.gained);
  // Adds the ticks directly when the party is at home and 0 otherwise; this tally has no running
  // count to follow.
  game_.waiting.sum += ticks * IsPartyAtHome();
  // Has to be remembered in a flag, because the sums drop back to 0 when the month is written.
  game_.harvested |= game_.food.sum + game_.wood.sum > 0;
  if (!game_.harvested) record_.ticksToFirstHarvest += ticks;
}

void Journal::WatchStores(int ticks) {
  // The current stretch of need, which ends at the first look without need; the record keeps the
  // longest. It is watched all game long, unlike the full stores below.
  game_.ticksInNeed = IsInNeed() ? game_.ticksInNeed + ticks : 0;
  record_.ticksInNeed = std::max(record_.ticksInNeed, game_.ticksInNeed);
  if (Month() > kMonthsOfGrowingStores) return;
  record_.ticks += ticks;
  record_.ticksFullOfFood += ticks * (Food() == Limit(Player::FOOD));
  record_.ticksFullOfWood += ticks * (Wood() == Limit(Player::WOOD));
}

void Journal::WatchGuests() {
  constexpr int kFramesBetweenLooks = 16;
  // Looks only at every 16th frame, so a peak shorter than that can be missed.
  if (frames_ % kFramesBetweenLooks != 0) return;
  const auto& guests = App().humans_[Human::TYPE_GUEST];
  record_.mostGuests = std::max(record_.mostGuests, static_cast<int>(guests.size()));
  for (const auto& guest : guests) {
    // Only guests with visits still ahead count as worn out; those who have made all their visits
    // may be tired. The set of ids makes sure that each is counted once a game.
    const bool touring = std::ssize(guest->visit_.history) < guest->visit_.moveCount;
    if (guest->moveHP_ <= 0 && touring) record_.wornGuests += game_.worn.insert(guest->id_).second;
  }
}

void Journal::NoteFight(const FightRecord& fight) {
  GameRecord::Fights& fights = fight.boss ? record_.bossFights : record_.fights;
  ++fights.count;
  fights.turns += fight.turns;
  record_.flights += fight.fled;
  // About the mean of a month, since the next foes may suit a skill better or worse.
  constexpr int kFightsInMind = 12;
  // Moves a twelfth of the way to the new value. From 0, a fight worth 12 gives 1, and a second
  // one gives 1 + 11/12, about 1.92.
  game_.skillWorth += (fight.skillWorth - game_.skillWorth) / kFightsInMind;
  if (!details_) return;
  out_ << Printed("      %02d:00 %-18s %2d turns, HP %3d to %3d %%, lost %3d %%%s  ",
                  GameDate::Now().Hour(), fight.course.c_str(), fight.turns, fight.healthBefore,
                  fight.healthAfter, fight.healthLost, fight.fled ? ", fled" : "")
       << fight.party << "against " << fight.enemies << '\n';
}

void Journal::BeginGame() {
  record_ = {};
  game_ = {.clock = GameDate::Now().seconds};
  // What is there from the start is marked as known, so that the first month doesn't report it as
  // new.
  for (const std::string& name : ListNovelties()) game_.known.insert(name);
  out_ << "month   money takings upkeep guests      food      wood medals workers level area runs "
          "fights fled lost home  new\n"
          "                                   gain/room gain/room\n";
}

std::vector<std::string> Journal::TakeNews(int month) {
  std::vector<std::string> news;
  for (const Milestone& step : Milestones()) {
    // The test must come first: only a reached milestone may enter the record, which then keeps
    // the first month it was seen in.
    if (step.isReached() && record_.reached.emplace(step.name, month).second) {
      news.push_back(InCapitals(step.name));
    }
  }
  for (const std::string& name : ListNovelties()) {
    if (game_.known.insert(name).second) news.push_back(name);
  }
  return news;
}

void Journal::WriteMonth(int month) {
  const std::vector<std::string> news = TakeNews(month);
  // `Take` empties a tally, so the takings are taken once here and printed below from the record.
  const GameRecord::Month& last = record_.months.emplace_back(
      Me().GetMoney(), game_.takings.Take(), PartyLevel(), static_cast<int>(news.size()),
      game_.skillWorth, WorthOfDearestField());
  // These counts are followed only here, so each `Take` below gives the growth since the last
  // line.
  game_.guests.Follow(Me().statistics_.allGuestVisitNum_);
  game_.runs.Follow(Sum(App().courseList_, &Course::clearNum_));
  game_.fights.Follow(CountFights());
  // Runs and fights are those of the month, but flights are the total of the game so far. The
  // share of time at home is in whole percent: a quarter of the month's ticks prints as 25. The
  // line is flushed, so it can be read while the run goes on.
  out_ << Printed("%5d %7ld %7d %6d %6d", month, last.money, last.takings, Upkeep(),
                  game_.guests.Take())
       << Printed(" %5d/%-3d %5d/%-3d %6d", game_.food.Take(), Limit(Player::FOOD),
                  game_.wood.Take(), Limit(Player::WOOD), Medals())
       << Printed(" %7d %5d %4d %4d %6d %4d %4d %3d%%  ", CountWorkers(), last.level,
                  HighestClearedLevel(), game_.runs.Take(), game_.fights.Take(), record_.flights,
                  Me().statistics_.destroyTeam_, 100 * game_.waiting.Take() / kTicksAMonth)
       << Joined(news) << std::endl;
}

void Journal::WriteGameSummary() const {
  const ClearPoints score = CountClearPoints(App());
  out_ << Printed("Done: %d areas, %d research stages, %d investments, %d trophies, %d masters.\n",
                  Sum(App().areaList_, &Area::searchEnd_),
                  Sum(App().researchList_, &Research::end_),
                  Sum(App().islandList_, CountInvestments),
                  Sum(App().trophyList_, &Trophy::IsClear), Me().GetMasterSize())
       << Printed("Met: %d guests; %d creatures befriended in %d battles.\n",
                  Me().statistics_.allGuestVisitNum_, Me().statistics_.allCaptureNum_,
                  CountFights())
       << Printed("Points: %ld for trophies, %ld for money, %ld for defeats.\n", score.trophies,
                  score.funds, score.defeats);
}

void Journal::WriteMishaps() const {
  for (const auto& [what, times] : mishaps_)
    out_ << Printed("Sidetracked %d times: %s\n", times, what.c_str());
}

// Covers all games of the run. `seconds` must be above 0 for the rate to mean anything.
void Journal::WriteRunSummary(double seconds) const {
  WriteMishaps();
  out_ << "Screens never seen (game/screens/sub/sub_form_type.h):";
  for (const ScreenRow& row : GetScreenRows()) {
    if (!screensSeen_.contains(row.type)) out_ << ' ' << row.type;
  }
  out_ << Printed("\n%ld ticks and %ld frames in %.0f s: %.0f ticks a second.\n", ticks_, frames_,
                  seconds, static_cast<double>(ticks_) / seconds);
}

}  // namespace game::scripted
