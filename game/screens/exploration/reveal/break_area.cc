#include <algorithm>
#include <cstdlib>

#include "game/data/area.h"
#include "game/data/character.h"
#include "game/data/chip_model.h"
#include "game/data/island.h"
#include "game/island/player.h"
#include "game/island/trips/new_land.h"
#include "game/numbers/world_animations.h"
#include "game/screens/exploration/motion.h"
#include "game/screens/exploration/openers.h"
#include "game/screens/exploration/reveal/area_scene.h"
#include "game/screens/sub/paint.h"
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
  void Begin() override {
    lastRing_ = NumberTurns([this](const MapChip& chip) {
      const Cell away = chip.GetCell() - gate_->GetCell();
      return std::abs(away.x) + std::abs(away.y);
    });
    area_.searchEnd_ = true;  // from now on the map shows the land wherever the fog has lifted
    LayFog();
  }

  void LayFog() {
    map_->fog_.clear();
    for (const Piece& piece : pieces_) {
      const int age = std::max(GetAge(piece.turn), 0);
      piece.chip->hide_ = age == 0;
      const int left = EaseOut(255, 0, kClearingFrames, age);
      if (left == 0) continue;
      const int opacity = AppData::CheckQuality() ? left : 255;
      map_->fog_.push_back({piece.chip, opacity, 255 - opacity});
    }
  }

  int GetAge(int ring) const { return frame_ - kRingInterval * ring; }

  void Animate() override {
    ++frame_;
    LayFog();
    if (GetAge(lastRing_) > kClearingFrames) Skip();
  }

  void Skip() override {
    ClearArea(area_);
    App().ExeEvent(Form().GetId());
    AnnounceFreePort(area_);
    End();
  }

  void Leave() override {
    if (GetPlayer().IsCharSearchMap()) Push(CreateReturnHome(/*checkDialog=*/true));
  }

  void DrawAbove(Graphics& g, Pixel origin) override {
    constexpr int kFound = 2;
    if (area_.clearFindChar_ == -1) return;
    const Pixel at = origin + GetGateTop();
    const paint::Opacity comingOut(g, EaseOut(0, 255, kClearingFrames, frame_));
    App().charList_[area_.clearFindChar_].Draw(g, at.x, at.y, anim::body::CASTAWAY, kFound);
  }

  int frame_ = 0;
  int lastRing_ = 0;
};

}  // namespace

SubFormPtr CreateBreakArea(Area& area) {
  return SubForm::Make<BreakArea>(SubForm::TYPE_BREAK_AREA, area);
}

}  // namespace game
