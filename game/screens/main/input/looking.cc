#include "game/screens/main/input/looking.h"

#include <algorithm>
#include <numeric>

#include "game/data/chip_model.h"
#include "game/data/island.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/screens/companions/openers.h"
#include "game/screens/development/openers.h"
#include "game/screens/exploration/openers.h"
#include "game/screens/main/game_scene.h"
#include "game/screens/main/input/hit_tests.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"

namespace game {
namespace {

bool IsInView(const Human& person) {
  return person.Visible() && person.map_ == &AppData::GetPlayer().GetCurrentMap() &&
         person.mapMoveMode_ == Human::MAP_MOVE_MODE_NONE;
}

void Pursue(MapCamera& camera, Pixel from, const Human& person) {
  constexpr int kNear = 8;
  const Pixel goal = person.GetPosition() - Pixel{0, person.drawH_ / Human::kHeightUnit};
  const Pixel way = goal - from;
  const bool far = way.x * way.x + way.y * way.y > kNear * kNear;
  camera.SetCursor(far ? from + Pixel{way.x / 2, way.y / 2} : goal);
}

SubFormPtr CompanionInfo(const Human& companion) {
  const auto& box = AppData::GetPlayer().party_.enemyBox_;
  std::vector<int> all(box.size());
  std::iota(all.begin(), all.end(), 0);
  const auto found = std::ranges::find(box, companion.enemyModel_);
  const int place = found == box.end() ? 0 : static_cast<int>(found - box.begin());
  return CreateEnemyState(all, place, false);
}

SubFormPtr PersonInfo(const Human& person) {
  if (person.IsMonster()) return CompanionInfo(person);
  MapChip* house = person.IsResident() ? person.GetHouseChip() : nullptr;
  return house ? CreateChipInfo(*house) : nullptr;
}

SubFormPtr AreaInfo(MapChip& gate) {
  const Player& player = AppData::GetPlayer();
  const int explored = player.search_.searchIslandIndex_;
  const Island& reachable =
      explored == -1 ? player.GetHomeIsland() : AppData::GetInstance().islandList_[explored];
  if (player.GetCurrentMap().id_ == reachable.id_) return CreateAreaSelect(gate);
  return SubForm::MakeDialog(MyFormBase::LT(u"<0>を\n探検中です", reachable.GetName()));
}

SubFormPtr ChipInfo(MapChip& chip) {
  const Player& player = AppData::GetPlayer();
  MapChip* gate = player.GetCurrentMap().GetParentChip(&chip);
  if (gate && gate->GetArea()) return AreaInfo(*gate);
  if (!chip.IsSelectChip() || !player.IsCurrentMapIsHome() || !chip.building_) return nullptr;
  const bool dojo = chip.GetModel().CheckType(ChipModel::TYPE_DOJO);
  return dojo ? CreateMasterHouse(chip) : CreateChipInfo(chip);
}

SubFormPtr WindowForPointer(GameScene& scene) {
  const Human* person = scene.Focus();
  if (!person) {
    MapChip* chip = scene.pointer.GetCursorChip();
    return chip ? ChipInfo(*chip) : nullptr;
  }
  if (IsIdleAbroad(*person)) return CreateReturnHome(true);
  if (scene.pursuing) return PersonInfo(*person);
  scene.pursuing = true;
  return nullptr;
}

}  // namespace

bool IsIdleAbroad(const Human& person) {
  const Player& player = AppData::GetPlayer();
  return person.IsPlayer() && player.IsCharSearchMap() && player.state_ == Player::STATE_NORMAL;
}

void UpdateFocus(GameScene& scene, Pixel point, bool moved) {
  if (moved) scene.pursuing = false;
  if (moved || (scene.Focus() && !IsInView(*scene.Focus()))) scene.focus.reset();
  if (scene.pointer.IsTouched()) return;

  if (!scene.Focus()) scene.focus = GetHumanAt(point, kCursorReach);
  if (!scene.Focus()) scene.pursuing = false;
  if (scene.pursuing) Pursue(scene.camera, point, *scene.Focus());
}

void OpenWhatIsPointedAt(GameScene& scene) {
  if (SubFormPtr window = WindowForPointer(scene)) scene.form.Push(std::move(window));
}

}  // namespace game
