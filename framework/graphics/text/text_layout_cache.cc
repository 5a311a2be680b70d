/*
 * Draws and measures texts in a single call, keeping their layouts so that a text shown again
 * needn't be parsed and placed anew. The shorter overloads lead to those that take a TextFormat,
 * which fill in the replace words and look the text up with a key of box, colour, line space,
 * anchor, font height and scale. On a miss the cache makes a layout and stores it in an entry that
 * has gone unused, or in a new one. The language isn't part of the key, so ClearCache has to run
 * when it changes.
 */
#include "framework/graphics/text/text_layout_cache.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <limits>

#include "framework/graphics/graphics.h"
#include "framework/lang/language.h"
#include "framework/settings/run_state.h"
#include "framework/util/geometry/rect.h"
#include "framework/util/profiler.h"

namespace velmo::loom {

TextLayout::Cache& TextLayout::GetCache() {
  // Never destroyed, so static objects may still draw while the program exits.
  static auto* const cache = new Cache;
  return *cache;
}

std::shared_ptr<TextLayout> TextLayout::Cache::Get(std::u16string_view text, const Key& key) {
  const int now = RunState::TotalFrames();
  const size_t hash = std::hash<std::u16string_view>()(text);
  for (Entry& entry : entries_) {
    // The hash rules out most entries cheaply; the text is still compared, since different texts
    // can share a hash.
    if (!entry.layout || entry.hashCode != hash || entry.key != key || entry.text != text) continue;
    entry.lastAccess = now;
    return entry.layout;
  }
  std::shared_ptr<TextLayout> layout = Make(text, key);
  ChooseEntry(now) = {std::u16string(text), hash, key, now, layout};
  return layout;
}

std::shared_ptr<TextLayout> TextLayout::Cache::Make(std::u16string_view text, const Key& key) {
  const auto layout = std::make_shared<TextLayout>(true, true);
  layout->SetSize(key.width, key.height);
  layout->scaleRatio_ = key.scaleRatio;
  layout->lineSpace_ = key.lineSpace;
  layout->anchor_ = key.anchor;
  layout->color_ = key.color;
  // Has to be set before the text, as it decides about wrapping and the base font.
  layout->multiLine_ = key.lineSpace > 0;
  layout->font_.SetHeight(key.font);
  // The replace words are filled in already, so this goes past SetText, which would replace them
  // again.
  layout->SetFilledText(std::u16string(text));
  layout->Flush();
  return layout;
}

TextLayout::Cache::Entry& TextLayout::Cache::ChooseEntry(int now) {
  const auto age = [now](const Entry& entry) {
    return entry.layout ? now - entry.lastAccess : std::numeric_limits<int>::max();
  };
  const auto oldest = std::ranges::max_element(entries_, {}, age);
  // Entries used in this frame or the last are kept. At frame 100 one last used at 98 is taken
  // over, but if the oldest is from 99 the cache grows. Entries without a layout count as oldest
  // and go first.
  if (oldest != entries_.end() && age(*oldest) > 1) return *oldest;
  return entries_.emplace_back();
}

void TextLayout::Cache::Clear() {
  // The entries stay for reuse, and a layout that a caller still holds lives on.
  for (Entry& entry : entries_) entry.layout.reset();
}

void TextLayout::Cache::SetSize(size_t size) {
  entries_.clear();
  entries_.resize(size);
}

void TextLayout::ClearCache() {
  GetCache().Clear();
  Language::ClearCache();
}

void TextLayout::SetCacheSize(int size) {
  ClearCache();
  GetCache().SetSize(static_cast<size_t>(std::max(size, 0)));
}

RectF TextLayout::Draw(Graphics& g, std::u16string_view text, float x, float y, int color,
                       int anchor) {
  return Draw({}, g, text, x, y, color, anchor);
}

RectF TextLayout::Draw(const TextFormat& lf, Graphics& g, std::u16string_view text, float x,
                       float y, int color, int anchor) {
  return Draw(lf, g, text, x, y, -1, -1, color, Graphics::GetLineSpace(), anchor);
}

RectF TextLayout::Draw(Graphics& g, std::u16string_view text, float x, float y, float w, float h,
                       int color, int lineSpace, int anchor) {
  return Draw({}, g, text, x, y, w, h, color, lineSpace, anchor);
}

RectF TextLayout::Draw(const TextFormat& lf, Graphics& g, std::u16string_view text, float x,
                       float y, float w, float h, int color, int lineSpace, int anchor) {
  const auto sample = Profiler::BeginSample("TextLayout");
  if (anchor == 0) anchor = Graphics::ANCHOR_LEFT | Graphics::ANCHOR_TOP;
  if (!lf.IsEmpty() && !Language::Japanese()) {
    // The 0.01 keeps rounding errors from costing a whole pixel: 20.999 becomes 21, not 20.
    x = std::trunc(lf.GetX(x) + 0.01f);
    y = std::trunc(lf.GetY(y) + 0.01f);
    anchor = lf.GetAnchor(anchor);
  }
  const Font& asked = g.GetFont();
  const Font font = asked.Localized(lf);
  const Font::LocalizeLock lock;
  const bool hangs = (anchor & (Graphics::ANCHOR_MIDDLE | Graphics::ANCHOR_BOTTOM)) == 0;
  if (hangs && lf.GetFont() == -1) {  // a smaller text stays on its line
    // Half the difference in height: with 20 asked for and 16 after localizing, the text moves
    // down by 2.
    y += static_cast<float>(asked.GetHeight() - font.GetHeight()) * 0.5f;
  }
  // Has to outlive the lookup, because the view from ReplaceWords may point into it.
  std::u16string filled;
  const std::shared_ptr<TextLayout> layout = GetCache().Get(
      ReplaceWords(text, filled), {w, h, color, lineSpace, anchor, font.GetHeight(), g.GetScale()});
  const std::vector<TextBlock>& blocks = layout->textBlocks_;
  if (anchor & Graphics::ANCHOR_MIDDLE && !blocks.empty()) {
    // Only the finished layout knows how far the font shrank. From 20 to 16 the text moves down by
    // 1.
    y += static_cast<float>(font.GetHeight() - layout->GetRenderingFontSize()) * 0.25f;
  }
  if (!hangs) g.SetFontScaleOffsetEnable(false);
  layout->Draw(g, x, y);
  g.SetFontScaleOffsetEnable(true);

  // The first block needn't be the leftmost: centred lines of 40 and 60 in a box of 100 begin at
  // 30 and 20, so the extent runs from 20 to 80.
  float left = blocks.empty() ? 0 : blocks.front().x, right = left;
  for (const TextBlock& block : blocks) {
    left = std::min(left, block.x);
    right = std::max(right, block.x + block.width);
  }
  return {left, y, right - left, h};
}

float TextLayout::StringWidthF(const Font& font, std::u16string_view text) {
  return StringWidthF({}, font, text);
}

float TextLayout::StringWidthF(const TextFormat& lf, const Font& font, std::u16string_view text) {
  constexpr float kWidest = 1000;  // the font of wider texts shrinks
  const Font sized = font.Localized(lf);
  const Font::LocalizeLock lock;
  std::u16string filled;
  // A line space of 0 makes it a single line, and the height must be above 0 for the width limit
  // to count. Colour, anchor and scale are fixed, so that measuring the same text again finds the
  // same entry.
  return GetCache()
      .Get(ReplaceWords(text, filled),
           {kWidest, static_cast<float>(sized.GetHeight()), Graphics::BLACK, 0,
            Graphics::ANCHOR_LEFT | Graphics::ANCHOR_TOP, sized.GetHeight(), 100})
      ->textWidth_;
}

int TextLayout::StringWidth(const Font& font, std::u16string_view text) {
  return StringWidth({}, font, text);
}

int TextLayout::StringWidth(const TextFormat& lf, const Font& font, std::u16string_view text) {
  // Cuts fractions off, where GetTextWidth rounds most of them up: 24.5 gives 24, but 24.995 gives
  // 25.
  return static_cast<int>(StringWidthF(lf, font, text) + 0.01f);
}

}  // namespace velmo::loom
