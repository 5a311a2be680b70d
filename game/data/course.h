#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "game/data/base_data.h"
#include "game/data/row_parts.h"

namespace game {

class Area;

/// One way through an area: its length, scenery, events, enemies and loot. `SearchCourse` is a run
/// along it. Battles at sea make a course of their own that belongs to no area.
class Course : public BaseData {
 public:
  static constexpr int LENGTH = 480;
  enum : int { BACK_MOVE_TYPE_GROUND, BACK_MOVE_TYPE_WATER };

  struct PlannedEvent {
    /// 0 to 100; it only sets the order.
    int place = 0;
    int event = 0;
    int leastLevel = 0;
  };
  struct RandomEvent {
    int chance = 0;
    int event = 0;
    int leastLevel = 0;
  };
  struct TimedGroup {
    int timeZone = 0;
    int group = 0;
    int chance = 0;
  };
  struct PointChance {
    int chance = 0;
    int kind = 0;
    Range amount;
  };
  struct Encounter {
    int group = 0;
    /// -1 for a group that is about at all times.
    int timeZone = -1;
  };

  [[nodiscard]] static Course UnPack(std::u16string_view text);
  void NewGame() override;
  void ListFields(Fields& fields) override;

  /// Null when it belongs to none.
  Area* GetArea() const;
  int GetLength() const { return searchLength_; }
  /// Pixels a tick.
  float GetMoveSpeed() const { return 1.625f; }
  std::unique_ptr<ResourceManager> LoadResource() const;

  // Rolls by weight; there is no loot where the list is empty.

  Encounter ChoiceEnemyGroupIndex() const;
  std::optional<Loot> GetRockInfo() const { return GetInfo(getRock_); }
  std::optional<Loot> GetWoodInfo() const { return GetInfo(getWood_); }
  std::optional<Loot> GetCasketInfo() const { return GetInfo(getCasket_); }
  std::optional<Loot> GetGrassInfo() const { return GetInfo(getGrass_); }
  static std::optional<Loot> GetInfo(std::span<const LootRow> rows);
  static std::optional<Loot> GetInfo(const LootRow& row);

  // From the table.
  std::u16string name_;
  bool defHide_ = false;
  int attribute_ = 0;
  int searchBackImg_ = 0;
  int searchBackMove_ = BACK_MOVE_TYPE_GROUND;
  int searchLength_ = 0;
  int surpriseEnemy_ = 0;
  Range eventNum_;
  Range eventInterval_;
  std::vector<PlannedEvent> fixEvent_;
  std::vector<RandomEvent> randomEvent_;
  int battleBack_ = 0;
  std::vector<GroupChance> battleGroup_;
  std::vector<TimedGroup> battleExtGroup_;
  std::vector<PointChance> getPoint_;
  std::vector<LootRow> getCasket_;
  std::vector<LootRow> getRock_;
  std::vector<LootRow> getWood_;
  std::vector<LootRow> getGrass_;
  int areaIndex_ = -1;
  /// Stands in for the area's level where there is no area.
  int areaTmpLv_ = 0;

  // Of one game.
  bool hide_ = false;
  int clearNum_ = 0;
};

}  // namespace game
