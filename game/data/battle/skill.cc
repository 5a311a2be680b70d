/*
 * Builds skills from their table lines and answers questions about them with a fixed table of
 * kinds. `type_` is the index into `kKinds`, which tells the side a skill aims at and the words
 * that end a generated explanation. Only the two flags belong to one game and are saved.
 */
#include "game/data/battle/skill.h"

#include "game/data/enemy.h"
#include "game/data/support/table_line.h"
#include "game/state/app_data.h"
#include "game/util/fields.h"

namespace game {
namespace {

// Only its position links an entry of `kKinds` to its `TYPE_` constant, so both lists must change
// together.
struct Kind {
  int target;
  /// The end of the explanation, after whom it hits and what of them.
  std::u16string_view ending;
  // An `Enemy::NAME_` constant, or -1 where the explanation names no parameter.
  int paramName = -1;
};

/// By `Skill::TYPE_`.
constexpr Kind kKinds[] = {
    {Skill::TARGET_OPPONENTS, u"属性攻撃"},
    {Skill::TARGET_OWN_SIDE, u"を回復"},
    {Skill::TARGET_OWN_SIDE, u"を大ケガから復帰"},
    {Skill::TARGET_OWN_SIDE, u"の毒をなおします"},
    {Skill::TARGET_OWN_SIDE, u"の混乱をなおします"},
    {Skill::TARGET_OWN_SIDE, u"の麻痺をなおします"},
    {Skill::TARGET_OWN_SIDE, u"を起こします"},
    {Skill::TARGET_OPPONENTS, u"を毒にします"},
    {Skill::TARGET_OPPONENTS, u"を混乱にします"},
    {Skill::TARGET_OPPONENTS, u"を麻痺にします"},
    {Skill::TARGET_OPPONENTS, u"を眠らせます"},
    {Skill::TARGET_OWN_SIDE, u"をアップ", Enemy::NAME_ATK},
    {Skill::TARGET_OWN_SIDE, u"をアップ", Enemy::NAME_DEF},
    {Skill::TARGET_OWN_SIDE, u"をアップ", Enemy::NAME_SPD},
    {Skill::TARGET_OPPONENTS, u"をダウン", Enemy::NAME_ATK},
    {Skill::TARGET_OPPONENTS, u"をダウン", Enemy::NAME_DEF},
    {Skill::TARGET_OPPONENTS, u"をダウン", Enemy::NAME_SPD},
    {Skill::TARGET_OWN_SIDE, u"の状態異常をすべてなおします"},
    {Skill::TARGET_OWN_SIDE, u"のオーラをアップ"},
};

// A type outside the table counts as aimed at the own side, with no ending, instead of reading
// past the array.
Kind KindOf(int type) {
  return AppData::CheckLength(kKinds, type) ? kKinds[type] : Kind{Skill::TARGET_OWN_SIDE, u""};
}

}  // namespace

Skill Skill::UnPack(std::u16string_view text) {
  Skill skill;
  TableLine line(text);
  line.Int(skill.id_).Text(skill.name_).Int(skill.type_, skill.range_, skill.attribute_);
  line.List(skill.effectNum_)
      .Int(skill.useMP_, skill.effectID_, skill.hitRatio_)
      .Text(skill.explain_);
  return skill;
}

void Skill::NewGame() {
  find_ = false;
  new_ = true;
}

void Skill::ListFields(Fields& fields) {
  fields.Flag(find_, new_);
}

int Skill::GetTargetType() const {
  return KindOf(type_).target;
}

std::u16string Skill::GetExplain() const {
  if (!explain_.empty()) return explain_;
  const Kind kind = KindOf(type_);
  std::u16string text = range_ == RANGE_ALL ? u"全体" : u"1体";
  // An attack on one target gives "1体に", the attribute and "属性攻撃". The attribute is looked up for
  // attacks alone, and `at` raises if it is outside the list.
  if (type_ == TYPE_ATTACK) text.append(u"に").append(Enemy::attributeStrList_.at(attribute_));
  if (kind.paramName != -1) text.append(u"の").append(Enemy::GetParamName(kind.paramName));
  return text.append(kind.ending);
}

SkillEffect Skill::GetEffectCopy() const {
  return AppData::GetInstance().skillEffectList_[effectID_].GetCopy();
}

}  // namespace game
