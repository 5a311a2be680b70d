#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "game/island/human/human_script.h"
#include "game/island/human/job.h"
#include "game/island/human/visit.h"
#include "game/util/framework.h"
#include "game/world/grid.h"
#include "game/world/route/route_map.h"

namespace game {

class Character;
class Enemy;
class Fields;
class Map;
class MapChip;

/// A resident, a guest or a monster on an island. `AppData` owns them, in a list for each kind.
///
/// Everybody follows a queue of commands. In each tick `Control` fills the queue if it has run
/// empty, by the person's kind and state (`decisions.h`), and `Update` carries out its head, and
/// the next, until one needs more time (`commands.h`). Commands keep their progress in themselves,
/// so a save catches a person in the middle of anything. Whoever finds the world changed under a
/// command gives it up and decides anew: nobody waits for what cannot come.
class Human {
 public:
  enum Type : int { TYPE_RESIDENT, TYPE_GUEST, TYPE_ENEMY, TYPE_END };

  // What `state_` means depends on the kind.
  enum : int {
    STATE_NORMAL,
    STATE_HOME,
    STATE_MOVE,
    STATE_WORK,
    STATE_HOME_LESS,
    STATE_BUILD,
    STATE_GO_ISLAND,
    STATE_GO_AREA,
    STATE_SEARCH_ISLAND,
    STATE_REMOVED,

    ENEMY_STATE_HOME = 0,
    ENEMY_STATE_WORK,
    ENEMY_STATE_GO_AREA,
    ENEMY_STATE_HOME_LESS,
    ENEMY_STATE_GO_ISLAND,
    ENEMY_STATE_IN_PORT,

    GUEST_STATE_GO_VISIT = 0,
    GUEST_STATE_VISIT,
    GUEST_STATE_GO_HOTEL,
    GUEST_STATE_HOTEL,
    GUEST_STATE_RETURN_ISLAND,
    GUEST_STATE_DEAD,
  };

  /// Up is towards the top right of the screen, right towards the bottom right.
  enum : int { DIR_UP, DIR_RIGHT, DIR_DOWN, DIR_LEFT, DIR_END };
  enum VehicleType : int8_t {
    VEHICLE_TYPE_NONE,
    VEHICLE_TYPE_RAFT,
    VEHICLE_TYPE_BALLOON,
    VEHICLE_TYPE_VELMOMAN,  // The flying suit.
  };
  /// At sea and in the sky the position is one of the world map.
  enum MapMoveMode : int8_t { MAP_MOVE_MODE_NONE, MAP_MOVE_MODE_SEA, MAP_MOVE_MODE_SKY };

  /// Pixels a tick.
  static constexpr float BASE_SPEED = 2.23f;
  /// People stand this far below the middle of their cell.
  static constexpr int humanMoveOffset_ = 8;
  /// Of the balloon and the suit, in pixels.
  static constexpr int kFlyingHeight = 60;
  /// `drawH_` counts these to the pixel.
  static constexpr int kHeightUnit = 4096;

  /// To be filled by `Load`.
  Human() = default;
  /// Takes the next free id. Whoever makes it gives it a map, a place and a state.
  Human(Type type, int characterIndex);

  // A tick, in this order.

  void Control();
  /// False when the person is to leave its list.
  bool Update();
  /// Lets the drawn position follow.
  void RecordPosition();

  // Who it is.

  bool IsResident() const { return type_ == TYPE_RESIDENT; }
  bool IsGuest() const { return type_ == TYPE_GUEST; }
  bool IsMonster() const { return type_ == TYPE_ENEMY; }
  bool IsPartyMonster() const;
  bool IsPlayer() const;
  /// The player's own person stands still while a battle runs in the background.
  bool IsInBattle() const;
  /// None for a character index of -1.
  Character* GetCharacter() const;
  void ChangeState(int state);
  /// Whether `flag_` has the bit with this value.
  bool Check(int bit) const;
  /// Stops it for good; its list lets go of it.
  void Dispose();

  // Orders from outside; `script_` takes all others.

  void AddCommandState(int state) { script_.AddCommandState(state); }
  void AddCommandWait(int wait) { script_.AddCommandWait(wait); }
  void AddCommandHide(bool hide) { script_.AddCommandHide(hide); }
  void ClearScript() { script_.Clear(); }
  /// Drops the job, the queue and the balloon, and goes on in this state.
  void Interrupt(int state);
  /// Sends a resident or a monster home: on foot, or `atOnce` and exhausted.
  void GoHome(bool atOnce = false);
  void ClearWork();

  // Where it is.

  void SetMap(Map* map) { map_ = map; }
  void SetPosition(float x, float y, int dir);
  void SetPosition(Pixel at, int dir);
  /// At once, facing down.
  void StandOn(Cell cell) { SetPosition(StandingPoint(cell), DIR_DOWN); }
  /// People stand a little below the middle of a cell.
  static Pixel StandingPoint(Cell cell);
  /// Cut to whole pixels.
  Pixel GetPosition() const { return {static_cast<int>(x_), static_cast<int>(y_)}; }
  Cell GetCell() const;
  MapChip* GetUnderChip() const;
  /// Wades in a river.
  bool CheckOnWater() const;
  bool CheckOnSea() const;
  /// Whether the straight line between two places, counted in cells, keeps off the sea.
  bool CheckSeaRoute(float fromXi, float fromYi, float toXi, float toYi) const;
  bool CheckSailing() const { return mapMoveMode_ == MAP_MOVE_MODE_SEA; }
  bool CheckFloat() const { return mapMoveMode_ == MAP_MOVE_MODE_SKY; }

  // Walking.

  /// Heads for the point in this tick; true when it is there.
  bool Move(Pixel to, float rapid = 0);
  float GetMoveSpeed() const;
  /// Queues the moves of a route, over the island or, when sailing, the world map. Answers
  /// where it ends.
  Pixel MoveStart(Pixel goal, int rapid = 0, int offset = 0);

  // Home and strength.

  bool HasHome() const { return home_.x != -1 && home_.y != -1; }
  /// Makes the house its home, and itself the house's dweller.
  void MoveInto(MapChip& house);
  /// None unless the building there knows it as its dweller.
  MapChip* GetHouseChip() const;
  int GetMoveHPMax() const;
  bool CheckMoveHPMax() const { return moveHP_ >= GetMoveHPMax(); }
  void MoveHPMax() { moveHP_ = GetMoveHPMax(); }
  int GetWorkPow() const;
  int GetHealPow() const;

  // Drawing.

  bool Visible() const { return !hide_ && hideCount_ < 1; }
  void SetFukidashi(int balloon, int time) { fukidashi_ = {balloon, 0, time}; }
  void ClearFukidashi();
  struct Look {
    int seb = 0;
    int frame = 0;
  };
  Look GetDrawInfo() const;
  /// Shown, and on known land or sea of the map that the player looks at.
  bool IsInView() const;
  /// `index` is the person's place in its list.
  void RegistZSort(int index, int ofX, int ofY);
  /// The body, with its foot at this point of the screen.
  void Draw(Graphics& g, int px, int py);
  /// What shows above everything: gauges, balloons and the gains of work.
  void DrawOpt(Graphics& g, int ofX, int ofY);

  // Saves.

  void Save(OutputStream& os);
  void Load(InputStream& stream);
  /// Finds its map and its monster, once the player has been loaded.
  void DeserializeFinal();

  int32_t id_ = 0;
  Type type_ = TYPE_RESIDENT;
  /// For a monster its box number.
  int32_t characterIndex_ = 0;
  std::shared_ptr<Enemy> enemyModel_;

  int32_t state_ = 0;
  /// How far the state has come.
  int32_t processStep_ = 0;
  HumanScript script_;
  /// Stamina: work and a guest's walk spend it.
  int32_t moveHP_ = 0;
  /// For a guest the port where it came.
  Cell home_ = kNoCell;
  /// It has had a finished house.
  bool firstGetHouse_ = false;
  Job job_;
  Visit visit_;

  /// One of the player's; none until the person is placed.
  Map* map_ = nullptr;
  float x_ = 0;
  float y_ = 0;
  /// The step of this tick.
  float vx_ = 0;
  float vy_ = 0;
  int32_t dir_ = DIR_DOWN;
  /// The `RouteClass` of its routes.
  int32_t moveState_ = C3TYPE_DEFAULT;
  MapMoveMode mapMoveMode_ = MAP_MOVE_MODE_NONE;
  VehicleType vehicleType_ = VEHICLE_TYPE_NONE;
  /// The choice of vehicle, until the departure has read its answer. No save holds it.
  std::shared_ptr<FormBase> dialog_;

  /// The smoothed position.
  int32_t drawX_ = 0;
  int32_t drawY_ = 0;
  /// Eases towards `riseHeight_`, the height of the ground in pixels.
  int32_t drawH_ = 0;
  int32_t riseHeight_ = 0;
  /// Where on the screen it was last painted.
  Pixel paint_{};
  int32_t frame_ = 0;
  /// Ticks since it was made or loaded.
  int32_t loopFrame_ = 0;
  /// An animation that replaces the usual one for this tick, or -1.
  int32_t overwriteSeb_ = -1;
  bool hide_ = false;
  /// Hidden for so many more ticks.
  int32_t hideCount_ = 0;

  struct SpeechBalloon {
    int32_t number = -1;  ///< A `BALLOON_` of `AppData`, or -1.
    int32_t time = 0;
    int32_t timeMax = 0;
  };
  SpeechBalloon fukidashi_;

  /// A fading picture that the flying suit leaves behind.
  struct AfterImage {
    Pixel at{};
    int height = 0;
    int dir = 0;
    int life = 0;
    bool onWorldMap = false;
  };
  std::vector<AfterImage> velmomanTrack_;

 private:
  friend class Fields;

  void ListFields(Fields& fields);
  void ListLook(Fields& fields);
  void ListWorker(Fields& fields);
  void RestartPositionHistory();
  void FollowGround();
  void CountTimers();
  void AnimateWalk();
  void FaceAlongVelocity();
  int ConvMoveType() const;
  Pixel MoveStartWorld(Pixel goal, int rapid, int offset);
  void ReturnToHomeIsland();
  void WalkHome();
  void AppearAtHome();

  /// The position of the tick before.
  float lastX_ = 0;
  float lastY_ = 0;
  /// Only a save sets it.
  int32_t flag_ = 0;
  /// How a save names the map and the monster.
  int32_t mapIndexTmp_ = -1;
  int32_t enemyModelIndexTmp_ = -1;
};

}  // namespace game
