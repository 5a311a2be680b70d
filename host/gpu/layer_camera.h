#pragma once

#include <functional>
#include <memory>

#include "host/gpu/texture.h"

namespace host {

/// Renders a layer with a texture of its own once a frame, before the screen is drawn. Cameras
/// render by ascending order; of two with the same order the older comes first. They live on the UI
/// thread. One in a `std::shared_ptr` may be let go by its own callbacks.
class LayerCamera : public std::enable_shared_from_this<LayerCamera> {
 public:
  explicit LayerCamera(float order);
  ~LayerCamera();
  LayerCamera(const LayerCamera&) = delete;
  LayerCamera& operator=(const LayerCamera&) = delete;

  /// Depths from 0 (front) to this are told apart; with 24 bits, steps of 1/8 still count.
  static constexpr float kDepthRange = 2097152;

  /// Runs once a frame after all updates, to lay out and resize.
  std::function<void()> on_layout;
  /// Runs with the target set, its depth and stencil cleared and the view on its pixels, y upwards.
  std::function<void()> on_render;
  /// Runs after `on_render`, for effects over the finished picture.
  std::function<void()> on_rendered;

  void SetTarget(std::shared_ptr<RenderTexture> target) { target_ = std::move(target); }
  const std::shared_ptr<RenderTexture>& Target() const { return target_; }

  /// Renders now instead of at the camera's turn.
  void Render();

  static void LayoutAll();
  static void RenderAll();

 private:
  float order_;
  std::shared_ptr<RenderTexture> target_;
};

}  // namespace host
