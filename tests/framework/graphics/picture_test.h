/*
 * Lets a test draw through Graphics without a window and check the result against a picture
 * written as text. The suite first makes sure of a headless context, then each test starts with a
 * fresh, cleared screen_ of 12 by 8 pixels. What a test draws is read back by ReadScreen, turned
 * so that its first row is the top one, and handed to Compare. Picture is the form that both sides
 * share, so images, screens and texts can be compared with each other.
 */
#pragma once

#include <gmock/gmock.h>

#include <algorithm>
#include <functional>
#include <map>
#include <memory>
#include <ostream>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "framework/graphics/graphics.h"
#include "framework/resources/image/image.h"
#include "host/files/files.h"
#include "host/files/picture.h"
#include "host/gpu/context.h"
#include "host/gpu/renderer.h"
#include "host/window/screen.h"
#include "tests/framework/package_key.h"

namespace host {

inline void PrintTo(const Rgba& pixel, std::ostream* out) {
  *out << '(' << +pixel.r << ' ' << +pixel.g << ' ' << +pixel.b << ' ' << +pixel.a << ')';
}

}  // namespace host

namespace velmo::loom {

/// Pixels by their place from the top left.
struct Picture {
  int width = 0, height = 0;
  std::vector<host::Rgba> pixels;

  // Rows lie one after another: at a width of 12 the pixel 3, 2 is number 27. Nothing checks the
  // range, so x and y have to lie within the picture.
  host::Rgba& At(int x, int y) { return pixels[static_cast<size_t>(y * width + x)]; }
  const host::Rgba& At(int x, int y) const { return pixels[static_cast<size_t>(y * width + x)]; }

  // Calls pixel(x, y) along each row from the left and through the rows from the top, which is the
  // order At relies on.
  template <typename MakePixel>
  static Picture Of(int width, int height, MakePixel pixel) {
    Picture picture{width, height, {}};
    for (int y = 0; y < height; ++y) {
      for (int x = 0; x < width; ++x) picture.pixels.push_back(pixel(x, y));
    }
    return picture;
  }

  /// A character a pixel and a line a row: '.' black, '#' white, 'r', 'g' and 'b'.
  static Picture FromText(std::string_view rows) {
    Picture picture;
    for (const char pixel : rows) {
      if (pixel != '\n') {
        // A character without a colour, a space among them, makes at() throw std::out_of_range.
        picture.pixels.push_back(Colors().at(pixel));
      } else if (!picture.pixels.empty()) {
        // A row counts at its newline, so the last row needs one as well. Newlines before the
        // first pixel are passed over, which lets a raw string begin on a line of its own.
        ++picture.height;
      }
    }
    // 280 pixels with 14 newlines are 20 wide. Without a newline the height stays 0, and the
    // maximum avoids a division by zero.
    picture.width = static_cast<int>(picture.pixels.size()) / std::max(picture.height, 1);
    return picture;
  }

  /// '?' stands for any other colour.
  std::string ToText() const {
    std::string rows;
    for (int y = 0; y < height; ++y) {
      for (int x = 0; x < width; ++x) {
        const auto color = std::ranges::find_if(
            Colors(), [&](const auto& entry) { return entry.second == At(x, y); });
        rows += color == Colors().end() ? '?' : color->first;
      }
      rows += '\n';
    }
    return rows;
  }

  // Swaps top and bottom and leaves left and right alone. It serves both ways: for rows read from
  // the screen and for rows handed to the PNG encoder.
  Picture Flipped() const {
    return Of(width, height, [this](int x, int y) { return At(x, height - 1 - y); });
  }

 private:
  // The map is made at the first call and lives until the program ends, so the reference stays
  // good.
  static const std::map<char, host::Rgba>& Colors() {
    static const std::map<char, host::Rgba> colors{{'.', {0, 0, 0, 255}},
                                                   {'#', {255, 255, 255, 255}},
                                                   {'r', {255, 0, 0, 255}},
                                                   {'g', {0, 255, 0, 255}},
                                                   {'b', {0, 0, 255, 255}}};
    return colors;
  }
};

/// Draws on a small screen without a window and looks at the result. Where it is not as expected,
/// the actual picture and the one of the differences are left as PNG files.
class PictureTest : public testing::Test {
 protected:
  static constexpr int kWidth = 12, kHeight = 8;

  // Runs once, before the first test object of the suite is made, so even the members of a fixture
  // can rely on the context.
  static void SetUpTestSuite() {
    host::HeadlessContext::Ensure();
    UnlockPackage();
  }
  void SetUp() override { Resize(kWidth, kHeight); }

  /// A new black screen and a context readied for it.
  void Resize(int width, int height) {
    host::Screen::SetResolution(width, height);
    // Comes after the new resolution and before Clear, which calls ResetRender on this object.
    screen_ = std::make_unique<Graphics>();
    Clear();
  }

  void Clear() {
    host::Renderer& renderer = host::Renderer::Get();
    renderer.SetTarget(host::Screen::Target());
    renderer.LoadPixelView();
    renderer.Clear({.color = true, .depth = true, .stencil = true}, host::kBlack);
    screen_->ResetRender();
  }

  static Picture ReadScreen() {
    const Picture rowsFromBelow{host::Screen::Width(), host::Screen::Height(),
                                host::Screen::ReadPixels()};
    return rowsFromBelow.Flipped();
  }
  static Picture Read(Image& image) {
    return {image.GetWidth(), image.GetHeight(),
            image.GetPixels(0, 0, image.GetWidth(), image.GetHeight())};
  }
  // Hands over the rows from the top without turning them, just as Read takes them back.
  static std::shared_ptr<Image> MakeImage(const Picture& picture) {
    auto image = Image::CreateImage(picture.width, picture.height, Image::Format::ARGB32,
                                    Image::Filter::Point);
    image->SetPixels(0, 0, picture.width, picture.height, picture.pixels);
    return image;
  }
  static std::shared_ptr<Image> MakeImage(std::string_view rows) {
    return MakeImage(Picture::FromText(rows));
  }

  static void ExpectPicture(std::string_view rows) {
    Compare(ReadScreen(), Picture::FromText(rows));
  }
  static void Compare(const Picture& actual, const Picture& expected) {
    // A failed ASSERT leaves Compare alone, not the test that called it. Without these two the
    // loop below could read past the smaller picture.
    ASSERT_EQ(actual.width, expected.width);
    ASSERT_EQ(actual.height, expected.height);
    if (actual.pixels == expected.pixels) return;
    const Picture difference = Picture::Of(actual.width, actual.height, [&](int x, int y) {
      const bool same = actual.At(x, y) == expected.At(x, y);
      return same ? host::Rgba{0, 0, 0, 255} : host::Rgba{255, 0, 0, 255};
    });
    // Finds the first difference in reading order. Its index is turned back into a place below: 27
    // at a width of 12 is 3, 2.
    const auto at = std::ranges::mismatch(actual.pixels, expected.pixels);
    const auto index = static_cast<int>(at.in1 - actual.pixels.begin());
    std::string text = "see " + Save(actual, "actual") + " and " + Save(difference, "difference");
    if (actual.width <= 40) {
      text += "\nactual:\n" + actual.ToText() + "expected:\n" + expected.ToText();
    }
    EXPECT_EQ(*at.in1, *at.in2) << "at " << index % actual.width << ", " << index / actual.width
                                << "; " << text;
  }

  std::unique_ptr<Graphics> screen_;

 private:
  static std::string Save(const Picture& picture, const std::string& kind) {
    const auto* const test = testing::UnitTest::GetInstance()->current_test_info();
    const std::string file =
        testing::TempDir() + test->test_suite_name() + "." + test->name() + "." + kind + ".png";
    host::WriteFile(file, host::EncodePng(picture.width, picture.height, picture.Flipped().pixels));
    return file;
  }
};

}  // namespace velmo::loom
