// A code is Base64 of the scrambled bytes: a checksum, then the compressed data.

#include "framework/io/codecs/base64.h"
#include "framework/io/codecs/compressor.h"
#include "framework/io/codecs/crc64.h"
#include "framework/io/codecs/encrypter.h"
#include "framework/io/scramble_keys.h"
#include "framework/util/exceptions.h"
#include "game/state/save/blocks.h"
#include "game/state/save/carry_over.h"
#include "javalib/byte_array_input_stream.h"

namespace game {
namespace {

void Scramble(Bytes& bytes) {
  Encrypter::Encode(bytes, ScrambleKeys::Bytes(ScrambleKeys::SHARE_CODE));
}

/// In either byte order, as builds have differed in that.
bool HasChecksumOf(std::span<const uint8_t> code, std::span<const uint8_t> payload) {
  const int64_t checksum = CRC64::GetValue(payload);
  ByteArrayInputStream highFirst(code), lowFirst(code);
  return StreamUtil::ReadLong(highFirst) == checksum ||
         StreamUtil::ReadLongLE(lowFirst) == checksum;
}

}  // namespace

std::u16string CarryOver::PasswordEncode(std::span<const uint8_t> data) {
  const Bytes payload = Compressor::Compress(data);
  Bytes code = MakeBlock([&payload](OutputStream& os) {
    StreamUtil::WriteLong(os, CRC64::GetValue(payload));
    StreamUtil::Write(os, payload);
  });
  Scramble(code);
  return Base64::Encode(code);
}

Bytes CarryOver::PassworDecode(std::u16string_view text) {
  std::optional<Bytes> code = Base64::Decode(text);
  if (!code || code->size() < CRC64::SIZE) throw IllegalFileException(u"This text is no code.");
  Scramble(*code);
  const std::span<const uint8_t> payload = std::span(*code).subspan(CRC64::SIZE);
  if (!HasChecksumOf(*code, payload)) throw IllegalFileException(u"The code has a mistake in it.");
  return Compressor::Expand(payload);
}

}  // namespace game
