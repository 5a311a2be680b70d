/*
 * Picks animation numbers and counts their frames by the kind of human: monsters have one archive
 * and numbering, everybody else the other. A number chosen here is then played tick by tick
 * through the human's own frame_.
 */
#include "game/island/human/poses.h"

#include <algorithm>

#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "game/island/human/human.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"

namespace game::poses {
namespace {

const ResourceManager& ArchiveOf(const Human& human) {
  const AppData& app = AppData::GetInstance();
  return *(human.IsMonster() ? app.resEnemy_ : app.resBody_);
}

}  // namespace

int For(const Human& human, Pose pose) {
  return human.IsMonster() ? pose.monster : pose.person;
}

int Walk(const Human& human) {
  // The facings follow the UP entry in the order of dir_, so the direction serves as an offset.
  if (human.IsMonster()) return anim::enemy::WALK_UP + human.dir_;
  return (human.CheckOnWater() ? anim::body::WADE_UP : anim::body::WALK_UP) + human.dir_;
}

int Look(const Human& human) {
  if (human.IsMonster()) return anim::enemy::LOOK_UP + human.dir_;
  return (human.CheckOnWater() ? anim::body::WADE_LOOK_UP : anim::body::LOOK_UP) + human.dir_;
}

bool Exists(const Human& human, int seb) {
  return AppData::CheckLength(ArchiveOf(human).seb, seb);
}

int CountFrames(const Human& human, int seb) {
  const auto& animation = ArchiveOf(human).seb.at(seb);
  // An empty slot or a length of 0 counts as one frame, so PlayNextFrame can divide by the result.
  return animation ? std::max(animation->GetMaxFrame(), 1) : 1;
}

bool PlayNextFrame(Human& human, int seb) {
  human.overwriteSeb_ = seb;
  // With 4 frames this runs 1, 2, 3, 0, and the 0 reports the round.
  human.frame_ = (human.frame_ + 1) % CountFrames(human, seb);
  return human.frame_ == 0;
}

}  // namespace game::poses
