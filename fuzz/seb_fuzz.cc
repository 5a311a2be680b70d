/*
 * Reads the input as a Seb, reverses it and queries up to 40 of its frames, however many it claims
 * to have.
 */
#include <algorithm>

#include "framework/graphics/depth_info.h"
#include "framework/resources/seb/seb.h"
#include "javalib/exceptions.h"

using velmo::loom::Seb;

/// Sprite animations: whatever was read can be looked at in every frame.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  try {
    Seb seb(std::span(data, size));
    // The input's length picks the first flag: 10 bytes give true, 11 give false.
    seb.Reverse(size % 2 == 0, false);
    seb.GetPixelRect();
    for (int frame = 0; frame < std::min(seb.GetMaxFrame(), 40); ++frame) {
      seb.GetSprites(Seb::GetFlipFrame(frame, frame % 2 == 0));
      seb.GetPixelRect(frame);
      seb.CheckEmpty(frame);
      seb.GetDepthInfo(frame, 2);
    }
  } catch (const velmo::loom::Exception&) {
  }
  return 0;
}
