/*
 * Lets the player pick, from the gear in stock, the piece for one position on a companion. `Init`
 * gathers the stock once, and the piece under the cursor then decides the slot preview, the error
 * tag and the explanation. A choice passes through `CheckFitOrTell` and the result window. When
 * that window closes, the gear is changed and the list closes with it.
 */
#include <vector>

#include "game/data/enemy.h"
#include "game/data/equip.h"
#include "game/numbers/sounds.h"
#include "game/screens/companions/gear/fitting.h"
#include "game/screens/companions/gear/slots.h"
#include "game/screens/companions/party_pictures.h"
#include "game/screens/sub/explanation.h"
#include "game/screens/sub/list_screen.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/seen_marks.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"

namespace game {
namespace {

void DrawErrorTag(Graphics& g, std::u16string_view text) {
  // The box is centred on x 159 with 6 pixels before the text: a text 24 wide gives left 141, so
  // it starts at 147 and its middle is 159.
  const int width = g.StringWidth(text), left = 159 - (width + 12) / 2;
  paint::Outline(g, {left, 22, width + 11, 16}, 0xFEAA61);
  paint::Outline(g, {left + 1, 23, width + 9, 14}, 0xFEF9F5);
  paint::Fill(g, {left + 2, 24, width + 8, 13}, 0xFFDC6E);
  paint::Text(g, text, left + 6, 25, paint::kRed);
}

class EquipList : public ListScreen {
 public:
  EquipList(Enemy& wearer, int position)
      : ListScreen({.firstRow{17, 48, 189, 15}, .pitch = 16, .marks = true, .handX = 211}),
        wearer_(wearer),
        position_(position) {}

  void Init() override {
    // `stock_` keeps pointers into this list, so the loop must take each kind by reference.
    for (Equip& kind : App().equipList_) {
      if (kind.GetNum() < 1) continue;
      // Before the push, `Count()` is the index this piece is about to get, so the cursor opens on
      // what is worn now.
      if (&kind == wearer_.GetEquip(position_)) select_ = Count();
      stock_.push_back(&kind);
    }
  }

  void Update() override {
    MoveCursor(Count());
    if (Selected()) {
      TryOn(At(select_));
    } else if (Back()) {
      seen_.Remove();
      Close();
    }
  }

  void Draw(Graphics& g) override {
    DrawTitledWindow(g, u"そうび一覧");
    paint::WindowItem(g, anim::windowitem::SINGLE_TAB, 9, 21);
    paint::TextFit(g, u"そうび", 36, 26, 47, 0x615C37, paint::kCentre);
    DrawFit(g, At(select_));
    DrawList(g, Count(), [&](int index, int y) { DrawRow(g, At(index), y); });
    DrawDivider(g, 151);
    DrawAdvice(g, explanation_.Of(At(select_)));
  }

 private:
  int Count() const { return static_cast<int>(stock_.size()); }
  Equip& At(int index) const { return *stock_.at(static_cast<size_t>(index)); }

  void TryOn(Equip& piece) {
    if (!CheckFitOrTell(Form(), wearer_, piece, position_)) return;
    App().PlaySe(RESSND_SE_01);
    Await(CreateEquipResult(Form().type_, piece, wearer_), [this, &piece](int) {
      // Put on only now, because the result window tells a new skill by what the wearer has
      // without the piece.
      wearer_.ChangeEquip(piece, position_);
      piece.new_ = false;
      Close();
    });
  }

  void DrawFit(Graphics& g, const Equip& piece) const {
    DrawEquipSlot(g, wearer_, 111, 23, position_);
    DrawSlotPreview(g, wearer_, piece, 111, 23, loopCounter_, position_);
    // Passing the position makes the check treat the piece there as replaced, as `TryOn` does.
    const int error = wearer_.CheckEquip(&piece, position_);
    if (error == Enemy::EQUIP_ERR_SLOT_OVER) DrawErrorTag(g, u"不足");
    if (error == Enemy::EQUIP_ERR_WEPON_OVER) DrawErrorTag(g, u"武器ｵｰﾊﾞｰ");
  }

  void DrawRow(Graphics& g, Equip& piece, int y) {
    seen_.Note(piece.new_);
    piece.DrawIcon(g, 20, y);
    paint::TextIn(g, piece.name_, {41, y + 1, 84, 12}, paint::kBlack);
    AppData::DrawNumStar(g, piece.GetSlotNum(), 134, y + 7);
    paint::Number(g, anim::com::DIGITS_BLUE, piece.GetNum(), 194, y + 3, paint::kRight);
    if (piece.new_) paint::Common(g, anim::com::NEW_MARK, 4, y + 4);
  }

  Enemy& wearer_;
  const int position_;
  std::vector<Equip*> stock_;  // the opener has seen to it that there is some
  SeenMarks seen_;
  Explanation explanation_;
};

}  // namespace

SubFormPtr CreateEquipList(Enemy& wearer, int position) {
  return SubForm::Make<EquipList>(SubForm::TYPE_EQUIP_LIST, wearer, position);
}

}  // namespace game
