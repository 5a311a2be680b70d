/*
 * Edits one line of UTF-16 text in response to GUI events. `caret_` and `anchor_` are unit offsets
 * into `text_`, and the selection is what lies between them; when they are equal nothing is
 * selected. Typing, pasting and deleting all go through `Erase`, which closes the selection. The
 * composition is kept apart from the text until it is committed as a text event.
 */
#include "host/gui/text_editor.h"

#include <unicode/utf16.h>

#include <algorithm>

#include "host/window/window.h"

namespace host {

TextEditor::TextEditor(std::u16string text, size_t limit)
    : text_(std::move(text)), limit_(limit), caret_(text_.size()), anchor_(caret_) {}

size_t TextEditor::Before(size_t position) const {
  // Steps over a whole code point: from the end of a letter and a surrogate pair, 3 goes to 1,
  // then to 0.
  if (position > 0) U16_BACK_1(text_.data(), 0, position);
  return position;
}

size_t TextEditor::After(size_t position) const {
  if (position < text_.size()) U16_FWD_1(text_.data(), position, text_.size());
  return position;
}

std::u16string_view TextEditor::Selected() const {
  return std::u16string_view(text_).substr(SelectionBegin(), SelectionEnd() - SelectionBegin());
}

void TextEditor::MoveCaret(size_t position, bool select) {
  caret_ = std::min(position, text_.size());
  // A position inside a surrogate pair moves to its start. The macro reads the unit at `caret_`,
  // so the end of the text is left out.
  if (caret_ < text_.size()) U16_SET_CP_START(text_.data(), 0, caret_);
  if (!select) anchor_ = caret_;
}

void TextEditor::SelectAll() {
  anchor_ = 0;
  caret_ = text_.size();
}

void TextEditor::Erase(size_t begin, size_t end) {
  text_.erase(begin, end - begin);
  caret_ = anchor_ = begin;
}

void TextEditor::Insert(std::u16string_view typed) {
  std::u16string fitting(typed);
  std::erase_if(fitting, [](char16_t c) { return c < u' ' || c == 0x7F; });
  // Erasing first lets the selection's room be used again: with limit 5, typing "xyz" over "bc" in
  // "abcde" leaves room for 2 and gives "axyde". It also sets the caret where the text goes in.
  Erase(SelectionBegin(), SelectionEnd());
  if (limit_ > 0) {
    size_t room = limit_ > text_.size() ? limit_ - text_.size() : 0;
    // With room for 1 unit and a surrogate pair to insert, the room becomes 0.
    if (room < fitting.size()) U16_SET_CP_START(fitting.data(), 0, room);  // whole characters only
    fitting.resize(std::min(room, fitting.size()));
  }
  text_.insert(caret_, fitting);
  caret_ = anchor_ = caret_ + fitting.size();
}

bool TextEditor::Handle(const GuiEvent& event) {
  switch (event.kind) {
    case GuiEvent::Kind::kText:
      composition_.clear();
      Insert(event.text);
      return true;
    case GuiEvent::Kind::kComposition:
      composition_ = event.text;
      return true;
    case GuiEvent::Kind::kKeyDown:
      // While a text is being composed the keys belong to the input method.
      return !composition_.empty() || HandleKey(event);
    default:
      return false;
  }
}

bool TextEditor::HandleKey(const GuiEvent& event) {
  if (event.control) return HandleShortcut(event.key);
  const bool selected = anchor_ != caret_;
  switch (event.key) {
    case Key::kLeft:
      // With a selection and no Shift, the arrows go to its edge instead of one step on: with 1 to
      // 3 selected, Left gives 1 and Right gives 3.
      MoveCaret(selected && !event.shift ? SelectionBegin() : Before(caret_), event.shift);
      return true;
    case Key::kRight:
      MoveCaret(selected && !event.shift ? SelectionEnd() : After(caret_), event.shift);
      return true;
    case Key::kHome:
      MoveCaret(0, event.shift);
      return true;
    case Key::kEnd:
      MoveCaret(text_.size(), event.shift);
      return true;
    case Key::kBackspace:
      // Without a selection `SelectionEnd()` is the caret, so one character goes, or none at the
      // start.
      Erase(selected ? SelectionBegin() : Before(caret_), SelectionEnd());
      return true;
    case Key::kDelete:
      Erase(SelectionBegin(), selected ? SelectionEnd() : After(caret_));
      return true;
    default:
      return false;
  }
}

bool TextEditor::HandleShortcut(Key key) {
  switch (key) {
    case Key::kA:
      SelectAll();
      return true;
    case Key::kC:
    case Key::kX:
      // An empty selection leaves the clipboard as it was.
      if (anchor_ == caret_) return true;
      // `Selected` is a view into `text_`, so it is handed over before `Erase` changes the text.
      Window::SetClipboard(Selected());
      if (key == Key::kX) Erase(SelectionBegin(), SelectionEnd());
      return true;
    case Key::kV:
      Insert(Window::Clipboard());
      return true;
    default:
      return false;
  }
}

}  // namespace host
