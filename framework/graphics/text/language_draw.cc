/*
 * Draws the mark for a new language, and pages of the built-in translation table. The mark's
 * animation advances with each call that draws it, by a counter that all callers share.
 */
#include "framework/graphics/graphics.h"
#include "framework/lang/language.h"
#include "framework/lang/packs/language_notice.h"
#include "framework/lang/tables/builtin_tables.h"
#include "framework/resources/zuvareza.h"
#include "framework/util/log.h"

namespace velmo::loom {
namespace {

int newFrame_ = 0;  // of the mark's animation, below 16

}  // namespace

void Language::DrawNewLanguage(Graphics& g, int x, int y, int yFrame, int sebFrame) {
  if (!HasNewLanguage()) return;
  newFrame_ = (newFrame_ + 1) % 16;
  // For either frame, -1 means the shared counter.
  const int frame = sebFrame == -1 ? newFrame_ : sebFrame;
  // The counter's 0 to 15 raise the mark by 0 or 1 pixel.
  const int bob = (yFrame == -1 ? newFrame_ : yFrame) / 8;
  Zuvareza::DrawNewText(g, static_cast<float>(x) - 0.5f, static_cast<float>(y - bob + 16), frame,
                        0.75f);
}

void Language::DrawDisplay_BUILTIN_TRANSLATE_TABLE(Graphics& g, int width, int height, int frame) {
  constexpr int kRowHeight = 12;
  if (!Japanese()) {
    Log::Info(u"DrawDisplay_BUILTIN_TRANSLATE_TABLE    [not japanese]");
    return;
  }
  const int rows = height / kRowHeight;
  const size_t count = BUILTIN_TRANSLATE_TABLE.size();
  // Each frame shows the page behind the last one's: a height of 240 gives 20 rows of two entries,
  // so frame 3 begins at entry 120, wrapped to the table's size.
  size_t next = static_cast<size_t>(frame) * static_cast<size_t>(rows) * 2 % count;
  g.SetColor(255, 255, 255, 0);
  for (int row = 0; row < rows; ++row) {
    for (const int x : {0, width / 2}) {
      g.DrawString(BUILTIN_TRANSLATE_TABLE[next].Japanese, static_cast<float>(x),
                   static_cast<float>(row * kRowHeight));
      next = (next + 1) % count;
    }
  }
}

}  // namespace velmo::loom
