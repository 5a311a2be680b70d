#pragma once

#include <gmock/gmock.h>

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "framework/graphics/graphics.h"
#include "host/gpu/context.h"
#include "host/gpu/texture.h"

namespace velmo::loom {

/// Pixels by their place from the top left.
struct Picture {
  int width = 0, height = 0;
  std::vector<host::Rgba> pixels;

  host::Rgba& At(int x, int y) { return pixels[static_cast<size_t>(y * width + x)]; }
  const host::Rgba& At(int x, int y) const { return pixels[static_cast<size_t>(y * width + x)]; }

  /// Draws one with a character a pixel and a line a row: '.' black, '#' white, 'r', 'g' and 'b'.
  static Picture FromText(std::string_view rows);
  using PixelMaker = std::function<host::Rgba(int x, int y)>;
  static Picture Of(int width, int height, const PixelMaker& pixel);
};

/// Draws on a small screen without a window and looks at the result. Where it is not as expected,
/// the actual picture and the one of the differences are left as PNG files.
class PictureTest : public testing::Test {
 protected:
  static constexpr int kWidth = 12, kHeight = 8;

  static void SetUpTestSuite() { static const host::HeadlessContext context; }

  void SetUp() override { Resize(kWidth, kHeight); }
  /// A new black screen and a context readied for it.
  void Resize(int width, int height);
  void Clear();

  Picture ReadScreen() const;
  static Picture Read(Image& image);
  void ExpectPicture(const Picture& expected) { Compare(ReadScreen(), expected); }
  void ExpectPicture(std::string_view rows) { ExpectPicture(Picture::FromText(rows)); }
  static void Compare(const Picture& actual, const Picture& expected);

  std::unique_ptr<Graphics> screen_;
};

}  // namespace velmo::loom

namespace host {

void PrintTo(const Rgba& pixel, std::ostream* out);

}  // namespace host
