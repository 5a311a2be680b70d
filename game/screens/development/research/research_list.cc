/*
 * Lists the researches, each with a row of its stages or, while it is under way, its progress.
 * Pointers to the listed ones are gathered once in Init, and both that vector and the cursor are
 * lent by reference to the page that opens over the list. Paging there therefore moves the
 * selection here as well. The drawing functions at the end are shared with the other research
 * windows.
 */
#include <algorithm>
#include <vector>

#include "game/data/research.h"
#include "game/island/player.h"
#include "game/island/town/investment.h"
#include "game/screens/development/openers.h"
#include "game/screens/development/research/laboratory.h"
#include "game/screens/sub/list_screen.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/seen_marks.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"

namespace game {
namespace {

enum SlotFrame : int { kFreeSlot, kDoneSlot };
constexpr int kSlotsInRow = 6;

void DrawStages(Graphics& g, const Research& research, int y) {
  const auto [first, end] = StagesInRow(research);
  for (int stage = first; stage < end; ++stage) {
    // Places count from the first visible stage, so the six slots lie at 96 to 186, 18 apart.
    const int x = 96 + 18 * (stage - first);
    if (stage < research.end_) {
      paint::WindowItem(g, anim::windowitem::SLOT, x, y, kDoneSlot);
    } else {
      DrawStage(g, research, stage, x, y);
    }
  }
}

class ResearchList : public ListScreen {
 public:
  ResearchList() : ListScreen({.firstRow = {13, 49, 195, 15}, .pitch = 16, .handX = 215}) {}

  void Init() override {
    for (Research& research : App().researchList_) {
      if (IsListed(research)) researches_.push_back(&research);
    }
  }

  void Update() override {
    MoveCursor(Count());
    if (Selected()) {
      // Only a research with a stage left may open the page, because the page's search for the
      // next one relies on the shown one to stop. The page keeps references to both arguments, so
      // `researches_` must not change while it is open.
      if (Count() > 0 && HasStageLeft(At(select_))) Push(CreateResearchPage(researches_, select_));
    } else if (Back()) {
      // The marks are dealt with only on leaving the list, not when a page opens over it.
      seen_.Remove();
      Close();
    }
  }

  void Draw(Graphics& g) override {
    ScrollUpdate(Count(), 6);  // the page above moves the cursor
    DrawTitledWindow(g, u"研究");
    constexpr std::u16string_view kHeading = u"を投入して研究";
    // The text is centred on 120, so this puts the icon 18 to the left of it at any width: a
    // heading 60 wide starts at 90 and its icon at 72.
    paint::Common(g, anim::com::POINT_ICON, 102 - g.StringWidth(kHeading) / 2, 23, Player::WOOD);
    paint::Text(g, kHeading, 120, 25, paint::kBlue, paint::kCentre);
    DrawList(g, Count(), [&](int index, int y) { DrawRow(g, At(index), y); });
    if (Count() == 0) {
      paint::Text(g, u"なにもありません", 111, 50, paint::kGray, paint::kCentre);
      // With no rows, At(select_) below would throw.
      return;
    }
    paint::Fill(g, {90, 41, 1, 109}, 0xB9A89F);
    if (HasStageLeft(At(select_))) {
      DrawAdvice(g, u"タッチで研究内容を見る");
    } else {
      paint::TextCentred(g, u"すべての研究が完了しました", {5, 155, 213, 12}, 0xFF1E1E);
    }
  }

 private:
  int Count() const { return static_cast<int>(researches_.size()); }
  Research& At(int index) const { return *researches_.at(static_cast<size_t>(index)); }

  void DrawRow(Graphics& g, Research& research, int y) {
    const paint::EnglishFont font(g, 9);
    seen_.Note(research.new_);
    paint::TextIn(g, research.name_, {20, y + 2, 68, 12}, paint::kBlack);
    if (research.new_) paint::Common(g, anim::com::NEW_MARK, 0, y + 4);
    // A research under way shows just its present stage and the percentage; the others show their
    // row of slots.
    if (!research.IsExeNow()) return DrawStages(g, research, y);
    DrawStage(g, research, research.end_, 105, y);
    DrawProgress(g, research, 124, 202, y + 1);
  }

  std::vector<Research*> researches_;
  SeenMarks seen_;
};

}  // namespace

// With 10 stages and 2 done, the range is 2 to 8 and no finished stage shows. With 7 done, the end
// stops at 10, so it is 4 to 10 and three finished ones fill the row. With 4 stages in all,
// `first` is held at 0.
StageRange StagesInRow(const Research& research) {
  const int end = std::min(research.end_ + kSlotsInRow, static_cast<int>(research.info_.size()));
  return {std::max(end - kSlotsInRow, 0), end};
}

void DrawStage(Graphics& g, const Research& research, int stage, int x, int y) {
  constexpr int kEndlessMark = 13;
  paint::WindowItem(g, anim::windowitem::SLOT, x, y, kFreeSlot);
  research.DrawIcon(g, x + 1, y - 1);
  if (research.notLvup_) {
    paint::Common(g, anim::com::DIGITS_TINY, x + 6, y + 8, kEndlessMark);
  } else {
    // Stages are counted from 0 in the data and from 1 on the screen.
    paint::Number(g, anim::com::DIGITS_TINY, stage + 1, x + 17, y + 8, paint::kRight);
  }
}

void DrawResearchName(Graphics& g, const Research& research, int y) {
  paint::Text(g, research.name_, 111, y, paint::kBlack, paint::kCentre);
  // `end_` is the number of finished stages and so also the index of the present one. The slot
  // starts 20 left of the centred name, whatever its width.
  DrawStage(g, research, research.end_, 91 - g.StringWidth(research.name_) / 2, y - 3);
}

void DrawProgress(Graphics& g, const Research& research, int x, int right, int y) {
  constexpr int kPercentSign = 11;
  paint::WindowItem(g, anim::windowitem::RESEARCHING, x, y);
  paint::Number(g, anim::com::DIGITS_CLOCK, research.GetProgressRatio(), right - 10, y + 2,
                paint::kRight);
  paint::Common(g, anim::com::DIGITS_CLOCK, right - 8, y + 2, kPercentSign);
}

SubFormPtr CreateResearchList() {
  return SubForm::Make<ResearchList>(SubForm::TYPE_DEVELOP);
}

}  // namespace game
