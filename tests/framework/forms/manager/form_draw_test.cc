/*
 * Checks which forms of the stack are painted and which of them take touches. Open builds a stack
 * from a short string, one letter for a form from the bottom up, and the recorded steps then show
 * what was drawn and in which order. The tests also cover a paint that is skipped and one that
 * throws, after which the next paint must work as usual.
 */
#include <algorithm>

#include "tests/framework/forms/forms_fixture.h"

namespace velmo::loom {
namespace {

class FormDrawTest : public FormsTest {
 protected:
  /// Main windows are in capitals; "-" behind one lets the lower ones show.
  void Open(std::string_view names) {
    for (size_t i = 0; i < names.size(); ++i) {
      // A dash is no form of its own; it was already read as a mark on the letter before it.
      if (names[i] == '-') continue;
      const auto form = Form(std::string(1, names[i]));
      form->isMainWindow = std::isupper(names[i]);
      form->showsLower = i + 1 < names.size() && names[i + 1] == '-';
      forms_.Push(form);
    }
    // Starts the forms and uses up their first steps, so later calls report only their own.
    Frame();
  }
};

TEST_F(FormDrawTest, TheTopFormAndAllMainWindowsAreDrawn) {
  struct Case {
    std::string_view stack, drawn;
  };
  // In "Abc" the b is neither on top nor a main window and stays hidden. In "abc-" the c lets b
  // show, but b has no dash, so a stays hidden. In "ab-c-" the chain goes on down to a.
  for (const Case& c :
       {Case{"Ab", "A.Draw b.Draw"}, Case{"Abc", "A.Draw c.Draw"}, Case{"abc", "c.Draw"},
        Case{"abc-", "b.Draw c.Draw"}, Case{"ab-c-", "a.Draw b.Draw c.Draw"}}) {
    Open(c.stack);
    EXPECT_EQ(Draw(), c.drawn) << c.stack;
    forms_.DrawAllForms();
    // Each recorded step contains one dot, so the dots count the forms drawn. For "ab-c-" that is
    // 5 characters less 2 dashes, which makes 3.
    EXPECT_EQ(static_cast<size_t>(std::ranges::count(Draw(), '.')),
              c.stack.size() - static_cast<size_t>(std::ranges::count(c.stack, '-')));
    EXPECT_EQ(Draw(), c.drawn) << "only one paint shows all";
    forms_.RemoveAllForms();
    // Lets the removed forms finish, so the next case starts with an empty stack.
    Update();
  }
}

TEST_F(FormDrawTest, OnlyTheTopFormTakesTouches) {
  Open("AB");
  ASSERT_EQ(surface_->GetComponentLength(), 1);
  // Both forms are drawn, but only one area is left, and its value is the letter of its form.
  EXPECT_EQ(surface_->GetComponent(0)->value, 'B');
}

TEST_F(FormDrawTest, ASkippedPaintShowsNothingAndTakesNoTouches) {
  Open("A");
  forms_.DrawSkip();
  // The form is still updated; only its paint is left out, and its touch area with it.
  EXPECT_EQ(Frame(), "A.Update | ");
  EXPECT_EQ(surface_->GetComponentLength(), 0);
  EXPECT_EQ(Frame(), "A.Update | A.Draw");
}

TEST_F(FormDrawTest, APaintThatFailedDoesNotKeepTheNextFromShowing) {
  Open("A");
  surface_->fails = true;
  EXPECT_THROW(forms_.OnDraw(), std::runtime_error);
  surface_->fails = false;
  EXPECT_EQ(Draw(), "A.Draw");
}

}  // namespace
}  // namespace velmo::loom
