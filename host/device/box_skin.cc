/*
 * Loads the pictures and colours of dressed boxes and draws the pictures stretched. The set is
 * complete or null, so whoever has checked the pointer can use every part and ink. Drawing cuts a
 * picture into nine pieces, so that the corners keep their proportions.
 */
#include "host/device/box_skin.h"

#include <string>

#include "host/files/packaged.h"
#include "host/gui/gui.h"

namespace host {
namespace {

std::shared_ptr<PixelTexture> LoadPicture(const std::string& name) {
  const auto file = Packaged::Read("Data/boxes/" + name + ".png");
  const auto picture = std::make_shared<PixelTexture>(1, 1, PixelFormat::kArgb32);
  return file && picture->Decode(*file) ? picture : nullptr;
}

}  // namespace

const BoxSkin* BoxSkin::Get() {
  // Loaded on the first call; a failure stays null and isn't tried again.
  static const std::unique_ptr<BoxSkin> skin = Load();
  return skin.get();
}

std::unique_ptr<BoxSkin> BoxSkin::Load() {
  // In the order of `Part`, whose values index `parts_`.
  constexpr std::array<const char*, kParts> kNames{"card",        "title", "button",
                                                   "main_button", "field", "mark"};
  auto skin = std::make_unique<BoxSkin>();
  for (size_t i = 0; i < kParts; ++i) {
    skin->parts_[i] = LoadPicture(kNames[i]);
    if (!skin->parts_[i]) return nullptr;
  }
  const auto inks = LoadPicture("inks");
  if (!inks || inks->Width() < kInks) return nullptr;
  for (int i = 0; i < kInks; ++i) {
    // Row 0 holds one dot for each `Ink`, in that order.
    const auto [r, g, b, a] = inks->Pixel(i, 0);
    skin->inks_[static_cast<size_t>(i)] = {r / 255.0f, g / 255.0f, b / 255.0f, a / 255.0f};
  }
  return skin;
}

void BoxSkin::Draw(Part part, const Area& at, float dot) const {
  const std::shared_ptr<PixelTexture>& picture = parts_[part];
  const auto width = static_cast<float>(picture->Width());
  const auto height = static_cast<float>(picture->Height());
  // The column and the row in the middle stretch, so that all dots but theirs keep their shape.
  const float across = (width - 1) / 2, down = (height - 1) / 2;
  // With a width of 9, `across` is 4: the cuts lie at 4/9 and 5/9.
  const std::array us{0.0f, across / width, (across + 1) / width, 1.0f};
  // v runs against y: 1 is the top of the picture.
  const std::array vs{1.0f, 1 - down / height, 1 - (down + 1) / height, 0.0f};
  // With that picture, a dot of 2 and an area from 0 to 100, the cuts lie at 8 and 92. Below a
  // width of 16 they would cross.
  const std::array xs{at.x, at.x + across * dot, at.Right() - across * dot, at.Right()};
  const std::array ys{at.y, at.y + down * dot, at.Bottom() - down * dot, at.Bottom()};
  for (size_t row = 0; row < 3; ++row) {
    for (size_t column = 0; column < 3; ++column) {
      Gui::DrawTexture(
          {xs[column], ys[row], xs[column + 1] - xs[column], ys[row + 1] - ys[row]}, picture,
          {us[column], vs[row + 1], us[column + 1] - us[column], vs[row] - vs[row + 1]}, true);
    }
  }
}

}  // namespace host
