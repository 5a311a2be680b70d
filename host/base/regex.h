#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace host {

/// A regular expression over UTF-16 text. One pattern serves any number of threads.
class Regex {
 public:
  /// `ArgumentException` names a pattern that is none.
  explicit Regex(std::u16string_view pattern);

  /// Whether any part of the text matches.
  bool Finds(std::u16string_view text) const;
  /// Puts a text, taken as it is, in place of every match.
  std::u16string Replace(std::u16string_view text, std::u16string_view replacement) const;

 private:
  struct Pattern;
  std::shared_ptr<const Pattern> pattern_;
};

}  // namespace host
