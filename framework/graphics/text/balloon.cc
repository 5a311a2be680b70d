/*
 * Holds the settings of a balloon and decides when it is painted. Draw paints at once on a GUI
 * graphics; with a target image it leaves a copy there as a render task, whose place, scale and
 * clip are already converted; otherwise it paints nothing. The public SetSpace overloads build on
 * the private ones, which first drop the former animations and callbacks, so the last call alone
 * decides what fills the spaces.
 */
#include "framework/graphics/text/balloon.h"

#include <algorithm>

#include "framework/graphics/drawing_scopes.h"
#include "framework/graphics/offscreen/offscreen.h"
#include "framework/graphics/text/text_layout.h"
#include "framework/lang/language.h"
#include "framework/resources/image/image_tasks.h"
#include "framework/resources/seb/seb.h"
#include "framework/resources/zuvareza.h"

namespace velmo::loom {

Balloon::Balloon(std::u16string_view text, int color)
    : TextColor(color), Seb(Zuvareza::Balloon()), text_(Language::LT(text)) {}

void Balloon::SetText(std::u16string_view text) {
  text_ = Language::LT(text);
}

void Balloon::SetSpace(int left, int right, int top, int bottom) {
  leftSpace_ = left;
  rightSpace_ = right;
  topSpace_ = top;
  bottomSpace_ = bottom;
  // Each overload sets its own members after this reset, so at most one of the two callbacks is
  // ever set.
  leftSpaceSeb_ = rightSpaceSeb_ = nullptr;
  render_ = nullptr;
  render2_ = nullptr;
}

void Balloon::SetSpace(int left, int right, int top, int bottom, BalloonRender render) {
  SetSpace(left, right, top, bottom);
  render_ = std::move(render);
}

void Balloon::SetSpace(int left, int right, int top, int bottom, BalloonRender2 render) {
  SetSpace(left, right, top, bottom);
  render2_ = std::move(render);
}

void Balloon::SetSpace(std::shared_ptr<velmo::loom::Seb> leftSeb, int leftFrame,
                       std::shared_ptr<velmo::loom::Seb> rightSeb, int rightFrame, int top,
                       int bottom) {
  const auto width = [](const auto& seb, int frame) {
    // A frame 12 wide takes 13; DrawSpaces starts the right animation one pixel in. A null
    // animation takes no space.
    return seb ? seb->GetBRect(frame).Width + 1 : 0;
  };
  // The widths are read before the pointers are moved from, and the members are set after the call
  // because it clears them.
  SetSpace(width(leftSeb, leftFrame), width(rightSeb, rightFrame), top, bottom);
  leftSpaceSeb_ = std::move(leftSeb);
  leftSpaceSebFrame_ = leftFrame;
  rightSpaceSeb_ = std::move(rightSeb);
  rightSpaceSebFrame_ = rightFrame;
}

void Balloon::SetSpace(std::shared_ptr<velmo::loom::Seb> leftSeb, int leftFrame,
                       std::shared_ptr<velmo::loom::Seb> rightSeb, int rightFrame, int top,
                       int bottom, BalloonRender render) {
  SetSpace(std::move(leftSeb), leftFrame, std::move(rightSeb), rightFrame, top, bottom);
  render_ = std::move(render);
}

void Balloon::SetSpace(std::shared_ptr<velmo::loom::Seb> leftSeb, int leftFrame,
                       std::shared_ptr<velmo::loom::Seb> rightSeb, int rightFrame, int top,
                       int bottom, BalloonRender2 render) {
  SetSpace(std::move(leftSeb), leftFrame, std::move(rightSeb), rightFrame, top, bottom);
  render2_ = std::move(render);
}

void Balloon::SetShadow(bool show, int color) {
  isShadow_ = show;
  shadowColor_ = color;
}

void Balloon::AddMask(int x, int y, int width, int height) {
  // Stored by its edges: 10, 20, 30, 40 becomes 10, 20, 40, 60.
  maskList_.push_back({x, y, x + width, y + height});
}

void Balloon::SetClip(int x, int y, int width, int height) {
  clip_ = RectangleF(Rectangle{x, y, x + width, y + height});
  isClip_ = true;
}

void Balloon::Draw(Graphics& g, float x, float y, const host::Matrix4& matrix) {
  text_ = Language::LT(text_);
  if (g.IsGUI()) {
    DrawNow(g, x, y, matrix);
  } else if (g.GetTarget()) {
    AddRenderTask(g, x, y);
  }
  // Counts even when nothing was painted. A render task is copied before this, so it holds the
  // count without the current drawing.
  ++Frame;
}

void Balloon::AddRenderTask(Graphics& g, float x, float y) const {
  constexpr float kWidth = 60, kHeight = 20;  // of about a balloon
  // A sample box shows the scale in force: if 60 by 20 comes out as 120 by 30, the factors are 2
  // and 1.5, and the smaller one is used below.
  const RectangleF size = g.GetTransRect({0, 0, kWidth, kHeight});
  const LocalScope local(g, x, y);
  const host::Vector2 at = g.GetTaskPoint(x, y);
  Image::BalloonRenderTask task{*this, at.x, at.y, g.GetOffscreen()};
  // The task has its own copy, so this balloon keeps its Scale.
  task.Balloon.Scale *= std::min(size.Width() / kWidth, size.Height() / kHeight);
  // The clip of the graphics goes before that of the image, which is multiplied by the density of
  // the offscreen. Either one replaces the clip that the copy brought along; without both, the
  // copy keeps its own.
  if (g.IsClipEnable()) {
    const auto [left, top, width, height] = g.GetClip();
    task.Balloon.SetClip(left, top, width, height);
  } else if (const auto clip = g.GetImageClip()) {
    const auto density =
        static_cast<float>(g.GetOffscreen() ? g.GetOffscreen()->GetUseDensity() : 1);
    const auto pixels = [&](size_t i) { return static_cast<int>((*clip)[i] * density); };
    task.Balloon.SetClip(pixels(0), pixels(1), pixels(2), pixels(3));
  }
  g.GetTarget()->AddBalloonRenderTask(task);
}

}  // namespace velmo::loom
