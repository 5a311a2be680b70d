#pragma once

#include <memory>
#include <vector>

#include "game/data/enemy.h"
#include "game/screens/battle/battle_scene.h"
#include "game/util/places.h"

namespace game {

/// Shares out the experience of a won battle and counts it up in a window; then shows what each new
/// level has brought. The monsters gain it while it is counted.
class WinSequence final : public BattleCommand {
 public:
  explicit WinSequence(BattleScene& scene);

  void Init() override;
  bool Updata() override;
  void Draw(Graphics& g, int ofx, int ofy) override;

 private:
  enum Step {
    WIN_TELOP,
    WIN_WINDOW_OPEN,
    WIN_APPEAR_CHAR,
    WIN_ADD_EXP,
    WIN_LVUP_WINDOW_OPEN,
    WIN_LVUP_CHECK,
    WIN_LOOK_LV,
  };
  static constexpr int kOpeningFrames = 6, kSlideFrames = 8, kCountFrames = 20, kGainFrames = 20;

  struct Winner {
    Enemy& Monster() const { return *fighter->model_; }
    /// How far something that comes in from the left still has to go.
    int Slid(int from) const;

    std::shared_ptr<Fighter> fighter;
    int share;
    Enemy::Params paramsBefore;
    size_t skillsBefore;
    int slide;  // frames since it began to slide in; below 0 it waits for its turn
    int animation, frame = 0;
    int levelsGained = 0;
  };

  void GoTo(Step step);
  void Animate();
  void ReadVictory();
  bool HasWindowOpened(bool select);
  void SlideIn(bool select);
  void CountUp(bool select);
  void AddExperience();
  void ShowNextLevelUp();
  void ReadLevelUp(bool select);

  // win_sequence_draw.cc
  bool IsLit() const { return clock_ / 8 % 2 == 0; }
  void DrawResults(Graphics& g) const;
  static void DrawPortrait(Graphics& g, const Winner& winner, Pixel at);
  void DrawExperience(Graphics& g, const Winner& winner, Pixel at) const;
  static void DrawLevel(Graphics& g, const Winner& winner, Pixel at);
  void DrawLevelUp(Graphics& g, const Winner& winner) const;
  void DrawGains(Graphics& g, const Winner& winner) const;

  BattleScene* const shown_;  // none for a battle in the background
  std::vector<Winner> winners_;
  Step step_ = WIN_TELOP;
  int frame_ = 0;   // of the step
  int clock_ = 0;   // of the whole
  int focus_ = -1;  // the winner whose new level is shown
};

}  // namespace game
