#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/data/base_data.h"

namespace game {

/// A kind of ground or building: everything that does not depend on where it stands, and how many
/// of it the player owns.
class ChipModel : public BaseData {
 public:
  enum : int {
    TYPE_NATURE,
    TYPE_HOME,
    TYPE_HOTEL,
    TYPE_FARM,
    TYPE_SHOP,
    TYPE_TOUR,
    TYPE_ROAD,
    TYPE_BRIDGE,
    TYPE_ENEMY_HOUSE,
    TYPE_DYNAMO,
    TYPE_FOOD,
    TYPE_MATERIAL,
    TYPE_MINE,
    TYPE_RESEARCH,
    TYPE_WHARF,
    TYPE_HELIPORT,
    TYPE_BUSSTOP,
    TYPE_STATION,
    TYPE_HEIGHT,
    TYPE_BEACH,
    TYPE_SEA,
    TYPE_RIVER,
    TYPE_DOJO,
    TYPE_SETUBI,
    TYPE_FRUIT_TREE,
    TYPE_WOOT_TREE,
    TYPE_SOIL,
    TYPE_RAIL_ROAD,
    TYPE_PAVED_ROAD,
    TYPE_GACHA_SHOP,
    TYPE_GOLD_SHOP,
    TYPE_ITEM_SHOP,
    TYPE_BUID_BRIDGE,
    TYPE_PIRATE_SHIP,
    TYPE_PERFECT_BLUE,
    TYPE_MATERIAL_2,
    TYPE_FOOD_2,
  };
  enum : int {
    VEHICLE_PORT_NONE,
    VEHICLE_PORT_WHARF,
    VEHICLE_PORT_HELIPORT,
    VEHICLE_PORT_BUSSTOP,
    VEHICLE_PORT_STATION,
    VEHICLE_PORT_END
  };
  enum : int { BUILD_TYPE_BUILD, BUILD_TYPE_PLANT };
  enum : int { PARAM_CIVILIZATION, PARAM_AT_HOME, PARAM_ENERGY, PARAM_SEE, PARAM_END };
  enum : int { CATEGORY_BUILD, CATEGORY_NATURE, CATEGORY_CARD, CATEGORY_END };
  enum : int { BUILD_INFO_BUILD_OK = 1, BUILD_INFO_REMOVE = 2 };
  enum : int {
    BUILD_PLACE_BEACH = 1,
    BUILD_PLACE_SEA = 2,
    BUILD_PLACE_RIVER = 4,
    BUILD_PLACE_BUILD = 8
  };
  static constexpr int REPLACE_COST = 20;
  /// In pixels, by a cell's height.
  static constexpr std::array<int, 6> heightList = {0, 4, 10, 22, 34, 46};
  static constexpr std::array<std::u16string_view, CATEGORY_END> CATEGORY_STR = {u"設備", u"建物",
                                                                                 u"自然"};
  /// The entry of the sea; set when the tables are loaded.
  static inline int SEA_INDEX = 0;

  struct HarvestChance {
    int chance = 0;
    int harvest = 0;
  };

  [[nodiscard]] static ChipModel UnPack(std::u16string_view text);
  void NewGame() override;
  void ListFields(Fields& fields) override;
  void Add(int count);
  /// The same as a reward: a kind that is new to the player is announced.
  void Give(int count);

  /// Paved roads, rails and stations count as offshore water until their route has opened.
  bool CheckType(int type) const;
  bool CheckOriginalType(int type) const { return type_ == type; }
  int GetOriginalType() const { return type_; }
  bool IsHouseChip() const { return type_ == TYPE_HOME || type_ == TYPE_ENEMY_HOUSE; }
  bool IsHarvest() const { return !harvest_.empty(); }
  bool IsExHarvestChip() const;
  bool IsMenuShopChip() const;
  bool IsNoAnimeModel() const;
  /// Whether the shop deals in it.
  bool IsShop() const { return shopRank_ >= 0 && shopBuyPrice_ >= 0 && shopSalePrice_ >= 0; }
  /// Whether building it uses up one of `num_`.
  bool IsCounted() const { return noNumLimit_ == 1; }
  bool SpreadsParam() const { return circleEffect_ == 1; }
  bool ReceivesParam() const { return circleEffect_ == 0; }
  int GetVehiclePort() const;
  int GetBuildType() const { return type_ == TYPE_NATURE ? BUILD_TYPE_PLANT : BUILD_TYPE_BUILD; }
  bool CheckBuildInfo(int bit) const { return BitCheck(buildInfo_, bit); }
  bool CheckBuildPlace(int bit) const { return BitCheck(buildPlace_, bit); }
  static bool BitCheck(int flags, int bit) { return (flags & bit) != 0; }
  int Category() const { return menuTypeID_; }

  /// Rolls the entry of `harvest_` that the next harvest yields.
  int GetHarvestReserve() const;
  /// Rolls a row of the harvest that this entry of `harvest_` names.
  int GetHarvest(int index) const;
  /// A typical yield of food, wood and ore, for display; none if nothing grows here.
  std::optional<std::array<int, 3>> GetHarvestList() const;

  void Draw(Graphics& g, int x, int y) const;
  void Draw(Graphics& g, int x, int y, int frame) const;
  void DrawHarvestIcon(Graphics& g, int index, int x, int y) const;
  void DrawType(Graphics& g, int x, int y) const;
  /// Buildings have no icon of their own.
  void DrawBuildIcon(Graphics& /*g*/, int /*x*/, int /*y*/) const {}
  /// What a height in pixels adds to the drawing depth.
  static int GetDepthHeight(int height);

  // From the table.
  std::u16string name_;
  int menuTypeID_ = 0;
  int sortID_ = 0;
  int type_ = TYPE_NATURE;
  /// The model that draws the cliff under a raised cell.
  int heightType_ = 0;
  int seb_ = 0;
  int walkCost_ = 0;
  int typeIcon_ = 0;
  bool removeChip_ = false;
  int buildInfo_ = 0;
  int buildPlace_ = 0;
  int firstGet_ = 0;
  int noNumLimit_ = 0;
  int buildCost_ = 0;
  int buildTime_ = 1;
  int harvestTime_ = 0;
  int useSurvivalItem_ = -1;
  std::vector<HarvestChance> harvest_;
  std::array<int, PARAM_END> param_{};
  bool inHide_ = false;
  int circleEffect_ = 0;
  int guestBuilding_ = 0;
  int guestPrice_ = 0;
  int maintenanceCost_ = 0;
  int shopRank_ = -1;
  int shopBuyPrice_ = 0;
  int shopSalePrice_ = 0;
  std::u16string explain_;
  int houseHealPow_ = 0;
  int houseAddWorkPow_ = 0;
  int houseGrade_ = 0;
  int findEvMsg_ = -1;

  // Of one game.
  bool new_ = true;
  bool find_ = false;
  int num_ = 0;
  /// Looked at in the open menu, which takes the new mark away when it closes.
  bool newDelete_ = false;

 private:
  void DrawSeaUnderRiver(Graphics& g, int x, int y) const;
};

}  // namespace game
