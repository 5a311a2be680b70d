#pragma once

#include <optional>
#include <string_view>

#include "game/screens/battle/battle_command.h"
#include "game/screens/battle/commands/paged_list.h"
#include "game/screens/battle/commands/target_choice.h"

namespace game {

class Consumables;

/// A menu in which the player picks something from a list and then its target. Whoever opens one
/// reads its `Answer` once it has ended.
class ListMenu : public BattleCommand {
 public:
  struct Choice {
    int entry, target;
  };

  bool Updata() override;
  void Draw(Graphics& g, int ofx, int ofy) override;
  bool SetTouchValue(int type, int value) override;
  /// None when the player has backed out.
  const std::optional<Choice>& Answer() const { return answer_; }

 protected:
  explicit ListMenu(BattleScene& scene) : scene_(scene) {}

  /// In each step in which the list is shown.
  virtual void Browse() {}
  /// Calls `AskForTarget` or `Refuse`.
  virtual void Pick(int entry) = 0;

  void AskForTarget(std::u16string_view what, TargetChoice::Rule rule, int proposal);
  /// Says why not. Afterwards the list comes back, unless it is empty.
  void Refuse(std::u16string_view reason);

  BattleScene& scene_;
  PagedList list_;

 private:
  bool UpdateList();
  bool UpdateTarget();

  std::optional<TargetChoice> target_;
  std::u16string_view picked_;
  bool refusing_ = false;
  std::optional<Choice> answer_;
};

/// The items that can be used in a battle.
class ItemMenu final : public ListMenu {
 public:
  explicit ItemMenu(BattleScene& scene) : ListMenu(scene) {}
  void Init() override;
  const Consumables& ItemOf(int entry) const { return *items_.at(entry); }

 private:
  void Pick(int entry) override;

  std::vector<const Consumables*> items_;
};

/// The skills of the companion at one place of the front line. Entries are places in its list.
class SkillMenu final : public ListMenu {
 public:
  SkillMenu(BattleScene& scene, int slot) : ListMenu(scene), slot_(slot) {}
  void Init() override;

 private:
  const Fighter& User() const { return *scene_.field.Party().at(slot_); }
  void Browse() override;
  void Pick(int entry) override;

  int slot_;
};

}  // namespace game
