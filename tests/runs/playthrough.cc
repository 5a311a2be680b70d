// The scripted player plays a whole game and a month of the next, and reports on it. The status is
// 0 only if it got to the end without a failure.

#include <chrono>
#include <filesystem>
#include <fstream>
#include <iostream>

#include "game/island/clear_points.h"
#include "host/base/failures.h"
#include "tests/game/support/player/facts.h"
#include "tests/game/support/player/milestones.h"
#include "tests/game/support/player/printed.h"
#include "tests/game/support/player/scripted_player.h"
#include "tests/game/support/player/targets.h"
#include "tests/support/new_folder.h"

namespace game::scripted {
namespace {

namespace fs = std::filesystem;

constexpr const char* kUsage = R"(usage: playthrough [OPTION]...
  --seed N           the same seed plays the same game
  --habit NAME       play worse than could be: bold, thoughtless, bare, idle, thrifty or lazy
  --against FILE     judge a habit by that report of a normal game with the same seed
  --months N         stop after so many months; with --idle or --hard, give up then
  --restart-monthly  quit, start again and continue from the save every month
  --battles          report every battle: HP, attack and defence stand in brackets
  --pictures DIR     leave a screenshot of every month, and of the screen on which it fails
  --saves DIR        leave the data folders early, middle, late and ended
  --idle MONTH       do nothing for a year from that month, then play until every step is reached
  --hard DIR         with the carry-over of that ended game, play hard mode to the last boss
)";

// After these months of a game, `PlayMonth` has the data folder copied under the name given here.
const std::map<int, std::string> kSavesByMonth = {{6, "early"}, {24, "middle"}, {54, "late"}};
const std::map<std::string, Habit> kHabits = {
    {"normal", Habit::kNormal}, {"bold", Habit::kBold}, {"thoughtless", Habit::kThoughtless},
    {"bare", Habit::kBare},     {"idle", Habit::kIdle}, {"thrifty", Habit::kThrifty},
    {"lazy", Habit::kLazy},
};
constexpr int kIdleMonths = 12;

// What isn't asked for stays unset: an empty path or optional switches its feature off, or leaves
// a default to the code that reads it.
struct Options {
  int seed = 1;
  std::optional<int> months, idleFrom;
  bool restartMonthly = false, battles = false;
  Habit habit = Habit::kNormal;
  std::optional<Outcome> normal;
  fs::path pictures, saves, hard;
};

/// Raises a `logic_error` for what it doesn't understand.
Options ReadOptions(const std::vector<std::string>& words) {
  Options options;
  // An option's value is fetched with `at(++i)`, which also steps over it. If the value is
  // missing, `at` throws `out_of_range`. That is a `logic_error`, like what `stoi` throws for a
  // bad number and `kHabits.at` for an unknown name, so `Run` answers all of them with the usage.
  for (size_t i = 0; i < words.size(); ++i) {
    const std::string& word = words[i];
    if (word == "--seed") {
      options.seed = std::stoi(words.at(++i));
    } else if (word == "--habit") {
      options.habit = kHabits.at(words.at(++i));
    } else if (word == "--against") {
      std::ifstream report(words.at(++i));
      options.normal = ReadOutcome(report);
      if (!options.normal) {
        // `i` has moved on by now, so `words[i]` is the file's name, while `word` is still the
        // option.
        std::cerr << words[i] << " isn't the report of a game that was played to its end.\n";
        throw std::invalid_argument(words[i]);
      }
    } else if (word == "--months") {
      options.months = std::stoi(words.at(++i));
    } else if (word == "--idle") {
      options.idleFrom = std::stoi(words.at(++i));
    } else if (word == "--restart-monthly") {
      options.restartMonthly = true;
    } else if (word == "--battles") {
      options.battles = true;
    } else if (word == "--pictures") {
      options.pictures = words.at(++i);
    } else if (word == "--saves") {
      options.saves = words.at(++i);
    } else if (word == "--hard") {
      options.hard = words.at(++i);
      if (!fs::is_directory(options.hard)) throw std::invalid_argument(options.hard);
    } else {
      throw std::invalid_argument(word);
    }
  }
  return options;
}

/// FNV-1a.
uint64_t ChecksumOf(const Bytes& bytes) {
  // The product is meant to wrap around at 64 bits. Without bytes the sum stays at this start
  // value.
  uint64_t sum = 0xCBF29CE484222325;
  for (const uint8_t byte : bytes) sum = (sum ^ byte) * 0x100000001B3;
  return sum;
}

// Takes one game from its start to the final report. `Play` picks one of three courses. Each of
// them plays month by month and leaves its score in `score_`, which `Conclude` prints.
class Playthrough {
 public:
  Playthrough(Options options, const fs::path& data)
      : options_(std::move(options)),
        player_({.seed = options_.seed, .dataFolder = data}, Journal(std::cout, options_.battles),
                options_.habit) {}

  // `--hard` wins over `--idle` if both are given. Whatever goes wrong on the way arrives here as
  // an exception, so that the mishaps and a last picture are still reported before it returns
  // false.
  bool Play() {
    try {
      if (!options_.hard.empty()) {
        PlayHardMode();
      } else if (options_.idleFrom) {
        PlayWithIdleYear(*options_.idleFrom);
      } else {
        PlayFirstGame();
      }
      Conclude();
      return true;
    } catch (const std::exception& finding) {
      std::cout << finding.what() << ", with " << Hands::NameOfTop()
                << " on top. The same options repeat it.\n";
      player_.GetJournal().WriteMishaps();
      TakePicture("failure");
      return false;
    }
  }

 private:
  // The picture is taken from within the month, whenever the player calls back. The save is kept
  // before any restart, so it shows the month as it was played.
  void PlayMonth(int month) {
    player_.PlayMonth([&] { TakePicture(Printed("month_%02d", month)); });
    if (kSavesByMonth.contains(month)) KeepSave(kSavesByMonth.at(month));
    if (!options_.restartMonthly) return;
    player_.SaveAndRestart();
    player_.ContinueGame();
  }

  // With `--months` it stops after the summary: there is no ending, no comparison with targets, no
  // "ended" save and no next game.
  void PlayFirstGame() {
    player_.BeginFirstGame();
    for (int month = 1; month <= options_.months.value_or(kMonthsAGame); ++month) PlayMonth(month);
    if (options_.months) return SumUp();
    player_.PlayEnding();
    SumUp();
    // Replaces the score that `SumUp` has just counted.
    score_ = App().GetHighScore();  // as the ending counted it
    const GameRecord& record = player_.GetJournal().Record();
    WriteTargets(std::cout, record, options_.habit, options_.normal);
    WriteOutcome(std::cout, GetOutcome(record));
    KeepSave("ended");

    std::cout << "\nThe next game, with the carry-over:\n";
    player_.SaveAndRestart();
    player_.BeginNextGame(Difficulty::kNormal);
    player_.PlayMonth([this] { TakePicture("next_game"); });
  }

  // Play goes on after the end score, and here that time is needed.
  void PlayHardMode() {
    player_.BeginNextGame(Difficulty::kHard);
    if (CurrentDifficulty() != Difficulty::kHard) throw std::runtime_error("No hard mode began");
    // The boss is looked for before each month, so no further month is played once it is beaten.
    // With `--months 2`, months 1 and 2 are played and the third round throws.
    for (int month = 1; !IsLastBossBeaten(); ++month) {
      if (IsOverdue(month)) throw std::runtime_error("The last boss still stands");
      PlayMonth(month);
    }
    SumUp();
  }

  void PlayWithIdleYear(int firstIdle) {
    player_.BeginFirstGame();
    // The loop ends as soon as no step is missing, even if that is before or during the idle
    // months. `missing` also names the step in the error.
    for (int month = 1; const Milestone* missing = FindMissingStep(); ++month) {
      if (IsOverdue(month)) throw std::runtime_error(Printed("Never reached: %s", missing->name));
      // With `--idle 10`, months 10 to 21 are idle and month 22 is played again.
      const bool idle = month >= firstIdle && month < firstIdle + kIdleMonths;
      // An idle month bypasses `PlayMonth`, so it brings no picture, no kept save and no monthly
      // restart.
      idle ? player_.IdleForAMonth() : PlayMonth(month);
    }
    SumUp();
  }

  // Returns the first step, in the order of `Milestones()`, that the journal hasn't recorded, or
  // null when all are reached. The pointer leads into that list and isn't owned.
  const Milestone* FindMissingStep() const {
    const auto& reached = player_.GetJournal().Record().reached;
    const auto missing = std::ranges::find_if(
        Milestones(), [&](const Milestone& step) { return !reached.contains(step.name); });
    return missing == Milestones().end() ? nullptr : &*missing;
  }

  // Without `--months`, the limit is three times the length of a game. The limit itself is still
  // played; only the month after it is overdue.
  bool IsOverdue(int month) const { return month > options_.months.value_or(3 * kMonthsAGame); }

  // Counts the points as the game stands now. A first game that is played to its end overwrites
  // this with the score from the ending.
  void SumUp() {
    player_.GetJournal().WriteGameSummary();
    score_ = CountClearPoints(App()).Total();
  }

  void Conclude() {
    // Saved first, so that the folder holds the final state before the figures are printed.
    player_.Save();
    const std::chrono::duration<double> time = std::chrono::steady_clock::now() - began_;
    player_.GetJournal().WriteRunSummary(time.count());
    const Hands& hands = player_.GetHands();
    std::cout << Printed("Played with %d keys and %d touches.\n", hands.CountKeys(),
                         hands.CountTouches());
    std::cout << Printed("Score %ld, rank %d; checksum of the final save %016lx.\n", score_,
                         GetClearPointRank(score_), ChecksumOf(App().WriteGame()));
  }

  // Both take their time whether they are asked for or not, so that the game stays the same.
  void TakePicture(const std::string& name) {
    // Without a folder for pictures, the game takes a plain step in place of the screenshot.
    if (options_.pictures.empty()) return player_.Game().Step();
    fs::create_directories(options_.pictures);
    player_.Game().SavePicture(options_.pictures / (name + ".png"));
  }

  void KeepSave(const std::string& name) {
    player_.Save();
    if (options_.saves.empty()) return;
    fs::create_directories(options_.saves);
    // Files from an earlier run into the same folder are overwritten, where the copy would
    // otherwise throw.
    fs::copy(player_.Game().DataFolder(), options_.saves / name,
             fs::copy_options::recursive | fs::copy_options::overwrite_existing);
  }

  // Has to stand before `player_`, whose initializer reads the seed, the habit and `battles` from
  // it. Members are initialized in the order of their declaration.
  const Options options_;
  const std::chrono::steady_clock::time_point began_ = std::chrono::steady_clock::now();
  ScriptedPlayer player_;
  int64_t score_ = 0;
};

// Returns 2 for words it doesn't understand, 1 for a run that failed and 0 for a good one. The
// data folder is removed only after a good run, since a failed one needs it to be looked into.
int Run(const std::vector<std::string>& words) {
  Options options;
  try {
    options = ReadOptions(words);
  } catch (const std::logic_error&) {
    std::cerr << kUsage;
    return 2;
  }
  const fs::path data = MakeNewFolder("playthrough");
  // Hard mode plays on a copy, so the ended game that was passed in stays as it is. The copy must
  // be there before the player is made on that folder.
  if (!options.hard.empty()) fs::copy(options.hard, data, fs::copy_options::recursive);
  // A run that reached its end still fails if a failure was recorded on the way. The temporary
  // `Playthrough` is destroyed at the end of this condition, thus before the folder is removed.
  if (!Playthrough(options, data).Play() || host::Failures::Any()) {
    std::cout << "Its saves stay in " << data.string() << ".\n";
    return 1;
  }
  fs::remove_all(data);
  return 0;
}

}  // namespace
}  // namespace game::scripted

int main(int argc, char** argv) {
  return game::scripted::Run({argv + 1, argv + argc});
}
