/*
 * Splits values into bytes and passes them to the wrapped stream. Integers wider than a byte go
 * through one template, and floating-point values go out as the integers with the same bits.
 */
#include "javalib/data_output_stream.h"

#include <bit>

#include "javalib/exceptions.h"
#include "javalib/saved_text_hook.h"
#include "javalib/string_ex.h"

namespace velmo::loom {

template <typename T>
void DataOutputStream::WriteBigEndian(T value) {
  uint8_t bytes[sizeof(T)];
  int shift = 8 * sizeof(T);
  // The shift drops by 8 before each use: 8, then 0 for two bytes, so 258 is written as 1 and 2.
  for (uint8_t& byte : bytes) byte = static_cast<uint8_t>(value >> (shift -= 8));
  Write(bytes);
}

void DataOutputStream::WriteShort(int value) {
  // Only the low 16 bits count, so -1 and 65535 write the same two bytes.
  WriteBigEndian(static_cast<uint16_t>(value));
}
void DataOutputStream::WriteInt(int32_t value) {
  WriteBigEndian(value);
}
void DataOutputStream::WriteLong(int64_t value) {
  WriteBigEndian(value);
}
void DataOutputStream::WriteFloat(float value) {
  WriteInt(std::bit_cast<int32_t>(value));
}
void DataOutputStream::WriteDouble(double value) {
  WriteLong(std::bit_cast<int64_t>(value));
}

void DataOutputStream::WriteUTF(std::u16string_view str) {
  const Bytes bytes = StringEx::GetBytes(str);
  // The test comes before the hook and the first write, so a refused text leaves nothing in the
  // stream.
  if (bytes.size() > 0xFFFF)
    throw ArgumentException(u"A text of more than 65535 bytes has no room.");
  if (SavedTextHook* hook = SavedTextHook::Get()) hook->OnWrite(str);
  WriteShort(static_cast<int>(bytes.size()));
  Write(bytes);
}

}  // namespace velmo::loom
