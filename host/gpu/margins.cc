/*
 * Fills the undrawn right and lower margins of an area by repeating its last drawn column and row.
 * `FillMargins` works out the two strips, and `Strip::Stretch` copies each into a small texture
 * and from there over the margin, side by side. The copies go straight to GL past the renderer, so
 * its batch is flushed before and its target restored after.
 */
#include "host/gpu/margins.h"

#include <epoxy/gl.h>

#include <memory>

#include "host/gpu/renderer.h"

namespace host {
namespace {

void Blit(unsigned source, const PixelBox& from, unsigned target, const PixelBox& to) {
  glBindFramebuffer(GL_READ_FRAMEBUFFER, source);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, target);
  glBlitFramebuffer(from.x, from.y, from.x + from.width, from.y + from.height, to.x, to.y,
                    to.x + to.width, to.y + to.height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

/// A framebuffer may not be copied into itself, so the pixels go through one of these.
class Strip {
 public:
  void Stretch(Texture& target, const PixelBox& from, const PixelBox& to) {
    if (to.width < 1 || to.height < 1) return;
    // The texture is kept between calls and made anew only when the strip changes size.
    if (!texture_ || texture_->Width() != from.width || texture_->Height() != from.height) {
      texture_ = std::make_unique<RenderTexture>(from.width, from.height, PixelFormat::kArgb32);
    }
    const PixelBox all{0, 0, from.width, from.height};
    const unsigned strip = texture_->GlFramebuffer(), picture = target.GlFramebuffer();
    // A scissor box left by the renderer would cut the copies off.
    glDisable(GL_SCISSOR_TEST);
    Blit(picture, from, strip, all);
    // Copies of the same size need no shader, which would be slow to compile and to run.
    for (int y = to.y; y < to.y + to.height; y += from.height) {
      // A column one pixel wide goes through this loop once per pixel of margin; a row as wide as
      // the area goes through once for each line.
      for (int x = to.x; x < to.x + to.width; x += from.width) {
        Blit(strip, all, picture, {x, y, from.width, from.height});
      }
    }
  }

 private:
  std::unique_ptr<RenderTexture> texture_;
};

}  // namespace

void FillMargins(const PixelBox& whole, int width, int height) {
  Renderer& renderer = Renderer::Get();
  // y counts upwards, so the undrawn rows are the lowest. With 98 by 47 drawn of 100 by 50 at the
  // origin, `right` is 2 and `below` 3: column 97 fills 98 and 99, then row 3 fills 0 to 2.
  const int right = whole.width - width, below = whole.height - height;
  if (!renderer.IsRasterizing() || width < 1 || height < 1 || (right < 1 && below < 1)) return;
  renderer.Flush();
  // One each, as their sizes differ and a shared one would be remade at every call.
  static Strip column, row;
  column.Stretch(*renderer.Target(), {whole.x + width - 1, whole.y, 1, whole.height},
                 {whole.x + width, whole.y, right, whole.height});
  // Comes second: the column was copied over the full height, undrawn part included, and this
  // covers that part and fills the corner.
  row.Stretch(*renderer.Target(), {whole.x, whole.y + below, whole.width, 1},
              {whole.x, whole.y, whole.width, below});
  // The blits changed the framebuffer bindings and the scissor test, which the renderer has to set
  // again.
  renderer.RestoreTarget();
}

}  // namespace host
