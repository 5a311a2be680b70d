/*
 * Carries out the use of one item: `Init` applies it, then `Updata` moves its effects along until
 * they and the fighters have come to rest, waits for the text, and finishes.
 */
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
    UseItem(field_, item_, target_, scene_.commandEffect_, Dice::Game());
  }

  bool Updata() override {
    if (!scene_.commandEffect_.empty() || field_.IsAnybodyStandingBusy()) {
      UpdataItem(field_, item_, scene_.commandEffect_);
      return true;
    }
    // Not reached while an effect is left, so the wait for the text comes second.
    if (!scene_.CheckTelop()) return true;
    // Runs after the effects and the text, so a captured enemy stays on the field until then.
    field_.RemoveCaptured();
    item_.Add(-1);
    return false;
  }

  void Draw(Graphics& g, int /*ofx*/, int /*ofy*/) override { DrawNotice(g, scene_); }

 private:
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
