#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "framework/graphics/graphics.h"
#include "framework/graphics/offscreen/blur.h"
#include "framework/resources/image.h"
#include "host/gpu/layer_camera.h"

namespace velmo::loom {

class FormBase;

/// A picture that a screen draws parts of itself into, once a frame before the screen is drawn, and
/// then shows like any image. Its static content is drawn once and kept as meshes; its dynamic
/// content is drawn anew each time. The creator keeps the layer and disposes it. UI thread; calls
/// from other threads wait for it.
class Offscreen : public std::enable_shared_from_this<Offscreen> {
 public:
  /// As the dynamic callback it answers false when nothing changed and the picture may stay.
  using RenderMethod = std::function<bool(Graphics& g, Offscreen& offscreen)>;
  using MultiRenderMethod = std::function<bool(Graphics& g, Offscreen& offscreen, int id)>;
  /// The layer's size in logical units and the kind of its texture.
  using GetLayoutMethod = std::function<void(int& width, int& height, Image::Format& format,
                                             Image::Filter& filterMode)>;

  /// Layers are drawn by ascending `order`. `density` is the number of pixels to a logical unit; it
  /// is lowered when the device can't hold a texture that large. Either render method may be none.
  static std::shared_ptr<Offscreen> CreateOffscreen(RenderMethod dynamicRender,
                                                    RenderMethod staticRender,
                                                    GetLayoutMethod layout, int order,
                                                    int density = 1);
  ~Offscreen();

  void Dispose();
  static void DisposeAll();
  static const std::vector<Offscreen*>& All();

  /// Draws the layer at once instead of at its turn.
  void Render();
  /// Draws once into an image that exists.
  static void Render(const std::shared_ptr<velmo::loom::Image>& image, RenderMethod render);

  const std::shared_ptr<velmo::loom::Image>& GetImage() const { return image_; }
  int GetWidth() const;
  int GetHeight() const;
  int GetDensity() const { return density_; }
  /// Pixels to a logical unit, as far as the device allows.
  int GetUseDensity() const { return useDensity_; }
  /// All must be drawn anew.
  bool IsEmpty() const { return isEmpty_; }
  const GetLayoutMethod& GetLayout() const { return layout_; }
  /// The screen whose code created the layer, or none; only to be compared.
  const FormBase* GetMaker() const { return maker_; }

  void Clear(int color);
  void Clear(int r, int g, int b, int a) { Clear(Graphics::GetColorOfRGB(r, g, b, a)); }

  void RenderStatics();
  /// Static content in parts, each with a transform of its own.
  void RenderMultiStatics(int id, const MultiRenderMethod& method);
  /// Draws on top of the static content without beginning it anew.
  void RenderAlterStatics(const RenderMethod& method);

  void SetStaticsTransform(float x, float y, float depth, float scaleX, float scaleY);
  void SetStaticsTransform(const host::Matrix4& matrix);
  void SetMultiStaticsTransform(int id, int x, int y, int depth, float scaleX, float scaleY);
  void SetMultiStaticsTransform(int id, const host::Matrix4& matrix);
  void SetDynamicsTransform(float x, float y, float depth, float scaleX, float scaleY);
  void SetDynamicsTransform(const host::Matrix4& matrix) { dynamicTransform_ = matrix; }
  const host::Matrix4& GetDynamicsTransform() const { return dynamicTransform_; }

  /// Draws the dynamic meshes gathered so far.
  void Flush();

  void SetBlur(bool blur);
  bool IsBlur() const { return blur_; }

  static bool IsRendering();
  /// Bits of a layer's depth buffer: 24 or 16, set by the canvas once it has looked.
  static inline int DepthBits = 0;
  static int GetDepthBits() { return DepthBits; }
  static void SetLowDepthScaling(float scale) { lowDepthScaling_ = scale; }
  static float GetLowDepthScaling() { return lowDepthScaling_; }
  bool UseLowDepthScaling() const { return useLowDepthScaling_; }
  void SetUseLowDepthScaling(bool use) { useLowDepthScaling_ = use; }

 private:
  Offscreen() = default;

  static inline float lowDepthScaling_ = 1;

  RenderMethod dynamicRender_, staticRender_;
  GetLayoutMethod layout_;
  const FormBase* maker_ = nullptr;  // `FormManagerBase::GetCurrentForm` at creation
  std::shared_ptr<velmo::loom::Image> image_;
  std::unique_ptr<host::LayerCamera> camera_;
  std::unique_ptr<Graphics> graDynamics_, graStatics_;
  std::vector<host::Matrix4> staticTransform_{host::Matrix4()};
  host::Matrix4 staticTransformGen_, dynamicTransform_;
  int density_ = 1, useDensity_ = 1;
  bool isEmpty_ = true;
  bool useLowDepthScaling_ = true;
  bool blur_ = false;
};

}  // namespace velmo::loom
