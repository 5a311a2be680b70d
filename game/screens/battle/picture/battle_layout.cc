/*
 * Works out where the parts of the battle screen go from the mode of the game pad and the size of
 * the view, and paints colour gradients in bands. Positions are computed in each call, so a new
 * window size or mode needs no update here.
 */
#include "game/screens/battle/picture/battle_layout.h"

#include <algorithm>

#include "framework/util/math/graph.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_pad.h"

namespace game {

bool IsSide() {
  return GamePad::GetInstance().GetMode() == GamePad::MODE_OVERLAP;
}

Pixel FrameCorner() {
  return IsSide() ? Pixel{(ViewWidth() - kFrameSize) / 2, 0} : Pixel{0, ViewHeight() - kFrameSize};
}

int GetSkySpace() {
  constexpr int SPACE_H_MAX = 30, kTripPanel = 41;
  if (IsSide()) return 0;
  const bool plain = GamePad::GetInstance().GetMode() == GamePad::MODE_PLAIN;
  // In plain mode a view 300 high leaves 300 - 240 - 41 = 19; one 400 high would leave 119 and is
  // held at 30, and a view too low gives 0.
  return std::clamp(ViewHeight() - kFrameSize - (plain ? kTripPanel : 0), 0, SPACE_H_MAX);
}

int PanelTop() {
  return (IsSide() ? ViewHeight() : kFrameSize) - BOTTOM_HEIGHT;
}

void Shade(Graphics& g, const Rect& area, const Shading& shading) {
  constexpr int kBand = 2;
  for (int top = 0; top < area.Height; top += kBand) {
    const auto part = [&](int Rgb::*channel) {
      const int from = shading.from.*channel, to = shading.to.*channel;
      // Keeps a curve that swings below zero from giving a negative colour channel.
      return std::max(Graph::Easing(from, to, shading.length, top, shading.edging), 0);
    };
    paint::Fill(g, {area.X, area.Y + top, area.Width, kBand},
                Opaque(part(&Rgb::r), part(&Rgb::g), part(&Rgb::b)));
  }
}

void ShadeOrFill(Graphics& g, const Rect& area, const Shading& shading) {
  AppData::CheckQuality() ? Shade(g, area, shading) : paint::Fill(g, area, Opaque(shading.to));
}

}  // namespace game
