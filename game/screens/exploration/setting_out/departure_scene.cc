/*
 * Plays the short scene in which the player and the party walk across a meadow while a caption
 * unrolls. One counter, frame_, drives the steps, the positions and the caption, and holding the
 * select key makes it run four times as fast. The scene can be dismissed once the caption is out
 * and otherwise ends by itself.
 */
#include "game/data/enemy.h"
#include "game/island/player.h"
#include "game/numbers/sounds.h"
#include "game/numbers/world_animations.h"
#include "game/screens/companions/portraits.h"
#include "game/screens/exploration/motion.h"
#include "game/screens/exploration/openers.h"
#include "game/screens/exploration/props.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"

namespace game {
namespace {

constexpr int kCaptionFrames = 40, kLength = 120;
constexpr int kGround = 101, kCartLength = 20;

/// The party walks through the picture. The journey itself has already begun.
class DepartureScene : public SubScreen {
 public:
  explicit DepartureScene(std::u16string_view destination)
      : caption_(destination.empty() ? u"未開の探検地帯に向かいます"
                                     : Phrase(u"<0>に向かいます", destination).str()) {}

  void Init() override { party_ = GetPlayer().GetForce(); }

  void Update() override {
    // Tied to loopCounter_ because frame_ can jump from 0 to 4 and would miss the value 1.
    if (loopCounter_ == 1) App().PlayJingle(RESSND_SE_LVUP);
    frame_ += Held(Keys::Select) ? 4 : 1;
    // Keys are ignored until the caption has unrolled. Left alone, the scene closes on its 121st
    // update.
    if (frame_ <= kCaptionFrames) return;
    SetSoftLabels(AppData::SOFT_NONE, AppData::SOFT_MODORU);
    if (Selected() || Back() || frame_ > kLength) Close();
  }

  void Draw(Graphics& g) override {
    DrawEventWindow(g);
    DrawMeadow(g, 19, 34);
    DrawWalkers(g);
    DrawCaption(g);
    AddScreenClick();
  }

 private:
  // Everyone moves 1.8 pixels a frame, reckoned in tenths to stay with whole numbers: from 12,
  // frame 10 gives (120 + 180) / 10 = 30.
  int GetX(int start) const { return (10 * start + 18 * frame_) / 10; }

  void DrawWalkers(Graphics& g) const {
    const paint::Clip clip(g, {20, 35, 178, 78});
    const bool cart = GetPlayer().CheckEnemyTruck();
    // Drawn from the rear forwards, so that those in front cover those behind; the player comes
    // last.
    for (int place = static_cast<int>(party_.size()) - 1; place >= 0; --place) {
      // Members follow 22 pixels apart, at -12, -34 and so on, and a cart pushes them all back by
      // its length.
      DrawMember(g, place, GetX(-12 - 22 * place) - (cart ? kCartLength : 0));
    }
    const int x = GetX(12);
    if (cart) DrawLooping(g, anim::game::CART, x - kCartLength, kGround, frame_);
    DrawPlayer(g, x, kGround, anim::body::WALK_RIGHT, frame_);
  }

  /// Neighbours are out of step with each other.
  void DrawMember(Graphics& g, int place, int x) const {
    Enemy& member = *party_.at(place);
    DrawWalking(g, member, anim::enemy::WALK_RIGHT, x, kGround, frame_ + place % 2 * 5);
    if (!member.IsDead()) return;
    // The place shifts the bobbing, so the balloons of neighbours do not move together.
    const int y = 106 - member.GetSizeHeight(false) - Bob(frame_ + 4 * (place + 1), 4);
    AppData::DrawBalloon(g, AppData::BALLOON_OOKEGA, x, y);
  }

  void DrawCaption(Graphics& g) const {
    const paint::Clip unrolled(g, {0, 114, 218, EaseOut(0, 54, kCaptionFrames, frame_)});
    // The gray copy one pixel lower serves as a shadow.
    paint::TextFit(g, caption_, 109, 137, 186, 0xD6D6D6, paint::kCentre);
    paint::TextFit(g, caption_, 109, 136, 186, paint::kBlue, paint::kCentre);
    DrawGoOnArrow(g, 195, 163, frame_);
  }

  const std::u16string caption_;
  Party::Monsters party_;
  int frame_ = 0;
};

}  // namespace

SubFormPtr CreateDepartureEvent(std::u16string_view destination) {
  return SubForm::Make<DepartureScene>(SubForm::TYPE_DEPARTURE_EVENT, destination);
}

}  // namespace game
