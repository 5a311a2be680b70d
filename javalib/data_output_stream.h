#pragma once

#include <string_view>

#include "javalib/output_stream.h"

namespace velmo::loom {

/// Writes values of fixed width to another stream, the most significant byte first.
class DataOutputStream : public OutputStream {
 public:
  /// `out` must outlive this stream.
  explicit DataOutputStream(OutputStream& out) : OutputStream(out.GetWrappedStream()) {}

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
};

}  // namespace velmo::loom
