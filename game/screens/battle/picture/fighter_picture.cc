/*
 * Draws a fighter in layers around the point at its feet: the aura behind, then the body, the
 * marks of its ailments and last the HP meter. The pointer of a menu is drawn by a separate call.
 * Looping pictures take their frame from the scene's loopFrame_, so the same animation is in step
 * on every fighter that shows it.
 */
#include <algorithm>

#include "framework/graphics/drawing_scopes.h"
#include "framework/resources/seb/seb.h"
#include "game/data/battle/stage.h"
#include "game/data/enemy.h"
#include "game/numbers/rows.h"
#include "game/numbers/world_animations.h"
#include "game/screens/battle/picture/actors.h"
#include "game/screens/battle/picture/party_bar.h"
#include "game/screens/sub/paint.h"
#include "game/state/app_data.h"
#include "game/state/my_config.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

Pixel FeetOf(const Fighter& fighter) {
  const Spot spot = fighter.GetSpot();
  return {spot.x, spot.y};
}

bool IsShaking(const Fighter& fighter) {
  return fighter.BodyStateCheck({Fighter::BODY_STATE_PARALYSIS, Fighter::BODY_STATE_CONFU});
}

// Each entry lasts four frames, so the sway repeats after 32: frames 0 to 7 give -1, 8 to 15 give
// 0, 16 to 23 give 1 and 24 to 31 give 0. The frame must not be negative.
int Wobble(int frame) {
  constexpr std::array<int, 8> stateErrWaveTable{-1, -1, 0, 0, 1, 1, 0, 0};
  return stateErrWaveTable[frame / 4 % stateErrWaveTable.size()];
}

int Sinking(const Fighter& fighter) {
  if (fighter.inputFocusChar_ == Fighter::kChosen) return -4;
  return fighter.inputFocusChar_ == Fighter::kPassedOver ? 8 : 0;
}

/// Only those of a kind that has been befriended give their HP away.
bool IsKnown(const Fighter& enemy) {
  return enemy.model_->Species().isCapture_;
}

}  // namespace

void ActorPainter::Draw(const Fighter& fighter, Pixel offset) const {
  if (fighter.hide_) return;
  const bool shaking = IsShaking(fighter);
  // A shaking fighter that is merely waiting is held in its first frame, so only the wobble moves
  // it; other motions play on.
  const int frame = shaking && fighter.GetMotion() == row::motions::WAIT ? 0 : fighter.frame_;
  const Pixel feet = FeetOf(fighter) + offset + Pixel{shaking ? Wobble(scene_.loopFrame_) : 0, 0};
  const bool shadow = AppData::GetInstance().stageList_[scene_.course_.battleBack_].IsShadow();

  if (fighter.IsAuraTime()) DrawAura(fighter, feet, frame);
  fighter.model_->Draw(g_, feet.x, feet.y, Sinking(fighter),
                       fighter.AnimationOf(fighter.GetMotion()), frame,
                       {.shadow = shadow, .battle = true});
  DrawMarks(fighter, feet);
  // The feet are taken again without the wobble, so the meter stays still while the body shakes.
  DrawStatus(fighter, FeetOf(fighter) + offset);
}

// It follows the body through its lunges.
void ActorPainter::DrawAura(const Fighter& fighter, Pixel feet, int frame) const {
  // The first layer with a texture decides, and the aura goes to the middle of its lower edge. A
  // layer at -10, -30 that is 20 wide and 32 high moves it by 0, 2. If that layer has no size
  // there is no aura; if no layer has a texture, it stays at the feet.
  for (const Sprite& layer : fighter.GetSeb().GetSprites(frame)) {
    if (!layer || layer.TexId() < 0) continue;
    if (layer.W() == 0 || layer.H() == 0) return;
    feet = feet + Pixel{layer.X() + layer.W() / 2, layer.Y() + layer.H()};
    break;
  }
  DrawLooping(anim::battle::AURA, feet);
}

void ActorPainter::DrawMarks(const Fighter& fighter, Pixel feet) const {
  AppData& app = AppData::GetInstance();
  // Must be read before the next line switches the doubling off. The marks themselves keep their
  // plain size, but their places still follow the height of the doubled body. The scope restores
  // the setting at the end of the method.
  const bool doubled = MyConfig::sebScaleDraw_;
  const ValueScope plainSize(MyConfig::sebScaleDraw_, false);
  const int height = fighter.model_->GetSizeHeight(doubled), head = feet.y - height;
  const auto mark = [&](int state, int animation, int x, int y) {
    if (fighter.BodyStateCheck(state)) app.DrawCurrentEffect(g_, x, y, animation);
  };
  mark(Fighter::BODY_STATE_POISON, anim::effect::POISON, feet.x, head + 4);
  mark(Fighter::BODY_STATE_SLEEP, anim::effect::SLEEP, feet.x - 4, head + 4);
  mark(Fighter::BODY_STATE_PARALYSIS, anim::effect::PARALYSIS, feet.x, feet.y - height / 4);
  mark(Fighter::BODY_STATE_CONFU, anim::effect::CONFUSION, feet.x, head);
  if (fighter.IsBadlyHurt()) {
    // At least 1, since the remainder below cannot be taken by zero.
    const int frames = std::max(AppData::GetEffectMaxFrame(anim::effect::SWEAT), 1);
    app.DrawEffect(g_, feet.x + (doubled ? 20 : 12), feet.y - 3 * height / 4, anim::effect::SWEAT,
                   scene_.loopFrame_ % frames, /*se=*/false);
  }
  if (const int feeling = fighter.emotionBalloon_; feeling != Fighter::kNone) {
    const int y = feeling == Fighter::kStartled ? head - 8 : head + 4;
    paint::Common(g_, anim::com::FEELING, feet.x, y, feeling);
  }
}

// The party has its bar for this, except in the strip of a background battle.
void ActorPainter::DrawStatus(const Fighter& fighter, Pixel feet) const {
  if (fighter.IsCompanion() ? !scene_.IsExAutoBattle() : !IsKnown(fighter)) return;
  if (fighter.IsCompanion()) feet.y -= 3;
  DrawHPMater(fighter, {feet.x, feet.y + 2},
              ShownHundredths(scene_, fighter.GetNowParam(Fighter::PARAM_HP)));
  // The attribute is added only in a background battle or while a menu is open.
  if (scene_.IsExAutoBattle() || !scene_.command_.empty()) {
    fighter.model_->DrawAttribute(g_, feet.x + 4, feet.y - 8);
  }
}

void ActorPainter::DrawHPMater(const Fighter& fighter, Pixel top, int hundredths) const {
  constexpr int kWidth = 24;
  const auto [x, y] = top;
  // Hundredths of a point divided by the maximum give the percentage directly: 30 of 40 HP is 3000
  // / 40 = 75, which fills 18 of 24 units. With 1 of 200 HP the result is 0, but the lower bound
  // of 1 keeps a living fighter's meter from looking empty.
  const int percent = hundredths / std::max(fighter.GetMaxParam(Fighter::PARAM_HP), 1);
  const int filled = std::clamp(percent * kWidth / 100, hundredths > 0 ? 1 : 0, kWidth);
  paint::Outline(g_, {x - 14, y, 27, 6}, 0x8CB48A);
  paint::Outline(g_, {x - 13, y + 1, 25, 4}, 0x0B560A);
  paint::Fill(g_, {x - 12, y + 2, kWidth, 3}, 0x340034);
  paint::Fill(g_, {x - 12, y + 2, filled, 3}, fighter.IsCompanion() ? 0x6AE364 : 0xDD64E3);
}

void ActorPainter::DrawPointer(const Fighter& fighter) const {
  const Pixel feet = FeetOf(fighter);
  if (fighter.IsCompanion()) {
    constexpr std::array<int, 3> kPercentBySize{25, 60, 100};
    // The arrow is shifted by a share of its sprite's own Y, chosen by the companion's size. With
    // a Y of -40, size 1 gives -24 and size 0 gives -10. A size outside 0 to 2 makes at() throw.
    const int lift = GetSeb(pictures_, anim::battle::PARTY_POINTER).GetSprite(0, 0).Y() *
                     kPercentBySize.at(fighter.model_->size_) / 100;
    return DrawLooping(anim::battle::PARTY_POINTER, {feet.x, feet.y + lift});
  }
  DrawLooping(anim::battle::ENEMY_RING, {feet.x, feet.y + 4});
  if (!IsKnown(fighter)) return;
  // Comes after the ring so that the ring does not cover it. It shows the current HP directly,
  // where DrawStatus goes through ShownHundredths.
  DrawHPMater(fighter, {feet.x, feet.y + 2}, fighter.GetNowParam(Fighter::PARAM_HP) * 100);
}

void ActorPainter::DrawLooping(int animation, Pixel at) const {
  // An animation without frames counts as one, which avoids a remainder by zero.
  const int frames = std::max(GetSeb(pictures_, animation).GetMaxFrame(), 1);
  paint::Frame(g_, pictures_, animation, at.x, at.y, scene_.loopFrame_ % frames);
}

}  // namespace game
