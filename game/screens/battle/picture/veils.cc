/*
 * Covers the whole view at the start and end of a battle. `DrawBattleIn` shows the map until the
 * curtain has closed, then drops the offscreen and draws the curtain alone. The curtain's position
 * follows the cosine curve of `GetPosByCos`; the scene holds all counters.
 */
#include "game/screens/battle/picture/veils.h"

#include <cmath>
#include <numbers>

#include "framework/input/surface/touch_regist_scope.h"
#include "game/screens/base/fade.h"
#include "game/screens/main/game_form.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/widgets.h"

namespace game {
namespace {

constexpr int kStrips = 7, kStripWidth = 10;

/// It comes from the left and leaves to the right, with a soft edge.
void drawBattleInSub(Graphics& g, bool closing, int frame, int color) {
  // At `none` the curtain lies 70 pixels outside the view, so its soft edge is hidden as well.
  const int full = ViewWidth() + 1, none = -kStrips * kStripWidth, height = ViewHeight() + 1;
  const int width = GetPosByCos(BattleOpening::MaxFrameBattleIn, frame, closing ? none : full,
                                closing ? full : none);
  const auto fill = [&](int from, int across) {
    // When opening, x is mirrored, so the solid part clings to the right and the soft edge trails
    // on its left.
    paint::Fill(g, {closing ? from : full - from - across, 0, across, height}, color);
  };
  if (width > 0) fill(0, width);
  for (int strip = 0; strip < kStrips; ++strip) {
    // Opacity falls from 255 in strip 0 through 218 to 36 in strip 6.
    const paint::Opacity thinning(g, (kStrips - strip) * 255 / kStrips);
    fill(width + strip * kStripWidth, kStripWidth);
  }
}

}  // namespace

int GetPosByCos(int maxFrame, int counter, int startPos, int endPos) {
  // With 10 frames from 0 to 100, counter 4 gives 34 and counter 9 already 100.
  if (counter + 1 >= maxFrame) return endPos;
  const double done = .5 - .5 * std::cos(std::numbers::pi / maxFrame * counter);
  return static_cast<int>(startPos + done * (endPos - startPos));
}

void DrawBattleIn(Graphics& g, const BattleScene& scene) {
  constexpr std::array<int, 3> kColors{0x19197F, 0x197F19, 0x7F1919};
  const int step = scene.processStep_;
  if (step < BattleOpening::kClosed) {
    const TouchRegistScope untouchable(/*allowed=*/false);
    GameForm::Current().Draw(g);
  } else {
    GameForm::Current().DisposeOffscreen();
  }
  // At this step the map is still uncovered.
  if (step == BattleOpening::kBegin) return;
  const paint::Origin view(g, 0, 0);
  drawBattleInSub(g, step != BattleOpening::kOpening, scene.opening.battleInCount_,
                  kColors.at(scene.firstActionState_));
}

void DrawScreenFade(Graphics& g, const BattleScene& scene) {
  Fade fade(BattleScene::FADE_MAX_FRAME);
  fade.Set(scene.fadeType_, scene.fadeFrame_);
  fade.Draw(g, 0x000000);
}

}  // namespace game
