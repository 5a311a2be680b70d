/*
 * Searches and replaces with ICU. The pattern is compiled once and shared by copies of a `Regex`;
 * each search makes its own matcher, so that threads share nothing that changes.
 */
#include "host/base/regex.h"

#include <unicode/regex.h>

#include "host/base/exception.h"

namespace host {
namespace {

/// The text itself, without a copy; it has to outlive the result.
icu::UnicodeString Alias(std::u16string_view text) {
  // `false`: no zero has to follow the text, which a view doesn't promise.
  return icu::UnicodeString(false, text.data(), static_cast<int32_t>(text.size()));
}

}  // namespace

struct Regex::Pattern {
  std::unique_ptr<icu::RegexPattern> compiled;
};

Regex::Regex(std::u16string_view pattern) {
  UErrorCode error = U_ZERO_ERROR;
  UParseError place;
  std::unique_ptr<icu::RegexPattern> compiled(
      icu::RegexPattern::compile(Alias(pattern), place, error));
  if (U_FAILURE(error)) {
    throw ArgumentException(u"No regular expression: " + std::u16string(pattern));
  }
  pattern_ = std::make_shared<Pattern>(Pattern{std::move(compiled)});
}

bool Regex::Finds(std::u16string_view text) const {
  // Needs a name, since the matcher refers to its input instead of copying it.
  const icu::UnicodeString input = Alias(text);
  UErrorCode error = U_ZERO_ERROR;
  const std::unique_ptr<icu::RegexMatcher> matcher(pattern_->compiled->matcher(input, error));
  return U_SUCCESS(error) && matcher->find();
}

std::u16string Regex::Replace(std::u16string_view text, std::u16string_view replacement) const {
  const icu::UnicodeString input = Alias(text);
  UErrorCode error = U_ZERO_ERROR;
  const std::unique_ptr<icu::RegexMatcher> matcher(pattern_->compiled->matcher(input, error));
  std::u16string result;
  size_t done = 0;
  while (U_SUCCESS(error) && matcher->find()) {
    const auto start = static_cast<size_t>(matcher->start(error));
    // Replacing b+ in "abbc" by "x" finds 1 to 3: "a" and "x" are appended, and `done` becomes 3.
    result.append(text.substr(done, start - done)).append(replacement);
    done = static_cast<size_t>(matcher->end(error));
  }
  // The rest after the last match, here "c"; after an error, all that wasn't searched.
  return result.append(text.substr(done));
}

}  // namespace host
