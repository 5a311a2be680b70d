/*
 * Serves reads from a view of bytes in memory and moves a position forward through it. The
 * constructors set the view, either on the caller's bytes or on an array held by a shared pointer.
 * Reads and skips measure what is left from that position, and closing empties the view, so the
 * single-byte read needs its closed check only once no byte is left.
 */
#include "javalib/byte_array_input_stream.h"

#include <algorithm>

#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

std::span<const uint8_t> Part(std::span<const uint8_t> data, int off, int len) {
  // The sum is taken in 64 bits because `off` 2147483647 with `len` 1 would overflow an `int` and
  // could pass the test.
  if (off < 0 || len < 0 || int64_t{off} + len > static_cast<int64_t>(data.size())) {
    throw OutOfRangeException(u"The part to read lies outside its array.");
  }
  return data.subspan(static_cast<size_t>(off), static_cast<size_t>(len));
}

}  // namespace

ByteArrayInputStream::ByteArrayInputStream(std::span<const uint8_t> data, int off, int len)
    : data_(Part(data, off, len)) {}

// `owned_` is declared before `data_` and so is initialized first; the view needs the array in its
// final place.
ByteArrayInputStream::ByteArrayInputStream(Bytes&& data)
    : owned_(std::make_shared<const Bytes>(std::move(data))), data_(*owned_) {}

ByteArrayInputStream::ByteArrayInputStream(std::shared_ptr<const Bytes> data, int off, int len)
    : owned_(std::move(data)), data_(Part(*owned_, off, len)) {}

void ByteArrayInputStream::CheckOpen() const {
  if (closed_) throw InvalidOperationException(u"The stream is closed.");
}

int ByteArrayInputStream::Read() {
  // A closed stream has an empty view, so it falls through to the check below.
  if (position_ < data_.size()) return data_[position_++];
  CheckOpen();
  return -1;
}

int ByteArrayInputStream::Read(std::span<uint8_t> buffer) {
  CheckOpen();
  const size_t count = std::min(buffer.size(), Left());
  // An empty buffer gets -1 too, even when bytes are left.
  if (count == 0) return -1;
  std::copy_n(data_.begin() + static_cast<ptrdiff_t>(position_), count, buffer.begin());
  position_ += count;
  return static_cast<int>(count);
}

int64_t ByteArrayInputStream::Skip(int64_t count) {
  // A negative count moves nothing, and a position behind the end stays where it is.
  const int64_t skipped = std::clamp<int64_t>(count, 0, static_cast<int64_t>(Left()));
  position_ += static_cast<size_t>(skipped);
  return skipped;
}

void ByteArrayInputStream::SetPosition(int64_t position) {
  if (position < 0) throw OutOfRangeException(u"A stream has no position before its start.");
  position_ = static_cast<size_t>(position);
}

void ByteArrayInputStream::Close() {
  data_ = {};
  position_ = 0;
  closed_ = true;
}

}  // namespace velmo::loom
