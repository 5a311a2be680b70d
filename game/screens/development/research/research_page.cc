/*
 * Shows one research at a time and takes wood for it. `scene_` is the switch between two modes:
 * while it is empty the page can be turned and the investment window opened, and once wood has
 * been invested it counts the frames of a short scene. From then on there is no way back to the
 * explanation; the scene ends by closing the page. The cursor belongs to the list below, which
 * follows every turn of a page.
 */
#include <algorithm>
#include <optional>

#include "framework/util/math/graph.h"
#include "game/data/research.h"
#include "game/island/player.h"
#include "game/island/town/investment.h"
#include "game/screens/development/research/laboratory.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"

namespace game {
namespace {

/// What the next stage of a research brings. After an investment a scene takes its place: the wood
/// rises from the desk, blinks and gives way to a promise.
class ResearchPage : public SubScreen {
 public:
  ResearchPage(const std::vector<Research*>& researches, int& cursor)
      : researches_(researches), cursor_(cursor) {}

  void Update() override { scene_ ? UpdateScene() : UpdatePage(); }

  void Draw(Graphics& g) override {
    const Research& research = Shown();
    DrawPagedWindow(g, u"研究", cursor_, Count());
    if (research.new_) paint::Common(g, anim::com::NEW_MARK, 9, 27);
    DrawInnerBox(g, {9, 41, 204, 109});
    DrawResearchName(g, research, 25);
    if (research.IsExeNow()) DrawProgress(g, research, 152, 218, 25);
    scene_ ? DrawScene(g) : DrawExplanation(g);
    DrawFooter(g);
  }

 private:
  // The scene's milestones are frames 9, 30, 51 and 73.
  static constexpr int kRise = 9, kBlink = kRise + 21, kPromise = kBlink + 21,
                       kRest = kPromise + 22;

  int Count() const { return static_cast<int>(researches_.size()); }
  Research& Shown() const { return *researches_.at(static_cast<size_t>(cursor_)); }

  void UpdatePage() {
    if (const int step = SideStep()) TurnPage(step);
    // The press is checked after the turn, so it applies to the research that has just come up.
    if (Selected()) {
      AskForWood();
    } else if (Back()) {
      Close();
    }
  }

  /// Ends, at the latest, at the one that is shown.
  void TurnPage(int step) {
    // Finished researches are skipped, and Wrap carries the search past either end. It stops only
    // because the research it started from has a stage left, which the list checks before it opens
    // the page.
    do {
      cursor_ = Wrap(cursor_ + step, Count());
    } while (!HasStageLeft(Shown()));
  }

  void AskForWood() {
    // The investment window starts at 1, so it needs at least that much wood.
    if (GetPlayer().GetResearchPoint(Player::WOOD) < 1) {
      return Tell(Phrase(u"<0>がありません", Player::GetPointName(Player::WOOD)));
    }
    Await(CreateInvestmentWindow(Shown()), [this](int wood) {
      // Leaving the window without investing gives -1, and the page stays as it was.
      if (wood < 1) return;
      Invest(Shown(), wood);
      scene_ = 0;
      SetSoftLabels(AppData::SOFT_NONE, AppData::SOFT_NONE);
    });
  }

  void UpdateScene() {
    if (*scene_ >= kPromise) {
      // The counter stops at kRest, where the drop of the promise has reached its last step, and
      // waits there for a key.
      scene_ = std::min(*scene_ + 1, kRest);
      if (Selected() || Back()) Close();
      return;
    }
    // The chime belongs to arriving here by counting; a press that skips ahead goes without it.
    if (++*scene_ == kPromise) App().PlaySe(RESSND_SE_KIRAN);
    if (Selected()) scene_ = kPromise;
    // This is reached once, since later calls take the branch above. Until now Back did nothing,
    // so its label appears only here.
    if (scene_ == kPromise) SetSoftLabels(AppData::SOFT_NONE, AppData::SOFT_MODORU);
  }

  void DrawExplanation(Graphics& g) const {
    paint::TextIn(g, Shown().GetNowInfo().explain_, {29, 47, 168, 68}, paint::kBlack,
                  MyFormBase::En() ? paint::kMiddle : paint::kLeft, 5);
    paint::Tobiran(g, anim::tobiran::BOY_PLEASED, 195, 129);
  }

  void DrawScene(Graphics& g) const {
    const int frame = *scene_;
    DrawMeadow(g, 21, 46);
    paint::WindowItem(g, anim::windowitem::SPOTLIGHT, 72, 48);
    paint::WindowItem(g, anim::windowitem::LABORATORY_DESK, 80, 90);
    paint::Tobiran(g, frame > kRise + 1 ? anim::tobiran::BOY_PLEASED : anim::tobiran::BOY, 121,
                   107);
    if (frame >= kPromise) {
      constexpr std::u16string_view kPledge = u"一生懸命開発します";
      // The box holds for 2 frames and then sinks from y 58 to 63 in 20 steps.
      const int y = 53 + Graph::Easing(5, 10, 20, std::max(frame - kPromise - 2, 0), 80);
      // DrawNamebox paints the box and returns the x for the text. As an argument it runs before
      // Text, so the words land on top.
      paint::Text(g, kPledge, DrawNamebox(g, 111, y, g.StringWidth(kPledge)), y + 5, paint::kBlue);
    } else if (frame < kBlink || (frame - kBlink) / 2 % 2 == 0) {
      const int lift = Graph::Easing(0, 43, 20, std::max(frame - kRise, 0), 80);
      paint::Common(g, anim::com::POINT_ICON, 100, 95 - lift, Player::WOOD);
    }
  }

  void DrawFooter(Graphics& g) {
    paint::Fill(g, {9, 130, 204, 1}, 0xB9A89F);
    paint::TextCentred(g, Phrase(u"1時間で <0>％研究が進みます", Shown().GetOneHourRatio()),
                       {9, 134, 204, 12}, paint::kBlue);
    paint::Common(g, anim::com::POINT_ICON, 14, 153, Player::WOOD);
    paint::Number(g, anim::com::DIGITS_BLUE, Shown().investPoint_, 64, 156, paint::kRight);
    paint::Text(g, u"投入済", 68, 155, paint::kGray);
    DrawCommand(g, scene_ ? u"了解" : u"投資する", 149, 155, !scene_ || *scene_ >= kPromise,
                Click(), paint::kLeft);
  }

  const std::vector<Research*>& researches_;
  int& cursor_;
  std::optional<int> scene_;  // its frame
};

}  // namespace

SubFormPtr CreateResearchPage(const std::vector<Research*>& researches, int& cursor) {
  return SubForm::Make<ResearchPage>(SubForm::TYPE_DEVELOP, researches, cursor);
}

}  // namespace game
