// Battles that are played with the mouse alone.

#include "game/screens/battle/picture/battle_layout.h"
#include "game/ui/surface/game_pad.h"
#include "game/ui/surface/game_view.h"
#include "tests/game/screens/battle/played_battle.h"

namespace game {
namespace {

class TouchedBattleTest : public BattleTest {
 protected:
  /// The rows of the main menu.
  enum : int { kFight, kSwap, kItem };

  TouchedBattleTest() { FindAllTools(); }

  void Touch(int type, int value, int id = GameView::ID_DLGSEL) {
    ASSERT_TRUE(ClickArea(id, type | value)) << (type >> 16) << ", " << value;
    Step(10);
  }
  void TouchLeftLabel() { TouchKey(GamePad::ID_SOFT1, Keys::Soft1); }
  void TouchRightLabel() { TouchKey(GamePad::ID_SOFT2, Keys::Soft2); }

  [[nodiscard]] bool TapUntil(const std::function<bool()>& condition) {
    const GameView& view = GameView::GetInstance();
    for (int taps = 0; taps < 300 && !condition(); ++taps) {
      Click({view.GetGameWidth() / 2.f, 80});
      Step(4);
    }
    return condition();
  }
  static bool ShowsMap() { return Top() == app().frmGame_.get(); }

 private:
  void TouchKey(int id, Keys key) {
    const GamePad& pad = GamePad::GetInstance();
    const GameView& view = GameView::GetInstance();
    const auto area = pad.GetComponent(id, MaskOf(key));
    ASSERT_TRUE(area);
    const float scale = pad.GetScaleRatio() / view.GetScaleRatio();
    Click({scale * (area->x + area->width / 2) - view.GetX() * 100 / view.GetScaleRatio(),
           scale * (area->y + area->height / 2) - view.GetY() * 100 / view.GetScaleRatio()});
    Step(10);
  }
};

TEST_F(TouchedBattleTest, AttackSkillAndGuardAreOrdered) {
  StartLongBattle();
  Teach(Companion(1), Skill::TYPE_HEAL);
  Touch(GameView::VALUE_BATTLE_FOCUS, kFight);
  Touch(GameView::VALUE_BATTLE_INPUT_SELECT, Fighter::COMMAND_ATTACK);
  Touch(GameView::VALUE_BATTLE_SUB_INPUT, 2);
  // A touch on another command leads out of the choice of a target.
  Touch(GameView::VALUE_BATTLE_INPUT_SELECT, Fighter::COMMAND_ATTACK);
  Touch(GameView::VALUE_BATTLE_INPUT_SELECT, Fighter::COMMAND_SKILL, GameView::ID_SEL);
  Touch(GameView::VALUE_BATTLE_FOCUS_XY, 3, GameView::ID_SEL);  // empty
  Touch(GameView::VALUE_BATTLE_FOCUS_XY, 0, GameView::ID_SEL);
  Touch(GameView::VALUE_BATTLE_TARGET, 2);
  Touch(GameView::VALUE_BATTLE_INPUT_SELECT, Fighter::COMMAND_DEFENCE);
  ASSERT_TRUE(ReachState(STATE_ACTION));

  EXPECT_EQ(Companion(0).subCommand_, 2);
  EXPECT_EQ(Companion(1).mainCommand_, Fighter::COMMAND_SKILL);
  EXPECT_EQ(Companion(1).commandTarget_, 2);
  EXPECT_EQ(Companion(2).mainCommand_, Fighter::COMMAND_DEFENCE);
}

TEST_F(TouchedBattleTest, FoodIsThrownAtTheEnemyThatIsTouchedOnTheStage) {
  StartLongBattle();
  Consumables& food = Hold(Consumables::TYPE_CAPTURE, 2);
  food.effectNum_ = {200, 200};
  Foe(2).SetNowParam(Fighter::PARAM_HP, 1);
  const Force fed{Scene().field.Enemies()[2]};
  const Pixel body = FrameCorner() + Pixel{Foe(2).GetSpot().x, Foe(2).GetSpot().y - 10};

  Touch(GameView::VALUE_BATTLE_FOCUS, kItem);
  Touch(GameView::VALUE_BATTLE_FOCUS_XY, 0, GameView::ID_SEL);
  Click({static_cast<float>(body.x), static_cast<float>(body.y)});
  ASSERT_TRUE(TapUntil([] { return Scene().state_ == STATE_ACTION; }));

  EXPECT_EQ(Scene().field.captureBox_, fed);
  EXPECT_EQ(Scene().field.Enemies().size(), 2);
  EXPECT_EQ(food.num_, 1);
}

TEST_F(TouchedBattleTest, AnItemHealsTheCompanionThatIsTouched) {
  StartLongBattle();
  Hold(Consumables::TYPE_HP_HEAL, 1).effectNum_ = {50, 50};
  Companion(1).SetNowParam(Fighter::PARAM_HP, 100);

  Touch(GameView::VALUE_BATTLE_FOCUS, kItem);
  Touch(GameView::VALUE_BATTLE_FOCUS_XY, 0, GameView::ID_SEL);
  Touch(GameView::VALUE_BATTLE_TARGET, 1);
  ASSERT_TRUE(StepUntil([] { return Scene().field.telop_.IsAwaited(); }));

  EXPECT_EQ(Companion(1).GetNowParam(Fighter::PARAM_HP), 150);
}

TEST_F(TouchedBattleTest, TheReserveIsSwappedIn) {
  StartLongBattle();
  const Force party = Scene().field.playerAllForce_;
  party[0]->SetNowParam(Fighter::PARAM_HP, 3);

  Touch(GameView::VALUE_BATTLE_FOCUS, kSwap);
  Touch(GameView::VALUE_SELECT, 0);
  Touch(GameView::VALUE_SELECT, 0, GameView::ID_SUBMENU);
  Touch(GameView::VALUE_SELECT, 3);
  TouchRightLabel();
  ASSERT_TRUE(ReachState(STATE_ACTION));

  EXPECT_EQ(Scene().field.Party(), (Force{party[3], party[1], party[2]}));
  EXPECT_EQ(party[0]->model_->battleHP_, 3) << "who leaves takes its wounds along";
}

TEST_F(TouchedBattleTest, ThePartyFlees) {
  StartLongBattle();
  TouchRightLabel();
  Touch(GameView::VALUE_SELECT, SubForm::kYes);
  EXPECT_TRUE(Read(u"You run away"));
}

TEST_F(TouchedBattleTest, ASecondClickOnTheWayBackDoesNotFlee) {
  StartLongBattle();
  Touch(GameView::VALUE_BATTLE_FOCUS, kFight);
  for (int click = 0; click < 2; ++click) ASSERT_TRUE(ClickPadKey(GamePad::ID_SOFT2));
  Step(6);
  EXPECT_EQ(Top(), app().frmBattle_.get());
  TouchRightLabel();
  EXPECT_EQ(TopType(), SubForm::TYPE_DIALOG);
}

TEST_F(TouchedBattleTest, AWinIsTappedThroughToItsNewLevels) {
  StartLongBattle();
  for (const auto& enemy : Scene().field.Enemies()) {
    SetLife(*enemy, 1);
    enemy->model_->battleGetExp_ = 100;
  }
  const Enemy& first = *Companion(0).model_;
  const int level = first.Lv_;

  TouchLeftLabel();
  ASSERT_TRUE(ReachState(STATE_WIN));
  ASSERT_TRUE(TapUntil(ShowsMap));

  EXPECT_GT(first.Lv_, level);
}

TEST_F(TouchedBattleTest, ADefeatIsTappedAway) {
  StartLongBattle();
  for (const auto& companion : Scene().field.Party()) SetLife(*companion, 1);

  TouchLeftLabel();
  ASSERT_TRUE(ReachState(STATE_LOSE));

  EXPECT_TRUE(TapUntil([] { return player().statistics_.destroyTeam_ == 1; }));
}

}  // namespace
}  // namespace game
