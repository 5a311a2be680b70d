/*
 * Runs a lottery as a small stage show: the player picks a course, the stage opens, the player
 * picks a curtain, all three rise and the won prize comes forward. `step_` drives everything.
 * Update either takes input or waits for the step to end, NextStep goes on by one and restarts
 * `frame_`, and the drawing works out its positions from both. PlayLottery runs once, when a
 * curtain is picked, and `prizes_` must not be read before that.
 */
#include <algorithm>

#include "framework/util/math/graph.h"
#include "game/data/client.h"
#include "game/data/consumables.h"
#include "game/data/enemy.h"
#include "game/data/equip.h"
#include "game/island/town/lottery.h"
#include "game/numbers/events.h"
#include "game/numbers/rows.h"
#include "game/numbers/world_animations.h"
#include "game/screens/development/openers.h"
#include "game/screens/sub/openers.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"
#include "game/state/my_config.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

constexpr int kCurtains = 3, kFloorY = 102, kCentreX = 111;

int CurtainX(int curtain) {
  // Curtains count from 0 and stand around the middle one, at 51, 111 and 171.
  return kCentreX + 60 * (curtain - 1);
}

const std::u16string& NameOf(const Prize& prize) {
  // `index` has a meaning only together with `kind`, which says which list it belongs to. The
  // result refers to the name in that list and is no copy.
  const AppData& app = AppData::GetInstance();
  if (prize.kind == Prize::kCompanion) return app.enemyList_[prize.index].name_;
  return prize.kind == Prize::kItem ? app.consList_[prize.index].name_
                                    : app.equipList_[prize.index].name_;
}

void DrawPrize(Graphics& g, const Prize& prize, int x, int frame) {
  const AppData& app = AppData::GetInstance();
  if (prize.kind == Prize::kItem)
    return app.consList_[prize.index].DrawIcon(g, x - 8, kFloorY - 16);
  if (prize.kind == Prize::kEquipment)
    return app.equipList_[prize.index].DrawIcon(g, x - 8, kFloorY - 16);
  // Only a companion uses `frame`. The remainder loops the walk however far the count has run, and
  // a caller that passes 0 gets a creature standing still.
  app.enemyList_[prize.index].Draw(g, x, kFloorY, 0, anim::enemy::WALK_RIGHT,
                                   frame % CountFrames(*app.resEnemy_, anim::enemy::WALK_RIGHT));
  paint::Common(g, anim::com::LEVEL_LABEL, x - 12, kFloorY - 1);
  paint::Number(g, anim::com::DIGITS_CLOCK, prize.level, x + 3, kFloorY - 2);
}

/// The player picks a course and one of three curtains. The draw is paid, given and saved at that
/// moment; the rest is show.
class Agency : public SubScreen {
 public:
  void Init() override { Bind(GameView::VALUE_2, curtain_); }

  void Update() override {
    frame_ = NextCount(frame_);
    if (loopCounter_ == 1) RunEventOr(EV_GACHA_SHOP_FIRST_GREETING, EV_GACHA_SHOP_GREETING);
    if (step_ == kCourse) {
      ChooseCourse();
    } else if (step_ == kCurtain) {
      ChooseCurtain();
    } else if (step_ == kResult) {
      if (Selected() || Back()) Leave();
    } else if (IsShowOver()) {
      // Only the opening, the suspense, the lifting and the coming forward get here, so NextStep
      // can't go past kResult.
      NextStep();
    }
  }

  void Draw(Graphics& g) override {
    DrawTitledWindow(g, u"運試し");
    paint::WindowItem(g, anim::windowitem::OFFICE_SIGN, 7, 21);
    for (const int x : {40, 182}) paint::Game(g, anim::game::RED_CHEST, x, 38, 0);
    paint::TextFit(g, u"おまかせ人材ｾﾝﾀｰ", 111, 26, 120, 0x582102, paint::kCentre);
    DrawInnerBox(g, {9, 41, 204, 109});
    paint::Outline(g, {22, 46, 179, 79}, 0xA68932);
    DrawStage(g);
    App().clientList_[row::clients::LOTTERY_KEEPER].Draw(g, 200, 127);
    if (step_ <= kOpening) {
      AppData::DrawBalloon(g, step_ == kCourse ? AppData::BALLOON_IRASSYAI : AppData::BALLOON_START,
                           193, 104);
    }
    paint::TextCentred(g, GetCaption(), {15, 132, 192, 12}, paint::kGray);
    if (step_ == kCourse) DrawCourses(g);
    // Once a curtain is picked there is nothing left to aim at, so the whole screen takes the
    // click that moves the show on.
    if (step_ > kCurtain) AddScreenClick();
  }

 private:
  // The order is that of the show. NextStep adds 1, and the drawing compares steps with < and >,
  // so a new step has to go in at its proper place.
  enum Step : int { kCourse, kOpening, kCurtain, kSuspense, kLifting, kForward, kResult };
  static constexpr int kPeekFrames = 40, kLiftFrames = 80, kForwardFrames = 40;

  LotteryCourse Course() const { return static_cast<LotteryCourse>(select_); }
  const Prize& PrizeOf(int curtain) const { return prizes_.at(static_cast<size_t>(curtain)); }
  static int CountOpeningFrames() {
    return CountFrames(*App().resWindowItem_, anim::windowitem::STAGE_CURTAIN);
  }

  void NextStep() {
    step_ = static_cast<Step>(step_ + 1);
    frame_ = 0;
    // After the course is picked there is no key for going back until the result is shown.
    SetSoftLabels(AppData::SOFT_NONE, step_ == kResult ? AppData::SOFT_MODORU : AppData::SOFT_NONE);
  }

  bool IsShowOver() const {
    // A press doesn't cut the opening short. The suspense has no time limit and waits for a press,
    // while the lifting and the coming forward end by a press or by their count of frames.
    if (step_ == kOpening) return frame_ >= CountOpeningFrames();
    return Selected() || (step_ == kLifting && frame_ > kLiftFrames) ||
           (step_ == kForward && frame_ > kForwardFrames);
  }

  void ChooseCourse() {
    select_ = Wrap(select_ + SideStep(), int{GACHA_COST.size()});
    if (Selected()) {
      // This only checks the gold. It is spent later, when the curtain is picked.
      CanAfford(Course()) ? NextStep() : Push(CreatePointCheckDialog(Player::GOLD));
    } else if (Back()) {
      Leave();
    }
  }

  void ChooseCurtain() {
    curtain_ = Wrap(curtain_ + SideStep(), kCurtains);
    if (!Selected()) return;
    // This has to come before NextStep, since the following steps read `prizes_`. The save screen
    // comes after the draw, so that what is saved includes its outcome.
    prizes_ = PlayLottery(Course(), curtain_);
    MyConfig::ConnectAccessCounter(Course() == kDearCourse ? u"gacha_1" : u"gacha_0",
                                   MyConfig::COUNT_STATE_ANALYTICS);
    NextStep();
    Push(CreateSaveScreen());
  }

  void Leave() {
    RunEventOr(EV_GACHA_FIRST_END_TALK, EV_GACHA_END_TALK);
    Close();
  }

  SharedText GetCaption() const {
    if (step_ == kCourse) {
      return Phrase(Course() == kDearCourse ? u"<0><1>枚でいい仲間がみつかるかも"
                                            : u"<0><1>枚で普通の仲間がみつかるかも",
                    Player::GetPointName(Player::GOLD), GACHA_COST.at(Course()));
    }
    if (step_ == kCurtain) return Phrase(u"好きな番号を選んでください");
    if (step_ == kSuspense || step_ == kLifting) return Phrase(u"さぁ、開封してみましょう!");
    return step_ == kResult ? Phrase(u"｢<0>｣を手に入れました", NameOf(PrizeOf(curtain_)))
                            : SharedText();
  }

  void DrawStage(Graphics& g) const {
    // Cuts off what leaves the stage, such as the curtains, which rise to 20 while the stage
    // begins at 47.
    const paint::Clip clip(g, {23, 47, 178, 78});
    paint::WindowItem(g, anim::windowitem::OFFICE_STAGE, 23, 47);
    if (step_ < kForward) {
      for (int curtain = 0; curtain < kCurtains; ++curtain) DrawBooth(g, curtain);
    } else if (step_ == kForward) {
      // The prize slides from its booth to the middle, from 51 to 111 for the first curtain. The
      // slide is set to 30 frames and the step to 40, so the prize rests a moment before the
      // result.
      DrawPrize(g, PrizeOf(curtain_), Graph::Easing(CurtainX(curtain_), kCentreX, 30, frame_, 80),
                0);
    } else {
      DrawPrize(g, PrizeOf(curtain_), kCentreX, frame_);
    }
    // Drawn last, to cover the booths while it is closed. `frame_` stays below the number of
    // pictures here, because IsShowOver ends the opening as soon as it reaches that number.
    const int open = step_ == kCourse ? 0 : step_ == kOpening ? frame_ : CountOpeningFrames() - 1;
    paint::WindowItem(g, anim::windowitem::STAGE_CURTAIN, 23, 47, open);
  }

  /// The curtains first rise a little, to let the player peek.
  int GetCurtainY() const {
    if (step_ != kLifting) return kFloorY;
    if (frame_ <= kPeekFrames) return Graph::Easing(kFloorY, kFloorY - 5, kPeekFrames, frame_, 80);
    // The second rise starts from 97, where the peek ended, and counts its frames from there:
    // frame 50 of the step is frame 10 of the rise. It is set to 20 frames, so the prizes stay in
    // view until the step ends after frame 80.
    return Graph::Easing(kFloorY - 5, 20, 20, frame_ - kPeekFrames, 80);
  }

  void DrawBooth(Graphics& g, int curtain) const {
    const int x = CurtainX(curtain), y = GetCurtainY();
    const Rect booth(x - 16, kFloorY - 35, 33, 37);
    // `curtain_` has a value from the start, so the step is tested too, or the middle booth would
    // look chosen before the player may choose.
    const bool chosen = curtain == curtain_ && step_ >= kCurtain;
    if (chosen) paint::Fill(g, {booth.X - 2, booth.Y - 2, 37, 39}, paint::kChosen);
    // Painted before the curtain, which hides it until it rises. The prizes that weren't won are
    // shown as well.
    if (step_ == kLifting) DrawPrize(g, PrizeOf(curtain), x, 0);
    paint::WindowItem(g, anim::windowitem::PRIZE_CURTAIN, x, y);
    paint::Number(g, anim::com::DIGITS_LARGE, curtain + 1, x, y - 23, paint::kCentre);
    if (step_ != kCurtain) return;
    // A touch sends the curtain's number to `curtain_`, which Init bound to VALUE_2. Booths take
    // touches only while the player is choosing.
    AddTouch(g, booth, Drug(GameView::VALUE_2 | curtain));
    if (!chosen) return;
    paint::Common(g, anim::com::ARROW, x - 20, y - 27, paint::kLeftArrow);
    paint::Common(g, anim::com::ARROW, x + 26, y - 27, paint::kRightArrow);
    paint::Common(g, anim::com::HAND_LEFT, x + 25, y - 12);
  }

  void DrawCourses(Graphics& g) const {
    // `select_` is cast to a LotteryCourse and also picks the price from GACHA_COST, so the names
    // have to stand in that same order.
    for (int course = 0; const std::u16string_view name : {u"格安コース", u"高級コース"}) {
      const int x = 15 + 106 * course;
      FillCommandArea(g, course == select_, {x, 154, 84, 15},
                      Drug(GameView::VALUE_SELECT | course));
      paint::Common(g, anim::com::POINT_ICON, x + 2, 154, Player::GOLD);
      paint::TextCentred(g, name, {x + 18, 154, 64, 15}, paint::kBlack);
      ++course;
    }
  }

  Step step_ = kCourse;
  int frame_ = 0;  // within the step
  int curtain_ = 1;
  Prizes prizes_;
};

}  // namespace

SubFormPtr CreateGacha() {
  return SubForm::Make<Agency>(SubForm::TYPE_GACHA);
}

}  // namespace game
