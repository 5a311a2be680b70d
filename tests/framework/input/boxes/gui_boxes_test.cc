/*
 * Runs message and input boxes inside a started application and checks which number they answer
 * with. A test opens a box, sends it keys through the canvas or events through the window, and
 * reads the result once the box has ended. IsEndGUI does more than ask: it lets the box take the
 * step in which it sees a key, so Press has to call it after each one.
 */
#include "framework/input/boxes/gui_boxes.h"

#include "framework/input/canvas/canvas.h"
#include "host/gpu/renderer.h"
#include "tests/framework/app/application_fixture.h"

namespace velmo::loom {
namespace {

class GuiBoxesTest : public ApplicationTest {
 protected:
  GuiBoxesTest() {
    // The hook runs while the application is created, so it has to be in place before Start.
    app_->during["OnCreate"] = [] { Config::GUI_INPUTPANEL = true; };
    Start();
  }

  /// Presses a key, as seen by the next step of the box.
  bool Press(Keys key) {
    Canvas::GetInstance().SetInputGuard(0);  // a box that closed just now would hold keys back
    Canvas::GetInstance().KeyClickImmediate(key);
    return app_->IsEndGUI();
  }
  /// A click at pixels from the top left, as the events that the host makes of it.
  void Click(float x, float y) {
    for (const auto kind : {host::GuiEvent::Kind::kPointerDown, host::GuiEvent::Kind::kPointerUp}) {
      Gui({.kind = kind, .position = {x, y}});
    }
  }
};

TEST_F(GuiBoxesTest, KeysChooseAMessagesAnswer) {
  app_->StartGUI_Dialog(3, u"Sure?", u"All will be lost.", u"");
  EXPECT_EQ(app_->GuiMode(), IApplication::GUI_MODE_DIALOG);
  // Arrows move the choice and leave the box open; Select ends it with the answer they stopped at.
  EXPECT_FALSE(Press(Keys::Left));
  EXPECT_FALSE(Press(Keys::Right));
  EXPECT_FALSE(Press(Keys::Right));
  EXPECT_TRUE(Press(Keys::Select));
  EXPECT_EQ(app_->GetGUI_Result(), 8);
  // The end may be asked about again after it was reported.
  EXPECT_TRUE(app_->IsEndGUI());
}

TEST_F(GuiBoxesTest, KeysMoveThroughAnInputBox) {
  app_->StartGUI_Input(u"Name", u"Ann", 0, u"OK", u"Cancel");
  EXPECT_FALSE(Press(Keys::Right)) << "nothing while the text has the focus";
  // Select ends the box straight from the text, with the result 1.
  EXPECT_TRUE(Press(Keys::Select));
  EXPECT_EQ(app_->GetGUI_Result(), 1);
  EXPECT_EQ(app_->GetGUI_InputText(), u"Ann");
  app_->StartGUI_Input(u"Name", u"Ann", 0, u"OK", u"Cancel");
  // Down leaves the text for a button, so the same Select now gives 2.
  EXPECT_FALSE(Press(Keys::Down));
  EXPECT_TRUE(Press(Keys::Select));
  EXPECT_EQ(app_->GetGUI_Result(), 2);
}

TEST_F(GuiBoxesTest, TypingAndClickingWorkInTheWindow) {
  app_->StartGUI_Input(u"Name", u"", 0, u"OK", u"Cancel");
  Draw();
  Gui({.kind = host::GuiEvent::Kind::kText, .text = u"島"});
  EXPECT_EQ(app_->GetGUI_InputText(), u"島");
  Click(240 + 60, 400 + 127 - 30);  // the right one of two buttons, twice the logical size
  // The click gives the same number as Select did from the text.
  EXPECT_EQ(app_->GetGUI_Result(), 1);
  EXPECT_TRUE(app_->IsEndGUI());
}

TEST_F(GuiBoxesTest, TheScreenBelowIsDrawnForEveryEventWhileABoxIsOpen) {
  app_->StartGUI_Dialog(0, u"", u"", u"");
  Draw();
  // One Draw brings two events here, and the application draws its screen for both.
  EXPECT_THAT(TakeSteps(), testing::ElementsAre("OnDraw", "OnDraw"));
}

TEST_F(GuiBoxesTest, TheEndOfALongMessageIsReachedByScrolling) {
  const auto pictureOf = [&](std::u16string_view lastLine, float notches) {
    // Forty line breaks push the last line out of the visible part.
    app_->StartGUI_Dialog(0, u"News", std::u16string(40, u'\n').append(lastLine), u"");
    Gui({.kind = host::GuiEvent::Kind::kScroll, .scroll = notches});
    host::Renderer& renderer = host::Renderer::Get();
    renderer.SetTarget(host::Screen::Target());
    renderer.LoadPixelView();
    // What an earlier picture left behind would make the comparison fail, so each begins on black.
    renderer.Clear({.color = true, .depth = true, .stencil = true}, host::kBlack);
    Draw();
    return host::Screen::ReadPixels();
  };
  // Unscrolled, the last lines are out of sight and their difference can't show.
  EXPECT_TRUE(pictureOf(u"one", 0) == pictureOf(u"another", 0));
  // A hundred notches go far beyond the text, yet its last line is still in view, so the scrolling
  // stops at the end.
  EXPECT_FALSE(pictureOf(u"one", -100) == pictureOf(u"another", -100));
  // The box is still open here; the program closes it and names the result itself.
  app_->EndGUI_DialogButton(7);
  EXPECT_EQ(app_->GetGUI_Result(), 7);
}

}  // namespace
}  // namespace velmo::loom
