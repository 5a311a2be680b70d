#pragma once

#include <cstdint>
#include <vector>

namespace game {

/// A group of monsters on the sailing panel, on its way into a battle.
struct Encounter {
  bool waiting = false;  ///< Waits ahead of the traveller instead of moving along the panel.
  int32_t x = 0;
  int32_t row = 0;
  int32_t steps = 0;
  int32_t dir = 0;
  int32_t leader = 0;  ///< The species that stands for the group.
  bool shown = true;
  int32_t group = 0;
  int32_t level = 0;
};

/// The crossing of the world map: how far it has come, whom it meets, and the panel at the bottom
/// of the screen that shows it. A part of `Player`.
struct Voyage {
  enum PanelState : int { SAILING_BOTTOM_STATE_OPEN, SAILING_BOTTOM_STATE_CLOSE };
  static constexpr int BOTTOM_HEIGHT = 41;

  void Start(float length);
  void Advance(float distance);
  void ForgetEncounters();

  void ChangeSailingBottomState(PanelState state);
  void ClearSailingBottomInfo();
  void SailingBottomUpData();

  float sailingMoveLengthNow_ = 0;
  float sailingMoveLengthMax_ = 0;
  PanelState sailingBottomState_ = SAILING_BOTTOM_STATE_CLOSE;
  int32_t sailingBottomHeight_ = 0;
  int32_t sailingBottomFrame_ = 0;
  std::vector<Encounter> mapEnemy_;
  /// Ticks until the next encounter; -1 while nothing counts.
  int32_t mapApperEnemyCount_ = -1;
};

}  // namespace game
