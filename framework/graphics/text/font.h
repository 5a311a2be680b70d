#pragma once

#include <memory>
#include <string_view>

#include "framework/graphics/text/text_format.h"
#include "host/font/font.h"

namespace velmo::loom {

class Graphics;

/// What a line is set in: a typeface, and its size in logical units.
struct Letters {
  const std::shared_ptr<const host::Font>& font;
  int size;
  host::FontStyle style;  // that the typeface doesn't have itself
  bool dots;              // each a unit of the screen, as those of the pictures
};

/// A font as the game asks for it: a size and a style. The letters follow from these and from the
/// player's language; other languages than Japanese may be set smaller.
class Font {
 public:
  // The preset sizes; any other size is a height in pixels.
  static constexpr int SIZE_SMALL = 0, SIZE_MEDIUM = 1, SIZE_LARGE = 2;
  static constexpr int STYLE_PLAIN = 0, STYLE_BOLD = 1, STYLE_ITALIC = 2;
  static constexpr int FACE_SYSTEM = 0, FACE_MONOSPACE = 1, FACE_PROPORTIONAL = 2;

  Font();
  /// Small and plain.
  void Init();
  /// Takes size and style, but not the face and the scale, which an assignment copies too.
  void Set(const Font& font);
  /// Face, size and style are alike.
  bool Equals(const Font& font) const;

  void SetSize(int size, bool usePreset);
  /// Exactly that high, whatever scale the language asks for.
  void SetHeight(int pixels);
  void SetStyle(int style) { style_ = style; }
  void SetFace(int face) { face_ = face; }
  /// For texts of several lines, which would look heavy in the letters of labels.
  void SetLight(bool light) { light_ = light; }
  int GetSize() const { return size_; }
  int GetStyle() const { return style_; }
  int GetFace() const { return face_; }
  /// Pixels that a line is high.
  int GetHeight() const { return usedSize_; }
  /// Of a half-width character's cell.
  float GetWidth() const { return static_cast<float>(usedSize_) * 0.5f; }

  /// The typeface of the player's language. UI thread.
  static const std::shared_ptr<const host::Font>& GetFont();
  /// What its lines are set in. UI thread.
  Letters GetLetters() const;
  /// The text as it is measured: its lengths times `GetEm` are logical units. UI thread; valid
  /// until the next call.
  const host::ShapedText& Shape(std::u16string_view text) const;
  /// How wide a full-width character is drawn, in logical units: glyphs have whole pixel sizes.
  float GetEm() const;
  /// What a text measures behind its last letter, where it needs no room.
  float GetTrailingGap() const { return GetLetters().dots ? 1 : 0; }

  // Languages may ask for all sizes to be scaled. Fonts follow when they are next used.
  static void SetScale(int percent);
  static void SetOffset(float offset);
  void UpdateFontScale();
  int GetFontScale() const { return fontScale_; }
  float GetOffset() const;

  /// Texts are drawn and measured as pictures made by the device.
  bool IsUseFontTexture() const { return useFontTexture_; }
  void SetUseFontTexture(bool use) { useFontTexture_ = use; }

  void Draw(Graphics& g, std::u16string_view text, float x, float y) const;

  // In logical units, translated first. The "2" forms read markup, and so do the others while texts
  // with markup go through the text layout.
  int StringWidth(std::u16string_view text) const { return StringWidth({}, text); }
  int StringWidth(const TextFormat& lf, std::u16string_view text) const;
  float StringWidthF(std::u16string_view text) const { return StringWidthF({}, text); }
  float StringWidthF(const TextFormat& lf, std::u16string_view text) const;
  int StringWidth2(std::u16string_view text) const { return StringWidth2({}, text); }
  int StringWidth2(const TextFormat& lf, std::u16string_view text) const;
  float StringWidthF2(std::u16string_view text) const { return StringWidthF({}, text); }
  float StringWidthF2(const TextFormat& lf, std::u16string_view text) const;
  /// Of the text as it stands: its widest line. UI thread.
  float Measure(std::u16string_view text) const;

  /// This font in the size that the format, or else the language, asks for.
  Font Localized(const TextFormat& lf) const;
  // Whether languages other than Japanese are set smaller; the last setting pushed counts.
  bool IsNeedLocalizeScale() const;
  int GetLocalizeScale() const;
  static void PushLocalizeSetting(bool scale);
  static void PopLocalizeSetting();
  static void ClearLocalizeSettings();

  /// Sizes are final while it lives: languages don't change them again.
  class LocalizeLock {
   public:
    LocalizeLock();
    ~LocalizeLock();
    LocalizeLock(const LocalizeLock&) = delete;
    LocalizeLock& operator=(const LocalizeLock&) = delete;

   private:
    bool before_;
  };

 private:
  float MeasureLine(std::u16string_view line) const;

  int size_ = 0;
  int style_ = STYLE_PLAIN;
  bool light_ = false;
  int face_ = FACE_PROPORTIONAL;
  int usedSize_ = 12;
  bool usePreset_ = true;
  int fontScale_;  // percent
  bool useFontTexture_ = false;
};

}  // namespace velmo::loom
