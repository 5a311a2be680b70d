/*
 * Tests how pictures of the screen are described, brought to a wanted size and written by a
 * running game. Target::Parse reads an entry of the form width:height,suffix, and Fit scales a
 * picture and then cuts or fills it. The last test runs a whole program with Photographer as its
 * application, which asks for two pictures and quits when their file names arrive. It then loads
 * the second file to see its real size.
 */
#include "framework/forms/manager/screen_capture.h"

#include "framework/resources/image/image.h"
#include "host/files/files.h"
#include "host/program/program.h"
#include "javalib/exceptions.h"
#include "tests/framework/forms/screen_fixture.h"

namespace velmo::loom {
namespace {

using ScreenCaptureTest = ScreenTest;

TEST_F(ScreenCaptureTest, ReadsSizesAndNamesOfPictures) {
  struct Case {
    std::u16string_view entry;
    int width, height;
    std::u16string suffix;
  };
  // Spaces around the parts are dropped. An entry without a size gives 0 by 0, which stands for
  // the screen as it is, and without a comma the suffix is empty.
  for (const Case& c : {Case{u" 1280:720 , _wide ", 1280, 720, u"_wide"},
                        Case{u",_own", 0, 0, u"_own"}, Case{u"10:20", 10, 20, u""}}) {
    const auto target = ScreenCapture::Target::Parse(c.entry);
    EXPECT_EQ(std::tie(target.width, target.height, target.suffix),
              std::tie(c.width, c.height, c.suffix));
  }
  // Refused are a missing height, a zero, a negative or far too large width, and letters in place
  // of a number.
  for (const std::u16string_view wrong : {u"1280", u"0:720", u"-1:5", u"99999999:1", u"a:b"}) {
    EXPECT_THROW(ScreenCapture::Target::Parse(wrong), Exception);
  }
}

TEST_F(ScreenCaptureTest, APictureIsCutOrFilledUpWithBlackToTheWantedShape) {
  const auto white = [] {
    const auto image = Image::CreateImage(100, 200, Image::Format::ARGB32, Image::Filter::Point);
    image->Clear(Graphics::WHITE);
    return image;
  };
  // The width decides the scale: 100 by 200 becomes 50 by 100. To reach a height of 200, the rows
  // from 100 on are black, so row 90 is white and row 110 is not.
  const auto longer = ScreenCapture::Fit(white(), {50, 200, u""});
  EXPECT_EQ(longer->GetWidth(), 50);
  EXPECT_EQ(longer->GetHeight(), 200);
  EXPECT_EQ(longer->GetARGBPixel(25, 90), Graphics::WHITE);
  EXPECT_EQ(longer->GetARGBPixel(25, 110), Graphics::BLACK);
  // Scaled to 50 by 100 as before, then cut to 50 rows, so even the last one is white.
  const auto shorter = ScreenCapture::Fit(white(), {50, 50, u""});
  EXPECT_EQ(shorter->GetHeight(), 50);
  EXPECT_EQ(shorter->GetARGBPixel(25, 49), Graphics::WHITE);
}

/// Has pictures of itself taken, as a developer would.
class Photographer : public GameApplication {
 public:
  // Static, because the program makes the application itself and the test reads the names after
  // the run.
  static inline std::vector<std::u16string> pictures;

 private:
  void OnUpdate() override {
    // The count passes 5 once, so the pictures are asked for a single time, after the first frames
    // have been shown.
    if (TotalFrames() == 5) {
      SurfaceBase& view = *Canvas::GetInstance().GetSurfaceManager()->GetSurfaceList().front();
      GetFormManager()->Capture(
          view, {u"100:300,_long", u",_own"},
          [](const std::vector<std::u16string>& files) {
            pictures = files;
            host::Program::RequestQuit();
          },
          false, false);
    }
    // The normal update goes on in any case; without it the game would stand still.
    GameApplication::OnUpdate();
  }
};

TEST_F(ScreenCaptureTest, AnEntryWithoutASizeShowsTheScreenAsItIsAfterOneWithASize) {
  // The game of the fixture has to end before another program is run in the same process.
  EndGame();
  const std::string folder = host::System::DataFolder() + "/pictures";
  // Sends the pictures into the data folder of the test. The variable is removed after the run so
  // that later tests don't see it.
  setenv("XDG_PICTURES_DIR", folder.c_str(), 1);
  host::Program::Run(
      {.headless = true, .stepped = true, .frames = 500, .width = 480, .height = 800},
      [] { return std::make_unique<Photographer>(); });
  unsetenv("XDG_PICTURES_DIR");
  ASSERT_EQ(Photographer::pictures.size(), 2u);
  // The last name belongs to the entry without a size.
  const auto own = host::ReadFile(folder + "/" + host::ToUtf8(Photographer::pictures.back()));
  ASSERT_TRUE(own);
  const auto picture = Image::Load(*own, Image::Format::ARGB32, Image::Filter::Point);
  // The first entry asked for 100 by 300. The second picture must show none of that and have the
  // size of the game's own screen.
  EXPECT_EQ(picture->GetWidth(), 240);
  EXPECT_EQ(picture->GetHeight(), 399);
}

}  // namespace
}  // namespace velmo::loom
