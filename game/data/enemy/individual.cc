#include <algorithm>

#include "game/data/enemy.h"
#include "game/data/equip.h"
#include "game/numbers/limits.h"
#include "game/state/app_data.h"
#include "game/util/fields.h"

namespace game {
namespace {

constexpr int kWisdomMax = 99;
/// Far above what play reaches, and low enough for every sum and percentage to fit an int.
constexpr int kSavedValueMax = limits::VALUE;

struct Trait {
  int personality;
  int target;
  int ratio;
};
constexpr Trait kTraits[] = {
    {Enemy::PERSONALITY_TYPE_SPEEDY, Enemy::PERSONALITY_ADD_SPD, 110},
    {Enemy::PERSONALITY_TYPE_WORK, Enemy::PERSONALITY_ADD_WORK, 130},
    {Enemy::PERSONALITY_TYPE_DEFENCE, Enemy::PERSONALITY_ADD_DEF, 110},
    {Enemy::PERSONALITY_TYPE_WISE, Enemy::PERSONALITY_ADD_WISE, 10},
    {Enemy::PERSONALITY_TYPE_ATTACK, Enemy::PERSONALITY_ADD_ATK, 110},
    {Enemy::PERSONALITY_TYPE_ATTACK, Enemy::PERSONALITY_ADD_AURA, 150},
    {Enemy::PERSONALITY_TYPE_EXP, Enemy::PERSONALITY_ADD_EXP, 120},
};

struct ParamName {
  std::u16string_view full, brief, letter;
};
/// By `NAME_`.
constexpr ParamName kParamNames[] = {
    {u"HP", u"HP", u"HP"},       {u"MP", u"MP", u"MP"},       {u"攻撃力", u"攻撃", u"攻"},
    {u"防御力", u"防御", u"防"}, {u"素早さ", u"早さ", u"早"}, {u"賢さ", u"賢さ", u"賢"},
    {u"労働力", u"労働", u"労"}, {u"LV", u"LV", u"LV"},
};

ParamName NameOf(int name) {
  return AppData::CheckLength(kParamNames, name) ? kParamNames[name] : ParamName{};
}

void CheckValues(Fields& fields, std::span<const int> values) {
  for (const int value : values)
    fields.CheckRange("a value of a monster", value, -kSavedValueMax, kSavedValueMax);
}

}  // namespace

Enemy& Enemy::Species() const {
  return AppData::GetInstance().enemyList_[id_];
}

void Enemy::BoxSave(OutputStream& os) {
  Fields fields(os);
  ListBoxFields(fields);
}

void Enemy::BoxLoad(InputStream& stream) {
  Fields fields(stream);
  ListBoxFields(fields);
}

void Enemy::ListBoxFields(Fields& fields) {
  fields.Int(id_).Text(name_).Int(imgID_, size_, attribute_, defWise_).IntArray(defParam_);
  fields.Int(battleHP_, battleMP_, battleAura_, boxID_).Flag(work_).Byte(forceID_);
  fields.Int(Lv_, exp_, racialLv_, equipMax_);
  fields.List(equip_, [&](int& item) { fields.Int(item); });
  fields.IntArray(addParam_).Int(personality_);
  fields.List(skill_, [&](KnownSkill& known) { fields.IntArrayOf(known.skill, known.equip); });
  fields.Int(captureIsland_, captureArea_).IntArray(originParam);
  fields.Int(addWise_, battleGetExp_).Byte(battleAI_);
  if (fields.Saving()) return;
  CheckBoxFields(fields);
  skillType_ = Species().skillType_;
  AIType_ = Species().AIType_;
}

void Enemy::CheckBoxFields(Fields& fields) const {
  const Tables& tables = AppData::GetInstance();
  fields.Check("the species of a monster", tables.enemyList_.Has(id_));
  fields.CheckRange("the size of a monster", size_, SIZE_S, SIZE_L);
  fields.CheckIndex("the attribute of a monster", attribute_, ATTRIBUTE_END);
  fields.CheckRange("the level of a monster", Lv_, 0, LV_MAX);
  fields.CheckRange("the experience of a monster", exp_, 0, GetLvExp(LV_MAX));
  fields.CheckIndex("the racial level of a monster", racialLv_, RACIAL_MAX_LV);
  fields.CheckIndex("the personality of a monster", personality_, personalityStr.size());
  fields.CheckRange("the equipment slots of a monster", equipMax_, 1, EQUIP_MAX);
  fields.CheckRange("the number of things a monster wears", std::ssize(equip_), 0, EQUIP_MAX);
  fields.Check("the party slot of a monster", forceID_ >= -1);
  fields.CheckIndexOrNone("the island where a monster was caught", captureIsland_,
                          tables.islandList_.size());
  fields.CheckIndexOrNone("the area where a monster was caught", captureArea_,
                          tables.areaList_.size());
  for (const int item : equip_) fields.Check("what a monster wears", tables.equipList_.Has(item));
  for (const KnownSkill& known : skill_)
    fields.Check("a skill of a monster", tables.skillList_.Has(known.skill));
  for (const Params* values : {&defParam_, &addParam_, &originParam}) CheckValues(fields, *values);
  CheckValues(fields,
              std::array{defWise_, addWise_, battleHP_, battleMP_, battleAura_, battleGetExp_});
}

int Enemy::GetParam(int type, bool withEquipment) const {
  const int own =
      type == PARAM_WISE
          ? std::min(defWise_ + addWise_ + GetPersonalityRatio(PERSONALITY_ADD_WISE), kWisdomMax)
          : defParam_.at(type) + addParam_.at(type);
  // Clumsy gear takes away no more than there is.
  return withEquipment ? std::max(own + GetEquipmentBonus(type), 0) : own;
}

int Enemy::GetAddParam(int type) const {
  return type == PARAM_WISE ? addWise_ : addParam_.at(type);
}

void Enemy::SetAddParam(int type, int value) {
  (type == PARAM_WISE ? addWise_ : addParam_.at(type)) = std::max(value, 0);
}

int Enemy::GetPersonalityRatio(int target) const {
  for (const Trait& trait : kTraits) {
    if (trait.personality == personality_ && trait.target == target) return trait.ratio;
  }
  return 0;
}

std::u16string_view Enemy::GetPersonalityStr() const {
  return personalityStr.at(personality_);
}

bool Enemy::IsLifeMax() const {
  return battleHP_ >= GetParam(PARAM_HP_MAX) && battleMP_ >= GetParam(PARAM_MP_MAX);
}

std::u16string_view Enemy::GetParamName(int name, bool shortForm) {
  return shortForm ? NameOf(name).brief : NameOf(name).full;
}

std::u16string_view Enemy::GetParamVeryShortName(int name) {
  return NameOf(name).letter;
}

int Enemy::CheckAttribute(int attackAttribute) const {
  // By a monster's attribute, the one that beats it.
  constexpr std::array<int, ATTRIBUTE_END> weakness{ATTRIBUTE_NONE,    ATTRIBUTE_WATER,
                                                    ATTRIBUTE_THUNDER, ATTRIBUTE_FLAME,
                                                    ATTRIBUTE_WIND,    ATTRIBUTE_STONE};
  if (attackAttribute == ATTRIBUTE_NONE)
    return attribute_ == ATTRIBUTE_NONE ? MATCH_NONE : MATCH_PLAIN_ATTACK;
  if (attribute_ == ATTRIBUTE_NONE) return MATCH_PLAIN_TARGET;
  if (attribute_ == attackAttribute) return MATCH_BAD;
  return weakness.at(attribute_) == attackAttribute ? MATCH_GOOD : MATCH_NONE;
}

}  // namespace game
