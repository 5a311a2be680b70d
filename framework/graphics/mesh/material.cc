/*
 * Ties a shader and its colour to an image without keeping that image alive, and builds the host
 * material afresh on each request.
 */
#include "framework/graphics/mesh/material.h"

#include "framework/graphics/graphics.h"
#include "framework/resources/image/image.h"
#include "host/gpu/renderer.h"

namespace velmo::loom {

Material::Material(Look look, const std::shared_ptr<Image>& image)
    : look_(std::move(look)), image_(image), hasImage_(image != nullptr) {}

bool Material::IsFor(const std::shared_ptr<Image>& image) const {
  // The check of `image` matters: once the image is gone GetImage gives null, which would
  // otherwise equal a null argument.
  return hasImage_ ? image && GetImage() == image : !image;
}

host::Material Material::GetMaterial() {
  isDisposed_ = false;
  host::Material material{.shader = look_.shader, .tint = Graphics::RgbToColor(look_.blendColor)};
  material.tint_strength = Graphics::ArgbToColor(look_.blendColor).a;
  if (const std::shared_ptr<Image> image = GetImage()) material.texture = image->GetImage();
  return material;
}

void Material::SetPass() {
  host::Renderer::Get().SetMaterial(GetMaterial());
}

bool Material::IsBroken() const {
  if (isDisposed_) return true;
  if (!hasImage_) return false;
  const std::shared_ptr<Image> image = GetImage();
  return !image || image->IsDisposed();
}

}  // namespace velmo::loom
