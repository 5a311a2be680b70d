/*
 * Holds two parts of text and screen drawing against plain ways of doing the same: a layout that
 * has to shrink its text against measuring it, and a full screen drawn through Graphics against
 * ready GL buffers. Both set up the context and settings first and leave timing and judging to
 * CompareWith. For the screen, one set of contents feeds both sides, and the glyph quads of the
 * plain side are shaped before the clock starts.
 */
#include <random>
#include <string>

#include "bench/plain_draw.h"
#include "bench/ratio.h"
#include "framework/graphics/graphics.h"
#include "framework/graphics/text/text_layout.h"
#include "framework/settings/config.h"
#include "host/font/glyph_atlas.h"
#include "host/gpu/context.h"
#include "host/gui/gui.h"
#include "host/window/screen.h"

namespace velmo::loom {
namespace {

void Prepare() {
  // Made at the first call and kept until the program ends, so both benchmarks share one context.
  static const host::HeadlessContext context;
  Config::PRINT = Config::COUNT_ENABLE = false;
  Config::LANGUAGE = 0;
  host::Screen::SetResolution(kWidth, kHeight);
  host::Renderer::Get().LoadPixelView();
}

/// Another text each time, so that no cache knows it.
std::u16string MakeText(size_t length) {
  // The generator lives on between calls, which is what makes each text a new one. Its characters
  // are the 80 from あ on.
  static std::mt19937 random(1);
  std::u16string text;
  for (size_t i = 0; i < length; ++i) text += static_cast<char16_t>(u'あ' + random() % 80);
  return text;
}

/// A text in a box that makes it shrink by four sizes may take ten times as long as measuring its
/// characters once.
void ShrinkingText(benchmark::State& state) {
  Prepare();
  const auto build = [] {
    TextLayout layout(true, true);
    layout.SetSize(160, 168);
    layout.SetText(MakeText(400));
    // The comparison means something only if the text really shrank to size 8, so another result
    // ends the program.
    if (layout.GetRenderingFontSize() != 8) std::abort();
  };
  // The plain side makes its own text of the same length, so that cost is in both times.
  CompareWith(state, 10, build, [] { Font().Measure(MakeText(400)); });
}
BENCHMARK(ShrinkingText)->Iterations(500);

/// What a screen shows: rectangles, and strings of which some are outlined.
struct Contents {
  struct String {
    std::u16string text;
    float x, y;
    bool outlined;
  };

  Contents() {
    std::mt19937 random(1);
    std::uniform_real_distribution<float> x(0, kWidth - 100), y(0, kHeight - 100), size(10, 100);
    for (int i = 0; i < 300; ++i)
      rects.push_back({x(random), y(random), size(random), size(random)});
    // Half as many strings as rectangles, since Draw gives rectangle i the string i / 2 when i is
    // even: 0 to 298 use strings 0 to 149. The first 40 are outlined.
    for (int i = 0; i < 150; ++i) strings.push_back({MakeText(8), x(random), y(random), i < 40});
  }

  void Draw(Graphics& g) const {
    g.ResetRender();
    for (size_t i = 0; i < rects.size(); ++i) {
      // The clip changes with every tenth rectangle, and its left edge goes 0, 3, 6, 2, 5 and so
      // on, so that no two in a row are equal.
      if (i % 10 == 0) g.SetClip(static_cast<float>(i % 7), 0, kWidth - 10, kHeight);
      const host::Area& rect = rects[i];
      g.FillRect(rect.x, rect.y, rect.width, rect.height, kColor);
      if (i % 2 != 0) continue;
      const String& string = strings[i / 2];
      if (string.outlined) {
        g.DrawStringBold(string.text, string.x, string.y, Graphics::RED);
      } else {
        g.DrawString(string.text, string.x, string.y);
      }
    }
  }

  static constexpr int kColor = static_cast<int>(0xCC336699);
  std::vector<host::Area> rects;
  std::vector<String> strings;
};

std::vector<Quad> MakeGlyphs(const Contents& contents) {
  constexpr int kSize = 12;
  // Turns texels of the atlas into texture coordinates from 0 to 1.
  constexpr float kTexel = 1.0f / host::GlyphAtlas::kSide;
  std::vector<Quad> quads;
  for (const Contents::String& string : contents.strings) {
    // An outlined string counts as nine copies, so eight glyphs make 72 quads. The copies lie on
    // the same spot, as the plain side needs their number and size but not the look of an outline.
    for (int copy = 0; copy < (string.outlined ? 9 : 1); ++copy) {
      for (const host::PlacedGlyph& placed : Font::GetFont()->Shape(string.text).glyphs) {
        const auto& box = host::GlyphAtlas::Get().Find(placed, kSize, host::FontStyle::kNormal).box;
        const auto width = static_cast<float>(box.width), height = static_cast<float>(box.height);
        quads.push_back({{string.x + placed.x * kSize, string.y, width, height},
                         {static_cast<float>(box.x) * kTexel, static_cast<float>(box.y) * kTexel,
                          width * kTexel, height * kTexel},
                         host::kBlack});
      }
    }
  }
  return quads;
}

/// A screen full of rectangles and strings may take 1.5 times as long as the same quads drawn
/// straight in GL from buffers that were prepared beforehand.
void Screen(benchmark::State& state) {
  Prepare();
  const Contents contents;
  std::vector<Quad> rects;
  // The same colour as Contents::kColor: 0x33, 0x66, 0x99 and 0xCC are 0.2, 0.4, 0.6 and 0.8 of
  // 255.
  for (const host::Area& at : contents.rects) rects.push_back({at, {}, {0.2f, 0.4f, 0.6f, 0.8f}});
  const PlainDraw plainRects(rects, nullptr);
  // Only page 0 of the atlas is handed over, so all glyphs of the contents have to fit on it.
  const PlainDraw plainGlyphs(MakeGlyphs(contents), host::GlyphAtlas::Get().Page(0).get());
  Graphics graphics;
  // Stays alive until the comparison is over, so all drawing happens within one repaint.
  const host::GuiStep step({.kind = host::GuiEvent::Kind::kRepaint});
  const auto draw = [&] {
    Graphics::InitGUIGroup();
    contents.Draw(graphics);
    Graphics::EndGUIGroup();
    host::Renderer::Get().EndFrame();
    // Waits for the device within our own time. Otherwise work left over would be charged to the
    // plain turn that follows.
    glFinish();
  };
  // All rectangles go first and then all glyphs, while Contents::Draw mixes them.
  CompareWith(state, 1.5, draw, [&] {
    plainRects.Draw();
    plainGlyphs.Draw();
  });
}
BENCHMARK(Screen)->Iterations(200);

}  // namespace
}  // namespace velmo::loom
