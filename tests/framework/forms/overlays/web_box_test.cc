/*
 * Drives WebBox against the fixture's recording device, both as a browser tab and as an embedded
 * page. The device and the page write into the same list of calls, so the expectations cover the
 * order across the two. A page's progress is played by hand: the test fires the events that `Init`
 * stored in a static member, then looks at what the box did to the page and which of its own
 * callbacks ran.
 */
#include "framework/forms/overlays/web_box.h"

#include "framework/input/canvas/canvas.h"
#include "host/program/program.h"
#include "tests/framework/platform/platform_fixture.h"

namespace velmo::loom {
namespace {

using testing::ElementsAre;

/// A page that remembers what it was told, and reports what the test says.
class Page : public host::EmbeddedPage {
 public:
  explicit Page(std::vector<std::string>& calls) : calls_(calls) {}
  // Static, because the page itself is handed over to the device and the test keeps no pointer to
  // it. The values outlast a test.
  static inline Events events;
  static inline bool canGoBack = false;

  void Init(Events e) override { events = std::move(e); }
  void LoadURL(const std::u16string& url) override {
    calls_.push_back("load " + host::ToUtf8(url));
  }
  void SetMargins(int l, int t, int r, int b) override {
    calls_.push_back("margins " + std::to_string(l) + " " + std::to_string(t) + " " +
                     std::to_string(r) + " " + std::to_string(b));
  }
  void SetVisibility(bool visible) override { calls_.push_back(visible ? "show" : "hide"); }
  bool GetVisibility() override { return true; }
  bool CanGoBack() override { return canGoBack; }
  void GoBack() override { calls_.push_back("back"); }

 private:
  std::vector<std::string>& calls_;
};

using WebBoxTest = PlatformTest;

TEST_F(WebBoxTest, ATabOpensSecurely) {
  Canvas::GetInstance();  // asks the device on its own account when it is made
  device_.calls.clear();
  WebBox box(nullptr);
  // Both schemes are rewritten, the one inside the query as well.
  box.LoadUrl(u"http://a/?next=http://b");
  EXPECT_THAT(device_.calls,
              ElementsAre("CreateTab()", R"(LaunchUrl("https://a/?next=https://b"))"));
  EXPECT_EQ(box.LoadingState(), WebBox::LoadingStates::Success);
  EXPECT_TRUE(box.Fullscreen());
}

TEST_F(WebBoxTest, AnEmbeddedPageShowsOnceItHasLoaded) {
  host::Screen::SetResolution(100, 200);
  device_.page = std::make_unique<Page>(device_.calls);
  WebBox box(nullptr, WebBoxFlags::Gree);
  std::vector<std::string> reports;
  box.OnLoadSuccess = [&](const auto& url) { reports.push_back("loaded " + host::ToUtf8(url)); };
  box.OnLoadFailure = [&](const auto& url) { reports.push_back("failed " + host::ToUtf8(url)); };
  box.OnMessage = [&](const auto& text) { reports.push_back("said " + host::ToUtf8(text)); };
  box.InvisibleLoading = true;
  // On a screen of 100 x 200 the rectangle turns into distances from the edges: right is 100 - 10
  // - 50 = 40 and bottom is 200 - 20 - 60 = 120.
  box.SetViewRect(nullptr, 10, 20, 50, 60);
  device_.calls.clear();
  box.LoadUrl(u"https://a");
  EXPECT_EQ(WebBox::WebList().size(), 1u);
  Page::events.loaded(u"https://a");
  // After a success an error no longer counts, so "late" is missing from the reports.
  Page::events.error(u"late");
  Page::events.message(u"hello@there");
  EXPECT_THAT(device_.calls, ElementsAre("load https://a", "margins 10 20 40 120", "hide", "show"));
  EXPECT_THAT(reports, ElementsAre("loaded https://a", "said hello@there"));

  Page::canGoBack = true;
  // While the page has a history, going back stays inside it; without one, the same call disposes
  // of the box and takes it off the list.
  box.Back();
  EXPECT_FALSE(box.IsDispose());
  Page::canGoBack = false;
  box.Back();
  EXPECT_TRUE(box.IsDispose());
  EXPECT_TRUE(WebBox::WebList().empty());
}

TEST_F(WebBoxTest, APageHearsOfItsEndAlsoWhenItReplacedAnother) {
  static bool closed = false;
  struct Pages : host::Component {
    void CreationStep() override {
      page = std::make_unique<WebBox>(nullptr);
      // The new box exists before the assignment destroys the old one, so the end of the old one
      // must not cost the new one the message sent below.
      page = std::make_unique<WebBox>([] { closed = true; });  // the old one goes last
      host::Program::SendMessage("OnWebViewClose", u"");
    }
    std::unique_ptr<WebBox> page;
  };
  host::Program::Run({.headless = true, .frames = 2}, [] { return std::make_unique<Pages>(); });
  EXPECT_TRUE(closed);
}

TEST_F(WebBoxTest, ADeviceWithoutEmbeddedPagesFailsToLoad) {
  WebBox box(nullptr, WebBoxFlags::Gree);
  std::u16string failed;
  box.OnLoadFailure = [&](const auto& url) { failed = url; };
  // This test gives the device no page, so the failure is already reported when LoadUrl returns.
  box.LoadUrl(u"https://a");
  EXPECT_EQ(failed, u"https://a");
  EXPECT_EQ(box.LoadingState(), WebBox::LoadingStates::Failure);
}

}  // namespace
}  // namespace velmo::loom
