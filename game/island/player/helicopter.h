#pragma once

#include <cstdint>

#include "game/util/framework.h"

namespace game {

class WorldChip;

/// The helicopter that takes an investment to another island and comes back. Each way it spins up,
/// climbs, flies, descends and spins down. Places and heights are in 1/4096 of a pixel of the world
/// map, heights negative upwards. A part of `Player`.
class Helicopter {
 public:
  enum State : int { HELI_STATE_NONE, HELI_STATE_GO_ISLAND, HELI_STATE_RETURN_HOME };
  enum class Step : int { kSpinUp, kClimb, kFly, kDescend, kSpinDown };

  bool IsFlying() const { return heliState_ != HELI_STATE_NONE; }
  void InitHeli() { *this = {}; }
  void GoInvestHeli(const WorldChip& destination, int investType);
  void ReturnInvestHeli();
  /// One tick. True when it has landed abroad and opened the investment screen, which sends it
  /// back.
  bool ProHeli();
  void DrawHeli(Graphics& g, int ofx, int ofy, bool shadow) const;

  State heliState_ = HELI_STATE_NONE;
  int32_t heliGoIsland_ = -1;
  Step heliStep_ = Step::kSpinUp;
  int32_t heliPosX_ = 0;
  int32_t heliPosY_ = 0;
  int32_t heliHeight_ = 0;
  int32_t heliFrame_ = 0;
  int32_t heliWait_ = 0;
  int32_t heliGoalX_ = 0;
  int32_t heliGoalY_ = 0;
  int32_t heliGoalHeight_ = 0;
  int32_t heliInvestType_ = 0;

 private:
  void HeadFor(const WorldChip& chip);
  void TakeOffFromGoal(State state);
  void Begin(Step step);
  void TurnRotor();
  void SpinUp();
  void EaseHeight(int height, int ticks, Step next);
  void Fly();
  /// True once the rotor stands.
  bool SpinDown();
  bool Arrive();
};

}  // namespace game
