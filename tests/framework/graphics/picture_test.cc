/*
 * Compares what was drawn with an expected picture, pixel by pixel, both held with their first row
 * at the top. ReadScreen turns the rows of the screen around, while Read takes those of an image
 * as they come. Compare checks the sizes, returns at once where the pixels agree, and otherwise
 * saves two PNG files and reports one differing pixel. Resize makes the screen_ that Clear uses,
 * so Clear cannot come before the first Resize.
 */
#include "tests/framework/graphics/picture_test.h"

#include <algorithm>
#include <map>
#include <ostream>

#include "framework/resources/image.h"
#include "host/files/files.h"
#include "host/files/picture.h"
#include "host/gpu/renderer.h"
#include "host/window/screen.h"

namespace host {

void PrintTo(const Rgba& pixel, std::ostream* out) {
  *out << '(' << +pixel.r << ' ' << +pixel.g << ' ' << +pixel.b << ' ' << +pixel.a << ')';
}

}  // namespace host

namespace velmo::loom {
namespace {

using host::Rgba;

const std::map<char, Rgba> kColors{{'.', {0, 0, 0, 255}},
                                   {'#', {255, 255, 255, 255}},
                                   {'r', {255, 0, 0, 255}},
                                   {'g', {0, 255, 0, 255}},
                                   {'b', {0, 0, 255, 255}}};

// Searches the map by its values, since it is keyed by character. A colour has to match in its
// alpha too, or it becomes '?'.
std::string ToText(const Picture& picture) {
  std::string rows;
  for (int y = 0; y < picture.height; ++y) {
    for (int x = 0; x < picture.width; ++x) {
      const auto color = std::ranges::find_if(
          kColors, [&](const auto& entry) { return entry.second == picture.At(x, y); });
      rows += color == kColors.end() ? '?' : color->first;
    }
    rows += '\n';
  }
  return rows;
}

// Row y is taken from row height - 1 - y of the pixels: with a height of 8, row 0 comes from row
// 7.
Picture FromBottomRows(int width, int height, std::span<const Rgba> pixels) {
  return Picture::Of(width, height, [&](int x, int y) {
    return pixels[static_cast<size_t>((height - 1 - y) * width + x)];
  });
}

// Needs a running test, whose suite and name go into the file name. A second difference of the
// same kind in one test writes over the first file.
std::string Save(const Picture& picture, const std::string& kind) {
  const auto* const test = testing::UnitTest::GetInstance()->current_test_info();
  const std::string file =
      testing::TempDir() + test->test_suite_name() + "." + test->name() + "." + kind + ".png";
  const Picture flipped = FromBottomRows(picture.width, picture.height, picture.pixels);
  host::WriteFile(file, host::EncodePng(picture.width, picture.height, flipped.pixels));
  return file;
}

}  // namespace

Picture Picture::Of(int width, int height, const PixelMaker& pixel) {
  Picture picture{width, height, {}};
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) picture.pixels.push_back(pixel(x, y));
  }
  return picture;
}

Picture Picture::FromText(std::string_view rows) {
  Picture picture;
  while (!rows.empty() && rows.front() == '\n') rows.remove_prefix(1);
  for (const char pixel : rows) {
    if (pixel == '\n') {
      ++picture.height;
    } else if (pixel != ' ') {
      picture.pixels.push_back(kColors.at(pixel));
    }
  }
  // Rows are counted by their newlines, so the last one needs its own: "rgb#\nr##b\n" has 8 pixels
  // in 2 rows and is 4 wide. The maximum keeps a text without a newline from dividing by zero.
  picture.width = static_cast<int>(picture.pixels.size()) / std::max(picture.height, 1);
  return picture;
}

void PictureTest::Resize(int width, int height) {
  host::Screen::SetResolution(width, height);
  screen_ = std::make_unique<Graphics>();
  Clear();
}

void PictureTest::Clear() {
  host::Renderer& renderer = host::Renderer::Get();
  renderer.SetTarget(host::Screen::Target());
  renderer.LoadPixelView();
  renderer.Clear({.color = true, .depth = true, .stencil = true}, host::kBlack);
  screen_->ResetRender();
}

Picture PictureTest::ReadScreen() const {
  return FromBottomRows(host::Screen::Width(), host::Screen::Height(), host::Screen::ReadPixels());
}

Picture PictureTest::Read(Image& image) {
  return {image.GetWidth(), image.GetHeight(),
          image.GetPixels(0, 0, image.GetWidth(), image.GetHeight())};
}

void PictureTest::Compare(const Picture& actual, const Picture& expected) {
  ASSERT_EQ(actual.width, expected.width);
  ASSERT_EQ(actual.height, expected.height);
  if (actual.pixels == expected.pixels) return;
  int x = 0, y = 0;
  const Picture difference = Picture::Of(actual.width, actual.height, [&](int at_x, int at_y) {
    const bool same = actual.At(at_x, at_y) == expected.At(at_x, at_y);
    // Of goes row by row from the top, so x and y end up at the last pixel that differs.
    if (!same) x = at_x, y = at_y;
    return same ? Rgba{0, 0, 0, 255} : Rgba{255, 0, 0, 255};
  });
  std::string text = "see " + Save(actual, "actual") + " and " + Save(difference, "difference");
  if (actual.width <= 40) {
    text += "\nactual:\n" + ToText(actual) + "expected:\n" + ToText(expected);
  }
  EXPECT_EQ(actual.At(x, y), expected.At(x, y)) << "at " << x << ", " << y << "; " << text;
}

}  // namespace velmo::loom
