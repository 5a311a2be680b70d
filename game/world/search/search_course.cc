/*
 * Runs an exploration through its stages: the strip slides open, the explorer walks and acts, the
 * strip slides shut and the party is sent home. ProSearch is the tick that drives this. While
 * running, he walks only when no command, effect or charging monster holds him, and
 * CourseInterpreter then carries out what is queued, even if it was queued in the same tick.
 * Starting, resuming and suspending all pass through ResetToClosed, which leaves the events alone
 * so that ReStart can go on with them.
 */
#include "game/world/search/search_course.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <utility>

#include "framework/settings/config.h"
#include "framework/util/math/graph.h"
#include "game/data/area.h"
#include "game/data/course.h"
#include "game/data/fix_event.h"
#include "game/data/loading/row_checks.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/numbers/limits.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/state/screens.h"
#include "game/util/fields.h"
#include "game/world/command_checks.h"
#include "game/world/search/course_interpreter.h"
#include "game/world/search/course_scenery.h"
#include "game/world/search/hunger.h"
#include "host/base/failures.h"

namespace game {
namespace {

constexpr int kStripHeight = 41, kSlideTicks = 20, kSlideBend = 50;
constexpr float kStartX = -40, kStepBack = 20;
constexpr int kOvershootPercent = 120;

/// The monsters set out one after the other.
void WalkPartyHome(bool atOnce) {
  constexpr int kTicksApart = 10;
  AppData::GetPlayer().human_->GoHome(atOnce);
  int wait = 0;
  for (const auto& monster : AppData::GetInstance().humans_[AppData::HUMAN_ENEMY]) {
    // Grows for monsters outside the party too: if the first and third belong to it, they wait 10
    // and 30 ticks.
    wait += kTicksApart;
    if (!monster->IsPartyMonster()) continue;
    monster->AddCommandWait(wait);
    monster->AddCommandHide(false);
    monster->GoHome(atOnce);
  }
}

void ListChest(Fields& fields, std::optional<Loot>& chest) {
  std::optional<std::vector<int>> numbers;
  if (chest) numbers = chest->ToNumbers();
  fields.IntArray(numbers);
  // Saving ends here; only loading rebuilds the chest from its numbers and checks what it names.
  if (fields.Saving()) return;
  chest = numbers ? Loot::FromNumbers(*numbers) : std::nullopt;
  if (chest) CheckLoot(AppData::GetInstance(), chest->kind, chest->index);
}

void CheckExplorer(Fields& fields, const Explorer& explorer) {
  using namespace command_checks;
  constexpr int kFarthest = limits::DISTANCE;
  fields
      .Check("the place of the explorer",
             std::abs(explorer.x) < kFarthest && std::abs(explorer.y) < kFarthest)
      .Check("the walk of the explorer", IsBodyAnimation(explorer.gait))
      .Check("the pose of the explorer", NoneOr<IsBodyAnimation>(explorer.action))
      .CheckIndex("the frame of the explorer", explorer.frame, kFarthest)
      .CheckRange("the hunger of the explorer", explorer.stomach, -kFarthest, kFarthest);
}

}  // namespace

SearchCourse::SearchCourse() = default;
SearchCourse::SearchCourse(Course& course) : course_(&course) {}
SearchCourse::~SearchCourse() = default;

Area& SearchCourse::GetArea() const {
  Area* area = course_->GetArea();
  if (!area)
    throw std::runtime_error("the course " + std::to_string(course_->id_) + " has no area");
  return *area;
}

int SearchCourse::GetSearchRatio() const {
  // Once the goal's flag is up, the run counts as complete wherever he stands.
  if (clearFlag_) return 100;
  // Not capped at 100, since Control has to see an overshoot. At 90 of 600 this is 15; before the
  // start it is 0.
  return course_->searchLength_ > 0 ? std::max(explorer_.X(), 0) * 100 / course_->searchLength_ : 0;
}

void SearchCourse::AddCommandFlyingObj(int objID) {
  const EventObject& object = events_.Current().objects.at(objID);
  // The object's place is copied into the command now, so the command keeps it even if the object
  // changes later.
  script_.Add({SCR_FLYING_OBJ, objID, 0, object.x, object.y});
}

void SearchCourse::StartSearch() {
  achievePoint_.clear();
  active_ = perfect_ = true;
  clearFlag_ = courseClear_ = false;
  const bool wades = course_->searchBackMove_ == Course::BACK_MOVE_TYPE_WATER;
  // Built afresh, so height, action and frame fall back to their defaults.
  explorer_ = {.x = kStartX,
               .gait = wades ? anim::body::WADE_RIGHT : anim::body::WALK_RIGHT,
               .stomach = GetHungryMax()};
  ResetToClosed();
  events_.LayOut(*course_, GetArea().lv_);
}

void SearchCourse::ReStart() {
  active_ = true;
  explorer_.x -= kStepBack;
  explorer_.y = 0;
  explorer_.stomach = GetHungryMax();
  ResetToClosed();
  events_.ShowAllAgain();
}

void SearchCourse::Suspend(bool force) {
  Player& player = AppData::GetPlayer();
  // Finish comes through here as well, so perfect_ is lost even at the end of a run that was never
  // interrupted; whoever needs it must read it earlier.
  active_ = perfect_ = false;
  player.human_->AddCommandHide(false);
  if (player.IsCharSearchMap()) {
    AppData::Push(Screens::Get().MakeReturnHome(/*ask=*/!force));
  } else {
    WalkPartyHome(force);
  }
  player.state_ = Player::STATE_NORMAL;
  ResetToClosed();
}

void SearchCourse::ResetToClosed() {
  // Commands and effects still under way are dropped, not kept for the next start.
  script_.Clear();
  effects_.ClearEffect();
  dashEnemies_.Reset(*course_);
  explorer_.Release();
  stage_ = Stage::kOpening;
  openFrame_ = openHeight_ = 0;
}

bool SearchCourse::ProSearch() {
  // The run stands still while a battle is open.
  if (!active_ || AppData::GetPlayer().frmBattle_) return false;
  if (!forceEnd_) {
    events_.UpdataEventObj(explorer_);
    effects_.UpdataEffect(explorer_, events_);
  }
  switch (stage_) {
    case Stage::kOpening:
      SlideOpen();
      return false;
    case Stage::kRunning:
      // Only this stage looks at a forced end, so a strip that is still opening slides up fully
      // before it closes.
      forceEnd_ ? BeginClosing() : Explore();
      return false;
    case Stage::kClosing:
      SlideShut();
      return false;
    case Stage::kClosed:
      break;
  }
  // Only a closed strip gets here; the other stages return from the switch.
  Finish();
  return true;
}

// Each tick eases from where the last has left it.
void SearchCourse::SlideOpen() {
  if (++openFrame_ >= kSlideTicks) {
    stage_ = Stage::kRunning;
    return;
  }
  openHeight_ = Graph::Easing(openHeight_, kStripHeight, kSlideTicks, openFrame_, kSlideBend);
  // Easing in whole pixels from a moving start can stop just short, so from 39 of 41 on the strip
  // counts as fully open.
  if (kStripHeight - openHeight_ <= 2) openHeight_ = kStripHeight;
}

void SearchCourse::BeginClosing() {
  stage_ = Stage::kClosing;
  openFrame_ = 0;
}

void SearchCourse::SlideShut() {
  // The height is not set to 0 here; ResetToClosed does that when the run finishes.
  if (++openFrame_ >= kSlideTicks) {
    stage_ = Stage::kClosed;
    return;
  }
  openHeight_ = Graph::Easing(openHeight_, 0, kSlideTicks, openFrame_, kSlideBend);
}

void SearchCourse::Explore() {
  try {
    // Comes first, because a catch queues a battle that must keep him from walking on in this
    // tick.
    const bool heldUp = dashEnemies_.UpdataDashEnemy(*this);
    if (!heldUp && script_.empty() && effects_.empty() && HasEventsLeft()) Control();
    // Cleared before each run of the script, so Finish can only find it set by the very tick that
    // ended the exploration.
    courseClear_ = false;
    if (!CourseInterpreter(*this).Script()) BeginClosing();
  } catch (const std::exception& failure) {
    host::Failures::Report("exploring course " + std::to_string(course_->id_), failure);
    // A debug build lets the failure through; otherwise only this run is given up and the game
    // goes on.
    if (Config::DEBUG) throw;
    return GiveUp();
  }
  // In his walking pose he stands on frame 0 while commands are waiting and steps through the walk
  // otherwise. Other actions are left to their commands.
  if (explorer_.action == Explorer::kWalking)
    explorer_.frame = script_.empty() ? explorer_.Animate() : 0;
}

void SearchCourse::Control() {
  explorer_.x += course_->GetMoveSpeed();
  const bool reached = events_.Approach(explorer_);
  // On a course of 500 this strikes at 600 when an event still ahead has not been reached, so that
  // he does not walk on forever.
  if (!reached && GetSearchRatio() >= kOvershootPercent) throw std::runtime_error("通り過ぎ");
  // Hunger is asked first, so a tick that reaches an event uses up the stomach too. If a meal or
  // the way home is due, the event's commands are not queued in this tick.
  if (CheckHungry() || !reached) return;
  // The event queues its own commands first; the check and the end must follow them.
  events_.Current().GetRecord().AddCommandFind(*this);
  AddCommandCheckTerm();
  AddCommandEventEnd();
}

// Without its events the run is laid out anew at the next start.
void SearchCourse::GiveUp() {
  AppData::GetInstance().eventList_[EV_SEARCH_ERR_TALK].ExeEvent();
  Suspend(/*force=*/true);
  events_.ahead_.clear();
}

void SearchCourse::Finish() {
  Player& player = AppData::GetPlayer();
  // Taking the flag also resets it. Without it the run ended early, and no question is asked if
  // the player is on the search map.
  if (!std::exchange(courseClear_, false)) return Suspend(/*force=*/player.IsCharSearchMap());
  // Shown only while the area is not yet marked as finished.
  if (!GetArea().searchEnd_) AppData::Push(Screens::Get().MakeBreakArea(GetArea()));
  Suspend(/*force=*/false);
  // Queued after Suspend, so it follows the commands that Suspend gives him.
  if (player.IsCharSearchMap()) player.human_->AddCommandState(Human::STATE_SEARCH_ISLAND);
}

int SearchCourse::GetHungryMax() {
  // Remembers the roll as it hands it out, so the gauge measures against the same value that fills
  // the stomach.
  return lastHungryMax_.emplace(hunger::FullStomach().Roll());
}

bool SearchCourse::CheckHungry() {
  // A stomach of 300 lasts 300 ticks; the 301st brings it to -1 and the meal is due.
  if (--explorer_.stomach >= 0) return false;
  AppData& app = AppData::GetInstance();
  app.eventList_[EV_SEARCH_FIRST_EAT].ExeEvent();
  // Food equal to the cost is still enough.
  if (app.player_->GetResearchPoint(Player::FOOD) < hunger::GetEatNum()) {
    app.eventList_[EV_SEARCH_NOT_FOOD].ExeEvent();
    InsertCommandSuspend();
  } else {
    // Back from -1 to 0 while the meal is waiting.
    explorer_.stomach = 0;
    InsertCommandDinner();
  }
  return true;
}

std::unique_ptr<SearchCourse> SearchCourse::Load(InputStream& stream) {
  auto run = std::make_unique<SearchCourse>();
  Fields::Load(stream, *run);
  return run;
}

void SearchCourse::Save(OutputStream& os) {
  Fields::Save(os, *this);
}

void SearchCourse::ListFields(Fields& fields) {
  int course = course_ ? course_->id_ : -1;
  // The order of the fields from here on is the save format, for loading and saving alike. The
  // course itself is stored as its id and looked up again.
  fields.Int(course).Flag(active_);
  course_ = AppData::GetInstance().courseList_.Find(course);
  fields.Check("the course of the exploration", course_ != nullptr);
  events_.ListAhead(fields);
  fields.Float(explorer_.x).Float(explorer_.y);
  fields.Int(explorer_.stomach, stage_, openFrame_, openHeight_, script_.insert_index());
  script_.ListCommands(fields);
  // A command that cannot be carried out is caught while loading, before it can block the queue.
  if (fields.Loading())
    fields.Check("what the explorer is doing",
                 std::ranges::all_of(script_, CourseInterpreter::IsSound));
  effects_.ListFields(fields, events_);
  fields.Int(explorer_.gait, explorer_.frame, explorer_.action);
  ListChest(fields, casketInfo_);
  dashEnemies_.ListFields(fields);
  events_.ListBehind(fields);
  fields.Flag(clearFlag_, forceEnd_);
  fields.List(achievePoint_, [&](int& kind) { fields.Int(kind); });
  fields.Flag(courseClear_, perfect_);

  // Checked after all his fields are listed, since they lie in two separate places of the save.
  CheckExplorer(fields, explorer_);
  fields
      .Check("the stage of the exploration", stage_ >= Stage::kOpening && stage_ <= Stage::kClosed)
      .CheckRange("the sliding of the exploration", openFrame_, 0, kSlideTicks)
      .CheckRange("the height of the exploration", openHeight_, 0, kStripHeight);
}

}  // namespace game
