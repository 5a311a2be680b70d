#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "game/util/framework.h"

// This game doesn't use it.
namespace game {

/// The part of `Lib` that draws frames of animations in special ways. The forms without an archive
/// take the common one. A `layer` of -1 means all of them.
class LibSprites {
 public:
  // Placed by the size of the frame.
  static void DrawAnchorSeb(Graphics& g, ResourceManager& res, int x, int y, int seb, int anchor);
  static void DrawAnchorSeb(Graphics& g, ResourceManager& res, int x, int y, int seb, int frame,
                            int anchor);
  static void DrawAnchorSeb(Graphics& g, ResourceManager& res, int x, int y, int seb, int frame,
                            int layer, int anchor);
  static void DrawCenterSeb(Graphics& g, ResourceManager& res, int x, int y, int w, int h, int seb,
                            int frame);

  static void DrawScaleSeb(Graphics& g, ResourceManager& res, float x, float y, int seb, int frame,
                           float scale);
  static void DrawScaleSeb(Graphics& g, ResourceManager& res, float x, float y, int seb, int frame,
                           float scaleW, float scaleH);
  static void DrawScaleSeb(Graphics& g, ResourceManager& res, float x, float y, int seb, int frame,
                           int layer, float scaleW, float scaleH);

  // Layer 0 is the trough, layer 1 the bar, which is cut to `ratio` percent.
  static void DrawMater(Graphics& g, int seb, int x, int y, int ratio);
  static void DrawMater(Graphics& g, ResourceManager& res, int seb, int x, int y, int ratio);
  static void DrawMaterReverse(Graphics& g, int seb, int x, int y, int ratio);
  static void DrawMaterReverse(Graphics& g, ResourceManager& res, int seb, int x, int y, int ratio);
  static void DrawMaterV(Graphics& g, ResourceManager& res, int seb, int x, int y, int ratio);

  /// The digits of `value` without its sign, after frame `signFrame` unless that is -1. Glyph k is
  /// moved down by `table[frame - k * interval]`.
  static void DrawNumAnime(Graphics& g, int64_t value, int x, int y, int anchor, int seb,
                           int signFrame = -1, std::span<const int> table = {}, int frame = 0,
                           int interval = 0);
  static void DrawSignNum(Graphics& g, int64_t value, int x, int y, int anchor, int seb,
                          int signFrame);

  /// Frames 0 to 2 are a left cap, a middle that repeats and a right cap.
  static void DrawWide(Graphics& g, ResourceManager& res, int seb, int x, int y, int width,
                       int anchor = 0);
  static void DrawRepeat(Graphics& g, ResourceManager& res, int seb, int x, int y, int w);
  /// As `DrawWide` from frame 3 x `set`, all `height` high, with a middle `middleWidth` wide.
  static void DrawRepeat(Graphics& g, const std::vector<std::shared_ptr<Image>>& images, Seb& seb,
                         int x, int y, int set, int height, int middleWidth);
  /// Tiles the rectangle, scrolled by (sx, sy).
  static void DrawMoveBack(Graphics& g, int x, int y, int w, int h, ResourceManager& res, int seb,
                           int frame, int sx, int sy);

  /// With a band of light `shineW` wide, `moveX` to the right of x.
  static void DrawSlashShining(Graphics& g, ResourceManager& res, int x, int y, int seb, int frame,
                               int shineW, int moveX);
  /// Only what lies in the band that begins at column `bandX` of the screen.
  static void DrawSlashShiningImg(Graphics& g, const std::shared_ptr<Image>& image, int x, int y,
                                  int u, int v, int w, int h, int shineW, int bandX);
};

}  // namespace game
