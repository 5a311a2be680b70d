/*
 * Shows a summary of the player's island on one page that takes no input but the back key. Draw()
 * paints the window and the play time, then the portrait, the counts, the discoveries and the row
 * of residents from top to bottom. All figures are read from the player and the tables of AppData
 * at each draw, so nothing is stored here.
 */
#include <algorithm>

#include "game/data/area.h"
#include "game/data/character.h"
#include "game/data/enemy.h"
#include "game/data/island.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/numbers/world_animations.h"
#include "game/screens/development/openers.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"

namespace game {
namespace {

class MyIslandInfo : public SubScreen {
 public:
  void Update() override {
    if (Back()) Close();
  }

  void Draw(Graphics& g) override {
    // Split into hours and minutes: 135 reads as 2 hours and 15 minutes.
    const int minutes = GetPlayer().statistics_.playTime_;
    DrawTitledWindow(g, u"島の情報");
    paint::TextIn(g, GetPlayer().GetHomeIsland().GetName(), {13, 26, 96, 12}, paint::kBrown);
    paint::TextIn(g, Phrase(u"ﾌﾟﾚｲ <0>時間<1>分", minutes / 60, minutes % 60), {117, 26, 96, 12},
                  paint::kBlue, paint::kRight | paint::kMiddle);
    DrawInnerBox(g, {9, 41, 204, 109});
    DrawPortrait(g);
    DrawCompanionCounts(g);
    DrawDiscoveries(g);
    DrawResidents(g);
  }

 private:
  static const auto& Companions() { return App().humans_[AppData::HUMAN_ENEMY]; }

  static void DrawPortrait(Graphics& g) {
    constexpr Rect kSky(16, 46, 73, 50);
    DrawPictureFrame(g, kSky);
    // Starts after the frame is drawn, so it limits only the view and the two figures.
    const paint::Clip clip(g, kSky);
    paint::Game(g, anim::game::VIEW_ICON, 40, 50, 0);
    GetPlayer().Draw(g, 29, 92, anim::body::STAND_RIGHT, 0);
    // front() must not be called on an empty list, and a player may have no companions.
    if (!Companions().empty())
      Companions().front()->enemyModel_->Draw(g, 76, 91, 0, anim::enemy::WALK_DOWN, 0);
  }

  static void DrawCompanionCounts(Graphics& g) {
    const Statistics& counts = GetPlayer().statistics_;
    const auto drawLine = [&g](std::u16string_view label, std::u16string_view value, int y) {
      // English gets more room between label and value: they span 97 to 202 instead of 118 to 181.
      const bool english = MyFormBase::En();
      paint::TextIn(g, label, {english ? 97 : 118, y, 72, 12}, paint::kBrown);
      paint::Text(g, value, english ? 202 : 181, y, paint::kBrown, paint::kRight);
    };
    DrawExBox(g, {92, 44, 115, 54});
    drawLine(u"仲間", Phrase(u"<0>/<1>", std::ssize(Companions()), Player::ENEMY_BOX_MAX), 49);
    drawLine(u"全滅", Phrase(u"<0>回", counts.destroyTeam_), 65);
    drawLine(u"確保", Phrase(u"<0>回", counts.allCaptureNum_), 81);
  }

  static void DrawDiscoveries(Graphics& g) {
    // The member is itself the test: count_if() calls it, or reads it in the case of `perfect_`,
    // on each record.
    const auto islands = std::ranges::count_if(App().islandList_, &Island::IsFindIsland);
    const auto areas = std::ranges::count_if(App().areaList_, &Area::perfect_);
    DrawExBox(g, {14, 100, 193, 46});
    paint::Text(g, Phrase(u"<0>つの島発見", islands), 111, 110, paint::kBrown, paint::kCentre);
    // The usual words are translated to follow "1/10", and would read "1 areas" here.
    paint::Text(g, Phrase(MyFormBase::Jp() ? u"<0>ｴﾘｱ制覇" : u"制覇したｴﾘｱ<0>", areas), 111, 126,
                paint::kBrown, paint::kCentre);
  }

  /// The first of the list is the player. Many stand closer, to stay in the window.
  static void DrawResidents(Graphics& g) {
    const auto& people = App().humans_[AppData::HUMAN_RESIDENT];
    const int count = static_cast<int>(people.size()) - 1;
    // Up to 12 residents stand 13 apart. With 13 the pitch is 144 / 12 = 12, with 25 it is 6, so
    // the last one never stands beyond x 210. The inner max() avoids dividing by zero when there
    // is just one.
    const int pitch = std::min(13, 144 / std::max(count - 1, 1));
    paint::TextIn(g, Phrase(u"住民<0>人", count), {11, 155, 48, 12}, paint::kBrown);
    for (int i = 0; i < count; ++i) {
      // The + 1 skips the player, whom `count` leaves out too.
      people[static_cast<size_t>(i) + 1]->GetCharacter()->Draw(g, 66 + pitch * i, 169,
                                                               anim::body::STAND, 0);
    }
  }
};

}  // namespace

SubFormPtr CreateMyIslandInfo() {
  return SubForm::Make<MyIslandInfo>(SubForm::TYPE_MY_ISLAND_INFO);
}

}  // namespace game
