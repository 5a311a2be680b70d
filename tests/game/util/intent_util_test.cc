/*
 * Checks the text form in which data is handed over. PackSendData puts a checksum in front of the
 * data, scrambles both and encodes them as Base64; UnpackReceivedData takes these steps back and
 * throws if anything does not fit.
 */
#include "game/util/intent_util.h"

#include <gtest/gtest.h>

#include "framework/io/codecs/base64.h"
#include "framework/io/codecs/crc64.h"
#include "framework/io/codecs/encrypter.h"
#include "framework/io/scramble_keys.h"
#include "game/util/framework.h"
#include "javalib/exceptions.h"

namespace game {
namespace {

const Bytes kData{3, 1, 4, 1, 5, 9, 2, 6, 5};

TEST(IntentUtilTest, GivesBackWhatItPacked) {
  for (const Bytes& data : {kData, Bytes{}, Bytes(1000, 7)}) {
    EXPECT_EQ(IntentUtil::UnpackReceivedData(IntentUtil::PackSendData(data)), data);
  }
}

TEST(IntentUtilTest, TheChecksumStartsWithItsLowestByte) {
  Bytes packed = Base64::Decode(IntentUtil::PackSendData(kData)).value();
  // Undoing the scrambling by hand, in place, lays the checksum open. It covers just the bytes
  // that follow it.
  Encrypter::Decode(packed, ScrambleKeys::Bytes(ScrambleKeys::INTENT));
  const int64_t checksum = CRC64::GetValue(std::span(packed).subspan(CRC64::SIZE));
  for (size_t i = 0; i < CRC64::SIZE; ++i) {
    EXPECT_EQ(packed[i], static_cast<uint8_t>(checksum >> (8 * i))) << i;
  }
}

TEST(IntentUtilTest, RefusesTextsThatWereChanged) {
  const std::u16string text = IntentUtil::PackSendData(kData);
  // The last group of four may hold padding or bits that belong to no byte, so a change there need
  // not alter the data.
  for (size_t i = 0; i < text.size() - 4; ++i) {
    std::u16string changed = text;
    changed[i] = changed[i] == u'A' ? u'B' : u'A';
    EXPECT_THROW(IntentUtil::UnpackReceivedData(changed), Exception) << i;
  }
  // Four characters decode to three bytes, too few for the checksum.
  EXPECT_THROW(IntentUtil::UnpackReceivedData(u"AAAA"), Exception);
  EXPECT_THROW(IntentUtil::UnpackReceivedData(u"no Base64"), Exception);
}

}  // namespace
}  // namespace game
