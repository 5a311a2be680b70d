#include "game/data/enemy.h"
#include "game/island/human/command_steps.h"
#include "game/island/human/commands.h"
#include "game/island/human/human.h"
#include "game/island/human/poses.h"
#include "game/island/human/work_place.h"
#include "game/island/player.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/world/map/map_chip.h"

namespace game::commands {
namespace {

constexpr int kCheer = anim::enemy::CHEER_RIGHT;
constexpr int kLeastCheerTime = 21;

int TrainingTime(const Master& master) {
  return 50 * (master.lv / 10 + 1) + 1;
}

int GainTime() {
  return (AppData::GetEffectMaxFrame(anim::effect::GET) + 15) * 2 + 1;
}

/// A pupil learns most from a master of its own attribute and of another nature.
int RollLesson(const Enemy& pupil, const Master& master) {
  const Enemy& species = AppData::GetInstance().enemyList_[master.modelID];
  const int skill = master.lv + master.lv / 2 + master.lv / 4;
  int lesson = 2 * skill + 4 * skill * master.wise / 100;
  lesson = lesson * (pupil.personality_ == master.personality ? 80 : 150) / 100;
  lesson = lesson * (pupil.attribute_ == species.attribute_ ? 150 : 80) / 100;
  return lesson * AppData::GetRand(80, 120) / 100;
}

/// Even one who has outgrown its master may still learn a little.
int RollExperience(const Enemy& pupil, const Master& master) {
  const int lesson = RollLesson(pupil, master);
  return pupil.Lv_ <= master.lv && lesson > 0 ? lesson : AppData::GetRandInt(2);
}

/// Answers the next step.
int Learn(Human& pupil, int experience) {
  if (!pupil.enemyModel_->DojoLvup(experience)) return dojo_step::kEnd;
  pupil.frame_ = 0;
  pupil.overwriteSeb_ = kCheer;
  return dojo_step::kCheer;
}

/// True when it has cheered long enough and stands on the ground.
bool Cheer(Human& pupil, int ticks) {
  if (!poses::PlayNextFrame(pupil, kCheer) || ticks < kLeastCheerTime) return false;
  pupil.overwriteSeb_ = -1;
  return true;
}

}  // namespace

Progress Dojo(Human& pupil, Command& command) {
  auto [step, counter, experience] = command.Arguments<3>();
  const MapChip* dojo = work_place::Find(pupil);
  const Master* master = AppData::GetPlayer().GetMaster(pupil.job_.cell.x, pupil.job_.cell.y);
  if (!dojo || !master || !pupil.IsMonster()) {
    pupil.GoHome();
    return Progress::kDone;
  }
  switch (step) {
    case dojo_step::kEnter:
      if (pupil.Move(dojo->GetCenter())) ++step;
      break;
    case dojo_step::kTrain:
      if (!CountUpTo(counter, TrainingTime(*master))) break;
      experience = RollExperience(*pupil.enemyModel_, *master);
      pupil.moveHP_ = 0;
      pupil.dir_ = Human::DIR_UP;
      ++step;
      break;
    case dojo_step::kLeave:
      if (!pupil.Move(Human::StandingPoint(dojo->GetCell()))) break;
      step = experience > 0 ? dojo_step::kShowGain : dojo_step::kEnd;
      break;
    case dojo_step::kShowGain:
      if (CountUpTo(counter, GainTime())) step = Learn(pupil, experience);
      break;
    case dojo_step::kCheer:
      if (Cheer(pupil, ++counter)) ++step;
      break;
    default:
      return Progress::kDone;
  }
  return Progress::kWait;
}

}  // namespace game::commands
