/*
 * Collects what a map paint has to show as small records, sorts them by depth and draws them from
 * back to front. A record's type picks a function from the table `kDrawers`, and the functions
 * read the shared fields in their own ways, so `flag`, `layer` and `alpha` mean one thing for a
 * fog and another for a vehicle. DrawZSortObjects neither sorts nor empties a list, so Zsort has
 * to come between the last insertion and it. The depth given at insertion only decides the order;
 * the depth in the drawing context is a separate count that sinks with each object drawn.
 */
#include "game/state/drawing/depth_lists.h"

#include <algorithm>

#include "framework/graphics/drawing_scopes.h"
#include "framework/resources/resource_manager.h"
#include "game/data/character.h"
#include "game/data/chip_model.h"
#include "game/data/vehicle_model.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/numbers/interface_animations.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/util/render_queues.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

using Object = DepthLists::GameObject;

/// Moves those behind `depth` to the start, and answers how many they are.
size_t Partition(std::span<Object> objects, int depth) {
  const int last = static_cast<int>(objects.size()) - 1;
  int left = 0, right = last;
  // Equal depths count as in front, so an object exactly at `depth` may change places with another
  // one like it. When the two ends meet on one object, one of the inner loops steps past it, which
  // ends the outer loop.
  while (left <= right) {
    while (left <= last && objects[left].depth < depth) ++left;
    while (right >= 0 && objects[right].depth >= depth) --right;
    if (left < right) std::swap(objects[left++], objects[right--]);
  }
  return static_cast<size_t>(left);
}

/// No library sort: how equal depths come out shows in the picture, and must not change with it.
void QuickSort(std::span<Object> objects) {
  while (!objects.empty()) {
    const int first = objects.front().depth;
    const auto other = std::ranges::find_if(objects, [=](auto& o) { return o.depth != first; });
    if (other == objects.end()) return;
    // The limit is the greater of the first two different depths: the smaller goes behind it and
    // the greater stays, so neither part is empty and the loop must end. Depths 5, 5, 3, 8 split
    // at 5 into 3 and 5, 5, 8; the latter split at 8 into 5, 5 and 8.
    const size_t behind = Partition(objects, std::max(first, other->depth));
    QuickSort(objects.first(behind));
    objects = objects.subspan(behind);
  }
}

void DrawPerson(Graphics& g, AppData& app, const Object& o) {
  app.humans_.at(o.seb).at(o.id)->Draw(g, o.x, o.y);
}

template <std::unique_ptr<ResourceManager> Archives::*archive>
void DrawAnimation(Graphics& g, AppData& app, const Object& o) {
  // With a `flag` of 64 the picture counts 191 and the ground 64, together 255. The test is
  // repeated below so that a mode is popped only where one was pushed.
  if (o.flag != 0) g.PushRenderMode(Graphics::OP_ADD, 255 - o.flag, o.flag);
  (app.*archive)->DrawSeb(g, o.x, o.y, o.seb, o.frame);
  if (o.flag != 0) g.PopRenderMode();
}

void DrawGlow(Graphics& g, AppData& app, const Object& o) {
  // The queue pushed here has no pop of its own; the scope has to give the state back, or later
  // objects would go to the light queue too.
  const StateScope state(g);
  g.PushRenderQueue(kLightQueue);
  DrawAnimation<&Archives::resGame_>(g, app, o);
}

void DrawEffect(Graphics& g, AppData& app, const Object& o) {
  app.DrawEffect(g, o.x, o.y, o.seb, o.frame);
}

void DrawHarvestIcon(Graphics& g, AppData& app, const Object& o) {
  // The object's position is the middle of the icon's lower edge, measured by the first frame. An
  // `id` of 3002 means icon 2 of chip model 3.
  const SpritePiece icon(*app.resGame_, anim::game::HARVEST_ICONS, 0);
  app.chipModel_[o.id / AppData::kIconsPerModel].DrawHarvestIcon(
      g, o.id % AppData::kIconsPerModel, o.x - icon.Width() / 2, o.y - icon.Height());
}

void DrawHelicopter(Graphics& g, AppData& /*app*/, const Object& o) {
  AppData::GetPlayer().heli_.DrawHeli(g, o.x, o.y, true);
}

void DrawChartVehicle(Graphics& g, AppData& app, const Object& o) {
  app.vehicleList_[o.id].DrawMap(g, o.x, o.y, o.flag, o.frame, o.layer);
}

void DrawIslandVehicle(Graphics& g, AppData& app, const Object& o) {
  app.vehicleList_[o.id].DrawMain(g, o.x, o.y, o.flag, o.frame, o.layer, o.alpha);
}

void DrawFog(Graphics& g, AppData& app, const Object& o) {
  g.PushRenderMode(Graphics::OP_ADD, o.flag, o.layer);
  // The side comes before the top, which may cover it; a cell of height 0 has no side.
  if (o.frame != 0) app.resGame_->DrawSeb(g, o.x, o.y, anim::game::UNEXPLORED_SIDE, o.frame);
  app.resGame_->DrawSeb(g, o.x, o.y, anim::game::UNEXPLORED, 0);
  g.PopRenderMode();
}

void DrawCastaway(Graphics& g, AppData& app, const Object& o) {
  app.charList_[o.id].Draw(g, o.x, o.y, anim::body::CASTAWAY, o.frame);
}

/// By type.
constexpr std::array<void (*)(Graphics&, AppData&, const Object&), DepthLists::GOBJTYPE_END>
    kDrawers{[](Graphics&, AppData&, const Object&) {},
             DrawPerson,
             DrawAnimation<&Archives::resChip_>,
             DrawAnimation<&Archives::resVehicle_>,
             DrawAnimation<&Archives::resGame_>,
             DrawEffect,
             DrawPerson,
             DrawHarvestIcon,
             DrawAnimation<&Archives::resWorldChip_>,
             DrawHelicopter,
             DrawChartVehicle,
             DrawIslandVehicle,
             DrawFog,
             DrawCastaway,
             DrawGlow};

bool HasDepthToCheck(const Object& o) {
  return o.type == DepthLists::GOBJTYPE_HUMAN || o.type == DepthLists::GOBJTYPE_MAPCHIP ||
         o.type == DepthLists::GOBJTYPE_MAIN_VEHICLE;
}

}  // namespace

void DepthLists::ClearZSortObjects() {
  for (std::vector<GameObject>& list : gameObjects_) list.clear();
}

void DepthLists::InsertGameObject(int zlist, int type, int id, int depth, int seb, int frame, int x,
                                  int y, int flag, int layer, int alpha) {
  gameObjects_.at(zlist).push_back({type, id, depth, seb, frame, x, y, flag, layer, alpha});
}

// Vehicles reuse fields: the height travels in `flag`, the direction in `layer` and the rider in
// `alpha`. DrawZSortObjects still compares `alpha` with its own limits, so a rider's number must
// stay below ALPHA_TRANSLUCENT.
void DepthLists::InsertVehicleObject(int type, int id, int depth, int x, int y, int height,
                                     int frame, int dir, int rideChar) {
  InsertGameObject(ZLIST_NORMAL, type, id, depth, 0, frame, x, y, height, dir, rideChar);
}

void DepthLists::Zsort(int zlist, bool quick) {
  std::vector<GameObject>& list = gameObjects_.at(zlist);
  // The cast drops the iterator that the library sort returns, since both branches must have the
  // type void.
  quick ? QuickSort(list) : void(std::ranges::stable_sort(list, {}, &GameObject::depth));
}

void DepthLists::DrawZSortObjects(Graphics& g, int zlist, int typeBits) {
  constexpr float kRoomForLight = 16;  // which comes later, but lies behind the next object
  AppData& app = AppData::GetInstance();
  float& currentDepth = g.GetMeshManager().CurrentDepth;
  // Asked once before the loop, because translucent objects change the mode inside it. Asked for
  // each object, the first translucent one would make the loop skip those after it.
  const bool blending =
      g.GetRenderModeOperator() != Graphics::OP_REPL || g.GetRenderModeSrcRatio() != 255;
  for (GameObject& object : gameObjects_.at(zlist)) {
    // The range test comes first, so that a type outside the table is neither used as a shift nor
    // as an index.
    if (!AppData::CheckLength(kDrawers, object.type) || !(typeBits >> object.type & 1)) continue;
    if (blending && object.alpha != ALPHA_NORMAL) continue;
    // An `alpha` of 1128 gives an opacity of 128 and leaves 127 of the ground.
    if (object.alpha >= ALPHA_TRANSLUCENT) {
      // It is meant to stay on for all that lies in front.
      const int opacity = std::min(object.alpha - ALPHA_TRANSLUCENT, 255);
      g.SetRenderMode(Graphics::OP_ADD, opacity, 255 - opacity);
    }
    kDrawers[object.type](g, app, object);
    object.drawnDepth = currentDepth;
    currentDepth -= kRoomForLight;
    // Copied only now, so that the copy has its `drawnDepth`. Clearing the lists does not empty
    // `depthCheck_`; whoever sets `checkDepths_` has to do that.
    if (checkDepths_ && HasDepthToCheck(object)) depthCheck_.push_back(object);
  }
}

}  // namespace game
