#pragma once

#include <cstdint>
#include <span>

#include "framework/io/streams/byte_list_output_stream.h"
#include "javalib/bytes.h"

// This game doesn't use it.
namespace velmo::loom {

/// Packs single bits into bytes, the first of each byte as its lowest bit.
class BitArrayOutputStream {
 public:
  void Write(int b);

  /// The byte being built goes out first, even one without a bit in it: eight bits give two bytes,
  /// and each further call adds one. Readers stop at the bits they know of.
  Bytes ToByteArray();
  Bytes ToByteArray(int index, int length);
  void ToByteArray(int index, int length, std::span<uint8_t> dst);

  /// In bytes, without the one being built.
  int Size() const { return blos_.Size(); }
  /// Was never counted, and stays 0 for those who store it.
  int BitCount() const { return 0; }
  /// Keeps the byte being built.
  void Reset() { blos_.Reset(); }
  void Close() { blos_.Close(); }
  void Flush() {}

 private:
  void PutByte();

  ByteListOutputStream blos_;
  int32_t buf_ = 0;
  int32_t len_ = 0;
};

/// Reads them back.
class BitArrayInputStream {
 public:
  /// Begins with the byte `offset`. Looks at the caller's bytes.
  explicit BitArrayInputStream(std::span<const uint8_t> buf, int offset = 0);

  /// 0 or 1, or -1 at the end.
  int Read();
  /// How many bits were skipped; fewer than `n` at the end.
  int64_t Skip(int64_t n);
  void Close();

 private:
  void CheckOpen() const;

  std::span<const uint8_t> buf_;
  int64_t position_;  // in bits
  bool closed_ = false;
};

}  // namespace velmo::loom
