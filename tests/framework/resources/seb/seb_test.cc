/*
 * Hands Seb data in both versions of its format and checks what it answers for a frame: sprites,
 * bounds, pixel rectangles and runs of depth. SebFile appends to one buffer in the order of its
 * calls, so these must follow the format: the header, then for each layer its key count and
 * exactly that many keys, and the pixel rectangles last. The builder does not compare the counts
 * with the keys that follow.
 */
#include "framework/resources/seb/seb.h"

#include <gmock/gmock.h>

#include "framework/graphics/depth_info.h"
#include "javalib/exceptions.h"
#include "tests/framework/resources/contents.h"

namespace velmo::loom {
namespace {

using testing::ElementsAre;

/// Writes the newer version of the format, key by key.
class SebFile {
 public:
  SebFile(int layers, int frames) : data_{0xFF} { AppendShorts(data_, {layers, frames}); }

  SebFile& Layer(int keys) {
    AppendShorts(data_, {keys});
    return *this;
  }
  SebFile& Picture(int frame, int x, int y, int w, int h, int flags = 0) {
    AppendShorts(data_, {frame, 0, x, y});
    data_.push_back(0);
    AppendShorts(data_, {300, 2, w, h});
    data_.push_back(static_cast<uint8_t>(flags));
    return *this;
  }
  SebFile& Shape(int frame, int tex, int x, int y, int w, int h, uint32_t color, int blend = 0) {
    AppendShorts(data_, {frame, tex, x, y});
    data_.push_back(static_cast<uint8_t>(blend));
    AppendShorts(data_, {static_cast<int>(color >> 16), static_cast<int>(color & 0xFFFF), w, h});
    return *this;
  }
  SebFile& Mark(int frame, int x, int y, int w, int h) {
    AppendShorts(data_, {frame, Sprite::TEXID_HIDERECT, x, y});
    data_.push_back(0);
    AppendShorts(data_, {w, h});
    return *this;
  }
  SebFile& PixelRects(std::initializer_list<int> values) {
    // The length covers four letters, a count of two bytes and two bytes per value: 6 + 4 * 2 = 14
    // for one rectangle.
    AppendShorts(data_, {0, static_cast<int>(6 + values.size() * 2)});
    for (char c : {'R', 'E', 'C', 'T'}) data_.push_back(static_cast<uint8_t>(c));
    AppendShorts(data_, {static_cast<int>(values.size() / 4)});
    AppendShorts(data_, values);
    return *this;
  }
  // The reference is good only as long as the builder, which for a chain on a temporary means
  // until the end of the full expression.
  const Bytes& Data() const { return data_; }

 private:
  Bytes data_;
};

TEST(SebTest, BetweenTwoKeysOnlyThePlaceChanges) {
  const Seb seb(SebFile(1, 20).Layer(2).Picture(2, 0, 8, 30, 10).Picture(12, 100, -8, 7, 7).Data());
  EXPECT_FALSE(seb.GetSprite(1, 0));
  EXPECT_FALSE(seb.GetSprite(13, 0));
  const Sprite between = seb.GetSprite(7, 0);
  // Frame 7 is 5 of the 10 steps from key 2 to key 12, so X is 100 * 5 / 10 = 50. Y would be 0
  // exactly halfway from 8 to -8, but the cut step leaves it at 1.
  EXPECT_EQ(between.X(), 50);
  EXPECT_EQ(between.Y(), 1) << "steps are cut towards the first key";
  EXPECT_EQ(between.W(), 30);
  EXPECT_EQ(between.U(), 300);
  EXPECT_EQ(seb.GetSprite(5, 0).X(), 30);
  EXPECT_EQ(seb.GetSprite(12, 0).W(), 7);
}

TEST(SebTest, AFrameIsMirroredByItsMarkOrByTheAnimationButNotByBoth) {
  Seb seb(SebFile(1, 6).Layer(2).Picture(0, 10, 0, 20, 4).Picture(5, 10, 0, 20, 4).Data());
  // 10005 asks for frame 5 mirrored: x 10 with width 20 becomes -(10 + 20) = -30. After Reverse
  // the two flips cancel each other.
  EXPECT_EQ(seb.GetSprite(10005, 0).X(), -30);
  EXPECT_TRUE(seb.GetSprite(10005, 0).ReverseU());
  EXPECT_EQ(seb.GetBRect(10005).X, -30);
  seb.Reverse(true, false);
  EXPECT_EQ(seb.GetSprite(10005, 0).X(), 10);
  EXPECT_EQ(seb.GetSprite(5, 0).X(), -30);
  EXPECT_EQ(seb.GetBRect(5), Rect(-30, 0, 20, 4));
  EXPECT_EQ(Seb(seb).GetBRect(5), Rect(10, 0, 20, 4)) << "a copy has flips of its own";
}

TEST(SebTest, TheOlderVersionHasColoursWherePicturesHaveTheirMirroring) {
  Bytes data;
  AppendShorts(data, {1, 2, 2, 0});
  // Without a leading 0xFF the data counts as the older version, where a key is ten shorts and its
  // source and size come before its place.
  AppendShorts(data, {0, 5, 1, 2, 30, 40, 7, 8, 1, 0});
  AppendShorts(data, {1, Sprite::TEXID_FRECT, 0, 0, 3, 4, 5, 6, 0x2011, 0x2233});
  const Seb seb(data);
  EXPECT_THAT(seb.GetSprite(0, 0).Values(), ElementsAre(0, 5, 1, 2, 30, 40, 7, 8, 1, 0, 0, -1));
  EXPECT_EQ(seb.GetSprite(1, 0).Blend(), 1);
  // The lower 24 bits of 0x20112233 arrive unchanged, while the top byte 0x20 comes out as blend 1
  // and alpha 0x80.
  EXPECT_EQ(static_cast<uint32_t>(seb.GetSprite(1, 0).Color()), 0x80112233u);
}

TEST(SebTest, DamagedFilesAreRefused) {
  const Bytes whole = MakeSeb(2, 0, 0, 0, 1, 1);
  for (size_t length = 0; length < whole.size(); ++length) {
    EXPECT_THROW(Seb(std::span(whole).first(length)), std::exception) << length;
  }
  EXPECT_THROW(Seb(Bytes{0xF0, 0, 0, 0, 0}), InvalidDataException);
  // Read as a signed short with the high byte first, 0x80, 0 is a negative number of layers.
  EXPECT_THROW(Seb(Bytes{0xFF, 0x80, 0, 0, 0}), InvalidDataException);

  Bytes crowded = SebFile(0, 1).PixelRects({2, 3, 4, 5}).Data();
  // The whole part takes 18 bytes: two for the zero, two for the length and 14 of content. The low
  // byte of the length is therefore the 15th from the end.
  crowded[crowded.size() - 15] = 6;  // the part's length: no room for the rectangle that it counts
  EXPECT_THROW(Seb{crowded}, InvalidDataException);
}

TEST(SebTest, PixelRectanglesStandInForTheBoundsOfTheFirstFrames) {
  const Seb seb(SebFile(1, 3)
                    .Layer(2)
                    .Picture(0, 0, 0, 10, 10)
                    .Picture(2, 0, 0, 10, 10)
                    .PixelRects({2, 3, 4, 5})
                    .Data());
  EXPECT_EQ(seb.GetPixelRect(0), Rect(2, 3, 4, 5));
  // Only one rectangle was given, so frame 1 falls back to its bounds.
  EXPECT_EQ(seb.GetPixelRect(1), Rect(0, 0, 10, 10));
  EXPECT_EQ(seb.GetPixelRect(), Rect(0, 0, 10, 10));
}

TEST(SebTest, MarksSplitALayerListIntoRunsOfDepth) {
  Seb seb(SebFile(4, 1)
              .Layer(1)
              .Picture(0, 0, 0, 10, 10)
              .Layer(1)
              .Picture(0, 0, 0, 10, 10)
              .Layer(1)
              .Mark(0, 2, 3, 8, 5)
              .Layer(1)
              .Picture(0, 0, 0, 10, 10)
              .Data());
  const auto runs = seb.GetDepthInfo(0, 2, 0);
  ASSERT_EQ(runs.size(), 2u);
  EXPECT_THAT(std::vector({runs[0].start, runs[0].length, runs[0].depth}), ElementsAre(0, 2, 0));
  // Layer 2 is the mark and belongs to no run. Its lower edge, 3 + 5, plus the 2 passed in gives
  // the depth of 10. Its middle gives the place: 2 + 8 / 2 = 6 across and 2 + 3 + 5 / 2 = 7 down.
  EXPECT_THAT(std::vector({runs[1].start, runs[1].length, runs[1].depth}), ElementsAre(3, 1, 10));
  EXPECT_THAT(std::vector({runs[1].x, runs[1].y}), ElementsAre(6, 7));
  EXPECT_TRUE(seb.GetDepthInfo(10005, 1).empty());
}

}  // namespace
}  // namespace velmo::loom
