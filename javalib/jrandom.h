#pragma once

#include <atomic>
#include <cstdint>
#include <random>

namespace velmo::loom {

/// A source of chance. The same seed gives the same numbers, in every run.
class JRandom {
 public:
  /// Seeded with the time.
  JRandom();
  /// The low 32 bits of the seed count.
  explicit JRandom(int64_t seed) { SetSeed(seed); }
  void SetSeed(int64_t seed);

  /// From 0 to 2^31 - 2.
  int32_t NextInt();
  /// From 0 up to, not including, the absolute value of `n`, which must not be 0.
  int32_t NextInt(int32_t n) { return static_cast<int32_t>(NextInt() % int64_t{n}); }
  /// The same range as `NextInt`.
  int64_t NextLong() { return NextInt(); }

  /// While fixed, every source starts from the seed of the run, or else from 0, so that the same
  /// input plays back alike.
  static void FixSeed(bool fix = true) { fix_ = fix; }

 private:
  static inline std::atomic<bool> fix_ = false;

  std::mt19937 random_;
};

}  // namespace velmo::loom
