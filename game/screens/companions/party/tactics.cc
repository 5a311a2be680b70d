/*
 * Walks through up to three steps: a question whether companions fight on their own, the settings,
 * and the list of members with a tactic for each. A no closes the screen, a yes leads to the
 * settings, and the list returns to them. Choices are written straight into the party and its
 * members, so backing out undoes nothing. Drawing follows the same step: nothing is painted behind
 * the question, and touch areas are registered just for the part that is active.
 */
#include <algorithm>

#include "game/data/enemy.h"
#include "game/island/player.h"
#include "game/numbers/events.h"
#include "game/screens/companions/openers.h"
#include "game/screens/companions/portraits.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/state/drawing/windows.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

/// The values of `Enemy::battleAI_` that the player can choose.
constexpr int kMainlyAttacks = 0, kMainlySkills = 2;
constexpr int kVisibleMembers = 3;
constexpr int kScrollBarX = 215;

/// Asks whether battles are left to the companions, and then how they are to fight.
class Tactics : public SubScreen {
 public:
  void Init() override {
    members_ = GetPlayer().GetForce();
    // Touches registered with VALUE_1 and a row number thus arrive in row_, the same field that
    // the up and down keys move.
    Bind(GameView::VALUE_1, row_);
  }

  void Update() override {
    if (step_ == Step::kQuestion) return Ask();
    step_ == Step::kSettings ? UpdateSettings() : UpdateMembers();
  }

  void Draw(Graphics& g) override {
    if (step_ == Step::kQuestion) return;
    DrawTitledWindow(g, u"おまかせ作戦司令");
    DrawButton(g, u"作戦変更", kChangeTactics, 26);
    DrawMembers(g);
    DrawAutoCapture(g);
    DrawInnerBox(g, {9, 132, 204, 21});
    paint::TextCentred(g, GetHelp(), {11, 136, 200, 12}, paint::kBlack);
    DrawButton(g, u"決定", kDone, 156);
  }

 private:
  enum class Step { kQuestion, kSettings, kMembers };
  enum Row : int { kChangeTactics, kAutoCapture, kDone, kRows };

  static Party& GetParty() { return GetPlayer().party_; }
  int Count() const { return static_cast<int>(members_.size()); }
  // An index outside the list makes at() throw, so callers must know that there is a member.
  Enemy& Member(int index) const { return *members_.at(static_cast<size_t>(index)); }
  bool InSettings() const { return step_ == Step::kSettings; }

  void Ask() {
    // The dialog starts on the answer that is in force now.
    Await(SubForm::MakeDialog(u"戦闘を仲間にまかせますか", SubForm::BUTTONSTR_HAI_IIE,
                              GetParty().autoBattleMode_ ? SubForm::kYes : SubForm::kNo),
          [this](int answer) {
            // Backing out counts as a no.
            GetParty().autoBattleMode_ = answer == SubForm::kYes;
            if (answer != SubForm::kYes) return Close();
            RunEvent(EV_FIRST_SELECT_AUTO_BATTLE);
            step_ = Step::kSettings;
          });
  }

  void UpdateSettings() {
    row_ = Wrap(row_ + UpDownStep(), kRows);
    // There are two values, so left and right both just flip it.
    if (row_ == kAutoCapture && SideStep() != 0) GetParty().autoCapture_ = !GetParty().autoCapture_;
    if (Selected()) {
      // An empty party may not enter the list: GetHelp and UpdateMembers would ask for a member
      // that does not exist.
      if (row_ == kChangeTactics && Count() > 0) step_ = Step::kMembers;
      if (row_ == kDone) Close();
    } else if (Back()) {
      Close();
    }
  }

  void UpdateMembers() {
    // Taken before ScrollControl can move the cursor; a sideways press in the same frame changes
    // this member.
    const int start = select_;
    ScrollControl(Count(), kVisibleMembers);
    if (select_ != start) reached_ = select_;
    if (SideStep() != 0) {
      int& tactic = Member(start).battleAI_;
      // Any value other than kMainlyAttacks, even one that cannot be chosen here, turns into
      // kMainlyAttacks first.
      tactic = tactic == kMainlyAttacks ? kMainlySkills : kMainlyAttacks;
    } else if (Selected()) {
      // The tap that brings the cursor to a row presses select too.
      if (std::exchange(reached_, start) == select_) step_ = Step::kSettings;
    } else if (Back()) {
      step_ = Step::kSettings;
    }
  }

  int SettingsInk() const { return InSettings() ? paint::kBlack : paint::kGray; }

  void DrawButton(Graphics& g, std::u16string_view label, int row, int y) {
    const bool active = row_ == row;
    g.SetColor((active ? paint::kBlack : SettingsInk()) | Graphics::BLACK);
    const Rect area = WindowDrawing::DrawCommand(g, label, 111, y, paint::kCentre, active, 4,
                                                 active && InSettings(), &Form(), loopCounter_);
    // The area comes from DrawCommand, so it fits the button as painted; in the members step the
    // buttons take no touches.
    if (InSettings()) AddTouch(g, area, Drug(GameView::VALUE_1 | row));
  }

  void DrawMembers(Graphics& g) {
    DrawInnerBox(g, {9, 41, 204, 68});
    DrawScroll(g, kScrollBarX, 41, 69, Count(), kVisibleMembers);
    // Shows at most three rows, with tops at 44, 65 and 86. Scrolled to 2 in a list of 4, it
    // paints members 2 and 3 and leaves the last row blank.
    for (int i = scrollValue_; i < std::min(scrollValue_ + kVisibleMembers, Count()); ++i) {
      DrawMember(g, i, 44 + 21 * (i - scrollValue_));
    }
    // Comes after the rows, whose highlight would otherwise cut through the stripe.
    paint::Fill(g, {99, 44, 2, 61}, 0xC9F7C1);
  }

  void DrawMember(Graphics& g, int index, int top) {
    const Rect row(12, top, 198, 20);
    const bool chosen = !InSettings() && index == select_;
    if (!InSettings()) AddTouch(g, row, GameView::ID_SLIST, GameView::VALUE_SELECT | index);
    if (chosen) {
      paint::Fill(g, row, paint::kChosen);
      Form().AddTouchLRPress(g, 119, top, 77, kScrollBarX - 2);
    }
    DrawRowHead(g, Member(index), top, chosen ? loopCounter_ : 0);
    paint::TextCentred(g, Member(index).battleAI_ == kMainlyAttacks ? u"攻撃重視" : u"特技重視",
                       {122, top + 4, 70, 12}, paint::kBlack);
  }

  void DrawAutoCapture(Graphics& g) {
    const Rect setting(150, 114, 45, 13);
    DrawInnerBox(g, {9, 110, 204, 21});
    paint::Text(g, u"自動捕獲", 25, 114, paint::kBlack);
    if (InSettings())
      AddTouch(g, setting, GameView::ID_DRUG_SEL, MyFormBase::Tv(GameView::VALUE_1, kAutoCapture));
    if (row_ == kAutoCapture) {
      Form().AddTouchLRPress(g, 148, 111, 57);
      // The highlight goes under the value, which is written last.
      paint::Fill(g, setting, paint::kChosen);
    }
    paint::Text(g, GetParty().autoCapture_ ? u"する" : u"しない", 173, 115, SettingsInk(),
                paint::kCentre);
  }

  std::u16string_view GetHelp() const {
    if (!InSettings()) {
      const int tactic = Member(select_).battleAI_;
      if (tactic == kMainlySkills) return u"主に特技を使用します";
      // A tactic that is neither of the two choices leaves the help line empty, although its row
      // is labelled like kMainlySkills.
      return tactic == kMainlyAttacks ? u"主に通常攻撃をします" : u"";
    }
    if (row_ == kChangeTactics) return u"戦闘中の行動方針を決めます";
    if (row_ == kDone) return {};
    return GetParty().autoCapture_ ? u"敵が弱っている場合に捕獲します" : u"自動捕獲をしません";
  }

  Party::Monsters members_;
  Step step_ = Step::kQuestion;
  // Stays on kChangeTactics during the members step, so returning lands on the button that led
  // there.
  int row_ = kChangeTactics;
  int reached_ = 0;  // the member on whom select means "done"
};

}  // namespace

SubFormPtr CreateOperations() {
  return SubForm::Make<Tactics>(SubForm::TYPE_OPERATIONS);
}

}  // namespace game
