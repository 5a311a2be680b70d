/*
 * Gathers written bytes in one growing array. Both ways of writing ask for room first and append
 * afterwards, so the growth policy sits in one place.
 */
#include "javalib/byte_array_output_stream.h"

#include <algorithm>

#include "host/base/text.h"

namespace velmo::loom {

ByteArrayOutputStream::ByteArrayOutputStream(int bufferSize) {
  data_.reserve(static_cast<size_t>(std::max(bufferSize, 0)));
}

void ByteArrayOutputStream::Write(int b) {
  MakeRoom(1);
  data_.push_back(static_cast<uint8_t>(b));
}

void ByteArrayOutputStream::Write(std::span<const uint8_t> buffer) {
  MakeRoom(buffer.size());
  data_.insert(data_.end(), buffer.begin(), buffer.end());
}

void ByteArrayOutputStream::MakeRoom(size_t count) {
  const size_t needed = data_.size() + count;
  if (needed > data_.capacity()) {
    // Doubling keeps many small writes from copying the array each time: a full 256 bytes plus one
    // become 512. A first block of 300 bytes gets exactly 300.
    data_.reserve(std::max({needed, size_t{256}, data_.capacity() * 2}));
  }
}

std::u16string ByteArrayOutputStream::ToString() const {
  return host::ToUtf16({reinterpret_cast<const char*>(data_.data()), data_.size()});
}

}  // namespace velmo::loom
