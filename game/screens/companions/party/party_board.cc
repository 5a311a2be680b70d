/*
 * Paints the party's window: a card for each slot, and under them the name, HP and MP of the
 * member at the cursor. The board's Draw makes a short-lived SlotCard per slot, twice over: one
 * pass for the cards themselves and one for balloons and the hand. Whether there are reserves
 * decides the shape of the cards and the ground behind them. Nothing here changes the party or the
 * cursor; a touch is merely registered with the slot as its value.
 */
#include "game/screens/companions/party/party_board.h"

#include "game/data/enemy.h"
#include "game/island/player.h"
#include "game/island/player/lineup.h"
#include "game/numbers/world_animations.h"
#include "game/screens/companions/portraits.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/texts.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

/// All but `top` count from the top of a card.
struct CardShape {
  int top, height, ground, hand, injury, vacancy;
};
// Low cards stand 42 apart and are 39 high, so the first line ends at 27 + 39 = 66 and the second
// starts at 69, with the dividing line at 68 between them.
constexpr CardShape kTall{34, 107, 71, 62, 34, 56}, kLow{27, 39, 36, 27, 31, 21};

bool HasReserves() {
  return AppData::GetPlayer().GetForceMax() > Player::FORCE_MAX;
}

class SlotCard {
 public:
  SlotCard(Graphics& g, const PartyBoard& board, int slot) : g_(g), board_(board), slot_(slot) {}

  void Draw() const {
    AddTouch(g_, card_, GameView::ID_DLGSEL, GameView::VALUE_SELECT | slot_);
    DrawCard(g_, card_, IsFrontLine());
    DrawPartyMark(g_, IsFrontLine(), card_.X + 40, card_.Y + 3);
    DrawGround();
    // A held slot is tested first, so when the cursor is still on it the holding frame wins.
    if (IsHeld()) {
      DrawCardCursor(g_, card_, CardCursor::kHolding);
    } else if (HasCursor()) {
      DrawCardCursor(g_, card_, CardCursor::kChoosing);
    }
    if (!member_) return DrawVacancy(g_, card_, card_.Y + shape_.vacancy);
    DrawHead();
    // The figure's feet may be sunk below the card's edge, and the clip cuts them there. Figures
    // without cursor or hold get tick 0 and stand still.
    const paint::Clip clip(g_, Body());
    DrawWalking(g_, *member_, anim::enemy::WALK_DOWN, card_.X + 31,
                card_.Y + shape_.ground + GetSinkInParty(*member_),
                HasCursor() || IsHeld() ? board_.tick : 0);
  }

  /// What reaches over the neighbours.
  void DrawAbove() const {
    const int centre = card_.X + 29;
    if (member_ && member_->IsDead()) {
      AppData::DrawBalloon(g_, AppData::BALLOON_OOKEGA, centre, card_.Y + shape_.injury);
    }
    if (member_ && member_->friend_ && board_.bondCheer > 0) DrawBondCheer(centre);
    if (IsHeld()) AppData::DrawBalloon(g_, AppData::BALLOON_IDOU_MOTO, centre, card_.Y + 17);
    if (HasCursor() && board_.showsHand) {
      paint::Common(g_, anim::com::HAND_RIGHT, card_.X - 3, card_.Y + shape_.hand);
    }
  }

 private:
  bool IsFrontLine() const { return slot_ < Player::FORCE_MAX; }
  bool HasCursor() const { return slot_ == board_.cursor; }
  bool IsHeld() const { return slot_ == board_.held; }
  // The inside of the inner outline that DrawCard makes: a low card of 39 leaves 26 rows, a tall
  // one of 107 leaves 94.
  Rect Body() const { return {card_.X + 2, card_.Y + 12, 56, card_.Height - 13}; }

  void DrawGround() const {
    const Rect body = Body();
    const paint::Clip clip(g_, body);
    // Scenery sets the front line apart from reserves, so a party without reserves goes without
    // it.
    if (HasReserves() && IsFrontLine()) {
      AppData::DrawRepeat(g_, board_.scenery, 0, 0, body.X, card_.Y + 8, -1, body.Right());
    } else if (!IsFrontLine() && !member_) {
      paint::Fill(g_, body, 0xDEDEDE);
    }
    // Dims the ground alone, since Draw paints the head and the figure after this.
    if (member_ && member_->IsDead()) paint::Dim(g_, body);
  }

  void DrawHead() const {
    member_->DrawAttribute(g_, card_.X + 2, card_.Y + 1);
    // The bond arrow takes the attribute's place for 20 ticks out of every 40: it shows at ticks 0
    // to 19 and is gone from 20 to 39.
    if (member_->friend_ && !member_->IsDead() && board_.tick / 20 % 2 == 0) {
      paint::Common(g_, anim::com::BOND_ARROW, card_.X + 2, card_.Y + 1, 1);
    }
    paint::Common(g_, anim::com::DIGITS_TINY, card_.X + 14, card_.Y + 2, kTinyLevelMark);
    paint::Number(g_, anim::com::DIGITS_TINY, member_->Lv_, card_.X + 33, card_.Y + 2,
                  paint::kRight);
  }

  void DrawBondCheer(int centre) const {
    // Flips every 4 ticks of the countdown: 30 to 28 lift the balloon by a pixel, 27 to 24 let it
    // down.
    const int hop = board_.bondCheer / 4 % 2;
    const int width = g_.StringWidth(AppData::BalloonTexts[AppData::BALLOON_NAKAYOSHI]);
    AppData::DrawBalloon(g_, AppData::BALLOON_NAKAYOSHI, centre, card_.Y + 17 - hop, 12);
    paint::Common(g_, anim::com::BOND_ARROW, centre - width / 2 - 3, card_.Y - hop, 0);
  }

  Graphics& g_;
  const PartyBoard& board_;
  const int slot_;
  // The initialisers below read slot_ and shape_, so the order of these declarations matters.
  Enemy* const member_ = FindMember(slot_);
  const CardShape& shape_ = HasReserves() ? kLow : kTall;
  const Rect card_{14 + 67 * (slot_ % Player::FORCE_MAX),
                   shape_.top + 42 * (slot_ / Player::FORCE_MAX), 59, shape_.height};
};

void DrawLife(Graphics& g, std::u16string_view label, Life life, int x, const Rect& box) {
  paint::Text(g, label, x, 157, paint::kGray);
  paint::TextCentred(
      g, Phrase(life.IsLow() ? u"<co=255,0,0><0></co>/<1>" : u"<0>/<1>", life.now, life.max), box,
      paint::kBlack);
}

void DrawSummary(Graphics& g, const Enemy& member) {
  paint::TextIn(g, member.name_, {10, 157, 64, 12}, paint::kBlue);
  DrawLife(g, u"HP", Life::Hp(member), 76, {90, 157, 66, 12});
  DrawLife(g, u"MP", Life::Mp(member), 154, {172, 157, 48, 12});
}

}  // namespace

void PartyBoard::Draw(Graphics& g) const {
  const int slots = AppData::GetPlayer().GetForceMax();
  DrawInnerBox(g, {9, 23, 204, 131});
  if (HasReserves()) paint::Fill(g, {10, 68, 202, 1}, 0xCACACA);
  for (int slot = 0; slot < slots; ++slot) SlotCard(g, *this, slot).Draw();
  // Waits until the last card is painted; in one shared loop the next card would cover its
  // neighbour's balloon or hand.
  for (int slot = 0; slot < slots; ++slot) SlotCard(g, *this, slot).DrawAbove();
  if (const Enemy* member = FindMember(cursor)) DrawSummary(g, *member);
}

}  // namespace game
