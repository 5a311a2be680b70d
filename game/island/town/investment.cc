/*
 * Decides which research is listed, pays wood into it and sets its progress back after a failure.
 */
#include "game/island/town/investment.h"

#include "game/data/research.h"
#include "game/island/player.h"
#include "game/state/app_data.h"

namespace game {

// Found research stays listed until endBreak_ is set, even while no stage can start.
bool IsListed(const Research& research) {
  return HasStageLeft(research) || (research.IsFind() && !research.endBreak_);
}

bool HasStageLeft(const Research& research) {
  return research.CheckStart() == Research::CHECK_STATE_OK;
}

void Invest(Research& research, int wood) {
  research.investPoint_ += wood;
  AppData::GetPlayer().AddResearchPoint(Player::RESEARCH_ADD_OTHER, Player::WOOD, -wood);
}

bool IsUnderfunded(const Research& research) {
  return research.GetOneHourRatio() <= 1;
}

void SetBack(Research& research) {
  constexpr int64_t kPercentKept = 70;
  // Reckoned from the cost, not from the present progress: a cost of 200 leaves 140. The product
  // is formed in 64 bits so that it can't overflow.
  research.progressPoint_ = static_cast<int>(research.GetCost() * kPercentKept / 100);
}

}  // namespace game
