/*
 * Reads and fills lists of shared pointers. The two walks go through `CompareWalk`, which sets
 * them against an indexed loop over a `std::vector` and holds them to the limit. The two ways of
 * appending are timed separately and without a limit, to be read side by side.
 */
#include <benchmark/benchmark.h>

#include <memory>
#include <vector>

#include "bench/ratio.h"
#include "javalib/vector.h"

// `Vector` against `std::vector` at what the game does all the time. Reading through `ElementAt`
// may take 1.2 times as long at most.

namespace velmo::loom {
namespace {

struct Person {
  int age;
};
using Element = std::shared_ptr<Person>;
constexpr double kLimit = 1.2;
constexpr int kCount = 10'000;

// Makes a person for each place, with ages from 0 to 9,999, and leaves it to `add` how the list
// takes it in.
template <typename List, typename Add>
List Filled(Add add) {
  List list;
  for (int i = 0; i < kCount; ++i) add(list, std::make_shared<Person>(i));
  return list;
}

// The plain list copies the pointers of ours, so both walks visit the same people in the same
// order, and neither gains from a better layout in memory. The sum of ages is 49,995,000, which
// fits into an `int`.
template <typename Walk>
void CompareWalk(benchmark::State& state, Walk walk) {
  const auto ours = Filled<Vector<Element>>([](auto& l, auto p) { l.AddElement(p); });
  std::vector<Element> plain;
  for (const Element& person : ours) plain.push_back(person);
  CompareWith(
      state, kLimit, [&] { benchmark::DoNotOptimize(walk(ours)); },
      [&] {
        int sum = 0;
        for (size_t i = 0; i < plain.size(); ++i) sum += plain[i]->age;
        benchmark::DoNotOptimize(sum);
      });
}

void WalkByElementAt(benchmark::State& state) {
  CompareWalk(state, [](const Vector<Element>& list) {
    int sum = 0;
    for (int i = 0; i < list.Size(); ++i) sum += list.ElementAt(i)->age;
    return sum;
  });
}
BENCHMARK(WalkByElementAt)->Iterations(2000);

void WalkByEnumerator(benchmark::State& state) {
  CompareWalk(state, [](const Vector<Element>& list) {
    int sum = 0;
    for (const Element& person : list) sum += person->age;
    return sum;
  });
}
BENCHMARK(WalkByEnumerator)->Iterations(2000);

// One person is shared by all places, so the time goes into growing the list and counting
// references, not into making people.
void AppendStandard(benchmark::State& state) {
  const auto person = std::make_shared<Person>();
  for (auto _ : state) {
    std::vector<Element> list;
    for (int i = 0; i < kCount; ++i) list.push_back(person);
    benchmark::DoNotOptimize(list.data());
  }
}
BENCHMARK(AppendStandard);

void AppendToVector(benchmark::State& state) {
  const auto person = std::make_shared<Person>();
  for (auto _ : state) {
    Vector<Element> list;
    for (int i = 0; i < kCount; ++i) list.AddElement(person);
    benchmark::DoNotOptimize(list.List().get());
  }
}
BENCHMARK(AppendToVector);

}  // namespace
}  // namespace velmo::loom
