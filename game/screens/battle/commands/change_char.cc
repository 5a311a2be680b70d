/*
 * Swaps the front line of a battle in two phases. `Init` calls back the fighters with a changed
 * slot, and `Updata` lets them run off and drops each from the line when it is no longer busy.
 * Once none of them is left, the line is formed anew, the newcomers are set at a distance, and
 * `LetEnter` runs until nobody is busy. `front_` refers to the field's own party, so whoever is
 * removed here is gone from the field's front line too.
 */
#include <algorithm>
#include <array>

#include "framework/lang/language.h"
#include "game/data/enemy.h"
#include "game/fighters/line_up.h"
#include "game/numbers/rows.h"
#include "game/screens/battle/commands/commands.h"
#include "game/screens/battle/commands/menu_parts.h"
#include "game/state/chance.h"

namespace game {
namespace {

using Shouts = std::array<std::u16string_view, 3>;
constexpr Shouts kRecalls{u"さがれ!", u"交代だ!", u"よくやった!"};
constexpr Shouts kCheers{u"行け!", u"頼むぞ!", u"がんばれ!"};

// The motions of leaving and entering have ten strides each.
constexpr Pixel kStride{10, -5};
constexpr int kStrides = 10, kStagger = 5;

/// Whoever has a new slot runs off the stage, and those of them who belong in front run back in.
class ChangeChar final : public BattleCommand {
 public:
  explicit ChangeChar(BattleScene& scene) : scene_(scene), front_(scene.field.Party()) {}

  void Init() override {
    scene_.field.telop_.DeleteTelop();
    for (int slot = 0; slot < std::ssize(front_); ++slot) {
      if (front_[slot]->HasChangedSlot()) Call(slot, kRecalls, row::motions::ESCAPE);
    }
  }

  bool Updata() override {
    if (entering_) return LetEnter();
    // Asked before anyone is moved, so the new line is formed in the step after the last one has
    // left.
    if (std::ranges::any_of(front_, &Fighter::HasChangedSlot)) {
      LetLeave();
    } else {
      FormNewLine();
      entering_ = true;
    }
    return true;
  }

  void Draw(Graphics& g, int /*ofx*/, int /*ofy*/) override { DrawNotice(g, scene_); }

 private:
  void Call(int slot, const Shouts& shouts, int motion) {
    Fighter& fighter = *front_[slot];
    const std::u16string_view shout = shouts[Chance::GetRandInt(std::ssize(shouts))];
    scene_.field.telop_.AddTelop(JoinWords(Language::LT(shout), fighter.GetName()));
    // Slot 0 gets a wait of 0 and slot 2 one of 10, so they set off one after another.
    fighter.script_.AddCommandWait(kStagger * slot);
    fighter.script_.AddCommandPlayMotion(motion);
  }

  void LetLeave() {
    std::erase_if(front_, [](const auto& fighter) {
      if (!fighter->HasChangedSlot()) return false;
      // A dead fighter drops its queued wait and motion instead of running.
      if (fighter->dead_) fighter->script_.Clear();
      fighter->Stride(-kStride.x, -kStride.y);
      return !fighter->IsBusy();
    });
  }

  void FormNewLine() {
    scene_.field.telop_.DeleteTelop();
    FormFrontLine(scene_.field);
    for (int slot = 0; slot < std::ssize(front_); ++slot) {
      if (front_[slot]->HasChangedSlot()) {
        SendIn(slot);
      } else {
        front_[slot]->script_.AddCommandMoveX(PartySlotX(slot, std::ssize(front_)), 31);
      }
    }
  }

  void SendIn(int slot) {
    Place(slot, front_[slot]->dead_ ? 0 : kStrides);
    Call(slot, kCheers, row::motions::ENTER);
  }

  void Place(int slot, int stridesAway) {
    Fighter& fighter = *front_[slot];
    // At ten strides away this takes 100 from x and the next line adds 50 to y, which ten strides
    // of (10, -5) make up.
    fighter.x_ = PartySlotX(slot, std::ssize(front_)) - stridesAway * kStride.x;
    fighter.y_ = PLAYER_BASE_POS - stridesAway * kStride.y;
    fighter.z_ = 0;
  }

  /// False once all stand in their places.
  bool LetEnter() {
    for (const auto& fighter : front_) fighter->Stride(kStride.x, kStride.y);
    if (std::ranges::any_of(front_, &Fighter::IsBusy)) return true;
    // Sets everyone exactly on the slot, whatever the strides added up to.
    for (int slot = 0; slot < std::ssize(front_); ++slot) Place(slot, 0);
    scene_.field.NoteSlots();
    return false;
  }

  BattleScene& scene_;
  Force& front_;
  bool entering_ = false;
};

}  // namespace

std::shared_ptr<BattleCommand> CreateChangeChar(BattleScene& scene) {
  return std::make_shared<ChangeChar>(scene);
}

}  // namespace game
