/*
 * Checks how the advert's id is chosen, how a full-screen advert is loaded and shown, and which
 * height a banner reports. Advert plays back a prepared list of states, and Offer makes the device
 * hand it out at the next start. Load and Show ask for the state repeatedly, so each list spells
 * out one whole course.
 */
#include "framework/forms/overlays/interstitial_ad.h"
#include "framework/platform/adverts/admob_view.h"
#include "tests/framework/platform/platform_fixture.h"

namespace velmo::loom {
namespace {

using State = InterstitialAd::State;

/// Goes through its states, one a question.
class Advert : public host::InterstitialView {
 public:
  explicit Advert(std::vector<State> states) : states_(std::move(states)) {}
  int GetState() override {
    const State state = states_.front();
    // The last state is never removed and answers all further questions, so the list must not
    // start empty.
    if (states_.size() > 1) states_.erase(states_.begin());
    return static_cast<int>(state);
  }
  void Show() override { shown = true; }
  bool shown = false;

 private:
  std::vector<State> states_;
};

class AdvertsTest : public PlatformTest {
 protected:
  std::shared_ptr<Advert> Offer(std::vector<State> states) {
    auto advert = std::make_shared<Advert>(std::move(states));
    device_.Say("StartInterstitialAd", std::shared_ptr<host::InterstitialView>(advert));
    return advert;
  }
};

TEST_F(AdvertsTest, TheIdIsThatOfThePlayersLanguage) {
  // Language 0 takes the word after @ja and 1 the one after @en. A missing tag or one without a
  // word gives an empty id, and text without tags is used whole. @enX doesn't pass for @en, and
  // extra spaces are skipped.
  const std::tuple<int, const char16_t*, const char16_t*> settings[] = {
      {0, u"@ja A1 @en B2", u"A1"}, {1, u"@ja A1 @en B2", u"B2"}, {1, u"@ja A1", u""},
      {0, u"plain", u"plain"},      {0, u"@ja @en B2", u""},      {1, u"@enX @en  B2", u"B2"}};
  for (const auto& [language, setting, id] : settings) {
    Config::LANGUAGE = language;
    EXPECT_EQ(AdMobPlugin::ChooseUnitId(setting), id) << host::ToUtf8(setting);
  }
  Config::LANGUAGE = -1;
}

TEST_F(AdvertsTest, OnlyALoadedAdvertIsReady) {
  InterstitialAd ad;
  // An id has to be set before loading.
  EXPECT_THROW(ad.Load(), ArgumentException);
  ad.SetAdUnitId(u"id");
  EXPECT_FALSE(ad.Load()) << "the device has none";
  // Load keeps asking while the state is Load, so it returns true only at the third answer.
  Offer({State::Load, State::Load, State::Loaded});
  EXPECT_TRUE(ad.Load());
  Offer({State::Load, State::Error});
  EXPECT_FALSE(ad.Load());
  // The failed advert's state can still be read after Load has returned.
  EXPECT_EQ(ad.GetState(), static_cast<int>(State::Error));
}

TEST_F(AdvertsTest, AShownAdvertIsWaitedForAndLetGo) {
  InterstitialAd ad;
  InterstitialAd::SetEnabledCountDown(false);
  ad.SetAdUnitId(u"id");
  // Load ends at the first Loaded. Show then waits through the Show states until Close and lets
  // the advert go, which leaves the state at None.
  const auto advert = Offer({State::Loaded, State::Loaded, State::Show, State::Show, State::Close});
  ad.Load();
  ad.Show();
  EXPECT_TRUE(advert->shown);
  EXPECT_EQ(ad.GetState(), static_cast<int>(State::None));
}

TEST_F(AdvertsTest, ABannerKeepsItsHeightUnlessItIsSmart) {
  struct Banner : host::BannerView {
    void Start() override {}
    bool IsStart() override { return true; }
    bool IsLoad() override { return true; }
    int GetAdHeight() override { return 33; }
  };
  EXPECT_EQ(AdMobView::GetAdHeight(), 0) << "there is no banner";
  AdMobView view(std::make_shared<Banner>());
  // The banner itself says 33, but that height counts only for SMART_BANNER.
  EXPECT_EQ(AdMobView::GetAdHeight(), 80);
  Config::AD_SIZE = AdSize::SMART_BANNER;
  EXPECT_EQ(AdMobView::GetAdHeight(), 33);
  // The height is asked through a static method, so the view is taken down before the next test.
  view.Dispose();
  Config::AD_SIZE = 0;
}

}  // namespace
}  // namespace velmo::loom
