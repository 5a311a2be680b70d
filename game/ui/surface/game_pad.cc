/*
 * Holds the one shared keypad and the sums by which it fits beside or over the game view. `Share`
 * makes the keypad on first use and `Destroy` drops it with its pictures. In the overlapping form
 * the side ratio is worked out anew from the view's width at each call, and both the size of the
 * margins and the shrinking of soft keys follow from it.
 */
#include "game/ui/surface/game_pad.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "framework/app/application.h"
#include "framework/lang/language.h"
#include "game/state/my_config.h"
#include "game/state/soft_labels.h"
#include "game/ui/surface/game_view.h"
#include "game/ui/surface/surface_manager.h"
#include "game/ui/surface/touch_effect_manager.h"

namespace game {
namespace {

std::shared_ptr<GamePad> thePad;

}  // namespace

GamePad::GamePad() {
  font_.SetSize(14, true);
}

const std::shared_ptr<GamePad>& GamePad::Share() {
  if (!thePad) thePad.reset(new GamePad());
  return thePad;
}

void GamePad::Destroy() {
  // The effects go first, while there is still a keypad to name them by.
  if (thePad) TouchEffectManager::GetInstance().RemoveSurface(*thePad);
  thePad.reset();
  Unload();
}

float GamePad::FittingScale() {
  return IApplication::GetCurrentApp()->GetScaleRatio(true) * MyConfig::GAMESCREEN_WIDTH / 100 *
         100 / 320;
}

int GamePad::SizeFull() {
  return MyConfig::PAD_AD_OFF_H + 160;
}

float GamePad::GetSideViewRatio() const {
  if (mode_ != MODE_OVERLAP) return 0;
  // What two whole soft keys leave of the width, against the game's own width; from 0.9 up the
  // keys keep their size.
  const float ratio = static_cast<float>(GameView::GetInstance().GetGameWidth() - 2 * SOFT_W) /
                      MyConfig::GAMESCREEN_WIDTH;
  return ratio < 0.9f ? ratio : 0;
}

int GamePad::GetSideSize() const {
  return IsSmallSideView() ? static_cast<int>(GetSideViewRatio() * SOFT_W) : SOFT_W;
}

void GamePad::UpdateSoftLabelBonasVisible(std::u16string_view rightLabel) {
  const SharedText menu = Language::LT(SoftLabels::softLabels_[SoftLabels::SOFT_MENU]);
  if (Language::LT(rightLabel).str() != menu.str()) return SetSoftLabelBonasInvisible();
  strSoftLabelBonus_ = Language::LT(u"ﾎﾞｰﾅｽ").str();
}

void GamePad::SetLayoutMode(int mode) {
  if (mode != 0 && mode != 1) return;
  SurfaceManager::GetInstance()->SetLayoutMode(mode == 1);
  if (mode == 0)
    IApplication::GetCurrentApp()->SetScaleRatio(std::numeric_limits<float>::quiet_NaN());
}

// Cell 1 of 3 between 0 and 100 with a padding of 10 is 26.67 wide and starts at 36.67, which
// gives 36 to 63 and a centre of 49.5. An index past the end gives the last cell.
GamePad::Division GamePad::GetDivisionArea(float left, float right, float padding, int index,
                                           int count) {
  if (count > 1) {
    const float width = (right - left - (count - 1) * padding) / count;
    const float start = (width + padding) * std::min(index, count - 1);
    // `right` comes first because it is measured from the old `left`. The 0.1 keeps a float just
    // below a whole number from losing a unit.
    right = left + std::trunc(start + width + 0.1f);
    left += std::trunc(start + 0.1f);
  }
  return {left, right, (left + right) / 2};
}

}  // namespace game
