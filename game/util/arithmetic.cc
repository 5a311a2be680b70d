/*
 * Small integer sums for paging, percentages, digits, text and motion. The functions share no
 * state; text and curves are left to the framework.
 */
#include "game/util/arithmetic.h"

#include <cmath>

#include "framework/util/math/fast_math.h"
#include "framework/util/math/graph.h"
#include "framework/util/text/string_util.h"
#include "game/util/framework.h"
#include "game/util/number_text.h"

namespace game {

int Arithmetic::GetPageMax(int size, int onePageMax) {
  // Rounds up without adding to `size`, which could overflow: 10 entries at 4 a page give 9 / 4 +
  // 1 = 3.
  return size < 1 || onePageMax < 1 ? 1 : (size - 1) / onePageMax + 1;
}

int Arithmetic::GetRatio(int64_t now, int64_t max) {
  return max == 0 ? 0 : static_cast<int>(Clamp(now * 100 / max, 0, 100));
}

int Arithmetic::GetNumWidth(int64_t number) {
  int digits = 1;
  while ((number /= 10) != 0) ++digits;
  return digits;
}

std::u16string Arithmetic::CommaSeparate(int64_t value) {
  return std::u16string(NumberText::Grouped(value).view());
}

std::u16string Arithmetic::Format(int value, int length, char16_t padding) {
  return StringUtil::FormatString(value, length, padding);
}

int Arithmetic::Easing2(int v0, int v1, int length, int frame, int edging) {
  const int half = length / 2;
  if (frame <= half) return Graph::Easing(v0, v1, half, frame, edging);
  // The way back gets the odd frame: a `length` of 5 has 2 frames out and 3 back.
  return Graph::Easing(v1, v0, length - half, frame - half, -edging);
}

int Arithmetic::RoundFloat(float value) {
  // The cast cuts towards zero, so the half is added away from it: -2.5 becomes -3.0.
  return static_cast<int>(std::copysign(std::abs(value) + 0.5f, value));
}

int Arithmetic::RotaryMotion(int angle, int scale) {
  return RoundFloat(FastMath::Sin(static_cast<float>(angle)) * static_cast<float>(scale));
}

int64_t Arithmetic::IntsToLong(int high, int low) {
  // Unsigned first, or a negative `low` would fill the high half with ones.
  return int64_t{high} << 32 | static_cast<uint32_t>(low);
}

}  // namespace game
