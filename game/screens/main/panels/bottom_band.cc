#include "game/screens/main/panels/bottom_band.h"

#include "game/screens/main/game_form.h"
#include "game/screens/sub/widgets.h"
#include "game/ui/surface/game_view.h"

namespace game {

BottomBand::BottomBand(Graphics& g)
    : g_(g),
      width_(ViewWidth() - 2 * GameView::GetInstance().GetSideSoftWidth()),
      origin_(g, GameView::GetInstance().GetSideSoftWidth(), ViewHeight() - 240) {}

// It runs on under the soft keys, of which the empty ones are not shown.
void BottomBand::DrawBar(int offset) const {
  GameForm::DrawDownBar(g_, -g_.GetOriginX(), kBarY + offset, ViewWidth() + 1);
}

void BottomBand::Label(std::u16string_view text, int x, int y, int width, int anchor) const {
  paint::TextIn(g_, text, {x, y, width, 12}, paint::kWhite, anchor | paint::kMiddle);
}

}  // namespace game
