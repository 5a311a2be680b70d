/*
 * Turns a pattern with bracketed tokens into text for one calendar. GetString walks the pattern
 * from the front and hands what stands between brackets to Value, which looks first in the table
 * of plain numbers, then at the tokens with a rule of their own. A token that Value doesn't know
 * is no failure: its characters are copied as they stand.
 */
#include <optional>

#include "javalib/jcalendar.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

constexpr const char16_t* kDays[] = {u"Sun.", u"Mon.", u"Tue.", u"Wed.", u"Thu.", u"Fri.", u"Sat."};
constexpr std::u16string_view kJapaneseDays = u"日月火水木金土";

/// A number of at least that many digits.
std::u16string Digits(int value, size_t count) {
  std::u16string text = JInteger::ToString(value);
  if (text.size() < count) text.insert(0, count - text.size(), u'0');
  return text;
}

struct Number {
  std::u16string_view token;
  int field;
  size_t digits;
};
constexpr Number kNumbers[] = {
    {u"YYYY", JCalendar::YEAR, 4},     {u"DD", JCalendar::DATE, 2},
    {u"D", JCalendar::DATE, 1},        {u"HH", JCalendar::HOUR_OF_DAY, 2},
    {u"H", JCalendar::HOUR_OF_DAY, 1}, {u"hh", JCalendar::HOUR, 2},
    {u"h", JCalendar::HOUR, 1},        {u"mm", JCalendar::MINUTE, 2},
    {u"m", JCalendar::MINUTE, 1},      {u"ss", JCalendar::SECOND, 2},
    {u"s", JCalendar::SECOND, 1},      {u"ms", JCalendar::MILLISECOND, 3},
};

/// What stands for a token; none when it is none.
std::optional<std::u16string> Value(const JCalendar& calendar, std::u16string_view token) {
  for (const Number& number : kNumbers) {
    // The whole token must match, letter case included, so the table's order doesn't matter and
    // "mm" is not taken for "MM".
    if (token == number.token) return Digits(calendar.Get(number.field), number.digits);
  }
  // Four digits are meant here too: 2024 gives 0024.
  if (token == u"YY") return Digits(calendar.Get(JCalendar::YEAR) % 100, 4);
  // Months count from 0, so December, 11, gives 12.
  if (token == u"MM") return Digits(calendar.Get(JCalendar::MONTH) + 1, 2);
  if (token == u"M") return Digits(calendar.Get(JCalendar::MONTH) + 1, 1);
  if (token == u"ap") return calendar.Get(JCalendar::AM_PM) == JCalendar::PM ? u"PM" : u"AM";
  // Sunday is 1 and becomes index 0, Saturday is 7 and becomes 6, which fits both day tables.
  const auto day = static_cast<size_t>(calendar.Get(JCalendar::DAY_OF_WEEK) - JCalendar::SUNDAY);
  if (token == u"w" || token == u"we") return kDays[day];
  if (token == u"wj") return std::u16string(1, kJapaneseDays[day]);
  if (token == u"tz" || token == u"tzs" || token == u"tzd") return calendar.GetTimeZone().GetID();
  if (token == u"date") return JLong::ToString(calendar.GetTimeInMillis());
  return std::nullopt;
}

}  // namespace

std::u16string JCalendar::GetString(std::u16string_view format) const {
  std::u16string text;
  while (!format.empty()) {
    const size_t end = format.front() == u'[' ? format.find(u']') : format.npos;
    const auto value = end != format.npos ? Value(*this, format.substr(1, end - 1)) : std::nullopt;
    // Without a value only one character is copied, and the search goes on right behind it. On the
    // 5th, "[[DD]" gives "[05": the first bracket stands alone, the second opens a token.
    text += value ? *value : std::u16string(1, format.front());
    format.remove_prefix(value ? end + 1 : 1);
  }
  return text;
}

}  // namespace velmo::loom
