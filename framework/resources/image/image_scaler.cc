/*
 * Scales a texture in place, sharing the work between threads by rows. Resize copies the old
 * pixels, gives the texture its new size and starts one worker per slice; ScaleRows fills each
 * slice by picking or blending source pixels. The workers only read the source and write separate
 * rows, so they need no lock. The finished pixels go back to the texture after the last worker is
 * done.
 */
#include <algorithm>
#include <cmath>
#include <future>
#include <thread>

#include "framework/resources/image/image.h"

namespace velmo::loom {
namespace {

using host::Rgba;

struct Bitmap {
  int width, height;
  std::vector<Rgba> pixels;

  // Blending asks for the neighbour to the right and below, which at the edge repeats the last
  // pixel. Negative positions are not handled; ScaleRows produces none.
  const Rgba& At(int x, int y) const {
    x = std::min(x, width - 1);
    y = std::min(y, height - 1);
    return pixels[static_cast<size_t>(y * width + x)];
  }
};

Rgba Lerp(Rgba a, Rgba b, float t) {
  const auto lerp = [t](uint8_t from, uint8_t to) {
    return static_cast<uint8_t>(
        std::lround(static_cast<float>(from) + static_cast<float>(to - from) * t));
  };
  return {lerp(a.r, b.r), lerp(a.g, b.g), lerp(a.b, b.b), lerp(a.a, b.a)};
}

/// How many source pixels one step of the result is.
float Step(int source, int result, bool bilinear) {
  // From 4 pixels to 2, the step is 2 for picking (pixels 0 and 2) and 1.5 for blending (positions
  // 0 and 1.5).
  return static_cast<float>(bilinear ? source - 1 : source) / static_cast<float>(result);
}

void ScaleRows(const Bitmap& source, Bitmap& result, int from, int to, bool bilinear) {
  const float stepX = Step(source.width, result.width, bilinear);
  const float stepY = Step(source.height, result.height, bilinear);
  for (int y = from; y < to; ++y) {
    // Counted from the top of the whole result, not of the slice, so slices meet without a seam.
    const float sourceY = static_cast<float>(y) * stepY;
    const int top = static_cast<int>(sourceY);
    for (int x = 0; x < result.width; ++x) {
      const float sourceX = static_cast<float>(x) * stepX;
      const int left = static_cast<int>(sourceX);
      Rgba& pixel = result.pixels[static_cast<size_t>(y * result.width + x)];
      if (!bilinear) {
        pixel = source.At(left, top);
        continue;
      }
      const float across = sourceX - static_cast<float>(left);
      pixel = Lerp(Lerp(source.At(left, top), source.At(left + 1, top), across),
                   Lerp(source.At(left, top + 1), source.At(left + 1, top + 1), across),
                   sourceY - static_cast<float>(top));
    }
  }
}

}  // namespace

void Image::Resize(host::PixelTexture& texture, int width, int height, Filter filter) {
  const auto pixels = texture.Pixels();
  // Must be copied before the texture is resized, as its pixels are the source.
  const Bitmap source{texture.Width(), texture.Height(), {pixels.begin(), pixels.end()}};
  texture.Resize(width, height);
  Bitmap result{width, height, std::vector<Rgba>(texture.Pixels().size())};

  // hardware_concurrency may return 0, which becomes 1. There are never more slices than rows, and
  // the height must be at least 1 for the bounds to be valid.
  const int slices = std::clamp(static_cast<int>(std::thread::hardware_concurrency()), 1, height);
  const bool bilinear = filter != Filter::Point;
  std::vector<std::future<void>> workers;
  for (int i = 0; i < slices; ++i) {
    // Ten rows in four slices become 0-2, 2-5, 5-7 and 7-10: each ends where the next begins, so
    // no row is missed or done twice.
    const int from = height * i / slices, to = height * (i + 1) / slices;
    workers.push_back(std::async(std::launch::async, [&source, &result, from, to, bilinear] {
      ScaleRows(source, result, from, to, bilinear);
    }));
  }
  // Waits for each worker and passes on what it threw. The workers refer to local variables, so
  // none may outlive this function.
  for (auto& worker : workers) worker.get();
  texture.SetPixels({0, 0, width, height}, result.pixels);
  texture.Apply();
}

}  // namespace velmo::loom
