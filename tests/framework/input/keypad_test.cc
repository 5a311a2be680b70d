/*
 * Checks how a keypad turns presses into held keys, pulses, repeats and double presses. Presses
 * and releases take effect at DecideKeyState, which latches them, and intervals are counted in
 * latches, not in seconds. Play runs a whole history through a fresh keypad and asks one question
 * after each latch, so each letter of the history lines up with one letter of the answers.
 */
#include "framework/input/keypad.h"

#include <gtest/gtest.h>

#include <functional>

namespace velmo::loom {
namespace {

constexpr int kUp = MaskOf(Keys::Up), kRight = MaskOf(Keys::Right);

/// Plays a history, one letter a latch, and notes the answer after each: "." is no key, "u" up,
/// "r" right, "b" both.
std::string Play(const std::string& history, const std::function<bool(Keypad&)>& question) {
  Keypad keypad;
  std::string answers;
  for (const char held : history) {
    // Both keys are let go and those still held are pressed again before the latch. A key held
    // over two letters therefore counts as held on, not as pressed anew.
    keypad.ReleasePhysical(kUp | kRight);
    if (held == 'u' || held == 'b') keypad.PressPhysical(kUp, true);
    if (held == 'r' || held == 'b') keypad.PressPhysical(kRight, true);
    keypad.DecideKeyState();
    answers += question(keypad) ? 'y' : '-';
  }
  return answers;
}

TEST(KeypadTest, AKeyHeldAloneRepeatsAfterItsInterval) {
  struct {
    int interval;
    std::string history, answers;
  } const cases[] = {
      {10, "uuuuuuuuuuuu", "y---------yy"},
      {3, "uuuuu.uu", "y--yy-y-"},
      {1, "uuu", "yyy"},
      {3, "ubuuuuu", "y----yy"},  // another key stops it
      {2, "rrbbb", "--y--"},      // a press is always answered
  };
  for (const auto& c : cases) {
    EXPECT_EQ(Play(c.history, [&](Keypad& k) { return k.CheckKeyRepeat(kUp, c.interval); }),
              c.answers)
        << c.history;
  }
}

TEST(KeypadTest, ASecondPressSoonAfterTheFirstIsADoublePress) {
  struct {
    int interval;
    std::string history, answers;
  } const cases[] = {
      {4, "u.u", "--y"},         {4, "u....u", "-----y"},
      {4, "u.....u", "-------"}, {4, "ur.u", "----"},  // another key between the two
      {4, "u.uu", "--y-"},       {0, "u.u", "---"},
  };
  for (const auto& c : cases) {
    EXPECT_EQ(Play(c.history, [&](Keypad& k) { return k.CheckKeyDouble(kUp, c.interval); }),
              c.answers)
        << c.history;
  }
}

TEST(KeypadTest, TheHistoryGoesOnAfterSixtyLatches) {
  const std::string longRest(58, '.');
  // The press falls on latch 59 and its repeats on latches 62 and 63, so the interval spans the
  // sixtieth latch.
  EXPECT_EQ(Play(longRest + "uuuuu", [](Keypad& k) { return k.CheckKeyRepeat(kUp, 3); }),
            std::string(58, '-') + "y--yy");
}

TEST(KeypadTest, APressIsAnsweredOnceUnlessOnlyLookedAt) {
  Keypad keypad;
  keypad.Click(kUp, false);
  keypad.DecideKeyState();
  EXPECT_TRUE(keypad.GetKeyPulse(kUp));
  // GetKeyPulse leaves the pulse in place, while CheckKeyPulse uses it up. The held state is
  // separate and outlasts both.
  EXPECT_TRUE(keypad.GetKeyPulse(kUp));
  EXPECT_TRUE(keypad.CheckKeyPulse(kUp));
  EXPECT_FALSE(keypad.CheckKeyPulse(kUp));
  EXPECT_TRUE(keypad.CheckKeyState(kUp));
  keypad.DecideKeyState();
  EXPECT_FALSE(keypad.CheckKeyState(kUp)) << "a click lasts one latch";

  keypad.PressBack();
  keypad.DecideKeyState();
  EXPECT_TRUE(keypad.GetKeyPulse(MaskOf(Keys::Back)));
  EXPECT_FALSE(keypad.GetKeyPulse(MaskOf(Keys::Back))) << "the back press is used up by a look";
}

TEST(KeypadTest, TheLabelledSoftKeysActOnceAPress) {
  Keypad keypad;
  keypad.Press(MaskOf(Keys::Soft1) | MaskOf(Keys::Soft3), true, false);
  keypad.DecideKeyState();
  EXPECT_EQ(keypad.GetKeyState(), MaskOf(Keys::Soft1) | MaskOf(Keys::Soft3));
  // Neither key was released. Soft1 still drops out at the next latch, while Soft3 stays held.
  keypad.DecideKeyState();
  EXPECT_EQ(keypad.GetKeyState(), MaskOf(Keys::Soft3));
}

TEST(KeypadTest, APressWithoutPulseIsOnlyHeld) {
  Keypad keypad;
  // The second argument decides whether the press gives a pulse. Without it, the key is held but
  // never answers as newly pressed.
  keypad.Press(kUp, false, false);
  keypad.DecideKeyState();
  EXPECT_TRUE(keypad.CheckKeyState(kUp));
  EXPECT_FALSE(keypad.CheckKeyPulse(kUp));
  EXPECT_FALSE(keypad.IsPhysicalInput());
}

}  // namespace
}  // namespace velmo::loom
