/*
 * Plays the game at random until a number of frames has passed, to bring out failures and dead
 * ends. Play notes the screen on top, lets Act make one random act and then checks for failures,
 * for a game that has quit and for a screen without a way out. Start makes a new run over the same
 * data folder, so play goes on from the last save. The choices all come from one seeded generator.
 */
#include "tests/game/support/monkey.h"

#include <filesystem>
#include <stdexcept>

#include "framework/app/application.h"
#include "game/screens/title/slot_panel.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"
#include "host/base/failures.h"
#include "host/device/box_answers.h"

namespace game {
namespace {

using host::Key;

/// A long battle, played at random, takes a few thousand.
constexpr int kMostActsAway = 30'000;

// Choosing and going back come more often, or it would see little.
constexpr Key kKeys[] = {Key::kReturn, Key::kReturn,    Key::kReturn,     Key::kReturn,
                         Key::kUp,     Key::kDown,      Key::kDown,       Key::kLeft,
                         Key::kRight,  Key::kLeftShift, Key::kRightShift, Key::kRightShift,
                         Key::kEscape, Key::kBackspace, Key::kM,          Key::kC};
constexpr PlayedGame::Size kSizes[] = {PlayedGame::kWide, PlayedGame::kTall, {600, 600},
                                       {853, 480},        {2560, 1080},      {333, 777}};
/// For the device's boxes. A question takes the numbers as its buttons; an entry takes any as a
/// name.
constexpr const char16_t* kAnswers[] = {
    u"4",    u"8",       u"",     u" ", u"Bo", u"WWWWWWWW", u"ながいなまえです",
    u"<co=", u"<0><br>", u"a,%s", u"🐒"};

// Sub-screens are told apart by their type, so they are looked for before the form's number is
// used.
std::string NameOfTop() {
  FormBase* top = PlayedGame::Top();
  if (!top) return "nothing";
  if (const SubForm* sub = SubForm::From(top)) return "sub-screen " + std::to_string(sub->type_);
  return "form " + std::to_string(top->GetId());
}

}  // namespace

Monkey::Monkey(std::string dataFolder, int seed)
    : dataFolder_(std::move(dataFolder)), seed_(seed), chance_(seed) {}

// The limit covers all runs together: updates_ holds those that ended, TotalFrames the current
// one.
void Monkey::Play(int64_t updates) {
  Start();
  while (updates_ + IApplication::TotalFrames() < updates) {
    // Taken before the act, which may change the screen, so that a failure names the screen where
    // it was caused.
    const std::string screen = NameOfTop();
    ++met_[screen];
    Act();
    if (host::Failures::Any()) throw std::runtime_error("A failure on " + screen);
    CheckOnTheGame();
  }
  // A last restart, so that the saves are loaded into a fresh run.
  Start();
  LoadEverySave();
  game_.reset();
}

void Monkey::Start() {
  // Read before emplace ends the old run and begins another.
  updates_ += IApplication::TotalFrames();
  // Asked before the program starts, as it may write into the folder itself. The folder must
  // exist, or is_empty throws.
  const bool saved = !std::filesystem::is_empty(dataFolder_);
  game_.emplace(PlayedGame::Setup{.seed = seed_, .dataFolder = dataFolder_});
  if (saved) {
    game_->LoadSavedGame();
  } else {
    game_->StartNewGame();
    // Saves at once, so that the next start has something to continue.
    game_->Save();
  }
  actsAwayFromIsland_ = 0;
}

void Monkey::LoadEverySave() {
  for (int slot = 0; slot < AppData::SAVE_SLOTS; ++slot) {
    for (const int kind : {SaveChoice::kAutomatic, SaveChoice::kManual}) {
      if (!SaveChoice{slot, kind}.IsUsed()) continue;
      AppData::GetInstance().LoadGame(slot, kind == SaveChoice::kAutomatic);
    }
  }
}

void Monkey::Act() {
  PrepareAnAnswer();
  // Each limit is the sum of the shares so far, in thousandths: 560 for keys, 200 for areas, 120
  // for clicks, down to 3 for resizing. A roll of 996 leaves and returns, 997 resizes.
  const int roll = Between(0, 999);
  if (roll < 560) return PressAKey();
  if (roll < 760) return ClickAnArea();
  if (roll < 880) return game_->Click(Anywhere());
  if (roll < 930) return game_->Drag(Anywhere(), Anywhere(), Between(1, 8));
  if (roll < 950) return game_->TurnWheel(static_cast<float>(Between(-3, 3)));
  if (roll < 994) return game_->Step(Between(1, 150));
  if (roll < 997) return LeaveAndReturn();
  game_->Resize(kSizes[Between(0, std::size(kSizes) - 1)]);
}

void Monkey::PrepareAnAnswer() {
  // Drops an answer that the last act left unused. One act in three goes without any.
  host::BoxAnswers::Set({});
  if (Between(0, 2) > 0) host::BoxAnswers::Set({kAnswers[Between(0, std::size(kAnswers) - 1)]});
}

void Monkey::PressAKey() {
  game_->Press(kKeys[Between(0, std::size(kKeys) - 1)]);
}

void Monkey::ClickAnArea() {
  const GameView& view = GameView::GetInstance();
  // With no areas Between would get the range 0 to -1 and divide by zero.
  if (view.GetComponentLength() == 0) return;
  const TouchComponent& area = *view.GetComponent(Between(0, view.GetComponentLength() - 1));
  // A negative size counts as 0 to keep the range valid. The far edge is included, so a click may
  // land just outside.
  game_->Click({static_cast<float>(area.x + Between(0, std::max(area.width, 0))),
                static_cast<float>(area.y + Between(0, std::max(area.height, 0)))});
}

void Monkey::LeaveAndReturn() {
  game_->SetFocus(false);
  // SetFocus steps once itself, so the game is without focus for one to six frames.
  game_->Step(Between(0, 5));
  game_->SetFocus(true);
}

/// On the title it might delete its save, so it starts anew there too.
void Monkey::CheckOnTheGame() {
  if (game_->HasQuit() || PlayedIsland::ShowsForm(AppData::FORMID_TITLE)) return Start();
  if (PlayedIsland::ShowsForm(AppData::FORMID_GAME)) actsAwayFromIsland_ = 0;
  // An act on the island already counts as one, so the 30,000th act in a row after it that ends
  // elsewhere raises.
  if (++actsAwayFromIsland_ > kMostActsAway) {
    throw std::runtime_error("No way out of " + NameOfTop());
  }
}

// Both ends are included, and high must not be below low. From -10 to 430 there are 441 values:
// remainder 0 gives -10 and 440 gives 430.
int Monkey::Between(int low, int high) {
  return low + static_cast<int>(chance_() % static_cast<unsigned>(high - low + 1));
}

/// Also beside the game's own surface, where the keypad lies.
PlayedGame::Place Monkey::Anywhere() {
  return {static_cast<float>(Between(-10, 430)), static_cast<float>(Between(-10, 400))};
}

}  // namespace game
