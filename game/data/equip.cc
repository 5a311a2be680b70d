/*
 * Reads kinds of equipment from table lines and works out what the player's stock and
 * strengthening make of them. The table fields stay fixed during a game, while num_, strengthen_
 * and the marks change and are saved. Bonuses, slots, costs and texts are computed from
 * strengthen_ on each call, so nothing needs refreshing after a step.
 */
#include "game/data/equip.h"

#include <algorithm>
#include <cstdint>

#include "framework/util/text/string_util.h"
#include "game/data/enemy.h"
#include "game/data/support/pictures.h"
#include "game/data/support/table_line.h"
#include "game/numbers/interface_animations.h"
#include "game/state/app_data.h"
#include "game/util/fields.h"
#include "javalib/numbers.h"

namespace game {
namespace {

constexpr std::array kStrengthenCosts{3, 7, 12, 18, 30};

struct ParamWords {
  std::u16string_view placeholder;
  int name;
};
// Indexed by the `PARAM_` values, so the rows must keep their order.
constexpr std::array<ParamWords, Equip::PARAM_END> kParamWords{{
    {u"<HP>", Enemy::NAME_HP},
    {u"<MP>", Enemy::NAME_MP},
    {u"<attack>", Enemy::NAME_ATK},
    {u"<defence>", Enemy::NAME_DEF},
    {u"<speed>", Enemy::NAME_SPD},
    {u"<work>", Enemy::NAME_WORK},
    {u"<wise>", Enemy::NAME_WISE},
}};

// Only equipment rows have a column for the piece: {0, 12, 3} asks for three of number 12, while
// {1, 40} asks for 40 wood.
Equip::Ingredient ReadIngredient(const ScriptRow& row) {
  if (row[0] == Equip::COMP_EQUIP) return {row[0], row[1], row[2]};
  return {row[0], -1, row[1]};
}

}  // namespace

Equip Equip::UnPack(std::u16string_view text) {
  Equip item;
  TableLine line(text);
  line.Int(item.id_).Text(item.name_).Int(item.iconU_, item.iconV_, item.type_);
  line.Int(item.slot_, item.shopRank_).List(item.param_).List(item.attSub_);
  line.Int(item.critical_, item.skill_, item.overwriteAttribute_, item.atkSkl_);
  line.Rows(item.compItem_, ReadIngredient).Int(item.compResult_).List(item.price_);
  line.Text(item.explain_).Int(item.effectArea_);
  return item;
}

void Equip::NewGame() {
  new_ = true;
  find_ = compOk_ = false;
  num_ = strengthen_ = 0;
}

void Equip::ListFields(Fields& fields) {
  fields.Flag(new_, find_).Byte(num_).Flag(compOk_).Byte(strengthen_);
  fields.CheckRange("the stock of a piece of equipment", num_, 0, NUM_MAX);
  // Steps that were paid for stay, though the table may offer fewer by now.
  fields.LowerToLast("the strengthening of a piece of equipment", strengthen_, 0, Enemy::EQUIP_MAX);
}

// A negative count takes pieces away. The sum is made in 64 bits so that a huge count cannot
// overflow before it is clamped to 0 to NUM_MAX. Once set, find_ stays set when the stock runs
// out.
void Equip::Add(int count) {
  num_ = static_cast<int>(std::clamp<int64_t>(int64_t{num_} + count, 0, NUM_MAX));
  if (num_ > 0) find_ = true;
}

// Each step adds a tenth of the bonus, but at least 3: two steps turn 50 into 60 and 12 into 18.
// Bonuses of zero or below never change.
int Equip::GetParam(int param, int strengthening) const {
  const int bonus = param_.at(param);
  if (strengthening < 1 || bonus < 1) return bonus;
  return bonus + strengthening * std::max(bonus / 10, 3);
}

// Each step frees one slot, but the last one stays taken: a piece of 3 slots needs 3, 2, 1 and
// again 1.
int Equip::GetSlotNum() const {
  return std::max(slot_ - strengthen_, 1);
}

// Steps beyond the list cost as much as its last entry. A weapon of 3 slots with one step done
// costs 4 * 2 + 2 * 7 = 22, and 10 * 1 + 2 * 22 = 54 if it hits all.
int Equip::GetStrengthenCost() const {
  int cost = AppData::CheckLength(kStrengthenCosts, strengthen_) ? kStrengthenCosts[strengthen_]
                                                                 : kStrengthenCosts.back();
  if (!IsWeapon()) return cost;
  if (slot_ > 1) cost = 4 * (slot_ - 1) + 2 * cost;
  return effectArea_ == ATTACK_AREA_ALL ? 10 * strengthen_ + 2 * cost : cost;
}

// Compares the bonuses of the table, without strengthening. A zero gives way to any other value,
// even a negative one; of equal values the first wins, and with nothing but zeros the name is that
// of PARAM_HP.
std::u16string_view Equip::GetStrengthenStr() const {
  int best = PARAM_HP;
  for (int param = 0; param < PARAM_END; ++param) {
    if (param_[param] != 0 && (param_[best] == 0 || param_[param] > param_[best])) best = param;
  }
  return Enemy::GetParamName(kParamWords[best].name);
}

std::u16string Equip::GetExplain() const {
  std::u16string text = explain_;
  for (int param = 0; param < PARAM_END; ++param) {
    text = StringUtil::Replace(text, kParamWords[param].placeholder,
                               JInteger::ToString(GetParam(param)));
  }
  return text;
}

// A twentieth of the price in the same currency, rounded down but at least 1: 500 sells for 25,
// and 19 for 1. IsBuy also makes sure that price_ is there to be read.
Equip::Price Equip::GetSalePrice() const {
  if (!IsBuy()) return {PRICE_MONEY, 1};
  return {price_->currency, std::max(price_->amount / 20, 1)};
}

void Equip::DrawIcon(Graphics& g, int x, int y) const {
  IconSheet(*AppData::GetInstance().resCom_, anim::com::EQUIPMENT_ICONS)
      .Draw(g, iconU_, iconV_, x, y);
}

}  // namespace game
