#include "tests/game/support/player/fighting.h"

#include "game/fighters/fighter.h"
#include "game/screens/battle/battle_form.h"
#include "game/screens/battle/commands/orders_menu.h"
#include "host/base/text.h"
#include "tests/game/support/player/facts.h"
#include "tests/game/support/player/journal.h"
#include "tests/game/support/player/printed.h"

namespace game::scripted {
namespace {

using host::Key;

constexpr int kColumns = 2, kRows = 3;  // of a page of items or skills
/// In percent of the HP.
constexpr int kBeaten = 20, kHurt = 35, kWeakEnoughToFeed = 60;
constexpr int kMostBaitAFight = 3, kMostTurns = 60;

struct Order {
  /// The place of a skill in the fighter's list; none for a blow.
  std::optional<int> skill;
  int target = 0;
};

int Health(const Fighter& fighter) {
  return fighter.GetParamRatio(Fighter::PARAM_HP);
}

int Health(const Force& side) {
  int sum = 0;
  for (const auto& fighter : side) sum += fighter->dead_ ? 0 : Health(*fighter);
  return sum / std::max(static_cast<int>(side.size()), 1);
}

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

/// The one standing who has least left.
int Weakest(const Force& side) {
  int weakest = FirstStanding(side);
  for (int index = 0; index < std::ssize(side); ++index) {
    if (IsStanding(side, index) && Health(*side[index]) < Health(*side[weakest])) weakest = index;
  }
  return weakest;
}

/// A rough guess, and no more than the target has left.
int DamageTo(const Fighter& target, int power, int attribute) {
  const int match = target.model_->CheckAttribute(attribute);
  const int percent = match == Enemy::MATCH_GOOD ? 200 : match == Enemy::MATCH_BAD ? 50 : 100;
  return std::clamp(power * percent / 100 - target.GetNowParam(Fighter::PARAM_DEF) / 2, 1,
                    std::max(target.GetNowParam(Fighter::PARAM_HP), 1));
}

int PowerOf(const Skill& skill, const Fighter& user) {
  const int base = skill.effectNum_.low + user.model_->GetParam(Enemy::PARAM_WISE);
  return base * (100 + user.model_->Lv_) / 100;
}

bool IsAtHandInBattle(const Consumables& item) {
  return item.num_ > 0 && item.limit_ != Consumables::USE_LIMIT_MAIN;
}

const Consumables* Strongest(int type) {
  return Best(
      App().consList_,
      [type](const Consumables& item) { return IsAtHandInBattle(item) && item.type_ == type; },
      [](const Consumables& item) { return item.effectNum_.low; });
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
                       .healthBefore = Health(Friends())};
    const auto keptToTheEnd = form_.shared_from_this();
    for (int acts = 0; !PlayedIsland::ShowsForm(AppData::FORMID_GAME); ++acts) {
      if (acts == kMostActs) throw std::runtime_error("The battle does not end");
      if (!Friends().empty()) record.healthAfter = Health(Friends());
Act(); }
    record.turns = turns_;
    record.fled = scene_.endState_ == BattleScene::END_STATE_ESCAPE;
    
    journal.NoteFight(record);
  }

 private:
  const Force& Friends() const { return scene_.field.Party(); }
  const Force& Enemies() const { return scene_.field.Enemies(); }

  bool ShowsLeftLabel(int label) const {
    return form_.GetLeftSoftLabel() == AppData::softLabels_.at(label);
  }

  const Fighter* WhoIsAsked() const {
    if (!dynamic_cast<const OrdersMenu*>(scene_.command_.Running())) return nullptr;
    const auto asked = std::ranges::find(Friends(), false, &Fighter::inputCommand_);
    const bool waits = asked != Friends().end() && (*asked)->inputFocusChar_ == Fighter::kChosen;
    return waits && (*asked)->ActCheck() ? asked->get() : nullptr;
  }

  void Act() {
    if (PlayedGame::Top() != &form_) return hands_.Select();
    if (scene_.state_ == STATE_ACTION) return Hurry();
    if (scene_.state_ != STATE_MAIN_INPUT) return hands_.Select();
    hands_.Wait(2);
    if (PlayedGame::Top() != &form_) return;
    if (const Fighter* fighter = WhoIsAsked()) return Command(*fighter);
    const bool mainMenu = scene_.command_.Running() && ShowsLeftLabel(AppData::SOFT_AUTO);
    mainMenu ? BeginTurn() : hands_.Select();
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
    if (++turns_ > kMostTurns || IsHopeless()) return Flee();
    if (!TryPotion() && !TryBait()) hands_.Select();
  }

  bool IsHopeless() const {
    return Health(Friends()) < kBeaten && Health(Enemies()) > Health(Friends());
  }

  void Flee() {
    hands_.PressRightLabel();
    hands_.Answer(SubForm::kYes);
  }

  // An item takes the whole party's turn, so a scratch or a small potion is not worth it.
  bool TryPotion() {
    const int patient = Weakest(Friends());
    const Consumables* potion = Strongest(Consumables::TYPE_HP_HEAL);
    if (!potion || Health(*Friends().at(patient)) > kHurt) return false;
    if (3 * potion->effectNum_.low < Friends()[patient]->GetMaxParam(Fighter::PARAM_HP))
      return false;
    PickItem(*potion);
    Aim(Fighter::TYPE_PLAYER, patient);
    return true;
  }

  bool IsWanted(const Fighter& enemy) const {
    if (scene_.field.group_->eventGroup_ || !scene_.field.captureBox_.empty()) return false;
    const Enemy& creature = *enemy.model_;
    if (std::ssize(Companions()) < Player::FORCE_MAX) return true;
    if (creature.Species().isCapture_ || std::ssize(Companions()) == Player::ENEMY_BOX_MAX) return false;
    return WantsCompanion() || std::ranges::any_of(FrontLine(), [&](const Enemy* member) { return 2 * Promise(creature) > 3 * Promise(*member); });
  }

  bool TryBait() {
    const Consumables* bait = Strongest(Consumables::TYPE_CAPTURE);
    if (!bait || baitThrown_ == kMostBaitAFight) return false;
    if (Health(*Friends().at(Weakest(Friends()))) < kWeakEnoughToFeed) return false;
    const int target = Weakest(Enemies());
    const Fighter& enemy = *Enemies().at(target);
    if (!IsWanted(enemy) || Health(enemy) > kWeakEnoughToFeed) return false;
    ++baitThrown_;
    PickItem(*bait);
    Aim(Fighter::TYPE_ENEMY, target);
    return true;
  }

  void PickItem(const Consumables& item) {
    hands_.Press(Key::kUp);
    hands_.Select();
    PickFromList(0, RowOf(item, App().consList_, IsAtHandInBattle));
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
    const auto isAimedAt = [&](const BattleScene::FocusPoint& point) {
      return point.side == side && point.index == target;
    };
    for (int tries = 0; tries < Player::FORCE_MAX; ++tries) {
      if (std::ranges::any_of(scene_.focusPoint_, isAimedAt)) break;
      hands_.Press(Key::kDown);
    }
    hands_.Select();
  }

  int WorthOf(int power, int attribute, bool onAll, int target) const {
    int worth = 0;
    for (int index = 0; index < std::ssize(Enemies()); ++index) {
      if (IsStanding(Enemies(), index) && (onAll || index == target)) {
        worth += DamageTo(*Enemies()[index], power, attribute);
      }
    }
    return worth;
  }

  // A skill has to be clearly the better, since MP last for the whole course.
  Order ChooseOrder(const Fighter& fighter) const {
    Order order{.target = Weakest(Enemies())};
    int best = WorthOf(fighter.GetNowParam(Fighter::PARAM_ATK),
                       fighter.model_->GetAttackAttribute(), fighter.IsAllAttack(), order.target) *
               5 / 4;
    for (int place = 0; const Skill* skill = fighter.FindSkill(place); ++place) {
      if (skill->useMP_ > fighter.GetNowParam(Fighter::PARAM_MP)) continue;
      const int patient = Weakest(Friends());
      if (skill->type_ == Skill::TYPE_HEAL && Health(*Friends()[patient]) <= kHurt) {
        return {place, patient};
      }
      if (skill->type_ != Skill::TYPE_ATTACK) continue;
      const int worth = WorthOf(PowerOf(*skill, fighter), skill->attribute_,
                                skill->range_ == Skill::RANGE_ALL, order.target);
      if (worth <= best) continue;
      best = worth;
      order.skill = place;
    }
    return order;
  }

  void Command(const Fighter& fighter) {
    int cursor = fighter.mainCommand_;
    if (ShowsLeftLabel(AppData::SOFT_AURA)) {
      hands_.PressLeftLabel();
      hands_.Select();
      cursor = Fighter::COMMAND_ATTACK;
    }
    const Order order = ChooseOrder(fighter);
    const int command = order.skill ? Fighter::COMMAND_SKILL : Fighter::COMMAND_ATTACK;
    hands_.Press(Key::kDown, (command - cursor + Fighter::COMMAND_END) % Fighter::COMMAND_END);
    hands_.Select();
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
