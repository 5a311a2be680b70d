#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <vector>

#include "game/util/framework.h"

namespace game {

class ChipModel;
class Fields;
class Human;
class MapChip;

/// The state of whatever stands on a cell of an island: a house, a shop, a field, a tree. Its
/// `MapChip` owns it, and saves it within its own record; people, the map and the screens change
/// it.
class Building {
 public:
  static constexpr int SHOP_HARVEST_MAX = 5;
  static constexpr int GUEST_QUEUE_MAX = 5;
  /// By the `PARAM_` numbers of `ChipModel`.
  using Params = std::array<int16_t, 4>;

  /// To be filled by `Load`.
  Building() = default;
  Building(MapChip& chip, const ChipModel& model, bool underConstruction);

  ChipModel& GetModel() const;
  /// What it was first built as.
  ChipModel& GetDestructModel() const;
  bool IsRebuild() const { return !buildHistory_.empty(); }
  int GetOneMonthCost() const;

  /// True while it is under construction.
  bool IsBuild() const { return build_; }
  int GetBuildTimeMax() const;
  /// Which of the three pictures of a building site shows.
  int GetBuildFrame() const;

  bool IsEmptyHouse() const { return humanHouseID_ == -1; }
  Human* GetHouseHuman() const;

  bool CheckHarvest() const;
  int GetWorkProgressMax() const;
  /// In percent, and above 100 when the work is overdone.
  int GetWorkProgressRatio() const;
  void AddWorkProgress(int add);

  /// The model's value and what the neighbours add.
  int GetParam(int type) const;
  /// 0 to 50 in tens, with the sign of the value.
  int GetParamRank(int type) const;
  /// How near the value is to the next rank, in percent.
  int GetParamRatio(int type) const;

  bool IsShopChip() const;
  int GetGuestPrice() const;
  /// Whether there is room for one more harvest.
  bool IsShopHarvestEmpty() const { return shopHarvest_.size() < SHOP_HARVEST_MAX; }

  void Save(OutputStream& os);
  void Load(InputStream& stream);
  void ListFields(Fields& fields);

  /// The cell that owns it, which sets this after loading or moving it.
  MapChip* mapChip_ = nullptr;
  int32_t modelID_ = 0;
  int8_t height_ = 0;
  int32_t frame_ = 0;

  /// Under construction.
  bool build_ = false;
  int32_t buildTime_ = 0;
  /// Somebody is on the way to build it, or to deliver to it.
  bool buildWorker_ = false;
  /// The id of whoever lives here, or -1.
  int32_t humanHouseID_ = -1;

  int32_t workProgressNow_ = 0;
  /// The harvest on show, as a row of the model's harvests, or -1.
  int8_t harvestIcon_ = -1;
  /// What that harvest is going to yield, as a row of its own script.
  int8_t reserveHarvest_ = -1;
  /// The harvests on sale, oldest first.
  std::vector<int16_t> shopHarvest_;

  /// What the neighbours add. Models that spread their own values receive none.
  std::optional<Params> param_;
  /// A rebuild rule applies to it.
  bool rebuild_ = false;
  /// The rebuild has been announced, and the player has not looked at it yet.
  bool rebuildOk_ = false;
  /// Ticks until the announcement.
  int8_t rebuildWait_ = 0;
  /// The models it was before, oldest first.
  std::vector<int16_t> buildHistory_;
  /// Frames left of the effect of falling back to an earlier model. Not saved.
  int8_t downGradeFrame_ = 0;
};

}  // namespace game
