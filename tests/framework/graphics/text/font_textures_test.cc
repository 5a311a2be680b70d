/*
 * Checks that text pictures drawn by the device are kept and used again until they have gone
 * unused for too long, and that strings can be drawn with them. The recorded calls show how often
 * the device had to draw.
 */
#include "framework/graphics/text/font_textures.h"

#include "tests/framework/graphics/text/text_test.h"
#include "tests/host/device/recording_device.h"

namespace velmo::loom {
namespace {

/// The device draws every text as one white pixel.
class FontTexturesTest : public TextTest {
 protected:
  FontTexturesTest() {
    // The setting is global, so the destructor turns it on again for later tests.
    Config::LOOM_EDITOR = false;
    const host::Bytes pixel{0, 0, 0, 1, 0, 0, 0, 1, 255, 255, 255, 255};
    device_.Say("MakeFontTexture", pixel);
    device_.Say("MakeFontTextureBold", pixel);
  }
  ~FontTexturesTest() override { Config::LOOM_EDITOR = true; }

  host::RecordingDevice device_;
  FontTextures textures_;
};

TEST_F(FontTexturesTest, TheDeviceDrawsATextOnceAsLongAsItIsUsed) {
  const auto image = textures_.Get(u"a", Graphics::WHITE, 12, 0);
  EXPECT_EQ(textures_.Get(u"a", 0x40FFFFFF, 12, 1), image) << "whoever draws it brings the alpha";
  EXPECT_NE(textures_.GetBold(u"a", Graphics::WHITE, 12, 1, 0, 1), image);
  EXPECT_NE(textures_.Get(u"a", Graphics::RED, 12, 1), image);
  // Last used at 1, the picture is 40 old and stays. The Get at 41 renews it, and at 82 it is 41
  // old and goes.
  textures_.RemoveExpired(41);
  EXPECT_EQ(textures_.Get(u"a", Graphics::WHITE, 12, 41), image);
  textures_.RemoveExpired(82);
  EXPECT_TRUE(image->IsDisposed());
  EXPECT_EQ(device_.calls.size(), 3);
}

TEST_F(FontTexturesTest, AreDrawnInPlaceOfLabels) {
  screen_->PushFontTexture(true);
  screen_->DrawString(u"a", 3, 4);
  screen_->PopFontTexture();
  EXPECT_EQ(device_.calls.back(), R"(MakeFontTexture("a", -1, 12))");
  // One pixel is the size of the device's picture; a label would give 5*11.
  EXPECT_THAT(Letters(), testing::ElementsAre("3,4 1*1"));
}

}  // namespace
}  // namespace velmo::loom
