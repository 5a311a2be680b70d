/*
 * Rewrites the tags of the text markup so that texts can be matched however their tags are
 * written. The three colour functions share one scanner, ConvertColorTags, and differ in the
 * converter they hand it; a converter answers none for a value that is not in its form, which
 * leaves the tag as it was. The position functions find, remove or restore the tags of the layout,
 * and CloseSpans balances what is left open. Nothing is kept between calls.
 */
#include "framework/lang/text_markup.h"

#include <algorithm>
#include <array>
#include <optional>
#include <vector>

#include "framework/lang/code_text.h"

namespace velmo::loom {
namespace {

constexpr std::u16string_view kColorTag = u"<co=";

/// Gives the value of every colour tag to `convert` and puts its answer in place; none keeps it.
template <typename Convert>
std::u16string ConvertColorTags(std::u16string_view text, Convert convert) {
  std::u16string result;
  // Everything before `done` has been copied or replaced; a tag that is kept is picked up by the
  // next copy.
  size_t done = 0;
  for (size_t at = text.find(kColorTag); at != text.npos; at = text.find(kColorTag, at + 1)) {
    const size_t start = at + kColorTag.size(), end = text.find(u'>', start);
    // Without a ">" from here on, no later tag can be complete either.
    if (end == text.npos) break;
    const std::optional<std::u16string> value = convert(text.substr(start, end - start));
    if (!value) continue;
    result.append(text.substr(done, start - done)).append(*value);
    // The copy resumes at the ">", which was not part of the value.
    done = end;
  }
  return result.append(text.substr(done));
}

std::optional<int> HexDigit(char16_t c) {
  const char16_t lower = LowerLetter(c);
  if (c >= u'0' && c <= u'9') return c - u'0';
  if (lower >= u'a' && lower <= u'f') return lower - u'a' + 10;
  return std::nullopt;
}

/// A part of a decimal colour: digits, with blanks around them.
std::optional<int> ColorPart(std::u16string_view text) {
  text = TrimBlanks(text);
  // Three digits at most keep the number small: "007" is 7, while "256" fails the range check
  // below.
  if (text.empty() || text.size() > 3) return std::nullopt;
  int value = 0;
  for (const char16_t c : text) {
    if (c < u'0' || c > u'9') return std::nullopt;
    value = value * 10 + (c - u'0');
  }
  return value <= 255 ? std::optional(value) : std::nullopt;
}

void AppendNumber(std::u16string& text, int number) {
  for (const char c : std::to_string(number)) text += static_cast<char16_t>(c);
}

std::optional<std::u16string> ToHex(std::u16string_view decimal) {
  constexpr std::u16string_view kDigits = u"0123456789abcdef";
  std::u16string hex;
  for (int part = 0; part < 3; ++part) {
    const size_t comma = decimal.find(u',');
    // A comma has to follow the first two parts and not the third, so "255,0" and "1,2,3,4" are
    // both refused, and so is a hex value.
    if ((comma == decimal.npos) != (part == 2)) return std::nullopt;
    const auto value = ColorPart(decimal.substr(0, comma));
    if (!value) return std::nullopt;
    hex += kDigits[static_cast<size_t>(*value / 16)];
    hex += kDigits[static_cast<size_t>(*value % 16)];
    if (part < 2) decimal.remove_prefix(comma + 1);
  }
  return hex;
}

std::optional<std::u16string> ToDecimal(std::u16string_view hex) {
  if (hex.size() != 6) return std::nullopt;
  std::u16string decimal;
  for (size_t at = 0; at < hex.size(); at += 2) {
    const auto high = HexDigit(hex[at]), low = HexDigit(hex[at + 1]);
    if (!high || !low) return std::nullopt;
    if (at > 0) decimal += u',';
    AppendNumber(decimal, *high * 16 + *low);
  }
  return decimal;
}

}  // namespace

std::u16string_view PositionTag(std::u16string_view text) {
  if (!text.starts_with(u"<po=")) return {};
  const size_t end = text.find(u'>');
  return end == text.npos ? std::u16string_view() : text.substr(0, end + 1);
}

std::u16string RemovePositionTags(std::u16string_view text) {
  std::u16string result;
  while (!text.empty()) {
    const std::u16string_view tag =
        text.starts_with(u"</po>") ? text.substr(0, 5) : PositionTag(text);
    if (tag.empty()) result += text.front();
    // At least one character goes each round, or plain text would loop for ever.
    text.remove_prefix(std::max<size_t>(tag.size(), 1));
  }
  return result;
}

std::u16string FramePosition(std::u16string_view source, std::u16string_view text) {
  constexpr std::u16string_view kEnd = u"</po>";
  const std::u16string_view tag = PositionTag(source);
  while (!tag.empty() && text.starts_with(tag)) text.remove_prefix(tag.size());
  // The source's tag stands once, even if the text brought copies: "<po=c>A</po>" and "<po=c>B"
  // give "<po=c>B</po>".
  std::u16string framed(tag);
  framed += text;
  if (source.ends_with(kEnd) && !framed.ends_with(kEnd)) framed += kEnd;
  return framed;
}

std::u16string CloseSpans(std::u16string_view text) {
  constexpr std::array<std::u16string_view, 3> kOpeners = {u"<co=", u"<si=", u"<st="};
  constexpr std::array<std::u16string_view, 3> kClosers = {u"</co>", u"</si>", u"</st>"};
  std::vector<std::u16string_view> open;
  for (size_t at = text.find(u'<'); at != text.npos; at = text.find(u'<', at + 1)) {
    const std::u16string_view tag = text.substr(at);
    for (size_t kind = 0; kind < kOpeners.size(); ++kind) {
      if (tag.starts_with(kOpeners[kind])) open.push_back(kClosers[kind]);
      if (!tag.starts_with(kClosers[kind])) continue;
      // The latest open span of this kind ends, even if others were opened after it; a closer
      // without an opener is ignored.
      const auto last = std::find(open.rbegin(), open.rend(), kClosers[kind]);
      // `std::next(last).base()` points at the element that the reverse iterator `last` names;
      // `last.base()` would be one behind it.
      if (last != open.rend()) open.erase(std::next(last).base());
    }
  }
  std::u16string result(text);
  for (const std::u16string_view closer : open) result += closer;
  return result;
}

std::u16string LowerColorTags(std::u16string_view text) {
  return ConvertColorTags(text, [](std::u16string_view value) -> std::optional<std::u16string> {
    // A comma or a lower-case letter leaves the value alone, so "255,0,0" and "Ff0000" stay.
    const bool plain = std::all_of(value.begin(), value.end(), [](char16_t c) {
      return (c >= u'0' && c <= u'9') || (c >= u'A' && c <= u'Z');
    });
    return plain ? std::optional(LowerCode(value)) : std::nullopt;
  });
}

std::u16string HexColorTags(std::u16string_view text) {
  return ConvertColorTags(text, ToHex);
}

std::u16string DecimalColorTags(std::u16string_view text) {
  return ConvertColorTags(text, ToDecimal);
}

std::u16string MarkLineBreaks(std::u16string_view text) {
  std::u16string result;
  for (size_t at = 0; at < text.size(); ++at) {
    // Steps over the return of a pair, so that it gives one "<br>"; a lone return is kept.
    if (text.substr(at).starts_with(u"\r\n")) ++at;
    if (text[at] == u'\n') {
      result += u"<br>";
    } else {
      result += text[at];
    }
  }
  return result;
}

}  // namespace velmo::loom
