/*
 * Plays the casting of a skill and the start of an aura. Cast pays the MP and darkens the stage,
 * lets the caster gather, has Launch send out the animations, and waits until they are gone.
 * Launch chooses the targets, and LaunchAt aims one animation at one of them. The step and the
 * counter stand in the command, while the animations are shared through the battlefield.
 */
#include <algorithm>

#include "game/data/battle/skill.h"
#include "game/fighters/actions/action_interpreter.h"
#include "game/numbers/rows.h"
#include "game/state/app_data.h"

namespace game {

Progress ActionInterpreter::Cast(Command& command) {
  enum { kBegin, kGather, kWatch };
  constexpr int kLeastFrames = 10;
  auto [step, counter, position, target] = command.Arguments<4>();
  // Leftover animations would otherwise keep the last step waiting.
  if (step == kBegin) field_.skillEffect_.clear();
  const Skill* skill = self_.FindSkill(position);
  // At the first step this ends the command before any MP is spent.
  if (!skill) return Progress::kDone;
  switch (step) {
    case kBegin:
      self_.SetOverwriteMotion(row::motions::CAST);
      self_.AddNowParam(Fighter::PARAM_MP, -skill->useMP_);
      Tell(u"<0>は<1>を使った", skill->name_);
      field_.stageFade_.SetStageFade(StageFade::STAGE_FADE_OUT);
      AppData::GetInstance().PlaySe(RESSND_SE_MAGIC);
      step = kGather;
      return Progress::kWait;
    case kGather:
      counter = std::min(counter + 1, kLeastFrames);
      // Both must be over: the ten frames and the casting motion, whichever takes longer.
      if (counter < kLeastFrames || self_.IsInMotion()) return Progress::kWait;
      Launch(*skill, target);
      step = kWatch;
      return Progress::kWait;
    default:
      if (!field_.skillEffect_.empty()) return Progress::kWait;
      self_.script_.AddCommandWait(Fighter::ACTION_WAIT);
      self_.script_.AddCommandFadeIn();
      return LeaveTimeToRead();
  }
}

void ActionInterpreter::Launch(const Skill& skill, int chosen) {
  constexpr int kStagger = 10;
  const Force& side = field_.Side(self_.SideAimedAt(skill));
  const bool revives = skill.type_ == Skill::TYPE_REVIVE;
  if (skill.range_ == Skill::RANGE_ALL) {
    for (int index = 0; index < std::ssize(side); ++index) {
      // Reviving reaches the fallen as well. The delay follows the position, so the fighter at
      // index 2 starts 20 frames in, even if those before it are passed over.
      if (revives || IsStanding(side, index)) LaunchAt(skill, index, kStagger * index);
    }
  } else if (revives) {
    // A choice outside the side falls back to its first fighter.
    LaunchAt(skill, AppData::CheckLength(side, chosen) ? chosen : 0, 0);
  } else if (AnyStanding(side)) {
    // With nobody standing nothing is launched, and Cast finds no animation of its own to wait
    // for.
    LaunchAt(skill, StandingOrFirst(side, chosen), 0);
  }
}

void ActionInterpreter::LaunchAt(const Skill& skill, int index, int delay) {
  SkillEffect animation = field_.Aim(skill.GetEffectCopy(), self_.SideAimedAt(skill), index);
  if (skill.range_ == Skill::RANGE_ALL) animation.InsertCommandWait(delay);
  animation.SetUserInfo(self_.type_, IndexIn(field_.Side(self_.type_), self_), skill.id_, self_.x_,
                        self_.y_, self_.z_ - 1);
  field_.skillEffect_.push_back(std::move(animation));
}

Progress ActionInterpreter::StartAura(Command& /*command*/) {
  constexpr int kFramesToRead = 20;
  // When this is false the command ends without text or delay.
  if (self_.StartAuraTime()) {
    self_.AddStartAuraTelop(field_);
    self_.script_.AddCommandWait(kFramesToRead);
    self_.script_.AddCommandDeleteTelop();
  }
  return Progress::kDone;
}

}  // namespace game
