/*
 * Tells whether untextured shapes can share a batch with a textured shader.
 */
#include "host/gpu/shader.h"

namespace host {

bool Shader::Paints(const Shader& plain) const {
  // Sampling white leaves the vertex colour as it is, so only tests, writes and blending must
  // match; name and render_queue don't count.
  return textured && !plain.textured && vertex_color && plain.vertex_color && !tint &&
         alpha_test == plain.alpha_test && clipping == plain.clipping &&
         stencil_value == plain.stencil_value && depth_test == plain.depth_test &&
         depth_write == plain.depth_write && color_write == plain.color_write &&
         blending == plain.blending;
}

}  // namespace host
