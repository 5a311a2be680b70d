/*
 * Reads the description of a language pack from its header without touching its records.
 * GetLanguagePackInfo decodes the data, takes "@" rows from the top until another kind of row
 * comes, and lets SetField sort their values into the result. GetLanguageTitle then replaces the
 * pack's own title where it knows the language. Empty data gives an info with its default values,
 * but a pack with data must name its language.
 */
#include "framework/lang/packs/pack_info.h"

#include "framework/lang/code_text.h"
#include "framework/lang/language.h"
#include "framework/lang/packs/pack_text.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

std::u16string_view DropOuterQuotes(std::u16string_view text) {
  const std::u16string_view inner = TrimBlanks(text);
  // A single quote sign is both front and back, hence the test for two characters. Text without a
  // pair comes back with its blanks.
  const bool quoted = inner.size() >= 2 && inner.front() == u'"' && inner.back() == u'"';
  return quoted ? inner.substr(1, inner.size() - 2) : text;
}

/// The first version number in a text: "1.2" of "ver 1.2 - Do not change".
std::u16string FindVersion(std::u16string_view text) {
  constexpr std::u16string_view kDigits = u"0123456789.";
  const size_t start = text.find_first_of(kDigits);
  if (start == text.npos) return {};
  // When the number reaches the end of the text, the search gives npos; the length is then far too
  // large and substr cuts it to what is there.
  return std::u16string(text.substr(start, text.find_first_not_of(kDigits, start) - start));
}

void SetField(LanguagePackInfo& info, std::u16string_view key, std::u16string_view value) {
  if (key == u"@title") info.Title = value;
  if (key == u"@language") info.Code = CodeLetters(value);
  if (key == u"@scale") info.Scale = value;
  if (key == u"@appli") info.Appli = value;
  if (key != u"@version") return;
  // A version row without a number leaves the value of an earlier row.
  if (std::u16string version = FindVersion(value); !version.empty()) info.Version = version;
}

}  // namespace

// The order matters for Chinese: "zh-cn" and "zh-sg" are tested first, and what is left, such as
// "zh-tw" or a bare "zh", counts as traditional. "en-gb" has no title here, so its pack keeps its
// own.
std::optional<std::u16string> GetLanguageTitle(std::u16string_view code) {
  const std::u16string lower = LowerCode(code);
  if (lower.starts_with(u"ja")) return u"日本語";
  if (lower == u"en" || lower == u"en-us") return u"English";
  if (lower.starts_with(u"zh-cn") || lower.starts_with(u"zh-sg")) return u"中文(简体)";
  if (lower.starts_with(u"zh")) return u"中文(繁體)";
  if (lower.starts_with(u"ko")) return u"한국어";
  return std::nullopt;
}

LanguagePackInfo Language::GetLanguagePackInfo(const Bytes& data) {
  LanguagePackInfo info;
  if (data.empty()) return info;
  const std::u16string text = DecodePack(data);
  // The header is the unbroken block of "@" rows at the start.
  for (std::u16string_view rest = text; !rest.empty();) {
    const std::u16string_view row = rest.substr(0, rest.find(u'\n'));
    // The extra character is the line break; the last row may have none, so the step is held to
    // what is left.
    rest.remove_prefix(std::min(row.size() + 1, rest.size()));
    const size_t comma = row.find(u',');
    if (comma == row.npos) break;
    const std::u16string key = LowerCode(TrimBlanks(DropOuterQuotes(row.substr(0, comma))));
    if (!key.starts_with(u'@')) break;
    SetField(info, key, DropOuterQuotes(row.substr(comma + 1)));
  }
  if (info.Code.empty()) {
    throw InvalidDataException(
        u"The language pack doesn't name its language: it has no \"@language\" row.");
  }
  info.Title = GetLanguageTitle(info.Code).value_or(info.Title);
  info.Author = u"Velmosoft";
  return info;
}

}  // namespace velmo::loom
