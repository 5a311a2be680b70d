/*
 * Caches materials in one table per image, keyed within it by their look; shapes and clears share
 * the table of the null key. Lookups reduce their arguments to a look and an image, create what is
 * absent and reset its age. Materials leave when their image goes, when they aren't asked for over
 * many sweeps, or on Clear. They are disposed before they are dropped, because whoever still holds
 * a pointer learns of it by that flag.
 */
#include "framework/graphics/mesh/material_manager.h"

#include <algorithm>

#include "framework/graphics/graphics.h"
#include "framework/graphics/mesh/shader_builder.h"
#include "framework/resources/image/image.h"

namespace velmo::loom {
namespace {

constexpr int kMostSweeps = 50, kMostUntiColorSweeps = 499;  // without being drawn

void DisposeAll(const auto& materials) {
  for (const auto& [look, material] : materials) material->Dispose();
}

}  // namespace

MaterialManager& MaterialManager::GetInstance() {
  static MaterialManager manager;
  return manager;
}

size_t MaterialManager::Hash::operator()(const Material::Look& look) const {
  size_t hash = std::hash<const host::Shader*>()(look.shader.get());
  for (const int part : {look.blendColor, look.queueOffset}) {
    hash = hash * 31 + static_cast<size_t>(part);
  }
  return hash;
}

const MaterialManager::MaterialPtr& MaterialManager::GetMaterial(
    const Graphics& g, const std::shared_ptr<Image>& image, std::span<const host::Color> colors,
    float alpha, bool clipRegion, int opaTransOrder) {
  ShaderBuilder builder;
  builder.Init(g, image.get(), colors, alpha, clipRegion, opaTransOrder);
  // A colour that the shader doesn't mix in is keyed as -1, so changing it makes no second
  // material.
  const int blendColor = builder.useBlendColor ? g.GetBlendColor() : -1;
  return GetMaterial(
      {ShaderManager::GetInstance().Find(builder.GetNameId()), blendColor, g.GetRenderQueue()},
      image);
}

const MaterialManager::MaterialPtr& MaterialManager::GetMaterial(
    const Graphics& g, const std::shared_ptr<Image>& image, std::span<const host::Color> colors,
    bool clipRegion) {
  float alpha = 1;
  // The first alpha from 0.01 to below 0.99 wins: 1, 0, 0.5 gives 0.5. Failing that the last one
  // below 0.01 counts, so 1, 0 gives 0, and opaque colours alone give 1.
  for (const host::Color& color : colors) {
    if (color.a >= 0.99f) continue;
    alpha = color.a;
    if (alpha >= 0.01f) break;
  }
  return GetMaterial(g, image, colors, alpha, clipRegion, -1);
}

const MaterialManager::MaterialPtr& MaterialManager::GetMaterial(const Graphics& g,
                                                                 host::Renderer::ClearMask clear) {
  const int id = ShaderBuilder::GetClearId(clear);
  return GetMaterial(
      {.shader = ShaderManager::GetInstance().Find(id), .queueOffset = g.GetRenderQueue()},
      nullptr);
}

const MaterialManager::MaterialPtr& MaterialManager::GetMaterial(
    const Material::Look& look, const std::shared_ptr<Image>& image) {
  MaterialPtr& material = TableFor(image).materials[look];
  if (!material) material = std::make_shared<Material>(look, image);
  material->NotAccessFrame = 0;
  // This refers to the pointer inside the table, so a caller must copy it to keep it past a sweep
  // or Clear.
  return material;
}

const MaterialManager::MaterialPtr& MaterialManager::GetMaterial(
    const MaterialPtr& material, const std::shared_ptr<Image>& image) {
  if (!material->IsFor(image)) return GetMaterial(material->GetLook(), image);
  material->NotAccessFrame = 0;
  return material;
}

MaterialManager::Table& MaterialManager::TableFor(const std::shared_ptr<Image>& image) {
  const auto found = materlas_.find(image.get());
  if (found != materlas_.end()) {
    Table& table = found->second;
    if (!image || !table.image.expired()) return table;
    DisposeAll(table.materials);  // those of a former image at the same place in memory
    table = {image, {}};
    return table;
  }
  if (materlas_.size() >= sweepAt_) {
    RemoveDisposedImages();
    // With 80 tables left the next sweep waits for 160, unless the threshold is higher already; it
    // never falls.
    sweepAt_ = std::max(sweepAt_, materlas_.size() * 2);
  }
  return materlas_.try_emplace(image.get(), Table{image, {}}).first->second;
}

void MaterialManager::RemoveDisposedImages() {
  std::erase_if(materlas_, [](const auto& entry) {
    // Shapes have no image to lose, so their table stays and its materials go by age.
    if (!entry.first) return false;
    const std::shared_ptr<Image> image = entry.second.image.lock();
    if (image && !image->IsDisposed()) return false;
    DisposeAll(entry.second.materials);
    return true;
  });
}

void MaterialManager::RemoveInvalidMaterials() {
  RemoveDisposedImages();
  for (auto& [image, table] : materlas_) {
    for (auto it = table.materials.begin(); it != table.materials.end(); ++it) {
      Material& material = *it->second;
      const int most = material.UntiColor() ? kMostUntiColorSweeps : kMostSweeps;
      // A material not asked for goes on sweep 51, or on sweep 500 if its shader reads no vertex
      // colours.
      if (++material.NotAccessFrame <= most) continue;
      material.Dispose();
      table.materials.erase(it);
      // Leaving the loop also keeps the erased iterator from being advanced. The materials after
      // it don't age in this sweep.
      break;  // one a sweep spreads the cost of making them again
    }
  }
}

void MaterialManager::Clear() {
  for (const auto& [image, table] : materlas_) DisposeAll(table.materials);
  materlas_.clear();
}

}  // namespace velmo::loom
