/*
 * Looks after the companions by working the game's menus: who is in the party, what they wear, who
 * teaches in a dojo and how battles are run. Each errand first checks the game state and returns
 * false without a key press if there is nothing to do; otherwise it takes one step and returns
 * true. Longer jobs, such as clearing room for a large piece or stripping a member before it
 * leaves, are spread over several calls, and every call works out its step afresh from the current
 * state. Fit is the shared judge of gear, for GainFrom as well as for PutOn.
 */
#include "tests/game/support/player/party_care.h"

#include <numeric>

#include "game/island/player/lineup.h"
#include "tests/game/support/player/facts.h"
#include "tests/game/support/player/getting_about.h"
#include "tests/game/support/player/town_plan.h"

namespace game::scripted {
namespace {

using host::Key;

constexpr int kChangeGear = 2;  // the row of a member's menu
constexpr int kCompanionsAPage = 5;

int WorthOf(const Equip& piece) {
  // In hard mode skills grow with wisdom, and pass through armour. They decide most fights there
  // for as long as the MP last.
  const bool hard = IsOpen(Player::FLAG_HARD_MODE);
  // Attack 10 and wisdom 5 come to 80 + 5 = 85 normally, but to 80 + 60 = 140 in hard mode.
  return 8 * piece.GetParam(Equip::PARAM_ATK) + (hard ? 3 : 5) * piece.GetParam(Equip::PARAM_DEF) +
         (hard ? 12 : 1) * piece.GetParam(Equip::PARAM_WISE) +
         (hard ? 5 : 0) * piece.GetParam(Equip::PARAM_MP) + piece.GetParam(Equip::PARAM_HP) +
         piece.GetParam(Equip::PARAM_SPD);
}

/// What has to come off for a piece, and how much better off the wearer is then.
struct Fitting {
  std::vector<int> displaced;
  int gain = 0;
};

/// A weapon takes the place of the weapon; further room is made by what is worth least for its
/// size.
Fitting Fit(const Equip& piece, const Enemy& wearer) {
  const auto rivals = [&](const Equip* worn) { return piece.IsWeapon() && worn->IsWeapon(); };
  std::vector<int> positions(wearer.GetEquip().size());
  std::iota(positions.begin(), positions.end(), 0);
  // The -1 is meant to put a worn weapon ahead of everything else when the piece is a weapon. The
  // others follow by worth per slot, cheapest first, and the max keeps a piece of size 0 from
  // causing a division by zero.
  std::ranges::stable_sort(positions, {}, [&](int position) {
    const Equip* worn = wearer.GetEquip(position);
    return rivals(worn) ? -1 : WorthOf(*worn) / std::max(worn->GetSlotNum(), 1);
  });
  Fitting fitting{.gain = WorthOf(piece)};
  // The slots that are missing: a piece of size 3 with 1 slot free lacks 2. Zero or less means
  // that it fits as things are.
  int lack = piece.GetSlotNum() - wearer.GetEquipEmptySlot();
  for (const int position : positions) {
    const Equip* worn = wearer.GetEquip(position);
    // A rival weapon comes off even when there is room enough, so a lack of 0 alone does not end
    // the loop.
    if (lack <= 0 && !rivals(worn)) break;
    fitting.displaced.push_back(position);
    fitting.gain -= WorthOf(*worn);
    lack -= worn->GetSlotNum();
  }
  // An empty fitting, with gain 0, stands for both failures: no room even with everything off, or
  // no improvement over what would be lost.
  return lack <= 0 && fitting.gain > 0 ? fitting : Fitting();
}

/// Its place in the box.
std::optional<int> BestRecruit() {
  const std::vector<int> places = ListNonMembers();
  // std::ranges::max must not be given an empty range.
  if (places.empty()) return {};
  return std::ranges::max(places, {}, [](int place) { return Promise(GetCompanion(place)); });
}

bool IsAnybodyCatchingUp() {
  const auto [lowest, highest] = std::ranges::minmax(FrontLine(), {}, &Enemy::Lv_);
  // True when the lowest level is under four fifths of the highest: 15 against 20 gives 75 < 80,
  // while 16 against 20 gives 80 < 80 and is false.
  return 5 * lowest->Lv_ < 4 * highest->Lv_;
}

/// With a newcomer in that place, whoever else is behind would be the middle one.
bool WouldCostPartysLevel(const Enemy& leaver) {
  constexpr int kLevelsToSpare = 2;
  return std::ranges::any_of(FrontLine(), [&](const Enemy* other) {
    // With a party level of 20, another member at level 17 forbids the change and one at 18 does
    // not.
    return other != &leaver && other->Lv_ + kLevelsToSpare < PartyLevel();
  });
}

void OpenParty(Hands& hands, int slot) {
  OpenMenu(hands, MENU_BATTLE_EDIT);
  hands.Expect(SubForm::TYPE_BATTLE_EDIT);
  // The slots lie in rows of FORCE_MAX, so the quotient is the number of rows to go down. MoveTo
  // then aims at the whole slot number, not at the column.
  hands.Press(Key::kDown, slot / Player::FORCE_MAX);
  hands.MoveTo(slot, Key::kRight);
}

void OpenGear(Hands& hands, const Enemy& member, int position) {
  OpenParty(hands, member.GetForceID());
  hands.Select();
  hands.Expect(SubForm::TYPE_BATTLE_EDIT_CHANGE_MENU);
  hands.Choose(kChangeGear);
  hands.Expect(SubForm::TYPE_ENEMY_STATE);
  hands.MoveTo(position, Key::kUp, GameView::VALUE_1);
}

/// Where several pieces are in the way, it only takes one of them off.
void PutOn(Hands& hands, const Equip& piece, const Enemy& member) {
  const std::vector<int> displaced = Fit(piece, member).displaced;
  // With nothing in the way, the position just past the last worn piece is the empty one to fill.
  // Otherwise the cursor goes to a piece that has to come off.
  OpenGear(hands, member, displaced.empty() ? std::ssize(member.GetEquip()) : displaced.back());
  // Only one piece is taken off in this call. The next WearBetterGear fits anew, with more room,
  // until at most one piece is left to replace.
  if (displaced.size() > 1) return hands.PressLeftLabel();
  hands.Select();
  hands.Expect(SubForm::TYPE_EQUIP_LIST);
  hands.Choose(RowOf(piece, App().equipList_, std::mem_fn(&Equip::GetNum)));
}

void RetireWeakest(Hands& hands) {
  constexpr int kToMasters = 0;
  // There must be a companion outside the party, which StaffDojo makes sure of before it calls.
  const std::vector<int> places = ListNonMembers();
  const int weakest =
      std::ranges::min(places, {}, [](int place) { return Strength(GetCompanion(place)); });
  OpenMenu(hands, MENU_GOOD_BYE);
  hands.Expect(SubForm::TYPE_ENEMY_GOOD_BAY);
  hands.Press(Key::kRight, RowOf(weakest, places));
  hands.Select();
  hands.Answer(kToMasters);
}

void Appoint(Hands& hands, const Master& master, Cell dojo) {
  Look(hands, View::kHome);
  OpenCell(hands, dojo, SubForm::TYPE_MASTER_HOUSE);
  hands.Select();
  hands.Expect(SubForm::TYPE_MASTER_LIST);
  hands.Choose(master.aryID, Key::kRight);
  hands.Expect(SubForm::TYPE_MASTER_MENU);
  hands.Select();
}

}  // namespace

int GainFrom(const Equip& piece, const Enemy& wearer) {
  return Fit(piece, wearer).gain;
}

// The cart's places stay empty: whoever rides along eats, and does no work at home.
bool FillParty(Hands& hands) {
  const std::optional<int> slot = FindFreeSlot(), recruit = BestRecruit();
  // A free slot from FORCE_MAX on belongs to the cart and is left alone.
  if (!IsPartyAtHome() || !slot || *slot >= Player::FORCE_MAX || !recruit) return false;
  const int row = RowOf(*recruit, ListNonMembers());
  OpenParty(hands, *slot);
  hands.Select();
  hands.Expect(SubForm::TYPE_ENEMY_LIST);
  // Row 7 of the list is one page to the right and then row 2 on that page.
  hands.Press(Key::kRight, row / kCompanionsAPage);
  hands.Choose(row % kCompanionsAPage);
  return true;
}

bool DropWeakMember(Hands& hands) {
  const std::optional<int> recruit = BestRecruit();
  if (!IsPartyAtHome() || !recruit || CountMembers() < Player::FORCE_MAX) return false;
  const Enemy* leaver = Me().GetForce().back().get();
  // Whoever is last but not in the main force gives way without any comparison. A main force
  // member goes only if nobody is catching up, the recruit outdoes the party and the party's level
  // would not suffer.
  if (leaver->IsMainForce()) {
    if (IsAnybodyCatchingUp() || !OutdoesMember(Promise(GetCompanion(*recruit)))) return false;
    leaver = std::ranges::min(FrontLine(), {}, [](const Enemy* one) { return Promise(*one); });
    if (WouldCostPartysLevel(*leaver)) return false;
  }
  // The same key takes a piece off on the gear screen and sends the member away on the party
  // screen. A member with gear therefore loses one piece a call and leaves only once it wears
  // nothing.
  if (leaver->GetEquip().empty()) {
    OpenParty(hands, leaver->GetForceID());
  } else {
    OpenGear(hands, *leaver, 0);
  }
  hands.PressLeftLabel();
  return true;
}

bool WearBetterGear(Hands& hands) {
  if (!IsPartyIdle() || hands.GetHabit() == Habit::kBare) return false;
  for (const Enemy* member : FrontLine()) {
    const auto gain = [member](const Equip& piece) { return GainFrom(piece, *member); };
    const Equip* piece = Best(App().equipList_, std::mem_fn(&Equip::GetNum), gain);
    // A gain of 0 also covers pieces that do not fit, so each member is passed over until one has
    // a real improvement.
    if (!piece || gain(*piece) == 0) continue;
    PutOn(hands, *piece, *member);
    return true;
  }
  return false;
}

bool StaffDojo(Hands& hands) {
  if (!IsOpen(Player::FLAG_MASTER_OK) || !IsPartyIdle()) return false;
  const auto isDojo = [](const ChipModel& model) { return model.CheckType(ChipModel::TYPE_DOJO); };
  for (const MapChip* dojo : Standing(isDojo)) {
    if (dojo->IsBuildingSite() || AppData::GetPlayer().GetMaster(dojo->GetAX(), dojo->GetAY())) {
      continue;
    }
    const auto idle = std::ranges::find(Me().masterList_, -1, &Master::homeX);
    // Two companions outside the party are needed, so that one is left after the other retires.
    if (idle == Me().masterList_.end() && ListNonMembers().size() < 2) return false;
    // A homeX of -1 marks a master without a dojo. If there is none, this call only retires a
    // companion, and the appointment is left to a later call.
    idle == Me().masterList_.end() ? RetireWeakest(hands) : Appoint(hands, *idle, dojo->GetCell());
    return true;
  }
  return false;
}

bool JoinBattle(Hands& hands) {
  if (!Me().frmBattle_ || Me().state_ != Player::STATE_SEARCH) return false;
  OpenMenu(hands, MENU_BATTLE_IN);
  hands.Wait(2);
  return true;
}

bool DelegateBattles(Hands& hands) {
  constexpr int kCaptureRow = 1;
  // Once the mode is on this returns false, which also ends a caller's repetition.
  if (!IsOpen(Player::FLAG_AUTO_BATTLE_OK) || Me().party_.autoBattleMode_) return false;
  OpenMenu(hands, MENU_OPERATIONS);
  hands.Answer(SubForm::kYes);
  hands.Expect(SubForm::TYPE_OPERATIONS);
  hands.MoveTo(kCaptureRow, Key::kDown, GameView::VALUE_1);
  hands.Press(Key::kRight);
  return true;
}

}  // namespace game::scripted
