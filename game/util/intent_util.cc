/*
 * Turns bytes into text and back in mirrored steps. Packing compresses, puts the checksum of the
 * compressed bytes in front, scrambles both and writes Base64; unpacking undoes this from the end.
 * A change to one direction needs its counterpart in the other.
 */
#include "game/util/intent_util.h"

#include "framework/io/codecs/base64.h"
#include "framework/io/codecs/compressor.h"
#include "framework/io/codecs/crc64.h"
#include "framework/io/codecs/encrypter.h"
#include "framework/io/scramble_keys.h"
#include "framework/io/streams/stream_util.h"
#include "framework/util/exceptions.h"
#include "game/util/framework.h"
#include "javalib/byte_array_input_stream.h"

namespace game {
namespace {

Bytes AddCrcTo(std::span<const uint8_t> sendData) {
  const int64_t checksum = CRC64::GetValue(sendData);
  Bytes checked;
  for (int byte = 0; byte < CRC64::SIZE; ++byte) {
    checked.push_back(static_cast<uint8_t>(checksum >> (8 * byte)));
  }
  checked.insert(checked.end(), sendData.begin(), sendData.end());
  return checked;
}

// The result is a view into `receivedData`, so that buffer has to live on while it is used. It
// must hold at least `CRC64::SIZE` bytes, which `DecodeReceivedData` has checked.
std::span<const uint8_t> RemoveCrcFrom(std::span<const uint8_t> receivedData) {
  ByteArrayInputStream checked(receivedData);
  const int64_t checksum = StreamUtil::ReadLongLE(checked);
  const std::span<const uint8_t> data = receivedData.subspan(CRC64::SIZE);
  // Checked before `Compressor::Expand` sees the data.
  if (CRC64::GetValue(data) != checksum) {
    throw IllegalFileException(u"The packed text was changed on its way.");
  }
  return data;
}

std::u16string EncodeSendData(Bytes sendData) {
  Encrypter::Encode(sendData, ScrambleKeys::Bytes(ScrambleKeys::INTENT));
  return Base64::Encode(sendData);
}

Bytes DecodeReceivedData(std::u16string_view receivedData) {
  std::optional<Bytes> data = Base64::Decode(receivedData);
  if (!data || data->size() < CRC64::SIZE) {
    throw IllegalFileException(u"The text is not a packed one.");
  }
  Encrypter::Decode(*data, ScrambleKeys::Bytes(ScrambleKeys::INTENT));
  return *std::move(data);
}

}  // namespace

std::u16string IntentUtil::PackSendData(std::span<const uint8_t> sendData) {
  return EncodeSendData(AddCrcTo(Compressor::Compress(sendData)));
}

Bytes IntentUtil::UnpackReceivedData(std::u16string_view receivedData) {
  // The decoded bytes are a temporary that lasts until the end of this statement, long enough for
  // the view that `RemoveCrcFrom` gives to `Expand`.
  return Compressor::Expand(RemoveCrcFrom(DecodeReceivedData(receivedData)));
}

}  // namespace game
