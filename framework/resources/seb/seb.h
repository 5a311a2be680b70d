#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <limits>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "framework/resources/image/image.h"
#include "framework/resources/seb/sprite.h"
#include "framework/util/geometry/point.h"
#include "framework/util/geometry/rect.h"

namespace velmo::loom {

class DepthInfo;
class Graphics;
class InputStream;
class ResourceManager;
class SebData;

/// A sprite animation: a number of frames and layers, each layer a time line of sprites. Nearly all
/// that the game shows is one. A frame number with 10000 added asks for the same frame mirrored.
///
/// What was read never changes, so copies share it. Drawing and the current frame belong to the UI
/// thread.
class Seb {
 public:
  using CustomImageMap = std::map<int, std::shared_ptr<Image>>;

  /// Sizes of stretched drawing: how a sprite covers an extent that is not its own.
  enum class WrapModes { Repeat, Magnify, Scale, Ratio, Clamp };

  static constexpr int FLIP_FRAME = 10000;
  static constexpr float NO_DEPTH = std::numeric_limits<float>::quiet_NaN();

  /// An animation without frames, which draws nothing.
  Seb();
  /// Raises when the file is damaged.
  explicit Seb(std::span<const uint8_t> data);
  explicit Seb(InputStream& stream);
  /// Shares what was read, with flips and a current frame of its own.
  Seb(const Seb& other);
  Seb& operator=(const Seb&) = delete;
  ~Seb();

  /// Mirrors the whole animation.
  void Reverse(bool u, bool v);
  bool IsFlipHorizontal() const { return flipHorizontal_; }
  bool IsFlipVertical() const { return flipVertical_; }
  /// Leaves an animation without frames.
  void Dispose();

  const std::u16string& GetName() const { return name_; }
  void SetName(std::u16string name) { name_ = std::move(name); }
  std::u16string ToString() const;
  /// The archive that supplies its pictures.
  ResourceManager* GetManager() const { return resource_; }
  void SetResource(ResourceManager* resource) { resource_ = resource; }
  /// A picture of the archive by texture number; none without an archive.
  std::shared_ptr<Image> GetImage(int texId) const;

  int GetCurFrame() const { return currentFrame_; }
  void SetCurFrame(int frame) { currentFrame_ = frame; }
  int GetMaxFrame() const;
  int GetLayersNum() const;

  // Decoding (seb.cc).

  /// The sprite of a layer at a frame; an empty one where the layer shows nothing.
  Sprite GetSprite(int frameNo, int lineNo) const;
  /// Those of all layers, valid until the next call.
  std::span<const Sprite> GetSprites(int frameNo);
  /// Whether a frame shows nothing.
  bool CheckEmpty(int frame) const;
  /// The colour of a pixel of the layer's sprite, and of its first one; black for shapes.
  int GetPixel(int frame, int layer, int x, int y) const;
  int GetTextureColor(int frame, int layer) const;

  static bool IsFlipFrame(int frame) { return frame >= FLIP_FRAME; }
  static int GetRemoveFlipFrame(int frame) { return frame % FLIP_FRAME; }
  static int GetFlipFrame(int frame, bool flip);

  // Drawing (seb_draw.cc). Layer -1 means all of them. The forms without a frame draw the current
  // one and take part in automatic animation.

  void Draw(Graphics& g, float x, float y);
  void Draw(Graphics& g, float x, float y, int frame, int layer);
  void Draw(Graphics& g, float x, float y, const ImageList& img, int lineNo);
  void Draw(Graphics& g, float x, float y, const ImageList& img, const CustomImageMap& customImages,
            int lineNo);
  void Draw(Graphics& g, float x, float y, const ImageList& img, const Sprite& sp);
  void Draw(Graphics& g, float x, float y, const ImageList& img, const CustomImageMap& customImages,
            const Sprite& sp);
  void DrawFrame(Graphics& g, float x, float y, const ImageList& img, int frame, int lineNo);
  void DrawFrame(Graphics& g, float x, float y, const ImageList& img,
                 const CustomImageMap& customImages, int frame, int lineNo);

  /// The point of the frame's bounding rectangle that `anchor` names lands on (x, y).
  void DrawAnchor(Graphics& g, float x, float y, int anchor);
  void DrawAnchor(Graphics& g, float x, float y, int frame, int anchor);
  void DrawAnchor(Graphics& g, float x, float y, int frame, int layer, int anchor);
  std::array<float, 2> GetAnchorPosition(float x, float y, int frame, int anchor) const;
  /// Added to the place of every sprite.
  void SetOffset(float x, float y) { offset_ = {x, y}; }
  void ClearOffset() { SetOffset(0, 0); }

  // Drawing sorted by depth (seb_depth.cc), as the depth marks among the layers say.

  void Render(Graphics& g, float x, float y, int frame);
  void Render(Graphics& g, float x, float y, float depth, int frame);
  void Render(Graphics& g, const PointF& pos, int frame);
  void Render(Graphics& g, const PointF& pos, float depth, int frame);
  void Render(Graphics& g, const PointF& pos, float depth, int frame, const DepthInfo& di);
  void RenderLayer(Graphics& g, float x, float y, int frame, int layer);
  void RenderLayer(Graphics& g, float x, float y, float depth, int frame, int layer);
  void RenderLayer(Graphics& g, const PointF& pos, int frame, int layer);
  void RenderLayer(Graphics& g, const PointF& pos, float depth, int frame, int layer);
  void RenderAnchor(Graphics& g, float x, float y, float depth, int anchor);
  void RenderAnchor(Graphics& g, float x, float y, float depth, int frame, int anchor);
  void RenderAnchor(Graphics& g, float x, float y, float depth, int frame, int layer, int anchor);
  void RenderAnchor(Graphics& g, const PointF& pos, float depth, int anchor);
  void RenderAnchor(Graphics& g, const PointF& pos, float depth, int frame, int anchor);
  void RenderAnchor(Graphics& g, const PointF& pos, float depth, int frame, int layer, int anchor);

  /// Runs of layers that share a depth; none for a frame that the animation does not have.
  static constexpr int UNSET = std::numeric_limits<int>::max();
  std::span<const DepthInfo> GetDepthInfo(int frame, int scale, int defaultDepth = UNSET,
                                          int ignoreDepth = UNSET);
  static void SetDefaultDepth(int depth) { defaultDepth_ = depth; }
  /// Gives the depth of a point of the screen, when set.
  using DepthDelegate = std::function<float(float x, float y)>;
  static inline DepthDelegate DepthMethod;

  // Bounding rectangles (seb.cc), mirrored as the animation and the frame are.

  Rect GetBRect() const;
  Rect GetBRect(int frame) const;
  Rect GetBRect(int frame, int layer) const;
  /// Tighter ones, where the file brings them.
  Rect GetPixelRect() const;
  Rect GetPixelRect(int frame) const;

  // Animation (seb_animation.cc): while it is automatic, every animation drawn by its current frame
  // goes on by one in the next frame, and starts anew after it was not drawn.

  static inline bool AutoAnimation = false;
  /// The next frame by hand.
  void Frame();
  // For the application, before the screens draw.
  static void ThisFrameRenderAnimation();
  static void ResetThisFrameRender();

  // Stretched drawing (seb_stretch.cc, seb_parts.cc). A size of -1 is the sprite's own. Three parts
  // are a left, a repeated middle and a right one, or top, middle and bottom; nine parts a frame,
  // row by row. The forms without `Layer` take the parts from frames in a row, the others from
  // layers in a row of one frame.

  void DrawRepeat(Graphics& g, float x, float y, int width, int height, int frame);
  void DrawRepeatLayer(Graphics& g, float x, float y, int width, int height, int frame, int layer);
  /// Ratios in percent of the sprite's size.
  void DrawRatio(Graphics& g, float x, float y, float widthRatio, float heightRatio, int frame);
  void DrawRatioLayer(Graphics& g, float x, float y, float widthRatio, float heightRatio, int frame,
                      int layer);
  void DrawRect(Graphics& g, float x, float y, float width, float height, int frame,
                WrapModes horizontalWrap, WrapModes verticalWrap);
  void DrawRectLayer(Graphics& g, float x, float y, float width, float height, int frame, int layer,
                     WrapModes horizontalWrap, WrapModes verticalWrap);

  void DrawHorizontal(Graphics& g, float x, float y, int width, int head);
  void DrawHorizontalRect(Graphics& g, float x, float y, int width, int height, int head);
  void DrawHorizontalLayer(Graphics& g, float x, float y, int width, int frame, int headLayer);
  void DrawHorizontalRectLayer(Graphics& g, float x, float y, int width, int height, int frame,
                               int headLayer);
  void DrawVertical(Graphics& g, float x, float y, int height, int head);
  void DrawVerticalRect(Graphics& g, float x, float y, int width, int height, int head);
  void DrawVerticalLayer(Graphics& g, float x, float y, int height, int frame, int headLayer);
  void DrawVerticalRectLayer(Graphics& g, float x, float y, int width, int height, int frame,
                             int headLayer);
  void DrawRect(Graphics& g, float x, float y, int width, int height, int head);
  void DrawRectLayer(Graphics& g, float x, float y, int width, int height, int frame,
                     int headLayer);

 private:
  class AnchorScope;

  /// Brings a frame into range and keeps its mirror mark.
  int WrapFrame(int frame) const;
  void DrawLayers(Graphics& g, float x, float y, const ImageList& img,
                  const CustomImageMap& customImages, int frame, int lineNo);
  void DrawOwn(Graphics& g, float x, float y, int frame, int layer);
  void DrawShape(Graphics& g, float x, float y, const Sprite& sp);
  std::shared_ptr<Image> GetImage(const ImageList& imgs, int texId) const;
  /// An animation that is drawn by its current frame goes on with the next paint.
  void MarkDrawn();

  Rect Mirrored(Rect rc, int frame) const;
  std::vector<DepthInfo> MakeDepthInfo(int frame, int scale, int defaultDepth, int ignoreDepth);
  void RenderRun(Graphics& g, const PointF& pos, float depth, int frame, const DepthInfo& di);

  struct Tile;
  void DrawTiles(Graphics& g, float x, float y, int width, int height, const Sprite& sp);
  void DrawTile(Graphics& g, const Sprite& sp, const Tile& tile);

  std::u16string name_;
  ResourceManager* resource_ = nullptr;
  std::shared_ptr<const SebData> data_;
  bool flipHorizontal_ = false, flipVertical_ = false;
  int currentFrame_ = 0;
  std::array<float, 2> offset_{};
  std::vector<Sprite> sprites_;                        // of the last `GetSprites`
  std::vector<std::vector<DepthInfo>> depthInfoList_;  // by frame, made when asked for
  int lastRenderFrame_ = -1;
  bool isThisFrameRender_ = false;

  static inline int defaultDepth_ = 0;
};

}  // namespace velmo::loom
