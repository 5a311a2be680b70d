/*
 * Turns bytes into a text for a launch request and back. Packing compresses, puts a checksum in
 * front, scrambles and encodes as Base64; unpacking undoes these steps in the reverse order. Both
 * sides must keep the same order and the same key, or the checksum test fails.
 */
#include "framework/io/intent_util.h"

#include <algorithm>
#include <array>

#include "framework/io/codecs/base64.h"
#include "framework/io/codecs/compressor.h"
#include "framework/io/codecs/crc64.h"
#include "framework/io/codecs/encode_util.h"
#include "framework/io/codecs/encrypter.h"
#include "framework/io/scramble_keys.h"
#include "javalib/exceptions.h"

namespace velmo::loom::inline util {
namespace {

// The checksum stands before the data and covers the compressed bytes, so damage is found before
// Expand sees them.
Bytes AddCrcTo(std::span<const uint8_t> data) {
  Bytes checked(CRC64::SIZE + data.size());
  EncodeUtil::LongToByteAry(CRC64::GetValue(data), checked, true);
  std::ranges::copy(data, checked.begin() + CRC64::SIZE);
  return checked;
}

// Returns a view into `checked`, not a copy: the bytes must outlive its use. In UnpackReceivedData
// the temporary lives until Expand has returned.
std::span<const uint8_t> RemoveCrcFrom(std::span<const uint8_t> checked) {
  if (checked.size() < CRC64::SIZE) throw InvalidDataException(u"The packed text is too short.");
  std::array<uint8_t, CRC64::SIZE> checksum;
  std::copy_n(checked.begin(), checksum.size(), checksum.begin());
  const std::span<const uint8_t> data = checked.subspan(checksum.size());
  if (CRC64::GetValue(data) != EncodeUtil::ByteAryToLong(checksum, true)) {
    throw InvalidDataException(u"The packed text was changed on its way.");
  }
  return data;
}

// Takes its own copy of the data because Encode scrambles it in place.
std::u16string EncodeSendData(Bytes data) {
  Encrypter::Encode(data, ScrambleKeys::Bytes(ScrambleKeys::INTENT));
  return Base64::Encode(data);
}

Bytes DecodeReceivedData(std::u16string_view text) {
  std::optional<Bytes> data = Base64::Decode(text);
  if (!data) throw InvalidDataException(u"The packed text is not Base64.");
  Encrypter::Decode(*data, ScrambleKeys::Bytes(ScrambleKeys::INTENT));
  return *std::move(data);
}

}  // namespace

std::u16string IntentUtil::PackSendData(std::span<const uint8_t> data) {
  return EncodeSendData(AddCrcTo(Compressor::Compress(data)));
}

Bytes IntentUtil::UnpackReceivedData(std::u16string_view text) {
  return Compressor::Expand(RemoveCrcFrom(DecodeReceivedData(text)));
}

}  // namespace velmo::loom::inline util
