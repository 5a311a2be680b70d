/*
 * Shows a window with two choices, reading the terms or agreeing to them, and closes itself only
 * on agreement. Init loads the ornament and preselects agreement, Update acts on the choice, and
 * Draw paints both and registers where they can be touched.
 */
#include "framework/resources/resource_manager.h"
#include "game/online/screens/openers.h"
#include "game/online/screens/strokes.h"
#include "game/screens/sub/sub_screen.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"
#include "game/util/lib.h"

namespace game {
namespace {

/// Has the player read the terms, or agree to them.
class UserAgreement : public SubScreen {
 public:
  void Init() override {
    paint::LoadPictures(resFriend_, u"friend.dat");
    select_ = kAgree;
  }

  void Update() override {
    // With two choices, either direction just swaps them.
    if (UpDownStep() != 0) select_ = select_ == kRead ? kAgree : kRead;
    if (!Selected()) return;
    // Leaves the screen open, so the player can still agree after reading.
    if (select_ == kRead) return Lib::OpenNotesPage(&Form());
    // Set before the save, so that what is stored already holds the consent.
    App().SystemInt(AppData::SYSSAVEI_USER_AGREEMENT) = AppData::YES;
    App().TrySaveSystem();
    Close();
  }

  void Draw(Graphics& g) override {
    MoveOrigin(g, LayoutCorner());
    paint::Bordered(g, {12, 88, 216, 88}, {0x9595AB, 0xCCCEF1});
    // Lies inside the two border lines: 12 + 2 = 14 at the left, and 216 - 4 = 212 wide.
    paint::Gradation(g, {14, 90, 212, 84}, 0x017DFF, 0x6BDCFF);
    DrawChoice(g, u"利用規約を読む(必読)", 105, 0xCFF5FF, kRead);
    DrawChoice(g, u"規約に同意して進む", 139, paint::kBlack, kAgree);
    paint::Frame(g, resFriend_, anim::friend_::ORNAMENT, 154, 157, 0);
  }

 private:
  enum Choice : int { kRead, kAgree };

  void DrawChoice(Graphics& g, std::u16string_view text, int y, int color, Choice choice) const {
    constexpr int kReach = 5;
    const bool chosen = select_ == choice;
    g.SetColor(color | Graphics::BLACK);
    const Rect bar = AppData::DrawCommand(g, text, 120, y, paint::kCentre, chosen, 20, chosen,
                                          &Form(), loopCounter_);
    // Reaches 5 beyond the bar on each side, so a bar 20 high answers over 30.
    AddTouch(g, {bar.X - kReach, bar.Y - kReach, bar.Width + 2 * kReach, bar.Height + 2 * kReach},
             {GameView::ID_DLGSEL, GameView::Join(GameView::VALUE_SELECT, choice), 0, false});
  }

  ResourceManager resFriend_;
};

}  // namespace

SubFormPtr CreateUserAgreement() {
  return SubForm::Make<UserAgreement>(SubForm::TYPE_USER_AGREEMENT);
}

}  // namespace game
