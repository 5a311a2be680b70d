/*
 * Lists the found equipment, items and tools under four tabs and opens the window or menu that
 * fits the chosen one. A row is a variant of three pointer types, and std::visit picks the
 * matching overload of Choose() and DrawFacts(), so a new kind of record needs both. The entries
 * point into the tables of AppData and are listed anew when the tab changes or a composing order
 * ends. Marks of new records are noted while drawing and removed when the player goes back.
 */
#include <algorithm>
#include <variant>
#include <vector>

#include "game/data/consumables.h"
#include "game/data/equip.h"
#include "game/data/fix_event.h"
#include "game/data/survival.h"
#include "game/island/player.h"
#include "game/numbers/events.h"
#include "game/screens/companions/openers.h"
#include "game/screens/development/items/order_windows.h"
#include "game/screens/development/openers.h"
#include "game/screens/sub/explanation.h"
#include "game/screens/sub/list_screen.h"
#include "game/screens/sub/menus/menus.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/seen_marks.h"
#include "game/screens/sub/texts.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

using Entry = std::variant<Equip*, Consumables*, Survival*>;

// The result points into `table` and owns nothing, so the records must stay where they are while
// the list is in use.
template <typename Record>
std::vector<Record*> ListFound(const Table<Record>& table) {
  std::vector<Record*> found;
  for (Record& record : table) {
    if (record.find_) found.push_back(&record);
  }
  return found;
}

// The tab for all gets equipment, items and tools, in that order. Only tools are sorted, by
// `sort_`; the sort is stable, so equal tools keep their order in the table.
std::vector<Entry> ListEntries(int tab) {
  const AppData& app = AppData::GetInstance();
  std::vector<Survival*> tools = ListFound(app.survivalList_);
  std::ranges::stable_sort(tools, {}, &Survival::sort_);
  std::vector<Entry> entries;
  const auto add = [&](ItemTab own, const auto& records) {
    if (tab == own || tab == ITEM_TAB_ALL)
      entries.insert(entries.end(), records.begin(), records.end());
  };
  add(ITEM_TAB_EQUIP, ListFound(app.equipList_));
  add(ITEM_TAB_ITEM, ListFound(app.consList_));
  add(ITEM_TAB_SURVIVAL, tools);
  return entries;
}

void DrawName(Graphics& g, std::u16string_view name, int width, int y, bool usable) {
  paint::TextIn(g, name, {41, y + 2, width, 12}, usable ? paint::kBlack : paint::kGray);
}

void DrawFacts(Graphics& g, const Equip& equip, int y) {
  DrawName(g, equip.name_, 84, y, equip.num_ > 0);
  AppData::DrawNumStar(g, equip.GetSlotNum(), 134, y + 8);
  paint::Number(g, anim::com::DIGITS_BLUE, equip.num_, 183, y + 3, paint::kCentre);
}

void DrawFacts(Graphics& g, const Consumables& item, int y) {
  DrawName(g, item.name_, 108, y, item.num_ > 0);
  paint::Number(g, anim::com::DIGITS_BLUE, item.num_, 183, y + 3, paint::kCentre);
}

// Levels count from 0 inside and from 1 on screen: `lv_` 0 reads "Lv 1". A tool without durability
// gets neither the repair note nor the gauge.
void DrawFacts(Graphics& g, const Survival& tool, int y) {
  DrawName(g, tool.name_, 80, y, !tool.break_);
  if (tool.IsLvup())
    paint::TextFit(g, Phrase(u"Lv <0>", tool.lv_ + 1), 122, y + 2, 28, paint::kGray);
  if (tool.IsNotLife()) return;
  if (tool.break_) {
    paint::TextIn(g, u"修理中", {164, y + 2, 40, 12}, paint::kGray);
  } else {
    AppData::DrawMater(g, anim::com::WORK_GAUGE, 170, y + 4, tool.GetLifeRatio());
  }
}

/// All equipment, items and tools that the player has found, and the way to use or improve them.
class ItemList : public ListScreen {
 public:
  explicit ItemList(ItemTab tab)
      : ListScreen({.firstRow = {17, 45, 189, 15}, .marks = true, .handX = 213}), tab_(tab) {}

  void Init() override {
    Bind(GameView::VALUE_ITEM_TAB, tab_);
    entries_ = ListEntries(tab_);
  }

  // The tab changes before the cursor moves, so the cursor is bounded by the length of the new
  // list. Stepping left from tab 0 wraps to tab 3.
  void Update() override {
    if (const int step = SideStep()) ShowTab(Wrap(tab_ + step, int{kTabs.size()}));
    MoveCursor(Count());
    if (Selected()) {
      // At() throws on an empty list, so selecting does nothing there.
      if (Count() > 0) std::visit([this](auto* record) { Choose(*record); }, At(select_));
    } else if (Back()) {
      seen_.Remove();
      Close();
    }
  }

  // Claims only touches on the tabs; false leaves the others unclaimed.
  bool OnTouchValue(int type, int value) override {
    if (type == GameView::VALUE_ITEM_TAB) ShowTab(value);
    return type == GameView::VALUE_ITEM_TAB;
  }

  void Draw(Graphics& g) override {
    DrawTitledWindow(g, u"どうぐ一覧");
    DrawTabs(g, kTabs, tab_, GameView::VALUE_ITEM_TAB);
    DrawList(g, Count(), [&](int index, int y) {
      std::visit([&](auto* record) { DrawRow(g, *record, y); }, At(index));
    });
    // Has to return before the advice, which reads the selected entry.
    if (Count() == 0) return DrawEmpty(g);
    DrawDivider(g, 151);
    std::visit([&](const auto* record) { DrawAdvice(g, explanation_.Of(*record)); }, At(select_));
  }

 private:
  static constexpr TabLabels kTabs{u"すべて", u"そうび", u"消耗品", u"ｻﾊﾞｲﾊﾞﾙ"};
  static constexpr int kMenuX = 136, kMenuY = 117;

  int Count() const { return static_cast<int>(entries_.size()); }
  const Entry& At(int index) const { return entries_.at(static_cast<size_t>(index)); }

  // Both the keys and a touch come through here. The cursor is reset because the new list may be
  // shorter than the old position. Init() fills the first tab without running its events.
  void ShowTab(int tab) {
    tab_ = tab;
    ExplainItemTab(static_cast<ItemTab>(tab));
    entries_ = ListEntries(tab);
    ResetCursor();
  }

  // A tool that cannot be levelled up ignores the select key.
  void Choose(Survival& tool) {
    if (tool.IsLvup()) Push(CreateLevelUpOrder(tool));
  }

  // The answer arrives after this method has returned, so the callback holds the record itself and
  // not the cursor's position. An answer other than the two tested opens nothing.
  void Choose(Consumables& item) {
    Await(CreateUseItemMenu(item, kMenuX, kMenuY), [this, &item](int choice) {
      if (choice == USE_ITEM_USE) Push(CreateEnemyListToUse(item));
      if (choice == USE_ITEM_CREATE) Push(CreateMakingOrder(item));
    });
  }

  // Equipping just opens the next list. Composing waits for its order window as well, hence the
  // second Await() inside the first.
  void Choose(Equip& equip) {
    Await(CreateEquipMenu(equip, kMenuX, kMenuY), [this, &equip](int choice) {
      if (choice == EQUIP_MENU_EQUIP) Push(CreateEnemyListToEquip(equip));
      if (choice != EQUIP_MENU_COMPOSE) return;
      // The result may be a kind that was not listed before.
      Await(CreateComposingOrder(equip), [this](int) { entries_ = ListEntries(tab_); });
    });
  }

  // The mark is still drawn after the record has been noted, because seen_.Remove() waits until
  // the player leaves.
  void DrawRow(Graphics& g, auto& record, int y) {
    seen_.Note(record.new_);
    record.DrawIcon(g, 20, y);
    DrawFacts(g, record, y);
    if (record.new_) paint::Common(g, anim::com::NEW_MARK, 1, y + 4);
  }

  void DrawEmpty(Graphics& g) const {
    // The text for all tabs has no slot, so the tab's label passed to Phrase() shows only in the
    // other one.
    const std::u16string_view text =
        tab_ == ITEM_TAB_ALL ? u"なにもありません" : u"<0>はありません";
    paint::Text(g, Phrase(text, kTabs.at(static_cast<size_t>(tab_))), 111, 50, paint::kGray,
                paint::kCentre);
  }

  int tab_;
  std::vector<Entry> entries_;
  SeenMarks seen_;
  Explanation explanation_;
};

}  // namespace

// The carrying event comes on top of the one for tools, and only if the player has such a tool.
// The tabs for all and for items have no event.
void ExplainItemTab(ItemTab tab) {
  const Table<FixEvent>& events = AppData::GetInstance().eventList_;
  if (tab == ITEM_TAB_EQUIP) events[EV_FIRST_MENU_SELECT_EQUIP].ExeEvent();
  if (tab != ITEM_TAB_SURVIVAL) return;
  events[EV_FIRST_MENU_SELECT_SURVIVAL].ExeEvent();
  if (AppData::GetPlayer().GetSurvival(Survival::TYPE_CARRY))
    events[EV_GET_CARRY_OPEN_MENU].ExeEvent();
}

SubFormPtr CreateItemList(ItemTab tab) {
  return SubForm::Make<ItemList>(SubForm::TYPE_ITEM_LIST, tab);
}

}  // namespace game
