#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <streambuf>

namespace velmo::loom {

/// The sink of all that is written byte by byte. A subclass supplies `Write(int)` and, where it can
/// do better than one byte at a time, the block form; or a standard stream buffer is wrapped.
/// Streams belong to one thread at a time.
class OutputStream {
 public:
  explicit OutputStream(std::shared_ptr<std::streambuf> wrapped);
  OutputStream(const OutputStream&) = delete;
  OutputStream& operator=(const OutputStream&) = delete;
  virtual ~OutputStream() = default;

  /// Writes the low 8 bits.
  virtual void Write(int b);
  virtual void Write(std::span<const uint8_t> buffer);
  virtual void Flush();
  virtual void Close();

  static OutputStream Wrap(std::shared_ptr<std::streambuf> wrapped) {
    return OutputStream(std::move(wrapped));
  }
  /// This stream as a standard stream buffer; it must outlive the buffer.
  std::shared_ptr<std::streambuf> GetWrappedStream();

 protected:
  OutputStream() = default;

 private:
  std::streambuf& Wrapped() const;

  std::shared_ptr<std::streambuf> wrapped_;
  OutputStream* inner_ = nullptr;  // the stream behind `wrapped_` when that is one of ours
};

}  // namespace velmo::loom
