/*
 * Describes the guests' vehicles: reads a model's row, finds a model by its way of travelling and
 * level, names the port it needs, and draws it. DrawMap and DrawMain both choose by vehicleType_,
 * not by moveType_, and draw nothing for a type they do not list. What flies is raised by
 * `height`, while ships, cars and trains ignore it. On the world map seb_ matters for cars and
 * trains alone; the other types have fixed pictures there.
 */
#include "game/data/vehicle_model.h"

#include "game/data/character.h"
#include "game/data/chip_model.h"
#include "game/data/support/pictures.h"
#include "game/data/support/table_line.h"
#include "game/numbers/interface_animations.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"

namespace game {
namespace {

bool ComesCloser(int dir) {
  return dir == VehicleModel::ANGLE_RIGHT || dir == VehicleModel::ANGLE_DOWN;
}

/// Cars and trains have two frames from behind, then two from the front.
int WheelFrame(int frame, int dir) {
  // Frame 5 gives 1 for a car going up or left, and 3 for one going right or down.
  return frame % 2 + (ComesCloser(dir) ? 2 : 0);
}

void DrawBalloon(Graphics& g, int seb, int x, int y, int height, int rider) {
  enum { kShadow, kBalloon };
  AppData& app = AppData::GetInstance();
  // The shadow stays on the ground at `y`; the balloon rises above it by `height`.
  app.resVehicle_->DrawSeb(g, x, y, seb, 0, kShadow);
  app.resVehicle_->DrawSeb(g, x, y - height, seb, 0, kBalloon);
  if (rider == -1) return;
  const Character& person = app.charList_[rider];
  // The basket hides all but the head and shoulders.
  g.PushImageClip(x - 12, y - height - 28, 24, 20);
  // With y at 100 and a height of 40 the clip spans 32 to 52, while the person is placed at 60, so
  // the lower part is cut away.
  person.Draw(g, x, y - height, anim::body::WALK_RIGHT, 0);
  g.PopImageClip();
}

void DrawFlyer(Graphics& g, int seb, int x, int y, int dir, int opacity) {
  // Zero or less, as with DrawMain's default option of -1, draws in the ordinary way. An opacity
  // of 100 passes 100 and 155 to the blending.
  if (opacity > 0) g.SetRenderMode(Graphics::OP_ADD, opacity, 255 - opacity);
  AppData::GetInstance().resVehicle_->DrawSeb(g, x, y, seb, dir);
  // Back to the default mode, or whatever is drawn next would be blended too.
  if (opacity > 0) g.SetRenderMode();
}

}  // namespace

VehicleModel VehicleModel::UnPack(std::u16string_view text) {
  VehicleModel model;
  TableLine line(text);
  line.Int(model.id_)
      .Text(model.name_)
      .Int(model.moveType_, model.lv_, model.vehicleType_, model.seb_);
  return model;
}

int VehicleModel::FindIndex(int moveType, int level) {
  for (const VehicleModel& model : AppData::GetInstance().vehicleList_) {
    // The first match in table order wins, and its id is returned, not a counted position.
    if (model.moveType_ == moveType && model.lv_ == level) return model.id_;
  }
  return -1;
}

int VehicleModel::GetPortType() const {
  switch (moveType_) {
    case MOVE_TYPE_ROAD:
      return ChipModel::VEHICLE_PORT_BUSSTOP;
    case MOVE_TYPE_RAILROAD:
      return ChipModel::VEHICLE_PORT_STATION;
    case MOVE_TYPE_SKY:
      return ChipModel::VEHICLE_PORT_HELIPORT;
    default:
      // MOVE_TYPE_SEA ends up here, as would an unknown value.
      return ChipModel::VEHICLE_PORT_WHARF;
  }
}

void VehicleModel::DrawMap(Graphics& g, int x, int y, int height, int frame, int dir,
                           int layer) const {
  using namespace anim::game;
  AppData& app = AppData::GetInstance();
  ResourceManager& small = *app.resGame_;
  switch (vehicleType_) {
    case TYPE_SHIP:
      // Ships split the directions differently from ComesCloser: up and right share picture 1,
      // down and left picture 0.
      return small.DrawSeb(g, x, y, SMALL_SHIP, dir == ANGLE_UP || dir == ANGLE_RIGHT ? 1 : 0);
    case TYPE_CAR:
    case TYPE_TRAIN:
      return app.resVehicle_->DrawSeb(g, x, y, seb_, WheelFrame(frame, dir));
    case TYPE_HELI:
      return small.DrawSeb(g, x, y - height, ComesCloser(dir) ? HELICOPTER_RIGHT : HELICOPTER_LEFT,
                           frame, layer);
    case TYPE_BALLOON:
      return small.DrawSeb(g, x, y - height, SMALL_BALLOON, 0, layer);
    case TYPE_VELMOMAN:
      return small.DrawSeb(g, x, y - height, SMALL_FLYER, ComesCloser(dir) ? frame + 1 : frame);
  }
}

void VehicleModel::DrawMain(Graphics& g, int x, int y, int height, int frame, int dir,
                            int option) const {
  ResourceManager& vehicles = *AppData::GetInstance().resVehicle_;
  switch (vehicleType_) {
    case TYPE_SHIP:
      return vehicles.DrawSeb(g, x, y, seb_, dir);
    case TYPE_CAR:
    case TYPE_TRAIN:
      return vehicles.DrawSeb(g, x, y, seb_, WheelFrame(frame, dir));
    case TYPE_HELI:
      return vehicles.DrawSeb(g, x, y - height, seb_, frame % 2);
    case TYPE_BALLOON:
      return DrawBalloon(g, seb_, x, y, height, option);
    case TYPE_VELMOMAN:
      return DrawFlyer(g, seb_, x, y - height, dir, option);
  }
}

}  // namespace game
