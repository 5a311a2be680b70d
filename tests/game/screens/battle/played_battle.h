#pragma once

#include "game/data/battle/group.h"
#include "game/data/battle/skill.h"
#include "game/data/consumables.h"
#include "game/data/enemy.h"
#include "game/data/survival.h"
#include "game/numbers/rows.h"
#include "game/screens/battle/battle_form.h"
#include "game/screens/battle/openers.h"
#include "tests/game/support/played_island.h"

namespace game {

/// The real program with three companions in front and one in reserve, about to meet three enemies
/// at sea. Nobody is surprised, and the enemies only ever attack.
class PlayedBattle : public SubScreenGame {
 public:
  explicit PlayedBattle(Setup setup = {}) : SubScreenGame(std::move(setup)) {
    for (int slot = 1; slot <= 3; ++slot) {
      const auto monster = app().enemyList_[slot].GetGachaEnemy(5, 0);
      monster->SetForceID(slot);
      player().AddEnemyBox(monster);
      player().AddMapEnemy(monster);
    }
    for (Enemy& species : app().enemyList_) species.AIType_ = Fighter::ACTION_AI_ATTACK;
    course.areaTmpLv_ = 2;
    course.battleBack_ = row::stages::SEA;
    group.data_ = {{4, {2, 2}}, {5, {1, 1}}};
    group.eventGroup_ = true;
    player().EventFlagOn(Player::FLAG_CAPTURE_EVENT_GROUP);
  }

  /// Up to the first step of its curtain.
  void Start(int timeZone = -1) {
    ShowBattle(course, group, timeZone);
    Step(2);
    for (const auto& enemy : Scene().field.Enemies()) enemy->model_->ClearSkill();
  }
  std::shared_ptr<BattleForm> StartInBackground(int timeZone = -1) {
    const auto battle = std::make_shared<BattleForm>();
    player().frmBattle_ = battle;
    battle->SetArea(course, group, timeZone);
    battle->BeginInBackground();
    return battle;
  }
  /// Up to its main menu, with fighters who will not fall soon.
  void StartLongBattle() {
    Start();
    ASSERT_TRUE(ReachMenu());
    for (const Force& side : Scene().field.force_) {
      for (const auto& fighter : side) SetLife(*fighter, 900);
    }
  }
  static void SetLife(Fighter& fighter, int life) {
    fighter.paramNow_[Fighter::PARAM_HP] = fighter.paramMax_[Fighter::PARAM_HP] = life;
  }

  [[nodiscard]] bool ReachMenu() {
    return StepUntil(
               [] { return Scene().state_ == STATE_MAIN_INPUT && Scene().command_.Running(); }) &&
           (Step(3), true);
  }
  [[nodiscard]] bool ReachState(BattleState state) {
    return StepUntil([&] { return Scene().state_ == state; });
  }
  /// Until the running text holds these words.
  [[nodiscard]] bool Read(std::u16string_view words) {
    return StepUntil([&] { return Says(words); });
  }
  static bool Says(std::u16string_view words) {
    return std::ranges::any_of(Scene().field.telop_.Lines(), [&](const Telops::Line& line) {
      return line.text.find(words) != std::u16string::npos;
    });
  }
  [[nodiscard]] bool SelectUntilTheMap() {
    for (int presses = 0; presses < 300 && Top() != app().frmGame_.get(); ++presses) Play("s");
    return Top() == app().frmGame_.get();
  }

  static BattleScene& Scene() { return dynamic_cast<BattleForm&>(*app().frmBattle_).Scene(); }
  static Fighter& Companion(int slot) { return *Scene().field.Party().at(slot); }
  static Fighter& Foe(int index) { return *Scene().field.Enemies().at(index); }

  /// Among them the cart, which allows swapping.
  static void FindAllTools() {
    for (Survival& tool : app().survivalList_) tool.Find();
  }
  /// It becomes the only kind of item that the player holds.
  static Consumables& Hold(int type, int count) {
    for (Consumables& item : app().consList_) item.num_ = 0;
    Consumables& item = *std::ranges::find(app().consList_, type, &Consumables::type_);
    item.num_ = count;
    return item;
  }
  /// It becomes the fighter's only skill, and never misses.
  static Skill& Teach(Fighter& fighter, int type) {
    Skill& skill = *std::ranges::find(app().skillList_, type, &Skill::type_);
    skill.hitRatio_ = 100;
    fighter.model_->skill_ = {{skill.id_}};
    return skill;
  }

  Course course;
  Group& group = app().groupList_[0];
};

class BattleTest : public testing::Test, protected PlayedBattle {};

}  // namespace game
