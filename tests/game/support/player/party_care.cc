#include "tests/game/support/player/party_care.h"

#include "game/screens/companions/party/lineup.h"
#include "tests/game/support/player/facts.h"
#include "tests/game/support/player/getting_about.h"
#include "tests/game/support/player/town_plan.h"

namespace game::scripted {
namespace {

using host::Key;

constexpr int kChangeGear = 2;  // the row of a member's menu
constexpr int kCompanionsAPage = 5;

int WorthOf(const Equip* piece) {
  if (!piece) return 0;
  return 6 * piece->GetParam(Equip::PARAM_ATK) + 5 * piece->GetParam(Equip::PARAM_DEF) +
         piece->GetParam(Equip::PARAM_HP) + piece->GetParam(Equip::PARAM_SPD);
}

struct Fitting {
  int position = 0;
  int gain = 0;
};

Fitting BestFitting(const Equip& piece, const Enemy& wearer) {
  Fitting best;
  for (int position = 0; position <= std::ssize(wearer.GetEquip()); ++position) {
    if (wearer.CheckEquip(&piece, position) != Enemy::EQUIP_ERR_NO) continue;
    const int gain = WorthOf(&piece) - WorthOf(wearer.GetEquip(position));
    if (gain > best.gain) best = {position, gain};
  }
  return best;
}

/// Its place in the box.
std::optional<int> BestRecruit() {
  const std::vector<int> places = ListNonMembers();
  if (places.empty()) return {};
  return std::ranges::max(places, {}, [](int place) { return Promise(GetCompanion(place)); });
}

void OpenParty(Hands& hands, int slot) {
  OpenMenu(hands, MENU_BATTLE_EDIT);
  hands.Expect(SubForm::TYPE_BATTLE_EDIT);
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

void RetireWeakest(Hands& hands) {
  constexpr int kToMasters = 0;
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
  return BestFitting(piece, wearer).gain;
}

// The cart's places stay empty: whoever rides along eats, and does no work at home.
bool FillParty(Hands& hands) {
  const std::optional<int> slot = FindFreeSlot(), recruit = BestRecruit();
  if (!IsPartyAtHome() || !slot || *slot >= Player::FORCE_MAX || !recruit) return false;
  const int row = RowOf(*recruit, ListNonMembers());
  OpenParty(hands, *slot);
  hands.Select();
  hands.Expect(SubForm::TYPE_ENEMY_LIST);
  hands.Press(Key::kRight, row / kCompanionsAPage);
  hands.Choose(row % kCompanionsAPage);
  return true;
}

bool DropWeakMember(Hands& hands) {
  const std::optional<int> recruit = BestRecruit();
  if (!IsPartyAtHome() || !recruit || CountMembers() < Player::FORCE_MAX) return false;
  const Enemy* leaver = Me().GetForce().back().get();
  if (leaver->IsMainForce()) {
    leaver = std::ranges::min(FrontLine(), {}, [](const Enemy* one) { return Promise(*one); });
    if (10 * Promise(GetCompanion(*recruit)) < 12 * Promise(*leaver)) return false;
  }
  if (leaver->GetEquip().empty()) {
    OpenParty(hands, leaver->GetForceID());
  } else {
    OpenGear(hands, *leaver, 0);
  }
  hands.PressLeftLabel();
  return true;
}

bool WearBetterGear(Hands& hands) {
  if (!IsPartyIdle()) return false;
  for (const Enemy* member : FrontLine()) {
    const auto gain = [member](const Equip& piece) { return GainFrom(piece, *member); };
    const Equip* piece = Best(App().equipList_, std::mem_fn(&Equip::GetNum), gain);
    if (!piece || gain(*piece) == 0) continue;
    OpenGear(hands, *member, BestFitting(*piece, *member).position);
    hands.Select();
    hands.Expect(SubForm::TYPE_EQUIP_LIST);
    hands.Choose(RowOf(*piece, App().equipList_, std::mem_fn(&Equip::GetNum)));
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
    if (idle == Me().masterList_.end() && ListNonMembers().size() < 2) return false;
    idle == Me().masterList_.end() ? RetireWeakest(hands) : Appoint(hands, *idle, dojo->GetCell());
    return true;
  }
  return false;
}

bool DelegateBattles(Hands& hands) {
  constexpr int kCaptureRow = 1;
  if (!IsOpen(Player::FLAG_AUTO_BATTLE_OK) || Me().party_.autoBattleMode_) return false;
  OpenMenu(hands, MENU_OPERATIONS);
  hands.Answer(SubForm::kYes);
  hands.Expect(SubForm::TYPE_OPERATIONS);
  hands.MoveTo(kCaptureRow, Key::kDown, GameView::VALUE_1);
  hands.Press(Key::kRight);
  return true;
}

}  // namespace game::scripted
