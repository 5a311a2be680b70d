#include "game/island/player/item_use.h"

#include <algorithm>

#include "framework/lang/language.h"
#include "framework/util/math/graph.h"
#include "game/data/consumables.h"
#include "game/data/enemy.h"
#include "javalib/jstring.h"

namespace game {
namespace {

struct Training {
  int name, max, limit;
};
/// By type of item, from `TYPE_PARAM_UP_HP` on.
constexpr std::array<Training, 5> kTrainings{{
    {Enemy::NAME_HP, Enemy::PARAM_HP_MAX, Enemy::PARAM_HP_LIMIT},
    {Enemy::NAME_MP, Enemy::PARAM_MP_MAX, Enemy::PARAM_MP_LIMIT},
    {Enemy::NAME_ATK, Enemy::PARAM_ATK_MAX, Enemy::PARAM_ATK_LIMIT},
    {Enemy::NAME_DEF, Enemy::PARAM_DEF_MAX, Enemy::PARAM_DEF_LIMIT},
    {Enemy::NAME_SPD, Enemy::PARAM_SPD_MAX, Enemy::PARAM_SPD_LIMIT},
}};

std::u16string TellRise(std::u16string_view text, int param, int strength) {
  const std::u16string name(Enemy::GetParamName(param));
  return Language::LT(text, name + u'\t' + JString::ValueOf(strength)).str();
}

}  // namespace

bool ItemUse::HasEffect(const Consumables& item, const Enemy& companion) {
  if (companion.IsDead()) return item.type_ == Consumables::TYPE_REVIVE;
  switch (item.type_) {
    case Consumables::TYPE_HP_HEAL:
      return companion.battleHP_ < companion.GetParam(Enemy::PARAM_HP_MAX);
    case Consumables::TYPE_MP_HEAL:
      return companion.battleMP_ < companion.GetParam(Enemy::PARAM_MP_MAX);
    case Consumables::TYPE_PARAM_UP_WISE:
      return companion.GetParam(Enemy::PARAM_WISE, false) < kMaxWisdom;
    case Consumables::TYPE_LV_UP:
      return !companion.IsLvMax() && !companion.IsLvLimit();
    case Consumables::TYPE_SLOT_UP:
      return companion.equipMax_ < Enemy::EQUIP_MAX;
    default:
      return item.type_ >= Consumables::TYPE_PARAM_UP_HP &&
             item.type_ <= Consumables::TYPE_PARAM_UP_SPD;
  }
}

ItemUse::ItemUse(const Consumables& item, Enemy& companion)
    : type_(item.type_), companion_(companion) {
  const int strength = item.GetEffectNum();
  const int fullHp = companion.GetParam(Enemy::PARAM_HP_MAX);
  const int fullMp = companion.GetParam(Enemy::PARAM_MP_MAX);
  switch (type_) {
    case Consumables::TYPE_REVIVE:
      PlanHealing(companion.battleHP_, std::max(strength * fullHp / 100, 1));
      message_ = Language::LT(u"<0>は復帰した", companion.name_).str();
      break;
    case Consumables::TYPE_HP_HEAL:
      PlanHealing(companion.battleHP_, std::min(companion.battleHP_ + strength, fullHp));
      message_ = Language::LT(u"HPが<0>回復した", strength).str();
      break;
    case Consumables::TYPE_MP_HEAL:
      PlanHealing(companion.battleMP_, std::min(companion.battleMP_ + strength, fullMp));
      message_ = Language::LT(u"MPが<0>回復した", strength).str();
      break;
    case Consumables::TYPE_LV_UP:
      message_ = Language::LT(u"<0>のレベルが上がった", companion.name_).str();
      break;
    case Consumables::TYPE_SLOT_UP:
      message_ = Language::LT(u"<0>の装備ｽﾛｯﾄ数が上がった", companion.name_).str();
      break;
    default:
      PlanTraining(strength);
  }
}

void ItemUse::PlanHealing(int& life, int goal) {
  life_ = &life;
  lifeGoal_ = goal;
}

void ItemUse::PlanTraining(int strength) {
  const auto rise = [&](int param) {
    return Rise{param, companion_.GetAddParam(param) + strength};
  };
  if (type_ == Consumables::TYPE_PARAM_UP_WISE) {
    rises_ = {rise(Enemy::PARAM_WISE)};
    message_ = TellRise(u"<0>が<1>上昇した", Enemy::NAME_WISE, strength);
    return;
  }
  const Training& training =
      kTrainings.at(static_cast<size_t>(type_ - Consumables::TYPE_PARAM_UP_HP));
  rises_ = {rise(training.max), rise(training.limit)};
  message_ = TellRise(u"<0>の最大値が<1>上昇した", training.name, strength);
}

void ItemUse::Advance(int frame) {
  if (life_) *life_ = Graph::Easing(*life_, lifeGoal_, kFrames, frame, 80);
  for (const auto [param, goal] : rises_) {
    companion_.SetAddParam(param,
                           Graph::Easing(companion_.GetAddParam(param), goal, kFrames, frame, 100));
  }
  if (frame < kFrames) return;
  if (type_ == Consumables::TYPE_SLOT_UP) ++companion_.equipMax_;
  if (type_ == Consumables::TYPE_LV_UP) companion_.ItemLvUp();
}

}  // namespace game
