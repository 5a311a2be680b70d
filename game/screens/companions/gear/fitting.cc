/*
 * Holds the two steps shared by the lists from which gear is put on. `CheckFitOrTell` comes first
 * and pushes the reason for a refusal. `CreateEquipResult` then shows what the piece gives, and
 * leaves the actual change to its caller.
 */
#include "game/screens/companions/gear/fitting.h"

#include "game/data/battle/skill.h"
#include "game/data/enemy.h"
#include "game/data/equip.h"
#include "game/data/fix_event.h"
#include "game/numbers/events.h"
#include "game/numbers/world_animations.h"
#include "game/screens/companions/gear/bonus_window.h"
#include "game/screens/companions/portraits.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"

namespace game {
namespace {

// Feeds the rising window with the piece's own values. It keeps references, so piece and wearer
// must outlive it.
class EquipResult : public BonusWindow {
 public:
  EquipResult(const Equip& piece, Enemy& wearer)
      : BonusWindow(wearer.name_, /*lastHurried=*/10), piece_(piece), wearer_(wearer) {}

 private:
  int GetBonus(int param) const override { return piece_.GetParam(param); }

  void DrawRemarks(Graphics& g) const override {
    DrawWalking(g, wearer_, anim::enemy::WALK_RIGHT, 18, 31, 0);
    paint::TextFit(g, Phrase(u"<0>を装備した", piece_.name_), 107, 17, 150, paint::kWhite,
                   paint::kCentre);
    const Skill* skill = App().skillList_.Find(piece_.skill_);
    // The line appears only for a skill the wearer lacks, so the piece must not have been put on
    // yet.
    if (skill && !wearer_.CheckSkill(skill)) DrawFootnote(g, Phrase(u"<0>を覚えた", skill->name_));
  }

  const Equip& piece_;
  Enemy& wearer_;
};

}  // namespace

// An error other than the two named here also gives false, but without a message.
bool CheckFitOrTell(MyFormBase& form, const Enemy& wearer, const Equip& piece, int changeIndex) {
  const int error = wearer.CheckEquip(&piece, changeIndex);
  if (error == Enemy::EQUIP_ERR_SLOT_OVER) form.Push(u"装備ｽﾛｯﾄが足りません");
  if (error == Enemy::EQUIP_ERR_WEPON_OVER) {
    form.Push(kTwoWeapons);
    AppData::GetInstance().eventList_[EV_WEPON_OVER].ExeEvent();
  }
  return error == Enemy::EQUIP_ERR_NO;
}

SubFormPtr CreateEquipResult(SubForm::Type type, const Equip& piece, Enemy& wearer) {
  return SubForm::Make<EquipResult>(type, piece, wearer);
}

}  // namespace game
