#pragma once

#include <array>
#include <memory>
#include <optional>
#include <vector>

#include "framework/input/surface/surface_base.h"

namespace velmo::loom {

/// Owns the touch surfaces. Once an update step it offers the touches to the areas of all surfaces,
/// the topmost first; once a paint it opens the surfaces for registration, draws them and closes
/// them again. The game derives its own manager, which makes the surfaces and lays them out. UI
/// thread only.
class SurfaceManagerBase {
 public:
  using SurfaceList = std::vector<std::shared_ptr<SurfaceBase>>;

  virtual ~SurfaceManagerBase();
  SurfaceManagerBase(const SurfaceManagerBase&) = delete;
  SurfaceManagerBase& operator=(const SurfaceManagerBase&) = delete;

  /// The surface that is being drawn, or none.
  static SurfaceBase* CurrentSurface() { return currentSurface_; }
  /// In drawing order.
  const SurfaceList& GetSurfaceList() const { return surfaceList_; }

  /// Places every surface afresh for the screen as it is.
  virtual void AdjustSurfaceLayout() = 0;
  void DoAdjustSurfaceLayout();

  void ClearTouchComponent();
  void DoEvents();

  // One paint, in this order.
  void BeginTouchRegist(Graphics& g);
  virtual void Draw(Graphics& g);
  void EndTouchRegist(Graphics& g);
  /// Shows the touch areas, for developers.
  virtual void DrawComponents(Graphics& g);

  /// x, y, width and height of all surfaces together.
  std::array<int, 4> GetBoundingRect() const;

  void OnKeyDown(int key);
  void OnKeyDown(host::Key keyCode, const KeyEvent& evt);
  void OnKeyUp(host::Key keyCode, const KeyEvent& evt);

  /// Whether an area that takes right clicks lies under the point, in pixels of the screen.
  bool CheckTouchRightComponent(int x, int y);

  // The window does not rotate.
  void CheckScreenRotation() {}
  void CheckScreenRotation(bool /*skip*/) {}
  void DisposeRotatingBuffer() {}
  bool IsRotating() const { return false; }
  bool CheckRotatingBuffer() const { return false; }
  bool CheckNativeRotation() const { return true; }

  /// Draws the surfaces at once instead of through meshes.
  static void SetAutoGLRender(bool use, bool clipEnable) {
    autoGLRender_ = use;
    autoGLRenderClipEnable_ = clipEnable;
  }
  static bool IsAutoGLRender() { return autoGLRender_; }

  /// What the screen's rounded edges take, in pixels: 0 left, 1 top, 2 right, 3 bottom. The bottom
  /// is painted over.
  static void UpdateAutoSafeArea();
  static int GetAutoSafeArea(int safeIndex);

 protected:
  SurfaceManagerBase();

  SurfaceList surfaceList_;

 private:
  static inline SurfaceBase* currentSurface_ = nullptr;
  static inline bool autoGLRender_ = false, autoGLRenderClipEnable_ = false;
  static inline std::optional<std::array<int, 4>> safeArea_;

  /// All areas, by priority and, among equal ones, in the order in which they are drawn.
  void GatherComponents();
  /// A pad's button shown on an area clicks it, once.
  static bool PressButton(const std::shared_ptr<TouchComponent>& area);

  static bool IsDrawAutoSafeArea();
  void DrawSurface(Graphics& g, SurfaceBase& surface);

  TouchComponents components_;  // kept for its memory
};

}  // namespace velmo::loom
