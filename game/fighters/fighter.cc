/*
 * Makes fighters out of monsters and keeps their values, aura and animation during a battle. A
 * companion takes HP, MP and aura from its monster at the start, and `ReflectionParam` hands them
 * back. In each frame `Updata` first advances the picture and then lets an interpreter work on the
 * script, so the commands see the new frame.
 */
#include "game/fighters/fighter.h"

#include <algorithm>
#include <utility>

#include "framework/resources/seb/seb.h"
#include "game/data/battle/motion.h"
#include "game/data/battle/skill.h"
#include "game/data/enemy.h"
#include "game/data/equip.h"
#include "game/fighters/actions/action_interpreter.h"
#include "game/fighters/battlefield.h"
#include "game/state/app_data.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

/// In place of a picture's number, on the first layer.
constexpr int kActionMark = -99;

}  // namespace

// The other initialisers read `model_`, because `companion` has been moved from by then. That
// relies on `model_` being declared before the members that are set from it.
Fighter::Fighter(std::shared_ptr<Enemy> companion)
    : model_(std::move(companion)),
      actionAI_(model_->battleAI_),
      oldForceID_(model_->forceID_),
      auraValue_(model_->battleAura_),
      dead_(model_->IsDead()) {
  TakeParams();
  // `TakeParams` has just set the current values to their maximum, so the HP and MP left from the
  // last battle must be put in after it.
  paramNow_[PARAM_HP] = model_->battleHP_;
  paramNow_[PARAM_MP] = model_->battleMP_;
}

// The monster gets the full HP and MP too. A foe that may not flee draws its behaviour again until
// it is something other than `ACTION_ESCAPE`.
Fighter::Fighter(std::shared_ptr<Enemy> monster, char16_t letter, bool mayFlee)
    : type_(TYPE_ENEMY),
      model_(std::move(monster)),
      nameNum_(letter),
      actionAI_(model_->Species().AIType_),
      auraValue_(model_->Species().auraDef_.Roll()) {
  TakeParams();
  NameWithLetter();
  model_->battleHP_ = paramNow_[PARAM_HP];
  model_->battleMP_ = paramNow_[PARAM_MP];
  while (!mayFlee && actionAI_ == ACTION_ESCAPE) actionAI_ = AppData::GetRandInt(ACTION_AI_END);
}

void Fighter::TakeParams() {
  // The place in this list is the index in `paramMax_`, so the order must follow `PARAM_HP` to
  // `PARAM_KNOW`.
  constexpr std::array<int, PARAM_END> kSources{Enemy::PARAM_HP_MAX,  Enemy::PARAM_MP_MAX,
                                                Enemy::PARAM_ATK_MAX, Enemy::PARAM_DEF_MAX,
                                                Enemy::PARAM_SPD_MAX, Enemy::PARAM_WISE};
  std::ranges::transform(kSources, paramMax_.begin(),
                         [&](int source) { return model_->GetParam(source); });
  paramNow_ = paramMax_;
}

const Skill* Fighter::FindSkill(int position) const {
  if (!AppData::CheckLength(model_->skill_, position)) return nullptr;
  return &AppData::GetInstance().skillList_[model_->skill_[position].skill];
}

// Sides are seen from the user: a foe's skill for its own side gives `TYPE_ENEMY`. A target type
// other than `TARGET_OWN_SIDE` counts as aimed at the opponents.
int Fighter::SideAimedAt(const Skill& skill) const {
  return skill.GetTargetType() == Skill::TARGET_OWN_SIDE ? type_ : OpposingSide();
}

bool Fighter::IsAllAttack() const {
  return std::ranges::any_of(model_->equip_, [](int worn) {
    const Equip* gear = AppData::GetInstance().equipList_.Find(worn);
    return gear && gear->IsWeapon() && gear->effectArea_ == Equip::ATTACK_AREA_ALL;
  });
}

bool Fighter::HasChangedSlot() const {
  return oldForceID_ != model_->forceID_;
}

// HP that reaches 0 does not set `dead_`; that flag is kept separately.
void Fighter::SetNowParam(int type, int value) {
  paramNow_.at(type) = AppData::Clamp(value, 0, GetMaxParam(type));
}

int Fighter::GetParamRatio(int type) const {
  return AppData::GetRatio(GetNowParam(type), GetMaxParam(type));
}

void Fighter::ReflectionParam() const {
  model_->battleHP_ = std::max(GetNowParam(PARAM_HP), 0);
  model_->battleMP_ = GetNowParam(PARAM_MP);
  model_->battleAura_ = auraValue_;
}

bool Fighter::BodyStateCheck(std::initializer_list<int> states) const {
  return std::ranges::any_of(states, [&](int state) { return BodyStateCheck(state); });
}

int Fighter::CountAilments() const {
  return std::ranges::count_if(bodyStateErrTime_, [](int turns) { return turns > 0; });
}

bool Fighter::ActCheck() const {
  return !dead_ && !BodyStateCheck({BODY_STATE_SLEEP, BODY_STATE_PARALYSIS, BODY_STATE_CONFU});
}

// While the aura burns, nothing is gained. A personality ratio of 0 means no influence; with 150,
// a gain of 10 becomes 15 and one of 5 becomes 7.
void Fighter::AddAuraValue(AuraSource source) {
  if (IsAuraTime()) return;
  int gain = source == ADD_AURA_TYPE_DAMAGE ? 10 : 5;
  if (const int temper = model_->GetPersonalityRatio(Enemy::PERSONALITY_ADD_AURA)) {
    gain = gain * temper / 100;
  }
  auraValue_ = std::min(auraValue_ + gain, AURA_VALUE_MAX);
}

bool Fighter::StartAuraTime() {
  if (!IsAuraMax()) return false;
  auraValue_ = 0;
  auraTime_ = AURA_TIME;
  return true;
}

void Fighter::AddStartAuraTelop(Battlefield& field) const {
  field.telop_.Announce(u"<0>はオーラを発動した!", GetName());
}

void Fighter::SubAuraTime() {
  // Goes from 3 to 2, but stays at 0 once it is there.
  auraTime_ = std::max(auraTime_, 1) - 1;
}

void Fighter::Updata(Battlefield& field, bool endWaitSkip) {
  Frame();
  // With one side gone, the commands still waiting are dropped rather than played.
  if (field.HasEmptySide()) return script_.Clear();
  ActionInterpreter(*this, field, endWaitSkip).Run();
}

// The length is that of the motion now shown. On the wrap to 0 an overwriting motion ends and the
// usual one goes on from its first frame. The lower bound of 1 avoids a division by zero.
void Fighter::Frame() {
  frame_ = (frame_ + 1) % std::max(GetSeb().GetMaxFrame(), 1);
  if (frame_ == 0) overwriteMotion_ = kNone;
}

// The count starts at 0 so that the motion is shown whole; `Frame` would otherwise end it early.
void Fighter::SetOverwriteMotion(int motion) {
  overwriteMotion_ = motion;
  frame_ = 0;
}

int Fighter::AnimationOf(int motion) const {
  return AppData::GetInstance().motionList_[motion].seb_.at(type_);
}

Seb& Fighter::GetSeb() const {
  return game::GetSeb(*AppData::GetInstance().resEnemy_, AnimationOf(GetMotion()));
}

Sprite Fighter::GetSprite(int layer) const {
  return GetSeb().GetSprite(frame_, layer);
}

bool Fighter::IsAtActionFrame() const {
  const Sprite first = GetSprite(0);
  return first && first.TexId() == kActionMark;
}

// The step is made once for each call on a marked frame: with a `dx` of 2, four marked frames
// carry it 8 in all.
void Fighter::Stride(float dx, float dy, float dz) {
  if (!IsAtActionFrame()) return;
  x_ += dx;
  y_ += dy;
  z_ += dz;
}

int Fighter::GetHeight() const {
  return model_->GetSizeHeight(IsCompanion());
}

}  // namespace game
