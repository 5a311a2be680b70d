#include "framework/io/streams/stream_util.h"

#include <gtest/gtest.h>

#include <functional>

#include "framework/io/streams/serializable.h"
#include "framework/util/geometry/cylinder.h"
#include "framework/util/geometry/point.h"
#include "framework/util/geometry/rect.h"
#include "framework/util/math/fixed_float.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/byte_array_output_stream.h"
#include "javalib/exceptions.h"
#include "tests/framework/io/bytes.h"

namespace velmo::loom {
namespace {

Bytes Written(const std::function<void(OutputStream&)>& write) {
  ByteArrayOutputStream os;
  write(os);
  return os.ToByteArray();
}

/// Delivers a few bytes at a time and can't tell how many are left, as files and sockets do.
class SlowStream : public InputStream {
 public:
  explicit SlowStream(Bytes data) : data_(std::move(data)) {}
  int Read() override { return at_ < data_.size() ? data_[at_++] : -1; }
  int Read(std::span<uint8_t> buffer) override {
    const int first = Read();
    if (first < 0 || buffer.empty()) return -1;
    buffer[0] = static_cast<uint8_t>(first);
    return 1;
  }

 private:
  Bytes data_;
  size_t at_ = 0;
};

TEST(StreamUtil, WritesNumbersWithTheMostSignificantByteFirst) {
  const struct {
    std::function<void(OutputStream&)> write;
    const char* bytes;
  } cases[] = {
      {[](OutputStream& os) { StreamUtil::WriteInt(os, 1); }, "00 00 00 01"},
      {[](OutputStream& os) { StreamUtil::WriteInt(os, -2); }, "FF FF FF FE"},
      {[](OutputStream& os) { StreamUtil::WriteShort(os, -1); }, "FF FF"},
      {[](OutputStream& os) { StreamUtil::WriteLong(os, 1); }, "00 00 00 00 00 00 00 01"},
      {[](OutputStream& os) { StreamUtil::WriteFloat(os, 1); }, "3F 80 00 00"},
      {[](OutputStream& os) { StreamUtil::WriteDouble(os, 1); }, "3F F0 00 00 00 00 00 00"},
      {[](OutputStream& os) { StreamUtil::WriteBoolean(os, true); }, "01"},
      {[](OutputStream& os) { StreamUtil::WriteString(os, u""); }, "00 00 00 00"},
      {[](OutputStream& os) { StreamUtil::WriteString(os, u"é"); }, "00 00 00 02 C3 A9"},
      {[](OutputStream& os) { StreamUtil::WriteString(os, std::nullopt); }, "FF FF FF FF"},
      {[](OutputStream& os) { StreamUtil::Write(os, std::nullopt, true); }, "FF FF FF FF"},
      {[](OutputStream& os) { StreamUtil::WriteVersion(os, 5); }, "56 45 52 00 00 00 05"},
  };
  for (const auto& [write, bytes] : cases) EXPECT_EQ(Written(write), FromHex(bytes));
}

TEST(StreamUtil, ReadsNumbersInTheirLayouts) {
  const auto read = [](const char* bytes, auto reader) {
    ByteArrayInputStream stream(FromHex(bytes));
    return reader(stream);
  };
  EXPECT_EQ(read("01 00 00 00", StreamUtil::ReadInt), 16777216);
  EXPECT_EQ(read("01 00 00 00", StreamUtil::ReadIntLE), 1);
  EXPECT_EQ(read("FE FF", StreamUtil::ReadShortLE), -2);
  EXPECT_EQ(read("FE FF FF FF FF FF FF FF", StreamUtil::ReadLongLE), -2);
  EXPECT_EQ(read("FF FE", StreamUtil::ReadUnsignedShort), 65534);
  EXPECT_EQ(read("02", StreamUtil::ReadBoolean), false);
  EXPECT_EQ(read("00 00 27 10", StreamUtil::ReadFloat_iOS_OLD), 1.0f);
  EXPECT_EQ(read("FF FF D8 F0", StreamUtil::ReadFloat_iOS_OLD), -1.0f);
}

TEST(StreamUtil, SaysHowMuchOfAValueArrived) {
  ByteArrayInputStream stream(Bytes{1, 2, 3});
  try {
    StreamUtil::ReadInt(stream);
    FAIL();
  } catch (const EOFException& e) {
    EXPECT_EQ(e.Message(), u"request[4] read[3]");
  }
  EXPECT_EQ(stream.Available(), 0);
  EXPECT_EQ(StreamUtil::Read(stream), Bytes());
}

TEST(StreamUtil, ReadsBlocksOfAnyStreamWhole) {
  Bytes block(200000);
  for (size_t i = 0; i < block.size(); ++i) block[i] = static_cast<uint8_t>(i * 7);
  SlowStream stream(Written([&](OutputStream& os) {
    StreamUtil::Write(os, block, true);
    StreamUtil::Write(os, std::nullopt, true);
    StreamUtil::Write(os, Bytes(), true);
    StreamUtil::Write(os, block);
  }));
  EXPECT_EQ(StreamUtil::Read(stream, true), block);
  EXPECT_EQ(StreamUtil::Read(stream, true), std::nullopt);
  EXPECT_EQ(StreamUtil::Read(stream, true), Bytes());
  EXPECT_EQ(StreamUtil::Read(stream, false), block);
}

TEST(StreamUtil, DoesNotMakeRoomForADamagedCount) {
  ByteArrayInputStream huge(FromHex("7F FF FF FF 01 02"));
  EXPECT_THROW(StreamUtil::Read(huge, true), EOFException);
  ByteArrayInputStream negative(FromHex("FF FF FF FE 01 02"));
  EXPECT_THROW(StreamUtil::Read(negative, true), InvalidDataException);
  EXPECT_EQ(negative.Available(), 2);
  ByteArrayInputStream array(FromHex("7F FF FF FF 00 00 00 00"));
  EXPECT_THROW(StreamUtil::ReadArray<std::vector<int32_t>>(array), EOFException);
}

TEST(StreamUtil, GivesReadersTheVersionOfTheInnermostMark) {
  ByteArrayInputStream stream(FromHex("56 45 52 00 00 00 05  56 45 52 00 00 00 07  AA"));
  {
    const auto outer = StreamUtil::ReadVersion(stream);
    {
      auto inner = StreamUtil::ReadVersion(stream);
      EXPECT_EQ(stream.Version(), 7);
      inner.Dispose();
      inner.Dispose();
      EXPECT_EQ(stream.Version(), 5);
    }
    EXPECT_EQ(stream.Version(), 5);
  }
  EXPECT_EQ(stream.Version(), 0);
  EXPECT_EQ(stream.Available(), 1);
}

TEST(StreamUtil, LeavesWhatIsNoVersionMarkUnread) {
  for (const char* bytes : {"56 45 52 00 00 03 E9", "56 45 52 FF FF FF FF", "56 45 53 00 00 00 01",
                            "56 45 52 00 00 00"}) {
    ByteArrayInputStream stream(FromHex(bytes));
    const int available = stream.Available();
    const auto version = StreamUtil::ReadVersion(stream);
    EXPECT_EQ(stream.Version(), 0) << bytes;
    EXPECT_EQ(stream.Available(), available) << bytes;
  }
}

TEST(StreamUtil, WritesGeometryWithoutItsEmptyMark) {
  const Bytes bytes = Written([](OutputStream& os) {
    StreamUtil::WritePoint(os, Point(1, 2, 3, true));
    StreamUtil::WriteRectF(os, RectF(1, 2, 3, 4));
    StreamUtil::WriteCylinder(os, Cylinder(1, 2, 3, 4, 5));
    StreamUtil::WriteFixedFloat(os, FixedFloat(2, 56));
  });
  EXPECT_EQ(bytes, FromHex("00000001 00000002 00000003  3F800000 40000000 40400000 40800000"
                           "00000001 00000002 00000003 00000004 00000005  0000000000000100"));
  ByteArrayInputStream stream(bytes);
  EXPECT_EQ(StreamUtil::ReadPoint(stream), Point(1, 2, 3));
  EXPECT_EQ(StreamUtil::ReadRectF(stream), RectF(1, 2, 3, 4));
  EXPECT_EQ(StreamUtil::ReadCylinder(stream), Cylinder(1, 2, 3, 4, 5));
  EXPECT_EQ(StreamUtil::ReadFixedFloat(stream), FixedFloat(2, 56));
}

/// A text that may hold another of its kind.
struct Chain : ISerializable {
  explicit Chain(uint8_t mark = 0) : mark(mark) {}
  void Serialize(OutputStream& os) const override { StreamUtil::WriteByte(os, mark); }
  void Deserialize(InputStream& stream) override {
    mark = StreamUtil::ReadUnsignedByte(stream);
    if (mark == 1) StreamUtil::ReadObject<Chain>(stream);
  }
  uint8_t mark;
};

TEST(StreamUtil, EncodesArraysByTheTypeOfTheirElements) {
  enum class Kind { A, B };
  const auto check = [](const auto& array, int width, const char* expected) {
    using Array = std::remove_cvref_t<decltype(*array)>;
    const Bytes bytes =
        Written([&](OutputStream& os) { StreamUtil::WriteArray(os, array, width); });
    EXPECT_EQ(bytes, FromHex(expected));
    ByteArrayInputStream stream(bytes);
    EXPECT_EQ(StreamUtil::ReadArray<typename Array::value_type>(stream, width), array) << expected;
  };
  using Ints = std::vector<int32_t>;
  using Texts = std::vector<std::optional<std::u16string>>;
  check(std::optional(Ints{1, 2}), 4, "00000002 00000001 00000002");
  check(std::optional(Ints{1, 2}), 1, "02 00000001 00000002");
  check(std::optional(Ints{1}), 8, "00000000 00000001 00000001");
  check(std::optional<Ints>(), 2, "FFFF");
  check(std::optional(std::vector{std::optional(Ints{7}), std::optional<Ints>()}), 4,
        "00000002 00000001 00000007 FFFFFFFF");
  check(std::optional(Texts{u"a", std::nullopt}), 4, "00000002 00000001 61 FFFFFFFF");
  check(std::optional(std::vector{Kind::B, Kind::A}), 2, "0002 00000001 00000000");
  check(std::optional(std::vector{true, false}), 4, "00000002 01 00");
  check(std::optional(std::vector{FixedFloat(1)}), 1, "01 0000000000000064");
  check(std::optional(std::vector{Point(1, 2, 3)}), 1, "01 01 00000001 00000002 00000003");
}

TEST(StreamUtil, MarksObjectsThatAreAbsent) {
  const std::vector<std::optional<Chain>> chains = {Chain(5), std::nullopt, Chain(6)};
  const Bytes bytes = Written([&](OutputStream& os) { StreamUtil::WriteArray(os, chains); });
  EXPECT_EQ(bytes, FromHex("00000003 01 05 00 01 06"));
  ByteArrayInputStream stream(bytes);
  const auto read = StreamUtil::ReadArray<std::optional<Chain>>(stream);
  ASSERT_EQ(read->size(), 3u);
  EXPECT_FALSE((*read)[1]);
  EXPECT_EQ((*read)[2]->mark, 6);

  Chain untouched(9);
  EXPECT_TRUE(StreamUtil::ReadObject(stream, untouched));
  ByteArrayInputStream absent(Bytes{0});
  EXPECT_FALSE(StreamUtil::ReadObject(absent, untouched));
  EXPECT_EQ(untouched.mark, 9);
}

TEST(StreamUtil, RefusesObjectsNestedWithoutEnd) {
  ByteArrayInputStream stream(Bytes(100000, 1));
  EXPECT_THROW(StreamUtil::ReadObject<Chain>(stream), InvalidDataException);
  ByteArrayInputStream shallow(FromHex("01 01 01 01 01 00"));
  EXPECT_TRUE(StreamUtil::ReadObject<Chain>(shallow));
}

TEST(StreamUtil, WritesValuesWithAnArrayMarkedAsPresent) {
  EXPECT_EQ(Written([](OutputStream& os) { StreamUtil::WriteValue(os, std::vector<int32_t>{7}); }),
            FromHex("01 00000001 00000007"));
  EXPECT_EQ(Written([](OutputStream& os) {
              StreamUtil::WriteValue(os, std::optional<std::vector<int32_t>>());
            }),
            FromHex("00"));
  EXPECT_EQ(Written([](OutputStream& os) { StreamUtil::WriteDoubleIntArray(os, std::nullopt); }),
            FromHex("01"));
  EXPECT_EQ(Written([](OutputStream& os) {
              StreamUtil::WriteDoubleIntArray(os, std::vector<std::vector<int32_t>>{{5}});
            }),
            FromHex("00 00000001 00000001 00000005"));
}

TEST(StreamUtil, RefusesArraysThatTheCountCannotHold) {
  EXPECT_EQ(Written([](OutputStream& os) {
              StreamUtil::WriteArray(os, std::vector<int8_t>(126), 1);
            }).size(),
            127u);
  ByteArrayOutputStream os;
  try {
    StreamUtil::WriteArray(os, std::vector<int8_t>(127), 1);
    FAIL();
  } catch (const ArgumentException& e) {
    EXPECT_EQ(e.Message(), u"StreamUtil.WriteArray : out of range 127 >= 127");
  }
  EXPECT_EQ(os.Size(), 0);
}

TEST(StreamUtil, KeepsTheLengthOfAnArrayThatItReadsInto) {
  const Bytes three = Written([](OutputStream& os) {
    StreamUtil::WriteArray(os, std::vector<int32_t>{1, 2, 3});
  });
  std::vector<int32_t> longer = {9, 9, 9, 9, 9};
  ByteArrayInputStream stream(three);
  EXPECT_TRUE(StreamUtil::ReadArray(stream, longer));
  EXPECT_EQ(longer, (std::vector<int32_t>{1, 2, 3, 9, 9}));
  std::vector<int32_t> shorter = {9};
  ByteArrayInputStream again(three);
  EXPECT_TRUE(StreamUtil::ReadArray(again, shorter));
  EXPECT_EQ(shorter, std::vector<int32_t>{1});
  EXPECT_EQ(again.Available(), 0);
  EXPECT_TRUE(StreamUtil::ReadArray(again, shorter));
  EXPECT_EQ(shorter, std::vector<int32_t>{1});
}

TEST(StreamUtil, RunsTheFinalStepsOfTheInnermostGroup) {
  std::string order;
  const auto add = [&order](char mark) {
    StreamUtil::AddFinalDeserialize([&order, mark] {
      order += mark;
      if (mark == 'b') StreamUtil::AddFinalDeserialize([&order] { order += 'c'; });
    });
  };
  add('x');
  StreamUtil::PopFinalDeserialize();
  EXPECT_EQ(order, "");
  StreamUtil::ClearFinalDeserialize();
  StreamUtil::PushFinalDeserialize();
  add('a');
  StreamUtil::PushFinalDeserialize();
  add('b');
  StreamUtil::PopFinalDeserialize();
  EXPECT_EQ(order, "bc");
  StreamUtil::PopFinalDeserialize();
  EXPECT_EQ(order, "bca");
}

}  // namespace
}  // namespace velmo::loom
