/*
 * Keeps pixels in memory and on the graphics device in step, and makes GL objects when they are
 * first needed. PixelTexture has a copy in memory: writes widen a range of changed rows, Apply
 * clears applied_, and the next GlTexture call uploads that range. The other way round,
 * WillBeDrawnInto marks the copy as out of date and Refresh reads it back before pixels are read
 * or changed. RenderTexture has no such copy and reads straight from the device. Methods that bind
 * a framebuffer for their own use end with RestoreTarget, so that later drawing reaches the
 * renderer's target again.
 */
#include "host/gpu/texture.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <utility>

#include "host/base/exception.h"
#include "host/files/picture.h"
#include "host/gpu/renderer.h"

namespace host {
namespace {

bool HasAlpha(PixelFormat format) {
  return format != PixelFormat::kRgb24 && format != PixelFormat::kRgb565;
}

/// As a texture without alpha takes them. Good until the next call.
const uint8_t* WithoutAlpha(std::span<const Rgba> pixels) {
  // The buffer grows but doesn't shrink, so later uploads reuse it. Sharing it works because
  // glTexSubImage2D has taken the bytes by the time it returns.
  static std::vector<uint8_t> bytes;
  if (bytes.size() < pixels.size() * 3) bytes.resize(pixels.size() * 3);
  uint8_t* next = bytes.data();
  for (const Rgba& pixel : pixels) {
    *next++ = pixel.r;
    *next++ = pixel.g;
    *next++ = pixel.b;
  }
  return bytes.data();
}

void RequireInside(const PixelBox& box, int width, int height, size_t pixels) {
  // Subtracting instead of adding keeps huge sizes from overflowing: with x 10 in a texture 64
  // wide, the width is compared with 54. Empty boxes pass.
  const bool inside = box.x >= 0 && box.y >= 0 && box.width >= 0 && box.height >= 0 &&
                      box.width <= width - box.x && box.height <= height - box.y;
  if (!inside) throw OutOfRangeException(u"Pixels outside the texture.");
  if (pixels < static_cast<size_t>(box.width) * static_cast<size_t>(box.height)) {
    throw ArgumentException(u"Too few pixels for the block.");
  }
}

}  // namespace

void Texture::SetFilter(Filter filter) {
  // Or-ing keeps an earlier change that no Bind has applied yet.
  sampling_changed_ |= filter != filter_;
  filter_ = filter;
}

void Texture::SetWrap(Wrap wrap) {
  sampling_changed_ |= wrap != wrap_;
  wrap_ = wrap;
}

void Texture::SetWaitingDraw(std::function<void()> draw) {
  // The old draw is taken out before it runs, so code it reaches can't start it a second time. It
  // runs before the new one is stored, which keeps their order.
  const std::function<void()> before = std::exchange(waiting_draw_, nullptr);
  if (before) before();
  waiting_draw_ = std::move(draw);
}

void Texture::Allocate() {
  texture_ = GlObject::Create(GlObject::Kind::kTexture);
  glBindTexture(GL_TEXTURE_2D, texture_.Name());
  const bool alpha = HasAlpha(format_);
  glTexImage2D(GL_TEXTURE_2D, 0, alpha ? GL_RGBA8 : GL_RGB8, width_, height_, 0,
               alpha ? GL_RGBA : GL_RGB, GL_UNSIGNED_BYTE, nullptr);
  // Sampling belongs to the GL object, and a new one starts with a minifying filter that needs
  // mipmaps. Without setting it again the texture would be incomplete.
  sampling_changed_ = true;
}

void Texture::Bind() {
  // GlTexture may bind and upload, so it runs first, as the argument; ApplySampling then works on
  // whatever is bound here.
  glBindTexture(GL_TEXTURE_2D, GlTexture());
  ApplySampling();
}

void Texture::DropFramebuffer() {
  framebuffer_ = {};
  depth_stencil_ = {};
}

void Texture::ApplySampling() {
  if (!sampling_changed_) return;
  sampling_changed_ = false;
  const GLint filter = filter_ == Filter::kPoint ? GL_NEAREST : GL_LINEAR;  // there are no mipmaps
  const GLint wrap = wrap_ == Wrap::kClamp ? GL_CLAMP_TO_EDGE : GL_REPEAT;
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
}

unsigned Texture::GlFramebuffer() {
  // Asked for even when the framebuffer exists, because this call also uploads applied changes
  // before anything is drawn over or read.
  const unsigned texture = GlTexture();
  if (framebuffer_) return framebuffer_.Name();
  framebuffer_ = GlObject::Create(GlObject::Kind::kFramebuffer);
  depth_stencil_ = GlObject::Create(GlObject::Kind::kRenderbuffer);
  glBindRenderbuffer(GL_RENDERBUFFER, depth_stencil_.Name());
  glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, width_, height_);
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer_.Name());
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER,
                            depth_stencil_.Name());
  // Scissor and depth mask limit glClear too, so a leftover of either would keep old values in the
  // new storage. Neither is put back here, and the new framebuffer stays bound.
  glDisable(GL_SCISSOR_TEST);
  glDepthMask(GL_TRUE);
  glClear(GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);  // new storage holds anything
  return framebuffer_.Name();
}

void Texture::ReadBack(const PixelBox& box, Rgba* pixels) {
  Renderer& renderer = Renderer::Get();
  // Waiting shapes may belong in this very texture, so they must be drawn before it is read.
  renderer.Flush();
  glBindFramebuffer(GL_FRAMEBUFFER, GlFramebuffer());
  glPixelStorei(GL_PACK_ALIGNMENT, 1);
  glReadPixels(box.x, box.y, box.width, box.height, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
  renderer.RestoreTarget();
}

PixelTexture::PixelTexture(int width, int height, PixelFormat format)
    : Texture(width, height, format) {
  Resize(width, height);
}

void PixelTexture::Resize(int width, int height) {
  if (width < 1 || height < 1) throw OutOfRangeException(u"A texture needs at least one pixel.");
  const size_t size = static_cast<size_t>(width) * static_cast<size_t>(height);
  // Quantising the empty pixel gives formats without alpha an opaque start.
  Replace(width, height, std::vector(size, Quantise({})));
}

void PixelTexture::Replace(int width, int height, std::vector<Rgba> pixels) {
  // Must come first: the waiting draw was meant for the old size and pixels.
  DrawWaiting();
  width_ = width;
  height_ = height;
  pixels_ = std::move(pixels);
  applied_ = drawn_into_ = false;
  texture_ = {};
  // The framebuffer still refers to the old texture, and its depth storage has the old size.
  DropFramebuffer();
}

Rgba PixelTexture::Quantise(Rgba p) const {
  const auto keep = [](uint8_t value, int bits) {
    const int top = value >> (8 - bits);
    // Spreads the kept bits over 0 to 255 again, so full stays 255. With 4 bits, 200 becomes 12,
    // then 12 * 255 / 15 = 204; quantising 204 again gives 204.
    return static_cast<uint8_t>(top * 255 / ((1 << bits) - 1));
  };
  switch (format_) {
    case PixelFormat::kArgb32:
      return p;
    case PixelFormat::kRgb24:
      return {p.r, p.g, p.b, 255};
    case PixelFormat::kArgb4444:
      return {keep(p.r, 4), keep(p.g, 4), keep(p.b, 4), keep(p.a, 4)};
    case PixelFormat::kRgb565:
      return {keep(p.r, 5), keep(p.g, 6), keep(p.b, 5), 255};
  }
  return p;
}

void PixelTexture::Refresh() {
  DrawWaiting();
  if (!drawn_into_) return;
  drawn_into_ = false;
  ReadBack({0, 0, width_, height_}, pixels_.data());
}

Rgba PixelTexture::Pixel(int x, int y) {
  RequireInside({x, y, 1, 1}, width_, height_, 1);
  Refresh();
  return pixels_[static_cast<size_t>(y) * static_cast<size_t>(width_) + static_cast<size_t>(x)];
}

void PixelTexture::SetPixel(int x, int y, Rgba pixel) {
  SetPixels({x, y, 1, 1}, std::span(&pixel, 1));
}

void PixelTexture::GetPixels(const PixelBox& box, std::span<Rgba> pixels) {
  RequireInside(box, width_, height_, pixels.size());
  Refresh();
  for (int row = 0; row < box.height; ++row) {
    // With width 8 and a box at x 2, y 3, row 1 starts at 4 * 8 + 2 = 34. The caller's rows lie
    // close together, box.width apart.
    const Rgba* source = &pixels_[static_cast<size_t>((box.y + row) * width_ + box.x)];
    std::copy_n(source, box.width, pixels.begin() + row * box.width);
  }
}

void PixelTexture::SetPixels(const PixelBox& box, std::span<const Rgba> pixels) {
  RequireInside(box, width_, height_, pixels.size());
  // While applied_ is false, the next use uploads whatever the copy holds, so shapes that wait
  // must go out before it changes. Otherwise the change stays in memory until Apply.
  if (!applied_) Renderer::FlushAny();
  Refresh();
  // An empty range moves to the box first, or row 0 would be drawn in. Writing rows 5 to 7 gives 5
  // and 8; adding row 1 gives 1 and 8, with the untouched rows between uploaded too.
  if (changed_from_ == changed_to_) changed_from_ = changed_to_ = box.y;
  changed_from_ = std::min(changed_from_, box.y);
  changed_to_ = std::max(changed_to_, box.y + box.height);
  for (int row = 0; row < box.height; ++row) {
    Rgba* target = &pixels_[static_cast<size_t>((box.y + row) * width_ + box.x)];
    std::transform(pixels.begin() + row * box.width, pixels.begin() + (row + 1) * box.width, target,
                   [this](Rgba pixel) { return Quantise(pixel); });
  }
}

std::span<const Rgba> PixelTexture::Pixels() {
  Refresh();
  return pixels_;
}

void PixelTexture::Apply() {
  Renderer::FlushAny();  // what is drawn already keeps its old picture
  applied_ = false;
}

bool PixelTexture::Decode(std::span<const uint8_t> file) {
  std::optional<Picture> picture = DecodePicture(file);
  // A file that can't be decoded leaves the texture as it was.
  if (!picture) return false;
  if (format_ != PixelFormat::kArgb32) {
    for (Rgba& pixel : picture->pixels) pixel = Quantise(pixel);
  }
  Replace(picture->width, picture->height, std::move(picture->pixels));
  return true;
}

unsigned PixelTexture::GlTexture() {
  if (!texture_) {
    Allocate();
    // Fresh storage has undefined contents, so all rows must go up, whether or not Apply was
    // called.
    changed_from_ = 0;
    changed_to_ = height_;
    applied_ = false;
  }
  if (!std::exchange(applied_, true)) UploadChanges();
  return texture_.Name();
}

void PixelTexture::UploadChanges() {
  // Taking the range also empties it. From 2 to 5 means 3 rows, the end not included; at width 10
  // that is 30 pixels from index 20.
  const int from = std::exchange(changed_from_, 0);
  const int rows = std::exchange(changed_to_, 0) - from;
  if (rows == 0) return;
  const auto changed = std::span(pixels_).subspan(static_cast<size_t>(from * width_),
                                                  static_cast<size_t>(rows * width_));
  const bool alpha = HasAlpha(format_);
  glBindTexture(GL_TEXTURE_2D, texture_.Name());
  glTexSubImage2D(GL_TEXTURE_2D, 0, 0, from, width_, rows, alpha ? GL_RGBA : GL_RGB,
                  GL_UNSIGNED_BYTE, alpha ? &changed[0].r : WithoutAlpha(changed));
}

void PixelTexture::WillBeDrawnInto() {
  drawn_into_ = true;
}

RenderTexture::RenderTexture(int width, int height, PixelFormat format)
    : Texture(width, height, format) {
  if (width < 1 || height < 1) throw OutOfRangeException(u"A texture needs at least one pixel.");
}

bool RenderTexture::IsDrawable() {
  glBindFramebuffer(GL_FRAMEBUFFER, GlFramebuffer());
  const bool complete = glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE;
  Renderer::Get().RestoreTarget();
  return complete;
}

void RenderTexture::Read(const PixelBox& box, std::span<Rgba> pixels) {
  RequireInside(box, width_, height_, pixels.size());
  // Runs before ReadBack, so that a draw put off until the texture is needed is part of what is
  // read.
  DrawWaiting();
  ReadBack(box, pixels.data());
}

unsigned RenderTexture::GlTexture() {
  // No pixels are uploaded, so the contents are undefined until something clears or draws them.
  if (!texture_) Allocate();
  return texture_.Name();
}

int RenderTexture::LargestSide() {
  GLint textures = 0, renderbuffers = 0;
  glGetIntegerv(GL_MAX_TEXTURE_SIZE, &textures);
  glGetIntegerv(GL_MAX_RENDERBUFFER_SIZE, &renderbuffers);
  // The colour texture and its depth renderbuffer have the same size, so the smaller limit holds
  // for both.
  return std::min(textures, renderbuffers);
}

std::shared_ptr<RenderTexture> RenderTexture::Temporary(int width, int height) {
  static std::vector<std::shared_ptr<RenderTexture>> pool;
  const auto free = std::find_if(pool.begin(), pool.end(), [&](const auto& texture) {
    // A count of 1 means that only the pool holds it; returning a copy raises the count and so
    // reserves it. A reused texture keeps its old pixels, filter and wrap.
    return texture.use_count() == 1 && texture->Width() == width && texture->Height() == height;
  });
  if (free != pool.end()) return *free;
  // Drops free textures of other sizes before adding one, so changing sizes don't pile up in the
  // pool.
  std::erase_if(pool, [](const auto& texture) { return texture.use_count() == 1; });
  return pool.emplace_back(std::make_shared<RenderTexture>(width, height, PixelFormat::kArgb32));
}

}  // namespace host
