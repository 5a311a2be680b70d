/*
 * Paints the battle stage in layers: sky gradient, sliding scenery, a black fade, the actors
 * sorted by depth, and a white flash. `LoadResource` fetches the layers of the course's stage, and
 * a layer that is absent is skipped when drawing. The battle screen and the auto battle share
 * these steps but differ in placing, clipping and scaling. For each paint `DrawZSort` rebuilds a
 * list of pointers into the scene, ordered from far to near, and hands its entries to an
 * `ActorPainter`. Slide positions come from the scene's opening, so scenery and fighters move in
 * together.
 */
#include "game/screens/battle/picture/stage_picture.h"

#include <algorithm>
#include <ranges>

#include "framework/platform/records/record_store.h"
#include "framework/resources/resource_manager.h"
#include "game/data/battle/stage.h"
#include "game/data/enemy.h"
#include "game/island/player.h"
#include "game/numbers/pictures.h"
#include "game/screens/battle/picture/actors.h"
#include "game/screens/battle/picture/battle_layout.h"
#include "game/screens/main/game_form.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/state/my_config.h"
#include "game/ui/surface/game_view.h"
#include "game/util/render_queues.h"
#include "game/util/sprite_pieces.h"
#include "game/world/search/search_course.h"

namespace game {
namespace {

// Rows of the stage.
constexpr int kHorizon = 43, kLandmarkFoot = 81;

/// Whether something is near enough to be drawn twice as large on the battle screen.
bool ScaleCheck(int depth) {
  // The limit itself is excluded: depth 9 is doubled, depth 10 is not.
  constexpr int SCALE_CHANGE_DEPTH = 10;
  return depth < SCALE_CHANGE_DEPTH;
}

std::unique_ptr<ResourceManager> LoadLayer(int archive, int set) {
  // A set of -1 means that the stage has no such layer. The null result is accepted by the drawing
  // code. Otherwise the number is padded to two digits, so set 7 reads `img07.inf` and
  // `seb07.inf`.
  if (set == -1) return nullptr;
  const std::u16string suffix = AppData::Format(set, 2, u'0') + u".inf";
  auto layer = std::make_unique<ResourceManager>(u"img" + suffix, u"seb" + suffix);
  layer->Load(RecordStore::ReadRecord(AppData::RS_RESOURCE, archive));
  return layer;
}

void DrawRepeat(Graphics& g, ResourceManager* layer, int x, int y) {
  if (!layer) return;
  const SpritePiece tile(*layer, 0, 0);
  // An empty tile would divide by zero below, and the loop would make no progress.
  if (tile.Width() < 1) return;
  // The remainder keeps the sign of `x`, so the start has to be moved to the left of the stage.
  // With a tile 100 wide, an `x` of 250 leaves 50 and starts at -50, while an `x` of -30 starts at
  // -30.
  const int phase = x % tile.Width();
  // Even at 0 the tile before shows, since the stage begins left of its frame.
  for (int pen = phase < 0 ? phase : phase - tile.Width(); pen <= ViewWidth();
       pen += tile.Width()) {
    tile.Draw(g, pen, y);
  }
}

void DrawSkyGradient(Graphics& g, const Rect& sky) {
  const auto [red, green, blue] = GameForm::GetBackColor();
  Shade(g, sky, {{red, green, blue}, {red - 44, green - 80, blue - 44}, sky.Height - 2, 30});
}

void DrawFlash(Graphics& g, const Rect& area) {
  if (BattleScene::flash_ <= 0) return;
  // Painting is what runs the flash down, one step for each paint. The counter is static, so it
  // does not belong to one scene.
  --BattleScene::flash_;
  const paint::Opacity glare(g, paint::Opacity::kHalf);
  paint::Fill(g, area, paint::kWhite);
}

int DepthOf(const DamageNumber& /*number*/) {
  // The list runs from great depth to small, so -100 places damage numbers in front of whatever
  // has a greater depth. Overload resolution prefers this plain function to the template below.
  return -100;
}

int DepthOf(const auto& effect) {
  return effect.spot.z;
}

// The 33 matches the offset at which the party bar draws the sailing panel, so the two must change
// together.
int TripPanelHeight() {
  const Player& player = AppData::GetPlayer();
  if (player.voyage_.sailingBottomHeight_ == Player::BOTTOM_HEIGHT) return 33;
  return player.search_.searchCourse_ ? player.search_.searchCourse_->openHeight_ : 0;
}

}  // namespace

// The scene is kept by reference and must outlive the picture.
StagePicture::StagePicture(const BattleScene& scene) : scene_(scene) {}

StagePicture::~StagePicture() = default;

void StagePicture::LoadResource() {
  const Stage& stage = AppData::GetInstance().stageList_[scene_.course_.battleBack_];
  resFar_ = LoadLayer(AppData::RES_BATTLE_FAR, stage.farID_);
  resGround_ = LoadLayer(AppData::RES_BATTLE_GROUND, stage.groundID_);
  resLeft_ = LoadLayer(AppData::RES_BATTLE_LEFT, stage.leftID_);
  resNear_ = LoadLayer(AppData::RES_BATTLE_NEAR, stage.nearID_);
}

void StagePicture::DisposeResource() {
  // Drawing remains possible afterwards, but without the layers, since null ones are skipped.
  for (auto* layer : {&resFar_, &resGround_, &resLeft_, &resNear_}) layer->reset();
}

void StagePicture::DrawStage(Graphics& g) {
  const int space = GetSkySpace();
  const Pixel corner{0, TOP_HEIGHT};
  // Wider than the frame, or the panels in the margins could leave black lines.
  const Rect stage(-1, TOP_HEIGHT - space, kFrameSize + 2, space + kStageHeight);
  DrawMargin(g);
  {
    const StateScope state(g);
    g.PushClipEnable(true);  // layers begin unclipped
    const paint::Clip sides(g, {stage.X, -space, stage.Width, space + kFrameSize});
    DrawSkyGradient(g, {stage.X, stage.Y, stage.Width, space + kHorizon + 3});
    DrawScenery(g, corner, 255);
    if (AppData::CheckQuality()) GameForm::Current().DrawSky(g, 100);
    g.PushRenderQueue(kStageVeilQueue);
    // The fade is painted between scenery and actors, so it darkens the background and leaves the
    // fighters visible.
    DrawStageFade(g, stage);
    g.SetRenderQueue(kFrontQueue);
    DrawZSort(g, {});
    // The near layer follows the actors and may cover their feet.
    DrawRepeat(g, resNear_.get(), scene_.opening.nearPos_, TOP_HEIGHT + kStageHeight);
    g.SetRenderQueue(kFlashQueue);
    DrawFlash(g, stage);
  }
  const StateScope state(g);
  g.PushRenderQueue(kFrontQueue);
  const ActorPainter painter(g, scene_);
  for (const auto [side, index] : scene_.focusPoint_) {
    // A focus point may name a place without a fighter, for which `Find` gives null.
    if (const Fighter* fighter = scene_.field.Find(side, index)) painter.DrawPointer(*fighter);
  }
  DrawTimeOfDay(g, corner);
}

void StagePicture::DrawAutoBattleStage(Graphics& g, int x, int y) {
  const Rect stage(0, y, ViewWidth() + 1, kStageHeight);
  // The room left beside the frame is split in half to centre the actors: a spare of 160 moves
  // them 80 to the right. Their positions already include `TOP_HEIGHT`, which is therefore taken
  // off `y`.
  const int spare = ViewWidth() - 2 * GameView::GetInstance().GetSideSoftWidth() - kFrameSize;
  DrawSkyGradient(g, {0, y, stage.Width, kHorizon + 3});
  DrawScenery(g, {x, y}, 216);
  GameForm::Current().DrawSky(g, 100);
  DrawStageFade(g, stage);
  DrawZSort(g, {x + spare / 2, y - TOP_HEIGHT});
  DrawFlash(g, stage);
  DrawTimeOfDay(g, {x, y});
}

// It fills what a very tall window has left above the trip's panel.
void StagePicture::DrawMargin(Graphics& g) const {
  const int taken = TripPanelHeight() + GetSkySpace();
  if (IsSide() || ViewHeight() <= taken + kFrameSize) return;
  const auto filler = scene_.resBattle_->GetImage(picture::battle::TOP_FILLER);
  // The filler's lower edge rests on the top of the trip panel, hence its own height is subtracted
  // too.
  g.DrawImage(filler, 0, -taken - filler->GetHeight());
}

void StagePicture::DrawScenery(Graphics& g, Pixel corner, int farOpacity) const {
  const BattleOpening& slide = scene_.opening;
  {
    const paint::Opacity haze(g, farOpacity);
    DrawRepeat(g, resFar_.get(), corner.x + slide.farPos_, corner.y + kHorizon);
  }
  // Far layer and ground have separate slides, so they can move at different speeds. The left
  // landmark shares the ground's slide and stays fixed to it.
  DrawRepeat(g, resGround_.get(), corner.x + slide.groundPos_, corner.y + kHorizon);
  if (resLeft_) paint::Frame(g, *resLeft_, 0, slide.groundPos_, corner.y + kLandmarkFoot);
}

void StagePicture::DrawStageFade(Graphics& g, const Rect& area) const {
  const int opacity = scene_.field.stageFade_.Opacity();
  if (opacity == 0) return;
  const paint::Opacity veil(g, opacity);
  paint::Fill(g, area, 0x000000);
}

void StagePicture::DrawTimeOfDay(Graphics& g, Pixel corner) const {
  if (scene_.timeZone_ == -1) return;
  paint::Game(g, anim::game::TIME_OF_DAY, corner.x + 4, corner.y + 4, scene_.timeZone_);
}

void StagePicture::DrawHighSpeedArrows(Graphics& g) {
  // The count advances with each paint while the battle is hurried and falls back to 0 otherwise,
  // which hides the arrows. Counts 1 to 11 show one arrow, 12 to 23 two, 24 to 35 three, and then
  // it begins again.
  highSpeedArrow_ = scene_.IsHighSpeed() ? NextCount(highSpeedArrow_) : 0;
  if (highSpeedArrow_ == 0) return;
  for (int arrow = 0; arrow <= highSpeedArrow_ / 12 % 3; ++arrow) {
    paint::Common(g, anim::com::SMALL_ARROW, 4 + 5 * arrow, PanelTop() + 66, paint::kRightArrow);
  }
}

void StagePicture::DrawZSort(Graphics& g, Pixel offset) {
  // The entries are bare pointers into the scene, good for this paint alone, so the list is
  // emptied before it is filled. Effects are added after the fighters and thus cover those of
  // equal depth.
  zObj_.clear();
  AddFighters(Fighter::TYPE_ENEMY, offset);
  AddFighters(Fighter::TYPE_PLAYER, offset);
  RegistZsortEffect(offset);
  const ActorPainter painter(g, scene_);
  for (const Actor& actor : zObj_) {
    const bool near = !scene_.IsExAutoBattle() && actor.mayGrow && ScaleCheck(actor.depth);
    // Both switches are shared by other drawing code, so they are set for one actor at a time and
    // restored before the next.
    const ValueScope effectSize(MyConfig::sebScaleDraw_, near);
    const ValueScope monsterSize(Enemy::scaleDraw_, near);
    std::visit([&](const auto* who) { painter.Draw(*who, actor.offset); }, actor.who);
  }
}

// Large companions stand lower on the screen, or they would hide the enemies.
void StagePicture::AddFighters(int side, Pixel offset) {
  for (const auto& fighter : scene_.field.Side(side)) {
    if (fighter->dead_) continue;
    // Companions slide in with the near layer and enemies with the ground. A companion of size 2
    // stands 24 pixels lower, except in the auto battle.
    const Pixel own = fighter->IsCompanion()
                          ? Pixel{scene_.opening.nearPos_,
                                  scene_.IsExAutoBattle() ? 0 : fighter->model_->size_ * 12}
                          : Pixel{scene_.opening.groundPos_, 0};
    AddZObj({fighter.get(), fighter->GetSpot().z, offset + own});
    const Fighter::Bait& bait = fighter->bait_;
    // Bait has a depth of its own, so other actors can stand between it and its fighter. It does
    // not take part in the slide, and a dead fighter's bait is left out.
    if (bait.item != Fighter::kNone) AddZObj({&bait, static_cast<int>(bait.z), offset});
  }
}

void StagePicture::RegistZsortEffect(Pixel offset) {
  for (const auto* animations : {&scene_.field.skillEffect_, &scene_.commandEffect_}) {
    // Walking backwards puts the first effect of a list in front of later ones of the same depth,
    // because `AddZObj` places newcomers in front of their equals.
    for (const SkillEffect& animation : *animations | std::views::reverse) {
      AddZObj({&animation, static_cast<int>(animation.z_), offset});
    }
  }
  for (const BattleEffect& effect : scene_.field.effect_.All() | std::views::reverse) {
    const int depth = std::visit([](const auto& kind) { return DepthOf(kind); }, effect);
    // Damage numbers have a depth below the scaling limit and would be doubled without this
    // exception.
    AddZObj({&effect, depth, offset, !std::holds_alternative<DamageNumber>(effect)});
  }
}

void StagePicture::AddZObj(const Actor& actor) {
  // The binary search relies on the list being in descending order already. Adding depth 20 to 30,
  // 20, 5 places it after the existing 20 and before the 5.
  zObj_.insert(std::ranges::upper_bound(zObj_, actor.depth, std::greater(), &Actor::depth), actor);
}

}  // namespace game
