// Goes through every phase of a battle, so that each is drawn and can be looked at.

#include "framework/graphics/paint_watcher.h"
#include "tests/game/screens/battle/played_battle.h"
#include "tests/game/support/exploring.h"

namespace game {
namespace {

struct Window {
  const char* name;
  PlayedGame::Size size;
  const char* locale;
};

/// Notes where the party's bar, which is the first outline of a paint, and its labels come to lie.
struct BarWatcher final : velmo::loom::PaintWatcher {
  using Area = velmo::loom::RectangleF;

  void OnOutline(const Area& area) override { bar = bar.value_or(area); }
  void OnText(std::u16string_view text, const Area& area, const Area& /*clip*/) override {
    if (text == u"HP") labels.push_back(area);
  }
  void OnFill(const Area& /*area*/) override {}
  void OnTouchArea(int /*id*/, const Area& /*area*/) override {}

  std::optional<Area> bar;
  std::vector<Area> labels;
};

class BattlePicturesTest : public testing::TestWithParam<Window>, protected PlayedBattle {
 protected:
  BattlePicturesTest() : PlayedBattle({.size = GetParam().size, .locale = GetParam().locale}) {
    course = exploring::CourseOf(exploring::FirstArea());
    exploring::GateOf(exploring::FirstArea());
    player().GoSearchArea(exploring::CourseOf(exploring::FirstArea()));
    EXPECT_TRUE(StepUntil([] { return player().state_ == Player::STATE_SEARCH; }));
    Step(30);
    FindAllTools();
    app().enemyList_[4].isCapture_ = true;
    for (Consumables& item : app().consList_) item.num_ = 12;
  }

  void Show(const std::string& phase, int after = 0) {
    Step(after);
    Look(GetParam().name + ("-" + std::to_string(++shown_) + "_" + phase));
  }
  template <typename Kind>
  [[nodiscard]] bool Await() {
    return StepUntil([] { return Scene().field.effect_.GetEffectNum<Kind>() > 0; });
  }

 private:
  int shown_ = 10;  // two digits keep the files in order
};

TEST_P(BattlePicturesTest, EveryPhaseIsDrawn) {
  Start(/*timeZone=*/3);
  Show("curtain", 6);
  Show("sliding", 18);
  Show("appearance", 20);
  ASSERT_TRUE(ReachMenu());
  for (const auto& companion : Scene().field.Party()) SetLife(*companion, 300);
  SetLife(Foe(2), 200);
  Show("menu");
  Play("us");
  Show("items");
  Play("s");
  Show("item_target");
  Play("brrrrrrds");
  Show("whole_party");

  Hold(Consumables::TYPE_CAPTURE, 9).effectNum_ = {200, 200};
  Foe(0).SetNowParam(Fighter::PARAM_HP, 1);
  Play("bbsss");
  Show("throw", 14);
  Show("meal", 50);
  Show("delight", 34);
  ASSERT_TRUE(StepUntil([] { return Scene().field.telop_.IsAwaited(); }));
  Play("s");
  ASSERT_TRUE(ReachMenu());

  Companion(0).auraValue_ = Fighter::AURA_VALUE_MAX;
  Companion(1).bodyStateErrTime_[Fighter::BODY_STATE_POISON] = 9;
  Companion(1).SetNowParam(Fighter::PARAM_HP, 60);
  Companion(2).dead_ = true;
  Foe(1).bodyStateErrTime_ = {9, 9, 0, 0};
  Teach(Companion(1), Skill::TYPE_ATTACK);
  Play("s.a");
  Show("aura");
  Play("s");
  Show("orders");
  Play("s");
  Show("enemies");
  Play("sds");
  Show("skills");
  Play("sd");
  Show("skill_target");
  Play("s");
  ASSERT_TRUE(StepUntil([] { return Scene().field.stageFade_.Opacity() > 0; }));
  Show("skill", 18);
  ASSERT_TRUE(Await<DamageNumber>());
  Show("damage", 10);
  ASSERT_TRUE(ReachMenu());

  Foe(1).SetNowParam(Fighter::PARAM_HP, 1);
  Foe(1).model_->battleGetExp_ = 900;
  Foe(1).model_->Species().casket_ = {{100, Loot::MONEY, 5}};
  Play("a");
  ASSERT_TRUE(Await<DroppedBag>());
  Show("flying_off", 0);
  Show("loot", 14);
  ASSERT_TRUE(ReachState(STATE_WIN));
  Show("victory", 5);
  Play("s..");
  Show("experience");
  Play("s..");
  Show("level_up");
  Play("s..s.");
  Show("levels");
}

TEST_P(BattlePicturesTest, AnAmbushedPartySwapsAndFlees) {
  Start();
  Scene().firstActionState_ = FIRST_ACTION_STATE_ENEMY;
  for (const auto& companion : Scene().field.Party()) {
    SetLife(*companion, 300);
    companion->motion_ = row::motions::WAIT_TURNED;
  }
  ASSERT_TRUE(ReachState(STATE_FIRST_CHECK));
  Show("y_startled", 5);
  Show("y_turning", 12);
  ASSERT_TRUE(ReachMenu());

  Play("ds.");
  const Force& party = Scene().field.playerAllForce_;
  std::swap(party[1]->model_->forceID_, party[3]->model_->forceID_);
  Play("b");
  Show("y_leaving", 4);
  ASSERT_TRUE(StepUntil([] { return Companion(1).GetMotion() == row::motions::ENTER; }));
  Show("y_entering", 6);
  ASSERT_TRUE(ReachState(STATE_ACTION));
  ASSERT_TRUE(ReachMenu());
  Play("b.");
  Show("y_question");
  Play("s");
  ASSERT_TRUE(ReachState(STATE_ESCAPE));
  Show("y_flight", 6);
}

TEST_P(BattlePicturesTest, TheTextsOfThePartysBarMoveWithIt) {
  player().search_.searchCourse_ = nullptr;  // whose panel has outlines of its own
  StartLongBattle();
  BarWatcher watcher;
  Step();

  ASSERT_EQ(watcher.labels.size(), 3);
  const BarWatcher::Area bar = watcher.bar.value(), label = watcher.labels[1];
  const float unit = bar.Width() / 240;
  EXPECT_NEAR((label.left - bar.left) / unit, 79 + 5, 2);
  EXPECT_NEAR((label.top - bar.top) / unit, 20, 2);
}

TEST_P(BattlePicturesTest, ADefeatIsDrawn) {
  Start();
  for (const auto& companion : Scene().field.Party()) SetLife(*companion, 1);
  for (const auto& enemy : Scene().field.Enemies()) SetLife(*enemy, 900);
  Scene().autoBattle_ = true;
  ASSERT_TRUE(ReachState(STATE_LOSE));
  Show("y_defeat", 16);
}

TEST_P(BattlePicturesTest, ABossAtSeaSpeaksBeforeAndAfterItsBattle) {
  Group& boss = *std::ranges::find_if(app().groupList_, [](const Group& one) {
    return one.changeBgm_ && !one.endTalkEvent_.empty();
  });
  boss.talkEvent_ = {{boss.endTalkEvent_[0].talk, /*speaker=*/0}};
  for (int slot = 4; slot < 9; ++slot) {
    player().AddEnemyBox(app().enemyList_[app().enemyList_.size() - slot].GetGachaEnemy(30, 0));
    player().party_.enemyBox_.back()->SetForceID(slot);
  }
  std::swap(player().party_.enemyBox_[1]->forceID_, player().party_.enemyBox_[4]->forceID_);
  Course sea;
  sea.battleBack_ = row::stages::SEA;
  player().voyage_.sailingBottomHeight_ = Player::BOTTOM_HEIGHT;
  player().voyage_.Start(100);
  ShowBattle(sea, boss, -1);

  ASSERT_TRUE(StepUntil([] { return TopType() == SubForm::TYPE_TALK; }));
  Show("z_challenge", 30);
  ASSERT_TRUE(SelectUntil(kGameScreen));
  for (const auto& enemy : Scene().field.Enemies()) SetLife(*enemy, 1);
  Scene().autoBattle_ = true;
  ASSERT_TRUE(ReachState(STATE_WIN));
  ASSERT_TRUE(StepUntil([] { return TopType() == SubForm::TYPE_TALK; }, 5));
  Show("z_last_words", 30);
  ASSERT_TRUE(SelectUntil(kGameScreen));
  Play(".s..");
  Show("z_large_party");
  EXPECT_TRUE(SelectUntilTheMap());
}

TEST_P(BattlePicturesTest, ABackgroundBattleIsDrawnUnderTheMap) {
  StartInBackground(/*timeZone=*/1);
  Show("z_background", 150);
}

INSTANTIATE_TEST_SUITE_P(Windows, BattlePicturesTest,
                         testing::Values(Window{"wide", PlayedGame::kWide, "en_GB"},
                                         Window{"tall", PlayedGame::kTall, "en_GB"},
                                         Window{"japanese", PlayedGame::kTall, "ja_JP"}),
                         [](const auto& test) { return test.param.name; });

}  // namespace
}  // namespace game
