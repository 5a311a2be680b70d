#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "framework/graphics/text/font.h"
#include "framework/graphics/text/markup.h"
#include "framework/graphics/text/pictograph.h"
#include "framework/graphics/text/text_format.h"

namespace velmo::loom {

class Graphics;
class Seb;
struct RectF;

/// A text with markup, laid out in an optional box, that can type itself out over time. Message
/// windows keep one; texts that are drawn in one call share those of a cache. UI thread only.
///
/// Laying out reads the markup once. Blocks of letters that look alike are then placed line by
/// line, as often as the font has to shrink.
class TextLayout {
 public:
  /// Shrinks its font to the box in languages other than Japanese.
  TextLayout();
  TextLayout(bool autoScale, bool localizeFontEnable);
  TextLayout(TextLayout&&) = default;
  TextLayout& operator=(TextLayout&&) = default;

  void Init();
  /// Lays the text out anew by the settings of this moment, and starts the typing again.
  void SetText(std::u16string_view text);
  const std::u16string& GetText() const { return text_; }

  // Settings for the next text.
  void SetSize(float w, float h);  // -1 for no limit
  void SetLineSpace(int space) { lineSpace_ = space; }
  void SetAnchor(int anchor) { anchor_ = anchor; }
  int GetAnchor() const { return anchor_; }
  void SetColor(int color) { color_ = color; }
  int GetColor() const { return color_; }
  /// Lets "、" and "。" hang over the edge of the box.
  void SetTextFormat(bool format) { format_ = format; }
  void SetLocalizeFontEnable(bool enable) { localizeFontEnable_ = enable; }
  void SetGraphicsScale(float scaleRatio) { scaleRatio_ = scaleRatio; }
  void SetFont(const Font& font);
  const Font& GetFont() const { return font_; }
  void SetFontSize(int size);

  int GetHeight() const;
  int GetLineHeight() const;
  int GetLineSpace() const { return lineSpace_; }
  int GetLineStep() const { return GetLineHeight() + lineSpace_; }
  /// Cuts the height of the box to whole lines.
  void AdjustSize();
  int GetTextWidth() const { return static_cast<int>(textWidth_ + 0.9f); }
  float GetTextWidthF() const { return textWidth_; }
  /// -1 without a text, as the next one.
  int GetRenderingFontSize() const;
  /// Before it shrank.
  int GetRenderingRequestFontSize() const;
  int GetRenderingWidth() const { return static_cast<int>(width_); }
  int GetRenderingHeight() const { return static_cast<int>(height_); }
  float GetRenderingWidthF() const { return width_; }
  float GetRenderingHeightF() const { return height_; }

  /// Draws what is typed so far, moved up by `scrollV` inside the box.
  void Draw(Graphics& g, float dx, float dy, int scrollV = 0);

  // Typing: once an update.
  void Frame();
  void Reset();
  /// Characters in 50 seconds; half as fast again outside Japanese. 0 shows all at once.
  void SetSpeed(int speed);
  int GetSpeed() const { return speed_; }
  /// Shows all at once.
  void Flush();
  bool IsEnd() const { return pos_ >= GetEndPosition(); }
  /// How far down the text reaches at this moment.
  int GetNextHeight() const;
  /// Of what is typed so far.
  int StringWidth() const;
  /// Developers only: outlines texts that had to shrink below this size; -1 means the font's own.
  void SetTextCheckSize(int size);

  // Texts drawn in one call. The result is the area that they took.
  static RectF Draw(Graphics& g, std::u16string_view text, float x, float y, int color, int anchor);
  static RectF Draw(const TextFormat& lf, Graphics& g, std::u16string_view text, float x, float y,
                    int color, int anchor);
  /// Lines are wrapped only with a line space.
  static RectF Draw(Graphics& g, std::u16string_view text, float x, float y, float w, float h,
                    int color, int lineSpace, int anchor);
  static RectF Draw(const TextFormat& lf, Graphics& g, std::u16string_view text, float x, float y,
                    float w, float h, int color, int lineSpace, int anchor);
  static float StringWidthF(const Font& font, std::u16string_view text);
  static float StringWidthF(const TextFormat& lf, const Font& font, std::u16string_view text);
  static int StringWidth(const Font& font, std::u16string_view text);
  static int StringWidth(const TextFormat& lf, const Font& font, std::u16string_view text);
  /// The language changes: its translations go too.
  static void ClearCache();
  static void SetCacheSize(int size);

  /// Fills in "<0>", "<1>" and so on from arguments separated by tabs, and the replace words.
  static std::u16string Replace(std::u16string_view text, std::u16string_view args = {});
  static void SetReplaceWord(std::u16string from, std::u16string to);
  static std::u16string RemoveTag(std::u16string_view text);
  static std::u16string RemovePositionTag(std::u16string_view text);
  static std::u16string RemoveColorTag(std::u16string_view text);

  static Pictograph& AddPictograph(std::u16string_view key, std::shared_ptr<Seb> seb, int frame,
                                   int wait, int x, int y, int margin, int scale, bool enableColor);
  static Pictograph* GetPictograph(std::u16string_view key);
  static void RemovePictograph(std::u16string_view key);
  static void ClearPictographs();

  // What is switched off keeps its place.
  static void SetPictographVisible(bool visible) { pictographVisible_ = visible; }
  static bool IsPictographVisible() { return pictographVisible_; }
  static void SetButtonVisible(bool visible) { buttonVisible_ = visible; }
  static bool IsButtonVisible() { return buttonVisible_; }
  /// Texts drawn while it lives are what stands behind others, their outlines and shadows: they
  /// have one colour and no icons.
  class Backdrop {
   public:
    Backdrop();
    ~Backdrop();
    Backdrop(const Backdrop&) = delete;
    Backdrop& operator=(const Backdrop&) = delete;

   private:
    bool pictographs_, buttons_, colors_;
  };
  /// Developers only: outlines the box of every text.
  static void SetRenderRectVisible(bool visible) { renderRectVisible_ = visible; }
  static bool GetRenderRectVisible() { return renderRectVisible_; }

 private:
  /// Letters that are drawn in one go, or an icon.
  struct TextBlock {
    Font font;
    int color;
    std::optional<int> borderColor;
    int blink;  // calls of `Frame` that it is shown, and then hidden; 0 for always
    int blinkCnt = 0;
    float x = 0, y = 0, width = 0;  // from the corner of the box
    size_t start = 0, length = 0;   // of its letters
    const Markup::Item* icon = nullptr;

    int Steps() const { return icon ? 1 : static_cast<int>(length); }
  };
  class Builder;
  class Cache;

  static Cache& GetCache();
  /// As it stands, and without a copy, while there are no replace words.
  static std::u16string_view ReplaceWords(std::u16string_view text, std::u16string& filled);

  // text_layout.cc
  void SetFilledText(std::u16string text);
  /// As many times as the font has to shrink.
  void MakeTextBlocks();
  bool HasSeveralLines() const;
  bool IsFitting() const;
  Font GetBaseFont() const;
  Font GetLocalizedFont(Font font) const;
  /// As many of the block's letters as these steps type.
  std::u16string_view LettersOf(const TextBlock& block, int64_t steps) const;

  // text_layout_draw.cc
  void DrawCheckRects(Graphics& g, float dx, float dy) const;
  void DrawBlock(Graphics& g, const TextBlock& block, float x, float y, float boxY, int64_t steps);
  void DrawLetters(Graphics& g, const TextBlock& block, float x, float y, int64_t steps) const;
  static void DrawButton(Graphics& g, const TextBlock& block, float x, float y);

  // text_layout_typing.cc
  int64_t GetEndPosition() const { return int64_t{length_} * 1000; }
  int64_t GetPosition(int64_t milliseconds) const;

  static inline bool pictographVisible_ = true, buttonVisible_ = true, colorTagEnable_ = true,
                     renderRectVisible_ = false;

  // Settings
  Font font_;
  int color_;
  float width_, height_;
  int lineSpace_, anchor_;
  bool format_, multiLine_, autoScale_, localizeFontEnable_;
  float scaleRatio_;             // of the context that the blocks were made for
  bool adjustFontSize_ = false;  // the font is free of the language's scale
  int textCheckSize_ = 0;

  // The text
  std::u16string text_;  // before its translation
  Markup markup_;
  std::vector<TextBlock> textBlocks_;
  int length_ = 0;  // steps that typing takes
  float textWidth_;
  bool overArea_ = false;  // it sticks out of the box
  int requestFontSize_ = -1;

  // Typing
  int64_t pos_;  // in thousandths of a step
  int speed_;
  int64_t beginTime_, lastTime_, timeOffset_;  // milliseconds; 0: not begun
  int lastAppFrame_;                           // -1 for none
  int draw_ = 0;                               // times drawn, which animated pictographs count by
};

}  // namespace velmo::loom
