/*
 * Shows the player reaching an island in a strip of sea that widens from the middle of the screen.
 * The whole scene is a function of loopCounter_: Draw derives the veil, the size of the band, the
 * title and the balloon from it, and Update uses it for the jingle and for the moment from which a
 * press closes the screen. DrawBand stacks the waves, sky, clouds and goal, and DrawLanding places
 * the player according to the kind of goal and the way of travel.
 */
#include "framework/resources/resource_manager.h"
#include "game/data/character.h"
#include "game/data/island.h"
#include "game/data/vehicle_model.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/numbers/rows.h"
#include "game/numbers/world_animations.h"
#include "game/screens/exploration/motion.h"
#include "game/screens/exploration/openers.h"
#include "game/screens/exploration/props.h"
#include "game/screens/main/game_form.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"

namespace game {
namespace {

// The map dims until frame 10 and the band opens during the next 40; the jingle follows at frame
// 51 and the balloon at frame 72.
constexpr int kDimmedAt = 10, kOpeningFrames = 40, kOpenAt = kDimmedAt + kOpeningFrames + 1,
              kCheersAt = kOpenAt + 21;
enum SeaLayer { kFarWaves, kCloud, kNearWaves };

/// The first landing on an island: a band of sea opens across the dimmed map.
class IslandArrival : public SubScreen {
 public:
  IslandArrival(const Island& island, bool bySea) : island_(island), bySea_(bySea) {}

  void Init() override { sea_.Load(AppData::RS_RESOURCE, AppData::RES_SEARCH_BACK); }

  void Update() override {
    if (loopCounter_ == kOpenAt) App().PlayJingle(RESSND_SE_LVUP);
    // Presses count from frame 73 on, so the player cannot close the scene before the balloon has
    // appeared.
    if (loopCounter_ > kCheersAt && Selected()) Close();
  }

  void Draw(Graphics& g) override {
    AddScreenClick();
    if (AppData::CheckQuality()) {
      const paint::Opacity veil(g, Linear(0, paint::Opacity::kHalf, kDimmedAt, loopCounter_));
      paint::Fill(g, MapCamera::ViewRect(), 0x000000);
    }
    if (loopCounter_ < kDimmedAt) return;
    // Both sizes grow around the centre of the view and reach the full width and 66 pixels at
    // frame 50.
    const int width = EaseOut(1, ViewWidth(), kOpeningFrames, loopCounter_ - kDimmedAt);
    const int height = EaseOut(1, 66, kOpeningFrames, loopCounter_ - kDimmedAt);
    DrawBand(g, {ViewWidth() / 2 - width / 2, ViewHeight() / 2 - height / 2, width, height});
    if (loopCounter_ > kOpenAt) DrawTitle(g, ViewHeight() / 2 - height / 2 - 24);
  }

 private:
  void DrawBand(Graphics& g, const Rect& band) {
    constexpr int kRim = 3;
    paint::Fill(g, band, 0x65A0B6);
    // Up to a height of 6 the two rims fill the band, and the clip below would have no height
    // left.
    if (band.Height <= 2 * kRim) return;
    const paint::Clip inside(g, {band.X, band.Y + kRim, band.Width, band.Height - 2 * kRim});
    // Heights now count from the top of the band. The layers are painted from back to front, so
    // the near waves must come last to pass in front of the goal and the raft.
    const paint::Origin top(g, 0, band.Y);
    AppData::DrawRepeat(g, sea_, 0, 0, band.X, 34, kFarWaves, ViewWidth());
    paint::Gradient(g, {0, kRim, ViewWidth(), 52}, 0x32A6DB, 0xB6F5FF, 2);
    DrawClouds(g, band.Width);
    // The goal slides in from the right as the band widens: in a view 240 wide it starts near 240
    // and stops at 120, the centre.
    DrawLanding(g, ViewWidth() - band.Width / 2);
    AppData::DrawRepeat(g, sea_, 0, 0, band.X, 30 + Bob(loopCounter_, 8), kNearWaves, ViewWidth());
  }

  void DrawClouds(Graphics& g, int bandWidth) {
    bool slow = true;
    for (const int percent : GameForm::cloudPosRatio_) {
      // The clouds are spread over 480 pixels, with 50 percent at the layout corner before the
      // shift. Half the band's width is then taken off, so they drift left while it opens.
      const int x = LayoutCorner().x + percent * 480 / 100 - bandWidth / 2 - 240;
      const size_t phase = loopCounter_ / (slow ? 8 : 4) % GameForm::waveTable_.size();
      sea_.DrawSeb(g, x, 10 + GameForm::waveTable_[phase] / 2, 0, 0, kCloud);
      // Neighbouring clouds bob at different speeds, moving on in the wave table after 8 frames or
      // after 4.
      slow = !slow;
    }
  }

  /// Above the band, where no balloon covers it.
  void DrawTitle(Graphics& g, int top) const {
    const SharedText title = Phrase(u"<0>に到着!!", island_.GetName());
    const int width = g.StringWidth(title) + 16;
    DrawInnerBox(g, {(ViewWidth() - width) / 2, top, width, 21});
    paint::Text(g, title, ViewWidth() / 2, top + 5, paint::kBlack, paint::kCentre);
  }

  int GetGoalPicture() const {
    if (island_.colosseumFlag_) return anim::game::ISLET_ARENA;
    return island_.pirateShipFlag_ ? anim::game::PIRATE_SHIP : anim::game::ISLET;
  }

  /// There is no standing on a ship: the player stays beside it.
  void DrawLanding(Graphics& g, int x) const {
    constexpr int kWater = 60;
    const int afloat = kWater + Bob(loopCounter_, 12);
    const bool ashore = GetGoalPicture() != anim::game::PIRATE_SHIP;
    // On an islet the player stands at its centre. Beside a ship the player keeps 30 pixels to the
    // left on the raft, or 70 when arriving by air.
    const int playerX = ashore ? x : x - (bySea_ ? 30 : 70);
    paint::Game(g, GetGoalPicture(), x, kWater);
    // The raft is drawn for any arrival by sea, so it also floats next to an islet when the player
    // is already ashore.
    if (bySea_) GetPlayer().GetCharacter().DrawOpt(g, x - 30, afloat, anim::body::EMPTY_RAFT, 0);
    if (ashore || bySea_) {
      DrawPlayer(g, playerX, ashore ? 49 : afloat - 2, anim::body::STAND_RIGHT, loopCounter_);
    } else {
      DrawFlyer(g, playerX, afloat);
    }
    if (loopCounter_ < kCheersAt) return;
    AppData::DrawBalloon(g, AppData::BALLOON_TOUTYAKU, playerX,
                         (ashore ? 26 : 34) + Bob(loopCounter_, 8));
  }

  static void DrawFlyer(Graphics& g, int x, int y) {
    if (GetPlayer().human_->vehicleType_ == Human::VEHICLE_TYPE_VELMOMAN) {
      return App().vehicleList_[row::vehicles::FLYING_SUIT].DrawMap(g, x, y - 6, 0, 0,
                                                                    VehicleModel::ANGLE_RIGHT);
    }
    paint::Frame(g, *App().resVehicle_, App().vehicleList_[row::vehicles::BALLOON].seb_, x, y - 2);
    // Shows just the rows from 30 to 10 above y, so the lower part of the player is cut off and
    // seems to stand inside the basket.
    const paint::Clip aboveBasket(g, {x - 12, y - 30, 24, 20});
    DrawPlayer(g, x, y - 2, anim::body::WALK_RIGHT, 0);
  }

  const Island& island_;
  const bool bySea_;
  ResourceManager sea_{u"img12.inf", u"seb01.inf"};
};

}  // namespace

SubFormPtr CreateArriveIsland(Island& island, bool arriveSea) {
  return SubForm::Make<IslandArrival>(SubForm::TYPE_ARRIVE_ISLAND, island, arriveSea);
}

}  // namespace game
