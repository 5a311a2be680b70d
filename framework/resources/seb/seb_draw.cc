/*
 * Draws frames at their own size, as images or plain shapes, either with the images of the
 * animation's resource or with those the caller passes in. The public overloads settle the frame
 * and the images, DrawLayers goes through the layers, and Draw with a sprite puts a single one on
 * the screen. They share offset_, which the anchored calls set for the time of one draw and which
 * Draw adds to each sprite's place. Overloads that show currentFrame_ call MarkDrawn first; those
 * given a frame do not.
 */
#include "framework/graphics/depth_info.h"
#include "framework/graphics/graphics.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "framework/resources/seb/sprite_blend.h"
#include "framework/util/log.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

// DrawLayers takes its lists by reference, so an animation without a resource needs empty ones
// that outlive the call. Its shapes are still drawn, as they need no image.
const ImageList kNoImages;
const Seb::CustomImageMap kNoCustomImages;

}  // namespace

/// Shifts the animation so that a frame's rectangle, not its origin, stands at the point.
class Seb::AnchorScope {
 public:
  AnchorScope(Seb& seb, int frame, int anchor) : seb_(seb) {
    // Asking for the point 0, 0 yields the bare shift, which Draw later adds to the real point.
    const auto [x, y] = seb.GetAnchorPosition(0, 0, frame, anchor);
    seb.SetOffset(x, y);
  }
  // This clears the offset and does not put an earlier one back, so scopes must not be nested.
  ~AnchorScope() { seb_.ClearOffset(); }

 private:
  Seb& seb_;
};

std::shared_ptr<Image> Seb::GetImage(const ImageList& imgs, int texId) const {
  // Negative ids stand for no image and give null without a log entry; an id past the end of the
  // list is logged.
  if (texId < 0) return nullptr;
  const auto index = static_cast<size_t>(texId);
  if (index < imgs.size()) return imgs[index];
  Log::Info(name_ + u" のテクスチャIDが画像配列の範囲外を指しています。" +
            JInteger::ToString(texId) + u"/" + JInteger::ToString(static_cast<int>(imgs.size())));
  return nullptr;
}

void Seb::DrawShape(Graphics& g, float x, float y, const Sprite& sp) {
  const auto w = static_cast<float>(sp.W()), h = static_cast<float>(sp.H());
  // Sets the top eight bits: a stored 0x00336699 is drawn as 0xFF336699.
  g.SetColor(sp.Color() | static_cast<int>(0xFF000000));
  switch (sp.TexId()) {
    case Sprite::TEXID_FRECT:
      g.FillRect(x, y, w, h);
      break;
    case Sprite::TEXID_RECT:
      g.DrawRect(x, y, w, h);
      break;
    case Sprite::TEXID_LINE:
      g.DrawLine(x, y, x + w, y + h, 1);
      break;
    default:
      break;
  }
}

void Seb::Draw(Graphics& g, float x, float y, const ImageList& img, const Sprite& sp) {
  Draw(g, x, y, img, kNoCustomImages, sp);
}

void Seb::Draw(Graphics& g, float x, float y, const ImageList& img,
               const CustomImageMap& customImages, const Sprite& sp) {
  const bool isShape = sp.TexId() <= Sprite::TEXID_FRECT && sp.TexId() >= Sprite::TEXID_LINE;
  // Leaves before anything on g is changed, so there is nothing to put back.
  if (!sp || (sp.TexId() < 0 && !isShape)) return;
  const float dx = offset_[0] + static_cast<float>(sp.X());
  const float dy = offset_[1] + static_cast<float>(sp.Y());
  // Under a pushed matrix the whole animation turns about one point, not each sprite about its own.
  const bool hasMatrix = g.CheckLocalMatrix();
  if (hasMatrix) {
    g.PushMatrix(Matrix::Translate(dx, dy));
  } else {
    x += dx;
    y += dy;
  }
  const SpriteBlend blend(g, sp);
  if (isShape) {
    DrawShape(g, x, y, sp);
  } else {
    const auto custom = customImages.find(sp.TexId());
    // An entry that holds no image does not count, and the ordinary list is used. A replacement is
    // read at the sprite's own U, V, W and H, so it must be laid out like the image it replaces.
    const bool replaced = custom != customImages.end() && custom->second;
    const int flip = (sp.ReverseU() ? Graphics::FLIP_HORIZONTAL : 0) +
                     (sp.ReverseV() ? Graphics::FLIP_VERTICAL : 0);
    if (flip != 0) g.SetFlipMode(flip);
    g.DrawImage(replaced ? custom->second : GetImage(img, sp.TexId()), x, y, sp.U(), sp.V(), sp.W(),
                sp.H());
    // The flip mode stays on g, so without this later draws would be mirrored too.
    if (flip != 0) g.SetFlipMode(Graphics::FLIP_NONE);
  }
  if (hasMatrix) g.PopMatrix();
}

void Seb::DrawLayers(Graphics& g, float x, float y, const ImageList& img,
                     const CustomImageMap& customImages, int frame, int lineNo) {
  // With -1 the layers are drawn from 0 up, so higher ones cover lower ones. Any other number
  // gives a range of one: 3 runs from 3 to 4.
  const int from = lineNo == -1 ? 0 : lineNo, to = lineNo == -1 ? GetLayersNum() : lineNo + 1;
  for (int layer = from; layer < to; ++layer) {
    Draw(g, x, y, img, customImages, GetSprite(frame, layer));
  }
}

void Seb::DrawOwn(Graphics& g, float x, float y, int frame, int layer) {
  if (GetMaxFrame() < 1) return;
  DrawLayers(g, x, y, resource_ ? resource_->img : kNoImages,
             resource_ ? resource_->CustomImages : kNoCustomImages, frame, layer);
}

void Seb::Draw(Graphics& g, float x, float y) {
  MarkDrawn();
  DrawOwn(g, x, y, currentFrame_, -1);
}

void Seb::Draw(Graphics& g, float x, float y, int frame, int layer) {
  DrawOwn(g, x, y, WrapFrame(frame), layer);
}

void Seb::Draw(Graphics& g, float x, float y, const ImageList& img, int lineNo) {
  Draw(g, x, y, img, kNoCustomImages, lineNo);
}

void Seb::Draw(Graphics& g, float x, float y, const ImageList& img,
               const CustomImageMap& customImages, int lineNo) {
  MarkDrawn();
  DrawLayers(g, x, y, img, customImages, currentFrame_, lineNo);
}

void Seb::DrawFrame(Graphics& g, float x, float y, const ImageList& img, int frame, int lineNo) {
  DrawLayers(g, x, y, img, kNoCustomImages, frame, lineNo);
}

void Seb::DrawFrame(Graphics& g, float x, float y, const ImageList& img,
                    const CustomImageMap& customImages, int frame, int lineNo) {
  DrawLayers(g, x, y, img, customImages, frame, lineNo);
}

std::array<float, 2> Seb::GetAnchorPosition(float x, float y, int frame, int anchor) const {
  constexpr int kHorizontal =
      Graphics::ANCHOR_LEFT | Graphics::ANCHOR_CENTER | Graphics::ANCHOR_RIGHT;
  constexpr int kVertical =
      Graphics::ANCHOR_TOP | Graphics::ANCHOR_MIDDLE | Graphics::ANCHOR_BOTTOM;
  const Rect bounds = GetBRect(frame);
  // With bounds.X at -10, an x of 100 becomes 110, and the rectangle's left edge then falls on
  // 100. An axis without an anchor flag is not corrected and goes by the origin.
  if ((anchor & kHorizontal) != 0) x -= static_cast<float>(bounds.X);
  if ((anchor & kVertical) != 0) y -= static_cast<float>(bounds.Y);
  return Graphics::GetAnchorPositionF(x, y, static_cast<float>(bounds.Width),
                                      static_cast<float>(bounds.Height), anchor);
}

void Seb::DrawAnchor(Graphics& g, float x, float y, int anchor) {
  MarkDrawn();
  const AnchorScope scope(*this, currentFrame_, anchor);
  DrawOwn(g, x, y, currentFrame_, -1);
}

void Seb::DrawAnchor(Graphics& g, float x, float y, int frame, int anchor) {
  DrawAnchor(g, x, y, frame, -1, anchor);
}

void Seb::DrawAnchor(Graphics& g, float x, float y, int frame, int layer, int anchor) {
  const int wrapped = WrapFrame(frame);
  // The rectangle is the whole frame's even when one layer is drawn, so layers drawn by separate
  // calls with the same anchor fit together.
  const AnchorScope scope(*this, wrapped, anchor);
  DrawOwn(g, x, y, wrapped, layer);
}

}  // namespace velmo::loom
