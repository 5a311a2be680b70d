/*
 * Counts a monster's recovery inside the command that runs it. Begin records the starting state
 * and must come before Advance, which adds the power of one tick; Cure then writes the full values
 * to the patient at once. All progress lies in the command, so a new Treatment can be built each
 * tick.
 */
#include "game/island/human/treatment.h"

#include <algorithm>

#include "game/data/enemy.h"
#include "game/util/arithmetic.h"
#include "game/util/command.h"

namespace game {
namespace {

/// Magic comes back so many times slower than life, and so does everything to the fallen.
constexpr int kSlower = 5;

}  // namespace

Treatment::Treatment(Enemy& patient, Command& command)
    : patient_(patient),
      alive_(command[3]),
      life_(command[4]),
      magic_(command[5]),
      revival_(command[6]),
      lifeAtStart_(command[7]),
      revivalNeeded_(command[7]),
      magicAtStart_(command[8]) {}

void Treatment::Begin() {
  // Fixed for the whole treatment, and decides which meaning the shared place has.
  alive_ = !patient_.IsDead();
  if (!alive_) {
    // Maxima of 50 life and 10 magic need (5000 + 1000) * 5 = 30000.
    revivalNeeded_ = (FullLife() + FullMagic()) * kSlower;
    return;
  }
  lifeAtStart_ = patient_.battleHP_;
  magicAtStart_ = patient_.battleMP_;
  life_ = lifeAtStart_ * kHundredths;
  magic_ = magicAtStart_ * kHundredths;
}

bool Treatment::Advance(int power) {
  if (!alive_) {
    revival_ += power;
    return revival_ > revivalNeeded_;
  }
  life_ = std::min(life_ + power, FullLife());
  // At least a little, or a weak house would keep its patient for ever.
  magic_ = std::min(magic_ + std::max(power / kSlower, 1), FullMagic());
  return life_ == FullLife() && magic_ == FullMagic();
}

void Treatment::Cure() {
  patient_.battleHP_ = FullLife() / kHundredths;
  patient_.battleMP_ = FullMagic() / kHundredths;
}

bool Treatment::IsOvertaken() const {
  if (!alive_) return !patient_.IsDead();
  // One point of difference is enough, up or down.
  return patient_.battleHP_ != lifeAtStart_ || patient_.battleMP_ != magicAtStart_;
}

int Treatment::GetPercent() const {
  if (!alive_) return Arithmetic::GetRatio(revival_, revivalNeeded_);
  return life_ < FullLife() ? Arithmetic::GetRatio(life_, FullLife())
                            : Arithmetic::GetRatio(magic_, FullMagic());
}

int Treatment::FullLife() const {
  return patient_.GetParam(Enemy::PARAM_HP_MAX) * kHundredths;
}

int Treatment::FullMagic() const {
  return patient_.GetParam(Enemy::PARAM_MP_MAX) * kHundredths;
}

}  // namespace game
