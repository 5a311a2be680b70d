/*
 * Lists the companion screens to be walked through, each with a name, a function that prepares a
 * game and returns the screen, and the keys that lead on from there. The functions are only stored
 * here and run later on the game they are given, so they set up everything the screen needs
 * themselves. Many are wrapped so that the same seasoned party is made before the screen is built;
 * the screens read that party when they open, so the order matters.
 */
#include <algorithm>

#include "game/data/battle/skill.h"
#include "game/data/chip_model.h"
#include "game/data/consumables.h"
#include "game/data/course.h"
#include "game/data/enemy.h"
#include "game/data/equip.h"
#include "game/island/battle.h"
#include "game/island/human/human.h"
#include "game/island/player/lineup.h"
#include "game/screens/battle/openers.h"
#include "game/screens/companions/openers.h"
#include "game/screens/sub/openers.h"
#include "game/world/map/map.h"
#include "tests/game/screens/walk/openings.h"

namespace game {
namespace {

/// One who is hurt, wears gear and knows skills, and one who is knocked out.
void Season(SubScreenGame& game) {
  Enemy& veteran = GetCompanion(0);
  // Room for gear has to be there before the veteran is given any.
  veteran.equipMax_ = Enemy::EQUIP_MAX;
  // One piece of each of two kinds: the first is worn, and the second stays in stock for the list
  // that chooses a wearer.
  for (int kind = 0; kind < 2; ++kind) game.app().equipList_[kind].Add(1);
  veteran.Equip(&game.app().equipList_[0]);
  for (int skill = 0; skill < 5; ++skill) veteran.AddSkill(&game.app().skillList_[skill], true);
  // A quarter of the health is left, 10 of 40 for example, so bars are partly filled and a healing
  // item has an effect.
  veteran.battleHP_ /= 4;
  veteran.captureIsland_ = veteran.captureArea_ = 0;
  Enemy& species = game.app().enemyList_[0];
  species.isCapture_ = true;
  species.lastFindIsland_ = species.lastFindArea_ = 0;
  // A party may have a single member, in which case nobody is knocked out.
  if (Enemy* second = FindMember(1)) second->battleHP_ = 0;
}

auto Seasoned(auto open) {
  // The function is copied into the result, because that is called long after this one has
  // returned.
  return [open](SubScreenGame& game) {
    Season(game);
    return open(game);
  };
}

// Adapts an opener without parameters to the form the list needs, leaving the game unused.
auto Plain(SubFormPtr (*open)()) {
  return Seasoned([open](SubScreenGame&) { return open(); });
}

SubFormPtr OpenBondedParty(SubScreenGame&) {
  // Gives the whole party the attribute of its first member. It needs a full party, since each
  // slot up to FORCE_MAX is used.
  for (int slot = 1; slot < Player::FORCE_MAX; ++slot) {
    FindMember(slot)->attribute_ = FindMember(0)->attribute_;
  }
  return CreateBattleEdit(BATTLE_EDIT_MODE_ALL);
}

SubFormPtr OpenHealing(SubScreenGame& game) {
  // A reference to the entry in the game's own list, so the two pieces added below count as the
  // player's stock. The data must contain at least one healing item.
  Consumables& item =
      *std::ranges::find(game.app().consList_, Consumables::TYPE_HP_HEAL, &Consumables::type_);
  item.Add(2);
  return CreateEnemyListToUse(item);
}

SubFormPtr OpenFullSkillBook(SubScreenGame& game) {
  // Every skill counts as found, so the book has an entry to show on each page that is leafed
  // through.
  for (Skill& skill : game.app().skillList_) skill.find_ = true;
  return CreateSkillList();
}

SubFormPtr OpenFullCreatureBook(SubScreenGame& game) {
  for (Enemy& species : game.app().enemyList_) species.isCapture_ = true;
  return CreatePictureBook();
}

SubFormPtr OpenMasters(SubScreenGame& game) {
  // The masters differ in species, 0, 7, 14 and 21, and in personality, 0 to 3, so their rows can
  // be told apart.
  for (int kind = 0; kind < 4; ++kind)
    game.player().AddMaster(-1, {}, 7 * kind, 30 + kind, kind, 42);
  game.player().GetMaster(1)->homeX = game.player().GetMaster(1)->homeY = 1;
  return CreateMasterList(MASTER_LIST_MODE_SELECT);
}

MapChip& BuildDojo(SubScreenGame& game) {
  return game.Build(game.FindModel(ChipModel::TYPE_DOJO).id_);
}

SubFormPtr OpenDojoWithPupils(SubScreenGame& game) {
  MapChip& dojo = BuildDojo(game);
  const Enemy& first = GetCompanion(0);
  // The master is of the first companion's species but has another personality. The remainder
  // keeps it from 0 to 6, so 6 becomes 0.
  game.player().AddMaster(0, {}, first.id_, 50, (first.personality_ + 1) % 7, 42);
  // The position ties the master to this dojo, and has to be set before the house screen is made
  // for it.
  game.player().GetMaster(0)->homeX = static_cast<int16_t>(dojo.GetAX());
  game.player().GetMaster(0)->homeY = static_cast<int16_t>(dojo.GetAY());
  // The dens stand side by side in the row next to the dojo, at its column minus 1, plus 0 and
  // plus 1. The game must have at least three creatures, as at() throws for a missing one.
  for (int pupil = 0; pupil < 3; ++pupil) {
    MapChip& den =
        *game.player().GetHomeMap().GetAryMapChip(dojo.GetAX() + pupil - 1, dojo.GetAY() + 1);
    den.PutBuilding(game.FindModel(ChipModel::TYPE_ENEMY_HOUSE).id_, true);
    game.app().humans_[AppData::HUMAN_ENEMY].at(static_cast<size_t>(pupil))->MoveInto(den);
  }
  return CreateMasterHouse(dojo);
}

SubFormPtr WinInTheBackground(SubScreenGame& game) {
  std::shared_ptr<Battle>& battle = game.player().frmBattle_;
  // A reference to the player's own pointer, so the battle is held by the player and goes on while
  // the game is stepped.
  battle = CreateBackgroundBattle();
  battle->SetArea(game.app().courseList_[0], game.app().groupList_[0], 0);
  battle->BeginInBackground();
  EXPECT_TRUE(game.StepUntil([&] { return game.Shows(SubForm::TYPE_BATTLE_WIN); }));
  // The win window has been put up by the game itself, so there is no form to hand over.
  return nullptr;
}

}  // namespace

std::vector<Opening> CompanionOpenings() {
  const AppData& app = AppData::GetInstance();
  // These openings are kept by name because several rows share them and differ in their keys.
  const auto party = Seasoned([](auto&) { return CreateBattleEdit(BATTLE_EDIT_MODE_ALL); });
  const auto status = Seasoned([](auto&) { return CreateEnemyState(ListMembers(), 0, false); });
  const auto wearer =
      Seasoned([](auto& game) { return CreateEnemyListToEquip(game.app().equipList_[1]); });
  const auto capture = [](auto& game) {
    return CreateCaptureEvent(game.app().enemyList_[9].GetGachaEnemy(12, 2));
  };
  // Rows with the same opening show one screen at different points: "status" stops at once, "d"
  // goes on to the gear and "du" to the piece that is worn. Each row starts from its opening again
  // and does not build on the row before.
  return {
      {"party_bar", Plain(CreateMainMenu)},
      {"party", party},
      {"party_menu", party, "s"},
      {"party_swap", party, "ssr"},
      {"party_bond", OpenBondedParty, "", true},
      {"battle_win", WinInTheBackground, "..."},
      {"tactics", Plain(CreateOperations), ".lsd"},
      {"tactics_members", Plain(CreateOperations), ".lssr"},
      {"list", Plain(CreateEnemyList)},
      {"list_values", Plain(CreateEnemyList), "a"},
      {"list_gear", Plain(CreateEnemyList), "aaa"},
      {"list_nature", Plain(CreateEnemyList), "aaaa"},
      {"list_item", Seasoned(OpenHealing)},
      {"list_item_used", Seasoned(OpenHealing), "s...."},
      {"list_recruits", Plain(CreateEnemyListToRecruit)},
      {"list_wearer", wearer},
      {"list_wearer_next", wearer, "d"},
      {"status", status},
      {"status_gear", status, "d"},
      {"status_gear_worn", status, "du"},
      {"status_skills", status, "dd"},
      {"status_origin", status, "u"},
      {"status_in_battle", Seasoned([](auto&) { return CreateEnemyState({0}, 0, true); }), "d"},
      {"gear_list", status, "ds", false, Browse('d', app.equipList_)},
      {"gear_result", status, "duss."},
      {"skill_book", Seasoned(OpenFullSkillBook), "", false, Browse('r', app.skillList_)},
      {"creature_book", Plain(CreatePictureBook)},
      {"creature_page", Seasoned(OpenFullCreatureBook), "s", false, Browse('r', app.enemyList_)},
      {"new_friend", capture},
      {"welcome", capture, "s.rs."},
      {"good_bye",
       [](auto& game) {
         // The creature is put into the box before the screen is made, so that it is there to be
         // chosen for the farewell.
         game.player().AddEnemyBox(game.app().enemyList_[20].GetGachaEnemy(20, 1));
         return CreateEnemyGoodBay(ENEMY_GOOD_BAY_MODE_DEL);
       }},
      {"masters", OpenMasters},
      {"masters_menu", OpenMasters, "rs"},
      {"dojo_empty", [](auto& game) { return CreateMasterHouse(BuildDojo(game)); }},
      {"dojo", OpenDojoWithPupils, "", true},
  };
}

}  // namespace game
