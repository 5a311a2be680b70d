/*
 * Replaces, splits, joins, pads and widens UTF-16 text, working from the arguments alone and
 * returning new strings. `Split` does the most: it looks for separators, leaves out escaped ones,
 * resolves the escapes through `Escape` and then trims and filters the parts. `SplitIntegers`
 * builds on it. `FormatString` measures in UTF-8 bytes, not in characters.
 */
#include "framework/util/text/string_util.h"

#include <algorithm>

#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

/// The full-width space stays: texts use it to indent.
std::u16string_view Trimmed(std::u16string_view text) {
  while (!text.empty() && text.front() <= u' ') text.remove_prefix(1);
  while (!text.empty() && text.back() <= u' ') text.remove_suffix(1);
  return text;
}

/// Whether the text ends in a backslash that no other one escapes.
bool EndsInEscape(std::u16string_view text) {
  // If the text is all backslashes the search gives `npos`, which wraps to 0, so all of them
  // count. In an even run they escape each other in pairs; in an odd one the last is left over.
  const size_t backslashes = text.size() - (text.find_last_not_of(u'\\') + 1);
  return backslashes % 2 == 1;
}

int Utf8Size(std::u16string_view text) {
  int size = 0;
  for (const char16_t unit : text) {
    const bool surrogate = unit >= 0xD800 && unit < 0xE000;  // two of them make four bytes
    // "aあ" counts 1 + 3 = 4.
    size += unit < 0x80 ? 1 : unit < 0x800 || surrogate ? 2 : 3;
  }
  return size;
}

}  // namespace

std::u16string StringUtil::Replace(std::u16string_view value, std::u16string_view oldStr,
                                   std::u16string_view newStr) {
  std::u16string result;
  size_t start = 0;
  // An empty search text would be found at the same place forever, so it replaces nothing.
  size_t hit = oldStr.empty() ? value.npos : value.find(oldStr);
  while (hit != value.npos) {
    result.append(value, start, hit - start).append(newStr);
    // Goes on behind the hit in the source, so inserted text is not searched again: "aa" to "b"
    // turns "aaa" into "ba".
    start = hit + oldStr.size();
    hit = value.find(oldStr, start);
  }
  return result.append(value, start);
}

std::vector<std::u16string> StringUtil::Split(std::u16string_view text, std::u16string_view sep,
                                              bool trim, bool excludeZeroLength, bool escape) {
  std::vector<std::u16string> parts;
  // Empty text gives no parts, even when empty parts are kept.
  if (text.empty()) return parts;
  const auto add = [&](std::u16string_view part) {
    // Trimming comes before the test for emptiness, so a part of blanks only counts as empty.
    if (trim) part = Trimmed(part);
    if (!part.empty() || !excludeZeroLength) parts.emplace_back(part);
  };

  std::u16string escaped;  // the current part up to its last escaped separator
  size_t start = 0;
  while (true) {
    const size_t hit = sep.empty() ? text.npos : text.find(sep, start);
    // Without a further hit the length is larger than the rest, and `substr` stops at the end of
    // the text.
    const std::u16string_view part = text.substr(start, hit - start);
    if (!escape) {
      add(part);
    } else if (hit != text.npos && EndsInEscape(part)) {
      // The separator belongs to the text: the backslash goes, the separator stays and the part
      // continues. With "," the text "a\,b,c" first collects "a,", then gives "a,b" and "c".
      escaped.append(part, 0, part.size() - 1).append(sep);
    } else {
      // Escapes are resolved only once the part is complete; done earlier, they would change the
      // backslashes that `EndsInEscape` counts.
      add(Escape(escaped.append(part)));
      escaped.clear();
    }
    if (hit == text.npos) return parts;
    start = hit + sep.size();
  }
}

std::vector<int32_t> StringUtil::SplitIntegers(std::u16string_view src, std::u16string_view sep) {
  std::vector<int32_t> numbers;
  // Trimming lets "1, 2" be read as 1 and 2.
  for (const auto& part : Split(src, sep, true)) numbers.push_back(JInteger::ParseInt(part));
  return numbers;
}

std::u16string StringUtil::Escape(std::u16string_view text) {
  std::u16string result;
  for (size_t i = 0; i < text.size(); ++i) {
    if (text[i] != u'\\') {
      result += text[i];
    } else if (++i < text.size()) {
      if (text[i] == u't') result += u'\t';
      if (text[i] == u'n') result += u'\n';
      if (text[i] == u'\\') result += u'\\';
    }
  }
  return result;
}

std::u16string StringUtil::Join(std::u16string_view sep, std::initializer_list<JoinArgument> args) {
  std::u16string joined;
  for (const JoinArgument& argument : args) {
    for (const auto& text : argument.Texts()) {
      // Depends on what has been joined so far, not on the position: with ",", the texts "", "a",
      // "", "b" give "a,,b".
      if (!joined.empty()) joined += sep;
      if (text) joined += *text;
    }
  }
  return joined;
}

std::u16string StringUtil::FormatString(std::u16string_view value, int len, char16_t padding,
                                        bool left) {
  const int width = Utf8Size({&padding, 1});
  const int missing = std::max(len - Utf8Size(value), 0);
  // Rounds up, so wide padding can go past `len`: a value of 3 bytes, a `len` of 10 and a padding
  // of 3 bytes need (7 + 2) / 3 = 3 characters, 12 bytes in all. A value that is already too long
  // stays uncut.
  const std::u16string fill(static_cast<size_t>((missing + width - 1) / width), padding);
  // `left` is the side of the value, so the padding follows it.
  return left ? std::u16string(value) + fill : fill + std::u16string(value);
}

std::u16string StringUtil::FormatString(int64_t value, int len, char16_t padding, bool left) {
  return FormatString(JLong::ToString(value), len, padding, left);
}

std::u16string StringUtil::ToWideString(std::u16string_view text) {
  std::u16string wide(text);
  for (char16_t& unit : wide) {
    // The full-width forms follow the order of ASCII: "A", 0x41, becomes 0xFF21. The space lies
    // outside the range and stays as it is.
    if (unit >= u'!' && unit <= u'~') unit = static_cast<char16_t>(unit + 0xFEE0);
  }
  return wide;
}

}  // namespace velmo::loom
