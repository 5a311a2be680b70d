/*
 * Feeds prepared bytes to the plugin in place of a device's drawing and checks the image made from
 * them. The bytes hold width and height, highest byte first, then four bytes a pixel with alpha in
 * front and the top row first. Missing pictures give no image.
 */
#include "framework/resources/image/image.h"
#include "framework/util/geometry/size.h"
#include "tests/framework/platform/platform_fixture.h"

namespace velmo::loom {
namespace {

using host::Bytes;

using FontTextureTest = PlatformTest;

TEST_F(FontTextureTest, ThePictureOfATextStandsUpright) {
  device_.Say("MakeFontTexture", Bytes{0, 0, 0, 1, 0, 0, 0, 2,  // one pixel wide, two high
                                       255, 255, 0, 0,          // red above
                                       128, 0, 0, 255});        // blue below
  const auto image = VelmoPlugin::MakeFontTexture(u"i", 0, 2);
  ASSERT_TRUE(image);
  EXPECT_THAT(image->GetNativePixels(0, 0, 1, 2),  // from the bottom
              testing::ElementsAre(host::Rgba{0, 0, 255, 128}, host::Rgba{255, 0, 0, 255}));
  EXPECT_EQ(device_.calls.back(), R"(MakeFontTexture("i", 0, 2))");
}

TEST_F(FontTextureTest, NoPictureMeansNoImage) {
  EXPECT_FALSE(VelmoPlugin::MakeFontTexture(u"", 0, 2));
  EXPECT_EQ(VelmoPlugin::GetFontTextureSize(u"", 2), SizeF());
  // The header promises 1 by 2 pixels, so 8 bytes, but only 4 follow; that has to throw.
  device_.Say("MakeFontTextureBold", Bytes{0, 0, 0, 1, 0, 0, 0, 2, 1, 2, 3, 4});
  EXPECT_THROW(VelmoPlugin::MakeFontTextureBold(u"i", 0, 2, 1, 1), InvalidDataException);
}

}  // namespace
}  // namespace velmo::loom
