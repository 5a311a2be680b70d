#include "game/data/consumables.h"
#include "game/fighters/dice.h"
#include "game/fighters/skill_outcomes.h"
#include "game/screens/battle/commands/commands.h"
#include "game/screens/battle/commands/menu_parts.h"

namespace game {
namespace {

/// The item is used up at the very end, when the player has read what it did.
class ItemEffect final : public BattleCommand {
 public:
  ItemEffect(BattleScene& scene, Consumables& item, int target)
      : scene_(scene), field_(scene.field), item_(item), target_(target) {}

  void Init() override {
    field_.telop_.DeleteTelop();
    if (item_.type_ == Consumables::TYPE_CAPTURE) return Throw();
    if (IsForWholeParty(item_)) return AnimateAll();
    Animate(target_);
  }

  bool Updata() override {
    if (!scene_.commandEffect_.empty() || field_.IsAnybodyStandingBusy()) {
      UpdataItem(field_, item_, scene_.commandEffect_);
      return true;
    }
    if (!scene_.CheckTelop()) return true;
    field_.RemoveCaptured();
    item_.Add(-1);
    return false;
  }

  void Draw(Graphics& g, int /*ofx*/, int /*ofy*/) override { DrawNotice(g, scene_); }

 private:
  void Throw() {
    const int thrower = GetRandomTarget(field_.Party(), Dice::Game());
    if (thrower == Fighter::kNone) return;
    field_.Enemies().at(target_)->script_.AddCommandCapture(item_.id_, Fighter::TYPE_PLAYER,
                                                            thrower);
    field_.telop_.Tell(u"<0>を投げた", item_.name_);
  }

  void AnimateAll() {
    constexpr int kStagger = 10;
    for (int index = 0; index < std::ssize(field_.Party()); ++index) {
      if (IsStanding(field_.Party(), index)) Animate(index).InsertCommandWait(kStagger * index);
    }
  }

  /// An item without an animation has an empty one, which ends at once.
  SkillEffect& Animate(int index) {
    return scene_.commandEffect_.emplace_back(
        field_.Aim(item_.GetBattleEffect().value_or(SkillEffect()), Fighter::TYPE_PLAYER, index));
  }

  BattleScene& scene_;
  Battlefield& field_;
  Consumables& item_;
  const int target_;
};

}  // namespace

std::shared_ptr<BattleCommand> CreateItemEffect(BattleScene& scene, Consumables& item, int target) {
  return std::make_shared<ItemEffect>(scene, item, target);
}

}  // namespace game
