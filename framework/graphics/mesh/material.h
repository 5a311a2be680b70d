#pragma once

#include <memory>

#include "host/gpu/shader.h"

namespace velmo::loom {

class Image;

/// A shader with the image that it samples and the colour that it mixes in. All that is drawn alike
/// shares one material, and meshes are gathered by it.
class Material {
 public:
  /// What tells the materials of one image apart.
  struct Look {
    std::shared_ptr<const host::Shader> shader;
    int blendColor = -1;  // 0xAARRGGBB, for shaders that mix one in
    int queueOffset = 0;

    bool operator==(const Look&) const = default;
  };

  /// `image` is none for shapes.
  Material(Look look, const std::shared_ptr<Image>& image);

  const Look& GetLook() const { return look_; }
  const host::Shader& GetShader() const { return *look_.shader; }
  /// None for shapes, and once the image is gone.
  std::shared_ptr<Image> GetImage() const { return image_.lock(); }
  /// Whether it was made for this image, or for none.
  bool IsFor(const std::shared_ptr<Image>& image) const;

  /// Ready to draw with: the image's texture is that of this moment. A disposed material lives
  /// again.
  host::Material GetMaterial();
  /// The next immediate draws use this material.
  void SetPass();

  /// Orders meshes: what has the smaller number is drawn first.
  int RenderQueue() const { return look_.shader->render_queue + look_.queueOffset; }
  /// The shader reads no vertex colours.
  bool UntiColor() const { return !look_.shader->vertex_color; }

  void Dispose() { isDisposed_ = true; }
  bool IsDisposed() const { return isDisposed_; }
  /// It can't be drawn any more: it or its image is disposed.
  bool IsBroken() const;

  int NotAccessFrame = 0;  // sweeps of the cache since it was last drawn

 private:
  Look look_;
  std::weak_ptr<Image> image_;
  bool hasImage_;
  bool isDisposed_ = false;
};

}  // namespace velmo::loom
