#include "framework/online/device/analytics_tracker.h"

#include "framework/io/files/player_prefs.h"
#include "tests/framework/platform/platform_fixture.h"

namespace velmo::loom {
namespace {

using testing::MatchesRegex;

std::string Stored() {
  return host::ToUtf8(PlayerPrefs::GetString(u"_AnalyticsTracker"));
}

using AnalyticsTrackerTest = PlatformTest;

/// One life of the tracker: it is set up once a run.
TEST_F(AnalyticsTrackerTest, ViewsAreKeptUntilTheyAreSent) {
  device_.Say("GetPackageName", std::u16string(u"p.q.r"));
  VelmoPlugin::GetPackageName();
  Config::LOOM_EDITOR = true;  // queues, but never sends
  PlayerPrefs::SetString(u"_AnalyticsTracker",
                         u"1https://a/old\t3\t9999999999999\ndamaged\nlost\t0\t0");
  const std::vector<std::u16string> parts{u"a b", u"c"};

  AnalyticsTracker::Setup();
  AnalyticsTracker::TrackPageView(false, u"id", parts);
  EXPECT_THAT(Stored(), testing::StartsWith("1https://a/old"))
      << "nothing counts without an address";

  AnalyticsTracker::COLLECT_ADDRESS = u"https://collect/collect";
  AnalyticsTracker::DOCUMENT_LOCATION = u"https://site/";
  AnalyticsTracker::Setup();
  AnalyticsTracker::TrackPageView(false, u"id", parts);
  EXPECT_THAT(Stored(),
              MatchesRegex("1https://a/old\t3\t9999999999999\n"
                           "https://collect/collect[?]&v=1&tid=id&cid=[0-9a-f-]{36}&t=pageview"
                           "&dl=https%3A%2F%2Fsite%2F&an=r&dp=%2Fa%20b%2Fc&z=[0-9]+\t0\t[0-9]+"));
}

}  // namespace
}  // namespace velmo::loom
