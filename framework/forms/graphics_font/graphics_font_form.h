#pragma once

#include "framework/forms/graphics_font/graphics_font.h"
#include "framework/forms/library/library_form_base.h"
#include "framework/util/geometry/rect.h"

// This game doesn't use it: fonts draw all its texts.
namespace velmo::loom {

/// Makes the pictures that `GraphicsFont` was asked for, one every few updates: it draws the text
/// in key colours, takes a picture of the screen and works that over. For developers.
class GraphicsFontForm : public LibraryFormBase {
 public:
  GraphicsFontForm() : LibraryFormBase(FORMID_GRAPHICS_FONT) {}

  bool Init() override;
  bool Update() override;
  void Draw(Graphics& g) override;

 private:
  static void DrawRing(Graphics& g, const GraphicsFont::Data& data, int color, float innermost);

  static std::shared_ptr<Image> LoadCapture();
  void Generate(GraphicsFont::Data& data, Image& capture) const;
  static void Save(const GraphicsFont::Data& data);

  Rect captureRect_;  // what holds the text, in units of the screen
  int frame_ = 0;     // updates for this text
};

}  // namespace velmo::loom
