/*
 * Keeps the table data of an item and the player's stock of it, and answers what it costs, whom it
 * is used on in battle and how it looks. The stock changes through `Add`, which holds it between 0
 * and `MAX_NUM`, the same range that `ListFields` checks.
 */
#include "game/data/consumables.h"

#include <algorithm>
#include <cstdint>

#include "game/data/support/pictures.h"
#include "game/data/support/table_line.h"
#include "game/numbers/interface_animations.h"
#include "game/state/app_data.h"
#include "game/state/my_config.h"
#include "game/util/fields.h"

namespace game {
namespace {

IconSheet ItemIcons() {
  return {*AppData::GetInstance().resCom_, anim::com::ITEM_ICONS};
}

}  // namespace

Consumables Consumables::UnPack(std::u16string_view text) {
  Consumables item;
  TableLine line(text);
  line.Int(item.id_).Text(item.name_).Byte(item.limit_).Int(item.iconU_, item.iconV_);
  line.Int(item.firstGet_, item.shopRank_, item.battleEffectID_).Byte(item.type_);
  line.List(item.effectNum_).Byte(item.captureType_).Rows(item.paramScript_);
  line.List(item.cost_).Int(item.price_).Text(item.explain_);
  return item;
}

// `find_` and `num_` are reset before `Add`, which marks the item as found if the table grants
// some at the start.
void Consumables::NewGame() {
  find_ = false;
  new_ = true;
  num_ = 0;
  Add(firstGet_);
}

void Consumables::ListFields(Fields& fields) {
  fields.Flag(find_, new_).Byte(num_).CheckRange("the stock of an item", num_, 0, MAX_NUM);
}

void Consumables::Add(int count) {
  num_ = static_cast<int>(std::clamp<int64_t>(int64_t{num_} + count, 0, MAX_NUM));
  if (num_ > 0) find_ = true;
}

int Consumables::IsCreate() const {
  // The recipe is tested first, so an item without a positive cost answers `CREATE_NO_RECIPE` even
  // when the stock is full.
  if (std::ranges::none_of(cost_, [](int amount) { return amount > 0; })) return CREATE_NO_RECIPE;
  return num_ >= MAX_NUM ? CREATE_NO_ROOM : CREATE_OK;
}

int Consumables::GetSalePrice() const {
  // A fifth, rounded down but at least 1: a price of 37 gives 7, a price of 4 gives 1.
  return std::max(price_ / 5, 1);
}

int Consumables::BattleUseTarget() const {
  if (type_ == TYPE_CAPTURE) return BATTLE_USE_TARGET_ENEMY;
  // `TYPE_CAPTURE` lies inside this range, so it has to be handled before.
  const bool heals = type_ >= TYPE_HP_HEAL && type_ <= TYPE_MP_ALL_HEAL;
  return heals ? BATTLE_USE_TARGET_PLAYER : BATTLE_USE_TARGET_NONE;
}

std::optional<SkillEffect> Consumables::GetBattleEffect() const {
  if (battleEffectID_ == -1) return std::nullopt;
  return AppData::GetInstance().skillEffectList_[battleEffectID_].GetCopy();
}

void Consumables::DrawIcon(Graphics& g, int x, int y) const {
  ItemIcons().Draw(g, iconU_, iconV_, x, y);
}

void Consumables::DrawIconCenter(Graphics& g, int x, int y, int ratio) const {
  const IconSheet icons = ItemIcons();
  const int w = icons.cell.W(), h = icons.cell.H();
  const int shown = ratio * w / 100;
  // Both ways centre the visible part on `x`, so its left edge moves as `ratio` falls. The scaled
  // one draws at double size and thus steps back by the whole `shown` and `h` instead of half.
  if (MyConfig::sebScaleDraw_) {
    g.DrawScaledImage(icons.image, x - shown, y - h, 2 * shown, 2 * h, iconU_ * w, iconV_ * h,
                      shown, h);
  } else {
    g.DrawImage(icons.image, x - shown / 2, y - h / 2, iconU_ * w, iconV_ * h, shown, h);
  }
}

}  // namespace game
