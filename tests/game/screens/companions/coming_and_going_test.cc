/*
 * Follows companions into the box and out of it again: captured ones are taken in or let go,
 * others are sent away and may become masters, and masters are housed in dojos or passed on as
 * text. The windows are driven by keys or clicks, and the results are read from the player's box,
 * party, master list and event counts. CaptureTest and GoodByeTest share the box of CompanionTest,
 * which starts with one companion. Much of the checking concerns choices that cannot be undone,
 * which must not be made by a hasty press.
 */
#include "game/data/chip_model.h"
#include "game/island/player/secret_spell.h"
#include "game/ui/surface/game_view.h"
#include "game/world/map/map_chip.h"
#include "host/device/desktop_device.h"
#include "tests/game/screens/companions/companion_test.h"

namespace game {
namespace {

class CaptureTest : public CompanionTest {
 protected:
  // The answer is what gets typed when the new friend is to be named.
  CaptureTest() : CompanionTest({.answers = {u"Bo"}}) {}

  // The base class is built first, so the game's enemy list exists by the time this is taken from
  // it.
  const std::shared_ptr<Enemy> wild_ = app().enemyList_[9].GetInitEnemy(3);
};

TEST_F(CaptureTest, ANewFriendTakesTheFirstFreeSlotAndItsNewName) {
  // With slots 0 and 2 taken, slot 1 is the first free one.
  Join(2);
  Open(CreateCaptureEvent(wild_));
  Play("s.s.");
  ASSERT_TRUE(SelectUntil(kGameScreen));
  EXPECT_EQ(FindMember(1), wild_.get());
  EXPECT_THAT(wild_->name_, testing::Eq(u"Bo\b"));
  // The first companion, the one that joined and the captured one.
  EXPECT_EQ(app().humans_[AppData::HUMAN_ENEMY].size(), 3U);
  EXPECT_FALSE(player().CheckEventFlag(Player::FLAG_GOOD_BAY_OK));
}

TEST_F(CaptureTest, AClickMeantForTheBattleNeitherTakesItInNorLetsItGo) {
  const auto click = [&](int choice) {
    return ClickArea(GameView::ID_DLGSEL, GameView::VALUE_RESLUT | choice);
  };
  // Left in the party as a battle would leave it, so the game has to open the window by itself.
  player().party_.captureEnemy_ = {wild_};
  ASSERT_TRUE(StepUntil([] { return TopType() == SubForm::TYPE_NEW_FRIEND; }));
  Step();
  // After a single step the button to take it in can be clicked, but that must not count yet. The
  // one for letting go cannot be clicked at all ten steps later, and works after ten more.
  ASSERT_TRUE(click(NEW_FRIEND_TAKE));
  Step(10);
  EXPECT_FALSE(click(NEW_FRIEND_LET_GO)) << "it can't be undone";
  Step(10);
  EXPECT_EQ(TopType(), SubForm::TYPE_NEW_FRIEND);
  ASSERT_TRUE(click(NEW_FRIEND_LET_GO));
  EXPECT_EQ(Runs(EV_CAPTURE_NOT_FRIEND), 1);
}

TEST_F(CaptureTest, APressThatBeganInHasteLetsNobodyGoWhenItEnds) {
  Open(CreateNewFriend(wild_));
  Step(30);
  constexpr int kLetGo = NEW_FRIEND_LET_GO;
  // The first window serves to learn where the button is, and to show that a click there does let
  // go once 30 steps have passed.
  const auto area =
      GameView::GetInstance().GetComponent(GameView::ID_DLGSEL, GameView::VALUE_RESLUT | kLetGo);
  ASSERT_TRUE(area);
  const Place letGo{static_cast<float>(area->x + area->width / 2),
                    static_cast<float>(area->y + area->height / 2)};
  Click(letGo);
  ASSERT_EQ(TopType(), kGameScreen);
  Open(CreateNewFriend(wild_));
  // Starts and ends on the same spot, so it is a long press. It begins as soon as the window
  // opens, and releasing it later must not count as a choice.
  Drag(letGo, letGo, 1, 30);
  EXPECT_EQ(TopType(), SubForm::TYPE_NEW_FRIEND);
}

TEST_F(CaptureTest, OneThatIsLetGoLeavesNoTrace) {
  Open(CreateCaptureEvent(wild_));
  Play("brs.");
  EXPECT_EQ(TopType(), kGameScreen);
  EXPECT_EQ(Box().size(), 1U);
  EXPECT_EQ(Runs(EV_CAPTURE_NOT_FRIEND), 1);
}

TEST_F(CaptureTest, AFullBoxTakesOneInOnlyWhenAnotherLeaves) {
  while (std::ssize(Box()) < Player::ENEMY_BOX_MAX) Join();
  // This copy keeps the companion alive after it has left the box, so its address stays its own
  // for the search below.
  const auto leaver = Box()[2];
  Open(CreateCaptureEvent(wild_));
  Play("s.b.");
  EXPECT_EQ(TopType(), SubForm::TYPE_NEW_FRIEND);
  Play("s.rs.ls.rs.s");
  EXPECT_EQ(TopType(), kGameScreen);
  EXPECT_EQ(std::ssize(Box()), Player::ENEMY_BOX_MAX);
  // The newcomer is added at the end and does not take the place of the leaver.
  EXPECT_EQ(Box().back(), wild_);
  EXPECT_EQ(player().party_.IndexOf(leaver.get()), -1);
  EXPECT_TRUE(player().CheckEventFlag(Player::FLAG_GOOD_BAY_OK));
}

class GoodByeTest : public CompanionTest {
 protected:
  // With the flag on, these keys send a companion away; without it, the same keys leave the box as
  // it was, as the next test shows. A failed assertion here leaves only this helper, not the
  // calling test.
  void SendToMasters() {
    player().EventFlagOn(Player::FLAG_MASTER_OK);
    Open(CreateEnemyGoodBay(ENEMY_GOOD_BAY_MODE_DEL));
    Play("s.s.");
    ASSERT_EQ(TopType(), kGameScreen);
  }
};

TEST_F(GoodByeTest, ItTakesAYesAndSparesTheParty) {
  Join();
  Open(CreateEnemyGoodBay(ENEMY_GOOD_BAY_MODE_DEL));
  // The answer offered first is no, so selecting twice changes nothing; the yes needs a step to
  // the left.
  Play("s.s.");
  EXPECT_EQ(Box().size(), 2U);
  Play("s.ls.");
  EXPECT_EQ(Box().size(), 1U);
  // Only the party member is left now, and no amount of selecting may send it away.
  Open(CreateEnemyGoodBay(ENEMY_GOOD_BAY_MODE_DEL));
  ASSERT_TRUE(SelectUntil(kGameScreen));
  EXPECT_EQ(Box().size(), 1U);
}

TEST_F(GoodByeTest, ACompanionBecomesAMasterUnlessItsDoubleIsOne) {
  const auto twin = std::make_shared<Enemy>(Join());
  player().AddEnemyBox(twin);
  // The box holds the first companion, the joined one and its twin. The joined one goes and
  // becomes a master; the second round is refused because the twin has the same id, so the twin
  // stays.
  SendToMasters();
  ASSERT_EQ(player().GetMasterSize(), 1);
  EXPECT_EQ(player().GetMaster(0)->modelID, twin->id_);
  SendToMasters();
  EXPECT_EQ(player().GetMasterSize(), 1);
  EXPECT_THAT(Box(), testing::ElementsAre(testing::_, twin));
}

TEST_F(GoodByeTest, ACompanionStaysWhenThereIsNoRoomAmongTheMasters) {
  // Fills every slot, so the companion sent away finds none and must remain in the box.
  for (int slot = 0; slot < Player::MASTER_MAX_NUM; ++slot) {
    player().AddMaster(slot, {}, 0, 1 + slot, 0, 0);
  }
  Join();
  SendToMasters();
  EXPECT_EQ(Box().size(), 2U);
  EXPECT_EQ(Runs(EV_MASTER_FULL), 1);
}

using MasterTest = CompanionTest;

TEST_F(MasterTest, ADojoHasOneMasterAndAMasterOneDojo) {
  player().AddMaster(0, {}, 1, 10, 0, 0);
  player().AddMaster(1, {}, 2, 20, 0, 0);
  MapChip& north = Build(FindModel(ChipModel::TYPE_DOJO).id_);
  MapChip& south = Build(FindModel(ChipModel::TYPE_DOJO).id_);
  const auto masterOf = [](MapChip& dojo) {
    return player().GetMaster(dojo.GetAX(), dojo.GetAY());
  };
  Open(CreateMasterHouse(north));
  Play("s.s.s.s.rs.s.s.b.b");
  // Master 0 was housed here first and is replaced by master 1, which leaves it without a home.
  EXPECT_EQ(masterOf(north), player().GetMaster(1));
  EXPECT_EQ(player().GetMaster(0)->homeX, -1);
  Open(CreateMasterHouse(south));
  Play("s.rs.s.");
  // Housing master 1 in the south takes it away from the north, which is left empty.
  EXPECT_EQ(masterOf(south), player().GetMaster(1));
  EXPECT_EQ(masterOf(north), nullptr);
}

TEST(SecretSpellTest, FillsTheSlotUnderTheCursorWhichPartingFreesAgain) {
  const Master master{.modelID = 3, .lv = 12, .personality = 2, .wise = 7, .aryID = 29};
  // The first answer is no spell and ends in a dialog; the second one is accepted.
  SubScreenGame game({.answers = {u"abracadabra", WriteSecretSpell(master)}});
  game.Open(CreateMasterList(MASTER_LIST_MODE_LIST));
  game.Play("lds.");
  EXPECT_EQ(game.TopType(), SubForm::TYPE_DIALOG);
  game.Play("s.s.");
  EXPECT_EQ(game.player().masterList_, std::vector{master});
  game.Play("s.ds.ls.");
  EXPECT_EQ(game.player().GetMasterSize(), 0);
}

TEST(SecretSpellTest, IsTheCodeOfItsLetter) {
  // Records the code instead of opening a mailer. It is declared before the game and so outlives
  // it.
  struct Desktop : host::DesktopDevice {
    Desktop() { Set(this); }
    ~Desktop() override { Set(nullptr); }
    void LaunchMailer(const std::u16string& /*subject*/, const std::u16string& text,
                      const std::u16string& code) override {
      EXPECT_TRUE(text.ends_with(u"\n" + code));
      spell = code;
    }
    std::u16string spell;
  } desktop;
  const Master master{.modelID = 3, .lv = 12, .personality = 2, .wise = 7};
  SubScreenGame game;
  game.player().masterList_ = {master};
  game.Open(CreateMasterList(MASTER_LIST_MODE_LIST));
  game.Play("s.s.");
  // Reading the code back must give the same master, so nothing that the comparison covers is lost
  // on the way.
  EXPECT_EQ(ReadSecretSpell(desktop.spell), master);
}

}  // namespace
}  // namespace game
