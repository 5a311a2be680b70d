/*
 * Puts the player, residents and owned monsters on the home map as people, and takes released
 * monsters off it. The people are owned by the lists in AppData; the player keeps only a plain
 * pointer to its own character. InitHuman or loading must have set that pointer before others are
 * added, because they are placed around it. A monster and its person are linked by enemyModel_,
 * which is how the person is found again.
 */
#include <algorithm>
#include <iterator>

#include "game/data/character.h"
#include "game/data/enemy.h"
#include "game/data/support/rolls.h"
#include "game/island/building.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/numbers/rows.h"
#include "game/state/app_data.h"
#include "game/state/screens.h"
#include "game/world/map/map.h"
#include "javalib/exceptions.h"

namespace game {
namespace {

constexpr int kPlacingTries = 1000;
constexpr int kPlacingReach = 2;

std::vector<std::shared_ptr<Human>>& People(Human::Type type) {
  return AppData::GetInstance().humans_[type];
}

Human& AddPerson(Human::Type type, int characterIndex, int state, Map& map) {
  // The list holds shared pointers, so this reference outlives a growth of the list, though not
  // the person's removal from it.
  Human& person = *People(type).emplace_back(std::make_shared<Human>(type, characterIndex));
  person.ChangeState(state);
  person.SetMap(&map);
  return person;
}

Cell RollLandNear(Map& map, Cell middle) {
  for (int tries = 0; tries < kPlacingTries; ++tries) {
    const Cell cell{AppData::GetRand(middle.x - kPlacingReach, middle.x + kPlacingReach),
                    AppData::GetRand(middle.y - kPlacingReach, middle.y + kPlacingReach)};
    const MapChip* chip = map.GetAryMapChip(cell);
    if (chip && !chip->IsWater()) return cell;
  }
  // After 1000 misses the middle itself is returned without a look at what lies there.
  return middle;
}

MapChip* RollFreeHouse(const MapChips& houses) {
  MapChips free;
  std::ranges::copy_if(houses, std::back_inserter(free), [](const MapChip* house) {
    return house->building_ && house->building_->IsEmptyHouse();
  });
  return free.empty() ? nullptr : AnyOf(free);
}

void MoveOut(const Human& person, Map& map) {
  MapChip* house = person.GetHouseChip();
  if (!house) return;
  // The house has to be marked empty before RebuildCheck looks at it.
  house->building_->humanHouseID_ = -1;
  map.RebuildCheck(house);
}

}  // namespace

void Player::InitHuman() {
  Map& home = GetHomeMap();
  // Without a house the player would have nowhere to live, and front() on an empty list is
  // undefined.
  if (home.housePos_.empty()) throw InvalidDataException(u"住居がありません");
  MapChip& house = *home.housePos_.front();
  human_ = &AddPerson(Human::TYPE_RESIDENT, row::characters::PLAYER, Human::STATE_HOME, home);
  human_->MoveInto(house);
  const Pixel middle = house.GetCenter();
  human_->SetPosition(middle, Human::DIR_DOWN);
  SetCursor(MAP_HOME, middle.x, middle.y - Screens::Get().GetMapViewTop());
}

Character& Player::GetCharacter() const {
  return AppData::GetInstance().charList_[human_->characterIndex_];
}

void Player::Draw(Graphics& g, int x, int y, int seb, int frame) const {
  GetCharacter().Draw(g, x, y, seb, frame);
}

void Player::AddMapResident(int characterIndex) {
  Map& home = GetHomeMap();
  Human& resident = AddPerson(Human::TYPE_RESIDENT, characterIndex, Human::STATE_HOME, home);
  resident.MoveHPMax();
  // Has to come before the search for a house, which starts from the cell where the resident
  // stands. If none is found, the resident stays without a home.
  PlaceNearHome(resident);
  const Pixel middle = Map::GetCellCenter(resident.GetCell());
  if (MapChip* house = home.GetNearHumanHouse(middle.x, middle.y)) resident.MoveInto(*house);
}

void Player::AddMapEnemy(const std::shared_ptr<Enemy>& monster) {
  // A monster that already has a person is left as it is, so a second call adds no twin.
  if (std::ranges::count(People(Human::TYPE_ENEMY), monster, &Human::enemyModel_) > 0) return;
  monster->work_ = true;
  Human& person =
      AddPerson(Human::TYPE_ENEMY, monster->boxID_, Human::ENEMY_STATE_HOME, GetHomeMap());
  person.enemyModel_ = monster;
  person.MoveHPMax();
  if (MapChip* house = RollFreeHouse(GetHomeMap().enemyHousePos_)) {
    person.MoveInto(*house);
    person.StandOn(house->GetCell());
  } else {
    PlaceNearHome(person);
  }
  // Comes last, since it may move the monster away from the place it was just given.
  if (monster->IsForce()) JoinTravellingParty(person);
}

void Player::PlaceNearHome(Human& person) {
  const Cell middle = human_->HasHome() ? human_->home_ : human_->GetCell();
  person.StandOn(RollLandNear(GetHomeMap(), middle));
}

// It is out of sight like the rest of the party, and shows again when they all go home.
void Player::JoinTravellingParty(Human& monster) {
  // There are three outcomes. With the player at home and not searching, the monster stays
  // visible. At home but searching, it is hidden at the player's position. Otherwise it is hidden
  // at the first wharf, if there is one, and put in the state of leaving for an island.
  const bool onHomeIsland = IsCharHomeMap() && human_->mapMoveMode_ == Human::MAP_MOVE_MODE_NONE;
  if (onHomeIsland && state_ != STATE_SEARCH) return;
  monster.hide_ = true;
  if (onHomeIsland) return monster.SetPosition(human_->x_, human_->y_, Human::DIR_DOWN);
  const MapChips& wharves = GetHomeMap().ports_[Map::kWharf];
  if (!wharves.empty()) monster.StandOn(wharves.front()->GetCell());
  monster.state_ = Human::ENEMY_STATE_GO_ISLAND;
  monster.processStep_ = 1;
}

void Player::GoodBayEnemy(int index) {
  // A copy of the shared pointer, not a reference: the monster is still needed after its entry in
  // the box is gone. A wrong index throws here, before anything changes.
  const std::shared_ptr<Enemy> monster = party_.enemyBox_.at(index);
  monster->Goodbay();
  auto& people = People(Human::TYPE_ENEMY);
  const auto person = std::ranges::find(people, monster, &Human::enemyModel_);
  if (person != people.end()) {
    // The house is given up while the person still exists, as only the person knows which one it
    // is.
    MoveOut(**person, GetHomeMap());
    people.erase(person);
  }
  std::erase(party_.enemyBox_, monster);
}

}  // namespace game
