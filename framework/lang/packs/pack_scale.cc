/*
 * Finds the font scale of a pack by measuring evenly spaced one-line samples from its "text" file
 * and averaging how wide the source is in percent of its translation.
 */
#include "framework/lang/packs/pack_scale.h"

#include <algorithm>

#include "framework/lang/language_fonts.h"

namespace velmo::loom {
namespace {

/// One-line texts that are long enough to tell how wide a language runs; at most 39 of them.
std::vector<const LangPackRecord*> ChooseSamples(const LangPackTemplate& pack) {
  const auto texts = pack.Files.find(u"text");
  if (texts == pack.Files.end()) return {};
  std::vector<const LangPackRecord*> candidates;
  for (const auto& record : texts->second) {
    const size_t length = record->From.front().size();
    if (record->From.size() == 1 && record->To.size() == 1 && length >= 50 && length < 200) {
      candidates.push_back(record.get());
    }
  }
  // 100 candidates give a step of 5 and 20 samples; 39 give a step of 1, so all are taken.
  const size_t step = std::max<size_t>(candidates.size() / 20, 1);
  std::vector<const LangPackRecord*> samples;
  for (size_t at = 0; at < candidates.size(); at += step) samples.push_back(candidates[at]);
  return samples;
}

}  // namespace

int MeasurePackScale(const LangPackTemplate& pack) {
  const std::vector<const LangPackRecord*> samples = ChooseSamples(pack);
  if (samples.empty()) return 100;
  int sum = 0, count = 0;
  for (const LangPackRecord* record : samples) {
    const int source = MeasurePlainText(record->From.front());
    const int translated = MeasurePlainText(record->To.front());
    // A width of zero would divide by zero below.
    if (translated <= 0) continue;
    sum += source * 100 / translated;
    ++count;
  }
  const int scale = count == 0 ? 100 : sum / count;
  // A mean of 96 already counts as 100, and 60 is raised to 75.
  return scale > 95 ? 100 : std::max(scale, 75);
}

}  // namespace velmo::loom
