/*
 * Supplies block reads and skips on top of the single-byte `Read`, refuses what needs a seekable
 * source, and keeps the stack of data versions.
 */
#include "javalib/input_stream.h"

#include "javalib/exceptions.h"

namespace velmo::loom {

int InputStream::Read(std::span<uint8_t> buffer) {
  int count = 0;
  for (uint8_t& slot : buffer) {
    const int byte = Read();
    // The bytes before the end still count; the next call then reports -1.
    if (byte < 0) break;
    slot = static_cast<uint8_t>(byte);
    ++count;
  }
  return count > 0 ? count : -1;
}

int64_t InputStream::Skip(int64_t count) {
  int64_t skipped = 0;
  while (skipped < count && Read() >= 0) ++skipped;
  return skipped;
}

void InputStream::Reset() {
  throw IOException(u"This stream can't go back to a mark.");
}
int64_t InputStream::Position() const {
  throw NotSupportedException(u"This stream doesn't know its position.");
}
void InputStream::SetPosition(int64_t /*position*/) {
  throw NotSupportedException(u"This stream can't change its position.");
}

void InputStream::PushVersion(int32_t version) {
  versionStack_.push_back(version);
  version_ = version;
}

// After pushing 3 and then 5, the first pop returns to 3 and the second to 0. A pop without a push
// changes nothing.
void InputStream::PopVersion() {
  if (versionStack_.empty()) return;
  versionStack_.pop_back();
  version_ = versionStack_.empty() ? 0 : versionStack_.back();
}

}  // namespace velmo::loom
