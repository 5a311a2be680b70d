#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <cstdlib>
#include <string_view>

namespace game {

/// A number in decimal, kept in the object itself: drawing numbers allocates nothing.
class NumberText {
 public:
  explicit NumberText(int64_t value) : NumberText(value, false) {}
  /// With a comma between each three digits.
  static NumberText Grouped(int64_t value) { return {value, true}; }

  /// There is room for a few more characters in front.
  NumberText& Prepend(char16_t c) {
    text_.at(--start_) = c;
    return *this;
  }
  std::u16string_view view() const { return {text_.data() + start_, text_.size() - start_}; }

 private:
  NumberText(int64_t value, bool grouped) {
    int digits = 0;
    for (int64_t rest = value; rest != 0 || digits == 0; rest /= 10, ++digits) {
      if (grouped && digits > 0 && digits % 3 == 0) Prepend(u',');
      Prepend(static_cast<char16_t>(u'0' + std::abs(rest % 10)));
    }
    if (value < 0) Prepend(u'-');
  }

  std::array<char16_t, 30> text_{};
  size_t start_ = text_.size();
};

}  // namespace game
