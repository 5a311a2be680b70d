/*
 * Runs the script commands of a guest's visit, from joining a line to paying. VisitQueue sets the
 * target and ends at once; VisitQueueWait then runs tick after tick until the guest is served at
 * the front or gives up. The two stays keep their step and counter in the command's own arguments
 * and look the building up anew in each tick, so one that is gone ends the stay. Payments are
 * separate commands, inserted ahead of the rest of the script.
 */
#include <algorithm>

#include "game/data/harvest.h"
#include "game/data/vehicle_model.h"
#include "game/island/building.h"
#include "game/island/human/commands.h"
#include "game/island/human/human.h"
#include "game/island/human/remarks.h"
#include "game/island/human/visiting.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"

namespace game::commands {
namespace {

// Kept in the command's first argument between ticks. VisitHotel is done in the tick that sets
// kPaid, so it is VisitAction that comes back to it.
enum VisitStep : int { kEnter, kStay, kPaid };

constexpr int kVisitTime = 31;
constexpr int kHotelTime = 51;
constexpr int kTimeBetweenPayments = 30;
constexpr int kPlatformHeight = 8;
constexpr int kMoneyAboveFoot = 32;
constexpr int kCentred = 2;

// Compares models, not buildings: a replacement of the same model still counts as the target,
// while another model, a building site or a null chip does not.
bool IsTarget(const Human& guest, const MapChip* chip) {
  return chip && chip->GetModelID() == guest.visit_.modelID && !chip->IsBuildingSite();
}

/// The building in which the guest stands, as long as it is the one it came for.
Building* FindHost(const Human& guest) {
  const MapChip* chip = guest.GetUnderChip();
  return IsTarget(guest, chip) ? chip->building_.get() : nullptr;
}

bool IsLeaving(const Human& guest) {
  return guest.state_ == Human::GUEST_STATE_RETURN_ISLAND;
}

// The script has been cleared and the next state queued by then, so callers return this at once.
Progress GiveUp(Human& guest) {
  visiting::ReturnVisitQueue(guest);
  return Progress::kDoneAndWait;
}

Pixel SpotInLine(const Human& guest) {
  const Visit& visit = guest.visit_;
  Pixel spot = AppData::GetVisitOrderPosition(visit.cell, visit.queueIndex, visit.queueDir);
  const VehicleModel& vehicle = AppData::GetInstance().vehicleList_[visit.vehicleModelID];
  if (IsLeaving(guest) && vehicle.moveType_ == VehicleModel::MOVE_TYPE_RAILROAD) {
    // Smaller y is higher up: a spot at y 200 becomes 192.
    spot.y -= kPlatformHeight;
  }
  return spot;
}

/// With all who stand behind it.
void MoveUpIfFree(Human& guest) {
  // Must not be called for the guest at the front, whose index would drop to -1, the mark for
  // having no place. If place 2 is empty, the guests at 3, 4 and 5 become 2, 3 and 4. The place is
  // copied first because the loop lowers the guest's own index too.
  const auto& guests = AppData::GetInstance().humans_[Human::TYPE_GUEST];
  const Cell line = guest.visit_.cell;
  const int place = guest.visit_.queueIndex;
  const auto standsAhead = [&](const auto& other) {
    return other->visit_.queueIndex == place - 1 && other->visit_.cell == line;
  };
  if (std::ranges::any_of(guests, standsAhead)) return;
  for (const auto& other : guests) {
    if (other->visit_.cell == line && other->visit_.queueIndex >= place) --other->visit_.queueIndex;
  }
}

/// Ahead of everything else: first for the oldest goods, if there are any, then for the visit.
void QueuePayment(Human& guest, Building& host) {
  // Each insertion goes to the head of the script, so the calls stand in reverse: the goods' money
  // inserted last is paid first, then comes the wait, then the price of the visit.
  guest.script_.InsertCommandAddMoney(host.GetGuestPrice());
  if (host.shopHarvest_.empty()) return;
  guest.script_.InsertCommandwait(kTimeBetweenPayments);
  guest.script_.InsertCommandHarvestMoney(host.shopHarvest_.front());
  host.shopHarvest_.erase(host.shopHarvest_.begin());
}

/// True in the tick in which the guest's time is over and it pays.
bool Stay(Human& guest, Building& host, int32_t& step, int32_t& counter, int ticks) {
  if (step == kEnter) {
    step = kStay;
    return false;
  }
  // The entering tick is not counted. With 31 ticks and a counter starting at 0, the guest pays in
  // the 32nd tick.
  if (++counter < ticks) return false;
  QueuePayment(guest, host);
  step = kPaid;
  return true;
}

Pixel AboveHead(const Human& guest) {
  return guest.GetPosition() - Pixel{0, kMoneyAboveFoot};
}

}  // namespace

Progress VisitQueue(Human& guest, Command& command) {
  const auto [x, y] = command.Arguments<2>();
  visiting::SetVistQueue(guest, {x, y});
  return Progress::kDoneAndWait;
}

Progress VisitQueueWait(Human& guest, Command& /*command*/) {
  Visit& visit = guest.visit_;
  if (!IsTarget(guest, guest.map_->GetAryMapChip(visit.cell))) return GiveUp(guest);
  // The place is taken in the first tick, while the guest is still on its way: behind a last index
  // of 2 it gets 3.
  if (visit.queueIndex == -1) {
    const int last = AppData::GetVisitLastLineQueueIndex(Human::TYPE_GUEST, visit.cell);
    visit.queueIndex = static_cast<int16_t>(last + 1);
  }
  // A leaving guest joins however long the line is. The balloon is set directly, as GiveUp clears
  // the script.
  if (visit.queueIndex >= Building::GUEST_QUEUE_MAX && !IsLeaving(guest)) {
    guest.SetFukidashi(AppData::BALLOON_MANINKA, remarks::kComplaintTime);
    return GiveUp(guest);
  }
  if (!guest.Move(SpotInLine(guest))) return Progress::kWait;
  guest.dir_ = direction::Opposite(visit.queueDir);
  // False comes back only for a leaving guest without a vehicle, which then asks again in the next
  // tick.
  if (visit.queueIndex == 0) return DoneIf(visiting::ArriveVisitQueue(guest));
  MoveUpIfFree(guest);
  return Progress::kWait;
}

// It stays queued while the guest pays, and ends after that.
Progress VisitAction(Human& guest, Command& command) {
  auto [step, unused, alsoUnused, counter] = command.Arguments<4>();
  Building* host = FindHost(guest);
  if (!host || step == kPaid) return Progress::kDone;
  // The result is not needed: kPaid ends the command when its turn comes again.
  Stay(guest, *host, step, counter, kVisitTime);
  return Progress::kWait;
}

Progress VisitHotel(Human& guest, Command& command) {
  auto [step, counter] = command.Arguments<2>();
  Building* host = FindHost(guest);
  return DoneIf(!host || Stay(guest, *host, step, counter, kHotelTime));
}

Progress AddMoney(Human& guest, Command& command) {
  const auto [money] = command.Arguments<1>();
  const Pixel at = AboveHead(guest);
  AppData::GetPlayer().AddMoney(Player::MONEY_TYPE_GUEST, money);
  AppData::GetInstance().AddEffAddMoney(money, at.x, at.y, kCentred);
  return Progress::kDone;
}

Progress AddHarvestMoney(Human& guest, Command& command) {
  // Must be a valid index into harvestList_; the price is the one at the time of paying.
  const auto [harvest] = command.Arguments<1>();
  const int price = AppData::GetInstance().harvestList_[harvest].price_;
  const Pixel at = AboveHead(guest);
  AppData::GetPlayer().AddMoney(Player::MONEY_TYPE_GUEST, price);
  AppData::GetInstance().AddEffAddHarvestMoney(harvest, price, at.x, at.y, kCentred);
  return Progress::kDone;
}

}  // namespace game::commands
