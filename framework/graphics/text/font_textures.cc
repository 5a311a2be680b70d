/*
 * Keeps pictures of texts in a list ordered by last use, so that a text drawn again needs no new
 * one from the device. Both getters make the colour opaque and pass a key to a common lookup,
 * which returns the kept picture or makes and stores one. A miss in a full list may replace the
 * oldest, and a handler on `RunState::Updated` drops those unused for long. Ages are differences
 * of frame numbers, so callers must count frames as `RunState::TotalFrames` does.
 */
#include "framework/graphics/text/font_textures.h"

#include <algorithm>

#include "framework/graphics/graphics.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/resources/image/image.h"
#include "framework/settings/run_state.h"

namespace velmo::loom {
namespace {

constexpr size_t kMostKept = 100;  // unless more are drawn at a time
constexpr int kFramesToReplace = 5, kFramesToExpire = 40;

}  // namespace

FontTextures& FontTextures::GetInstance() {
  // Never deleted, since the handler keeps the bare pointer.
  static auto* const textures = [] {
    auto* const made = new FontTextures;
    RunState::Updated.Add("FontTextures", [made] { made->RemoveExpired(RunState::TotalFrames()); });
    return made;
  }();
  return *textures;
}

std::shared_ptr<Image> FontTextures::Get(std::u16string_view text, int color, int size, int frame) {
  color |= Graphics::BLACK;
  return Find({text, color, size, false}, frame,
              [&] { return VelmoPlugin::MakeFontTexture(text, color, size); });
}

std::shared_ptr<Image> FontTextures::GetBold(std::u16string_view text, int color, int size,
                                             int outlineWidth, int outlineQuality, int frame) {
  color |= Graphics::BLACK;
  return Find({text, color, size, true}, frame, [&] {
    return VelmoPlugin::MakeFontTextureBold(text, color, size, outlineWidth, outlineQuality);
  });
}

template <typename Make>
std::shared_ptr<Image> FontTextures::Find(const Key& key, int frame, Make make) {
  const auto found = std::ranges::find_if(list_, [&](const FontTexture& texture) {
    return texture.bold == key.bold && texture.size == key.size && texture.color == key.color &&
           texture.text == key.text;
  });
  if (found != list_.end()) {
    found->lastFrame = frame;
    // Moves the node without copying it: `found` stays valid, and the back remains the one unused
    // for longest.
    list_.splice(list_.begin(), list_, found);
    return found->image;
  }
  // A miss removes at most one picture, and none drawn in the last five frames, so the list can
  // outgrow the limit. One last drawn in frame 10 may go in frame 16, but not in 15.
  if (list_.size() > kMostKept && frame - list_.back().lastFrame > kFramesToReplace) {
    list_.back().image->Dispose();
    list_.pop_back();
  }
  const std::shared_ptr<Image> image = make();
  // A failure isn't kept, so the next call asks the device again.
  if (image) {
    list_.push_front({std::u16string(key.text), key.color, key.size, key.bold, image, frame});
  }
  return image;
}

void FontTextures::RemoveExpired(int frame) {
  std::erase_if(list_, [frame](const FontTexture& texture) {
    const bool expired = frame - texture.lastFrame > kFramesToExpire;
    if (expired) texture.image->Dispose();
    return expired;
  });
}

}  // namespace velmo::loom
