/*
 * Covers the list of apps and the banner lineups that are built on it. Both come packaged with the
 * game, may be replaced by a newer copy from the server, and are kept in storage for the next run.
 * The tests therefore package data, script the server's answers and start a service or manager
 * again to see which copy counts. Lineup tests also depend on the app list packaged by their
 * fixture, since a game's entry there affects its weight.
 */
#include "framework/io/codecs/compressor.h"
#include "framework/io/files/storage.h"
#include "framework/online/promotion/lineup_manager.h"
#include "host/files/picture.h"
#include "host/gpu/context.h"
#include "javalib/jrandom.h"
#include "tests/framework/io/archive.h"
#include "tests/framework/online/online_fixture.h"
#include "tests/support/failures.h"

namespace velmo::loom {
namespace {

using namespace testing;

Bytes AppListOf(int date, std::string_view table) {
  return ToBytes(Int(date) + Block(table));
}

using AppListTest = OnlineTest;

TEST_F(AppListTest, TheFirstLineSaysWhichColumnsThereAre) {
  // The header "12,0,1" gives the column numbers of the row's fields in their order: 77 is in
  // column 0 and becomes the Pid, "JA " is in column 1 and becomes "ja" after trimming and
  // lowering.
  const AppTable table = AppTable::Parse(AppListOf(3, "12,0,1\n-5,77,JA \n"));
  ASSERT_THAT(table.apps, SizeIs(1));
  EXPECT_EQ(table.apps[0].Pid, 77);
  EXPECT_EQ(table.apps[0].Language, u"ja");
  EXPECT_EQ(table.apps[0].AndDate, 0);
  EXPECT_FALSE(table.apps[0].IsReleaseIOS());
  // In turn: a column number of 50, a row with fewer fields than the header, and a Pid that is no
  // number.
  for (const char* wrong : {"50\n1", "0,2\n1", "0\nx"}) {
    EXPECT_THROW(AppTable::Parse(AppListOf(3, wrong)), Exception) << wrong;
  }
}

TEST_F(AppListTest, TheNewestReadableListCountsAndIsFilteredForThePlayer) {
  const auto ids = [&](bool languageOnly, bool releaseOnly) {
    std::vector<int> found;
    for (const GameAppli& app : service_->GetAppList(languageOnly, releaseOnly))
      found.push_back(app.Pid);
    return found;
  };
  Package("applist.txt", AppListOf(3, "0\n9"));
  server_.On("appli.php", Answer::Ok(ToChars(AppListOf(4, "0,1,12\n1,en,1\n2,ja,1\n3,,-1"))));
  Boot().Start();
  EXPECT_EQ(server_.Requests("appli.php").at(0).Get("date"), "3");

  // The answer dated 5 cannot be read, so the list dated 4 from the run before stays in force.
  server_.On("appli.php", Answer::Ok(ToChars(AppListOf(5, "0\nx"))));
  Boot().Start();
  EXPECT_THAT(ids(false, false), ElementsAre(1, 2, 3));
  // The player's language is English: app 1 matches, app 3 names no language and passes too. The
  // release filter below drops app 3 for its -1 in column 12.
  EXPECT_THAT(ids(true, false), ElementsAre(1, 3));
  EXPECT_THAT(ids(false, true), ElementsAre(1, 2));

  // One byte is no readable list, so the stored copy is given up and the packaged list with app 9
  // is used again.
  Storage::Write(Storage::MEDIA_DATAFOLDER, true, AppList::APPLIST_FILE, Bytes{1});
  Boot();
  ExpectFailure("damaged list");
  EXPECT_THAT(ids(false, false), ElementsAre(9));
}

class LineupTest : public OnlineTest {
 protected:
  struct Manager : LineupManager {};

  LineupTest() {
    host::HeadlessContext::Ensure();
    // Game 4 is marked -1 in column 12 and game 5 is this build's own Config::PID; the weight test
    // expects 0 for both.
    Package("applist.txt", AppListOf(1, "0,12\n1,1\n2,1\n3,1\n4,-1\n5,1"));
    LogIn();
  }

  static Bytes ListOf(std::string_view text) { return Compressor::Compress(ToBytes(text)); }
  /// With the banners of games 1 and 2.
  void PackageLineups(std::string_view list) {
    // The text in update.txt is the time that the manager sends when it asks for a newer list, and
    // a banner's file name is built from its game's number.
    Package("lineup.dat", MakeArchive({{u"update.txt", ToBytes("t1")},
                                       {u"list.bin", ListOf(list)},
                                       {u"gm1.png", banner_},
                                       {u"gm2.png", banner_}}));
  }
  static std::vector<int> Ids(const Lineups& lineups) {
    std::vector<int> ids;
    for (const auto& lineup : lineups) ids.push_back(lineup->GetGameId());
    return ids;
  }

  const Bytes banner_ = host::EncodePng(1, 1, std::vector<host::Rgba>{{1, 2, 3, 255}});
  Manager manager_;
};

TEST_F(LineupTest, AWeightIsThisGamesOwnOrTheCommonOne) {
  // The last field of a source holds pairs of game and weight, where game 0 stands for all games.
  // With PID 5, "0,10&6,1&5,3" gives 3: the own entry beats the common one and the entry for 6 is
  // passed over. A negative weight counts as 0, and so does a lineup without its first or second
  // field.
  const std::tuple<int, const char16_t*, int> cases[] = {
      {1, u"t@u@@0@0,10", 10}, {1, u"t@u@@0@5,10&5,-1", 10}, {1, u"t@u@@0@0,10&6,1&5,3", 3},
      {1, u"t@u@@0@0,-4", 0},  {1, u"@u@@0@0,10", 0},        {1, u"t@@@0@0,10", 0},
      {4, u"t@u@@0@0,10", 0},  {5, u"t@u@@0@0,10", 0}};
  for (const auto& [game, source, weight] : cases) {
    EXPECT_EQ(LineupData::Load(game, source, u"<0>").GetRatio(), weight) << PrintToString(source);
  }
}

TEST_F(LineupTest, OnlyAPackagesNameBecomesAStoreLink) {
  // "org.other" is a bare package name and is wrapped in a store link with a percent-encoded
  // referrer; the second address is complete and is passed through unchanged.
  PackageLineups("1\tt@org.other@@0@0,1\n2\tt@https://example.org/@@0@0,1");
  const Lineups& lineups = manager_.GetLineups();
  EXPECT_EQ(lineups.at(0)->GetURL(),
            u"market://details?id=org.other&referrer=utm_source%3Dappli%26utm_medium%3Dhouse_ad"
            u"%26utm_content%3Disle_title%26utm_campaign%3Dbanner");
  EXPECT_EQ(lineups.at(1)->GetURL(), u"https://example.org/");
}

TEST_F(LineupTest, AListThatCannotBeTrustedIsRefused) {
  // In turn: a game number that is too large, a negative one, a path in the field that becomes
  // part of the banner's file name, a missing weight field, and a game without its weight.
  for (const char* list :
       {"32767\tt@u@@0@0,1", "-1\tt@u@@0@0,1", "1\tt@u@/../x@0@0,1", "1\tt@u@@0", "1\tt@u@@0@1"}) {
    EXPECT_THROW(ReadLineupList(ListOf(list), u""), InvalidDataException) << list;
  }
}

TEST_F(LineupTest, ALanguageWithoutLineupsTakesThoseOfTheOneBefore) {
  // After the game's number, each tab opens the column of the next language. The fixture's
  // LANGUAGE is 1, the second column, which game 2 fills and game 1 does not. In the list below
  // nobody fills it, so the first column is taken.
  EXPECT_THAT(Ids(ReadLineupList(ListOf("1\tja@u@@0@0,1\n2\t\ten@u@@0@0,1"), u"<0>")),
              ElementsAre(2));
  EXPECT_THAT(Ids(ReadLineupList(ListOf("1\tja@u@@0@0,1\t\n"), u"<0>")), ElementsAre(1));
}

TEST_F(LineupTest, APriorityHoldsUntilItsGameWasShown) {
  PackageLineups("1\tt@u@@1@0,1\n2\tt@u@@0@0,1000");
  // The second byte is the number of entries behind it: one here, the 200, and three when the
  // state is written again after Start(2). The loaded 200 is kept in front.
  manager_.Load(ToBytes(Byte(0) + Byte(1) + Byte(200)));
  manager_.Start(2);
  EXPECT_THAT(Ids(manager_.GetShowableLineups()), UnorderedElementsAre(1, 2));
  EXPECT_EQ(manager_.Write(), (Bytes{0, 3, 200, 1, 1}));

  // The seed makes the weighted draw repeatable. With its priority used up, game 1 competes at
  // weight 1 against 1000 and loses; a fresh manager has no such state and picks game 1 despite
  // the weights.
  JRandom::FixSeed();
  manager_.Start(1);
  EXPECT_THAT(Ids(manager_.GetShowableLineups()), ElementsAre(2));
  Manager fresh;
  fresh.Start(1);
  EXPECT_THAT(Ids(fresh.GetShowableLineups()), ElementsAre(1));
  JRandom::FixSeed(false);
}

TEST_F(LineupTest, ANewerListAndItsBannersAreFetchedOnce) {
  PackageLineups("1\tt@u@@0@0,1");
  // A request for pictures gets the banner, one that already knows "t2" gets nothing new, and any
  // other gets the list together with its new time "t2".
  server_.On("lineup.php", [&](const StandInRequest& request) {
    if (request.Get("mode") == "img") return Answer::Parts({ToChars(banner_)});
    if (request.Get("time") == "t2") return Answer::Ok();
    return Answer::Parts({ToChars(ListOf("3\tt@u@_b@0@0,1")), "t2"});
  });
  // The second run has a new manager, so its list, time and banner come from storage: it asks with
  // "t2" and fetches no picture again.
  for (int run = 0; run < 2; ++run) {
    Manager manager;
    manager.Start(1);
    ASSERT_THAT(Ids(manager.GetShowableLineups()), ElementsAre(3));
    EXPECT_TRUE(manager.GetShowableLineups()[0]->GetImage());
  }
  EXPECT_THAT(server_.Requests(),
              ElementsAre(Property(&StandInRequest::Query, "mode=list&time=t1" + kCommon),
                          Property(&StandInRequest::Query, "mode=img&files=gm3_b.png" + kCommon),
                          Property(&StandInRequest::Query, "mode=list&time=t2" + kCommon)));
}

TEST_F(LineupTest, TooFewBannersShowNothingAndABadOneIsNotKept) {
  PackageLineups("1\tt@u@@0@0,1\n3\tt@u@@0@0,1");
  server_.On("lineup.php", Answer::Parts({"no list, and no picture"}));
  // Two lineups are wanted, but the package has no banner for game 3 and the server's answer is no
  // picture, so one usable banner is not enough. Game 1 then has no image either, although its
  // banner is packaged.
  manager_.Start(2);
  EXPECT_FALSE(manager_.CheckShowableLineup());
  EXPECT_FALSE(manager_.GetLineups().at(0)->GetImage());
  EXPECT_FALSE(Storage::Exists(Storage::MEDIA_DATAFOLDER, u"lineup/gm3.png"));
}

}  // namespace
}  // namespace velmo::loom
