/*
 * Builds bars and boxes of any size from a few sprites: the ends and corners keep their length
 * while the parts between them repeat. ThreeParts lays out one row or column, and the horizontal
 * and vertical calls only choose its axis, its parts and whether they are stretched across. The
 * nine-part calls tile the sides and the middle themselves, then draw the top and bottom rows as
 * horizontal bars. Parts are either consecutive frames or consecutive layers of one frame; a
 * negative start of the first part selects a layout whose ends hang over the given size.
 */
#include <algorithm>
#include <optional>

#include "framework/graphics/depth_info.h"
#include "framework/graphics/graphics.h"
#include "framework/resources/seb/seb.h"

namespace velmo::loom {
namespace {

/// A row or a column of three parts: two ends and what repeats between them. The parts are frames
/// in a row, or layers in a row of one frame; layers stand at their places in a picture of all
/// three.
class ThreeParts {
 public:
  enum class Axis { kHorizontal, kVertical };

  ThreeParts(Seb& seb, Axis axis, int frame, std::optional<int> layer)
      : seb_(seb), vertical_(axis == Axis::kVertical), frame_(frame), layer_(layer) {}

  /// Over `length` along the axis. `breadth` stretches the parts across it.
  void Draw(Graphics& g, float x, float y, int length, std::optional<int> breadth) const {
    const Part first = PartAt(0), middle = PartAt(1), last = PartAt(2);
    // No breadth at all leaves the parts as they are across the axis, while -1 stretches all three
    // to the middle's breadth.
    if (breadth == -1) breadth = middle.breadth;
    // For frames, a first part from -10 to 10, a last part starting at -10 and a length of 100
    // leave 80 for the middle, from 10 to 90.
    if (first.at < 0) {
      // The ends hang over, and `length` counts from the one's origin to the other's.
      const int rest = layer_ ? length : last.at + length - first.End();
      if (rest > 0) DrawMiddle(g, x, y, first.End(), rest, breadth);
      DrawEnd(g, x, y, 0, 0, breadth);
      // For layers, taking away last.at puts the last part's edge at length itself: with last.at
      // 30 and length 100 it moves by 70, and its own 30 brings it to 100.
      DrawEnd(g, x, y, 2, layer_ ? length - last.at : length, breadth);
      return;
    }
    // The ends are not shortened: two ends of 10 turn a length of 15 into 20, and with no rest the
    // middle is left out.
    length = std::max(length, first.length + last.length);
    const int rest = length - first.length - last.length;
    // A layer is drawn with its own place added, so that place is taken off beforehand. For layers
    // at 0, 10 and 30 with ends of 10 and a length of 100, the last moves by 100 - 10 - 30 = 60
    // and lands at 90.
    const auto own = [this](const Part& part) { return layer_ ? part.at : 0; };
    if (rest > 0) DrawMiddle(g, x, y, first.length - own(middle), rest, breadth);
    DrawEnd(g, x, y, 0, -own(first), breadth);
    DrawEnd(g, x, y, 2, length - last.length - own(last), breadth);
  }

 private:
  /// A part's rectangle along the axis and across it.
  struct Part {
    int at, length, across, breadth;
    int End() const { return at + length; }
  };

  Part PartAt(int i) const {
    const Rect r = layer_ ? seb_.GetBRect(frame_, *layer_ + i) : seb_.GetBRect(frame_ + i);
    // Swapping the axes here lets the layout above work in one direction only; Place and Fill swap
    // them back.
    return vertical_ ? Part{r.Y, r.Height, r.X, r.Width} : Part{r.X, r.Width, r.Y, r.Height};
  }
  int FrameOf(int i) const { return layer_ ? frame_ : frame_ + i; }
  int LayerOf(int i) const { return layer_ ? *layer_ + i : 0; }

  /// Moves the point to where part `i` starts.
  void Place(float& x, float& y, int i, int along) const {
    // Takes off a layer's own place across the axis too, so all three parts line up on the given
    // point.
    const int across = layer_ ? -PartAt(i).across : 0;
    x += static_cast<float>(vertical_ ? across : along);
    y += static_cast<float>(vertical_ ? along : across);
  }

  void Fill(Graphics& g, float x, float y, int i, int length, int breadth,
            Seb::WrapModes mode) const {
    const auto along = static_cast<float>(length), across = static_cast<float>(breadth);
    // Across the axis a part is stretched to the breadth in either case; only the way it fills its
    // length varies.
    constexpr auto kScale = Seb::WrapModes::Scale;
    if (vertical_) {
      seb_.DrawRectLayer(g, x, y, across, along, FrameOf(i), LayerOf(i), kScale, mode);
    } else {
      seb_.DrawRectLayer(g, x, y, along, across, FrameOf(i), LayerOf(i), mode, kScale);
    }
  }

  void DrawMiddle(Graphics& g, float x, float y, int along, int length,
                  std::optional<int> breadth) const {
    Place(x, y, 1, along);
    if (breadth) return Fill(g, x, y, 1, length, *breadth, Seb::WrapModes::Repeat);
    // Here -1 keeps the sprite's own size across the axis.
    seb_.DrawRepeatLayer(g, x, y, vertical_ ? -1 : length, vertical_ ? length : -1, FrameOf(1),
                         LayerOf(1));
  }

  void DrawEnd(Graphics& g, float x, float y, int i, int along, std::optional<int> breadth) const {
    Place(x, y, i, along);
    // The length is the end's own, so Scale changes it across the axis only.
    if (breadth) return Fill(g, x, y, i, PartAt(i).length, *breadth, Seb::WrapModes::Scale);
    // For frames, -1 shows all layers of the end, while the middle and the stretched parts come
    // from layer 0, as LayerOf says.
    seb_.Draw(g, x, y, FrameOf(i), layer_ ? LayerOf(i) : -1);
  }

  Seb& seb_;
  bool vertical_;
  int frame_;
  std::optional<int> layer_;
};

constexpr auto kHorizontal = ThreeParts::Axis::kHorizontal;
constexpr auto kVertical = ThreeParts::Axis::kVertical;

}  // namespace

void Seb::DrawHorizontal(Graphics& g, float x, float y, int width, int head) {
  ThreeParts(*this, kHorizontal, head, {}).Draw(g, x, y, width, {});
}
void Seb::DrawHorizontalRect(Graphics& g, float x, float y, int width, int height, int head) {
  ThreeParts(*this, kHorizontal, head, {}).Draw(g, x, y, width, height);
}
void Seb::DrawHorizontalLayer(Graphics& g, float x, float y, int width, int frame, int headLayer) {
  // All three layers must exist: with three in the frame only a headLayer of 0 passes, since 1 + 2
  // is already 3.
  if (headLayer + 2 >= GetLayersNum()) return;
  ThreeParts(*this, kHorizontal, frame, headLayer).Draw(g, x, y, width, {});
}
void Seb::DrawHorizontalRectLayer(Graphics& g, float x, float y, int width, int height, int frame,
                                  int headLayer) {
  if (headLayer + 2 >= GetLayersNum()) return;
  ThreeParts(*this, kHorizontal, frame, headLayer).Draw(g, x, y, width, height);
}
void Seb::DrawVertical(Graphics& g, float x, float y, int height, int head) {
  ThreeParts(*this, kVertical, head, {}).Draw(g, x, y, height, {});
}
void Seb::DrawVerticalRect(Graphics& g, float x, float y, int width, int height, int head) {
  // A column runs along its height, so the height is the length and the width the breadth, the
  // reverse of the horizontal calls.
  ThreeParts(*this, kVertical, head, {}).Draw(g, x, y, height, width);
}
void Seb::DrawVerticalLayer(Graphics& g, float x, float y, int height, int frame, int headLayer) {
  if (headLayer + 2 >= GetLayersNum()) return;
  ThreeParts(*this, kVertical, frame, headLayer).Draw(g, x, y, height, {});
}
void Seb::DrawVerticalRectLayer(Graphics& g, float x, float y, int width, int height, int frame,
                                int headLayer) {
  if (headLayer + 2 >= GetLayersNum()) return;
  ThreeParts(*this, kVertical, frame, headLayer).Draw(g, x, y, height, width);
}

// The nine frames from head on are read as three rows of three: 0 to 2 on top, 3 to 5 for the left
// side, middle and right side, 6 to 8 at the bottom.
void Seb::DrawRect(Graphics& g, float x, float y, int width, int height, int head) {
  const Rect leftTop = GetBRect(head), rightTop = GetBRect(head + 2),
             leftBottom = GetBRect(head + 6);
  const auto at = [](float position, int distance) {
    return position + static_cast<float>(distance);
  };
  if (leftTop.X < 0) {
    // Width and height count from origin to origin here. A top corner ending at 10, a bottom
    // corner starting at -10 and a height of 100 leave sides of 80.
    const int sides = leftBottom.Y + height - leftTop.Bottom();
    if (sides > 0) {
      DrawRepeat(g, x, at(y, leftTop.Bottom()), -1, sides, head + 3);
      DrawRepeat(g, x, y, width, height, head + 4);
      DrawRepeat(g, at(x, width), at(y, rightTop.Bottom()), -1, sides, head + 5);
    }
    // The rows come after the middle, which fills the whole width and height, so that they cover
    // its edges.
    DrawHorizontal(g, x, y, width, head);
    DrawHorizontal(g, x, at(y, height), width, head + 6);
    return;
  }
  width = std::max(width, leftTop.Width + rightTop.Width);
  height = std::max(height, leftTop.Height + leftBottom.Height);
  // Corners of 10 by 10 in a box of 100 by 60 leave 80 by 40 inside: the middle starts at 10, 10,
  // the right side at 90 and the bottom row at 50.
  const int innerWidth = width - leftTop.Width - rightTop.Width;
  const int innerHeight = height - leftTop.Height - leftBottom.Height;
  if (innerWidth > 0 && innerHeight > 0) {
    DrawRepeat(g, x, at(y, leftTop.Height), -1, innerHeight, head + 3);
    DrawRepeat(g, at(x, leftTop.Width), at(y, leftTop.Height), innerWidth, innerHeight, head + 4);
    DrawRepeat(g, at(x, width - rightTop.Width), at(y, rightTop.Height), -1, innerHeight, head + 5);
  }
  DrawHorizontal(g, x, y, width, head);
  DrawHorizontal(g, x, at(y, height - leftBottom.Height), width, head + 6);
}

void Seb::DrawRectLayer(Graphics& g, float x, float y, int width, int height, int frame,
                        int headLayer) {
  // Nine layers are needed, in the same order as the frames of DrawRect.
  if (headLayer + 8 >= GetLayersNum()) return;
  const auto part = [&](int i) { return GetBRect(frame, headLayer + i); };
  const Rect leftTop = part(0), rightTop = part(2), leftBottom = part(6);
  const auto at = [](float position, int distance) {
    return position + static_cast<float>(distance);
  };
  const auto tile = [&](float tileX, float tileY, int tileWidth, int tileHeight, int i) {
    DrawRepeatLayer(g, tileX, tileY, tileWidth, tileHeight, frame, headLayer + i);
  };
  if (leftTop.X < 0) {
    if (height > 0) {
      tile(x, at(y, leftTop.Bottom()), -1, height, 3);
      tile(x, y, width, height, 4);
      // The tile adds the layer's own X again, so a right side with the same X as the corner above
      // it starts at width, just where DrawHorizontalLayer puts that corner.
      tile(at(x, width - rightTop.X), at(y, rightTop.Bottom()), -1, height, 5);
    }
    // DrawHorizontalLayer takes off each layer's own Y, so the overhang of the top row has to be
    // added back.
    DrawHorizontalLayer(g, x, at(y, leftTop.Y), width, frame, headLayer);
    DrawHorizontalLayer(g, x, at(y, height), width, frame, headLayer + 6);
    return;
  }
  width = std::max(width, leftTop.Width + rightTop.Width);
  height = std::max(height, leftTop.Height + leftBottom.Height);
  const int innerWidth = width - leftTop.Width - rightTop.Width;
  const int innerHeight = height - leftTop.Height - leftBottom.Height;
  if (innerWidth > 0 && innerHeight > 0) {
    // The sides and the middle stand at their own places in the picture of all nine.
    tile(x, y, -1, innerHeight, 3);
    tile(x, y, innerWidth, innerHeight, 4);
    // With the side at X 30, a corner 10 wide and a width of 100, the shift is 60, and the layer's
    // own 30 brings it to 90.
    tile(at(x, width - part(5).X - rightTop.Width), y, -1, innerHeight, 5);
  }
  DrawHorizontalLayer(g, x, y, width, frame, headLayer);
  DrawHorizontalLayer(g, x, at(y, height - leftBottom.Height), width, frame, headLayer + 6);
}

}  // namespace velmo::loom
