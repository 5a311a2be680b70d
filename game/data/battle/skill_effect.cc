/*
 * Plays the animation script of a skill, whose commands start sprites, wait or flash the battle.
 * `UnPack` keeps the raw rows, `GetCopy` gives a use its own effect, and `PushScript` must turn
 * the rows into commands before `Updata` has anything to play. Each `Updata` runs the script, then
 * advances the sprites, and answers true once both are used up. Drawing only reads this state.
 * Rows from the table and commands from a save pass the same test, `IsPlayable`.
 */
#include "game/data/battle/skill_effect.h"

#include <algorithm>

#include "framework/resources/resource_manager.h"
#include "framework/util/math/graph.h"
#include "game/data/support/table_line.h"
#include "game/numbers/limits.h"
#include "game/state/app_data.h"
#include "game/state/my_config.h"
#include "game/state/screens.h"
#include "game/util/command_steps.h"
#include "game/util/fields.h"

namespace game {
namespace {

using Running = SkillEffect::Running;

constexpr int kEasing = 80;
/// The whole way along a curve.
constexpr int kCurveUnits = 4096;
/// Far more than any screen or script has; keeps the arithmetic of saved numbers inside an int.
constexpr int kNumberMax = limits::ANIMATION;

/// The numbers of a sprite as saves hold them.
std::vector<int*> StoredNumbers(Running& e) {
  // Pointers let one list serve both saving and loading. The order is that of the save and differs
  // between the types.
  auto& [type, seb, frame, moveFrames, step, start, bend, end] = e;
  switch (type) {
    case SkillEffect::EFF_TYPE_SEB:
      return {&type, &seb, &start.x, &start.y, &frame, &step};
    case SkillEffect::EFF_TYPE_STOP_MOVE:
      // The start is listed twice, so loading writes it twice and the later pair stands.
      return {&type,  &seb,   &frame,   &moveFrames, &start.x, &start.y,
              &end.x, &end.y, &start.x, &start.y,    &step};
    case SkillEffect::EFF_TYPE_SEB_MOVE:
      return {&type, &seb, &moveFrames, &start.x, &start.y, &end.x, &end.y, &step, &frame};
    case SkillEffect::EFF_TYPE_BEZIER:
      return {&type,   &seb,   &moveFrames, &start.x, &start.y, &bend.x,
              &bend.y, &end.x, &end.y,      &step,    &frame};
    default:
      // An unknown type has no places, so the comparison of counts in `ListFields` refuses it.
      return {};
  }
}

Running StartInPlace(const Command& command) {
  const auto [seb, x, y] = command.Arguments<3>();
  return {.type = SkillEffect::EFF_TYPE_SEB, .seb = seb, .start = {x, y}};
}

Running StartStill(const Command& command) {
  const auto [seb, frame, frames, x1, y1, x2, y2] = command.Arguments<7>();
  return {.type = SkillEffect::EFF_TYPE_STOP_MOVE,
          .seb = seb,
          .frame = frame,
          .moveFrames = frames,
          .start = {x1, y1},
          .end = {x2, y2}};
}

Running StartLine(const Command& command) {
  const auto [seb, frames, x1, y1, x2, y2] = command.Arguments<6>();
  return {.type = SkillEffect::EFF_TYPE_SEB_MOVE,
          .seb = seb,
          .moveFrames = frames,
          .start = {x1, y1},
          .end = {x2, y2}};
}

Running StartCurve(const Command& command) {
  const auto [seb, frames, x1, y1, x2, y2, x3, y3] = command.Arguments<8>();
  return {.type = SkillEffect::EFF_TYPE_BEZIER,
          .seb = seb,
          .moveFrames = frames,
          .start = {x1, y1},
          .bend = {x2, y2},
          .end = {x3, y3}};
}

// Takes the maker as a template argument, so that the four commands that start a sprite share one
// body and still fit the `Step` signature.
template <Running (*Make)(const Command&)>
Progress Start(std::vector<Running>& effects, Command& command) {
  effects.push_back(Make(command));
  return Progress::kDone;
}

Progress Wait(std::vector<Running>& /*effects*/, Command& command) {
  return CountDown(command);
}

Progress Flash(std::vector<Running>& /*effects*/, Command& /*command*/) {
  Screens::Get().FlashBattle();
  return Progress::kDone;
}

using Step = Progress(std::vector<Running>& effects, Command& command);

// The lengths include the opcode: "play" has 4 numbers, the opcode and the three that
// `StartInPlace` takes.
constexpr CommandKind<std::vector<Running>, Step*> kCommands[] = {
    {SkillEffect::SCR_SEB, 4, "play", Start<StartInPlace>},
    {SkillEffect::SCR_WAIT, 2, "wait", Wait},
    {SkillEffect::SCR_SEB_STOP_MOVE, 8, "move a still", Start<StartStill>},
    {SkillEffect::SCR_FLASH, 1, "flash", Flash},
    {SkillEffect::SCR_SEB_MOVE, 7, "move", Start<StartLine>},
    {SkillEffect::SCR_BEZIER, 9, "curve", Start<StartCurve>},
};

bool AreModest(std::span<const int> numbers) {
  return std::ranges::all_of(
      numbers, [](int number) { return number >= -kNumberMax && number <= kNumberMax; });
}

}  // namespace

bool SkillEffect::IsPlayable(std::span<const int> command) {
  const auto* kind = command.empty() ? nullptr : KindOf(kCommands, command[0]);
  // The length is tested before `command[2]` is read. A curve needs a positive number of frames
  // because `Position` divides by it.
  return kind && command.size() >= kind->length && AreModest(command) &&
         (command[0] != SCR_BEZIER || command[2] > 0);
}

void Running::ListFields(Fields& fields) {
  std::vector<int> numbers;
  for (const int* number : StoredNumbers(*this)) numbers.push_back(*number);
  fields.IntArray(numbers);
  if (fields.Saving()) return;

  constexpr std::string_view kWhat = "a skill's animation";
  fields.Check(kWhat, !numbers.empty() && AreModest(numbers));
  type = numbers[0];
  // Asked again now that the type is known, since the first list belonged to the type the sprite
  // had before loading.
  const std::vector<int*> places = StoredNumbers(*this);
  fields.Check(kWhat, places.size() == numbers.size());
  for (size_t i = 0; i < places.size(); ++i) *places[i] = numbers[i];
  // The step may be one above `moveFrames`, because `Advance` leaves it there for one update
  // before it removes the sprite.
  fields.Check(kWhat,
               type != EFF_TYPE_BEZIER || (moveFrames > 0 && step >= 0 && step <= moveFrames + 1));
}

SkillEffect::Offset Running::Position() const {
  if (type == EFF_TYPE_SEB) {
    const int scale = MyConfig::sebScaleDraw_ ? 2 : 1;
    return {scale * start.x, scale * start.y};
  }
  if (type == EFF_TYPE_BEZIER) {
    // The division comes first and drops the remainder: with 10 frames a step is 409 units, so
    // step 5 lies at 2045. It also keeps the product small, however many frames there are.
    const auto [x, y] = Graph::Bezier(start.x, start.y, bend.x, bend.y, end.x, end.y,
                                      kCurveUnits / moveFrames * step);
    return {x, y};
  }
  return {Graph::Easing(start.x, end.x, moveFrames, step, kEasing),
          Graph::Easing(start.y, end.y, moveFrames, step, kEasing)};
}

// Unplayable rows are kept too; `PushScript` passes over them.
SkillEffect SkillEffect::UnPack(std::u16string_view text) {
  SkillEffect effect;
  TableLine(text, u",").Rows(effect.scriptData_);
  return effect;
}

// Only the rows are copied. The new effect has no commands, sprites, target or user until they are
// set.
SkillEffect SkillEffect::GetCopy() const {
  SkillEffect copy;
  copy.scriptData_ = scriptData_;
  return copy;
}

void SkillEffect::Save(OutputStream& os) {
  Fields::Save(os, *this);
}

void SkillEffect::Load(InputStream& stream) {
  Fields::Load(stream, *this);
}

void SkillEffect::ListFields(Fields& fields) {
  int hitTiming = hitTiming_;  // Stored as 1 for yes, unlike a flag.
  fields.Float(x_).Float(y_).Float(z_).Byte(hitTiming);
  // This matters for loading; while saving, it puts back the value it came from.
  hitTiming_ = hitTiming == 1;
  fields.Int(hitType_, hitIndex_, userType_, userIndex_, userSkillID_);
  fields.Float(userX_).Float(userY_).Float(userZ_);
  script_.ListCommands(fields);
  fields.List(effect_, [&](Running& effect) { effect.ListFields(fields); });

  // Commands from a save do not go through `PushScript`, so its test is made here.
  for (const Command& command : script_)
    fields.Check("a skill's script", IsPlayable(command.elements()));
  // Both are cast to int for drawing, which the limit keeps in range. A NaN fails the comparison
  // as well.
  for (const float place : {x_, y_}) fields.Check("a skill's place", std::abs(place) <= kNumberMax);
}

void SkillEffect::SetTarget(int type, int index, float x, float y, float z) {
  hitType_ = type;
  hitIndex_ = index;
  x_ = x;
  y_ = y;
  z_ = z;
}

void SkillEffect::SetUserInfo(int type, int index, int skillID, float x, float y, float z) {
  userType_ = type;
  userIndex_ = index;
  userSkillID_ = skillID;
  userX_ = x;
  userY_ = y;
  userZ_ = z;
}

void SkillEffect::PushScript() {
  script_.Clear();
  effect_.clear();
  for (const ScriptRow& row : scriptData_) {
    if (!IsPlayable(row.Numbers())) continue;
    // Surplus numbers are cut off, so a command has exactly the length of its kind. `IsPlayable`
    // has just found that kind, so the pointer is not null.
    script_.Add(Command(row.Numbers().first(KindOf(kCommands, row.Opcode())->length)));
  }
}

// Call it after `PushScript`, which would clear the wait along with the rest of the script.
void SkillEffect::InsertCommandWait(int frames) {
  script_.InsertFront({SCR_WAIT, frames});
}

bool SkillEffect::Updata() {
  // A hit is reported for one update only. It is cleared before the sprites advance, as they may
  // set it again.
  hitTiming_ = false;
  script_.Run(effect_, kCommands);
  UpdataEffect();
  return script_.empty() && effect_.empty();
}

void SkillEffect::UpdataEffect() {
  // Goes backwards, because `erase` returns the place behind the removed sprite and the next
  // decrement then reaches the one in front of it, so none is skipped.
  for (auto effect = effect_.end(); effect != effect_.begin();) {
    if (Advance(*--effect)) effect = effect_.erase(effect);
  }
}

bool SkillEffect::Advance(Running& effect) {
  // The lower bound of 1 avoids a division by zero for an animation without frames.
  const int nextFrame = (effect.frame + 1) % std::max(AppData::GetEffectMaxFrame(effect.seb), 1);
  if (effect.type != EFF_TYPE_SEB) {
    if (effect.type != EFF_TYPE_STOP_MOVE) effect.frame = nextFrame;
    // Compares before it counts: with 10 frames, steps 0 to 10 go on and the twelfth call, at step
    // 11, ends the sprite.
    return effect.step++ > effect.moveFrames;
  }
  // The first call only marks the sprite as started, so its first frame is drawn before the
  // animation moves on.
  if (std::exchange(effect.step, 1) == 0) return false;
  hitTiming_ = AppData::CheckEffectHit(effect.seb, effect.frame);
  effect.frame = nextFrame;
  // The wrap to 0 is the end: an animation of 3 frames is removed by the fourth call.
  return nextFrame == 0;
}

void SkillEffect::DrawEffect(Graphics& g) const {
  DrawEffect(g, static_cast<int>(x_), static_cast<int>(y_));
}

void SkillEffect::DrawEffect(Graphics& g, int ofx, int ofy) const {
  // From the newest to the oldest, so a sprite that started earlier is painted over the later
  // ones.
  for (auto effect = effect_.rbegin(); effect != effect_.rend(); ++effect) {
    const auto [x, y] = effect->Position();
    AppData::GetInstance().DrawEffect(g, ofx + x, ofy + y, effect->seb, effect->frame);
  }
}

}  // namespace game
