#pragma once

#include <string>

#include "javalib/input_stream.h"

namespace velmo::loom {

/// Reads values of fixed width from another stream, the most significant byte first. A stream that
/// ends inside a value raises `EOFException`.
class DataInputStream : public InputStream {
 public:
  /// `in` must outlive this stream; both draw from the same bytes.
  explicit DataInputStream(InputStream& in) : in_(in) {}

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

  int Read() override { return in_.Read(); }
  int Read(std::span<uint8_t> buffer) override { return in_.Read(buffer); }
  int64_t Skip(int64_t count) override { return in_.Skip(count); }
  int Available() override { return in_.Available(); }
  bool MarkSupported() const override { return in_.MarkSupported(); }
  void Mark(int readlimit) override { in_.Mark(readlimit); }
  void Reset() override { in_.Reset(); }
  bool CanSeek() const override { return in_.CanSeek(); }
  int64_t Position() const override { return in_.Position(); }
  void SetPosition(int64_t position) override { in_.SetPosition(position); }
  void Close() override { in_.Close(); }

 private:
  template <typename T>
  T ReadBigEndian();

  InputStream& in_;
};

}  // namespace velmo::loom
