#include "framework/io/files/storage.h"
#include "framework/resources/image/image.h"
#include "framework/util/exceptions.h"
#include "game/online/news/news_banner.h"
#include "game/screens/development/openers.h"
#include "game/ui/surface/game_view.h"
#include "host/files/picture.h"
#include "tests/game/online/served_game.h"
#include "tests/game/support/played_island.h"
#include "tests/support/failures.h"

namespace game {
namespace {

// Entries are parted by | and their four fields by #: the picture, two texts and the link. The
// last entry has a picture alone, and its empty link makes it the panel.
constexpr std::string_view kList =
    "banner.png#A new island has been sighted.#Land ho!#https://example.org/a|"
    "banner.png#Another#More#https://example.org/b|panel.png###";

Bytes BytesOf(std::string_view text) {
  return {text.begin(), text.end()};
}

/// So many pixels wide, and one high.
Bytes PictureOfWidth(int width) {
  return host::EncodePng(width, 1, std::vector<host::Rgba>(static_cast<size_t>(width)));
}

TEST(NewsListTest, RefusesMoreEntriesThanAnybodyWouldRead) {
  std::string list = "a.png###";
  // Adds 19 entries to the first one, which makes the 20 that are still accepted; one more is
  // refused.
  for (int entry = 1; entry < 20; ++entry) list += "|a.png###";
  EXPECT_EQ(ParseNewsList(BytesOf(list)).size(), 20u);
  EXPECT_THROW(ParseNewsList(BytesOf(list + "|a.png###")), InvalidDataException);
}

TEST(NewsListTest, RefusesEntriesThatAreCutShortOrNameAPath) {
  EXPECT_EQ(ParseNewsList(BytesOf(kList)).at(0).bnrIntro, u"Land ho!");
  // In turn: a field too few, an empty entry after the last separator, two names with a folder in
  // them, the parent folder itself, and no name at all.
  for (const char* list :
       {"a.png#b#c", "a.png###|", "../rs/0000###", "a/b.png###", "..###", "###"}) {
    EXPECT_THROW(ParseNewsList(BytesOf(list)), InvalidDataException) << list;
  }
}

class NewsTest : public ServedGameTest {
 protected:
  NewsTest() {
    settings_->newsServer = server_.Address();
    server_.On("getCommonNews.php", StandInAnswer::Ok(kList));
    // Answers with the test file that the request names, so the pictures in the list have to exist
    // among the test files.
    server_.On("getImgData.php", [](const StandInRequest& request) {
      return StandInAnswer::Raw(ReadTestFile(request.Get("img")));
    });
  }

  static bool HasNews() { return Services::Get().MakeNewsBand(NewsBand::kInShop) != nullptr; }
};

TEST_F(NewsTest, AreFetchedAtTheStartAndKeptForWhenTheServerIsAway) {
  LaunchToTitle();
  EXPECT_TRUE(HasNews());
  EXPECT_EQ(server_.Requests("getCommonNews.php").at(0).Get("gid"), "1");

  server_.On("getCommonNews.php", StandInAnswer::Status(500));
  // Forgotten so that the check below sees the second launch alone: with the list refused, the
  // news comes from the stored copies and no picture is fetched.
  server_.ForgetRequests();
  LaunchToTitle();
  EXPECT_TRUE(HasNews());
  EXPECT_TRUE(server_.Requests("getImgData.php").empty());
}

TEST_F(NewsTest, TheStartGoesOnWithoutThemAndNamesThePictureThatIsMissingOrBroken) {
  const std::pair<StandInAnswer, const char*> cases[] = {
      {StandInAnswer::Status(404), "banner.png: IOException: The server answers 404"},
      {StandInAnswer::Raw("no picture"), "banner.png: InvalidDataException: The picture can't be"},
  };
  for (const auto& [answer, report] : cases) {
    server_.On("getImgData.php", answer);
    LaunchToTitle();
    EXPECT_FALSE(HasNews());
    // Each report names the picture and the kind of failure, as a missing file and an unreadable
    // one look the same on the screen.
    ExpectFailure(report);
  }
  settings_->gameServer.clear();
  LaunchToTitle();  // nothing broken was kept
}

TEST_F(NewsTest, APictureOfMoreThan2048PixelsCountsAsMissing) {
  const auto serve = [this](const Bytes& picture) {
    server_.On("getImgData.php", StandInAnswer::Raw({picture.begin(), picture.end()}));
    LaunchToTitle();
  };
  serve(PictureOfWidth(2049));
  EXPECT_FALSE(HasNews());
  ExpectFailure("banner.png: InvalidDataException: It is wider or taller than 2048 pixels");
  serve(PictureOfWidth(2048));
  EXPECT_TRUE(HasNews());

  // Its copy, too.
  Storage::Write(Storage::MEDIA_DATAFOLDER, true, u"news/banner.png", PictureOfWidth(2049));
  // The stored copy has just become too wide. The first picture request after this has to be the
  // one that replaces it.
  server_.ForgetRequests();
  LaunchToTitle();
  EXPECT_TRUE(HasNews());
  EXPECT_EQ(server_.Requests("getImgData.php").at(0).Get("img"), "banner.png");
}

/// Hands the shop a band that the test can watch.
struct NewsServices : Services {
  // Takes the place of the game's services while it lives, so the shop gets its band from here.
  NewsServices() { Install(this); }
  ~NewsServices() override { Install(nullptr); }

  std::unique_ptr<NewsBand> MakeNewsBand(NewsBand::Place place) override {
    std::vector<NewsEntry> news = ParseNewsList(BytesOf(kList));
    for (NewsEntry& entry : news) {
      // An entry without a link gets the panel's picture, the others the banner's.
      const Bytes file = BytesOf(ReadTestFile(entry.url.empty() ? "panel.png" : "banner.png"));
      entry.image = Image::Load(file, Image::Format::Default, Image::Filter::Default);
    }
    auto made = std::make_unique<NewsBanner>(std::move(news), place);
    // The shop owns the band; this pointer just watches it and is good for as long as the shop
    // keeps it.
    banner = made.get();
    return made;
  }

  NewsBanner* banner = nullptr;
};

TEST(NewsBannerTest, TurnsByItselfAndByTouchInATallViewOnly) {
  SubScreenGame game({.size = PlayedGame::kTall});
  NewsServices services;
  game.Open(CreateItemShop());
  // Set while the shop opens, so it can't be read any earlier.
  const NewsBanner& banner = *services.banner;
  game.Look("news_banner");
  // The intro of the first banner is showing after 120 steps, and 110 more bring the second one,
  // with no touch in between.
  game.Step(120);
  EXPECT_EQ(banner.GetState(), NewsBanner::State::ShowingIntro);
  game.Look("news_intro");
  game.Step(110);
  EXPECT_EQ(banner.GetShown(), 1);

  ASSERT_TRUE(game.ClickArea(GameView::ID_KEYPRESS, GameView::KEYID_USER4));
  game.Step(25);
  EXPECT_EQ(banner.GetShown(), 0);  // the panel is no banner
  const int lastOpened = Canvas::LastOpenBrowserFrame();
  ASSERT_TRUE(game.ClickArea(GameView::ID_KEYCLICK, GameView::KEYID_USER6));
  game.Step(2);
  EXPECT_NE(Canvas::LastOpenBrowserFrame(), lastOpened);

  game.Resize(PlayedGame::kWide);
  // The view needs some steps to lay itself out anew; after that the banner's touch area is gone.
  game.Step(10);
  EXPECT_FALSE(game.ClickArea(GameView::ID_KEYCLICK, GameView::KEYID_USER6));
}

}  // namespace
}  // namespace game
