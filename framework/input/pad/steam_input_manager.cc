/*
 * Keeps one shared set of controller parts, puts a part back to rest, and readies pictures for
 * light ground.
 */
#include "framework/input/pad/steam_input_manager.h"

#include <algorithm>

#include "framework/resources/image/image.h"
#include "framework/resources/seb/seb.h"
#include "framework/resources/seb/sprite.h"
#include "framework/resources/zuvareza.h"

namespace velmo::loom {

SteamInputManager::ButtonSet& SteamInputManager::Buttons() {
  // Never deleted, so references to it stay valid until the program ends.
  static auto* const buttons = new ButtonSet;
  return *buttons;
}

void SteamInputManager::Button::Update() {
  X = Y = 0;
  State = pulse_ = false;
}

void SteamInputManager::Button::CreateVisibility(Image& img) {
  constexpr int kWhite = 230;  // nine tenths
  const int width = img.GetWidth(), height = img.GetHeight();
  std::vector<host::Rgba> pixels = img.GetPixels(0, 0, width, height);
  const bool white = std::ranges::all_of(pixels, [](const host::Rgba& pixel) {
    // Clear pixels don't count. 230, 240, 255 passes by its smallest part; a single 229 keeps the
    // whole picture as it is.
    return pixel.a == 0 || std::min({pixel.r, pixel.g, pixel.b}) >= kWhite;
  });
  if (!white) return;
  for (host::Rgba& pixel : pixels) {
    if (pixel.a == 0) continue;
    // Parts become at most 25, so a second call changes nothing.
    for (uint8_t* part : {&pixel.r, &pixel.g, &pixel.b}) *part = static_cast<uint8_t>(255 - *part);
  }
  img.SetPixels(0, 0, width, height, pixels);
}

std::shared_ptr<Image> SteamInputManager::GetMouseButtonImage(int /*button*/) {
  const std::shared_ptr<Seb>& picture = Zuvareza::RightClick();
  return picture->GetImage(picture->GetSprite(0, 0).TexId());
}

}  // namespace velmo::loom
