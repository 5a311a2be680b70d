/*
 * Opens and closes drawing passes and finds out how many depth bits the device can use. A pass
 * draws into the caller's Graphics or, without one, into the canvas's own, which graphics_ marks
 * as open until ClosePass. BeginPaint pairs with EndPaint, and BeginAlterStaticRender, which
 * begins no mesh, with EndAlterStaticRender.
 */
#include "framework/graphics/graphics.h"
#include "framework/graphics/offscreen/offscreen.h"
#include "framework/graphics/text/font.h"
#include "framework/input/canvas/canvas.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/resources/image/image.h"
#include "framework/settings/config.h"

namespace velmo::loom {
namespace {

/// Whether every row of the picture differs from the one above it.
bool RowsAlternate(Image& picture) {
  const int x = picture.GetWidth() / 2;
  for (int y = 1; y < picture.GetHeight(); ++y) {
    if (picture.GetRGBPixel(x, y) == picture.GetRGBPixel(x, y - 1)) return false;
  }
  return true;
}

}  // namespace

Graphics* Canvas::OpenPass(Graphics* g, int meshId, bool beginMesh) {
  if (!g) {
    // The canvas's own pass cannot be nested: a second request gets null until the first is
    // closed.
    if (graphics_) return nullptr;
    if (!graphicsBuffer_) graphicsBuffer_ = std::make_unique<Graphics>();
    g = graphics_ = graphicsBuffer_.get();
    g->Init(nullptr);
  }
  if (beginMesh) g->BeginMesh(meshId);
  g->ResetRender();
  if (!defaultFont_) defaultFont_ = std::make_unique<Font>();
  g->SetFont(*defaultFont_);
  if (meshId != -1 && !g->IsRenderGUIMode()) g->SetCurrentMeshManager(meshId);
  Graphics::SetCurrent(g);
  return g;
}

void Canvas::ClosePass(Graphics& g) {
  g.EndGLRender(true);
  // A caller's Graphics is left undisposed; only the canvas's own is given up here.
  if (&g != graphics_) return;
  g.Dispose(true);
  graphics_ = nullptr;
}

Graphics* Canvas::BeginPaint(Graphics* g, int meshId) {
  return OpenPass(g, meshId, true);
}

Graphics* Canvas::BeginAlterStaticRender(Graphics* g, int meshId) {
  return OpenPass(g, meshId, false);
}

void Canvas::EndPaint() {
  if (graphics_) EndPaint(*graphics_, -1);
}

void Canvas::EndPaint(Graphics& g, int meshId) {
  g.EndMesh(meshId);
  ClosePass(g);
}

void Canvas::EndAlterStaticRender(Graphics& g, int meshId) {
  g.EndAlterRender(meshId);
  ClosePass(g);
}

void Canvas::ProbeDepth() {
  const auto setBits = [](int bits) { Graphics::DepthBits = Offscreen::DepthBits = bits; };
  if (!VelmoPlugin::SupportsDepth24() || Config::LOWDEPTH_TEST) return setBits(16);
  // Set before drawing, so that the test runs at 24 bits; a failed test falls back to 16.
  setBits(24);

  // Thirty-two pictures, each over the one before, leave one row of each to be seen; where the
  // device confuses their depths, neighbouring rows come out alike.
  constexpr int kSize = 32;
  const auto make = [](int color) {
    auto image = Image::CreateImage(kSize, kSize, Image::Format::RGB24, Image::Filter::Point);
    image->Clear(color);
    return image;
  };
  const std::shared_ptr<Image> rows[] = {make(Graphics::RED), make(Graphics::LIME)};
  const auto picture = make(Graphics::BLACK);
  Offscreen::Render(picture, [&rows](Graphics& g, Offscreen& offscreen) {
    offscreen.Clear(Graphics::BLACK);
    // Each picture starts one row lower and covers all below, so row 0 should stay red, row 1
    // lime, row 2 red and so on.
    for (int row = 0; row < kSize; ++row) g.DrawImage(rows[row % 2], 0, static_cast<float>(row));
    return true;
  });
  if (!RowsAlternate(*picture)) setBits(16);
  for (const auto& image : {rows[0], rows[1], picture}) image->Dispose();
}

}  // namespace velmo::loom
