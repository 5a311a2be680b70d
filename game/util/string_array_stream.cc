/*
 * Reads a line of text as a sequence of typed fields. Init splits the line and SetStream puts the
 * position at the first field; from then on each getter takes the next field through GetString, so
 * calls must follow the order of the fields. Arrays stand in the same sequence, with their count
 * in front.
 */
#include "game/util/string_array_stream.h"

#include <functional>
#include <utility>

#include "framework/util/text/blanks.h"
#include "framework/util/text/string_util.h"
#include "game/util/framework.h"
#include "javalib/exceptions.h"
#include "javalib/numbers.h"

namespace game {
namespace {

std::u16string CountText(size_t number) {
  return JLong::ToString(static_cast<int64_t>(number));
}

}  // namespace

void StringArrayStream::Init(std::u16string_view text, std::u16string_view split) {
  SetStream(StringUtil::Split(text, split, false, false, false));
}

void StringArrayStream::SetStream(std::vector<std::u16string> fields) {
  stream_ = std::move(fields);
  pos_ = 0;
}

// Leaves the position alone. Fields a and b show as "size=2:0 [ a ]1 [ b ]".
std::u16string StringArrayStream::Show() const {
  std::u16string text = u"size=" + CountText(stream_.size()) + u":";
  for (size_t i = 0; i < stream_.size(); ++i) text += CountText(i) + u" [ " + stream_[i] + u" ]";
  return text;
}

const std::u16string& StringArrayStream::GetString() {
  if (!IsRead()) {
    throw OutOfRangeException(u"The line ends after " + CountText(pos_) + u" fields.");
  }
  // The reference points into the stream's own fields, so it lasts only until they are replaced.
  // The position moves on even if the caller then fails to parse the field.
  return stream_[pos_++];
}

int16_t StringArrayStream::GetShort() {
  return JShort::ParseShort(TrimBlanks(GetString()));
}

int32_t StringArrayStream::GetInt() {
  return JInteger::ParseInt(TrimBlanks(GetString()));
}

int64_t StringArrayStream::GetLong() {
  return JLong::ParseLong(TrimBlanks(GetString()));
}

float StringArrayStream::GetFloat() {
  return JFloat::ParseFloat(TrimBlanks(GetString()));
}

/// The array grows with the fields that are there, so a false count claims no memory.
template <typename T, typename Read>
StringArrayStream::Array<T> StringArrayStream::GetArray(Read read) {
  // Fields 2, 5, 6 give the array 5, 6 and leave the position behind the 6. A count of 0 gives an
  // empty array, one below 0 none at all; a count too large makes GetString throw.
  const int count = GetInt();
  if (count < 0) return std::nullopt;
  std::vector<T> elements;
  for (int i = 0; i < count; ++i) elements.push_back(static_cast<T>(std::invoke(read, *this)));
  return elements;
}

template <typename T, typename Read>
StringArrayStream::Array<std::vector<T>> StringArrayStream::GetRows(Read read) {
  // Each row brings its own count: 2, 1, 7, 2, 8, 9 gives the rows 7 and 8, 9.
  return GetArray<std::vector<T>>([read](StringArrayStream& line) {
    Array<T> row = line.GetArray<T>(read);
    // Rows are plain vectors and cannot stand for "no array", as the outer array can.
    if (!row) throw FormatException(u"A row has a length below 0.");
    return *std::move(row);
  });
}

StringArrayStream::Array<int8_t> StringArrayStream::GetByteArray() {
  return GetArray<int8_t>(&StringArrayStream::GetByte);
}

StringArrayStream::Array<int16_t> StringArrayStream::GetShortArray() {
  return GetArray<int16_t>(&StringArrayStream::GetShort);
}

StringArrayStream::Array<int32_t> StringArrayStream::GetIntArray() {
  return GetArray<int32_t>(&StringArrayStream::GetInt);
}

StringArrayStream::Array<std::vector<uint8_t>> StringArrayStream::GetByteDoubleArray() {
  return GetRows<uint8_t>(&StringArrayStream::GetByte);
}

StringArrayStream::Array<std::vector<int16_t>> StringArrayStream::GetShortDoubleArray() {
  return GetRows<int16_t>(&StringArrayStream::GetShort);
}

StringArrayStream::Array<std::vector<int32_t>> StringArrayStream::GetDoubleArray() {
  return GetRows<int32_t>(&StringArrayStream::GetInt);
}

std::vector<std::u16string> StringArrayStream::GetSplit(std::u16string_view separator) {
  return StringUtil::Split(GetString(), separator, true, true, false);
}

StringArrayStream::Array<std::u16string> StringArrayStream::GetStringArray() {
  // The whole array sits in one field of this line, so the pieces get a stream of their own and
  // this one moves by a single field. The first piece is the count: "2|a|b" gives a and b.
  StringArrayStream pieces(StringUtil::Split(GetString(), u"|", true, false, false));
  return pieces.GetArray<std::u16string>(&StringArrayStream::GetString);
}

}  // namespace game
