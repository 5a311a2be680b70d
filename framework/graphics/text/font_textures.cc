#include "framework/graphics/text/font_textures.h"

#include <algorithm>

#include "framework/app/application.h"
#include "framework/graphics/graphics.h"
#include "framework/platform/velmo_plugin.h"
#include "framework/resources/image.h"

namespace velmo::loom {
namespace {

constexpr size_t kMostKept = 100;  // unless more are drawn at a time
constexpr int kFramesToReplace = 5, kFramesToExpire = 40;

}  // namespace

FontTextures& FontTextures::GetInstance() {
  static auto* const textures = new FontTextures;
  return *textures;
}

FontTextures::FontTextures() {
  IApplication::Updated.Add("FontTextures", [this] { RemoveExpired(); });
}

std::shared_ptr<Image> FontTextures::Get(std::u16string_view text, int color, int size) {
  return Find(text, color | Graphics::BLACK, size, false,
              [&](int opaque) { return VelmoPlugin::MakeFontTexture(text, opaque, size); });
}

std::shared_ptr<Image> FontTextures::GetBold(std::u16string_view text, int color, int size,
                                             int outlineWidth, int outlineQuality) {
  return Find(text, color | Graphics::BLACK, size, true, [&](int opaque) {
    return VelmoPlugin::MakeFontTextureBold(text, opaque, size, outlineWidth, outlineQuality);
  });
}

template <typename Make>
std::shared_ptr<Image> FontTextures::Find(std::u16string_view text, int color, int size, bool bold,
                                          Make make) {
  const int now = IApplication::TotalFrames();
  const auto found = std::ranges::find_if(list_, [&](const FontTexture& texture) {
    return texture.bold == bold && texture.size == size && texture.color == color &&
           texture.text == text;
  });
  if (found != list_.end()) {
    found->lastFrame = now;
    list_.splice(list_.begin(), list_, found);
    return found->image;
  }
  if (list_.size() > kMostKept && now - list_.back().lastFrame > kFramesToReplace) {
    list_.back().image->Dispose();
    list_.pop_back();
  }
  const std::shared_ptr<Image> image = make(color);
  if (image) list_.push_front({std::u16string(text), color, size, bold, image, now});
  return image;
}

void FontTextures::RemoveExpired() {
  const int now = IApplication::TotalFrames();
  std::erase_if(list_, [now](const FontTexture& texture) {
    const bool expired = now - texture.lastFrame > kFramesToExpire;
    if (expired) texture.image->Dispose();
    return expired;
  });
}

}  // namespace velmo::loom
