/*
 * Feeds key presses and texts to an editor of UTF-16 text and checks the text, caret and
 * composition that remain.
 */
#include "host/gui/text_editor.h"

#include <gtest/gtest.h>

namespace host {
namespace {

GuiEvent Press(Key key) {
  return {.kind = GuiEvent::Kind::kKeyDown, .key = key};
}
GuiEvent Type(std::u16string text) {
  return {.kind = GuiEvent::Kind::kText, .text = std::move(text)};
}

TEST(TextEditorTest, EditingNeverSplitsACharacterOfTwoUnits) {
  TextEditor editor(u"a\U0001F600b");
  // The caret starts at the end, after four units. Left puts it at 3, and Backspace takes both
  // units of the emoji, from 3 back to 1.
  editor.Handle(Press(Key::kLeft));
  editor.Handle(Press(Key::kBackspace));
  EXPECT_EQ(editor.Text(), u"ab");
  EXPECT_EQ(editor.Caret(), 1u);
}

TEST(TextEditorTest, ALimitKeepsWholeCharactersOnly) {
  TextEditor editor(u"ab", 4);
  // The letter fills three of four units. The emoji needs two, so none of it goes in.
  editor.Insert(u"c\U0001F600");
  EXPECT_EQ(editor.Text(), u"abc");
}

TEST(TextEditorTest, KeysBelongToTheInputMethodWhileItComposes) {
  TextEditor editor(u"ab");
  editor.Handle({.kind = GuiEvent::Kind::kComposition, .text = u"にほ"});
  editor.Handle(Press(Key::kBackspace));
  EXPECT_EQ(editor.Text(), u"ab");
  editor.Handle(Type(u"日本"));
  EXPECT_EQ(editor.Text(), u"ab日本");
  EXPECT_TRUE(editor.Composition().empty());
}

TEST(TextEditorTest, ControlCharactersInPastedTextAreDropped) {
  TextEditor editor;
  editor.Insert(u"one\n\ttwo");
  EXPECT_EQ(editor.Text(), u"onetwo");
}

}  // namespace
}  // namespace host
