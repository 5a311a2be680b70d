/*
 * Builds a game that holds each kind of record and saves it, then has StoredGame read the result
 * independently of the game's own code. One test repeats this while a battle goes on. The other
 * loads the game from its old form and compares what is saved next. The fixture's constructor does
 * all the preparation, and Stored takes a fresh save at each call.
 */
#include "game/data/vehicle_model.h"
#include "game/island/battle.h"
#include "game/island/human/human.h"
#include "game/numbers/events.h"
#include "game/state/screens.h"
#include "tests/game/app/stored_game.h"
#include "tests/game/support/exploring.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

using namespace testing;

/// The real game, with one of everything that a save can hold.
class GameSaveLayoutTest : public SubScreenTest {
 protected:
  // StoredGame notes a kind only where the save has an entry of it, so an empty list here would
  // leave one of the nine expected names out.
  GameSaveLayoutTest() {
    MakeLate();
    app().islandList_[1].AddNewVehicle(VehicleModel::MOVE_TYPE_SEA);
    AddGuest();
    player().masterList_ = {Master{.lv = 30}};
    player().delayEventStock_.emplace_back(EV_FIRST_TALK);
    Course& course = exploring::CourseOf(exploring::FirstArea());
    exploring::BeginRun(course, {Casket{}}).StartSearch();
    player().frmBattle_ = Screens::Get().MakeBackgroundBattle();
    player().frmBattle_->SetArea(course, app().groupList_[0], Battle::kNoTimeZone);
    player().frmBattle_->BeginInBackground();
  }

  static void AddGuest() {
    const auto guest = std::make_shared<Human>(Human::TYPE_GUEST, 1);
    guest->SetMap(&player().GetHomeMap());
    guest->home_ = player().human_->home_;
    guest->StandOn(guest->home_);
    guest->visit_.history = {guest->home_};
    guest->visit_.vehicleModelID = 0;
    app().humans_[AppData::HUMAN_GUEST].push_back(guest);
  }

  // The number of cells comes from the live map, and the reader needs it to know how many
  // buildings to expect.
  static StoredGame Stored() {
    const auto& cells = player().GetHomeMap().mapchips_;
    return {StoredRecord::Read(app().WriteGame()), static_cast<int>(std::ranges::distance(cells))};
  }
};

TEST_F(GameSaveLayoutTest, ASecondReaderFindsEveryFieldAllThroughABattle) {
  EXPECT_THAT(Stored().met, UnorderedElementsAre("monster", "building", "event", "run", "chest",
                                                 "vehicle", "master", "battle", "guest"));
  for (int step = 0; step < 300 && player().frmBattle_->StepInBackground(); ++step) {
    // The call is itself the check, since the reader raises on a block that doesn't fit. At most
    // 30 saves are read, at steps 0, 10 and so on up to 290.
    if (step % 10 == 0) Stored();
  }
}

TEST_F(GameSaveLayoutTest, AGameInTheOldFormLoadsAndIsSavedInTodaysForm) {
  const StoredRecord old = Stored().InOldForm();
  const int64_t money = player().GetMoney();
  app().ReadGame(old.Write());

  EXPECT_EQ(player().GetMoney(), money);
  EXPECT_THAT(player().coinHistory_.Entries(), IsEmpty());
  EXPECT_EQ(app().GameInt(AppData::SAVEI_RESTORE_OLD_LOAD), 0);
  // Both sides are in the old form, so fields that only today's form has can't cause a difference
  // in size.
  const StoredRecord again = Stored().InOldForm();
  for (size_t block = 0; block < old.blocks.size(); ++block) {
    EXPECT_EQ(again.blocks[block].size(), old.blocks[block].size()) << block;
  }
}

}  // namespace
}  // namespace game
