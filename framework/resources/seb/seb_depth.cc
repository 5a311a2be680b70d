/*
 * Splits a frame's layers into runs of their own depth and draws them, so that parts of one
 * picture can stand before or behind other things in a scene. Sprites with a hide-line or
 * hide-rect id are left out of the runs; they divide them and say where the run after them lies.
 * MakeDepthInfo builds the runs, GetDepthInfo keeps them per frame, and RenderLayer and
 * RenderAnchor, given layer -1, set a depth for each run before drawing its layers. The short
 * overloads fill in a point, a frame or NO_DEPTH and pass on to those.
 */
#include <algorithm>
#include <cmath>

#include "framework/graphics/depth_info.h"
#include "framework/graphics/graphics.h"
#include "framework/resources/seb/seb.h"

namespace velmo::loom {
namespace {

bool IsDepthMark(const Sprite& sp) {
  return sp && (sp.TexId() == Sprite::TEXID_HIDELINE || sp.TexId() == Sprite::TEXID_HIDERECT);
}

// Images have ids from 0 up, and shapes the negative ids from TEXID_LINE to TEXID_FRECT, the same
// range that Draw tests for. Other negative ids count as nothing to see.
bool IsVisible(const Sprite& sp) {
  return sp && (sp.TexId() >= 0 ||
                (sp.TexId() <= Sprite::TEXID_FRECT && sp.TexId() >= Sprite::TEXID_LINE));
}

/// Tells a run what its layers from `start` up to `end` enclose.
void Close(DepthInfo& run, std::span<const Sprite> sprites, int start, int end) {
  run.start = start;
  run.length = end - start;
  // UNSET marks a side that no sprite has touched yet. The std::min calls below rely on its being
  // larger than real coordinates.
  int left = Seb::UNSET, top = Seb::UNSET, right = 0, bottom = 0;
  for (const Sprite& sp :
       sprites.subspan(static_cast<size_t>(start), static_cast<size_t>(end - start))) {
    if (!IsVisible(sp)) continue;
    right = left == Seb::UNSET ? sp.X() + sp.W() : std::max(right, sp.X() + sp.W());
    bottom = top == Seb::UNSET ? sp.Y() + sp.H() : std::max(bottom, sp.Y() + sp.H());
    left = std::min(left, sp.X());
    top = std::min(top, sp.Y());
  }
  if (left != Seb::UNSET) run.SetBoundingRect(left, top, right - left + 1, bottom - top + 1);
}

/// Where the mark in front of a run says that it lies.
void Place(DepthInfo& run, const Sprite& mark, int ignoreDepth) {
  if (mark.TexId() == Sprite::TEXID_HIDELINE) {
    // CreateDepthLines takes the scale, so newRun must have set it before. Every second entry,
    // from the first on, is compared and the smallest becomes the depth: 30, 5, 20, 8 give 20.
    // Without entries the default depth stays.
    run.CreateDepthLines(mark, run.scale);
    for (size_t end = 0; end < run.depthLines.size(); end += 2) {
      run.depth = end == 0 ? run.depthLines[end] : std::min(run.depth, run.depthLines[end]);
    }
    return;
  }
  // A rectangle one high gives its Y as the depth, any other its height: Y 40 with H 1 means 40, Y
  // 40 with H 12 means 12. A depth equal to ignoreDepth leaves the run at the default from newRun.
  const int depth = mark.H() == 1 ? mark.Y() : mark.H();
  run.isDefaultDepth = depth == ignoreDepth;
  if (!run.isDefaultDepth) run.depth = run.scale * depth;
  // This is the point DepthMethod is asked about: the middle of the mark across, and its bottom
  // row. X 10 and W 8 give 14; Y 40 and H 12 give 51.
  run.x = mark.X() + mark.W() / 2;
  run.y = mark.Y() + mark.H() - 1;
}

}  // namespace

std::vector<DepthInfo> Seb::MakeDepthInfo(int frame, int scale, int defaultDepth, int ignoreDepth) {
  const std::span<const Sprite> sprites = GetSprites(frame);
  const auto newRun = [&] {
    DepthInfo run(*this);
    run.scale = scale;
    run.depth = defaultDepth * scale;
    run.isDefaultDepth = true;
    return run;
  };
  std::vector<DepthInfo> runs;
  DepthInfo run = newRun();
  const int layers = static_cast<int>(sprites.size());
  int start = 0;
  // One pass beyond the last layer, with no layer, closes the run still open. For the layers
  // empty, image, mark, empty, image the runs start at 1 and 4, each one long, and the mark at 2
  // places the second. A mark with nothing visible before the next mark or the end makes no run.
  for (int i = 0; i <= layers; ++i) {
    const Sprite* layer = i < layers ? &sprites[static_cast<size_t>(i)] : nullptr;
    if (layer && !IsDepthMark(*layer)) {
      // A run begins with something to see.
      if (i == start && !IsVisible(*layer)) ++start;
      continue;
    }
    if (start < i) {
      Close(run, sprites, start, i);
      runs.push_back(run);
    }
    if (!layer) break;
    run = newRun();
    Place(run, *layer, ignoreDepth);
    start = i + 1;
  }
  return runs;
}

std::span<const DepthInfo> Seb::GetDepthInfo(int frame, int scale, int defaultDepth,
                                             int ignoreDepth) {
  const int f = GetRemoveFlipFrame(frame);
  if (f < 0 || f >= GetMaxFrame()) return {};
  depthInfoList_.resize(static_cast<size_t>(GetMaxFrame()));
  std::vector<DepthInfo>& runs = depthInfoList_[static_cast<size_t>(f)];
  // An empty entry means not built yet, so a frame without runs is gone through again at each
  // call.
  if (runs.empty()) {
    runs =
        MakeDepthInfo(f, scale, defaultDepth == UNSET ? defaultDepth_ : defaultDepth, ignoreDepth);
  } else if (runs.front().scale != scale) {
    for (DepthInfo& run : runs) {
      // Dividing by the old scale first brings back the unscaled depth: 30 at scale 2 is 15, and
      // so 45 at scale 3. The change is made in the cache, so a span returned earlier shows it
      // too.
      run.depth = run.scale != 0 ? scale * (run.depth / run.scale) : 0;
      run.scale = scale;
    }
  }
  return runs;
}

// Wants a frame that is already wrapped. pos.H moves the picture only; the depths are worked out
// from X and Y.
void Seb::RenderRun(Graphics& g, const PointF& pos, float depth, int frame, const DepthInfo& di) {
  g.SetDepth(depth);
  for (int layer = di.start; layer <= di.GetLast(); ++layer) {
    DrawOwn(g, pos.X, pos.Y - pos.H, frame, layer);
  }
}

void Seb::Render(Graphics& g, const PointF& pos, float depth, int frame, const DepthInfo& di) {
  // With a DepthMethod the depth argument has no effect here; the run's own point decides.
  const float own =
      DepthMethod ? DepthMethod(pos.X + static_cast<float>(di.x), pos.Y + static_cast<float>(di.y))
                  : depth + static_cast<float>(di.depth);
  RenderRun(g, pos, own, WrapFrame(frame), di);
}

void Seb::RenderLayer(Graphics& g, const PointF& pos, float depth, int frame, int layer) {
  const int wrapped = WrapFrame(frame);
  if (layer != -1) {
    g.SetDepth(depth);
    return DrawOwn(g, pos.X, pos.Y - pos.H, wrapped, layer);
  }
  // Without a depth the place decides; with one, everything moves by what it differs from that.
  float shift = 0;
  if (std::isnan(depth)) {
    depth = pos.Y;
  } else if (DepthMethod) {
    // If DepthMethod gives 100 at pos and the caller asks for 130, the shift is 30, and a run
    // whose point gives 112 is drawn at 142. The runs so keep their distances from each other.
    shift = depth - DepthMethod(pos.X, pos.Y);
  }
  for (const DepthInfo& run : GetDepthInfo(wrapped, 1)) {
    const float own = DepthMethod ? shift + DepthMethod(pos.X + static_cast<float>(run.x),
                                                        pos.Y + static_cast<float>(run.y))
                                  : depth + static_cast<float>(run.depth);
    RenderRun(g, pos, own, wrapped, run);
  }
}

void Seb::RenderAnchor(Graphics& g, const PointF& pos, float depth, int frame, int layer,
                       int anchor) {
  if (layer != -1) {
    g.SetDepth(depth);
    return DrawAnchor(g, pos.X, pos.Y - pos.H, frame, layer, anchor);
  }
  // The depth has to be a number here: NaN is not replaced by pos.Y as in RenderLayer and would
  // carry into each run's depth.
  const float shift = DepthMethod ? depth - DepthMethod(pos.X, pos.Y) : 0;
  for (const DepthInfo& run : GetDepthInfo(WrapFrame(frame), 1)) {
    g.SetDepth(DepthMethod ? shift + DepthMethod(pos.X + static_cast<float>(run.x),
                                                 pos.Y + static_cast<float>(run.y))
                           : depth + static_cast<float>(run.depth));
    // DrawAnchor wraps the frame itself and anchors by the whole frame's rectangle, so layers of
    // different runs stay in line.
    for (int i = run.start; i <= run.GetLast(); ++i) {
      DrawAnchor(g, pos.X, pos.Y - pos.H, frame, i, anchor);
    }
  }
}

void Seb::Render(Graphics& g, float x, float y, int frame) {
  RenderLayer(g, PointF(x, y, 0), NO_DEPTH, frame, -1);
}
void Seb::Render(Graphics& g, float x, float y, float depth, int frame) {
  RenderLayer(g, PointF(x, y, 0), depth, frame, -1);
}
void Seb::Render(Graphics& g, const PointF& pos, int frame) {
  RenderLayer(g, pos, NO_DEPTH, frame, -1);
}
void Seb::Render(Graphics& g, const PointF& pos, float depth, int frame) {
  RenderLayer(g, pos, depth, frame, -1);
}
void Seb::RenderLayer(Graphics& g, float x, float y, int frame, int layer) {
  RenderLayer(g, PointF(x, y, 0), NO_DEPTH, frame, layer);
}
void Seb::RenderLayer(Graphics& g, float x, float y, float depth, int frame, int layer) {
  RenderLayer(g, PointF(x, y, 0), depth, frame, layer);
}
void Seb::RenderLayer(Graphics& g, const PointF& pos, int frame, int layer) {
  RenderLayer(g, pos, NO_DEPTH, frame, layer);
}
void Seb::RenderAnchor(Graphics& g, float x, float y, float depth, int anchor) {
  RenderAnchor(g, PointF(x, y, 0), depth, anchor);
}
void Seb::RenderAnchor(Graphics& g, float x, float y, float depth, int frame, int anchor) {
  RenderAnchor(g, PointF(x, y, 0), depth, frame, -1, anchor);
}
void Seb::RenderAnchor(Graphics& g, float x, float y, float depth, int frame, int layer,
                       int anchor) {
  RenderAnchor(g, PointF(x, y, 0), depth, frame, layer, anchor);
}
void Seb::RenderAnchor(Graphics& g, const PointF& pos, float depth, int anchor) {
  MarkDrawn();
  RenderAnchor(g, pos, depth, currentFrame_, -1, anchor);
}
void Seb::RenderAnchor(Graphics& g, const PointF& pos, float depth, int frame, int anchor) {
  RenderAnchor(g, pos, depth, frame, -1, anchor);
}

}  // namespace velmo::loom
