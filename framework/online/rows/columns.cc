/*
 * Converts values between the game's form and that of the service's tables. A column is classified
 * by its trimmed name, first against a few fixed names and then by the part before its first
 * underscore. Going out, texts are quoted and data gets a leading mark byte; coming back, the mark
 * is taken off, while quotes are not looked for. Numbers and columns of unknown type pass
 * unchanged in both directions.
 */
#include "framework/online/rows/columns.h"

#include "framework/io/codecs/compressor.h"
#include "framework/online/transport/wire.h"
#include "framework/util/text/string_util.h"
#include "javalib/exceptions.h"
#include "javalib/jstring.h"
#include "javalib/string_ex.h"

namespace velmo::loom {
namespace {

constexpr uint8_t kPlainMark = 0, kCompressedMark = 1;

bool IsInteger(std::u16string_view text) {
  try {
    JInteger::ParseInt(text);
    return true;
  } catch (const Exception&) {
    return false;
  }
}

/// For "str": "str", "s" and "s12".
bool IsOfKind(std::u16string_view stem, std::u16string_view kind) {
  return stem == kind ||
         (stem.starts_with(kind.front()) && (stem.size() == 1 || IsInteger(stem.substr(1))));
}

Columns::Type GameDataType(std::u16string_view column) {
  for (const std::u16string_view text : {u"country", u"ins_date", u"login", u"upload"}) {
    if (column == text) return Columns::Type::kText;
  }
  // "s12_title" has the stem "s12" and is a text. "score" also begins with "s", but "core" is no
  // number, so it falls through to kNumber. Without an underscore the whole name is the stem.
  const std::u16string_view stem = column.substr(0, column.find(u'_'));
  if (IsOfKind(stem, u"str")) return Columns::Type::kText;
  return IsOfKind(stem, u"dat") ? Columns::Type::kData : Columns::Type::kNumber;
}

Bytes Quoted(const Bytes& value) {
  const std::u16string text = wire::Trim(JString::New(value));
  // Left without quotes so that the database evaluates it; in quotes it would be an ordinary text.
  if (text == u"CURRENT_TIMESTAMP()") return StringEx::GetBytes(text);
  // A quote inside is doubled, or it would end the text early: O'Neil becomes 'O''Neil'.
  return StringEx::GetBytes(u"'" + StringUtil::Replace(text, u"'", u"''") + u"'");
}

Bytes Marked(const Bytes& value) {
  Bytes data = Compressor::Compress(value);
  // Compared before the mark is added, so a value never grows by more than that one byte. An empty
  // value becomes the plain mark alone, which Unmarked turns back into an empty one.
  const bool shorter = data.size() < value.size();
  if (!shorter) data = value;
  data.insert(data.begin(), shorter ? kCompressedMark : kPlainMark);
  return data;
}

Bytes Unmarked(std::span<const uint8_t> value) {
  if (value.empty()) return {};
  const auto payload = value.subspan(1);
  if (value.front() == kCompressedMark) return Compressor::Expand(payload);
  return {payload.begin(), payload.end()};
}

}  // namespace

Columns::Type Columns::GetColumnType(std::u16string_view table, std::u16string_view column) {
  const std::u16string name = wire::Trim(column);
  if (table == GAME_DATA) return GameDataType(name);
  return table == u"t_user" && name == u"name" ? Type::kText : Type::kNone;
}

std::optional<Bytes> Columns::ToDBValue(std::u16string_view table, std::u16string_view name,
                                        std::optional<Bytes> value) {
  // A missing value is given kNone whatever its column, so the branches below dereference only a
  // value that is there.
  const Type type = value ? GetColumnType(table, name) : Type::kNone;
  if (type == Type::kData) return Marked(*value);
  if (type == Type::kText) return Quoted(*value);
  return value;
}

std::optional<Bytes> Columns::FromDBValue(std::u16string_view table, std::u16string_view name,
                                          std::optional<Bytes> value) {
  const Type type = value ? GetColumnType(table, name) : Type::kNone;
  if (type == Type::kData) return Unmarked(*value);
  if (type == Type::kText) return StringEx::GetBytes(JString::New(*value));
  return value;
}

}  // namespace velmo::loom
