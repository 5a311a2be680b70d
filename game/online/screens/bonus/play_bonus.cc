/*
 * Offers the medals set aside for time played, to be taken now or left for next time. Draw derives
 * the opening from loopCounter_: a band unfolds, the box slides in, the amount counts up, and then
 * the choice is open. Update ignores input until that point. Taking the medals hands the amount to
 * the report dialog, which credits it and lowers the bank. Leaving them changes nothing here, so
 * they can be offered again.
 */
#include <algorithm>

#include "framework/resources/resource_manager.h"
#include "framework/util/math/graph.h"
#include "game/island/player.h"
#include "game/numbers/world_animations.h"
#include "game/online/screens/openers.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/state/app_data.h"
#include "game/state/my_config.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

constexpr int kBoxWidth = 204, kBoxHeight = 54;

/// Offers the medals that the time of play has put aside.
class PlayBonus : public SubScreen {
 public:
  void Update() override {
    if (loopCounter_ == 1) App().PlaySe(RESSND_SE_PINGPONG);
    // The highlight appears at update 33, and input counts from 34.
    if (loopCounter_ <= kChoose) return;
    if (SideStep() != 0) select_ = select_ == kTake ? kLater : kTake;
    if (!Selected()) return;
    if (select_ == kTake) Push(CreateGoldGetDialog(Banked(), BonusKind::kPlay, true));
    Close();
  }

  void Draw(Graphics& g) override {
    DrawBand(g);
    if (loopCounter_ < kSlideIn) return;
    const Pixel corner = LayoutCorner();
    // The box comes in from 240 to the right. It ends 18 from the corner, which centres its width
    // of 204 in 240.
    MoveOrigin(g, {corner.x + 18 + Ease(240, 0, kSlideIn), corner.y + WindowOffsetY() + 104});
    DrawExBox(g, {0, 0, kBoxWidth, kBoxHeight});
    App().resGame_->DrawSeb(g, 43, -23, anim::game::NAME_PLATE, 0, 0);  // without its tail
    paint::Text(g, u"ﾌﾟﾚｲ時間ﾎﾞｰﾅｽ", 106, -19, paint::kBlack, paint::kCentre);
    DrawMedals(g);
    DrawChoice(g, u"受け取る", 43, kTake);
    DrawChoice(g, u"また次回", 116, kLater);
    DrawFigures(g);
  }

 private:
  enum Choice : int { kTake, kLater };
  /// The updates at which the steps begin.
  enum Step : int { kOpenBand = 0, kSlideIn = 11, kCountUp = 22, kChoose = 33 };

  static int Banked() { return App().SystemInt(AppData::SYSSAVEI_PLAY_BONUS_GOLD); }
  bool IsChoosing() const { return loopCounter_ >= kChoose; }
  // The clamp holds the start value before the step and the end value after it. For kCountUp the
  // value starts at update 22 and is final at 32.
  int Ease(int from, int to, Step step) const {
    constexpr int kLength = 10;
    return Graph::Easing(from, to, kLength, std::clamp(loopCounter_ - step, 0, kLength), 80);
  }

  // The band grows from a single pixel to the view's width and a height of 66, around a fixed
  // middle. Subtracting half the height keeps it there: y goes from 120 to 120 - 33 = 87 below the
  // corner.
  void DrawBand(Graphics& g) const {
    const int width = Ease(1, ViewWidth(), kOpenBand), height = Ease(1, 66, kOpenBand);
    const int x = (ViewWidth() - width) / 2;
    const int y = WindowOffsetY() + LayoutCorner().y + 120 - height / 2;
    paint::Fill(g, {x, y, width, height}, 0x65A0B6);
    for (const int line : {y + 5, y + height - 5}) paint::Fill(g, {x, line, width, 1}, 0x82B5C5);
  }

  void DrawMedals(Graphics& g) const {
    paint::Common(g, anim::com::POINT_ICON, 61, 11, Player::GOLD);
    paint::Number(g, anim::com::DIGITS_LARGE, Ease(0, Banked(), kCountUp), 100, 12, paint::kRight);
    paint::Common(g, anim::com::GET_LABEL, 102, 13);
    // The note about the maximum waits for the choice, so it does not show beside a number that is
    // still counting.
    if (IsChoosing() && Banked() >= MyConfig::PLAY_BONUS_MAX) {
      paint::Text(g, u"(最大です)", 137, 12, paint::kGray);
    }
  }

  void DrawChoice(Graphics& g, std::u16string_view text, int x, Choice choice) {
    DrawCommand(g, text, x, 37, IsChoosing() && select_ == choice,
                Drug(GameView::Join(GameView::VALUE_SELECT, choice), false), paint::kLeft);
  }

  void DrawFigures(Graphics& g) const {
    const int frames = CountFrames(*App().resBody_, anim::body::CHEER_RIGHT);
    // The lower limit keeps the figure on frame 0 until the choice opens, and the remainder from
    // being negative.
    GetPlayer().Draw(g, 13, 50, anim::body::CHEER_RIGHT,
                     std::max(loopCounter_ - kChoose, 0) % frames);
    // The clip ends at the box's lower edge, 54, and is generous above and to the right. The
    // operator is placed at y = 60, so what hangs below the edge is cut off while the rest may
    // rise out of the box.
    const paint::Clip aboveTheEdge(g, {0, -kBoxHeight, 2 * kBoxWidth, 2 * kBoxHeight});
    paint::Game(g, anim::game::OPERATOR, 188, 60);
  }
};

}  // namespace

SubFormPtr CreatePlayBonus() {
  return SubForm::Make<PlayBonus>(SubForm::TYPE_PLAY_BONUS);
}

}  // namespace game
