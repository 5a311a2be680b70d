#pragma once

#include <cstdint>
#include <span>
#include <vector>

namespace velmo::loom {

/// The source of all that is read byte by byte. A subclass supplies `Read()` and, where it can do
/// better than one byte at a time, the block form. Streams belong to one thread at a time.
///
/// A stream also carries the version of the data that is being read. Readers of nested blocks push
/// the block's version and pop it when the block ends.
class InputStream {
 public:
  InputStream() = default;
  InputStream(const InputStream&) = delete;
  InputStream& operator=(const InputStream&) = delete;
  virtual ~InputStream() = default;

  /// The next byte, 0 to 255, or -1 at the end.
  virtual int Read() = 0;
  /// Reads up to the buffer's length and answers how much; -1 when no byte came.
  virtual int Read(std::span<uint8_t> buffer);
  /// Answers how many bytes were passed over; fewer than asked at the end.
  virtual int64_t Skip(int64_t count);
  /// The bytes known to be left; 0 when the stream can't tell.
  virtual int Available() { return 0; }

  virtual bool MarkSupported() const { return false; }
  /// Remembers this place for `Reset`. There is no limit to how far reading may go on.
  virtual void Mark(int /*readlimit*/) {}
  virtual void Reset();

  virtual bool CanSeek() const { return false; }
  virtual int64_t Position() const;
  virtual void SetPosition(int64_t position);

  virtual void Close() {}

  int32_t Version() const { return version_; }
  void SetVersion(int32_t version) { version_ = version; }
  void PushVersion(int32_t version);
  /// Goes back to the version before the last push, 0 when none is left.
  void PopVersion();

 private:
  int32_t version_ = 0;
  std::vector<int32_t> versionStack_;
};

}  // namespace velmo::loom
