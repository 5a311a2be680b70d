/*
 * Lets the player leaf through companions, change their gear and follow one on the island; in
 * battle the gear and the following are barred. Update moves the companion, then the gear cursor
 * or the page, and calls Arrive when the result differs from `arrivedAt_`. Arrive sets the cursor
 * and the soft keys for the new place. The cursor `gearRow_` runs over the pieces worn, plus one
 * row for adding while a slot is free.
 */
#include <algorithm>

#include "game/data/enemy.h"
#include "game/data/equip.h"
#include "game/island/human/human.h"
#include "game/screens/companions/gear/fitting.h"
#include "game/screens/companions/status/sheet.h"
#include "game/screens/companions/status/sheet_screen.h"
#include "game/screens/main/game_form.h"
#include "game/screens/sub/explanation.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

constexpr std::u16string_view kNotInBattle = u"戦闘中は変更できません";

void DrawFreeSlots(Graphics& g, int count) {
  constexpr std::u16string_view kBefore = u"あと", kAfter = u"まで装備できます";
  // Centres the whole line on 111, with 18 pixels for the star. If the words are 20 and 70 wide,
  // `star` is 111 + (20 - 70 - 18) / 2 = 77, and the line runs from 57 to 165.
  const int star = 111 + (g.StringWidth(kBefore) - g.StringWidth(kAfter) - 18) / 2;
  paint::Text(g, kBefore, star, 133, paint::kGray, paint::kRight);
  AppData::DrawNumStar(g, count, star + 7, 138);
  paint::Text(g, kAfter, star + 18, 133, paint::kGray);
}

void DrawGearKeys(Graphics& g) {
  paint::TextFit(g, u"タッチ", 54, 155, 40, paint::kGray, paint::kRight);
  paint::TextFit(g, u"装備の変更", 58, 155, 62, paint::kBlue);
  paint::TextFit(g, u"左ｿﾌﾄｷｰ", 173, 155, 48, paint::kGray, paint::kRight);
  paint::TextFit(g, u"外す", 177, 155, 38, paint::kBlue);
}

/// Browses companions, changes their gear and finds them on the island.
class Status : public SheetScreen {
 public:
  Status(const std::vector<int>& places, int focus, bool inBattle, EnemyStatePage page)
      : SheetScreen(places), inBattle_(inBattle) {
    // A focus outside the list would make Shown() throw, so the first companion takes its place.
    focus_ = AppData::CheckLength(places, focus) ? focus : 0;
    scrollValue_ = page;
  }

  void Init() override {
    Bind(GameView::VALUE_1, gearRow_);
    Arrive();
  }

  void Update() override {
    ChangeCreature(SideStep());
    Scroll(UpDownStep());
    // A move ends the update here, so a press in the same update can't act on the new place with
    // the cursor of the old one.
    if (arrivedAt_ != std::pair(focus_, Page())) return Arrive();
    if (Selected()) {
      Act();
    } else if (SoftKey(AppData::SOFT_HAZUSU)) {
      Shown().RemoveEquip(gearRow_);
      gearRow_ = std::min(gearRow_, CountGearRows() - 1);  // what is left may still fill all slots
    } else if (SoftKey(AppData::SOFT_SYOUSAI)) {
      Push(CreateSkillList());
    } else if (Back()) {
      Close();
    }
  }

  void Draw(Graphics& g) override {
    DrawCompanionWindow(g);
    DrawSheet(g);
    if (Page() == ENEMY_STATE_PAGE_SKILL) DrawAdvice(g, u"ﾚﾍﾞﾙｱｯﾌﾟや装備品で特技を覚えます");
    if (!Follows()) return;
    DrawAdvice(g, u"タッチで追跡します");
    // At the lowest priority, so that it yields to the touch areas of the other controls.
    View().AddTouch(GameView::ID_KEYCLICK, 0, TouchOption::Create(TouchOption::FLAG_MIN_PRIORITY));
  }

 private:
  bool ChangesGear() const { return !inBattle_ && Page() == ENEMY_STATE_PAGE_EQUIP; }
  bool Follows() const {
    return !inBattle_ && (Page() == ENEMY_STATE_PAGE_STATE || Page() == ENEMY_STATE_PAGE_AREA);
  }
  int CountWorn() const { return static_cast<int>(Shown().GetEquip().size()); }
  /// A free slot has a row for adding.
  int CountGearRows() const { return CountWorn() + (Shown().GetEquipEmptySlot() > 0); }

  /// At another page or companion.
  void Arrive() {
    arrivedAt_ = {focus_, Page()};
    // The cursor starts on the last row, which is the one for adding while a slot is free. A
    // creature without rows gets 0, not -1.
    gearRow_ = std::max(CountGearRows() - 1, 0);
    SetSoftLabels(ChangesGear()                      ? AppData::SOFT_HAZUSU
                  : Page() == ENEMY_STATE_PAGE_SKILL ? AppData::SOFT_SYOUSAI
                                                     : AppData::SOFT_NONE,
                  AppData::SOFT_MODORU);
  }

  /// The page turns where the cursor would leave it.
  void Scroll(int step) {
    // With rows 0 to 2, a step down from 2 gives 3 and turns the page. A step of 0 changes nothing
    // on either path.
    const int row = gearRow_ + step;
    if (ChangesGear() && row >= 0 && row < CountGearRows()) {
      gearRow_ = row;
    } else {
      TurnPage(step);
    }
  }

  void Act() {
    if (Follows()) return Follow();
    if (ChangesGear()) return OfferGear();
    // Reached on the gear page only in battle, since ChangesGear took the other case. On the skill
    // page a selection does nothing.
    if (Page() == ENEMY_STATE_PAGE_EQUIP) Tell(kNotInBattle);
  }

  void OfferGear() {
    if (std::ranges::none_of(App().equipList_, &Equip::GetNum)) {
      return Tell(u"装備できるものがありません");
    }
    // The list may change the number of rows while companion and page stay the same. Update
    // wouldn't notice that, so Arrive is called here.
    Await(CreateEquipList(Shown(), gearRow_), [this](int) { Arrive(); });
  }

  void Follow() {
    for (const auto& figure : App().humans_[AppData::HUMAN_ENEMY]) {
      // Compares addresses, since two companions can share a species. If no figure matches, the
      // windows still close and nothing is followed.
      if (figure->enemyModel_.get() == &Shown()) GameForm::Current().Follow(*figure);
    }
    AppData::RemoveAllSubForms();
  }

  void DrawGear(Graphics& g) override {
    if (inBattle_) {
      SheetScreen::DrawGear(g);
      return DrawAdvice(g, kNotInBattle, paint::kRed);
    }
    // The areas are filled before the names are drawn, or they would cover them. A touch sends its
    // row to `gearRow_`, which Init bound to VALUE_1.
    for (int row = 0; row < CountGearRows(); ++row) {
      FillCommandArea(
          g, row == gearRow_, GetGearRow(row),
          {GameView::ID_DLGSEL, GameView::VALUE_1 | row, TouchOption::FLAG_MARKER, false});
    }
    SheetScreen::DrawGear(g);
    if (CountGearRows() > CountWorn()) {
      paint::Text(g, u"装備を追加する", 111, GetGearRow(CountWorn()).Y + 2, paint::kBlue,
                  paint::kCentre);
    }
    DrawGearAdvice(g);
  }

  void DrawGearAdvice(Graphics& g) {
    const paint::EnglishFont font(g, 10);
    // There is no piece on the row for adding, which lies past those worn. The free slots are
    // shown there instead.
    if (const Equip* piece = Shown().GetEquip(gearRow_)) {
      paint::TextCentred(g, explanation_.Of(*piece), {13, 133, 196, 12}, paint::kGray);
      return DrawGearKeys(g);
    }
    DrawFreeSlots(g, Shown().GetEquipEmptySlot());
    DrawAdvice(g, u"タッチで装備の変更");
  }

  const bool inBattle_;
  int gearRow_ = 0;
  Explanation explanation_;
  std::pair<int, int> arrivedAt_;  // the companion and the page
};

}  // namespace

SubFormPtr CreateEnemyState(const std::vector<int>& list, int focus, bool callBattle,
                            EnemyStatePage page) {
  return SubForm::Make<Status>(SubForm::TYPE_ENEMY_STATE, list, focus, callBattle, page);
}

}  // namespace game
