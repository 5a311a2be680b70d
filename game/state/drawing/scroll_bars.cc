/*
 * Draws scroll bars from a first row, a last row and a number of visible rows. Both kinds turn
 * these into a row count with `RowCount`, which is at least 1 and so can be divided by. The
 * vertical bar is put together from picture frames by `DrawBar`, once for the track and once for
 * the thumb; the horizontal one is made of filled rectangles.
 */
#include <algorithm>

#include "framework/graphics/graphics.h"
#include "framework/resources/resource_manager.h"
#include "game/numbers/interface_animations.h"
#include "game/state/archives.h"
#include "game/state/drawing/windows.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

/// The frames of a bar with two ends.
struct BarFrames {
  int top, bottom, body;
};
constexpr BarFrames kTrack{0, 1, 2}, kThumb{3, 4, 5}, kTouchedThumb{6, 7, 8};
// Must match the height of the end pictures, as `DrawVerticalScroll` takes it off both ends of the
// track.
constexpr int kEndHeight = 2;

/// The ends stand outside `y` and `length`.
void DrawBar(Graphics& g, const BarFrames& frames, int x, int y, int length) {
  ResourceManager& common = Archives::CommonArchive();
  common.DrawSeb(g, x, y - kEndHeight, anim::com::SCROLL_BAR, frames.top);
  common.DrawSeb(g, x, y + length, anim::com::SCROLL_BAR, frames.bottom);
  SpritePiece(common, anim::com::SCROLL_BAR, frames.body).RepeatDown(g, x, y, length);
}

/// At least as many as are shown, and at least one.
int RowCount(int maximum, int largeChange) {
  // `maximum` is an index, hence + 1; an empty list with -1 still gives 1.
  return std::max({maximum + 1, largeChange, 1});
}

}  // namespace

void WindowDrawing::DrawVerticalScroll(Graphics& g, int x, int y, int /*w*/, int h, int value,
                                       int maximum, int largeChange, bool touch) {
  const int top = y + kEndHeight, track = h - 2 * kEndHeight;
  const int rows = RowCount(maximum, largeChange), hidden = rows - largeChange;
  const int thumb = std::max(largeChange * track / rows, 0);
  // With h = 104, 20 rows and 5 shown, the track is 100, the thumb 25 and 15 rows are hidden. Row
  // 3 moves the thumb by 75 * 3 / 15 = 15, and row 15 by 75, flush with the end. With nothing
  // hidden it stays at the top and the division is skipped.
  const int scrolled =
      hidden > 0 && rows > 1 ? (track - thumb) * std::clamp(value, 0, hidden) / hidden : 0;
  DrawBar(g, kTrack, x, top, track);
  DrawBar(g, touch ? kTouchedThumb : kThumb, x - 1, top + scrolled, thumb);
}

void WindowDrawing::DrawHorizontallScroll(Graphics& g, int x, int y, int w, int h, int value,
                                          int maximum, int largeChange) {
  constexpr int kTrackColor = Opaque(59, 194, 228), kThumbColor = Opaque(13, 161, 225);
  g.SetColor(kTrackColor);
  g.FillRect(x, y + 1, w - 2, 1);
  g.FillRect(x, y, 1, h);
  g.FillRect(x + w - 3, y, 1, h);

  const int rows = RowCount(maximum, largeChange);
  const int left = x + w * std::max(value, 0) / rows;
  // The thumb is cut at the right edge: with w = 100, 10 rows and 4 shown it is 40 long, but from
  // row 8 only 20. A value past the end leaves no length, and just the track is drawn.
  const int length = std::min(w * largeChange / rows, x + w - left);
  if (length < 1) return;
  g.SetColor(kThumbColor);
  g.FillRect(left, y, length, h);
  g.SetColor(kTrackColor);
  // Putting the track's colour back on the four corner pixels makes the thumb look rounded.
  for (const int cornerX : {left, left + length - 1}) {
    for (const int cornerY : {y, y + h - 1}) g.FillRect(cornerX, cornerY, 1, 1);
  }
}

}  // namespace game
