#pragma once

#include <string>
#include <string_view>

#include "game/data/base_data.h"
#include "game/data/battle/skill_effect.h"
#include "game/data/row_parts.h"

namespace game {

/// A skill of the battle, and whether the player has come across it.
class Skill : public BaseData {
 public:
  enum : int {
    TYPE_ATTACK,
    TYPE_HEAL,
    TYPE_REVIVE,
    TYPE_ANTIDOTE,
    TYPE_ANTICONFU,
    TYPE_ANTIPARA,
    TYPE_ANTISLEEP,
    TYPE_POISON,
    TYPE_CONFU,
    TYPE_PARALYSIS,
    TYPE_SLEEP,
    TYPE_ATK_UP,
    TYPE_DEF_UP,
    TYPE_SPD_UP,
    TYPE_ATK_DOWN,
    TYPE_DEF_DOWN,
    TYPE_SPD_DOWN,
    TYPE_ALL_STATE_HEAL,
    TYPE_AURA_UP,
  };
  enum : int { RANGE_SINGLE, RANGE_ALL };
  enum : int { TARGET_OPPONENTS, TARGET_OWN_SIDE };

  [[nodiscard]] static Skill UnPack(std::u16string_view text);
  void NewGame() override;
  void ListFields(Fields& fields) override;

  int GetTargetType() const;
  /// Made from its kind where the table has none.
  std::u16string GetExplain() const;
  /// Rolls the strength of one use.
  int GetEffectNum() const { return effectNum_.Roll(); }
  SkillEffect GetEffectCopy() const;

  // From the table.
  std::u16string name_;
  int type_ = TYPE_ATTACK;
  int range_ = RANGE_SINGLE;
  /// One of `Enemy::ATTRIBUTE_…`.
  int attribute_ = 0;
  Range effectNum_;
  int useMP_ = 0;
  int effectID_ = 0;
  int hitRatio_ = 0;
  std::u16string explain_;

  // Of one game.
  bool find_ = false;
  bool new_ = true;
};

}  // namespace game
