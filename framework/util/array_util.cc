/*
 * Orders texts by language, finds extreme numbers and their places, and measures the area left
 * after trimming. The index methods first ask `GetHigh` or `GetLow` for the value and then search
 * for it, so they pass over the array twice. `GetTrimArea` runs one line search from each of the
 * four sides.
 */
#include "framework/util/array_util.h"

#include <unicode/coll.h>

#include <limits>
#include <memory>
#include <string>

#include "host/base/text.h"
#include "javalib/jlocale.h"

namespace velmo::loom {
namespace {

std::vector<int> IndicesOf(std::span<const int32_t> array, int32_t value) {
  std::vector<int> indices;
  for (size_t i = 0; i < array.size(); ++i) {
    if (array[i] == value) indices.push_back(static_cast<int>(i));
  }
  return indices;
}

int IndexOf(std::span<const int32_t> array, int32_t value) {
  const auto found = std::ranges::find(array, value);
  return found == array.end() ? -1 : static_cast<int>(found - array.begin());
}

/// The first line, in the order given, that holds a cell which must stay; -1 when none does.
template <typename Stays>
int FirstLine(int from, int step, int lines, int cells, Stays stays) {
  // Both bounds are tested because the step may be 1 or -1. With no lines the loop does not start,
  // and the answer is -1.
  for (int line = from; line >= 0 && line < lines; line += step) {
    for (int cell = 0; cell < cells; ++cell) {
      if (stays(line, cell)) return line;
    }
  }
  return -1;
}

}  // namespace

int64_t ArrayUtil::CompareTexts(std::u16string_view x, std::u16string_view y) {
  // Asked outside of the guard below: the answer may have to come from the UI thread.
  const JLocale& locale = JLocale::GetDefault();
  // Built at the first comparison and kept for the whole run, so a later change of language does
  // not alter the order. A failed creation is kept too.
  static const std::unique_ptr<const icu::Collator> collator = [&] {
    const std::string language = host::ToUtf8(locale.GetLanguage());
    UErrorCode error = U_ZERO_ERROR;
    return std::unique_ptr<const icu::Collator>(
        icu::Collator::createInstance(icu::Locale(language.c_str()), error));
  }();
  // Without a collator the texts order by their UTF-16 code units.
  if (!collator) return x.compare(y);
  UErrorCode error = U_ZERO_ERROR;
  return collator->compare(x.data(), static_cast<int32_t>(x.size()), y.data(),
                           static_cast<int32_t>(y.size()), error);
}

int32_t ArrayUtil::GetHigh(std::span<const int32_t> array) {
  return array.empty() ? std::numeric_limits<int32_t>::min() : std::ranges::max(array);
}
int32_t ArrayUtil::GetLow(std::span<const int32_t> array) {
  return array.empty() ? std::numeric_limits<int32_t>::max() : std::ranges::min(array);
}
int ArrayUtil::GetHighIndex(std::span<const int32_t> array) {
  // For {3, 9, 9} this gives 1, the first place, where `GetHighIndices` gives 1 and 2.
  return IndexOf(array, GetHigh(array));
}
int ArrayUtil::GetLowIndex(std::span<const int32_t> array) {
  return IndexOf(array, GetLow(array));
}
std::vector<int> ArrayUtil::GetHighIndices(std::span<const int32_t> array) {
  return IndicesOf(array, GetHigh(array));
}
std::vector<int> ArrayUtil::GetLowIndices(std::span<const int32_t> array) {
  return IndicesOf(array, GetLow(array));
}

Rect ArrayUtil::GetTrimArea(int width, int height, const CheckTrimMethod& method) {
  const auto columnStays = [&](int xi, int yi) { return !method(xi, yi); };
  // `FirstLine` passes the line first, so for rows the two parameters trade places before `method`
  // sees them.
  const auto rowStays = [&](int yi, int xi) { return !method(xi, yi); };
  // The four searches may ask about the same cell again, so `method` has to answer consistently.
  const int left = FirstLine(0, 1, width, height, columnStays);
  const int right = FirstLine(width - 1, -1, width, height, columnStays);
  const int top = FirstLine(0, 1, height, width, rowStays);
  const int bottom = FirstLine(height - 1, -1, height, width, rowStays);
  // Both edges are inclusive, hence the + 1: columns 1 to 3 give the width 3. When no cell stays,
  // all edges are -1 and the sizes still come out as 1.
  return Rect(left, top, right - left + 1, bottom - top + 1);
}

}  // namespace velmo::loom
