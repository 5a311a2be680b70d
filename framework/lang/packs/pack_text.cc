/*
 * Turns the bytes of a language pack into rows. DecodePack picks the encoding by the leading mark
 * and strips it, ReadPackRows cuts the text at line feeds and first commas, and RecordNumber reads
 * the keys that begin with "#". Keys and values are views into the text passed in.
 */
#include "framework/lang/packs/pack_text.h"

#include <algorithm>
#include <array>

#include "framework/lang/code_text.h"
#include "framework/lang/packs/language_config.h"
#include "javalib/encoding.h"

namespace velmo::loom {
namespace {

struct ByteOrderMark {
  std::u16string_view encoding;
  std::array<uint8_t, 4> bytes;
  size_t length;
};

constexpr ByteOrderMark kMarks[] = {
    {u"UTF-8", {0xEF, 0xBB, 0xBF}, 3},
    {u"UTF-32LE", {0xFF, 0xFE, 0, 0}, 4},  // before the shorter mark that it begins with
    {u"UTF-32BE", {0, 0, 0xFE, 0xFF}, 4},
    {u"UTF-16LE", {0xFF, 0xFE}, 2},
    {u"UTF-16BE", {0xFE, 0xFF}, 2},
};

std::u16string_view DropQuotes(std::u16string_view text) {
  const bool quoted = text.size() >= 2 && text.front() == u'"' && text.back() == u'"';
  return quoted ? text.substr(1, text.size() - 2) : text;
}

}  // namespace

std::u16string DecodePack(std::span<const uint8_t> bytes) {
  std::u16string_view encoding = u"UTF-8";
  for (const ByteOrderMark& mark : kMarks) {
    if (bytes.size() < mark.length ||
        !std::equal(mark.bytes.begin(), mark.bytes.begin() + mark.length, bytes.begin()))
      continue;
    encoding = mark.encoding;
    bytes = bytes.subspan(mark.length);
    break;
  }
  std::u16string text = Decode(bytes, encoding);
  std::erase(text, u'\r');
  return text;
}

std::vector<PackRow> ReadPackRows(std::u16string_view text) {
  std::vector<PackRow> rows;
  for (int line = 1; !text.empty(); ++line) {
    const std::u16string_view row = text.substr(0, text.find(u'\n'));
    // The last row may end without a line feed, so the extra character is skipped only where there
    // is one.
    text.remove_prefix(std::min(row.size() + 1, text.size()));
    const size_t comma = row.find(u',');
    if (comma == row.npos) continue;
    // Only the first comma divides: "#00012,a,b" has the value "a,b".
    rows.push_back({DropQuotes(row.substr(0, comma)), DropQuotes(row.substr(comma + 1)), line});
  }
  return rows;
}

std::optional<int> RecordNumber(std::u16string_view key) {
  // A bare "#", or one followed by blanks, is no number.
  if (!key.starts_with(u'#') || TrimBlanks(key.substr(1)).empty()) return std::nullopt;
  return LanguageConfig::TryReadInt(key.substr(1));
}

}  // namespace velmo::loom
