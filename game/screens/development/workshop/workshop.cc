/*
 * Runs a job's scene through four steps: work, flash, reveal and result. Update advances a frame
 * count that starts anew with each step, and Enter is the one place where the step changes. The
 * falling icons are placed from that count, so they need no state beyond their starting heights,
 * while the thing's rise and the worker's motion are counted apart. The job is carried out on
 * leaving the result step, just before the screen closes.
 */
#include "game/screens/development/workshop/workshop.h"

#include <algorithm>

#include "framework/util/math/graph.h"
#include "game/data/character.h"
#include "game/data/equip.h"
#include "game/screens/sub/paint.h"
#include "game/state/app_data.h"

namespace game {
namespace {

constexpr int kEffect = anim::effect::HEAL, kEffectDelay = 6;
constexpr int kLanded = 62;          // how far below their start line icons vanish
constexpr int kFinishingFrame = 33;  // of the work motions, behind their loop
constexpr int kRiseFrames = 30, kRevealFrames = 20;

}  // namespace

// Icons are stacked upwards into negative y, each `gap` above the last, even across calls: three
// close icons start at 0, -12 and -24, and the next cost then starts at -36.
void Workshop::AddRain(const Cost& cost, int icons, int gap) {
  const int first = gap == kCloseRain ? 0 : -gap;
  for (int i = 0; i < icons; ++i)
    rain_.push_back({cost, rain_.empty() ? first : rain_.back().y - gap});
}

Workshop::Worker Workshop::GetWorker() const {
  return {&GetPlayer().GetCharacter(), 100, anim::body::SEARCH, anim::body::CHEER_RIGHT};
}

void Workshop::Init() {
  // The back key means nothing before the result.
  SetSoftLabels(AppData::SOFT_NONE, AppData::SOFT_NONE);
}

void Workshop::Update() {
  frame_ = NextCount(frame_);
  if (step_ == Step::kWork) {
    UpdateWork();
  } else if (step_ == Step::kFlash) {
    UpdateFlash();
  } else if (step_ == Step::kReveal) {
    if (Selected() || frame_ > kRevealFrames) Enter(Step::kResult);
  } else if (Selected() || Back()) {
    Apply();
    Close();
  }
}

void Workshop::UpdateWork() {
  const Player::LoopFrame next = Player::GetNextLoopFrame(GetWorker().motion, motionFrame_);
  // The work ends on a finished stroke, not in mid-swing, and once the last icon has landed.
  // Without any icons the first finished stroke is enough.
  const bool strokeDone = next.looped || motionFrame_ == GetLastMotionFrame();
  motionFrame_ = next.frame;
  if (Selected() || (strokeDone && CountLanded() == std::ssize(rain_))) Enter(Step::kFlash);
}

void Workshop::UpdateFlash() {
  const int effectFrame = frame_ - kEffectDelay;
  // The rise starts when the effect hits, or at the effect's end if no hit came before; from then
  // on it continues by itself.
  const bool hit = effectFrame >= AppData::GetEffectMaxFrame(kEffect) ||
                   (effectFrame >= 0 && AppData::CheckEffectHit(kEffect, effectFrame));
  if (rise_ > 0 || hit) rise_ = std::min(rise_ + 1, kRiseFrames);
  motionFrame_ = std::min(motionFrame_ + 1, GetLastMotionFrame());
  if (Selected() || (rise_ == kRiseFrames && motionFrame_ == GetLastMotionFrame()))
    Enter(Step::kReveal);
}

void Workshop::Enter(Step step) {
  step_ = step;
  frame_ = 0;
  motionFrame_ = GetLastMotionFrame();
  // Motions too short to have this frame start the flash on their last one.
  if (step == Step::kFlash) motionFrame_ = std::min(kFinishingFrame, motionFrame_);
  if (step == Step::kResult) SetSoftLabels(AppData::SOFT_NONE, AppData::SOFT_MODORU);
}

int Workshop::GetLastMotionFrame() const {
  return CountFrames(*App().resBody_, GetWorker().motion) - 1;
}

/// The more icons, the faster they fall.
int Workshop::GetFall() const {
  // 40 icons fall by 5 a frame; the limit of 12 is reached at 180 icons.
  return frame_ * std::min(static_cast<int>(rain_.size()) / 20 + 3, 12);
}

int Workshop::CountLanded() const {
  // An icon that starts at 0 and falls by 3 a frame has landed in frame 21, at 63.
  return static_cast<int>(std::ranges::count_if(
      rain_, [this](const Drop& drop) { return drop.y + GetFall() > kLanded; }));
}

void Workshop::Draw(Graphics& g) {
  AddScreenClick();
  DrawEventWindow(g);
  DrawMeadow(g, 19, 34);
  paint::WindowItem(g, anim::windowitem::SPOTLIGHT, 71, 36);
  DrawScene(g);
  // This comparison, like those in DrawScene, relies on the order of the steps in the enum.
  step_ < Step::kReveal ? DrawWorkText(g) : DrawResultText(g);
  if (step_ == Step::kResult) DrawPressMark(g, 192, 163);
}

void Workshop::DrawScene(Graphics& g) const {
  const paint::Clip clip(g, {19, 34, 180, 80});
  DrawWorker(g);
  if (step_ >= Step::kReveal) {
    return DrawProductName(
        g, step_ == Step::kReveal ? Graph::Easing(0, 46, kRevealFrames, frame_, 0) : 46);
  }
  // At a rise of 15 the thing is drawn at 40, and at the full 30 it is at 0, above the clip's top
  // edge of 34.
  DrawThing(g, 102, 80 - 80 * rise_ / kRiseFrames);
  int done = 100;
  if (step_ == Step::kFlash) {
    App().DrawEffect(g, 110, 96, kEffect, frame_ - kEffectDelay);
  } else if (!rain_.empty()) {
    DrawRain(g);
    done = AppData::GetRatio(CountLanded(), std::ssize(rain_));
  }
  AppData::DrawMater(g, anim::com::WIDE_GAUGE, 87, 101, done);
}

void Workshop::DrawWorker(Graphics& g) const {
  const Worker worker = GetWorker();
  if (step_ == Step::kResult) {
    const int frame = frame_ % CountFrames(*App().resBody_, worker.pleased);
    worker.character->Draw(g, worker.x, 95, worker.pleased, frame);
  } else {
    worker.character->Draw(g, worker.x, 95, worker.motion, motionFrame_);
  }
}

void Workshop::DrawRain(Graphics& g) const {
  for (const Drop& drop : rain_) {
    const int y = drop.y + GetFall();
    // The lower limit is the one CountLanded uses, so an icon vanishes in the frame in which the
    // gauge counts it.
    if (y > kLanded || y < -16) continue;
    if (drop.cost.equip) {
      drop.cost.equip->DrawIcon(g, 102, y + 25);
    } else {
      paint::Common(g, anim::com::POINT_ICON, 102, y + 25, drop.cost.point);
    }
  }
}

void Workshop::DrawProductName(Graphics& g, int y) const {
  constexpr int kIconWidth = 18;
  const int nameWidth = g.StringWidth(productName_);
  const int x = DrawNamebox(g, 109, y, nameWidth + kIconWidth * (productStars_ > 0 ? 2 : 1));
  DrawProduct(g, x, y + 3);
  paint::Text(g, productName_, x + kIconWidth, y + 5, paint::kBlack);
  if (productStars_ > 0) AppData::DrawNumStar(g, productStars_, x + nameWidth + 28, y + 10);
}

void Workshop::DrawWorkText(Graphics& g) const {
  const int width = std::min(g.StringWidth(workText_), 168);
  paint::TextFit(g, workText_, 109, 136, 168, paint::kBlue, paint::kCentre);
  // Runs from no dots to three and changes every 8 counts, so a count of 20 gives two. The dots
  // are drawn apart from the text, which thus stays centred while they change.
  const auto dots = static_cast<size_t>(loopCounter_ / 8 % 4);
  paint::Text(g, std::u16string_view(u"...", dots), 110 + width / 2, 136, paint::kBlue);
}

void Workshop::DrawResultText(Graphics& g) const {
  const int height = step_ == Step::kReveal ? Graph::Easing(0, 54, kRevealFrames, frame_, 0) : 54;
  const paint::Clip clip(g, {19, 114, 181, height});
  // Centres the block on 144: two lines start at 128 and 144, a single one at 136.
  int y = 144 - 8 * static_cast<int>(resultLines_.size());
  for (const std::u16string& line : resultLines_) {
    paint::TextCentred(g, line, {19, y, 181, 12}, paint::kBlue);
    y += 16;
  }
}

}  // namespace game
