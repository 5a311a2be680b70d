/*
 * Runs the controls, which are known between calls only by their names. The same call serves every
 * step: input steps change `GuiState` and give the answer, and the repaint step draws the result.
 * A press stores the control's name in `pressed`, and a click needs the release over the same
 * control. One `TextEditor` serves whichever field has the focus; it is made by `TextField` when
 * needed and dropped when the focus moves.
 */
#include <algorithm>

#include "host/gui/gui.h"
#include "host/gui/gui_state.h"
#include "host/input/input.h"
#include "host/system/system.h"
#include "host/window/screen.h"
#include "host/window/window.h"

namespace host {
namespace {

Area CenteredLine(const Area& at, const TextStyle& style) {
  const auto size = static_cast<float>(style.size);
  return {at.x, at.y + (at.height - size) / 2, at.width, size};
}

/// The place in the text whose left edge is nearest to `x`.
size_t PlaceAt(std::u16string_view text, const TextStyle& style, float x) {
  // Searches for the longest prefix no wider than `x`, which relies on widths growing with length.
  // The middle is rounded up, since otherwise `from = middle` would loop for ever once `to` is
  // `from + 1`.
  size_t from = 0, to = text.size();
  while (from < to) {
    const size_t middle = (from + to + 1) / 2;
    if (style.Measure(text.substr(0, middle)) <= x) {
      from = middle;
    } else {
      to = middle - 1;
    }
  }
  // With prefix widths 0, 10 and 20, an `x` of 14 gives place 1 and 16 gives place 2. Beyond the
  // last character the result is one more than the text's size, which `MoveCaret` clamps.
  const float before = style.Measure(text.substr(0, from));
  const float after = style.Measure(text.substr(0, std::min(text.size(), from + 1)));
  return x - before > after - x ? from + 1 : from;
}

/// Keeps the caret inside the field however long the text is.
float ScrollTo(float scroll, float caret, float text_width, float width) {
  // With a width of 100, a caret at 150 and a text of 152, a scroll of 0 becomes 50. The second
  // clamp takes back scroll that a shortened text no longer needs.
  scroll = std::clamp(scroll, caret - width, caret);
  return std::clamp(scroll, 0.0f, std::max(0.0f, text_width - width));
}

/// The text of the field that has the focus, in a group of its own: selection, text, what an input
/// method composes, caret.
void DrawEdited(const Area& line, const TextStyle& style) {
  GuiState& now = GuiState::Now();
  const TextEditor& editor = *now.editor;
  std::u16string shown = editor.Text();
  // The composition is not part of the editor's text, so it is spliced in for drawing only. Places
  // after the caret have to be measured in `shown`: with the caret at 3 and two units composed,
  // the drawn caret stands at 5.
  shown.insert(editor.Caret(), editor.Composition());
  const auto x_of = [&](size_t place) { return style.Measure(shown.substr(0, place)); };
  const size_t end = editor.Caret() + editor.Composition().size();
  const float begin_x = x_of(editor.Caret()), caret_x = x_of(end);
  now.editor_scroll =
      ScrollTo(now.editor_scroll, caret_x, style.Measure(shown) + 2, line.width - 2);

  const float left = line.x - now.editor_scroll;
  const float bottom = line.Bottom() + line.height * 0.15f;
  if (editor.SelectionBegin() != editor.SelectionEnd()) {
    const float from = x_of(editor.SelectionBegin()), to = x_of(editor.SelectionEnd());
    Gui::Box({left + from, line.y, to - from, bottom - line.y}, {0.35f, 0.6f, 0.95f, 0.45f});
  }
  Gui::Label({left, line.y, line.width, line.height}, shown, style);
  if (end > editor.Caret()) {
    Gui::Box({left + begin_x, bottom, caret_x - begin_x, 1}, style.color);
  }
  if (Gui::IsCaretLit()) {
    const float width = std::max(1.0f, line.height / 12);
    Gui::Box({left + caret_x, line.y, width, bottom - line.y}, style.color);
  }
}

}  // namespace

void Gui::Focus(std::string_view name) {
  GuiState& now = GuiState::Now();
  // `TextField` calls this on every press, so the editor must survive when the name is already
  // focused.
  if (now.focus == name) return;
  now.focus = name;
  now.editor.reset();
}

const std::string& Gui::Focused() {
  return GuiState::Now().focus;
}
bool Gui::IsCaretLit() {
  constexpr int kBlink = 530;
  return GuiState::Now().editor && System::MonotonicMillis() / kBlink % 2 == 0;
}
bool Gui::IsComposing() {
  const GuiState& now = GuiState::Now();
  return now.editor && !now.editor->Composition().empty();
}

void Gui::FinishComposing(std::u16string& text) {
  if (!IsComposing()) return;
  TextEditor& editor = *GuiState::Now().editor;
  // The event holds a copy of the composition, because `Handle` clears the editor's own before it
  // inserts the event's text.
  editor.Handle({.kind = GuiEvent::Kind::kText, .text = editor.Composition()});
  text = editor.Text();
}

bool Gui::IsPressed(std::string_view name) {
  return GuiState::Now().pressed == name;
}

bool Gui::IsHovered(const Area& at) {
  const Vector2 pointer = Input::LatestMousePosition();
  // The mouse position counts from the bottom and areas from the top: on a screen 600 high, 580
  // becomes 20.
  return GuiState::Now().Covers(at, {pointer.x, static_cast<float>(Screen::Height()) - pointer.y});
}

bool Gui::Click(const Area& at, std::string_view name) {
  GuiState& now = GuiState::Now();
  switch (now.event.kind) {
    case GuiEvent::Kind::kPointerDown:
      // Where areas overlap, the control that is called last takes the press.
      if (now.IsUnderPointer(at)) now.pressed = name;
      return false;
    case GuiEvent::Kind::kPointerUp: {
      const bool clicked = now.pressed == name && now.IsUnderPointer(at);
      if (now.pressed == name) now.pressed.clear();
      return clicked;
    }
    case GuiEvent::Kind::kKeyDown:
      // A key that is still held from before the control appeared means something else.
      return now.focus == name && now.event.key == Key::kReturn && !now.event.repeat;
    default:
      return false;
  }
}

bool Gui::Button(const Area& at, std::u16string_view text, const TextStyle& style,
                 std::string_view name) {
  const float light = IsPressed(name) ? 0.16f : Focused() == name ? 0.38f : 0.26f;
  Box(at, {light, light, light + 0.04f, 1});
  TextStyle centered = style;
  centered.alignment = Alignment::kCenter;
  Label(CenteredLine(at, style), text, centered);
  return Click(at, name);
}

void Gui::TextField(const Area& at, std::u16string& text, const TextStyle& style,
                    std::string_view name, size_t limit) {
  GuiState& now = GuiState::Now();
  const GuiEvent& event = now.event;
  const float margin = static_cast<float>(style.size) / 3;
  const bool pressed = event.kind == GuiEvent::Kind::kPointerDown && now.IsUnderPointer(at);
  if (pressed) {
    Focus(name);
    now.pressed = name;
  }
  const bool focused = now.focus == name;
  if (focused) {
    // A text that the caller changed gets a new editor, with the caret at its end and nothing
    // selected. The field's own edits are copied to `text` below, so they keep the editor.
    if (!now.editor || now.editor->Text() != text) {
      now.editor = std::make_unique<TextEditor>(text, limit);
    }
    if (event.kind == GuiEvent::Kind::kLayout) {
      Window::StartTextInput({at.x + now.Origin().x, at.y + now.Origin().y, at.width, at.height});
    }
    const bool dragged = event.kind == GuiEvent::Kind::kPointerDrag && IsPressed(name);
    if (pressed || dragged) {
      // From screen to text pixels: pointer 130, origin 20, field 50, margin 4 and scroll 30 give
      // 86.
      const float x = event.position.x - now.Origin().x - at.x - margin + now.editor_scroll;
      now.editor->MoveCaret(PlaceAt(text, style, x), dragged || event.shift);
    }
    if (now.editor->Handle(event)) text = now.editor->Text();
  }
  if (!now.IsRepaint()) return;
  Box(at, {0.95f, 0.95f, 0.95f, 1});
  TextStyle dark = style;
  dark.color = {0.1f, 0.1f, 0.12f, 1};
  // The group clips scrolled text at the margins and makes the line start at 0.
  BeginGroup({at.x + margin, at.y, at.width - 2 * margin, at.height});
  const Area line = CenteredLine({0, 0, at.width - 2 * margin, at.height}, style);
  focused ? DrawEdited(line, dark) : Label(line, text, dark);
  EndGroup();
}

}  // namespace host
