#pragma once

#include <string>

#include "host/gui/event.h"

namespace host {

/// One line of text being edited: the text, a caret and what an input method is composing there.
class TextEditor {
 public:
  /// `limit` is the most UTF-16 units that the text may have; 0 for any number.
  explicit TextEditor(std::u16string text = u"", size_t limit = 0);

  const std::u16string& Text() const { return text_; }
  size_t Caret() const { return caret_; }
  const std::u16string& Composition() const { return composition_; }

  /// Takes typed text and editing keys; true when the event was one of them.
  bool Handle(const GuiEvent& event);
  void Insert(std::u16string_view typed);
  void MoveCaret(size_t position);

 private:
  bool HandleKey(const GuiEvent& event);
  size_t Before(size_t position) const;
  size_t After(size_t position) const;

  std::u16string text_;
  size_t limit_;
  size_t caret_;
  std::u16string composition_;
};

}  // namespace host
