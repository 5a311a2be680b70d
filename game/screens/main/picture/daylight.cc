#include "game/screens/main/picture/daylight.h"

#include <algorithm>
#include <cstddef>

namespace game {
namespace {

template <size_t N>
struct Keyframe {
  int minute;
  std::array<int, N> values;
};

constexpr int At(int hour, int minute = 0) {
  return hour * 60 + minute;
}

// The strengths of the veils of dusk and of night, in percent.
constexpr Keyframe<2> TIME_TABLE[] = {
    {At(0), {0, 100}},     {At(4), {0, 100}},      {At(5), {0, 70}},   {At(6), {0, 40}},
    {At(6, 12), {100, 0}}, {At(6, 30), {40, 0}},   {At(7), {0, 0}},    {At(8), {0, 0}},
    {At(10), {0, 0}},      {At(14), {20, 0}},      {At(15), {40, 0}},  {At(16), {60, 0}},
    {At(18), {100, 0}},    {At(18, 30), {50, 50}}, {At(20), {0, 100}}, {At(21), {0, 100}},
    {At(25), {0, 100}},
};
constexpr int kFullVeilAlpha = 96;

constexpr Keyframe<3> BACK_COLORS[] = {
    {At(0), {50, 50, 100}},    {At(4), {50, 50, 100}},    {At(5), {56, 129, 122}},
    {At(6), {56, 129, 122}},   {At(7), {105, 237, 255}},  {At(8), {105, 237, 255}},
    {At(10), {105, 237, 255}}, {At(13), {105, 237, 255}}, {At(14), {135, 216, 234}},
    {At(15), {195, 152, 152}}, {At(16), {220, 120, 60}},  {At(18), {255, 60, 0}},
    {At(19), {50, 50, 100}},   {At(20), {50, 50, 100}},   {At(21), {50, 50, 100}},
    {At(25), {50, 50, 100}},
};

/// Never the first, so that one lies before it.
template <size_t N, size_t Rows>
const Keyframe<N>* NextKeyframe(const Keyframe<N> (&table)[Rows], int minute) {
  return std::find_if(table + 1, table + Rows - 1,
                      [minute](const Keyframe<N>& key) { return key.minute > minute; });
}

template <size_t N, size_t Rows>
std::array<int, N> Blend(const Keyframe<N> (&table)[Rows], int minute) {
  const Keyframe<N>* next = NextKeyframe(table, minute);
  const Keyframe<N>* last = next - 1;
  const int percent = (minute - last->minute) * 100 / (next->minute - last->minute);
  std::array<int, N> values{};
  for (size_t i = 0; i < N; ++i) {
    values[i] = (last->values[i] * (100 - percent) + next->values[i] * percent) / 100;
  }
  return values;
}

}  // namespace

std::array<int, 3> BackColor(int minute, bool blend) {
  return blend ? Blend(BACK_COLORS, minute) : NextKeyframe(BACK_COLORS, minute)->values;
}

std::array<int, 2> VeilAlphas(int minute) {
  std::array<int, 2> alphas = Blend(TIME_TABLE, minute);
  for (int& alpha : alphas) alpha = alpha * kFullVeilAlpha / 100;
  return alphas;
}

}  // namespace game
