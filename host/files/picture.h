#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "host/gpu/texture.h"

namespace host {

/// Decoded pixels, rows from the bottom as textures keep them.
struct Picture {
  int width = 0, height = 0;
  std::vector<Rgba> pixels;
};

struct PictureSize {
  int width = 0, height = 0;
};

/// What the header of a PNG or JPEG file tells the decoder; none when it is neither.
std::optional<PictureSize> ReadPictureSize(std::span<const uint8_t> file);

/// Reads a PNG or JPEG file; none when it is neither, damaged, or larger than any texture.
std::optional<Picture> DecodePicture(std::span<const uint8_t> file);

std::vector<uint8_t> EncodePng(int width, int height, std::span<const Rgba> pixels);

}  // namespace host
