/*
 * Describes a kind of ground or building as read from the table, together with the player's stock
 * of it, its harvest rolls and its drawing. A harvest takes two steps: `GetHarvestReserve` rolls
 * an entry of `harvest_`, and `GetHarvest` later rolls a row of the harvest that this entry names.
 * The harvest and sea lookups go through the lists in `AppData`, so those have to be loaded first.
 * Only `new_`, `find_` and `num_` are listed as fields.
 */
#include "game/data/chip_model.h"

#include <algorithm>
#include <cstdint>
#include <limits>

#include "game/data/harvest.h"
#include "game/data/support/pictures.h"
#include "game/data/support/rolls.h"
#include "game/data/support/table_line.h"
#include "game/island/player.h"
#include "game/numbers/interface_animations.h"
#include "game/state/app_data.h"
#include "game/state/screens.h"
#include "game/util/fields.h"

namespace game {
namespace {

bool IsOneOf(int type, std::initializer_list<int> types) {
  return std::ranges::count(types, type) > 0;
}

// Without a player no route counts as closed. Paved roads wait for their own flag; rails and
// stations share the other one.
bool IsClosedRoute(int type) {
  const bool road = type == ChipModel::TYPE_PAVED_ROAD;
  if (!road && type != ChipModel::TYPE_RAIL_ROAD && type != ChipModel::TYPE_STATION) return false;
  const Player* player = AppData::GetInstance().player_.get();
  return player && !player->CheckEventFlag(road ? Player::FLAG_ROAD_OK : Player::FLAG_RAIL_ROAD_OK);
}

/// The frame of the tag that names a kind of building.
std::optional<int> TagOf(int type) {
  // Farms and enemy houses share frame 2. A type without a tag answers nothing, and `DrawType`
  // then draws nothing.
  switch (type) {
    case ChipModel::TYPE_HOME:
      return 0;
    case ChipModel::TYPE_HOTEL:
      return 1;
    case ChipModel::TYPE_FARM:
    case ChipModel::TYPE_ENEMY_HOUSE:
      return 2;
    case ChipModel::TYPE_SHOP:
      return 3;
    case ChipModel::TYPE_TOUR:
      return 4;
    default:
      return std::nullopt;
  }
}

}  // namespace

ChipModel ChipModel::UnPack(std::u16string_view text) {
  ChipModel chip;
  TableLine line(text);
  line.Int(chip.id_).Text(chip.name_).Byte(chip.menuTypeID_).Int(chip.sortID_);
  line.Byte(chip.type_, chip.heightType_).Int(chip.seb_, chip.walkCost_).Byte(chip.typeIcon_);
  line.Flag(chip.removeChip_).Int(chip.buildInfo_, chip.buildPlace_, chip.firstGet_);
  line.Int(chip.noNumLimit_, chip.buildCost_, chip.buildTime_, chip.harvestTime_);
  line.Int(chip.useSurvivalItem_).Pairs(chip.harvest_).List(chip.param_).Flag(chip.inHide_);
  line.Byte(chip.circleEffect_, chip.guestBuilding_).Int(chip.guestPrice_, chip.maintenanceCost_);
  line.Int(chip.shopRank_, chip.shopBuyPrice_, chip.shopSalePrice_).Text(chip.explain_);
  line.Int(chip.houseHealPow_, chip.houseAddWorkPow_, chip.houseGrade_, chip.findEvMsg_);
  // A build time of 0 in the table becomes 1, the same as the field's default.
  if (chip.buildTime_ == 0) chip.buildTime_ = 1;
  return chip;
}

void ChipModel::NewGame() {
  num_ = firstGet_;
  find_ = firstGet_ > 0;
  // Homes are the one type that starts a game without the new mark.
  new_ = type_ != TYPE_HOME;
}

void ChipModel::ListFields(Fields& fields) {
  fields.Flag(new_, find_).Int(num_);
}

// The sum is made in 64 bits and then clamped, so it stops at the limits of `int` instead of
// overflowing. The stock may go below 0, and `find_` stays set once the stock has been above 0.
void ChipModel::Add(int count) {
  using Limits = std::numeric_limits<int>;
  num_ = static_cast<int>(std::clamp<int64_t>(int64_t{num_} + count, Limits::min(), Limits::max()));
  if (num_ > 0) find_ = true;
}

void ChipModel::Give(int count) {
  // This has to come before `Add`, which sets `find_` and would hide that the kind was new.
  if (!find_) AppData::Push(Screens::Get().MakeFindChip(findEvMsg_, id_));
  Add(count);
}

// A closed route matches only `TYPE_PERFECT_BLUE` and not its own type; `CheckOriginalType`
// ignores the closing.
bool ChipModel::CheckType(int type) const {
  return type == (IsClosedRoute(type_) ? TYPE_PERFECT_BLUE : type_);
}

bool ChipModel::IsExHarvestChip() const {
  return IsOneOf(type_, {TYPE_FRUIT_TREE, TYPE_WOOT_TREE, TYPE_SOIL});
}

bool ChipModel::IsMenuShopChip() const {
  return IsOneOf(type_, {TYPE_GACHA_SHOP, TYPE_GOLD_SHOP, TYPE_ITEM_SHOP});
}

bool ChipModel::IsNoAnimeModel() const {
  return IsHouseChip() || IsExHarvestChip() || IsMenuShopChip() ||
         IsOneOf(type_,
                 {TYPE_ROAD, TYPE_WHARF, TYPE_BEACH, TYPE_SEA, TYPE_RIVER, TYPE_PERFECT_BLUE});
}

// Goes through `CheckType`, so a station whose route is closed is no port yet.
int ChipModel::GetVehiclePort() const {
  if (CheckType(TYPE_WHARF)) return VEHICLE_PORT_WHARF;
  if (CheckType(TYPE_HELIPORT)) return VEHICLE_PORT_HELIPORT;
  if (CheckType(TYPE_BUSSTOP)) return VEHICLE_PORT_BUSSTOP;
  if (CheckType(TYPE_STATION)) return VEHICLE_PORT_STATION;
  return VEHICLE_PORT_NONE;
}

// Each pass may miss with -1, so it is repeated up to 1000 times before entry 0 is taken. With
// nothing to harvest the loop never runs and the answer is also 0, so 0 alone does not prove that
// there is a harvest.
int ChipModel::GetHarvestReserve() const {
  constexpr int kTries = 1000;
  for (int i = 0; i < kTries && IsHarvest(); ++i) {
    if (const int index = TryAnyRow(harvest_); index != -1) return index;
  }
  return 0;
}

int ChipModel::GetHarvest(int index) const {
  if (!AppData::CheckLength(harvest_, index)) return 0;
  const auto& yields = AppData::GetInstance().harvestList_[harvest_[index].harvest].script_;
  // With fewer than two rows there is nothing to choose, so row 0 is answered without a roll.
  return yields.size() < 2 ? 0 : RollInOrder(yields);
}

std::optional<std::array<int, 3>> ChipModel::GetHarvestList() const {
  if (!IsHarvest()) return std::nullopt;
  std::array<int, 3> amounts{};
  for (const HarvestChance& entry : harvest_) {
    for (const auto [kind, most] :
         AppData::GetInstance().harvestList_[entry.harvest].GetHarvestInfo()) {
      // Keeps the largest half per kind, not the sum, and at least 1 for a kind that can be
      // yielded. Entries with at most 7 and 1 of the same kind give max(3, 0, 1) = 3. `kind`
      // indexes `amounts`, so it has to be 0 to 2.
      if (most > 0) amounts[kind] = std::max({amounts[kind], most / 2, 1});
    }
  }
  return amounts;
}

// Has to run before the river itself is drawn, or the sea would cover it.
void ChipModel::DrawSeaUnderRiver(Graphics& g, int x, int y) const {
  AppData& app = AppData::GetInstance();
  if (type_ == TYPE_RIVER) app.resChip_->DrawSeb(g, x, y, app.chipModel_[SEA_INDEX].seb_);
}

void ChipModel::Draw(Graphics& g, int x, int y) const {
  DrawSeaUnderRiver(g, x, y);
  AppData::GetInstance().resChip_->DrawSeb(g, x, y, seb_);
}

void ChipModel::Draw(Graphics& g, int x, int y, int frame) const {
  DrawSeaUnderRiver(g, x, y);
  AppData::GetInstance().resChip_->DrawSeb(g, x, y, seb_, frame);
}

void ChipModel::DrawHarvestIcon(Graphics& g, int index, int x, int y) const {
  if (!AppData::CheckLength(harvest_, index)) return;
  AppData::GetInstance().harvestList_[harvest_[index].harvest].DrawIcon(g, x, y);
}

void ChipModel::DrawType(Graphics& g, int x, int y) const {
  if (const std::optional<int> tag = TagOf(type_)) {
    AppData::GetInstance().resWindowItem_->DrawSeb(g, x, y, anim::windowitem::BUILDING_TAG, *tag);
  }
}

int ChipModel::GetDepthHeight(int height) {
  constexpr int kCellHeight = 29;
  // Works in integers from left to right, with the highest entry of `heightList` as the full
  // height. At a ratio of 100 this is 100 * 29 / 100 = 29, then 29 * 3 / 4 = 21.
  return AppData::GetRatio(height, heightList.back()) * kCellHeight / 100 * 3 / 4;
}

}  // namespace game
