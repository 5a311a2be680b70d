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
    std::ranges::sort(pieces_, {}, [](const Piece& piece) { return piece.chip->GetDrawY(); });
    HideFromMap(true);
  }

  void HideFromMap(bool hide) {
    for (const Piece& piece : pieces_) piece.chip->hide_ = hide;
  }

  int GetAge(int ring) const { return frame_ - kRingInterval * ring; }

  void Animate() override {
    ++frame_;
    if (GetAge(lastRing_) <= kClearingFrames) return;
    HideFromMap(false);
    Skip();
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

  void DrawPieces(Graphics& g, Pixel origin) override {
    constexpr int kWaiting = 3, kFound = 2;
    DrawCastaway(g, origin, kWaiting);
    for (const Piece& piece : pieces_) {
      const MapChip& chip = *piece.chip;
      const Pixel at = origin + Pixel{chip.GetDrawX(), chip.GetDrawY()};
      const int age = GetAge(piece.turn);
      if (age > 0) {
        DrawCell(g, chip, at, /*fog=*/false, EaseOut(0, 255, kClearingFrames, age));
        if (&chip == gate_) DrawCastaway(g, origin, kFound);
      }
      if (const int fog = EaseOut(200, 0, kClearingFrames, age); fog > 0) {
        DrawCell(g, chip, at, /*fog=*/true, AppData::CheckQuality() ? fog : 255);
      }
    }
  }

  static void DrawCell(Graphics& g, const MapChip& chip, Pixel at, bool fog, int opacity) {
    const paint::Opacity translucent(g, opacity);
    if (!fog && chip.IsWater()) {
      // Tracks that have not opened count as water, and must not show yet.
      return App().chipModel_[ChipModel::SEA_INDEX].Draw(g, at.x, at.y, chip.GetFrame());
    }
    chip.Draw(g, at.x, at.y, fog);
  }

  void DrawCastaway(Graphics& g, Pixel origin, int frame) const {
    if (area_.clearFindChar_ == -1) return;
    const Pixel at = origin + GetGateTop();
    App().charList_[area_.clearFindChar_].Draw(g, at.x, at.y, anim::body::CASTAWAY, frame);
  }

  int frame_ = 0;
  int lastRing_ = 0;
};

}  // namespace

SubFormPtr CreateBreakArea(Area& area) {
  return SubForm::Make<BreakArea>(SubForm::TYPE_BREAK_AREA, area);
}

}  // namespace game
