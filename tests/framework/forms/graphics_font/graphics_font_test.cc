/*
 * Tests how texts become pictures, from single pixels up to drawing. The first tests give
 * FontPixels key colors, red for letters, blue for the ground, black and white for outlines, and
 * check what they turn into. Then a look is read from its text form, a whole program run makes a
 * picture file, and a packaged picture is drawn. Global state, such as the folder of the package,
 * is put back by the fixture that changes it.
 */
#include "framework/forms/graphics_font/graphics_font.h"

#include "framework/forms/graphics_font/graphics_font_form.h"
#include "framework/resources/image/image.h"
#include "host/program/program.h"
#include "tests/framework/forms/screen_fixture.h"
#include "tests/framework/graphics/picture_test.h"
#include "tests/framework/package_key.h"

namespace velmo::loom {
namespace {

using host::Color;

constexpr Color kClear{}, kRed{1, 0, 0, 1}, kGreen{0, 1, 0, 1}, kYellow{1, 1, 0, 1};
constexpr Color kBlue{0, 0, 1, 1};

/// A pixel among letters that fill the rows above and below it.
Color Convert(const Color& key, const FontLook& look) {
  FontPixels pixels(1, 3);
  pixels.At(0, 0) = pixels.At(0, 2) = kRed;
  pixels.At(0, 1) = key;
  return pixels.Convert(look).At(0, 1);
}

TEST(FontPixelsTest, KeyColorsBecomeThoseOfTheText) {
  const FontLook plain{.FontColors = {kGreen}};
  const FontLook ring{.FontColors = {kGreen}, .OutlineColors = {kYellow}};
  // The first outline color takes the place of black, the second that of white, which is the ring
  // next to the letter.
  const FontLook rings{.FontColors = {kGreen}, .OutlineColors = {kYellow, host::kWhite}};
  const FontLook blend{.FontColors = {host::kBlack, host::kWhite}};
  struct Case {
    const char* what;
    Color key;
    const FontLook& look;
    Color result;
  };
  // A mixed key gives the same mix of the target colors, and the share of blue is taken from the
  // opacity. Half red and half black gives (green + yellow) / 2 = 0.5, 1, 0. A quarter of blue on
  // a ring leaves an opacity of 1 - 0.25 = 0.75. Clear ground still carries the color of the ring.
  // In the last case row 1 of 3 lies a third of the way from black to white.
  const Case cases[] = {
      {"a letter", kRed, plain, kGreen},
      {"the edge of a letter on the ground", {0.5f, 0, 0.5f, 1}, plain, {0, 1, 0, 0.5f}},
      {"the ground", kBlue, ring, {1, 1, 0, 0}},
      {"a ring", host::kBlack, ring, kYellow},
      {"the edge of a ring on the ground", {0, 0, 0.25f, 1}, ring, {1, 1, 0, 0.75f}},
      {"half letter, half ring", {0.5f, 0, 0, 1}, ring, {0.5f, 1, 0, 1}},
      {"the inner ring", host::kWhite, rings, host::kWhite},
      {"between two rings", {0.5f, 0.5f, 0.5f, 1}, rings, {1, 1, 0.5f, 1}},
      {"half letter, half inner ring", {1, 0.5f, 0.5f, 1}, rings, {0.5f, 1, 0.5f, 1}},
      {"a letter in the middle of a blend", kRed, blend, {1 / 3.0f, 1 / 3.0f, 1 / 3.0f, 1}},
  };
  for (const Case& c : cases) {
    const Color result = Convert(c.key, c.look);
    EXPECT_NEAR(result.r, c.result.r, 0.01f) << c.what;
    EXPECT_NEAR(result.g, c.result.g, 0.01f) << c.what;
    EXPECT_NEAR(result.b, c.result.b, 0.01f) << c.what;
    EXPECT_NEAR(result.a, c.result.a, 0.01f) << c.what;
  }
}

TEST(FontPixelsTest, AShadowFallsTwoRowsBelowAndBehindTheText) {
  FontPixels pixels(1, 5);
  // Letters fill rows 0 and 1, so a shadow two rows lower shows in rows 2 and 3 and leaves row 4
  // clear.
  for (int y = 0; y < 5; ++y) pixels.At(0, y) = y < 2 ? kRed : kBlue;
  const FontPixels result =
      pixels.Convert({.FontColors = {kGreen}, .ShadowColor = {0, 0, 0, 0.5f}});
  EXPECT_EQ(result.At(0, 1), kGreen);
  EXPECT_EQ(result.At(0, 2), host::kBlack);
  EXPECT_EQ(result.At(0, 3), host::kBlack);
  EXPECT_EQ(result.At(0, 4).a, 0);
}

TEST(FontPixelsTest, SmoothingSoftensStairsAndKeepsFlatLines) {
  constexpr int kSide = 24;
  FontPixels stripes(kSide, 1), flat(kSide, 1);
  for (int x = 0; x < kSide; ++x) {
    // The stripes are two pixels wide. Pixel 12 is 0.6 between 0.3 on its left and 0.6 on its
    // right, and the expected 0.5 is the mean of the three.
    stripes.At(x, 0) = x / 2 % 2 == 0 ? Color{0.6f, 0, 0, 1} : Color{0.3f, 0, 0, 1};
    flat.At(x, 0) = x < 12 ? kRed : kBlue;
  }
  const FontPixels before = flat;
  stripes.Smooth();
  flat.Smooth();
  EXPECT_NEAR(stripes.At(12, 0).r, 0.5f, 0.01f);
  // A single edge between two long runs must stay exactly as it was, so no tolerance is given.
  for (int x = 0; x < kSide; ++x) EXPECT_EQ(flat.At(x, 0), before.At(x, 0)) << x;
}

TEST(GraphicsFontDataTest, ReadsColorsAsTexts) {
  UnlockPackage();  // the text is translated
  const GraphicsFont::Data data(u"title.png", u"A", 24, 0, u"255,0,0|0,0,255,51", u"10, -20", u"",
                                u"");
  EXPECT_EQ(data.File, u"title");
  // Channels go up to 255 and a missing fourth one means opaque, so 51 becomes 51 / 255 = 0.2.
  EXPECT_EQ(data.FontColors, (std::vector<Color>{kRed, {0, 0, 1, 0.2f}}));
  EXPECT_EQ(data.FontColorEasing, (std::vector<int>{10, -20}));
  EXPECT_EQ(data.ShadowColor, kClear);
  EXPECT_EQ(data.OutlineColors, std::vector<Color>{kClear}) << "one ring that is clear";
  const GraphicsFont::Data other(u"title.png", u"B", 24, 0, u"255,0,0|0,0,255,51", u"10, -20", u"",
                                 u"");
  // Only the text differs, so the hash has to depend on it.
  EXPECT_NE(data.GetHashCode(), other.GetHashCode());
}

/// Has a text made into a picture, as a developer would.
class FontMaker : public GameApplication {
  void OnUpdate() override {
    // Asks once, early enough that the rest of the 20 frames is left for making the picture.
    if (TotalFrames() == 5) {
      Config::LOOM_EDITOR = true;
      GraphicsFont::Create(std::make_shared<GraphicsFont::Data>(
                               u"title", u"島のくらし", 32, 1, u"255,240,120|248,120,40", u"0",
                               u"0,0,0,128", u"90,40,20|255,255,255"),
                           false);
    }
    GameApplication::OnUpdate();
  }
};

class GraphicsFontTest : public ScreenTest {};

TEST_F(GraphicsFontTest, MakesAPictureOfAText) {
  // Ends the fixture's game before the program below runs an application of its own.
  EndGame();
  host::Program::Run({.headless = true, .frames = 20, .width = 480, .height = 800},
                     [] { return std::make_unique<FontMaker>(); });
  // An empty list shows that the picture was finished within the run.
  EXPECT_TRUE(GraphicsFont::Tasks().empty());
  const std::string file =
      host::System::DataFolder() + "/" + host::ToUtf8(GraphicsFont::GetFolder()) + "/title";
  const auto picture = host::ReadFile(file + ".png");
  ASSERT_TRUE(picture);
  Keep("text_picture", *picture);
  EXPECT_TRUE(host::FileExists(file + "_hash.txt"));
  const auto image = Image::Load(*picture, Image::Format::ARGB32, Image::Filter::Point);
  // The picture is made at twice the font size: five letters of 32 give 5 * 32 * 2 = 320 by 64.
  // The tolerance leaves room for the shapes of the letters and the space around them.
  EXPECT_NEAR(image->GetWidth(), 5 * 32 * 2, 30);
  EXPECT_NEAR(image->GetHeight(), 32 * 2, 20);
}

class PackagedTextTest : public PictureTest {
 protected:
  PackagedTextTest() {
    const std::string folder = folder_ + "/Data/" + host::ToUtf8(GraphicsFont::GetFolder());
    host::CreateFolder(folder);
    // Four by four pixels of solid red, which makes the drawn size easy to count.
    host::WriteFile(folder + "/text.png",
                    host::EncodePng(4, 4, std::vector<host::Rgba>(16, {255, 0, 0, 255})));
    host::Packaged::SetFolder(folder_);
  }
  ~PackagedTextTest() override {
    host::Packaged::SetFolder(before_);
    std::filesystem::remove_all(folder_);
  }

  // Read when the members are made, before the constructor's body sets the new folder, so it holds
  // the one to go back to.
  const std::string before_ = host::Packaged::Folder();
  const std::string folder_ = testing::TempDir() + "packaged_text_test";
};

TEST_F(PackagedTextTest, IsDrawnAtHalfItsSizeOrWithinAWidth) {
  // A width of -1 sets no limit, and the 4 by 4 picture covers 2 by 2 pixels. The next call asks
  // for a width of 1 and gets a single pixel. A picture that does not exist answers false and
  // leaves the screen as it was.
  EXPECT_TRUE(GraphicsFont::Draw(*screen_, u"text", 1, 1, -1, 17));
  EXPECT_TRUE(GraphicsFont::Draw(*screen_, u"text", 5, 1, 1, 17));
  EXPECT_FALSE(GraphicsFont::Draw(*screen_, u"none", 8, 1, -1, 17));
  ExpectPicture(
      "............\n"
      ".rr..r......\n"
      ".rr.........\n"
      "............\n"
      "............\n"
      "............\n"
      "............\n"
      "............\n");
}

}  // namespace
}  // namespace velmo::loom
