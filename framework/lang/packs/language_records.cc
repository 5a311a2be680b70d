/*
 * Cuts a name at the last character that needs translating: "Sword Ⅱ+3" gives the text "Sword "
 * and the footer "Ⅱ+3", while "+10" leaves the text empty.
 */
#include "framework/lang/packs/language_records.h"

namespace velmo::loom {

bool NameElement::IsLocalize(char16_t character) {
  const bool digit = character >= u'0' && character <= u'9';
  const bool roman = character >= u'Ⅰ' && character <= u'Ⅹ';
  return !digit && !roman && character != u'+' && character != u'-';
}

NameElement::NameElement(std::u16string id, std::u16string_view source) : Id(std::move(id)) {
  size_t end = source.size();
  while (end > 0 && !IsLocalize(source[end - 1])) --end;
  Text = source.substr(0, end);
  Footer = source.substr(end);
}

}  // namespace velmo::loom
