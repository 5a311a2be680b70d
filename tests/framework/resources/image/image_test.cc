/*
 * Checks the life of a picture's texture and the operations on its pixels. A picture made from a
 * file keeps the encoded bytes, gets its texture when it is drawn and can lose it again after a
 * number of paints; one created empty has nothing to come back from. Config::checkCount_ is the
 * clock for this, and each paint moves it on by one. The other tests cover sizes read from
 * headers, alpha types, pixel order, scaling and palettes.
 */
#include "framework/resources/image/image.h"

#include <gtest/gtest.h>

#include "framework/settings/config.h"
#include "host/files/picture.h"
#include "host/gpu/context.h"
#include "javalib/exceptions.h"
#include "tests/support/failures.h"

namespace velmo::loom {
namespace {

constexpr host::Rgba kClear{}, kRed{255, 0, 0, 255}, kFaint{0, 0, 255, 100};
constexpr auto kAnyFormat = Image::Format::Default;
constexpr auto kAnyFilter = Image::Filter::Default;

Bytes Png(int width, int height, std::vector<host::Rgba> pixels) {
  return host::EncodePng(width, height, pixels);
}

class ImageTest : public testing::Test {
 protected:
  static void SetUpTestSuite() { host::HeadlessContext::Ensure(); }
  // The counter is static, so each test starts it from the same number.
  void SetUp() override { Config::checkCount_ = 100; }

  /// What the program does in every paint.
  static void Paint(Image* drawn = nullptr) {
    ++Config::checkCount_;
    if (drawn) {
      drawn->CheckUse();
      // The counter has moved already, so the stamp carries the number of this paint, and the
      // sweep below finds the picture in use.
      drawn->Stamp();
    }
    Image::UnuseExpirationImages();
  }
};

TEST_F(ImageTest, ATextureLivesWhileThePictureIsDrawnAndComesBack) {
  const auto image = std::make_shared<Image>(Png(1, 1, {kRed}), kAnyFormat, kAnyFilter);
  image->SetExpiration(true, 40);
  EXPECT_EQ(image->GetImage(), nullptr);
  Paint(image.get());
  for (int i = 0; i < 40; ++i) Paint();
  EXPECT_NE(image->GetImage(), nullptr);
  // The picture outlives 40 paints without being drawn and goes in the 41st.
  Paint();
  EXPECT_EQ(image->GetImage(), nullptr);
  Paint(image.get());
  EXPECT_EQ(image->GetARGBPixel(0, 0), static_cast<int>(0xFFFF0000));
}

TEST_F(ImageTest, ACreatedPictureStaysUntilItMayExpireAndIsThenGoneForGood) {
  const auto image = Image::CreateImage(4, 4, kAnyFormat, kAnyFilter);
  for (int i = 0; i < 50; ++i) Paint();
  ASSERT_NE(image->GetImage(), nullptr);
  EXPECT_EQ(image->GetImage()->Format(), host::PixelFormat::kRgb24);
  // It has gone undrawn for 50 paints, so it is overdue as soon as it may expire, and the next
  // paint disposes of it.
  image->SetExpiration(true, 20);
  Paint();
  EXPECT_TRUE(image->IsDisposed());
  // With no encoded file behind it, drawing can't bring it back.
  Paint(image.get());
  EXPECT_EQ(image->GetImage(), nullptr);
}

TEST_F(ImageTest, TheLeastRecentlyDrawnPictureMakesRoom) {
  std::vector<std::shared_ptr<Image>> images;
  Image::SetSourceImageMaxCount(2);
  for (int i = 0; i < 3; ++i) {
    images.push_back(std::make_shared<Image>(Png(1, 1, {kRed}), kAnyFormat, kAnyFilter));
    Paint(images.back().get());
    // Drawing the first picture again each time leaves the second as the least recently drawn when
    // the third one exceeds the limit of 2.
    Paint(images.front().get());
  }
  // The limit is static, so it is changed before the checks and can't act on other tests.
  Image::SetSourceImageMaxCount(0);
  EXPECT_NE(images[0]->GetImage(), nullptr);
  EXPECT_EQ(images[1]->GetImage(), nullptr);
  EXPECT_NE(images[2]->GetImage(), nullptr);
}

TEST_F(ImageTest, ADamagedFileIsAnErrorWhenLoadedAndNothingWhenDrawn) {
  Bytes cut = Png(8, 8, std::vector(64, kFaint));
  // A PNG's signature and header chunk take 33 bytes, so 40 leave the size readable but not the
  // pixels. That is why the constructor accepts this file and refuses the three bytes below.
  cut.resize(40);
  EXPECT_THROW(Image::Load(cut, kAnyFormat, kAnyFilter), InvalidDataException);
  const auto image = std::make_shared<Image>(cut, kAnyFormat, kAnyFilter);
  image->CheckUse();
  EXPECT_EQ(image->GetImage(), nullptr);
  EXPECT_THROW(Image(Bytes{1, 2, 3}, kAnyFormat, kAnyFilter), InvalidDataException);
  ExpectFailure("can't be decoded");
}

TEST_F(ImageTest, HeadersTellTheSizeWithoutDecoding) {
  EXPECT_EQ(Image::GetAreaSize(Png(3, 2, std::vector(6, kRed))), (Image::Size{3, 2}));
  // GIF sizes have the low byte first: 5 + 1 * 256 is 261.
  EXPECT_EQ(Image::GetAreaSize(Bytes{'G', 'I', 'F', '8', '9', 'a', 5, 1, 7, 0}),
            (Image::Size{261, 7}));
  // A table, then a progressive frame of 9 x 6.
  const Bytes jpeg{0xFF, 0xD8, 0xFF, 0xC4, 0, 3, 0, 0xFF, 0xC2, 0, 11, 8, 0, 6, 0, 9};
  // JPEG puts the high byte first and the height before the width. The table has to be skipped by
  // its length to reach the frame.
  EXPECT_EQ(Image::GetAreaSize(jpeg), (Image::Size{9, 6}));
  // Twelve bytes end just before the height.
  EXPECT_THROW(Image::GetAreaSize(std::span(jpeg).first(12)), InvalidDataException);
}

TEST_F(ImageTest, AlphaTypesFollowThePixels) {
  // Only clear and solid pixels make a picture ALPHATEST. A faint pixel makes it TRANSPARENT, or
  // OPATRANS when solid ones are there as well.
  const struct {
    std::vector<host::Rgba> pixels;
    int type;
  } cases[] = {
      {{kRed, kRed}, Image::ALPHATYPE_OPAQUE},
      {{kRed, kClear}, Image::ALPHATYPE_ALPHATEST},
      {{kFaint, kClear}, Image::ALPHATYPE_TRANSPARENT},
      {{kFaint, kRed}, Image::ALPHATYPE_OPATRANS},
  };
  for (const auto& c : cases) {
    const auto image = Image::Load(Png(2, 1, c.pixels), kAnyFormat, kAnyFilter);
    EXPECT_EQ(image->GetAlphaType(), c.type);
  }
}

TEST_F(ImageTest, PixelsCountFromTheTopLeft) {
  const auto image = Image::CreateImage(3, 2, Image::Format::ARGB32, kAnyFilter);
  image->SetARGBPixels(1, 0, 2, 2, std::vector{1, 2, 3, 4});
  EXPECT_EQ(image->GetARGBPixels(0, 0, 3, 2), (std::vector{0, 1, 2, 0, 3, 4}));
  EXPECT_EQ(image->GetARGBPixel(2, 0), 2);
  // Row 0 of the texture is the picture's lower row, whose last pixel is 4.
  EXPECT_EQ(image->GetTexture2D()->Pixel(2, 0).b, 4);  // textures count from the bottom
  EXPECT_THROW(image->SetARGBPixel(3, 0, 1), OutOfRangeException);
}

TEST_F(ImageTest, WholePicturesChange) {
  const int magenta = 0xFF00FF;
  const auto image = std::make_shared<Image>(std::vector{magenta, 1, 2, magenta}, 2, 2,
                                             Image::Format::RGB24, kAnyFilter);
  // Naming the colour changes nothing until transparency is enabled. Pixels of that colour then
  // have alpha 0 and the others 255.
  image->SetTransparentColor(magenta);
  EXPECT_EQ(image->GetAlphaType(), Image::ALPHATYPE_OPAQUE);
  image->SetTransparentEnabled(true);
  EXPECT_EQ(image->GetAlphaType(), Image::ALPHATYPE_ALPHATEST);
  const int one = static_cast<int>(0xFF000001), two = static_cast<int>(0xFF000002);
  EXPECT_EQ(image->GetARGBPixels(0, 0, 2, 2), (std::vector{magenta, one, two, magenta}));

  // The last four numbers choose the source area, here the right column of 1 and magenta, which is
  // stretched to four pixels in width.
  image->Resize(4, 2, 1, 0, 1, 2);
  EXPECT_EQ(image->GetARGBPixels(0, 0, 4, 2),
            (std::vector{one, one, one, one, magenta, magenta, magenta, magenta}));
  image->SetAlpha(128);
  EXPECT_EQ(image->GetAlphaType(), Image::ALPHATYPE_TRANSPARENT);
  // The alpha replaces that of each pixel, so the magenta row that was transparent becomes solid
  // too.
  image->SetAlpha(255);
  EXPECT_EQ(image->GetAlphaType(), Image::ALPHATYPE_OPAQUE);
}

TEST_F(ImageTest, TexturesScaleInPlace) {
  const auto reds = [](const std::vector<uint8_t>& source, int width, Image::Filter filter) {
    host::PixelTexture texture(static_cast<int>(source.size()), 1, host::PixelFormat::kArgb32);
    for (int x = 0; x < texture.Width(); ++x) {
      texture.SetPixel(x, 0, {source[static_cast<size_t>(x)], 0, 0, 255});
    }
    Image::Resize(texture, width, 3, filter);
    std::vector<int> reds;
    // Reading the last of the three rows shows that the single source row was stretched downwards
    // as well.
    for (int x = 0; x < width; ++x) reds.push_back(texture.Pixel(x, 2).r);
    return reds;
  };
  EXPECT_EQ(reds({0, 100}, 4, Image::Filter::Point), (std::vector{0, 0, 100, 100}));
  // The source position is x * (2 - 1) / 4, so the steps are a quarter and the last pixel stops at
  // 75, short of 100. With a single source pixel the position stays 0 and there is no neighbour to
  // blend with.
  EXPECT_EQ(reds({0, 100}, 4, Image::Filter::Bilinear), (std::vector{0, 25, 50, 75}));
  EXPECT_EQ(reds({7}, 2, Image::Filter::Bilinear), (std::vector{7, 7}));
}

TEST_F(ImageTest, PalettesReplaceTheColoursOfAGifOnly) {
  Bytes gif{'G', 'I', 'F', '8', '9', 'a', 1, 0, 1, 0, 0, 0, 0};
  gif.insert(gif.end(), {0x21, 0xF9, 4, 0, 0, 0, 0, 0});        // a graphic control extension
  // The flag 0x80 announces a table of two colours, that is six bytes. The header has no table, so
  // the extension must be stepped over to find this one.
  gif.insert(gif.end(), {0x2C, 0, 0, 0, 0, 1, 0, 1, 0, 0x80});  // an image with its own table
  const size_t table = gif.size();
  gif.insert(gif.end(), {0, 0, 0, 0, 0, 0, 99});
  // Nine bytes are offered, but just six may be written; the 99 behind the table shows whether
  // more were.
  Image::OverwritePaletteData(gif, Bytes{1, 2, 3, 4, 5, 6, 7, 8, 9});
  EXPECT_EQ(Bytes(gif.begin() + static_cast<ptrdiff_t>(table), gif.end()),
            (Bytes{1, 2, 3, 4, 5, 6, 99}));
  // Only two of the table's six bytes are left here, and such a file must stay as it is instead of
  // being written past its end.
  Bytes cut(gif.begin(), gif.begin() + static_cast<ptrdiff_t>(table) + 2);
  const Bytes before = cut;
  Image::OverwritePaletteData(cut, Bytes{7, 7, 7});
  EXPECT_EQ(cut, before);
}

}  // namespace
}  // namespace velmo::loom
