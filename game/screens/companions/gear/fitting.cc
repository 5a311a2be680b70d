#include "game/screens/companions/gear/fitting.h"

#include "framework/util/graph.h"
#include "game/data/enemy.h"
#include "game/data/equip.h"
#include "game/data/fix_event.h"
#include "game/data/skill.h"
#include "game/numbers/events.h"
#include "game/numbers/world_animations.h"
#include "game/screens/companions/portraits.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"

namespace game {
namespace {

class EquipResult : public SubScreen {
 public:
  EquipResult(const Equip& piece, Enemy& wearer) : piece_(piece), wearer_(wearer) {}

  void Init() override { SetSoftLabels(AppData::SOFT_NONE, AppData::SOFT_NONE); }

  void Update() override {
    frame_ = NextCount(frame_);
    if (!Selected()) return;
    if (frame_ > kRiseFrames) return Close();
    frame_ = kAtRest;
  }

  void Draw(Graphics& g) override {
    AddScreenClick();
    DrawMoveWindow(g, wearer_.name_, WindowOffsetY(), 190, 109, frame_, kOpenFrames);
    if (frame_ <= kOpenFrames) return;
    DrawWalking(g, wearer_, anim::enemy::WALK_RIGHT, 18, 31, 0);
    paint::TextFit(g, Phrase(u"<0>を装備した", piece_.name_), 107, 17, 150, paint::kWhite,
                   paint::kCentre);
    for (int param = Equip::PARAM_HP; param <= Equip::PARAM_WORK; ++param) DrawBonus(g, param);
    DrawNewSkill(g);
    DrawGoOnArrow(g, 179, 100, frame_ - kOpenFrames);
  }

 private:
  static constexpr int kOpenFrames = 5, kRiseFrames = 10, kAtRest = 20;

  /// How far below its place something that rises from `depth` still is.
  int Below(int depth) const {
    return Graph::Easing(depth, 0, kRiseFrames, frame_ - kOpenFrames, 80);
  }

  void DrawBonus(Graphics& g, int param) const {
    const int x = 84 * (param % 2), y = 17 * (param / 2);
    const int name = kValueNames.at(static_cast<size_t>(param));
    paint::TextIn(g, Enemy::GetParamName(name), {x + 23, y + 36, 40, 12}, 0x272E77, paint::kMiddle,
                  1);
    const int bonus = piece_.GetParam(param);
    if (bonus < 1) return;
    const paint::Clip clip(g, {x + 59, y + 32, 45, 20});
    paint::Text(g, Phrase(u"+<0>", bonus), x + 65, y + 35 + Below(10 * (param + 1)), paint::kWhite);
  }

  void DrawNewSkill(Graphics& g) const {
    const Skill* skill = App().skillList_.Find(piece_.skill_);
    if (!skill || wearer_.CheckSkill(skill)) return;
    const paint::Clip clip(g, {0, 82, 190, 24});
    paint::Text(g, Phrase(u"<0>を覚えた", skill->name_), 95, 88 + Below(60), paint::kWhite,
                paint::kCentre);
  }

  const Equip& piece_;
  Enemy& wearer_;
  int frame_ = 0;
};

}  // namespace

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
