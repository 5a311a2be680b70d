/*
 * Paints a vertical scroll bar and reads a list's extent from the arguments of its touch option.
 * The track is filled first and the thumb over it; the caller gets the thumb's place back, or
 * nothing if it would be less than one unit high.
 */
#include "game/ui/surface/scroll_bar.h"

#include <algorithm>

#include "framework/graphics/graphics.h"
#include "framework/input/surface/touch_option.h"

namespace game {
namespace {

void DrawTrack(Graphics& g, const Rect& track, ScrollStyle style) {
  const int x = track.X, y = track.Y, w = track.Width, h = track.Height;
  if (style == ScrollStyle::Dark) {
    g.SetColor(72, 33, 35);
    g.FillRect(x - 1, y - 1, w + 2, h + 2);
    return;
  }
  // The second fill lies one unit further left and ends one higher, so this colour remains as a
  // line along the right and bottom edges.
  g.SetColor(168, 95, 80);
  g.FillRect(x, y - 1, w + 2, h + 2);
  g.SetColor(202, 150, 66);
  g.FillRect(x - 1, y - 1, w + 2, h + 1);
}

void DrawThumb(Graphics& g, const Rect& thumb, bool touched, ScrollStyle style) {
  const int restingColor = style == ScrollStyle::Dark ? Graphics::GetColorOfRGB(202, 204, 2)
                                                      : Graphics::GetColorOfRGB(243, 210, 114);
  g.SetColor(touched ? Graphics::GetColorOfRGB(240, 130, 0) : restingColor);
  g.FillRect(thumb.X, thumb.Y, thumb.Width, thumb.Height);
  if (touched || style == ScrollStyle::Dark) return;
  // The corners take the track's colour again, so the resting wooden thumb looks rounded.
  g.SetColor(202, 150, 66);
  for (const int x : {thumb.X, thumb.Right() - 1}) {
    for (const int y : {thumb.Y, thumb.Bottom() - 1}) g.FillRect(x, y, 1, 1);
  }
}

}  // namespace

ScrollRange ScrollRange::Of(const TouchOption* option) {
  if (!option || option->args.size() < 2) return {};
  const std::vector<int>& args = option->args;
  // A third argument of -1 means the same as none: no cursor moves along.
  return {args[0], args[1],
          args.size() > 2 && args[2] != -1 ? std::optional(args[2]) : std::nullopt};
}

std::optional<ScrollThumb> DrawScrollBar(Graphics& g, Rect track, int value, int maximum,
                                         int largeChange, bool touched, ScrollStyle style) {
  if (style == ScrollStyle::Dark) track = {track.X, track.Y + 2, track.Width + 1, track.Height - 2};
  DrawTrack(g, track, style);

  // At least 1, as it divides. With maximum 19, largeChange 5 and a wooden track of height 100 at
  // 0, value 15 gives top 75 and height 25; value 18 gives top 90, and the height is cut to 10.
  const int rows = std::max({maximum + 1, largeChange, 1});
  const int top = track.Y + std::max(value, 0) * track.Height / rows;
  const int height = std::min(largeChange * track.Height / rows, track.Bottom() - top);
  if (height < 1) return std::nullopt;
  DrawThumb(g, {track.X, top, track.Width, height}, touched, style);
  return ScrollThumb{top, height};
}

}  // namespace game
