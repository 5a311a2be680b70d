/*
 * Holds a table of server calls, each with the exact request it must make and the result it must
 * return for a given answer. The builders put the calls into lambdas, so nothing is sent until a
 * test runs them through Outcome, which turns results and failures into comparable text. One test
 * runs the table online and compares requests, one runs it offline and expects fallbacks without
 * traffic, and the last takes addresses away. A new call needs just a new entry to be covered by
 * the first two.
 */
#include "framework/io/codecs/compressor.h"
#include "framework/online/velmo_base.h"
#include "host/base/text.h"
#include "tests/framework/online/online_fixture.h"

namespace velmo::loom {
namespace {

using namespace testing;

// The folder "gm5" comes from the fixture's PID of 5.
const std::string kOwn = "/android/gm5/cgi/";

/// A call, the request that it makes, and what it makes of the answer.
struct Script {
  std::string path, query;
  // Without a value the request must have no body at all, which differs from an empty one.
  std::optional<std::string> body;
  Answer answer;
  std::function<std::string()> call;
  // An entry that leaves these out expects an empty text, which is what calls without a result
  // return.
  std::string result, offlineResult;
};

// Takes 64 bits because the migration check can return 5000000000, too large for 32.
std::string Show(int64_t number) {
  return std::to_string(number);
}
std::string Show(const std::u16string& text) {
  return host::ToUtf8(text);
}
std::string Show(const Bytes& bytes) {
  return ToChars(bytes);
}
std::string Show(const GameDataRecord& row) {
  return Show(row.ToString());
}
// The overloads for single items have to stand above this template: for a std::u16string, lookup
// at instantiation searches only namespace std and would miss a later one. The ";" after every
// item tells a list with one empty text, "[;]", from an empty list, "[]".
template <typename T>
std::string Show(const std::vector<T>& items) {
  std::string text = "[";
  for (const T& item : items) text += Show(item) + ";";
  return text + "]";
}
template <typename T>
std::string Show(const std::optional<T>& item) {
  // "none" keeps a missing answer apart from an empty one.
  return item ? Show(*item) : "none";
}

VelmoBase& Service() {
  return VelmoBase::GetInstance();
}

std::vector<Script> ServiceScripts() {
  const auto version = [] {
    // The answer is not returned but kept by the service, so it is read back from there: 130 after
    // the request, 100 offline.
    Service().ConnectVersion();
    return Show(Service().GetLatestVersion());
  };
  const auto coins = [] {
    // The first number is sent divided by 1000: 5000 goes out as 5, followed by the 7 and a 0.
    // With false the request is made before the call returns, which the count of requests relies
    // on.
    Service().SendCoinLog(std::vector<VelmoBase::CoinChange>{{5000, 7}}, false);
    return "";
  };
  const auto push = [] {
    // The text "hi" becomes the body; receiver and key go into the query.
    Service().ConnectNotificationSend(u"11", u"hi", u"3");
    return "";
  };
  // A script without parameters of its own starts its query with the common ones, hence kCommon
  // without its leading "&". Empty lines of the gift answer are dropped, so "x\n\ny\n" gives two
  // items, and the score's empty third argument leaves its parameter out of the query.
  return {
      {kOwn + "version.php", kCommon.substr(1), {}, Answer::Ok("130"), version, "130", "100"},
      {"/coins/com/cgi/coin.php", "userid=7001&pkg=org.isle&c=GB&pid=5&ver=120",
       Int(5) + Int(7) + Int(0), Answer::Ok(), coins},
      {kOwn + "notification.php", "friendid=9002&mode=send&to_friendid=11&key=3" + kCommon, "hi",
       Answer::Ok(), push},
      {kOwn + "gift.php",
       "pw=a b" + kCommon,
       {},
       Answer::Ok("x\n\ny\n"),
       [] { return Show(VelmoBase::ConnectGift(u"a b")); },
       "[x;y;]",
       "[]"},
      {kOwn + "regist_score.php",
       "m=1&s=2&all=4" + kCommon,
       {},
       Answer::Ok("5"),
       [] { return Show(VelmoBase::ConnectRegistScore(u"1", u"2", u"", u"4")); },
       "5",
       "none"},
      {kOwn + "ranking.php",
       "m=1&r=2&p=3" + kCommon,
       {},
       Answer::Ok("list"),
       [] { return Show(VelmoBase::ConnectRanking(u"1", u"2", u"3")); },
       "list",
       "none"},
      {"/common/com/cgi/appli.php",
       "mode=update&date=8" + kCommon,
       {},
       Answer::Ok("apps"),
       [] { return Show(VelmoBase::ConnectAppList(8)); },
       "apps",
       "none"},
  };
}

std::vector<Script> RowScripts() {
  const std::string table = kOwn + "gamedata.php";
  const auto search = [] {
    // Names are trimmed, and texts in the condition are quoted by their column's type: s1 and str
    // get quotes, v0 does not. The value sent with the column is the middle of the range, (10 +
    // 15) / 2 rounded down to 12.
    return Show(VelmoBase::ConnectGameDataSearch({.get = u" v0 , s1",
                                                  .where = u"s1=it's,v0=3,str<>x",
                                                  .order = u"ASC",
                                                  .column = u"v0",
                                                  .low = 10,
                                                  .high = 15,
                                                  .count = u"2",
                                                  .logic = 1}));
  };
  const auto rank = [] {
    // The answer has a single part, which fills the first list; the second stays empty. The 4 in
    // front of the value is the rank and appears as the column "_rank".
    const auto [top, near] =
        VelmoBase::ConnectGameDataRanking({.friendId = u"9", .get = u"v0", .column = u"v0"});
    return Show(top) + Show(near);
  };
  // Search answers carry values without names, so they are assigned in the order of "get": "12" to
  // v0 and a null to s1. Without a "get" or "where" of the caller, defaults are sent, and a logic
  // of -1 goes out as 0.
  return {
      {table,
       "mode=num&tbname=t" + kCommon,
       {},
       Answer::Ok("3, 1"),
       [] { return Show(VelmoBase::ConnectGameDataNumbers(u"t")); },
       "[3;1;]",
       "[]"},
      {table,
       "mode=search&get=v0,s1&where=s1='it''s',v0=3,str<>'x'&order=ASC&value=v0,12&low=10&high=15"
       "&count=2&logic=1" +
           kCommon,
       {},
       Answer::Parts({Int(9) + Int(2) + Block("12") + Int(-1)}),
       search,
       "[userId [-1] friendId [9] number [2]\nset:v0:12\nset:s1:null;]",
       "[]"},
      {table,
       "mode=search&get=friendid,number,v0&where=pid=5,ban=0,is_alive=1,reg_friend=1&logic=0" +
           kCommon,
       {},
       Answer::Ok(),
       [] { return Show(VelmoBase::ConnectGameDataSearch({.logic = -1})); },
       "[]",
       "[]"},
      {table,
       "mode=rank&friendid=9&get=v0&where=pid=5,ban=0,is_alive=1&column=v0&top=0&self=0&order="
       "DESC" +
           kCommon,
       {},
       Answer::Parts({Int(1) + Int(9) + Int(0) + Int(4) + Block("77")}),
       rank,
       "[userId [-1] friendId [9] number [0]\nset:_rank:4\nset:v0:77;][]",
       "[][]"},
  };
}

std::vector<Script> AccountScripts() {
  const std::string move = kOwn + "migration.php";
  // Three answers are tried with this call: a number above zero is passed on, while "0" and "soon"
  // both give -1, the same as offline.
  const auto check = [] { return Show(VelmoBase::ConnectMigrationCheck(u"p", 6)); };
  const std::string checkQuery = "mode=check&pw=p&back_userid=6" + kCommon;
  const std::string userQuery = "pkg=org.isle&c=GB&mode=2&pid=5&ver=120&userid=7001";
  // The data read back is marked "ZIP" and must arrive expanded. ConnectUser adds its reason to
  // the body only if there is one, and it returns 1 offline too.
  return {
      {move, "mode=start" + kCommon, "data", Answer::Ok("CODE"),
       [] { return Show(VelmoBase::ConnectMigrationStart(ToBytes("data"))); }, "CODE", "none"},
      {move,
       "mode=read&pw=p" + kCommon,
       {},
       Answer::Ok("ZIP" + ToChars(Compressor::Compress(ToBytes("data")))),
       [] { return Show(VelmoBase::ConnectMigrationRead(u"p")); },
       "data",
       "none"},
      {move,
       "mode=complete&pw=p" + kCommon,
       {},
       Answer::Ok("1"),
       [] { return Show(VelmoBase::ConnectMigrationComplete(u"p")); },
       "1",
       "-1"},
      {move,
       "mode=cancel&pw=p" + kCommon,
       {},
       Answer::Ok("2"),
       [] { return Show(VelmoBase::ConnectMigrationCancel(u"p")); },
       "2",
       "-1"},
      {move,
       "mode=state&pw=p" + kCommon,
       {},
       Answer::Ok("0"),
       [] { return Show(VelmoBase::ConnectMigrationState(u"p")); },
       "0",
       "-1"},
      {move, checkQuery, {}, Answer::Ok("5000000000"), check, "5000000000", "-1"},
      {move, checkQuery, {}, Answer::Ok("0"), check, "-1", "-1"},
      {move, checkQuery, {}, Answer::Ok("soon"), check, "-1", "-1"},
      {kOwn + "user_operation.php", userQuery, Int(7001), Answer::Ok(),
       [] { return Show(VelmoBase::ConnectUser(u"2", u"")); }, "1", "1"},
      {kOwn + "user_operation.php", userQuery, Int(7001) + Block("why"), Answer::Ok(),
       [] { return Show(VelmoBase::ConnectUser(u"2", u"why")); }, "1", "1"},
  };
}

std::vector<Script> LangPackScripts() {
  const std::string packs = "/common/com/cgi/langpack.php";
  const auto share = [] {
    VelmoBase::ConnectLangPackSet(u"f", 2, -3, u"島");
    return "";
  };
  // Unlike the other groups, these calls throw an IOException when offline instead of returning a
  // fallback. Without arguments the library call takes its language from the device's locale,
  // "en-GB". SConnect is given a path that already has a query, so its parameters are appended
  // with "&".
  return {
      {packs,
       "mode=check&file=f&ver=2&hash=-3&pid=5&userid=7001&pkg=org.isle",
       {},
       Answer::Ok("1"),
       [] { return Show(VelmoBase::ConnectLangPackCheck(u"f", 2, -3)); },
       "1",
       "fails"},
      {packs, "mode=set&file=f&ver=2&hash=-3&pid=5&userid=7001&pkg=org.isle", "島", Answer::Ok(),
       share, "", "fails"},
      {packs,
       "mode=lib&lang=en-GB" + kCommon,
       {},
       Answer::Parts({"a", "b"}),
       [] { return Show(VelmoBase::ConnectLangPackLib()); },
       "[a;b;]",
       "fails"},
      {packs,
       "mode=lib&from=ja&lang=fr" + kCommon,
       {},
       Answer::Ok(),
       [] { return Show(VelmoBase::ConnectLangPackLib(u"ja", u"fr")); },
       "[]",
       "fails"},
      {"/common/android/gm5/cgi/user.php",
       "mode=x&pid=5&ver=100&pkg=org.isle",
       {},
       Answer::Ok("y"),
       [] { return Show(VelmoBase::SConnect(Config::SERVICE_ADDRESS, u"user.php?mode=x", {})); },
       "y",
       "fails"},
  };
}

std::vector<Script> AllScripts() {
  std::vector<Script> all;
  for (const auto& some : {ServiceScripts(), RowScripts(), AccountScripts(), LangPackScripts()}) {
    all.insert(all.end(), some.begin(), some.end());
  }
  return all;
}

std::string Outcome(const Script& script) {
  try {
    return script.call();
  } catch (const IOException&) {
    return "fails";
  }
}

using ScriptsTest = OnlineTest;

TEST_F(ScriptsTest, EachSendsItsParametersAndReadsItsAnswer) {
  LogIn();
  for (const Script& script : AllScripts()) {
    SCOPED_TRACE(script.path + "?" + script.query);
    // Answers are registered by the script's file name, and many entries share one, so each answer
    // is set just before its own call.
    server_.On(script.path.substr(script.path.rfind('/') + 1), script.answer);
    server_.ForgetRequests();
    EXPECT_EQ(Outcome(script), script.result);
    // Stops the test here if no request came, since front() needs one.
    ASSERT_THAT(server_.Requests(), SizeIs(1));
    const StandInRequest request = server_.Requests().front();
    EXPECT_EQ(request.path, script.path);
    EXPECT_EQ(request.Query(), script.query);
    EXPECT_EQ(request.body, script.body);
  }
}

TEST_F(ScriptsTest, OfflineNoneSendsAnything) {
  LogIn();
  // The mode is static and would outlast this test; the fixture's destructor switches it off
  // again.
  VelmoBase::SetOfflineMode(true);
  for (const Script& script : AllScripts()) {
    EXPECT_EQ(Outcome(script), script.offlineResult) << script.path << "?" << script.query;
  }
  EXPECT_THAT(server_.Requests(), IsEmpty());
}

TEST_F(ScriptsTest, AnEmptyBaseNeverSendsARequestToAnotherServer) {
  // The address given to Init still works, so a call that fell back to it would be seen among the
  // requests.
  Config::SERVICE_ADDRESS = ServiceAddresses::COIN_LOG_SERVER = ServiceAddresses::SAVE_PUB = u"";
  LogIn().SetBackupMethod([] { return Bytes{1}; }, 0);
  for (const Script& script : LangPackScripts()) EXPECT_EQ(Outcome(script), "fails");
  EXPECT_THROW(service_->BackupUpload(), IOException);
  service_->SendCoinLog(std::vector<VelmoBase::CoinChange>{{5000, 7}}, true);
  // The log was to be sent in the background; with no connection pending, the empty list below
  // cannot just be a matter of looking too early.
  EXPECT_EQ(service_->GetAsyncConnectNum(), 0);
  EXPECT_THAT(server_.Requests(), IsEmpty());
}

}  // namespace
}  // namespace velmo::loom
