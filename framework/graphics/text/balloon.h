#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "framework/graphics/rectangle.h"
#include "framework/util/text/shared_text.h"
#include "host/base/geometry.h"

namespace velmo::loom {

class Graphics;
class Seb;

/// A speech balloon: one line of text in a frame, with a tail that points at where it is drawn.
/// Drawn into an image or a layer, it waits there and is drawn with it.
class Balloon {
 public:
  static constexpr int COLOR_BLUE = static_cast<int>(0xFF0C45FB);
  static constexpr int COLOR_RED = static_cast<int>(0xFFFF3838);
  static constexpr int COLOR_BLACK = static_cast<int>(0xFF1E1E1E);
  static constexpr int COLOR_SHADOW = static_cast<int>(0xFFACACAC);
  enum Colors { Blue = COLOR_BLUE, Red = COLOR_RED, Black = COLOR_BLACK, Shadow = COLOR_SHADOW };

  /// Draws into the spaces left and right of the text, whose top is y.
  using BalloonRender =
      std::function<void(Graphics& g, float y, const RectangleF& left, const RectangleF& right)>;
  using BalloonRender2 = std::function<void(Graphics& g, float y, const RectangleF& left,
                                            const RectangleF& right, int frame)>;

  Balloon(std::u16string_view text, int color);

  const std::u16string& GetText() const { return text_; }
  /// Translated now and whenever it is drawn.
  void SetText(std::u16string_view text);
  int TextColor = COLOR_BLACK;
  float Scale = 1;
  std::shared_ptr<velmo::loom::Seb> Seb;  // the frame
  int FontSize = 9;
  int WidthMax = 0;  // the font shrinks to it; 0 for no limit
  int Frame = 0;     // times drawn

  void SetSpace(int left, int right, int top, int bottom, BalloonRender render);
  void SetSpace(int left, int right, int top, int bottom, BalloonRender2 render);
  /// The spaces are as wide as these animations.
  void SetSpace(std::shared_ptr<velmo::loom::Seb> leftSeb, int leftFrame,
                std::shared_ptr<velmo::loom::Seb> rightSeb, int rightFrame, int top, int bottom,
                BalloonRender render);
  void SetSpace(std::shared_ptr<velmo::loom::Seb> leftSeb, int leftFrame,
                std::shared_ptr<velmo::loom::Seb> rightSeb, int rightFrame, int top, int bottom,
                BalloonRender2 render);
  void SetTail(bool show) { isTail_ = show; }
  void SetShadow(bool show, int color);
  /// The balloon keeps off this rectangle, or hides.
  void AddMask(int x, int y, int width, int height);
  void SetClip(int x, int y, int width, int height);
  /// A second scale, for the image that the balloon waited in.
  void SetScale2(float scale) { scale2_ = scale; }
  float GetScale2() const { return scale2_; }

  void Draw(Graphics& g, float x, float y) { Draw(g, x, y, host::Matrix4()); }
  /// `matrix` is the transform of the layer that the balloon waited in.
  void Draw(Graphics& g, float x, float y, const host::Matrix4& matrix);

 private:
  struct Outline;
  void SetSpace(int left, int right, int top, int bottom);
  void SetSpace(std::shared_ptr<velmo::loom::Seb> leftSeb, int leftFrame,
                std::shared_ptr<velmo::loom::Seb> rightSeb, int rightFrame, int top, int bottom);

  void AddRenderTask(Graphics& g, float x, float y) const;
  // balloon_draw.cc
  void DrawNow(Graphics& g, float x, float y, const host::Matrix4& matrix);
  int GetFontSize(const Graphics& g) const;
  Outline GetOutline(int textWidth) const;
  /// The part that may be drawn; none when the balloon has to hide.
  std::optional<RectangleF> GetVisibleArea(const Outline& outline, host::Vector2 place,
                                           const host::Matrix4& matrix) const;
  void DrawFrame(Graphics& g, const Outline& outline) const;
  void DrawText(Graphics& g, const Outline& outline) const;
  void DrawSpaces(Graphics& g, const Outline& outline) const;

  SharedText text_;
  float scale2_ = 1;
  bool isTail_ = true;
  int leftSpace_ = 0, rightSpace_ = 0, topSpace_ = 0, bottomSpace_ = 0;
  bool isShadow_ = true;
  int shadowColor_ = COLOR_SHADOW;
  bool isClip_ = false;
  RectangleF clip_;
  std::vector<Rectangle> maskList_;
  std::shared_ptr<velmo::loom::Seb> leftSpaceSeb_, rightSpaceSeb_;
  int leftSpaceSebFrame_ = 0, rightSpaceSebFrame_ = 0;
  BalloonRender render_;
  BalloonRender2 render2_;
};

}  // namespace velmo::loom
