/*
 * Checks the colour arithmetic of render and blend modes with exact values. A table pairs each
 * mode with the colour it must give for one fixed colour over another, and one test runs it with
 * shapes and with images, on the screen and into an image, so that all four ways agree. The
 * remaining tests cover grey, restoring modes and refusing an unknown one.
 */
#include <array>

#include "framework/resources/image/image.h"
#include "javalib/exceptions.h"
#include "tests/framework/graphics/picture_test.h"

namespace velmo::loom {
namespace {

using host::Rgba;

// Drawn is darker than the ground in red and lighter in green and blue. So adding overflows to 255
// in red and blue, and subtracting stops at 0 in green and blue.
constexpr Rgba kBelow{200, 100, 50, 255}, kDrawn{100, 150, 250, 255};

std::shared_ptr<Image> OneColor(int width, int height, Rgba color) {
  auto image = Image::CreateImage(width, height, Image::Format::RGB24, Image::Filter::Default);
  const std::vector<Rgba> pixels(static_cast<size_t>(width * height), color);
  image->SetPixels(0, 0, width, height, pixels);
  return image;
}

struct Mode {
  const char* name;
  void (*apply)(Graphics& g);
  Rgba expected;  // of `kDrawn` over `kBelow`
};

// The ratios are out of 255, first for what is drawn, then for the ground. "Darken and add" gives
// red 100 * 100 / 255 + 200 * 200 / 255 = 39 + 157 = 196. In "subtract half" the ground counts in
// full although its ratio is 127: 200 - 50 = 150.
const std::array kModes{
    Mode{"replace", [](Graphics& g) { g.SetRenderMode(); }, kDrawn},
    Mode{"replace by half",
         [](Graphics& g) { g.SetRenderMode(Graphics::OP_REPL, 128); },
         {50, 75, 125, 255}},
    Mode{"cross-fade",
         [](Graphics& g) { g.SetRenderMode(Graphics::OP_ADD, 128, 128); },
         {150, 125, 150, 255}},
    Mode{"add nothing", [](Graphics& g) { g.SetRenderMode(Graphics::OP_ADD, 0); }, kBelow},
    Mode{"add",
         [](Graphics& g) { g.SetRenderMode(Graphics::OP_ADD, 255, 255); },
         {255, 250, 255, 255}},
    Mode{"darken and add",
         [](Graphics& g) { g.SetRenderMode(Graphics::OP_ADD, 100, 200); },
         {196, 137, 137, 255}},
    Mode{"subtract",
         [](Graphics& g) { g.SetRenderMode(Graphics::OP_SUB, 255, 255); },
         {100, 0, 0, 255}},
    Mode{"subtract half",
         [](Graphics& g) { g.SetRenderMode(Graphics::OP_SUB, 128, 127); },
         {150, 25, 0, 255}},
    Mode{"darken and subtract",
         [](Graphics& g) { g.SetRenderMode(Graphics::OP_SUB, 100, 200); },
         {118, 19, 0, 255}},
    Mode{"half way to red",
         [](Graphics& g) { g.SetBlendMode(Graphics::BLEND_COLOR, static_cast<int>(0x80FF0000)); },
         {178, 75, 125, 255}},
    Mode{"in half the light",
         [](Graphics& g) { g.SetBlendMode(Graphics::BLEND_LIGHT, 128, 128, 128, 255); },
         {50, 75, 125, 255}},
    Mode{"half way to red, over a darkened ground",
         [](Graphics& g) {
           g.SetRenderMode(Graphics::OP_ADD, 100, 200);
           // The blend changes the drawn colour before the ratios apply: red goes from 100 to 178,
           // and 178 * 100 / 255 + 200 * 200 / 255 is about 227.
           g.SetBlendMode(Graphics::BLEND_COLOR, static_cast<int>(0x80FF0000));
         },
         {227, 107, 88, 255}},
};

using GraphicsModesTest = PictureTest;

TEST_F(GraphicsModesTest, EveryModeGivesItsExactColour) {
  const std::shared_ptr<Image> below = OneColor(4, 4, kBelow), drawn = OneColor(4, 4, kDrawn);
  const auto draw = [&](Graphics& g, const Mode& mode, bool withImage) {
    // The mode of the round before would otherwise still act on the ground, which has to be laid
    // down unchanged.
    g.ResetRender();
    g.DrawImage(below, 0, 0);
    mode.apply(g);
    if (withImage) {
      g.DrawImage(drawn, 0, 0);
    } else {
      g.FillRect(0, 0, 4, 4, Graphics::GetColorOfRGB(kDrawn.r, kDrawn.g, kDrawn.b));
    }
  };
  for (const Mode& mode : kModes) {
    for (const bool withImage : {false, true}) {
      SCOPED_TRACE(std::string(mode.name) + (withImage ? ", image" : ", shape"));
      draw(*screen_, mode, withImage);
      EXPECT_EQ(ReadScreen().At(2, 2), mode.expected) << "on the screen";
      const std::shared_ptr<Image> target = OneColor(4, 4, {});
      Graphics g(target);
      draw(g, mode, withImage);
      EXPECT_EQ(Read(*target).At(2, 2), mode.expected) << "in an image";
    }
  }
}

TEST_F(GraphicsModesTest, GreyTakesTheMeanOfTheColours) {
  const std::shared_ptr<Image> image = OneColor(4, 4, {30, 60, 120, 255});
  screen_->SetBlendMode(Graphics::BLEND_GRAYSCALE, 0);
  screen_->DrawImage(image, 0, 0);
  // A plain mean, (30 + 60 + 120) / 3 = 70; weights by brightness would give about 58.
  EXPECT_EQ(ReadScreen().At(2, 2), (Rgba{70, 70, 70, 255}));
  screen_->SetBlendMode(Graphics::BLEND_NONE, 0);
  screen_->DrawImage(image, 0, 0);
  EXPECT_EQ(ReadScreen().At(2, 2), (Rgba{30, 60, 120, 255}));
}

TEST_F(GraphicsModesTest, ModesComeBackWhenPopped) {
  screen_->SetRenderMode(Graphics::OP_ADD, 128, 128);
  screen_->BeginState();
  screen_->PushRenderMode(Graphics::OP_SUB, 1, 2);
  screen_->PushRenderMode(Graphics::OP_REPL, 3, 4);
  screen_->PushBlendMode(Graphics::BLEND_LIGHT, 5);
  // Ending the state undoes all three pushes at once, though none was popped.
  screen_->EndState();
  EXPECT_EQ(screen_->GetRenderModeOperator(), Graphics::OP_ADD);
  // Set as 128 above, the ratio of the ground reads back as 127.
  EXPECT_EQ(screen_->GetRenderModeDstRatio(), 127);
  EXPECT_EQ(screen_->GetBlendMode(), Graphics::BLEND_NONE);
  screen_->PopRenderMode();  // nothing is left, so nothing happens
  EXPECT_EQ(screen_->GetRenderModeOperator(), Graphics::OP_ADD);
}

TEST_F(GraphicsModesTest, AnUnknownBlendModeIsRefused) {
  // The refusal comes before anything changes, so the mode stays as it was.
  EXPECT_THROW(screen_->SetBlendMode(4, 0), ArgumentException);
  EXPECT_EQ(screen_->GetBlendMode(), Graphics::BLEND_NONE);
}

}  // namespace
}  // namespace velmo::loom
