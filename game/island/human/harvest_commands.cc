/*
 * Carries out the work on a field, from the toil to the points gained. Work adds progress run by
 * run; at 80 percent a search is queued that puts a crop on show, and past the maximum the
 * progress starts again and a gathering or a delivery to a shop is queued. The building's
 * harvestIcon_ tells the two stages apart: -1 means that no crop is on show. The handlers look up
 * the place anew on each run and stop if it is gone, and they share the worker's job_ for the
 * pose, the signs and the carried goods.
 */
#include <algorithm>
#include <string>

#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "game/data/character.h"
#include "game/data/chip_model.h"
#include "game/data/harvest.h"
#include "game/data/survival.h"
#include "game/island/building.h"
#include "game/island/human/command_steps.h"
#include "game/island/human/commands.h"
#include "game/island/human/human.h"
#include "game/island/human/poses.h"
#include "game/island/human/remarks.h"
#include "game/island/human/work_place.h"
#include "game/island/player.h"
#include "game/numbers/events.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"

namespace game::commands {
namespace {

constexpr int kTicksPerWorkFrame = 10;
constexpr int kRipePercent = 80;
constexpr Pixel kBesideField{16, 0};
constexpr int kPauseTime = 5;
constexpr int kLookTime = 50;
constexpr int kShowTime = 21;
constexpr int kLiftTime = 11;
constexpr int kHandOverTime = 11;
constexpr int kAnnounceTime = 41;
/// How far the timer of each sign of a gain lags behind the one before.
constexpr int kSignDelay = 20;

// Serves as the normal end of a command too: the pose goes, and the commands queued behind can
// follow.
Progress GiveUpPose(Human& worker) {
  worker.job_.ClearPose();
  return Progress::kDone;
}

void StepBeside(HumanScript& script, const MapChip& field) {
  script.AddCommandMove(field.GetCenter() + kBesideField);
  script.AddCommandRotate(Human::DIR_DOWN);
  script.AddCommandWait(kPauseTime);
}

void StepBack(HumanScript& script, const MapChip& field) {
  script.AddCommandMove(Human::StandingPoint(field.GetCell()));
  script.AddCommandKyoroKyoro(kLookTime);
}

void QueueFinding(Human& worker, const MapChip& field) {
  StepBeside(worker.script_, field);
  // The crop is rolled now and travels in the command until FindHarvestIcon writes it to the
  // field.
  worker.script_.AddCommandFindHarvestIcon(field.GetModel().GetHarvestReserve());
  StepBack(worker.script_, field);
}

int HarvestOnShow(const MapChip& field) {
  // Needs a crop on show, as at() throws for an index of -1. Callers therefore have to ask before
  // the icon is cleared.
  return field.GetModel().harvest_.at(field.building_->harvestIcon_).harvest;
}

/// Only residents use tools.
const Survival* FindTool(const Human& worker, int tool) {
  return worker.IsResident() ? AppData::GetInstance().survivalList_.Find(tool) : nullptr;
}

// Settles the amounts while the crop is still on show, since PlaceAnime clears it before the
// queued gains run. Each kind of points gets a command, a roll of the tool's bonus and a line of
// its own.
void QueueGains(Human& worker, const MapChip& field) {
  const Harvest& harvest = AppData::GetInstance().harvestList_[HarvestOnShow(field)];
  const Survival* tool = FindTool(worker, field.GetModel().useSurvivalItem_);
  const Range bonus = tool ? tool->GetHarvestAdd() : Range{};
  int line = 0;
  for (const Points& points : harvest.GetHarvest(field.building_->reserveHarvest_)) {
    worker.script_.AddCommandHarvest(points.kind, points.amount + bonus.Roll(), -1, line++);
  }
}

void QueueGathering(Human& worker, const MapChip& field) {
  HumanScript& script = worker.script_;
  StepBeside(script, field);
  script.AddCommandPlaceAnime(field.GetModel().useSurvivalItem_);
  QueueGains(worker, field);
  script.AddCommandWorkChipFrameReset();
  script.AddCommandResetWorkerseb();
  StepBack(script, field);
  // Stays last, because it may send the worker home, and the steps before it belong to this
  // harvest.
  script.AddCommandHarvestAllEnd();
}

void QueueDelivery(Human& worker, const MapChip& field, const MapChip& shop) {
  // From here on the job points to the shop, so work_place::Find gives the shop, and the field's
  // cell has to travel in the command.
  worker.job_.cell = shop.GetCell();
  worker.job_.modelID = shop.GetModelID();
  // Marks the shop as taken until AnnounceDelivery or ClearWork frees it.
  shop.building_->buildWorker_ = true;
  worker.script_.AddCommandCarryHarvest(HarvestOnShow(field), field.GetCell());
  // Has to follow the line above, which still reads the crop on show.
  field.building_->harvestIcon_ = -1;
}

/// Queues what the field has become ready for, if anything.
bool ReapIfReady(Human& worker, const MapChip& field) {
  Building& crop = *field.building_;
  if (crop.harvestIcon_ == -1) {
    // The search starts well before the harvest: with a maximum of 200, a progress of 160 is
    // enough here, while the harvest below needs 201.
    const bool ripe = crop.GetWorkProgressRatio() >= kRipePercent;
    if (ripe) QueueFinding(worker, field);
    return ripe;
  }
  if (crop.workProgressNow_ <= crop.GetWorkProgressMax()) return false;
  crop.workProgressNow_ = 0;
  const MapChip* shop = work_place::GetCircleShop(worker);
  shop ? QueueDelivery(worker, field, *shop) : QueueGathering(worker, field);
  return true;
}

Progress Toil(Human& worker, const MapChip& field, int timeLeft) {
  Job& job = worker.job_;
  job.seb = poses::Look(worker);
  // The time counts down, so the frames run backwards: with 2 frames, 39 to 30 show frame 1 and 29
  // to 20 show frame 0. At -1 the division still gives 0, so the frame does not turn negative.
  job.frame = timeLeft / kTicksPerWorkFrame % poses::CountFrames(worker, job.seb);
  field.building_->AddWorkProgress(worker.GetWorkPow());
  // Comes before the check of the time, so that progress made on the last tick still brings its
  // crop.
  if (ReapIfReady(worker, field)) return GiveUpPose(worker);
  // Strength falls on even ticks only: 10 ticks of work cost 5 points.
  if (timeLeft % 2 == 0) worker.moveHP_ = std::max(worker.moveHP_ - 1, 0);
  return timeLeft < 0 || worker.moveHP_ == 0 ? GiveUpPose(worker) : Progress::kWait;
}

int GetHarvetstSeb(const Human& worker, int toolIndex) {
  const Survival* tool = FindTool(worker, toolIndex);
  if (tool) return tool->GetHarvestSeb();
  return poses::For(worker, {anim::body::WORK_BY_HAND, anim::enemy::GATHER});
}

/// True once the swing is over; the pose stays on its last frame.
bool Swing(Human& worker) {
  // A pose with a single frame is over at once.
  if (worker.job_.frame + 1 >= poses::CountFrames(worker, worker.job_.seb)) return true;
  ++worker.job_.frame;
  return false;
}

/// The kind of points, a times sign and the digits.
std::vector<GainSign> MakeSigns(int type, int amount, int itemIndex, int line) {
  // An amount of 12 gives four signs with the timers 0, -20, -40 and -60, so they hop one after
  // another. The sign of a negative amount is not shown.
  std::vector<GainSign> signs{{.frame = type, .itemIndex = itemIndex}, {}};
  for (const char digit : std::to_string(std::abs(amount))) signs.push_back({.frame = digit - '0'});
  for (int index = 0; GainSign & sign : signs) {
    sign.timer = -kSignDelay * index++;
    sign.line = line;
  }
  return signs;
}

/// True once the last has landed.
bool Hop(std::vector<GainSign>& signs) {
  for (GainSign& sign : signs) sign.timer += GainSign::kTimerStep;
  // The last sign lags behind all the others, so its timer decides. The list must not be empty,
  // which Gain checks first.
  return signs.back().timer >= GainSign::kTimerStep * std::ssize(GainSign::TJumpTable);
}

// Used when the shop is gone. GoHome resets the job, and the goods in hand go with it.
Progress AbandonDelivery(Human& worker) {
  worker.ClearScript();
  worker.ClearFukidashi();
  worker.GoHome();
  return Progress::kDone;
}

void HoldOut(Human& worker) {
  worker.overwriteSeb_ = anim::body::HAND_OVER;
  worker.dir_ = Human::DIR_LEFT;
  worker.frame_ = 0;
}

Progress AnnounceDelivery(Human& worker, const MapChip& shop, int harvest, int ticks) {
  // An exact match, so the remark is offered once per delivery, one tick before the command ends.
  if (ticks == kAnnounceTime - 1) {
    remarks::ShowFirstTime(worker, EV_FIRST_SHOP_HARVEST,
                           worker.GetCharacter()->name_ + u"\t" + shop.GetModel().name_);
  }
  if (ticks < kAnnounceTime) return Progress::kWait;
  // With an entry here the shop counts as stocked for the guests, who then look at it before other
  // sights.
  shop.building_->shopHarvest_.push_back(static_cast<int16_t>(harvest));
  shop.building_->buildWorker_ = false;
  return Progress::kDone;
}

}  // namespace

Progress Work(Human& worker, Command& command) {
  auto [timeLeft] = command.Arguments<1>();
  const MapChip* field = work_place::Find(worker);
  // Asked first, because a dojo has its own command and need not pass CheckHarvest.
  if (field && field->GetModel().CheckType(ChipModel::TYPE_DOJO)) {
    worker.script_.AddCommandDojo();
    return Progress::kDone;
  }
  if (field && field->building_->CheckHarvest()) return Toil(worker, *field, --timeLeft);
  if (Config::DEBUG) Log::Info(field ? u"仕事中断:収穫できない" : u"仕事中断");
  // Without a field that can be harvested the whole script is dropped, not just this command.
  worker.ClearWork();
  worker.ClearScript();
  return Progress::kDoneAndWait;
}

Progress FindHarvestIcon(Human& worker, Command& command) {
  auto [step, counter, ticks, reserve] = command.Arguments<4>();
  ++ticks;
  const MapChip* field = work_place::Find(worker);
  if (!field) return GiveUpPose(worker);
  if (step == find_step::kSparkle) {
    if (CountUpTo(counter, AppData::GetEffectMaxFrame(anim::effect::SPARKLE))) ++step;
    return Progress::kWait;
  }
  // The find stays in view for a while before the field gets it; if the field is gone sooner,
  // nothing is stored.
  if (!CountUpTo(counter, kShowTime)) return Progress::kWait;
  // It was rolled before a save, perhaps, and from a richer table.
  const auto crop = std::min<int>(reserve, std::ssize(field->GetModel().harvest_) - 1);
  // With 3 entries in the table, a reserve of 4 becomes 2. QueueGains later reads both values to
  // work out the points.
  field->building_->reserveHarvest_ = static_cast<int8_t>(field->GetModel().GetHarvest(crop));
  field->building_->harvestIcon_ = static_cast<int8_t>(crop);
  return Progress::kDone;
}

Progress PlaceAnime(Human& worker, Command& command) {
  auto [tool, step, counter, icon] = command.Arguments<4>();
  const MapChip* field = work_place::Find(worker);
  if (!field) return GiveUpPose(worker);
  switch (step) {
    case gather_step::kBegin:
      worker.job_.seb = GetHarvetstSeb(worker, tool);
      worker.job_.frame = 0;
      ++step;
      return Progress::kWait;
    case gather_step::kSwing:
      if (!Swing(worker)) return Progress::kWait;
      // Copied into the command, because the next step clears it in the field while DrawGathering
      // still has to show it. Without a crop the command ends here, with no lift and no twinkle.
      icon = field->building_->harvestIcon_;
      counter = 0;
      ++step;
      return DoneIf(icon == -1);
    case gather_step::kLift:
      field->building_->harvestIcon_ = -1;
      if (CountUpTo(counter, kLiftTime)) ++step;
      return Progress::kWait;
    default:
      return DoneIf(CountUpTo(counter, AppData::GetEffectMaxFrame(anim::effect::GET)));
  }
}

Progress Gain(Human& worker, Command& command) {
  enum { kBegin, kHop, kEnd };
  auto [type, amount, itemIndex, line, step] = command.Arguments<5>();
  std::vector<GainSign>& signs = worker.job_.gain;
  if (step == kBegin) {
    signs = MakeSigns(type, amount, itemIndex, line);
    step = kHop;
    return Progress::kWait;
  }
  // The points are credited when the last sign lands. If the signs are gone before that, as after
  // ClearWork, the command ends without crediting them.
  if (step == kEnd || signs.empty()) return Progress::kDone;
  if (!Hop(signs)) return Progress::kWait;
  // Relies on the order of the kinds in the enum. A type outside this range shows its signs but
  // adds nothing here.
  if (type >= Player::FOOD && type <= Player::GOLD) {
    AppData::GetPlayer().AddResearchPoint(Player::RESEARCH_ADD_HARVEST,
                                          static_cast<Player::POINT>(type), amount);
  }
  signs.clear();
  step = kEnd;
  return Progress::kWait;
}

Progress CarryHarvest(Human& worker, Command& command) {
  auto [harvest, step, counter, fieldX, fieldY] = command.Arguments<5>();
  const MapChip* shop = work_place::Find(worker);
  if (!shop) return AbandonDelivery(worker);
  switch (step) {
    case carry_step::kFetch:
      if (!worker.Move(Map::GetCellCenter(fieldX, fieldY))) break;
      worker.job_.carriedHarvest = static_cast<int16_t>(harvest);
      ++step;
      break;
    case carry_step::kPickUp:
      if (!worker.Move(Human::StandingPoint({fieldX, fieldY}))) break;
      // Put before this command and not behind the script, so the worker is at the shop when
      // kHandOver runs.
      worker.script_.InsertCommandMoveRoute(shop->GetCenter());
      ++step;
      break;
    case carry_step::kHandOver:
      HoldOut(worker);
      if (!CountUpTo(counter, kHandOverTime)) break;
      worker.job_.carriedHarvest = -1;
      ++step;
      break;
    default:
      return AnnounceDelivery(worker, *shop, harvest, ++counter);
  }
  return Progress::kWait;
}

Progress WorkChipFrameReset(Human& worker, Command& /*command*/) {
  MapChip* field = work_place::Find(worker);
  if (!field) return GiveUpPose(worker);
  if (field->GetModel().IsExHarvestChip()) field->SetFrame(0);
  return Progress::kDone;
}

Progress ResetWorkerSeb(Human& worker, Command& /*command*/) {
  return GiveUpPose(worker);
}

// A full round of the fields is a day's work.
Progress HarvestAllEndCheck(Human& worker, Command& /*command*/) {
  // The searched fields outlast single jobs, as ClearWork carries them over; otherwise a round
  // could not be completed.
  if (worker.job_.AllSearched()) {
    worker.moveHP_ = 0;
    worker.GoHome();
  }
  return Progress::kDone;
}

}  // namespace game::commands
