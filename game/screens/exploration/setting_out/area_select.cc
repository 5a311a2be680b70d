/*
 * Runs the window of an area, from which the party is sent out, changed, brought home or told to
 * break off its run. Update first rules out an area with nothing to explore and a run going on
 * elsewhere, then offers either breaking off or the two commands. Setting out passes through
 * checks of the party and its food, the question of resuming, the choice of a course and a warning
 * about chests, and each way through ends in Depart. The current run is fetched from the player at
 * each use, since these steps can replace it.
 */
#include <optional>

#include "game/data/area.h"
#include "game/data/course.h"
#include "game/data/island.h"
#include "game/island/player.h"
#include "game/island/trips/departure.h"
#include "game/numbers/events.h"
#include "game/screens/companions/openers.h"
#include "game/screens/exploration/openers.h"
#include "game/screens/exploration/props.h"
#include "game/screens/exploration/setting_out/area_pages.h"
#include "game/screens/sub/openers.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/ui/surface/game_view.h"
#include "game/world/map/map_chip.h"
#include "game/world/search/search_course.h"

namespace game {
namespace {

/// Lies over the area's window, and closes with the place of the chosen course.
class CourseList : public SubScreen {
 public:
  explicit CourseList(std::vector<Course*> courses) : courses_(std::move(courses)) {}

  // The result is the row, which ChooseCourse uses as an index into its own list of the same
  // courses.
  void Update() override {
    ScrollControl(Count(), Count());
    if (Selected()) return Close(select_);
    if (Back()) Close();
  }

  void Draw(Graphics& g) override {
    // The window grows with the list: three courses take 51 pixels, which makes it 130 high.
    const int height = kPitch * Count();
    DimWindow(g);
    DrawCentredMiniWindow(g, 146, height + 79);
    DrawInnerBox(g, {11, 23, 127, height + 33});
    paint::Text(g, u"コースの選択", 73, 9, paint::kBlack, paint::kCentre);
    for (int row = 0; const Course* course : courses_) {
      const int top = 40 + kPitch * row;
      FillCommandArea(g, row == select_, {18, top, 111, 15},
                      Drug(GameView::VALUE_SELECT | row, /*margin=*/false));
      paint::TextFit(g, course->name_, 73, top + 2, 107, paint::kBlack, paint::kCentre);
      ++row;
    }
    paint::TextFit(g, u"タッチで探検に出発", 73, height + 60, 134, paint::kBlue, paint::kCentre);
  }

 private:
  static constexpr int kPitch = 17;

  int Count() const { return static_cast<int>(courses_.size()); }

  const std::vector<Course*> courses_;
};

/// The gate to an exploration: from here the party sets out, takes a run up again or breaks it off.
class AreaSelect : public SubScreen {
 public:
  explicit AreaSelect(MapChip& gate) : gate_(gate), area_(gate.GetArea()) {}

  void Init() override {
    // DrawCommands marks the touch areas of both commands with the same VALUE_2.
    Bind(GameView::VALUE_2, command_);
    if (area_) courses_ = area_->GetOpenCourse();
    // The pages exist only if there is an area with at least one open course. Update and Draw test
    // pages_ first, so the code behind that test may use area_ and the front of courses_ freely.
    if (!courses_.empty()) pages_.emplace(gate_, *courses_.front());
  }

  void Update() override {
    if (!pages_) return Close();
    if (RunEvent(EV_FIRST_SELECT_AREA)) return;
    // A run in another area blocks this one only while the party is out. With the party at home
    // the window stays open, and Begin deals with the old run.
    if (Run() && !IsRunHere() && IsPartyOut()) return RefuseSecondRun();
    if (Back()) return Close();
    // With two pages, a step either way flips to the other one.
    if (UpDownStep() != 0) scrollValue_ = 1 - scrollValue_;
    if (IsUnderWayHere()) {
      // Breaking off is possible only between arrival and the goal. On the way there, or once the
      // goal is reached, a selection does nothing.
      if (Selected() && !IsOnTheWay() && !Run()->HasReachedGoal()) AskToBreakOff();
      return;
    }
    if (SideStep() != 0) command_ = 1 - command_;
    if (Selected()) command_ == kSetOut ? TryToSetOut() : Prepare();
  }

  void Draw(Graphics& g) override {
    if (!pages_) return;
    DrawTitledWindow(g, u"探検エリア");
    paint::Game(g, anim::game::ISLET, 22, 37);
    DrawIslandHeading(g, area_->GetIsLand(), 41);
    DrawScroll(g, 216, 40, 109, kPages, 1);
    scrollValue_ == 0 ? pages_->DrawOverview(g, loopCounter_) : pages_->DrawRequest(g);
    IsUnderWayHere() ? DrawCommandsUnderWay(g) : DrawCommands(g);
  }

 private:
  static constexpr int kPrepare = 0, kSetOut = 1;
  static constexpr int kPages = 2;

  static SearchCourse* Run() { return GetPlayer().search_.searchCourse_.get(); }
  static bool IsPartyOut() { return GetPlayer().state_ != Player::STATE_NORMAL; }
  static bool IsAbroad() { return GetPlayer().IsCharSearchMap(); }
  bool IsRunHere() const { return area_->CheckSearchCourse(Run()); }
  // A run here with the party at home is not under way; it is one that can be resumed.
  bool IsUnderWayHere() const { return IsRunHere() && IsPartyOut(); }
  static bool IsOnTheWay() { return GetPlayer().state_ == Player::STATE_GOING; }

  void RefuseSecondRun() {
    Tell(Phrase(u"<0>を\n探検中です", Run()->GetArea().name_));
    Close();
  }

  void AskToBreakOff() {
    // The run is looked up when the answer comes, not when the question is put.
    const auto breakOff = [this] {
      Run()->AddCommandSuspend();
      Close();
    };
    if (!IsAbroad()) return Confirm(u"探検を中断しますか", breakOff, SubForm::kNo);
    Confirm(Phrase(u"探検を中断し\n<0>に戻りますか", GetPlayer().GetHomeIsland().GetName()),
            breakOff, SubForm::kNo);
  }

  /// The party can only be changed at home.
  void Prepare() {
    if (!IsAbroad()) return Push(CreateBattleEdit(BATTLE_EDIT_MODE_ALL));
    Push(CreateReturnHome(/*checkDialog=*/true));
    Close();
  }

  // The checks go from the party's fitness to its food, and the first that fails ends the attempt.
  // The exchange is opened for exactly the missing amount; the window stays, and the player has to
  // select the command again afterwards.
  void TryToSetOut() {
    if (!IsPartyFit(GetPlayer())) {
      RunEvent(EV_AREA_SELECT_MAIN_ALL_DEAD);
    } else if (const int missing = GetMissingFood(GetPlayer(), *area_)) {
      RunEvent(EV_AREA_SELECT_UNDER_COST, MyFormBase::LT(Player::GetPointName(Player::FOOD)));
      Push(CreateMedalExchange(ExchangeGoods::Food, missing));
    } else if (IsRunHere()) {
      AskToResume();
    } else {
      ChooseCourse();
    }
  }

  void AskToResume() {
    // The values follow the order of the labels in the dialog. Any other answer leaves the area
    // window as it was.
    enum { kResume, kRestart };
    Await(SubForm::MakeDialog(Phrase(u"現在<0>%地点にいます", Run()->GetSearchRatio()),
                              u"つづきから\tはじめから"),
          [this](int answer) {
            // Resuming skips Begin, which would reset the run.
            if (answer == kResume) Depart(Run()->GetCourse());
            if (answer == kRestart) ChooseCourse();
          });
  }

  void ChooseCourse() {
    // A single course needs no list. There is at least one, because the window closes itself when
    // courses_ is empty.
    if (courses_.size() == 1) return Begin(*courses_.front());
    Await(SubForm::Make<CourseList>(SubForm::TYPE_AREA_SELECT, courses_), [this](int chosen) {
      // Backing out of the list closes the area window as well.
      if (chosen == SubForm::kBackedOut) return Close();
      Begin(*courses_.at(chosen));
    });
  }

  void Begin(Course& course) {
    // A restart clears the run before the chest check below, so that check no longer meets it.
    if (IsRunHere()) GetPlayer().ResetSearch();  // its chests go unasked
    if (!WouldLoseChests(GetPlayer(), course)) return Depart(course);
    RunEvent(
        EV_AREA_SELECT_SUSPEND_THROW_CASKET,
        Phrase(u"<0>\t<1>", Run()->GetCourse().name_, GetPlayer().search_.CountChestsOfCourse()));
    // The course is captured by reference and used after this method has returned. That works
    // because it is the object courses_ points to, not a local copy.
    Confirm(
        u"宝箱を失いますが\n出発しますか", [this, &course] { Depart(course); }, SubForm::kNo);
  }

  // The scene is shown only if SetOut succeeds, but the window closes either way. An area not yet
  // searched to the end passes an empty name, for which the scene has a general caption.
  void Depart(Course& course) {
    if (SetOut(GetPlayer(), course)) {
      Push(CreateDepartureEvent(area_->searchEnd_ ? course.name_ : u""));
    }
    Close();
  }

  static int GetPrepareX() { return MyFormBase::En() ? 15 : 38; }
  static std::u16string_view GetPrepareLabel() { return IsAbroad() ? u"家に帰る" : u"ﾒﾝﾊﾞｰ変更"; }

  void DrawCommands(Graphics& g) {
    DrawCommand(g, GetPrepareLabel(), GetPrepareX(), 155, command_ == kPrepare,
                Drug(GameView::VALUE_2 | kPrepare), paint::kLeft);
    DrawCommand(g, IsRunHere() ? u"続きから再開" : u"探検に出発", 131, 155, command_ == kSetOut,
                Drug(GameView::VALUE_2 | kSetOut), paint::kLeft);
  }

  static void DrawCommandsUnderWay(Graphics& g) {
    paint::Text(g, GetPrepareLabel(), GetPrepareX(), 155, paint::kGray);
    // Past the goal no second command is drawn, in step with Update, which ignores the selection
    // then.
    if (!IsOnTheWay() && Run()->HasReachedGoal()) return;
    if (IsOnTheWay()) {
      paint::TextFit(g, u"移動中です", 145, 155, 70, paint::kBlack);
    } else {
      FillCommandArea(g, true, {131, 154, 65, 15}, Click());
      paint::TextFit(g, u"中断する", 145, 155, 50, paint::kRed);
    }
    paint::Common(g, anim::com::WARNING, 137, 168);
  }

  MapChip& gate_;
  Area* const area_;
  std::vector<Course*> courses_;
  std::optional<AreaPages> pages_;  // none when there is nothing to explore
  int command_ = kSetOut;
};

}  // namespace

SubFormPtr CreateAreaSelect(MapChip& parentChip) {
  return SubForm::Make<AreaSelect>(SubForm::TYPE_AREA_SELECT, parentChip);
}

}  // namespace game
