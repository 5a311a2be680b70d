/*
 * Gets the player from the game screen to a menu's row, a map cell or an island, one key or click
 * at a time through `Hands`. A place on a map is tried with the mouse first; if the touch does
 * nothing, the cursor is steered there with held arrow keys and select is pressed. The errands
 * that open something end by waiting for the expected window. When the screen isn't as the errand
 * needs it, `Sidetracked` is thrown and the caller may start over.
 */
#include "tests/game/support/player/getting_about.h"

#include "game/screens/main/area_pins.h"
#include "game/screens/main/game_form.h"
#include "game/screens/main/input/hit_tests.h"
#include "game/screens/main/rebuild_sign.h"
#include "game/world/chart/world_map.h"
#include "game/world/map/map.h"
#include "tests/game/support/player/facts.h"

namespace game::scripted {
namespace {

using host::Key;

// A row of the main menu, the screen it leads to and the rows found there. Positions matter, as
// the keyboard reaches a row by its place.
struct Menu {
  MenuId mainRow;
  SubForm::Type type;
  std::vector<MenuId> rows;
};

// Keeps the given order, because a row's index in the result is the place that gets chosen. With
// no battle on and the operations closed, MENU_BATTLE_EDIT moves up from index 2 to 0.
std::vector<MenuId> Offered(std::initializer_list<std::pair<MenuId, bool>> rows) {
  std::vector<MenuId> offered;
  for (const auto& [row, shown] : rows) {
    if (shown) offered.push_back(row);
  }
  return offered;
}

/// The main menu as a player sees it now, with what lies beside each row.
std::vector<Menu> ReadMenus() {
  std::vector<Menu> menus = {
      {MAIN_MENU_BUILD, SubForm::TYPE_BUILD,
       Offered({{MAIN_MENU_BUILD, Me().IsCurrentMapIsHome()}})},
      {MAIN_MENU_ENEMY, SubForm::TYPE_ENEMY_MENU,
       Offered({{MENU_BATTLE_IN, Me().frmBattle_ != nullptr},
                {MENU_OPERATIONS, IsOpen(Player::FLAG_AUTO_BATTLE_OK)},
                {MENU_BATTLE_EDIT, Me().frmBattle_ == nullptr},
                {MENU_ENEMY_LIST, true},
                {MENU_TEACHER_LIST, IsOpen(Player::FLAG_MASTER_OK)},
                {MENU_GOOD_BYE, IsOpen(Player::FLAG_GOOD_BAY_OK)}})},
      {MAIN_MENU_ACTION, SubForm::TYPE_ACTION_MENU,
       Offered({{MENU_RESEARCH, IsOpen(Player::FLAG_RESEARCH_OK)},
                {MENU_EQUIP_SHOP, IsOpen(Player::FLAG_ITEM_SHOP_OK)},
                {MENU_GACHA, IsOpen(Player::FLAG_GACHA_OK)},
                {MENU_GOLD_SHOP, IsOpen(Player::FLAG_GOLD_SHOP_OK)}})},
      {MAIN_MENU_ITEM,
       SubForm::TYPE_ITEM_MENU,
       {MENU_ITEM_SUB_EUIP, MENU_ITEM_SUB_ITEM, MENU_ITEM_SUB_SURVIVAL}},
      {MAIN_MENU_INFO,
       SubForm::TYPE_INFO_MENU,
       {MENU_ISLAND_INFO, MENU_INCOME_INFO, MENU_ENEMY_PICTURE_BOOK, MENU_REBUILD_PICTURE_BOOK,
        MENU_TROPHY}},
      {MENU_SYSTEM, SubForm::TYPE_SYSTEM_MENU, {MENU_SAVE, MENU_CONFIG, MENU_TUTORIAL, MENU_EXIT}},
  };
  // A main row with nothing beside it is left out, so that indices match places. Away from home
  // the build row goes and MAIN_MENU_ENEMY becomes place 0.
  std::erase_if(menus, [](const Menu& menu) { return menu.rows.empty(); });
  return menus;
}

bool IsOnGameScreen() {
  return PlayedIsland::ShowsForm(AppData::FORMID_GAME);
}

void RequireGameScreen() {
  if (!IsOnGameScreen()) throw Sidetracked("a window opened over the map");
}

View Shown() {
  if (GameForm::Current().Camera().mode_ == GameForm::MODE_MAP) return View::kChart;
  return Me().currentMapIndex_ == Player::MAP_HOME ? View::kHome : View::kAbroad;
}

// Sets all four keys at each call, so a key is let go as soon as its direction no longer applies.
// With a slack of 6, a way of (-10, 3) holds only left; a way of (0, 0) releases everything.
void HoldTowards(Hands& hands, Pixel way, int slack) {
  hands.Hold(Key::kLeft, way.x < -slack);
  hands.Hold(Key::kRight, way.x > slack);
  hands.Hold(Key::kUp, way.y < -slack);
  hands.Hold(Key::kDown, way.y > slack);
}

/// Half the cursor's longest step, so that it can't swing round the goal for ever.
constexpr int kLeastSlack = 6;

void Steer(Hands& hands, Pixel goal, int slack = kLeastSlack) {
  constexpr int kMostFrames = 400;
  const auto way = [goal] { return goal - GameForm::Current().Camera().GetCursor(); };
  const auto isThere = [&] { return std::abs(way().x) <= slack && std::abs(way().y) <= slack; };
  // The loop also ends when another screen comes up, since the held keys would otherwise go on
  // acting there.
  for (int frame = 0; frame < kMostFrames && IsOnGameScreen() && !isThere(); ++frame) {
    HoldTowards(hands, way(), slack);
    hands.Wait();
  }
  // The keys must be up before the checks below can throw, or they would stay held into the next
  // errand. The frame after it lets the release reach the game.
  HoldTowards(hands, {}, slack);
  hands.Wait();
  RequireGameScreen();
  if (!isThere()) throw Sidetracked("the cursor can't get there");
}

const MapChip& ChipIn(Cell cell) {
  const MapChip* chip = Me().GetCurrentMap().GetAryMapChip(cell);
  if (!chip) throw Sidetracked("the cell is not on the map");
  return *chip;
}

// A chip without an area must be hit itself; for one in an area, any chip of the same area counts
// as a hit.
bool Picks(Pixel point, const MapChip& chip) {
  const MapChip* hit = GetChipAt(point);
  return hit == &chip || (hit && chip.GetArea() && hit->GetArea() == chip.GetArea());
}

// Only the mouse needs this, as the keyboard steers to the point anyway. Coming within 30 on both
// axes is enough, because the click aims at the exact point afterwards.
void BringIntoView(Hands& hands, Pixel point) {
  constexpr int kNearTheMiddle = 30;
  if (hands.IsMouseReady() && !AimAtMap(point)) Steer(hands, point, kNearTheMiddle);
}

// Returns false without clicking when a person, a pin or a sign lies over the point, since that
// would take the click. The view is moved first, so that the tests see the map as it is when
// clicked.
bool TouchCell(Hands& hands, const MapChip& chip) {
  const Pixel point = GetPointOn(chip);
  BringIntoView(hands, point);
  const bool covered =
      GetHumanAt(point, kFingerReach) || GetPinnedChipAt(point) || GetSignedChipAt(point);
  return !covered && Picks(point, chip) && hands.TouchMap(point);
}

}  // namespace

void Look(Hands& hands, View view) {
  if (Shown() == view) return;
  hands.PressLeftLabel();
  RequireGameScreen();
  if (GameForm::Current().GetState() != GameForm::STATE_MAP_SELECT) {
    throw Sidetracked("the maps were not offered");
  }
  // The values of `View` double as tab numbers, so their order must be that of the tabs. From
  // kHome to kAbroad is 2 steps, two presses of right; the way back is -2, two of left.
  const int tab = static_cast<int>(view), steps = tab - static_cast<int>(Shown());
  if (!hands.TouchValue(GameView::VALUE_GAME_MAP_CHANGE_SELECT | tab)) {
    hands.Press(steps < 0 ? Key::kLeft : Key::kRight, std::abs(steps));
    hands.Select();
  }
  RequireGameScreen();
}

// The build row is offered only on the home map, and the chart is always left first, so both cases
// go home before the menu opens.
void OpenMenu(Hands& hands, MenuId row) {
  if (row == MAIN_MENU_BUILD || Shown() == View::kChart) Look(hands, View::kHome);
  hands.PressRightLabel();
  hands.Expect(SubForm::TYPE_MAIN_MENU);
  for (int place = 0; const Menu& menu : ReadMenus()) {
    if (std::ranges::count(menu.rows, row) > 0) {
      hands.Choose(place);
      hands.Expect(menu.type);
      // The build row leads straight to its own screen, so there is no second choice to make.
      if (row != menu.mainRow) hands.Choose(RowOf(row, menu.rows));
      return;
    }
    ++place;
  }
  throw Sidetracked("no menu offers row " + std::to_string(row));
}

// Looks at the three neighbours with a higher x, y or both. One hides the cell only if its lift
// exceeds the cell's by more than `heightList[1]`; neighbours off the map hide nothing.
bool IsInFullView(const Map& map, const MapChip& chip) {
  return std::ranges::none_of(std::array<Cell, 3>{{{1, 0}, {0, 1}, {1, 1}}}, [&](Cell step) {
    const MapChip* front = map.GetAryMapChip(chip.GetCell() + step);
    return front && front->GetLift() > chip.GetLift() + ChipModel::heightList[1];
  });
}

void PointAt(Hands& hands, Cell cell) {
  const MapChip& chip = ChipIn(cell);
  Steer(hands, GetPointOn(chip));
  // Steering stops within a few pixels of the goal, so what the cursor really picks has to be
  // checked.
  if (!Picks(Me().GetCursor(), chip)) throw Sidetracked("another cell lies in front");
}

void OpenCell(Hands& hands, Cell cell, SubForm::Type window) {
  if (!TouchCell(hands, ChipIn(cell))) {
    PointAt(hands, cell);
    // Select would go to a person under the cursor instead of the cell.
    if (GetHumanAt(Me().GetCursor(), kCursorReach)) throw Sidetracked("somebody stands in the way");
    hands.Select();
  }
  hands.Expect(window);
}

void OpenIsland(Hands& hands, const Island& island) {
  Look(hands, View::kChart);
  const Pixel middle = App().worldMap_->GetParentChip(island)->GetCenter();
  BringIntoView(hands, middle);
  if (!hands.TouchMap(middle)) {
    Steer(hands, middle);
    hands.Select();
  }
  hands.Expect(SubForm::TYPE_ISLAND_INFO);
}

}  // namespace game::scripted
