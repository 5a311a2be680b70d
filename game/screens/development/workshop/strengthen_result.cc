#include "game/screens/development/workshop/strengthen_result.h"

#include <array>

#include "framework/util/graph.h"
#include "game/data/enemy.h"
#include "game/data/equip.h"
#include "game/numbers/events.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"

namespace game {
namespace {

/// The names of the values that equipment raises, by its `PARAM_` numbers.
constexpr std::array<int, 6> kNames{Enemy::NAME_HP,  Enemy::NAME_MP,  Enemy::NAME_ATK,
                                    Enemy::NAME_DEF, Enemy::NAME_SPD, Enemy::NAME_WORK};

class StrengthenResult : public SubScreen {
 public:
  explicit StrengthenResult(const Equip& equip) : equip_(equip) {}

  void Init() override { SetSoftLabels(AppData::SOFT_NONE, AppData::SOFT_NONE); }

  void Update() override {
    frame_ = NextCount(frame_);
    if (!Selected()) return;
    if (frame_ <= kRestFrame) {
      frame_ = kRestFrame;
    } else {
      RunEvent(EV_FIRST_SMITH_END);
      Close();
    }
  }

  void Draw(Graphics& g) override {
    AddScreenClick();
    DrawMoveWindow(g, Phrase(u"<0> <1>", equip_.name_, u"強化結果"), WindowOffsetY(), 190, 109,
                   frame_, kOpenFrames);
    if (frame_ <= kOpenFrames) return;
    for (int param = 0; param < std::ssize(kNames); ++param) DrawGain(g, param);
    DrawSlots(g);
    DrawGoOnArrow(g, 179, 100, frame_ - kOpenFrames);
  }

 private:
  static constexpr int kOpenFrames = 5, kRestFrame = 20;

  int SlideFrom(int below) const { return Graph::Easing(below, 0, 10, frame_ - kOpenFrames, 80); }

  void DrawGain(Graphics& g, int param) const {
    const int x = 84 * (param % 2), y = 35 + 17 * (param / 2);
    paint::TextFit(g, Enemy::GetParamName(kNames[static_cast<size_t>(param)]), x + 23, y, 40,
                   0x272E77);
    const int gain = equip_.GetParam(param) - equip_.GetParam(param, equip_.strengthen_ - 1);
    if (gain < 1) return;
    const paint::Clip clip(g, {x + 59, y - 3, 45, 20});
    paint::Text(g, Phrase(u"+<0>", gain), x + 65, y + SlideFrom(10 * (param + 1)), paint::kWhite);
  }

  void DrawSlots(Graphics& g) const {
    const int before = equip_.GetStrengthenNum(equip_.strengthen_ - 1), now = equip_.GetSlotNum();
    if (before == now) return;
    const paint::Clip clip(g, {0, 82, 190, 24});
    paint::TextFit(g, Phrase(u"消費ｽﾛｯﾄ数が <0>→<1> に強化!", before, now), 95, 88 + SlideFrom(60),
                   170, paint::kWhite, paint::kCentre);
  }

  const Equip& equip_;
  int frame_ = 0;
};

}  // namespace

SubFormPtr CreateStrengthenResult(const Equip& equip) {
  return SubForm::Make<StrengthenResult>(SubForm::TYPE_SMITH_EQUIP, equip);
}

}  // namespace game
