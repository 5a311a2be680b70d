#include "framework/graphics/offscreen/offscreen.h"

#include "framework/input/canvas.h"
#include "tests/framework/graphics/picture_test.h"

namespace velmo::loom {
namespace {

using Layer = std::shared_ptr<Offscreen>;

class OffscreenTest : public PictureTest {
 protected:
  static void SetUpTestSuite() {
    PictureTest::SetUpTestSuite();
    Canvas::GetInstance();
  }

  void Layout(int& width, int& height, Image::Format& format, Image::Filter& filter) const {
    width = layout_.width;
    height = layout_.height;
    format = format_;
    filter = Image::Filter::Point;
  }

  Layer Make(Offscreen::RenderMethod dynamic, Offscreen::RenderMethod statics = nullptr,
             int density = 1) {
    return Offscreen::CreateOffscreen(
        std::move(dynamic), std::move(statics),
        [this](int& width, int& height, Image::Format& format, Image::Filter& filter) {
          Layout(width, height, format, filter);
        },
        0, density);
  }

  /// What the host does before it draws the screen.
  static void Frame() {
    host::LayerCamera::LayoutAll();
    host::LayerCamera::RenderAll();
  }

  /// The layer's top left corner on the screen as it is.
  void Show(const Layer& layer) {
    screen_->ResetRender();
    screen_->DrawImage(layer->GetImage(), 0, 0);
    host::Renderer::Get().Flush();
  }
  void ExpectLayer(const Layer& layer, std::string_view rows) {
    Clear();
    Show(layer);
    ExpectPicture(rows);
  }

  Image::Size layout_{32, 32};
  Image::Format format_ = Image::Format::ARGB32;
};

TEST_F(OffscreenTest, TheCanvasFindsAllDepthsToldApart) {
  EXPECT_EQ(Offscreen::DepthBits, 24);
}

TEST_F(OffscreenTest, DrawsOnceIntoAnImage) {
  const auto image = MakeImage("....\n....\n....\n");
  Offscreen::Render(image, [](Graphics& g, Offscreen& offscreen) {
    offscreen.Clear(Graphics::BLUE);
    g.FillRect(1, 0, 2, 2, Graphics::RED);
    return true;
  });
  Compare(Read(*image), Picture::FromText("brrb\nbrrb\nbbbb\n"));
}

TEST_F(OffscreenTest, ContentLooksAsIfItWereDrawnOnTheScreenItself) {
  const auto draw = [](Graphics& g) {
    g.FillRect(4, 4, 2, 4, Graphics::LIME);
    g.FillRect(1, 1, 7, 4, static_cast<int>(0x80FFFFFF));
    g.FillRect(3, 2, 5, 4, static_cast<int>(0x40FF8000));
    g.SetRenderMode(Graphics::OP_ADD, 128, 127);
    g.FillRect(9, 0, 2, 8, Graphics::BLUE);
  };
  const Layer layer = Make([&](Graphics& g, Offscreen&) {
    draw(g);
    return true;
  });
  Frame();
  for (const int ground : {Graphics::BLACK, Graphics::WHITE}) {
    const auto picture = [&](const std::function<void()>& content) {
      Clear();
      screen_->FillRect(0, 0, kWidth, kHeight, ground);
      content();
      host::Renderer::Get().Flush();
      return ReadScreen();
    };
    const Picture direct = picture([&] { draw(*screen_); });
    Compare(picture([&] { Show(layer); }), direct);
  }
}

}  // namespace
}  // namespace velmo::loom
