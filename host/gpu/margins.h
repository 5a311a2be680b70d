#pragma once

#include "host/gpu/texture.h"

namespace host {

/// `whole` is a part of the renderer's target, of which `width` by `height` pixels at the upper
/// left have been drawn. Their last column and row are drawn out over the rest.
void FillMargins(const PixelBox& whole, int width, int height);

}  // namespace host
