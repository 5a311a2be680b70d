#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/data/base_data.h"
#include "game/data/battle/skill_effect.h"
#include "game/data/row_parts.h"

namespace game {

/// A kind of item that is used up, and how many of it the player holds.
class Consumables : public BaseData {
 public:
  enum : int { USE_LIMIT_NONE, USE_LIMIT_BATTLE, USE_LIMIT_MAIN };
  enum : int {
    TYPE_HP_HEAL,
    TYPE_MP_HEAL,
    TYPE_REVIVE,
    TYPE_ANTIDOTE,
    TYPE_ANTICONFU,
    TYPE_ANTIPARA,
    TYPE_CAPTURE,
    TYPE_HP_ALL_HEAL,
    TYPE_MP_ALL_HEAL,
    TYPE_PARAM_UP_HP,
    TYPE_PARAM_UP_MP,
    TYPE_PARAM_UP_ATK,
    TYPE_PARAM_UP_DEF,
    TYPE_PARAM_UP_SPD,
    TYPE_PARAM_UP_WISE,
    TYPE_LV_UP,
    TYPE_SLOT_UP,
  };
  enum : int { BATTLE_USE_TARGET_NONE = -1, BATTLE_USE_TARGET_PLAYER, BATTLE_USE_TARGET_ENEMY };
  /// The answers of `IsCreate`.
  enum : int { CREATE_OK, CREATE_NO_RECIPE, CREATE_NO_ROOM };
  static constexpr int MAX_NUM = 99;

  [[nodiscard]] static Consumables UnPack(std::u16string_view text);
  void NewGame() override;
  void ListFields(Fields& fields) override;

  void Add(int count);
  int GetNum() const { return num_; }

  int IsCreate() const;
  std::vector<Points> GetCreatePoint() const { return Points::Positive(cost_); }
  bool IsNotForSale() const { return price_ < 1; }
  bool IsBuy() const { return shopRank_ >= 0 && price_ > 0; }
  int GetSalePrice() const;

  /// Rolls the strength of one use.
  int GetEffectNum() const { return effectNum_.Roll(); }
  int BattleUseTarget() const;
  std::optional<SkillEffect> GetBattleEffect() const;

  void DrawIcon(Graphics& g, int x, int y) const;
  /// Only the left `ratio` percent, as of something that is being eaten.
  void DrawIconCenter(Graphics& g, int x, int y, int ratio) const;

  // From the table.
  std::u16string name_;
  int limit_ = USE_LIMIT_NONE;
  int iconU_ = 0;
  int iconV_ = 0;
  int firstGet_ = 0;
  int shopRank_ = -1;
  int battleEffectID_ = -1;
  int type_ = TYPE_HP_HEAL;
  Range effectNum_;
  /// The attribute on which a bait works best.
  int captureType_ = 0;
  Script paramScript_;
  /// By kind of points.
  std::vector<int> cost_;
  int price_ = 0;
  std::u16string explain_;

  // Of one game.
  bool find_ = false;
  bool new_ = true;
  int num_ = 0;
  /// Looked at in the open menu, which takes the new mark away when it closes.
  bool newDelete_ = false;
};

}  // namespace game
