/*
 * Loads the framework's pack into one shared holder and hands out its animations and pictures.
 * `LoadResource` has to run first: until then, and after a failed load, the getters fall back to
 * an empty animation or to none. Loading again replaces the pack.
 */
#include "framework/resources/zuvareza.h"

#include <optional>

#include "framework/io/files/storage.h"
#include "framework/resources/seb/seb.h"
#include "framework/util/log.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

constexpr std::u16string_view kPack = u"zuvareza";
/// Paints after which a picture that is not drawn gives up its texture.
constexpr int kImageLife = 40;

std::shared_ptr<ResourceManager> resource;

std::shared_ptr<ResourceManager> LoadPack() {
  std::optional<Bytes> data = Storage::Read(Storage::MEDIA_RESOURCE, false, kPack);
  if (!data) throw IOException(u"The package has no such file.");
  auto pack = std::make_shared<ResourceManager>();
  pack->Load(std::move(*data));
  for (const auto& image : pack->img) {
    if (image) image->SetExpiration(true, kImageLife);
  }
  return pack;
}

}  // namespace

void Zuvareza::LoadResource() {
  // The old pack goes first, so a failed load leaves none rather than a stale one.
  resource = nullptr;
  try {
    resource = LoadPack();
  } catch (const std::exception& e) {
    Log::Error(
        u"The framework's pictures are missing: nothing is drawn where they belong. Pack "
        u"them with tools/pack: " +
            std::u16string(kPack),
        e);
  }
}

const std::shared_ptr<ResourceManager>& Zuvareza::Resource() {
  return resource;
}

const std::shared_ptr<Seb>& Zuvareza::GetSeb(Animation animation) {
  // The result is a reference, so the empty animation has to outlive the call. The enum value is
  // the index in the pack, so both must keep the same order.
  static const auto none = std::make_shared<Seb>();
  const auto index = static_cast<size_t>(animation);
  const bool present = resource && index < resource->seb.size() && resource->seb[index];
  return present ? resource->seb[index] : none;
}

std::shared_ptr<Image> Zuvareza::GetImage(int index) {
  return resource ? resource->GetImage(index) : nullptr;
}

}  // namespace velmo::loom
