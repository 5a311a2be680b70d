/*
 * Shows what one step of strengthening added, by comparing the equipment's present figures with
 * those at `strengthen_ - 1`. It therefore has to open after the step is taken, and it runs an
 * event when left.
 */
#include "game/screens/development/workshop/strengthen_result.h"

#include "game/data/equip.h"
#include "game/numbers/events.h"
#include "game/screens/companions/gear/bonus_window.h"
#include "game/screens/sub/texts.h"

namespace game {
namespace {

class StrengthenResult : public BonusWindow {
 public:
  explicit StrengthenResult(const Equip& equip)
      : BonusWindow(Phrase(u"<0> <1>", equip.name_, u"強化結果"), /*lastHurried=*/20),
        equip_(equip) {}

 private:
  int GetBonus(int param) const override {
    return equip_.GetParam(param) - equip_.GetParam(param, equip_.strengthen_ - 1);
  }

  void DrawRemarks(Graphics& g) const override {
    // A slot count of 2 before and 3 now gives the footnote; equal counts leave it out.
    const int before = equip_.GetStrengthenNum(equip_.strengthen_ - 1), now = equip_.GetSlotNum();
    if (before != now) DrawFootnote(g, Phrase(u"消費ｽﾛｯﾄ数が <0>→<1> に強化!", before, now));
  }

  void Leave() override { RunEvent(EV_FIRST_SMITH_END); }

  const Equip& equip_;
};

}  // namespace

SubFormPtr CreateStrengthenResult(const Equip& equip) {
  return SubForm::Make<StrengthenResult>(SubForm::TYPE_SMITH_EQUIP, equip);
}

}  // namespace game
