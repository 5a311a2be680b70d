/*
 * Builds the names under which draw calls and meshes are logged, and passes them on to the
 * overloads that take a name.
 */
#include "framework/graphics/mesh/material.h"
#include "framework/resources/image/image.h"
#include "framework/util/log.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

std::u16string NameOf(const Image& image) {
  return image.GetName().empty() ? u"unknown" : image.GetName();
}

}  // namespace

void Log::AddLogDrawCall(const Image& image, int32_t count) {
  AddLogDrawCall(NameOf(image), count);
}

void Log::AddLogDrawCall(const Material* material, int32_t count) {
  if (!material) return AddLogDrawCall(u"null", count);
  const std::string& shader = material->GetShader().name;
  // The name reads as queue, shader and, if there is one, image, such as "3000 Sprite : unknown"
  // for an unnamed image.
  std::u16string name = JInteger::ToString(material->RenderQueue()) + u" ";
  name.append(shader.begin(), shader.end());
  if (const auto image = material->GetImage()) name += u" : " + NameOf(*image);
  AddLogDrawCall(name, count);
}

void Log::AddLogMesh(const Image& image, float x, float y, float z) {
  AddLogMesh(NameOf(image), x, y, z);
}

}  // namespace velmo::loom
