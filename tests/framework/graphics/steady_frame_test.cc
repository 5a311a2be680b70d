/*
 * Checks that repeated frames settle down: once warmed up, a further frame must not allocate,
 * neither on the screen, nor in an image, nor in a layer that is drawn anew. One Draw with shapes,
 * images and texts is shared by the allocation tests, which run it several times and then compare
 * the allocation count before and after one more frame. The last test counts draw calls instead.
 */
#include "framework/graphics/offscreen/offscreen.h"
#include "framework/input/canvas/canvas.h"
#include "tests/framework/graphics/picture_test.h"
#include "tests/support/allocations.h"

namespace velmo::loom {
namespace {

class SteadyFrameTest : public PictureTest {
 protected:
  void Draw(Graphics& g) {
    g.BeginState();
    // This matrix, the render mode and the font below are pushed without a pop of their own; they
    // rely on standing between BeginState and EndState.
    g.PushMatrix(Matrix::Scale(2, 2));
    g.ClipRect(1, 1, 5, 5, true);
    g.FillRect(1, 1, 2, 2, Graphics::RED);
    g.DrawLine(0, 0, 7, 3, 2);
    g.FillArc(2, 2, 6, 6, 0, 300);
    g.PushRenderMode(Graphics::OP_ADD, 100, 200);
    g.SetFlipMode(Graphics::FLIP_HORIZONTAL);
    g.DrawImage(image_, 1, 1);
    g.DrawImageArc(image_, 5, 1, 45, 200);
    g.SetFlipMode(Graphics::FLIP_NONE);
    g.PushFont(2);
    g.DrawString(u"a text that no small string holds", 1, 1, Graphics::ANCHOR_CENTER);
    g.DrawStringBold(u"a text that no small string holds", 1, 1, Graphics::RED);
    g.DrawString2(u"<co=ff0000>a text with</co> markup", 1, 1);
    g.DrawText(u"a text that shrinks to its box", 1, 1, 100, Graphics::ANCHOR_MIDDLE);
    g.EndState();
  }

  // Made with the fixture, after SetUpTestSuite but before SetUp, so it can use the context but
  // not yet screen_.
  const std::shared_ptr<Image> image_ = MakeImage("rgb#\nr##b\n");
};

TEST_F(SteadyFrameTest, AllocatesNothing) {
  const host::GuiStep step({.kind = host::GuiEvent::Kind::kRepaint});
  const std::shared_ptr<Image> target = MakeImage("............\n............\n");
  Graphics intoImage(target);
  const auto frame = [&] {
    screen_->ResetRender();
    Draw(*screen_);
    screen_->BeginGLRender(true);
    Draw(*screen_);
    screen_->EndGLRender(true);
    intoImage.ResetRender();
    Draw(intoImage);
    screen_->DrawImage(target, 0, 0);
    host::Renderer::Get().Flush();
  };
  // What is allocated once and then kept may be allocated in these three frames; the fourth is the
  // one that counts.
  for (int warmUp = 0; warmUp < 3; ++warmUp) frame();
  const int before = CountAllocations();
  frame();
  EXPECT_EQ(CountAllocations(), before);
}

TEST_F(SteadyFrameTest, ALayerDrawnAnewAllocatesNothing) {
  Canvas::GetInstance();
  const std::shared_ptr<Offscreen> layer = Offscreen::CreateOffscreen(
      [this](Graphics& g, Offscreen&) {
        Draw(g);
        return true;
      },
      [this](Graphics& g, Offscreen&) {
        Draw(g);
        return true;
      },
      [](int& width, int& height, Image::Format& format, Image::Filter&) {
        width = height = 32;
        format = Image::Format::ARGB32;
      },
      0);
  const auto frame = [&] {
    // The layers are rendered before the screen draws the image of this one, so the measured frame
    // covers both steps.
    host::LayerCamera::LayoutAll();
    host::LayerCamera::RenderAll();
    screen_->ResetRender();
    screen_->DrawImage(layer->GetImage(), 0, 0);
    host::Renderer::Get().Flush();
  };
  for (int warmUp = 0; warmUp < 3; ++warmUp) frame();
  const int before = CountAllocations();
  frame();
  EXPECT_EQ(CountAllocations(), before);
}

TEST_F(SteadyFrameTest, DrawCallsFollowChangesOfState) {
  const auto draw = [this](int shapes) {
    // Closes what was drawn before, so that the number returned at the end covers these shapes
    // alone.
    host::Renderer::Get().EndFrame();
    for (const int color : {Graphics::RED, Graphics::BLUE}) {
      for (int i = 0; i < shapes; ++i) screen_->FillRect(0, 0, 1, 1, color);
      for (int i = 0; i < shapes; ++i) screen_->DrawImage(image_, 0, 0);
      screen_->SetClip(0, 0, 3, 3);
    }
    return host::Renderer::Get().EndFrame();
  };
  // Two colours with a run of fills and a run of images each make 4 calls. With 100 shapes a run
  // there are 400 shapes, but still 4 runs.
  EXPECT_EQ(draw(1), 4);
  EXPECT_EQ(draw(100), 4);
}

}  // namespace
}  // namespace velmo::loom
