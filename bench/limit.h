#pragma once

#include <benchmark/benchmark.h>

#include <array>
#include <cstdio>

enum class Limit { kAtMost, kAtLeast };

/// Shows a figure beside its limit, and fails the benchmark when it is on the wrong side.
inline void HoldAgainst(benchmark::State& state, double figure, const char* unit, Limit side,
                        double limit) {
  std::array<char, 128> text{};
  const bool most = side == Limit::kAtMost;
  std::snprintf(text.data(), text.size(), "%.2f %s (at %s %.2f)", figure, unit,
                most ? "most" : "least", limit);
  const bool kept = most ? figure <= limit : figure >= limit;
  kept ? state.SetLabel(text.data()) : state.SkipWithError(text.data());
}
