#include "game/screens/main/panels/bottom_band.h"

#include "game/screens/main/game_form.h"
#include "game/screens/sub/widgets.h"
#include "game/ui/surface/game_view.h"

namespace game {

BottomBand::BottomBand(Graphics& g)
    : g_(g),
      width_(ViewWidth() - 2 * GameView::GetInstance().GetSideSoftWidth()),
      origin_(g, GameView::GetInstance().GetSideSoftWidth(), ViewHeight() - 240) {}

void BottomBand::DrawBar(int offset) const {
  GameForm::DrawDownBar(g_, 0, kBarY + offset, width_);
}

void BottomBand::Label(std::u16string_view text, int x, int y, int width, int anchor) const {
  paint::TextIn(g_, text, {x, y, width, 12}, paint::kWhite, anchor | paint::kMiddle);
}

}  // namespace game
