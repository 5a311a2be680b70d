#include "game/island/clear_points.h"

#include "game/data/trophy.h"
#include "game/island/player.h"
#include "game/state/app_data.h"

namespace game {

ClearPoints CountClearPoints(const AppData& app) {
  constexpr int64_t kMoneyPerPoint = 10, kDefeatPenalty = 1000;
  ClearPoints points;
  for (const Trophy& trophy : app.trophyList_) {
    if (trophy.IsClear()) points.trophies += trophy.clearPoint_;
  }
  points.funds = std::max<int64_t>(app.player_->GetMoney() / kMoneyPerPoint, 0);
  points.defeats = -kDefeatPenalty * app.player_->statistics_.destroyTeam_;
  return points;
}

bool IsRecord(const AppData& app, const ClearPoints& points) {
  return points.Total() > app.GetHighScore();
}

void FinishGame(AppData& app, const ClearPoints& points) {
  if (IsRecord(app, points)) {
    app.SetHighScore(points.Total());
    app.sysSave_.strs[AppData::SYSSAVES_HIGHSCORE_NAME] = app.player_->islandName_;
  }
  app.player_->EventFlagOn(Player::FLAG_ENDING);
}

int GetClearPointRank(int64_t point) {
  constexpr int64_t kPointsPerRank = 50000;
  return static_cast<int>(std::clamp<int64_t>(point / kPointsPerRank, 1, 5));
}

}  // namespace game
