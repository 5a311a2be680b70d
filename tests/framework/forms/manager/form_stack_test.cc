/*
 * Checks the order of forms on the stack and the life of a form from Init through Update to
 * Finish. Forms are called by letters and kept in known_, so a test can push the same one again or
 * give it code to run in a step. Pushing, popping and changing forms mostly take effect in the
 * next Update, and the recorded steps show in which order. A form counts as alive only after it
 * has started, which decides where others may be placed and who gets events.
 */
#include "tests/framework/forms/forms_fixture.h"

namespace velmo::loom {
namespace {

class FormStackTest : public FormsTest {
 protected:
  /// The stack from the bottom up, of forms called by a letter.
  std::string Stack() {
    // Forms are recognised by pointer, so one that was not made through Push doesn't appear in the
    // result.
    std::string names;
    for (int i = 0; i < forms_.GetFormsNum(); ++i) {
      for (const auto& [name, form] : known_) {
        if (form.get() == forms_.GetForm(i)) names += name;
      }
    }
    return names;
  }
  FormBase* Push(char name, char position = 0, bool before = false) {
    // Makes the form on first use and takes the same one later. The reference stays valid while
    // known_ is read again below, because a std::map doesn't move its entries when it grows.
    auto& form = known_[name];
    if (!form) form = Form(std::string(1, name));
    forms_.Push(position ? known_[position].get() : nullptr, form, before);
    return form.get();
  }

  std::map<char, std::shared_ptr<RecordingForm>> known_;
};

// A place next to a form counts only when that form has started. As c is still waiting, e, wanted
// after it, goes to the top and f, wanted before it, goes to the bottom.
TEST_F(FormStackTest, AFormGoesNextToALivingOneElseToTheEnd) {
  Push('a');
  Push('b');
  Update();
  Push('c', 'a');
  EXPECT_EQ(Stack(), "acb");
  Push('d', 'b', true);
  EXPECT_EQ(Stack(), "acdb");
  Push('e', 'c');  // c has not started yet
  EXPECT_EQ(Stack(), "acdbe");
  Push('f', 'c', true);
  EXPECT_EQ(Stack(), "facdbe");
}

TEST_F(FormStackTest, AFormThatIsThereMovesAndDoesNotStartAnew) {
  FormBase* a = Push('a');
  Push('b');
  Frame();
  Push('a');
  EXPECT_EQ(Stack(), "ba");
  EXPECT_TRUE(a->IsAlive());
  // No Init here: the form only moved. After Pop and a frame it has finished, and pushing it then
  // starts it again.
  EXPECT_EQ(Update(), "a.Update");
  forms_.Pop(a);
  Frame();
  Push('a');
  EXPECT_EQ(Update(), "a.Init a.Update");
}

TEST_F(FormStackTest, APoppedFormStaysUntilItHasFinishedAndTheNextOneGoesOnAtOnce) {
  Push('a');
  const FormBase* b = Push('b');
  known_['a']->SetSoftLabel(u"left", u"");
  Update();
  EXPECT_EQ(Draw(), "a.Draw b.Draw");
  // Finish succeeds on its third try. The first update uses two tries and the second one the last,
  // after which a is updated in that same frame and its soft label comes back.
  known_['b']->during["Finish"] = [tries = 0]() mutable { return ++tries == 3; };
  forms_.Pop();
  EXPECT_EQ(forms_.GetTopForm(), b);
  EXPECT_EQ(Update(), "b.Finish b.Finish");  // each frame looks twice
  EXPECT_EQ(Update(), "b.Finish a.Update");
  EXPECT_EQ(Canvas::GetInstance().GetSoftLabelL(), u"left");
  forms_.Pop();
  Update();
  EXPECT_EQ(forms_.GetTopForm(), nullptr);
  forms_.Pop();  // nothing happens
}

TEST_F(FormStackTest, FormsThatStartMayPushOthersAndArePatient) {
  Push('a');
  // Init returning false means "not ready" and is tried again in the same frame. The b pushed on
  // the second try starts and is updated at once, and a, no longer on top, gets no update.
  known_['a']->during["Init"] = [this, tries = 0]() mutable {
    if (++tries == 1) return false;
    Push('b');
    return true;
  };
  EXPECT_EQ(Update(), "a.Init a.Init b.Init b.Update");
}

TEST_F(FormStackTest, ChangingTheScreenFinishesAllOthers) {
  for (const char name : {'a', 'b', 'c'}) Push(name);
  Frame();
  // One from below goes on as it is.
  forms_.ChangeCurrentForm(known_['b'], false);
  // The others finish from the top down, and b is already alive, so it gets no Init.
  EXPECT_EQ(Update(), "c.Finish a.Finish b.Update");
  // The one whose code asks for it starts anew.
  known_['b']->during["Update"] = [this, asked = false]() mutable {
    // The exchange lets the change be asked for only once; otherwise b would start anew with each
    // update.
    return std::exchange(asked, true) || forms_.ChangeCurrentForm(known_['b'], false);
  };
  // The next update waits for this paint.
  Draw();
  EXPECT_EQ(Update(), "b.Update b.Init b.Update");
  forms_.ChangeCurrentForm(known_['a'], false);
  // Form a finished at the first change, so it has to start again.
  EXPECT_EQ(Update(), "b.Finish a.Init a.Update");
}

TEST_F(FormStackTest, DialogsGoUpToTheTopmostMainWindow) {
  for (const char name : {'a', 'b', 'c', 'd'}) Push(name);
  // Takes away the two upper main windows, which makes b the topmost one. The removal stops there
  // and leaves a and b.
  known_['c']->isMainWindow = known_['d']->isMainWindow = false;
  Update();
  forms_.RemoveAllDialogs();
  Update();
  EXPECT_EQ(Stack(), "ab");
}

TEST_F(FormStackTest, EventsAndTheBackKeyGoFromTheTopToWhoTakesThem) {
  for (const char name : {'a', 'b', 'c'}) Push(name);
  Update();
  Push('d');  // has not started yet
  // These two pass the event on. It goes from c to b, which takes it, so a never sees it, and d
  // gets nothing because it has not started.
  known_['a']->during["Event"] = known_['c']->during["Event"] = [] { return false; };
  forms_.ProcessEvent(AppEvent(AppEventType::Exit));
  EXPECT_EQ(steps_.Take(), "c.Event b.Event");
  forms_.ProcessEvent(AppEvent(AppEventType::Exit));
  EXPECT_EQ(steps_.Take(), "");  // the end comes only once

  // The argument false keeps the question about leaving from being asked, even though no form
  // takes the key. Later b takes it once, and only when nobody does is the question due.
  forms_.ProcessBackKey(false);
  EXPECT_FALSE(forms_.CheckShowTerminationDialog());
  known_['b']->takesBack = true;
  forms_.ProcessBackKey();
  EXPECT_FALSE(forms_.CheckShowTerminationDialog());
  known_['b']->takesBack = false;
  forms_.ProcessBackKey();
  EXPECT_TRUE(forms_.CheckShowTerminationDialog());
}

}  // namespace
}  // namespace velmo::loom
