/*
 * Offers the turn's commands and turns the player's choice into script commands. What it opens is
 * remembered in a member, and the next step of this menu, which comes once that has closed, reads
 * and clears it. If the result settles the turn, `Conclude` queues the following state and ends
 * the menu; otherwise the menu goes on.
 */
#include <utility>

#include "framework/input/canvas/canvas.h"
#include "game/data/consumables.h"
#include "game/fighters/line_up.h"
#include "game/fighters/tactics.h"
#include "game/island/player.h"
#include "game/screens/battle/commands/commands.h"
#include "game/screens/battle/commands/menu_parts.h"
#include "game/screens/battle/commands/orders_menu.h"
#include "game/screens/companions/openers.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

/// These are also the frames of their icons.
enum : int { COMMAND_ATTACK, COMMAND_CHANGE, COMMAND_ITEM };

class MainCommand final : public BattleCommand {
 public:
  // The swap row may be absent, so `focus_` is a place in `rows_`, and the row's icon tells the
  // command.
  explicit MainCommand(BattleScene& scene) : scene_(scene) {
    rows_.push_back({u"せんとう", COMMAND_ATTACK});
    if (AppData::GetPlayer().CheckEnemyTruck()) rows_.push_back({u"いれかえ", COMMAND_CHANGE});
    rows_.push_back({u"どうぐ", COMMAND_ITEM});
  }

  bool Updata() override {
    if (HasAgreedToFlee()) return Conclude(STATE_ESCAPE);
    // The first that settles the turn cuts off the rest. With `autoBattle_` already on, the menu
    // ends in its very first step.
    if (TakeAuto() || TakeSwap() || TakeItem() || TakeOrders()) return Conclude(STATE_ENEMY_THINK);
    scene_.ClearFocus();
    scene_.SetSoftLabel(AppData::SOFT_AUTO, AppData::SOFT_ESCAPE);
    // Going up from row 0 of three gives (-1 % 3 + 3) % 3 = 2, the last row.
    focus_ = Wrapped(focus_ + ReadUpDown(), std::ssize(rows_));
    if (scene_.IsPressed(Keys::Select)) {
      Open(rows_[focus_].icon);
    } else if (!IsClickTooEarly()) {
      ReadSoftKeys();
    }
    return true;
  }

  void Draw(Graphics& g, int ofx, int ofy) override {
    DrawMenuColumn(g, scene_, {rows_, focus_, 51, GameView::VALUE_BATTLE_FOCUS}, {ofx, ofy});
  }

  bool SetTouchValue(int type, int value) override {
    if (type != GameView::VALUE_BATTLE_FOCUS) return false;
    focus_ = Wrapped(value, std::ssize(rows_));
    return true;
  }
  int GetFocus() const override { return focus_; }

 private:
  void Open(int command) {
    updatesShown_ = 0;
    if (command == COMMAND_ATTACK) {
      scene_.command_.PushBattleCommand(orders_ = std::make_shared<OrdersMenu>(scene_));
    } else if (command == COMMAND_ITEM) {
      scene_.command_.PushBattleCommand(items_ = std::make_shared<ItemMenu>(scene_));
    } else {
      editedParty_ = scene_.form.Push(CreateBattleEdit(BATTLE_EDIT_MODE_BATTLE));
    }
  }

  void ReadSoftKeys() {
    if (AppData::IsPushSoftLabel(AppData::SOFT_AUTO)) {
      scene_.autoBattle_ = true;
    } else if (AppData::IsPushSoftLabel(AppData::SOFT_ESCAPE)) {
      updatesShown_ = 0;
      escape_ = SubForm::MakeDialog(u"戦闘から離脱し\n拠点に帰ります", SubForm::BUTTONSTR_HAI_IIE);
      scene_.form.Push(escape_);
    }
  }

  /// It may still be meant for the soft key that stood there before.
  bool IsClickTooEarly() {
    constexpr int kUpdatesToNotice = 6;
    // Counts 0 to 6 are too early, so a click passes on the eighth call at the soonest; a physical
    // key is not held up.
    return updatesShown_++ <= kUpdatesToNotice && !Canvas::GetInstance().CheckPhysicalKey();
  }

  bool Conclude(BattleState next) {
    scene_.script_.AddCommandChangeState(next);
    return false;
  }

  // Each of these looks at what has just closed, and answers whether that has settled the turn.

  bool HasAgreedToFlee() {
    // `exchange` clears the pointer, so an answer counts once and a no returns to the menu.
    return escape_ && std::exchange(escape_, nullptr)->result_ == SubForm::kYes;
  }

  // Orders left incomplete are dropped, and the turn stays open.
  bool TakeOrders() { return orders_ && std::exchange(orders_, nullptr)->IsComplete(); }

  bool TakeAuto() {
    if (scene_.autoBattle_) SetAutoBattle(scene_.field);
    return scene_.autoBattle_;
  }

  bool TakeItem() {
    // The local pointer keeps the menu alive while its answer is read.
    const std::shared_ptr<ItemMenu> menu = std::exchange(items_, nullptr);
    if (!menu || !menu->Answer()) return false;
    const auto [entry, target] = *menu->Answer();
    // Added before `Conclude` adds the change of state.
    scene_.script_.AddCommandItemEffect(menu->ItemOf(entry).id_, target);
    return true;
  }

  bool TakeSwap() {
    if (!std::exchange(editedParty_, false)) return false;
    const bool changed = HasFrontLineChanged(scene_.field);
    // An edit that leaves the front line as it was costs no turn.
    changed ? scene_.script_.AddCommandChangeChar() : scene_.field.NoteSlots();
    return changed;
  }

  BattleScene& scene_;
  std::vector<MenuRow> rows_;
  int focus_ = 0;
  int updatesShown_ = 0;  // since its soft keys last appeared

  // What it has opened.
  std::shared_ptr<OrdersMenu> orders_;
  std::shared_ptr<ItemMenu> items_;
  SubFormPtr escape_;
  bool editedParty_ = false;
};

}  // namespace

std::shared_ptr<BattleCommand> CreateMainCommand(BattleScene& scene) {
  return std::make_shared<MainCommand>(scene);
}

}  // namespace game
