/*
 * Plays the scene in which a helicopter lands on an island, hands over its coins and raises the
 * investment gauge. Init reads the island and the kind of investment from the player's helicopter.
 * Update counts frames within a stage, and Advance moves on when that stage has run its length or
 * select is held. Draw picks its pictures from the stage, the frame and the number of piled coins.
 * The investment itself is applied in Leave, at the press that ends the last stage.
 */
#include "game/data/client.h"
#include "game/data/island.h"
#include "game/island/player.h"
#include "game/screens/exploration/motion.h"
#include "game/screens/exploration/openers.h"
#include "game/screens/exploration/props.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"
#include "game/world/animations.h"

namespace game {
namespace {

constexpr std::array<std::u16string_view, Island::INVEST_TYPE_END> kOutcomes{
    u"島への観光客が増えそうです", u"島の流通が良くなりました", u"お店を巡る数が増えそうです",
    u"移動手段が向上しました"};
constexpr int kCoins = 3, kDescentFrames = 50;

/// The helicopter lands and the money is handed over. Holding select runs through the stages; the
/// investment counts, and the helicopter flies home, at the last press.
class InvestmentArrival : public SubScreen {
 public:
  void Init() override {
    island_ = App().islandList_.Find(GetPlayer().heli_.heliGoIsland_);
    kind_ = GetPlayer().heli_.heliInvestType_;
  }

  void Update() override {
    // With no island found there is nothing to show, so the screen closes itself and Draw paints
    // nothing.
    if (!island_) return Close();
    // GetLength has no entry for this last stage, so it must be handled before the length check
    // below, where lengths.at would throw.
    if (stage_ == kOutcome) {
      if (Selected()) Leave();
      return;
    }
    ++frame_;
    // The rotor turns on each update of the descent and then slows down: the divisor is 1 below
    // frame 10, 2 from 10 to 19 and 6 at frame 50.
    if (stage_ == kDescending || (stage_ == kSpinningDown && frame_ % (frame_ / 10 + 1) == 0)) {
      ++rotor_;
    }
    if (frame_ >= GetLength() || Held(Keys::Select)) Advance();
  }

  void Draw(Graphics& g) override {
    if (!island_) return;
    DrawEventWindow(g);
    DrawMeadow(g, 19, 34);
    paint::WindowItem(g, anim::windowitem::SPOTLIGHT, 72, 35);
    if (const Client* host = App().clientList_.Find(island_->eventClientID_)) {
      host->Draw(g, 131, 105);
    }
    DrawLanding(g);
    if (stage_ >= kRising) {
      DrawGauge(g);
    } else if (stage_ >= kFetchingCoin) {
      DrawLine(g, Phrase(u"<0>への", island_->GetName()), 127);
      DrawLine(g, u"投資金が到着したようです。", 143);
    }
    DrawNamebox(g, 110, 39, 119);
    paint::TextFit(g, island_->GetName(), 110, 44, 122, paint::kBlue, paint::kCentre);
    AddScreenClick();
  }

 private:
  enum Stage {
    kDescending,
    kSpinningDown,
    kFetchingCoin,  // these two once a coin
    kOfferingCoin,
    kSparkling,
    kThanking,
    kRising,
    kOutcome,
  };

  int GetLength() const {
    // In the order of Stage, up to kRising. The descent has one frame more than its easing so that
    // frame 50, with the helicopter on the ground, is still drawn.
    const std::array lengths{
        kDescentFrames + 1, 51, piled_ == 0 ? 20 : 9, 11, SparkleTicks(), 21, 31};
    return lengths.at(stage_);
  }

  void Advance() {
    frame_ = 0;
    // The && lets piled_ grow only when a coin has just been offered. The first two coins lead
    // back to kFetchingCoin; the third fails the comparison and the scene goes on to kSparkling.
    const bool moreCoins = stage_ == kOfferingCoin && ++piled_ < kCoins;
    stage_ = moreCoins ? kFetchingCoin : static_cast<Stage>(stage_ + 1);
  }

  void Leave() {
    island_->AddLvInvest(kind_);
    GetPlayer().heli_.ReturnInvestHeli();
    Close();
  }

  void DrawLanding(Graphics& g) const {
    const paint::Clip clip(g, {19, 34, 180, 80});
    const int height = stage_ == kDescending ? EaseOut(80, 0, kDescentFrames, frame_) : 0;
    DrawHeli(g, 84, 102, height, stage_ < kFetchingCoin ? rotor_ : 0);
    if (stage_ < kFetchingCoin) return;
    paint::Game(g, anim::game::OPERATOR_RIGHT, 96, 105);
    for (int coin = 0; coin < piled_; ++coin) paint::Common(g, anim::com::COIN, 105, 97 - 5 * coin);
    if (stage_ == kOfferingCoin) {
      // Held one pixel above its resting place: with one coin piled, the next is offered at 91 and
      // lies at 92 once it is counted.
      paint::Common(g, anim::com::COIN, 105, 96 - 5 * piled_);
      AppData::DrawBalloon(g, AppData::BALLOON_DOUZO, 93, 82);
    }
    if (stage_ == kSparkling) DrawSparkle(g, 111, 84, frame_);
    if (stage_ == kThanking) AppData::DrawBalloon(g, AppData::BALLOON_ARIGATOU, 131, 82);
  }

  static void DrawLine(Graphics& g, std::u16string_view text, int y) {
    paint::TextFit(g, text, 109, y, 188, paint::kBlue, paint::kCentre);
  }

  void DrawGauge(Graphics& g) const {
    // AddLvInvest has not run yet, so the new step is added here for show. It blinks while the
    // gauge rises, ten frames off and ten on, and stays lit at the outcome.
    const int lit =
        island_->investEnventStep_.at(kind_) + (stage_ == kOutcome ? 1 : Bob(frame_, 10));
    paint::TextFit(g, Island::investNames_.at(kind_), 58, 126, 42, paint::kBlue, paint::kRight);
    paint::Common(g, anim::com::UP_DOWN, 66, 138, 0);
    DrawInvestPips(g, *island_, kind_, lit, {86, 127});
    if (lit >= std::ssize(island_->investEnvent_.at(kind_))) {
      paint::Common(g, anim::com::MAX_LABEL, 159, 128);
    }
    if (stage_ == kOutcome) DrawLine(g, kOutcomes.at(kind_), 146);
  }

  Island* island_ = nullptr;  // none when no flight is under way
  int kind_ = 0;
  Stage stage_ = kDescending;
  int frame_ = 0, rotor_ = 0;
  int piled_ = 0;  // coins
};

}  // namespace

SubFormPtr CreateInvestIsland() {
  return SubForm::Make<InvestmentArrival>(SubForm::TYPE_INVEST_ISLAND);
}

}  // namespace game
