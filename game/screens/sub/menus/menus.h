#pragma once

#include "game/screens/sub/sub_form.h"

// Makes the menus that other sub-screens open, with their top left corner at (x, y).
namespace game {

class Consumables;
class Equip;

// Beside the main menu.
SubFormPtr CreateSystemMenu(int x, int y);
SubFormPtr CreateCompanionMenu(int x, int y);
SubFormPtr CreateActionMenu(int x, int y);
SubFormPtr CreateItemMenu(int x, int y);
SubFormPtr CreateInfoMenu(int x, int y);

// These answer only with what can be done, and tell the player themselves why something can't.
enum UseItemResult : int { USE_ITEM_USE, USE_ITEM_CREATE };
SubFormPtr CreateUseItemMenu(const Consumables& item, int x, int y);
enum EquipMenuResult : int { EQUIP_MENU_COMPOSE, EQUIP_MENU_EQUIP };
SubFormPtr CreateEquipMenu(const Equip& equip, int x, int y);

enum MasterMenuResult : int { MASTER_MENU_CHOOSE, MASTER_MENU_PASSWORD, MASTER_MENU_GOOD_BYE };
SubFormPtr CreateMasterMenu(bool canChoose, int x, int y);

}  // namespace game
