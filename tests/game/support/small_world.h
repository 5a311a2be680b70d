#pragma once

#include <gmock/gmock.h>

#include <functional>
#include <string>
#include <vector>

#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/world/map/map.h"
#include "game/world/map_texts.h"
#include "tests/game/support/hang_watch.h"
#include "tests/game/support/screenless_game.h"
#include "tests/game/support/small_tables.h"

namespace game {

/// A new game on the small tables and their drawn maps, with the packaged pictures. The hero is
/// alone, at home and rested. A window closes in the tick that opens it.
class SmallWorld : public ScreenlessGame, private MapTexts {
 public:
  // On the usual home island.
  static constexpr Cell kHeroHouse{4, 4}, kWharf{8, 11}, kBusStop{1, 13};

  explicit SmallWorld(const small::Drawing& homeIsland = small::IslandDrawing(small::kHomeIsland));
  ~SmallWorld() override;

  /// Begins anew, on the tables as they are now.
  void StartGame();
  /// Goes on from a save made now. Whatever pointed into the old game is stale afterwards.
  void SaveAndLoad() { Load(app.WriteGame()); }
  void Load(const Bytes& save);

  static Player& player() { return AppData::GetPlayer(); }
  static Human& Hero() { return *player().human_; }
  static Map& Home() { return player().GetHomeMap(); }
  static int Food() { return player().GetResearchPoint(Player::FOOD); }

  /// Finished, and as a building site.
  static MapChip& Put(Cell cell, int model);
  static MapChip& BeginBuilding(Cell cell, int model);
  /// The tool of this kind.
  Survival& Own(int type);
  /// A fire beast of level 1 that lives on the island.
  Human& AddMonster(int partySlot = -1);
  /// A tourist who has just come by ship, and wants to see so many sights.
  Human& AddGuest(int sights);
  /// The neighbouring island sends a vehicle of this `MOVE_TYPE_`, with two guests a trip.
  void ServePort(int moveType);

  void Tick(int ticks = 1);
  /// False when the ticks ran out first.
  [[nodiscard]] bool RunUntil(const std::function<bool()>& condition, int mostTicks = 5000);
  /// The kinds of the windows that the rules have made so far: "MoveCamera".
  std::vector<std::string> Opened() const;

 private:
  std::u16string ReadIsland(int mapIndex) const override;
  std::u16string ReadChart() const override { return small::ChartText(); }

  const std::u16string homeText_;
};

class SmallWorldTest : public testing::Test, protected SmallWorld {};

}  // namespace game
