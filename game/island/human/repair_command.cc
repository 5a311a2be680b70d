/*
 * Repairs a tool as a chain of steps: each call does one tick of the current step, and the step
 * moves on when its work reports the end. Step, mended power and counter live in the command's
 * arguments, so they carry over from call to call.
 */
#include <algorithm>

#include "game/data/survival.h"
#include "game/island/human/command_steps.h"
#include "game/island/human/commands.h"
#include "game/island/human/human.h"
#include "game/island/human/poses.h"
#include "game/island/human/remarks.h"
#include "game/island/player.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"

namespace game::commands {
namespace {

constexpr int kPose = anim::body::WORK_BY_HAND;
constexpr Pixel kBesideHouse{12, 0};
/// So much healing power mends one point of a tool's life.
constexpr int kPowerPerLife = 2000;
constexpr int kDoneBalloonTime = 30;
constexpr int kAdmireTime = 21;

/// True when the tool is whole.
bool Mend(Human& resident, Survival& tool, int32_t& mended) {
  resident.overwriteSeb_ = kPose;
  resident.frame_ = Player::GetNextLoopFrame(kPose, resident.frame_).frame;
  mended += resident.GetHealPow();
  // With 5000 in mended the life is 5000 / 2000 = 2, and the remaining 1000 count towards the next
  // point. The cap cuts off what the last tick brings too much.
  tool.life_ = std::min(mended / kPowerPerLife, tool.GetLifeMax());
  if (tool.life_ < tool.GetLifeMax()) return false;
  tool.break_ = false;
  return true;
}

/// True at the end of the pose, which then holds.
bool StrikeLastBlow(Human& resident) {
  resident.SetFukidashi(AppData::BALLOON_SYUURI_KANRYOU, kDoneBalloonTime);
  if (!poses::PlayNextFrame(resident, kPose)) return false;
  // PlayNextFrame has just wrapped to 0. Going back to the last frame, 7 of 8 for instance, holds
  // the end of the blow through kAdmire, which sets the pose but not the frame.
  resident.frame_ = poses::CountFrames(resident, kPose) - 1;
  return true;
}

}  // namespace

Progress RepairSurvival(Human& resident, Command& command) {
  auto [toolIndex, step, mended, counter] = command.Arguments<4>();
  Survival& tool = AppData::GetInstance().survivalList_[toolIndex];
  const Pixel middle = Map::GetCellCenter(resident.GetCell());
  switch (step) {
    case repair_step::kBegin:
      resident.SetFukidashi(AppData::BALLOON_SYUURI_TYU, remarks::kUntilCleared);
      // Starts from the life that is left, 3 points as 6000, or the first tick of Mend would
      // overwrite it with almost nothing.
      mended = tool.life_ * kPowerPerLife;
      ++step;
      break;
    case repair_step::kStepAside:
      if (resident.Move(middle + kBesideHouse)) ++step;
      break;
    case repair_step::kMend:
      if (Mend(resident, tool, mended)) ++step;
      break;
    case repair_step::kLastBlow:
      if (StrikeLastBlow(resident)) ++step;
      break;
    case repair_step::kAdmire:
      resident.overwriteSeb_ = kPose;
      if (++counter >= kAdmireTime) ++step;
      break;
    default:
      // The step after kAdmire: back to the middle of the cell, and done on arrival.
      return DoneIf(resident.Move(middle));
  }
  return Progress::kWait;
}

}  // namespace game::commands
