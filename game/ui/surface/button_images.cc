/*
 * Keeps the table that says where each decoration lies on one shared sheet, and draws from it at
 * three quarters of its size. `Load` must fill the sheet before a picture is cut from it.
 */
#include "game/ui/surface/button_images.h"

#include <array>

namespace game {
namespace {

constexpr float kShownScale = 0.75f;

// An id is the index of its row, so the rows must keep the order of the enum; `at` raises for an
// id outside it.
constexpr std::array<Texture, 16> TEXTURES{{
    {-5, -8, 0, 57, 15, 20},     // TEX_LEFT_ARW
    {-4, -8, 15, 57, 15, 20},    // TEX_RIGHT_ARW
    {-9, -12, 31, 57, 20, 26},   // TEX_LEFT_ARW_L
    {-6, -12, 52, 57, 20, 26},   // TEX_RIGHT_ARW_L
    {-11, -11, 1, 85, 22, 21},   // TEX_MINUS
    {-11, -11, 24, 85, 22, 21},  // TEX_PLUS
    {-14, -14, 47, 85, 28, 28},  // TEX_MINUS_L
    {-14, -14, 76, 85, 28, 28},  // TEX_PLUS_L
    {0, 0, 70, 1, 7, 26},        // TEX_MARKER_LEFT
    {0, 0, 78, 1, 8, 26},        // TEX_MARKER_CENTER
    {0, 0, 87, 1, 7, 26},        // TEX_MARKER_RIGHT
    {-2, -13, 73, 57, 9, 23},    // TEX_TRACK_BAR
    {-8, -15, 0, 0, 20, 18},     // TEX_UP_ARW
    {-8, 0, 0, 19, 20, 18},      // TEX_DOWN_ARW
    {-13, -15, 21, 0, 26, 19},   // TEX_UP_ARW_L
    {-13, -4, 21, 20, 26, 19},   // TEX_DOWN_ARW_L
}};

TextureSheet sheet(128);

}  // namespace

void ButtonImages::Load(const JarInflater& archive) {
  sheet.Load(archive, u"buttoneffect.png");
}

void ButtonImages::Unload() {
  sheet.Unload();
}

RectF ButtonImages::GetImageRect(int imgId) {
  const Texture& texture = TEXTURES.at(imgId);
  return RectF(texture.x, texture.y, texture.w, texture.h) * kShownScale;
}

ButtonPicture ButtonImages::GetPicture(int imgId) {
  return sheet.Cut(TEXTURES.at(imgId), kShownScale);
}

void ButtonImages::DrawImage(Graphics& g, float x, float y, int imgId) {
  const RectF rect = GetImageRect(imgId);
  DrawScaledImage(g, x, y, rect.Width, rect.Height, imgId);
}

// Only the size follows `w` and `h`. The offset stays that of the usual size, so a picture drawn
// larger grows to the right and downwards, not about its anchor.
void ButtonImages::DrawScaledImage(Graphics& g, float x, float y, float w, float h, int imgId) {
  const RectF rect = GetImageRect(imgId);
  GetPicture(imgId).Draw(g, x + rect.X, y + rect.Y, w, h);
}

// Frames 0 and 3 give the left arrow, any other number the right one.
int ButtonImages::ArrowOfFrame(int frame, bool large) {
  if (frame == 0 || frame == 3) return large ? TEX_LEFT_ARW_L : TEX_LEFT_ARW;
  return large ? TEX_RIGHT_ARW_L : TEX_RIGHT_ARW;
}

}  // namespace game
