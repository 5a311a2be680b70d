/*
 * Softens a texture by shrinking it, drawing it through freshly borrowed targets a few times, and
 * stretching the result over the destination. All steps are the same four-tap draw and differ only
 * in the spread and in the size of the target.
 */
#include "framework/graphics/offscreen/blur.h"

#include <algorithm>

#include "host/gpu/renderer.h"

namespace velmo::loom {
namespace {

void DrawFourTaps(host::Texture& source, const Blur::Target& destination, float spread) {
  const host::RendererScope scope;
  host::Renderer::Get().SetTarget(destination);
  host::Renderer::Get().DrawFourTaps(source, spread);
}

}  // namespace

void Blur::Render(host::Texture& source, const Target& destination) const {
  // A side shorter than 4 would divide to 0, hence the floor of 1.
  const int width = std::max(source.Width() / 4, 1), height = std::max(source.Height() / 4, 1);
  const auto borrow = [&] {
    auto target = host::RenderTexture::Temporary(width, height);
    target->SetFilter(host::Filter::kBilinear);
    return target;
  };
  auto softened = borrow();
  DownSample4x(source, softened);
  for (int i = 0; i < iterations; ++i) {
    auto next = borrow();
    FourTapCone(*softened, next, i);
    softened = std::move(next);
  }
  Copy(*softened, destination);
}

void Blur::DownSample4x(host::Texture& source, const Target& destination) {
  DrawFourTaps(source, destination, 1);
}

void Blur::FourTapCone(host::Texture& source, const Target& destination, int iteration) const {
  // With a `blurSpread` of 0.6, iterations 0, 1 and 2 spread by 0.1, 0.7 and 1.3.
  DrawFourTaps(source, destination, 0.1f + static_cast<float>(iteration) * blurSpread);
}

void Blur::Copy(host::Texture& source, const Target& destination) {
  DrawFourTaps(source, destination, 0);
}

}  // namespace velmo::loom
