/*
 * Finds places to work and checks later that they still stand. SetWorkPos walks the ring of cells
 * around the home and remembers in job_.searched which have had their turn, so that successive
 * calls spread the work over the fields. CheckBuildChip instead reserves a building site through
 * buildWorker_ and queues the whole errand. Find and FindSite compare the job's cell with
 * job_.modelID, which CheckBuildChip fills in itself but SetWorkPos leaves to its caller.
 */
#include "game/island/human/work_place.h"

#include <algorithm>
#include <array>
#include <cstdlib>
#include <utility>

#include "game/data/chip_model.h"
#include "game/island/building.h"
#include "game/island/human/human.h"
#include "game/island/human/routes.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"

namespace game::work_place {
namespace {

// Turns at the edge count too. A lap without skips takes 12 steps, eight cells and four turns, so
// this allows about four laps.
constexpr int kSearchSteps = 50;
constexpr int kBuildTime = 50;
/// The search walks these in turn, each up to the edge of the square around the home.
constexpr std::array<Cell, 4> kSearchDirections = {{{0, 1}, {-1, 0}, {0, -1}, {1, 0}}};
constexpr std::array<Cell, 8> kNeighbours = {
    {{-1, -1}, {0, -1}, {1, -1}, {-1, 0}, {1, 0}, {-1, 1}, {0, 1}, {1, 1}}};

/// What the search makes of a cell.
enum class Verdict { kTake, kPass, kPassAndSkipNext };

// A non-null result is sure to have a building, which the callers use without checking.
MapChip* FindBuilt(const Human& human, Cell cell) {
  MapChip* chip = human.map_->GetAryMapChip(cell);
  return chip && chip->building_ ? chip : nullptr;
}

bool HasFieldAroundHome(const Human& worker) {
  return std::ranges::any_of(kNeighbours, [&](Cell step) {
    const MapChip* chip = FindBuilt(worker, worker.home_ + step);
    return chip && chip->building_->CheckHarvest();
  });
}

// The worker itself is left out because its job still names the previous cell during the search,
// and it may take that one again.
bool IsTakenByAnother(const Human& worker, Cell cell) {
  for (const Human::Type type : {Human::TYPE_RESIDENT, Human::TYPE_ENEMY}) {
    for (const auto& other : AppData::GetInstance().humans_[type]) {
      if (other->job_.cell == cell && other.get() != &worker) return true;
    }
  }
  return false;
}

// A dojo is a workplace for monsters alone, and only with a master; for a resident it counts like
// any building, by its harvest. A suitable place that is taken or lacks its master also makes the
// search step over the next cell.
Verdict JudgeInItsTurn(const Human& worker, const MapChip& chip) {
  const bool dojo = worker.IsMonster() && chip.GetModel().CheckType(ChipModel::TYPE_DOJO);
  if (!dojo && !chip.building_->CheckHarvest()) return Verdict::kPass;
  const bool lacksMaster = dojo && !AppData::GetPlayer().GetMaster(chip.GetAX(), chip.GetAY());
  return lacksMaster || IsTakenByAnother(worker, chip.GetCell()) ? Verdict::kPassAndSkipNext
                                                                 : Verdict::kTake;
}

/// A cell that has had its turn is only taken for a harvest that is ready.
Verdict JudgeOutOfTurn(const Human& worker, const MapChip& chip) {
  const bool ready = chip.building_->CheckHarvest() && chip.building_->harvestIcon_ != -1;
  return ready && !IsTakenByAnother(worker, chip.GetCell()) ? Verdict::kTake : Verdict::kPass;
}

Verdict Judge(Human& worker, Cell fromHome) {
  // The cell loses its turn whatever the verdict, even if nothing is built there. Offsets from -1
  // to 1 become indices from 0 to 2: (-1,0) is searched[1][0].
  const bool hadTurn = std::exchange(worker.job_.searched[fromHome.y + 1][fromHome.x + 1], true);
  const MapChip* chip = FindBuilt(worker, worker.home_ + fromHome);
  if (!chip || !chip->CheckSearchEnd()) return Verdict::kPass;
  return hadTurn ? JudgeOutOfTurn(worker, *chip) : JudgeInItsTurn(worker, *chip);
}

// From the home it goes to (0,1), turns at the edge, and runs on through (-1,1), (-1,0), (-1,-1)
// and so round. From the second lap on the cells have had their turn, so only ready harvests are
// taken. A skip can end outside the square: from (0,1) it reaches (0,2), and after two turns (0,1)
// is judged again.
Cell SearchAroundHome(Human& worker) {
  Cell fromHome;
  size_t heading = 0;
  for (int steps = 0; steps < kSearchSteps; ++steps) {
    const Cell next = fromHome + kSearchDirections[heading];
    if (std::abs(next.x) > 1 || std::abs(next.y) > 1) {
      heading = (heading + 1) % kSearchDirections.size();
      continue;
    }
    const Verdict verdict = Judge(worker, next);
    if (verdict == Verdict::kTake) return worker.home_ + next;
    fromHome = verdict == Verdict::kPass ? next : next + kSearchDirections[heading];
  }
  return kNoCell;
}

MapChip* FindNearestFreeSite(const Human& resident) {
  const auto distance = [&](const MapChip* site) {
    return routes::SquaredLength({site->GetDrawX(), site->GetDrawY()}, resident.GetPosition());
  };
  MapChip* nearest = nullptr;
  for (MapChip* site : resident.map_->buildPos_) {
    // A reserved site is passed over, so two residents never get the same one from here.
    if (!site->building_ || site->building_->buildWorker_) continue;
    if (!nearest || distance(site) < distance(nearest)) nearest = site;
  }
  return nearest;
}

MapChip* FindUnchanged(const Human& worker) {
  MapChip* chip = FindBuilt(worker, worker.job_.cell);
  return chip && chip->GetModelID() == worker.job_.modelID ? chip : nullptr;
}

bool TakesDelivery(const Building& shop) {
  return !shop.IsBuild() && !shop.buildWorker_ && shop.IsShopChip() && shop.IsShopHarvestEmpty();
}

}  // namespace

Search SetWorkPos(Human& worker) {
  // Returns with the job untouched, its old cell included.
  if (!HasFieldAroundHome(worker)) return Search::kNothingToHarvest;
  Job& job = worker.job_;
  // A new round starts once all have had their turn. The home is marked afterwards, as the reset
  // clears its mark too.
  if (job.AllSearched()) job.searched = {};
  job.searched[1][1] = true;  // The home itself.
  job.cell = SearchAroundHome(worker);
  return job.HasPlace() ? Search::kFound : Search::kNoneFree;
}

bool CheckBuildChip(Human& resident) {
  MapChip* site = FindNearestFreeSite(resident);
  if (!site) return false;
  // Reserves the site from now on, before the resident has even set out.
  site->building_->buildWorker_ = true;
  resident.job_.mode = Job::WORK_MODE_BUILD;
  resident.job_.cell = site->GetCell();
  resident.job_.modelID = site->GetModelID();
  resident.script_.AddCommandState(Human::STATE_BUILD);
  resident.script_.AddCommandMoveRoute(site->GetCenter());
  resident.script_.AddCommandBuild(kBuildTime);
  return true;
}

MapChip* Find(const Human& worker) {
  MapChip* chip = FindUnchanged(worker);
  return chip && !chip->building_->IsBuild() ? chip : nullptr;
}

// For one job at most one of Find and FindSite gives a result; when the building is finished, it
// passes from this one to the other.
MapChip* FindSite(const Human& builder) {
  MapChip* chip = FindUnchanged(builder);
  return chip && chip->building_->IsBuild() ? chip : nullptr;
}

MapChip* GetCircleShop(const Human& worker) {
  if (!worker.IsResident() || !AppData::GetPlayer().CheckEventFlag(Player::FLAG_SHOP_HARVEST_OK)) {
    return nullptr;
  }
  MapChip* dearest = nullptr;
  for (const Cell step : kNeighbours) {
    MapChip* shop = FindBuilt(worker, worker.job_.cell + step);
    if (!shop || !TakesDelivery(*shop->building_)) continue;
    // Only a higher price replaces the choice, so among equals the first in the order of
    // kNeighbours is kept.
    if (!dearest || shop->building_->GetGuestPrice() > dearest->building_->GetGuestPrice()) {
      dearest = shop;
    }
  }
  return dearest;
}

}  // namespace game::work_place
