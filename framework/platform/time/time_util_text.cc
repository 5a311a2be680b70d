/*
 * Writes durations as text, in words or as digits with colons. The time first goes through
 * Duration, which drops what is below a second and takes a negative time as 0. The wordings go
 * through Translator with the number filled in. GetTimeTextUnit walks down kUnits after RoundUp
 * has made the time come out even in the last unit to be shown.
 */
#include <algorithm>
#include <array>

#include "framework/platform/time/time_util.h"
#include "framework/util/text/string_util.h"
#include "framework/util/text/translator.h"
#include "javalib/jstring.h"

namespace velmo::loom {
namespace {

/// The parts of a duration; unlike `TimeElements` it knows no longest one.
struct Duration {
  // Members are initialised in the order of their declaration, so seconds must stay the first: the
  // others are computed from it.
  explicit Duration(int64_t time)
      : seconds(std::max(time, int64_t{0}) / 1000),
        d(seconds / 86400),
        h(seconds / 3600 % 24),
        m(seconds / 60 % 60),
        s(seconds % 60) {}
  int64_t seconds, d, h, m, s;
};

std::u16string TwoDigits(int64_t value) {
  return StringUtil::FormatString(value, 2, u'0');
}
std::u16string Clock(int64_t h, int64_t m, int64_t s) {
  return TwoDigits(h) + u":" + TwoDigits(m) + u":" + TwoDigits(s);
}
std::u16string DaysAndClock(const Duration& time) {
  return JString::ValueOf(time.d) + u"d " + Clock(time.h, time.m, time.s);
}

std::u16string InWords(std::u16string_view words, int64_t value) {
  return Translator::Get().LT(words, JString::ValueOf(value));
}

/// The second part of a text in words; none when it is 0.
std::u16string And(std::u16string_view words, int64_t value) {
  return value == 0 ? std::u16string() : InWords(words, value);
}

struct Unit {
  int64_t seconds;
  const char16_t* words;
};
// Must run from large to small, since RoundUp and GetTimeTextUnit walk it downwards. Without days
// they start at index 1.
constexpr std::array<Unit, 4> kUnits{
    {{86400, u"<0>日"}, {3600, u"<0>時間"}, {60, u"<0>分"}, {1, u"<0>秒"}}};

/// Rounds up so that nothing is left below the last of the units to show.
int64_t RoundUp(int64_t seconds, size_t firstUnit, size_t most) {
  while (firstUnit < kUnits.size() && seconds < kUnits[firstUnit].seconds) ++firstUnit;
  // For 3661 seconds and two units the first is hours (1) and the last minutes (2), so (3661 + 59)
  // / 60 * 60 gives 3720: 1 hour and 2 minutes. If the last lies beyond seconds, as it does for a
  // time of 0, there is nothing to round.
  const size_t last = firstUnit + most - 1;
  if (last >= kUnits.size()) return seconds;
  const int64_t size = kUnits[last].seconds;
  return (seconds + size - 1) / size * size;
}

}  // namespace

std::u16string TimeUtil::GetTimeText(int64_t time, bool digital) {
  const Duration t(time);
  if (digital) return t.d > 0 ? DaysAndClock(t) : Clock(t.h, t.m, t.s);
  // The second part is the next smaller unit or nothing: 1 day and 5 minutes give the day alone,
  // as the hours are 0.
  if (t.d > 0) return InWords(u"<0>日", t.d) + And(u"と<0>時間", t.h);
  if (t.h > 0) return InWords(u"<0>時間", t.h) + And(u"と<0>分", t.m);
  if (t.m > 0) return InWords(u"<0>分", t.m) + And(u"と<0>秒", t.s);
  return InWords(u"<0>秒", t.s);
}

std::u16string TimeUtil::GetTimeDigital(int64_t time, bool hour, bool minute) {
  const Duration t(time);
  if (t.d > 0) return DaysAndClock(t);
  if (t.h > 0 || hour) return JString::ValueOf(t.h) + u":" + TwoDigits(t.m) + u":" + TwoDigits(t.s);
  if (t.m > 0 || minute) return JString::ValueOf(t.m) + u":" + TwoDigits(t.s);
  return TwoDigits(t.s);
}

std::u16string TimeUtil::GetTimeTextUnit(int64_t time, bool useDay, int unitMax, bool fig,
                                         char16_t fill) {
  const size_t largest = useDay ? 0 : 1;
  const int most = std::max(unitMax, 1);
  int64_t left = RoundUp(Duration(time).seconds, largest, static_cast<size_t>(most));

  std::u16string text;
  int written = 0;
  // The first unit is looked for again, since rounding may have reached a larger one: 3599 seconds
  // with one unit became 3600 and come out as 1 hour, not 60 minutes.
  for (size_t i = largest; i < kUnits.size() && written < most; ++i) {
    const int64_t count = left / kUnits[i].seconds;
    left %= kUnits[i].seconds;
    // A time of 0 still needs a text, so the seconds are written even at 0 when nothing stands
    // before them.
    const bool onlyOne = written == 0 && i == kUnits.size() - 1;
    // Zeros before the first written unit are left out even with fig. For 3605 seconds, three
    // units and a fill of 0, fig gives 1時間00分05秒, and without it the text is 1時間5秒.
    if (count == 0 && !onlyOne && !(fig && written > 0)) continue;
    if (written > 0 && !Translator::Get().Japanese()) text += u' ';
    text +=
        fig && written > 0
            ? Translator::Get().LT(kUnits[i].words, StringUtil::FormatString(count, 2, fill)).str()
            : InWords(kUnits[i].words, count);
    ++written;
  }
  return text;
}

}  // namespace velmo::loom
