#pragma once

#include <array>

// The lottery at the agency.
namespace game {

enum LotteryCourse : int { kCheapCourse, kDearCourse };
/// In medals, by course.
inline constexpr std::array<int, 2> GACHA_COST{5, 12};

struct Prize {
  enum Kind { kCompanion, kEquipment, kItem };

  Kind kind = kItem;
  int index = 0;  // in the table of its kind
  int level = 1;  // of a companion
};
using Prizes = std::array<Prize, 3>;

bool CanAfford(LotteryCourse course);
/// Takes the medals, rolls what is behind each curtain and gives the chosen prize. A companion
/// waits with the captured ones to be taken in.
Prizes PlayLottery(LotteryCourse course, int curtain);

}  // namespace game
