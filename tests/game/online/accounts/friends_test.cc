/*
 * Checks how friend records are read, then plays the friend screens against canned answers of the
 * server. A test sets the list that the server will give, opens the screen that the friend data
 * chooses, presses keys and compares the top screen, the requests sent and the counters. Screens
 * and tests share the one instance of the friend data, which holds the name, the list, the history
 * and the minutes not yet paid for. An answer has to be set before the key that leads to its
 * request.
 */
#include "game/online/friends/friend_data.h"
#include "game/online/screens/friends/friend_form.h"
#include "javalib/exceptions.h"
#include "tests/game/online/accounts/served_device.h"

namespace game {
namespace {

using namespace testing;
using enum FriendForm::Type;

TEST(FriendRecordTest, IsReadFieldByField) {
  // The fields are split at "|" and the name is decoded and trimmed: " Taro%20Y+Z " becomes "Taro
  // Y Z", with both "%20" and "+" read as a space.
  EXPECT_EQ(Friend(u"123| Taro%20Y+Z |3|95|4"), Friend(u"123", u"Taro Y Z", 3, 95, 4));
  // An id alone is enough for a record. The missing name becomes "\b" and the missing state
  // STATE_APPLY.
  EXPECT_EQ(Friend(u"123").name_, u"\b");
  EXPECT_EQ(Friend(u"123").state_, Friend::STATE_APPLY);
  EXPECT_THAT(Friend::ParseList(u""), IsEmpty());
  // One number that can't be read refuses the whole list, so the good record before it is lost
  // too.
  EXPECT_THROW(Friend::ParseList(u"1|A|3,2|B|x"), FormatException);
}

class FriendsTest : public ServedDeviceTest {
 protected:
  static std::string Screen(FriendForm::Type type) { return "FriendForm:" + std::to_string(type); }

  void List(std::string_view records) { server.On("friend_get.php", StandInAnswer::Ok(records)); }

  // Opens the friend list directly. The name has to end in "\b", as a registered one does, and the
  // flag has to say that the player was told about friends, or GetCurrentForm would give one of
  // the earlier screens.
  void OpenList(std::string_view records) {
    List(records);
    friends.SetFriendName(u"Robin\b");
    friends.Int(FriendData::FRISAVEI_FLAG) = FriendData::FRISAVE_FLAG_ABOUT_FRIEND;
    Open(friends.GetCurrentForm());
  }

  int UnpaidMinutes() { return friends.Int(FriendData::FRISAVEI_MINUTE_DIFF); }
  static int Medals() { return app().GetTicketNum(); }

  // Refers to the one instance, so it must not be used after FriendData::Destroy.
  FriendData& friends = MyFriend::GetInstance();
};

TEST_F(FriendsTest, ANewPlayerRegistersIsToldAboutFriendsOnceAndMayRename) {
  Open(friends.GetCurrentForm());
  game->Look("friend-name");
  Play("ds");
  EXPECT_EQ(Top(), kMessage) << "no name yet";
  Play("su");
  Type(u"Robin");
  Play("ds");
  EXPECT_EQ(Top(), Screen(TYPE_ABOUT_FRIEND));
  game->Look("friend-about");
  Play("s");
  EXPECT_EQ(Top(), Screen(TYPE_FRIEND_LIST));

  Play("ads");  // the same name needs no request
  Play("a");
  Type(u"Wren");
  Play("dsb");
  Open(friends.GetCurrentForm());
  EXPECT_EQ(Top(), Screen(TYPE_FRIEND_LIST));
  EXPECT_EQ(friends.GetFriendName(), u"Wren\b");
  // Entering "Robin" a second time leaves no trace here. Only the first name and the changed one
  // were sent.
  EXPECT_THAT(Queries("regist_friend.php"), ElementsAre("name=Robin&m=0", "m=0", "name=Wren"));
}

TEST_F(FriendsTest, APlayerIsFoundByIdAndAsked) {
  OpenList("");
  Play("s");
  game->Look("friend-search");
  // The commas are dropped on the way: the requests below carry 1234567.
  Type(u"1,234,567");
  Play("ds");
  EXPECT_EQ(Top(), kMessage) << "nobody was found";

  server.On("friend_search.php", StandInAnswer::Ok("1234567|Ada|2|135|0"));
  Play("ss");
  EXPECT_EQ(Top(), Screen(TYPE_APPLY));
  game->Look("friend-apply");
  Play("s");
  game->Look("friend-applied");
  Play("sb");
  EXPECT_EQ(Top(), Screen(TYPE_SEARCH));
  // The area number holds 1000 above its low 16 bits and 1 within them, which makes 65536001.
  ASSERT_TRUE(game->ClickArea(3, 1000 << 16 | 1));
  EXPECT_THAT(Queries("friend_search.php"), Each("friendid=1234567"));
  EXPECT_THAT(Queries("friend_apply.php"), ElementsAre("friendid=1234567&max=5"));
  EXPECT_THAT(device.mails, ElementsAre(HasSubstr("approve"), HasSubstr("\"9002\"")));
}

TEST_F(FriendsTest, RequestsAreAnsweredOneAfterTheOther) {
  // The third field is the state: Ada is a friend already (3), while Bartholomew and Cy are
  // waiting for an answer (1).
  OpenList("1|Ada|3|6135,2|Bartholomew|1|20,3|Cy|1|5,4|Di|2|0");
  game->Look("friend-list");
  Play("uus");
  game->Look("friend-approve");
  // Set before the key, because the list is fetched again after the approval and has to show
  // Bartholomew as a friend by then.
  List("1|Ada|3|6135,2|Bartholomew|3|20,3|Cy|1|5");
  Play("s..");
  game->Look("friend-approved");
  Play("s");
  // Cy's request is still open, so the screen for answering stays. Only when the next list holds
  // no state 1 does the friend list come back.
  EXPECT_EQ(Top(), Screen(TYPE_APPROVE));
  List("1|Ada|3|6135,2|Bartholomew|3|20");
  Play("rss");
  EXPECT_EQ(Top(), Screen(TYPE_FRIEND_LIST));
  EXPECT_THAT(Queries("friend_approve.php"), ElementsAre("friendid=2&max=5"));
  EXPECT_THAT(Queries("friend_refuse.php"), ElementsAre("friendid=3"));
}

TEST_F(FriendsTest, FiveFriendsLeaveNoRowForARequestAndPartingIsAskedTwice) {
  OpenList("1|A|3,2|B|3,3|C|3,4|D|3,5|E|3,6|F|1");
  Play("uus");
  EXPECT_EQ(Top(), Screen(TYPE_REFUSE));
  Play("s");
  // The first select only brings up the second question. The request goes out with the next one.
  EXPECT_THAT(Queries("friend_refuse.php"), IsEmpty());
  game->Look("friend-remove");
  Play("s");
  // The row that was chosen is the fifth friend's. The request of player 6 has no row while five
  // friends are there.
  EXPECT_THAT(Queries("friend_refuse.php"), ElementsAre("friendid=5"));
}

TEST_F(FriendsTest, FailuresAreToldAndAListThatFailsCloses) {
  OpenList("1|Ada|3|10,2|Bo|1");
  server.On("friend_approve.php", StandInAnswer::Refusal(5, "<0> has|no room.&Up to <friend_max>"));
  Play("uuss");
  EXPECT_EQ(Top(), Screen(TYPE_ERROR_MSG));
  game->Look("friend-refusal");
  Play("sbb");

  // "many" stands where the minutes belong. The whole list is refused, the screen closes behind
  // its message, and no friend of the earlier list is left.
  OpenList("1|Ada|3|many");
  EXPECT_EQ(Top(), kMessage);
  Play("s");
  EXPECT_EQ(PlayedGame::Top(), app().frmGame_.get());
  EXPECT_THAT(friends.friendList_, IsEmpty());
}

TEST_F(FriendsTest, OnlyMinutesPlayedSinceTheLastLookCount) {
  // Each look is compared with the one before. A request counts nothing, and the first look as a
  // friend counts all 95 minutes. Then 130 adds 35, the fall to 90 adds nothing, and the empty
  // list changes nothing. 100 adds 10 to the last count of 90, which makes 140. The final sum is
  // too large for an int and stops at INT32_MAX.
  const std::pair<const char*, int> kLooks[] = {{"1|A|1|95", 0},
                                                {"1|A|3|95", 95},
                                                {"1|A|3|130", 130},
                                                {"1|A|3|90", 130},
                                                {"", 130},
                                                {"1|A|3|100", 140},
                                                {"1|A|3|2147483647,2|B|3|2147483647", INT32_MAX}};
  for (const auto& [list, minutes] : kLooks) {
    OpenList(list);
    Play("b");
    EXPECT_EQ(UnpaidMinutes(), minutes) << list;
  }
  // Player 1 was gone from the list for one look and came back, yet is noted as new only once.
  EXPECT_THAT(friends.newFriendList_, SizeIs(2));
}

TEST_F(FriendsTest, TheBlockKeepsHistoryAndUnpaidFriends) {
  OpenList("1|Ada|3|95|7");
  Play("b");
  const Bytes block = friends.Write();
  // Without this, GetInstance would give the old object with its values still in it, and the
  // loading would prove nothing.
  FriendData::Destroy();

  FriendData& loaded = MyFriend::GetInstance();
  loaded.Load(block);
  EXPECT_EQ(loaded.GetFriendName(), u"Robin\b");
  EXPECT_EQ(loaded.Int(FriendData::FRISAVEI_MINUTE_PREVIOUS), 95);
  EXPECT_THAT(loaded.friendHistory_, ElementsAre(FriendPlayTimeData{u"1", 95, 3}));
  EXPECT_THAT(loaded.newFriendList_, ElementsAre(Friend(u"1", u"Ada", 3, 95, 7)));
}

TEST_F(FriendsTest, NewFriendsArePaidForFirstThenTheirTimeUpToTheLimit) {
  OpenList("1|Ada|3|2000,2|Bo|3|0");
  Play("b");
  const int before = Medals();
  friends.UpdatePlayTime();
  Play("..");
  game->Look("friend-new-offer");
  Play("s");
  ASSERT_TRUE(game->SelectUntil(SubScreenGame::kGameScreen));
  EXPECT_EQ(Top(), Screen(TYPE_NEW_FRIEND_BONUS2));
  Play("..");
  game->Look("friend-new-report");
  Play("sss");
  // The two new friends bring 14 medals. The 2000 minutes are offered only with the next update
  // and bring 20 more, 34 in all.
  EXPECT_EQ(Medals(), before + 14);

  friends.UpdatePlayTime();
  Play("..");
  game->Look("friend-play-offer");
  Play("ss");
  game->Look("friend-play-report");
  Play("s");
  EXPECT_EQ(Medals(), before + 34);
  // Nothing of the 2000 minutes is carried over to a later bonus.
  EXPECT_EQ(UnpaidMinutes(), 0);
}

TEST_F(FriendsTest, ABonusThatIsPutOffWaitsForTheNextGame) {
  friends.Int(FriendData::FRISAVEI_MINUTE_DIFF) = 79;
  friends.UpdatePlayTime();
  Play("..rs");
  // Enough frames for a whole minute of the player's own to be counted, as the check below shows.
  // The offer must stay away all that time and come back only with NewGame.
  for (int frame = 0; frame < 1300; ++frame) {
    friends.UpdatePlayTime();
    ASSERT_THAT(Top(), Not(StartsWith("FriendForm")));
    game->Step();
  }
  EXPECT_EQ(friends.Int(FriendData::FRISAVEI_MINUTE_MY), 1);
  friends.NewGame(false);
  friends.UpdatePlayTime();
  EXPECT_EQ(Top(), Screen(TYPE_PLAY_BONUS1));
  // The 79 minutes set at the start are worth 1.
  EXPECT_EQ(friends.GetPlayBonus(), 1);
}

TEST_F(FriendsTest, TheGameQuitsWhileARequestHangs) {
  server.On("friend_get.php", StandInAnswer::Never());
  friends.SetFriendName(u"Robin\b");
  // Pushed without Open, whose Settle would wait for an answer that never comes.
  AppData::Push(friends.GetCurrentForm());
  ASSERT_TRUE(WaitUntil([&] { return !Queries("friend_get.php").empty(); }));
  // The test is passed when this returns, with the request still open.
  game.reset();
}

}  // namespace
}  // namespace game
