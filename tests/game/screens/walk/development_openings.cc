/*
 * Lists the openings of the building, rebuilding, research, item, workshop, agency, shop and
 * record screens for the walk that opens, proofreads and leaves them. An entry joins a name to a
 * function that first shapes the game's data and then answers the form to push. The keys that
 * follow are played on that form, so entries with the same function and longer keys reach later
 * states of the same screen. Plain, Preview and Items don't open anything themselves but answer a
 * lambda that does so later.
 */
#include "game/data/chip_model.h"
#include "game/data/consumables.h"
#include "game/data/equip.h"
#include "game/data/rebuild.h"
#include "game/data/research.h"
#include "game/data/survival.h"
#include "game/island/building.h"
#include "game/island/human/human.h"
#include "game/screens/development/openers.h"
#include "game/world/map/map_chip.h"
#include "tests/game/screens/walk/openings.h"

namespace game {
namespace {

// The house has to match the recipe and be marked for rebuilding before its info form is made, and
// it gets the player's person as its resident. The three openings that use it differ only in their
// keys: "s" stops at the choice, "ss.." confirms and lets two seconds pass.
SubFormPtr OpenHouseThatCanBeRebuilt(SubScreenGame& game) {
  Rebuild& recipe = game.app().rebuildList_[0];
  // An empty list asks for no points, so the opening doesn't hang on what the player has saved up.
  recipe.requirePoint_.clear();
  MapChip& house = game.Build(recipe.srcChip_);
  house.building_->rebuild_ = true;
  game.player().human_->MoveInto(house);
  return CreateChipInfo(house);
}

SubFormPtr OpenReport(SubScreenGame& game) {
  Research& research = game.app().researchList_[0];
  // The invested points equal the cost, as in a research that is fully paid.
  research.investPoint_ = research.GetCost();
  using Info = Research::ResearchInfo;
  // Replaces the script that was loaded with four finds of different kinds, so that the report has
  // more than one thing to tell. The home's id is looked up by type and so doesn't hang on the
  // order of the models.
  research.info_[0].findScript_ = {{Info::GET_EQUIP, 1},
                                   {Info::GET_ITEM, 1, 3},
                                   {Info::GET_SURVIVAL, 0},
                                   {Info::GET_BUILD, game.FindModel(ChipModel::TYPE_HOME).id_, 2}};
  return CreateResearchEnd(research);
}

// The type is captured by value because the lambda runs long after this call has returned.
auto Preview(int type) {
  return [type](SubScreenGame& game) { return CreateChipPreview(game.FindModel(type).id_); };
}

// Both lists get one piece whichever tab is asked for, so an early game has something to show as
// well.
auto Items(ItemTab tab) {
  return [tab](SubScreenGame& game) {
    game.app().consList_[0].Add(1);
    game.app().equipList_[0].Add(1);
    return CreateItemList(tab);
  };
}

// Takes the first entry that can be levelled up and counts on there being one. The opening isn't
// kept for the late game, so this must hold in an early one too.
SubFormPtr OpenLevelUp(SubScreenGame& game) {
  return CreateSurvivalLvUp(*std::ranges::find(game.app().survivalList_, true, &Survival::IsLvup));
}

// Goes straight to the workshop, past the order screens that order_making walks through, and
// therefore works in an early game.
SubFormPtr OpenMaking(SubScreenGame& game) {
  return CreateItemMaking(game.app().consList_[2], 2);
}

// Needs at least one piece of equipment that passes CheckComp, in an early game too, and takes the
// first.
SubFormPtr OpenComposing(SubScreenGame& game) {
  return CreateCompEquip(*std::ranges::find(game.app().equipList_, true, &Equip::CheckComp));
}

// For forms that need nothing but their type. The game is left unnamed but must stay a parameter
// to fit Opening::open.
auto Plain(SubForm::Type type) {
  return [type](SubScreenGame&) { return SubForm::Create(type); };
}

}  // namespace

std::vector<Opening> DevelopmentOpenings() {
  using enum SubForm::Type;
  // Serves only to count rows for Browse while the list is built, so the tables must be loaded
  // before the call. A table of 12 rows browsed with 'r' gives twelve r's; shop_buy joins two such
  // strings, so 3 and 2 rows would give five d's.
  const AppData& app = AppData::GetInstance();
  const auto smith = [](auto& game) { return CreateSmithEquip(game.app().equipList_[3]); };
  return {
      {"build", Plain(TYPE_BUILD)},
      {"build_houses", Plain(TYPE_BUILD), "rr"},
      {"facility_field", Preview(ChipModel::TYPE_SOIL)},
      {"facility_shop", Preview(ChipModel::TYPE_SHOP)},
      {"facility_house", OpenHouseThatCanBeRebuilt},
      {"rebuild_choice", OpenHouseThatCanBeRebuilt, "s"},
      {"rebuild_decided", OpenHouseThatCanBeRebuilt, "ss.."},
      {"rebuild_book", Plain(TYPE_REBUILD_PICTURE_BOOK)},
      {"rebuild_recipe", Plain(TYPE_REBUILD_PICTURE_BOOK), "rs", true,
       Browse('r', app.rebuildList_)},
      {"research_page", Plain(TYPE_DEVELOP), "s", true, Browse('r', app.researchList_)},
      {"research_amount", Plain(TYPE_DEVELOP), "ssrr", true},
      {"research_invested", Plain(TYPE_DEVELOP), "ssrrss....", true},
      {"research", Plain(TYPE_DEVELOP)},
      {"research_running", Plain(TYPE_DEVELOP), "ssrrssss", true},
      {"report_notice", OpenReport},
      {"report", OpenReport, ".s........."},
      {"items", Items(ITEM_TAB_ALL), "", false, Browse('d', app.equipList_)},
      {"supplies", Items(ITEM_TAB_ITEM), "", false, Browse('d', app.consList_)},
      {"tools", Items(ITEM_TAB_SURVIVAL), "", false, Browse('d', app.survivalList_)},
      {"item_menu_use", Items(ITEM_TAB_ITEM), "s"},
      {"item_menu_gear", Items(ITEM_TAB_EQUIP), "s"},
      {"order_level_up", Items(ITEM_TAB_SURVIVAL), "s", true},
      {"order_making", Items(ITEM_TAB_ITEM), "ddsdsr", true},
      {"order_composing", Items(ITEM_TAB_EQUIP), "dss", true},
      {"workshop_working", OpenMaking, "."},
      {"workshop_made", OpenMaking, "sss"},
      {"workshop_levelled", OpenLevelUp, "sss"},
      {"workshop_composed", OpenComposing, "sss"},
      {"workshop_smith", smith},
      {"smith_result", smith, "ssss.."},
      {"agency", Plain(TYPE_GACHA)},
      {"agency_curtains", Plain(TYPE_GACHA), "s..", true},
      {"agency_peek", Plain(TYPE_GACHA), "s..s.ss..", true},
      {"agency_prize", Plain(TYPE_GACHA), "s..s.ssss", true},
      {"shop", Plain(TYPE_ITEM_SHOP)},
      {"shop_buy", Plain(TYPE_ITEM_SHOP), "s", false,
       Browse('d', app.equipList_) + Browse('d', app.consList_)},
      {"shop_sell", Plain(TYPE_ITEM_SHOP), "dsl", false, Browse('d', app.chipModel_)},
      {"shop_smith", Plain(TYPE_ITEM_SHOP), "us", false, Browse('d', app.equipList_)},
      {"medal_shop_door", Plain(TYPE_GOLD_SHOP)},
      {"trophies", Plain(TYPE_TROPHY), "", false, Browse('d', app.trophyList_)},
      {"accounts", Plain(TYPE_MONEY_TABLE)},
      {"accounts_by_source", Plain(TYPE_MONEY_TABLE), "dr"},
      {"my_island", Plain(TYPE_MY_ISLAND_INFO)},
  };
}

}  // namespace game
