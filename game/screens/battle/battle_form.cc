/*
 * Runs one battle either as the current screen or in the background, on the same BattleScene. Both
 * ways go through Step, which lets BattleFlow advance the scene; Update adds music and double
 * speed, while the background caller steps directly. SetArea has to come before Init or
 * BeginInBackground, because lining up the sides and choosing the tune read the course and the
 * group. BringToFront moves a running background battle onto the screen without starting it
 * afresh. Finish hands the captured monsters to the player and empties the battlefield.
 */
#include "game/screens/battle/battle_form.h"

#include <utility>

#include "framework/graphics/offscreen/offscreen.h"
#include "framework/platform/records/record_store.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/sound/sound_player.h"
#include "game/data/battle/group.h"
#include "game/fighters/line_up.h"
#include "game/island/player.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/base/music.h"
#include "game/screens/battle/flow/battle_flow.h"
#include "game/screens/battle/openers.h"
#include "game/screens/battle/picture/battle_layout.h"
#include "game/screens/battle/picture/bottom_panel.h"
#include "game/screens/battle/picture/party_bar.h"
#include "game/screens/battle/picture/veils.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_pad.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

/// The intro and the tune: of an ordinary battle, and of one against a boss.
constexpr std::array<int, 2> SoundList[] = {{RESSND_BGM_BATLLE_INTRO, RESSND_BGM_BATTLE_NORMAL},
                                            {RESSND_BGM_BATLLE_INTRO, RESSND_BGM_BATTLE_BOSS}};

// Stored in frmBattle_ as well, where ReflectShownBattle looks for it.
void MakeCurrent(const std::shared_ptr<FormBase>& battle) {
  AppData::GetInstance().frmBattle_ = battle;
  FormManager::GetInstance().ChangeCurrentForm(battle, false);
}

}  // namespace

std::shared_ptr<Battle> CreateBackgroundBattle() {
  return std::make_shared<BattleForm>();
}

void ShowBattle(const Course& course, const Group& group, int timeZone) {
  const auto battle = std::make_shared<BattleForm>();
  battle->SetArea(course, group, timeZone);
  MakeCurrent(battle);
}

// The counter is static, so no battle has to be at hand. Init and Begin set it back to 0, which
// keeps a flash from leaking into the next battle.
void FlashShownBattle() {
  BattleScene::flash_ = 2;
}

void ReflectShownBattle() {
  // The cast gives null if no battle is stored, and then nothing happens.
  if (auto* battle = dynamic_cast<BattleForm*>(AppData::GetInstance().frmBattle_.get())) {
    battle->Scene().ReflectionParam();
  }
}

BattleForm::BattleForm() : MyFormBase(AppData::FORMID_BATTLE) {}

// Covers a battle that is dropped without Finish.
BattleForm::~BattleForm() {
  DisposeLayer();
}

void BattleForm::SetArea(const Course& course, const Group& group, int timeZone) {
  scene_.course_ = course;
  // Kept as a pointer, so the group must outlive the battle.
  scene_.field.group_ = &group;
  scene_.timeZone_ = timeZone;
}

// Not before somebody looks: the fight itself needs no pictures of its own.
void BattleForm::LoadResource() {
  // The pointer doubles as the mark that loading is done. DrawAutoBattle calls this at every paint
  // and relies on the early return.
  if (scene_.resBattle_) return;
  scene_.resBattle_ = std::make_shared<ResourceManager>();
  scene_.resBattle_->Load(RecordStore::ReadRecord(AppData::RS_RESOURCE, AppData::RES_BATTLE));
  stage_.LoadResource();
}

void BattleForm::Begin() {
  scene_.Begin();
  StartMusic();
}

void BattleForm::BeginInBackground() {
  // Set before Begin, because the scene plays no music of its own once it counts as a background
  // battle.
  scene_.field.background_ = true;
  Begin();
}

// Clears the background flag first, so that keys, soft keys and music work again. The companions
// are moved down by the offset between the strip and the full screen, so a second call would move
// them twice.
void BattleForm::BringToFront() {
  scene_.field.background_ = false;
  initCansel_ = true;
  for (const auto& companion : scene_.field.Party()) companion->y_ += MINI_SCREEN_OFFSET;
  MakeCurrent(shared_from_this());
}

bool BattleForm::Init() {
  MyFormBase::Init();
  canvas_->SetKeyRepeatInterval(10);
  canvas_->SetKeyDoubleInterval(4);
  ApplySetVolume(SoundPlayer::TYPE_BGM);
  ApplySetVolume(SoundPlayer::TYPE_SE);
  BattleScene::flash_ = 0;
  // A battle that came from the background has its sides lined up already. Begin would replace
  // them and roll the first strike again, so just the music starts.
  initCansel_ ? StartMusic() : Begin();
  LoadResource();
  // The stage is painted into a layer by DynamicRender. Draw copies that layer to the screen and
  // adds bars and texts itself.
  imgGameScreen_ = Offscreen::CreateOffscreen(
      [this](Graphics& g, Offscreen& /*layer*/) {
        DynamicRender(g);
        return true;
      },
      nullptr, LayOutViewLayer, 0);
  pad_->SetSoftLabelBonasInvisible();
  return true;
}

void BattleForm::StartMusic() {
  // changeBgm_ is the index here, so it must be 0 for the ordinary tune or 1 for the boss tune.
  scene_.sound_ = SoundList[scene_.field.group_->changeBgm_];
  scene_.battleIntroBgm_ = false;
  scene_.PlayBgm(scene_.sound_[BattleScene::BGM_INTORO]);
}

// Switches from the intro to the main tune once. StopMusic sets the same flag, and so keeps the
// main tune from starting after it.
void BattleForm::PlayBGM() {
  if (scene_.battleIntroBgm_ || !HasIntroEnded(scene_.sound_[BattleScene::BGM_INTORO])) return;
  scene_.PlayBgm(scene_.sound_[BattleScene::BGM_MAIN]);
  scene_.battleIntroBgm_ = true;
}

bool BattleForm::Update() {
  constexpr int kFastFrameRate = 30;
  MyFormBase::Update();
  PlayBGM();
  // High speed takes a second step per update when the frame rate is below 30. At 30 or more one
  // step is enough, and a first step that returns false cancels the second.
  const bool twice = scene_.IsHighSpeed() && formMan_->GetFps() < kFastFrameRate;
  if (Step() && twice) Step();
  return true;
}

bool BattleForm::Step() {
  try {
    return BattleFlow(scene_).Step();
  } catch (const std::exception&) {
    // Wraps the failure in one that carries the state and all fighters, and keeps the original
    // nested inside.
    std::throw_with_nested(Exception(ToString()));
  }
}

bool BattleForm::Finish() {
  MyFormBase::Finish();
  DisposeLayer();
  stage_.DisposeResource();
  scene_.resBattle_.reset();
  // The game screen has shown all earlier captures by now.
  Party::Monsters& captured = AppData::GetPlayer().party_.captureEnemy_;
  captured.clear();
  // Has to run before the field is emptied below. Each monster goes to the front, so the list ends
  // up newest first: A caught before B gives B, A.
  for (const auto& fighter : scene_.field.captureBox_) {
    captured.insert(captured.begin(), fighter->model_);
  }
  // Resets the background flag too, along with fighters and captures.
  scene_.field = {};
  return true;
}

void BattleForm::DisposeLayer() {
  // The member is emptied before the layer is disposed of, so the destructor finds nothing left to
  // do after Finish.
  if (imgGameScreen_) std::exchange(imgGameScreen_, nullptr)->Dispose();
}

void BattleForm::Save(OutputStream& os) {
  Fields::Save(os, scene_);
}

void BattleForm::Load(InputStream& stream) {
  // A loaded battle carries on in the background, whatever screen it was started for.
  scene_.field.background_ = true;
  Fields::Load(stream, scene_);
  // Monsters are saved without their bond.
  AppData::GetPlayer().party_.SetEnemyFriend(scene_.friend_);
}

int BattleForm::GetTouchValue(int type, int index) {
  if (TouchValueType(type) != GameView::VALUE_BATTLE_FOCUS) {
    return MyFormBase::GetTouchValue(TouchValueType(type), index);
  }
  const BattleCommand* menu = scene_.command_.Top();
  // -1 means that no menu is open, as distinct from row 0.
  return menu ? menu->GetFocus() : -1;
}

void BattleForm::SetTouchValue(int type, int value) {
  BattleCommand* menu = scene_.command_.Top();
  // The open menu is asked first. What it does not take falls through to the settings and keys of
  // the base class.
  if (menu && menu->SetTouchValue(TouchValueType(type), value)) return;
  MyFormBase::SetTouchValue(TouchValueType(type), value);
}

std::u16string BattleForm::ToString() const {
  std::u16string text = u"BattleForm:" + Unit(scene_.state_, false) + u"," +
                        Unit(scene_.processStep_, false) + u"," +
                        Unit(scene_.script_.HeadOpcode(), false) + u"\n";
  for (const Force& side : scene_.field.force_) {
    for (const auto& fighter : side) text += fighter->ToString() + u"\n";
  }
  return text;
}

bool BattleForm::IsBehindCurtain() const {
  // True for the steps before kOpening, while the map is still to be seen instead of the scenery.
  return IsBeginning() && scene_.processStep_ != BattleOpening::kOpening;
}

void BattleForm::DynamicRender(Graphics& g) {
  // Clears the whole layer before the early return, so nothing of an older picture remains while
  // the curtain closes.
  paint::Fill(g, {0, 0, ViewWidth() + 1, ViewHeight() + 1}, 0x000000);
  if (IsBehindCurtain()) return;
  const Pixel corner = FrameCorner();
  const paint::Origin frame(g, corner.x, corner.y);
  DrawOrReport(g, [&] { stage_.DrawStage(g); });
}

// A layer keeps its texts without the origin, so whatever has texts goes straight onto the screen.
void BattleForm::DrawBars(Graphics& g) {
  const Pixel corner = FrameCorner();
  const paint::Origin frame(g, corner.x, corner.y);
  if (!IsBehindCurtain()) DrawOrReport(g, [&] { DrawUpinfo(g, scene_); });
  DrawOrReport(g, [&] { DrawBottomInfo(g, scene_); });
  stage_.DrawHighSpeedArrows(g);
}

void BattleForm::Draw(Graphics& g) {
  MyFormBase::Draw(g);
  if (imgGameScreen_) g.DrawImage(imgGameScreen_->GetImage(), 0, 0);
  DrawBars(g);
  // In these two states a touch anywhere on the screen counts.
  if (scene_.state_ == STATE_LOSE || scene_.state_ == STATE_STATE_ERR_RETURN) AddScreenClick();
  if (IsBeginning()) DrawBattleIn(g, scene_);
  // Comes last so that the fade covers stage, bars and curtain alike.
  DrawScreenFade(g, scene_);
}

void BattleForm::DrawAutoBattle(Graphics& g, int x, int y, int /*width*/, int /*height*/) {
  MyFormBase::Draw(g);
  LoadResource();
  // The strip stays empty until the slide of the opening has begun.
  if (IsBeginning() && scene_.opening.battleInFrame_ == 0) return;
  DrawOrReport(g, [&] { stage_.DrawAutoBattleStage(g, x, y); });
  DrawScreenFade(g, scene_);
}

}  // namespace game
