/*
 * Looks a text up through Language first and in a small built-in table second. The overloads with
 * an argument translate before they fill in, so both lookups see the text with its placeholders.
 */
#include "game/util/velmo_text.h"

#include <array>

#include "framework/lang/language.h"
#include "framework/util/text/string_util.h"
#include "game/util/framework.h"
#include "javalib/numbers.h"

namespace game {
namespace {

struct Translation {
  std::u16string_view source;  // with "<br>" for a line break
  std::u16string_view english;
};

constexpr std::array TRANSLATE_TABLE{Translation{u"しばらくお待ちください", u"Please wait..."}};

}  // namespace

std::u16string VelmoText::LT(std::u16string_view text) {
  const SharedText translated = Language::TranslateText(text, true);
  // An unchanged text counts as not found, except in Japanese, where the source text is already
  // the answer.
  if (translated != text || Language::Japanese()) return translated.str();
  const std::u16string key = StringUtil::Replace(text, u"\n", u"<br>");
  for (const Translation& row : TRANSLATE_TABLE) {
    if (row.source == key) return std::u16string(row.english);
  }
  return translated.str();
}

std::u16string VelmoText::LT(std::u16string_view text, std::u16string_view arg) {
  return StringUtil::Replace(LT(text), arg);
}

std::u16string VelmoText::LT(std::u16string_view text, int arg) {
  return LT(text, JInteger::ToString(arg));
}

}  // namespace game
