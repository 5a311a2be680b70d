/*
 * Pins the bytes of stored arrays: a mark, 00 for present or 01 for none, then a count of four
 * bytes and the elements, highest byte first. Most cases go through ExpectStoredAs, which checks
 * both directions against one hex text. The others cover the legacy form without marks, arrays
 * fitted to a fixed length, and counts that cannot be true.
 */
#include "game/util/save_arrays.h"

#include <gtest/gtest.h>

#include "javalib/exceptions.h"
#include "tests/game/support/stored_bytes.h"

namespace game {
namespace {

using Ints = std::vector<int32_t>;

// Writing must give exactly these bytes, and reading them must give the value back and leave
// nothing over. A reader that stopped early would shift whatever follows it in a save.
template <typename T>
void ExpectStoredAs(const T& value, void (*write)(OutputStream&, const T&), T (*read)(InputStream&),
                    std::string_view hex) {
  EXPECT_EQ(Written([&](OutputStream& os) { write(os, value); }), Hex(hex));
  ByteArrayInputStream stream(Hex(hex));
  EXPECT_EQ(read(stream), value);
  EXPECT_EQ(stream.Available(), 0);
}

TEST(SaveArrays, StoreAMarkACountAndTheElements) {
  using A = SaveArrays;
  // The type is spelled out because it cannot be deduced from std::nullopt or a plain vector.
  ExpectStoredAs<A::Array<int32_t>>(std::nullopt, A::WriteIntArray, A::ReadIntArray, "01");
  ExpectStoredAs<A::Array<int32_t>>(Ints{}, A::WriteIntArray, A::ReadIntArray, "00 00000000");
  ExpectStoredAs<A::Array<int32_t>>(Ints{1, -1}, A::WriteIntArray, A::ReadIntArray,
                                    "00 00000002 00000001 FFFFFFFF");
  ExpectStoredAs<A::Array<int16_t>>(std::vector<int16_t>{-2}, A::WriteShortArray, A::ReadShortArray,
                                    "00 00000001 FFFE");
  ExpectStoredAs<A::Array<uint8_t>>(Bytes{255, 0}, A::WriteByteArray, A::ReadByteArray,
                                    "00 00000002 FF 00");
  ExpectStoredAs<A::Array<int64_t>>(std::vector<int64_t>{1LL << 32}, A::WriteLongArray,
                                    A::ReadLongArray, "00 00000001 0000000100000000");
  // Each row has a mark of its own, so a missing row and an empty one stay different.
  ExpectStoredAs<A::Table<int32_t>>(std::vector<A::Array<int32_t>>{std::nullopt, Ints{}},
                                    A::WriteIntDoubleArray, A::ReadIntDoubleArray,
                                    "00 00000002 01 00 00000000");
}

TEST(SaveArrays, ReadTheLegacyFormOnlyInsideItsScope) {
  // The first three numbers are one row with one element, without marks. The final 02 is read
  // after the scope has ended, as a mark that is not 00, and so gives no array.
  ByteArrayInputStream stream(Hex("00000001 00000001 00000007  02"));
  {
    const SaveArrays::LegacyForm legacy(true);
    EXPECT_EQ(SaveArrays::ReadIntDoubleArray(stream)->at(0), Ints{7});
  }
  EXPECT_EQ(SaveArrays::ReadIntArray(stream), std::nullopt);
}

TEST(SaveArrays, FitAStoredArrayToTheLengthOfItsDefaults) {
  ByteArrayInputStream stream(Hex("00 00000003 00000005 00000006 00000007  00 00000001 00000005"));
  // All three stored elements are consumed though two are kept, or the next array would start in
  // the wrong place. That one holds a single element and takes the rest from the defaults.
  EXPECT_EQ(SaveArrays::ReadIntArrayLength(stream, {1, 2}), (Ints{5, 6}));
  EXPECT_EQ(SaveArrays::ReadIntArrayLength(stream, {1, 2, 3}), (Ints{5, 2, 3}));
}

TEST(SaveArrays, RefuseACountThatTheBytesCannotHold) {
  // Four bytes cannot hold two thousand million longs. FFFFFFFF is a count of -1, which is refused
  // with a different exception.
  ByteArrayInputStream huge(Hex("00 7FFFFFFF 00000001")), negative(Hex("00 FFFFFFFF"));
  EXPECT_THROW(SaveArrays::ReadLongArray(huge), EOFException);
  EXPECT_THROW(SaveArrays::ReadIntArray(negative), InvalidDataException);
}

}  // namespace

}  // namespace game
