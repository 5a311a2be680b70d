#pragma once

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <vector>

#include "bench/limit.h"

inline double Median(std::vector<double> times) {
  const auto middle = times.begin() + static_cast<ptrdiff_t>(times.size() / 2);
  std::nth_element(times.begin(), middle, times.end());
  return *middle;
}

/// Compares our way of doing some work with a plain one, run in turns so that both see the same
/// machine. Reports the median of each and how many times longer ours takes, and fails above
/// `limit`. Register it with a fixed number of iterations, or a first, cold one is judged alone.
template <typename Ours, typename Plain>
void CompareWith(benchmark::State& state, double limit, Ours ours, Plain plain) {
  const auto time = [](auto& work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start)
        .count();
  };
  std::vector<double> ourTimes;
  std::vector<double> plainTimes;
  for (auto _ : state) {
    ourTimes.push_back(time(ours));
    plainTimes.push_back(time(plain));
  }
  const double ratio = Median(ourTimes) / Median(plainTimes);
  state.counters["ours_us"] = Median(ourTimes);
  state.counters["plain_us"] = Median(plainTimes);
  state.counters["ratio"] = ratio;
  HoldAgainst(state, ratio, "times the plain way", Limit::kAtMost, limit);
}
