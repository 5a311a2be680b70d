#pragma once

#include <optional>
#include <vector>

#include "game/util/framework.h"
#include "game/world/grid.h"
#include "game/world/vehicle/vehicle_script.h"

namespace game {

class Fields;
class Island;
class MapChip;
class VehicleModel;
class WorldChip;

/// A ship, car, train or aircraft that brings the guests of one island and takes them away again,
/// for ever. A trip has three legs: over the sea chart to the player's island, on that island to a
/// stop and off again, and back over the chart. Each tick `Control` plans the next leg when the
/// last is over, and `Updata` carries it on. The player owns the vehicles.
class Vehicle {
 public:
  enum State : int { STATE_GO_TOUR_ISLAND, STATE_GO_PORT, STATE_RETURN_HOME_ISLAND };
  using enum VehicleScript::Opcode;
  /// How cars and trains take a leg of their route.
  enum Pace : int { kCruise = -1, kSpeedUp, kSlowDown };
  /// In pixels: where balloons fly over the island, and where helicopters come in.
  static constexpr int SKY_HEIGHT = 60, kHelicopterHeight = 120;

  /// What the flying suit leaves behind for a few ticks.
  struct AfterImage {
    Pixel place;
    int height, dir, life;
  };

  /// Where the vehicle is on one of the two maps, in pixels.
  struct Motion {
    Pixel Place() const { return {static_cast<int>(x), static_cast<int>(y)}; }
    int Height() const { return static_cast<int>(h); }
    void LeaveTrail(int dir);
    /// Takes the step of this tick.
    void Advance();

    float x = 0, y = 0, h = 0;
    float vx = 0, vy = 0;  // of this tick
    std::vector<AfterImage> trail;
  };

  /// To be loaded.
  Vehicle() = default;
  Vehicle(int modelID, int islandID) : modelID_(modelID), islandID_(islandID) {}
  /// Puts it on the chart. False when that has no port, road or railway to start from.
  bool Init();

  void Save(OutputStream& os);
  void Load(InputStream& stream);
  void ListFields(Fields& fields);

  VehicleModel& GetModel() const;
  /// Whether it is on the sea chart.
  bool IsMap() const { return state_ != STATE_GO_PORT; }
  int GetScriptID() const { return script_.HeadOpcode(); }

  void Control();
  void Updata();

  /// Whether it stands at `stop` and lets guests on. Aircraft never do.
  bool IsBoardingAt(Cell stop) const;
  /// A guest gets on, which keeps it there a little longer.
  void Board();

  // On the sea chart: before the depth list is sorted, and after it was drawn.
  void RegistMapZSort(int ofx, int ofy) const;
  void DrawMap(Graphics& g, int ofx, int ofy) const;
  // The same on the island.
  void RegistMainZSort(int ofx, int ofy) const;
  void DrawMain(Graphics& g, int ofx, int ofy) const;

  int modelID_ = 0;
  int islandID_ = 0;  // where its guests come from
  State state_ = STATE_GO_TOUR_ISLAND;
  Motion main_;  // on the island
  Motion map_;   // on the sea chart
  int dir_ = direction::kUp;
  int frame_ = 0;
  VehicleScript script_;
  Cell home_;            // on the sea chart
  Cell stop_ = kNoCell;  // on the island
  int queueIndex_ = -1;  // its place in the line at the stop, 0 in front
  int rideChar_ = -1;    // who is seen in a balloon

 private:
  friend class VehicleDriver;

  // Wheels count their frames in fractions, since they turn with the speed.
  static constexpr int kWheelTurnPerTick = 1000, kWheelTurnPerFrame = 4000;

  /// The water next to a port of the chart.
  static Cell GetPortCircleSea(const WorldChip& port);
  Island& GetIsland() const;
  MapChip* GetUnderChip() const;
  /// The same, but only while the island is shown and the vehicle is on it.
  const MapChip* GetChipInView() const;
  Motion& GetMotion() { return IsMap() ? map_ : main_; }
  int GetRouteClass() const;
  /// Pixels a tick, on the map that it is on.
  float GetSpeed() const;
  /// Heads for the point in this tick; true when it is there.
  bool Move(Pixel to, int pace);
  void Animate();
  void SetAngle();
  void CheckLoaded(Fields& fields) const;

  // The legs of a trip (vehicle_trips.cc).
  void PlanWayThere();
  void PlanVisit();
  void PlanWayBack();
  void PlanChartLeg(Pixel to);
  void PlanArrival();
  std::optional<Pixel> FindChartGoal() const;
  std::optional<Cell> ChooseStop() const;

  float accele_ = 0;       // the share of their speed at which cars and trains go
  int queueModelID_ = -1;  // what stood at the stop when it was chosen
  bool loggedStranding_ = false;
  // Only saves know these.
  int humanNum_ = 0;
  int processStep_ = 0;
  bool hide_ = false;
};

}  // namespace game
