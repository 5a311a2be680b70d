/*
 * Picks up to three figures for the title and moves each along a straight line to its resting
 * place. The constructor fills `walkers_` once, from the saved block or from the table's first
 * friends, so the enemy table must be loaded by then. Afterwards `steps_` alone decides the
 * picture: `Draw` derives every place and animation frame from it.
 */
#include "game/screens/title/walkers.h"

#include <algorithm>

#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "game/data/character.h"
#include "game/data/enemy.h"
#include "game/numbers/rows.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/util/sprite_pieces.h"
#include "host/base/failures.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/data_input_stream.h"
#include "javalib/jrandom.h"

namespace game {
namespace {

std::vector<int> ReadBefriended() {
  const std::span<const uint8_t> block =
      AppData::GetInstance().SystemBlock(AppData::SYSSAVEB_CAPTURE);
  std::vector<int> befriended;
  if (block.empty()) return befriended;
  ByteArrayInputStream bytes(block);
  DataInputStream stream(bytes);
  for (int species = 0, count = stream.ReadInt(); species < count; ++species) {
    // The byte is read before the table is asked, so a species that the table lacks still uses up
    // its byte and the later ones stay aligned.
    if (stream.ReadByte() == AppData::YES && AppData::GetInstance().enemyList_.Has(species))
      befriended.push_back(species);
  }
  return befriended;
}

std::vector<int> FirstFriends() {
  std::vector<int> species;
  for (const Enemy& monster : AppData::GetInstance().enemyList_) {
    if (monster.firstFriend_) species.push_back(monster.id_);
  }
  return species;
}

// Needs at least two species. Of five, place 0 swaps with one of 0 to 4 and place 1 with one of 1
// to 4, so the two differ. It has a generator of its own because `Chance` is kept for the rules.
void ShuffleFirstTwo(std::vector<int>& species) {
  JRandom chance;
  const int count = static_cast<int>(species.size());
  for (const int place : {0, 1})
    std::swap(species[place], species[place + chance.NextInt(count - place)]);
}

}  // namespace

Walkers::Walkers() {
  constexpr size_t kEnoughToChoose = 3;
  std::vector<int> befriended;
  try {
    befriended = ReadBefriended();
    // Comes after the reading, so a block that fails to read leaves the player out as well.
    walkers_.push_back({kPlayer, {240, 250}, {170, 200}});
  } catch (const std::exception& failure) {
    // The companions then come alone, which is meant.
    host::Failures::Report("reading the befriended monsters for the title", failure);
  }
  if (befriended.size() < kEnoughToChoose) {
    AddCompanions(FirstFriends());
    return;
  }
  ShuffleFirstTwo(befriended);
  AddCompanions(befriended);
}

void Walkers::AddCompanions(std::span<const int> species) {
  if (!species.empty()) walkers_.push_back({species[0], {260, 260}, {189, 213}});
  if (species.size() > 1) walkers_.push_back({species[1], {253, 233}, {214, 213}});
}

// Multiplies before dividing, as `done / kSteps` alone would be 0 until the last step. The
// player's way is (-70, -50), so step 30 gives (240 - 35, 250 - 25) = (205, 225).
Pixel Walkers::PlaceOf(const Walker& walker) const {
  const int done = std::min(steps_, kSteps);
  const Pixel way = walker.end - walker.start;
  return walker.start + Pixel{way.x * done / kSteps, way.y * done / kSteps};
}

void Walkers::Draw(Graphics& g, int top) {
  const auto frameOf = [this](const ResourceManager& archive, int animation) {
    return steps_ > kSteps ? 0 : steps_ % GetSeb(archive, animation).GetMaxFrame();
  };
  // Lower figures are drawn later, over the others. The order changes on the way: the player
  // starts at 250, in front of the second companion's 233, but ends at 200, behind its 213.
  std::ranges::sort(walkers_, {}, [this](const Walker& walker) { return PlaceOf(walker).y; });
  AppData& app = AppData::GetInstance();
  for (const Walker& walker : walkers_) {
    const Pixel at = PlaceOf(walker) + Pixel{0, top};
    if (walker.species == kPlayer) {
      app.charList_[row::characters::PLAYER].Draw(g, at.x, at.y, anim::body::WALK_LEFT,
                                                  frameOf(*app.resBody_, anim::body::WALK_LEFT));
    } else {
      app.enemyList_[walker.species].Draw(g, at.x, at.y, 0, anim::enemy::WALK_LEFT,
                                          frameOf(*app.resEnemy_, anim::enemy::WALK_LEFT));
    }
  }
}

}  // namespace game
