/*
 * Implements the five menus that open beside the main menu. SideMenu adds a news band and the save
 * key to MenuScreen, and each derived menu lists its rows in AddRows, mostly by the player's event
 * flags, and acts on them in Choose. Most choices go through LeaveFor, which puts a screen in
 * place of the menus; the action menu pushes its screen itself, and some system rows ask first.
 * The Create functions at the end wrap each menu in a form of its own type.
 */
#include <memory>
#include <utility>

#include "framework/settings/config.h"
#include "game/data/chip_model.h"
#include "game/island/battle.h"
#include "game/island/building/shops.h"
#include "game/island/player.h"
#include "game/numbers/events.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/companions/openers.h"
#include "game/screens/development/openers.h"
#include "game/screens/sub/menus/menu_screen.h"
#include "game/screens/sub/menus/menus.h"
#include "game/screens/sub/openers.h"
#include "game/state/app_data.h"
#include "game/state/services.h"
#include "game/world/map/map.h"

namespace game {
namespace {

/// A menu beside the main one, over the band of news at the bottom of the view.
class SideMenu : public MenuScreen {
 public:
  SideMenu(int x, int y) : MenuScreen(x, y) {}

  void Init() override {
    MenuScreen::Init();
    news_ = Services::Get().MakeNewsBand(NewsBand::kUnderMenu);
  }

  // The band is drawn before the rows so that the menu lies over it, while its touch area is added
  // after theirs. The band may be missing, hence the tests.
  void Draw(Graphics& g) override {
    if (news_) news_->Draw(g);
    MenuScreen::Draw(g);
    if (news_) news_->AddTouch(g);
  }

 protected:
  // MenuScreen::Update calls this only when no row was chosen and the menu wasn't backed out of,
  // so the band rests in those updates. An override has to call it, as SystemMenu does, or the
  // save key and the band stop working.
  void Idle() override {
    if (SoftKey(AppData::SOFT_SAVE)) LeaveFor(CreateSaveScreen());
    if (news_) news_->Update();
  }

  static bool IsOpen(EventFlags::Flag flag) { return GetPlayer().CheckEventFlag(flag); }

 private:
  std::unique_ptr<NewsBand> news_;
};

class SystemMenu : public SideMenu {
 public:
  using SideMenu::SideMenu;

 private:
  // The way back to the title is offered only when Config::DEBUG is set. Without a site on offer
  // the first soft key loses its label.
  void AddRows() override {
    for (const MenuId id : {MENU_SAVE, MENU_CONFIG, MENU_TUTORIAL}) AddMenu(id);
    AddMenu(MENU_TITLE, Config::DEBUG);
    AddMenu(MENU_EXIT);
    if (!Services::Get().IsOnOffer(Services::Offer::Site)) {
      SetSoftLabels(AppData::SOFT_NONE, AppData::SOFT_MODORU);
    }
  }

  // The first three rows leave the menu at once. Returning to the title and quitting end the game
  // in progress, so they go through Confirm and act in its callback.
  void Choose(MenuId id) override {
    if (id == MENU_SAVE) LeaveFor(CreateSaveScreen());
    if (id == MENU_CONFIG) LeaveFor(CreateSettings());
    if (id == MENU_TUTORIAL) LeaveFor(CreateManual());
    if (id == MENU_TITLE) Confirm(u"ゲームを終了して\nタイトルへ戻ります", GoToTitle, SubForm::kNo);
    if (id == MENU_EXIT) Confirm(FormManager::GetInstance().MakeQuitQuestion(), Quit, SubForm::kNo);
  }

  void Idle() override {
    if (SoftKey(AppData::SOFT_SITE)) Canvas::OpenBrowser(Config::URL_SITE);
    SideMenu::Idle();
  }

  static void GoToTitle() { FormManager::GetInstance().ChangeCurrentForm(App().frmTitle_, false); }
  static void Quit() { FormManager::GetInstance().RemoveAllForms(); }
};

class CompanionMenu : public SideMenu {
 public:
  using SideMenu::SideMenu;

 private:
  // Opening the menu has a side effect: the first master turns FLAG_MASTER_OK on, and this must
  // come before the row that tests the flag. Nothing here turns it off, so the row stays even if
  // the number of masters falls back to 0. A waiting battle form offers joining in place of
  // editing the team, never both.
  void AddRows() override {
    Player& player = GetPlayer();
    if (player.GetMasterSize() > 0) player.EventFlagOn(Player::FLAG_MASTER_OK);
    AddMenu(MENU_BATTLE_IN, player.frmBattle_ != nullptr);
    AddMenu(MENU_OPERATIONS, IsOpen(Player::FLAG_AUTO_BATTLE_OK));
    AddMenu(MENU_BATTLE_EDIT, player.frmBattle_ == nullptr);
    AddMenu(MENU_ENEMY_LIST);
    AddMenu(MENU_TEACHER_LIST, IsOpen(Player::FLAG_MASTER_OK));
    AddMenu(MENU_GOOD_BYE, IsOpen(Player::FLAG_GOOD_BAY_OK));
  }

  void Choose(MenuId id) override {
    // Must return here, because CreateScreen has no case for this id and would open the battle
    // editor.
    if (id == MENU_BATTLE_IN) return JoinBattle();
    if (id == MENU_ENEMY_LIST) RunEvent(EV_FIRST_MENU_SELECT_FRIEND_LIST);
    if (id == MENU_TEACHER_LIST) RunEvent(EV_FIRST_MENU_SELECT_MASTER_LIST);
    LeaveFor(CreateScreen(id));
  }

  // Whatever isn't named above the last line ends in the battle editor, so a new row needs its own
  // case. The editor gets the search mode when the character is on a search map or the player's
  // state isn't STATE_NORMAL.
  static SubFormPtr CreateScreen(MenuId id) {
    if (id == MENU_OPERATIONS) return CreateOperations();
    if (id == MENU_ENEMY_LIST) return CreateEnemyList();
    if (id == MENU_TEACHER_LIST) return CreateMasterList(MASTER_LIST_MODE_LIST);
    if (id == MENU_GOOD_BYE) return CreateEnemyGoodBay(ENEMY_GOOD_BAY_MODE_DEL);
    const bool away = GetPlayer().IsCharSearchMap() || GetPlayer().state_ != Player::STATE_NORMAL;
    return CreateBattleEdit(away ? BATTLE_EDIT_MODE_SEARCH : BATTLE_EDIT_MODE_ALL);
  }

  // Takes the form out of frmBattle_ while bringing it to the front, so the next opening offers
  // MENU_BATTLE_EDIT again. The pointer can't be null here, since AddRows offers the row only when
  // it is set.
  static void JoinBattle() {
    std::exchange(GetPlayer().frmBattle_, nullptr)->BringToFront();
    CloseMenus();
  }
};

class ActionMenu : public SideMenu {
 public:
  using SideMenu::SideMenu;

 private:
  // All four rows hang on flags, so at least one flag must be on when this menu is opened.
  void AddRows() override {
    AddMenu(MENU_RESEARCH, IsOpen(Player::FLAG_RESEARCH_OK));
    AddMenu(MENU_EQUIP_SHOP, IsOpen(Player::FLAG_ITEM_SHOP_OK));
    AddMenu(MENU_GACHA, IsOpen(Player::FLAG_GACHA_OK));
    AddMenu(MENU_GOLD_SHOP, IsOpen(Player::FLAG_GOLD_SHOP_OK));
  }

  // The menus close in either case, also when the building is missing and only an event was run.
  void Choose(MenuId id) override {
    if (id == MENU_RESEARCH) VisitLaboratory();
    if (id == MENU_EQUIP_SHOP)
      Visit(ChipModel::TYPE_ITEM_SHOP, CreateItemShop, EV_DESTRUCT_ITEM_SHOP);
    if (id == MENU_GACHA) Visit(ChipModel::TYPE_GACHA_SHOP, CreateGacha, EV_DESTRUCT_GACHA_SHOP);
    if (id == MENU_GOLD_SHOP)
      Visit(ChipModel::TYPE_GOLD_SHOP, CreateGoldShop, EV_DESTRUCT_GOLD_SHOP);
    CloseMenus();
  }

  // Whether a laboratory stands is read once, before the event runs, so the event and the screen
  // follow the same answer.
  void VisitLaboratory() {
    const bool stands = !GetPlayer().GetHomeMap().reseachHousePos_.empty();
    RunEvent(stands ? EV_FIRST_MENU_SELECT_RESEARCH : EV_BREAK_RESEARCH_HOUSE);
    if (stands) Push(CreateResearchList());
  }

  // With no such shop on the home map, the event for the missing building takes the place of the
  // screen.
  void Visit(int shopType, SubFormPtr (*open)(), int missingEvent) {
    if (HasShopAtHome(shopType)) {
      Push(open());
    } else {
      RunEvent(missingEvent);
    }
  }
};

class ItemMenu : public SideMenu {
 public:
  using SideMenu::SideMenu;

 private:
  void AddRows() override {
    menus_ = {MENU_ITEM_SUB_EUIP, MENU_ITEM_SUB_ITEM, MENU_ITEM_SUB_SURVIVAL};
  }

  // The tab is worked out from the cursor, not from the id: row 1 gives ITEM_TAB_EQUIP + 1. The
  // order in AddRows must therefore follow the order of ItemTab, with no row left out.
  void Choose(MenuId) override {
    const auto tab = static_cast<ItemTab>(ITEM_TAB_EQUIP + select_);
    ExplainItemTab(tab);
    LeaveFor(CreateItemList(tab));
  }
};

class InfoMenu : public SideMenu {
 public:
  using SideMenu::SideMenu;

 private:
  struct Page {
    MenuId id;
    SubForm::Type type;
  };
  static constexpr Page kPages[] = {
      {MENU_ISLAND_INFO, SubForm::TYPE_MY_ISLAND_INFO},
      {MENU_INCOME_INFO, SubForm::TYPE_MONEY_TABLE},
      {MENU_ENEMY_PICTURE_BOOK, SubForm::TYPE_PICTURE_BOOK},
      {MENU_REBUILD_PICTURE_BOOK, SubForm::TYPE_REBUILD_PICTURE_BOOK},
      {MENU_TROPHY, SubForm::TYPE_TROPHY},
  };

  void AddRows() override {
    for (const Page& page : kPages) AddMenu(page.id);
  }

  // Row and page share one index because AddRows offers every page: row 4 opens TYPE_TROPHY. A row
  // offered on a condition would shift those after it, and the lookup would then have to go by id.
  void Choose(MenuId) override { LeaveFor(SubForm::Create(kPages[select_].type)); }
};

}  // namespace

// As in the functions below, x and y go to MenuScreen's constructor, and GetArea may still move
// the menu to keep it inside the view.
SubFormPtr CreateSystemMenu(int x, int y) {
  return SubForm::Make<SystemMenu>(SubForm::TYPE_SYSTEM_MENU, x, y);
}

SubFormPtr CreateCompanionMenu(int x, int y) {
  return SubForm::Make<CompanionMenu>(SubForm::TYPE_ENEMY_MENU, x, y);
}

SubFormPtr CreateActionMenu(int x, int y) {
  return SubForm::Make<ActionMenu>(SubForm::TYPE_ACTION_MENU, x, y);
}

SubFormPtr CreateItemMenu(int x, int y) {
  return SubForm::Make<ItemMenu>(SubForm::TYPE_ITEM_MENU, x, y);
}

SubFormPtr CreateInfoMenu(int x, int y) {
  return SubForm::Make<InfoMenu>(SubForm::TYPE_INFO_MENU, x, y);
}

}  // namespace game
