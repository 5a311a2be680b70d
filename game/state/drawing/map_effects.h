#pragma once

#include <array>
#include <vector>

#include "game/util/framework.h"

namespace game {

/// The part of `AppData` that holds the short-lived effects on the home island: smoke, badges and
/// hopping sums of money. Their places are those of the map; (ofx, ofy) is how far it is scrolled.
/// They are only shown, and no save has them.
class MapEffects {
 public:
  enum : int {
    EFF_TYPE_DESTRUCT,
    EFF_TYPE_SET_CHIP,
    EFF_TYPE_ADD_POINT,
    EFF_TYPE_ADD_MONEY,
    EFF_TYPE_ADD_HARVEST_MONEY,
  };
  /// The heights of a hop, by frame.
  static constexpr std::array<int, 18> jumpTable_{2, 3, 4, 5, 6, 6, 6, 5, 4,
                                                  3, 2, 1, 0, 0, 0, 0, 0, 0};

  /// The smoke of a building that is torn down.
  void AddEffect(int x, int y);
  /// A badge that tells, after `wait` ticks, how a building changes a value of its neighbour.
  void AddSetChipEffect(int paramType, int change, int x, int y, int wait);
  void AddEffectAddPoint(int pointType, int value, int x, int y);
  void AddEffAddMoney(int money, int x, int y, int anchor);
  void AddEffAddHarvestMoney(int harvest, int money, int x, int y, int anchor);

  void RemoveSetChipEffect();
  void RemoveAllEffects() { effects_.clear(); }
  /// Whether one of this `EFF_TYPE_` runs.
  bool SearchEffect(int type) const;

  /// Once a tick.
  void UpdataEffect();
  /// Smoke is sorted among the buildings; the others are drawn above everything.
  void RegistZSortEffect(int ofx, int ofy) const;
  void DrawMainAreaEffect(Graphics& g, int ofx, int ofy) const;

  struct MapEffect {
    int type = 0;
    int x = 0, y = 0;
    int age = 0;      // in ticks; below 0 while it waits
    int subject = 0;  // which value, kind of points or harvest
    int value = 0;
    int anchor = 0;
  };

 private:
  std::vector<MapEffect> effects_;
};

}  // namespace game
