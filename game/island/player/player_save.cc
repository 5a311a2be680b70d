/*
 * Describes the player's save once for both directions: the same calls write the fields when
 * saving and fill them when loading. The order of the calls is therefore the format itself. Loaded
 * numbers that point into tables are checked right after they are read, so a damaged save fails
 * before they are used. The player's character is kept only as an index, which LoadFinal turns
 * into a pointer once the residents are there.
 */
#include <algorithm>

#include "game/data/battle/group.h"
#include "game/data/course.h"
#include "game/data/enemy.h"
#include "game/data/island.h"
#include "game/data/trophy.h"
#include "game/island/battle.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/state/screens.h"
#include "game/util/fields.h"
#include "game/world/map/map.h"
#include "game/world/search/search_course.h"
#include "game/world/vehicle/vehicle.h"
#include "javalib/exceptions.h"

namespace game {
namespace {

constexpr int kVersionWithMedalLog = 1;
constexpr int kLongestHelicopterWait = 80;

const Tables& Rows() {
  return AppData::GetInstance();
}

// For fields where -1 stands for none; where a row is required, Has is called directly.
template <typename Row>
bool IsRowOrNone(const Table<Row>& table, int index) {
  return index == -1 || table.Has(index);
}

void ListMonsters(Fields& fields, Party::Monsters& monsters) {
  fields.List(monsters, [&](Enemy& monster) { monster.ListBoxFields(fields); });
}

void ListHoldings(Fields& fields, Purse& purse) {
  fields.Long(purse.money_).IntArray(purse.researchPoint_);
  for (const int32_t amount : purse.researchPoint_) {
    // One upper limit serves all three kinds. The room for food and wood depends on the home map,
    // which is only loaded later.
    fields.CheckRange("the player's points", amount, 0, purse.GetMax(Purse::GOLD));
  }
}

void ListPanel(Fields& fields, Voyage& voyage) {
  fields.Float(voyage.sailingMoveLengthNow_).Float(voyage.sailingMoveLengthMax_);
  fields.Int(voyage.sailingBottomState_, voyage.sailingBottomHeight_, voyage.sailingBottomFrame_);
  fields.CheckRange("the sailing panel", voyage.sailingBottomHeight_, 0, Voyage::BOTTOM_HEIGHT);
}

void ListCourse(Fields& fields, Exploration& search) {
  // Has to come before the chests, whose kind below depends on whether there is a course.
  fields.Optional(search.searchCourse_, [&](SearchCourse& course) { course.ListFields(fields); });
  fields.List(search.reserveCasket_, [&](Casket& casket) {
    fields.Int(casket.type);
    fields.CheckRange("the kind of a chest", casket.type, 0, Casket::CASKET_TYPE_VOYAGE_BAG);
    // Earlier versions did not tell the bags of a voyage from others.
    if (!search.searchCourse_) casket.type = Casket::CASKET_TYPE_VOYAGE_BAG;
    casket.info.ListFields(fields);
  });
}

void ListFlags(Fields& fields, EventFlags& flags) {
  // The count is stored with the flags, so a save with fewer flags than now still loads and the
  // remaining ones keep their values. More flags than there is room for are refused before the
  // loop could run past the end.
  const size_t count = fields.Count(flags.stored_.size());
  fields.Check("the number of the story's flags", count <= flags.stored_.size());
  for (size_t index = 0; index < count; ++index) fields.Flag(flags.stored_[index]);
}

void ListHelicopter(Fields& fields, Helicopter& heli) {
  fields.Int(heli.heliState_, heli.heliGoIsland_, heli.heliStep_);
  fields.Int(heli.heliPosX_, heli.heliPosY_, heli.heliHeight_, heli.heliFrame_, heli.heliWait_);
  fields.Int(heli.heliGoalX_, heli.heliGoalY_, heli.heliGoalHeight_, heli.heliInvestType_);
  // The checks follow the reads, since only then do the fields hold the loaded values.
  fields.CheckRange("the helicopter's trip", heli.heliState_, 0,
                    Helicopter::HELI_STATE_RETURN_HOME);
  fields.Check("the helicopter's island", IsRowOrNone(Rows().islandList_, heli.heliGoIsland_));
  fields.CheckRange("the helicopter's step", static_cast<int>(heli.heliStep_), 0,
                    static_cast<int>(Helicopter::Step::kSpinDown));
  fields.CheckRange("the helicopter's wait", heli.heliWait_, 0, kLongestHelicopterWait);
  fields.CheckIndex("the helicopter's investment", heli.heliInvestType_, Island::INVEST_TYPE_END);
}

void ListTrophies(Fields& fields, std::vector<TrophyEvent>& trophies) {
  fields.List(trophies, [&](TrophyEvent& event) {
    fields.IntArrayOf(event.trophy, event.phase, event.counter);
    fields.Check("a trophy", Rows().trophyList_.Has(event.trophy));
  });
}

template <typename Amount>
void ListAccount(Fields& fields, Account<Amount>& account) {
  // The save holds a nested array, the year before the month and gained before spent. A year of
  // 500 and 200 with a month of 40 and 10 is stored as {{500, 200}, {40, 10}}.
  std::array<std::array<Amount, 2>, 2> periods = {
      {{account.year.gained, account.year.spent}, {account.month.gained, account.month.spent}}};
  std::is_same_v<Amount, int64_t> ? fields.LongArray(periods) : fields.IntArray(periods);
  // When loading, this carries the values into the account; when saving, it puts back what was
  // there.
  account = {.year = {periods[0][0], periods[0][1]}, .month = {periods[1][0], periods[1][1]}};
}

void ListAccounts(Fields& fields, Purse& purse) {
  // The tables are interleaved: source 0 of each table, then source 1 of each, and so on. Swapping
  // the loops would still run but assign old saves' amounts to the wrong accounts.
  for (size_t source = 0; source < std::tuple_size_v<Purse::PointTable>; ++source) {
    for (Purse::PointTable& table : purse.pointTables_) ListAccount(fields, table[source]);
  }
  for (Account<int64_t>& account : purse.moneyTable_) ListAccount(fields, account);
}

void ListEncounter(Fields& fields, Encounter& encounter) {
  // Unlike flags, these two are stored as 1 for yes.
  int waiting = encounter.waiting;
  // Copies are needed because the array takes whole numbers; they go back into the flags below,
  // where any value but 0 means yes.
  int shown = encounter.shown;
  fields.IntArrayOf(waiting, encounter.x, encounter.row, encounter.steps, encounter.dir,
                    encounter.leader, shown, encounter.group, encounter.level);
  encounter.waiting = waiting != 0;
  encounter.shown = shown != 0;
  fields.Check("the monsters at sea",
               Rows().groupList_.Has(encounter.group) && Rows().enemyList_.Has(encounter.leader));
}

/// Older saves keep texts here that nothing reads any more.
void SkipOldTexts(Fields& fields) {
  // Only takes the texts out of the way, so that the fields behind them are read from the right
  // place.
  std::vector<std::u16string> texts;
  if (fields.HasMore()) fields.List(texts, [&](std::u16string& text) { fields.Text(text); });
}

void ListBattle(Fields& fields, std::shared_ptr<Battle>& battle) {
  // Whether there is a battle is stored first. If there is none, a battle left from before is
  // dropped and nothing more is read.
  if (!fields.Present(battle != nullptr)) return battle.reset();
  // When loading, the battle has to exist before its record can be filled in; when saving, the
  // running one is written.
  if (fields.Loading()) battle = Screens::Get().MakeBackgroundBattle();
  fields.Record(*battle);
}

}  // namespace

// The next game gets these from a block that knows no version, so nothing can be added.
void Master::ListFields(Fields& fields) {
  // All seven numbers form one array, so their order must stay as it is.
  fields.ShortArrayOf(modelID, lv, personality, wise, homeX, homeY, aryID);
  fields.Check("the species of a master", Rows().enemyList_.Has(modelID));
  fields.CheckIndex("the nature of a master", personality, Enemy::personalityStr.size());
}

void Player::Save(OutputStream& os) {
  Fields::Save(os, *this);
}

void Player::Load(InputStream& stream) {
  Fields::Load(stream, *this);
}

// Has to run after the residents have been loaded and put on their maps, since both are tested
// here. Until then human_ must not be relied on.
void Player::LoadFinal() {
  // The index is tested first, because -1 or a number beyond the list would read outside it.
  const auto& residents = AppData::GetInstance().humans_[Human::TYPE_RESIDENT];
  if (!AppData::CheckLength(residents, loadHumanTmpIndex_) ||
      !residents[loadHumanTmpIndex_]->map_) {
    throw InvalidDataException(u"The save is damaged: the player's character is on no map.");
  }
  human_ = residents[loadHumanTmpIndex_].get();
}

// Moving, removing or inserting a line shifts everything behind it and makes existing saves
// unreadable. A new field goes at the end behind a test of the version, as the medal log does.
void Player::ListFields(Fields& fields) {
  ListHoldings(fields, purse_);
  ListMonsters(fields, party_.enemyBox_);
  fields.Int(party_.forceIndex_);
  ListMaps(fields);
  ListWhereabouts(fields);
  ListPanel(fields, voyage_);
  fields.List(delayEventStock_, [&](DelayEvent& event) { fields.Record(event); });
  ListCourse(fields, search_);
  ListFlags(fields, flags_);
  ListMonsters(fields, party_.captureEnemy_);
  ListHelicopter(fields, heli_);
  fields.Int(search_.searchMapCursorX_, search_.searchMapCursorY_);
  fields.Int(shoppingEquipLv_, shoppingItemLv_, shoppingChipLv_);
  fields.List(tourVehicle_, [&](Vehicle& vehicle) { vehicle.ListFields(fields); });
  fields.Int(search_.searchIslandReturnTime_);
  fields.Int(statistics_.allCaptureNum_, statistics_.allGuestVisitNum_);
  ListTrophies(fields, trophyEvent_);
  ListAccounts(fields, purse_);
  fields.Int(statistics_.playTime_, statistics_.destroyTeam_);
  fields.List(masterList_, [&](Master& master) { master.ListFields(fields); });
  fields.List(voyage_.mapEnemy_, [&](Encounter& encounter) { ListEncounter(fields, encounter); });
  fields.Int(voyage_.mapApperEnemyCount_).Text(islandName_);
  fields.IntArrayOf(statistics_.guestsThisYear_, statistics_.guestsThisMonth_);
  SkipOldTexts(fields);
  fields.Flag(party_.autoBattleMode_);
  ListBattle(fields, frmBattle_);
  fields.Flag(party_.autoCapture_);
  // A save from before this version has no log, so coinHistory_ is left as it was.
  if (fields.Since(kVersionWithMedalLog)) coinHistory_.ListFields(fields);
}

// Of the island abroad only its number is kept, since nothing is built there.
void Player::ListMaps(Fields& fields) {
  // The home map is stored whole, with what the player has built on it.
  if (fields.Saving()) {
    GetHomeMap().Save(fields.Out());
  } else {
    map_[MAP_HOME] = Map::Load(fields.In());
  }
  // When loading, the number read replaces this first value, so the one given by the current map
  // matters only for saving.
  int abroad = GetSearchMap() ? GetSearchMap()->id_ : -1;
  fields.Int(abroad);
  fields.Check("the island abroad", IsRowOrNone(Rows().islandList_, abroad));
  // Builds the map anew from the island's number; with -1 the slot is not touched.
  if (fields.Loading() && abroad != -1) map_[MAP_SEARCH] = Map::CreateMap(abroad, false);
}

void Player::ListWhereabouts(Fields& fields) {
  // currentMapIndex_ picks a slot in map_ and is checked for that range, but the slot may be
  // empty, in which case GetCurrentMap falls back to the home map.
  fields.Int(currentMapIndex_, state_, search_.searchIslandIndex_, search_.searchAreaIndex_);
  fields.CheckIndex("the map in view", currentMapIndex_, MAP_END);
  fields.CheckRange("what the party does", state_, STATE_NORMAL, STATE_SEARCH);
  fields.Check("the party's island", IsRowOrNone(Rows().islandList_, search_.searchIslandIndex_));
  fields.Check("the party's course", IsRowOrNone(Rows().courseList_, search_.searchAreaIndex_));

  const auto& residents = AppData::GetInstance().humans_[Human::TYPE_RESIDENT];
  const auto found = std::ranges::find_if(residents, &Human::IsPlayer);
  // Worked out in both directions, but when loading the stored index replaces it at once. A list
  // without the player gives -1, which LoadFinal refuses.
  loadHumanTmpIndex_ = found == residents.end() ? -1 : static_cast<int>(found - residents.begin());
  fields.Int(loadHumanTmpIndex_);
}

}  // namespace game
