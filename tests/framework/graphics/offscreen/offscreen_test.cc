/*
 * Has layers draw into images of their own and compares those with what is expected. Make ties a
 * layer to two callbacks, one for content that changes and one for static content, and to a layout
 * taken from layout_ and format_. Frame lets the layers lay themselves out and draw, and
 * ExpectLayer shows a layer's image on the screen and compares its corner. A callback's result
 * tells whether it drew anew; after false the earlier picture stays.
 */
#include "framework/graphics/offscreen/offscreen.h"

#include "framework/input/canvas/canvas.h"
#include "framework/resources/image/image_tasks.h"
#include "framework/settings/config.h"
#include "javalib/exceptions.h"
#include "tests/framework/graphics/picture_test.h"

namespace velmo::loom {
namespace {

using Layer = std::shared_ptr<Offscreen>;

class OffscreenTest : public PictureTest {
 protected:
  static void SetUpTestSuite() {
    // This function hides the one of the base class, which would not run without the call.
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
    // The layout callback keeps a pointer to the fixture, so a later change of layout_ is seen at
    // the next Frame, and the layer must not be laid out once the fixture is gone.
    return Offscreen::CreateOffscreen(
        std::move(dynamic), std::move(statics),
        [this](int& width, int& height, Image::Format& format, Image::Filter& filter) {
          Layout(width, height, format, filter);
        },
        0, density);
  }

  /// What the host does before it draws the screen.
  static void Frame() {
    // Layout comes first, so that a new size is in place before the callbacks draw.
    host::LayerCamera::LayoutAll();
    host::LayerCamera::RenderAll();
  }

  /// The layer in its own pixels.
  void Show(const Offscreen& layer) {
    Image& image = *layer.GetImage();
    const int width = image.GetWidth(), height = image.GetHeight();
    const bool standard = image.StandardWidth() > 0;
    screen_->ResetRender();
    // With a standard size the source is given in logical units and the target in pixels: a
    // texture of 256 x 128 with a standard size of 128 x 64 is taken whole and shown pixel for
    // pixel.
    screen_->DrawScaledImage(
        layer.GetImage(), 0, 0, static_cast<float>(width), static_cast<float>(height), 0, 0,
        standard ? image.StandardWidth() : width, standard ? image.StandardHeight() : height);
    host::Renderer::Get().Flush();
  }
  /// Its top left corner, as far as the rows tell, on black.
  void ExpectLayer(const Layer& layer, std::string_view rows) {
    const Picture expected = Picture::FromText(rows);
    Resize(expected.width, expected.height);
    Show(*layer);
    Compare(ReadScreen(), expected);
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

TEST_F(OffscreenTest, AnOpaqueLayerLooksAsIfItWereDrawnOnTheScreenItself) {
  const auto draw = [](Graphics& g) {
    g.FillRect(4, 4, 2, 4, Graphics::LIME);
    g.FillRect(1, 1, 7, 4, static_cast<int>(0x80FFFFFF));
    g.FillRect(3, 2, 5, 4, static_cast<int>(0x40FF8000));
    g.SetRenderMode(Graphics::OP_ADD, 128, 127);
    g.FillRect(9, 0, 2, 8, Graphics::BLUE);
  };
  format_ = Image::Format::RGB24;
  // Two grounds, as an error in blending that black hides can show on white.
  for (const int ground : {Graphics::BLACK, Graphics::WHITE}) {
    const Layer layer = Make([&](Graphics& g, Offscreen& self) {
      self.Clear(ground);
      draw(g);
      return true;
    });
    Frame();
    const auto picture = [&](const std::function<void()>& content) {
      Clear();
      screen_->FillRect(0, 0, kWidth, kHeight, ground);
      content();
      host::Renderer::Get().Flush();
      return ReadScreen();
    };
    const Picture direct = picture([&] { draw(*screen_); });
    Compare(picture([&] { Show(*layer); }), direct);
  }
}

TEST_F(OffscreenTest, WhatFollowsANewClipLiesOnTop) {
  const Layer layer = Make([](Graphics& g, Offscreen& offscreen) {
    offscreen.Clear(Graphics::BLACK);
    g.SetClipEnable(true);
    // Three reds on one another take the depth forward; the blue after the new clip must still
    // come nearer than the last of them.
    for (int i = 0; i < 3; ++i) g.FillRect(0, 0, 4, 2, Graphics::RED);
    g.SetClip(1, 0, 2, 1);
    g.FillRect(0, 0, 4, 2, Graphics::BLUE);
    return true;
  });
  Frame();
  ExpectLayer(layer, "rbbr....\nrrrr....\n........\n");
}

TEST_F(OffscreenTest, KeepsStaticContentAndMovesItWithoutDrawingItAgain) {
  int statics = 0;
  const Layer layer = Make(
      [](Graphics& g, Offscreen& offscreen) {
        offscreen.Clear(Graphics::BLACK);
        g.FillRect(4, 0, 2, 1, Graphics::BLUE);
        return true;
      },
      [&](Graphics& g, Offscreen&) {
        ++statics;
        g.FillRect(0, 0, 3, 2, Graphics::RED);
        return true;
      });
  Frame();
  ExpectLayer(layer, "rrr.bb..\nrrr.....\n........\n........\n");
  // Widens the static block from 3 to 6 columns and moves it to (1, 2); the blue bar then goes
  // from (4, 0) to (5, 3). The count at the end shows that the static callback was not needed for
  // this.
  layer->SetStaticsTransform(1, 2, 0, 2, 1);
  layer->SetDynamicsTransform(1, 3, 100, 1, 1);  // nearer
  Frame();
  ExpectLayer(layer, "........\n........\n.rrrrrr.\n.rrrrbb.\n");
  EXPECT_EQ(statics, 1);
}

TEST_F(OffscreenTest, PartsOfStaticContentMoveByThemselves) {
  const Layer layer = Make([](Graphics&, Offscreen& offscreen) {
    offscreen.Clear(Graphics::BLACK);
    return true;
  });
  constexpr std::array kColors{Graphics::RED, Graphics::LIME, Graphics::BLUE};
  const auto draw = [&](Graphics& g, Offscreen&, int id) {
    g.FillRect(static_cast<float>(id), 0, 1, 1, kColors[static_cast<size_t>(id)]);
    return true;
  };
  for (int id = 0; id < 3; ++id) layer->RenderMultiStatics(id, draw);
  layer->SetStaticsTransform(0, 1, 0, 1, 1);
  // A part's own transform replaces the common one and is not added to it: green goes from (1, 0)
  // to (3, 0), while red and blue move down a row.
  layer->SetMultiStaticsTransform(1, 2, 0, 0, 1, 1);
  Frame();
  ExpectLayer(layer, "...g\nr.b.\n");
  // Drawing part 0 again replaces what it held, so with nothing in it the red pixel goes.
  layer->RenderMultiStatics(0, [](Graphics&, Offscreen&, int) { return true; });
  Frame();
  ExpectLayer(layer, "...g\n..b.\n");
}

// A layout with the density asked for, and what the layer should choose. In these cases the
// texture's sides are powers of two from 32 up, and the standard size is the texture divided by
// the density, or 0 x 0 at density 1.
struct Density {
  Image::Size layout;
  int asked, used;
  Image::Size texture, standard;
};

void PrintTo(const Density& density, std::ostream* out) {
  *out << density.layout.width << " x " << density.layout.height << " at " << density.asked;
}

class DensityTest : public OffscreenTest, public testing::WithParamInterface<Density> {};

// The density drops until no side needs more than 8192. 3000 * 3 would take 16384, so 2 is used
// and 6000 is rounded up to 8192; 5000 * 2 is too long as well, which leaves 1.
INSTANTIATE_TEST_SUITE_P(Layouts, DensityTest,
                         testing::Values(Density{{0, 0}, 0, 1, {32, 32}, {0, 0}},
                                         Density{{100, 60}, 2, 2, {256, 128}, {128, 64}},
                                         Density{{500, 30}, 2, 2, {1024, 64}, {512, 32}},
                                         Density{{3000, 10}, 3, 2, {8192, 32}, {4096, 16}},
                                         Density{{10, 5000}, 3, 1, {32, 8192}, {0, 0}}));

TEST_P(DensityTest, ChoosesTheTexture) {
  const Density& expected = GetParam();
  layout_ = expected.layout;
  // The texture is chosen on creation, without a frame, so layout_ must be set before.
  const Layer layer = Make(nullptr, nullptr, expected.asked);
  EXPECT_EQ(layer->GetUseDensity(), expected.used);
  const Image& image = *layer->GetImage();
  EXPECT_EQ((Image::Size{image.GetWidth(), image.GetHeight()}), expected.texture);
  EXPECT_EQ((Image::Size{image.StandardWidth(), image.StandardHeight()}), expected.standard);
}

TEST_F(OffscreenTest, DrawsInLogicalUnitsWhateverTheDensity) {
  const Layer layer = Make(
      [](Graphics& g, Offscreen&) {
        g.FillRect(1, 0, 1, 1, Graphics::RED);
        return true;
      },
      [](Graphics& g, Offscreen&) {
        g.FillRect(2, 1, 1, 1, Graphics::LIME);
        return true;
      },
      2);
  // The move is in logical units too: the lime square goes from (2, 1) to (1, 1), which is pixel
  // (2, 2) at density 2.
  layer->SetStaticsTransform(-1, 0, 0, 1, 1);
  Frame();
  ExpectLayer(layer, "..rr..\n..rr..\n..gg..\n..gg..\n");
}

TEST_F(OffscreenTest, ANewSizeBringsANewPictureAndKeepsStaticContent) {
  std::vector<bool> empty;
  const Layer layer = Make(
      [&](Graphics&, Offscreen& offscreen) {
        empty.push_back(offscreen.IsEmpty());
        return true;
      },
      [](Graphics& g, Offscreen&) {
        g.FillRect(0, 0, 2, 1, Graphics::RED);
        return true;
      });
  for (int i = 0; i < 2; ++i) Frame();
  const std::shared_ptr<Image> image = layer->GetImage();
  // 33 x 60 needs a texture of 64 x 64 in place of 32 x 32. The new image starts empty, which the
  // dynamic callback sees, and the static content has to be carried over.
  layout_ = {33, 60};
  for (int i = 0; i < 2; ++i) Frame();
  EXPECT_THAT(empty, testing::ElementsAre(true, false, true, false));
  EXPECT_TRUE(image->IsDisposed());
  EXPECT_EQ(layer->GetHeight(), 64);
  ExpectLayer(layer, "rr.\n...\n");
}

TEST_F(OffscreenTest, ContentAddedToTheStaticsShowsThoughNothingElseChanged) {
  // After the first frame this reports no change, so the added static content alone must bring
  // about a new picture.
  const Layer layer = Make([](Graphics&, Offscreen& offscreen) { return offscreen.IsEmpty(); },
                           [](Graphics& g, Offscreen&) {
                             g.FillRect(0, 0, 1, 1, Graphics::RED);
                             return true;
                           });
  Frame();
  layer->RenderAlterStatics([](Graphics& g, Offscreen&) {
    g.FillRect(2, 0, 1, 1, Graphics::RED);
    return true;
  });
  Frame();
  ExpectLayer(layer, "r.r\n...\n");
}

TEST_F(OffscreenTest, MergesContentByQueueAndDepthLayer) {
  const auto draw = [](float x, int queue, int depthLayer, int color) {
    // Captures by value, because the callback runs after draw has returned and its parameters are
    // gone.
    return [=](Graphics& g, Offscreen&) {
      g.SetRenderQueue(queue);
      g.GetMeshManager().SetDepthLayer(depthLayer);
      g.FillRect(x, 0, 2, 1, color);
      return true;
    };
  };
  struct Case {
    int queue, depthLayer;  // of the dynamic content; static content has 0 and 0
    const char* expected;
  };
  // At one depth what is drawn later wins; a higher depth layer always does.
  for (const Case& c : {Case{0, 0, "rgg\n"}, Case{1, 0, "rrg\n"}, Case{0, 1, "rrg\n"}}) {
    const Layer layer =
        Make(draw(0, c.queue, c.depthLayer, Graphics::RED), draw(1, 0, 0, Graphics::LIME));
    if (c.depthLayer > 0) layer->SetStaticsTransform(0, 0, 1000, 1, 1);  // in front, yet below
    Frame();
    ExpectLayer(layer, c.expected);
  }
}

std::vector<std::pair<float, float>> TextPlaces(const Layer& layer) {
  std::vector<std::pair<float, float>> places;
  for (const auto& text : layer->GetImage()->Tasks()->texts.Current()) {
    places.emplace_back(text.X, text.Y);
  }
  return places;
}

TEST_F(OffscreenTest, TextsMoveWithTheirContentAndStayAsLongAsThePicture) {
  Config::LOCALIZE_FONT_SCALE = false;  // smaller texts would stand lower
  int drawn = 0;
  const Layer layer = Make(
      [&](Graphics& g, Offscreen&) {
        // The second frame alone reports no change; its text at 0 must be dropped and the one at 5
        // kept.
        const bool changed = drawn++ != 1;
        g.DrawString(u"a", changed ? 5 : 0, 3);
        return changed;
      },
      [](Graphics& g, Offscreen&) {
        g.DrawString(u"a", 1, 2);
        return true;
      },
      2);
  layer->SetDynamicsTransform(3, 1, 0, 1, 1);
  layer->SetStaticsTransform(-1, 4, 0, 2, 1);
  for (int i = 0; i < 3; ++i) {
    Frame();
    // Places are in pixels at density 2. The static text stands at ((1 * 2 - 1) * 2, (2 + 4) * 2)
    // = (2, 12), the dynamic one at ((5 + 3) * 2, (3 + 1) * 2) = (16, 8).
    EXPECT_THAT(TextPlaces(layer), testing::ElementsAre(std::pair(2, 12), std::pair(16, 8)));
  }
}

TEST_F(OffscreenTest, WhatIsNotDrawnAnewStays) {
  int drawn = 0;
  const Layer layer = Make([&](Graphics& g, Offscreen&) {
    const bool changed = drawn++ % 2 == 0;
    g.FillRect(changed ? 0 : 1, 0, 1, 1, Graphics::RED);
    return changed;
  });
  for (int i = 0; i < 2; ++i) {
    Frame();
    ExpectLayer(layer, "r.\n");
  }
  // Without a new layout this is still the same frame, so the callback is not called.
  host::LayerCamera::RenderAll();
  EXPECT_EQ(drawn, 2) << "once a frame";
  layer->Render();
  EXPECT_EQ(drawn, 3) << "but at once when asked";
}

TEST_F(OffscreenTest, ALayerMayBeLetGoByItsOwnCallback) {
  Layer layer = Make([&](Graphics& g, Offscreen&) {
    // Drops the test's own reference while the layer is drawing. Something must keep the layer
    // alive until the callback returns, and then let it go.
    layer = nullptr;
    g.FillRect(0, 0, 1, 1, Graphics::RED);
    return true;
  });
  Frame();
  EXPECT_TRUE(Offscreen::All().empty());
}

TEST_F(OffscreenTest, AFailingCallbackIsCalledAgain) {
  int statics = 0, dynamics = 0;
  const auto failOnce = [](int& count) {
    return [&count](Graphics& g, Offscreen&) {
      g.FillRect(0, 0, 1, 1, Graphics::RED);
      if (++count == 1) throw Exception(u"not yet");
      return true;
    };
  };
  const Layer layer = Make(failOnce(dynamics), failOnce(statics));
  // The first frame fails in the static callback before the dynamic one runs; in the second the
  // static one succeeds and the dynamic one throws. The third repeats the dynamic one alone, which
  // makes two calls of each.
  EXPECT_THROW(Frame(), Exception);
  EXPECT_THROW(Frame(), Exception);
  EXPECT_FALSE(Offscreen::IsRendering());
  Frame();
  EXPECT_EQ(statics, 2);
  EXPECT_EQ(dynamics, 2);
  ExpectLayer(layer, "r.\n");
}

TEST_F(OffscreenTest, ASoftenedPictureIsNeverSoftenedTwice) {
  bool changed = true;
  const Layer layer = Make([&](Graphics& g, Offscreen&) {
    if (!changed) return false;
    g.FillRect(0, 0, 16, 32, Graphics::WHITE);
    g.FillRect(16, 0, 16, 32, Graphics::BLACK);
    return true;
  });
  const auto read = [&] {
    Resize(32, 1);
    Show(*layer);
    return ReadScreen();
  };
  Frame();
  const Picture sharp = read();
  changed = false;
  // Softening acts on the picture at hand, without a frame in between. Turning it off at the end
  // must bring the sharp picture back in the same way, so softening may not destroy it.
  layer->SetBlur(true);
  const Picture soft = read();
  EXPECT_EQ(soft.At(2, 0), sharp.At(2, 0));
  EXPECT_GT(soft.At(17, 0).r, 0);
  EXPECT_LT(soft.At(17, 0).r, soft.At(14, 0).r);
  // An unchanged frame must not soften the soft picture again, and the redrawn one after it must
  // be softened once.
  Frame();
  Compare(read(), soft);
  changed = true;
  Frame();
  Compare(read(), soft);
  changed = false;
  layer->SetBlur(false);
  Compare(read(), sharp);
}

TEST_F(OffscreenTest, ALayerKeepsStraightAlpha) {
  const auto shown = [&](Image::Format format, int ground, int mode, int color) {
    format_ = format;
    const Layer layer = Make([&](Graphics& g, Offscreen& self) {
      self.Clear(ground);
      g.SetRenderMode(mode, mode == Graphics::OP_REPL ? 255 : 128,
                      mode == Graphics::OP_REPL ? 0 : 255);
      g.FillRect(0, 0, 4, 4, color);
      return true;
    });
    Frame();
    Clear();
    Show(*layer);
    return static_cast<int>(ReadScreen().At(1, 1).r);
  };
  constexpr int kRed = static_cast<int>(0xFFFF0000);
  EXPECT_NEAR(shown(Image::Format::RGB24, 0, Graphics::OP_REPL, 0x20FF0000), 0x20, 1);
  // At 128 of 255 the red counts about half: taken from a full red ground it leaves 255 - 128 =
  // 127, and added to black below it gives 128.
  EXPECT_NEAR(shown(Image::Format::RGB24, kRed, Graphics::OP_SUB, kRed), 127, 1);
  EXPECT_NEAR(shown(Image::Format::RGB24, 0, Graphics::OP_ADD, kRed), 128, 1);
}

TEST_F(OffscreenTest, WhatChangedWhileNothingWasRasterisedIsDrawnForThePicture) {
  bool drawn = false;
  const Layer layer = Make([&](Graphics& g, Offscreen& self) {
    // Reports no change once it has drawn, unless the layer says it is empty. The red pixel
    // appears at the end if the layer makes up for the frames that were not rasterised.
    if (std::exchange(drawn, true) && !self.IsEmpty()) return false;
    g.FillRect(0, 0, 1, 1, Graphics::GetColorOfRGB(255, 0, 0));
    return true;
  });
  host::Renderer::Get().SetRasterizing(false);
  Frame();
  Frame();
  host::Renderer::Get().SetRasterizing(true);
  Frame();
  ExpectLayer(layer, "r.\n");
}

}  // namespace
}  // namespace velmo::loom
