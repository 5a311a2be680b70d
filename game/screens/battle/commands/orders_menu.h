#pragma once

#include <memory>
#include <optional>

#include "game/screens/battle/commands/list_menu.h"

namespace game {

/// Asks for the orders of one companion after the other, and writes them into the fighters. Whoever
/// opens it reads `IsComplete` once it has ended.
class OrdersMenu final : public BattleCommand {
 public:
  explicit OrdersMenu(BattleScene& scene) : scene_(scene) {}

  void Init() override;
  bool Updata() override;
  void Draw(Graphics& g, int ofx, int ofy) override;
  bool SetTouchValue(int type, int value) override;

  /// False when the player has backed out.
  bool IsComplete() const { return inputChar_ >= std::ssize(scene_.field.Party()); }

 private:
  enum Step {
    INPUT_STATE_CHECK,  // can the next one take orders?
    INPUT_STATE_ERR,    // says why not
    INPUT_STATE_INPUT,
    INPUT_STATE_SELECT_ATTACK,
    INPUT_STATE_SELECT_SKILL,
    INPUT_STATE_SELECT_AURA,  // says that it has flared up
  };

  Fighter& Companion() const { return *scene_.field.Party().at(inputChar_); }
  void ShowSoftLabels() const;
  void CheckCompanion();
  void ChooseCommand();
  bool ExplainAura() const;
  void StartAura();
  void Decide();
  void ChooseEnemy();
  void TakeSkill();
  void GoOn();
  void GoBack();

  BattleScene& scene_;
  Step step_ = INPUT_STATE_CHECK;
  int inputChar_ = 0;    // below 0 once the player has backed out
  int inputSelect_ = 0;  // the row of the cursor
  std::optional<TargetChoice> enemy_;
  std::shared_ptr<SkillMenu> skills_;
};

}  // namespace game
