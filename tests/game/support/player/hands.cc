/*
 * Turns what the player wants into key and mouse events and runs the game frame by frame so that
 * they take effect. All frames pass through `Wait`, which also stops on reported failures, calls
 * the watcher and notes how long the top screen has been there. Keys and clicks are counted
 * together, and that count decides whose turn it is. The touch methods return false when nothing
 * was chosen, and callers then fall back on keys.
 */
#include "tests/game/support/player/hands.h"

#include "host/base/failures.h"
#include "host/base/text.h"
#include "host/input/input.h"

namespace game::scripted {
namespace {

constexpr int kMostPresses = 300;
constexpr int kUnfoldingFrames = 4;
/// A screen that has only just come on top ignores the pointer.
constexpr int kDeafFrames = 2;
/// Of every so many keys and touches, the first are made on the keyboard.
constexpr int kActsARound = 100, kActsOnKeyboard = 25;
constexpr int kLeftButton = 0;

/// A click on a tab shows it and chooses nothing.
bool IsTab(int valueType) {
  return valueType == GameView::VALUE_BUILDCATEGORY || valueType == GameView::VALUE_SHOP_TAB;
}

}  // namespace

Hands::Hands(PlayedGame::Setup setup, Habit habit, std::function<void()> watch)
    : setup_(std::move(setup)),
      habit_(habit),
      watch_(std::move(watch)),
      game_(std::in_place, setup_) {
  // Remembers the folder the first game runs in, so that `Restart` finds the same data.
  setup_.dataFolder = game_->DataFolder();
}

void Hands::Restart() {
  game_.emplace(setup_);
}

void Hands::Wait(int frames) {
  for (int frame = 0; frame < frames; ++frame) {
    game_->Step();
    if (host::Failures::Any()) throw std::runtime_error("A failure was reported");
    // After the program has quit there is no game left to watch, but the remaining frames are
    // still stepped.
    if (game_->HasQuit()) continue;
    watch_();
    FollowTopScreen();
  }
}

void Hands::FollowTopScreen() {
  FormBase* const top = PlayedGame::Top();
  // `top_` is a weak pointer, so a new form that happens to get the address of a closed one still
  // starts at 0.
  framesOnTop_ = top == top_.lock().get() ? framesOnTop_ + 1 : 0;
  if (top) top_ = top->weak_from_this();
}

void Hands::Hold(Key key, bool down) {
  // Counts only the change from up to down, so a key held over many frames is one key.
  keys_ += down && !host::Input::IsHeld(key);
  host::Input::ReportKey(key, down);
}

void Hands::Press(Key key, int times) {
  for (int time = 0; time < times; ++time) {
    // The turn is asked anew for each press, so a series may begin with keys and end with clicks.
    if (IsMouseReady() && Click(AimAtKey(key))) continue;
    for (const bool down : {true, false}) {
      Hold(key, down);
      Wait();
    }
  }
}

bool Hands::TouchValue(int value) {
  if (!IsMouseReady()) return false;
  // Some values must be marked by a first click before a second one chooses them. The turn is
  // asked only once, so it can't change between the two.
  if (NeedsMarking(value) && !Click(AimAtValue(value))) return false;
  return Click(AimAtValue(value));
}

bool Hands::TouchMap(Pixel point) {
  return IsMouseReady() && Click(AimAtMap(point));
}

bool Hands::IsMouseReady() const {
  // With 124 acts so far the remainder is 24 and the keyboard is used; from 125 to 199 it is the
  // mouse's turn.
  return (keys_ + touches_) % kActsARound >= kActsOnKeyboard && framesOnTop_ >= kDeafFrames;
}

// A key acts as it goes down and a click as it ends, so a click takes a frame more to show.
bool Hands::Click(std::optional<Spot> spot) {
  if (!spot) return false;
  ++touches_;
  host::Input::ReportMouseMove(*spot);
  for (const bool down : {true, false}) {
    host::Input::ReportMouseButton(kLeftButton, down);
    Wait();
  }
  Wait();
  return true;
}

// Talk is clicked away, but a dialog is not, since select would answer its question. Frames
// showing neither the screen nor talk add up over the whole call, and ten of them end it.
void Hands::Expect(SubForm::Type type) {
  constexpr int kPatience = 10;
  for (int presses = 0, unfolded = 0, waited = 0; presses < kMostPresses && waited < kPatience;) {
    if (PlayedIsland::Shows(type)) {
      if (++unfolded > kUnfoldingFrames) return;
      Wait();
    } else if (PlayedIsland::ShowsTalk() && !PlayedIsland::Shows(SubForm::TYPE_DIALOG)) {
      ++presses;
      unfolded = 0;
      Select();
    } else {
      ++waited;
      Wait();
    }
  }
  throw Sidetracked(NameOfTop() + " came instead of screen " + std::to_string(type));
}

void Hands::MoveTo(int place, Key key, int valueType) {
  const FormBase* const screen = PlayedGame::Top();
  for (int presses = 0; presses < kMostPresses && PlayedGame::Top() == screen; ++presses) {
    if (PlayedGame::Top()->GetTouchValue(valueType, 0) == place) return;
    // A tab is clicked at most once, on the first round; after that only the key is pressed. For
    // other values a click would choose and not just move.
    if (presses > 0 || !IsTab(valueType) || !TouchValue(valueType | place)) Press(key);
  }
  throw Sidetracked("no place " + std::to_string(place) + " on " + NameOfTop());
}

void Hands::Choose(int row, Key key) {
  if (TouchValue(GameView::VALUE_SELECT | row)) return;
  MoveTo(row, key);
  Select();
}

void Hands::Answer(int button) {
  Expect(SubForm::TYPE_DIALOG);
  Choose(button, Key::kRight);
}

void Hands::SelectThroughTo(std::optional<SubForm::Type> type) {
  for (int presses = 0; TopType() != type; ++presses) {
    // Without a sub screen on top, a further select would act on the map, so this gives up at
    // once.
    if (presses == kMostPresses || !TopType()) throw Sidetracked(NameOfTop() + " stayed");
    Select();
  }
}

std::optional<SubForm::Type> Hands::TopType() {
  const SubForm* top = SubForm::From(PlayedGame::Top());
  return top ? std::optional(top->type_) : std::nullopt;
}

std::string Hands::NameOfTop() {
  if (const auto type = TopType()) return "screen " + std::to_string(*type);
  return PlayedGame::Top() ? "form " + std::to_string(PlayedGame::Top()->GetId()) : "nothing";
}

}  // namespace game::scripted
