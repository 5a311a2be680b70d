#include "game/screens/main/panels/person_bar.h"

#include "game/data/character.h"
#include "game/data/enemy.h"
#include "game/island/human/human.h"
#include "game/screens/base/my_form_base.h"
#include "game/screens/companions/party_pictures.h"
#include "game/screens/main/panels/bottom_band.h"
#include "game/state/drawing/gauges.h"
#include "game/util/arithmetic.h"

namespace game {
namespace {

enum PersonLabel : int { kWork, kStamina };

void DrawResident(Graphics& g, const BottomBand& band, const Human& resident) {
  constexpr int kDigits = anim::com::DIGITS_YELLOW;
  band.Label(resident.GetCharacter()->name_, 6, BottomBand::kTextY,
             band.Extra() - band.Shortfall() + 56);

  const int most = resident.GetMoveHPMax();
  const int slash = band.Right() - 15 - 9 * Arithmetic::GetNumWidth(most);
  paint::Number(g, kDigits, most, band.Right() - 10, 224, paint::kRight);
  paint::Common(g, kDigits, slash, 224, paint::kSlash);
  paint::Number(g, kDigits, resident.moveHP_, slash - 3, 224, paint::kRight);

  const int stamina = band.Right() - (MyFormBase::En() ? 102 : 91);
  paint::Common(g, anim::com::PERSON_LABEL, stamina, BottomBand::kTextY, kStamina);
  paint::Number(g, kDigits, resident.GetWorkPow(), stamina - 8, 224, paint::kRight);
  paint::Common(g, anim::com::PERSON_LABEL, stamina - 59, BottomBand::kTextY, kWork);
}

void DrawGuest(Graphics& g, const BottomBand& band, const Human& guest) {
  paint::Text(g, guest.GetCharacter()->name_, 6, BottomBand::kTextY, paint::kWhite);
  paint::Common(g, anim::com::PERSON_LABEL, band.Right() - (MyFormBase::En() ? 70 : 61),
                BottomBand::kTextY, kStamina);
  GaugeDrawing::DrawMater(g, anim::com::WORK_GAUGE, band.Right() - 32, 225,
                          Arithmetic::GetRatio(guest.moveHP_, guest.GetMoveHPMax()));
}

void DrawLevel(Graphics& g, const Enemy& monster, int x) {
  constexpr int kBarWidth = 31;
  const int percent = monster.GetLvRatio();
  paint::Common(g, anim::com::LEVEL_LABEL, x, BottomBand::kTextY);
  paint::Number(g, anim::com::DIGITS_YELLOW, monster.Lv_, x + 15, 222);
  paint::Fill(g, {x, 233, kBarWidth, 2}, 0x0B6C4A);
  paint::Fill(g, {x, 233, percent * kBarWidth / 100, 2}, 0x1AFFAE);
}

void DrawCompanion(Graphics& g, const BottomBand& band, const Enemy& monster) {
  if (monster.IsForce())
    paint::WindowItem(g, anim::windowitem::PARTY_MARK, 6, 227, !monster.IsMainForce());
  const int x = monster.IsForce() ? 21 : 0;
  DrawLevel(g, monster, x + 6);
  band.Label(monster.name_, x + 41, BottomBand::kTextY, band.Extra() - 2 * band.Shortfall() + 60);
  DrawEquipSlot(g, monster, x + band.Right() - 135, 221);
}

}  // namespace

void DrawHumanInfo(Graphics& g, const Human& person) {
  const BottomBand band(g);
  band.DrawBar();
  if (person.IsResident()) DrawResident(g, band, person);
  if (person.IsGuest()) DrawGuest(g, band, person);
  if (person.IsMonster()) DrawCompanion(g, band, *person.enemyModel_);
}

}  // namespace game
