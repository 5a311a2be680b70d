/*
 * Plays whole games by itself, frame by frame. PlayUntil is the heart: it waits a frame, returns
 * to the map, nurses the party after a fight and, at intervals set by the habit, runs the table of
 * errands followed by exploring. Errands go through Try, which notes a Sidetracked in the journal
 * and brings the hands back to the map, so the next one starts from a known place. The public
 * methods string this together into months, endings, saves and restarts, and the journal watches
 * throughout by way of a callback from the hands.
 */
#include "tests/game/support/player/scripted_player.h"

#include "tests/game/support/player/building.h"
#include "tests/game/support/player/crafting.h"
#include "tests/game/support/player/facts.h"
#include "tests/game/support/player/investing.h"
#include "tests/game/support/player/party_care.h"
#include "tests/game/support/player/pastimes.h"
#include "tests/game/support/player/rebuilding.h"
#include "tests/game/support/player/researching.h"
#include "tests/game/support/player/shopping.h"
#include "tests/game/support/player/windows.h"

namespace game::scripted {
namespace {

constexpr int kFramesBetweenRounds = 150, kFramesOfFading = 8;
constexpr int kLazyRoundsAMonth = 4, kFirstIdleMonth = 55;
// Bounds both Repeat and Insist, so an errand that keeps reporting success cannot hold up the game
// forever.
constexpr int kMostRepeats = 12;

/// Makes the first purchase that is wished for, or saves up for it.
bool Spend(Hands& hands, int64_t means, std::initializer_list<Wish (*)()> wishes) {
  for (const auto wishFor : wishes) {
    const Wish wish = wishFor();
    if (!wish) continue;
    // The order of the wishes is their priority. With means of 100, a first wish for 120 stops the
    // search even if the second costs 30, or small purchases would eat up the savings for the
    // large one.
    if (wish->price > means) return false;
    wish->make(hands);
    return true;
  }
  return false;
}

bool SpendWood(Hands& hands) {
  // What has to stay in store and what the running research still needs are taken off first. The
  // result may be negative, and then nothing is bought.
  return Spend(
      hands, Wood() - kKeptInStore - WoodKeptForResearch(),
      {WishForField, WishForHome, WishForOwnedSight, WishForUrgentResearch, WishForHigherLevels,
       WishForOwnedBuilding, WishForSight, WishForStreet, WishToAdornSight, WishForResearch,
       WishForWoodStore, WishForBetterSight, WishForFoodStore, WishForBetterField,
       WishForBetterTool, WishToCombineGear, WishToAdornHome});
}

Wish WishForNothing() {
  return {};
}

bool SpendMoney(Hands& hands) {
  const Habit habit = hands.GetHabit();
  return Spend(
      hands, Savings(),
      {WishForPermit, WishForShopBuilding, habit == Habit::kBare ? WishForNothing : WishForGear,
       WishForPotion, WishForNewItem,
       habit == Habit::kThrifty ? WishForNearInvestment : WishForInvestment, WishForTreat});
}

// The order matters: a battle that holds things up is joined first, and a member is dropped before
// the party is filled, so that the free place is taken in the same round.
constexpr std::pair<const char*, bool (*)(Hands&)> kErrands[] = {
    {"joining a battle", JoinBattle},
    {"spending wood", SpendWood},
    {"rebuilding", TakeRebuildOffer},
    {"spending money", SpendMoney},
    {"at the smith's", VisitSmith},
    {"at the agency", VisitAgency},
    {"in the settings", SwitchToFastMode},
    {"in the tactics", DelegateBattles},
    {"dropping a member", DropWeakMember},
    {"filling the party", FillParty},
    {"giving treats", FeedTreats},
    {"changing gear", WearBetterGear},
    {"at the dojo", StaffDojo},
    {"making bait", MakeBait},
    {"nursing", NurseParty},
};

}  // namespace

ScriptedPlayer::ScriptedPlayer(PlayedGame::Setup setup, Journal journal, Habit habit)
    : journal_(std::move(journal)),
      hands_(std::move(setup), habit, [this] { journal_.Watch(); }),
      explorer_(habit) {}

void ScriptedPlayer::BeginFirstGame() {
  Game().StartNewGame();
  journal_.BeginGame();
}

void ScriptedPlayer::PlayMonth(const std::function<void()>& atNoon) {
  constexpr int kNoon = 12;
  // Kept from the start, because by the time the record is written Month() already gives the next
  // one.
  const int month = Month();
  Insist("browsing", Browse);
  ZoomIn(hands_);
  PlayUntil([] { return GameDate::Now().Hour() >= kNoon; });
  Insist("surveying", Survey);
  atNoon();
  ZoomIn(hands_);
  PlayUntil([month] { return Month() != month; });
  journal_.WriteMonth(month);
}

void ScriptedPlayer::IdleForAMonth() {
  const int month = Month();
  while (Month() == month) {
    hands_.Wait();
    ReturnToMap(hands_, journal_);
  }
  journal_.WriteMonth(month);
}

void ScriptedPlayer::PlayEnding() {
  // The limit on the month ends the wait if the flag never opens, and the check below tells the
  // two outcomes apart.
  PlayUntil([] { return IsOpen(Player::FLAG_ENDING) || Month() > kMonthsAGame + 1; });
  if (!IsOpen(Player::FLAG_ENDING)) throw std::runtime_error("The end score never came");
}

void ScriptedPlayer::Save() {
  Insist("saving", SaveGame);
}

void ScriptedPlayer::ContinueGame() {
  Game().ReachTitle();
  hands_.Press(PlayedGame::kSelect, 2);  // start, and the slot
  hands_.Expect(SubForm::TYPE_SAVE_MENU);
  hands_.SelectThroughTo(Hands::kIsland);
  hands_.Wait(2);
  ReturnToMap(hands_, journal_);
}

void ScriptedPlayer::BeginNextGame(Difficulty difficulty) {
  StartNextGame(hands_, difficulty);
  // A new explorer, so that nothing it remembers of the last game is carried into this one.
  explorer_ = Explorer(hands_.GetHabit());
  journal_.BeginGame();
  ReturnToMap(hands_, journal_);
}

void ScriptedPlayer::SaveAndRestart() {
  Save();
  for (bool quit = false; !quit;) {
    try {
      QuitGame(hands_);
      quit = true;
    } catch (const Sidetracked&) {
      // The game has run on since the last save, so it is saved again before the next attempt to
      // quit.
      ReturnToMap(hands_, journal_);
      Save();
    }
  }
  hands_.Restart();
}

void ScriptedPlayer::PlayUntil(const std::function<bool()>& done) {
  for (int frame = 0; !done(); ++frame) {
    // Counted before the errands, so that a fight during one of them is noticed as well as one
    // during the wait.
    const int fights = journal_.CountFights();
    if (IsTimeForErrands(frame)) RunErrands();
    hands_.Wait();
    ReturnToMap(hands_, journal_);
    if (journal_.CountFights() == fights) continue;
    hands_.Wait(kFramesOfFading);
    ReturnToMap(hands_, journal_);
    Repeat("nursing", NurseParty);
  }
}

bool ScriptedPlayer::IsTimeForErrands(int frame) {
  if (hands_.GetHabit() == Habit::kIdle && Month() >= kFirstIdleMonth) return false;
  // For other habits frame 0 qualifies, so each PlayUntil that is not done at once begins with a
  // round of errands.
  if (hands_.GetHabit() != Habit::kLazy) return frame % kFramesBetweenRounds == 0;
  const int visit = GameDate::Now().seconds / (GameDate::kSecondsAMonth / kLazyRoundsAMonth);
  // The exchange stores the current quarter of the month and returns the one before, so this is
  // true once for each change of quarter and not on every frame in it.
  return std::exchange(lastVisit_, visit) != visit;
}

void ScriptedPlayer::RunErrands() {
  for (const auto& [name, errand] : kErrands) Repeat(name, errand);
  Try("exploring", [this](Hands& hands) { return explorer_.SendParty(hands); });
}

void ScriptedPlayer::Repeat(const std::string& name, const Errand& errand) {
  // Stops at the first false, which means either that nothing is left to do or that the errand was
  // sidetracked.
  for (int time = 0; time < kMostRepeats && Try(name, errand); ++time) continue;
}

bool ScriptedPlayer::Try(const std::string& name, const Errand& errand) {
  bool done = false;
  try {
    done = errand(hands_);
  } catch (const Sidetracked& reason) {
    journal_.NoteMishap(name + ": " + reason.what());
  }
  // Runs after success and mishap alike, since errands may end with a menu still open.
  ReturnToMap(hands_, journal_);
  return done;
}

void ScriptedPlayer::Insist(const std::string& name, void (*errand)(Hands&)) {
  for (int time = 0; time < kMostRepeats; ++time) {
    // These errands return nothing, so the comma supplies true. Only a Sidetracked makes Try
    // return false and leads to another attempt.
    if (Try(name, [errand](Hands& hands) { return errand(hands), true; })) return;
  }
  throw std::runtime_error("Sidetracked again and again while " + name);
}

}  // namespace game::scripted
