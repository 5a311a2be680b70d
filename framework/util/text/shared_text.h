#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <utility>

namespace velmo::loom {

/// A text that never changes and that any number of holders share: copying it copies no characters.
/// It goes wherever a `std::u16string` or a view is read; `str()` names the text where C++ does not
/// convert by itself.
class SharedText {
 public:
  SharedText() = default;
  explicit SharedText(std::u16string text)
      : text_(text.empty() ? nullptr : std::make_shared<const std::u16string>(std::move(text))) {}

  const std::u16string& str() const {
    static const std::u16string empty;
    return text_ ? *text_ : empty;
  }
  operator const std::u16string&() const { return str(); }
  operator std::u16string_view() const { return str(); }

  bool empty() const { return !text_; }
  size_t size() const { return str().size(); }
  friend bool operator==(const SharedText& a, std::u16string_view b) { return a.str() == b; }

 private:
  std::shared_ptr<const std::u16string> text_;
};

}  // namespace velmo::loom
