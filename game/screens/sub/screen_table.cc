/*
 * Holds the fixed properties of the sub-screens in one table and finds them by type. A lookup goes
 * through the built-in rows first and then through those of the online floor, which are kept
 * elsewhere and handed in through `SetOnlineScreenRows`. Until that call a type that only the
 * online rows hold raises, so it has to come before the first such lookup.
 */
#include "game/screens/sub/screen_table.h"

#include <algorithm>

#include "game/screens/companions/openers.h"
#include "game/screens/development/openers.h"
#include "game/screens/exploration/openers.h"
#include "game/screens/sub/openers.h"
#include "game/state/soft_labels.h"
#include "javalib/exceptions.h"
#include "javalib/jstring.h"

namespace game {
namespace {

using enum SubForm::Type;
using enum ScreenRow::Trait;

// The first label of a row is for the left soft key and the second for the right one. In this
// table the right key is either `kBack` or `kNone`, while the other labels stand on the left.
constexpr int kNone = SoftLabels::SOFT_NONE, kBack = SoftLabels::SOFT_MODORU,
              kSave = SoftLabels::SOFT_SAVE, kSite = SoftLabels::SOFT_SITE,
              kDetails = SoftLabels::SOFT_SYOUSAI, kTerms = SoftLabels::SOFT_KIYAKU;
// Fills the `open` column as a null function pointer. Whoever opens a screen through its row has
// to test for it first, since such a screen can be made only by calling its own opener with
// arguments.
constexpr std::nullptr_t kWithArguments = nullptr;

// A new type needs a row here or among the online ones, or `GetScreenRow` raises for it. Rows are
// found by type, so their order and groups serve the reader alone. Traits are bits and can be
// joined: `kOwnMusic | kPlaysItself` is 4 + 16 = 20, which a test for either bit still recognises.
// A row that ends at the opener has the default, `kWindow`, which is 0 and so cannot be tested as
// a bit.
constexpr ScreenRow kRows[] = {
    // Messages
    {TYPE_TALK, kNone, kNone, kWithArguments},
    {TYPE_DIALOG, kNone, kBack, kWithArguments},
    {TYPE_NO_MYMENU, kNone, kNone, kWithArguments},
    {TYPE_EVENT, kNone, kNone, kWithArguments},
    {TYPE_NEWS, kNone, kBack, kWithArguments},
    {TYPE_WAIT, kNone, kNone, kWithArguments, kPlaysItself},
    {TYPE_POINT_CHECK_DIALOG, kNone, kBack, kWithArguments},
    {TYPE_GOTO_EXCHANGE_MONEY, kNone, kNone, kWithArguments},

    // Menus
    {TYPE_MAIN_MENU, kSave, kBack, CreateMainMenu, kSideMenu},
    {TYPE_SYSTEM_MENU, kSite, kBack, kWithArguments, kSideMenu},
    {TYPE_ENEMY_MENU, kNone, kBack, kWithArguments, kSideMenu},
    {TYPE_ACTION_MENU, kSave, kBack, kWithArguments, kSideMenu},
    {TYPE_ITEM_MENU, kSave, kBack, kWithArguments, kSideMenu},
    {TYPE_INFO_MENU, kSave, kBack, kWithArguments, kSideMenu},
    {TYPE_SAVE_MENU, kNone, kBack, kWithArguments, kCentredMenu},
    {TYPE_ITEM_LIST_USE_ITEM, kNone, kBack, kWithArguments, kCentredMenu},
    {TYPE_ITEM_LIST_EQUIP_MENU, kNone, kBack, kWithArguments, kCentredMenu},
    {TYPE_BATTLE_EDIT_CHANGE_MENU, kNone, kBack, kWithArguments, kCentredMenu},
    {TYPE_MASTER_MENU, kNone, kBack, kWithArguments, kCentredMenu},

    // The game as a whole
    {TYPE_NEWGAME, kNone, kBack, kWithArguments},
    {TYPE_SAVE, kNone, kNone, CreateSaveScreen},
    {TYPE_CONFIG, kNone, kBack, CreateSettings},
    {TYPE_MANUAL, kTerms, kBack, CreateManual},
    {TYPE_CLEARPOINT, kNone, kNone, CreateEndScore, kOwnMusic},
    {TYPE_HIGH_SCORE, kNone, kBack, CreateHighScore},

    // Developing the island
    {TYPE_BUILD, kDetails, kBack, CreateBuildMenu},
    {TYPE_CHIP_INFO, kNone, kBack, kWithArguments},
    {TYPE_REBUILD_PICTURE_BOOK, kNone, kBack, CreateRebuildBook},
    {TYPE_DEVELOP, kNone, kBack, CreateResearchList},
    {TYPE_RESEARCH_END, kNone, kNone, kWithArguments},
    {TYPE_ITEM_LIST, kNone, kBack, kWithArguments},
    {TYPE_SURVIVAL_LV_UP, kNone, kNone, kWithArguments},
    {TYPE_ITEM_CREATE, kNone, kNone, kWithArguments},
    {TYPE_COMP_EQUIP, kNone, kBack, kWithArguments},
    {TYPE_SMITH_EQUIP, kNone, kBack, kWithArguments},
    {TYPE_GACHA, kNone, kBack, CreateGacha},
    {TYPE_ITEM_SHOP, kNone, kBack, CreateItemShop},
    {TYPE_GOLD_SHOP, kNone, kBack, CreateGoldShop},
    {TYPE_TROPHY, kNone, kBack, CreateTrophyList},
    {TYPE_MONEY_TABLE, kNone, kBack, CreateMoneyTable},
    {TYPE_MY_ISLAND_INFO, kNone, kBack, CreateMyIslandInfo},

    // Companions
    {TYPE_BATTLE_EDIT, kNone, kBack, kWithArguments},
    {TYPE_OPERATIONS, kNone, kBack, CreateOperations},
    {TYPE_BATTLE_WIN, kNone, kNone, kWithArguments},
    {TYPE_ENEMY_LIST, kNone, kBack, CreateEnemyList},
    {TYPE_ENEMY_STATE, kNone, kBack, kWithArguments},
    {TYPE_NEW_FRIEND, kNone, kNone, kWithArguments},
    {TYPE_ENEMY_GOOD_BAY, kNone, kBack, kWithArguments},
    {TYPE_EQUIP_LIST, kNone, kBack, kWithArguments},
    {TYPE_CAPTURE_EVENT, kNone, kNone, kWithArguments, kPlaysItself},
    {TYPE_SKILL_LIST, kNone, kBack, CreateSkillList},
    {TYPE_PICTURE_BOOK, kNone, kBack, CreatePictureBook},
    {TYPE_MASTER_LIST, kNone, kBack, kWithArguments},
    {TYPE_MASTER_HOUSE, kNone, kBack, kWithArguments},

    // Explorations and the world
    {TYPE_AREA_SELECT, kNone, kBack, kWithArguments},
    {TYPE_DEPARTURE_EVENT, kNone, kNone, kWithArguments},
    {TYPE_SEARCH_END, kNone, kNone, kWithArguments, kOwnMusic},
    {TYPE_SHOW_RESERVE_CASKET, kNone, kBack, CreateReserveCasketList},
    {TYPE_ISLAND_INFO, kNone, kBack, kWithArguments},
    {TYPE_VEHICLE_SELECT, kNone, kNone, kWithArguments},
    {TYPE_INVEST_ISLAND, kNone, kNone, CreateInvestIsland},
    {TYPE_ARRIVE_ISLAND, kNone, kNone, kWithArguments},
    {TYPE_BREAK_AREA, kNone, kNone, kWithArguments, kTemporaryMap | kPlaysItself},
    {TYPE_FIND_AREA, kNone, kNone, kWithArguments, kTemporaryMap | kPlaysItself},
    {TYPE_FIND_ISLAND, kNone, kNone, kWithArguments, kOwnMusic | kPlaysItself},
    {TYPE_ISLAND_ALL_CLEAR, kNone, kNone, kWithArguments},
    {TYPE_OPEN_ROAD, kNone, kNone, kWithArguments, kOwnMusic | kPlaysItself},
    {TYPE_VIEW_CHANGE, kNone, kNone, kWithArguments, kPlaysItself},
    {TYPE_GAME_EVENT, kNone, kNone, kWithArguments},
};

// Only a view: the rows belong to whoever handed them in. It starts out empty, which both
// functions below treat as no further rows.
std::span<const ScreenRow> onlineRows;

}  // namespace

// Returns a reference into the table itself, so nothing is copied and it stays good for as long as
// the rows do.
const ScreenRow& GetScreenRow(SubForm::Type type) {
  // Both sources are walked as spans of the same kind. The first match wins, so an online row with
  // a type that `kRows` already has would not be found.
  for (const std::span<const ScreenRow> rows : {std::span<const ScreenRow>(kRows), onlineRows}) {
    const auto row = std::ranges::find(rows, type, &ScreenRow::type);
    // The spans of this loop are temporary, but the row lies in the storage behind them, so the
    // reference outlives the loop.
    if (row != rows.end()) return *row;
  }
  // Reached when neither source has the type; the message gives its number.
  throw ArgumentException(u"Sub-screen " + JString::ValueOf(type) +
                          u" has no row in the table of screens.");
}

std::vector<ScreenRow> GetScreenRows() {
  // The caller gets copies and may change or sort them without touching the table. The built-in
  // rows come first, and a type found in both sources would appear twice.
  std::vector<ScreenRow> rows(std::begin(kRows), std::end(kRows));
  rows.insert(rows.end(), onlineRows.begin(), onlineRows.end());
  return rows;
}

void SetOnlineScreenRows(std::span<const ScreenRow> rows) {
  // Replaces the earlier view instead of adding to it, so all online rows have to come in one
  // call.
  onlineRows = rows;
}

}  // namespace game
