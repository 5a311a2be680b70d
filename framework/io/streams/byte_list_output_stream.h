#pragma once

#include <array>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "javalib/bytes.h"
#include "javalib/output_stream.h"

// This game doesn't use it: it writes to a `ByteArrayOutputStream`.
namespace velmo::loom {

/// Collects what is written in pieces of a fixed size, so that growing never moves a byte. Ranges
/// may be taken out anywhere.
class ByteListOutputStream : public OutputStream {
 public:
  static constexpr int BUFFER_SIZE = 256;

  /// `size`: how many bytes there is room for at once; at least 1.
  explicit ByteListOutputStream(int size = 1);

  using OutputStream::Write;
  void Write(int b) override;
  void Write(std::span<const uint8_t> buffer) override;
  void Flush() override {}
  /// Drops everything. Nothing can be written afterwards.
  void Close() override;

  int Size() const { return count_; }
  Bytes ToByteArray() const { return ToByteArray(0, count_); }
  /// What lies beyond the end is whatever the pieces still hold, zeros at first.
  Bytes ToByteArray(int index, int length) const;
  /// The same into `dst`, which must have the room.
  void ToByteArray(int index, int length, std::span<uint8_t> dst) const;
  /// Starts again and keeps the first piece, with its old bytes.
  void Reset();

 private:
  using Chunk = std::array<uint8_t, BUFFER_SIZE>;

  /// The free part of the piece being filled; moves to the next one when that is full.
  std::span<uint8_t> Room();

  std::optional<std::vector<std::unique_ptr<Chunk>>> list_;  // none once closed
  int count_ = 0;
  int clst_ = 0;  // the piece being filled
  int cidx_ = 0;  // and the next place in it
};

}  // namespace velmo::loom
