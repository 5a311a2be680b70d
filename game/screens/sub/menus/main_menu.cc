#include <algorithm>

#include "game/data/research.h"
#include "game/island/player.h"
#include "game/numbers/events.h"
#include "game/screens/companions/party_pictures.h"
#include "game/screens/development/openers.h"
#include "game/screens/sub/menus/menu_screen.h"
#include "game/screens/sub/menus/menus.h"
#include "game/screens/sub/openers.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"
#include "game/state/services.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

struct MainRow {
  MenuId id;
  int icon;
  SubFormPtr (*openBeside)(int x, int y);
};

constexpr int kNoIcon = -1;
constexpr MainRow kMainRows[] = {
    {MAIN_MENU_BUILD, 0, nullptr},           {MAIN_MENU_ENEMY, 2, CreateCompanionMenu},
    {MAIN_MENU_ACTION, 3, CreateActionMenu}, {MAIN_MENU_ITEM, 4, CreateItemMenu},
    {MAIN_MENU_INFO, 5, CreateInfoMenu},     {MENU_SYSTEM, 6, CreateSystemMenu},
    {MENU_BONUS, kNoIcon, nullptr},
};

const MainRow& GetMainRow(MenuId id) {
  return *std::ranges::find(kMainRows, id, &MainRow::id);
}

bool HasActions(const Player& player) {
  constexpr EventFlags::Flag kFlags[] = {Player::FLAG_RESEARCH_OK, Player::FLAG_ITEM_SHOP_OK,
                                         Player::FLAG_GACHA_OK, Player::FLAG_GOLD_SHOP_OK};
  return std::ranges::any_of(kFlags, [&](int flag) { return player.CheckEventFlag(flag); });
}

void DrawSidePanel(Graphics& g, const Rect& row) {
  paint::Outline(g, {row.Right() + 3, row.Y + 1, 146, 24}, 0x936743);
  paint::Outline(g, {row.Right() + 4, row.Y + 2, 144, 22}, 0x493012);
  paint::Outline(g, {row.Right() + 5, row.Y + 3, 142, 20}, 0xE9AA64);
  paint::Common(g, anim::com::MENU_SIDE_PANEL, row.Right() + 6, row.Y + 4);
}

void DrawRunningResearch(Graphics& g, const Rect& row) {
  constexpr int kMaxIcons = 5;
  auto& researches = AppData::GetInstance().researchList_;
  int count = 0;
  for (const Research& research : researches) count += research.IsExeNow();
  if (count == 0) return;
  DrawSidePanel(g, row);
  int place = std::min(count, kMaxIcons);
  for (Research& research : researches) {
    if (!research.IsExeNow() || place == 0) continue;
    const int x = row.Right() + 3 + 11 * place--;
    paint::WindowItem(g, anim::windowitem::SLOT, x, row.Y + 6, 0);
    research.DrawIcon(g, x + 1, row.Y + 5);
    paint::Number(g, anim::com::DIGITS_TINY, research.end_ + 1, x + 11, row.Y + 13);
  }
  paint::WindowItem(g, anim::windowitem::RESEARCHING, row.Right() + 80, row.Y + 7);
  paint::Text(g, Phrase(u"<0>件", count), row.Right() + 138, row.Y + 8, paint::kBlack,
              paint::kRight);
}

/// The menu at the top left of the map, with what the player has at a glance around it.
class MainMenu : public MenuScreen {
 public:
  MainMenu() : MenuScreen(5, 28) { Bind(GameView::VALUE_MAIN_MENU_FOCUS, select_); }

  void Draw(Graphics& g) override {
    if (IsOnTop()) {
      DrawLimits(g);
      DrawBattleMembar(g, View().GetSideSoftWidth() + 1, ViewHeight() - 43, paint::kLeft, true);
    }
    MenuScreen::Draw(g);
    if (!IsOnTop()) Shade(g);
  }

 private:
  void AddRows() override {
    const bool home = GetPlayer().IsCurrentMapIsHome();
    AddMenu(MAIN_MENU_BUILD, home);
    AddMenu(MAIN_MENU_ENEMY);
    AddMenu(MAIN_MENU_ACTION, HasActions(GetPlayer()));
    AddMenu(MAIN_MENU_ITEM);
    AddMenu(MAIN_MENU_INFO);
    AddMenu(MENU_SYSTEM);
    AddMenu(MENU_BONUS, Services::Get().IsOnOffer(Services::Offer::OfferWall));
    // The cursor keeps its row when the first one comes or goes.
    select_ += home - std::exchange(oldMapIsHome_, home);
    select_ = std::clamp(select_, 0, static_cast<int>(menus_.size()) - 1);
  }

  void Choose(MenuId id) override {
    if (id == MAIN_MENU_BUILD) {
      RunEvent(EV_FIRST_BUILD_SELECT);
      Push(CreateBuildMenu());
    } else if (id == MENU_BONUS) {
      Services::Get().ShowOfferwall();
      CloseMenus();
    } else {
      Push(GetMainRow(id).openBeside(x_ + 74, y_ + 19 * select_));
    }
  }

  void Idle() override {
    if (SoftKey(AppData::SOFT_SAVE)) LeaveFor(CreateSaveScreen());
  }

  void DrawRow(Graphics& g, int index, const Rect& row) override {
    const MenuId id = menus_[static_cast<size_t>(index)];
    const int icon = GetMainRow(id).icon;
    if (icon != kNoIcon)
      paint::WindowItem(g, anim::windowitem::MENU_ICON, row.X + 3, row.Y + 3, icon);
    AddTouch(g, {row.X, row.Y + 2, row.Width, row.Height}, GameView::ID_MAINMENU,
             GameView::VALUE_MAIN_MENU_FOCUS | index);
    DrawLabel(g, GetMenuLabel(id), row.X + (icon == kNoIcon ? 16 : 28), row.Y + 7,
              index == select_);
    if (id == MAIN_MENU_ACTION && IsOnTop()) DrawRunningResearch(g, row);
    if (id == MAIN_MENU_ENEMY && IsOnTop()) DrawBattleNote(g, row);
    if (LeadsToNews(id)) paint::Common(g, anim::com::NEW_MARK, row.X - 2, row.Y + 1);
  }

  static void DrawLabel(Graphics& g, std::u16string_view label, int x, int y, bool chosen) {
    if (chosen) {
      paint::Fill(g, {x - 4, y - 2, 56, 16}, kCursorColor);
      paint::Text(g, label, x, y, kCursorInk);
    } else if (App().CheckQuality()) {
      paint::BoldText(g, label, x, y, kInk, kInkOutline);
    } else {
      paint::Text(g, label, x, y, kInk);
    }
  }

  static void DrawBattleNote(Graphics& g, const Rect& row) {
    const Player& player = GetPlayer();
    if (!player.CheckEventFlag(Player::FLAG_AUTO_BATTLE_OK) || !player.party_.autoBattleMode_)
      return;
    DrawSidePanel(g, row);
    const SharedText note =
        Phrase(player.frmBattle_ ? u"戦闘に参加できます" : u"おまかせ戦闘中です");
    paint::TextIn(g, App().CheckQuality() ? Phrase(u"<bo=234,205,132><0></bo>", note) : note,
                  {row.Right() + 15, row.Y + 7, 127, 12}, kInk);
  }

  static void DrawLimits(Graphics& g) {
    constexpr int kRightEdges[] = {149, 193, 238};
    const paint::Origin origin(g, ViewWidth() - 240, 0);
    paint::WindowItem(g, anim::windowitem::LIMIT_BAR, 100, 41);
    for (const Player::POINT point : {Player::FOOD, Player::WOOD, Player::GOLD}) {
      const int limit = std::min(GetPlayer().GetResearchPointMax(point), 99999);
      paint::Number(g, anim::com::DIGITS_TINY_WHITE, limit, kRightEdges[point], 43, paint::kRight);
    }
  }

  void Shade(Graphics& g) const {
    const Rect area = GetArea();
    const paint::Opacity half(g, paint::Opacity::kHalf);
    paint::Fill(g, {area.X - 2, area.Y - 1, area.Width + 4, area.Height + 7}, paint::kGray);
  }

  bool oldMapIsHome_ = true;
};

}  // namespace

SubFormPtr CreateMainMenu() {
  return SubForm::Make<MainMenu>(SubForm::TYPE_MAIN_MENU);
}

}  // namespace game
