/*
 * Draws what a control wears while it is being registered and fits its touch area to what was
 * drawn. DecorateByKind may replace the area: a track bar's becomes the knob, a scroll bar's the
 * thumb or, while grabbed, a field far beyond the track. DecorateByFlags leaves the control as it
 * is and adds the highlights that its option asks for, with the paint counter setting the
 * blinking.
 */
#include <algorithm>

#include "framework/graphics/drawing_scopes.h"
#include "framework/util/math/fast_math.h"
#include "game/ui/surface/game_view.h"
#include "game/ui/surface/touch_registry.h"

namespace game {
namespace {

constexpr int kHintColor = static_cast<int>(0xFFEF9A16);
constexpr int kThumbWidth = 5;

/// An option's arguments may name another rectangle to light up than the control's.
void FillLit(const TouchRegistry::Control& control, int color, int sourceRatio, int targetRatio) {
  // The option can't be null here, as the callers have just found a flag in it.
  const std::vector<int>& args = control.option->args;
  const Rect area = args.size() >= 4 ? Rect(args[0], args[1], args[2], args[3]) : control.area;
  Graphics& g = *control.g;
  const ColorScope colored(g, color);
  g.PushRenderMode(Graphics::OP_ADD, sourceRatio, targetRatio);
  g.FillRect(area.X, area.Y, area.Width, area.Height);
  g.PopRenderMode();
}

bool IsChosen(int value) {
  // The value 0 never counts as chosen, so such a control keeps its hint.
  return value != 0 && GameView::Get(value) == GameView::NumberOf(value);
}

/// A drag then moves the list by rows, wherever the finger strays.
void FollowFinger(TouchRegistry::Control& bar, const ScrollRange& range, const ScrollThumb& thumb) {
  // Without the second flag the tall area set below would be cut back to the screen.
  bar.AddFlag(TouchOption::FLAG_MAX_PRIORITY | TouchOption::FLAG_CANCEL_SCREEN_LIMIT);
  const Rect track = bar.AreaOnSurface();
  if (range.visible == 1) {
    bar.option->dragCell = {track.X, track.Y, track.Width, track.Height, 0, range.rows};
  } else {
    // A track of 200 with a thumb of 50, and 40 rows of which 10 show, gives 150 / 30 = 5 units a
    // row. A thumb that fills the track would give 0, so 1 is used.
    const float unitsARow =
        static_cast<float>(track.Height - thumb.height) / (range.rows - range.visible);
    bar.option->dragGridH = unitsARow > 0 ? unitsARow : 1;
  }
  bar.area = {bar.area.X - 30, -1000, 125, 2000};
}

}  // namespace

void TouchRegistry::DecorateByKind(Control& control) {
  const Rect& area = control.area;
  const int middle = area.Y + area.Height / 2;
  const auto pressed = [&] { return view_.CheckTouch(control.id, control.value); };
  if (control.id == ID_PLUS) {
    GameView::DrawImage(*control.g, area.X + 15, middle,
                        pressed() ? GameView::TEX_PLUS_L : GameView::TEX_PLUS);
  } else if (control.id == ID_MINUS) {
    GameView::DrawImage(*control.g, area.Right() - 15, middle,
                        pressed() ? GameView::TEX_MINUS_L : GameView::TEX_MINUS);
  } else if (control.id == ID_TRACKBAR) {
    DecorateTrackBar(control);
  } else if (IsScrollBar(control.id)) {
    DecorateScrollBar(control);
  }
}

void TouchRegistry::DecorateTrackBar(Control& control) {
  constexpr size_t kColumns = 4;
  Graphics& g = *control.g;
  Rect& area = control.area;
  const int top = area.Y + (area.Height - 4) / 2;
  g.SetColor(30, 30, 30);
  g.FillRect(area.X + 1, top, area.Width - 2, 4);
  // Two units high but one longer at each end than the bar above, which makes the ends look
  // rounded.
  g.FillRect(area.X, top + 1, area.Width, 2);

  // The number of places is the fifth entry, so a shorter list leaves the knob at the left end.
  const bool hasCells = control.option && control.option->dragCell.size() > kColumns;
  const int lastPlace = hasCells ? control.option->dragCell[kColumns] - 1 : 0;
  int knob = area.X;
  // The step is a whole number: 102 wide with 5 places gives 100 / 4 = 25, so value 3 stands 75
  // from the left. Values beyond the ends are clamped.
  if (lastPlace > 0)
    knob += std::clamp(GameView::Get(control.value), 0, lastPlace) * ((area.Width - 2) / lastPlace);
  GameView::DrawImage(g, knob, top + 2, GameView::TEX_TRACK_BAR);
  // From here on the knob is the touch area, no longer the whole track.
  area.X = knob - 15;
  area.Width = 32;
}

void TouchRegistry::DecorateScrollBar(Control& control) {
  const ScrollRange range = ScrollRange::Of(control.option.get());
  const bool grabbed = range.CanScroll() && view_.CheckFirstTouch(control.id, control.value);
  // Scrolling calls off a row that waits for its confirming tap.
  if (grabbed) view_.Marker().Clear();
  // Set before the early return, so that the kind the screen draws itself also decides how far
  // later rows reach.
  addScrollMargin_ = control.Has(TouchOption::FLAG_SCROLL_BAR_ADD_MARGIN);
  if (control.id == ID_VSCROLLBAR3) return;  // The screen draws that kind itself.

  const ScrollStyle style = control.id == ID_VSCROLLBAR ? ScrollStyle::Dark : ScrollStyle::Wooden;
  const auto thumb = DrawScrollBar(*control.g, control.area, GameView::Get(control.value),
                                   range.rows - 1, range.visible, grabbed, style);
  // Without a thumb the area stays that of the whole bar.
  if (!thumb) return;
  if (grabbed) return FollowFinger(control, range, *thumb);
  control.area = {control.area.X, thumb->top, kThumbWidth, thumb->height};
}

void TouchRegistry::DecorateByFlags(const Control& control) const {
  const bool marked = GameView::CheckMarker(control.id, control.value);
  if (control.Has(TouchOption::FLAG_MARKER) && marked && !view_.IsTouch()) {
    // Stored in the surface's coordinates, because it is drawn later, when this context's origin
    // no longer applies.
    view_.Marker().FrameLater(*control.g, control.AreaOnSurface());
  }
  if (control.Has(TouchOption::FLAG_TOUCH_F_RECT) && !IsChosen(control.value)) {
    // The argument runs from 0 to 176 and starts again every 45 paints. Both ratios add up to 255.
    const int alpha = static_cast<int>(96 * FastMath::Sin(loopFrame_ % 45 * 4));
    FillLit(control, kHintColor, alpha, 255 - alpha);
  }
  if (control.Has(TouchOption::FLAG_TOUCH_RECT)) {
    const Rect& area = control.area;
    // Changes between 0 and 1 every 12 paints: in paints 12 to 23 the outline stands one unit
    // further in.
    const int inset = loopFrame_ / 12 % 2;
    const ColorScope colored(*control.g, kHintColor);
    control.g->DrawRect(area.X + inset, area.Y + inset, area.Width - 2 * inset,
                        area.Height - 2 * inset);
  }
  if (control.Has(TouchOption::FLAG_TOUCH_LIGHT) && view_.CheckTouch(control.id, control.value)) {
    FillLit(control, Graphics::WHITE, 64, 255);
  }
}

}  // namespace game
