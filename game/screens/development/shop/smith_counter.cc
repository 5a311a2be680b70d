/*
 * Lists the equipment that can be brought to the smith and starts the strengthening of one kind.
 * Init gathers pointers into the game's own equipment list, so rows show the current numbers
 * whenever they are drawn. A press goes through a chain of checks and a question, and the work
 * itself is done by the screen that is pushed after a yes. Nothing is paid or changed here.
 */
#include <vector>

#include "game/data/equip.h"
#include "game/island/town/jobs.h"
#include "game/screens/development/openers.h"
#include "game/screens/development/shop/counters.h"
#include "game/screens/sub/list_screen.h"
#include "game/screens/sub/openers.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"

namespace game {
namespace {

constexpr std::u16string_view kAtItsBest = u"これ以上強化できません";

void DrawRow(Graphics& g, const Equip& equip, int y) {
  equip.DrawIcon(g, 14, y);
  paint::TextIn(g, equip.name_, {32, y + 2, 98, 12}, paint::kBlack);
  // A kind at its limit gets the label in place of the star, the tries left and the price.
  if (!equip.IsStrengthen()) return paint::Common(g, anim::com::MAX_LABEL, 166, y + 3);
  paint::Common(g, anim::com::STAR, 136, y + 8, 1);
  paint::Number(g, anim::com::DIGITS_TINY, equip.GetStrengthenNum(), 141, y + 7);
  paint::Common(g, anim::com::POINT_ICON, 163, y, Player::GOLD);
  // The colour comes from the same test that Offer applies, so a price shown as payable is also
  // accepted.
  paint::Number(g, paint::CostDigits(CanPaySmith(equip)), equip.GetStrengthenCost(), 186, y + 3);
}

void DrawProspect(Graphics& g, const Equip& equip) {
  // The red line is the same text that a press on this row would bring up.
  if (!equip.IsStrengthen())
    return paint::TextCentred(g, kAtItsBest, {5, 155, 213, 12}, paint::kRed);
  paint::TextIn(g, Phrase(u"<0>がｱｯﾌﾟするかも", equip.GetStrengthenStr()), {14, 155, 146, 12},
                paint::kBlue);
  paint::Text(g, Phrase(u"残り<0>回", equip.GetStrengthenNum()), 210, 155, paint::kBlack,
              paint::kRight);
}

/// Every kind of equipment that has been found, owned or not: strengthening counts for the kind.
class SmithCounter : public ListScreen {
 public:
  SmithCounter() : ListScreen({.marks = true}) {}

  void Init() override {
    for (Equip& equip : App().equipList_) {
      if (equip.find_) kinds_.push_back(&equip);
    }
  }

  void Update() override {
    MoveCursor(Count());
    if (Selected()) {
      // On an empty list a press does nothing, as At would throw.
      if (Count() > 0) Offer(At(select_));
    } else if (Back()) {
      Close();
    }
  }

  void Draw(Graphics& g) override {
    constexpr int kHeadingInk = 0x8E5215;
    DrawTitledWindow(g, kShopName);
    paint::Text(g, u"装備名", 32, 27, kHeadingInk);
    paint::Text(g, u"費用", 169, 27, kHeadingInk);
    DrawList(g, Count(), [&](int index, int y) { DrawRow(g, At(index), y); });
    // The line at the bottom belongs to the selected row, so it needs at least one.
    if (Count() > 0) return DrawProspect(g, At(select_));
    paint::Text(g, u"強化できるものがありません", 111, 48, paint::kBlack, paint::kCentre);
  }

 private:
  int Count() const { return static_cast<int>(kinds_.size()); }
  Equip& At(int index) const { return *kinds_.at(static_cast<size_t>(index)); }

  void Offer(Equip& equip) {
    // The limit is checked before the price, so a player is never sent to get more gold for
    // something that can't be improved.
    if (!equip.IsStrengthen()) return Tell(kAtItsBest);
    if (!CanPaySmith(equip)) return Push(CreatePointCheckDialog(Player::GOLD));
    // The text names the price and the equipment; `equip` is strengthened only if the player
    // agrees.
    Confirm(Phrase(u"<0><1>個を使い\n<2>を強化しますか", Player::GetPointName(Player::GOLD),
                   equip.GetStrengthenCost(), equip.name_),
            [this, &equip] { Push(CreateSmithEquip(equip)); });
  }

  std::vector<Equip*> kinds_;
};

}  // namespace

SubFormPtr CreateSmithCounter() {
  return SubForm::Make<SmithCounter>(SubForm::TYPE_ITEM_SHOP);
}

}  // namespace game
