/*
 * Reports medals that have arrived, in a short scene that runs by itself and then waits for a key.
 * The whole scene is derived from loopCounter_ through Since: first the sparkle, then the headline
 * slides in, the feeling mark hops, and the closing text appears. Update takes no input before
 * that last step. On closing it credits the medals if asked to, may run an event, and pushes the
 * save screen.
 */
#include <algorithm>

#include "framework/util/math/graph.h"
#include "game/numbers/events.h"
#include "game/numbers/world_animations.h"
#include "game/online/screens/openers.h"
#include "game/screens/sub/openers.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"

namespace game {
namespace {

// One more than the ten updates that the headline takes to slide in, so each step has come to rest
// when the next begins.
constexpr int kStepUpdates = 11;

/// The report of medals that have arrived.
class GoldGetDialog : public SubScreen {
 public:
  GoldGetDialog(int medals, BonusKind kind, bool add) : medals_(medals), kind_(kind), add_(add) {}

  void Update() override {
    // With an effect of 20 frames the last step begins at loopCounter_ 20 + 2 * 11 = 42, and keys
    // count from 43.
    if (Since(kWait) <= 0) return;
    SetSoftLabels(AppData::SOFT_NONE, AppData::SOFT_MODORU);
    if (!Selected() && !Back()) return;
    // Medals and event come before the save screen, so that the save includes both.
    if (add_) Credit();
    if (kind_ == BonusKind::kPlay) RunEvent(EV_FIRST_PLAY_BONUS);
    Close();
    Push(CreateSaveScreen());
  }

  void Draw(Graphics& g) override {
    DrawTitledWindow(g, u"報告", 214, 117);
    DrawInnerBox(g, {6, 24, 202, 84});
    DrawStage(g);
    if (Since(kSlideIn) >= 0) DrawHeadline(g);
    if (Since(kHop) >= 0) DrawJoy(g);
    if (Since(kWait) >= 0) {
      paint::TextIn(g, Phrase(u"<0>を発見して手にいれました。", MedalName()), {95, 65, 110, 30},
                    paint::kBlack, paint::kLeft, 5);
      DrawGoOnArrow(g, 195, 102, Since(kWait));
    }
    AddScreenClick();
  }

 private:
  /// What follows the sparkle.
  enum Step : int { kSlideIn, kHop, kWait };

  static std::u16string_view MedalName() { return Player::GetPointName(Player::GOLD); }
  /// Updates since the step began; below 0 before.
  int Since(Step step) const {
    return loopCounter_ - AppData::GetEffectMaxFrame(anim::effect::GET) - step * kStepUpdates;
  }

  /// A play bonus leaves the bank only now, so that quitting before loses nothing. What the time of
  /// play has put aside meanwhile stays.
  void Credit() const {
    GetPlayer().AddResearchPoint(Player::RESEARCH_ADD_OTHER, Player::GOLD, medals_,
                                 GET_COIN_TYPE::START_UP);
    int32_t& banked = App().SystemInt(AppData::SYSSAVEI_PLAY_BONUS_GOLD);
    // Only the reported amount is taken off: a bank of 120 with 100 medals keeps 20. The limit at
    // 0 keeps it from going negative. Other kinds of bonus leave the bank alone.
    if (kind_ == BonusKind::kPlay) banked = std::max(banked - medals_, 0);
  }

  void DrawStage(Graphics& g) const {
    paint::WindowItem(g, anim::windowitem::SPOTLIGHT, 11, 28);
    paint::Common(g, anim::com::POINT_ICON, 18, 43, Player::GOLD);
    paint::Number(g, anim::com::DIGITS_LARGE, medals_, 45, 45, paint::kCentre);
    paint::Common(g, anim::com::GET_LABEL, 56, 47);
    App().DrawEffect(g, 27, 52, anim::effect::GET, loopCounter_);
    const int frames = CountFrames(*App().resBody_, anim::body::CHEER_RIGHT);
    // The figure holds frame 0 until the last step. The lower limit also keeps the remainder from
    // being negative, as Since is below 0 before then.
    GetPlayer().Draw(g, 49, 89, anim::body::CHEER_RIGHT, std::max(Since(kWait), 0) % frames);
  }

  void DrawHeadline(Graphics& g) const {
    // The offset runs from 80 to 0 in ten updates and then stays, because the time is capped at
    // 10. The text enters from the right, and the clip hides whatever lies beyond x = 207.
    const int slide = Graph::Easing(80, 0, 10, std::min(Since(kSlideIn), 10), 80);
    const paint::Clip clip(g, {123, 41, 84, 16});
    paint::TextCentred(g, Phrase(u"<0>をGET!", MedalName()), {125 + slide, 43, 77, 12},
                       paint::kBlue);
  }

  void DrawJoy(Graphics& g) const {
    constexpr int kJoy = 7, kHopPace = 409;  // of the curve's 4096
    // The curve goes from 0 towards -5 and back, so the mark hops up and lands where it began. The
    // step has updates 0 to 10, and 10 * 409 = 4090 stays within 4096. The next update would pass
    // the end, so the hop is then fixed at 0.
    const int hop =
        Since(kWait) < 0 ? Graph::Bezier(0, 0, 0, -5, 0, 0, Since(kHop) * kHopPace)[1] : 0;
    paint::Common(g, anim::com::FEELING, 111, 47 + hop, kJoy);
  }

  const int medals_;
  const BonusKind kind_;
  const bool add_;
};

}  // namespace

// With add false the dialog only reports and credits nothing.
SubFormPtr CreateGoldGetDialog(int value, BonusKind mode, bool add) {
  return SubForm::Make<GoldGetDialog>(SubForm::TYPE_GOLD_GET_DIALOG, value, mode, add);
}

}  // namespace game
