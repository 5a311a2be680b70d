#pragma once

#include <memory>
#include <string>

#include "host/gpu/shader.h"

namespace velmo::loom {

class Image;

/// A shader with the image that it samples and the colour that it mixes in. All that is drawn alike
/// shares one material, and meshes are gathered by it.
class Material {
 public:
  /// `image` is none for shapes.
  Material(std::shared_ptr<const host::Shader> shader, const std::shared_ptr<Image>& image);

  const std::shared_ptr<const host::Shader>& GetShader() const { return look_.shader; }
  /// None for shapes, and once the image is gone.
  std::shared_ptr<Image> GetImage() const { return image_.lock(); }

  /// Ready to draw with, sampling the image's texture of this moment. A disposed material lives
  /// again.
  const host::Material& GetMaterial();
  /// The next immediate draws use this material.
  void SetPass();

  /// What a translucent blend colour mixes into the picture.
  void SetBlendColor(const host::Color& color, float strength);

  /// Orders meshes: what has the smaller number is drawn first.
  int RenderQueue() const { return look_.shader->render_queue + renderQueueOffset_; }
  int RenderQueueOffset() const { return renderQueueOffset_; }
  void SetRenderQueueOffset(int offset) { renderQueueOffset_ = offset; }

  void Dispose();
  bool IsDisposed() const { return isDisposed_; }
  /// Disposed itself, or drawn from an image that is.
  bool IsBroken() const;

  int NotAccessFrame = 0;  // sweeps of the cache since it was last drawn
  bool UntiColor = false;  // the shader reads no vertex colours

 private:
  host::Material look_;
  std::weak_ptr<Image> image_;
  bool hasImage_;
  int renderQueueOffset_ = 0;
  bool isDisposed_ = false;
};

}  // namespace velmo::loom
