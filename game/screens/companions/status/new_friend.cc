#include "game/screens/companions/status/sheet_screen.h"
#include "game/screens/sub/paint.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

/// Shows a creature that wants to join. There is no backing out: it stays or it goes.
class NewFriend : public SheetScreen {
 public:
  explicit NewFriend(std::shared_ptr<Enemy> creature) : SheetScreen(std::move(creature)) {}

  void Init() override { Bind(GameView::VALUE_RESLUT, choice_); }

  void Update() override {
    constexpr int kUpdatesToLook = 20;
    // Letting go can't be undone, so a click that began in haste doesn't do it.
    if (loopCounter_ > kUpdatesToLook && !View().IsTouch()) mayLetGo_ = true;
    TurnPage(UpDownStep());
    if (SideStep() != 0) {
      choice_ = choice_ == NEW_FRIEND_TAKE ? NEW_FRIEND_LET_GO : NEW_FRIEND_TAKE;
    } else if (Selected()) {
      Close(choice_);
    }
  }

  void Draw(Graphics& g) override {
    DrawTitledWindow(g, u"あたらしい仲間");
    DrawSheet(g);
    DrawChoice(g, u"仲間にする", NEW_FRIEND_TAKE, 72);
    DrawChoice(g, u"逃がす", NEW_FRIEND_LET_GO, 157);
  }

 private:
  void DrawChoice(Graphics& g, std::u16string_view label, int choice, int centre) {
    const bool takesClicks = choice == NEW_FRIEND_TAKE || mayLetGo_;
    DrawCommand(g, label, centre, 155, choice_ == choice,
                takesClicks ? Drug(GameView::VALUE_RESLUT | choice) : TouchCommand{});
  }

  void DrawGear(Graphics& g) override {
    paint::Text(g, u"何も装備していません", 111, 51, paint::kGray, paint::kCentre);
  }

  int CountLitStars() const override {
    return loopCounter_ / 8 % 2 == 0 ? SheetScreen::CountLitStars() : 0;
  }

  int choice_ = NEW_FRIEND_TAKE;
  bool mayLetGo_ = false;  // with a click
};

}  // namespace

SubFormPtr CreateNewFriend(std::shared_ptr<Enemy> creature) {
  return SubForm::Make<NewFriend>(SubForm::TYPE_NEW_FRIEND, std::move(creature));
}

}  // namespace game
