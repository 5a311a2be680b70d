#include "host/gpu/renderer.h"

#include <gtest/gtest.h>

#include <array>

#include "host/gpu/context.h"
#include "host/gpu/margins.h"

namespace host {
namespace {

class RendererTest : public testing::Test {
 protected:
  static void SetUpTestSuite() { HeadlessContext::Ensure(); }

  void SetUp() override {
    target_ = std::make_shared<RenderTexture>(8, 8, PixelFormat::kArgb32);
    renderer_.SetTarget(target_);
    renderer_.LoadPixelView();
    renderer_.Clear({.color = true, .depth = true, .stencil = true}, kBlack);
  }

  void DrawBox(const Shader& shader, float left, float bottom, float right, float top,
               Color color) {
    renderer_.SetMaterial({.shader = std::make_shared<const Shader>(shader)});
    const std::array<Vertex, 4> corners{{{{left, bottom, 0}, {}, color},
                                         {{right, bottom, 0}, {}, color},
                                         {{right, top, 0}, {}, color},
                                         {{left, top, 0}, {}, color}}};
    renderer_.Draw(Primitive::kQuads, corners);
  }

  Rgba PixelAt(int x, int y) {
    Rgba pixel;
    target_->Read({x, y, 1, 1}, std::span(&pixel, 1));
    return pixel;
  }

  Renderer& renderer_ = Renderer::Get();
  std::shared_ptr<RenderTexture> target_;
};

constexpr Rgba kRed{255, 0, 0, 255}, kNothing{0, 0, 0, 255};

TEST_F(RendererTest, APixelIsCoveredWhenItsCentreLiesInside) {
  DrawBox({}, 1.4f, 2, 4.6f, 3, {1, 0, 0, 1});
  EXPECT_EQ(PixelAt(0, 2), kNothing);
  EXPECT_EQ(PixelAt(1, 2), kRed);
  EXPECT_EQ(PixelAt(4, 2), kRed);
  EXPECT_EQ(PixelAt(5, 2), kNothing);
  EXPECT_EQ(PixelAt(3, 1), kNothing);
  EXPECT_EQ(PixelAt(3, 3), kNothing);
}

TEST_F(RendererTest, ShapesStayInsideTheStencil) {
  DrawBox({.clipping = Shader::Clipping::kWrite, .stencil_value = 1, .color_write = false}, 0, 0, 4,
          8, kWhite);
  renderer_.SetClip({Clip::Kind::kStencil});
  DrawBox({.clipping = Shader::Clipping::kInside}, 2, 0, 8, 8, {1, 0, 0, 1});
  EXPECT_EQ(PixelAt(3, 4), kRed);
  EXPECT_EQ(PixelAt(4, 4), kNothing);
}

TEST_F(RendererTest, AStencilIsClearedAlsoAfterTheDepthAloneWas) {
  DrawBox({.clipping = Shader::Clipping::kWrite, .stencil_value = 1, .color_write = false}, 0, 0, 8,
          8, kWhite);
  renderer_.Clear({.depth = true});
  renderer_.Clear({.stencil = true});
  renderer_.SetClip({Clip::Kind::kStencil});
  DrawBox({.clipping = Shader::Clipping::kInside}, 0, 0, 8, 8, {1, 0, 0, 1});
  EXPECT_EQ(PixelAt(4, 4), kNothing);
}

TEST_F(RendererTest, MarginsRepeatTheLastColumnAndRow) {
  DrawBox({}, 4, 2, 5, 3, {1, 0, 0, 1});  // the lower right corner of what is drawn
  FillMargins({0, 0, 8, 8}, 5, 6);
  for (int y = 0; y < 8; ++y) {
    for (int x = 0; x < 8; ++x) {
      EXPECT_EQ(PixelAt(x, y), x >= 4 && y <= 2 ? kRed : kNothing) << x << ", " << y;
    }
  }
}

TEST_F(RendererTest, ShapesOfOneStateTakeOneDrawCall) {
  renderer_.EndFrame();
  const auto shader = std::make_shared<const Shader>();
  renderer_.SetMaterial({.shader = shader});
  const std::array<Vertex, 4> quad{};
  for (int i = 0; i < 100; ++i) renderer_.Draw(Primitive::kQuads, quad);
  EXPECT_EQ(renderer_.EndFrame(), 1);
}

TEST_F(RendererTest, ShapesBetweenPartsOfAPictureTakeNoDrawCallOfTheirOwn) {
  const auto picture = std::make_shared<PixelTexture>(2, 1, PixelFormat::kArgb32);
  picture->SetPixel(0, 0, {255, 255, 255, 255});
  picture->SetPixel(1, 0, {0, 255, 0, 255});
  picture->SetWhitePoint({0.25f, 0.5f});
  const auto textured = std::make_shared<const Shader>(Shader{.textured = true});
  const auto draw_picture = [&](float left) {
    renderer_.SetMaterial({.shader = textured, .texture = picture});
    const std::array<Vertex, 4> corners{{{{left, 0, 0}, {1, 0}, kWhite},
                                         {{left + 1, 0, 0}, {1, 0}, kWhite},
                                         {{left + 1, 8, 0}, {1, 1}, kWhite},
                                         {{left, 8, 0}, {1, 1}, kWhite}}};
    renderer_.Draw(Primitive::kQuads, corners);
  };
  renderer_.EndFrame();
  DrawBox({}, 0, 0, 1, 8, {1, 0, 0, 1});
  draw_picture(1);
  DrawBox({}, 2, 0, 3, 8, {1, 0, 0, 1});
  draw_picture(3);
  EXPECT_EQ(renderer_.EndFrame(), 1);
  constexpr Rgba kGreen{0, 255, 0, 255};
  const std::array expected{kRed, kGreen, kRed, kGreen, kNothing};
  for (int x = 0; x < 5; ++x) EXPECT_EQ(PixelAt(x, 4), expected[static_cast<size_t>(x)]) << x;
}

TEST_F(RendererTest, APictureDrawnBeforeItsPixelsChangeKeepsTheOldOnes) {
  const auto picture = std::make_shared<PixelTexture>(1, 1, PixelFormat::kArgb32);
  picture->SetPixel(0, 0, kRed);
  picture->Apply();
  const auto shader = std::make_shared<const Shader>(Shader{.textured = true});
  const std::array<Vertex, 4> all{{{{0, 0, 0}, {0, 0}, kWhite},
                                   {{8, 0, 0}, {1, 0}, kWhite},
                                   {{8, 8, 0}, {1, 1}, kWhite},
                                   {{0, 8, 0}, {0, 1}, kWhite}}};
  renderer_.SetMaterial({.shader = shader, .texture = picture});
  renderer_.Draw(Primitive::kQuads, all);
  picture->SetPixel(0, 0, {0, 255, 0, 255});
  picture->Apply();
  EXPECT_EQ(PixelAt(4, 4), kRed);
}

TEST_F(RendererTest, APictureWithoutAlphaShowsTheRowThatChanged) {
  const auto picture = std::make_shared<PixelTexture>(3, 3, PixelFormat::kRgb24);
  const auto copy = std::make_shared<RenderTexture>(3, 3, PixelFormat::kRgb24);
  renderer_.SetTarget(copy);
  std::array<Rgba, 9> expected, drawn;
  for (uint8_t i = 0; i < 9; ++i) expected[i] = {i, 100, 200, 255};
  const auto expect_drawn = [&] {
    picture->Apply();
    renderer_.DrawFourTaps(*picture, 0);
    copy->Read({0, 0, 3, 3}, drawn);
    EXPECT_EQ(drawn, expected);
  };
  picture->SetPixels({0, 0, 3, 3}, expected);
  expect_drawn();
  expected[4] = kRed;
  picture->SetPixel(1, 1, kRed);
  expect_drawn();
}

TEST_F(RendererTest, WhatIsDrawnIntoAPixelTextureCanBeReadFromIt) {
  const auto picture = std::make_shared<PixelTexture>(8, 8, PixelFormat::kArgb32);
  renderer_.SetTarget(picture);
  DrawBox({}, 0, 0, 8, 1, {1, 0, 0, 1});
  renderer_.SetTarget(target_);
  EXPECT_EQ(picture->Pixel(3, 0), kRed);
  EXPECT_EQ(picture->Pixel(3, 1), Rgba{});
}

TEST_F(RendererTest, ATranslucentPixelIsReadAsItWasWritten) {
  renderer_.Clear({.color = true}, {0.2f, 0, 0, 0.4f});
  EXPECT_EQ(PixelAt(1, 1), (Rgba{51, 0, 0, 102}));
}

}  // namespace
}  // namespace host
