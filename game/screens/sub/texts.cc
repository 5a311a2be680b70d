/*
 * Joins the parts, numbers as digits and texts translated, into one string of arguments for
 * `Language::LT`.
 */
#include "game/screens/sub/texts.h"

#include <string>

#include "framework/lang/language.h"
#include "javalib/jstring.h"

namespace game {

SharedText Phrase(std::u16string_view text, std::initializer_list<PhrasePart> parts) {
  static thread_local std::u16string arguments;  // keeps its room from paint to paint
  arguments.clear();
  for (const PhrasePart& part : parts) {
    // Tabs only separate: 5 and 12 give "5", a tab and "12".
    if (&part != parts.begin()) arguments += u'\t';
    if (part.isNumber) {
      arguments += JString::ValueOf(part.number);
    } else {
      arguments += Language::LT(part.text).str();
    }
  }
  return Language::LT(text, arguments);
}

}  // namespace game
