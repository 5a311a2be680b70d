/*
 * Decides what the rows of the menus say and which of them carry the mark for something new.
 * GetMenuLabel looks an id up in kLabels, and LeadsToNews asks the checks in kNewsSources. Those
 * checks read the live lists and flags of AppData on every call and store nothing, so a mark goes
 * as soon as the records change. MenuScreen::DrawRow uses both functions for each row it paints.
 */
#include "game/screens/sub/menus/menu_rows.h"

#include <algorithm>

#include "game/data/consumables.h"
#include "game/data/equip.h"
#include "game/data/research.h"
#include "game/data/survival.h"
#include "game/data/trophy.h"
#include "game/island/player.h"
#include "game/island/town/investment.h"
#include "game/island/town/trade.h"
#include "game/state/app_data.h"

namespace game {
namespace {

// Takes any list whose records have find_ and new_. Both must be set in the same record: one that
// is new_ but not yet found gives no mark. An empty list gives false.
template <typename Records>
bool HasNewFind(const Records& records) {
  for (const auto& record : records) {
    if (record.find_ && record.new_) return true;
  }
  return false;
}

bool HasNewEquipment(AppData& app) {
  return HasNewFind(app.equipList_);
}

bool HasNewItem(AppData& app) {
  return HasNewFind(app.consList_);
}

bool HasNewTool(AppData& app) {
  return HasNewFind(app.survivalList_);
}

// The flag is tested first because ActionMenu offers the research row under the same flag; without
// the test the main menu would point to a row that isn't there. A new record counts only while
// IsListed accepts it.
bool HasNewResearch(AppData& app) {
  if (!app.player_->CheckEventFlag(Player::FLAG_RESEARCH_OK)) return false;
  for (const Research& research : app.researchList_) {
    if (research.new_ && IsListed(research)) return true;
  }
  return false;
}

bool HasNewGoods(AppData& app) {
  return app.player_->CheckEventFlag(Player::FLAG_ITEM_SHOP_OK) && ShopHasNewGoods();
}

// Doesn't use HasNewFind, since a trophy must be cleared as well as found and new.
bool HasNewTrophy(AppData& app) {
  for (const auto& trophy : app.trophyList_) {
    if (trophy.find_ && trophy.new_ && trophy.IsClear()) return true;
  }
  return false;
}

/// A row that shows the mark, and the row of the main menu that leads to it.
struct NewsSource {
  MenuId row, mainRow;
  bool (*hasNews)(AppData&);
};

// Ties each check to two rows. MAIN_MENU_ITEM stands here three times, so new equipment, a new
// consumable or a new tool is enough to mark it.
constexpr NewsSource kNewsSources[] = {
    {MENU_ITEM_SUB_EUIP, MAIN_MENU_ITEM, HasNewEquipment},
    {MENU_ITEM_SUB_ITEM, MAIN_MENU_ITEM, HasNewItem},
    {MENU_ITEM_SUB_SURVIVAL, MAIN_MENU_ITEM, HasNewTool},
    {MENU_RESEARCH, MAIN_MENU_ACTION, HasNewResearch},
    {MENU_EQUIP_SHOP, MAIN_MENU_ACTION, HasNewGoods},
    {MENU_TROPHY, MAIN_MENU_INFO, HasNewTrophy},
};

struct Label {
  MenuId id;
  std::u16string_view text;
};

constexpr Label kLabels[] = {
    {MENU_SYSTEM, u"ｼｽﾃﾑ"},
    {MENU_SAVE, u"セーブ"},
    {MENU_CONFIG, u"設定変更"},
    {MENU_TUTORIAL, u"遊び方"},
    {MENU_RANKING, u"Netﾗﾝｷﾝｸﾞ"},
    {MENU_EXIT, u"ｹﾞｰﾑ終了"},
    {MENU_CONTINUE, u"続きから"},
    {MENU_NEWGAME, u"最初から"},
    {MENU_DELETE, u"削除する"},
    {MENU_TITLE, u"ﾀｲﾄﾙへ"},
    {MAIN_MENU_BUILD, u"建築"},
    {MAIN_MENU_ENEMY, u"仲間"},
    {MAIN_MENU_ACTION, u"行動"},
    {MAIN_MENU_ITEM, u"道具"},
    {MAIN_MENU_INFO, u"情報"},
    {MENU_BATTLE_EDIT, u"戦闘ﾒﾝﾊﾞｰ"},
    {MENU_ENEMY_LIST, u"仲間一覧"},
    {MENU_TEACHER_LIST, u"師匠一覧"},
    {MENU_GOOD_BYE, u"別れる"},
    {MENU_RESEARCH, u"研究"},
    {MENU_EQUIP_SHOP, u"道具屋"},
    {MENU_GACHA, u"紹介所"},
    {MENU_GOLD_SHOP, u"換金屋"},
    {MENU_ITEM_SUB_EUIP, u"そうび"},
    {MENU_ITEM_SUB_ITEM, u"消耗品"},
    {MENU_ITEM_SUB_SURVIVAL, u"ｻﾊﾞｲﾊﾞﾙ"},
    {MENU_ISLAND_INFO, u"島の情報"},
    {MENU_INCOME_INFO, u"収支情報"},
    {MENU_ENEMY_PICTURE_BOOK, u"戦闘図鑑"},
    {MENU_REBUILD_PICTURE_BOOK, u"改築図鑑"},
    {MENU_TROPHY, u"トロフィ"},
    {MENU_USE, u"つかう"},
    {MENU_CREATE, u"作成"},
    {MENU_CHANGE, u"入替え"},
    {MENU_STATE, u"ステータス"},
    {MENU_CHANGE_EQUIP, u"装備変更"},
    {MENU_GOUSEI, u"合成"},
    {MENU_EQUIP, u"装備する"},
    {MENU_IS_MASTER, u"師匠にする"},
    {MENU_PASSWORD, u"秘密の呪文"},
    {MENU_MASTER_GOOD_BAY, u"わかれる"},
    {MENU_OPERATIONS, u"作戦"},
    {MENU_BATTLE_IN, u"戦闘に参加"},
    {MENU_REVIEW, u"紹介する"},
    {MENU_BONUS, u"ボーナス"},
    {MENU_VELMO_CLUB, u"ﾍﾞﾙﾓﾗﾝﾄﾞ"},
};

}  // namespace

// The id must have an entry in kLabels, because the result of the search is dereferenced as it is.
// A new menu row therefore needs its label there before a menu adds it.
std::u16string_view GetMenuLabel(MenuId id) {
  return std::ranges::find(kLabels, id, &Label::id)->text;
}

// The ids are compared before the check runs, so lists of unrelated rows are not searched. An id
// in neither column, such as MENU_SAVE, gives false.
bool LeadsToNews(MenuId id) {
  return std::ranges::any_of(kNewsSources, [id](const NewsSource& source) {
    return (source.row == id || source.mainRow == id) && source.hasNews(AppData::GetInstance());
  });
}

}  // namespace game
