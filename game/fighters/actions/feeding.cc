// The whole scene runs in the script of the enemy that is fed; the thrower only lends its motion.

#include <algorithm>

#include "framework/resources/seb/seb.h"
#include "framework/util/math/graph.h"
#include "game/data/consumables.h"
#include "game/data/enemy.h"
#include "game/fighters/actions/action_interpreter.h"
#include "game/fighters/formulas.h"
#include "game/island/player.h"
#include "game/numbers/rows.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"

namespace game {
namespace {

constexpr int kFlightFrames = 30, kSniffFrames = 11, kGlowFrames = 10, kDelightFrames = 20;
constexpr int kBlinkFrames = 20;

const Consumables& Food(int item) {
  return AppData::GetInstance().consList_[item];
}

int HandHeight(const Fighter& thrower) {
  return thrower.GetHeight() * 3 / 4;
}

Spot SpotOf(const Fighter::Bait& bait) {
  return Spot::At(bait.x, bait.y, bait.z);
}

void PutAway(Fighter::Bait& bait) {
  bait.item = Fighter::kNone;
  bait.percentLeft = 0;
}

/// True once it lies.
bool Tumble(Fighter::Bait& bait, Spot from, int& progress) {
  constexpr int kWholeCurve = 4096;
  // Twenty steps of 204 make 4080, and the 21st is cut to 4096, so food that starts at progress 0
  // lies after exactly 21 frames.
  progress = std::min(progress + 204, kWholeCurve);
  const auto [x, y] =
      Graph::Bezier(from.x, from.y, from.x - 10, from.y - 20, from.x - 20, from.y + 10, progress);
  bait.x = x;
  bait.y = y;
  return progress == kWholeCurve;
}

void StartLifeAnew(Enemy& monster) {
  monster.Lv_ = 1;
  monster.exp_ = 0;
  monster.ClearSkill();
  monster.AdjustParam(1);
  monster.LearnSkill(false);
  monster.battleAura_ = 0;
}

}  // namespace

// Plays one step per call. A case that breaks moves on to the next step for the following call,
// and one that returns kWait is run again. The bindings write back into the command, so step,
// counter and release point last between calls.
Progress ActionInterpreter::BeFed(Command& command) {
  enum { kWindUp, kInHand, kInFlight, kSniff, kEat, kGlow, kDecide };
  auto [item, side, index, step, counter, fromX, fromY, fromZ, landed] = command.Arguments<9>();
  if (!AppData::CheckLength(field_.Side(side), index)) return Progress::kDone;
  Fighter& thrower = *field_.Side(side)[index];
  switch (step) {
    case kWindUp:
      WindUp(item, thrower);
      break;
    case kInHand: {
      if (!HoldFood(thrower)) return Progress::kWait;
      // HoldFood has just put the food at the hand for this frame. The place is kept apart because
      // FlyFood moves bait_ itself and still needs the point where it started.
      const Spot release = SpotOf(self_.bait_);
      std::tie(fromX, fromY, fromZ) = std::tie(release.x, release.y, release.z);
      break;
    }
    case kInFlight:
      if (CountUpTo(counter, kFlightFrames + 1)) break;
      FlyFood({fromX, fromY, fromZ}, counter, landed);
      return Progress::kWait;
    case kSniff:
      if (!CountUpTo(counter, kSniffFrames)) return Progress::kWait;
      // The bait stays out on refusal, as RefuseFood still has to kick it away from where it lies.
      if (!Sniff(item)) return Progress::kDone;
      break;
    case kEat:
      if (!Munch()) return Progress::kWait;
      break;
    case kGlow:
      // Counted from 0, the flash is on at 4 and 8 and off again at 10. If kGlowFrames were a
      // multiple of 4, the last call would leave it on.
      self_.model_->SetFlash(++counter % 4 == 0);
      if (counter < kGlowFrames) return Progress::kWait;
      break;
    default:
      MakeUpMind(item);
      return Progress::kDone;
  }
  ++step;
  return Progress::kWait;
}

void ActionInterpreter::WindUp(int item, Fighter& thrower) {
  self_.bait_ = {item, thrower.x_, thrower.y_ - HandHeight(thrower), thrower.z_ - 1, 100};
  AppData::GetInstance().PlaySe(RESSND_SE_DEATH);
  thrower.script_.AddCommandPlayMotion(row::motions::ATTACK);
}

bool ActionInterpreter::HoldFood(const Fighter& thrower) {
  constexpr int kBodyLayer = 1;
  const Sprite body = thrower.GetSprite(kBodyLayer);
  const int scale = thrower.IsCompanion() ? 2 : 1;
  // Follows the lower middle of the body sprite, whose offsets count double for a companion. With
  // X at -8 and W at 16 the food hangs right at x_.
  self_.bait_.x = thrower.x_ + (body.X() + body.W() / 2) * scale;
  self_.bait_.y = thrower.y_ - HandHeight(thrower) + (body.Y() + body.H()) * scale;
  return HasReachedAction(thrower, !thrower.IsBusy());
}

// Eases x and z from the release point, x arriving at frame 18 and z at frame 30. The height eases
// up until frame 6 and then falls by growing steps, each added to the last height, so it depends
// on the frames before it.
void ActionInterpreter::FlyFood(Spot release, int frame, int& landed) {
  constexpr int kRiseFrames = 7, kCrossingFrames = 18;
  Fighter::Bait& bait = self_.bait_;
  const Spot feet = self_.GetSpot();
  bait.x = Graph::Easing(release.x, feet.x - 4, kCrossingFrames, frame, kBattleEdging);
  bait.z = Graph::Easing(release.z, feet.z, kFlightFrames, frame, kBattleEdging);
  if (frame < kRiseFrames) {
    bait.y = Graph::Easing(release.y, release.y - 50, kRiseFrames, frame, kBattleEdging);
    return;
  }
  bait.y += static_cast<float>(frame - kRiseFrames) + .75f;
  if (SpotOf(bait).y > feet.y) bait.y = self_.y_;
  // The exchange is reached only with the food on the ground, so the balloon and the landing
  // effect come once although later frames find it there too.
  if (SpotOf(bait).y != feet.y || std::exchange(landed, 1)) return;
  self_.emotionBalloon_ = Fighter::kCurious;
  field_.effect_.AddEffect(anim::effect::LANDING, feet + Spot{0, 2, -1});
}

bool ActionInterpreter::Sniff(int item) {
  const int owned =
      std::ranges::count(AppData::GetPlayer().party_.enemyBox_, self_.model_->id_, &Enemy::id_);
  if (!FoodEatCheck(self_, Food(item), owned, CurrentDifficulty(), Dice::Game())) {
    self_.script_.AddCommandNotEat(item);
    return false;
  }
  self_.SetOverwriteMotion(row::motions::EAT);
  self_.emotionBalloon_ = IsFavourite(self_, Food(item)) ? Fighter::kDelighted : Fighter::kContent;
  return true;
}

bool ActionInterpreter::Munch() {
  // Frame 0 counts as the end of the meal, so the eating motion must have left it before the first
  // call. At frame 3 of 12, 75 percent is left.
  if (self_.frame_ != 0) {
    self_.bait_.percentLeft = 100 - 100 * self_.frame_ / self_.GetSeb().GetMaxFrame();
    return false;
  }
  PutAway(self_.bait_);
  self_.emotionBalloon_ = Fighter::kNone;
  return true;
}

void ActionInterpreter::MakeUpMind(int item) {
  const bool won = CheckCapture(self_, Food(item), CurrentDifficulty(), Dice::Game());
  field_.effect_.AddEffect(won ? anim::effect::CAPTURE_OK : anim::effect::CAPTURE_NO,
                           self_.GetSpot() + Spot{0, -self_.GetHeight(), 0});
  if (!won) return field_.telop_.Tell(u"いまいちだったようだ…");
  AppData::GetInstance().PlaySe(RESSND_SE_LVUP);
  Tell(u"<0>はとても喜んだ!");
  self_.script_.AddCommandWait(kDelightFrames);
  self_.script_.AddCommandCaptureOk();
}

Progress ActionInterpreter::RefuseFood(Command& command) {
  enum { kScowl, kKick, kTumble, kBlinkOut };
  auto [step, counter, fromX, fromY, fromZ, item] = command.Arguments<6>();
  switch (step) {
    case kScowl:
      self_.emotionBalloon_ = Fighter::kDisgusted;
      self_.SetOverwriteMotion(row::motions::ATTACK);
      field_.telop_.Tell(u"気に入らなかったようだ…");
      break;
    case kKick: {
      if (!HasReachedAction(self_, !self_.IsInMotion())) return Progress::kWait;
      self_.emotionBalloon_ = Fighter::kNone;
      const Spot kicked = SpotOf(self_.bait_);
      std::tie(fromX, fromY, fromZ) = std::tie(kicked.x, kicked.y, kicked.z);
      break;
    }
    case kTumble:
      if (!Tumble(self_.bait_, {fromX, fromY, fromZ}, counter)) return Progress::kWait;
      // The counter still holds the curve's 4096, which would end the blinking in its first frame.
      counter = 0;
      break;
    default:
      // Shown at counts 1 and 2, hidden at 3 to 5, shown at 6 to 8 and so on. The item comes from
      // the command because bait_.item is overwritten here.
      self_.bait_.item = ++counter / 3 % 2 == 0 ? item : Fighter::kNone;
      if (counter < kBlinkFrames) return Progress::kWait;
      PutAway(self_.bait_);
      return Progress::kDone;
  }
  ++step;
  return Progress::kWait;
}

Progress ActionInterpreter::LeaveWonOver(Command& command) {
  auto [begun] = command.Arguments<1>();
  if (!std::exchange(begun, 1)) {
    self_.SetOverwriteMotion(row::motions::ESCAPE);
    field_.telop_.DeleteTelop();
    Tell(u"<0>は満足して立ち去った");
    return Progress::kWait;
  }
  const int frames = self_.GetSeb().GetMaxFrame();
  // A motion of 10 frames strides through frame 7 and stops at 8. An empty one goes straight on,
  // and the max below then keeps frame_ at 0.
  if (self_.frame_ < frames - 2) {
    self_.Stride(.5f, -.25f, .5f);
    return Progress::kWait;
  }
  self_.hide_ = true;
  self_.frame_ = std::max(frames - 1, 0);
  StartLifeAnew(*self_.model_);
  const Force& side = field_.Side(self_.type_);
  // The box shares the fighter with the enemy side, where it stays hidden until
  // Battlefield::RemoveCaptured takes it off.
  field_.captureBox_.push_back(side.at(IndexIn(side, self_)));
  return Progress::kDone;
}

}  // namespace game
