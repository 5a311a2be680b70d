/*
 * Checks the encrypter, which combines data in place with a repeating key by XOR, and the order in
 * which its default keys apply. The default key is shared state, so the fixture sets it again
 * after each test.
 */
#include "framework/io/codecs/encrypter.h"

#include <gtest/gtest.h>

#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

// Takes its argument by value, because Encode changes the bytes it is given.
Bytes WithDefaultKey(Bytes data) {
  Encrypter::Encode(data);
  return data;
}

class EncrypterTest : public testing::Test {
 protected:
  void TearDown() override { Encrypter::SetEncryptionKey(Bytes{0}); }
};

TEST_F(EncrypterTest, RepeatsTheKeyFromTheFirstByteOn) {
  for (const size_t keyLength : {1, 2, 7, 44, 1000, 3000}) {
    Bytes key(keyLength);
    for (size_t i = 0; i < key.size(); ++i) key[i] = static_cast<uint8_t>(i * 31 + 5);
    for (const size_t length : {0, 1, 45, 5000}) {
      Bytes data(length, 0x40);
      Encrypter::Encode(data, key);
      // With a key of 7 bytes, byte 7 meets key[0] again.
      for (size_t i = 0; i < length; ++i) ASSERT_EQ(data[i], 0x40 ^ key[i % keyLength]);
    }
  }
}

TEST_F(EncrypterTest, RefusesAnEmptyKeyOnceThereIsAByteToScramble) {
  Bytes data;
  EXPECT_NO_THROW(Encrypter::Encode(data, Bytes{}));
  data = {1};
  EXPECT_THROW(Encrypter::Encode(data, Bytes{}), OutOfRangeException);
}

TEST_F(EncrypterTest, KeepsTheDefaultKeysInOrder) {
  EXPECT_EQ(WithDefaultKey({1, 2}), (Bytes{1, 2}));
  Encrypter::RestoreKey();
  Encrypter::SetEncryptionKey(Bytes{0x10});
  Encrypter::BackupKey();
  Encrypter::PushEncryptionKey(Bytes{0x20});
  Encrypter::PushEncryptionKey(Bytes{0x30});
  // A zero byte comes out as the key itself, which shows the key in use.
  EXPECT_EQ(WithDefaultKey({0}), Bytes{0x30});
  Encrypter::PopEncryptionKey();
  EXPECT_EQ(WithDefaultKey({0}), Bytes{0x20});
  Encrypter::PopEncryptionKey();
  // One pop more than there were pushes; the key that was set stays.
  Encrypter::PopEncryptionKey();
  EXPECT_EQ(WithDefaultKey({0}), Bytes{0x10});
  Encrypter::PushEncryptionKey(Bytes{0x20});
  Encrypter::SetEncryptionKey(Bytes{0x40});
  // The pop does not bring back 0x10: setting a key replaced what lay below the pushed one.
  Encrypter::PopEncryptionKey();
  EXPECT_EQ(WithDefaultKey({0}), Bytes{0x40});
  // Returns to the key that was current when BackupKey ran.
  Encrypter::RestoreKey();
  EXPECT_EQ(WithDefaultKey({0}), Bytes{0x10});
}

}  // namespace
}  // namespace velmo::loom
