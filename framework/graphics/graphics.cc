/*
 * Sets up a drawing context and keeps its basic state: target, colour, origin, scale and render
 * rectangle. The constructors add a first mesh manager and go through `Init`, which ends in
 * `ResetRender`. Changes of origin or scale end in `UpdateWorldMatrix`, so positions follow at
 * once. `BeginState` notes stack depths and `EndState` pops back to them, which undoes pushed
 * changes but not plain setter calls.
 */
#include "framework/graphics/graphics.h"

#include <algorithm>
#include <cmath>

#include "framework/graphics/graphics_scopes.h"
#include "framework/graphics/offscreen/offscreen.h"
#include "framework/graphics/text/text_layout.h"
#include "framework/resources/image/image.h"
#include "framework/util/color.h"
#include "host/window/screen.h"

namespace velmo::loom {

// `isGUI_` has to be set before `Init` runs, because `ResetRender` takes the initial `clipEnable_`
// from it.
Graphics::Graphics() : isGUI_(true) {
  meshManList_.push_back(std::make_unique<MeshManager>(*this, nullptr, true));
  Init(nullptr);
}

Graphics::Graphics(std::shared_ptr<Image> img) {
  meshManList_.push_back(std::make_unique<MeshManager>(*this, nullptr, true));
  Init(std::move(img));
}

Graphics::Graphics(Offscreen& offscreen, bool dynamic)
    : offscreen_(dynamic ? &offscreen : nullptr) {
  meshManList_.push_back(std::make_unique<MeshManager>(*this, &offscreen, dynamic));
  Init(offscreen.GetImage());
}

Graphics::~Graphics() {
  FlushImage();
}

void Graphics::Init(std::shared_ptr<Image> img) {
  // The flush has to come before `render_` changes, while the old target is still in place.
  FlushImage();
  render_ = std::move(img);
  linearFilter_ = true;
  gravityPoints_.clear();
  ResetRender();
  font_.SetUseFontTexture(false);
  useFontTextureStack_.clear();
}

// Stacks are emptied without popping, so each current value is set here as well. The image
// expansion is static, so resetting one context resets it for the others too.
void Graphics::ResetRender() {
  stackState_.clear();
  renderRect_ = {0, 0, render_ ? render_->GetWidth() : host::Screen::Width(),
                 render_ ? render_->GetHeight() : host::Screen::Height()};

  scale_ = 100;
  originX_ = originY_ = 0;
  originStack_.clear();
  localMatrixStack_.clear();
  localCoordinates_.clear();
  UpdateWorldMatrix();

  depthOffset_ = 0;
  depthOffsetStack_.clear();
  renderQueue_ = 0;
  renderQueueStack_.clear();
  cameraDepth_ = 0;
  meshId_ = 0;

  renderMode_ = {};
  renderModeStack_.clear();
  blendMode_ = {};
  blendModeStack_.clear();
  SetColor(BLACK);
  flipmode_ = FLIP_NONE;

  clipEnable_ = isGUI_;  // images and layers begin unclipped
  clipEnableStack_.clear();
  clipStack_.clear();
  setFigureClip_ = useFigureClip_ = isFigureClipMask_ = false;
  ClearClip();
  culling_ = RectF::Null;
  cullingStack_.clear();
  ClearImageClip();
  imageClipStack_.clear();
  imageExpand_ = DefaultImageExpand;
  imageExpandStack_.clear();
  renderCache_ = {};

  font_.Init();
  fontStack_.clear();
  fontScaleOffsetEnable_ = true;
  Font::ClearLocalizeSettings();
  ClearAutoTextLayout();
  TextLayout::SetPictographVisible(true);
}

void Graphics::Dispose(bool keep) {
  if (keep) return;
  FlushImage();
  // The cache holds plain pointers to mesh builders, so it is emptied before the managers go.
  renderCache_ = {};
  meshManList_.clear();
}

void Graphics::SetColor(int c) {
  color_ = c;
}

// Parts outside 0 to 255 are clamped: (300, -5, 16, 255) gives 0xFFFF0010. The shift is done
// unsigned because 255 << 24 does not fit in an int.
int Graphics::GetColorOfRGB(int r, int g, int b, int a) {
  const auto part = [](int value, int shift) {
    return static_cast<unsigned>(std::clamp(value, 0, 255)) << shift;
  };
  return static_cast<int>(part(a, 24) | part(r, 16) | part(g, 8) | part(b, 0));
}

Graphics::ARGB Graphics::GetColorElements(int color) {
  // Colours with a high alpha are negative ints, so the mask also removes the sign bits that the
  // shift brings in.
  const auto part = [color](int shift) { return color >> shift & 0xFF; };
  return {part(24), part(16), part(8), part(0)};
}

host::Color Graphics::ArgbToColor(int argb) {
  return Color(argb).GetColor();
}

host::Color Graphics::RgbToColor(int rgb) {
  return ArgbToColor(rgb | BLACK);
}

int Graphics::ColorToArgb(const host::Color& c) {
  return Color(c).GetArgb();
}

int Graphics::ColorToRgb(const host::Color& c) {
  return ColorToArgb(c) | BLACK;
}

// Centre wins over right and middle over bottom if both are set; with none of them the position
// stays. At x = 100 a centred width of 25 gives 100 - 12 = 88.
std::array<int, 2> Graphics::GetAnchorPosition(int x, int y, int width, int height, int anchor) {
  if (anchor & ANCHOR_CENTER) {
    x -= width / 2;
  } else if (anchor & ANCHOR_RIGHT) {
    x -= width;
  }
  if (anchor & ANCHOR_MIDDLE) {
    y -= height / 2;
  } else if (anchor & ANCHOR_BOTTOM) {
    y -= height;
  }
  return {x, y};
}

std::array<float, 2> Graphics::GetAnchorPositionF(float x, float y, float width, float height,
                                                  int anchor) {
  if (anchor & ANCHOR_CENTER) {
    // Cutting the half to whole pixels matches the integer version: a width of 25 moves x by 12,
    // not 12.5.
    x -= std::trunc(width * 0.5f);
  } else if (anchor & ANCHOR_RIGHT) {
    x -= width;
  }
  if (anchor & ANCHOR_MIDDLE) {
    y -= std::trunc(height * 0.5f);
  } else if (anchor & ANCHOR_BOTTOM) {
    y -= height;
  }
  return {x, y};
}

void Graphics::SetOrigin(float x, float y) {
  originX_ = x;
  originY_ = y;
  UpdateWorldMatrix();
}

void Graphics::PushOrigin() {
  originStack_.push_back({originX_, originY_});
}

void Graphics::PushOrigin(float x, float y, bool concat) {
  PushOrigin();
  // From an origin of 10, pushing 5 gives 15 with `concat` and 5 without.
  SetOrigin(concat ? originX_ + x : x, concat ? originY_ + y : y);
}

void Graphics::PopOrigin() {
  if (const auto origin = PopFrom(originStack_)) SetOrigin(origin->x, origin->y);
}

void Graphics::Scale(float scaleRatio) {
  scale_ = scaleRatio;
  UpdateWorldMatrix();
}

void Graphics::SetRenderRect(int x, int y, int w, int h) {
  const auto scaled = [this](int value) {
    // The 0.01 keeps a product that falls just short of a whole number from losing a pixel when it
    // is cut.
    return static_cast<int>(scale_ * static_cast<float>(value) / 100 + 0.01f);
  };
  // Place and size are scaled apart, so the size doesn't vary with the place. At 50 percent, x = 3
  // and w = 5 give 1 and 2, so the right edge is 3, though 8 alone would scale to 4.
  renderRect_ = {scaled(x), scaled(y), scaled(x) + scaled(w), scaled(y) + scaled(h)};
  SetOrigin(0, 0);
  ClearClip();
}

void Graphics::ClearRenderRect() {
  renderRect_ = {0, 0, render_ ? render_->GetWidth() : host::Screen::Width(),
                 render_ ? render_->GetHeight() : host::Screen::Height()};
  SetOrigin(0, 0);
  ClearClip();
}

void Graphics::Screen(int w, int h) {
  const int width = render_ ? render_->GetWidth() : 1024;
  const int height = render_ ? render_->GetHeight() : 1024;
  const Matrix world = worldMatrix_;
  // Without scale and origin the fill is measured in the target's own pixels. The saved matrix is
  // put back afterwards.
  worldMatrix_.Reset();
  UpdateScreenMatrix();
  // Adding black at 128 to the target at 127 of 255 leaves about half its brightness. The colour
  // stays black afterwards, and the render mode is plain.
  SetRenderMode(OP_ADD, 128, 127);
  SetColor(BLACK);
  FillRect(0, 0, static_cast<float>(width), static_cast<float>(height));
  SetRenderMode();
  worldMatrix_ = world;
  UpdateScreenMatrix();
  SetRenderRect((width - w) / 2, (height - h) / 2, w, h);
}

void Graphics::BeginState() {
  // The values are matched to the fields of `StackState` by position, and all are sizes, so a
  // swapped pair would still compile. Depth offsets and font textures are not covered.
  stackState_.push_back({clipStack_.size(), fontStack_.size(), renderModeStack_.size(),
                         localMatrixStack_.size(), blendModeStack_.size(), clipEnableStack_.size(),
                         originStack_.size(), renderQueueStack_.size(), imageClipStack_.size(),
                         cullingStack_.size(), imageExpandStack_.size()});
}

// Popping one by one lets each pop restore its value. A stack that is already shallower than noted
// stays as it is.
void Graphics::EndState() {
  const std::optional<StackState> state = PopFrom(stackState_);
  if (!state) return;
  while (clipStack_.size() > state->clip) PopClip();
  while (fontStack_.size() > state->font) PopFont();
  while (renderModeStack_.size() > state->renderMode) PopRenderMode();
  while (localMatrixStack_.size() > state->matrix) PopMatrix();
  while (blendModeStack_.size() > state->blendMode) PopBlendMode();
  while (clipEnableStack_.size() > state->clipEnable) PopClipEnable();
  while (originStack_.size() > state->origin) PopOrigin();
  while (renderQueueStack_.size() > state->renderQueue) PopRenderQueue();
  while (imageClipStack_.size() > state->imageClip) PopImageClip();
  while (cullingStack_.size() > state->culling) PopCulling();
  while (imageExpandStack_.size() > state->imageExpand) PopImageExpand();
}

}  // namespace velmo::loom
