#pragma once

#include <algorithm>
#include <cstdint>

namespace game {

class AppData;

/// The score of a finished game.
struct ClearPoints {
  int64_t trophies = 0;
  int64_t funds = 0;
  int64_t defeats = 0;  // a penalty, so never above 0

  int64_t Total() const { return std::max<int64_t>(trophies + funds + defeats, 0); }
};

ClearPoints CountClearPoints(const AppData& app);
bool IsRecord(const AppData& app, const ClearPoints& points);
/// Keeps a record. The player may go on, but nothing counts for the scores any more.
void FinishGame(AppData& app, const ClearPoints& points);
/// From 1 to 5.
int GetClearPointRank(int64_t point);

}  // namespace game
