#include <cmath>
#include <cstdlib>

#include "framework/graphics/graphics.h"
#include "framework/graphics/text/text_layout.h"
#include "framework/lang/language.h"
#include "framework/resources/image/image.h"
#include "framework/resources/seb/seb.h"
#include "framework/settings/config.h"
#include "host/base/text.h"

using velmo::loom::Config;
using velmo::loom::Graphics;
using velmo::loom::Image;
using velmo::loom::Language;
using velmo::loom::Seb;
using velmo::loom::TextLayout;

namespace {

void Check(bool holds) {
  if (!holds) std::abort();
}

/// One icon without frames, and one with two of 12 pixels a side.
void AddPictographs() {
  const std::vector<uint8_t> frames{0xFF, 0, 1, 0, 2, 0, 2,                                     //
                                    0,    0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 12, 0, 12, 0,  //
                                    0,    1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 12, 0, 12, 0};
  TextLayout::AddPictograph(u"empty", nullptr, 0, 1, 0, 0, 0, 100, false);
  TextLayout::AddPictograph(u"key", std::make_shared<Seb>(frames), -1, 1, 0, 0, 1, 50, true);
}

}  // namespace

/// Texts with markup, as language packs bring them: every one can be laid out, typed and drawn. The
/// first three bytes say how, and how large the box is.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  if (size < 3) return 0;
  if (!TextLayout::GetPictograph(u"key")) AddPictographs();
  const auto setting = [data](int bit) { return (data[0] >> bit & 1) != 0; };
  Config::PRINT = false;
  TextLayout::SetButtonVisible(false);  // their pictures need a screen
  Config::LANGUAGE = setting(0) ? Language::ENGLISH : Language::JAPANESE;

  TextLayout layout(setting(1), setting(2));
  layout.SetSize(setting(3) ? -1 : data[1], setting(4) ? -1 : data[2]);
  layout.SetTextFormat(setting(5));
  layout.SetLineSpace(setting(6) ? 2 : 0);
  layout.SetText(host::ToUtf16({reinterpret_cast<const char*>(data) + 3, size - 3}));
  Check(std::isfinite(layout.GetTextWidthF()) && layout.GetHeight() >= 0);

  Graphics g(std::make_shared<Image>());
  layout.Frame();
  layout.Draw(g, 0, 0);
  layout.Flush();
  layout.Draw(g, 0, 0, 5);
  Check(layout.IsEnd());
  layout.StringWidth();  // below 0 where a tag moves the last run left of the first
  return 0;
}
