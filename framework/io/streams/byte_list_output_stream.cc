/*
 * Stores written bytes in a list of fixed pieces and copies ranges out of them. Writing goes
 * through `Room`, which gives the free end of the current piece and steps to the next when it is
 * full. `clst_` and `cidx_` name the place to write, `count_` the total. Closing drops the list
 * itself, and later writes and copies test for its absence.
 */
#include "framework/io/streams/byte_list_output_stream.h"

#include <algorithm>

#include "javalib/exceptions.h"

namespace velmo::loom {

ByteListOutputStream::ByteListOutputStream(int size) {
  if (size < 1) throw OutOfRangeException(u"A byte list needs room for at least one byte.");
  list_.emplace();
  // Rounds up to whole pieces: 300 bytes take two, made at `room` 0 and 256.
  for (int room = 0; room < size; room += BUFFER_SIZE) list_->push_back(std::make_unique<Chunk>());
}

void ByteListOutputStream::Write(int b) {
  const auto byte = static_cast<uint8_t>(b);
  Write(std::span(&byte, 1));
}

void ByteListOutputStream::Write(std::span<const uint8_t> buffer) {
  if (!list_) throw InvalidOperationException(u"The stream is closed.");
  while (!buffer.empty()) {
    const std::span<uint8_t> room = Room();
    const size_t length = std::min(room.size(), buffer.size());
    std::copy_n(buffer.begin(), length, room.begin());
    buffer = buffer.subspan(length);
    cidx_ += static_cast<int>(length);
    count_ += static_cast<int>(length);
  }
}

std::span<uint8_t> ByteListOutputStream::Room() {
  if (cidx_ == BUFFER_SIZE) {
    ++clst_;
    cidx_ = 0;
    // The next piece may be there already from the constructor, so one is added just when the list
    // ends.
    if (static_cast<size_t>(clst_) == list_->size()) list_->push_back(std::make_unique<Chunk>());
  }
  return std::span(*(*list_)[static_cast<size_t>(clst_)]).subspan(static_cast<size_t>(cidx_));
}

void ByteListOutputStream::Close() {
  list_.reset();
  count_ = clst_ = cidx_ = 0;
}

Bytes ByteListOutputStream::ToByteArray(int index, int length) const {
  if (length < 0) throw OutOfRangeException(u"A range can't have less than no bytes.");
  Bytes bytes(static_cast<size_t>(length));
  ToByteArray(index, length, bytes);
  return bytes;
}

void ByteListOutputStream::ToByteArray(int index, int length, std::span<uint8_t> dst) const {
  if (!list_) throw InvalidOperationException(u"The stream is closed.");
  if (index < 0 || length < 0) throw OutOfRangeException();
  auto left = static_cast<size_t>(length);
  auto chunk = static_cast<size_t>(index / BUFFER_SIZE);
  auto position = static_cast<size_t>(index % BUFFER_SIZE);
  // Index 300 starts in piece 1 at place 44; later pieces start at 0. Past the last piece the loop
  // ends early and leaves the rest of `dst` as it was.
  for (; left > 0 && chunk < list_->size(); ++chunk, position = 0) {
    const auto part = std::span(*(*list_)[chunk]).subspan(position);
    const size_t count = std::min(left, part.size());
    if (count > dst.size()) throw OutOfRangeException(u"The target is shorter than the range.");
    std::copy_n(part.begin(), count, dst.begin());
    dst = dst.subspan(count);
    left -= count;
  }
}

void ByteListOutputStream::Reset() {
  if (!list_) throw InvalidOperationException(u"The stream is closed.");
  list_->resize(1);
  count_ = clst_ = cidx_ = 0;
}

}  // namespace velmo::loom
