/*
 * A book of rebuilding recipes with two states, the list and one open recipe, told apart by
 * reading_. Both share page_ and select_, so turning to another recipe also moves the cursor of
 * the list underneath. A recipe not yet found can be opened for gold after a confirmation. The
 * recipes are listed once at the start and only pointed to.
 */
#include <vector>

#include "game/data/chip_model.h"
#include "game/data/rebuild.h"
#include "game/island/building/rebuilding.h"
#include "game/screens/development/facility/recipe_page.h"
#include "game/screens/development/openers.h"
#include "game/screens/sub/openers.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

/// The recipes, six to a page. The cursor may stand on the empty rows of the last one.
class RebuildBook : public SubScreen {
 public:
  void Init() override { recipes_ = ListBookRecipes(); }
  void Update() override { reading_ ? UpdateRecipe() : UpdateList(); }

  void Draw(Graphics& g) override {
    constexpr std::u16string_view kTitle = u"改築条件図鑑";
    if (reading_) {
      DrawPagedWindow(g, kTitle, Index(), App().rebuildList_.size());
      // Never null here: a recipe is opened from under the cursor, and TurnToFound stays inside
      // the list.
      DrawRecipePage(g, *Find(Index()), frame_);
    } else {
      DrawPagedWindow(g, kTitle, page_, CountPages());
      DrawList(g);
      DrawFooter(g);
    }
  }

 private:
  static constexpr int kRows = 6;

  int Count() const { return static_cast<int>(recipes_.size()); }
  int CountPages() const { return AppData::GetPageMax(Count(), kRows); }
  // The place in the whole list: row 3 of page 2 is 15, both counted from 0.
  int Index() const { return page_ * kRows + select_; }
  // Null for the empty rows after the last recipe. The index must not be negative, as only the
  // upper end is checked.
  Rebuild* Find(int index) const {
    return index < Count() ? recipes_[static_cast<size_t>(index)] : nullptr;
  }

  void UpdateList() {
    // Turning the page keeps the row, which is how the cursor can come to stand on an empty one.
    page_ = Wrap(page_ + SideStep(), CountPages());
    select_ = Wrap(select_ + UpDownStep(), kRows);
    if (Selected()) {
      if (Rebuild* recipe = Find(Index())) Open(*recipe);
    } else if (Back()) {
      Close();
    }
  }

  // A found recipe opens at once. For any other the gold is checked only after the player
  // confirms, and without enough of it the list stays as it was. The callback uses this screen and
  // the recipe, so both must still exist when the question is answered.
  void Open(Rebuild& recipe) {
    reading_ = recipe.find_;
    if (reading_) return;
    const auto reveal = [this, &recipe] {
      if (!CanRevealRecipe()) return Push(CreatePointCheckDialog(Player::GOLD));
      RevealRecipe(recipe);
      reading_ = true;
    };
    Confirm(Phrase(u"<0><1>個を使用して\n条件を解禁します", Player::GetPointName(Player::GOLD),
                   REBUILD_OPEN_COST),
            reveal);
  }

  // Either key leads back to the list, with the cursor on the recipe read last.
  void UpdateRecipe() {
    frame_ = NextCount(frame_);
    if (const int step = SideStep()) TurnToFound(step);
    reading_ = !Selected() && !Back();
  }

  /// Ends, at the latest, at the recipe that is being read.
  void TurnToFound(int step) {
    // Tests the neighbour first and goes on past recipes that aren't found, wrapping at both ends.
    // Wrapping by Count also keeps the index off the empty rows.
    int index = Index();
    do {
      index = Wrap(index + step, Count());
    } while (!Find(index)->find_);
    // If no other recipe is found, the search comes back to this one, and its frames run on
    // without a restart.
    if (index != Index()) frame_ = 0;
    page_ = index / kRows;
    select_ = index % kRows;
  }

  void DrawList(Graphics& g) const {
    DrawInnerBox(g, {9, 23, 204, 111});
    for (int row = 0; row < kRows; ++row) {
      if (const Rebuild* recipe = Find(page_ * kRows + row)) DrawRow(g, *recipe, row);
    }
    paint::Outline(g, {16, 27, 191, 103}, 0xDECAA9);
    paint::Outline(g, {18, 27, 186, 102}, 0xDECAA9);
    paint::Outline(g, {19, 28, 185, 101}, 0xDED2C2);
    paint::Common(g, anim::com::HAND_RIGHT, 9, 36 + 17 * select_);
  }

  void DrawRow(Graphics& g, const Rebuild& recipe, int row) const {
    const int y = 31 + 17 * row;
    const Rect bar(19, y - 2, 183, 14), line(19, y, 183, 12);
    const bool chosen = row == select_;
    paint::Fill(g, {19, y - 4, 183, 1}, 0xF3E7CC);
    paint::Fill(g, {19, y - 3, 183, 1}, 0xF3ECE1);
    // The cursor's colour goes before the grey of an unknown recipe, and the text below follows
    // suit: black on the chosen row, white on grey.
    if (chosen || !recipe.find_) paint::Fill(g, bar, chosen ? paint::kChosen : paint::kGray);
    // The value is the row on this page, like select_, and not the place in the whole list.
    AddTouch(g, bar, GameView::ID_SLIST, GameView::VALUE_SELECT | row,
             TouchOption::Create(TouchOption::FLAG_MARKER)->Margin(40, 40, 5, 5));
    if (recipe.find_) {
      const ChipModel& target = App().chipModel_[recipe.dstChip_];
      paint::TextCentred(g, Phrase(u"<0><co=128,120,120>の作り方</co>", target.name_), line,
                         paint::kBlack);
    } else {
      paint::TextCentred(g, u"????", line, chosen ? paint::kBlack : paint::kWhite);
    }
  }

  // An empty row leaves the box blank, an unknown recipe shows its price, and a known one shows
  // what turns into what.
  void DrawFooter(Graphics& g) const {
    DrawInnerBox(g, {9, 135, 204, 35});
    const Rebuild* recipe = Find(Index());
    if (!recipe) return;
    if (!recipe->find_) return DrawPrice(g);
    const paint::EnglishFont font(g, 10);
    paint::TextCentred(g, App().chipModel_[recipe->srcChip_].name_, {20, 146, 80, 12},
                       paint::kGray);
    DrawBecomes(g, 152);
    paint::TextCentred(g, App().chipModel_[recipe->dstChip_].name_, {125, 146, 80, 12},
                       paint::kBlue);
  }

  static void DrawPrice(Graphics& g) {
    paint::Common(g, anim::com::POINT_ICON, 45, 136, Player::GOLD);
    // Asks the same question as Open does after the confirmation, so the colour tells beforehand
    // whether the gold will do.
    paint::Number(g, CanRevealRecipe() ? anim::com::DIGITS_BLUE : anim::com::DIGITS_YELLOW,
                  REBUILD_OPEN_COST, 72, 139);
    paint::TextFit(g, u"個で条件を見る", 91, 139, 116, paint::kBlue);
    paint::TextCentred(g, u"※ｹﾞｰﾑを進めても発見できます。", {12, 156, 198, 12}, paint::kGray);
  }

  std::vector<Rebuild*> recipes_;
  int page_ = 0;
  bool reading_ = false;  // the recipe under the cursor is open
  int frame_ = 0;
};

}  // namespace

SubFormPtr CreateRebuildBook() {
  return SubForm::Make<RebuildBook>(SubForm::TYPE_REBUILD_PICTURE_BOOK);
}

}  // namespace game
