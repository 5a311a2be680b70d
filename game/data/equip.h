#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/data/base_data.h"

namespace game {

/// A kind of weapon or accessory for monsters, with the player's stock of it. Strengthening belongs
/// to the kind: it raises the bonuses and frees slots for every piece.
class Equip : public BaseData {
 public:
  enum : int { TYPE_WEPON, TYPE_ACCESSORIES };
  enum : int {
    PARAM_HP,
    PARAM_MP,
    PARAM_ATK,
    PARAM_DEF,
    PARAM_SPD,
    PARAM_WORK,
    PARAM_WISE,
    PARAM_END
  };
  /// `COMP_GOLD` is paid in wood.
  enum : int { COMP_EQUIP, COMP_GOLD };
  /// `PRICE_GOLD` is paid in medals.
  enum : int { PRICE_MONEY, PRICE_GOLD };
  enum : int { ATTACK_AREA_SINGLE, ATTACK_AREA_ALL };
  static constexpr int NUM_MAX = 99;

  struct Resistance {
    int attribute = 0;
    int percent = 0;
  };
  struct Ingredient {
    int kind = COMP_EQUIP;
    /// -1 for wood.
    int equip = -1;
    int count = 0;
  };
  struct Price {
    int currency = PRICE_MONEY;
    int amount = 0;
    bool operator==(const Price&) const = default;
  };

  [[nodiscard]] static Equip UnPack(std::u16string_view text);
  void NewGame() override;
  void ListFields(Fields& fields) override;

  void Add(int count);
  int GetNum() const { return num_; }
  bool IsWeapon() const { return type_ == TYPE_WEPON; }

  int GetParam(int param, int strengthening) const;
  int GetParam(int param) const { return GetParam(param, strengthen_); }
  int GetSlotNum() const;
  int GetSlotOriginalNum() const { return slot_; }
  /// How often it can still be strengthened.
  int GetStrengthenNum(int strengthening) const { return slot_ - strengthening; }
  int GetStrengthenNum() const { return GetStrengthenNum(strengthen_); }
  bool IsStrengthen() const { return GetStrengthenNum() > 0; }
  /// In medals.
  int GetStrengthenCost() const;
  /// The name of the value that it raises most.
  std::u16string_view GetStrengthenStr() const;
  std::u16string GetExplain() const;

  bool CheckComp() const { return !compItem_.empty() && compResult_ != -1; }
  bool IsBuy() const { return shopRank_ >= 0 && price_; }
  Price GetSalePrice() const;

  void DrawIcon(Graphics& g, int x, int y) const;

  // From the table.
  std::u16string name_;
  int iconU_ = 0;
  int iconV_ = 0;
  int type_ = TYPE_WEPON;
  int slot_ = 1;
  int shopRank_ = -1;
  std::array<int, PARAM_END> param_{};
  std::optional<Resistance> attSub_;
  int critical_ = 0;
  int skill_ = -1;
  int overwriteAttribute_ = -1;
  /// The skill effect of its hits.
  int atkSkl_ = -1;
  std::vector<Ingredient> compItem_;
  int compResult_ = -1;
  std::optional<Price> price_;
  std::u16string explain_;
  int effectArea_ = ATTACK_AREA_SINGLE;

  // Of one game.
  bool new_ = true;
  bool find_ = false;
  /// Without those that are worn.
  int num_ = 0;
  /// Has been made into something else once.
  bool compOk_ = false;
  int strengthen_ = 0;
  /// Looked at in the open menu, which takes the new mark away when it closes.
  bool newDelete_ = false;
};

}  // namespace game
