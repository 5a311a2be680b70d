/*
 * Stores and loads optional arrays for saves. Writers go through WriteArray, which puts the head
 * before the elements; readers go through ReadArray, which has the head checked before it makes
 * room. Arrays of arrays reuse the same two templates, with a whole row's reader or writer in
 * place of an element's. The legacy form is a per-thread switch that affects reading alone:
 * WriteHead writes the presence byte regardless.
 */
#include "game/util/save_arrays.h"

#include <algorithm>
#include <string>
#include <utility>

#include "host/base/text.h"
#include "javalib/exceptions.h"

namespace game {
namespace {

constexpr int kPresent = 0;
constexpr int kAbsent = 1;

thread_local bool legacyForm = false;

// The sentence is left open, for ReadCount to end it according to the failure.
std::u16string BadCount(int32_t count) {
  return host::ToUtf16("The saved data is damaged: a list has " + std::to_string(count) +
                       " entries");
}

template <typename T, typename WriteElement>
void WriteArray(OutputStream& os, const SaveArrays::Array<T>& array, WriteElement write) {
  if (!array) return SaveArrays::WriteHead(os, std::nullopt);
  SaveArrays::WriteHead(os, array->size());
  for (const T& element : *array) write(os, element);
}

template <typename T>
SaveArrays::Array<T> ReadArray(InputStream& stream, T (*read)(InputStream&)) {
  // A row has no fixed size, so it is reckoned at 1 byte, which is all that a missing row takes.
  // Numbers are reckoned at their full width.
  const std::optional<size_t> count =
      SaveArrays::ReadHead(stream, std::is_integral_v<T> ? sizeof(T) : 1);
  if (!count) return std::nullopt;
  std::vector<T> elements(*count);
  for (T& element : elements) element = read(stream);
  return elements;
}

}  // namespace

// Remembering the form before it lets guards nest: each one restores what it found, so they must
// end in reverse order, as locals do.
SaveArrays::LegacyForm::LegacyForm(bool legacy) : before_(std::exchange(legacyForm, legacy)) {}

SaveArrays::LegacyForm::~LegacyForm() {
  legacyForm = before_;
}

bool SaveArrays::IsLegacyForm() {
  return legacyForm;
}

void SaveArrays::WriteHead(OutputStream& os, std::optional<size_t> count) {
  StreamUtil::WriteByte(os, count ? kPresent : kAbsent);
  if (count) StreamUtil::WriteInt(os, static_cast<int32_t>(*count));
}

std::optional<size_t> SaveArrays::ReadHead(InputStream& stream, size_t elementBytes) {
  // The order of the tests matters: in the legacy form no byte may be consumed here, because the
  // count comes first. Otherwise any byte but 0 means "no array", and no count is read after it.
  if (!legacyForm && StreamUtil::ReadByte(stream) != kPresent) return std::nullopt;
  return ReadCount(stream, elementBytes);
}

size_t SaveArrays::ReadCount(InputStream& stream, size_t elementBytes) {
  const int32_t count = StreamUtil::ReadInt(stream);
  if (count < 0) throw InvalidDataException(BadCount(count) + u".");
  // A count of 1000 for 4-byte elements needs 4000 bytes, so with 3999 left it fails here, before
  // ReadArray allocates. The negative test has to come first, as the cast would turn -1 into a
  // huge size.
  if (std::cmp_greater(static_cast<size_t>(count) * elementBytes, stream.Available())) {
    throw EOFException(BadCount(count) + u", more than what follows.");
  }
  return static_cast<size_t>(count);
}

void SaveArrays::WriteByteArray(OutputStream& os, const Array<uint8_t>& array) {
  WriteArray(os, array, StreamUtil::WriteByte);
}

void SaveArrays::WriteShortArray(OutputStream& os, const Array<int16_t>& array) {
  WriteArray(os, array, StreamUtil::WriteShort);
}

void SaveArrays::WriteIntArray(OutputStream& os, const Array<int32_t>& array) {
  WriteArray(os, array, StreamUtil::WriteInt);
}

void SaveArrays::WriteLongArray(OutputStream& os, const Array<int64_t>& array) {
  WriteArray(os, array, StreamUtil::WriteLong);
}

void SaveArrays::WriteByteDoubleArray(OutputStream& os, const Table<uint8_t>& table) {
  WriteArray(os, table, WriteByteArray);
}

void SaveArrays::WriteIntDoubleArray(OutputStream& os, const Table<int32_t>& table) {
  WriteArray(os, table, WriteIntArray);
}

void SaveArrays::WriteLongDoubleArray(OutputStream& os, const Table<int64_t>& table) {
  WriteArray(os, table, WriteLongArray);
}

SaveArrays::Array<uint8_t> SaveArrays::ReadByteArray(InputStream& stream) {
  // The reader's return type decides the element type, here an unsigned byte.
  return ReadArray(stream, StreamUtil::ReadUnsignedByte);
}

SaveArrays::Array<int16_t> SaveArrays::ReadShortArray(InputStream& stream) {
  return ReadArray(stream, StreamUtil::ReadShort);
}

SaveArrays::Array<int32_t> SaveArrays::ReadIntArray(InputStream& stream) {
  return ReadArray(stream, StreamUtil::ReadInt);
}

SaveArrays::Array<int64_t> SaveArrays::ReadLongArray(InputStream& stream) {
  return ReadArray(stream, StreamUtil::ReadLong);
}

SaveArrays::Table<uint8_t> SaveArrays::ReadByteDoubleArray(InputStream& stream) {
  return ReadArray(stream, ReadByteArray);
}

SaveArrays::Table<int32_t> SaveArrays::ReadIntDoubleArray(InputStream& stream) {
  return ReadArray(stream, ReadIntArray);
}

SaveArrays::Table<int64_t> SaveArrays::ReadLongDoubleArray(InputStream& stream) {
  return ReadArray(stream, ReadLongArray);
}

void SaveArrays::WriteIntArrayLength(OutputStream& os, const Array<int32_t>& array) {
  WriteIntArray(os, array);
}

SaveArrays::Array<int32_t> SaveArrays::ReadIntArrayLength(InputStream& stream,
                                                          std::vector<int32_t> defaults) {
  const Array<int32_t> stored = ReadIntArray(stream);
  if (!stored) return std::nullopt;
  // Stored 7, 8 over defaults 1, 2, 3 gives 7, 8, 3; of four stored values only the first three
  // are kept. A missing array returns above and does not become the defaults.
  std::copy_n(stored->begin(), std::min(stored->size(), defaults.size()), defaults.begin());
  return defaults;
}

}  // namespace game
