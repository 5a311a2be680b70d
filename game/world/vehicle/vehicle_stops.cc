/*
 * Carries out the stops at which a vehicle stands still or touches down: ships at a wharf, cars
 * and trains on their way, balloons on the ground. Each command is a small state machine whose
 * phase and counters live in its own elements, so a stop goes on from tick to tick. They share
 * Unload, which spaces the guests out and passes them through AddGuest to Welcome, and Depart,
 * which gives up the place in line and adds the way out. Vehicle::Board reaches into the same
 * elements from outside to make a vehicle wait.
 */
#include <algorithm>
#include <utility>

#include "framework/util/math/graph.h"
#include "game/data/character.h"
#include "game/data/chip_model.h"
#include "game/data/fix_event.h"
#include "game/data/island.h"
#include "game/data/vehicle_model.h"
#include "game/island/building.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/state/screens.h"
#include "game/world/map/map.h"
#include "game/world/vehicle/landmarks.h"
#include "game/world/vehicle/vehicle_driver.h"

namespace game {
namespace {

// The elements and the phases of the commands.

namespace dock {
enum Element {
  kPhase = 1,
  kCounter,
  kBerthX,
  kBerthY,
  kGuestsLeft,
  kQuayX,
  kQuayY,
  kHeading,
  kQuaySide
};
enum Phase { kBegin, kGlideIn, kUnload, kLastCall, kGlideOut };
constexpr int kGlideTicks = 20;
// Command elements are whole numbers, so tenths keep the fractions that a slow glide needs. A
// glide of {80, -40} is thus 8 pixels in x and -4 in y.
constexpr int kFine = 10;  // its places are in tenths of a pixel
constexpr std::array<Pixel, direction::kCount> kGlides{
    {{80, -40}, {80, 40}, {-80, 40}, {-80, -40}}};
}  // namespace dock

namespace halt {
enum Element { kPhase = 1, kGuestsLeft, kCounter };
enum Phase { kBegin, kUnload, kLastCall, kLeave };
constexpr Pixel kPlatform{4, 2};
}  // namespace halt

namespace land {
enum Phase { kBegin, kDescend, kUnload, kRise };
}

bool HasSightToVisit(const Map& map) {
  // One sight with room in its line is enough; a map without sights gives false, and then no guest
  // is let onto the island.
  return std::ranges::any_of(map.tourPos_, [](const MapChip* sight) {
    return AppData::GetVisitLastLineQueueIndex(Human::TYPE_GUEST, sight->GetCell()) <
           Building::GUEST_QUEUE_MAX;
  });
}

void Welcome(std::shared_ptr<Human> guest) {
  AppData& app = AppData::GetInstance();
  guest->AddCommandState(Human::GUEST_STATE_GO_VISIT);
  app.player_->statistics_.CountGuest();
  FixEvent& firstGuest = app.eventList_[EV_FIRST_VISIT_GUEST];
  if (!firstGuest.CheckEvent()) {
    AppData::Push(Screens::Get().MakeMoveCamera(guest->GetPosition().x, guest->GetPosition().y));
    firstGuest.ExeEvent();
  }
  app.player_->EventFlagOn(Player::FLAG_SHOP_HARVEST_OK);
  // The pointer is moved away here, so this has to stay behind the last use of guest.
  app.humans_[AppData::HUMAN_GUEST].push_back(std::move(guest));
}

}  // namespace

bool Vehicle::IsBoardingAt(Cell stop) const {
  const Command* head = script_.Head();
  if (!head || stop != stop_) return false;
  if (head->opcode() == SCR_SHIP_IN_QUAY) {
    return (*head)[dock::kPhase] == dock::kUnload || (*head)[dock::kPhase] == dock::kLastCall;
  }
  // Balloons and helicopters have other opcodes and therefore never take anyone on board.
  if (head->opcode() != SCR_CAR_STOP && head->opcode() != SCR_STATION) return false;
  return (*head)[halt::kPhase] == halt::kUnload || (*head)[halt::kPhase] == halt::kLastCall;
}

void Vehicle::Board() {
  // This check also guarantees that there is a head command and that it has one of the two layouts
  // below. The counter is element 2 when docking but element 3 at a halt, so the opcode must
  // decide which one is written.
  if (!IsBoardingAt(stop_)) return;
  Command& head = *script_.Head();
  (head.opcode() == SCR_SHIP_IN_QUAY ? head[dock::kCounter] : head[halt::kCounter]) =
      VehicleDriver::kDoorTicks;
}

Progress VehicleDriver::Dock(Command& command) {
  using namespace dock;
  auto [phase, counter, berthX, berthY, guestsLeft, quayX, quayY, heading, quaySide] =
      command.Arguments<9>();
  // The builder sets the heading to kNone, so the vehicle keeps its own direction until
  // BeginDocking has stored it; from then on the stored one is restored every tick.
  if (heading != direction::kNone) vehicle_.dir_ = heading;
  switch (phase) {
    case kBegin:
      return BeginDocking(command);
    case kGlideIn:
      if (Glide(counter, {berthX, berthY}, {quayX, quayY})) phase = kUnload;
      break;
    case kUnload:
      if (Unload(counter, guestsLeft, direction::kSteps.at(quaySide))) phase = kLastCall;
      break;
    case kLastCall:
      // Unload leaves the counter at 0, so normally the first tick here ends the call. If Board
      // has set it to 10, the ship stays for eleven ticks.
      if (--counter < 0) phase = kGlideOut;
      break;
    default:
      if (Glide(counter, {quayX, quayY}, {berthX, berthY}))
        return Depart(landmarks::ShipExit(heading));
  }
  return Progress::kWait;
}

Progress VehicleDriver::BeginDocking(Command& command) {
  using namespace dock;
  const int side = landmarks::FindNeighbour(vehicle_.stop_, ChipModel::TYPE_WHARF);
  // Without a wharf beside the berth there is nowhere to let guests off, so the visit is given up
  // and the vehicle turns home.
  if (side == direction::kNone) return ReturnQueue();
  command[kHeading] = vehicle_.dir_;
  command[kQuaySide] = side;
  command[kBerthX] = vehicle_.main_.Place().x * kFine;
  command[kBerthY] = vehicle_.main_.Place().y * kFine;
  // A berth at x = 120 is stored as 1200; with a glide of 80 the quay is 1280, which Glide turns
  // back into 128.0.
  command[kQuayX] = command[kBerthX] + kGlides[side].x;
  command[kQuayY] = command[kBerthY] + kGlides[side].y;
  command[kGuestsLeft] = vehicle_.GetIsland().GetVehicleGuestNum();
  command[kPhase] = kGlideIn;
  return Progress::kWait;
}

/// True when it is over.
bool VehicleDriver::Glide(int& counter, Pixel from, Pixel to) {
  // Ticks up to 20 move the ship; the one after that only resets the counter, which the next phase
  // needs at 0.
  if (++counter > dock::kGlideTicks) {
    counter = 0;
    return true;
  }
  const auto ease = [&](int start, int end) {
    // The cast comes before the division, or the tenths would be cut off.
    return static_cast<float>(Graph::Easing(start, end, dock::kGlideTicks, counter, 0)) /
           dock::kFine;
  };
  vehicle_.main_.x = ease(from.x, to.x);
  vehicle_.main_.y = ease(from.y, to.y);
  return false;
}

Progress VehicleDriver::Halt(Command& command) {
  using namespace halt;
  auto [phase, guestsLeft, counter] = command.Arguments<3>();
  const bool train = command.opcode() == Vehicle::SCR_STATION;
  switch (phase) {
    case kBegin:
      guestsLeft = vehicle_.GetIsland().GetVehicleGuestNum();
      phase = kUnload;
      break;
    case kUnload:
      // Train guests stand a little off the centre of the cell, on the platform; those from a car
      // get no extra offset here.
      if (Unload(counter, guestsLeft, {}, train ? kPlatform : Pixel())) phase = kLastCall;
      break;
    case kLastCall:
      phase = kLeave;
      break;
    default:
      return Depart(train ? landmarks::RailEnd() : landmarks::RoadEnd());
  }
  return Progress::kWait;
}

Progress VehicleDriver::Land(Command& command) {
  using namespace land;
  auto [phase, guestsLeft, counter] = command.Arguments<3>();
  const MapChip* below = vehicle_.GetUnderChip();
  // The lift of the chip below is the height to land on, so a balloon comes to rest on top of it;
  // with no chip it goes down to 0.
  const int ground = below ? below->GetLift() : 0;
  switch (phase) {
    case kBegin:
      guestsLeft = vehicle_.GetIsland().GetVehicleGuestNum();
      phase = kDescend;
      break;
    case kDescend:
      if (++counter < kClimbTicks) {
        vehicle_.main_.h = Climb(Vehicle::SKY_HEIGHT, ground, counter);
      } else {
        phase = kUnload;
      }
      break;
    case kUnload:
      if (Unload(counter, guestsLeft)) phase = kRise;
      break;
    default:
      if (++counter >= kClimbTicks) return Depart(landmarks::PickSkyGate());
      vehicle_.main_.h = Climb(ground, Vehicle::SKY_HEIGHT, counter);
  }
  return Progress::kWait;
}

float VehicleDriver::Climb(int from, int to, int ticks) {
  constexpr int kBend = 30;
  return static_cast<float>(Graph::Easing(from, to, kClimbTicks, ticks, kBend));
}

/// Lets one guest off whenever the counter has run out. True when none is left.
bool VehicleDriver::Unload(int& counter, int& guestsLeft, Cell step, Pixel offset) {
  // Starting at 0, the counter lets the first guest off at once. It is then set to 10, so ten
  // ticks pass and the eleventh brings the next guest. Once none is left, the end is reported only
  // after the last wait, with the counter back at 0 for the next phase.
  if (--counter >= 0) return false;
  if (guestsLeft <= 0) {
    counter = 0;
    return true;
  }
  counter = kDoorTicks;
  --guestsLeft;
  if (const Character* guest = NextGuest()) AddGuest(*guest, step, offset);
  return false;
}

/// Whoever is seen in the basket gets off first.
const Character* VehicleDriver::NextGuest() {
  if (vehicle_.rideChar_ == -1) return landmarks::PickAny(vehicle_.GetIsland().GetFindGuest());
  // The exchange empties the basket in the same step, so the rider gets off only once and later
  // guests are picked from the island's list.
  return &AppData::GetInstance().charList_[std::exchange(vehicle_.rideChar_, -1)];
}

/// `step` leads from the cell under the vehicle to where the guest stands.
void VehicleDriver::AddGuest(const Character& character, Cell step, Pixel offset) {
  Map& map = AppData::GetPlayer().GetHomeMap();
  const MapChip* below = vehicle_.GetUnderChip();
  // Unload has already counted this guest, so one who is turned away here is not tried again.
  if (!below || !HasSightToVisit(map)) return;
  auto guest = std::make_shared<Human>(Human::TYPE_GUEST, character.id_);
  guest->home_ = below->GetCell() + step;
  guest->SetMap(&map);
  // The pavement lies behind the road.
  const bool byRoad = vehicle_.GetModel().moveType_ == VehicleModel::MOVE_TYPE_ROAD;
  offset.y += byRoad ? -Human::humanMoveOffset_ : Human::humanMoveOffset_;
  guest->SetPosition(Map::GetCellCenter(guest->home_) + offset,
                     byRoad ? Human::DIR_UP : Human::DIR_DOWN);
  guest->visit_.vehicleModelID = vehicle_.modelID_;
  guest->visit_.moveCount = static_cast<int16_t>(vehicle_.GetIsland().GetGuestMoveCount());
  Welcome(std::move(guest));
}

Progress VehicleDriver::Depart(std::optional<Pixel> exit) {
  script_.AddCommandClearQueue();
  // Without an exit the vehicle only leaves the line, and the commands already queued behind take
  // it on from where it stands.
  if (exit) script_.AddCommandMainMoveRoute(*exit);
  return Progress::kDone;
}

}  // namespace game
