/*
 * Paints the framed panel under the stage and fills it with either the running menu, which draws
 * itself from the panel's top, or the battle's text when no menu is running.
 */
#include "game/screens/battle/picture/bottom_panel.h"

#include <ranges>

#include "game/screens/battle/picture/battle_layout.h"
#include "game/screens/sub/paint.h"

namespace game {
namespace {

void DrawPanel(Graphics& g, int top) {
  constexpr int kEdge = 0x0B3E63, kGleam = 0x7EC1F1;
  ShadeOrFill(g, {0, top + 3, kFrameSize, 70}, {{1, 2, 5}, {20, 43, 73}, 52, 50});
  paint::Outline(g, {-1, top, 241, 75}, kEdge);
  paint::Outline(g, {0, top + 2, 239, 71}, kEdge);
  paint::Outline(g, {-1, top + 1, 241, 73}, kGleam);
}

}  // namespace

void DrawBottomInfo(Graphics& g, const BattleScene& scene) {
  DrawPanel(g, PanelTop());
  BattleCommand* menu = scene.command_.Running();
  menu ? menu->Draw(g, 0, PanelTop()) : DrawTelop(g, scene.field.telop_);
}

void DrawTelop(Graphics& g, const Telops& telops) {
  const Rect box(7, PanelTop() + 13, 226, 52);
  {
    const paint::Clip clip(g, {box.X, box.Y + 3, box.Width, box.Height - 2});
    // One line more than can stand is drawn, so that a line on its way in or out is seen in part;
    // the clip cuts off whatever lies outside the box.
    for (const auto& line : telops.Lines() | std::views::take(Telops::kStandingLines + 1)) {
      paint::TextCentred(g, line.text, {box.X + 2, box.Y + line.y + 6, box.Width - 4, 12},
                         paint::kWhite);
    }
  }
  if (telops.IsAwaited()) paint::Common(g, anim::com::GO_ON_ARROW, 220, PanelTop() + 64);
}

}  // namespace game
