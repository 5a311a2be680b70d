/*
 * Lets the player choose who puts on a given piece of gear. The piece reaches the columns through
 * `GetPiece`, which makes the chosen companion's slots blink. The footer tells beforehand whether
 * it fits, and `Choose` checks again before it shows the result and puts the piece on.
 */
#include "game/data/enemy.h"
#include "game/data/equip.h"
#include "game/screens/companions/gear/fitting.h"
#include "game/screens/companions/list/companion_list.h"
#include "game/screens/companions/openers.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/texts.h"
#include "game/screens/sub/widgets.h"
#include "game/state/drawing/digits.h"

namespace game {
namespace {

/// Who is to wear a piece of gear.
class WearerList : public CompanionList {
 public:
  // Opens on the slots, where the preview can be seen at once.
  explicit WearerList(Equip& piece) : piece_(piece) { columns_ = ENEMY_LIST_PAGE_SLOT; }

 private:
  const Equip* GetPiece() const override { return &piece_; }

  void Choose(Enemy& companion) override {
    // Without an index the piece is added to what is worn, replacing nothing.
    if (!CheckFitOrTell(Form(), companion, piece_)) return;
    Await(CreateEquipResult(Form().type_, piece_, companion), [this, &companion](int) {
      companion.Equip(&piece_);
      Close();
    });
  }

  void DrawFooter(Graphics& g) override {
    if (!GetChosen()) return;
    switch (GetChosen()->CheckEquip(&piece_)) {
      case Enemy::EQUIP_ERR_WEPON_OVER:
        return DrawAdvice(g, kTwoWeapons, paint::kRed);
      case Enemy::EQUIP_ERR_SLOT_OVER:
        return DrawAdvice(g, u"空きｽﾛｯﾄがありません", paint::kRed);
      default:
        return DrawOffer(g);
    }
  }

  /// The piece's name, its slots as a star, and how many are left.
  void DrawOffer(Graphics& g) const {
    // Set before the widths are taken, so that they are measured in the font that draws the text.
    const paint::EnglishFont font(g, 10);
    const SharedText before =
        Phrase(u"<co=128,128,128>タッチ｢</co><co=30,30,30><0></co>", piece_.name_);
    const SharedText after = Phrase(u"<co=128,128,128>｣装備</co> <co=0,132,255>残</co>");
    const int first = g.GetFont().StringWidth2(before), second = g.GetFont().StringWidth2(after);
    // The 31 makes room for the star and the stock. With widths 60 and 50, `left` is 41 and `star`
    // 101; the second text starts at 118 and the number is centred at 178.
    const int left = 111 - (first + second + 31) / 2, star = left + first;
    g.DrawString2(before, left, 156);
    DigitDrawing::DrawNumStar(g, piece_.GetSlotNum(), star + 6, 161);
    g.DrawString2(after, star + 17, 156);
    paint::Number(g, anim::com::DIGITS_BLUE, piece_.GetNum(), star + second + 27, 157,
                  paint::kCentre);
  }

  Equip& piece_;
};

}  // namespace

SubFormPtr CreateEnemyListToEquip(Equip& equip) {
  return SubForm::Make<WearerList>(SubForm::TYPE_ENEMY_LIST, equip);
}

}  // namespace game
