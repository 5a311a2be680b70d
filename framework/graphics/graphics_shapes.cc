/*
 * Draws rectangles, outlines and lines in the context's colour. The methods move their corners to
 * target pixels and pass them with triangle indices to EmitShape, which repeats them for each
 * render pass, drawing at once in GUI mode and otherwise adding to a mesh. Between BeginLineGraph
 * and EndLineGraph each line is remembered in lastLine_, so that the next can close the gap at
 * their bend. BeginFill and EndFill bracket a batch in which DrawBitmap has neighbouring corners
 * share pixels.
 */
#include <array>
#include <cmath>

#include "framework/graphics/graphics.h"
#include "framework/graphics/graphics_scopes.h"
#include "framework/graphics/mesh/material.h"
#include "framework/graphics/paint_watcher.h"
#include "framework/input/canvas/canvas.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "framework/util/math/velmo_math.h"

namespace velmo::loom {
namespace {

// Needs the corners in order around the rectangle; both triangles share the diagonal from 0 to 2.
constexpr std::array kQuad{0, 1, 2, 0, 2, 3};
/// The band between an outer rectangle (0 to 3) and an inner one (4 to 7).
constexpr std::array kBand{0, 1, 5, 0, 5, 4, 1, 2, 6, 1, 6, 5, 2, 3, 7, 2, 7, 6, 3, 0, 4, 3, 4, 7};

host::Vector2 Shifted(host::Vector2 point, host::Vector2 by, float times) {
  return {point.x + by.x * times, point.y + by.y * times};
}

}  // namespace

// Takes vertices in target pixels, with the matrix already applied, and indices that count from
// the first of them.
void Graphics::EmitShape(std::u16string_view logName, std::span<const host::Vector3> verticies,
                         std::span<const int> indicies, host::Primitive primitive) {
  for (const RenderPass& pass : GetRenderPass(nullptr)) {
    const PassScope scope(*this, pass);
    // Worked out for each pass, since a pass may change the colour and, through its alpha, the
    // material.
    const host::Color color = scope.ShapeColor(ArgbToColor(color_));
    const std::shared_ptr<Material>& material = GetPassMaterial(pass, nullptr, {}, color.a);
    if (IsRenderGUIMode()) {
      material->SetPass();
      ApplyClip();
      host::Renderer::Get().Draw(primitive, verticies, color, indicies);
      if (Log::IsLoggingDrawCall) Log::AddLogDrawCall(logName, 1);
    } else {
      MeshBuilder& builder = GetMeshBuilder(material);
      builder.ReadyAddition();
      for (const host::Vector3& vertex : verticies) builder.AddVertex(vertex, color);
      builder.AddIndicies(indicies);
    }
  }
}

void Graphics::FillRect(float x, float y, float width, float height) {
  const MatrixScope scope(*this, x, y);
  UpdateGLClip();
  // Built only after the scope, which may have moved x and y.
  const RectangleF area(x, y, x + width, y + height);
  if (PaintWatcher::Current() && isGUI_) PaintWatcher::Current()->OnFill(GetTransRect(area));
  EmitShape(u"* FillRect", GetTransRectGL(area), kQuad);
  CountShape();
}

void Graphics::FillRect(float x, float y, float width, float height, int color) {
  const ColorScope scope(*this, color);
  FillRect(x, y, width, height);
}

void Graphics::FillRectPoint(float left, float top, float right, float bottom) {
  FillRect(left, top, right - left, bottom - top);
}

void Graphics::FillRectPoint(float left, float top, float right, float bottom, int color) {
  FillRect(left, top, right - left, bottom - top, color);
}

void Graphics::DrawRect(float x, float y, float width, float height) {
  const MatrixScope scope(*this, x, y);
  UpdateGLClip();
  // The outline includes the pixels at x + width and y + height: a rectangle of 10 by 5 at (0, 0)
  // covers 11 by 6, and its inner edge runs from (1, 1) to (10, 5), which leaves a line one unit
  // thick.
  const RectangleF area(x, y, x + width + 1, y + height + 1);
  if (PaintWatcher::Current() && isGUI_) PaintWatcher::Current()->OnOutline(GetTransRect(area));
  const auto outer = GetTransRectGL(area);
  const auto inner = GetTransRectGL({x + 1, y + 1, x + width, y + height});
  std::array<host::Vector3, 8> corners;
  // The inner call runs first and returns the place after the outer corners, so the inner ones
  // land in 4 to 7 as kBand expects.
  std::copy(inner.begin(), inner.end(), std::copy(outer.begin(), outer.end(), corners.begin()));
  EmitShape(u"* DrawRect", corners, kBand);
  CountShape();
}

void Graphics::DrawRect(float x, float y, float width, float height, int color) {
  const ColorScope scope(*this, color);
  DrawRect(x, y, width, height);
}

void Graphics::DrawRect2(float x, float y, float width, float height) {
  // One less each way, so that the outline stays within width by height instead of reaching one
  // pixel past it.
  DrawRect(x, y, width - 1, height - 1);
}

void Graphics::DrawRect2(float x, float y, float width, float height, int color) {
  DrawRect(x, y, width - 1, height - 1, color);
}

void Graphics::DrawRectPoint(float left, float top, float right, float bottom) {
  DrawRect(left, top, right - left - 1, bottom - top - 1);
}

void Graphics::DrawRectPoint(float left, float top, float right, float bottom, int color) {
  DrawRect(left, top, right - left - 1, bottom - top - 1, color);
}

void Graphics::DrawLine(float x1, float y1, float x2, float y2, float lineWidth) {
  const float dx = x2 - x1, dy = y2 - y1;
  // Both end pixels belong to the line: from 2 to 5 it covers 4. Within a line graph even such a
  // line takes the long way, as joining needs its corners.
  if (lineWidth == 1 && !beginLineGraph_ && (dx == 0 || dy == 0)) {
    return FillRect(x1, y1, dx + 1, dy + 1);
  }
  // An odd width has its middle pixel on the side that lies left of the direction.
  const float length = std::sqrt(dx * dx + dy * dy);
  // A line without length gets no direction, which avoids a division by zero; its four corners
  // then coincide.
  const host::Vector2 normal =
      length > 0.00001f ? host::Vector2{dy / length, -dx / length} : host::Vector2{};
  // A width of 3 splits into 1 and 2. For a line to the right the normal is (0, -1), so 2 lie
  // above it and 1 below.
  const float minus = std::trunc(lineWidth / 2), plus = lineWidth - minus;
  const host::Vector2 start{x1, y1}, end{x2, y2};
  // Kept in the caller's coordinates, before the scope moves anything, so that it can be compared
  // with the line before or after.
  const GraphLine line{end, Shifted(start, normal, -minus), Shifted(end, normal, -minus),
                       Shifted(start, normal, plus), Shifted(end, normal, plus)};

  const MatrixScope scope(*this, x1, y1);
  UpdateGLClip();
  const host::Vector2 shift{x1 - start.x, y1 - start.y};
  shapeVerticies_.clear();
  for (const host::Vector2& corner :
       {line.minusStart, line.minusEnd, line.plusEnd, line.plusStart}) {
    AddShapePoint(Shifted(corner, shift, 1));
  }
  shapeIndicies_.assign(kQuad.begin(), kQuad.end());
  // After the quad's indices, to which it adds, and before EmitShape, so that the line and its
  // joint go out in one draw.
  if (beginLineGraph_ && IsRenderGUIMode()) JoinGraphLine(line, start, shift);
  EmitShape(u"* DrawLine", shapeVerticies_, shapeIndicies_);
  // Only now, as joining needs the previous line.
  lastLine_ = line;
  CountShape();
}

void Graphics::DrawLine(float x1, float y1, float x2, float y2, float lineWidth, int color) {
  const ColorScope scope(*this, color);
  DrawLine(x1, y1, x2, y2, lineWidth);
}

/// Fills the gap that two lines leave on the outer side of their bend.
void Graphics::JoinGraphLine(const GraphLine& line, host::Vector2 start, host::Vector2 shift) {
  // Only a line that starts exactly where the last one ended is joined.
  if (!lastLine_ || lastLine_->end != start) return;
  const auto cross = [](host::Vector2 a, host::Vector2 b, host::Vector2 c, host::Vector2 d) {
    const auto point = [](host::Vector2 p) { return PointF(p.x, p.y, 0); };
    return VelmoMath::CheckHitLine(point(a), point(b), point(c), point(d));
  };
  host::Vector2 from = line.plusStart, to = lastLine_->plusEnd;
  // The edges on the inner side of the bend cross, so the gap is on the other side. With a width
  // of 2, (0, 0) to (10, 0) and on to (10, 10) has its minus edges cross at (9, 1), and the
  // triangle to (11, 0) and (10, -1) fills the gap.
  Hit bend = cross(line.minusStart, line.minusEnd, lastLine_->minusStart, lastLine_->minusEnd);
  if (!bend) {
    bend = cross(line.plusStart, line.plusEnd, lastLine_->plusStart, lastLine_->plusEnd);
    from = line.minusStart;
    to = lastLine_->minusEnd;
  }
  // Lines that go straight on have no crossing, and no gap to fill.
  if (!bend) return;
  for (const host::Vector2& corner :
       {host::Vector2{bend.CrossPoint.X, bend.CrossPoint.Y}, from, to}) {
    // The size before adding is the index of the point that the next line adds.
    shapeIndicies_.push_back(static_cast<int>(shapeVerticies_.size()));
    AddShapePoint(Shifted(corner, shift, 1));
  }
}

void Graphics::ClearRect(float x, float y, float width, float height) {
  // A fill like the others, so the matrix, the clip and the render mode apply to it.
  FillRect(x, y, width, height, Canvas::GetInstance().GetBackColor());
}

/// Writes the clip into the stencil, in target pixels.
void Graphics::FillClipRect(const Rectangle& rect) {
  // The rectangle is already in target pixels, so the matrix must not move it again; the scope
  // puts it back.
  const ValueScope inPixels(screenMatrix_, Matrix());
  const ColorScope white(*this, WHITE);
  EmitShape(u"* SetFigureClipBegin", GetTransRectGL(RectangleF(rect)), kQuad);
}

void Graphics::BeginLineGraph() {
  beginLineGraph_ = true;
  // Keeps the first line of a graph from joining one drawn earlier.
  lastLine_.reset();
}

void Graphics::EndLineGraph() {
  beginLineGraph_ = false;
  lastLine_.reset();
}

void Graphics::BeginFill() {
  // Only the outermost of nested calls starts a batch and forgets the shared corners.
  if (beginFillCount_++ > 0) return;
  gravityPoints_.clear();
  BeginGLRender(true);
}

void Graphics::EndFill() {
  // An end without a beginning is ignored, which keeps the count from falling below zero; of
  // nested ends only the last closes the batch.
  if (beginFillCount_ == 0 || --beginFillCount_ > 0) return;
  EndGLRender(false);
}

void Graphics::AddShapePoint(host::Vector2 point) {
  const host::Vector2 pixel = GetTransPointGL(point.x, point.y);
  shapeVerticies_.push_back({pixel.x, pixel.y, 0});
}

void Graphics::CountShape() {
  if (Config::COUNT_ENABLE) ++Config::drawShapeCount_;
}

}  // namespace velmo::loom
