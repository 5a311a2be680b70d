/*
 * Drives the message, input and language boxes with made-up events and checks their answers, then
 * the line breaking and pictures they are drawn with. Each event goes through `Take`, which runs
 * one step of a box; `Press` and `Type` put a layout step before it. The last tests go through
 * `DesktopDevice` instead, where no box is shown and the answer is either a default or one set in
 * `BoxAnswers`.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "host/device/box_answers.h"
#include "host/device/box_skin.h"
#include "host/device/box_style.h"
#include "host/device/desktop_device.h"
#include "host/device/input_box.h"
#include "host/device/language_box.h"
#include "host/device/message_box.h"
#include "host/files/files.h"
#include "host/files/packaged.h"
#include "host/gpu/context.h"
#include "host/window/screen.h"
#include "tests/support/new_folder.h"

namespace host {
namespace {

class BoxesTest : public testing::Test {
 protected:
  static void SetUpTestSuite() { HeadlessContext::Ensure(); }
  // The tests that click count on this size: x 170 lies in the right half, x 70 in the left, and y
  // runs over the 320 of the height.
  void SetUp() override { Screen::SetResolution(240, 320); }
  // The scripted answers are shared by the whole program, so any left over would reach the next
  // test.
  void TearDown() override { BoxAnswers::Set({}); }

  /// True once the box is done.
  template <typename Box>
  static bool Take(Box& box, GuiEvent event) {
    // The event is current for as long as `step` lives, so it needs a name that lasts until the
    // box has run.
    const GuiStep step(std::move(event));
    return box.Step();
  }
  template <typename Box>
  static bool Press(Box& box, Key key, bool repeat = false) {
    // What the layout step returns is dropped; only the step with the key tells whether the box is
    // done.
    Take(box, {.kind = GuiEvent::Kind::kLayout});
    return Take(box, {.kind = GuiEvent::Kind::kKeyDown, .key = key, .repeat = repeat});
  }
  template <typename Box>
  static bool Type(Box& box, GuiEvent::Kind kind, std::u16string text) {
    Take(box, {.kind = GuiEvent::Kind::kLayout});
    return Take(box, {.kind = kind, .text = std::move(text)});
  }

  static MessageBox Ask(int type, const OptionalText& labels = std::nullopt) {
    return MessageBox(type, u"title", u"text", MessageBox::ChoicesOf(type, labels));
  }
};

// The first button has the focus, and moving left from it comes out at the last: with type 4, Left
// and Return give 2. D and A move like the arrows, Z and Space press like Return, and Backspace
// gives up like Escape. With the labels a, b and c the result is the button's place from 0, so two
// Tabs give 2.
TEST_F(BoxesTest, AnAnswerIsChosenByKeys) {
  const struct {
    int type;
    OptionalText labels;
    std::vector<Key> keys;
    int result;
  } cases[] = {
      {0, {}, {Key::kReturn}, 1},
      {2, u"retry,report", {Key::kRight, Key::kReturn}, 1},
      {3, {}, {Key::kReturn}, 4},
      {3, {}, {Key::kRight, Key::kReturn}, 8},
      {3, {}, {Key::kEscape}, 8},
      {4, {}, {Key::kLeft, Key::kReturn}, 2},
      {4, {}, {Key::kEscape}, 2},
      {9, u"a,b,c", {Key::kTab, Key::kTab, Key::kReturn}, 2},
      {3, {}, {Key::kBackspace}, 8},
      {3, {}, {Key::kD, Key::kZ}, 8},
      {3, {}, {Key::kD, Key::kA, Key::kSpace}, 4},
  };
  for (const auto& test : cases) {
    MessageBox box = Ask(test.type, test.labels);
    // Every key but the last must leave the box open. Keys are compared by value, so the last key
    // of a case must not occur earlier in it.
    for (const Key key : test.keys) EXPECT_EQ(Press(box, key), key == test.keys.back());
    EXPECT_EQ(box.Result(), test.result);
  }
}

TEST_F(BoxesTest, ACautiousQuestionStartsOnItsSecondButton) {
  // The last argument is the button that has the focus at first: 1 is the second, so Return alone
  // gives 8 and not 4.
  MessageBox box(MessageBox::kYesNo, u"title", u"text", MessageBox::ChoicesOf(3, {}), 1);
  EXPECT_TRUE(Press(box, Key::kReturn));
  EXPECT_EQ(box.Result(), 8);
}

TEST_F(BoxesTest, TheKeyThatOpenedABoxDoesNotAnswerIt) {
  MessageBox box = Ask(MessageBox::kYesNo);
  // A key still held down arrives as a repeat, and neither Return nor Escape may close the box
  // that way.
  EXPECT_FALSE(Press(box, Key::kReturn, true));
  EXPECT_FALSE(Press(box, Key::kEscape, true));
}

TEST_F(BoxesTest, AClickAnswersWithItsButton) {
  MessageBox box = Ask(MessageBox::kYesNo);
  bool done = false;
  for (float y = 0; y < 320 && !done; y += 8) {  // down the right half until a button is there
    // Press and release fall on the same spot, and the answer is read from the release. Tries lie
    // 8 apart, so a lower button could be missed.
    Take(box, {.kind = GuiEvent::Kind::kPointerDown, .position = {170, y}});
    done = Take(box, {.kind = GuiEvent::Kind::kPointerUp, .position = {170, y}});
  }
  EXPECT_TRUE(done);
  EXPECT_EQ(box.Result(), 8);
}

TEST_F(BoxesTest, ReturnEndsAWordOfTheInputMethodBeforeItEndsTheEntry) {
  InputBox box({.title = u"name", .text = u"島"});
  Type(box, GuiEvent::Kind::kComposition, u"なまえ");
  // This Return belongs to the word being composed. Only after the input method has delivered its
  // text does the next one accept the entry, with the new text behind the old.
  EXPECT_FALSE(Press(box, Key::kReturn));
  EXPECT_FALSE(Type(box, GuiEvent::Kind::kText, u"名前"));
  EXPECT_TRUE(Press(box, Key::kReturn));
  EXPECT_TRUE(box.IsAccepted());
  EXPECT_EQ(box.Text(), u"島名前");
}

TEST_F(BoxesTest, AClickThatAcceptsAnEntryTakesTheWordThatIsStillBeingComposed) {
  InputBox box({.title = u"name", .text = u"島", .positive = u"OK", .negative = u"Back"});
  Type(box, GuiEvent::Kind::kComposition, u"なまえ");
  for (float y = 319; y > 0 && !box.IsDone(); y -= 8) {  // up the left half to the button
    Take(box, {.kind = GuiEvent::Kind::kPointerDown, .position = {70, y}});
    Take(box, {.kind = GuiEvent::Kind::kPointerUp, .position = {70, y}});
  }
  EXPECT_TRUE(box.IsAccepted());
  EXPECT_EQ(box.Text(), u"島なまえ");
}

// The box starts on row 1. Rows wrap at both ends: two Downs in mode 2 lead back to row 0, and two
// Ups in mode 0 reach the row that answers -3. The address takes two Returns in mode 0 but one in
// mode 1. Giving up leaves both fields empty, which is a lone comma.
TEST_F(BoxesTest, TheLanguageChooserAnswersInTheDevicesForm) {
  const auto choose = [](int mode, std::vector<Key> keys) {
    LanguageBox box({u"日本語", u"English"}, 1, u"https://a/b.csv", mode);
    for (const Key key : keys) Press(box, key);
    EXPECT_TRUE(box.IsDone());
    return box.Result();
  };
  using enum Key;
  EXPECT_EQ(choose(0, {kReturn}), uR"("1",)");
  EXPECT_EQ(choose(0, {kDown, kDown, kReturn}), uR"("-2","ja")");
  EXPECT_EQ(choose(0, {kUp, kUp, kReturn}), uR"("-3",)");
  EXPECT_EQ(choose(2, {kDown, kDown, kReturn}), uR"("0",)");
  EXPECT_EQ(choose(0, {kEscape}), u",");
  EXPECT_EQ(choose(0, {kDown, kReturn, kReturn}), uR"("-1","https://a/b.csv")");
  EXPECT_EQ(choose(1, {kReturn}), uR"("-1","https://a/b.csv")");
  EXPECT_EQ(choose(1, {kEscape, kEscape}), u",");
}

TEST_F(BoxesTest, LinesBreakWhereTheirLanguageAllowsIt) {
  const TextStyle style{.size = 10};
  using Lines = std::vector<std::u16string>;
  // The blank at a break is dropped, while an empty line of the text is kept.
  EXPECT_EQ(BoxStyle::Wrap(u"one two three\n\nfour", style, style.Measure(u"one two")),
            (Lines{u"one two", u"three", u"", u"four"}));
  // Four characters fit, but the full stop may not begin a line, so it takes the character before
  // it along.
  EXPECT_EQ(BoxStyle::Wrap(u"島の名前。", style, style.Measure(u"島の名前")),
            (Lines{u"島の名", u"前。"}));
  // A word without any place to break is cut wherever the width is used up.
  for (const auto& line : BoxStyle::Wrap(std::u16string(100, u'x'), style, 50)) {
    EXPECT_LE(style.Measure(line), 50);
  }
}

TEST_F(BoxesTest, APackageThatLacksAPictureLeavesThemPlain) {
  EXPECT_TRUE(BoxSkin::Load());
  const std::string before = Packaged::Folder();
  const std::string folder = MakeNewFolder("boxes");
  Packaged::SetFolder(folder);
  // The copy below makes `boxes` itself but not a missing parent, so `Data` has to exist first.
  CreateFolder(folder + "/Data");
  std::filesystem::copy(before + "/Data/boxes", folder + "/Data/boxes");
  EXPECT_TRUE(BoxSkin::Load());
  // Three bytes are no picture, and a single unreadable one makes the whole load fail.
  WriteFile(folder + "/Data/boxes/field.png", Bytes{1, 2, 3});
  EXPECT_FALSE(BoxSkin::Load());
  // The packaged folder is shared by the program, so it is put back before the temporary one goes.
  Packaged::SetFolder(before);
  DeleteFolder(folder);
}

TEST_F(BoxesTest, WithoutAWindowBoxesAnswerThemselves) {
  DesktopDevice device;
  // Types 3 and 4, which offer a choice, get their refusing answer, 8 and 2; the others get 1.
  for (const auto& [type, result] : {std::pair{0, 1}, {1, 1}, {2, 1}, {3, 8}, {4, 2}}) {
    EXPECT_EQ(device.ShowDialog(type, u"", u"", std::nullopt, 0), result);
  }
  device.StartInputPanel({.title = u"name", .text = u"old"});
  EXPECT_TRUE(device.IsInputPanelFinish());
  // The empty first field says that the entry was not accepted, though the old text still comes
  // along. An accepted one starts with "1".
  EXPECT_EQ(device.GetInputPanelResult(), uR"(,"old")");
  EXPECT_EQ(device.ImeOnBlock(u"old", 0, 1), u"old");
  device.StartLanguagePanel({u"日本語"}, 0, std::nullopt, 0);
  EXPECT_EQ(device.GetLanguagePanelResult(), u",");
}

TEST_F(BoxesTest, WithoutAWindowAScriptMayAnswer) {
  DesktopDevice device;
  // Answers are used up in order, one for each box: the dialog takes 4, the entry `new` and the
  // language chooser 0.
  BoxAnswers::Set({u"4", u"new", u"0"});
  EXPECT_EQ(device.ShowDialog(3, u"", u"", std::nullopt, 0), 4);
  EXPECT_EQ(device.ShowInputPanel({.title = u"name", .text = u"old"}), uR"("1","new")");
  device.StartLanguagePanel({u"日本語"}, 0, std::nullopt, 0);
  EXPECT_EQ(device.GetLanguagePanelResult(), uR"("0",)");
}

}  // namespace
}  // namespace host
