#include "framework/io/intent_util.h"

#include <gtest/gtest.h>

#include "javalib/exceptions.h"
#include "tests/framework/io/bytes.h"

namespace velmo::loom {
namespace {

TEST(IntentUtil, GivesBackWhatItPacked) {
  const std::u16string text = IntentUtil::PackSendData(FromText("bonus=3"));
  EXPECT_EQ(IntentUtil::UnpackReceivedData(text), FromText("bonus=3"));
  EXPECT_EQ(IntentUtil::UnpackReceivedData(IntentUtil::PackSendData({})), Bytes());
}

TEST(IntentUtil, RefusesTextsThatWereChanged) {
  const std::u16string text = IntentUtil::PackSendData(FromText("bonus=3"));
  for (size_t i = 0; i < text.size() - 4; ++i) {
    std::u16string changed = text;
    changed[i] = changed[i] == u'A' ? u'B' : u'A';
    EXPECT_THROW(IntentUtil::UnpackReceivedData(changed), InvalidDataException) << i;
  }
  EXPECT_THROW(IntentUtil::UnpackReceivedData(u"AAAA"), InvalidDataException);
  EXPECT_THROW(IntentUtil::UnpackReceivedData(u"no Base64"), InvalidDataException);
}

}  // namespace
}  // namespace velmo::loom
