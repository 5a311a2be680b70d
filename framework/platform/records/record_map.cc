/*
 * Translates between RecordMap and the bytes exchanged with the device's database. A row is a run
 * of keys, each followed by a byte for the kind of value and then the value. PackRecords writes
 * one such run with no length in front, whereas UnpackRows expects an answer of several, each in a
 * block with its length. Writer and reader share the kind bytes, so they must change together.
 */
#include "framework/platform/records/record_map.h"

#include <algorithm>

#include "framework/io/streams/stream_util.h"
#include "host/base/text.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/byte_array_output_stream.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

// The byte in front of a value.
constexpr int kInteger = 0, kText = 1, kBytes = 2, kNothing = 3;

// Visitor for std::visit, with one overload for each type in RecordMap::Value; a type added there
// doesn't compile until it has one here. The kind goes out before the value, as ReadValue chooses
// by it how to read on.
struct ValueWriter {
  OutputStream& os;

  void operator()(int value) const {
    StreamUtil::WriteByte(os, kInteger);
    StreamUtil::WriteInt(os, value);
  }
  void operator()(const std::u16string& value) const {
    StreamUtil::WriteByte(os, kText);
    StreamUtil::WriteString(os, value);
  }
  void operator()(const std::vector<uint8_t>& value) const {
    StreamUtil::WriteByte(os, kBytes);
    StreamUtil::Write(os, value, true);
  }
  // The kind is all there is: no value bytes follow, and ReadValue reads none.
  void operator()(std::monostate) const { StreamUtil::WriteByte(os, kNothing); }
};

// A text or byte block that was stored as absent becomes the empty alternative, which keeps it
// apart from a text of length 0.
template <typename Stored>
RecordMap::Value ValueOf(std::optional<Stored> stored) {
  if (!stored) return std::monostate();
  return *std::move(stored);
}

RecordMap::Value ReadValue(InputStream& stream) {
  switch (const int type = StreamUtil::ReadByte(stream)) {
    case kInteger:
      return StreamUtil::ReadInt(stream);
    case kText:
      return ValueOf(StreamUtil::ReadString(stream));
    case kBytes:
      return ValueOf(StreamUtil::Read(stream, true));
    case kNothing:
      return std::monostate();
    default:
      // Reading can't go on past an unknown kind, as the length of its value, and so the start of
      // the next key, is unknown.
      throw InvalidDataException(u"A record from the device has a value of the unknown kind " +
                                 host::ToUtf16(std::to_string(type)) + u".");
  }
}

// A row has no count of its entries; it ends where its block ends. If a key comes twice, the later
// value wins, through Set.
RecordMap ReadRow(std::span<const uint8_t> block) {
  ByteArrayInputStream stream(block);
  RecordMap row;
  while (stream.Available() > 0) {
    std::u16string key = StreamUtil::ReadString(stream).value_or(u"");
    row.Set(std::move(key), ReadValue(stream));
  }
  return row;
}

}  // namespace

RecordMap::RecordMap(std::initializer_list<Entry> entries) {
  for (const Entry& entry : entries) Set(entry.first, entry.second);
}

// Searches linearly and keeps the place of a known key: setting a, b and then a again leaves the
// order a, b with the new value for a. PackRecords writes in this order.
void RecordMap::Set(std::u16string key, Value value) {
  const auto found = std::find_if(entries_.begin(), entries_.end(),
                                  [&](const Entry& entry) { return entry.first == key; });
  if (found != entries_.end()) {
    found->second = std::move(value);
  } else {
    entries_.emplace_back(std::move(key), std::move(value));
  }
}

// The pointer leads into the vector of entries, so a later Set that adds a key may leave it
// dangling.
const RecordMap::Value* RecordMap::Find(std::u16string_view key) const {
  const auto found = std::find_if(entries_.begin(), entries_.end(),
                                  [&](const Entry& entry) { return entry.first == key; });
  return found == entries_.end() ? nullptr : &found->second;
}

std::vector<uint8_t> PackRecords(const RecordMap& record) {
  ByteArrayOutputStream os;
  for (const auto& [key, value] : record) {
    StreamUtil::WriteString(os, key);
    std::visit(ValueWriter{os}, value);
  }
  return std::move(os).ToByteArray();
}

// Zero bytes give no rows. Damage in a later block throws, and the rows read before it are lost
// with it.
std::vector<RecordMap> UnpackRows(std::span<const uint8_t> answer) {
  ByteArrayInputStream stream(answer);
  std::vector<RecordMap> rows;
  while (stream.Available() > 0) {
    const std::optional<Bytes> block = StreamUtil::Read(stream, true);
    if (!block) throw InvalidDataException(u"A record from the device has no contents.");
    rows.push_back(ReadRow(*block));
  }
  return rows;
}

}  // namespace velmo::loom
