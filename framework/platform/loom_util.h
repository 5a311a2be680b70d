#pragma once

#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

#include "host/gpu/texture.h"

namespace velmo::loom {

/// What depends on the engine's version: screenshots and pictures in textures.
class LoomUtil {
 public:
  /// Whether the running engine is at least this version, as in "2018.1.0".
  static bool CheckLoomVersion(std::u16string_view version);

  /// The script memory that the profiler shows; this program has none of its own.
  static int64_t GetWeftHeapSize() { return 0; }
  static int64_t GetWeftUsedSize() { return 0; }

  /// Writes the next finished picture of the screen to a PNG file. Relative names lie in the data
  /// folder.
  static void CaptureScreenshot(std::u16string_view path);
  static std::vector<uint8_t> EncodeToPNG(host::PixelTexture& texture);
  /// Gives the texture the size and pixels of a PNG or JPEG file.
  static bool LoadImage(host::PixelTexture& texture, std::span<const uint8_t> data);
  /// The pixels become empty.
  static bool Resize(host::PixelTexture& texture, int width, int height);
};

}  // namespace velmo::loom
