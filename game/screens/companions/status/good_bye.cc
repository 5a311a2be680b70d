/*
 * Leafs through the companions outside the party on the shared sheet pages and, once the player
 * agrees, removes the shown one or hands it to the masters. Update reads the input and passes a
 * selection to Ask, whose answers lead to Part or SendToMasters. In dialog mode Part removes
 * nothing and only closes with the companion's place.
 */
#include "game/data/enemy.h"
#include "game/island/player.h"
#include "game/island/player/companions.h"
#include "game/island/player/lineup.h"
#include "game/numbers/events.h"
#include "game/screens/companions/status/sheet_screen.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/texts.h"

namespace game {
namespace {

/// Parts with a companion outside the party, or makes a master of it.
class GoodBye : public SheetScreen {
 public:
  explicit GoodBye(GoodByeMode mode) : SheetScreen(ListNonMembers()), mode_(mode) {}

  void Update() override {
    // Shown() throws on an empty list, so this returns before anything asks for it. Draw has the
    // same guard.
    if (Count() == 0) {
      Tell(u"別れられる仲間は\n戦闘メンバー以外です");
      return Close();
    }
    ChangeCreature(SideStep());
    TurnPage(UpDownStep());
    if (Selected()) {
      Ask();
    } else if (Back()) {
      Close();
    }
  }

  void Draw(Graphics& g) override {
    if (Count() == 0) return;
    DrawCompanionWindow(g);
    DrawSheet(g);
    FillCommandArea(g, true, {72, 153, 78, 15}, Click());
    paint::Common(g, anim::com::WARNING, 78, 168);
    paint::TextFit(g, u"別れる", 113, 155, 56, paint::kRed, paint::kCentre);
  }

 private:
  // `focus_` counts only the creatures listed here, so it can't serve as a place in `party_`. With
  // non-members at places 3, 5 and 6, focus 1 means place 5.
  int GetPlace() const { return GetPlayer().party_.IndexOf(&Shown()); }

  void Ask() {
    if (!GetPlayer().CheckEventFlag(Player::FLAG_MASTER_OK)) {
      return Confirm(
          Phrase(u"<0>と\n本当に別れますか", Shown().name_), [this] { Part(); }, SubForm::kNo);
    }
    // In the order of the tab-separated choices below. Another answer leaves the companion and the
    // window as they are.
    enum : int { kToMasters, kPart };
    RunEvent(EV_FIRST_GOOD_BAY);
    Await(SubForm::MakeDialog(Phrase(u"<0>と\n別れますか", Shown().name_), u"師匠へ\t別れる"),
          [this](int answer) {
            if (answer == kToMasters) SendToMasters();
            if (answer == kPart) Part();
          });
  }

  void Part() {
    if (mode_ == ENEMY_GOOD_BAY_MODE_DIALOG) return Close(GetPlace());
    RunEvent(EV_CAPTURE_NOT_FRIEND, Shown().name_);
    GetPlayer().GoodBayEnemy(GetPlace());
    Close();
  }

  void SendToMasters() {
    RetireCompanion(GetPlace());
    Close();
  }

  const GoodByeMode mode_;
};

}  // namespace

SubFormPtr CreateEnemyGoodBay(GoodByeMode mode) {
  return SubForm::Make<GoodBye>(SubForm::TYPE_ENEMY_GOOD_BAY, mode);
}

}  // namespace game
