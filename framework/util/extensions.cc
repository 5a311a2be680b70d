/*
 * Writes a number with padding and a fixed count of decimals.
 */
#include "framework/util/extensions.h"

#include <cmath>

#include "framework/util/text/string_util.h"
#include "javalib/numbers.h"

namespace velmo::loom::inline util {

std::u16string Extensions::ToString(double v, int figures, int decimals) {
  // Kept apart because -0.5 has the whole part 0, which has no sign.
  const std::u16string sign = v < 0 ? u"-" : u"";
  v = std::abs(v);
  const std::u16string text =
      StringUtil::FormatString(sign + JLong::ToString(static_cast<int64_t>(v)), figures);
  if (decimals <= 0) return text;
  // Zeros in front must survive: 2.0625 with 3 decimals gives 62, written as 062.
  const auto fraction = static_cast<int64_t>(GetDecimals(v) * std::pow(10, decimals));
  return text + u"." + StringUtil::FormatString(fraction, decimals, u'0');
}

}  // namespace velmo::loom::inline util
