#pragma once

#include <cstdint>
#include <span>

namespace velmo::loom {

/// The sink of all that is written byte by byte. A subclass supplies `Write(int)` and, where it can
/// do better than one byte at a time, the block form. Streams belong to one thread at a time.
class OutputStream {
 public:
  OutputStream() = default;
  OutputStream(const OutputStream&) = delete;
  OutputStream& operator=(const OutputStream&) = delete;
  virtual ~OutputStream() = default;

  /// Writes the low 8 bits.
  virtual void Write(int b) = 0;
  virtual void Write(std::span<const uint8_t> buffer) {
    for (const uint8_t byte : buffer) Write(int{byte});
  }
  virtual void Flush() {}
  virtual void Close() {}
};

}  // namespace velmo::loom
