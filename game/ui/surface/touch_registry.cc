/*
 * Turns each control that a screen paints into a touch area of the view. Add first decorates the
 * control, which may change its area and option, then refuses it if it can't be touched now. What
 * remains is widened by margins, cut to the screen, converted to the view's units and registered;
 * only then are overlaps with the areas already there shared out. Finish closes the paint with the
 * areas that depend on all the others.
 */
#include "game/ui/surface/touch_registry.h"

#include <algorithm>
#include <array>

#include "framework/app/application.h"
#include "framework/graphics/graphics.h"
#include "framework/graphics/paint_watcher.h"
#include "framework/platform/boxes/dialog.h"
#include "framework/settings/config.h"
#include "game/ui/surface/form_queries.h"
#include "game/ui/surface/game_view.h"
#include "game/ui/surface/scroll_lists.h"
#include "javalib/numbers.h"

namespace game {
namespace {

using V = TouchVocabulary;

/// How a kind of control is fitted to fingers.
struct Fit {
  int id = -1;
  /// Left, right, top, bottom.
  std::array<int, 4> margins{};
  // Whether it shares with its own kind. An option's collision bits can ask for sharing even where
  // this is false.
  bool sharesOverlaps = true;
  bool cutToScreen = true;
};

/// Kinds that are not listed have no margins, share and are cut.
constexpr Fit kFits[] = {
    {V::ID_TITLEMENU, {10, 10, 10, 10}},
    {V::ID_DLGPAGE, {120, 120, 120, 20}},
    {V::ID_DLGCMD, {31, 31, 18, 18}},
    {V::ID_DLGSEL, {16, 16, 8, 8}},
    {V::ID_MAINMENU, {40, 40, 10, 10}},
    {V::ID_SUBMENU, {40, 40, 10, 10}},
    {V::ID_LIST, {240, 240, 10, 10}},
    {V::ID_SLIST, {80, -10, 3, 3}},
    {.id = V::ID_VSCROLLBAR, .margins = {20, 40, -15, 0}, .sharesOverlaps = false},
    {.id = V::ID_VSCROLLBAR2, .margins = {20, 40, -15, 0}, .sharesOverlaps = false},
    {.id = V::ID_VSCROLLBAR3, .margins = {20, 40, 0, 0}, .sharesOverlaps = false},
    {.id = V::ID_KEYCLICK, .sharesOverlaps = false},
    {.id = V::ID_UNMARKER, .sharesOverlaps = false},
    {.id = V::ID_CAMERA, .sharesOverlaps = false},
    {.id = V::ID_VSCROLLBTN, .sharesOverlaps = false, .cutToScreen = false},
    {.id = V::ID_TRACKBAR, .sharesOverlaps = false, .cutToScreen = false},
    {.id = V::ID_SIDE_KEY, .cutToScreen = false},
    {.id = V::ID_SIDE_PAD_OPEN, .margins = {80, 0, 20, 0}, .cutToScreen = false},
    {.id = V::ID_NONE, .cutToScreen = false},
};

Fit FitOf(int id) {
  const Fit* fit = std::ranges::find(kFits, id, &Fit::id);
  return fit == std::end(kFits) ? Fit{} : *fit;
}

bool Touches(const TouchComponent& area, int x, int y, int w, int h) {
  return GameView::CheckHitRect(area.x, area.y, area.width, area.height, x, y, w, h);
}

// Answers for one side only; ShareOverlaps asks both ways, and one wish is enough.
bool WantsToShareWith(const TouchComponent& area, const TouchComponent& other) {
  const int ownKind = FitOf(area.id).sharesOverlaps ? V::KeyOf(area.id) : 0;
  const int kinds = ownKind | (area.option ? area.option->collisionBits : 0);
  return (kinds & V::KeyOf(other.id)) != 0;
}

/// One axis of an area.
struct Span {
  // References into the touch area: whoever changes a span, or a copy of it, changes the area
  // itself.
  int& start;
  int& length;
  bool operator==(const Span& other) const {
    return start == other.start && length == other.length;
  }
};

// Runs from the start of the later span to the end of the earlier one, and assumes that they
// touch. Added from 0 to 30 against another that starts at 20 gives 10.
int Overlap(Span added, Span other) {
  return added.start > other.start ? other.start + other.length - added.start
                                   : added.start + added.length - other.start;
}

void MeetHalfway(Span added, Span other) {
  const int overlap = Overlap(added, other);
  const bool addedFirst = added.start <= other.start;
  const Span first = addedFirst ? added : other, second = addedFirst ? other : added;
  // The second span takes the odd unit: of an overlap of 7 the first loses 3 at its end and the
  // second 4 at its start, so they meet exactly.
  first.length -= overlap / 2;
  second.start += overlap - overlap / 2;
  second.length -= overlap - overlap / 2;
}

/// Along the axis on which they overlap less; but a row stays a row, and a column a column.
void Share(TouchComponent& added, TouchComponent& other) {
  const Span addedX{added.x, added.width}, otherX{other.x, other.width};
  const Span addedY{added.y, added.height}, otherY{other.y, other.height};
  const bool narrower = Overlap(addedX, otherX) < Overlap(addedY, otherY);
  // Equal y and height split along x even if the overlap is 50 across and 20 down. Otherwise the
  // smaller overlap decides, unless x and width are equal, which makes a column.
  if (addedY == otherY || (narrower && addedX != otherX)) {
    MeetHalfway(addedX, otherX);
  } else {
    MeetHalfway(addedY, otherY);
  }
}

void ShowToWatcher(const Graphics& g, int id, const RectF& area) {
  PaintWatcher::Current()->OnTouchArea(
      id, g.GetTransRect({area.Left(), area.Top(), area.Right(), area.Bottom()}));
}

/// Only in developers' builds.
void StopOnNegativeValue(int value) {
  Dialog dialog(Dialog::DIALOG_WARNING, u"GameTouch._addTouch");
  dialog.SetText(u"valueの値が不正です(value=" + JInteger::ToString(value) + u")");
  dialog.Show();
  IApplication::GetCurrentApp()->Terminate();
}

}  // namespace

void TouchRegistry::Control::AddFlag(int flag) {
  // An option that came with the control is changed in place; one is created only if there is
  // none.
  if (!option) option = TouchOption::Create();
  option->flag |= flag;
}

// The area is relative to the context's origin; without a context the origin counts as 0.
Rect TouchRegistry::Control::AreaOnSurface() const {
  return {area.X + OriginX(), area.Y + OriginY(), area.Width, area.Height};
}

int TouchRegistry::Control::OriginX() const {
  return g ? g->GetOriginX() : 0;
}

int TouchRegistry::Control::OriginY() const {
  return g ? g->GetOriginY() : 0;
}

std::shared_ptr<TouchComponent> TouchRegistry::Add(Control control) {
  if (control.id == ID_DLGCMD) control.AddFlag(TouchOption::FLAG_SAME_ID);
  // Comes before the check, so that a control that can't be touched is still drawn, and before
  // Reach, because it may replace the area.
  if (control.g) DecorateByKind(control);
  if (!IsAllowed(control)) return nullptr;
  if (control.g && control.option) DecorateByFlags(control);
  // From here on nothing is drawn for the control; a view that takes no areas now still got its
  // decorations.
  if (!view_.registTouch()) return nullptr;

  if (PaintWatcher::Current() && control.g) ShowToWatcher(*control.g, control.id, control.area);

  Edges edges = Reach(control);
  CutToScreen(edges, control);
  const Rect reach = ToViewUnits(edges, control);
  const auto added = view_.AddTouchComponent(control.id, reach.X, reach.Y, reach.Width,
                                             reach.Height, control.value, control.option);
  if (!added) return nullptr;
  // The place without the finger margins, but after decoration: for a track bar that is the knob's
  // area.
  added->SetPaint(control.AreaOnSurface().X, control.AreaOnSurface().Y);
  // Needs the registered area, since it changes that one and its neighbours in place.
  ShareOverlaps(*added);
  return added;
}

bool TouchRegistry::IsAllowed(const Control& control) const {
  // A form below the top one gets no areas unless the view makes an exception for it.
  if (CurrentForm() != TopForm() && !view_.CanForceRegistTouch(CurrentForm())) return false;
  if (control.Has(TouchOption::FLAG_CANCEL_COMPONENT)) return false;
  // With Config::PRINT off, a negative value is let through; with it on, a warning shows and the
  // app ends.
  if (control.value >= 0 || !Config::PRINT) return true;
  StopOnNegativeValue(control.value);
  return false;
}

TouchRegistry::Edges TouchRegistry::Reach(Control& control) const {
  const Rect area = control.AreaOnSurface();
  const bool ownMargins = control.option && control.option->margin;
  // An option's margins replace all four of the kind's. An ID_DLGCMD at X = 100, 50 wide, reaches
  // from 69 to 181.
  const auto [left, right, top, bottom] =
      ownMargins ? *control.option->margin : FitOf(control.id).margins;
  Edges edges{area.X - left, area.Y - top, area.Right() + right, area.Bottom() + bottom};

  // These come after the margins because they overrule them: here the right edge falls back to the
  // drawn one.
  if (control.id == ID_MAINMENU && CurrentForm() != TopForm()) edges.right = area.Right();
  if (control.id == ID_SUBMENU && view_.GetComponentId(ID_MAINMENU)) edges.left = area.X;
  // Set when a scroll bar is decorated, so the bar must be added before its rows. With the kind's
  // margin of -10 the rows then reach 110 past their edge.
  if (control.id == ID_SLIST && addScrollMargin_) edges.right += 120;
  if (control.id == ID_VSCROLLBTN) StopAtDialogButtons(edges, NumberOf(control.value));
  if (IsScrollBar(control.id) || control.id == ID_TRACKBAR) ReachOfSlider(edges, control);
  return edges;
}

/// Once it is grabbed, it keeps the finger wherever that goes.
void TouchRegistry::ReachOfSlider(Edges& edges, Control& control) const {
  // A grabbed track bar covers the whole game area. A scroll bar that isn't grabbed only gets 20
  // units more at each end, and a track bar in that state stays as it is.
  if (view_.CheckFirstTouch(control.id, control.value)) {
    control.AddFlag(TouchOption::FLAG_TOP_PRIORITY);
    if (control.id == ID_TRACKBAR) edges = {0, 0, view_.GetGameWidth(), view_.GetGameHeight()};
  } else if (control.id != ID_TRACKBAR) {
    edges.top -= 20;
    edges.bottom += 20;
  }
}

void TouchRegistry::StopAtDialogButtons(Edges& edges, int side) const {
  // Only buttons registered earlier are found, so they must be added before the scroll button.
  // Each hit shortens the edges that the next button is tested against.
  for (int i = 0; i < view_.GetComponentLength(); ++i) {
    const TouchComponent& button = *view_.GetComponent(i);
    if (button.id != ID_DLGCMD && button.id != ID_DLGSEL) continue;
    if (!Touches(button, edges.left, edges.top, edges.right - edges.left, edges.bottom - edges.top))
      continue;
    if (side == BELOW_LIST) edges.bottom = button.y;
    if (side == ABOVE_LIST) edges.top = button.y + button.height;
  }
}

void TouchRegistry::CutToScreen(Edges& edges, const Control& control) const {
  if (!FitOf(control.id).cutToScreen || control.Has(TouchOption::FLAG_CANCEL_SCREEN_LIMIT)) return;
  const float scale = control.g ? control.g->GetScale() : view_.GetScaleRatio();
  // The scale is in percent: 960 pixels at 200 are 480 units. The 0.01 guards whole results
  // against rounding errors.
  const auto toUnits = [&](int pixels) { return static_cast<int>(pixels * 100 / scale + 0.01); };
  edges = {std::max(edges.left, 0), std::max(edges.top, 0),
           std::min(edges.right, toUnits(view_.GetWidth())),
           std::min(edges.bottom, toUnits(view_.GetHeight()))};
}

/// A screen may draw at another scale than the view's; that acts about its origin.
Rect TouchRegistry::ToViewUnits(const Edges& edges, const Control& control) const {
  // With the screen at 50, the view at 100 and an origin of 20, an edge at 60 lands at 20 + 0.5 *
  // 40 = 40.
  const double ratio = control.g ? double{control.g->GetScale()} / view_.GetScaleRatio() : 1;
  const auto scaled = [&](int length) { return static_cast<int>(ratio * length); };
  const int x = control.OriginX(), y = control.OriginY();
  return {x + scaled(edges.left - x), y + scaled(edges.top - y), scaled(edges.right - edges.left),
          scaled(edges.bottom - edges.top)};
}

void TouchRegistry::ShareOverlaps(TouchComponent& added) const {
  for (int i = 0; i < view_.GetComponentLength(); ++i) {
    TouchComponent& other = *view_.GetComponent(i);
    // Tests the area as earlier neighbours have left it, so one that no longer touches isn't cut
    // again.
    if (&other == &added || !Touches(other, added.x, added.y, added.width, added.height)) continue;
    const bool wanted = WantsToShareWith(added, other) || WantsToShareWith(other, added);
    // Areas of unequal priority keep their full size and go on overlapping.
    if (wanted && added.GetPriority() == other.GetPriority()) Share(added, other);
  }
}

void TouchRegistry::Finish() {
  ++loopFrame_;
  CompleteScrollList(view_);
  for (int i = 0; i < view_.GetComponentLength(); ++i) {
    // One marked area is enough: the first adds a single area over the whole game, and the search
    // ends.
    if (!view_.GetComponent(i)->Check(TouchOption::FLAG_MARKER)) continue;
    view_.AddTouchComponent(ID_UNMARKER, 0, 0, view_.GetGameWidth(), view_.GetGameHeight(), 0,
                            TouchOption::Create(TouchOption::FLAG_THROUGH));
    return;
  }
}

}  // namespace game
