/*
 * Builds numbers and texts out of the bytes of the wrapped stream. The fixed-width readers go
 * through one template, which fills a small buffer completely before it combines the bytes.
 * Floating-point values reuse the integer readers and keep the bit pattern.
 */
#include "javalib/data_input_stream.h"

#include <bit>

#include "javalib/bytes.h"
#include "javalib/exceptions.h"
#include "javalib/jstring.h"
#include "javalib/saved_text_hook.h"

namespace velmo::loom {

template <typename T>
T DataInputStream::ReadBigEndian() {
  uint8_t bytes[sizeof(T)];
  ReadFully(bytes);
  uint64_t value = 0;
  // The bytes 1 and 2 give 1 * 256 + 2 = 258. Collecting them unsigned leaves the sign to the
  // final cast: FF FF FF FE becomes -2 as an `int32_t`.
  for (const uint8_t byte : bytes) value = value << 8 | byte;
  return static_cast<T>(value);
}

int DataInputStream::ReadUnsignedByte() {
  return ReadBigEndian<uint8_t>();
}
int DataInputStream::ReadUnsignedShort() {
  return ReadBigEndian<uint16_t>();
}
int32_t DataInputStream::ReadInt() {
  return ReadBigEndian<int32_t>();
}
int32_t DataInputStream::ReadIntLE() {
  return static_cast<int32_t>(__builtin_bswap32(ReadBigEndian<uint32_t>()));
}
int64_t DataInputStream::ReadLong() {
  return ReadBigEndian<int64_t>();
}
float DataInputStream::ReadFloat() {
  return std::bit_cast<float>(ReadInt());
}
double DataInputStream::ReadDouble() {
  return std::bit_cast<double>(ReadLong());
}

std::u16string DataInputStream::ReadUTF() {
  Bytes bytes(static_cast<size_t>(ReadUnsignedShort()));
  ReadFully(bytes);
  std::u16string text = JString::New(bytes, 0, static_cast<int>(bytes.size()));
  // A hook, when there is one, has the last word on the text that the caller gets.
  SavedTextHook* hook = SavedTextHook::Get();
  return hook ? hook->OnRead(std::move(text)) : text;
}

void DataInputStream::ReadFully(std::span<uint8_t> buffer) {
  // A stream may deliver less than asked, so this goes on with the rest. An empty buffer never
  // reaches `Read`, whose -1 would otherwise turn an empty text into an `EOFException`.
  while (!buffer.empty()) {
    const int count = Read(buffer);
    if (count <= 0) throw EOFException();
    buffer = buffer.subspan(static_cast<size_t>(count));
  }
}

}  // namespace velmo::loom
