/*
 * Loads stored bytes over the lists that a record already has, and writes those lists back in the
 * same layout. Both directions go through WithEntries, which turns a kind number into the matching
 * list; the overloads of ReadEntry and WriteEntry then choose the form of a single entry. A nested
 * record is read by calling Load again on a stream cut to its length, and written from its own
 * ToByteArray. Reading depends on position alone, so an entry that is not kept must still be read.
 */
#include "framework/io/property/property_record.h"

#include <algorithm>

#include "framework/io/property/property.h"
#include "framework/io/property/x_property.h"
#include "framework/io/streams/nesting.h"
#include "framework/io/streams/stream_util.h"
#include "framework/util/text/string_util.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/byte_array_output_stream.h"
#include "javalib/string_ex.h"

// A stored record is the number of its sections and then each section: its kind, the number of its
// entries, and the entries. Texts, blocks and nested records stand behind their length.

namespace velmo::loom {
namespace {

/// The next `length` bytes of a stream as a stream of their own.
class BlockStream : public InputStream {
 public:
  BlockStream(InputStream& source, int32_t length) : source_(source), left_(length) {}

  int Read() override {
    uint8_t byte;
    return Read(std::span(&byte, 1)) < 0 ? -1 : byte;
  }
  // An empty buffer gives -1 just as the end of the block does. When the source itself ends early,
  // left_ stays above 0, which IsAtEnd later reveals.
  int Read(std::span<uint8_t> buffer) override {
    const auto wanted = std::min(buffer.size(), static_cast<size_t>(left_));
    if (wanted == 0) return -1;
    const int count = source_.Read(buffer.first(wanted));
    left_ -= std::max(count, 0);
    return count;
  }
  void SkipRest() { left_ -= static_cast<int32_t>(source_.Skip(left_)); }
  bool IsAtEnd() const { return left_ == 0; }

 private:
  InputStream& source_;
  int32_t left_;
};

void ReadEntry(InputStream& stream, int32_t& entry) {
  entry = StreamUtil::ReadInt(stream);
}
void ReadEntry(InputStream& stream, int64_t& entry) {
  entry = StreamUtil::ReadLong(stream);
}
void ReadEntry(InputStream& stream, std::optional<Bytes>& entry) {
  entry = StreamUtil::Read(stream, true);
}
// An absent block is a valid value, but a text has no absent state, so here it raises.
void ReadEntry(InputStream& stream, std::u16string& entry) {
  const std::optional<Bytes> text = StreamUtil::Read(stream, true);
  if (!text) throw InvalidDataException(u"The stored record lacks a text.");
  entry = StringUtil::GetString(*text);
}
template <typename Self>
void ReadEntry(InputStream& stream, PropertyRecord<Self>& entry) {
  const int32_t length = StreamUtil::ReadInt(stream);
  // A negative length must stop here: BlockStream casts it to size_t, where it would become a huge
  // limit.
  if (length < 0) throw InvalidDataException(u"The stored record lacks a nested record.");
  const Nesting nesting;
  BlockStream block(stream, length);
  entry.Load(block);
  // Load may stop before the end of the block; without the skip the next entry would start in the
  // middle of this one.
  block.SkipRest();
  if (!block.IsAtEnd()) throw EOFException(u"The stored record ends inside a nested record.");
}

// With 3 defaults and 5 stored entries, kept is 3: entries 0 to 2 are overwritten, 3 and 4 are
// read and dropped. With 2 stored entries the third default stays. An absent list takes all 5.
template <typename T>
void ReadEntries(InputStream& stream, PropertyEntries<T>& entries, int32_t count) {
  const int32_t kept = entries.IsAbsent() ? count : std::min(count, entries.Size());
  if (entries.IsAbsent()) {
    if (count < 0) throw InvalidDataException(u"The stored record has less than no entries.");
    entries = std::vector<T>();  // grows with what arrives: the count may be damaged
  }
  for (int32_t i = 0; i < count; ++i) {
    // A list that was absent starts at size 0, so i equals Size() on each pass and the entry is
    // added below. Existing entries are read in place, which lets a nested record keep its own
    // defaults.
    if (i < std::min(kept, entries.Size())) {
      ReadEntry(stream, entries[i]);
      continue;
    }
    T entry{};
    ReadEntry(stream, entry);
    if (i < kept) entries.Add(std::move(entry));
  }
}

void WriteEntry(OutputStream& os, int32_t entry) {
  StreamUtil::WriteInt(os, entry);
}
void WriteEntry(OutputStream& os, int64_t entry) {
  StreamUtil::WriteLong(os, entry);
}
void WriteEntry(OutputStream& os, const std::u16string& entry) {
  StreamUtil::Write(os, StringEx::GetBytes(entry), true);
}
void WriteEntry(OutputStream& os, const std::optional<Bytes>& entry) {
  StreamUtil::Write(os, entry, true);
}
// The nested record is built in memory first, because its length has to be written before its
// bytes.
void WriteEntry(OutputStream& os, const PropertyBase& entry) {
  StreamUtil::Write(os, entry.ToByteArray(), true);
}

/// Calls `work` with the list of a kind; does nothing for what is no kind.
template <typename Record, typename Work>
void WithEntries(Record& record, int type, Work work) {
  switch (type) {
    case PropertyBase::TYPE_PRO:
      return work(record.pros);
    case PropertyBase::TYPE_INT:
      return work(record.ints);
    case PropertyBase::TYPE_LNG:
      return work(record.lngs);
    case PropertyBase::TYPE_STR:
      return work(record.strs);
    case PropertyBase::TYPE_BIN:
      return work(record.bins);
  }
}

}  // namespace

template <typename Self>
PropertyRecord<Self>::~PropertyRecord() = default;

template <typename Self>
void PropertyRecord<Self>::Load(std::span<const uint8_t> data) {
  ByteArrayInputStream stream(data);
  Load(stream);
}

template <typename Self>
void PropertyRecord<Self>::Load(InputStream& stream) {
  for (int32_t sections = StreamUtil::ReadInt(stream); sections > 0; --sections) {
    // Read in a statement of its own: the kind comes before the count, and the order in which
    // arguments are evaluated is not fixed.
    const int32_t type = StreamUtil::ReadInt(stream);
    Read(stream, type, StreamUtil::ReadInt(stream));
  }
}

template <typename Self>
void PropertyRecord<Self>::Load_iOS_OLD(std::span<const uint8_t> data) {
  ByteArrayInputStream stream(data);
  Load_iOS_OLD(stream);
}

template <typename Self>
void PropertyRecord<Self>::Load_iOS_OLD(InputStream& stream) {
  for (int32_t sections = StreamUtil::ReadInt(stream); sections > 0; --sections) {
    // Ends quietly between two sections; one that breaks off inside is still read as in Load.
    // Nested records go through Load, without this leniency.
    if (stream.Available() <= 0) return;
    const int32_t type = StreamUtil::ReadInt(stream);
    Read(stream, type, StreamUtil::ReadInt(stream));
  }
}

template <typename Self>
void PropertyRecord<Self>::Read(InputStream& stream, int type, int32_t count) {
  WithEntries(*this, type, [&](auto& entries) { ReadEntries(stream, entries, count); });
}

template <typename Self>
Bytes PropertyRecord<Self>::ToByteArray() const {
  ByteArrayOutputStream os;
  ToByteArray(os);
  return std::move(os).ToByteArray();
}

template <typename Self>
void PropertyRecord<Self>::ToByteArray(OutputStream& os) const {
  // Empty lists are written too, with a count of 0. An absent list is stored the same way, so
  // loading it over an absent one leaves a list that is empty but set.
  StreamUtil::WriteInt(os, GetTypeNum());
  for (int type = 0; type < GetTypeNum(); ++type) {
    StreamUtil::WriteInt(os, type);
    StreamUtil::WriteInt(os, Size(type));
    Write(os, type);
  }
}

template <typename Self>
void PropertyRecord<Self>::Write(OutputStream& os, int type) const {
  WithEntries(*this, type, [&os](const auto& entries) {
    for (const auto& entry : entries) WriteEntry(os, entry);
  });
}

template <typename Self>
int PropertyRecord<Self>::Size(int type) const {
  int size = 0;
  WithEntries(*this, type, [&size](const auto& entries) { size = entries.Size(); });
  return size;
}

template <typename Self>
void PropertyRecord<Self>::DisposeBin() {
  // Absent blocks become empty ones as well, and the blocks of nested records are not touched.
  for (std::optional<Bytes>& block : bins) block = Bytes();
}

// The members are defined in this source file, so a further record type needs its own line here.
template class PropertyRecord<Property>;
template class PropertyRecord<XProperty>;

}  // namespace velmo::loom
