/*
 * Checks the button hints shown to players with a pad, mostly by drawing them on a black screen
 * and counting the pixels that changed. The canvas collects registered hints until they are reset.
 * Once-shown hints are remembered in the player preferences by form and place, so they outlive the
 * form that showed them. SetUp clears that memory and opens a form, since each hint belongs to the
 * current form.
 */
#include "framework/forms/manager/form_manager_base.h"
#include "framework/input/canvas/canvas.h"
#include "framework/input/pad/joystick.h"
#include "framework/input/pad/steam_input_manager.h"
#include "framework/input/surface/touch_event.h"
#include "framework/input/surface/touch_option.h"
#include "framework/io/files/player_prefs.h"
#include "framework/resources/zuvareza.h"
#include "framework/settings/config.h"
#include "host/system/system.h"
#include "tests/framework/graphics/picture_test.h"

namespace velmo::loom {
namespace {

using Buttons = Joystick::Buttons;

class TestForms : public FormManagerBase {
 public:
  TestForms() = default;
};

// Differs from the fixture's form in type and id, so a place of the same name counts as another
// one here.
class OtherForm : public FormBase {
 public:
  OtherForm() : FormBase(2) {}
};

/// Screens that are played with a pad.
class PadHintsTest : public PictureTest {
 protected:
  static constexpr int kSide = 200, kMiddle = kSide / 2;

  static void SetUpTestSuite() {
    PictureTest::SetUpTestSuite();
    // Preferences are written during the tests, so they go to a temporary folder.
    host::System::SetDataFolder(testing::TempDir() + "/pad_hints");
    Config::LOOM_EDITOR = true;
    Config::editorPlatform_ = static_cast<int>(Platforms::x86);
    Config::LOWDEPTH_TEST = true;
    Canvas::GetInstance();
    Zuvareza::LoadResource();
  }
  void SetUp() override {
    Resize(kSide, kSide);
    // What earlier tests have shown is stored, and would otherwise keep hints away here.
    Joystick::ResetOnceButtons();
    Open(std::make_shared<FormBase>(1));
  }

  void Open(std::shared_ptr<FormBase> form) {
    form->SetProcessMode(FormBase::MODE_DRAW);
    forms_.Push(form);
    form->SetProcessMode(FormBase::MODE_DRAW);
  }
  template <typename Draw>
  int PixelsOf(Draw draw) {
    Clear();
    draw(*screen_);
    host::Renderer::Get().Flush();
    const Picture picture = ReadScreen();
    return static_cast<int>(std::ranges::count_if(picture.pixels, [](const host::Rgba& pixel) {
      // Opaque black is what a cleared screen holds, so each other pixel was painted by the
      // drawing.
      return pixel != host::Rgba{0, 0, 0, 255};
    }));
  }
  int HintPixels() {
    return PixelsOf([](Graphics& g) { Canvas::GetInstance().DrawJoystickButtons(g); });
  }
  bool ShowsOnce(std::u16string_view place) {
    // Each call stands for one frame: first the once-shown hints are updated, then the hint is
    // drawn.
    Joystick::UpdateOnceButtons();
    return PixelsOf([&](Graphics& g) {
             Joystick::ShowOnceButton(g, Buttons::A, kMiddle, kMiddle, place, 100);
           }) > 0;
  }

  TestForms forms_;
};

TEST_F(PadHintsTest, AHintShowsInThePaintsThatRegisterIt) {
  Canvas& canvas = Canvas::GetInstance();
  canvas.ResetJoystickButtonDraw();
  EXPECT_EQ(HintPixels(), 0);
  canvas.SetJoystickButtonDraw(2, 20, 20, 1, 50);
  const int one = HintPixels();
  EXPECT_GT(one, 0);
  // The same button and the same fourth argument move the registered hint instead of adding one,
  // so the pixel count stays. A different fourth argument adds a second hint.
  canvas.SetJoystickButtonDraw(2, kMiddle, kMiddle, 1, 50);
  EXPECT_EQ(HintPixels(), one) << "the same, elsewhere";
  canvas.SetJoystickButtonDraw(2, 20, 20, 2, 50);
  EXPECT_EQ(HintPixels(), 2 * one);
  canvas.ResetJoystickButtonDraw();
  EXPECT_EQ(HintPixels(), 0);
}

TEST_F(PadHintsTest, AOnceShownHintEndsWithItsScreenAndStaysAway) {
  EXPECT_TRUE(ShowsOnce(u"door"));
  EXPECT_TRUE(ShowsOnce(u"door")) << "as long as it is drawn";
  // The hint isn't used up by being drawn, which is why it showed twice. It is used up when its
  // form goes, and a new form of the same type finds it gone.
  forms_.Pop();
  Open(std::make_shared<FormBase>(1));
  EXPECT_FALSE(ShowsOnce(u"door"));
  EXPECT_TRUE(ShowsOnce(u"window"));
  Open(std::make_shared<OtherForm>());
  EXPECT_TRUE(ShowsOnce(u"door")) << "of another screen";
  Joystick::ResetOnceButtons();
  EXPECT_FALSE(PlayerPrefs::HasKey(u"@ONCE_BUTTONS2"));
  EXPECT_TRUE(ShowsOnce(u"window"));
}

TEST_F(PadHintsTest, DamagedLinesOfOnceShownHintsAreSkipped) {
  // The first line has too few fields, the second starts with no number, the third ends with none
  // and the fourth is empty. The last line is whole and must still be read, so "door" stays away
  // while "a" and "b" show.
  PlayerPrefs::SetString(u"@ONCE_BUTTONS2",
                         u"0\nx,FormBase_a,0\n0,FormBase_b,zero\n\n0,FormBase_door,0");
  EXPECT_TRUE(ShowsOnce(u"a"));
  EXPECT_TRUE(ShowsOnce(u"b"));
  EXPECT_FALSE(ShowsOnce(u"door"));
}

TEST_F(PadHintsTest, TheReviewButtonIsGoneOnceItWasUsed) {
  // An earlier use is remembered as well and would leave nothing to draw.
  SteamInputManager::ForgetReview();
  std::shared_ptr<TouchOption> option;
  const auto draw = [&](Graphics& g) {
    SteamInputManager::DrawReviewButton(
        g, kMiddle, kMiddle, Graphics::ANCHOR_CENTER, 1,
        [&](Graphics&, int, int, int, int, int, int, std::shared_ptr<TouchOption> touched) {
          // The button passes its touch option to this callback instead of to a surface. The test
          // keeps it, so that it can send the click itself.
          option = std::move(touched);
          return nullptr;
        });
  };
  EXPECT_GT(PixelsOf(draw), 0);
  ASSERT_TRUE(option);
  TouchEvent click;
  click.type = TouchEvent::TYPE_CLICK;
  option->onTouchEvent(click);
  EXPECT_EQ(PixelsOf(draw), 0);
}

TEST_F(PadHintsTest, WhitePicturesAreTurnedDark) {
  // One picture is all white, the other has a single red pixel. That pixel is enough to leave the
  // whole picture as it was, white part included.
  const auto white = MakeImage("##\n"), colored = MakeImage("#r\n");
  SteamInputManager::Button::CreateVisibility(*white);
  SteamInputManager::Button::CreateVisibility(*colored);
  EXPECT_EQ(Read(*white).ToText(), "..\n");
  EXPECT_EQ(Read(*colored).ToText(), "#r\n");
}

}  // namespace
}  // namespace velmo::loom
