#include "framework/util/text/string_util.h"
#include "framework/util/text/translator.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

constexpr std::u16string_view kSan = u"さん", kColorEnd = u"</co>";

/// Takes the second of two honorifics away wherever they follow each other, also when the first
/// closes a coloured name.
std::u16string WithoutDoubledSan(std::u16string_view text) {
  std::u16string result;
  while (true) {
    const size_t hit = text.find(kSan);
    if (hit == text.npos) return result.append(text);
    size_t end = hit + kSan.size();
    if (text.substr(end).starts_with(kColorEnd)) end += kColorEnd.size();
    result.append(text, 0, end);
    text.remove_prefix(end);
    if (text.starts_with(kSan)) text.remove_prefix(kSan.size());
  }
}

bool HasDoubledSan(std::u16string_view text) {
  return WithoutDoubledSan(text).size() != text.size();
}

}  // namespace

std::u16string StringUtil::Replace(std::u16string_view value, std::u16string_view args) {
  std::u16string result(value);
  int32_t number = 0;
  for (const auto& source : Split(args, u"\t", false, false, false)) {
    const SharedText argument = Translator::Get().TranslateText(source, false);
    const std::u16string place = u"<" + JInteger::ToString(number++) + u">";
    // A template that doubles the honorific by itself means it.
    const bool merge = SanSanRemove && !HasDoubledSan(result) && !HasDoubledSan(argument);
    result = Replace(result, place, argument);
    if (merge) result = WithoutDoubledSan(result);
  }
  return result;
}

}  // namespace velmo::loom
