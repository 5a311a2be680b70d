/*
 * Packs bits into bytes and reads them back, lowest bit first. The writer gathers bits in `buf_`
 * and hands each full byte to `blos_`. The reader keeps one position in bits, from which it gets
 * both the byte and the shift.
 */
#include "framework/io/streams/bit_array_stream.h"

#include <algorithm>

#include "javalib/exceptions.h"

namespace velmo::loom {

void BitArrayOutputStream::Write(int b) {
  // Just the lowest bit of `b` counts: writing 1, 0, 1 to an empty byte gives 5.
  buf_ |= (b & 1) << len_;
  if (++len_ == 8) PutByte();
}

void BitArrayOutputStream::PutByte() {
  blos_.Write(buf_);
  buf_ = 0;
  len_ = 0;
}

Bytes BitArrayOutputStream::ToByteArray() {
  PutByte();
  return blos_.ToByteArray();
}

Bytes BitArrayOutputStream::ToByteArray(int index, int length) {
  PutByte();
  return blos_.ToByteArray(index, length);
}

void BitArrayOutputStream::ToByteArray(int index, int length, std::span<uint8_t> dst) {
  PutByte();
  blos_.ToByteArray(index, length, dst);
}

BitArrayInputStream::BitArrayInputStream(std::span<const uint8_t> buf, int offset)
    : buf_(buf), position_(int64_t{offset} * 8) {
  if (offset < 0) throw OutOfRangeException();
}

int BitArrayInputStream::Read() {
  CheckOpen();
  const auto index = static_cast<size_t>(position_ / 8);
  if (index >= buf_.size()) return -1;
  return buf_[index] >> (position_++ % 8) & 1;
}

int64_t BitArrayInputStream::Skip(int64_t n) {
  CheckOpen();
  // Negative when the offset lay beyond the end; the inner `max` then keeps the bounds of `clamp`
  // in order.
  const int64_t left = static_cast<int64_t>(buf_.size()) * 8 - position_;
  const int64_t skipped = std::clamp<int64_t>(n, 0, std::max<int64_t>(left, 0));
  position_ += skipped;
  return skipped;
}

void BitArrayInputStream::Close() {
  closed_ = true;
}

void BitArrayInputStream::CheckOpen() const {
  if (closed_) throw InvalidOperationException(u"The stream is closed.");
}

}  // namespace velmo::loom
