#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <streambuf>
#include <vector>

namespace velmo::loom {

/// The source of all that is read byte by byte. A subclass supplies `Read()` and, where it can do
/// better than one byte at a time, the block form; or a standard stream buffer is wrapped. Streams
/// belong to one thread at a time.
///
/// A stream also carries the version of the data that is being read. Readers of nested blocks push
/// the block's version and pop it when the block ends.
class InputStream {
 public:
  explicit InputStream(std::shared_ptr<std::streambuf> wrapped);
  InputStream(const InputStream&) = delete;
  InputStream& operator=(const InputStream&) = delete;
  virtual ~InputStream() = default;

  /// The next byte, 0 to 255, or -1 at the end.
  virtual int Read();
  /// Reads up to the buffer's length and answers how much; -1 when no byte came.
  virtual int Read(std::span<uint8_t> buffer);
  /// Answers how many bytes were passed over; fewer than asked at the end.
  virtual int64_t Skip(int64_t count);
  /// The bytes known to be left; 0 when the stream can't tell.
  virtual int Available();

  virtual bool MarkSupported() const;
  /// Remembers this place for `Reset`. There is no limit to how far reading may go on.
  virtual void Mark(int readlimit);
  virtual void Reset();

  virtual bool CanSeek() const;
  virtual int64_t Position() const;
  virtual void SetPosition(int64_t position);

  virtual void Close();

  int32_t Version() const { return version_; }
  void SetVersion(int32_t version) { version_ = version; }
  void PushVersion(int32_t version);
  /// The version before the last push; 0 when none is left.
  void PopVersion();

  static InputStream Wrap(std::shared_ptr<std::streambuf> wrapped) {
    return InputStream(std::move(wrapped));
  }
  /// This stream as a standard stream buffer; it must outlive the buffer.
  std::shared_ptr<std::streambuf> GetWrappedStream();

 protected:
  InputStream() = default;

 private:
  std::streambuf& Wrapped() const;

  std::shared_ptr<std::streambuf> wrapped_;
  InputStream* inner_ = nullptr;  // the stream behind `wrapped_` when that is one of ours
  int64_t mark_ = 0;
  int32_t version_ = 0;
  std::vector<int32_t> versionStack_;
};

}  // namespace velmo::loom
