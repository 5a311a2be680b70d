/*
 * Runs in three phases: a notice, the finds sliding in one at a time, and a list that can be
 * scrolled. `opened_` ends the first phase and `shown_` reaching the number of finds ends the
 * second, so a stage without finds goes straight to the list. An underfunded research never gets
 * past the notice: it is set back and the window closes. Otherwise the only way out is the list,
 * which calls ResearchEnd before closing.
 */
#include <algorithm>

#include "framework/util/math/graph.h"
#include "game/island/player.h"
#include "game/island/town/investment.h"
#include "game/numbers/events.h"
#include "game/numbers/world_animations.h"
#include "game/screens/development/openers.h"
#include "game/screens/development/research/find_box.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/state/app_data.h"

namespace game {
namespace {

/// Tells that a stage has come due, and shows its finds one by one. They are handed over only when
/// the list is closed.
class ResearchReport : public SubScreen {
 public:
  explicit ResearchReport(Research& research) : research_(research) {}

  void Update() override {
    if (!opened_) {
      UpdateNotice();
    } else if (shown_ < CountFinds()) {
      UpdateFind();
    } else {
      UpdateList();
    }
  }

  void Draw(Graphics& g) override {
    if (!opened_) return DrawNotice(g);
    DrawSheet(g);
    shown_ < CountFinds() ? DrawArrivals(g) : DrawList(g);
  }

 private:
  static constexpr int kVisible = 3, kPitch = 31;
  // The frames at which a find has arrived, is no longer lit, and makes way for the next.
  static constexpr int kArrived = 21, kUnlit = kArrived + 6, kDone = kUnlit + 11;

  const auto& Finds() const { return research_.GetNowInfo().findScript_; }
  int CountFinds() const { return static_cast<int>(research_.GetNowInfo().findScript_.size()); }
  /// Even two finds, which both fit, can be scrolled by one.
  int CountScrollPlaces() const {
    // Five finds give 3 places (0 to 2) and three give 1. None at all still gives 1, so that Wrap
    // has a range to work with.
    return CountFinds() >= kVisible ? CountFinds() - kVisible + 1 : std::max(CountFinds(), 1);
  }

  void UpdateNotice() {
    if (loopCounter_ == 1) App().PlaySe(RESSND_SE_PINGPONG);
    // A press in the first 10 frames is ignored, so a key still going from before can't dismiss
    // the notice unread.
    if (loopCounter_ <= 10 || !Selected()) return;
    RunEvent(EV_RESEARCH_RESULT, research_.name_);
    // The outcome is settled here, between the common opening event and the one that tells success
    // or failure.
    opened_ = !IsUnderfunded(research_);
    RunEvent(opened_ ? EV_RESEARCH_RESULT_TRUE : EV_RESEARCH_RESULT_FALSE);
    if (opened_) return;
    SetBack(research_);
    Close();
  }

  void UpdateFind() {
    const int next = frame_ < kArrived ? kArrived : kUnlit;
    // A press jumps to the next milestone but never backwards: at frame 5 it leads to 21, at 22 to
    // 27, and at 30 simply to 31. Because a jump lands exactly on kArrived, the sound below is not
    // missed.
    frame_ = std::max(frame_ + 1, Selected() ? next : 0);
    if (frame_ == kArrived) App().PlaySe(RESSND_SE_KIRAN);
    if (frame_ < kDone) return;
    frame_ = 0;
    // When the fourth find has settled this becomes 1, which keeps the newest three in view and is
    // also where the list starts.
    scrollValue_ = std::max(++shown_ - kVisible, 0);
  }

  void UpdateList() {
    SetSoftLabels(AppData::SOFT_NONE, AppData::SOFT_MODORU);
    scrollValue_ = Wrap(scrollValue_ + UpDownStep(), CountScrollPlaces());
    if (!Selected() && !Back()) return;
    // Both keys lead here, so the finds can't be left behind once the list is up.
    research_.ResearchEnd();
    Close();
  }

  void DrawNotice(Graphics& g) const {
    constexpr int kBurst = 7;
    DrawTitledWindow(g, u"ﾄﾋﾞﾗﾝ少年から報告", 214, 117);
    DrawInnerBox(g, {6, 24, 202, 84});
    paint::WindowItem(g, anim::windowitem::SPOTLIGHT, 11, 28);
    paint::WindowItem(g, anim::windowitem::LABORATORY_DESK, 19, 61);
    paint::Tobiran(g, anim::tobiran::BOY, 72, 88);
    paint::Common(g, anim::com::FEELING, 72, 60, kBurst);
    // `end_` counts the finished stages, so the one reported is numbered one higher.
    AppData::DrawNumResearchIcon(g, research_, 102, 41, research_.end_ + 1);
    paint::TextFit(g, research_.name_, 122, 42, 82, paint::kBlack);
    const paint::EnglishFont font(g, 10);
    paint::TextFit(g, u"研究に動きがあった", 94, 65, 110, paint::kBlack);
    paint::TextFit(g, u"ようです", 94, 82, 110, paint::kBlack);
    DrawGoOnArrow(g, 195, 102, loopCounter_);
    AddScreenClick();
  }

  void DrawSheet(Graphics& g) const {
    DrawTitledWindow(g, u"研究完成");
    DrawInnerBox(g, {9, 24, 204, 129});
    AppData::DrawNumResearchIcon(g, research_, 33, 27, research_.end_ + 1);
    paint::TextCentred(g, research_.name_, {53, 29, 84, 12}, paint::kBlack);
    paint::TextFit(g, u"研究報告", 139, 29, 64, paint::kGray);
    paint::Fill(g, {10, 44, 202, 1}, 0xC3D5E5);
    paint::Outline(g, {17, 49, 187, 95}, 0xC3D5E5);
  }

  void DrawFind(Graphics& g, int index, int x, int scrolled, FindState state) const {
    DrawFindResearchBox(g, Finds()[static_cast<size_t>(index)], x, 51 + kPitch * index - scrolled,
                        state);
  }

  void DrawArrivals(Graphics& g) const {
    DrawScroll(g, 215, 45, 109, std::max(shown_ - kVisible + 1, 0), 1);
    GetPlayer().Draw(g, 31, 169, anim::body::WALK_RIGHT, 0);
    paint::Tobiran(g, anim::tobiran::BOY, 194, 169);
    AddScreenClick();
    // Set after the scroll bar and the figures, which lie outside it. It cuts off boxes that have
    // scrolled out or are still sliding in.
    const paint::Clip clip(g, {17, 49, 188, 96});
    // For the fourth find (`shown_` is 3) these are 0 and 31: the settled boxes move up one row
    // within 5 frames to make room.
    const int before = kPitch * scrollValue_, after = kPitch * std::max(shown_ + 1 - kVisible, 0);
    for (int index = 0; index < shown_; ++index) {
      DrawFind(g, index, 20, Graph::Easing(before, after, 5, frame_, 80), FindState::kSettled);
    }
    const FindState state = frame_ < kArrived ? FindState::kComing
                            : frame_ < kUnlit ? FindState::kLit
                                              : FindState::kSettled;
    // The new box uses the final scroll from the start, so it slides in from the right along the
    // row where it will rest.
    DrawFind(g, shown_, Graph::Easing(204, 20, 20, frame_, 80), after, state);
  }

  void DrawList(Graphics& g) {
    DrawScroll(g, 215, 45, 109, CountScrollPlaces(), 1);
    // The upper bound matters when two finds are scrolled by one: then only the second is drawn.
    for (int index = scrollValue_; index < std::min(scrollValue_ + kVisible, CountFinds());
         ++index) {
      DrawFind(g, index, 20, kPitch * scrollValue_, FindState::kSettled);
    }
    const int frames = CountFrames(*App().resBody_, anim::body::CHEER_RIGHT);
    GetPlayer().Draw(g, 31, 169, anim::body::CHEER_RIGHT, loopCounter_ % frames);
    paint::Tobiran(g, anim::tobiran::BOY_PLEASED, 194, 169);
    AppData::DrawBalloon(g, AppData::BALLOON_DEKIMASHITA, 193, 150);
    DrawCommand(g, u"了解", 111, 156, true, Click());
  }

  Research& research_;
  bool opened_ = false;  // the notice has been read
  int shown_ = 0;        // finds that have come to rest
  int frame_ = 0;        // of the one that is coming
};

}  // namespace

SubFormPtr CreateResearchEnd(Research& research) {
  return SubForm::Make<ResearchReport>(SubForm::TYPE_RESEARCH_END, research);
}

}  // namespace game
