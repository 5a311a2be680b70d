#pragma once

#include <memory>
#include <span>

#include "javalib/bytes.h"
#include "javalib/input_stream.h"

namespace velmo::loom {

/// Reads bytes in memory. It looks at the caller's array, which must stay as it is meanwhile, or
/// keeps the array that it is given.
class ByteArrayInputStream : public InputStream {
 public:
  explicit ByteArrayInputStream(std::span<const uint8_t> data) : data_(data) {}
  /// `len` bytes from `off` on.
  ByteArrayInputStream(std::span<const uint8_t> data, int off, int len);
  explicit ByteArrayInputStream(Bytes&& data);
  /// A part of an array that several streams read.
  ByteArrayInputStream(std::shared_ptr<const Bytes> data, int off, int len);

  int Read() override;
  int Read(std::span<uint8_t> buffer) override;
  int64_t Skip(int64_t count) override;
  int Available() override { return static_cast<int>(Left()); }

  bool MarkSupported() const override { return true; }
  void Mark(int /*readlimit*/) override { mark_ = position_; }
  void Reset() override { position_ = mark_; }

  bool CanSeek() const override { return true; }
  int64_t Position() const override { return static_cast<int64_t>(position_); }
  void SetPosition(int64_t position) override;

  /// Reading afterwards is an `InvalidOperationException`.
  void Close() override;

 private:
  void CheckOpen() const;
  /// A position behind the end is allowed and leaves nothing.
  size_t Left() const { return position_ < data_.size() ? data_.size() - position_ : 0; }

  std::shared_ptr<const Bytes> owned_;
  std::span<const uint8_t> data_;
  size_t position_ = 0;
  size_t mark_ = 0;
  bool closed_ = false;
};

}  // namespace velmo::loom
