#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "framework/graphics/matrix.h"
#include "framework/graphics/mesh/mesh_manager.h"
#include "framework/graphics/rectangle.h"
#include "framework/graphics/text/font.h"
#include "framework/graphics/text/text_format.h"
#include "framework/util/geometry/rect.h"
#include "framework/util/text/shared_text.h"
#include "host/gpu/renderer.h"
#include "host/gui/gui.h"

namespace velmo::loom {

class Image;
class Material;
class MeshRecord;
class Offscreen;

/// Draws shapes, images and texts in the manner of old handsets: with a current colour, an origin,
/// a scale in percent, and stacks for all other state. A point p lands on the pixel (p + origin) x
/// scale / 100 + the corner of the render rectangle; pushed matrices act on each drawn thing about
/// its own position. Integers are pixel edges.
///
/// Three kinds of context exist. The one of the screen draws at once, inside the GUI pass. The ones
/// of images and of offscreen layers gather meshes first, as the screen's does in GL mode. Popping
/// an empty stack does nothing. UI thread only.
class Graphics {
 public:
  static constexpr int BLACK = static_cast<int>(0xFF000000);
  static constexpr int WHITE = static_cast<int>(0xFFFFFFFF);
  static constexpr int RED = static_cast<int>(0xFFFF0000);
  static constexpr int LIME = static_cast<int>(0xFF00FF00);
  static constexpr int BLUE = static_cast<int>(0xFF0000FF);
  static constexpr int YELLOW = static_cast<int>(0xFFFFFF00);
  static constexpr int AQUA = static_cast<int>(0xFF00FFFF);
  static constexpr int FUCHSIA = static_cast<int>(0xFFFF00FF);
  static constexpr int GRAY = static_cast<int>(0xFF808080);
  static constexpr int SILVER = static_cast<int>(0xFFC0C0C0);
  static constexpr int MAROON = static_cast<int>(0xFF800000);
  static constexpr int GREEN = static_cast<int>(0xFF008000);
  static constexpr int NAVY = static_cast<int>(0xFF000080);
  static constexpr int OLIVE = static_cast<int>(0xFF808000);
  static constexpr int PURPLE = static_cast<int>(0xFF800080);
  static constexpr int TEAL = static_cast<int>(0xFF008080);

  static constexpr int FLIP_NONE = 0, FLIP_HORIZONTAL = 1, FLIP_VERTICAL = 2, FLIP_ROTATE = 3,
                       FLIP_ROTATE_LEFT = 4, FLIP_ROTATE_RIGHT = 5;
  static constexpr int ANCHOR_LEFT = 1, ANCHOR_CENTER = 2, ANCHOR_RIGHT = 4;
  static constexpr int ANCHOR_TOP = 16, ANCHOR_MIDDLE = 32, ANCHOR_BOTTOM = 64;
  static constexpr int HORIZONTAL_ANCHORS = ANCHOR_LEFT | ANCHOR_CENTER | ANCHOR_RIGHT;
  static constexpr int VERTICAL_ANCHORS = ANCHOR_TOP | ANCHOR_MIDDLE | ANCHOR_BOTTOM;
  static constexpr int OP_REPL = 0, OP_ADD = 1, OP_SUB = 2;
  static constexpr int BLEND_NONE = 0, BLEND_COLOR = 1, BLEND_LIGHT = 2, BLEND_GRAYSCALE = 3;
  static constexpr float DefaultImageExpand = 0.24f;

  struct ARGB {
    int A = 0, R = 0, G = 0, B = 0;  // 0 to 255
  };

  /// Draws on the screen.
  Graphics();
  /// Draws into an image.
  explicit Graphics(std::shared_ptr<Image> img);
  /// Draws for a layer: what it redraws each time, or what it keeps.
  Graphics(Offscreen& offscreen, bool dynamic);
  ~Graphics();
  Graphics(const Graphics&) = delete;
  Graphics& operator=(const Graphics&) = delete;

  /// Takes a new target image, or the screen for none.
  void Init(std::shared_ptr<Image> img);
  /// Readies the context for a paint: all state but the depth scale and a forced material is as
  /// new.
  void ResetRender();
  /// Lets all gathered meshes go unless `keep` is set.
  void Dispose(bool keep);

  /// The context of the paint under way, set by the canvas.
  static Graphics* GetCurrent() { return current_; }
  static void SetCurrent(Graphics* g) { current_ = g; }

  /// None for the screen.
  const std::shared_ptr<Image>& GetTarget() const { return render_; }
  /// The layer, for the context of its dynamic content only.
  Offscreen* GetOffscreen() const { return offscreen_; }

  // Colours are 0xAARRGGBB.
  void SetColor(int c);
  void SetColor(int r, int g, int b) { SetColor(GetColorOfRGB(r, g, b)); }
  void SetColor(int r, int g, int b, int a) { SetColor(GetColorOfRGB(r, g, b, a)); }
  int GetColor() const { return color_; }
  static int GetColorOfRGB(int r, int g, int b) { return GetColorOfRGB(r, g, b, 255); }
  static int GetColorOfRGB(int r, int g, int b, int a);
  static int GetColorOfName(int name) { return name; }
  static ARGB GetColorElements(int color);
  static host::Color ArgbToColor(int argb);
  static host::Color RgbToColor(int rgb);
  static int ColorToArgb(const host::Color& c);
  static int ColorToRgb(const host::Color& c);

  /// The top left corner of a box placed at (x, y) by its anchor.
  static std::array<int, 2> GetAnchorPosition(int x, int y, int width, int height, int anchor);
  static std::array<float, 2> GetAnchorPositionF(float x, float y, float width, float height,
                                                 int anchor);

  // Origin and scale.
  void SetOrigin(float x, float y);
  int GetOriginX() const { return static_cast<int>(originX_); }
  int GetOriginY() const { return static_cast<int>(originY_); }
  float GetOriginFX() const { return originX_; }
  float GetOriginFY() const { return originY_; }
  void PushOrigin();
  void PushOrigin(float x, float y, bool concat);
  void PopOrigin();
  void Scale(float scaleRatio);
  float GetScale() const { return scale_; }

  /// The part of the target that drawing coordinates count from; it becomes the clip too.
  void SetRenderRect(int x, int y, int w, int h);
  void ClearRenderRect();
  /// The clip, in target pixels: x, y, width, height.
  std::array<float, 4> GetRenderRect() const { return clipRect_; }
  /// Darkens the whole target and puts a render rectangle of this size in its middle.
  void Screen(int w, int h);

  /// Remembers how deep every stack is; `EndState` pops them back to there.
  void BeginState();
  void EndState();

  // Clipping. Rectangles are drawing coordinates.
  void SetClip(float x, float y, float w, float h);
  /// Cuts the clip down to what lies in the rectangle too.
  void ClipRect(float x, float y, float width, float height, bool push);
  void PushClip();
  void PushClip(float x, float y, float w, float h);
  void PopClip();
  void ClearClip();
  std::array<int, 4> GetClip() const;
  /// False when the target can't clip.
  bool SetClipEnable(bool enable);
  void PushClipEnable();
  bool PushClipEnable(bool enable);
  void PopClipEnable();
  bool IsClipEnable() const { return clipEnable_; }
  bool IsStencil() const { return true; }  // every target has one

  /// What is drawn until `SetFigureClipEnd` becomes the clip. Unless `clear` is set, the clip
  /// rectangle belongs to the figure from the start.
  void SetFigureClipBegin(bool clear);
  void SetFigureClipEnd();
  /// Off: what is drawn next is cut out of the figure.
  void SetFigureClipMode(bool clip);
  void ClearFigureClip();
  bool IsSetFigureClip() const { return setFigureClip_; }
  bool IsFigureClipMask() const { return isFigureClipMask_; }
  /// Makes the clip hold for the draws that follow; those gathered before it keep theirs.
  void UpdateGLClip();
  /// Has the renderer clip as this context does.
  void ApplyClip() const;

  // Images outside the culling rectangle are not drawn.
  void SetCulling(float x, float y, float width, float height);
  void PushCulling();
  void PushCulling(float x, float y, float width, float height);
  void PopCulling();
  /// `RectF::Null` for none.
  const RectF& GetCulling() const { return culling_; }
  void ClearCulling();

  // How drawing meets the target: replacing it, or adding or subtracting by ratios of 0 to 255.
  void SetRenderMode() { SetRenderMode(OP_REPL, 255, 0); }
  void SetRenderMode(int op, int srcRatio);
  void SetRenderMode(int op, int srcRatio, int dstRatio);
  int GetRenderModeOperator() const { return renderMode_.op; }
  int GetRenderModeSrcRatio() const { return renderMode_.srcRatio; }
  int GetRenderModeDstRatio() const { return renderMode_.dstRatio; }
  void PushRenderMode();
  void PushRenderMode(int op, int srcRatio, int dstRatio);
  void PopRenderMode();
  bool IsRenderModeEnable() const { return true; }

  // What tints all drawing: towards a colour, by a colour's light, or to grey.
  void SetBlendMode(int mode, int color);
  void SetBlendMode(int mode, int r, int g, int b, int a) {
    SetBlendMode(mode, GetColorOfRGB(r, g, b, a));
  }
  int GetBlendMode() const { return blendMode_.mode; }
  int GetBlendColor() const { return blendMode_.color; }
  void PushBlendMode();
  void PushBlendMode(int mode, int color);
  void PushBlendMode(int mode, int r, int g, int b, int a) {
    PushBlendMode(mode, GetColorOfRGB(r, g, b, a));
  }
  void PopBlendMode();

  /// Everything is drawn with this material until it is set to none.
  void SetMaterial(std::shared_ptr<Material> material);

  // Matrices. The one pushed last acts first.
  void PushMatrix(const Matrix& matrix = {});
  void SetMatrix(const Matrix& m);
  Matrix GetMatrix() const;
  void PopMatrix();
  void ClearLocalMatrix();
  Matrix GetLocalMatrix() const;
  const Matrix& GetScreenMatrix() const { return screenMatrix_; }
  bool CheckLocalMatrix() const { return !localMatrixStack_.empty() || CheckLocalCoordinate(); }
  bool CheckLocalCoordinate() const { return !localCoordinates_.empty(); }

  /// The matrices pushed so far, and those pushed from here on, act about (x, y) until
  /// `EndLocalCoordination`, and the caller draws from (0, 0). Without a matrix nothing happens.
  void BeginLocalCoordination(float& x, float& y);
  void BeginLocalCoordination(float& x);
  void BeginLocalCoordination(int& x, int& y);
  void BeginLocalCoordination(int& x);
  void BeginLocalCoordination();
  void EndLocalCoordination();

  // From drawing coordinates to target pixels from the top left. "GUI" counts from the corner of
  // the clip, and "GL" is what meshes hold: y upwards, from the bottom of what is drawn each time
  // or the top of what is kept.
  host::Vector2 GetTransPoint(float x, float y) const;
  host::Vector2 GetTransPointGUI(float x, float y) const;
  host::Vector2 GetTransPointGL(float x, float y) const;
  RectangleF GetTransRect(const RectangleF& rect) const;
  RectangleF GetTransRectGUI(const RectangleF& rect) const;
  std::array<host::Vector3, 4> GetTransRectGL(const RectangleF& rect) const;
  /// Where the target image keeps a text or balloon that is drawn there: in its pixels, and without
  /// the origin.
  host::Vector2 GetTaskPoint(float x, float y) const;

  // Back ends.
  bool IsGUI() const { return isGUI_; }
  /// Draws at once; else into meshes.
  bool IsRenderGUIMode() const { return isGUI_ && !glRender_; }
  bool IsGLRender() const { return glRender_; }

  MeshManager& GetMeshManager() const { return GetMeshManager(meshId_); }
  MeshManager& GetMeshManager(int id) const;
  /// One a slot, some none.
  const std::vector<std::unique_ptr<MeshManager>>& GetMeshManagers() const { return meshManList_; }
  /// Following drawing goes into this slot, made when it is new.
  void SetCurrentMeshManager(int id);
  // What the canvas does to the meshes of a paint; -1 means all slots.
  void BeginMesh(int meshId);
  void EndMesh(int meshId);
  void EndAlterRender(int meshId);

  /// A greater depth is nearer. Only meshes heed it.
  void SetDepth(float depth);
  float GetDepth() const { return setDepthValue_; }
  void SetDepthOffset(float offset);
  float GetDepthOffset() const { return depthOffset_; }
  void PushDepthOffset();
  void PushDepthOffset(float offset);
  void PopDepthOffset();
  void SetDepthScale(float scale) { depthScale_ = scale; }
  /// 24 or 16; 0 before the canvas has looked.
  int GetDepthBits() const;
  static inline int DepthBits = 0;

  /// Meshes with a greater queue are drawn later.
  void SetRenderQueue(int queue);
  int GetRenderQueue() const { return renderQueue_; }
  void PushRenderQueue();
  void PushRenderQueue(int queue);
  void PopRenderQueue();

  /// GL mode: the screen's context gathers meshes too, and draws them when the mode ends.
  void BeginGLRender(bool clipEnable);
  void EndGLRender(bool force);
  void FlushGLRender(bool meshOnly);
  void SetGLMatrix(const host::Matrix4& matrix) { glMatrix_ = matrix; }
  void SetCameraDepth(int depth) { cameraDepth_ = depth; }
  int GetCameraDepth() const { return cameraDepth_; }
  /// Clears the target at once; what was gathered for a layer is still drawn after it.
  void GLClear(bool clearDepth, bool clearColor, bool clearStencil, int color);
  /// The same for whatever the renderer draws into now.
  void ClearTarget(host::Renderer::ClearMask clear, const host::Color& color) const;

  // The GUI group clips labels.
  static void InitGUIGroup();
  static void EndGUIGroup();
  void UpdateGUIGroup();

  static void SetRenderCache(bool enable) { renderCacheEnable_ = enable; }
  static bool IsRenderCache() { return renderCacheEnable_; }

  /// What is drawn until `EndMeshRecord` can be taken out of kept meshes again.
  void BeginMeshRecord();
  std::shared_ptr<MeshRecord> EndMeshRecord();

  // Shapes.
  void FillRect(float x, float y, float width, float height);
  void FillRect(float x, float y, float width, float height, int color);
  void FillRectPoint(float left, float top, float right, float bottom);
  void FillRectPoint(float left, float top, float right, float bottom, int color);
  /// An outline one pixel wide, over width + 1 by height + 1 pixels.
  void DrawRect(float x, float y, float width, float height);
  void DrawRect(float x, float y, float width, float height, int color);
  /// An outline over exactly width by height pixels.
  void DrawRect2(float x, float y, float width, float height);
  void DrawRect2(float x, float y, float width, float height, int color);
  void DrawRectPoint(float left, float top, float right, float bottom);
  void DrawRectPoint(float left, float top, float right, float bottom, int color);
  void DrawLine(float x1, float y1, float x2, float y2, float lineWidth);
  void DrawLine(float x1, float y1, float x2, float y2, float lineWidth, int color);
  /// Fills with the canvas's background colour.
  void ClearRect(float x, float y, float width, float height);
  void CopyArea(int /*x*/, int /*y*/, int /*width*/, int /*height*/, int /*dx*/, int /*dy*/) {}
  /// Lines that go on where the last one ended are joined.
  void BeginLineGraph();
  void EndLineGraph();
  /// Images that meet at a corner meet at the same pixel, whatever the matrices.
  void BeginFill();
  void EndFill();

  // Angles count counter-clockwise from three o'clock.
  void DrawArc(float x, float y, float width, float height, float startAngle, float arcAngle,
               float lineWidth);
  void DrawArc(float x, float y, float width, float height, float startAngle, float arcAngle,
               float lineWidth, int color);
  void DrawArc2(float x, float y, float width, float height, float startAngle, float arcAngle);
  void FillArc(float x, float y, float width, float height, float startAngle, float arcAngle);
  void FillArc(float x, float y, float width, float height, float startAngle, float arcAngle,
               int color);
  void FillRoundRect(float x, float y, float width, float height, float r);
  void FillRoundRect(float x, float y, float width, float height, float r, int color);
  void FillTriangle(float x1, float y1, float x2, float y2, float x3, float y3);
  void FillTriangle(float x1, float y1, float x2, float y2, float x3, float y3, int color);

  /// Triangles with a colour and a place in the image for each vertex.
  struct Polygons {
    std::span<const host::Vector3> verticies;
    std::span<const host::Vector2> texCoords;  // in pixels of the image, y downwards; or none
    std::span<const int> colors;               // or none
    std::span<const int> indicies;
    std::optional<host::Vector2> pivot;  // what matrices act about; else the upper left corner
  };
  void DrawPolygons(const std::shared_ptr<Image>& image, const Polygons& polygons);
  /// A source rectangle larger than the image repeats it; its texture wraps from then on.
  void DrawImageRepeat(const std::shared_ptr<Image>& image, float x, float y, int sx, int sy,
                       int width, int height);

  // Images. Positions are those of the top left corner.
  void DrawImage(const std::shared_ptr<Image>& image, float x, float y);
  void DrawImage(const std::shared_ptr<Image>& image, float dx, float dy, int sx, int sy, int width,
                 int height);
  void DrawScaledImage(const std::shared_ptr<Image>& image, float dx, float dy, float width,
                       float height, int sx, int sy, int swidth, int sheight);
  /// The part of the image between two rays from its middle.
  void DrawImageArc(const std::shared_ptr<Image>& image, float x, float y, float startAngle,
                    float arcAngle);
  void DrawImageArc(const std::shared_ptr<Image>& image, float x, float y, int sx, int sy,
                    int width, int height, float startAngle, float arcAngle);

  void SetFlipMode(int flipmode) { flipmode_ = flipmode; }
  int GetFlipMode() const { return flipmode_; }

  // Images are cut to the image clip before any matrix acts. NaN leaves an axis unlimited.
  void SetImageClip(float x, float y, float width, float height);
  void PushImageClip();
  void PushImageClip(float x, float y, float width, float height);
  void PopImageClip();
  std::optional<std::array<float, 4>> GetImageClip() const;
  void ClearImageClip();

  // Images are drawn this much larger, so that neighbours leave no gap. One value for all contexts.
  static void SetImageExpand(float expand);
  static float GetImageExpand() { return imageExpand_; }
  void PushImageExpand();
  void PushImageExpand(float expand);
  void PopImageExpand();

  void LinearFilter(bool enable) { linearFilter_ = enable; }
  bool IsLinearFilter() const { return linearFilter_; }
  static bool CheckAlphaRectEnable() { return true; }
  static bool CheckTransparentImageEnable() { return true; }

  /// What is drawn between the two is squeezed from `widthMax` to `width`, touch areas included.
  struct StretchArea {
    int x, width, widthMax;
    float scale;
  };
  void BeginStretchArea(int& x, int& width, int widthMin);
  void EndStretchArea();
  static bool IsStretchArea() { return stretchArea_.has_value(); }
  static const std::optional<StretchArea>& GetStretchArea() { return stretchArea_; }
  /// Keeps the balloons drawn into the target image off a rectangle.
  void MaskBalloon(int x, int y, int width, int height);

  void SetSharpnessEnable(bool /*enable*/) {}
  void SetSharpnessEnable(bool /*enable*/, int /*quality*/, int /*width*/, int /*height*/) {}
  static std::array<int, 4> GetSharpnessInfo() { return {}; }

  // Fonts.
  void SetFont(const Font& f);
  const Font& GetFont() const { return font_; }
  void PushFont();
  void PushFont(const Font& f);
  /// 0 to 2 choose the preset sizes.
  void PushFont(int fontSize);
  void PopFont();
  /// Texts are drawn as images of themselves.
  void PushFontTexture(bool use);
  void PopFontTexture();

  // Texts are Japanese and translated when they are drawn or measured. The anchor is left and top
  // where none is given. A format applies outside Japanese only.
  void DrawString(std::u16string_view str, float x, float y, int anchor = 17);
  void DrawString(std::u16string_view str, float x, float y, int anchor, int color);
  void DrawString(const TextFormat& lf, std::u16string_view str, float x, float y, int anchor = 17);
  void DrawString(const TextFormat& lf, std::u16string_view str, float x, float y, int anchor,
                  int color);
  void DrawString(int64_t v, float x, float y, int anchor = 17);
  void DrawString(const TextFormat& lf, int64_t v, float x, float y, int anchor = 17);
  void DrawChars(std::u16string_view data, float x, float y, int off, int len);
  /// Always with markup.
  void DrawString2(std::u16string_view str, float x, float y, int anchor = 17);
  void DrawString2(std::u16string_view str, float x, float y, int anchor, int color);
  void DrawString2(const TextFormat& lf, std::u16string_view str, float x, float y,
                   int anchor = 17);
  void DrawString2(const TextFormat& lf, std::u16string_view str, float x, float y, int anchor,
                   int color);

  // With an outline or a shadow in `color`.
  void DrawStringBold(std::u16string_view str, float x, float y, int color, int anchor = 17);
  void DrawStringBold(const TextFormat& lf, std::u16string_view str, float x, float y, int color,
                      int anchor = 17);
  void DrawStringBold2(std::u16string_view str, float x, float y, int color, int anchor = 17);
  void DrawStringBold2(const TextFormat& lf, std::u16string_view str, float x, float y, int color,
                       int anchor = 17);
  void DrawStringShadow(std::u16string_view str, float x, float y, int color, int anchor = 17);
  void DrawStringShadow(const TextFormat& lf, std::u16string_view str, float x, float y, int color,
                        int anchor = 17);
  void DrawStringShadow2(std::u16string_view str, float x, float y, int color, int anchor = 17);
  void DrawStringShadow2(const TextFormat& lf, std::u16string_view str, float x, float y, int color,
                         int anchor = 17);

  // In a box of this width, to which the text shrinks. The result is the width that it took.
  float DrawText(std::u16string_view str, float x, float y, float width, int anchor);
  float DrawText(const TextFormat& lf, std::u16string_view str, float x, float y, float width,
                 int anchor);
  float DrawTextBold(std::u16string_view str, float x, float y, float width, int color, int anchor);
  float DrawTextBold(const TextFormat& lf, std::u16string_view str, float x, float y, float width,
                     int color, int anchor);
  float DrawTextShadow(std::u16string_view str, float x, float y, float width, int color,
                       int anchor);
  float DrawTextShadow(const TextFormat& lf, std::u16string_view str, float x, float y, float width,
                       int color, int anchor);
  float TextWidth(std::u16string_view str, float width);
  float TextWidth(const TextFormat& lf, std::u16string_view str, float width);

  int StringWidth(std::u16string_view text) const;
  int StringWidth(const TextFormat& lf, std::u16string_view text) const;
  float StringWidthF(std::u16string_view text) const;
  float StringWidthF(const TextFormat& lf, std::u16string_view text) const;

  void SetPictoColorEnabled(bool /*enable*/) {}
  static void SetOutlineWidth(float width) { outlineWidth_ = width; }
  static float GetOutlineWidth() { return outlineWidth_; }
  static void SetOutlineQuality(int quality) { outlineQuality_ = quality; }
  static int GetOutlineQuality() { return outlineQuality_; }
  static void SetLineSpace(int space) { lineSpacing_ = space; }
  static int GetLineSpace() { return lineSpacing_; }

  /// Texts with markup go through the text layout.
  static void SetAutoTextLayout(bool enable) { autoTextLayout_ = enable; }
  static bool IsAutoTextLayout() { return autoTextLayout_; }
  // Overrides of this thread.
  static void PushAutoTextLayout(bool enable);
  static bool PopAutoTextLayout();
  static bool PeekAutoTextLayout();
  /// Whether texts anchored at the top are moved down when fonts are scaled.
  void SetFontScaleOffsetEnable(bool enable) { fontScaleOffsetEnable_ = enable; }

 private:
  struct RenderMode {
    int op = OP_REPL, srcRatio = 255, dstRatio = 0;

    /// The plain overwrite.
    bool IsReplace() const {
      return srcRatio > 254 && (op == OP_REPL || (op == OP_ADD && dstRatio == 0));
    }
  };
  struct BlendMode {
    int mode = BLEND_NONE;
    int color = 0;
  };
  struct RenderPass;
  struct RenderPasses;
  class PassScope;
  class MatrixScope;
  class ClipScope;
  class FontScope;
  class QueueScope;

  /// A pushed matrix and the product of those below it.
  struct LocalMatrix {
    Matrix matrix, below;
  };
  /// Matrices pushed inside it start at `begin`; its own translation lies at `index`.
  struct LocalCoordinate {
    size_t begin, index;
  };
  struct StackState {
    size_t clip, font, renderMode, matrix, blendMode, clipEnable, origin, renderQueue, imageClip,
        culling, imageExpand;
  };
  struct GravityPoint {
    Matrix matrix;
    host::Vector2 point, to;
  };
  /// The last line drawn: its end, and where its edges lay on both sides.
  struct GraphLine {
    host::Vector2 end, minusStart, minusEnd, plusStart, plusEnd;
  };
  struct GrayscaleImage {
    std::weak_ptr<Image> source;
    std::shared_ptr<Image> image;
    Rectangle area;
  };
  /// What the last image was drawn with, for the next draw of the same one.
  struct RenderCache {
    const Image* image = nullptr;  // none: nothing may be reused
    int alphaType = 0;
    size_t count = 0;
    std::array<MeshBuilder*, 4> meshes{};
    std::array<host::Color, 4> colors{};
  };

  /// A label that waits for the end of GL mode.
  struct GLText {
    host::Vector2 position;  // in target pixels
    SharedText text;
    host::TextStyle style;
    Rectangle clip;
  };

  // graphics_clip.cc
  bool CheckClip() const;
  void SetClipRect(const std::array<float, 4>& rect);
  void FillClipRect(const Rectangle& rect);

  // graphics_modes.cc
  RenderPasses GetRenderPass(Image* image) const;
  const std::shared_ptr<Material>& GetPassMaterial(const RenderPass& pass,
                                                   const std::shared_ptr<Image>& image,
                                                   std::span<const host::Color> colors,
                                                   float alpha) const;

  // graphics_matrix.cc
  void UpdateWorldMatrix();
  void UpdateScreenMatrix();
  void InsertMatrix(size_t index, const Matrix& matrix);
  void RemoveMatrix(size_t index);
  void UpdateProducts(size_t index);
  void OpenLocalCoordinate(float x, float y);
  float GetTargetHeight() const;

  // graphics_backends.cc
  template <typename Visit>
  void ForEachMeshManager(int meshId, Visit visit);
  bool IsImage() const;
  MeshBuilder& GetMeshBuilder(const std::shared_ptr<Material>& material);
  void WaitForImage();
  void FlushMeshes();
  void FlushImage();
  void DrawGLTexts();
  void DrawLabel(host::Vector2 at, std::u16string_view text, const host::TextStyle& style);

  // graphics_shapes.cc
  void EmitShape(std::u16string_view logName, std::span<const host::Vector3> verticies,
                 std::span<const int> indicies,
                 host::Primitive primitive = host::Primitive::kTriangles);
  static void CountShape();
  void AddShapePoint(host::Vector2 point);
  void JoinGraphLine(const GraphLine& line, host::Vector2 start, host::Vector2 shift);

  // graphics_polygons.cc
  void EmitPolygons(const RenderPass& pass, const std::shared_ptr<Image>& source,
                    std::span<const int> indicies);

  // graphics_arcs.cc
  template <typename Visit>
  static void WalkArc(float startAngle, float arcAngle, float step, Visit visit);

  // graphics_images.cc, graphics_quads.cc
  struct ImageArea;
  class FlipScope;
  class LocalMatrixScope;
  void DrawImagePart(const std::shared_ptr<Image>& image, ImageArea area);
  bool ClipImage(const Image& image, ImageArea& area);
  void DrawPieces(const std::shared_ptr<Image>& image, const ImageArea& area);
  static ImageArea GetPieceSource(const Image& image, ImageArea area);
  void DrawPiece(const std::shared_ptr<Image>& stored, ImageArea part, const ImageArea& whole);

  struct BitmapSource;
  void DrawBitmap(const std::shared_ptr<Image>& image, ImageArea area);
  BitmapSource GetBitmapSource(const std::shared_ptr<Image>& image, const ImageArea& area);
  std::shared_ptr<Image> GetGrayscaleImage(const std::shared_ptr<Image>& image,
                                           const Rectangle& area);
  bool DrawsAsLabel() const;
  void EmitBitmap(const std::shared_ptr<Image>& source, std::array<host::Vector3, 4> corners,
                  const host::Area& uv);
  void SnapToGravityPoints(const RectangleF& rect, std::array<host::Vector3, 4>& corners);
  void RegisterTouchTasks(Image& image, const ImageArea& area);
  void DrawTextTasks(Image& image, const ImageArea& area);
  void DrawBalloonTasks(Image& image, const ImageArea& area);
  static void CountImage(const Image& image, int area);

  // graphics_fonts.cc
  static void ClearAutoTextLayout();

  // graphics_strings.cc
  class FormatScope;
  static bool HasMarkup(std::u16string_view text);
  static bool NeedsLayout(std::u16string_view text);
  void DrawLine(const SharedText& text, float x, float y, int anchor);
  void AddTextTask(const SharedText& text, float x, float y, int anchor, float scale);
  void DrawLabel(const SharedText& text, float x, float y, int anchor, float scale);
  void DrawFontTexture(const SharedText& text, float x, float y, int pixels);
  host::Color GetLabelColor() const;

  // graphics_strings_outline.cc
  struct Copies;
  template <typename Draw>
  void DrawCopies(const Copies& copies, float x, float y, int color, Draw draw);
  void DrawWithCopies(const Copies& copies, const TextFormat& lf, const SharedText& text, float x,
                      float y, int color, int anchor, bool layout);
  float DrawTextWithCopies(const Copies& copies, const TextFormat& lf, std::u16string_view str,
                           float x, float y, float width, int color, int anchor);

  // graphics_strings_box.cc
  int GetFittingSize(std::u16string_view text, float width) const;

  static inline Graphics* current_ = nullptr;
  static inline bool renderCacheEnable_ = true;
  static inline float imageExpand_ = DefaultImageExpand;
  static inline std::optional<StretchArea> stretchArea_;
  static inline float outlineWidth_ = 1;
  static inline int outlineQuality_ = 0;
  static inline int lineSpacing_ = 0;
  static inline bool autoTextLayout_ = false;

  // The target.
  std::shared_ptr<Image> render_;
  Offscreen* offscreen_ = nullptr;
  bool isGUI_ = false;
  Rectangle renderRect_;

  std::vector<std::unique_ptr<MeshManager>> meshManList_;
  int meshId_ = 0;
  std::shared_ptr<host::Texture> waitingFor_;  // the texture that gathered meshes are to go into
  bool glRender_ = false;
  int glRenderCount_ = 0;
  host::Matrix4 glMatrix_;
  int cameraDepth_ = 0;

  // State, each with its stack.
  int color_ = 0;
  float scale_ = 100, originX_ = 0, originY_ = 0;
  std::vector<host::Vector2> originStack_;
  float depthOffset_ = 0, depthScale_ = 100, setDepthValue_ = 0;
  std::vector<float> depthOffsetStack_;
  int renderQueue_ = 0;
  std::vector<int> renderQueueStack_;
  RenderMode renderMode_;
  std::vector<RenderMode> renderModeStack_;
  BlendMode blendMode_;
  std::vector<BlendMode> blendModeStack_;
  std::shared_ptr<Material> renderForceMaterial_;
  std::vector<StackState> stackState_;

  std::array<float, 4> clipRect_{};  // x, y, width, height in target pixels
  std::vector<std::array<float, 4>> clipStack_;
  Rectangle clipRegion_;    // the same in whole pixels
  Rectangle clipRegionGL_;  // what holds for the draws gathered so far
  bool clipEnable_ = false;
  std::vector<bool> clipEnableStack_;
  bool setFigureClip_ = false, useFigureClip_ = false, isFigureClipMask_ = false;
  RectF culling_ = RectF::Null;
  std::vector<RectF> cullingStack_;

  Matrix worldMatrix_, screenMatrix_;
  std::vector<LocalMatrix> localMatrixStack_;
  std::vector<LocalCoordinate> localCoordinates_;
  std::vector<GravityPoint> gravityPoints_;

  // Shapes.
  bool beginLineGraph_ = false;
  std::optional<GraphLine> lastLine_;
  int beginFillCount_ = 0;
  std::vector<host::Vector3> shapeVerticies_;  // of the shape being built
  std::vector<int> shapeIndicies_;
  std::vector<host::Vertex> polygonVerticies_;
  std::vector<host::Color> polygonColors_;

  // Images.
  int flipmode_ = FLIP_NONE;
  bool linearFilter_ = false;
  std::array<float, 4> imageClip_{};
  std::vector<std::array<float, 4>> imageClipStack_;
  std::vector<float> imageExpandStack_;
  RenderCache renderCache_;
  std::vector<GrayscaleImage> grayscaleImages_;

  // Texts.
  Font font_;
  std::vector<Font> fontStack_;
  std::vector<GLText> glTextList_;  // kept for reuse; the first `glTextCount_` wait
  size_t glTextCount_ = 0;
  bool fontScaleOffsetEnable_ = true;
  std::vector<bool> useFontTextureStack_;
  bool fontTextureBold_ = false;  // the outline is being drawn
  host::Vector2 copyShift_;       // of the copy that is being drawn, from the text itself
};

}  // namespace velmo::loom
