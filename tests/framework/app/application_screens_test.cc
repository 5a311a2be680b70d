/*
 * Checks what becomes of the screens when the application pauses, when drawing fails and when the
 * last screen goes. The form manager and its screens write into the list that the application and
 * the device use too, so one list shows the order across them. The last test lets host::Program
 * run a whole program instead of stepping a component by hand.
 */
#include "framework/forms/manager/form_manager_base.h"
#include "host/program/program.h"
#include "tests/framework/app/application_fixture.h"
#include "tests/support/failures.h"

namespace velmo::loom {
namespace {

using testing::ElementsAre;

class Screens : public FormManagerBase {
 public:
  explicit Screens(std::vector<std::string>* steps = nullptr) : steps_(steps) {}
  void OnProcessEvent(const AppEvent& event) override {
    // The text begins with "On" because TakeSteps drops other steps unless they are asked for by
    // name.
    if (steps_) steps_->push_back("On event " + std::to_string(static_cast<int>(event.Type)));
  }

 private:
  std::vector<std::string>* steps_;
};

/// Notes when it goes and comes; the one named "bad" fails at both.
class Screen : public FormBase {
 public:
  Screen(std::string name, std::vector<std::string>& steps)
      : FormBase(1), name_(std::move(name)), steps_(steps) {}
  void Suspend() override { Note("suspends"); }
  bool Resume() override { return Note("resumes"); }

 private:
  bool Note(const std::string& step) {
    steps_.push_back("On screen: " + name_ + " " + step);
    // Thrown after the note, so that the failing screen still shows in the list.
    if (name_ == "bad") throw FormatException(u"bad screen");
    return true;
  }

  const std::string name_;
  std::vector<std::string>& steps_;
};

class ApplicationScreensTest : public ApplicationTest {
 protected:
  ApplicationScreensTest() {
    app_->forms = &screens_;
    Start();
  }
  // The manager goes with this class, while the application lives on into the base's destructor
  // and must not keep a pointer to it.
  ~ApplicationScreensTest() override { app_->forms = nullptr; }

  Screens screens_{&device_.calls};
};

TEST_F(ApplicationScreensTest, AllScreensHearOfThePauseFromTheTopDown) {
  for (const char* name : {"low", "bad", "top"}) {
    screens_.Push(std::make_shared<Screen>(name, device_.calls));
  }
  TakeSteps();
  Component().PauseChanged(true);
  EXPECT_THAT(TakeSteps(),
              ElementsAre("On event 0", "On screen: top suspends", "On screen: bad suspends",
                          "On screen: low suspends", "OnSuspend"));
  Component().PauseChanged(false);
  EXPECT_THAT(TakeSteps(),
              ElementsAre("On event 4", "On screen: top resumes", "On screen: bad resumes",
                          "On screen: low resumes", "OnResume"));
  // "bad" failed both times, yet "low" and the application's own step still had their turn.
  ExpectFailure("bad screen");
}

TEST_F(ApplicationScreensTest, AFailureWhileDrawingRemovesTheScreens) {
  screens_.Push(std::make_shared<Screen>("low", device_.calls));
  app_->during["OnDraw"] = [] { throw FormatException(u"no ink"); };
  Draw();
  EXPECT_TRUE(app_->IsTermination());
  for (int i = 0; i < 3; ++i) screens_.Execute();
  EXPECT_EQ(screens_.GetFormsNum(), 0);
  ExpectFailure("no ink");
}

/// A program of one screen that stays for three updates.
class ShortProgram : public IApplication {
 public:
  // Static, so that the count can be read after Run has destroyed the program that it made.
  static inline int updates = 0;
  FormManagerBase* GetFormManager() override { return &screens_; }

 private:
  struct Short : FormBase {
    Short() : FormBase(1) {}
    bool Update() override {
      // The limit of 100 frames is far off, so a count of exactly 3 shows that the empty stack
      // ended the run.
      if (++updates == 3) Pop();
      return true;
    }
  };

  void OnStart() override { screens_.Push(std::make_shared<Short>()); }
  void OnUpdate() override { screens_.Execute(); }
  void OnDraw() override { screens_.OnDraw(); }

  Screens screens_;
};

TEST_F(ApplicationTest, TheProgramEndsWithItsLastScreen) {
  app_ = nullptr;
  // The fixture switches this check off; here the program's end is what is tested.
  IApplication::TerminateCheckEnable = true;
  host::Program::Run({.headless = true, .frames = 100},
                     [] { return std::make_unique<ShortProgram>(); });
  EXPECT_EQ(ShortProgram::updates, 3);
  EXPECT_TRUE(AbortSwitch::IsSet());
}

}  // namespace
}  // namespace velmo::loom
