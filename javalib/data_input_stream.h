#pragma once

#include <string>

#include "javalib/input_stream.h"

namespace velmo::loom {

/// Reads values of fixed width from another stream, the most significant byte first. A stream that
/// ends inside a value raises `EOFException`.
class DataInputStream : public InputStream {
 public:
  /// `in` must outlive this stream; both draw from the same bytes.
  explicit DataInputStream(InputStream& in) : InputStream(in.GetWrappedStream()) {}

  bool ReadBoolean() { return ReadUnsignedByte() != 0; }
  int8_t ReadByte() { return static_cast<int8_t>(ReadUnsignedByte()); }
  int ReadUnsignedByte();
  int16_t ReadShort() { return static_cast<int16_t>(ReadUnsignedShort()); }
  int ReadUnsignedShort();
  char16_t ReadChar() { return static_cast<char16_t>(ReadUnsignedShort()); }
  int32_t ReadInt();
  int32_t ReadIntLE();
  int64_t ReadLong();
  float ReadFloat();
  double ReadDouble();
  /// A text of UTF-8 bytes behind their 16-bit count.
  std::u16string ReadUTF();

  int SkipBytes(int n) { return static_cast<int>(Skip(n)); }
  /// Fills the whole buffer.
  void ReadFully(std::span<uint8_t> buffer);
};

}  // namespace velmo::loom
