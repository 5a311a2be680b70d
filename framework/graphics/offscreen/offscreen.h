#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <vector>

#include "framework/graphics/graphics.h"
#include "framework/graphics/offscreen/blur.h"
#include "framework/resources/image/image.h"
#include "host/gpu/layer_camera.h"

namespace velmo::loom {

class FormBase;
struct ImageTasks;

/// A picture that a screen draws parts of itself into, once a frame before the screen is drawn, and
/// then shows like any image. Its static content is drawn once and kept as meshes; its dynamic
/// content is drawn anew each time. Texts, balloons and touch areas are not part of the picture:
/// they go along with it and come to life when it is drawn.
///
/// The creator keeps the layer, and disposes it or lets go of it. Callbacks run on the UI thread;
/// calls from other threads wait for it.
class Offscreen {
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
  static const std::vector<Offscreen*>& All() { return offscreenList_; }

  /// Draws the layer at once instead of at its turn.
  void Render();
  /// Draws once into an image that exists. Not while the application draws.
  static void Render(const std::shared_ptr<Image>& image, RenderMethod render);

  /// None once the layer is disposed. A new size brings a new image.
  const std::shared_ptr<Image>& GetImage() const { return image_; }
  /// Of the texture, in pixels.
  int GetWidth() const { return image_ ? image_->GetWidth() : 0; }
  int GetHeight() const { return image_ ? image_->GetHeight() : 0; }
  int GetDensity() const { return density_; }
  /// Pixels to a logical unit, as far as the device allows.
  int GetUseDensity() const { return useDensity_; }
  /// All must be drawn anew.
  bool IsEmpty() const { return isEmpty_; }
  const GetLayoutMethod& GetLayout() const { return layout_; }
  /// The screen that lays the layer out and shows a world in it, or none; only to be compared.
  const FormBase* GetOwner() const { return owner_; }
  void SetOwner(const FormBase* owner) { owner_ = owner; }

  /// Gives every pixel this colour; depths stay.
  void Clear(int color);
  void Clear(int r, int g, int b, int a) { Clear(Graphics::GetColorOfRGB(r, g, b, a)); }

  // Static content. It runs by itself before the layer is first composed.
  void RenderStatics();
  /// Static content in parts, each with a transform of its own.
  void RenderMultiStatics(int id, const MultiRenderMethod& method);
  /// Draws on top of the static content without beginning it anew. Without a method, only what was
  /// removed from it goes.
  void RenderAlterStatics(const RenderMethod& method);

  // Where content lies, in logical units; a greater depth is nearer.
  void SetStaticsTransform(float x, float y, float depth, float scaleX, float scaleY);
  void SetStaticsTransform(const host::Matrix4& matrix);
  void SetMultiStaticsTransform(int id, int x, int y, int depth, float scaleX, float scaleY);
  void SetMultiStaticsTransform(int id, const host::Matrix4& matrix);
  void SetDynamicsTransform(float x, float y, float depth, float scaleX, float scaleY);
  void SetDynamicsTransform(const host::Matrix4& matrix) { dynamicTransform_ = matrix; }
  const host::Matrix4& GetDynamicsTransform() const { return dynamicTransform_; }

  /// Draws the dynamic meshes gathered so far.
  void Flush();

  /// Softens the picture. Texts and balloons that it had are dropped.
  void SetBlur(bool blur);
  bool IsBlur() const { return blur_; }

  /// Some layer is being composed.
  static bool IsRendering() { return rendering_; }
  /// Bits of a layer's depth buffer: 24 or 16, set by the canvas once it has looked.
  static inline int DepthBits = 0;
  static int GetDepthBits() { return DepthBits; }
  static void SetLowDepthScaling(float scale) { lowDepthScaling_ = scale; }
  static float GetLowDepthScaling() { return lowDepthScaling_; }
  bool UseLowDepthScaling() const { return useLowDepthScaling_; }
  void SetUseLowDepthScaling(bool use) { useLowDepthScaling_ = use; }

 private:
  class Drawing;
  class Pass;
  class TasksAside;
  struct Source {
    MeshManager* meshes;
    host::Matrix4 matrix;
    size_t next;  // of its layer meshes

    bool IsDone() const { return next >= meshes->LayerMeshes().size(); }
    const MeshManager::LayerMesh& Next() const { return meshes->LayerMeshes()[next]; }
  };

  Offscreen();
  static std::shared_ptr<Offscreen> Make(RenderMethod dynamicRender, int order);
  void CleanUp();
  host::Matrix4 PlaceAt(float x, float y, float depth, float scaleX, float scaleY) const;

  // offscreen_layout.cc
  void FollowLayout();
  void Resize(int width, int height, Image::Format format, Image::Filter filterMode);
  void MakeTexture(int width, int height, host::PixelFormat format);
  static int AdjustDensity(int width, int height, int density);

  // offscreen_statics.cc
  template <typename Draw>
  void DrawStatics(int id, bool anew, const Draw& draw);
  const host::Matrix4& GetStaticsTransform(size_t id) const;

  // offscreen_composition.cc
  void Compose();
  void CheckBrokenMeshes();
  bool DrawDynamics();
  void KeepShownImages() const;
  void CollectSources();
  void DrawMeshes();
  void PlaceTasks();

  // offscreen_blur.cc
  void KeepSharpPicture();
  void ApplyBlur();

  static inline std::vector<Offscreen*> offscreenList_;  // in the order of their creation
  static inline std::atomic<bool> rendering_ = false;
  static inline float lowDepthScaling_ = 1;

  RenderMethod dynamicRender_, staticRender_;
  GetLayoutMethod layout_;
  const FormBase* owner_ = nullptr;
  std::shared_ptr<Image> image_;
  std::shared_ptr<host::LayerCamera> camera_;
  std::unique_ptr<Graphics> graDynamics_, graStatics_;
  std::vector<host::Matrix4> staticTransform_{host::Matrix4()};  // by id
  host::Matrix4 staticTransformGen_, dynamicTransform_;
  int density_ = 1, useDensity_ = 1;
  bool isEmpty_ = true;
  bool leftOut_ = false;         // it changed while nothing was rasterised
  bool staticRendered_ = false;  // the static meshes are as they should be
  bool postRenderLock_ = false;  // composed already in this frame
  bool drawing_ = false;         // callbacks may be using what the layer owns
  bool dispose_ = false;
  bool useLowDepthScaling_ = true;

  std::vector<Source> sources_;
  std::vector<std::shared_ptr<Material>> lastRenderMaterials_;  // what the picture was drawn with
  std::unique_ptr<ImageTasks> otherTasks_;                      // see `DrawDynamics`
  std::vector<std::unique_ptr<ImageTasks>> staticTasks_;        // texts and balloons, by id

  bool blur_ = false;
  bool guiSkip_ = false;  // texts stay where they are drawn
};

}  // namespace velmo::loom
