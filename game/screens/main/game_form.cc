#include "game/screens/main/game_form.h"

#include <algorithm>

#include "framework/app/application.h"
#include "framework/input/surface/touch_event.h"
#include "game/data/chip_model.h"
#include "game/island/battle.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/screens/main/game_form_parts.h"
#include "game/screens/sub/openers.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

constexpr int SHOW_NAME_TIME = 60;

struct LabelPair {
  int left, right;
};
// By `GameForm::State`.
constexpr LabelPair kSoftLabels[] = {
    {AppData::SOFT_SAVE, AppData::SOFT_MENU},   {AppData::SOFT_NONE, AppData::SOFT_MODORU},
    {AppData::SOFT_NONE, AppData::SOFT_MODORU}, {AppData::SOFT_MIGIHE, AppData::SOFT_MODORU},
    {AppData::SOFT_MAP, AppData::SOFT_MODORU},  {AppData::SOFT_NONE, AppData::SOFT_MODORU},
    {AppData::SOFT_NONE, AppData::SOFT_MODORU},
};

bool IsWorldMapOpen() {
  return AppData::GetPlayer().CheckEventFlag(Player::FLAG_WORLD_MAP_OK);
}

}  // namespace

GameForm::GameForm() : MyFormBase(AppData::FORMID_GAME), parts_(std::make_unique<Parts>(*this)) {}

GameForm::~GameForm() = default;

GameForm& GameForm::Current() {
  return dynamic_cast<GameForm&>(*AppData::GetInstance().frmGame_);
}

bool GameForm::Init() {
  MyFormBase::Init();
  if (!menu_) {
    ApplySettings();
    menu_ = CreateMainMenu();
  }
  ChangeState(STATE_MAIN);
  Camera().SetCursor(Camera().GetCursor());
  parts_->scene.pointer.ForgetLift();
  parts_->music.Begin();
  parts_->layers.Make();
  parts_->sailingPanel.Load();
  if (IsWorldMapOpen()) showIslandNameTime_ = SHOW_NAME_TIME;
  return true;
}

void GameForm::ApplySettings() {
  app_->SetOrientation(apdat_->SystemInt(AppData::SYSSAVEI_SCREEN_ORIENTATION));
  SetTouchValue(GameView::VALUE_QUALITY, GetTouchValue(GameView::VALUE_QUALITY, 0));
}

bool GameForm::Finish() {
  DisposeSailingBack();
  return MyFormBase::Finish();
}

std::u16string GameForm::ToString() const {
  std::u16string text = u"GamemForm:" + Unit(GetState(), false) + u"," + Unit(errFunc_, false) +
                        u"," + Unit(errLine_, false) + u"\n";
  const Player* player = AppData::GetInstance().player_.get();
  if (const auto* battle = player ? dynamic_cast<FormBase*>(player->frmBattle_.get()) : nullptr) {
    text += battle->ToString();
  }
  return text;
}

GameForm::State GameForm::GetState() const {
  return parts_->scene.state;
}

void GameForm::ChangeState(State state) {
  GameScene& scene = parts_->scene;
  if (state != scene.state) scene.pointer.ForgetTouch();
  scene.state = state;
  scene.frame = 0;
  scene.focus.reset();
  scene.pursuing = false;
  if (state == STATE_MAIN) Camera().mode_ = MODE_MAIN;
  if (state == STATE_MAP) Camera().mode_ = MODE_MAP;
  if (state == STATE_MAP_SELECT) scene.selection.Open(Camera());

  SetStateSoftLabel();
  showIslandNameTime_ = AppData::GetPlayer().IsCurrentMapIsHome() ? 0 : SHOW_NAME_TIME;
  AppData::GetPlayer().UpdataMapInfo();
}

void GameForm::SetStateSoftLabel() {
  const GameScene& scene = parts_->scene;
  if (scene.fade.IsRunning()) return;
  LabelPair labels = kSoftLabels[scene.state];
  if (scene.state == STATE_MAIN && IsWorldMapOpen()) labels.left = AppData::SOFT_MAP;
  if (scene.state == STATE_BUILD_ROAD && scene.construction.HasRoadStart()) {
    labels.right = AppData::SOFT_CANCEL;
  }
  SetSoftLabel(labels.left, labels.right);
}

void GameForm::BuildMode(int no) {
  ChipModel& model = AppData::GetInstance().chipModel_[no];
  model.new_ = false;
  parts_->scene.construction.Begin(no);
  parts_->layers.RestartBlinking();
  ChangeState(model.CheckType(ChipModel::TYPE_ROAD) ? STATE_BUILD_ROAD : STATE_BUILD);
}

void GameForm::DestructMode(int destructNo) {
  parts_->scene.construction.Begin(destructNo);
  ChangeState(STATE_DESTRUCT);
}

void GameForm::ReplaceMode(int des) {
  parts_->scene.construction.Begin(des);
  ChangeState(STATE_REPLACE);
}

void GameForm::SetFadeType(Fade::Type type) {
  parts_->scene.fade.Set(type);
}

void GameForm::PlayBGM() {
  parts_->music.Update(parts_->sailingPanel.IsOpen());
}

MapCamera& GameForm::Camera() {
  return parts_->scene.camera;
}

void GameForm::Follow(const Human& human) {
  const auto& people = AppData::GetInstance().humans_[human.type_];
  const auto found = std::ranges::find(people, &human, &std::shared_ptr<Human>::get);
  if (found == people.end()) return;
  parts_->scene.focus = *found;
  parts_->scene.pursuing = true;
}

int GameForm::ANCRX(int value) {
  return value + ViewWidth() - 2 * GameView::GetInstance().GetSideSoftWidth() - 240;
}

bool GameForm::OnTouchEvent(TouchEvent& e) {
  if (e.component->id != GameView::ID_CAMERA) return true;
  parts_->steering.OnTouchCamera(e);
  return false;
}

void GameForm::SetTouchValue(int type, int value) {
  if (TouchValueType(type) != GameView::VALUE_GAME_MAP_CHANGE_SELECT) {
    return MyFormBase::SetTouchValue(type, value);
  }
  parts_->scene.selection.Choose(value);
}

}  // namespace game
