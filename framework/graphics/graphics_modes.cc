/*
 * Turns render and blend modes into the passes and colours that drawing works with. GetRenderPass
 * splits the current mode into passes; a PassScope puts the mode of one pass in force, and its
 * ImageColor and ShapeColor scale colours to match, while GetPassMaterial finds the material. The
 * setters clear renderCache_, whereas PassScope changes the modes only for its lifetime and leaves
 * the cache alone.
 */
#include "framework/graphics/graphics.h"
#include "framework/graphics/graphics_scopes.h"
#include "framework/graphics/mesh/material_manager.h"
#include "framework/resources/image/image.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

float Share(int ratio) {
  return static_cast<float>(ratio) / 255;
}

}  // namespace

void Graphics::SetRenderMode(int op, int srcRatio) {
  // One ratio is enough for plain mixing: 100 gives 100 and 155. Other operations keep the whole
  // target.
  SetRenderMode(op, srcRatio, op == OP_ADD ? 255 - srcRatio : 255);
}

void Graphics::SetRenderMode(int op, int srcRatio, int dstRatio) {
  // 128 and 128 are meant as halves, which add up to 255.
  if (op == OP_ADD && srcRatio + dstRatio == 256) --dstRatio;
  renderMode_ = {op, srcRatio, dstRatio};
  renderCache_ = {};
}

void Graphics::PushRenderMode() {
  renderModeStack_.push_back(renderMode_);
}

void Graphics::PushRenderMode(int op, int srcRatio, int dstRatio) {
  PushRenderMode();
  SetRenderMode(op, srcRatio, dstRatio);
}

void Graphics::PopRenderMode() {
  if (const auto mode = PopFrom(renderModeStack_)) {
    // Goes around SetRenderMode, since the stored ratios have been adjusted already.
    renderMode_ = *mode;
    renderCache_ = {};
  }
}

void Graphics::SetBlendMode(int mode, int color) {
  if (mode < BLEND_NONE || mode > BLEND_GRAYSCALE) {
    // Thrown before the mode is stored, so the old one stays in force.
    throw ArgumentException(u"There are the blend modes 0 to 3.");
  }
  blendMode_ = {mode, color};
  renderCache_ = {};
}

void Graphics::PushBlendMode() {
  blendModeStack_.push_back(blendMode_);
}

void Graphics::PushBlendMode(int mode, int color) {
  PushBlendMode();
  SetBlendMode(mode, color);
}

void Graphics::PopBlendMode() {
  if (const auto blend = PopFrom(blendModeStack_)) {
    blendMode_ = *blend;
    renderCache_ = {};
  }
}

void Graphics::SetMaterial(std::shared_ptr<Material> material) {
  // Null lifts the override, and GetRenderPass splits modes again.
  renderForceMaterial_ = std::move(material);
  renderCache_ = {};
}

Graphics::RenderPasses Graphics::GetRenderPass(Image* image) const {
  RenderPasses result;
  const auto add = [&](const RenderPass& pass) { result.passes[result.count++] = pass; };
  const auto& [op, source, target] = renderMode_;
  if (renderForceMaterial_) {
    add({});
    return result;
  }
  if (setFigureClip_ || renderMode_.IsReplace() || (op != OP_ADD && op != OP_SUB)) {
    add({.colorRatio = source});
  } else if (source + target == 255) {
    // Ratios that add up to 255 are ordinary alpha mixing, so one pass does it.
    add({.mode = renderMode_, .alphaRatio = source});
  } else {
    // No single alpha fits other sums, so the first pass only darkens the target and the second
    // brings in the source. 200 and 200 give {op, 0, 200} with alpha 55, then {op, 200, 255} with
    // alpha 200. A target of 255 needs no darkening, and a source of 0 has nothing to bring in.
    if (target <= 254) add({.mode = RenderMode{op, 0, target}, .alphaRatio = 255 - target});
    if (source >= 1) add({.mode = RenderMode{op, source, 255}, .alphaRatio = source});
  }
  // Meshes sort by material, so an image with both kinds of pixels draws its opaque ones first.
  if (image && !IsRenderGUIMode() && image->GetAlphaType() == Image::ALPHATYPE_OPATRANS) {
    // Fixed before the loop, because add raises result.count. Two passes become four: both with
    // order 1, then both with order 2.
    const size_t count = result.count;
    for (size_t i = 0; i < count; ++i) {
      result.passes[i].opaqueTransOrder = 1;
      add(result.passes[i]);
      result.passes[count + i].opaqueTransOrder = 2;
    }
  }
  return result;
}

const std::shared_ptr<Material>& Graphics::GetPassMaterial(const RenderPass& pass,
                                                           const std::shared_ptr<Image>& image,
                                                           std::span<const host::Color> colors,
                                                           float alpha) const {
  MaterialManager& materials = MaterialManager::GetInstance();
  if (renderForceMaterial_) return materials.GetMaterial(renderForceMaterial_, image);
  return materials.GetMaterial(*this, image, colors, alpha, false, pass.opaqueTransOrder);
}

Graphics::PassScope::PassScope(Graphics& g, const RenderPass& pass)
    : g_(g), pass_(pass), renderMode_(g.renderMode_), blendMode_(g.blendMode_) {
  if (pass.mode) g.renderMode_ = *pass.mode;
  // The tint belongs to what is drawn, not to the darkening beneath it.
  if (pass.IsTargetOnly() && g.blendMode_.mode == BLEND_COLOR) g.blendMode_ = {};
}

Graphics::PassScope::~PassScope() {
  g_.renderMode_ = renderMode_;
  g_.blendMode_ = blendMode_;
}

host::Color Graphics::PassScope::ImageColor(host::Color color) const {
  color.a *= Share(pass_.alphaRatio);
  const bool lit = g_.blendMode_.mode == BLEND_LIGHT;
  const host::Color light = lit ? ArgbToColor(g_.blendMode_.color) : host::kWhite;
  // A light's own alpha dims it: alpha 0.5 and red 0.8 take a red of 1 to 0.4 at full colorRatio.
  // The alpha of the result is not touched by the light.
  const float ratio = Share(pass_.colorRatio) * light.a;
  return {color.r * ratio * light.r, color.g * ratio * light.g, color.b * ratio * light.b, color.a};
}

host::Color Graphics::PassScope::ShapeColor(host::Color color) const {
  if (g_.blendMode_.mode == BLEND_COLOR) {
    const host::Color tint = ArgbToColor(g_.blendMode_.color);
    // A tint alpha of 0.25 takes 1 a quarter of the way to 0, which gives 0.75; the shape's own
    // alpha stays.
    const auto mix = [&tint](float from, float to) { return from * (1 - tint.a) + to * tint.a; };
    color = {mix(color.r, tint.r), mix(color.g, tint.g), mix(color.b, tint.b), color.a};
  }
  return ImageColor(color);
}

}  // namespace velmo::loom
