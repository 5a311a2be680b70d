/*
 * Shows a new island rising on the world map by shifting the draw positions of its own cells.
 * After a black-out the stages run in turn through a pointer to member: Glide, PartSea, Rise,
 * ShowName, each with its own frame count. Positions and clips belong to the map's cells and
 * outlast this screen, so Rise must bring the cells home and lift the clips before the name is
 * shown.
 */
#include "framework/resources/resource_manager.h"
#include "game/data/island.h"
#include "game/island/player.h"
#include "game/screens/exploration/black_out.h"
#include "game/screens/exploration/motion.h"
#include "game/screens/exploration/openers.h"
#include "game/screens/exploration/reveal/smoke.h"
#include "game/screens/main/game_form.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/world/chart/world_map.h"

namespace game {
namespace {

constexpr int kGlideFrames = 30, kPartingFrames = 40, kRisingFrames = 60, kTremorFrames = 12;
constexpr int kDepth = 80;

/// The sea parts on the world map and an island rises from it. The game screen draws all that: this
/// screen only moves the island's cells, and puts them back.
class FindIsland : public SubScreen {
 public:
  explicit FindIsland(WorldChip& label) : label_(label), island_(*label.GetIsland()) {}

  void Init() override { blackOut_.Start(); }

  void Update() override {
    if (blackOut_.IsRunning()) return blackOut_.Advance(ShowHomeOnWorldMap);
    ++frame_;
    (this->*stage_)();
  }

  void Draw(Graphics& g) override {
    blackOut_.Draw(g);
    if (stage_ != &FindIsland::ShowName) return;
    const Pixel at = Camera().GetViewOffset() + Pixel{label_.drawX_, label_.drawY_ + 5};
    if (const int age = smoke::PlateAge(frame_); age > 0) {
      DrawPlate(g, at + Pixel{-51, Hop(-40, -10, age) - 55});
    }
    smoke::Draw(g, at + Pixel{10, 0}, frame_);
  }

 private:
  using Stage = void (FindIsland::*)();

  struct Piece {
    WorldChip* chip;
    Pixel home;
    Pixel aside;  // where it has drifted when the sea is open

    void MoveTo(Pixel place) const {
      chip->drawX_ = place.x;
      chip->drawY_ = place.y;
    }
  };

  static MapCamera& Camera() { return GameForm::Current().Camera(); }
  static void Shake(std::optional<Pixel> by) { GameForm::Current().ShakeWorldMap(by); }

  static void ShowHomeOnWorldMap() {
    GameForm::Current().ChangeState(GameForm::STATE_MAP);
    if (const WorldChip* home = App().worldMap_->GetParentChip(GetPlayer().GetHomeIsland())) {
      Camera().SetCursor(home->drawX_, home->drawY_, /*limit=*/false);
    }
    Shake(Pixel{});
    App().PlayBgm(AppData::NO_BGM);
  }

  void Enter(Stage stage) {
    stage_ = stage;
    frame_ = 0;
  }

  void Glide() {
    const Pixel cursor =
        EaseOut(Camera().GetCursor(), {label_.drawX_, label_.drawY_}, kGlideFrames, frame_);
    Camera().SetCursor(cursor.x, cursor.y, /*limit=*/false);
    if (frame_ < kGlideFrames) return;
    CutIntoPieces(App().worldMap_->GetIslandGroup(island_.id_));
    App().PlaySe(RESSND_SE_WAVE);
    Enter(&FindIsland::PartSea);
  }

  // Needs at least one cell. The box reaches from 18 above the highest cell's position to 9 below
  // the lowest one's, since the height of 27 counts from the raised top.
  static Rect GetBounds(const WorldChips& chips) {
    const auto [left, right] = std::ranges::minmax(chips, {}, &WorldChip::drawX_);
    const auto [top, bottom] = std::ranges::minmax(chips, {}, &WorldChip::drawY_);
    return {left->drawX_, top->drawY_ - 18, right->drawX_ - left->drawX_ + WorldMap::CHIP_W,
            bottom->drawY_ - top->drawY_ + 27};
  }

  /// Each half drifts along its rows to just beyond the island.
  void CutIntoPieces(const WorldChips& chips) {
    const auto [first, last] = std::ranges::minmax(chips, {}, &WorldChip::GetAX);
    const int left = first->GetAX(), right = last->GetAX(), middle = left + (right - left) / 2;
    const Rect bounds = GetBounds(chips);
    for (WorldChip* chip : chips) {
      // Cells left of the middle end in the column before the island, the rest in the one after
      // it. With columns 4 to 8 the middle is 6: a cell in column 5 moves by -2 to 3, one in
      // column 6 by 3 to 9.
      const int columns = (chip->GetAX() < middle ? left - 1 : right + 1) - chip->GetAX();
      const Pixel home{chip->drawX_, chip->drawY_};
      pieces_.push_back(
          {chip, home, home + Pixel{columns * WorldMap::STEP_X, columns * WorldMap::STEP_Y}});
      // Keeps the drifting and the sunken cells from being seen outside the island's place.
      chip->clip_ = bounds;
    }
  }

  void PartSea() {
    Shake(Pixel{frame_ % 2, 0});
    for (const Piece& piece : pieces_) {
      piece.MoveTo(EaseOut(piece.home, piece.aside, kPartingFrames, frame_) + Pixel{0, 1});
    }
    if (frame_ <= kPartingFrames) return;
    island_.hideSea_ = false;
    Enter(&FindIsland::Rise);
    // Called at once, with frame 0, so that the cells already lie 80 deep at the next drawing;
    // otherwise they would be seen for a frame where the parted sea had left them.
    Rise();
  }

  void Rise() {
    Shake(GetTremor());
    for (const Piece& piece : pieces_) {
      piece.MoveTo(piece.home + Pixel{0, Linear(kDepth, 0, kRisingFrames, frame_)});
    }
    if (frame_ == kRisingFrames) App().PlaySe(RESSND_SE_DESTRUCT);
    if (frame_ <= kRisingFrames + kTremorFrames) return;
    // The cells have been home since frame 60, so nothing is left below the box that the clip
    // would have to hide.
    for (const Piece& piece : pieces_) piece.chip->clip_.reset();
    Shake(Pixel{});
    Enter(&FindIsland::ShowName);
  }

  /// Sideways while it rises; then up and down, dying away.
  Pixel GetTremor() const {
    constexpr std::array kJolts{0, -1, -2, 0, 1, 2};
    constexpr int kCount = kJolts.size();
    const int since = frame_ - kRisingFrames;
    if (since < 0) return {frame_ % 2 == 0 ? -1 : 1, 0};
    // The first six jolts reach 2 either way. After them the division drops fractions, so the ones
    // vanish and the twos become ones: 0, 0, -1, 0, 0, 1.
    return {0, kJolts[since % kCount] / (since < kCount ? 1 : 2)};
  }

  void ShowName() {
    if (!smoke::IsPlateRead(frame_)) return;
    // Up to here the map was given an offset, if only a zero one; now it gets none, as the screen
    // is about to close.
    Shake(std::nullopt);
    GetPlayer().UpdataMapInfo();
    Close();
  }

  void DrawPlate(Graphics& g, Pixel corner) const {
    // The parts of the plate are placed from its own corner, so they move with it as it hops.
    const paint::Origin origin(g, corner.x, corner.y);
    App().resGame_->DrawSeb(g, 0, 0, anim::game::NAME_PLATE, 0, 0);
    paint::Game(g, anim::game::ISLET, 16, 16);
    paint::TextFit(g, island_.GetName(), 73, 4, 88, paint::kBlack, paint::kCentre);
  }

  WorldChip& label_;
  Island& island_;
  BlackOut blackOut_;
  std::vector<Piece> pieces_;
  Stage stage_ = &FindIsland::Glide;
  int frame_ = 0;
};

/// The type is reserved; nothing opens it.
class IslandAllClear : public SubScreen {
 public:
  void Update() override {}
};

}  // namespace

SubFormPtr CreateFindIsland(WorldChip& island) {
  return SubForm::Make<FindIsland>(SubForm::TYPE_FIND_ISLAND, island);
}

SubFormPtr CreateIslandAllClear(Island& /*island*/) {
  return SubForm::Make<IslandAllClear>(SubForm::TYPE_ISLAND_ALL_CLEAR);
}

}  // namespace game
