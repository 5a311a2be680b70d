/*
 * Paints a balloon at once. DrawNow scales the graphics, chooses the font size, lays everything
 * out with GetOutline, clips to what GetVisibleArea leaves and then paints frame, text and spaces,
 * each over the one before. The layout counts in unscaled units from the point that the tail
 * shows, so the clip and the masks are converted to these units before VisibleArea compares them
 * with the frame. When a mask can't be avoided, nothing is painted.
 */
#include <algorithm>

#include "framework/graphics/drawing_scopes.h"
#include "framework/graphics/paint_watcher.h"
#include "framework/graphics/text/balloon.h"
#include "framework/graphics/text/text_layout.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/resources/seb/seb.h"

namespace velmo::loom {
namespace {

// The frames of the animation, row by row.
enum Part { TopLeft, Top, TopRight, Left, Middle, Right, BottomLeft, Bottom, BottomRight, Tail };

// A single < is enough, even if no tag follows.
bool HasMarkup(std::u16string_view text) {
  return text.find(u'<') != text.npos;
}

// Chooses by the same test as DrawText, so the measured width belongs to the way the text is
// painted.
int MeasureText(const Font& font, std::u16string_view text) {
  return HasMarkup(text) ? font.StringWidth2(text) : font.StringWidth(text);
}

}  // namespace

/// Where everything is, counted from the point that the tail shows.
struct Balloon::Outline {
  Rectangle frame;   // without the tail
  Rectangle inside;  // its middle part
  float textX, textTop;
  float rightSpace;  // where it begins
};

void Balloon::DrawNow(Graphics& g, float x, float y, const host::Matrix4& matrix) {
  const float scale = Scale * scale2_;
  // Put as a negation so that NaN leaves here too. GetVisibleArea divides by both factors, so
  // neither may be 0.
  if (!(scale > 0)) return;
  const StateScope state(g);
  g.PushMatrix(Matrix::Scale(scale, scale));
  const host::Vector2 place{x, y};
  const LocalScope local(g, x, y);
  const ColorScope color(g, TextColor);
  g.PushFont(GetFontSize(g));
  // Has to follow PushFont, as it measures with the current font of g.
  const Outline outline = GetOutline(MeasureText(g.GetFont(), text_));
  const std::optional<RectangleF> area = GetVisibleArea(outline, place, matrix);
  if (!area) return;
  g.ClipRect(area->left, area->top, area->Width(), area->Height(), true);
  // DrawFrame uses Seb without a check of its own; text and spaces are painted even without a
  // frame.
  if (Seb && Seb->GetLayersNum() > 0) DrawFrame(g, outline);
  DrawText(g, outline);
  DrawSpaces(g, outline);
}

// Tries sizes on a copy of the font, one step down at a time. With both scales 1, a WidthMax of 60
// and widths of 66, 61 and 57 at sizes 9, 8 and 7, it returns 7. At size 5 it stops even if the
// text is still too wide, and a FontSize below that is returned as it is.
int Balloon::GetFontSize(const Graphics& g) const {
  constexpr int kSmallest = 5;
  const float limit = Scale * scale2_ * static_cast<float>(WidthMax);
  Font font = g.GetFont();
  int size = FontSize;
  font.SetSize(size, true);
  while (WidthMax > 0 && size > kSmallest && limit < static_cast<float>(MeasureText(font, text_))) {
    font.SetSize(--size, true);
  }
  return size;
}

Balloon::Outline Balloon::GetOutline(int textWidth) const {
  const auto part = [this](Part frame) { return Seb ? Seb->GetBRect(frame) : Rect(); };
  const int left = part(TopLeft).Width, right = part(TopRight).Width;
  const int top = part(TopLeft).Height, bottom = part(BottomLeft).Height;
  // The text reaches into the corners. An even width keeps the tail in the middle.
  const int room = std::max((textWidth - 3) / 2 * 2, 0);
  // With corners 6 wide and 5 high, no spaces and a text of 40, room is 37 / 2 * 2 = 36, so the
  // frame is 48 by 10 and goes from -25, -12 to 23, -2.
  const int width = left + leftSpace_ + room + rightSpace_ + right;
  const int height = top + topSpace_ + bottomSpace_ + bottom;
  const int x = -(width / 2) - 1, y = -height - 2;
  const Rectangle inside{x + left, y + top, x + width - right, y + height - bottom};
  // What the text has beyond room is shared by both sides. In the same example it is (40 - 36) *
  // 0.5 = 2, so the text goes from -19 - 2 = -21 to 17 + 2 = 19.
  const float overhang = static_cast<float>(textWidth - room) * 0.5f;
  return {{x, y, x + width, y + height},
          inside,
          static_cast<float>(inside.left + leftSpace_) - overhang,
          static_cast<float>(2 - height + topSpace_),
          static_cast<float>(inside.right - rightSpace_) + overhang};
}

void Balloon::DrawFrame(Graphics& g, const Outline& outline) const {
  const Rectangle& in = outline.inside;
  const auto& [left, top, right, bottom] = outline.frame;
  // The inner height is topSpace_ + bottomSpace_, so negative spaces could bring it below 0.
  const int width = in.Width(), height = std::max(in.Height(), 0);
  const auto draw = [&](Part part, int x, int y) {
    Seb->Draw(g, static_cast<float>(x), static_cast<float>(y), part, -1);
  };
  // Stands for the direction in which a part is not repeated: edges repeat along their side, the
  // middle both ways.
  constexpr int kOwn = -1;
  const auto tile = [&](Part part, int x, int y, int across, int down) {
    // The sprite's own offset is taken off, so that the repeated part begins at x, y.
    const Sprite sprite = Seb->GetSprite(part, 0);
    Seb->DrawRepeat(g, static_cast<float>(x - sprite.X()), static_cast<float>(y - sprite.Y()),
                    across, down, part);
  };
  draw(TopLeft, left, top);
  tile(Top, in.left, top, width, kOwn);
  draw(TopRight, in.right, top);
  tile(Left, left, in.top, kOwn, height);
  tile(Middle, in.left, in.top, width, height);
  tile(Right, in.right, in.top, kOwn, height);
  draw(BottomLeft, left, in.bottom);
  tile(Bottom, in.left, in.bottom, width, kOwn);
  draw(BottomRight, in.right, in.bottom);
  if (isTail_) draw(Tail, -5, -6);
  // Drawings into an image are not reported, and the tail is left out.
  if (PaintWatcher::Current() && g.IsGUI()) {
    PaintWatcher::Current()->OnOutline(g.GetTransRect(RectangleF(outline.frame)));
  }
}

void Balloon::DrawText(Graphics& g, const Outline& outline) const {
  constexpr int kRow = 9;  // pixels that the frame has for the text
  // Centers the font in its row: a height of 9 stays, 7 moves down by 1 and 12 moves up by 1.5.
  const float y = outline.textTop + static_cast<float>(kRow - g.GetFont().GetHeight()) * 0.5f;
  const auto draw = [&](float lower) {
    if (HasMarkup(text_)) {
      g.DrawString2(text_, outline.textX, y + lower);
    } else {
      g.DrawString(text_, outline.textX, y + lower);
    }
  };
  if (isShadow_) {
    // Lives to the end of the block, so it covers the shadow but not the text itself.
    const TextLayout::Backdrop backdrop;
    const ColorScope shadow(g, shadowColor_);
    // The shadow is the same text a little lower, twice on ordinary devices and once on weak ones.
    draw(0.5f);
    if (!VelmoPlugin::IsWeakDrawDevice()) draw(0.25f);
  }
  // Comes last to lie over the shadow, in the color set by DrawNow.
  draw(0);
}

void Balloon::DrawSpaces(Graphics& g, const Outline& outline) const {
  const float left = outline.textX - static_cast<float>(leftSpace_), right = outline.rightSpace;
  const auto draw = [&](const std::shared_ptr<velmo::loom::Seb>& seb, int frame, float x) {
    if (!seb) return;
    const Rect rect = seb->GetBRect(frame);
    // Centers the animation on the height of the font; the frame's own X and Y are taken off
    // below, so that its visible part begins at x.
    const float middle = static_cast<float>(g.GetFont().GetHeight() - rect.Height) * 0.5f;
    seb->Draw(g, x - static_cast<float>(rect.X),
              outline.textTop - static_cast<float>(rect.Y) + middle, frame, -1);
  };
  draw(leftSpaceSeb_, leftSpaceSebFrame_, left);
  draw(rightSpaceSeb_, rightSpaceSebFrame_, right + 1);
  // The areas reach past the inner part, which is 0 high without top and bottom space; they are
  // then 9 high, like the text row.
  const auto top = static_cast<float>(outline.inside.top - 4);
  const auto bottom = static_cast<float>(outline.inside.bottom + 5);
  const RectangleF leftArea(left, top, outline.textX, bottom);
  const RectangleF rightArea(right, top, right + static_cast<float>(rightSpace_), bottom);
  // Called after the animations, so the callback paints over them.
  if (render2_) {
    render2_(g, outline.textTop, leftArea, rightArea, Frame);
  } else if (render_) {
    render_(g, outline.textTop, leftArea, rightArea);
  }
}

namespace {

/// What is left of a balloon between the clip and the masks of its layer.
class VisibleArea {
 public:
  // The box is what masks are tested against, the clip is what may be painted. The clip starts
  // larger on all sides, so that parts outside the frame are not cut while nothing limits them.
  explicit VisibleArea(const RectangleF& box)
      : box_(box), clip_(box.left - kFar, box.top - kFar, box.right + kFar, box.bottom + kFar) {}

  const RectangleF& Clip() const { return clip_; }

  void CutTo(const RectangleF& clip) {
    Intersect(clip_, clip);
    // The box shrinks too, so a mask counts only where it meets the part that the clip leaves.
    Intersect(box_, clip_);
  }

  /// False when the balloon has to hide. It gives way to a mask that leaves one of its sides free.
  bool KeepOff(const RectangleF& mask) {
    // The tests are strict, so a mask that just touches the box counts as meeting it.
    if (mask.right < box_.left || mask.left > box_.right || mask.bottom < box_.top ||
        mask.top > box_.bottom) {
      StayBeside(mask);
      return true;
    }
    const auto across = [&](float x) { return mask.left <= x && x <= mask.right; };
    const auto down = [&](float y) { return mask.top <= y && y <= mask.bottom; };
    const bool left = across(box_.left), right = across(box_.right);
    const bool top = down(box_.top), bottom = down(box_.bottom);
    // Three covered sides leave one free side to shrink towards. For a box of 0 to 100 by 0 to 20,
    // a mask of 80 to 120 by -5 to 30 covers right, top and bottom, so the balloon ends at 80. A
    // mask over a corner covers two, one inside the box none and one over everything four: each
    // hides the balloon.
    if (left + right + top + bottom != 3) return false;
    // Box and clip are cut together, so later masks are tested against the shortened balloon.
    if (!left) box_.right = clip_.right = mask.left;
    if (!right) box_.left = clip_.left = mask.right;
    if (!top) box_.bottom = clip_.bottom = mask.top;
    if (!bottom) box_.top = clip_.top = mask.bottom;
    return true;
  }

 private:
  static constexpr float kFar = 200;  // beyond everything that belongs to a balloon

  static void Intersect(RectangleF& area, const RectangleF& other) {
    area.left = std::max(area.left, other.left);
    area.top = std::max(area.top, other.top);
    // Keeps the far edge from passing the near one: 0 to 10 cut to 20 to 30 becomes 20 to 20, an
    // empty area and not a negative one.
    area.right = std::max(std::min(area.right, other.right), area.left);
    area.bottom = std::max(std::min(area.bottom, other.bottom), area.top);
  }

  /// What sticks out of the balloon towards the mask ends there.
  void StayBeside(const RectangleF& mask) {
    const bool left = mask.right < box_.left;
    const bool right = mask.left > box_.right;
    const bool above = mask.bottom < box_.top;
    const bool below = mask.top > box_.bottom;
    // A mask placed diagonally is beyond two sides at once and cuts nothing.
    if (left + right + above + below != 1) return;
    if (left) clip_.left = std::max(clip_.left, mask.right);
    if (right) clip_.right = std::min(clip_.right, mask.left);
    if (above) clip_.top = std::max(clip_.top, mask.bottom);
    if (below) clip_.bottom = std::min(clip_.bottom, mask.top);
  }

  RectangleF box_, clip_;
};

}  // namespace

std::optional<RectangleF> Balloon::GetVisibleArea(const Outline& outline, host::Vector2 place,
                                                  const host::Matrix4& matrix) const {
  // Takes an area through the layer's matrix, then takes off the place and the scales. With a
  // scale2_ of 2, a Scale of 1 and a place of 100, an edge at 70 becomes 70 - 50 = 20. Just two
  // opposite corners are converted, so the matrix has to keep edges upright and in order.
  const auto toLocal = [&](const RectangleF& area) {
    const host::Vector3 from = matrix.Apply({area.left, area.top, 0});
    const host::Vector3 to = matrix.Apply({area.right, area.bottom, 0});
    const float x = place.x / scale2_, y = place.y / scale2_;
    return RectangleF((from.x - x) / Scale, (from.y - y) / Scale, (to.x - x) / Scale,
                      (to.y - y) / Scale);
  };
  RectangleF box(outline.frame);
  // The frame ends at -2 and the tail's point is at 0.
  if (isTail_) box.bottom += 2;
  VisibleArea visible(box);
  // Goes before the masks, so that one outside the clip can't hide the balloon.
  if (isClip_) visible.CutTo(toLocal(clip_));
  for (const Rectangle& mask : maskList_) {
    if (!visible.KeepOff(toLocal(RectangleF(mask)))) return std::nullopt;
  }
  return visible.Clip();
}

}  // namespace velmo::loom
