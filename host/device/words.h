#pragma once

#include <functional>
#include <optional>
#include <string>

namespace host {

/// The device's own words, in the language that the program speaks at this moment. Until that is
/// loaded, the system's decides between these two.
class Words {
 public:
  /// Gives a Japanese text in the player's language; none when it has no translation.
  using Translator = std::function<std::optional<std::u16string>(const std::u16string&)>;
  static void SetTranslator(Translator translator);

  /// The English text stands in where there is no translation.
  static std::u16string Say(const char16_t* japanese, const char16_t* english);
};

}  // namespace host
