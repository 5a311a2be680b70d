#include "tests/game/support/player/targets.h"

#include "game/island/clear_points.h"
#include "tests/game/support/player/facts.h"
#include "tests/game/support/player/milestones.h"
#include "tests/game/support/player/printed.h"

namespace game::scripted {
namespace {

struct Target {
  std::string name;
  double figure, least, most;
};
using Targets = std::vector<Target>;

constexpr int kNever = 999;
constexpr const char* kOutcome = "Outcome: %ld points, last boss in month %d.";

/// The party's level and a month's takings at the end of each year.
constexpr struct {
  int month, level, takings;
} kGrowth[] = {{12, 14, 2300}, {24, 25, 17000}, {36, 34, 38000}, {48, 43, 59000}, {60, 52, 78000}};

Target Near(std::string name, double figure, double plan, double leeway) {
  return {std::move(name), figure, plan * (1 - leeway), plan * (1 + leeway)};
}

Target AtMost(std::string name, double figure, double most) {
  return {std::move(name), figure, 0, most};
}

double Share(double part, double whole) {
  return whole == 0 ? 0 : part / whole;
}

int CountDullMonths(const GameRecord& record) {
  return static_cast<int>(std::ranges::count(record.months, 0, &GameRecord::Month::novelties));
}

void AddTimeline(Targets& targets, const GameRecord& record) {
  targets.push_back(AtMost("ticks to the first harvest", record.ticksToFirstHarvest, 1000));
  for (const Milestone& step : Milestones()) {
    const auto reached = record.reached.find(step.name);
    const int month = reached == record.reached.end() ? 0 : reached->second;
    targets.emplace_back(Printed("month of %s", step.name), month, step.earliest, step.latest);
  }
  targets.push_back(AtMost("months with nothing new", CountDullMonths(record), 0));
}

/// The mean of a quarter, since a single month may see four ships or six.
double TakingsBy(int month, const GameRecord& record) {
  constexpr int kQuarter = 3;
  double sum = 0;
  for (int back = 1; back <= kQuarter; ++back) sum += record.months.at(month - back).takings;
  return sum / kQuarter;
}

void AddGrowth(Targets& targets, const GameRecord& record) {
  // The first hour's takings are not judged, since the first guest may still be to come.
  targets.push_back(Near("level in month 7", record.months.at(6).level, 9, 0.15));
  for (const auto [month, level, takings] : kGrowth) {
    const int reached = record.months.at(month - 1).level;
    targets.push_back(Near(Printed("level in month %d", month), reached, level, 0.15));
    targets.push_back(
        Near(Printed("takings by month %d", month), TakingsBy(month, record), takings, 0.3));
  }
}

/// The events that help out when a store is empty.
int CountParcels() {
  int parcels = 0;
  for (const FixEvent& event : App().eventList_) {
    if (std::ranges::count(event.termScript_, FixEvent::TERM_POINT, &ScriptRow::Opcode) > 0) {
      parcels += event.oneLimit_ ? 0 : event.exeNum_;
    }
  }
  return parcels;
}

int LongestDebt(const GameRecord& record) {
  int longest = 0, months = 0;
  for (const GameRecord::Month& month : record.months) {
    months = month.money < 0 ? months + 1 : 0;
    longest = std::max(longest, months);
  }
  return longest;
}

void AddHousekeeping(Targets& targets, const GameRecord& record) {
  const int guests = Me().statistics_.allGuestVisitNum_;
  targets.insert(
      targets.end(),
      {AtMost("months on end in need", Share(record.ticksInNeed, kTicksAMonth), 1),
       AtMost("parcels for the needy", CountParcels(), 2),
       AtMost("% of 3 years full of food", 100 * Share(record.ticksFullOfFood, record.ticks), 33),
       AtMost("% of 3 years full of wood", 100 * Share(record.ticksFullOfWood, record.ticks), 33),
       AtMost("months on end in debt", LongestDebt(record), 1),
       AtMost("% of guests worn out", 100 * Share(record.wornGuests, guests), 10),
       AtMost("most guests at once", record.mostGuests, 80)});
}

void AddOutcome(Targets& targets, const GameRecord& record) {
  targets.insert(targets.end(),
                 {{"turns a fight", Share(record.fights.turns, record.fights.count), 2, 5},
                  {"turns a boss", Share(record.bossFights.turns, record.bossFights.count), 4, 9},
                  AtMost("defeats", Me().statistics_.destroyTeam_, 5)});
  targets.emplace_back("rank", GetClearPointRank(CountClearPoints(App()).Total()), 2, 3);
  targets.push_back(AtMost("months' takings left", Me().GetMoney() / TakingsBy(60, record), 2));
}

/// What the scripted player leaves alone by habit must stay worth choosing.
void AddChoices(Targets& targets, const GameRecord& record) {
  // Mostly about 120, but the next skill may be a level away.
  constexpr int kLeastWorth = 80;
  for (const int month : {12, 24, 36, 48}) {
    targets.emplace_back(Printed("%% of a blow by skill, month %d", month),
                         record.months.at(month - 1).skillWorth, kLeastWorth, kNever);
  }
  // By then research has sold them all.
  targets.emplace_back("% of food by the dearest field", record.months.at(35).fieldWorth, 115,
                       kNever);
}

Targets JudgeNormalGame(const GameRecord& record) {
  Targets targets;
  for (const auto add : {AddTimeline, AddGrowth, AddHousekeeping, AddOutcome, AddChoices}) {
    add(targets, record);
  }
  return targets;
}

int CountNeighboursSeen() {
  return static_cast<int>(std::ranges::count_if(App().islandList_, [](const Island& island) {
    return !island.homeIsland_ && !island.noHuman_ && island.firstArrive_;
  }));
}

Target BossNotBefore(int month, const GameRecord& record) {
  const int beaten = GetOutcome(record).lastBoss;
  return {"month of last boss", static_cast<double>(beaten == 0 ? kNever : beaten),
          static_cast<double>(month), kNever};
}

Targets Judge(const GameRecord& record, Habit habit, const std::optional<Outcome>& normal) {
  constexpr int kNeighbours = 5;
  const int defeats = Me().statistics_.destroyTeam_;
  Targets targets;
  switch (habit) {
    case Habit::kNormal:
      return JudgeNormalGame(record);
    case Habit::kBold:
      return {BossNotBefore(48, record),
              {"flights and defeats", static_cast<double>(record.flights + defeats), 10, kNever}};
    case Habit::kBare:
      if (normal) targets.push_back(BossNotBefore(normal->lastBoss + 6, record));
      return targets;
    case Habit::kLazy:
      return {{"neighbours seen", static_cast<double>(CountNeighboursSeen()), kNeighbours,
               kNeighbours}};
    case Habit::kThoughtless:
      targets.push_back({"defeats", static_cast<double>(defeats), 10, kNever});
      break;
    default:
      break;
  }
  if (normal) {
    targets.push_back(AtMost("score", GetOutcome(record).score, normal->score - 1));
  }
  return targets;
}

}  // namespace

Outcome GetOutcome(const GameRecord& record) {
  const auto beaten = record.reached.find("last boss");
  return {CountClearPoints(App()).Total(), beaten == record.reached.end() ? 0 : beaten->second};
}

void WriteOutcome(std::ostream& out, const Outcome& outcome) {
  out << Printed(kOutcome, outcome.score, outcome.lastBoss) << '\n';
}

std::optional<Outcome> ReadOutcome(std::istream& report) {
  Outcome outcome;
  for (std::string line; std::getline(report, line);) {
    if (std::sscanf(line.c_str(), kOutcome, &outcome.score, &outcome.lastBoss) == 2) return outcome;
  }
  return std::nullopt;
}

void WriteTargets(std::ostream& out, const GameRecord& record, Habit habit,
                  const std::optional<Outcome>& normal) {
  const Targets targets = Judge(record, habit, normal);
  int met = 0;
  for (const auto& [name, figure, least, most] : targets) {
    const bool holds = least <= figure && figure <= most;
    met += holds;
    out << Printed("  %-30s %8.1f   %.0f to %.0f%s\n", name.c_str(), figure, least, most,
                   holds ? "" : "   MISSED");
  }
  out << Printed("%d of %zu targets met.\n", met, targets.size());
}

}  // namespace game::scripted
