#include "game/screens/main/input/map_selection.h"

#include <utility>

#include "game/data/island.h"
#include "game/island/player.h"
#include "game/screens/main/map_camera.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"
#include "game/world/chart/world_map.h"

namespace game {
namespace {

constexpr std::u16string_view kCaptions[] = {u"自分の島を見ます", u"周辺の島を見ます",
                                             u"派遣中のﾒﾝﾊﾞｰを追います"};

struct TabColors {
  int shadow, border, shine, face;
};
constexpr TabColors kChosenTab{0x98A48F, 0xECFFDF, 0xCBD9B8, 0x4EDA00};
constexpr TabColors kOtherTab{0x527B87, 0x80C0D2, 0x07B2E5, 0x068BB5};

void LookAtTheParty(MapCamera& camera) {
  const Player& player = AppData::GetPlayer();
  const Island* explored = player.GetSearchIsland();
  const WorldChip* chip = AppData::GetInstance().worldMap_->GetParentChip(
      explored ? *explored : player.GetHomeIsland());
  camera.SetCursor(chip ? Pixel{chip->drawX_, chip->drawY_} : camera.GetCursor());
}

void DrawBand(Graphics& g, int y) {
  const paint::Opacity half(g, AppData::CheckQuality() ? paint::Opacity::kHalf : 255);
  paint::Fill(g, {0, y, ViewWidth(), 48}, 0x3F95D3);
  for (const int rule : {y + 2, y + 45}) paint::Fill(g, {0, rule, ViewWidth(), 1}, 0x9EECFF);
}

}  // namespace

void MapSelection::Open(const MapCamera& camera) {
  const Player& player = AppData::GetPlayer();
  count_ = player.IsCharSearchMap() ? 3 : 2;
  choice_ = kHomeIsland;
  if (player.currentMapIndex_ != Player::MAP_HOME) Choose(kExploredIsland);
  if (camera.mode_ == MapCamera::MODE_MAP) Choose(kWorldMap);
  applied_ = choice_;
}

void MapSelection::Choose(int choice) {
  if (choice >= 0 && choice < count_) choice_ = choice;
}

void MapSelection::Apply(MapCamera& camera) {
  camera.mode_ = choice_ == kWorldMap ? MapCamera::MODE_MAP : MapCamera::MODE_MAIN;
  if (choice_ != kWorldMap) {
    AppData::GetPlayer().currentMapIndex_ =
        choice_ == kHomeIsland ? Player::MAP_HOME : Player::MAP_SEARCH;
  }
  if (std::exchange(applied_, choice_) == choice_) return;
  camera.SetPlayerCursor(true);
  if (choice_ == kWorldMap) LookAtTheParty(camera);
}

void MapSelection::Draw(Graphics& g, int y) const {
  const int middle = ViewWidth() / 2;
  AddScreenClick();
  DrawBand(g, y);
  paint::Game(g, anim::game::CAPTION_PLATE, LayoutCorner().x + 21, 59, 0);
  paint::Text(g, kCaptions[choice_], middle, 64, paint::kWhite, paint::kCentre);

  const int first = middle - (count_ == 3 ? 56 : 45), step = count_ == 3 ? 44 : 56;
  for (int tab = 0; tab < count_; ++tab) DrawTab(g, tab, first + tab * step, y + 6);
}

void MapSelection::DrawTab(Graphics& g, int tab, int x, int y) const {
  constexpr int kReach = 40;
  const TabColors& colors = tab == choice_ ? kChosenTab : kOtherTab;
  paint::Outline(g, {x, y, 33, 33}, colors.shadow);
  paint::Outline(g, {x, y, 32, 32}, colors.border);
  paint::Fill(g, {x + 1, y + 1, 31, 1}, colors.shine);
  paint::Fill(g, {x + 1, y + 2, 31, 30}, colors.face);
  GameView::AddTouch(g, GameView::ID_DLGSEL, x, y, 33, 33,
                     GameView::VALUE_GAME_MAP_CHANGE_SELECT | tab,
                     TouchOption::Create()->Margin(kReach, kReach, kReach, kReach));
  paint::Game(g, anim::game::VIEW_ICON, x + 4, y + 3, tab);
  if (tab != choice_) return;
  paint::Common(g, anim::com::ARROW, x - 2, y + 18, paint::kLeftArrow);
  paint::Common(g, anim::com::ARROW, x + 41, y + 18, paint::kRightArrow);
}

}  // namespace game
