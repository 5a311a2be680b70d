#include "game/island/building.h"

#include <algorithm>
#include <cstdlib>

#include "game/data/chip_model.h"
#include "game/data/harvest.h"
#include "game/island/human/human.h"
#include "game/state/app_data.h"
#include "game/util/fields.h"
#include "game/world/map/map_chip.h"

namespace game {
namespace {

constexpr int kRoadHeight = 1;
constexpr int kBridgeHeight = 2;
constexpr int kRankStep = 10;
constexpr int kParamsForOneCoin = 20;
constexpr int kRipeFrame = 3;

/// The values at which the ranks begin, by parameter.
using Thresholds = std::array<int, 5>;
constexpr std::array<Thresholds, ChipModel::PARAM_END> kRankThresholds = {{
    {1, 15, 25, 75, 250},
    {10, 30, 50, 80, 150},
    {1, 5, 25, 125, 500},
    {1, 15, 25, 75, 250},
}};

int CountReached(const Thresholds& thresholds, int value) {
  return static_cast<int>(std::ranges::upper_bound(thresholds, value) - thresholds.begin());
}

int HeightOn(const MapChip& chip, const ChipModel& model) {
  if (model.CheckType(ChipModel::TYPE_BUID_BRIDGE)) return kBridgeHeight;
  const bool onShore = chip.IsBeach() && !model.CheckType(ChipModel::TYPE_BEACH);
  if (model.CheckType(ChipModel::TYPE_ROAD) || onShore) return kRoadHeight;
  return chip.GetHeight();
}

void CheckModel(Fields& fields, int modelID) {
  fields.Check("the kind of a building", AppData::GetInstance().chipModel_.Has(modelID));
}

void ListHistory(Fields& fields, std::vector<int16_t>& history) {
  if (fields.Loading()) history.clear();
  if (!fields.Present(!history.empty())) return;
  fields.List(history, [&](int16_t& modelID) {
    fields.Short(modelID);
    CheckModel(fields, modelID);
  });
}

void ListStock(Fields& fields, std::vector<int16_t>& stock) {
  int count = static_cast<int>(stock.size());
  fields.Byte(count);
  stock.resize(std::max(count, 0));
  for (int16_t& harvest : stock) {
    fields.Short(harvest);
    fields.Check("the goods of a shop", AppData::GetInstance().harvestList_.Has(harvest));
  }
}

void ListHarvest(Fields& fields, Building& field) {
  fields.Byte(field.harvestIcon_, field.reserveHarvest_);
  const auto& crops = field.GetModel().harvest_;
  fields.LowerToLast("the harvest on a field", field.harvestIcon_, -1, std::ssize(crops) - 1);
  if (field.harvestIcon_ == -1) return;
  const Harvest& crop = AppData::GetInstance().harvestList_[crops[field.harvestIcon_].harvest];
  fields.LowerToLast("the yield of a field", field.reserveHarvest_, 0,
                     std::ssize(crop.script_) - 1);
}

}  // namespace

Building::Building(MapChip& chip, const ChipModel& model, bool underConstruction)
    : mapChip_(&chip),
      modelID_(model.id_),
      height_(static_cast<int8_t>(HeightOn(chip, model))),
      frame_(chip.GetFrame()),
      build_(underConstruction) {
  if (model.ReceivesParam()) param_.emplace();
}

ChipModel& Building::GetModel() const {
  return AppData::GetInstance().chipModel_[modelID_];
}

ChipModel& Building::GetDestructModel() const {
  return AppData::GetInstance().chipModel_[IsRebuild() ? buildHistory_.front() : modelID_];
}

int Building::GetOneMonthCost() const {
  return GetModel().maintenanceCost_;
}

int Building::GetBuildTimeMax() const {
  return std::max(GetModel().buildTime_, 1);
}

int Building::GetBuildFrame() const {
  const int percent = AppData::GetRatio(buildTime_, GetBuildTimeMax());
  if (percent >= 75) return 2;
  return percent >= 40 ? 1 : 0;
}

Human* Building::GetHouseHuman() const {
  if (IsEmptyHouse()) return nullptr;
  for (const auto& people : AppData::GetInstance().humans_) {
    for (const auto& person : people) {
      if (person->id_ == humanHouseID_ && person->home_ == mapChip_->GetCell()) return person.get();
    }
  }
  return nullptr;
}

bool Building::CheckHarvest() const {
  return GetModel().IsHarvest();
}

int Building::GetWorkProgressMax() const {
  return std::max(GetModel().harvestTime_, 1);
}

int Building::GetWorkProgressRatio() const {
  return static_cast<int>(int64_t{workProgressNow_} * 100 / GetWorkProgressMax());
}

void Building::AddWorkProgress(int add) {
  workProgressNow_ += add;
  // Crops and trees grow at 40, 60 and 80 percent.
  if (GetModel().IsExHarvestChip()) {
    frame_ = std::clamp(GetWorkProgressRatio() / 20 - 1, 0, kRipeFrame);
  }
}

int Building::GetParam(int type) const {
  if (type < 0 || type >= ChipModel::PARAM_END) return 0;
  return GetModel().param_[type] + (param_ ? (*param_)[type] : 0);
}

int Building::GetParamRank(int type) const {
  const int value = GetParam(type);
  if (value == 0) return 0;
  const int rank = CountReached(kRankThresholds[type], std::abs(value)) * kRankStep;
  return value < 0 ? -rank : rank;
}

int Building::GetParamRatio(int type) const {
  const int value = GetParam(type);
  if (value < 1) return 0;
  const Thresholds& thresholds = kRankThresholds[type];
  const int reached = CountReached(thresholds, value);
  const bool betweenRanks = reached > 0 && reached < std::ssize(thresholds);
  return betweenRanks ? value * 100 / thresholds[reached] : 100;
}

bool Building::IsShopChip() const {
  return GetModel().guestPrice_ > 0;
}

int Building::GetGuestPrice() const {
  if (!IsShopChip()) return 0;
  const int appeal = std::max(GetParam(ChipModel::PARAM_CIVILIZATION), 0) +
                     std::max(GetParam(ChipModel::PARAM_SEE), 0);
  return GetModel().guestPrice_ + appeal / kParamsForOneCoin;
}

void Building::Save(OutputStream& os) {
  Fields::Save(os, *this);
}

void Building::Load(InputStream& stream) {
  Fields::Load(stream, *this);
}

void Building::ListFields(Fields& fields) {
  fields.Int(modelID_);
  CheckModel(fields, modelID_);
  fields.Flag(build_).Int(buildTime_).Flag(buildWorker_).Int(humanHouseID_);
  fields.Int(workProgressNow_);
  ListHarvest(fields, *this);
  fields.Optional(param_, [&](Params& params) {
    for (int16_t& param : params) fields.Short(param);
  });
  fields.Flag(rebuild_, rebuildOk_).Byte(rebuildWait_, height_).Int(frame_);
  fields.CheckIndex("the height of a building", height_, ChipModel::heightList.size());
  ListHistory(fields, buildHistory_);
  ListStock(fields, shopHarvest_);
}

}  // namespace game
