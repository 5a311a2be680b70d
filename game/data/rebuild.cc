/*
 * Tells whether a building may become another under a rule from the table. CheckRebuild asks in
 * turn for the right model, a fitting dweller, high enough values and the required neighbours, and
 * stops at the first that fails.
 */
#include "game/data/rebuild.h"

#include <algorithm>

#include "game/data/character.h"
#include "game/data/enemy.h"
#include "game/data/support/table_line.h"
#include "game/island/building.h"
#include "game/island/human/human.h"
#include "game/util/fields.h"
#include "game/world/map/map.h"

namespace game {
namespace {

// A null human, or one whose firstGetHouse_ is false, never suits, whatever the kind. A kind that
// isn't listed accepts anybody who passes that test.
bool Suits(const Rebuild::Dweller& wanted, const Human* human) {
  if (!human || !human->firstGetHouse_) return false;
  switch (wanted.kind) {
    case Rebuild::USE_RESIDENT:
      return human->IsResident() && human->GetCharacter()->occupationID_ == wanted.value;
    case Rebuild::USE_ENEMY:
      return human->IsMonster() && human->enemyModel_->id_ == wanted.value;
    case Rebuild::USE_RESIDENT_ALL:
      return human->IsResident();
    case Rebuild::USE_ENEMY_ALL:
      return human->IsMonster();
    case Rebuild::USE_TOBIRAN:
    case Rebuild::USE_TORVANEL:
    case Rebuild::USE_ZEMBO:
      return false;  // They never live in a house.
    default:
      return true;
  }
}

bool Reaches(const Building& building, std::span<const int> least) {
  // Just the values that the rule lists are compared, and equal is enough: {10, 0} accepts 10 and
  // 0, and an empty list accepts any building.
  for (int param = 0; param < std::ssize(least); ++param) {
    if (building.GetParam(param) < least[param]) return false;
  }
  return true;
}

bool StandsAround(const Map& map, Cell centre, int modelID) {
  for (int y = centre.y - 1; y <= centre.y + 1; ++y) {
    for (int x = centre.x - 1; x <= centre.x + 1; ++x) {
      // The centre itself doesn't count, which leaves eight cells.
      const MapChip* chip = Cell{x, y} == centre ? nullptr : map.mapchips_.Find({x, y});
      if (chip && chip->building_ && chip->GetModelID() == modelID) return true;
    }
  }
  return false;
}

}  // namespace

Rebuild Rebuild::UnPack(std::u16string_view text) {
  Rebuild rule;
  TableLine line(text);
  line.Int(rule.id_, rule.srcChip_, rule.dstChip_)
      .List(rule.requirePoint_)
      .List(rule.requireChips_);
  // An empty list leaves useChar_ unset, and then CheckRebuild doesn't look at the human, who may
  // be null.
  if (const ScriptRow dweller = line.NextList(); dweller.Has(0))
    rule.useChar_ = {dweller[0], dweller.Or(1, 0)};
  return rule;
}

void Rebuild::NewGame() {
  find_ = false;
  new_ = true;
}

void Rebuild::ListFields(Fields& fields) {
  fields.Flag(new_, find_);
}

bool Rebuild::CheckRebuild(const Human* human, const Map& map, const MapChip* chip,
                           int modelID) const {
  if (!chip || !chip->building_ || modelID != srcChip_) return false;
  if (useChar_ && !Suits(*useChar_, human)) return false;
  return Reaches(*chip->building_, requirePoint_) &&
         std::ranges::all_of(requireChips_, [&](int neighbour) {
           return StandsAround(map, chip->GetCell(), neighbour);
         });
}

}  // namespace game
