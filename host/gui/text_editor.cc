#include "host/gui/text_editor.h"

#include <unicode/utf16.h>

#include <algorithm>

#include "host/window/window.h"

namespace host {

TextEditor::TextEditor(std::u16string text, size_t limit)
    : text_(std::move(text)), limit_(limit), caret_(text_.size()) {}

size_t TextEditor::Before(size_t position) const {
  if (position > 0) U16_BACK_1(text_.data(), 0, position);
  return position;
}

size_t TextEditor::After(size_t position) const {
  if (position < text_.size()) U16_FWD_1(text_.data(), position, text_.size());
  return position;
}

void TextEditor::MoveCaret(size_t position) {
  caret_ = std::min(position, text_.size());
  if (caret_ < text_.size()) U16_SET_CP_START(text_.data(), 0, caret_);
}

void TextEditor::Insert(std::u16string_view typed) {
  std::u16string fitting(typed);
  std::erase_if(fitting, [](char16_t c) { return c < u' ' || c == 0x7F; });
  if (limit_ > 0) {
    size_t room = limit_ > text_.size() ? limit_ - text_.size() : 0;
    if (room < fitting.size()) U16_SET_CP_START(fitting.data(), 0, room);  // whole characters only
    fitting.resize(std::min(room, fitting.size()));
  }
  text_.insert(caret_, fitting);
  caret_ += fitting.size();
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
  switch (event.key) {
    case Key::kLeft:
      caret_ = Before(caret_);
      return true;
    case Key::kRight:
      caret_ = After(caret_);
      return true;
    case Key::kHome:
      caret_ = 0;
      return true;
    case Key::kEnd:
      caret_ = text_.size();
      return true;
    case Key::kBackspace: {
      const size_t from = Before(caret_);
      text_.erase(from, caret_ - from);
      caret_ = from;
      return true;
    }
    case Key::kDelete:
      text_.erase(caret_, After(caret_) - caret_);
      return true;
    case Key::kC:
      if (event.control) Window::SetClipboard(text_);
      return event.control;
    case Key::kV:
      if (event.control) Insert(Window::Clipboard());
      return event.control;
    default:
      return false;
  }
}

}  // namespace host
