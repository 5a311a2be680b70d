#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "host/base/geometry.h"
#include "host/gpu/gl_object.h"

namespace host {

/// Layouts by the numbers that the program stores them under.
enum class PixelFormat { kArgb4444 = 2, kRgb24 = 3, kArgb32 = 5, kRgb565 = 7 };
enum class Filter { kPoint, kBilinear, kTrilinear };
enum class Wrap { kClamp, kRepeat };

struct Rgba {
  uint8_t r = 0, g = 0, b = 0, a = 0;
  bool operator==(const Rgba&) const = default;
};

struct PixelBox {
  int x = 0, y = 0, width = 0, height = 0;
  bool operator==(const PixelBox&) const = default;
};

/// A picture that the renderer samples and can draw into. Rows count from the bottom, so v = 1 is
/// the top edge. From its first draw on it belongs to the UI thread, but may be let go on any.
class Texture {
 public:
  virtual ~Texture() = default;
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  int Width() const { return width_; }
  int Height() const { return height_; }
  PixelFormat Format() const { return format_; }
  Filter FilterMode() const { return filter_; }
  void SetFilter(Filter filter);
  void SetWrap(Wrap wrap);

  /// A place where the texture is white. Plain shapes drawn between parts of it go through there,
  /// all in one batch.
  void SetWhitePoint(const Vector2& uv) { white_point_ = uv; }
  const std::optional<Vector2>& WhitePoint() const { return white_point_; }

  /// Makes it the texture that the next draws sample.
  void Bind();
  /// A framebuffer with depth and stencil that draws into this texture. Making it changes GL's
  /// state: `Renderer::RestoreTarget` has to follow.
  unsigned GlFramebuffer();
  /// The renderer is about to draw into the texture.
  virtual void WillBeDrawnInto() {}

  /// Whether its depth and stencil have been written since they were cleared.
  void SetDepthUsed(bool used) { depth_used_ = used; }
  bool IsDepthUsed() const { return depth_used_; }

  /// What it holds can be drawn again at any time, so it may be left out while nobody looks.
  void SetTransient() { transient_ = true; }
  bool IsTransient() const { return transient_; }

  /// Puts drawing into the texture off until it is next sampled, read or written. What waited
  /// before is drawn now.
  void SetWaitingDraw(std::function<void()> draw);
  void DrawWaiting() {
    if (waiting_draw_) SetWaitingDraw(nullptr);
  }

 protected:
  Texture(int width, int height, PixelFormat format)
      : width_(width), height_(height), format_(format) {}

  /// The GL texture with everything applied to it so far.
  virtual unsigned GlTexture() = 0;
  /// Creates the GL texture. What its storage holds is undefined.
  void Allocate();
  void DropFramebuffer();
  void ReadBack(const PixelBox& box, Rgba* pixels);

  int width_, height_;
  PixelFormat format_;
  GlObject texture_;

 private:
  void ApplySampling();

  Filter filter_ = Filter::kPoint;
  Wrap wrap_ = Wrap::kClamp;
  bool sampling_changed_ = true;
  bool transient_ = false;
  bool depth_used_ = false;
  std::optional<Vector2> white_point_;
  GlObject framebuffer_, depth_stencil_;
  std::function<void()> waiting_draw_;
};

/// A texture whose pixels stay in memory: changes show once `Apply` is called.
class PixelTexture : public Texture {
 public:
  PixelTexture(int width, int height, PixelFormat format);

  Rgba Pixel(int x, int y);
  void SetPixel(int x, int y, Rgba pixel);
  /// The box must lie inside the texture; rows from the bottom.
  void GetPixels(const PixelBox& box, std::span<Rgba> pixels);
  void SetPixels(const PixelBox& box, std::span<const Rgba> pixels);
  std::span<const Rgba> Pixels();
  void Apply();

  /// Gives the texture a new size; its pixels become empty.
  void Resize(int width, int height);
  /// Takes size and pixels from a PNG or JPEG file; false when it can't be read.
  bool Decode(std::span<const uint8_t> file);

  void WillBeDrawnInto() override;

 protected:
  unsigned GlTexture() override;

 private:
  void UploadChanges();
  void Refresh();
  Rgba Quantise(Rgba pixel) const;
  void Replace(int width, int height, std::vector<Rgba> pixels);

  std::vector<Rgba> pixels_;
  int changed_from_ = 0, changed_to_ = 0;  // rows that the GL texture does not have yet
  bool applied_ = false;
  bool drawn_into_ = false;  // the GL texture is newer than `pixels_`
};

/// A texture that exists to be drawn into.
class RenderTexture : public Texture {
 public:
  RenderTexture(int width, int height, PixelFormat format);

  /// Whether the device draws into it.
  bool IsDrawable();
  void Read(const PixelBox& box, std::span<Rgba> pixels);

  /// The longest side that the device draws into.
  static int LargestSide();
  /// A target for a few passes, taken from a pool to which it returns by itself.
  static std::shared_ptr<RenderTexture> Temporary(int width, int height);

 protected:
  unsigned GlTexture() override;
};

}  // namespace host
