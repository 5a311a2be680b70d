#include "tests/game/support/player/fighting.h"

#include "game/fighters/fighter.h"
#include "game/screens/battle/battle_form.h"
#include "game/screens/battle/commands/list_menu.h"
#include "game/screens/battle/commands/orders_menu.h"
#include "host/base/text.h"
#include "tests/game/support/player/battle_sense.h"
#include "tests/game/support/player/choices.h"
#include "tests/game/support/player/facts.h"
#include "tests/game/support/player/journal.h"
#include "tests/game/support/player/printed.h"

namespace game::scripted {
namespace {

using host::Key;

constexpr int kColumns = 2, kRows = 3;  // of a page of items or skills
constexpr int kMostBaitAFight = 3, kMostTurns = 60;

/// Each with its level, HP, attack and defence.
std::string Describe(const Force& side) {
  std::string text;
  for (const auto& one : side) {
    text += Printed("%s %d (%d %d %d) ", host::ToUtf8(one->model_->Species().name_).c_str(),
                    one->model_->Lv_, one->GetMaxParam(Fighter::PARAM_HP),
                    one->GetNowParam(Fighter::PARAM_ATK), one->GetNowParam(Fighter::PARAM_DEF));
  }
  return text;
}

/// One battle, as seen from the keys.
class Bout {
 public:
  explicit Bout(Hands& hands)
      : hands_(hands),
        form_(dynamic_cast<BattleForm&>(*PlayedGame::Top())),
        scene_(form_.Scene()) {}

  void Play(Journal& journal) {
    constexpr int kMostActs = 30'000;
    const auto isLarge = [](const auto& enemy) { return enemy->model_->size_ == Enemy::SIZE_L; };
    FightRecord record{.course = host::ToUtf8(scene_.course_.name_),
                       .party = Describe(Friends()),
                       .enemies = Describe(Enemies()),
                       .boss = std::ranges::any_of(Enemies(), isLarge),
                       .healthBefore = Health(Friends()),
                       .healthAfter = Health(Friends()),
                       .skillWorth = WorthOfSkills(scene_.field)};
    const auto keptToTheEnd = form_.shared_from_this();
    for (int acts = 0; !PlayedIsland::ShowsForm(AppData::FORMID_GAME); ++acts) {
      if (acts == kMostActs) throw std::runtime_error("The battle does not end");
      if (!Friends().empty()) NoteHealth(record);
      Act();
    }
    record.turns = turns_;
    record.fled = scene_.endState_ == BattleScene::END_STATE_ESCAPE;
    journal.NoteFight(record);
  }

 private:
  const Force& Friends() const { return scene_.field.Party(); }
  const Force& Enemies() const { return scene_.field.Enemies(); }

  void NoteHealth(FightRecord& record) const {
    const int health = Health(Friends());
    record.healthLost += std::max(record.healthAfter - health, 0);
    record.healthAfter = health;
  }

  bool Thinks() const { return hands_.GetHabit() != Habit::kThoughtless; }

  bool ShowsLeftLabel(int label) const {
    return form_.GetLeftSoftLabel() == AppData::softLabels_.at(label);
  }

  const Fighter* WhoIsAsked() const {
    if (!dynamic_cast<const OrdersMenu*>(scene_.command_.Running())) return nullptr;
    const auto asked = std::ranges::find(Friends(), false, &Fighter::inputCommand_);
    const bool waits = asked != Friends().end() && (*asked)->inputFocusChar_ == Fighter::kChosen;
    return waits && (*asked)->ActCheck() ? asked->get() : nullptr;
  }

  bool ShowsMainMenu() const {
    return scene_.command_.Running() && ShowsLeftLabel(AppData::SOFT_AUTO);
  }

  /// After a slip of the hand, on an empty place or a skill that can't be paid for.
  bool IsLeftInList() const {
    return dynamic_cast<const ListMenu*>(scene_.command_.Running()) &&
           form_.GetRightSoftLabel() == AppData::softLabels_.at(AppData::SOFT_MODORU);
  }

  // A press that comes too early would choose from the next menu, so it lets that open first.
  void Act() {
    constexpr int kFramesToOpenMenu = 6;
    if (PlayedGame::Top() != &form_) return hands_.Select();
    if (scene_.state_ == STATE_ACTION) return Hurry();
    if (scene_.state_ != STATE_MAIN_INPUT) {
      const bool waits = scene_.state_ >= STATE_WIN || scene_.field.telop_.IsAwaited();
      return waits ? hands_.Select() : hands_.Wait();
    }
    for (int frame = 0; frame < kFramesToOpenMenu; ++frame) {
      hands_.Wait();
      if (PlayedGame::Top() != &form_ || scene_.state_ != STATE_MAIN_INPUT) return;
      if (const Fighter* fighter = WhoIsAsked()) return Command(*fighter);
      if (ShowsMainMenu()) return BeginTurn();
    }
    IsLeftInList() ? hands_.Back() : hands_.Select();
  }

  void Hurry() {
    constexpr int kFramesHeld = 8;
    hands_.Hold(PlayedGame::kSelect, true);
    for (int frame = 0; frame < kFramesHeld && scene_.state_ == STATE_ACTION; ++frame)
      hands_.Wait();
    hands_.Hold(PlayedGame::kSelect, false);
    hands_.Wait();
  }

  void BeginTurn() {
    if (++turns_ > kMostTurns || (Thinks() && IsHopeless(scene_.field))) return Flee();
    const auto potion = Thinks() ? ChoosePotion(scene_.field) : std::nullopt;
    if (potion) return Use(*potion);
    const auto bait = ChooseBait(scene_.field);
    bait && ++baitThrown_ <= kMostBaitAFight ? Use(*bait) : hands_.Select();
  }

  void Flee() {
    constexpr int kDeafFrames = 6;  // of soft keys that have just appeared
    hands_.Wait(kDeafFrames);
    hands_.PressRightLabel();
    hands_.Answer(SubForm::kYes);
  }

  void Use(const ItemOrder& order) {
    hands_.Press(Key::kUp);
    hands_.Select();
    PickFromList(0, RowOf(*order.item, App().consList_, IsAtHandInBattle));
    Aim(order.side, order.target);
  }

  void PickFromList(int cursor, int entry) {
    const auto column = [](int place) {
      return place / (kColumns * kRows) * kColumns + place % kColumns;
    };
    const auto row = [](int place) { return place / kColumns % kRows; };
    hands_.Wait(2);
    hands_.SelectThroughTo(Hands::kIsland);
    const int across = column(entry) - column(cursor);
    hands_.Press(across < 0 ? Key::kLeft : Key::kRight, std::abs(across));
    hands_.Press(Key::kDown, (row(entry) - row(cursor) + kRows) % kRows);
    hands_.Select();
  }

  void Aim(int side, int target) {
    for (const int list : {GameView::VALUE_BATTLE_SUB_INPUT, GameView::VALUE_BATTLE_TARGET}) {
      if (hands_.TouchValue(list | target)) return;
    }
    const auto isAimedAt = [&](const BattleScene::FocusPoint& point) {
      return point.side == side && point.index == target;
    };
    for (int tries = 0; tries < Player::FORCE_MAX; ++tries) {
      if (std::ranges::any_of(scene_.focusPoint_, isAimedAt)) break;
      hands_.Press(Key::kDown);
    }
    hands_.Select();
  }

  void Command(const Fighter& fighter) {
    int cursor = fighter.mainCommand_;
    if (ShowsLeftLabel(AppData::SOFT_AURA)) {
      hands_.PressLeftLabel();
      hands_.Select();
      cursor = Fighter::COMMAND_ATTACK;
    }
    const Order order = Thinks() ? ChooseOrder(scene_.field, fighter) : AttackFirst(scene_.field);
    const int command = order.skill ? Fighter::COMMAND_SKILL : Fighter::COMMAND_ATTACK;
    if (!hands_.TouchValue(GameView::VALUE_BATTLE_INPUT_SELECT | command)) {
      hands_.Press(Key::kDown, (command - cursor + Fighter::COMMAND_END) % Fighter::COMMAND_END);
      hands_.Select();
    }
    if (!order.skill) return Aim(Fighter::TYPE_ENEMY, order.target);
    PickFromList(fighter.subCommand_, *order.skill);
    Aim(fighter.SideAimedAt(*fighter.FindSkill(*order.skill)), order.target);
  }

  Hands& hands_;
  BattleForm& form_;
  const BattleScene& scene_;
  int turns_ = 0, baitThrown_ = 0;
};

}  // namespace

void Fight(Hands& hands, Journal& journal) {
  Bout(hands).Play(journal);
}

}  // namespace game::scripted
