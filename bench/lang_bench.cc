/*
 * Times repeated translations of the same texts against bare lookups in a hash map.
 */
#include <unordered_map>

#include "bench/ratio.h"
#include "framework/lang/language.h"
#include "framework/settings/config.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

/// As many texts as a full screen draws, of the length of a short sentence.
std::vector<std::u16string> TextsOfAScreen() {
  std::vector<std::u16string> texts;
  // The number at the end makes all 200 texts different, so each has an entry of its own in the
  // map.
  for (int i = 0; i < 200; ++i) texts.push_back(u"島の施設を建築中です" + JInteger::ToString(i));
  return texts;
}

void CachedTranslation(benchmark::State& state) {
  Config::LANGUAGE = Language::ENGLISH;
  Config::LOOM_EDITOR = Config::PRINT = false;
  const auto texts = TextsOfAScreen();
  std::unordered_map<std::u16string, std::u16string> map;
  // Each text is translated once before the comparison, so the timed calls only repeat earlier
  // ones. It also means that `find` below always hits and needs no check.
  for (const std::u16string& text : texts) map.emplace(text, Language::TranslateText(text));
  CompareWith(
      state, 3,
      [&] {
        for (const auto& text : texts) benchmark::DoNotOptimize(Language::TranslateText(text));
      },
      [&] {
        for (const auto& text : texts) benchmark::DoNotOptimize(map.find(text)->second.data());
      });
}
BENCHMARK(CachedTranslation)->Iterations(2000);

}  // namespace
}  // namespace velmo::loom
