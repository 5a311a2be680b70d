/*
 * Edits the party and its tactics through their windows, and checks who stands in which slot and
 * which refusals have run as events. Slots 0 to 2 are the front line, and a late game adds slot 3
 * behind them. Companions joined without a slot are in the box but outside the party, which is
 * where an empty slot is filled from. Most tests drive the edit window by keys; a few ask the
 * lineup rules or the tactics directly.
 */
#include "game/screens/companions/portraits.h"
#include "game/ui/surface/game_view.h"
#include "tests/game/screens/companions/companion_test.h"

namespace game {
namespace {

using PartyTest = CompanionTest;

TEST_F(PartyTest, AnEmptySlotIsFilledFromThoseOutsideTheParty) {
  Join();
  Enemy& chosen = Join();
  Open(CreateBattleEdit(BATTLE_EDIT_MODE_ALL));
  // Opens the choice for an empty slot and backs out of it, which must add nobody.
  Play("ls.b.");
  EXPECT_EQ(CountMembers(), 1);
  Play("s.ds.");
  EXPECT_EQ(FindMember(2), &chosen);
  EXPECT_EQ(CountMembers(), 2);
}

TEST_F(PartyTest, SwappingExchangesTwoSlotsAndBackingOutOfItChangesNothing) {
  Enemy& second = Join(1);
  Open(CreateBattleEdit(BATTLE_EDIT_MODE_ALL));
  Play("s.srb");
  EXPECT_EQ(FindMember(0), &First());
  Play("s.srs");
  EXPECT_EQ(FindMember(0), &second);
  EXPECT_EQ(FindMember(1), &First());
  // Swapping with an empty slot is a plain move: slot 1 is left empty and slot 2 filled.
  Play("s.s");
  ASSERT_TRUE(ClickArea(GameView::ID_DLGSEL, GameView::VALUE_SELECT | 2));
  Step(3);
  EXPECT_EQ(FindMember(1), nullptr);
  EXPECT_EQ(FindMember(2), &First());
}

TEST_F(PartyTest, NobodyJoinsOrLeavesWhileThePartyIsAway) {
  Join(1);
  Join();
  Open(CreateBattleEdit(BATTLE_EDIT_MODE_SEARCH));
  // Tries first to remove a member and then to fill the empty slot. Each attempt is refused by an
  // event of its own.
  Play("als.");
  EXPECT_EQ(CountMembers(), 2);
  EXPECT_EQ(Runs(EV_BATTLE_EDIT_MEMBER_NOT_REMOVE), 1);
  EXPECT_EQ(Runs(EV_BATTLE_EDIT_MEMBER_NOT_CHANGE), 1);
}

TEST_F(PartyTest, TheLastMemberStays) {
  Join(1);
  Open(CreateBattleEdit(BATTLE_EDIT_MODE_ALL));
  Play("ara");
  // The member in slot 0 could be removed; the one in slot 1 is then the last and is refused.
  EXPECT_EQ(ListMembers(), std::vector{1});
  EXPECT_EQ(Runs(EV_BATTLE_EDIT_LAST_REMOVE), 1);
}

TEST_F(PartyTest, TheBondOfTheFrontLineEndsWhenOneLeaves) {
  // An assignment evaluates its right side first, so slot 2 is filled before slot 1. All three end
  // up with one attribute, which forms the bond.
  Join(1).attribute_ = Join(2).attribute_ = First().attribute_;
  Open(CreateBattleEdit(BATTLE_EDIT_MODE_ALL));
  EXPECT_TRUE(First().friend_);
  EXPECT_EQ(Runs(EV_FIRST_FRIEND_MOVE), 1);
  Play("ra");
  EXPECT_FALSE(First().friend_);
}

TEST_F(PartyTest, TheWindowStaysWhileTheFrontLineIsEmpty) {
  MakeLate();
  ASSERT_EQ(player().GetForceMax(), 4);
  Open(CreateBattleEdit(BATTLE_EDIT_MODE_ALL));
  // Empties slots 0 to 2 and tries to leave. The member in slot 3 keeps this from being the case
  // of the last member.
  Play("ararab");
  EXPECT_EQ(Runs(EV_BATTLE_EDIT_NO_MAIN_MEMBER), 1);
  Play("ds.susb");
  EXPECT_EQ(TopType(), kGameScreen) << "down from slot 2 is the one slot of the short line";
}

TEST_F(PartyTest, OnlyAPartyThatMustFightNeedsSomebodyOnTheirFeet) {
  First().battleHP_ = 0;
  // The healthy companion in slot 3 does not help a party that must fight, as the one in the front
  // line has no HP.
  Join(3);
  EXPECT_EQ(RefuseLineup(false), std::nullopt);
  EXPECT_EQ(RefuseLineup(true), EV_BATTLE_EDIT_ALL_DEAD);
}

TEST_F(PartyTest, ACompanionWithoutAnyMpShowsAnEmptyBar) {
  First().defParam_[Enemy::PARAM_MP_MAX] = First().battleMP_ = 0;
  // Makes sure that nothing else adds to the maximum, so that the bar really has to deal with a
  // share of zero.
  ASSERT_EQ(First().GetParam(Enemy::PARAM_MP_MAX), 0);
  EXPECT_EQ(Life::Mp(First()).Percent(), 0);
  for (const SubFormPtr& form : {CreateBattleEdit(BATTLE_EDIT_MODE_ALL), CreateEnemyList(),
                                 CreateEnemyState({0}, 0, false)}) {
    Open(form);
    Look("no_mp");
    EXPECT_EQ(Top(), form.get());
    Play("b");
  }
}

TEST_F(PartyTest, TacticsHoldAtOnceAndBackingOutOfTheQuestionTurnsAutoBattleOff) {
  Enemy& second = Join(1);
  First().battleAI_ = second.battleAI_ = 0;
  Open(CreateOperations());
  Play(".ls.sdrsdrds");
  EXPECT_EQ(TopType(), kGameScreen);
  EXPECT_TRUE(player().party_.autoBattleMode_);
  EXPECT_TRUE(player().party_.autoCapture_);
  EXPECT_EQ(First().battleAI_, 0);
  EXPECT_EQ(second.battleAI_, 2);

  Open(CreateOperations());
  // Backing out counts as a no, even though automatic battle was on before.
  Play(".b");
  EXPECT_FALSE(player().party_.autoBattleMode_);
}

TEST_F(PartyTest, TheScrollBarBesideTheTacticsChangesNone) {
  // The party is then filled up to four, each newcomer taking the slot after the last one.
  MakeLate();
  while (CountMembers() < 4) Join(CountMembers());
  Open(CreateOperations());
  Play(".ls.sd");
  const auto bar =
      GameView::GetInstance().GetComponent(GameView::ID_VSCROLLBAR, GameView::VALUE_SCROLL);
  ASSERT_TRUE(bar);
  const auto tactics = [] {
    std::vector<int> all;
    for (const auto& member : player().GetForce()) all.push_back(member->battleAI_);
    return all;
  };
  const std::vector<int> before = tactics();
  const auto x = static_cast<float>(bar->paintX + 1), y = static_cast<float>(bar->paintY + 30);
  Click({x, y});
  EXPECT_EQ(tactics(), before);
  // The counter-check: at the same height, 17 pixels to the left, a click does change a tactic. So
  // the first click was ignored for being on the bar, not for missing the row.
  Click({x - 17, y});
  EXPECT_NE(tactics(), before) << "the arrow stands there";
}

}  // namespace
}  // namespace game
