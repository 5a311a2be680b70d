/*
 * Carries points from the coordinates of the draw calls to the screen. The world matrix holds the
 * target's corner, scale and origin; above it lies a stack of local matrices, each stored with the
 * product of those beneath it. Changes end in UpdateScreenMatrix, which joins them into the
 * screenMatrix_ that the GetTrans methods read. Local coordinates slip a translation under
 * matrices already pushed, and MatrixScope moves a position into the matrices for the length of
 * one scope.
 */
#include <utility>

#include "framework/graphics/graphics.h"
#include "framework/graphics/graphics_scopes.h"
#include "framework/graphics/offscreen/offscreen.h"
#include "framework/resources/image/image.h"
#include "framework/util/log.h"
#include "host/window/screen.h"

namespace velmo::loom {

void Graphics::UpdateWorldMatrix() {
  worldMatrix_ =
      Matrix::Translate(static_cast<float>(renderRect_.left), static_cast<float>(renderRect_.top));
  // With renderRect_.left 40, scale_ 50 and originX_ 10, x 20 lands at 40 + (20 + 10) * 0.5 = 55.
  worldMatrix_.PreScale(scale_ / 100, scale_ / 100).PreTranslate(originX_, originY_);
  UpdateScreenMatrix();
}

void Graphics::UpdateScreenMatrix() {
  screenMatrix_ = worldMatrix_;
  if (localMatrixStack_.empty()) return;
  const LocalMatrix& top = localMatrixStack_.back();
  screenMatrix_.PreConcat(top.below).PreConcat(top.matrix);
}

void Graphics::PushMatrix(const Matrix& matrix) {
  InsertMatrix(localMatrixStack_.size(), matrix);
}

// Replaces the top local matrix, or the world matrix when none is pushed. Only entries above the
// top would need new products, and there are none. UpdateWorldMatrix overwrites a world matrix set
// this way.
void Graphics::SetMatrix(const Matrix& m) {
  (localMatrixStack_.empty() ? worldMatrix_ : localMatrixStack_.back().matrix) = m;
  UpdateScreenMatrix();
}

Matrix Graphics::GetMatrix() const {
  return localMatrixStack_.empty() ? worldMatrix_ : localMatrixStack_.back().matrix;
}

void Graphics::PopMatrix() {
  if (!PopFrom(localMatrixStack_))
    Log::Info(u"PopMatrix の呼び出し回数が PushMatrix を超えています");
  UpdateScreenMatrix();
}

void Graphics::InsertMatrix(size_t index, const Matrix& matrix) {
  localMatrixStack_.insert(localMatrixStack_.begin() + static_cast<std::ptrdiff_t>(index),
                           {matrix, {}});
  UpdateProducts(index);
}

void Graphics::RemoveMatrix(size_t index) {
  if (index >= localMatrixStack_.size()) return;  // popped by the one who pushed too little
  localMatrixStack_.erase(localMatrixStack_.begin() + static_cast<std::ptrdiff_t>(index));
  UpdateProducts(index);
}

// Entries beneath index do not depend on it, so a push at the top costs one product. After the top
// was removed the loop has nothing to do, but the screen matrix still has to follow.
void Graphics::UpdateProducts(size_t index) {
  for (; index < localMatrixStack_.size(); ++index) {
    Matrix& below = localMatrixStack_[index].below;
    if (index == 0) {
      below.Reset();
    } else {
      const LocalMatrix& last = localMatrixStack_[index - 1];
      below.SetConcat(last.matrix, last.below);
    }
  }
  UpdateScreenMatrix();
}

void Graphics::ClearLocalMatrix() {
  // localCoordinates_ keeps its entries; their indices may now lie past the end, which
  // OpenLocalCoordinate and RemoveMatrix check.
  localMatrixStack_.clear();
  UpdateScreenMatrix();
}

Matrix Graphics::GetLocalMatrix() const {
  if (localMatrixStack_.empty()) return {};
  return Matrix().SetConcat(localMatrixStack_.back().matrix, localMatrixStack_.back().below);
}

void Graphics::OpenLocalCoordinate(float x, float y) {
  // Below all that was pushed since the last one opened, so that those matrices act about (x, y).
  const size_t index = localCoordinates_.empty() ? 0 : localCoordinates_.back().begin;
  InsertMatrix(std::min(index, localMatrixStack_.size()), Matrix::Translate(x, y));
  localCoordinates_.push_back({localMatrixStack_.size(), index});
}

void Graphics::BeginLocalCoordination(float& x, float& y) {
  if (!CheckLocalMatrix()) return;
  // The caller's x and y become 0 because the matrix now holds them; drawing with the old values
  // would shift twice.
  OpenLocalCoordinate(std::exchange(x, 0.0f), std::exchange(y, 0.0f));
}

void Graphics::BeginLocalCoordination(float& x) {
  float y = 0;
  BeginLocalCoordination(x, y);
}

void Graphics::BeginLocalCoordination(int& x, int& y) {
  if (!CheckLocalMatrix()) return;
  UpdateGLClip();
  OpenLocalCoordinate(static_cast<float>(std::exchange(x, 0)),
                      static_cast<float>(std::exchange(y, 0)));
}

void Graphics::BeginLocalCoordination(int& x) {
  int y = 0;
  BeginLocalCoordination(x, y);
}

void Graphics::BeginLocalCoordination() {
  // Opens without asking for a local matrix, unlike the calls with a position.
  OpenLocalCoordinate(0, 0);
}

void Graphics::EndLocalCoordination() {
  if (const auto coordinate = PopFrom(localCoordinates_)) RemoveMatrix(coordinate->index);
}

Graphics::MatrixScope::MatrixScope(Graphics& g, float& x, float& y) : g_(g) {
  if (!g.CheckLocalMatrix() || (x == 0 && y == 0)) return;
  const float fromX = std::exchange(x, 0.0f), fromY = std::exchange(y, 0.0f);
  if (g.CheckLocalCoordinate()) {
    undo_ = Undo::kLocalCoordinate;
    g.OpenLocalCoordinate(fromX, fromY);
  } else {
    undo_ = Undo::kWorldMatrix;
    // A copy brings the world matrix back exactly, which translating back might not.
    worldMatrix_ = g.worldMatrix_;
    g.worldMatrix_.PreTranslate(fromX, fromY);
    g.UpdateScreenMatrix();
  }
}

Graphics::MatrixScope::~MatrixScope() {
  if (undo_ == Undo::kLocalCoordinate) g_.EndLocalCoordination();
  if (undo_ == Undo::kWorldMatrix) {
    g_.worldMatrix_ = worldMatrix_;
    g_.UpdateScreenMatrix();
  }
}

host::Vector2 Graphics::GetTransPoint(float x, float y) const {
  screenMatrix_.MapPoints(x, y);
  return {x, y};
}

host::Vector2 Graphics::GetTransPointGUI(float x, float y) const {
  const host::Vector2 point = GetTransPoint(x, y);
  return {point.x - static_cast<float>(clipRegion_.left),
          point.y - static_cast<float>(clipRegion_.top)};
}

host::Vector2 Graphics::GetTransPointGL(float x, float y) const {
  const host::Vector2 point = GetTransPoint(x, y);
  // y turns round: 100 in a target 720 high becomes 620, and -100 for kept meshes, where the
  // height is 0.
  return {point.x, GetTargetHeight() - point.y};
}

RectangleF Graphics::GetTransRect(const RectangleF& rect) const {
  const host::Vector2 from = GetTransPoint(rect.left, rect.top);
  const host::Vector2 to = GetTransPoint(rect.right, rect.bottom);
  return {from.x, from.y, to.x, to.y};
}

RectangleF Graphics::GetTransRectGUI(const RectangleF& rect) const {
  const host::Vector2 from = GetTransPointGUI(rect.left, rect.top);
  const host::Vector2 to = GetTransPointGUI(rect.right, rect.bottom);
  return {from.x, from.y, to.x, to.y};
}

std::array<host::Vector3, 4> Graphics::GetTransRectGL(const RectangleF& rect) const {
  const auto corner = [this](float x, float y) {
    const host::Vector2 point = GetTransPointGL(x, y);
    return host::Vector3{point.x, point.y, 0};
  };
  // All four corners are carried over, clockwise from the top left, so a turned rectangle keeps
  // its shape.
  return {corner(rect.left, rect.top), corner(rect.right, rect.top),
          corner(rect.right, rect.bottom), corner(rect.left, rect.bottom)};
}

host::Vector2 Graphics::GetTaskPoint(float x, float y) const {
  if (CheckLocalMatrix()) {
    const host::Vector2 at = GetTransPoint(x, y);
    // Undoes UpdateWorldMatrix: (55 - 40) * 100 / 50 - 10 leads back to 20. Without a local
    // matrix, x and y are already in these coordinates.
    x = (at.x - static_cast<float>(renderRect_.left)) * 100 / scale_ - originX_;
    y = (at.y - static_cast<float>(renderRect_.top)) * 100 / scale_ - originY_;
  }
  const auto density = static_cast<float>(offscreen_ ? offscreen_->GetUseDensity() : 1);
  return {density * x, density * y};
}

/// Kept meshes hang from y = 0 downwards: their layer may change its height.
float Graphics::GetTargetHeight() const {
  if (!GetMeshManager().IsDynamic()) return 0;
  return static_cast<float>(render_ ? render_->GetHeight() : host::Screen::Height());
}

}  // namespace velmo::loom
