#pragma once

#include <array>
#include <span>
#include <vector>

#include "game/util/framework.h"

namespace game {

/// The part of `AppData` that draws maps from the back to the front. Each paint clears a list, has
/// everything register with its depth, sorts and draws; the lists keep their memory.
class DepthLists {
 public:
  enum : int { ZLIST_NORMAL, ZLIST_OFFSCREEN1, ZLIST_OFFSCREEN2, ZLIST_TMP, ZLIST_END };
  enum : int {
    GOBJTYPE_FUKIDASHI,  // draws nothing
    GOBJTYPE_HUMAN,      // person `id` of list `seb`
    GOBJTYPE_MAPCHIP,    // an animation of its archive, as the next three
    GOBJTYPE_VEHICLE,
    GOBJTYPE_GAME,
    GOBJTYPE_EFFECT,
    GOBJTYPE_ENEMY,         // as a person
    GOBJTYPE_HARVEST_ICON,  // `id` is the chip model x `kIconsPerModel` + the icon
    GOBJTYPE_WORLD_CHIP,
    GOBJTYPE_INVEST_HELI,
    GOBJTYPE_MAP_VEHICLE,   // vehicle model `id`, on the world map
    GOBJTYPE_MAIN_VEHICLE,  // and on an island
    GOBJTYPE_FOG,           // over a cell of height `frame`
    GOBJTYPE_CASTAWAY,      // character `id`
    GOBJTYPE_GLOW,          // as `GOBJTYPE_GAME`, but no night darkens it
    GOBJTYPE_END,
  };
  static constexpr int GOBJTYPEBITS_ALL = 0x0FFFFFFF, GOBJTYPEBITS_2D = 1;
  /// An `alpha` is `ALPHA_NORMAL`, or `ALPHA_TRANSLUCENT` plus an opacity from 0 to 255.
  static constexpr int ALPHA_NORMAL = 255, ALPHA_TRANSLUCENT = 1000;
  static constexpr int NO_RIDER = -1;
  static constexpr int kIconsPerModel = 1000;

  struct GameObject {
    int type = 0, id = 0;
    int depth = 0;  // a greater one lies in front
    int seb = 0, frame = 0;
    int x = 0, y = 0;
    int flag = 0;              // a vehicle's height; a fog's opacity; how clear an animation is
    int layer = -1;            // its direction; how much of the ground is added to a fog
    int alpha = ALPHA_NORMAL;  // its rider
    float drawnDepth = 0;      // where the drawing context has put it
  };

  void ClearZSortObjects();
  void ClearZSortObjects(int zlist) { gameObjects_.at(zlist).clear(); }
  void InsertGameObject(int zlist, int type, int id, int depth, int seb, int frame, int x, int y,
                        int flag = 0, int layer = -1, int alpha = ALPHA_NORMAL);
  void InsertVehicleObject(int type, int id, int depth, int x, int y, int height, int frame,
                           int dir, int rideChar = NO_RIDER);

  /// The quick way mixes equal depths, always alike; the other keeps their order.
  void Zsort(int zlist, bool quick = true);
  /// Those whose type has its bit in `typeBits`.
  void DrawZSortObjects(Graphics& g, int zlist, int typeBits = GOBJTYPEBITS_ALL);
  std::span<const GameObject> GetZSortObjects(int zlist) const { return gameObjects_.at(zlist); }

  /// For developers: while `checkDepths_` is set, the people, chips and vehicles that were drawn.
  std::vector<GameObject> depthCheck_;
  bool checkDepths_ = false;

 private:
  std::array<std::vector<GameObject>, ZLIST_END> gameObjects_;
};

}  // namespace game
