/*
 * Checks what the sub-screens paint and gathers the faults as sentences. Texts, outlines, fills
 * and touch areas arrive as they are painted, in pixels, and are turned into the units of the view
 * before places are compared. Outlines and texts are remembered for the current form, so each new
 * text is held against what was painted before it, and the order of painting matters. A change of
 * form clears both lists but keeps the faults.
 */
#include "tests/game/screens/walk/proofreader.h"

#include <algorithm>

#include "framework/input/surface/surface_manager_base.h"
#include "game/screens/sub/screen_table.h"
#include "game/screens/sub/widgets.h"
#include "game/ui/surface/form_queries.h"
#include "game/ui/surface/game_view.h"
#include "host/base/text.h"

namespace game {
namespace {

// In units of the view, compared with the height of the whole cell.
constexpr float kSmallestLetters = 6;
/// Letters keep clear of the edges of their cells by about this much.
constexpr float kBearingX = 1, kBearingY = 2;

// Takes off the view's origin and divides by its scale, which is a percentage. With the origin at
// 40 and a scale of 200, pixel 100 becomes (100 - 40) / 2 = 30.
RectangleF InViewUnits(const RectangleF& pixels) {
  const GameView& view = GameView::GetInstance();
  const float scale = view.GetScaleRatio() / 100;
  const auto x = static_cast<float>(view.GetX()), y = static_cast<float>(view.GetY());
  return {(pixels.left - x) / scale, (pixels.top - y) / scale, (pixels.right - x) / scale,
          (pixels.bottom - y) / scale};
}

RectangleF WholeView() {
  return RectangleF(Rectangle{0, 0, ViewWidth(), ViewHeight()});
}

RectangleF Inset(const RectangleF& area, float x, float y) {
  return {area.left + x, area.top + y, area.right - x, area.bottom - y};
}

// Shrinks the area to a point at its centre: 10 to 30 becomes 20 to 20. Holds then serves as a
// test for that point.
RectangleF Middle(const RectangleF& area) {
  return Inset(area, area.Width() / 2, area.Height() / 2);
}

RectangleF Ink(const RectangleF& cells) {
  return Inset(cells, kBearingX, kBearingY);
}

// Shared edges count as inside, so an area holds itself. CheckPlace relies on this for a text
// without a box.
bool Holds(const RectangleF& outer, const RectangleF& inner) {
  return outer.left <= inner.left && inner.right <= outer.right && outer.top <= inner.top &&
         inner.bottom <= outer.bottom;
}

// Areas that only touch along an edge don't overlap.
bool Overlap(const RectangleF& a, const RectangleF& b) {
  return a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;
}

/// Like one that has yet to slide into its place.
bool IsHiddenOnPurpose(const RectangleF& area, const RectangleF& clip) {
  // Two things must be true: the clip shuts the area out entirely, and the clip is smaller than
  // the view. Under a clip as large as the view, a text outside is a fault and not a plan. The one
  // unit allows for rounding.
  return !Overlap(area, clip) && !Holds(clip, Inset(WholeView(), 1, 1));
}

bool IsJapanese(char16_t letter) {
  // Starts just after the ideographic space, so that space alone doesn't count as Japanese.
  const bool kanaOrKanji = letter >= u'、' && letter <= u'\u9FFF';
  const bool fullOrHalfWidth = letter >= u'！' && letter <= u'ﾟ';
  return kanaOrKanji || fullOrHalfWidth;
}

bool HasGap(std::u16string_view text) {
  return text.find(u"<0>") != text.npos || text.find(u"<1>") != text.npos;
}

}  // namespace

bool Proofreader::FollowPainter() {
  // Stores the current form and compares the one before it, so the lists are cleared once, at the
  // first call after a change.
  if (std::exchange(painter_, CurrentForm()) != CurrentForm()) {
    boxes_.clear();
    texts_.clear();
  }
  // The keypad is a surface of its own, and an area's scene paints the map as it finds it.
  const SubForm* form = SubForm::From(CurrentForm());
  const GameView& view = GameView::GetInstance();
  // The form must be a sub-screen, painting on the view itself while touch areas are being
  // registered, and its row in the screen table must not be marked as a temporary map.
  return form && SurfaceManagerBase::CurrentSurface() == &view && view.registTouch() &&
         !(GetScreenRow(form->type_).traits & ScreenRow::kTemporaryMap);
}

void Proofreader::OnText(std::u16string_view letters, const RectangleF& area,
                         const RectangleF& clip) {
  const Text text{std::u16string(letters), InViewUnits(area)};
  // These two checks come before FollowPainter, so they cover texts from any painter, hidden ones
  // included.
  if (english_ && std::ranges::any_of(letters, IsJapanese)) Note(text, "is not translated");
  if (HasGap(letters)) Note(text, "has a gap that nothing fills");
  if (!FollowPainter() || IsHiddenOnPurpose(text.area, InViewUnits(clip))) return;
  // Also true for an empty text, which has nothing to place.
  if (letters.find_first_not_of(u" \b") == letters.npos) return;
  if (text.area.Height() < kSmallestLetters) Note(text, "is too small to read");
  CheckPlace(text, InViewUnits(clip));
  // The text joins the list only after this check, so it is compared with earlier ones alone.
  CheckNeighbours(text);
  texts_.push_back(text);
}

void Proofreader::OnOutline(const RectangleF& area) {
  if (FollowPainter()) boxes_.push_back(InViewUnits(area));
}

void Proofreader::OnFill(const RectangleF& area) {
  if (!FollowPainter()) return;
  // A fill hides what lies under it. Texts whose ink it covers entirely are forgotten, or a window
  // opened on top would seem to run into them; a text covered in part stays.
  std::erase_if(texts_, [&](const Text& text) { return Holds(InViewUnits(area), Ink(text.area)); });
}

void Proofreader::OnTouchArea(int id, const RectangleF& area) {
  // The slack round an arrow is part of its area.
  const bool arrow = id == GameView::ID_ARROW || id == GameView::ID_ARROW_PRESS;
  // An arrow needs only its centre inside the view. Other areas may stick out by one unit.
  const RectangleF control = arrow ? Middle(InViewUnits(area)) : Inset(InViewUnits(area), 1, 1);
  if (!FollowPainter() || Holds(WholeView(), control)) return;
  faults_.insert("a touch area of id " + std::to_string(id) + " leaves the view");
}

std::optional<RectangleF> Proofreader::FindBoxOf(const Text& text) const {
  // Searches from the newest outline back, so a button inside a window wins over the window. The
  // centre is used because a text that sticks out still has to find its box.
  const auto box = std::find_if(boxes_.rbegin(), boxes_.rend(), [&](const RectangleF& one) {
    return Holds(one, Middle(text.area));
  });
  return box == boxes_.rend() ? std::nullopt : std::optional(*box);
}

void Proofreader::CheckPlace(const Text& text, const RectangleF& clip) {
  // Stops at the first fault, so a text outside the view isn't reported as cut too. Without a box
  // the ink is compared with itself and passes.
  const RectangleF ink = Ink(text.area);
  if (!Holds(WholeView(), ink)) return Note(text, "leaves the view");
  if (!Holds(clip, ink)) return Note(text, "is cut");
  if (!Holds(FindBoxOf(text).value_or(ink), ink)) Note(text, "sticks out of its box");
}

/// The same letters once more are an outline or a shadow.
void Proofreader::CheckNeighbours(const Text& text) {
  for (const Text& other : texts_) {
    if (other.letters == text.letters || !Overlap(Ink(other.area), Ink(text.area))) continue;
    Note(text, "runs into '" + host::ToUtf8(other.letters) + "'");
  }
}

void Proofreader::Note(const Text& text, const std::string& fault) {
  // A set holds the faults, so one that returns in each frame is listed once.
  faults_.insert("'" + host::ToUtf8(text.letters) + "' " + fault);
}

}  // namespace game
