/*
 * Offers the ways to come by medals in a small panel that opens over a few updates. Keys or a
 * touch settle the choice, and the select key then closes the panel and goes on to the shop or the
 * offer wall. Whether there is an offer wall is asked once, when the screen is made, and decides
 * both the buttons and the choices within reach.
 */
#include <algorithm>

#include "game/island/player.h"
#include "game/online/screens/openers.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/state/app_data.h"
#include "game/state/services.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

constexpr int kWidth = 198, kHeight = 147, kButtonWidth = 85, kButtonY = 116;
constexpr int kOpeningUpdates = 3;

/// Says that medals are needed, and leads to the shop or the offer wall.
class GetCoinChoice : public SubScreen {
 public:
  void Update() override {
    // Keys are ignored while the panel opens, so one meant for the screen before can't close it or
    // choose.
    if (loopCounter_ < kOpeningUpdates) return;
    // The first step to either side makes a choice. Without an offer wall a step to the right
    // falls back to the shop.
    if (const int step = SideStep()) select_ = step > 0 && hasOfferWall_ ? kOfferWall : kShop;
    if (Selected() && select_ != kNothing) {
      Close();
      select_ == kShop ? Push(CreateMedalShop(true)) : Services::Get().ShowOfferwall();
    } else if (Back()) {
      Close();
    }
  }

  void Draw(Graphics& g) override {
    // Counts of 1, 2, 3 and 4 give 0, 33, 66 and 100, so the panel is fully open one count after
    // keys are first taken.
    const int opened = std::clamp(loopCounter_ - 1, 0, kOpeningUpdates) * 100 / kOpeningUpdates;
    AppData::DrawWipePanel(g, kWidth, kHeight, opened);
    paint::Text(g, u"メダルが必要です。", kWidth / 2, 12, paint::kWhite, paint::kCentre);
    DrawPurse(g);
    // A lone button is centred, at (198 - 85) / 2 = 56; with two, this one moves left to make
    // room.
    DrawButton(g, u"他の商品", hasOfferWall_ ? 9 : (kWidth - kButtonWidth) / 2, kShop);
    if (hasOfferWall_) DrawButton(g, u"ﾎﾞｰﾅｽへ", 104, kOfferWall);
    // Ends the clip that DrawWipePanel leaves set, which keeps the contents within the opened
    // part.
    g.PopClip();
  }

 private:
  /// Nothing is chosen at first, so that a hurried key leads nowhere.
  enum Choice : int { kNothing, kShop, kOfferWall };

  static void DrawPurse(Graphics& g) {
    DrawInnerBox(g, {49, 42, 100, 44});
    paint::Game(g, anim::game::MEDAL_SHOPKEEPER, 70, 73);
    paint::Common(g, anim::com::POINT_ICON, 88, 56, Player::GOLD);
    paint::Number(g, anim::com::DIGITS_RED, App().GetMedalsNum(), 108, 59);
  }

  void DrawButton(Graphics& g, std::u16string_view text, int left, Choice choice) const {
    const Rect button(left, kButtonY, kButtonWidth, 25);
    paint::Common(g, anim::com::BUTTON, left, kButtonY);
    paint::TextCentred(g, text, {left + 4, kButtonY + 6, kButtonWidth - 8, 12}, paint::kWhite);
    if (select_ == choice) paint::Common(g, anim::com::HAND_DOWN, button.Center().X, kButtonY - 3);
    // The choice travels in the touch value under VALUE_SELECT, so a tap names the same choices
    // that the side keys reach.
    AddTouch(g, button, GameView::ID_DLGCMD, GameView::Join(GameView::VALUE_SELECT, choice));
  }

  const bool hasOfferWall_ = Services::Get().IsOnOffer(Services::Offer::OfferWall);
};

}  // namespace

SubFormPtr CreateGetCoinChoice() {
  return SubForm::Make<GetCoinChoice>(SubForm::TYPE_GET_COIN_CHOICE);
}

}  // namespace game
