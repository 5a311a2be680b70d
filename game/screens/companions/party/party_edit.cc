/*
 * Lets the player arrange the party: fill an empty slot, swap two slots, take a member out, or
 * open a member's page. Each frame moves the cursor first and then acts on it, in one of two
 * states: choosing, or swapping while held_ has a slot. Lists and menus are awaited, and their
 * callbacks apply the result to the slot that was current when they opened. Changes to the lineup
 * are followed by a new look at the front line's bond, and a refusal arrives as the number of an
 * event to run.
 */
#include <algorithm>

#include "framework/resources/resource_manager.h"
#include "game/data/enemy.h"
#include "game/island/player.h"
#include "game/island/player/lineup.h"
#include "game/numbers/events.h"
#include "game/screens/battle/openers.h"
#include "game/screens/companions/openers.h"
#include "game/screens/companions/party/party_board.h"
#include "game/screens/sub/menus/menu_screen.h"
#include "game/screens/sub/paint.h"
#include "game/state/archives.h"
#include "game/state/soft_labels.h"
#include "game/util/arithmetic.h"

namespace game {
namespace {

constexpr int kLineLength = Player::FORCE_MAX;

/// What can be done with a slot. Its result is the `MenuId` that was chosen.
class ChangeMenu : public MenuScreen {
 public:
  ChangeMenu(int slot, bool inBattle)
      : MenuScreen(slot % kLineLength * 67 + 10, WindowOffsetY() + slot / kLineLength * 42 + 92),
        occupied_(FindMember(slot)),
        inBattle_(inBattle) {}

 private:
  void AddRows() override {
    AddMenu(MENU_CHANGE);
    // An empty slot gets here in battle, where PartyEdit opens this menu instead of recruiting.
    AddMenu(MENU_STATE, occupied_);
    AddMenu(MENU_CHANGE_EQUIP, occupied_ && !inBattle_);
  }

  void Choose(MenuId id) override { Close(id); }

  void Idle() override {
    if (Pressed(Keys::Left) || Pressed(Keys::Right)) Close(SubForm::kBackedOut);
  }

  const bool occupied_, inBattle_;
};

/// The cursor, `select_`, is a slot.
class PartyEdit : public SubScreen {
 public:
  explicit PartyEdit(BattleEditMode mode) : mode_(mode) {}

  void Init() override {
    grassland_.Load(Archives::RS_RESOURCE, Archives::RES_SEARCH_BACK);
    // Comes before the bond is worked out, so that RenewBond looks at the lineup it leaves.
    DropMembersWithoutSlot();
    if (InBattle()) ReflectShownBattle();
    if (RenewBond()) RunEvent(EV_FIRST_FRIEND_MOVE);
  }

  void Update() override {
    if (RunEvent(EV_FIRST_MENU_SELECT_BATTLE_MEMBAR)) return;
    bondCheer_ = std::max(bondCheer_ - 1, 0);
    SetSoftLabels(held_ || InBattle() ? SoftLabels::SOFT_NONE : SoftLabels::SOFT_HAZUSU,
                  SoftLabels::SOFT_MODORU);
    MoveCursor();
    held_ ? UpdateSwap() : UpdateChoice();
  }

  void Draw(Graphics& g) override {
    DrawTitledWindow(g, u"戦闘編成");
    // Filled in by position, so the order must match the fields of PartyBoard. The scenery is a
    // reference to grassland_, which outlives this paint.
    PartyBoard{grassland_, select_, held_, IsOnTop(), loopCounter_, bondCheer_}.Draw(g);
    if (FindMember(select_)) DrawHint(g);
  }

 private:
  bool InBattle() const { return mode_ == BATTLE_EDIT_MODE_BATTLE; }
  bool IsAway() const { return mode_ == BATTLE_EDIT_MODE_SEARCH; }

  /// The last line may be short.
  void MoveCursor() {
    const int slots = GetPlayer().GetForceMax();
    const int line =
        Wrap(select_ / kLineLength + UpDownStep(), Arithmetic::GetPageMax(slots, kLineLength));
    const int first = line * kLineLength;
    select_ =
        first + Wrap(select_ % kLineLength + SideStep(), std::min(slots - first, kLineLength));
  }

  void UpdateChoice() {
    if (Selected()) {
      FindMember(select_) || InBattle() ? OpenMenu() : Recruit();
    } else if (Back()) {
      // Leaving is checked more strictly in battle and whenever the player's state is not the
      // normal one.
      const bool mustFight = InBattle() || GetPlayer().state_ != Player::STATE_NORMAL;
      if (Allows(RefuseLineup(mustFight))) Close();
    } else if (SoftKey(SoftLabels::SOFT_HAZUSU)) {
      Enemy* member = FindMember(select_);
      if (member && Allows(RefuseRemoving(IsAway()))) Remove(*member);
    }
  }

  void UpdateSwap() {
    if (Selected()) {
      // The exchange ends the swap in the same step that reads the held slot, so the next frame is
      // back to choosing.
      SwapSlots(*std::exchange(held_, std::nullopt), select_);
      RenewBond();
    } else if (Back()) {
      // Giving up changes no slot and returns the cursor to where the move began.
      select_ = *std::exchange(held_, std::nullopt);
    }
  }

  // Runs the event that explains a refusal, if there is one, and tells whether the action may go
  // on.
  static bool Allows(std::optional<int> refusal) {
    if (refusal) RunEvent(*refusal);
    return !refusal;
  }

  bool RenewBond() {
    const bool bonded = GetPlayer().SetEnemyFriend();
    // Restarts the 30-frame cheer even if the front line was bonded before.
    if (bonded) bondCheer_ = 30;
    return bonded;
  }

  /// A front line with a gap has no bond.
  static void Remove(Enemy& member) {
    member.RemoveForce();
    // Skips RenewBond, so taking out a reserve does not set off the cheer for a bond that remains.
    GetPlayer().SetEnemyFriend();
  }

  void Recruit() {
    if (!Allows(RefuseAdding(IsAway()))) return;
    // The slot is copied into the callback, which therefore does not depend on where select_ is
    // when the list answers.
    Await(CreateEnemyListToRecruit(), [this, slot = select_](int place) {
      if (place == SubForm::kBackedOut) return;
      GetCompanion(place).SetForceID(slot);
      if (RenewBond()) RunEvent(EV_FIRST_FRIEND_MOVE);
    });
  }

  void OpenMenu() {
    Await(SubForm::Make<ChangeMenu>(SubForm::TYPE_BATTLE_EDIT_CHANGE_MENU, select_, InBattle()),
          [this, slot = select_](int choice) {
            // Nothing moves yet; holding the slot sends the following updates to UpdateSwap.
            if (choice == MENU_CHANGE) held_ = slot;
            if (choice == MENU_STATE) ShowMember(slot, ENEMY_STATE_PAGE_STATE);
            if (choice == MENU_CHANGE_EQUIP) ShowMember(slot, ENEMY_STATE_PAGE_EQUIP);
          });
  }

  void ShowMember(int slot, EnemyStatePage page) {
    const std::vector<int> members = ListMembers();
    // The number of members in lower slots serves as the index into the list, which requires the
    // list to be in slot order. With slots 0, 2 and 3 filled, slot 3 gives 2.
    const auto before = std::ranges::count_if(
        members, [&](int place) { return GetCompanion(place).GetForceID() < slot; });
    Push(CreateEnemyState(members, static_cast<int>(before), InBattle(), page));
  }

  void DrawHint(Graphics& g) const {
    enum : int { kHowToRemove, kHowToSwap };
    if (held_) {
      paint::WindowItem(g, anim::windowitem::PARTY_HINT, 111, 175, kHowToSwap);
    } else if (mode_ == BATTLE_EDIT_MODE_ALL && CountMembers() > 1) {
      paint::WindowItem(g, anim::windowitem::PARTY_HINT, 111, 175, kHowToRemove);
    }
  }

  const BattleEditMode mode_;
  ResourceManager grassland_{u"img00.inf", u"seb00.inf"};
  std::optional<int> held_;
  int bondCheer_ = 0;
};

}  // namespace

SubFormPtr CreateBattleEdit(BattleEditMode mode) {
  return SubForm::Make<PartyEdit>(SubForm::TYPE_BATTLE_EDIT, mode);
}

}  // namespace game
