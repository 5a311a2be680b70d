/*
 * Shows the build menu as a two-column grid in tabs and turns the chosen cell into a mode of the
 * game screen. The rows are listed once, when the menu starts, and everything later looks them up
 * by tab and cell. Painting drives the opening: Draw counts the frames, and Update ignores the
 * cursor and the choice until that count is full. Keys and touches both end in ShowCategory when
 * the tab changes, so cursor and scrolling are reset in one place.
 */
#include <algorithm>
#include <utility>

#include "framework/input/surface/touch_event.h"
#include "framework/resources/resource_manager.h"
#include "game/island/building/building_work.h"
#include "game/numbers/events.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/development/build/build_bar.h"
#include "game/screens/development/build/build_rows.h"
#include "game/screens/development/openers.h"
#include "game/screens/main/game_form.h"
#include "game/screens/sub/openers.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

/// What explains a kind of facility when the player first picks one.
constexpr std::pair<int, int> kFirstBuildEvents[] = {
    {ChipModel::TYPE_NATURE, EV_FIRST_BUILD_SELECT_NATURE},
    {ChipModel::TYPE_HOME, EV_FIRST_BUILD_SELECT_HOUSE},
    {ChipModel::TYPE_ENEMY_HOUSE, EV_FIRST_BUILD_SELECT_ENEMY_HOUSE},
    {ChipModel::TYPE_DYNAMO, EV_FIRST_BUILD_SELECT_DYNAMO},
    {ChipModel::TYPE_WOOT_TREE, EV_FIRST_BUILD_SELECT_WOOD_TREE},
    {ChipModel::TYPE_SOIL, EV_FIRST_BUILD_SELECT_SOIL},
};

// Everything is drawn at full size at fixed distances from the cell's corner. While the menu
// opens, the clip set in DrawCell cuts it off.
void DrawModel(Graphics& g, const ChipModel& model, int x, int y) {
  model.Draw(g, x + 7, y + 25);
  model.DrawType(g, x + 20, y + 51);
  GameForm::DrawNoHouseInfo(g, model, x + 13, y + 3);
  if (model.new_) paint::Common(g, anim::com::NEW_MARK, x + 54, y + 41);
  // The number belongs to counted models only; the rest are finished here.
  if (!model.IsCounted()) return;
  // The character after the digits is "×" in this set.
  AppData::DrawNumImage(g, anim::com::DIGITS_POINTS, u":", model.num_, u"", x + 71, y + 6, 2,
                        paint::kRight);
}

/// A grid of what can be built, in three tabs. It only checks the wood: choosing a cell hands over
/// to the game screen, where the player places it and pays.
class BuildMenu : public SubScreen {
 public:
  void Init() override {
    rows_ = ListBuildRows();
    Bind(GameView::VALUE_BUILDCATEGORY, category_);
  }

  // The row is looked up after the cursor has moved, so the keys act on the new cell. Choosing an
  // empty cell does nothing. Going back works even while the menu is still opening.
  void Update() override {
    if (frame_ == kOpenFrames) MoveCursor();
    const BuildRow* row = FindRow(select_);
    if (frame_ == kOpenFrames && Selected()) {
      if (row) Choose(*row);
    } else if (Back()) {
      Close();
    } else if (SoftKey(AppData::SOFT_SYOUSAI) && row && row->kind == BuildRow::kModel) {
      Push(CreateChipPreview(row->model->id_));
    }
  }

  // Returns false for what it handles itself, a click on an arrow or an event on a tab, and true
  // for everything else.
  bool OnTouchEvent(TouchEvent& e) override {
    const TouchComponent& area = *e.component;
    if (area.id == GameView::ID_ARROW_PRESS && e.type == TouchEvent::TYPE_CLICK) {
      TouchArrow(area);
      return false;
    }
    if (MyFormBase::TouchValueType(area.value) != GameView::VALUE_BUILDCATEGORY) return true;
    const int touched = GameView::NumberOf(area.value);
    if (e.type == TouchEvent::TYPE_UP || e.type == TouchEvent::TYPE_ENTER) {
      // Touching the tab that is already open changes nothing, so its cursor and scrolling
      // survive. It also means that entering a tab and then lifting the finger there switches only
      // once.
      if (touched != category_) TouchTab(touched);
    }
    return false;
  }

  void Draw(Graphics& g) override {
    // Counted before anything is drawn, so the first paint already shows a third of the size and
    // not an empty window.
    frame_ = std::min(frame_ + 1, kOpenFrames);
    MoveOrigin(g, {ViewWidth() / 2, LayoutCorner().y});
    paint::Outline(g, {-83, 27, Grown(168), Grown(188)}, 0x3D3C38);
    paint::Outline(g, {-82, 28, Grown(166), Grown(186)}, 0xB17B21);
    // Filled, or the map would show beside the scroll bar.
    paint::Fill(g, {-81, 29, Grown(164) + 1, Grown(184) + 1}, 0x8E631B);
    for (int tab = 0; tab < ChipModel::CATEGORY_END; ++tab) DrawTab(g, tab);
    for (int cell = 0; cell < 2 * kLines; ++cell) DrawCell(g, cell);
    // The bar counts lines, not rows, and rounds up: 7 rows make 4 lines, of which 3 are visible.
    AddTouch(g, {77, 51, 3, 163}, GameView::ID_VSCROLLBAR2, GameView::VALUE_SCROLL,
             TouchOption::Create({(CountRows() + 1) / 2, kLines, GameView::VALUE_SELECT}));
    DrawArrows(g);
    DrawBuildBar(g, FindRow(select_));
    // The cursor's place on the screen, not in the list: with cell 5 chosen and one line scrolled
    // away it is 3, the right column of the second line.
    const int cell = select_ - 2 * scrollValue_;
    paint::Common(g, anim::com::HAND_LEFT, -11 + 78 * (cell % 2), 78 + 54 * (cell / 2));
  }

 private:
  static constexpr int kOpenFrames = 3, kLines = 3;
  enum TabFrame : int {
    kTab = 0,
    kCell = 2,
    kLastCell = 4
  };  // each is followed by its chosen form

  const std::vector<BuildRow>& Rows() const { return rows_.at(static_cast<size_t>(category_)); }
  int CountRows() const { return static_cast<int>(Rows().size()); }
  // Null for an empty cell, which the cursor can reach because the grid has at least three lines.
  // The pointer leads into rows_ and holds only while that is left unchanged.
  const BuildRow* FindRow(int index) const {
    return AppData::CheckLength(Rows(), index) ? &Rows()[static_cast<size_t>(index)] : nullptr;
  }

  // Moves up or down inside the tab first. A side step that would leave the two columns turns to
  // the next tab instead, and enters it from the near side: from cell 4 a step left gives column
  // -1, so the previous tab opens at cell 1, its right column.
  void MoveCursor() {
    select_ = StepInColumn(select_, UpDownStep(), CountRows());
    if (const int step = SideStep()) {
      const int column = select_ % 2 + step;
      if (column == 0 || column == 1) {
        select_ += step;
      } else {
        ShowCategory(category_ + step, step < 0 ? 1 : 0);
      }
    }
    scrollValue_ = std::clamp(scrollValue_, select_ / 2 - kLines + 1, select_ / 2);
  }

  // Takes a category one step past either end and wraps it. The scrolling starts again from the
  // top, since the new tab may have fewer lines.
  void ShowCategory(int category, int cell) {
    category_ = Wrap(category, ChipModel::CATEGORY_END);
    select_ = cell;
    scrollValue_ = 0;
  }

  void TouchArrow(const TouchComponent& area) {
    const int step = area.value == GameView::VALUE_BUILDCATEGORY_LEFT ? -1 : 1;
    const int picture = step < 0 ? GameView::TEX_LEFT_ARW_L : GameView::TEX_RIGHT_ARW_L;
    View().AddEffect(TouchEffect::ID_BUTTON, area.paintX, area.paintY, picture, &area).vx_ =
        10 * step;
    // May pass -1 or CATEGORY_END, which ShowCategory wraps.
    TouchTab(category_ + step);
  }

  void TouchTab(int category) {
    ShowCategory(category, 0);
    // Built from category_ and not from the argument, which may not have been wrapped yet.
    const int value = GameView::VALUE_BUILDCATEGORY | category_;
    if (const auto tab = View().GetComponent(GameView::ID_DLGSEL, value)) {
      View().AddEffect(TouchEffect::ID_BUILDTAB, tab->paintX, tab->paintY, -1, tab.get());
    }
  }

  // Without enough wood the game screen is never reached; only a missing model, not a tool, also
  // brings up the exchange. Otherwise the mode is set before the forms change. The row lives in
  // rows_ and is read again after that change, so this menu must still exist then.
  void Choose(const BuildRow& row) {
    if (const int shortfall = GetMissingWood(row.GetCost())) {
      Push(CreatePointCheckDialog(Player::WOOD));
      if (row.kind == BuildRow::kModel) Push(CreateMedalExchange(ExchangeGoods::Wood, shortfall));
      return;
    }
    GameForm& game = GameForm::Current();
    if (row.kind == BuildRow::kModel) game.BuildMode(row.model->id_);
    if (row.kind == BuildRow::kDemolish) game.DestructMode(row.model->id_);
    if (row.kind == BuildRow::kSwap) game.ReplaceMode(row.model->id_);
    FormManager::GetInstance().ChangeCurrentForm(App().frmGame_, false);
    if (row.kind == BuildRow::kModel) Explain(*row.model);
  }

  // A type stands in the table at most once, so at most one event runs, and types without an entry
  // get just the popup. Older popups are removed first so that explanations don't pile up.
  static void Explain(const ChipModel& model) {
    for (const auto& [type, event] : kFirstBuildEvents) {
      if (type == model.type_) RunEvent(event);
    }
    App().RemoveAllPopup();
    App().AddPopup(model.explain_);
  }

  // Multiplies before dividing to keep whole numbers useful: 168 grows as 56, 112, 168, and a
  // scale of 1000 as 333, 666, 1000.
  int Grown(int size) const { return size * frame_ / kOpenFrames; }

  // Measures the picture at its present scale and fills one pixel more on each side, so the rim
  // fits at every step of the opening.
  void DrawPlate(Graphics& g, int frame, int x, int y) const {
    Seb& plates = GetSeb(*App().resCom_, anim::com::TAB);
    const Rect area = AppData::MeasureSeb(x, y, plates, frame, Grown(1000), Grown(1000));
    paint::Fill(g, {area.X - 1, area.Y - 1, area.Width + 2, area.Height + 2}, 0xDEA74B);
    AppData::DrawSeb(g, x, y, plates, App().resCom_->img, frame, Grown(1000), Grown(1000));
  }

  void DrawTab(Graphics& g, int tab) const {
    const auto index = static_cast<size_t>(tab);
    const int x = -80 + 53 * tab;
    DrawPlate(g, kTab + (tab == category_), x, 30);
    paint::TextFit(g, ChipModel::CATEGORY_STR[index], x + 26, 33, 48,
                   tab == category_ ? 0x655C4D : 0xEAD096, paint::kCentre);
    // The kind is tested first, or a tool would count as new whenever its ground model does.
    const auto isNew = [](const BuildRow& row) {
      return row.kind == BuildRow::kModel && row.model->new_;
    };
    if (std::ranges::any_of(rows_[index], isNew)) paint::Common(g, anim::com::NEW_MARK, x, 27);
    AddTouch(g, {x, 30, 54, 20}, GameView::ID_DLGSEL, GameView::VALUE_BUILDCATEGORY | tab,
             TouchOption::Create()->Margin(0, 0, 30, 0));
  }

  // The cell is a place on the screen and the index a place in the list. With one line scrolled
  // away, cell 3 shows index 5 and is drawn at x 1, y 104.
  void DrawCell(Graphics& g, int cell) const {
    const int index = 2 * scrollValue_ + cell, column = cell % 2, line = cell / 2;
    const int x = -77 + 78 * column, y = 50 + 54 * line;
    DrawPlate(g, (line == kLines - 1 ? kLastCell : kCell) + (index == select_), x - 2, y);
    // Added before the row is looked up, so empty cells can be touched as well.
    AddTouch(g, {x - 3, y, Grown(79), Grown(56)}, GameView::ID_SLIST,
             GameView::VALUE_SELECT | index,
             TouchOption::Create(TouchOption::FLAG_MARKER)
                 ->Margin(column == 0 ? 10 : 0, 0, line == 0 ? -10 : 0, 0));
    const BuildRow* row = FindRow(index);
    if (!row) return;
    const paint::Clip clip(g, {x, y + 2, Grown(73), Grown(51) - 1});
    if (row->kind == BuildRow::kModel) DrawModel(g, *row->model, x, y);
    if (row->kind == BuildRow::kDemolish)
      paint::Game(g, anim::game::DEMOLISH_CURSOR, x + 7, y + 20);
    if (row->kind == BuildRow::kSwap) paint::Common(g, anim::com::SWAP_PICTURE, x + 1, y + 8);
  }

  void DrawArrows(Graphics& g) const {
    const Seb& arrow = GetSeb(*App().resCom_, anim::com::ARROW);
    // Goes from 0 to 3 and starts again, staying five counts on each: a counter of 13 gives 2. The
    // arrows move outwards together, and their touch areas with them.
    const int swing = loopCounter_ % 20 / 5;
    GameView::AddTouch(g, GameView::ID_ARROW_PRESS, -87 - swing, 39, arrow, paint::kLeftArrow,
                       GameView::VALUE_BUILDCATEGORY_LEFT);
    GameView::AddTouch(g, GameView::ID_ARROW_PRESS, 92 + swing, 39, arrow, paint::kRightArrow,
                       GameView::VALUE_BUILDCATEGORY_RIGHT);
  }

  BuildRows rows_;
  int category_ = 0;
  int frame_ = 0;  // paints, until it is open
};

}  // namespace

SubFormPtr CreateBuildMenu() {
  return SubForm::Make<BuildMenu>(SubForm::TYPE_BUILD);
}

}  // namespace game
