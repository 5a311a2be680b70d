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
/// Those outside the party. Its result is a place in the box.
SubFormPtr CreateEnemyListToRecruit();

enum EnemyStatePage : int {
  ENEMY_STATE_PAGE_STATE,
  ENEMY_STATE_PAGE_EQUIP,
  ENEMY_STATE_PAGE_SKILL,
  ENEMY_STATE_PAGE_AREA,
  ENEMY_STATE_PAGE_ALL,
};
/// `list` holds places in the box, and `focus` is a place in `list`.
SubFormPtr CreateEnemyState(const std::vector<int>& list, int focus, bool callBattle,
                            EnemyStatePage page = ENEMY_STATE_PAGE_STATE);

/// In the first mode the opener parts with the companion whose place in the box is the result.
enum GoodByeMode : int { ENEMY_GOOD_BAY_MODE_DIALOG, ENEMY_GOOD_BAY_MODE_DEL };
SubFormPtr CreateEnemyGoodBay(GoodByeMode mode);
enum NewFriendResult : int { NEW_FRIEND_TAKE, NEW_FRIEND_LET_GO };
SubFormPtr CreateNewFriend(std::shared_ptr<Enemy> creature);
SubFormPtr CreateCaptureEvent(std::shared_ptr<Enemy> captured);

SubFormPtr CreateSkillList();
SubFormPtr CreatePictureBook();

/// In the second mode its result is the slot of the master who was chosen.
enum MasterListMode : int { MASTER_LIST_MODE_LIST, MASTER_LIST_MODE_SELECT };
SubFormPtr CreateMasterList(MasterListMode mode);
SubFormPtr CreateMasterHouse(MapChip& dojo);

}  // namespace game
