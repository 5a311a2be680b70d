/*
 * Uses a consumable on companions picked from the list, as often as the stock allows. Each use
 * goes from choosing through sparkling to working and back, with `frame_` counting anew in the
 * last two. The base class updates only while choosing, so the cursor stays put and `GetChosen()`
 * names the same companion until the use is over.
 */
#include <optional>

#include "framework/util/math/graph.h"
#include "game/data/consumables.h"
#include "game/data/enemy.h"
#include "game/island/player/item_use.h"
#include "game/numbers/world_animations.h"
#include "game/screens/companions/list/companion_list.h"
#include "game/screens/companions/openers.h"
#include "game/screens/companions/portraits.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"

namespace game {
namespace {

ColumnPage PageThatShows(const Consumables& item) {
  if (item.type_ == Consumables::TYPE_SLOT_UP) return ENEMY_LIST_PAGE_SLOT;
  // Relies on the training types standing in one unbroken run from `TYPE_PARAM_UP_ATK` to
  // `TYPE_PARAM_UP_WISE`.
  const bool trains =
      item.type_ >= Consumables::TYPE_PARAM_UP_ATK && item.type_ <= Consumables::TYPE_PARAM_UP_WISE;
  return trains ? ENEMY_LIST_PAGE_PARAM : ENEMY_LIST_PAGE_HP_MP;
}

/// Who is to get an item: it sparkles, their numbers count up, and a message waits for a key.
class PatientList : public CompanionList {
 public:
  explicit PatientList(Consumables& item) : item_(item) {}

  void Update() override {
    if (step_ == Step::kChoosing) return CompanionList::Update();
    frame_ = NextCount(frame_);
    if (step_ == Step::kSparkling) {
      Sparkle();
    } else if (frame_ <= ItemUse::kFrames) {
      use_->Advance(frame_);
    } else if (Selected()) {
      UseUp();
    }
  }

 private:
  enum class Step { kChoosing, kSparkling, kWorking };

  bool IsChoosing() const override { return step_ == Step::kChoosing; }

  void Choose(Enemy& companion) override {
    // Without an effect the item is kept and the list goes on choosing.
    if (!ItemUse::HasEffect(item_, companion)) {
      return Tell(Phrase(u"<0>に効果はありません", companion.name_));
    }
    columns_ = PageThatShows(item_);
    // The keys do nothing until `UseUp`, which puts the labels back.
    SetSoftLabels(AppData::SOFT_NONE, AppData::SOFT_NONE);
    step_ = Step::kSparkling;
    frame_ = 0;
  }

  void Sparkle() {
    if (AppData::CheckEffectHit(anim::effect::HEAL, frame_)) GetChosen()->SetFlash(true);
    // Holds for five frames past the effect's end: if its last frame were 20, the work would begin
    // at 26.
    if (frame_ <= AppData::GetEffectMaxFrame(anim::effect::HEAL) + 5) return;
    // Replaces whatever the previous use left behind.
    use_.emplace(item_, *GetChosen());
    step_ = Step::kWorking;
    frame_ = 0;
  }

  void UseUp() {
    // The stock falls only here, after the final key press. The list stays open as long as some is
    // left.
    item_.Add(-1);
    step_ = Step::kChoosing;
    SetSoftLabels(AppData::SOFT_KIRIKAE, AppData::SOFT_MODORU);
    if (item_.GetNum() < 1) Close();
  }

  void DrawFooter(Graphics& g) override {
    // The rows take no touches outside choosing, so a tap anywhere has to serve as the key.
    if (!IsChoosing()) AddScreenClick();
    if (step_ == Step::kWorking) return DrawMessage(g);
    DrawAdviceAndStock(g,
                       Phrase(u"<co=128,128,128>タッチ｢</co><co=30,30,30><0></co>"
                              u"<co=128,128,128>｣使用</co> <co=0,132,255>残</co>",
                              item_.name_),
                       item_.GetNum());
    if (step_ != Step::kSparkling) return;
    App().DrawEffect(g, 21, GetRowTop(select_) + 21 + GetExtraHeight(*GetChosen()) / 2,
                     anim::effect::HEAL, frame_);
  }

  void DrawMessage(Graphics& g) const {
    const paint::Clip clip(g, {0, 149, kWindowWidth, 23});
    // The message rises from 175, below the clip's lower edge at 172, to 155.
    const int y = 175 - Graph::Easing(0, 20, ItemUse::kFrames, frame_, 80);
    paint::TextCentred(g, use_->GetMessage(), {5, y, 213, 12}, paint::kBlue);
    if (frame_ > ItemUse::kFrames) DrawGoOnArrow(g, 207, 166, frame_);
  }

  Consumables& item_;
  Step step_ = Step::kChoosing;
  int frame_ = 0;
  std::optional<ItemUse> use_;
};

}  // namespace

SubFormPtr CreateEnemyListToUse(Consumables& item) {
  return SubForm::Make<PatientList>(SubForm::TYPE_ENEMY_LIST, item);
}

}  // namespace game
