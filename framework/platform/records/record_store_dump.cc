/*
 * Moves all of store 0 out into one block and back. The dump holds payloads already unscrambled,
 * so WriteRecord gives them a new checksum and scrambling when they are loaded. Loading parses the
 * whole block into memory first and then writes record by record.
 */
#include <algorithm>
#include <utility>

#include "framework/io/codecs/compressor.h"
#include "framework/io/record_number.h"
#include "framework/io/streams/stream_util.h"
#include "framework/platform/records/record_store.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/byte_array_output_stream.h"
#include "javalib/exceptions.h"
#include "javalib/numbers.h"

// A dump is a byte that says whether the rest is compressed, and the records: each its number and
// its payload behind its length.

namespace velmo::loom {
namespace {

using Records = std::vector<std::pair<int32_t, Bytes>>;

Records ReadRecords(std::span<const uint8_t> body) {
  Records records;
  ByteArrayInputStream stream(body);
  while (stream.Available() > 0) {
    const int32_t number = StreamUtil::ReadInt(stream);
    std::optional<Bytes> payload = StreamUtil::Read(stream, true);
    // The number must fit into one store, as it becomes the record's number there. Checking here
    // stops a bad dump before anything is written.
    if (number < 0 || number >= RECORDS_A_STORE || !payload) {
      throw InvalidDataException(u"The dump of all records has a damaged record " +
                                 JInteger::ToString(number) + u".");
    }
    records.emplace_back(number, *std::move(payload));
  }
  return records;
}

}  // namespace

Bytes RecordStore::ReadAllRecords(std::span<const int> exclude, bool compress) {
  const RecordStore store = OpenRecordStore(0);
  ByteArrayOutputStream os;
  // Gaps are dumped too, as empty payloads, since ReadRecord gives those for missing records. A
  // damaged record throws and ends the whole dump.
  for (int number = 0, count = store.GetNumRecords(); number < count; ++number) {
    if (std::ranges::find(exclude, number) != exclude.end()) continue;
    StreamUtil::WriteInt(os, number);
    StreamUtil::Write(os, store.ReadRecord(number), true);
  }
  Bytes dump = std::move(os).ToByteArray();
  if (compress) dump = Compressor::Compress(dump);
  // Added after compressing, because the loader must read this byte before it knows whether to
  // expand the rest.
  dump.insert(dump.begin(), compress ? 1 : 0);
  return dump;
}

void RecordStore::WriteAllRecords(std::span<const uint8_t> data) {
  if (data.empty()) throw InvalidDataException(u"The dump of all records is empty.");
  const std::span<const uint8_t> body = data.subspan(1);
  // All of it is read before the first save is replaced.
  const Records records =
      ReadRecords(data[0] == 1 ? Compressor::Expand(body) : Bytes(body.begin(), body.end()));
  RecordStore store = OpenRecordStore(0);
  int count = store.GetNumRecords();
  for (const auto& [number, payload] : records) {
    // Fills the numbers up to this one with empty entries. With 2 records and number 4 it writes
    // 2, 3 and 4, and count becomes 5; record 4 is then overwritten. Records that the dump doesn't
    // name stay as they are.
    for (; count <= number; ++count) store.WriteStored(count, {});
    store.WriteRecord(number, payload);
  }
}

}  // namespace velmo::loom
