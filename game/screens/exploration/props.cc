/*
 * Small drawing helpers shared by the exploration scenes, which keep no state and take positions
 * relative to the current origin.
 */
#include "game/screens/exploration/props.h"

#include "framework/resources/resource_manager.h"
#include "game/data/island.h"
#include "game/island/player.h"
#include "game/numbers/world_animations.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"

namespace game {

void DrawIslandHeading(Graphics& g, const Island& island, int nameX) {
  // The name is squeezed into the space that ends at 122: starting at 38 it gets 84 pixels. The
  // word beside it begins at 124 at the earliest, so the two cannot overlap.
  paint::TextFit(g, island.GetName(), nameX, 26, 122 - nameX, paint::kBlack);
  paint::TextFit(g, u"開拓", 162, 26, 38, paint::kBlue, paint::kRight);
  island.DrawClearAreaRatio(g, 164, 26);
  DrawInnerBox(g, {9, 41, 204, 109});
}

void DrawPlayer(Graphics& g, int x, int y, int animation, int frame) {
  // The remainder lets callers pass a counter that keeps growing; the animation must have at least
  // one frame.
  const int frames = CountFrames(*AppData::GetInstance().resBody_, animation);
  AppData::GetPlayer().Draw(g, x, y, animation, frame % frames);
}

void DrawLooping(Graphics& g, int animation, int x, int y, int frame) {
  paint::Game(g, animation, x, y, frame % CountFrames(*AppData::GetInstance().resGame_, animation));
}

void DrawHeli(Graphics& g, int x, int y, int height, int frame) {
  enum { kShadow, kBody };
  constexpr int kAnimation = anim::game::HELICOPTER_RIGHT;
  ResourceManager& archive = *AppData::GetInstance().resGame_;
  // Wrapped once for both layers, so that shadow and body show the same frame. The shadow stays at
  // y while the body rises by height.
  frame %= CountFrames(archive, kAnimation);
  archive.DrawSeb(g, x, y, kAnimation, frame, kShadow);
  archive.DrawSeb(g, x, y - height, kAnimation, frame, kBody);
}

void DrawSparkle(Graphics& g, int x, int y, int frame) {
  AppData::GetInstance().DrawEffect(g, x, y, anim::effect::GET, frame / 2);
}

void DrawPercent(Graphics& g, int percent, int right, int y) {
  constexpr int kSign = 11;
  paint::Number(g, anim::com::DIGITS_CLOCK, percent, right, y, paint::kRight);
  paint::Common(g, anim::com::DIGITS_CLOCK, right, y, kSign);
}

void DrawInvestPips(Graphics& g, const Island& island, int kind, int lit, Pixel at) {
  // A lit above the number of steps simply lights them all, which lets callers preview a further
  // step. A kind out of range throws in at().
  for (int step = 0; step < std::ssize(island.investEnvent_.at(kind)); ++step) {
    paint::WindowItem(g, anim::windowitem::PIP, at.x + 11 * step, at.y, step < lit);
  }
}

}  // namespace game
