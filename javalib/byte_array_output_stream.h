#pragma once

#include <string>

#include "javalib/bytes.h"
#include "javalib/output_stream.h"

namespace velmo::loom {

/// Collects what is written in memory. It stays usable after `Close`.
class ByteArrayOutputStream : public OutputStream {
 public:
  explicit ByteArrayOutputStream(int bufferSize = 0);

  using OutputStream::Write;
  void Write(int b) override;
  void Write(std::span<const uint8_t> buffer) override;
  void Flush() override {}
  void Close() override {}

  int64_t Size() const { return static_cast<int64_t>(data_.size()); }
  Bytes ToByteArray() const& { return data_; }
  /// Of a stream that is no longer needed, without a copy.
  Bytes ToByteArray() && { return std::move(data_); }
  /// The bytes read as UTF-8.
  std::u16string ToString() const;
  /// Drops the contents and their memory.
  void Reset() { data_ = {}; }

 private:
  void MakeRoom(size_t count);

  Bytes data_;
};

}  // namespace velmo::loom
