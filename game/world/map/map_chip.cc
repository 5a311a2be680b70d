/*
 * Answers for one cell out of two layers: the ground's own fields and, where one stands, the
 * building, which takes precedence. Unpacking, building and destruction all go through
 * `PutBuilding`, which swaps the upper layer and leaves the ground as it was. Loading a save fills
 * the building through `ListFields` instead; then `StandsOnLostLand` and `KeepGround` let the map
 * fit the ground to what was restored.
 */
#include "game/world/map/map_chip.h"

#include "game/data/area.h"
#include "game/data/chip_model.h"
#include "game/island/building.h"
#include "game/state/app_data.h"
#include "game/util/fields.h"
#include "game/world/grid_text.h"
#include "game/world/map/map.h"

namespace game {
namespace {

ChipModel& Model(int id) {
  return AppData::GetInstance().chipModel_[id];
}

bool IsWaterModel(const ChipModel& model) {
  return model.CheckType(ChipModel::TYPE_SEA) || model.CheckType(ChipModel::TYPE_PERFECT_BLUE);
}

}  // namespace

// Defined here, with the move and the destructor, because the header only declares `Building`, and
// a `unique_ptr` needs the complete type to destroy it.
MapChip::MapChip(Cell cell) : cell_(cell) {}
MapChip::MapChip(MapChip&& other) noexcept = default;
MapChip::~MapChip() = default;

int MapChip::GetDrawX() const {
  return Map::GetIsometricX(cell_.x, cell_.y);
}
int MapChip::GetDrawY() const {
  return Map::GetIsometricY(cell_.x, cell_.y);
}
int MapChip::GetLift() const {
  return ChipModel::heightList.at(GetHeight());
}
int MapChip::GetDrawHeightY() const {
  return GetDrawY() - (IsWater() ? 0 : GetLift());
}
Pixel MapChip::GetCenter() const {
  return Map::GetCellCenter(cell_);
}

ChipModel& MapChip::GetModel() const {
  return Model(GetModelID());
}
int MapChip::GetModelID() const {
  return building_ ? building_->modelID_ : modelId_;
}
int MapChip::GetHeight() const {
  return building_ ? building_->height_ : height_;
}
int MapChip::GetFrame() const {
  return building_ ? building_->frame_ : frame_;
}

void MapChip::SetFrame(int frame) {
  (building_ ? building_->frame_ : frame_) = frame;
}

// Writes the ground's frame as well, so that the shape outlasts the building: `PutBuilding` starts
// the next one from the bare ground.
void MapChip::InitSetFrame(int frame) {
  SetFrame(frame);
  frame_ = frame;
}

bool MapChip::IsWater() const {
  return IsWaterModel(GetModel());
}

// Frame 0 is a beach without water beside it. The model asked is that of what stands here, so a
// bridge over a beach is no beach, though `IsOnBeach`, which asks the ground, still says yes.
bool MapChip::IsBeach() const {
  return GetFrame() != 0 && GetModel().CheckType(ChipModel::TYPE_BEACH);
}

bool MapChip::IsOnBeach() const {
  return building_ && Model(modelId_).CheckType(ChipModel::TYPE_BEACH);
}

bool MapChip::IsBuildingSite() const {
  return building_ && building_->IsBuild();
}

bool MapChip::IsSelectChip() const {
  const ChipModel& model = GetModel();
  return model.CheckBuildPlace(ChipModel::BUILD_PLACE_BUILD) ||
         model.CheckBuildInfo(ChipModel::BUILD_INFO_BUILD_OK);
}

std::u16string_view MapChip::GetName() const {
  const ChipModel& model = GetModel();
  if (IsBeach()) return u"波打ち際";
  if (model.CheckType(ChipModel::TYPE_SEA)) return u"海";
  if (model.CheckType(ChipModel::TYPE_PERFECT_BLUE)) return u"沖合い";
  return model.name_;
}

// An opened area gives null although `areaID_` keeps its number, so comparing ids directly still
// finds the cells of opened areas.
Area* MapChip::GetArea() const {
  if (areaID_ == -1) return nullptr;
  Area& area = AppData::GetInstance().areaList_[areaID_];
  return area.forceBreak_ ? nullptr : &area;
}

bool MapChip::IsInHiddenArea() const {
  const Area* area = GetArea();
  return area && area->IsHide();
}

bool MapChip::IsInUnexploredArea() const {
  const Area* area = GetArea();
  return area && !area->searchEnd_;
}

// The first case that fits decides. Removal asks only what stands here now, and a bridge on a
// shore needs the beach flag, not the flag for ordinary land.
bool MapChip::CheckBuild(const ChipModel* model) const {
  if (!model || GetArea()) return false;
  const ChipModel& present = GetModel();
  if (model->removeChip_) return present.CheckBuildInfo(ChipModel::BUILD_INFO_REMOVE);
  if (model->CheckType(ChipModel::TYPE_BUID_BRIDGE) && IsBeach()) {
    return model->CheckBuildPlace(ChipModel::BUILD_PLACE_BEACH);
  }
  if (present.CheckType(ChipModel::TYPE_RIVER)) {
    return model->CheckBuildPlace(ChipModel::BUILD_PLACE_RIVER);
  }
  if (present.CheckType(ChipModel::TYPE_SEA)) {
    return model->CheckBuildPlace(ChipModel::BUILD_PLACE_SEA);
  }
  return present.CheckBuildInfo(ChipModel::BUILD_INFO_BUILD_OK) &&
         model->CheckBuildPlace(ChipModel::BUILD_PLACE_BUILD);
}

bool MapChip::CheckReplace(const ChipModel* model) const {
  return CheckBuild(model) && !model->CheckType(ChipModel::TYPE_BEACH);
}

void MapChip::Build(int modelID) {
  Model(modelID).new_ = false;
  PutBuilding(modelID, /*finished=*/false);
}

void MapChip::Destruct(Map& map, int modelID, bool buildRoad) {
  // What stood here may have been the reason for a neighbour's offer to be rebuilt.
  map.ForEachBuildingAround(cell_, 1, [&](MapChip& other) {
    if (&other != this) other.building_->rebuild_ = other.building_->rebuildOk_ = false;
  });
  // Asked before `PutBuilding`, while the old building still stands: without one `IsOnBeach` is
  // false.
  const bool backToBeach = !buildRoad && IsOnBeach();
  PutBuilding(backToBeach ? modelId_ : modelID, /*finished=*/true);
}

void MapChip::PutBuilding(int modelID, bool finished) {
  if (modelId_ < 0) return;
  // Clearing a bridge brings back the ground's own model instead of the remover's, so a river
  // flows again. This must be known before the reset below, since it reads the old building.
  const bool removesBridge =
      Model(modelID).removeChip_ && building_ && GetModel().CheckType(ChipModel::TYPE_BUID_BRIDGE);
  const ChipModel& model = Model(removesBridge ? modelId_ : modelID);
  // First, since the new one takes its height and frame from the bare ground.
  building_.reset();
  // Over water the pointer stays empty, and the cell answers from its ground fields again.
  if (!IsWaterModel(model)) building_ = std::make_unique<Building>(*this, model, !finished);
}

void MapChip::UnPack(std::u16string_view text, bool createBuild) {
  const grid_text::CellLine line = grid_text::ReadCell(text);
  modelId_ = line.model;
  height_ = line.height;
  areaID_ = line.owner;
  areaParent_ = line.labels;
  // Comes after the ground fields, on which `PutBuilding` depends; a negative model leaves the
  // cell bare.
  if (createBuild) PutBuilding(modelId_, /*finished=*/true);
}

void MapChip::ListFields(Fields& fields) {
  fields.Optional(building_, [&](Building& building) {
    building.mapChip_ = this;
    building.ListFields(fields);
  });
}

// Only bridges stand where nothing can be built. Anything else is from before the map changed.
bool MapChip::StandsOnLostLand() const {
  return building_ && building_->modelID_ != modelId_ && Model(modelId_).buildInfo_ == 0 &&
         !building_->GetModel().CheckType(ChipModel::TYPE_BUID_BRIDGE);
}

// Needs a building. Afterwards `StandsOnLostLand` is false here, which is why the map collects its
// cells before it changes the first.
void MapChip::KeepGround() {
  modelId_ = building_->modelID_;
  height_ = building_->height_;
}

}  // namespace game
