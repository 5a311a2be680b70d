#include <algorithm>
#include <utility>

#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "game/data/chip_model.h"
#include "game/island/battle.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/screens/companions/party_pictures.h"
#include "game/screens/main/game_form_parts.h"
#include "game/screens/main/panels/building_bar.h"
#include "game/screens/main/panels/map_overlays.h"
#include "game/screens/main/panels/person_bar.h"
#include "game/screens/main/panels/trophy_box.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

void DrawBattleStrip(Graphics& g, Battle& battle, int side) {
  const int width = ViewWidth() + 1, bottom = ViewHeight();
  {
    const paint::Clip strip(g, {0, bottom - 58, width, 58});
    battle.DrawAutoBattle(g, side, bottom - 88, 240, 240);
  }
  if (battle.IsBeginning()) return;
  for (const int y : {61, 59, 2}) paint::Fill(g, {0, bottom - y, width, 1}, 0x067696);
  for (const int y : {60, 1}) paint::Fill(g, {0, bottom - y, width, 1}, 0x0095EA);
}

}  // namespace

void GameForm::Draw(Graphics& g) {
  GameScene& scene = parts_->scene;
  if (!parts_->layers.Exist()) parts_->layers.Make();
  MyFormBase::Draw(g);
  errFunc_ = kDrawing;
  errLine_ = kPassStart;
  if (scene.IsOnTop())
    AddTouchAreas(g);
  else
    scene.focus.reset();
  FollowViewSize();

  parts_->layers.Show(g);
  scene.ShowsWorldMap() ? DrawWorldOverlay(g, scene) : DrawMainArea(g);
  errLine_ = kPanels;
  if (AppData::GetPlayer().heli_.heliState_ == Player::HELI_STATE_GO_ISLAND) {
    paint::Game(g, anim::game::CASH_SIGN, 0, VIEW_Y + 1);
  }
  DrawPointGauges(g);
  if (scene.IsTimePassing()) DrawLowerPanels(g);
  if (scene.IsOnTop()) apdat_->DrawPopup(g, ViewWidth() - 240, 69);
  if (scene.state == STATE_MAP_SELECT) {
    scene.selection.Draw(g, LayoutCorner().y + 93);
    DrawBattleMembar(g, GameView::GetInstance().GetSideSoftWidth() + 1, ViewHeight() - 43,
                     paint::kLeft, true);
  }
  scene.fade.Draw(g, 0x000000);
  errFunc_ = kBetweenPasses;
}

void GameForm::AddTouchAreas(Graphics& g) {
  if (GetState() == STATE_MAP_SELECT) return;
  const Rect view = MapCamera::ViewRect();
  if (GameView::GetInstance().CheckFirstTouch(GameView::ID_CAMERA)) {
    // A drag that began on the map goes on wherever the finger goes.
    constexpr int kAnywhere =
        TouchOption::FLAG_TOP_PRIORITY | TouchOption::FLAG_CANCEL_SCREEN_LIMIT;
    GameView::AddTouch(g, GameView::ID_CAMERA, -1000, -1000, 2000, 2000, 0,
                       TouchOption::Drag(1, 1)->Flag(kAnywhere));
  } else {
    GameView::AddTouch(g, GameView::ID_CAMERA, view.X, view.Y, view.Width, view.Height, 0,
                       TouchOption::Drag(1, 1));
  }
  if (GetState() != STATE_MAIN) return;
  GameView::AddTouch(g, GameView::ID_KEYCLICK, view.X, -200, view.Width, view.Y + 210,
                     Canvas::KEYID_SOFT2,
                     TouchOption::Create(TouchOption::FLAG_CANCEL_SCREEN_LIMIT));
}

void GameForm::FollowViewSize() {
  MapCamera& camera = Camera();
  const Pixel size{ViewWidth(), ViewHeight()};
  const bool resized = std::exchange(lastViewSize_, size) != size;
  if (camera.mode_ == MODE_MAIN) {
    camera.SetScale(camera.GetScale());  // a wide view can't be zoomed out as far
  } else if (resized) {
    camera.SetCursor(camera.mapCursorX_, camera.mapCursorY_, false);
  }
}

void GameForm::DrawMainArea(Graphics& g) {
  const GameScene& scene = parts_->scene;
  const paint::Clip view(g, MapCamera::ViewRect());
  DrawDragHints(g, scene, parts_->steering);
  if (scene.IsBuildState()) DrawBuildingBar(g, scene);
  if (scene.state == STATE_MAIN) parts_->chipBar.Draw(g, scene);
  if (const Human* person = scene.Focus()) DrawHumanInfo(g, *person);
  if (showIslandNameTime_ > 0) {
    --showIslandNameTime_;
    DrawIslandBanner(g);
  }
}

void GameForm::DrawLowerPanels(Graphics& g) {
  if (parts_->scene.IsOnTop()) DrawTrophyEvent(g, 0, VIEW_Y + 1);
  Player& player = AppData::GetPlayer();
  Battle* battle = player.frmBattle_.get();
  const int side = GameView::GetInstance().GetSideSoftWidth(), height = ViewHeight();
  if (!battle || battle->IsBeginning()) {
    player.DrawSearch(g, side, height, ViewWidth() - 2 * side, height, false);
    DrawSailing(g, side, height - player.voyage_.sailingBottomHeight_, false);
  }
  if (battle) DrawBattleStrip(g, *battle, side);
}

void GameForm::InitOffscreen() {
  ResetOffscreen();
  RefreshTopBar();
}

void GameForm::ResetOffscreen() {
  parts_->layers.RequestMap();
}

void GameForm::RefreshTopBar() {
  parts_->layers.RequestTopBar();
}

void GameForm::DisposeOffscreen() {
  parts_->layers.Dispose();
}

void GameForm::ShakeWorldMap(std::optional<Pixel> shake) {
  parts_->layers.shake_ = shake;
}

void GameForm::DisposeSailingBack() {
  parts_->sailingPanel.Close();
}

void GameForm::DrawSky(Graphics& g, int scale) {
  parts_->sky.Draw(g, scale);
}

std::array<int, 3> GameForm::GetBackColor() {
  return Sky::GetBackColor();
}

void GameForm::DrawSailing(Graphics& g, int ofx, int ofy, bool isBattle) {
  parts_->sailingPanel.Draw(g, ofx, ofy, isBattle);
}

void GameForm::DrawDownBar(Graphics& g, int x, int y, int w) {
  const Seb& bar = GetSeb(*AppData::GetInstance().resGame_, anim::game::BOTTOM_BAR);
  const Sprite part = bar.GetSprite(0, 0);
  g.DrawScaledImage(bar.GetImage(part.TexId()), x, y, w, part.H(), 0, 0, part.W(), part.H());
}

void GameForm::DrawNoHouseInfo(Graphics& g, const ChipModel& model, int x, int y) {
  constexpr int kMonstersUnit = 20, kResidentsUnit = 21;
  if (!model.IsHouseChip()) return;
  const bool residents = model.CheckType(ChipModel::TYPE_HOME);
  const auto homeless = std::ranges::count_if(
      AppData::GetInstance().humans_[residents ? Human::TYPE_RESIDENT : Human::TYPE_ENEMY],
      [](const auto& person) { return !person->GetHouseChip(); });
  if (homeless == 0) return;
  paint::Game(g, anim::game::HOMELESS_PLATE, x, y);
  paint::Number(g, anim::com::DIGITS_BLUE, homeless, x + 37, y + 1, paint::kRight);
  paint::Common(g, anim::com::DIGITS_BLUE, x + 38, y + 1,
                residents ? kResidentsUnit : kMonstersUnit);
}

}  // namespace game
