/*
 * Lets a test build sprite animations in code and read back what was painted. Animate writes
 * layers of cuts as the bytes that Seb reads and files the result in an archive together with its
 * picture. AnimateDots builds on it: the one visible pixel of a frame carries the frame in red and
 * the animation's number in green, and Dots finds these pixels on the screen by their blue, kDot.
 * Colours changed by blending are therefore not recognised.
 */
#pragma once

#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "tests/framework/graphics/picture_test.h"
#include "tests/framework/resources/contents.h"
#include "tests/game/support/screenless_game.h"

namespace game {

/// Draws with animations that a test makes itself, a pixel a unit.
class DrawingTest : public PictureTest, protected ScreenlessGame {
 protected:
  /// A sprite of the animation's own picture.
  struct Cut {
    int u = 0, v = 0, w = 0, h = 0;
    int x = 0, y = 0;
    bool mark = false;
  };
  /// By layer and frame.
  using Layers = std::vector<std::vector<Cut>>;

  DrawingTest() {
    Graphics::SetImageExpand(0);
    for (auto* archive : {&app.resCom_, &app.resGame_, &app.resEffect_}) {
      *archive = std::make_unique<ResourceManager>();
    }
  }
  // The expansion is static and outlives the fixture, so a 0 left behind would reach later tests
  // in the same process.
  ~DrawingTest() override { Graphics::SetImageExpand(Graphics::DefaultImageExpand); }

  Graphics& g() { return *screen_; }

  static Seb& Animate(ResourceManager& archive, size_t number, std::shared_ptr<Image> picture,
                      const Layers& layers) {
    // Taken before the picture is added, so it is the index the picture is about to get, by which
    // the cuts refer to it.
    const int pictureNumber = static_cast<int>(archive.img.size());
    archive.img.push_back(std::move(picture));
    Bytes file{0xFF};
    // The number of frames comes from the first layer, so there must be at least one layer.
    AppendShorts(file, {static_cast<int>(layers.size()), static_cast<int>(layers[0].size())});
    for (const std::vector<Cut>& frames : layers) {
      AppendShorts(file, {static_cast<int>(frames.size())});
      for (int frame = 0; const Cut& cut : frames) {
        // A mark has -99 in place of a picture number and goes without the u, v pair and the last
        // byte of a drawn cut.
        AppendShorts(file, {frame++, cut.mark ? -99 : pictureNumber, cut.x, cut.y});
        file.push_back(0);
        if (!cut.mark) AppendShorts(file, {cut.u, cut.v});
        AppendShorts(file, {cut.w, cut.h});
        if (!cut.mark) file.push_back(0);
      }
    }
    // The list only grows, so numbers may be filled in any order, and filling one again replaces
    // its animation.
    archive.seb.resize(std::max(archive.seb.size(), number + 1));
    archive.seb[number] = std::make_shared<Seb>(file);
    archive.seb[number]->SetResource(&archive);
    return *archive.seb[number];
  }

  /// An animation whose frames are `w` x `h` and show only a dot in their corner, which `Dots`
  /// tells apart.
  static void AnimateDots(ResourceManager& archive, int number, int frames, int w = 4, int h = 6) {
    std::vector<Cut> cuts;
    for (int frame = 0; frame < frames; ++frame) cuts.push_back({frame * w, 0, w, h});
    Animate(archive, number,
            MakeImage(Picture::Of(frames * w, h,
                                  [=](int x, int y) {
                                    // Both values must fit in a byte: from 256 on a frame would
                                    // wrap to a lower one, and a number would no longer match in
                                    // Dots.
                                    const host::Rgba dot{static_cast<uint8_t>(x / w),
                                                         static_cast<uint8_t>(number), kDot, 255};
                                    return x % w == 0 && y == 0 ? dot : host::Rgba{};
                                  })),
            {cuts});
  }

  /// "frame@x,y" of each dot of that animation, from the left; the screen is cleared afterwards.
  std::string Dots(int number) {
    const Picture screen = ReadScreen();
    std::string dots;
    // Going by columns first orders the dots by x, and by y only within a column; the expected
    // strings depend on this.
    for (int x = 0; x < screen.width; ++x) {
      for (int y = 0; y < screen.height; ++y) {
        const host::Rgba pixel = screen.At(x, y);
        if (pixel.b != kDot || pixel.g != number) continue;
        dots += (dots.empty() ? "" : " ") + std::to_string(pixel.r) + "@" + std::to_string(x) +
                "," + std::to_string(y);
      }
    }
    Clear();
    return dots;
  }

 private:
  static constexpr uint8_t kDot = 77;
};

}  // namespace game
