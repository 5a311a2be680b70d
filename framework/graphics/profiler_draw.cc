/*
 * Paints the profiler's table into a given area: a dimmed background, a header with mode and
 * memory, then a line with label and time for each row. Draw runs DrawTable through Unmeasured,
 * which supplies the flag that marks the table as stopped and dims its text. All line sizes come
 * from one scale, chosen so that header and rows fit the height.
 */
#include <algorithm>

#include "framework/graphics/graphics.h"
#include "framework/platform/application_screen.h"
#include "framework/util/profiler.h"
#include "javalib/jruntime.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

std::u16string_view NameOf(Profiler::Modes mode) {
  switch (mode) {
    case Profiler::Modes::Normal:
      return u"Normal";
    case Profiler::Modes::Unit:
      return u"Unit";
    case Profiler::Modes::Flat:
      return u"Flat";
  }
  // A value without a case gives an empty name.
  return u"";
}

std::u16string MemoryText() {
  JRuntime& runtime = JRuntime::GetRuntime();
  return JLong::ToString(runtime.FreeMemory() / 1024) + u"/" +
         JLong::ToString(runtime.TotalMemory() / 1024) + u" kb";
}

}  // namespace

void Profiler::Draw(Graphics& g, int x, int y, int width, int height) {
  Unmeasured([&](bool enabled) { DrawTable(g, x, y, width, height, enabled); });
}

void Profiler::DrawTable(Graphics& g, int x, int y, int width, int height, bool wasEnabled) {
  const std::vector<Row>& rows = Rows();
  // A line takes 10 units, 9 for the font and 1 for the gap, and the header is one line more, so
  // the divisor is never 0. With 19 rows and a height of 400 this is 400 / 200 = 2: a font of 18
  // and lines of 20, unless the screen's ratio is smaller.
  const float scale =
      std::min(static_cast<float>(height) / static_cast<float>(rows.size() * 10 + 10),
               ApplicationScreen::GetScreen()->GetScaleRatio(false) / 100);
  const int fontSize = static_cast<int>(scale * 9), gap = static_cast<int>(scale);
  const int lineHeight = fontSize + gap;
  g.SetColor(0, 0, 0, 128);
  g.FillRect(static_cast<float>(x), static_cast<float>(y), static_cast<float>(width),
             static_cast<float>(height));
  g.PushFont(fontSize);

  int labelWidth = 0;
  for (const Row& row : rows) labelWidth = std::max(labelWidth, g.StringWidth(row.label));
  g.SetColor(255, 128, 255);
  g.DrawString(std::u16string(NameOf(mode_)) + (wasEnabled ? u"" : u" [stop]"), 10,
               static_cast<float>(y + 1));
  g.SetColor(255, 255, 255);
  g.DrawString(MemoryText(), static_cast<float>(x + width), static_cast<float>(y + 1),
               Graphics::ANCHOR_RIGHT | Graphics::ANCHOR_TOP);

  // The times start 30 past the widest label, but move left when a sample time would not fit. With
  // a width of 300, a sample of 60 and labels of 250 it is min(210, 250) + 30 = 240.
  const int timeX = std::min(width - g.StringWidth(u"000.00 ms") - 30, labelWidth) + 30;
  int rowY = y + lineHeight + 1;
  for (size_t i = 0; i < rows.size(); ++i, rowY += lineHeight) {
    if (i % 2 == 0) {
      g.SetColor(0, 0, 0, 64);
      // Halving the gap as an integer on both sides keeps the stripe centered on its text: a gap
      // of 3 adds 1 above and 1 below.
      g.FillRect(static_cast<float>(x), static_cast<float>(rowY - gap / 2),
                 static_cast<float>(width), static_cast<float>(fontSize + gap / 2 * 2));
    }
    const int shade = wasEnabled ? 255 : 230;
    g.SetColor(shade, shade, shade);
    // Replaces the shade set just before; other ranks and the Flat mode keep it.
    if (rows[i].rank == 0 && mode_ == Modes::Normal) g.SetColor(0, 255, 255);
    if (rows[i].rank == 0 && mode_ == Modes::Unit) g.SetColor(255, 255, 0);
    g.DrawString(rows[i].label, 10, static_cast<float>(rowY));
    g.DrawString(rows[i].time + u" ms ", static_cast<float>(timeX), static_cast<float>(rowY));
  }
  g.PopFont();
}

}  // namespace velmo::loom
