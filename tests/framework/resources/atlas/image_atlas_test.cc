/*
 * Checks how small pictures are packed into shared atlas textures, moved, taken out again and
 * restored from a saved layout. A picture joins when it is given the atlas id; its region then
 * tells where its pixels lie, and reads go through the atlas. Pictures that find no room keep a
 * texture of their own. The atlases live in a single manager, so each test begins with a fresh
 * atlas and disposes of them at the end.
 */
#include "framework/resources/atlas/image_atlas.h"

#include <gtest/gtest.h>

#include "framework/resources/atlas/image_atlas_manager.h"
#include "host/files/picture.h"
#include "host/gpu/context.h"
#include "tests/support/failures.h"

namespace velmo::loom {
namespace {

constexpr int kId = 3, kSide = 64;

class ImageAtlasTest : public testing::Test {
 protected:
  static void SetUpTestSuite() { host::HeadlessContext::Ensure(); }
  void SetUp() override { CreateAtlas(); }
  void TearDown() override { atlases_.Dispose(); }

  // Using the same id again replaces the atlas with an empty one, which some tests do halfway
  // through.
  void CreateAtlas(int side = kSide) {
    atlases_.CreateImageAtlas(kId, side, side, Image::Format::ARGB32, Image::Filter::Default);
  }

  /// A picture in one colour, which tells it from the others.
  static std::shared_ptr<Image> MakeImage(int width, int height, int color = -1,
                                          std::u16string name = u"") {
    auto image = Image::CreateImage(width, height, Image::Format::ARGB32, Image::Filter::Default);
    image->Clear(color);
    image->SetName(std::move(name));
    return image;
  }

  // The caller has to hold on to the picture for as long as its place should stay taken, since its
  // space is freed when the last pointer goes.
  std::shared_ptr<Image> Pack(int width, int height, int color = -1, std::u16string name = u"") {
    auto image = MakeImage(width, height, color, std::move(name));
    image->SetImageAtlasId(kId);
    return image;
  }

  // Gives (-1, -1) for a picture that has no valid place in an atlas.
  static std::pair<int, int> Place(const std::shared_ptr<Image>& image) {
    const auto& region = image->Region();
    return region && region->Valid ? std::pair(region->X, region->Y) : std::pair(-1, -1);
  }

  ImageAtlas& Atlas() { return *atlases_.GetAtlas(kId); }

  ImageAtlasManager& atlases_ = ImageAtlasManager::GetInstance();
};

using XY = std::pair<int, int>;

TEST_F(ImageAtlasTest, PicturesKeepAPixelApartAndRowsFollowEachOther) {
  const auto first = Pack(30, 10), second = Pack(30, 10), third = Pack(30, 10);
  EXPECT_EQ(Place(first), XY(0, 0));
  EXPECT_EQ(Place(second), XY(31, 0));
  // The third would need 62 + 30 pixels in a row of 64, so it starts a new row at 10 + 1.
  EXPECT_EQ(Place(third), XY(0, 11));
  EXPECT_EQ(Place(Pack(65, 1)), XY(-1, -1));
}

TEST_F(ImageAtlasTest, AMemberIsReadFromTheAtlasAndGetsItsPixelsBack) {
  const int red = static_cast<int>(0xFFFF0000);
  Pack(10, 10);
  const auto image = Pack(4, 4, red);
  // A member gives up its own texture, so its pixels can come only from the atlas.
  EXPECT_EQ(image->GetImage(), nullptr);
  EXPECT_EQ(image->GetARGBPixel(3, 3), red);
  const auto place = image->Region();
  EXPECT_EQ(image->SetImageAtlasId(-1), Image::Result::Success);
  EXPECT_EQ(image->GetTexture2D()->Width(), 4);
  EXPECT_EQ(image->GetARGBPixel(3, 3), red);
  // The picture lay beside the first one, from x = 11 to 14. Its pixels must be cleared when it
  // leaves.
  EXPECT_EQ(Atlas().GetImage()->GetARGBPixel(12, 0), 0);
}

TEST_F(ImageAtlasTest, AFreeSpaceIsUsedFirstWhenItFitsClosely) {
  const struct {
    int width, height;
    bool fits;
  } cases[] = {{20, 20, true}, {20, 5, true}, {18, 18, true}, {15, 19, false}};
  for (const auto& c : cases) {
    CreateAtlas();
    auto gone = Pack(20, 20);
    const auto other = Pack(20, 20);
    // Dropping the last pointer frees the space, while the neighbour keeps its own.
    gone = nullptr;
    EXPECT_EQ(Place(Pack(c.width, c.height)) == XY(0, 0), c.fits) << c.width << "x" << c.height;
  }
}

TEST_F(ImageAtlasTest, ALayoutTextBringsPicturesBackToTheirPlaces) {
  std::vector<std::shared_ptr<Image>> images;
  for (const char16_t name : u"abc") {
    // The literal's closing zero is part of the loop and has to be skipped. The heights become 11,
    // 12 and 10, and the letter serves as the colour too.
    if (name) images.push_back(Pack(20, 10 + name % 3, name, std::u16string(1, name)));
  }
  const auto tooLarge = Pack(60, 60, 1, u"large");
  std::vector<XY> places;
  for (const auto& image : images) places.push_back(Place(image));
  const std::u16string hint = Atlas().GetHint();

  CreateAtlas();
  Atlas().SetHint(hint);
  // The hint reserves the places by name and size, so a picture it does not know must go elsewhere
  // even when it comes first.
  const auto stranger = Pack(20, 20, 7, u"stranger");
  // Going backwards shows that the places come from the hint and not from the order of arrival.
  for (size_t i = images.size(); i-- > 0;) {
    EXPECT_EQ(images[i]->SetImageAtlasId(kId), Image::Result::Success);
    EXPECT_EQ(Place(images[i]), places[i]);
  }
  EXPECT_EQ(stranger->GetARGBPixel(19, 19), 7);
  EXPECT_EQ(tooLarge->SetImageAtlasId(kId), Image::Result::Success);
  // Finding no room is no error: the call succeeds and the picture keeps its own texture.
  EXPECT_NE(tooLarge->GetImage(), nullptr);
  // A second picture of that name and size gets a place of its own.
  const auto twin = Pack(images[0]->GetWidth(), images[0]->GetHeight(), 9, u"a");
  EXPECT_NE(Place(twin), Place(images[0]));
  EXPECT_EQ(images[0]->GetARGBPixel(0, 0), 'a');
}

TEST_F(ImageAtlasTest, ADamagedLayoutTextReservesNothing) {
  // A layout has a line with 0, the number of pictures, and then a line with name, x, y, width and
  // height for each. One bad line discards the sound ones too, or picture a would land at x = 20
  // in the fifth text. The last three leave the atlas of 64 x 64, the final one with a sum that
  // overflows an int.
  const char16_t* const texts[] = {
      u"",
      u"x",
      u"2000000000\n0,0",
      u"0\n1\na,0,0,10",
      u"0\n2\na,20,0,10,10\nb,0,0,ten,10",
      u"0\n1\na,60,0,10,10",
      u"0\n1\na,-5,0,10,10",
      u"0\n1\na,0,2147483647,10,10",
  };
  for (const char16_t* const text : texts) {
    CreateAtlas();
    Atlas().SetHint(text);
    EXPECT_EQ(Place(Pack(10, 10, 5, u"a")), XY(0, 0)) << testing::PrintToString(text);
  }
  ExpectFailure("layout text");
}

TEST_F(ImageAtlasTest, CompactionClosesGapsAndKeepsEveryPicture) {
  std::vector<std::shared_ptr<Image>> images;
  for (int i = 0; i < 12; ++i) images.push_back(Pack(12 + i % 3, 8 + i % 4, i + 1));
  // The list closes up after each removal, so this takes out every second picture and leaves gaps
  // all over the atlas.
  for (int i = 0; i < 6; ++i) images.erase(images.begin() + i);
  Atlas().Compaction();
  EXPECT_EQ(Atlas().GetAtlasInfo().fragmentPixels, 0);
  for (const auto& image : images) {
    const int width = image->GetWidth(), height = image->GetHeight();
    const std::vector<int> pixels = image->GetARGBPixels(0, 0, width, height);
    // Each picture has one colour other than 0, so a foreign or empty pixel inside it would show
    // that it was moved wrongly.
    EXPECT_EQ(pixels, std::vector<int>(pixels.size(), pixels[0]));
    EXPECT_NE(pixels[0], 0);
  }
}

TEST_F(ImageAtlasTest, WhatIsOverGoesToTheNextAtlases) {
  ImageList images;
  for (int i = 0; i < 5; ++i) images.push_back(MakeImage(40, 40, i + 1));
  // Two pictures of 40 pixels do not fit side by side in 64, so each atlas takes one. With three
  // atlases allowed, the last two pictures stay outside and keep their pixels.
  atlases_.ImageToAtlas(kId, 3, kSide, images, nullptr);
  std::vector<int> ids;
  for (const auto& image : images) {
    ids.push_back(Place(image) == XY(0, 0) ? image->ImageAtlasId() : -1);
  }
  EXPECT_EQ(ids, (std::vector{3, 4, 5, -1, -1}));
  EXPECT_EQ(images[4]->GetARGBPixel(0, 0), 5);
}

TEST_F(ImageAtlasTest, AReadyMadeAtlasGivesPicturesByFileAndSize) {
  const auto sheet = MakeImage(32, 32, 8);
  sheet->Clear(16, 0, 4, 2, 5);
  atlases_.LoadImageAtlas(kId, sheet, u"0\n2\nui/a.png,16,0,4,2,3\nb.png,0,0,4,2", {{u"b"}});
  // The file has the right size but blank pixels, so the 5 found below must come from the sheet.
  // The alpha type of 3 is the sixth value of the layout line.
  const Bytes file = host::EncodePng(4, 2, std::vector<host::Rgba>(8));
  const auto image = atlases_.LoadImageFromAtlas(u"ui/a.png", file);
  ASSERT_NE(image, nullptr);
  EXPECT_EQ(image->GetWidth(), 4);
  EXPECT_EQ(image->GetAlphaType(), 3);
  EXPECT_EQ(image->GetARGBPixels(0, 0, 4, 2), std::vector(8, 5));
  // This one is in the layout with the right size and still is not given out; it is named, without
  // its extension, in the last argument of LoadImageAtlas.
  EXPECT_EQ(atlases_.LoadImageFromAtlas(u"b.png", file), nullptr);
  image->Dispose();
  // Disposing of a picture must leave the sheet intact for the next request.
  EXPECT_EQ(atlases_.LoadImageFromAtlas(u"ui/a.png", file)->GetARGBPixel(0, 0), 5);
}

}  // namespace
}  // namespace velmo::loom
