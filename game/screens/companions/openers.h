#pragma once

#include <memory>
#include <vector>

#include "game/screens/sub/sub_form.h"

// Makes the screens about companions and the party; the caller pushes them. What they are handed by
// reference must outlive them.
namespace game {

class BattleCommand;
class Consumables;
class Enemy;
class Equip;
class MapChip;

enum BattleEditMode : int {
  BATTLE_EDIT_MODE_ALL,
  BATTLE_EDIT_MODE_BATTLE,
  BATTLE_EDIT_MODE_SEARCH,
};
SubFormPtr CreateBattleEdit(BattleEditMode mode);
SubFormPtr CreateOperations();
SubFormPtr CreateBattleWin(std::shared_ptr<BattleCommand> command);

// The list of companions: to look at them, or to choose who gets something.
SubFormPtr CreateEnemyList();
SubFormPtr CreateEnemyListToUse(Consumables& item);
SubFormPtr CreateEnemyListToEquip(Equip& equip);

/// `list` holds places in the box, and `focus` is a place in `list`.
SubFormPtr CreateEnemyState(std::vector<int> list, int focus, bool callBattle);

enum GoodByeMode : int { ENEMY_GOOD_BAY_MODE_DIALOG, ENEMY_GOOD_BAY_MODE_DEL };
SubFormPtr CreateEnemyGoodBay(GoodByeMode mode);
SubFormPtr CreateCaptureEvent(std::shared_ptr<Enemy> captured);

SubFormPtr CreateSkillList();
SubFormPtr CreatePictureBook();

enum MasterListMode : int { MASTER_LIST_MODE_LIST, MASTER_LIST_MODE_SELECT };
SubFormPtr CreateMasterList(MasterListMode mode);
SubFormPtr CreateMasterHouse(MapChip& dojo);

}  // namespace game
