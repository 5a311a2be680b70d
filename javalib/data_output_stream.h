#pragma once

#include <string_view>

#include "javalib/output_stream.h"

// This game doesn't use it.
namespace velmo::loom {

/// Writes values of fixed width to another stream, the most significant byte first.
class DataOutputStream : public OutputStream {
 public:
  /// `out` must outlive this stream.
  explicit DataOutputStream(OutputStream& out) : out_(out) {}

  void WriteBoolean(bool value) { Write(value ? 1 : 0); }
  void WriteByte(int value) { Write(value); }
  void WriteChar(int value) { WriteShort(value); }
  void WriteShort(int value);
  void WriteUnsignedShort(int value) { WriteShort(value); }
  void WriteInt(int32_t value);
  void WriteLong(int64_t value);
  void WriteFloat(float value);
  void WriteDouble(double value);
  /// UTF-8 bytes behind their 16-bit count. A longer text is an `ArgumentException`.
  void WriteUTF(std::u16string_view str);

  void Write(int b) override { out_.Write(b); }
  void Write(std::span<const uint8_t> buffer) override { out_.Write(buffer); }
  void Flush() override { out_.Flush(); }
  void Close() override { out_.Close(); }

 private:
  template <typename T>
  void WriteBigEndian(T value);

  OutputStream& out_;
};

}  // namespace velmo::loom
