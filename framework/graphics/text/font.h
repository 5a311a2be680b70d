#pragma once

#include <memory>
#include <string_view>

#include "framework/graphics/text/text_format.h"
#include "host/font/font.h"
#include "host/gui/gui.h"

namespace velmo::loom {

class Graphics;

/// A font as the game asks for it: a size and a style. It follows the language of the player: the
/// typeface behind it changes at the next use, and other languages than Japanese may be set
/// smaller.
class Font {
 public:
  // The preset sizes; any other size is a height in pixels.
  static constexpr int SIZE_SMALL = 0, SIZE_MEDIUM = 1, SIZE_LARGE = 2;
  static constexpr int STYLE_PLAIN = 0, STYLE_BOLD = 1, STYLE_ITALIC = 2;
  static constexpr int FACE_SYSTEM = 0, FACE_MONOSPACE = 1, FACE_PROPORTIONAL = 2;

  Font();
  /// Small and plain, in the typeface of the language.
  void Init();
  /// Takes size, style and typeface, but not the face and the scales, which an assignment copies
  /// too.
  void Set(const Font& font);
  /// Face, size and style are alike.
  bool Equals(const Font& font) const;

  void SetSize(int size, bool usePreset);
  void SetStyle(int style);
  void SetFace(int face) { face_ = face; }
  int GetSize() const { return size_; }
  int GetStyle() const { return style_; }
  int GetFace() const { return face_; }
  host::FontStyle GetFontStyle() const;
  /// Pixels that a line is high.
  int GetHeight() const { return usedSize_; }
  /// Of a half-width character's cell.
  float GetWidth() const { return static_cast<float>(usedSize_) * 0.5f; }
  const std::shared_ptr<const host::Font>& GetFont() const;

  void AdjustFontSize(float scaleRatio);
  void UpdateFontScale();
  int GetFontScale() const { return fontScale_; }
  float GetOffset() const;
  static void SetScale(int percent);
  static void SetOffset(float offset);

  bool IsUseFontTexture() const { return useFontTexture_; }
  void SetUseFontTexture(bool use) { useFontTexture_ = use; }

  void Draw(Graphics& g, std::u16string_view text, float x, float y) const;

  // In logical units, translated first. The "2" forms read markup.
  int StringWidth(std::u16string_view text) const { return StringWidth({}, text); }
  int StringWidth(const TextFormat& lf, std::u16string_view text) const;
  float StringWidthF(std::u16string_view text) const { return StringWidthF({}, text); }
  float StringWidthF(const TextFormat& lf, std::u16string_view text) const;
  int StringWidth2(std::u16string_view text) const { return StringWidth2({}, text); }
  int StringWidth2(const TextFormat& lf, std::u16string_view text) const;
  float StringWidthF2(std::u16string_view text) const { return StringWidthF({}, text); }
  float StringWidthF2(const TextFormat& lf, std::u16string_view text) const;

  // Whether languages other than Japanese are set smaller.
  bool IsNeedLocalizeScale() const;
  int GetLocalizeScale() const;
  static void PushLocalizeSetting(bool scale);
  static void PopLocalizeSetting();
  static void ClearLocalizeSettings();
  static void LockLocalizeSetting();
  static void UnlockLocalizeSetting();

  /// While set, widths are those of the text as it is, without translation.
  static inline bool LT_DISABLE_TEXTLAYOUT = false;

 private:
  int size_ = 0;
  int style_ = STYLE_PLAIN;
  int face_ = FACE_PROPORTIONAL;
  int usedSize_ = 12;
  bool usePreset_ = true;
  float scale_ = 1;
  int fontScale_ = 100;  // percent
  bool useFontTexture_ = false;
  mutable std::shared_ptr<const host::Font> font_;
};

}  // namespace velmo::loom
