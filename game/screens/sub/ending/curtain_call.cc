#include "game/screens/sub/ending/curtain_call.h"

#include <algorithm>

#include "framework/util/math/graph.h"
#include "game/data/enemy.h"
#include "game/island/player.h"
#include "game/numbers/world_animations.h"
#include "game/screens/base/my_form_base.h"
#include "game/screens/sub/messages/event_message.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"

namespace game {
namespace {

constexpr Rect kStage(16, 19, 180, 80);
constexpr int kCentreX = 107, kGroundY = 76;
constexpr int kFadeFrames = 10, kEntranceGap = 5, kLightFrames = 20, kCheerDelays = 10;

int FadeIn(int frame) {
  return Graph::Easing(0, 255, kFadeFrames, std::max(frame, 0), 0);
}

int EntranceOf(int place) {
  return kEntranceGap * (place + 1) - 1;
}

}  // namespace

CurtainCall::CurtainCall(const Player& player) : player_(player) {
  for (const auto& member : player.GetForce()) {
    members_.push_back({member->id_, AppData::GetRandInt(kCheerDelays)});
  }
}

void CurtainCall::Update() {
  frame_ = NextCount(frame_);
}

int CurtainCall::LightStart() const {
  return members_.empty() ? 1 : EntranceOf(static_cast<int>(members_.size()) - 1) + kFadeFrames;
}

int CurtainCall::CheerStart() const {
  return LightStart() + kLightFrames + 1;
}

void CurtainCall::Draw(Graphics& g) const {
  DrawStage(g);
  DrawPlayer(g);
  for (int place = 0; place < std::ssize(members_); ++place) DrawMember(g, place);
}

void CurtainCall::DrawStage(Graphics& g) const {
  paint::Frame(g, AppData::GetInstance().GetEventPictures(EVENT_BACK_PLAIN),
               anim::event_set2::MEADOW, kStage.X, kStage.Y);
  if (IsCheering()) return;
  const int lit = std::max(frame_ - LightStart(), 0);
  const paint::Opacity darkness(g, Graph::Easing(255, 0, kLightFrames, lit, 0));
  paint::Fill(g, kStage, 0);
}

void CurtainCall::DrawPlayer(Graphics& g) const {
  if (IsCheering()) {
    const int frames = CountFrames(*AppData::GetInstance().resBody_, anim::body::CHEER);
    player_.Draw(g, kCentreX, kGroundY, anim::body::CHEER, (frame_ - CheerStart()) % frames);
  } else {
    const paint::Opacity opacity(g, frame_ < LightStart() ? FadeIn(frame_) : 255);
    player_.Draw(g, kCentreX, kGroundY, anim::body::WALK_DOWN, 0);
  }
}

void CurtainCall::DrawMember(Graphics& g, int place) const {
  const AppData& app = AppData::GetInstance();
  const Member& member = members_[static_cast<size_t>(place)];
  Enemy& species = app.enemyList_[member.species];
  const bool left = place % 2 == 0;
  const int pair = place / 2;
  const int x = kCentreX + (left ? -16 : 16) * (pair + 1), y = kGroundY + 6 * pair;
  if (IsCheering()) {
    const int cheer = left ? anim::enemy::CHEER_RIGHT : anim::enemy::CHEER_LEFT;
    const int frame = std::max(frame_ - CheerStart() - member.cheerDelay, 0);
    species.Draw(g, x, y, 0, cheer, frame % CountFrames(*app.resEnemy_, cheer));
  } else if (const int shown = FadeIn(frame_ - EntranceOf(place)); shown > 0) {
    const paint::Opacity opacity(g, shown);
    species.Draw(g, x, y, 0, left ? anim::enemy::WALK_RIGHT : anim::enemy::WALK_DOWN, 0);
  }
}

}  // namespace game
