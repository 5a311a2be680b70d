#pragma once

#include <string>
#include <string_view>

// This game doesn't use it.
namespace velmo::loom {

class Graphics;

/// A text with its looks. Those that its maker left open are marked as defaults, so that whoever
/// draws it may choose them.
class TextContents {
 public:
  enum class Styles { Plain, Bold, Shadow };

  TextContents(std::u16string_view text);  // NOLINT: a text is one with default looks
  TextContents(std::u16string_view text, int color);
  TextContents(std::u16string_view text, int color, int size);
  /// A `color2` of 0 leaves the style's own.
  TextContents(std::u16string_view text, int color, Styles style, int color2);
  TextContents(std::u16string_view text, int color, Styles style, int color2, int size);
  /// In the font size and the colour of the context.
  TextContents(const Graphics& g, std::u16string_view label);
  TextContents(const Graphics& g, std::u16string_view label, Styles style, int color2 = 0);

  std::u16string Text;
  int Color2 = 0;    // of the outline
  int WidthMax = 0;  // the text shrinks to it; 0 for no limit

  int GetFontSize() const { return fontSize_; }
  void SetFontSize(int size);
  int GetColor() const { return color_; }
  void SetColor(int color);
  Styles GetStyle() const;
  /// Brings the style's own `Color2`.
  void SetStyle(Styles style);
  bool IsBold() const { return Has(Bold); }
  void SetBold(bool bold) { Set(Bold, bold); }
  bool IsShadow() const { return Has(Shadow); }
  void SetShadow(bool shadow) { Set(Shadow, shadow); }
  bool IsSizeDefault() const { return Has(SizeDefault); }
  bool IsColorDefault() const { return Has(ColorDefault); }
  bool IsStyleDefault() const { return Has(StyleDefault); }

  bool operator==(std::u16string_view text) const { return Text == text; }
  const std::u16string& ToString() const { return Text; }

  /// The context keeps the text's colour.
  void Draw(Graphics& g, float x, float y, int anchor) const;

 private:
  enum Flags { Bold = 1, Shadow = 2, SizeDefault = 4, ColorDefault = 8, StyleDefault = 16 };

  bool Has(Flags flag) const { return (flag_ & flag) != 0; }
  void Set(Flags flag, bool on) { flag_ = on ? flag_ | flag : flag_ & ~flag; }

  int flag_ = 0;
  int fontSize_ = 12;
  int color_;
};

}  // namespace velmo::loom
