#pragma once

#include "game/screens/sub/sub_form.h"

// Makes the screens that develop the island; the caller pushes them. What they are handed must
// outlive them.
namespace game {

class Consumables;
class Equip;
class MapChip;
class Research;
class Survival;

SubFormPtr CreateBuildMenu();
SubFormPtr CreateChipInfo(MapChip& chip);
/// The same window for a facility that stands nowhere; none for water.
SubFormPtr CreateChipPreview(int modelID);
SubFormPtr CreateRebuildBook();

SubFormPtr CreateResearchList();
SubFormPtr CreateResearchEnd(Research& research);

enum ItemTab : int { ITEM_TAB_ALL, ITEM_TAB_EQUIP, ITEM_TAB_ITEM, ITEM_TAB_SURVIVAL };
SubFormPtr CreateItemList(ItemTab tab);
/// Runs the events that explain a tab on its first visit.
void ExplainItemTab(ItemTab tab);

// The workshop. The opener has made sure that the player can pay.
SubFormPtr CreateSurvivalLvUp(Survival& tool);
SubFormPtr CreateItemMaking(Consumables& item, int count);
SubFormPtr CreateCompEquip(Equip& base);
SubFormPtr CreateSmithEquip(Equip& equip);

SubFormPtr CreateGacha();
SubFormPtr CreateItemShop();
SubFormPtr CreateGoldShop();

SubFormPtr CreateTrophyList();
SubFormPtr CreateMoneyTable();
SubFormPtr CreateMyIslandInfo();

}  // namespace game
