/*
 * Lets the player choose an amount of wood for one research and hands that number back as the
 * window's result. The focus is either on the amount, where direction keys change it, or on the
 * button, which closes the window with it. No wood is spent here and the research is only read;
 * acting on the result is left to the caller.
 */
#include <algorithm>

#include "game/data/research.h"
#include "game/island/player.h"
#include "game/screens/development/research/laboratory.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/state/drawing/windows.h"
#include "game/ui/surface/game_view.h"
#include "game/util/arithmetic.h"

namespace game {
namespace {

class InvestmentWindow : public SubScreen {
 public:
  explicit InvestmentWindow(const Research& research) : research_(research) {}

  void Update() override {
    if (select_ == kAmount) {
      ChangeAmount();
    } else if (Pressed(Keys::Up) || Pressed(Keys::Down)) {
      select_ = kAmount;
    }
    if (Selected()) {
      // The first press on the amount only moves the focus to the button; a press that finds it
      // there already closes the window with the amount.
      if (std::exchange(select_, kButton) == kButton) Close(amount_);
    } else if (Back()) {
      Confirm(u"反映せずに戻りますか", [this] { Close(); });
    }
  }

  void Draw(Graphics& g) override {
    DimWindow(g);
    WindowDrawing::DrawMiniWindow(g, 38, 23, 146, 128);
    DrawResearchName(g, research_, 27);
    // A preview: the rate that the wood already put in and the chosen amount would give together.
    const int ratio = research_.GetOneHourRatio(research_.investPoint_ + amount_);
    paint::TextCentred(g, Phrase(u"1時間で 研究 <0>% 進む", ratio), {42, 45, 138, 12},
                       paint::kBlue);
    DrawInnerBox(g, {46, 60, 129, 69});
    DrawPointIcon(g, Player::WOOD, 55, 87);
    paint::Number(g, anim::com::DIGITS_BLUE, amount_, 145, 90, paint::kRight, 2);
    if (select_ == kAmount) {
      Form().AddTouchLRPress(g, 96, 86, 64);
    } else {
      AddTouch(g, {106, 87, 40, 15}, GameView::ID_KEYDOWN, GameView::VALUE_SELECT | int{kAmount});
    }
    DrawCommand(g, u"タッチで投資", 111, 133, select_ == kButton,
                Drug(GameView::VALUE_SELECT | int{kButton}, false));
  }

 private:
  enum Focus : int { kAmount, kButton };

  /// The longer a key is held, the larger the steps.
  void ChangeAmount() {
    // Right and up raise the amount, left and down lower it. Right with down cancels out and
    // counts as no key.
    const int direction = std::clamp(SideStep() - UpDownStep(), -1, 1);
    // Starting from 1, 21 calls in a row add 1 each and reach 22; the next 20 add 5 each and reach
    // 122; after that each adds 10. Reversing without a pause keeps the large step.
    const int step = pressTime_ < 21 ? 1 : pressTime_ < 41 ? 5 : 10;
    pressTime_ = direction == 0 ? 0 : pressTime_ + 1;
    // The range is never empty as long as the window is opened with at least 1 wood, which the
    // research page checks first.
    amount_ = Arithmetic::Clamp(amount_ + direction * step, 1,
                                GetPlayer().GetResearchPoint(Player::WOOD));
  }

  const Research& research_;
  int amount_ = 1;
  int pressTime_ = 0;
};

}  // namespace

SubFormPtr CreateInvestmentWindow(const Research& research) {
  return SubForm::Make<InvestmentWindow>(SubForm::TYPE_DEVELOP, research);
}

}  // namespace game
