/*
 * Reads a text of keys and values into a sorted map and hands the values out as text or numbers.
 * The constructor cuts the text with TakeToken, key and value in turn. Numbers are parsed anew at
 * each request; the getters with a default go through ParseOr, the others let the failure reach
 * the caller.
 */
#include "framework/platform/bundle.h"

#include <algorithm>

#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

constexpr std::u16string_view kSeparators = u" ,=\u3000";

/// Takes the next token off the text; in double quotes it may hold separators. A backslash protects
/// a double quote or another backslash.
std::u16string TakeToken(std::u16string_view& text) {
  text.remove_prefix(std::min(text.find_first_not_of(kSeparators), text.size()));
  const bool quoted = text.starts_with(u'"');
  size_t at = quoted ? 1 : 0;
  std::u16string token;
  for (; at < text.size(); ++at) {
    // A backslash before any other character, or at the very end, stays in the token as it is.
    const bool escapes = text[at] == u'\\' && at + 1 < text.size() &&
                         (text[at + 1] == u'"' || text[at + 1] == u'\\');
    if (escapes) {
      // Stepping onto the protected character adds it below without testing it as an end, so
      // "a\"b" in quotes reads as a"b.
      ++at;
    } else if (quoted ? text[at] == u'"' : kSeparators.find(text[at]) != kSeparators.npos) {
      break;
    }
    token += text[at];
  }
  // Also drops the closing quote or separator; min covers a token that ran to the end of the text,
  // where at + 1 would lie beyond it.
  text.remove_prefix(std::min(at + 1, text.size()));
  return token;
}

/// The value as a number, or the default when there is none that reads as one.
template <typename T, typename Parse>
T ParseOr(const Bundle& bundle, std::u16string_view key, T defaultValue, Parse parse) {
  if (!bundle.ContainsKey(key)) return defaultValue;
  try {
    return parse(bundle.GetString(key));
  } catch (const Exception&) {
    return defaultValue;
  }
}

}  // namespace

Bundle::Bundle(std::u16string_view data) {
  // Looking for a non-separator keeps trailing blanks or commas from making an empty key. Tokens
  // pair up whatever separators stand between them, so "a 1 b 2" reads like "a=1, b=2".
  while (data.find_first_not_of(kSeparators) != data.npos) {
    std::u16string key = TakeToken(data);
    // The key needs its own statement above: an assignment evaluates its right side first, so
    // taking both here would read the value before the key. A repeated key keeps its last value.
    data_[std::move(key)] = TakeToken(data);
  }
}

// The keys come in the map's sorted order, not in the order of the text.
std::vector<std::u16string> Bundle::Keys() const {
  std::vector<std::u16string> keys;
  for (const auto& [key, value] : data_) keys.push_back(key);
  return keys;
}

// The reference points into the map and is valid only as long as the bundle keeps that entry.
const std::u16string& Bundle::GetString(std::u16string_view key) const {
  const auto found = data_.find(key);
  if (found == data_.end()) {
    throw ArgumentException(u"The bundle has no \"" + std::u16string(key) + u"\".");
  }
  return found->second;
}

int32_t Bundle::GetInt(std::u16string_view key) const {
  return JInteger::ParseInt(GetString(key));
}
int64_t Bundle::GetLong(std::u16string_view key) const {
  return JLong::ParseLong(GetString(key));
}
float Bundle::GetFloat(std::u16string_view key) const {
  return JFloat::ParseFloat(GetString(key));
}

std::u16string Bundle::GetString(std::u16string_view key, std::u16string_view defaultValue) const {
  const auto found = data_.find(key);
  return found == data_.end() ? std::u16string(defaultValue) : found->second;
}
int32_t Bundle::GetInt(std::u16string_view key, int32_t defaultValue) const {
  return ParseOr(*this, key, defaultValue,
                 [](const auto& text) { return JInteger::ParseInt(text); });
}
int64_t Bundle::GetLong(std::u16string_view key, int64_t defaultValue) const {
  return ParseOr(*this, key, defaultValue, [](const auto& text) { return JLong::ParseLong(text); });
}
float Bundle::GetFloat(std::u16string_view key, float defaultValue) const {
  return ParseOr(*this, key, defaultValue,
                 [](const auto& text) { return JFloat::ParseFloat(text); });
}

}  // namespace velmo::loom
