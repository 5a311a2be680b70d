/*
 * Lifts the fog from a cleared area and then has it recorded as cleared. Begin groups the cells
 * into rings, Animate fades them one ring after another, and Skip settles the result. Skip is thus
 * both the normal ending and the way out for an area without cells, so it has to work without
 * Begin having run.
 */
#include <algorithm>
#include <cstdlib>

#include "game/data/area.h"
#include "game/data/island.h"
#include "game/island/player.h"
#include "game/island/trips/new_land.h"
#include "game/screens/exploration/motion.h"
#include "game/screens/exploration/openers.h"
#include "game/screens/exploration/reveal/area_scene.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"

namespace game {
namespace {

constexpr int kClearingFrames = 12, kRingInterval = 3;

/// A cleared area: ring by ring from its gate, the fog gives way to the land.
class BreakArea : public AreaScene {
 public:
  explicit BreakArea(Area& area) : AreaScene(area, area.GetIsLand().id_) {}

 private:
  void Approach() override {
    if (area_.clearFindChar_ == -1) return;
    area_.drawObject_ = false;  // so far the same person stood for the area
    map_->castaway_ = {gate_, area_.clearFindChar_};
  }

  void Begin() override {
    lastRing_ = NumberTurns([this](const MapChip& chip) {
      const Cell away = chip.GetCell() - gate_->GetCell();
      return std::abs(away.x) + std::abs(away.y);
    });
  }

  // Held at 0 until the ring's turn: ring 4 starts after frame 12 and is fully lifted at frame 24.
  int GetAge(int ring) const { return std::max(frame_ - kRingInterval * ring, 0); }

  void Animate() override {
    ++frame_;
    for (const Piece& piece : pieces_) {
      piece.chip->lifted_ = EaseOut(0, 255, kClearingFrames, GetAge(piece.turn));
    }
    if (GetAge(lastRing_) > kClearingFrames) Skip();
  }

  void Skip() override {
    ClearArea(area_);
    // These values served only the animation, so they are taken back in the same update that
    // clears the area.
    for (const Piece& piece : pieces_) piece.chip->lifted_ = 0;
    map_->castaway_.reset();
    App().ExeEvent(Form().GetId());
    AnnounceFreePort(area_);
    End();
  }

  void Leave() override {
    if (GetPlayer().IsCharSearchMap()) Push(CreateReturnHome(/*checkDialog=*/true));
  }

  int frame_ = 0;
  int lastRing_ = 0;
};

}  // namespace

SubFormPtr CreateBreakArea(Area& area) {
  return SubForm::Make<BreakArea>(SubForm::TYPE_BREAK_AREA, area);
}

}  // namespace game
