#pragma once

#include <algorithm>
#include <utility>

#include "framework/io/streams/stream_util.h"
#include "game/util/framework.h"
#include "javalib/byte_array_output_stream.h"
#include "javalib/exceptions.h"

// What the blocks of the game save and of the carry-over have in common.

namespace game {

/// The bytes that `write(OutputStream&)` gives.
template <typename Write>
Bytes MakeBlock(Write write) {
  ByteArrayOutputStream os;
  write(os);
  return std::move(os).ToByteArray();
}

/// How many rows to read of a block that begins with their count. A build with a longer table
/// stored more than there is room for, one with a shorter table fewer; both are fine.
inline int ReadRowCount(InputStream& stream, int tableSize) {
  const int count = StreamUtil::ReadInt(stream);
  if (count < 0) throw InvalidDataException(u"The saved data counts less than no rows.");
  return std::min(count, tableSize);
}

}  // namespace game
