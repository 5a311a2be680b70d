/*
 * Draws lists of triangles, textured or plain, in the passes that the render mode asks for.
 * DrawPolygons moves the points to target pixels and the texels to UVs once, then recolours the
 * same buffer for each pass and has EmitPolygons draw it at once or add it to a mesh.
 * DrawImageRepeat hands it a quad whose texture repeats, while FillTriangle goes through
 * EmitShape. The vertex buffers are members that the next draw overwrites, so nothing may hold on
 * to them.
 */
#include <algorithm>
#include <array>

#include "framework/graphics/graphics.h"
#include "framework/graphics/graphics_scopes.h"
#include "framework/graphics/mesh/material.h"
#include "framework/resources/atlas/image_atlas.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "framework/util/math/velmo_math.h"
#include "framework/util/profiler.h"

namespace velmo::loom {
namespace {

// Reads the first vertex unasked, so the span must not be empty.
host::Vector2 UpperLeft(std::span<const host::Vector3> verticies, float expand) {
  host::Vector2 corner{verticies[0].x, verticies[0].y};
  for (const host::Vector3& vertex : verticies) {
    corner = {std::min(corner.x, vertex.x), std::min(corner.y, vertex.y)};
  }
  // DrawBitmap grows its target by this same half on each side; here it is taken back in. A corner
  // at (3, 5) with an expand of 1 gives (3.5, 5.5).
  return {corner.x + expand / 2, corner.y + expand / 2};
}

/// The opacity that decides how the whole polygon is blended.
float MeanAlpha(std::span<const host::Vertex> verticies) {
  float sum = 0;
  for (const host::Vertex& vertex : verticies) sum += vertex.color.a;
  const float mean = sum / static_cast<float>(verticies.size());
  // Rounding in the sum can leave an opaque polygon just short of 1, which would have it blended
  // as translucent. An even alpha of 254/255 is about 0.996 and stays as it is.
  return mean >= 0.999f ? 1 : mean;
}

int TexelArea(std::span<const host::Vector2> texCoords, std::span<const int> indicies) {
  int area = 0;
  // Adding 2 to the index, rather than taking it from the unsigned size, keeps short lists from
  // wrapping around; an incomplete last triple is left out.
  for (size_t i = 0; i + 2 < indicies.size(); i += 3) {
    const auto corner = [&](size_t k) { return texCoords[static_cast<size_t>(indicies[i + k])]; };
    const host::Vector2 a = corner(0), b = corner(1), c = corner(2);
    // Each triangle loses its fraction before the sum, so two of 7.5 texels count as 14.
    area += static_cast<int>(VelmoMath::GetTriangleArea(a.x, a.y, b.x, b.y, c.x, c.y));
  }
  return area;
}

/// The image that has the pixels, and where in it they begin.
struct Source {
  std::shared_ptr<Image> image;
  host::Vector2 place;

  static Source Of(const std::shared_ptr<Image>& image) {
    // Without a valid region the image is its own source, and a null image passes through for
    // plain polygons.
    if (!image || !image->Region() || !image->Region()->Valid) return {image, {}};
    const AtlasRegion& region = *image->Region();
    std::shared_ptr<Image> atlas = region.Atlas->GetImage();
    // The atlas is shared, and the passes are chosen by its alpha type, so each draw from it has
    // to set that of its own image first.
    atlas->SetAlphaType(image->GetAlphaType());
    return {std::move(atlas), {static_cast<float>(region.X), static_cast<float>(region.Y)}};
  }

  host::Vector2 ToUv(const host::Vector2& texel) const {
    const auto width = static_cast<float>(image->GetImage()->Width());
    const auto height = static_cast<float>(image->GetImage()->Height());
    // Texels count downwards and v upwards. In an atlas 256 high, row 16 of a region at Y 64 has v
    // = (256 - 16 - 64) / 256 = 0.6875.
    return {(texel.x + place.x) / width, (height - texel.y - place.y) / height};
  }
};

}  // namespace

void Graphics::FillTriangle(float x1, float y1, float x2, float y2, float x3, float y3) {
  // Taken before the scope below, which gets x1 and y1 by reference and may move them; the other
  // corners then follow the first.
  const host::Vector2 second{x2 - x1, y2 - y1}, third{x3 - x1, y3 - y1};
  const MatrixScope scope(*this, x1, y1);
  UpdateGLClip();
  shapeVerticies_.clear();
  AddShapePoint({x1, y1});
  AddShapePoint({x1 + second.x, y1 + second.y});
  AddShapePoint({x1 + third.x, y1 + third.y});
  EmitShape(u"* FillTriangle", shapeVerticies_, std::array{0, 1, 2});
  CountShape();
}

void Graphics::FillTriangle(float x1, float y1, float x2, float y2, float x3, float y3, int color) {
  const ColorScope scope(*this, color);
  FillTriangle(x1, y1, x2, y2, x3, y3);
}

void Graphics::DrawPolygons(const std::shared_ptr<Image>& image, const Polygons& polygons) {
  const size_t count = polygons.verticies.size();
  if (count == 0) return;
  const auto sample = Profiler::BeginSample("DrawPolygons");

  // The fallback is worked out even when a pivot is given, which is why an empty list has to
  // return before this.
  host::Vector2 pivot = polygons.pivot.value_or(UpperLeft(polygons.verticies, imageExpand_));
  const host::Vector2 from = pivot;
  const MatrixScope matrix(*this, pivot.x, pivot.y);
  // How far the scope moved the pivot; every vertex is moved along with it.
  const host::Vector2 shift{pivot.x - from.x, pivot.y - from.y};

  const Source source = Source::Of(image);
  if (source.image) source.image->CheckUse();
  const bool textured = source.image && source.image->GetImage() && !polygons.texCoords.empty();
  // An image without a texture or texture coordinates draws nothing. Only a null image means a
  // plain polygon.
  if (source.image && !textured) return;

  std::vector<host::Vertex>& verticies = polygonVerticies_;
  verticies.resize(count);
  for (size_t i = 0; i < count; ++i) {
    const host::Vector3& fromVertex = polygons.verticies[i];
    const host::Vector2 pixel = GetTransPointGL(fromVertex.x + shift.x, fromVertex.y + shift.y);
    verticies[i].position = {pixel.x, pixel.y, fromVertex.z};
    if (textured) verticies[i].uv = source.ToUv(polygons.texCoords[i]);
  }

  const QueueScope queue(*this, textured ? image->RenderQueue() : 0);
  UpdateGLClip();
  // White leaves the texels their own colours, so the context's colour doesn't tint an image.
  const host::Color plain = textured ? host::kWhite : ArgbToColor(color_);
  for (const RenderPass& pass : GetRenderPass(source.image.get())) {
    const PassScope scope(*this, pass);
    for (size_t i = 0; i < count; ++i) {
      const host::Color color = polygons.colors.empty() ? plain : ArgbToColor(polygons.colors[i]);
      // Set anew in each pass, from the given colour and not from the last pass's result, so that
      // the passes don't add up.
      verticies[i].color = textured ? scope.ImageColor(color) : scope.ShapeColor(color);
    }
    EmitPolygons(pass, source.image, polygons.indicies);
  }
  if (!textured) return CountShape();
  if (Config::COUNT_ENABLE) CountImage(*image, TexelArea(polygons.texCoords, polygons.indicies));
  image->Stamp();
}

void Graphics::EmitPolygons(const RenderPass& pass, const std::shared_ptr<Image>& source,
                            std::span<const int> indicies) {
  polygonColors_.clear();
  for (const host::Vertex& vertex : polygonVerticies_) polygonColors_.push_back(vertex.color);
  // One material serves the whole polygon, so the mean alpha decides the blending even where the
  // vertices differ.
  const std::shared_ptr<Material>& material =
      GetPassMaterial(pass, source, polygonColors_, MeanAlpha(polygonVerticies_));
  if (IsRenderGUIMode()) {
    material->SetPass();
    ApplyClip();
    host::Renderer::Get().Draw(host::Primitive::kTriangles, polygonVerticies_, indicies);
    if (!Log::IsLoggingDrawCall) return;
    if (source) return Log::AddLogDrawCall(*source, 1);
    return Log::AddLogDrawCall(u"unknown", 1);
  }
  MeshBuilder& builder = GetMeshBuilder(material);
  // Must precede the vertices: the indices count from 0 for each polygon, though the builder may
  // hold earlier ones.
  builder.ReadyAddition();
  for (const host::Vertex& vertex : polygonVerticies_) {
    builder.AddVertex(vertex.position, vertex.uv, vertex.color);
  }
  builder.AddIndicies(indicies);
}

void Graphics::DrawImageRepeat(const std::shared_ptr<Image>& image, float x, float y, int sx,
                               int sy, int width, int height) {
  if (!image) return static_cast<void>(Log::Info(u"DrawImageRepeat: there is no image"));
  image->CheckUse();
  // UVs beyond 1 then start over: a texture 64 wide, drawn 160 wide from sx 0, runs from u 0 to
  // 2.5. The wrap stays set afterwards.
  if (const auto& texture = image->GetImage()) texture->SetWrap(host::Wrap::kRepeat);
  const auto u = static_cast<float>(sx), v = static_cast<float>(sy);
  const auto w = static_cast<float>(width), h = static_cast<float>(height);
  const host::Vector3 corners[] = {{x, y, 0}, {x + w, y, 0}, {x + w, y + h, 0}, {x, y + h, 0}};
  const host::Vector2 source[] = {{u, v}, {u + w, v}, {u + w, v + h}, {u, v + h}};
  static constexpr int kTriangles[] = {0, 1, 2, 0, 2, 3};
  DrawPolygons(image, {.verticies = corners, .texCoords = source, .indicies = kTriangles});
}

}  // namespace velmo::loom
