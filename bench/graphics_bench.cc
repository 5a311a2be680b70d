/*
 * Draws the same set of quads through `Graphics` and through `PlainDraw`, and hands both ways to
 * `CompareWith` as two callbacks. Each benchmark calls `OpenScreen` first, because pictures,
 * buffers and shaders need a GL context. It then takes its places from `RandomPlaces` and builds
 * the plain version once, outside the callbacks. What differs is the way to the screen: single
 * rectangles, meshes of sprites, animations, or a layer.
 */
#include <epoxy/gl.h>

#include <array>
#include <random>
#include <string>
#include <vector>

#include "bench/plain_draw.h"
#include "bench/ratio.h"
#include "framework/graphics/graphics.h"
#include "framework/graphics/offscreen/offscreen.h"
#include "framework/input/canvas/canvas.h"
#include "framework/resources/image/image.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "framework/settings/config.h"
#include "host/gpu/context.h"
#include "host/gpu/renderer.h"
#include "host/window/screen.h"
#include "tests/framework/resources/contents.h"

// Whole frames against the same quads in one vertex buffer that was prepared beforehand and is
// drawn straight in GL. A frame may take 1.5 times as long at most.

namespace velmo::loom {
namespace {

constexpr double kLimit = 1.5;

// The static context is made on the first call and reused by the later benchmarks, while the
// resolution and the settings are set anew in each call.
void OpenScreen() {
  static const host::HeadlessContext context;
  Config::PRINT = Config::COUNT_ENABLE = false;
  host::Screen::SetResolution(kWidth, kHeight);
  host::Renderer::Get().LoadPixelView();
}

// The fixed seed gives the same places in every run, so figures can be compared between runs. Each
// rectangle gets its own range for x and y, which depends on its size: one 100 wide starts between
// 0 and 380, and so never reaches over the right edge at 480.
std::vector<host::Area> RandomPlaces(int count, float smallest, float largest) {
  std::mt19937 random(1);
  std::uniform_real_distribution<float> size(smallest, largest);
  std::vector<host::Area> places;
  for (int i = 0; i < count; ++i) {
    const float width = size(random), height = size(random);
    std::uniform_real_distribution<float> x(0, kWidth - width), y(0, kHeight - height);
    places.push_back({x(random), y(random), width, height});
  }
  return places;
}

/// A screen of 300 rectangles whose clip changes every ten.
void Screen(benchmark::State& state) {
  OpenScreen();
  const std::vector<host::Area> places = RandomPlaces(300, 10, 100);
  std::vector<Quad> quads;
  // The same colour as the bytes further down: 51 / 255 is 0.2, and 204 / 255 is 0.8. Change both
  // together, or the two ways no longer draw the same.
  for (const host::Area& at : places) quads.push_back({at, {}, {0.2f, 0.4f, 0.6f, 0.8f}});
  Graphics graphics;
  const PlainDraw plain(quads, nullptr);
  const auto draw = [&] {
    graphics.ResetRender();
    for (size_t i = 0; i < places.size(); ++i) {
      // At i = 0, 10, 20, 30 the first argument is 0, 3, 6, 2, so no clip equals the one before
      // it. Equal clips in a row could be skipped, and the benchmark would lose its point.
      if (i % 10 == 0) graphics.SetClip(static_cast<float>(i % 7), 0, kWidth - 10, kHeight);
      graphics.SetColor(51, 102, 153, 204);
      graphics.FillRect(places[i].x, places[i].y, places[i].width, places[i].height);
    }
    host::Renderer::Get().EndFrame();
    // GL only queues the work; without this wait the time would leave out much of the drawing.
    // `PlainDraw::Draw` waits in the same way.
    glFinish();
  };
  CompareWith(state, kLimit, draw, [&] { plain.Draw(); });
}
BENCHMARK(Screen)->Iterations(200);

constexpr int kSprites = 2000, kImages = 40, kSpriteSize = 32;

std::vector<std::shared_ptr<Image>> MakeImages() {
  std::vector<std::shared_ptr<Image>> images;
  for (int i = 0; i < kImages; ++i) {
    auto image =
        Image::CreateImage(kSpriteSize, kSpriteSize, Image::Format::ARGB32, Image::Filter::Point);
    std::vector<host::Rgba> pixels;
    for (int p = 0; p < kSpriteSize * kSpriteSize; ++p) {
      // Counted from the middle, x and y run from -16 to 15. The corner gives 256 + 256 = 512 and
      // is transparent, the middle gives 0 and is opaque, so each picture is a disc that needs
      // blending.
      const int x = p % kSpriteSize - 16, y = p / kSpriteSize - 16;
      const bool inside = x * x + y * y < 240;
      // Red tells the pictures apart, and with 40 of them it reaches 39 * 6 = 234, which still
      // fits into a byte.
      pixels.push_back(
          {static_cast<uint8_t>(i * 6), 128, 64, static_cast<uint8_t>(inside ? 255 : 0)});
    }
    image->SetPixels(0, 0, kSpriteSize, kSpriteSize, pixels);
    images.push_back(std::move(image));
  }
  return images;
}

// Each quad shows the whole texture, and white leaves its colours as they are, since the plain
// shader multiplies the two.
std::vector<Quad> MakeSpriteQuads(const std::vector<host::Area>& places) {
  std::vector<Quad> quads;
  for (const host::Area& at : places) quads.push_back({at, {0, 0, 1, 1}, host::kWhite});
  return quads;
}

/// Sprites gathered in meshes, as a layer redraws them.
void Sprites(benchmark::State& state) {
  OpenScreen();
  const std::vector<std::shared_ptr<Image>> images = MakeImages();
  std::vector<host::Area> places = RandomPlaces(kSprites, kSpriteSize, kSpriteSize);
  // The plain way draws all sprites with the first picture, so it binds one texture where ours
  // goes through 40. It keeps a bare pointer, so `images` has to outlive it.
  const PlainDraw plain(MakeSpriteQuads(places), images[0]->GetImage().get());
  Graphics graphics;
  const auto draw = [&] {
    graphics.ResetRender();
    graphics.BeginGLRender(false);
    for (size_t i = 0; i < places.size(); ++i) {
      // Neighbours never share a picture: the order is 0, 7, 14, 21, 28, 35, 2 and so on. As 7 and
      // 40 have no common factor, each picture is used 50 times.
      graphics.DrawImage(images[i * 7 % kImages], places[i].x, places[i].y);
    }
    graphics.EndGLRender(true);
    host::Renderer::Get().EndFrame();
    glFinish();
  };
  CompareWith(state, kLimit, draw, [&] { plain.Draw(); });
}
BENCHMARK(Sprites)->Iterations(200);

/// Animations of two keys each, whose frames between are worked out as they are drawn.
void Animations(benchmark::State& state) {
  constexpr int kAnimations = 500, kFrames = 30;
  OpenScreen();
  ResourceManager archive;
  archive.img = MakeImages();
  Seb animation(MakeSeb(kFrames, 0, 0, 0, kSpriteSize, kSpriteSize));
  animation.SetResource(&archive);
  const std::vector<host::Area> places = RandomPlaces(kAnimations, kSpriteSize, kSpriteSize);
  const PlainDraw plain(MakeSpriteQuads(places), archive.img[0]->GetImage().get());
  Graphics graphics;
  const auto draw = [&] {
    graphics.ResetRender();
    int frame = 0;
    // Places 0 to 29 show frames 0 to 29, and place 30 starts again at 0. The count restarts with
    // each call of `draw`, so all rounds draw the same.
    for (const host::Area& at : places) animation.Draw(graphics, at.x, at.y, frame++ % kFrames, -1);
    host::Renderer::Get().EndFrame();
    glFinish();
  };
  CompareWith(state, kLimit, draw, [&] { plain.Draw(); });
}
BENCHMARK(Animations)->Iterations(200);

/// The same sprites in a layer that is drawn anew in every frame.
void Layer(benchmark::State& state) {
  OpenScreen();
  Canvas::GetInstance();
  const std::vector<std::shared_ptr<Image>> images = MakeImages();
  const std::vector<host::Area> places = RandomPlaces(kSprites, kSpriteSize, kSpriteSize);
  const PlainDraw plain(MakeSpriteQuads(places), images[0]->GetImage().get());
  // The painter holds `images` and `places` by reference, so both must live as long as the layer
  // is rendered. The layer takes the size of the screen, for which the places were chosen.
  const std::shared_ptr<Offscreen> layer = Offscreen::CreateOffscreen(
      [&](Graphics& g, Offscreen& offscreen) {
        offscreen.Clear(Graphics::BLACK);
        for (size_t i = 0; i < places.size(); ++i) {
          g.DrawImage(images[i * 7 % kImages], places[i].x, places[i].y);
        }
        return true;
      },
      nullptr,
      [](int& width, int& height, Image::Format& format, Image::Filter&) {
        width = kWidth;
        height = kHeight;
        format = Image::Format::ARGB32;
      },
      0);
  const auto draw = [&] {
    layer->Render();
    host::Renderer::Get().EndFrame();
    glFinish();
  };
  CompareWith(state, kLimit, draw, [&] { plain.Draw(); });
}
BENCHMARK(Layer)->Iterations(200);

}  // namespace
}  // namespace velmo::loom
