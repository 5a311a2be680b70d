#include <string>

#include "framework/resources/atlas/image_atlas.h"
#include "host/base/text.h"
#include "host/gpu/context.h"

using velmo::loom::Image;

/// The layout text of an atlas, which comes back from a save. Whatever it says, pictures must find
/// room in the atlas or stay out of it.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  host::HeadlessContext::Ensure();
  velmo::loom::ImageAtlas atlas(0, 32, 32, Image::Format::ARGB32, Image::Filter::Point);
  atlas.SetHint(host::ToUtf16(std::string_view(reinterpret_cast<const char*>(data), size)));
  for (int side = 1; side < 20; side += 6) {
    const auto image = Image::CreateImage(side, side, Image::Format::ARGB32, Image::Filter::Point);
    image->SetName(u"a");
    atlas.ImageToAtlas(image);
  }
  atlas.GetHint();
  atlas.Compaction();
  return 0;
}
