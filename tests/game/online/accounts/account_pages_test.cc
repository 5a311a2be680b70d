#include <atomic>

#include "framework/input/surface/touch_event.h"
#include "framework/online/device/velmo_account.h"
#include "framework/online/velmo_base.h"
#include "framework/platform/app_event.h"
#include "game/online/account/login_form.h"
#include "game/online/account/ranking_form.h"
#include "game/online/migration/velmo_account_connect.h"
#include "game/online/screens/account/match_form.h"
#include "game/online/screens/friends/friend_form.h"
#include "game/online/screens/openers.h"
#include "host/base/text.h"
#include "javalib/jthread.h"
#include "javalib/url_decoder.h"
#include "tests/game/online/accounts/served_device.h"

namespace game {
namespace {

using namespace testing;

/// A screen with both buttons and the suggested friend, which notes the pages that open.
class Buttons : public MyFormBase {
 public:
  Buttons() : MyFormBase(AppData::FORMID_DEBUG) {}
  bool CheckMainWindow() override { return false; }

  void Draw(Graphics& g) override {
    LoginForm::DrawButton(g, 140, 80);
    RankingForm::DrawButton(g, 220, 80, 2, u"12,345", action);
    // Set anew with each draw and empty when no friend was drawn, so a test has to let a frame
    // pass before it reads this.
    suggestion = pictures_.DrawRandomFriend(g, 200, 140);
  }
  bool OnTouchEvent(TouchEvent& e) override {
    // The ranking button gets the event only if the login button's handler returned true, and the
    // screen returns true only if both did.
    return LoginForm::OnTouchEvent(e) && RankingForm::OnTouchEvent(e);
  }
  bool ProcessEvent(const AppEvent& event) override {
    if (event.Type != AppEventType::Browser) return false;
    const std::u16string& address = event.Args.at(0);
    // The cut comes before the decoding, so an escaped slash inside a value can't move it:
    // ".../login.html?keyword1=0%281%29" is noted as "login.html?keyword1=0(1)". An address
    // without a slash is kept whole, since npos + 1 is 0.
    pages.push_back(host::ToUtf8(URLDecoder::Decode(address.substr(address.rfind(u'/') + 1))));
    return true;
  }

  // Draw hands this to the ranking button, so a change takes effect only with the next frame.
  RankingForm::Action action = RankingForm::PROC_TYPE_OPEN;
  std::vector<std::string> pages;
  std::optional<Rect> suggestion;

 private:
  FriendPictures pictures_;
};

class AccountPagesTest : public ServedDeviceTest {
 protected:
  // The area numbers under which ClickArea finds the two buttons.
  static constexpr int kLogin = 1, kRanking = 20180209;

  void SetUp() override {
    // An empty answer stands for a device without a linked account. Each test starts from there
    // and replaces the answer if it needs a link.
    server.On("getUsrObjId.php", StandInAnswer::Raw(""));
    // Instead of encoding, the answer shows its input as key(value): keyword1 "9002" with keyword2
    // "4" gives "4(9002)", which then turns up in the address of the page.
    server.On("getEncKeyOpenSSL.php", [](const StandInRequest& request) {
      return StandInAnswer::Raw(request.Get("keyword2") + "(" + request.Get("keyword1") + ")");
    });
    Open(buttons);
  }

  /// The page that opens.
  std::string Touch(int button) {
    // Pages of an earlier press have to go, or the wait below would end at once with an old one.
    buttons->pages.clear();
    // One frame is drawn first, so that the button carries the action that the test has just set.
    game->Step();
    EXPECT_TRUE(game->ClickArea(3, button));
    // If no page comes in time the result is an empty string, which fails the caller's comparison.
    return WaitUntil([&] { return !buttons->pages.empty(); }) ? buttons->pages[0] : "";
  }

  // Runs the job on a second thread and steps the game until it is done, so that a job which waits
  // for the server doesn't stop the frames. The result starts out as false or empty, which is what
  // a job that doesn't finish in time gives.
  template <typename Job>
  auto OnWorker(Job job) {
    decltype(job()) result{};
    std::atomic<bool> done = false;
    // The result is written before the flag is set. Once the flag reads true, this thread can read
    // the result without a lock.
    JThread([&] { result = job(), done = true; }).Start();
    EXPECT_TRUE(WaitUntil([&] { return done.load(); }));
    return result;
  }

  const std::shared_ptr<Buttons> buttons = std::make_shared<Buttons>();
};

TEST_F(AccountPagesTest, TheButtonLeadsToTheLoginThenToTheOwnPageAndALongPressUnlinks) {
  const std::string page = Touch(kLogin);
  // The key can't be foretold, so the test takes it from the first request, checks its form and
  // expects the same one in each address.
  const std::string key = server.Requests("getUsrObjId.php").at(0).Get("keyword1");
  EXPECT_THAT(key, MatchesRegex("[0-9a-f]{12}"));
  EXPECT_EQ(page, "login.html?keyword1=0(1)&keyword2=" + key + "&keyword3=4(9002)");

  server.On("getUsrObjId.php", StandInAnswer::Raw("acc"));
  EXPECT_EQ(Touch(kLogin),
            "mypage.php?keyword=3(acc)&keyword1=0(1)&keyword2=" + key + "&keyword3=4(9002)");

  buttons->pages.clear();
  // A drag from a point to itself holds the button down at the place where Draw put it.
  game->Drag({140, 80}, {140, 80}, 110);
  ASSERT_TRUE(WaitUntil([&] { return !buttons->pages.empty(); }));
  Play(".");
  // The login page opens again with the same key as at first, so the link is gone but the key has
  // stayed.
  EXPECT_THAT(buttons->pages, ElementsAre(page));
  EXPECT_FALSE(LoginForm::IsLogined());
}

TEST_F(AccountPagesTest, AnEmptyAnswerEndsTheWayWithAMessage) {
  server.On("getEncKeyOpenSSL.php", StandInAnswer::Status(500));
  LoginForm::OpenLoginPage();
  EXPECT_TRUE(WaitUntil([] { return Top() == kMessage; }));
  // The login address needs two encoded values. A single request shows that the way ends at the
  // first failure and the second value is never asked for.
  EXPECT_THAT(server.Requests("getEncKeyOpenSSL.php"), SizeIs(1));
  EXPECT_THAT(buttons->pages, IsEmpty());
}

TEST_F(AccountPagesTest, OfflineNothingIsPosted) {
  VelmoBase::SetOfflineMode(true);
  LoginForm::CheckOpenPage();
  EXPECT_TRUE(WaitUntil([] { return Top() == kMessage; }));
  // The list can be empty because StartDevice has dropped the requests of the login, and the
  // screen from SetUp posts nothing by itself.
  EXPECT_THAT(server.Scripts(), IsEmpty());
}

TEST_F(AccountPagesTest, AScoreIsEnteredOnlyWithALinkAndPostsSideBySideKeepTheirAnswers) {
  buttons->action = RankingForm::PROC_TYPE_SET_OPEN;
  // Without a link the page still opens, with keyword2 left empty, but no score is posted.
  EXPECT_EQ(Touch(kRanking), "ranking.php?keyword1=1(1)&keyword2=&keyword3=2");
  EXPECT_THAT(server.Requests("accessRankData.php"), IsEmpty());

  VelmoAccount::SetUserObjectId(u"acc");
  server.On("accessRankData.php", StandInAnswer::Raw("7th"));
  EXPECT_EQ(Touch(kRanking), "ranking.php?keyword1=1(1)&keyword2=3(acc)&keyword3=2");
  // The page and the score are separate posts, so the page may open before the score has arrived.
  ASSERT_TRUE(WaitUntil([&] { return !server.Requests("accessRankData.php").empty(); }));
  const StandInRequest entry = server.Requests("accessRankData.php")[0];
  // The score is drawn as "12,345" and sent as "12345". The same value 1 is encoded under key 2
  // here and under key 1 in the address of the page.
  EXPECT_THAT((std::array{entry.Get("keyword1"), entry.Get("keyword2"), entry.Get("keyword3"),
                          entry.Get("keyword4")}),
              ElementsAre("2(1)", "3(acc)", "2", "12345"));

  buttons->action = RankingForm::PROC_TYPE_SET_VIEW;
  // The server's "7th" and the score as it was drawn are joined by "#" and encoded together under
  // key 4.
  EXPECT_EQ(Touch(kRanking), "retSetRanking.php?keyword=4(7th#12,345)");
}

TEST_F(AccountPagesTest, TheAccountHoldsAMigrationOfExactlyThreeParts) {
  const auto read = [&](const char* answer) {
    server.On("velmogame_migration.php", StandInAnswer::Ok(answer));
    return OnWorker(VelmoAccountConnect::GetVelmoAccountMigData).has_value();
  };
  // A well-formed answer doesn't count as long as no account is linked.
  EXPECT_FALSE(read("1,2,3")) << "without a link";
  VelmoAccount::SetUserObjectId(u"acc");
  for (const char* answer : {"", "-99", "1,2", "1,2,3,4"}) EXPECT_FALSE(read(answer)) << answer;
  // A part may be empty, for only the number of parts is checked: "1,,3" has three, "1,2" has two.
  EXPECT_TRUE(read("1,,3"));
  EXPECT_TRUE(OnWorker([] { return VelmoAccountConnect::SendVelmoAccountMigData(u"K7"); }));
  EXPECT_EQ(Queries("velmogame_migration.php").back(), "mode=start&pw=K7");
  // The code travels in the query and the account's id in the body.
  EXPECT_EQ(server.Requests("velmogame_migration.php").back().body, "acc");
}

TEST_F(AccountPagesTest, ASuggestedFriendIsShownUntilTheServerFails) {
  FriendData& friends = MyFriend::GetInstance();
  friends.SetFriendName(u"Robin");
  server.On("friend_random.php", StandInAnswer::Ok("5|Ada|2|135"));
  EXPECT_TRUE(OnWorker([&] { return friends.UpdateRandomFriend(); }));
  game->Look("account-buttons");
  EXPECT_TRUE(buttons->suggestion);
  server.On("friend_random.php", StandInAnswer::Status(500));
  EXPECT_FALSE(OnWorker([&] { return friends.UpdateRandomFriend(); }));
  // The suggestion is read again after a new draw. The failed update must have dropped Ada, not
  // kept her on show.
  game->Step();
  EXPECT_FALSE(buttons->suggestion);
}

using RankingsTest = ServedDeviceTest;

TEST_F(RankingsTest, TheServersScoresAreListedAndWithoutAnyAMessageTakesTheirPlace) {
  app().SetHighScore(5000);
  // The player's own 5000 occurs twice in the list, so the screen has to cope with a tie.
  server.On("gate.php", StandInAnswer::Raw("1234567\n9000\n5000\n5000\n8\n7\n6\n5\n4\n3\n2\n1"));
  Open(CreateNetRanking(true));
  Play(".ddd");
  EXPECT_EQ(Top(), "SubForm:80");
  game->Look("ranking-list");
  Play("b");

  // A refusal in words and a failure of the server have to end alike: a message, then the game
  // screen with no ranking left beneath it.
  for (const StandInAnswer& answer : {StandInAnswer::Raw("NG"), StandInAnswer::Status(500)}) {
    server.On("gate.php", answer);
    Open(CreateNetRanking(false));
    ASSERT_TRUE(WaitUntil([] { return Top() == kMessage; }));
    Play(".s");
    EXPECT_EQ(PlayedGame::Top(), app().frmGame_.get());
  }
}

TEST_F(RankingsTest, EveryRequestForInnsFailsAndTheirRankingClosesWithIt) {
  const MatchForm::UserRecord inn{.rank_ = 1,
                                  .visitor_ = 1200,
                                  .innName_ = u"The Gull",
                                  .country_ = u"Norway",
                                  .name_ = u"Ada",
                                  .money_ = 123456};
  const auto form = std::make_shared<MatchForm>();
  // The rows are filled in by hand, because no request for inns brings any.
  form->userList_ = {inn};
  Open(form);
  EXPECT_EQ(Top(), kMessage);
  Play("sds");
  EXPECT_EQ(Top(), "MatchForm:0") << "an empty row";
  game->Look("match-inns");
  Play("uurs");
  EXPECT_EQ(Top(), kMessage);
  Play("s");
  EXPECT_EQ(Top(), "MatchForm:0");

  const auto ranking = std::make_shared<MatchForm>(MatchForm::TYPE_RANKING);
  ranking->rankList_ = {{{inn, inn}, {inn}}};
  // Open would go on stepping until the screen is quiet. Push alone leaves the filled ranking in
  // place for the picture.
  AppData::Push(ranking);
  game->Look("match-ranking");
}

}  // namespace
}  // namespace game
