/*
 * Checks byte streams in memory and the streams that read and write values on top of them. A read
 * of one byte gives -1 at the end, a read into a buffer gives the count, and a value that is cut
 * short throws. SlowStream stands for a source that never gives more than a byte at once.
 */
#include <gtest/gtest.h>

#include "javalib/byte_array_input_stream.h"
#include "javalib/byte_array_output_stream.h"
#include "javalib/data_input_stream.h"
#include "javalib/data_output_stream.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

/// Gives its bytes one at a time, as a slow source does.
class SlowStream : public InputStream {
 public:
  explicit SlowStream(Bytes bytes) : bytes_(std::move(bytes)) {}
  using InputStream::Read;
  // Bytes are unsigned, so 0xFF comes out as 255 and can't be taken for the end. Overriding this
  // one hides the other overloads, which the using line brings back.
  int Read() override { return next_ < bytes_.size() ? bytes_[next_++] : -1; }

 private:
  Bytes bytes_;
  size_t next_ = 0;
};

TEST(StreamsTest, ReadsAgainFromAMark) {
  const Bytes bytes{0, 1, 2, 3, 4, 5, 6, 7, 8, 9};
  ByteArrayInputStream in(bytes);
  uint8_t four[4];
  EXPECT_EQ(in.Read(four), 4);
  EXPECT_EQ(in.Available(), 6);
  // The limit of 0 isn't enforced: two bytes are read after the mark, and Reset still goes back to
  // 4.
  in.Mark(0);
  in.Read();
  in.Read();
  in.Reset();
  EXPECT_EQ(in.Read(), 4);
  // Just 5 to 9 are left, and Skip tells how many it really passed.
  EXPECT_EQ(in.Skip(100), 5);
  EXPECT_EQ(in.Read(), -1);
  EXPECT_EQ(in.Read(four), -1);
  in.Close();
  EXPECT_THROW(in.Read(), InvalidOperationException);
}

TEST(StreamsTest, ReadsOnlyItsPartOfAnArray) {
  const Bytes bytes{0, 1, 2, 3, 4, 5};
  ByteArrayInputStream in(bytes, 3, 2);
  EXPECT_EQ(in.Read(), 3);
  EXPECT_EQ(in.Read(), 4);
  EXPECT_EQ(in.Read(), -1);
  // Three and four make seven, but the array has six bytes.
  EXPECT_THROW(ByteArrayInputStream(bytes, 3, 4), OutOfRangeException);
}

TEST(StreamsTest, GivesWhatIsLeftBeforeTheEnd) {
  SlowStream in({1, 2, 3});
  uint8_t buffer[8];
  // The buffer has room for eight, so the read goes on byte by byte until the source ends. The
  // next read gives -1 and not 0.
  EXPECT_EQ(in.Read(buffer), 3);
  EXPECT_EQ(in.Read(buffer), -1);
}

TEST(StreamsTest, VersionsOfNestedBlocksComeBack) {
  ByteArrayInputStream in(Bytes{});
  in.PushVersion(3);
  in.PushVersion(5);
  EXPECT_EQ(in.Version(), 5);
  in.PopVersion();
  EXPECT_EQ(in.Version(), 3);
  in.PopVersion();
  // One more pop than pushes does no harm and leaves version 0.
  in.PopVersion();
  EXPECT_EQ(in.Version(), 0);
}

TEST(StreamsTest, ValuesComeBackAsTheyWereWritten) {
  ByteArrayOutputStream bytes;
  DataOutputStream out(bytes);
  out.WriteInt(1);
  out.WriteShort(-2);
  // Written twice, to be read once with its sign and once without: 65536 - 2 = 65534.
  out.WriteShort(-2);
  out.WriteLong(-3);
  out.WriteFloat(1.5f);
  out.WriteDouble(-0.1);
  out.WriteUTF(u"島😀");
  out.WriteBoolean(true);
  out.Close();
  const Bytes written = bytes.ToByteArray();
  // The highest byte comes first: 1 is 00 00 00 01, and -2 is FF FE.
  EXPECT_EQ(Bytes(written.begin(), written.begin() + 6), (Bytes{0, 0, 0, 1, 0xFF, 0xFE}));

  ByteArrayInputStream source(written);
  DataInputStream in(source);
  EXPECT_EQ(in.ReadInt(), 1);
  EXPECT_EQ(in.ReadShort(), -2);
  EXPECT_EQ(in.ReadUnsignedShort(), 65534);
  EXPECT_EQ(in.ReadLong(), -3);
  EXPECT_EQ(in.ReadFloat(), 1.5f);
  EXPECT_EQ(in.ReadDouble(), -0.1);
  EXPECT_EQ(in.ReadUTF(), u"島😀");
  EXPECT_TRUE(in.ReadBoolean());
  // The values before have used up all bytes.
  EXPECT_THROW(in.ReadByte(), EOFException);
}

TEST(StreamsTest, AValueCutShortIsAnError) {
  SlowStream source({0xFF});
  EXPECT_THROW(DataInputStream(source).ReadShort(), EOFException);
  ByteArrayOutputStream bytes;
  // The length is stored in two bytes, so 65535 is the most, and this text has one more. The check
  // comes before any byte is written, so the size stays 0.
  EXPECT_THROW(DataOutputStream(bytes).WriteUTF(std::u16string(65536, u'a')), ArgumentException);
  EXPECT_EQ(bytes.Size(), 0);
}

}  // namespace
}  // namespace velmo::loom
