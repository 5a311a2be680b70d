#pragma once

#include <algorithm>
#include <string>
#include <string_view>

#include "host/gui/event.h"

namespace host {

/// One line of text being edited: the text, a caret, a selection that ends at it, and what an input
/// method is composing there.
class TextEditor {
 public:
  /// `limit` is the most UTF-16 units that the text may have; 0 for any number.
  explicit TextEditor(std::u16string text = u"", size_t limit = 0);

  const std::u16string& Text() const { return text_; }
  size_t Caret() const { return caret_; }
  const std::u16string& Composition() const { return composition_; }
  size_t SelectionBegin() const { return std::min(anchor_, caret_); }
  size_t SelectionEnd() const { return std::max(anchor_, caret_); }

  /// Takes typed text and editing keys; true when the event was one of them.
  bool Handle(const GuiEvent& event);
  /// In place of the selection.
  void Insert(std::u16string_view typed);
  /// With `select` the other end of the selection stays where it is.
  void MoveCaret(size_t position, bool select = false);
  void SelectAll();

 private:
  bool HandleKey(const GuiEvent& event);
  bool HandleShortcut(Key key);
  void Erase(size_t begin, size_t end);
  std::u16string_view Selected() const;
  size_t Before(size_t position) const;
  size_t After(size_t position) const;

  std::u16string text_;
  size_t limit_;
  size_t caret_, anchor_;
  std::u16string composition_;
};

}  // namespace host
