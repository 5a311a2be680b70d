#include <benchmark/benchmark.h>

#include <memory>
#include <vector>

#include "javalib/vector.h"

// `Vector` against `std::vector` at what the game does all the time. Reading through `ElementAt`
// may take 1.2 times as long at most.

namespace velmo::loom {
namespace {

struct Person {
  int age;
};
using Element = std::shared_ptr<Person>;
constexpr int kCount = 10'000;

template <typename List, typename Add>
List Filled(Add add) {
  List list;
  for (int i = 0; i < kCount; ++i) add(list, std::make_shared<Person>(i));
  return list;
}

void WalkStandard(benchmark::State& state) {
  const auto list = Filled<std::vector<Element>>([](auto& l, auto p) { l.push_back(p); });
  for (auto _ : state) {
    int sum = 0;
    for (size_t i = 0; i < list.size(); ++i) sum += list[i]->age;
    benchmark::DoNotOptimize(sum);
  }
}
BENCHMARK(WalkStandard);

void WalkByElementAt(benchmark::State& state) {
  const auto list = Filled<Vector<Element>>([](auto& l, auto p) { l.AddElement(p); });
  for (auto _ : state) {
    int sum = 0;
    for (int i = 0; i < list.Size(); ++i) sum += list.ElementAt(i)->age;
    benchmark::DoNotOptimize(sum);
  }
}
BENCHMARK(WalkByElementAt);

void WalkByEnumerator(benchmark::State& state) {
  const auto list = Filled<Vector<Element>>([](auto& l, auto p) { l.AddElement(p); });
  for (auto _ : state) {
    int sum = 0;
    for (const Element& person : list) sum += person->age;
    benchmark::DoNotOptimize(sum);
  }
}
BENCHMARK(WalkByEnumerator);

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
