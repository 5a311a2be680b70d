/*
 * Checks how keys, the mouse wheel and presses made by the program become the key state of the
 * canvas. A test reports raw input to the host, lets a step pass with Frame and then asks the
 * canvas, which answers in different ways: whether a key is held, whether it was just pressed,
 * whether it repeats, or the bits of the whole state. Asking is not free of effects: it uses up a
 * press, and it tells the wheel which keys to move. Order therefore matters even among the checks.
 */
#include <thread>

#include "tests/framework/input/canvas_fixture.h"

namespace velmo::loom {
namespace {

using host::Input;
using host::Key;
using CanvasKeysTest = CanvasFixture;

TEST_F(CanvasKeysTest, KeysOfTheKeyboardStandForHandsetKeys) {
  // Several keys may stand for one handset key, as Return and Space do for Select.
  const std::pair<Key, Keys> cases[] = {
      {host::DigitKey(0), Keys::Num0},
      {host::KeypadKey(9), Keys::Num9},
      {Key::kAsterisk, Keys::Asterisk},
      {Key::kKeypadDivide, Keys::Pound},
      {Key::kW, Keys::Up},
      {Key::kLeft, Keys::Left},
      {Key::kReturn, Keys::Select},
      {Key::kSpace, Keys::Select},
      {Key::kLeftShift, Keys::Soft1},
      {Key::kRightShift, Keys::Soft2},
      {Key::kF11, Keys::Soft3},
      {Key::kC, Keys::Soft4},
      {Key::kBackspace, Keys::BBack},
  };
  for (const auto& [code, key] : cases) {
    Input::ReportKey(code, true);
    Frame();
    EXPECT_EQ(canvas_.GetKeyState(), MaskOf(key)) << "key " << static_cast<int>(code);
    EXPECT_TRUE(canvas_.CheckPhysicalKey());
    Input::ReportKey(code, false);
    Frame();
    // The state has one step more to become empty, and the next case begins with no key held.
    Frame();
    EXPECT_EQ(canvas_.GetKeyState(), 0) << "key " << static_cast<int>(code);
  }
}

TEST_F(CanvasKeysTest, KeysThatMeanTheSameArePressedOnce) {
  Input::ReportKey(Key::kW, true);
  Frame();
  EXPECT_TRUE(canvas_.CheckKeyPulse(Keys::Up));
  // Up is held through W already, so a second key for it is no new press.
  Input::ReportKey(Key::kUp, true);
  Frame();
  EXPECT_FALSE(canvas_.CheckKeyPulse(Keys::Up));
  // The key counts as held until the last of its two keys is up.
  Input::ReportKey(Key::kW, false);
  Frame();
  EXPECT_TRUE(canvas_.CheckKeyState(Keys::Up));
  Input::ReportKey(Key::kUp, false);
  Frame();
  EXPECT_FALSE(canvas_.CheckKeyState(Keys::Up));
}

TEST_F(CanvasKeysTest, SoftKeysStandForTheUpperShoulderButtonsOfAPad) {
  // F12 gives the right one of the two shoulder buttons, and the left one must stay untouched.
  Input::ReportKey(Key::kF12, true);
  Frame();
  EXPECT_FALSE(canvas_.CheckKeyPulse(Keys::ZL));
  EXPECT_TRUE(canvas_.CheckKeyPulse(Keys::ZR));
  EXPECT_FALSE(canvas_.CheckKeyPulse(Keys::ZR)) << "the press is used up";
  // A pad's buttons share the digits' bits, but digits don't press them.
  Input::ReportKey(host::DigitKey(0), true);
  Frame();
  EXPECT_FALSE(canvas_.CheckKeyState(Keys::A));
}

TEST_F(CanvasKeysTest, AGuardHidesKeysForItsTime) {
  canvas_.SetInputGuard(40);
  // The key goes down while the guard is on and stays down past its end, so its state comes back
  // but its press doesn't.
  Input::ReportKey(Key::kUp, true);
  Frame();
  EXPECT_FALSE(canvas_.CheckKeyState(Keys::Up));
  EXPECT_NE(canvas_.GetKeyState(), 0) << "the keys themselves are not forgotten";
  // The guard of 40 milliseconds runs in real time, so the test has to outwait it.
  std::this_thread::sleep_for(std::chrono::milliseconds(50));
  Frame();
  EXPECT_TRUE(canvas_.CheckKeyState(Keys::Up));
  EXPECT_FALSE(canvas_.CheckKeyPulse(Keys::Up)) << "a press during the guard is lost";

  canvas_.SetInputGuard(15000);
  EXPECT_TRUE(canvas_.CheckKeyState(Keys::Up)) << "longer guards are dropped";

  // This guard is given no time. It hides the key that is held now, and a release followed by a
  // new click brings the key back.
  canvas_.SetInputGuardKey();
  EXPECT_FALSE(canvas_.CheckKeyState(Keys::Up));
  Input::ReportKey(Key::kUp, false);
  Frame();
  canvas_.KeyClick(Keys::Up);
  Frame();
  EXPECT_TRUE(canvas_.CheckKeyState(Keys::Up));
}

TEST_F(CanvasKeysTest, BackAndMenuKeysPressTheSoftKeyThatSaysSo) {
  canvas_.SetSoftLabel(u"メニュー", u"BACK");
  EXPECT_EQ(canvas_.GetShowBackSoftKey(), -1) << "labels show from the next step on";
  // Takes over the labels set above; until then the canvas finds no key for going back.
  canvas_.UpdateSoftLabel();
  EXPECT_EQ(canvas_.GetShowBackSoftKey(), Canvas::KEY_SOFT2);
  EXPECT_EQ(canvas_.GetShowMenuSoftKey(), Canvas::KEY_SOFT1);

  // Escape presses two keys at once: the soft key whose label means back, here the second, and
  // Back itself.
  Input::ReportKey(Key::kEscape, true);
  Frame();
  EXPECT_TRUE(canvas_.CheckKeyPulse(Keys::Soft2));
  EXPECT_TRUE(canvas_.CheckKeyPulse(Keys::Back));
  // M goes the same way to the soft key labelled as the menu.
  Input::ReportKey(Key::kM, true);
  Frame();
  EXPECT_TRUE(canvas_.CheckKeyPulse(Keys::Soft1));
}

TEST_F(CanvasKeysTest, ASoftKeyPressedByTheBackKeyIsReleasedWithIt) {
  canvas_.SetSoftLabel(u"", u"", u"戻る");
  canvas_.UpdateSoftLabel();
  Input::ReportKey(Key::kEscape, true);
  Frame();
  Frame();
  // Still held in the second step, as long as Escape is down.
  EXPECT_TRUE(canvas_.CheckKeyState(Keys::Soft3));
  // No key of its own stands behind this press of Soft3, so it would hang if the release of Escape
  // didn't end it.
  Input::ReportKey(Key::kEscape, false);
  Frame();
  EXPECT_FALSE(canvas_.CheckKeyState(Keys::Soft3));
}

TEST_F(CanvasKeysTest, LabelsMeanBackInAnyLetterCaseUntilTheyAreUnregistered) {
  canvas_.SetSoftLabel(u"Leave", u"");
  canvas_.UpdateSoftLabel();
  // Both spellings are one entry: a single unregistering in a third spelling removes it.
  canvas_.RegistBackSoftLabel(u"LEAVE");
  canvas_.RegistBackSoftLabel(u"leave");
  EXPECT_EQ(canvas_.GetShowBackSoftKey(), Canvas::KEY_SOFT1);
  canvas_.UnregistBackSoftLabel(u"Leave");
  EXPECT_EQ(canvas_.GetShowBackSoftKey(), -1);
}

TEST_F(CanvasKeysTest, DisabledKeysCanStillBePressedByTheProgram) {
  canvas_.SetDisableKeyBits(Canvas::KEY_SELECT);
  Input::ReportKey(Key::kReturn, true);
  Frame();
  EXPECT_FALSE(canvas_.CheckKeyState(Keys::Select));
  // The disabled bits hold back the keyboard, while a press by the program passes.
  canvas_.KeyDown(Keys::Select, true);
  Frame();
  EXPECT_TRUE(canvas_.CheckKeyPulse(Keys::Select));
  // Return is still down, but as a disabled key it doesn't count, and neither does the program's
  // press.
  EXPECT_FALSE(canvas_.CheckPhysicalKey());
  canvas_.KeyUp(Keys::Select);
  // The bits would otherwise stay set for whoever uses the canvas next.
  canvas_.SetDisableKeyBits(0);
}

TEST_F(CanvasKeysTest, TheWheelMovesWhatTheScreenAskedAbout) {
  struct {
    Keys asked;
    float notches;
    Keys key;
  } const cases[] = {{Keys::Down, -1, Keys::Down},
                     {Keys::Down, 1, Keys::Up},
                     {Keys::Left, -1, Keys::Right},
                     {Keys::Left, 1, Keys::Left}};
  for (const auto& c : cases) {
    // Asking for a key chooses the wheel's direction. After Down a notch of -1 gives Down and 1
    // gives Up; after Left, -1 gives Right and 1 gives Left.
    canvas_.CheckKeyRepeat(c.asked);
    Input::ReportWheel(c.notches);
    Frame();
    EXPECT_EQ(canvas_.GetKeyState(), MaskOf(c.key));
    EXPECT_TRUE(canvas_.CheckKeyRepeat(c.key));
    // As long as the wheel turns, every step repeats.
    Input::ReportWheel(c.notches);
    Frame();
    EXPECT_TRUE(canvas_.CheckKeyRepeat(c.key));
    // A step without the wheel lets its press end before the next case.
    Frame();
    // Any key ends the wheel's hold on left and right.
    Input::ReportKey(Key::kTab, true);
    Frame();
    Input::ReportKey(Key::kTab, false);
    Frame();
  }
}

TEST_F(CanvasKeysTest, PartsOfANotchMoveARowOnceTheyMakeAWholeOne) {
  int rows = 0;
  for (int part = 0; part < 20; ++part) {
    // Asked before each part as a screen would, so that the wheel keeps moving rows.
    canvas_.CheckKeyRepeat(Keys::Down);
    Input::ReportWheel(-0.1f);
    Frame();
    rows += canvas_.CheckKeyRepeat(Keys::Down);
  }
  // Twenty parts of a tenth make two whole notches, and the eighteen other steps must move
  // nothing.
  EXPECT_EQ(rows, 2);

  // If the half notch down were kept, -0.5 + 1 would leave 0.5, too little for a row. Turning
  // round drops it, so the full notch moves up.
  for (const float notches : {-0.5f, 1.0f}) {
    canvas_.CheckKeyRepeat(Keys::Down);
    Input::ReportWheel(notches);
    Frame();
  }
  EXPECT_TRUE(canvas_.CheckKeyRepeat(Keys::Up)) << "what is left of the way down counts no more";
}

TEST_F(CanvasKeysTest, TheWheelMovesNothingUntilANewScreenHasAsked) {
  const auto turnWheel = [this] {
    Input::ReportWheel(-1);
    Frame();
    return canvas_.GetKeyState();
  };
  canvas_.CheckKeyRepeat(Keys::Left);
  EXPECT_EQ(turnWheel(), Canvas::KEY_RIGHT);
  // Asked once more, so that the clearing alone can be why the wheel then moves nothing.
  canvas_.CheckKeyRepeat(Keys::Left);
  canvas_.ClearKeyBuffer();  // as whenever the screens change
  EXPECT_EQ(turnWheel(), 0);
  canvas_.CheckKeyRepeat(Keys::Down);
  EXPECT_EQ(turnWheel(), Canvas::KEY_DOWN);
}

TEST_F(CanvasKeysTest, TheCursorModeTakesTheKeysThatMoveTheCursor) {
  // The call switches the cursor mode on, and the same call below switches it off.
  canvas_.ChangeControllerType();
  EXPECT_TRUE(canvas_.IsScreenCursor());
  Input::ReportKey(Key::kLeft, true);
  Input::ReportKey(Key::kC, true);
  Frame();
  // Left now moves the cursor and is missing from the state, while C still comes through as a soft
  // key.
  EXPECT_EQ(canvas_.GetKeyState(), Canvas::KEY_SOFT4);
  canvas_.ChangeControllerType();
  // Outside the mode there is no cursor position at all, rather than an old one.
  EXPECT_FALSE(canvas_.GetScreenCursor().has_value());
}

}  // namespace
}  // namespace velmo::loom
