/*
 * Lets the player choose an investment in an island, and shows the helicopter leaving with the
 * money. The list checks that the chosen kind is neither complete nor too dear, asks for
 * confirmation and closes with the kind as its result; it takes no payment itself. The send-off is
 * a separate screen, opened with an island and a kind, and it passes both to the player's
 * helicopter when its last stage is confirmed.
 */
#include "game/screens/exploration/islands/investing.h"

#include "game/data/island.h"
#include "game/island/player.h"
#include "game/island/trips/travel.h"
#include "game/screens/exploration/islands/island_facts.h"
#include "game/screens/exploration/motion.h"
#include "game/screens/exploration/props.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/state/drawing/balloons.h"
#include "game/state/drawing/digits.h"
#include "game/state/soft_labels.h"
#include "game/ui/surface/game_view.h"
#include "game/world/chart/world_chip.h"

namespace game {
namespace {

class InvestmentList : public SubScreen {
 public:
  // `kinds_` is the screen's own copy, taken on opening. It must hold at least one kind, since
  // Draw reads the selected one with at(), which throws on an empty list.
  explicit InvestmentList(const Island& island) : island_(island), kinds_(island.GetOpenInvest()) {}

  void Update() override {
    ScrollControl(Count(), Count());
    if (Selected()) return Choose(kinds_.at(select_));
    if (Back()) Close();
  }

  void Draw(Graphics& g) override {
    // Three kinds make a height of 45: the window is then 98 high, the rows start at 26, 41 and
    // 56, and the explanation stands at 80.
    const int height = kPitch * Count(), kind = kinds_.at(select_);
    DimWindow(g);
    DrawCentredMiniWindow(g, 146, height + 53);
    paint::TextFit(g, u"現在", 56, 7, 44, paint::kBlue, paint::kRight);
    DrawInvestPips(g, island_, kind, island_.investEnventStep_[kind], {61, 8});
    DrawInnerBox(g, {11, 23, 127, height + 7});
    for (int row = 0; row < Count(); ++row) DrawRow(g, row);
    paint::TextFit(g, Island::investExplain_[kind], 73, height + 35, 136, paint::kBlue,
                   paint::kCentre);
  }

 private:
  static constexpr int kPitch = 15;

  int Count() const { return static_cast<int>(kinds_.size()); }

  void Choose(int kind) {
    // Selecting a completed kind does nothing and gives no message.
    if (island_.IsInvestMax(kind)) return;
    if (!CanAffordInvestment(GetPlayer(), island_, kind)) return Tell(u"お金がたりません");
    Confirm(Phrase(u"<0>に\n投資しますか", island_.GetName()), [this, kind] { Close(kind); });
  }

  void DrawRow(Graphics& g, int row) const {
    const int kind = kinds_[row], top = 26 + kPitch * row;
    const bool done = island_.IsInvestMax(kind);
    // A completed kind counts as affordable without a look at the player's money, so its name is
    // not drawn in red.
    const bool affordable = done || CanAffordInvestment(GetPlayer(), island_, kind);
    FillCommandArea(g, row == select_, {16, top, 117, kPitch},
                    Drug(GameView::VALUE_SELECT | row, /*margin=*/false));
    paint::TextFit(g, Island::investNames_[kind], 18, top + 2, 32,
                   affordable ? paint::kBlack : paint::kRed);
    paint::Common(g, anim::com::UP_DOWN, 58, top + 14, 0);
    if (done) return paint::Common(g, anim::com::MAX_LABEL, 104, top + 3);
    const int digits = paint::CostDigits(affordable);
    DigitDrawing::DrawCommaNum(g, digits, GetInvestPrice(island_, kind), 120, top + 3,
                               paint::kRight);
    paint::Common(g, digits, 122, top + 3, paint::kSmallMoneyUnit);
  }

  const Island& island_;
  const std::vector<int> kinds_;
};

/// Select skips to the next stage.
class SendOff : public SubScreen {
 public:
  SendOff(const WorldChip& island, int kind) : island_(island), kind_(kind) {}

  void Init() override { SetSoftLabels(SoftLabels::SOFT_NONE, SoftLabels::SOFT_NONE); }

  void Update() override {
    // Indexed by stage, so the order must match the enum. Flying has no length and is therefore
    // handled before the lookup. The climb has one more than its frames so that frame 30, its full
    // height, still belongs to it.
    constexpr std::array kLengths{20, 51, kClimbFrames + 1};
    frame_ = NextCount(frame_);
    if (IsRotorTurning()) rotor_ = NextCount(rotor_);
    if (stage_ == kFlying) {
      if (Selected()) Leave();
    } else if (frame_ >= kLengths[stage_] || Selected()) {
      stage_ = static_cast<Stage>(stage_ + 1);
      frame_ = 0;
    }
  }

  void Draw(Graphics& g) override {
    DrawIslandWindow(g, *island_.GetIsland());
    DrawMeadow(g, 21, 45);
    DrawAirfield(g);
    paint::TextFit(g, u"現金輸送団が出発しました。", 111, 131, 198, paint::kBlue, paint::kCentre);
    DrawCommand(g, u"了解", 111, 155, stage_ == kFlying, Click());
  }

 private:
  enum Stage { kFarewell, kSpinningUp, kClimbing, kFlying };
  static constexpr int kClimbFrames = 30, kCruisingHeight = 80;

  bool IsRotorTurning() const {
    // The rotor speeds up: it moves on every 6th frame at first, every 5th from frame 10 and every
    // frame from 50. The divisor would reach 0 at frame 60, which the stage's length of 51 rules
    // out.
    return stage_ == kSpinningUp ? frame_ % (6 - frame_ / 10) == 0 : stage_ > kSpinningUp;
  }

  void Leave() {
    // The investment sets off here, on the press in the last stage; skipping the earlier stages
    // does not send it.
    GetPlayer().heli_.GoInvestHeli(island_, kind_);
    Close();
  }

  void DrawAirfield(Graphics& g) const {
    const paint::Clip clip(g, {21, 45, 180, 80});
    if (stage_ == kFlying) {
      // Drifts to the right by one every two frames, so that it is at 131 after 40.
      DrawHeli(g, 111 + frame_ / 2, 110, kCruisingHeight, rotor_);
    } else {
      // Before the climb this stays 0, which keeps the helicopter on the ground while its rotor
      // spins up.
      const int climbed = stage_ == kClimbing ? frame_ : 0;
      DrawHeli(g, 111, 110, EaseOut(0, kCruisingHeight, kClimbFrames, climbed), rotor_);
    }
    paint::Game(g, anim::game::CASH_SIGN, 84, 50);
    if (stage_ != kFarewell) return;
    paint::Game(g, anim::game::OPERATOR_LEFT, 130, 114);
    Balloons::DrawBalloon(g, Balloons::BALLOON_SYUPPATU, 130, 92 + Bob(frame_, 4));
  }

  const WorldChip& island_;
  const int kind_;
  Stage stage_ = kFarewell;
  int frame_ = 0, rotor_ = 0;
};

}  // namespace

SubFormPtr CreateInvestmentList(const Island& island) {
  return SubForm::Make<InvestmentList>(SubForm::TYPE_ISLAND_INFO, island);
}

SubFormPtr CreateSendOff(const WorldChip& island, int kind) {
  return SubForm::Make<SendOff>(SubForm::TYPE_ISLAND_INFO, island, kind);
}

}  // namespace game
