/*
 * Draws pieces of larger images: a sprite layer at its own offset, or one cell of a sheet whose
 * image and cell size come from an animation's first layer.
 */
#include "game/data/support/pictures.h"

#include "game/numbers/interface_animations.h"
#include "game/state/app_data.h"
#include "game/util/sprite_pieces.h"

namespace game {

void DrawLayer(Graphics& g, const std::shared_ptr<Image>& image, const Sprite& layer, int x,
               int y) {
  g.DrawImage(image, x + layer.X(), y + layer.Y(), layer.U(), layer.V(), layer.W(), layer.H());
}

std::shared_ptr<Image> GetMealImage() {
  return IconSheet(*AppData::GetInstance().resCom_, anim::com::POINT_ICON).image;
}

// The image is found through cell, so cell must stay declared before image in the struct.
IconSheet::IconSheet(const ResourceManager& archive, int seb)
    : cell(GetSeb(archive, seb).GetSprite(0, 0)),
      image(cell ? archive.GetImage(cell.TexId()) : nullptr) {}

void IconSheet::Draw(Graphics& g, int column, int row, int x, int y) const {
  g.DrawImage(image, x, y, column * cell.W(), row * cell.H(), cell.W(), cell.H());
}

}  // namespace game
