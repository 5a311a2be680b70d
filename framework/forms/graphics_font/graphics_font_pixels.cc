/*
 * Takes a text from a captured screen to a finished picture. `CutOut` copies the screen and keeps
 * the part that isn't ground, `Smooth` then softens stepped edges while the key colours are still
 * there, and `MakeImage` trims and stores what `Convert` has coloured. Pixels lie row by row in
 * one array, so a `Line` with a start and a step serves rows and columns alike.
 */
#include "framework/forms/graphics_font/graphics_font_pixels.h"

#include <algorithm>
#include <cmath>

#include "framework/resources/image/image.h"
#include "framework/util/array_util.h"
#include "host/gpu/texture.h"

namespace velmo::loom {
namespace {

// Compared exactly in `CutOut`; this works because 255 / 255 gives 1 and 0 / 255 gives 0 without
// rounding.
constexpr host::Color kGround{0, 0, 1, 1};

host::Color ToColor(const host::Rgba& pixel) {
  return {static_cast<float>(pixel.r) / 255, static_cast<float>(pixel.g) / 255,
          static_cast<float>(pixel.b) / 255, static_cast<float>(pixel.a) / 255};
}

host::Rgba ToPixel(const host::Color& color) {
  const auto part = [](float value) {
    return static_cast<uint8_t>(std::lround(std::clamp(value, 0.0f, 1.0f) * 255));
  };
  return {part(color.r), part(color.g), part(color.b), part(color.a)};
}

/// Red, green and blue each differ by less than so many steps of 255.
bool IsNear(const host::Color& a, const host::Color& b, int steps) {
  const float limit = static_cast<float>(steps) / 255;
  return std::abs(a.r - b.r) < limit && std::abs(a.g - b.g) < limit && std::abs(a.b - b.b) < limit;
}

}  // namespace

FontPixels::FontPixels(int width, int height)
    : width_(width),
      height_(height),
      pixels_(static_cast<size_t>(width) * static_cast<size_t>(height)) {}

FontPixels FontPixels::CutOut(Image& capture, const Rect& area, int margin) {
  const int width = capture.GetWidth(), height = capture.GetHeight();
  FontPixels screen(width, height);
  std::ranges::transform(capture.GetPixels(0, 0, width, height), screen.pixels_.begin(), ToColor);

  // The area may reach beyond the screen, so its size is cut first to keep `At` inside the array.
  const Rect text = ArrayUtil::GetTrimArea(
      std::min(area.Width, width - area.X), std::min(area.Height, height - area.Y),
      [&](int x, int y) { return screen.At(area.X + x, area.Y + y) == kGround; });
  // With the area at 20, the text 14 further in and a margin of 10, the cut starts at 24. The
  // screen's edges limit it.
  const int left = std::max(area.X + text.X - margin, 0);
  const int top = std::max(area.Y + text.Y - margin, 0);
  const int right = std::min(area.X + text.Right() + margin, width);
  const int bottom = std::min(area.Y + text.Bottom() + margin, height);
  return screen.CutOut({left, top, right - left, bottom - top});
}

FontPixels FontPixels::CutOut(const Rect& area) const {
  FontPixels part(area.Width, area.Height);
  for (int y = 0; y < area.Height; ++y) {
    for (int x = 0; x < area.Width; ++x) part.At(x, y) = At(area.X + x, area.Y + y);
  }
  return part;
}

void FontPixels::Smooth() {
  constexpr int kPasses = 2;
  // Blending reads this copy, so the second pass doesn't blur further; it looks for stairs in the
  // pixels already changed and may find others.
  const std::vector<host::Color> source = pixels_;
  for (int pass = 0; pass < kPasses; ++pass) {
    for (int y = 0; y < height_; ++y) SmoothLine({y * width_, 1, width_}, source);
    for (int x = 0; x < width_; ++x) SmoothLine({x, width_, height_}, source);
  }
}

void FontPixels::SmoothLine(const Line& line, const std::vector<host::Color>& source) {
  const Marks stairs = FindStairs(line);
  // The first and last pixel of a line lack a neighbour on one side, so they are left out.
  for (int i = 1; i + 1 < line.length; ++i) {
    if (!stairs[static_cast<size_t>(i)]) continue;
    const host::Color &a = source[line[i - 1]], &b = source[line[i]], &c = source[line[i + 1]];
    pixels_[line[i]] = {(a.r + b.r + c.r) / 3, (a.g + b.g + c.g) / 3, (a.b + b.b + c.b) / 3, 1};
  }
}

/// Where a short pattern of equal and different neighbours repeats itself, an edge climbs in steps.
FontPixels::Marks FontPixels::FindStairs(const Line& line) const {
  constexpr int kSimilar = 50, kClose = 100;
  const auto at = [&](int i) -> const host::Color& { return pixels_[line[i]]; };
  const auto isSimilar = [&](int i) { return IsNear(at(i), at(i + 1), kSimilar); };

  Marks stairs(static_cast<size_t>(line.length));
  for (int start = 0; start < line.length; ++start) {
    // For colours A A B A A B A A, start 0 sets `end` to 3 and the period to 3. Pixels 3 to 5
    // repeat 0 to 2 and are marked; 6 and 7 are too few for another round.
    int end = start;  // the pattern goes up to the second difference
    for (int edges = 0; edges < 2 && end + 1 < line.length; ++end) edges += !isSimilar(end);
    const int period = end - start;
    // The last pixel of a line has period 0, with which the loop below would never end. Patterns
    // longer than 4 are left as they are.
    if (period < 2 || period > 4) continue;
    const auto repeats = [&](int i) {
      return i + 1 < line.length && IsNear(at(i), at(i - period), kClose) &&
             isSimilar(i) == isSimilar(i - period);
    };
    for (int next = end;; next += period) {
      int matched = 0;
      while (matched < period && repeats(next + matched)) ++matched;
      if (matched < period) break;
      std::fill_n(stairs.begin() + next, period, true);
    }
  }
  return stairs;
}

std::shared_ptr<Image> FontPixels::MakeImage() const {
  const Rect area =
      ArrayUtil::GetTrimArea(width_, height_, [this](int x, int y) { return At(x, y).a <= 0; });
  // A negative X tells that no pixel has any alpha.
  if (area.X < 0) return nullptr;
  const FontPixels part = CutOut(area);
  std::vector<host::Rgba> pixels(part.pixels_.size());
  std::ranges::transform(part.pixels_, pixels.begin(), ToPixel);
  auto image =
      Image::CreateImage(area.Width, area.Height, Image::Format::ARGB32, Image::Filter::Default);
  image->SetPixels(0, 0, area.Width, area.Height, pixels);
  return image;
}

}  // namespace velmo::loom
