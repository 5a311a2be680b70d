/*
 * Draws the bar at the bottom of the view while the player builds: the name of the chosen row at
 * the right and, if it costs anything, the wood needed and the wood in stock at the left.
 */
#include "game/screens/development/build/build_bar.h"

#include "game/data/survival.h"
#include "game/island/player.h"
#include "game/screens/development/build/build_rows.h"
#include "game/screens/main/game_form.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

std::u16string_view NameOf(const BuildRow& row) {
  if (row.kind == BuildRow::kModel) return row.model->name_;
  if (row.kind == BuildRow::kSwap) return u"配置交換";
  return AppData::GetPlayer().GetSurvival(Survival::TYPE_RECYCLE) ? u"リサイクル撤去" : u"撤去";
}

void DrawCost(Graphics& g, int cost) {
  const int wood = AppData::GetPlayer().GetResearchPoint(Player::WOOD);
  // The slash follows the cost at 9 pixels a digit. A cost of three digits puts it at 27 + 30 = 57
  // and the stock at 68.
  const int slashX = 9 * AppData::GetNumWidth(cost) + 30;
  paint::Common(g, anim::com::POINT_ICON, 10, 221, Player::WOOD);
  paint::Number(g, paint::CostDigits(wood >= cost), cost, 28, 224);
  paint::Common(g, anim::com::DIGITS_YELLOW, slashX, 223, paint::kSlash);
  paint::Number(g, anim::com::DIGITS_YELLOW, wood, slashX + 11, 224);
  if (wood < cost) AppData::DrawBalloon(g, AppData::BALLOON_HUSOKU, 32, 221);
}

}  // namespace

void DrawBuildBar(Graphics& g, const BuildRow* row) {
  const int side = GameView::GetInstance().GetSideSoftWidth(), width = ViewWidth() - 2 * side;
  // Moves the origin past the side keys and to 240 above the bottom, so 218 means 22 above it. The
  // bar itself starts at `-side`, to span the whole view.
  const paint::Origin origin(g, side, ViewHeight() - 240);
  GameForm::DrawDownBar(g, -side, 218, ViewWidth() + 1);
  // Without a row the bar stays, but empty.
  if (!row) return;
  if (row->GetCost() > 0) DrawCost(g, row->GetCost());
  paint::Text(g, NameOf(*row), width - 8, 224, 0xC9DC68, paint::kRight);
}

}  // namespace game
