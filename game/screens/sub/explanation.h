#pragma once

#include <string>
#include <string_view>

namespace game {

/// The line that explains the record under a list's cursor. Some records put theirs together, so it
/// is kept from paint to paint until the cursor moves on.
class Explanation {
 public:
  std::u16string_view Of(const auto& record) {
    if (record_ != &record) text_ = Compose(record);
    record_ = &record;
    return text_;
  }

 private:
  static std::u16string Compose(const auto& record) {
    if constexpr (requires { record.GetExplain(); }) {
      return record.GetExplain();
    } else if constexpr (requires { record.GetExplainText(); }) {
      return record.GetExplainText();
    } else {
      return record.explain_;
    }
  }

  const void* record_ = nullptr;
  std::u16string text_;
};

}  // namespace game
