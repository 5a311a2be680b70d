/*
 * Packs lists of optional texts, nested up to three deep, into one string and takes such strings
 * apart. Packing goes through Join, which leaves the innermost list to host::PackList. Unpacking
 * cuts at the outermost separator and hands each part one level down, until Unquote gets a single
 * field. The comma is outermost when packing and innermost when unpacking, so GetStrArray2 and
 * GetStrArray3 don't undo the nested GetString.
 */
#include "framework/platform/string_util.h"

#include "host/device/packed_list.h"

namespace velmo::loom::native::util {
namespace {

/// Cuts at a separator. One behind a backslash is part of a text, so the backslashes stay for
/// `Unquote`.
std::vector<std::u16string_view> Split(std::u16string_view text, char16_t separator) {
  std::vector<std::u16string_view> parts;
  size_t start = 0;
  for (size_t i = 0; i < text.size(); ++i) {
    if (text[i] == u'\\') {
      // Steps over the character behind the backslash, so a separator there doesn't cut.
      ++i;
    } else if (text[i] == separator) {
      parts.push_back(text.substr(start, i - start));
      start = i + 1;
    }
  }
  // What follows the last separator is a part too, so an empty text gives one empty part, and
  // GetStrArray a list with one absent item.
  parts.push_back(text.substr(start));
  return parts;
}

/// What is inside the quotes; they are dropped without a look.
StringUtil::Text Unquote(std::u16string_view field) {
  if (field.empty()) return std::nullopt;
  std::u16string text;
  // Runs from the second character to the last but one. A field of just two quotes gives an empty
  // text, while an empty field gave none above.
  for (size_t i = 1; i + 1 < field.size(); ++i) {
    const bool escapes = StringUtil::ESCAPES.find(field[i]) != StringUtil::ESCAPES.npos;
    if (escapes && ++i + 1 >= field.size()) break;
    text += field[i];
  }
  return text;
}

template <typename Lists, typename Pack>
std::u16string Join(const Lists& lists, char16_t separator, Pack pack) {
  std::u16string joined;
  for (const auto& list : lists) {
    // Compares addresses, since a later list may have the same content as the first and still
    // needs its separator.
    if (&list != &lists.front()) joined += separator;
    joined += pack(list);
  }
  return joined;
}

}  // namespace

std::u16string StringUtil::GetString(std::span<const Text> list) {
  return host::PackList(list);
}

std::u16string StringUtil::GetString(std::span<const List> lists) {
  return Join(lists, u',', [](const List& list) { return host::PackList(list, u'&'); });
}

std::u16string StringUtil::GetString(std::span<const List2> lists) {
  return Join(lists, u',', [](const List2& middle) {
    return Join(middle, u'&', [](const List& inner) { return host::PackList(inner, u'@'); });
  });
}

StringUtil::List StringUtil::GetStrArray(std::u16string_view packed) {
  List list;
  for (const std::u16string_view field : Split(packed, u',')) list.push_back(Unquote(field));
  return list;
}

StringUtil::List2 StringUtil::GetStrArray2(std::u16string_view packed) {
  List2 lists;
  for (const std::u16string_view part : Split(packed, u'&')) lists.push_back(GetStrArray(part));
  return lists;
}

StringUtil::List3 StringUtil::GetStrArray3(std::u16string_view packed) {
  List3 lists;
  for (const std::u16string_view part : Split(packed, u'@')) lists.push_back(GetStrArray2(part));
  return lists;
}

}  // namespace velmo::loom::native::util
