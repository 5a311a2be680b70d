/*
 * Shows the slots for masters and acts on the one under the cursor. A taken slot opens a menu to
 * choose the master, share its spell or part from it; an empty one asks for a spell that fills it.
 * The screen closes with the slot chosen or with `kBackedOut`. Page, row and column are not stored
 * but worked out from `select_`, so the drawing, the touch areas and the cursor must agree on the
 * same numbering.
 */
#include "game/data/enemy.h"
#include "game/island/player.h"
#include "game/island/player/secret_spell.h"
#include "game/numbers/events.h"
#include "game/numbers/world_animations.h"
#include "game/screens/companions/openers.h"
#include "game/screens/companions/portraits.h"
#include "game/screens/main/game_form.h"
#include "game/screens/sub/menus/menus.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"
#include "game/util/number_text.h"

namespace game {
namespace {

constexpr int kColumns = 3, kRows = 2, kPerPage = kColumns * kRows;
// Rounds down, so slots beyond the last full six would have no page.
constexpr int kPages = Player::MASTER_MAX_NUM / kPerPage;
constexpr int kMaxSpellLength = 256;

Enemy& KindOf(const Master& master) {
  return AppData::GetInstance().enemyList_[master.modelID];
}

std::u16string_view PersonalityOf(const Master& master) {
  return Enemy::personalityStr.at(static_cast<size_t>(master.personality));
}

Rect GetCard(int slot) {
  // Slot 10 is in column 1 and row 10 / 3 % 2 = 1, which puts its card at x 81 and y 92. The page
  // drops out.
  return {14 + 67 * (slot % kColumns), 29 + 63 * (slot / kColumns % kRows), 59, 57};
}

void ShareSpell(const Master& master) {
  // Ends in a line break, so the spell that is appended starts on a line of its own.
  const SharedText heading = Phrase(u"<0>\n▼<1> Lv<2> <3><4>", u"▼秘密の呪文", KindOf(master).name_,
                                    master.lv, PersonalityOf(master), u"(次の行から)\n");
  const std::u16string spell = WriteSecretSpell(master);
  AppData::CallTwitter(Phrase(u"秘密の呪文だよ"), heading.str() + spell, spell);
  GameForm::Current().RefreshTopBar();
}

void DrawMaster(Graphics& g, const Master& master, const Rect& card, int tick) {
  paint::Common(g, anim::com::DIGITS_TINY, card.X + 2, card.Y + 2, kTinyLevelMark);
  paint::Number(g, anim::com::DIGITS_TINY, master.lv, card.X + 12, card.Y + 2);
  // A home of -1 means that the master has no dojo; the dojo screen writes it on replacing one.
  if (master.homeX != -1) {
    const paint::EnglishFont font(g, 9);
    paint::TextCentred(g, u"道場", {card.X + 24, card.Y - 1, 32, 12}, paint::kBlue);
  }
  const paint::Clip clip(g, {card.X + 1, card.Y + 10, 57, 46});
  DrawWalking(g, KindOf(master), anim::enemy::WALK_RIGHT, card.X + 30, card.Y + 51, tick);
}

void DrawSummary(Graphics& g, const Master& master) {
  const paint::EnglishFont font(g, 9);
  paint::TextIn(g, KindOf(master).name_, {12, 157, 62, 12}, paint::kBlue);
  paint::TextIn(g, u"性格", {77, 157, 30, 12}, paint::kGray);
  paint::TextIn(g, PersonalityOf(master), {110, 157, 48, 12}, paint::kBlue);
  paint::TextIn(g, u"賢さ", {161, 157, 34, 12}, paint::kGray);
  paint::TextIn(g, NumberText(master.wise).view(), {198, 157, 18, 12}, paint::kBlue);
}

/// The slots of the masters, six to a page. The cursor, `select_`, is a slot.
class MasterList : public SubScreen {
 public:
  explicit MasterList(MasterListMode mode) : mode_(mode) {}

  void Update() override {
    MoveCursor();
    if (Selected()) {
      const Master* master = GetPlayer().GetMaster(select_);
      master ? OpenMenu(*master) : AskForSpell();
    } else if (Back()) {
      Close(SubForm::kBackedOut);
    }
  }

  void Draw(Graphics& g) override {
    const int page = select_ / kPerPage;
    DrawPagedWindow(g, u"師匠一覧", page, kPages);
    DrawInnerBox(g, {9, 23, 204, 131});
    for (int cell = 0; cell < kPerPage; ++cell) DrawMasterBox(g, page * kPerPage + cell);
    if (const Master* master = GetPlayer().GetMaster(select_)) return DrawSummary(g, *master);
    paint::TextCentred(g, u"タッチで秘密の呪文の入力", {5, 157, 213, 12}, paint::kBlack);
  }

 private:
  /// The columns run on from page to page.
  void MoveCursor() {
    // Counts columns across the pages. Given a second page, a step right from slot 2 makes column
    // 3, and the last line turns that into slot 6, the first of that page.
    const int column =
        Wrap(select_ / kPerPage * kColumns + select_ % kColumns + SideStep(), kPages * kColumns);
    // `select_ / kColumns` also counts the rows of earlier pages. As a page has two, wrapping
    // leaves the row within it: slot 10 gives 3, hence row 1.
    const int row = Wrap(select_ / kColumns + UpDownStep(), kRows);
    select_ = column / kColumns * kPerPage + row * kColumns + column % kColumns;
  }

  void OpenMenu(const Master& master) {
    const Rect card = GetCard(master.aryID);
    Await(CreateMasterMenu(mode_ == MASTER_LIST_MODE_SELECT, card.X - 4,
                           WindowOffsetY() + card.Y + 63),
          [this, master](int choice) {
            if (choice == MASTER_MENU_CHOOSE) Close(master.aryID);
            if (choice == MASTER_MENU_PASSWORD) ShareSpell(master);
            if (choice == MASTER_MENU_GOOD_BYE) OfferParting(master);
          });
  }

  void OfferParting(const Master& master) {
    // Runs only if the player agrees. It has its own copy of the master, because the menu's
    // callback will be over by then.
    const auto part = [master] {
      RunEvent(EV_CAPTURE_NOT_FRIEND, KindOf(master).name_);
      GetPlayer().RemoveMaster(master.aryID);
    };
    Confirm(Phrase(u"<0>と\n本当に別れますか", KindOf(master).name_), part, SubForm::kNo);
  }

  void AskForSpell() {
    // Keeps the slot that was under the cursor when the entry opened; the new master goes there.
    const auto cast = [this, slot = select_](const auto& typed) {
      // A text that yields no master leaves the slot empty and only brings up the message.
      if (const auto master = ReadSecretSpell(typed)) {
        GetPlayer().AddMaster(slot, {}, master->modelID, master->lv, master->personality,
                              master->wise);
      } else {
        Form().Push(u"秘密の呪文がちがいます");
      }
      GameForm::Current().RefreshTopBar();
    };
    EnterText(u"秘密の呪文", {}, kMaxSpellLength, cast, TextKind::kCode);
  }

  void DrawMasterBox(Graphics& g, int slot) const {
    const Rect card = GetCard(slot);
    const Master* master = GetPlayer().GetMaster(slot);
    const bool focus = slot == select_;
    // As large as the distance between cards, so the areas meet without gaps. The value carries
    // the slot itself, as `select_` does, and not the cell on the page.
    AddTouch(g, {card.X, card.Y, 67, 63}, GameView::ID_DLGSEL, GameView::VALUE_SELECT | slot);
    DrawCard(g, card, false);
    if (!master) {
      paint::Fill(g, {card.X + 2, card.Y + 11, 56, 45}, 0xDEDEDE);
      DrawVacancy(g, card, card.Y + 27);
    }
    if (focus) DrawCardCursor(g, card, CardCursor::kChoosing);
    // Drawn after the cursor's frame, so the figure is not covered by it. Just the card in focus
    // gets a running tick.
    if (master) DrawMaster(g, *master, card, focus ? loopCounter_ : 0);
    if (focus && IsOnTop()) paint::Common(g, anim::com::HAND_RIGHT, card.X - 4, card.Y + 36);
  }

  const MasterListMode mode_;
};

}  // namespace

SubFormPtr CreateMasterList(MasterListMode mode) {
  return SubForm::Make<MasterList>(SubForm::TYPE_MASTER_LIST, mode);
}

}  // namespace game
