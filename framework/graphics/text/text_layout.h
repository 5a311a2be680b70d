#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "framework/graphics/text/font.h"
#include "framework/graphics/text/pictograph.h"
#include "framework/graphics/text/text_format.h"

namespace velmo::loom {

class Graphics;
class Seb;
struct RectF;

/// A text with markup, laid out in an optional box, that can type itself out over time. Message
/// windows keep one; texts that are drawn in one call share those of a cache.
class TextLayout {
 public:
  /// Shrinks its font to the box in languages other than Japanese.
  TextLayout();
  TextLayout(bool autoScale, bool localizeFontEnable);
  ~TextLayout();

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
  int GetRenderingFontSize() const;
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
  /// Characters in 50 seconds; half as fast again outside Japanese.
  void SetSpeed(int speed);
  int GetSpeed() const { return speed_; }
  /// Shows all at once.
  void Flush();
  bool IsEnd() const;
  int GetNextHeight() const;
  int StringWidth() const;
  void SetTextCheckSize(int size);

  // Texts drawn in one call. The result is the area that they took.
  static RectF Draw(Graphics& g, std::u16string_view text, float x, float y, int color, int anchor);
  static RectF Draw(const TextFormat& lf, Graphics& g, std::u16string_view text, float x, float y,
                    int color, int anchor);
  static RectF Draw(Graphics& g, std::u16string_view text, float x, float y, float w, float h,
                    int color, int lineSpace, int anchor);
  static RectF Draw(const TextFormat& lf, Graphics& g, std::u16string_view text, float x, float y,
                    float w, float h, int color, int lineSpace, int anchor);
  static float StringWidthF(const Font& font, std::u16string_view text);
  static float StringWidthF(const TextFormat& lf, const Font& font, std::u16string_view text);
  static int StringWidth(const Font& font, std::u16string_view text);
  static int StringWidth(const TextFormat& lf, const Font& font, std::u16string_view text);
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
  static void SetRenderRectVisible(bool visible) { renderRectVisible_ = visible; }
  static bool GetRenderRectVisible() { return renderRectVisible_; }

 private:
  struct TextBlock;

  static inline bool pictographVisible_ = true, buttonVisible_ = true, renderRectVisible_ = false;

  std::vector<TextBlock> textBlocks_;
  Font font_;
  std::u16string text_;
  int color_ = 0;
  float width_ = -1, height_ = -1;
  int speed_ = 1000;
  int lineSpace_ = 0;
  int anchor_ = 17;
  float textWidth_ = 0;
  float scaleRatio_ = 100;
  bool format_ = false;
  bool localizeFontEnable_ = true;
};

}  // namespace velmo::loom
