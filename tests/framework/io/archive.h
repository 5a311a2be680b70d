/*
 * Builds an archive in memory from a list of entries, one column for each property and the
 * contents behind them, and can give a directory size that differs from the content.
 */
#pragma once

#include <string>
#include <vector>

#include "framework/io/streams/stream_util.h"
#include "javalib/byte_array_output_stream.h"

namespace velmo::loom {

struct ArchiveEntry {
  std::u16string name;
  Bytes content;
  uint8_t flag = 0;
  int32_t size = -1;  // the directory's; -1: the content's
};

/// An archive as the packer writes it.
inline Bytes MakeArchive(const std::vector<ArchiveEntry>& entries) {
  ByteArrayOutputStream data;
  ByteArrayOutputStream offsets;
  ByteArrayOutputStream sizes;
  ByteArrayOutputStream flags;
  ByteArrayOutputStream names;
  for (const ArchiveEntry& entry : entries) {
    StreamUtil::WriteString(names, entry.name);
    // Taken before the content is written, so it marks where this entry starts, counted from the
    // start of the data part.
    StreamUtil::WriteInt(offsets, static_cast<int32_t>(data.Size()));
    const auto size = static_cast<int32_t>(entry.content.size());
    StreamUtil::WriteInt(sizes, entry.size < 0 ? size : entry.size);
    StreamUtil::WriteByte(flags, entry.flag);
    StreamUtil::Write(data, entry.content, true);
  }
  ByteArrayOutputStream archive;
  StreamUtil::WriteInt(archive, 0);
  StreamUtil::WriteInt(archive, static_cast<int32_t>(data.Size()));
  StreamUtil::WriteInt(archive, static_cast<int32_t>(entries.size()));
  // This order is the layout: a reader finds the columns one after another, and the data last.
  for (const auto* part : {&names, &offsets, &sizes, &flags, &data}) {
    StreamUtil::Write(archive, part->ToByteArray());
  }
  return archive.ToByteArray();
}

}  // namespace velmo::loom
