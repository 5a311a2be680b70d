#include "game/world/map/map.h"

#include <algorithm>

#include "game/data/island.h"
#include "game/state/app_data.h"
#include "game/util/fields.h"
#include "game/world/grid_text.h"
#include "game/world/map_texts.h"

namespace game {
namespace {

// In older saves some of the sea is still land. That stays, and so does what was land in its
// corners, where the map has beaches now: a beach of theirs touches it on one side only.
void KeepLostLand(Grid<MapChip>& chips) {
  const auto lostSides = [&](const MapChip& chip) {
    return std::ranges::count_if(direction::kSteps, [&](Cell step) {
      const MapChip* beside = chips.Find(chip.GetCell() + step);
      return beside && beside->StandsOnLostLand();
    });
  };
  MapChips kept;
  for (MapChip& chip : chips) {
    const bool inCorner = chip.IsOnBeach() && lostSides(chip) > 1;
    if (inCorner || chip.StandsOnLostLand()) kept.push_back(&chip);
  }
  for (MapChip* chip : kept) chip->KeepGround();
}

}  // namespace

std::unique_ptr<Map> Map::CreateMap(int index, bool createBuild) {
  auto map = std::make_unique<Map>();
  map->LoadMap(index, createBuild);
  const MapChips& wharves = map->ports_[kWharf];
  if (!wharves.empty()) map->SetCursorStart(wharves.back()->GetCenter());
  return map;
}

std::unique_ptr<Map> Map::Load(InputStream& stream) {
  auto map = std::make_unique<Map>();
  Fields::Load(stream, *map);
  // The beaches have their shapes from the save.
  map->UpdateLooksAndPlaces(/*sand=*/false);
  return map;
}

void Map::Save(OutputStream& os) {
  Fields::Save(os, *this);
}

void Map::ListFields(Fields& fields) {
  fields.Int(id_).Check("the island of a map", AppData::GetInstance().islandList_.Has(id_));
  if (fields.Loading()) LoadMap(id_, /*createBuild=*/true);
  for (MapChip& chip : mapchips_) chip.ListFields(fields);
  if (fields.Loading()) KeepLostLand(mapchips_);
}

void Map::LoadMap(int index, bool createBuild) {
  id_ = index;
  UnPack(MapTexts::Get().ReadIsland(AppData::GetInstance().islandList_[index].mapIndex_),
         createBuild);
}

void Map::UnPack(std::u16string_view text, bool createBuild) {
  const std::vector<std::u16string_view> lines = grid_text::SplitLines(text);
  const grid_text::Size size = grid_text::ReadSize(lines, 0);
  mapchips_ = Grid<MapChip>(size.columns, size.rows, [](Cell cell) { return MapChip(cell); });
  size_t line = 0;
  for (MapChip& chip : mapchips_) chip.UnPack(lines[++line], createBuild);
  UpdataMapInfo(/*sand=*/true);
}

// The costs of routes come last: they depend on which beaches are shore.
void Map::UpdataMapInfo(bool sand) {
  UpdateLooksAndPlaces(sand);
  ColParam(/*effect=*/false);
  for (MapChip& chip : mapchips_) chip.UpdateNeighborRouteCost(*this);
}

void Map::UpdateLooksAndPlaces(bool sand) {
  AdjustChip(sand);
  UpdateMapChipView();
  UpdatMapChipAddress();
  InitDrawArea();
}

void Map::SetWharfCurPos() {
  SetCursorStart(ports_[kWharf].empty() ? Pixel() : ports_[kWharf].front()->GetCenter());
}

void Map::SetCursorStart(Pixel place) {
  curX_ = place.x;
  curY_ = place.y;
}

}  // namespace game
