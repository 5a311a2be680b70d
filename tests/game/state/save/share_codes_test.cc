#include <gmock/gmock.h>

#include "framework/io/codecs/base64.h"
#include "framework/io/codecs/compressor.h"
#include "framework/io/codecs/crc64.h"
#include "framework/util/exceptions.h"
#include "game/state/save/carry_over.h"
#include "game/util/framework.h"
#include "tests/game/state/save/stored_record.h"

namespace game {
namespace {

const Raw kMaster{0, 12, 0, 35, 0, 4, 0, 9};

std::u16string CodeOf(const Raw& data, bool highByteFirst) {
  const Raw payload = Compressor::Compress(data);
  Raw code = RawWriter().Number(CRC64::GetValue(payload), 8).bytes;
  if (!highByteFirst) std::ranges::reverse(code);
  code.insert(code.end(), payload.begin(), payload.end());
  for (size_t i = 0; i < code.size(); ++i) code[i] ^= "myrtle"[i % 6];
  return Base64::Encode(code);
}

TEST(ShareCodesTest, ACodeIsTheScrambledChecksumAndCompressedData) {
  EXPECT_EQ(CarryOver::PasswordEncode(kMaster), CodeOf(kMaster, true));
}

TEST(ShareCodesTest, TheChecksumMayStandInEitherOrder) {
  EXPECT_EQ(CarryOver::PassworDecode(CodeOf(kMaster, true)), kMaster);
  EXPECT_EQ(CarryOver::PassworDecode(CodeOf(kMaster, false)), kMaster);
}

TEST(ShareCodesTest, WhatIsNoCodeIsRefused) {
  std::u16string mistyped = CodeOf(kMaster, true);
  mistyped[14] = mistyped[14] == u'A' ? u'B' : u'A';
  for (const std::u16string& text : {mistyped, std::u16string(), {u"AAAA"}, {u"ひらけごま"}}) {
    EXPECT_THROW(CarryOver::PassworDecode(text), IllegalFileException);
  }
}

}  // namespace
}  // namespace game
