/*
 * Changes the money and the points and books each change in the account of its type or source.
 * Balance and accounts are kept apart, so a change can be booked in full though the balance took
 * only part of it.
 */
#include "game/island/player/purse.h"

#include <algorithm>
#include <iterator>

namespace game {
namespace {

constexpr int kRoomWithoutStores = 50;
constexpr int kMostPoints = 999;
constexpr int kMostOfUnknownPoints = 100;

// A row outside the table is skipped without an error.
void BookIfKept(auto& table, int row, auto change) {
  if (row >= 0 && row < std::ssize(table)) table[row].Book(change);
}

void StartPeriods(auto& table, bool newYear) {
  for (auto& account : table) {
    account.month = {};
    if (newYear) account.year = {};
  }
}

}  // namespace

void Purse::AddMoney(int type, int64_t change) {
  money_ += change;
  BookIfKept(moneyTable_, type, change);
}

void Purse::AddPoints(int source, POINT type, int change) {
  int32_t& amount = researchPoint_.at(type);
  // Adds in 64 bits so that the sum can't overflow before it is clamped. At 45 of 50 food, a gain
  // of 10 leaves 50.
  amount = static_cast<int32_t>(std::clamp<int64_t>(int64_t{amount} + change, 0, GetMax(type)));
  BookIfKept(pointTables_[type], source, change);
}

int Purse::GetMax(POINT type) const {
  switch (type) {
    case FOOD:
      return std::min(kMostPoints, kRoomWithoutStores + addFoodPointMax_);
    case WOOD:
      return std::min(kMostPoints, kRoomWithoutStores + addWoodPointMax_);
    case GOLD:
      return kMostPoints;
    default:
      return kMostOfUnknownPoints;
  }
}

void Purse::StartMonth(bool newYear) {
  StartPeriods(moneyTable_, newYear);
  for (PointTable& table : pointTables_) StartPeriods(table, newYear);
}

}  // namespace game
