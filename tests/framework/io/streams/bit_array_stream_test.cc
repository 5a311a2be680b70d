#include "framework/io/streams/bit_array_stream.h"

#include <gtest/gtest.h>

#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

Bytes Pack(std::initializer_list<int> bits) {
  BitArrayOutputStream os;
  for (int bit : bits) os.Write(bit);
  return os.ToByteArray();
}

TEST(BitArrayStream, PacksTheFirstBitLowest) {
  EXPECT_EQ(Pack({1, 0, 1}), Bytes{5});
  EXPECT_EQ(Pack({1, 0, 0, 0, 0, 0, 0, 0}), (Bytes{1, 0}));

  const Bytes packed = {5};
  BitArrayInputStream stream(packed);
  for (int bit : {1, 0, 1, 0, 0, 0, 0, 0, -1}) EXPECT_EQ(stream.Read(), bit);
}

TEST(BitArrayStream, SkipsNoFurtherThanTheEnd) {
  const Bytes two(2);
  BitArrayInputStream stream(two);
  EXPECT_EQ(stream.Skip(20), 16);
  EXPECT_EQ(stream.Read(), -1);
}

TEST(ByteListOutputStream, TakesRangesOutAcrossItsPieces) {
  Bytes data(600);
  for (size_t i = 0; i < data.size(); ++i) data[i] = static_cast<uint8_t>(i % 251);
  ByteListOutputStream os;
  os.Write(data[0]);
  os.Write(std::span(data).subspan(1));
  EXPECT_EQ(os.Size(), 600);
  EXPECT_EQ(os.ToByteArray(), data);
  EXPECT_EQ(os.ToByteArray(250, 10), Bytes(data.begin() + 250, data.begin() + 260));
  EXPECT_EQ(os.ToByteArray(5000, 2), Bytes(2));

  os.Reset();
  os.Write(Bytes{9, 9, 9});
  EXPECT_EQ(os.ToByteArray(0, 5), (Bytes{9, 9, 9, 3, 4}));
  Bytes small(2);
  EXPECT_THROW(os.ToByteArray(0, 3, small), OutOfRangeException);
  os.Close();
  EXPECT_THROW(os.Write(1), InvalidOperationException);
}

}  // namespace
}  // namespace velmo::loom
