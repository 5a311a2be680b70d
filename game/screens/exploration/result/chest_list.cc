/*
 * Lists the loot in the player's reserved chests and explains the selected entry. Update moves the
 * cursor and refreshes the cached explanation, while Draw reads the chests directly and shows that
 * cached text.
 */
#include "game/data/chip_model.h"
#include "game/data/consumables.h"
#include "game/data/equip.h"
#include "game/island/player.h"
#include "game/screens/exploration/openers.h"
#include "game/screens/exploration/result/loot_pictures.h"
#include "game/screens/sub/list_screen.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/texts.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"

namespace game {
namespace {

/// What the chests of the course hold, before it is handed out.
class ChestList : public ListScreen {
 public:
  ChestList() : ListScreen({.handX = 213}) {}

  void Update() override {
    // An empty list must be caught first, because GetLoot throws for an index that does not exist.
    if (Count() == 0 || Back()) return Close();
    MoveCursor(Count());
    // The text is fetched again only when the selection has moved. explained_ starts at -1, which
    // is no row, so the first update fetches it too.
    if (std::exchange(explained_, select_) != select_) explanation_ = Explain(GetLoot(select_));
  }

  void Draw(Graphics& g) override {
    if (Count() == 0) return;
    DrawTitledWindow(g, u"獲得宝箱");
    paint::Text(g, u"獲得宝箱一覧", 111, 24, paint::kBlack, paint::kCentre);
    DrawList(g, Count(), [&](int index, int top) { DrawLootRow(g, GetLoot(index), top); });
    DrawAdvice(g, explanation_);
  }

 private:
  static int Count() { return static_cast<int>(GetPlayer().search_.reserveCasket_.size()); }
  static const Loot& GetLoot(int index) {
    return GetPlayer().search_.reserveCasket_.at(index).info;
  }

  static std::u16string Explain(const Loot& loot) {
    switch (loot.kind) {
      case Loot::ITEM:
        return App().consList_[loot.index].explain_;
      case Loot::EQUIP:
        return App().equipList_[loot.index].GetExplain();
      case Loot::BUILD:
        return App().chipModel_[loot.index].explain_;
      case Loot::RESEARCH:
        return Phrase(u"研究『<co=30,30,30><0></co>』", GetLootName(loot)).str();
    }
    // Points and money have no explanation and leave the advice empty.
    return {};
  }

  // The row that explanation_ belongs to.
  int explained_ = -1;
  std::u16string explanation_;
};

}  // namespace

SubFormPtr CreateReserveCasketList() {
  return SubForm::Make<ChestList>(SubForm::TYPE_SHOW_RESERVE_CASKET);
}

}  // namespace game
