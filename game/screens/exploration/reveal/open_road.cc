/*
 * Drops the cells of a road or railway onto the world map one after another and opens the route
 * once the last has landed. Init gives each cell a frame at which it starts to fall. From then on
 * a single frame counter drives the camera, the impact sounds and the drawing. The counter stands
 * still during the black-out and starts below zero, which leaves the camera time to reach the
 * first cell.
 */
#include "game/data/world_chip_model.h"
#include "game/island/trips/new_land.h"
#include "game/numbers/world_animations.h"
#include "game/screens/exploration/black_out.h"
#include "game/screens/exploration/motion.h"
#include "game/screens/exploration/openers.h"
#include "game/screens/main/game_form.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/state/app_data.h"
#include "game/world/chart/world_map.h"

namespace game {
namespace {

constexpr int kApproachFrames = 20, kDropInterval = 3, kCameraFramesACell = 5;

/// The road or the railway drops onto the world map cell by cell, and opens.
class OpenRoad : public SubScreen {
 public:
  OpenRoad(OpenRoadType type, int client, int islandID)
      : forCars_(type == OPEN_ROAD_TYPE_CAR), client_(client), islandID_(islandID) {}

  void Init() override {
    if (Camera().mode_ == GameForm::MODE_MAIN) blackOut_.Start();
    WorldChips route = App().worldMap_->GetRoadChip(forCars_);
    if (route.empty()) return;
    if (forCars_) std::ranges::reverse(route);
    // Cells start three frames apart, but none before frame 1: a road gets 3, 6, 9 and a railway
    // 1, 3, 6.
    for (int drop = forCars_ ? kDropInterval : 0; const WorldChip* chip : route) {
      pieces_.push_back({chip, std::max(drop, 1)});
      drop += kDropInterval;
    }
    // The ends of the route are copied because Draw reorders pieces_, after which front and back
    // no longer mean first and last.
    first_ = pieces_.front();
    last_ = pieces_.back();
  }

  void Update() override {
    if (blackOut_.IsRunning()) return blackOut_.Advance(ShowWorldMap);
    // An empty route has nothing to show, so it opens on the first update after any black-out.
    if (pieces_.empty() || ++frame_ > last_.drop + drop::kLanded) return Open();
    if (frame_ < 0) {
      // The step runs from 1 to 19 here, as frame_ goes from -19 to -1.
      return LookAt(EaseOut(Camera().GetCursor(), first_.GetPlace(), kApproachFrames,
                            frame_ + kApproachFrames));
    }
    for (const Piece& piece : pieces_) {
      if (frame_ - piece.drop == drop::kImpact) App().PlaySe(RESSND_SE_DESTRUCT);
    }
    // The glide is given five frames a cell: ten cells make 50 frames, though the last cell of
    // such a road already starts to fall at frame 30.
    const int length = kCameraFramesACell * static_cast<int>(pieces_.size());
    LookAt(EaseOut(first_.GetPlace(), last_.GetPlace(), length, frame_ - first_.drop));
  }

  void Draw(Graphics& g) override {
    blackOut_.Draw(g);
    if (frame_ < 0) return;
    const paint::Clip view(g, MapCamera::ViewRect());
    // Sorted anew on each draw because falling changes the heights; pieces lower on the screen are
    // drawn later and cover those behind them.
    std::ranges::sort(pieces_, {}, [this](const Piece& piece) { return GetY(piece); });
    for (const Piece& piece : pieces_) DrawPiece(g, piece);
  }

 private:
  struct Piece {
    const WorldChip* chip = nullptr;
    int drop = 0;  // when it starts to fall

    Pixel GetPlace() const { return {chip->drawX_, chip->drawY_}; }
  };

  static MapCamera& Camera() { return GameForm::Current().Camera(); }
  static void LookAt(Pixel point) { Camera().SetCursor(point.x, point.y, /*limit=*/false); }

  static void ShowWorldMap() {
    App().PlayBgm(AppData::NO_BGM);
    GameForm::Current().ChangeState(GameForm::STATE_MAP);
  }

  void Open() {
    OpenRoute(forCars_, client_, App().islandList_[islandID_]);
    Close();
  }

  int GetY(const Piece& piece) const {
    return piece.chip->drawY_ + drop::Offset(frame_ - piece.drop);
  }

  void DrawPiece(Graphics& g, const Piece& piece) const {
    const WorldChip& chip = *piece.chip;
    const Pixel at = Camera().GetViewOffset() + Pixel{chip.drawX_, GetY(piece) - chip.GetLift()};
    ResourceManager& pictures = *App().resWorldChip_;
    // A raised cell gets its block first, so that the model is painted over it.
    if (chip.height_ != 0)
      paint::Frame(g, pictures, anim::worldchip::BLOCK, at.x, at.y, chip.height_);
    paint::Frame(g, pictures, chip.GetModel()->seb_, at.x, at.y);
  }

  const bool forCars_;
  const int client_, islandID_;
  BlackOut blackOut_;
  std::vector<Piece> pieces_;
  Piece first_, last_;
  int frame_ = -kApproachFrames;  // the camera reaches the route at 0
};

}  // namespace

SubFormPtr CreateOpenRoad(OpenRoadType type, int clientIndex, int islandID) {
  return SubForm::Make<OpenRoad>(SubForm::TYPE_OPEN_ROAD, type, clientIndex, islandID);
}

}  // namespace game
