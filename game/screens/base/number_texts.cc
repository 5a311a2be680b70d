/*
 * Turns numbers and sums of money into the text for the screen. Unit writes the digits, and YEN
 * and UNI add a currency or unit around them. The language and the saved currency setting are
 * looked up at each call, so a redraw is enough to show a change.
 */
#include "game/screens/base/number_texts.h"

#include <cstdlib>

#include "framework/lang/language.h"
#include "framework/util/text/string_util.h"
#include "game/state/app_data.h"
#include "javalib/numbers.h"

namespace game {
namespace {

constexpr int kDollarDisplay = 1, kMoneyADollar = 100;

bool ShowsDollars() {
  return AppData::GetInstance().SystemInt(AppData::SYSSAVEI_CURRENCY) == kDollarDisplay;
}

// The value counts units of 10,000 yen. 25 becomes "$2.5k" at 100 yen a dollar, "¥250k" in other
// languages, and 25 with the Japanese unit.
std::u16string TenThousands(std::u16string_view text, int64_t value, bool comma) {
  if (ShowsDollars()) {
    // The sign is written by hand, as the division would lose it: -5 has a whole part of 0 and
    // must read "$-0.5k".
    const int64_t amount = std::abs(value);
    return (value < 0 ? u"$-" : u"$") + Unit(amount / 10, comma) + u"." + Unit(amount % 10, false) +
           u"k";
  }
  return Language::Japanese() ? Unit(value, comma).append(text)
                              : u"¥" + Unit(value * 10, comma) + u"k";
}

}  // namespace

std::u16string Unit(int64_t value, bool cs) {
  std::u16string text = JLong::ToString(value);
  if (!cs) return text;
  const int firstDigit = value < 0 ? 1 : 0;
  // Works from the right, so earlier commas don't shift the places still to come. Stopping at the
  // first digit keeps "-123" from becoming "-,123".
  for (auto group = std::ssize(text) - 3; group > firstDigit; group -= 3)
    text.insert(group, 1, u',');
  return text;
}

std::u16string Format(std::u16string_view str, int len, char16_t padding) {
  return StringUtil::FormatString(str, len, padding);
}

std::u16string Format(int64_t v, int len, char16_t padding) {
  return StringUtil::FormatString(v, len, padding);
}

std::u16string YEN(std::u16string_view text, int64_t value, bool comma) {
  if (text == u"万円" || text == u"万") return TenThousands(text, value, comma);
  // Whole dollars, cut towards zero: 250 yen give 2.
  std::u16string amount = Unit(ShowsDollars() ? value / kMoneyADollar : value, comma);
  if (text != u"円" && text != u"\\") return amount.append(text);
  if (ShowsDollars()) return u"$" + amount;
  if (!Language::Japanese()) return u"¥" + amount;
  return text == u"円" ? amount.append(text) : amount.insert(0, text);
}

std::u16string UNI(std::u16string_view text, int64_t value, bool comma) {
  if (Language::Japanese()) return Unit(value, comma).append(text);
  return text.find(u'万') == text.npos ? Unit(value, comma) : Unit(value * 10, comma) + u"k";
}

}  // namespace game
