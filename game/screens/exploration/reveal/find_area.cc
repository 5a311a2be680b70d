/*
 * Stages the discovery of an area on one running frame count. Begin works out in advance when the
 * cells fall and when flash, figures and title start; LayFog and DrawAbove then compare frame_
 * with these times. The fog lies in the map's own list only until Open clears it and reveals the
 * area. If the player is elsewhere, a black-out leads back to the former map.
 */
#include <random>

#include "game/data/area.h"
#include "game/data/island.h"
#include "game/island/player.h"
#include "game/island/trips/new_land.h"
#include "game/screens/exploration/motion.h"
#include "game/screens/exploration/openers.h"
#include "game/screens/exploration/reveal/area_scene.h"
#include "game/screens/exploration/reveal/smoke.h"
#include "game/screens/sub/paint.h"
#include "game/world/map/map.h"

namespace game {
namespace {

constexpr int kDropsAFrame = 2, kFlashFrames = 2;
constexpr int kFigureInterval = 10, kFigureHopFrames = 31;

/// A new area: its fog drops onto the map and flashes, its figures jump out of smoke, and its name
/// rises. Only then is it open.
class FindArea : public AreaScene {
 public:
  explicit FindArea(Area& area) : AreaScene(area, area.GetIsLand().mapIndex_) {}

  void Update() override {
    // An area that is already open needs no showing, so the screen closes at its first count.
    if (loopCounter_ == 1 && !area_.hide_) return Close();
    AreaScene::Update();
  }

 private:
  void Begin() override {
    const int lastColumn = NumberTurns([](const MapChip& chip) { return chip.GetAX(); });
    // Shuffling comes after the turns are numbered, as that sorts the cells: they fall in a mixed
    // order but flash column by column. The seed comes from the area's id, so the same area falls
    // the same way each time.
    std::ranges::shuffle(pieces_, std::minstd_rand(static_cast<unsigned>(area_.id_ + 1)));
    for (int place = 0; Piece & piece : pieces_) {
      // Two cells a frame, but none at frame 0: places 1 to 3 get frame 1, places 4 and 5 frame 2.
      // The last cell in the list is the last to fall.
      piece.drop = std::max(1, (++place) / kDropsAFrame);
    }
    horizon_ = map_->bbox_.Y;
    for (const Piece& piece : pieces_) horizon_ = std::min(horizon_, piece.chip->GetDrawY());
    flashStart_ = pieces_.back().drop + drop::kLanded + 1;
    figuresStart_ = flashStart_ + lastColumn + kFlashFrames + 1;
    const int figures = static_cast<int>(area_.eventObj_.size());
    // The title waits until the last figure has landed.
    titleStart_ = figures == 0 ? figuresStart_
                               : GetFigureStart(figures - 1) + smoke::ThinsAt() + kFigureHopFrames;
  }

  int GetFigureStart(int figure) const { return figuresStart_ + 2 + kFigureInterval * figure; }

  void Animate() override {
    // Once the black-out has started, GoBack takes over each update, and the fog is not laid
    // again, which would undo Open.
    if (blackOut_.IsRunning()) return GoBack();
    ++frame_;
    LayFog();
    if (!smoke::IsPlateRead(frame_ - titleStart_)) return;
    if (!IsPlayerInView()) return blackOut_.Start();
    Open();
    End();
  }

  static bool IsPlayerInView() {
    const Player& player = GetPlayer();
    return (player.IsCharHomeMap() && player.currentMapIndex_ == Player::MAP_HOME) ||
           (player.IsCharSearchMap() && player.currentMapIndex_ == Player::MAP_SEARCH);
  }

  void GoBack() {
    blackOut_.Advance([this] {
      StopPlaying();
      Open();
      ShowMap(formerSlot_);
    });
    if (!blackOut_.IsRunning()) End();
  }

  void Skip() override {
    Open();
    if (GetPlayer().currentMapIndex_ != formerSlot_) ShowMap(formerSlot_);
    End();
  }

  void Open() {
    map_->fog_.clear();
    map_->horizon_.reset();
    RevealArea(area_);
  }

  /// How much of the ground shines through.
  int GetGlare(const Piece& piece) const {
    constexpr int kAtRest = 55;
    // A column of turn 3 flashes 3 frames after the first one, and the flash covers ages 0 to 2.
    const int age = frame_ - flashStart_ - piece.turn;
    if (age < 0 || age > kFlashFrames) return kAtRest;
    return AppData::Easing2(kAtRest, 255, kFlashFrames, age, 80);
  }

  void LayFog() {
    // The sea grows under the falling fog, or it would jump once the area is open.
    map_->horizon_ = Linear(map_->bbox_.Y, horizon_, flashStart_, frame_);
    const bool clear = AppData::CheckQuality();
    // Laid anew each frame, since height and glare change; cells whose time has not come are left
    // out.
    map_->fog_.clear();
    for (const Piece& piece : pieces_) {
      if (frame_ < piece.drop) continue;
      map_->fog_.push_back({piece.chip, clear ? 200 : 255, clear ? GetGlare(piece) : 0,
                            drop::Offset(frame_ - piece.drop)});
    }
  }

  void DrawAbove(Graphics& g, Pixel origin) override {
    const Pixel gate = origin + GetGateTop();
    for (int figure = 0; figure < std::ssize(area_.eventObj_); ++figure) {
      DrawFigure(g, figure, gate);
    }
    if (frame_ < titleStart_) return;
    if (const int age = smoke::PlateAge(frame_ - titleStart_); age > 0) {
      DrawPlate(g, gate + Pixel{0, Hop(-80, -42, age) - 15});
    }
    smoke::Draw(g, origin + gate_->GetCenter(), frame_ - titleStart_);
  }

  void DrawFigure(Graphics& g, int figure, Pixel gate) const {
    // The figure appears only as its smoke thins, hops in from 40 above, and its own animation
    // stands at 0 for the 31 frames of the hop.
    const int puff = frame_ - GetFigureStart(figure), age = puff - smoke::ThinsAt();
    if (age >= 0) {
      area_.DrawObject(g, figure, gate.x, gate.y + Hop(-40, 0, age),
                       std::max(age - kFigureHopFrames, 0));
    }
    smoke::Draw(g, gate + Pixel{area_.eventObj_[static_cast<size_t>(figure)].dx, 0}, puff);
  }

  void DrawPlate(Graphics& g, Pixel top) const {
    paint::Game(g, anim::game::NAME_PLATE, top.x - 61, top.y);
    paint::Number(g, anim::com::DIGITS_YELLOW, area_.lv_, top.x + 8, top.y + 21, paint::kCentre);
    paint::TextFit(g, area_.name_, top.x, top.y + 4, 116, paint::kBlack, paint::kCentre);
  }

  int frame_ = 0;
  int horizon_ = 0;  // with the area
  int flashStart_ = 0, figuresStart_ = 0, titleStart_ = 0;
};

}  // namespace

SubFormPtr CreateFindArea(Area& area) {
  return SubForm::Make<FindArea>(SubForm::TYPE_FIND_AREA, area);
}

}  // namespace game
