#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "game/data/base_data.h"
#include "game/data/row_parts.h"

namespace game {

class TableLine;

/// A survival tool. It has levels, wears out and breaks; while it is whole it helps with harvests
/// and opens the way on courses.
class Survival : public BaseData {
 public:
  enum : int {
    TYPE_NONE,
    TYPE_BREAK_WOOD,
    TYPE_BREAK_ROCK,
    TYPE_DIG,
    TYPE_SLEEP,
    TYPE_GROW,
    TYPE_EAT,
    TYPE_HARVEST_UP,
    TYPE_CARRY,
    TYPE_HUNGRY,
    TYPE_MOVE_SEA,
    TYPE_RECYCLE,
    TYPE_MOVE_SKY,
    TYPE_MAPCHIP_CHANGE,
    TYPE_LV_LIMIT,
    TYPE_HIGH_SPEED_MEETING,
    TYPE_VELMO_MAN,
  };
  enum : int { HARVEST_ADD_SPEED, HARVEST_ADD_HARVEST };

  struct LvData {
    struct Effect {
      int kind = HARVEST_ADD_SPEED;
      /// A speed is the low bound alone.
      Range amount;
    };

    void UnPack(TableLine& line);

    /// What the next level costs, by kind of points.
    std::vector<int> lvupPoint_;
    /// Below 0 for a tool that never wears.
    int lifeMax_ = -1;
    std::vector<Effect> mainEffect_;
    Range searchEffect_;
  };

  [[nodiscard]] static Survival UnPack(std::u16string_view text);
  void NewGame() override;
  void ListFields(Fields& fields) override;

  /// The player gets it, whole.
  void Find();
  bool IsUsable() const { return find_ && !break_; }

  // Levels, counted from 0.

  void LvUp();
  int GetLv() const { return lv_; }
  int GetLastLv() const { return std::max(static_cast<int>(std::ssize(lvData_)) - 1, 0); }
  void SetLv(int level) { lv_ = level; }
  const LvData& GetLvData() const { return lvData_.at(static_cast<size_t>(lv_)); }
  /// Empty where it can't be improved.
  std::vector<Points> GetLvupPoint() const;
  /// Whether it has levels at all.
  bool IsLvup() const;
  /// Its name on the next level.
  std::u16string GetAddLvName() const;
  /// What the next level improves.
  std::vector<std::u16string> AddLvText() const;

  // Wear.

  int GetLifeMax() const { return GetLvData().lifeMax_; }
  bool IsNotLife() const { return GetLifeMax() < 0; }
  int GetLifeRatio() const;
  /// Answers whether it is broken now.
  bool UseSubLife(int amount);

  // What it does; nothing for harvests unless it is usable.

  int GetHarvestSpeed(int level) const { return GetMainEffect(level, HARVEST_ADD_SPEED).low; }
  int GetHarvestSpeed() const { return GetHarvestSpeed(lv_); }
  Range GetHarvestAdd(int level) const { return GetMainEffect(level, HARVEST_ADD_HARVEST); }
  Range GetHarvestAdd() const { return GetHarvestAdd(lv_); }
  int GetHarvestSeb() const;
  int GetSearchEffectValue() const { return GetLvData().searchEffect_.Roll(); }

  void DrawIcon(Graphics& g, int x, int y) const;

  // From the table.
  std::u16string name_;
  int sort_ = 0;
  int iconU_ = 0;
  int iconV_ = 0;
  int mainSeb_ = -1;
  /// Its kind.
  int searchPlace_ = TYPE_NONE;
  int special_ = 0;
  std::u16string explain_;
  std::vector<LvData> lvData_;

  // Of one game.
  bool find_ = false;
  bool new_ = true;
  /// Broken.
  bool break_ = false;
  int lv_ = 0;
  int life_ = 0;

 private:
  const LvData* FindLevel(int level) const;
  Range GetMainEffect(int level, int kind) const;
};

}  // namespace game
