#pragma once

#include <memory>
#include <string>
#include <vector>

#include "host/base/geometry.h"
#include "host/font/font.h"
#include "host/gui/event.h"
#include "host/gui/text_editor.h"

namespace host {

/// What the immediate GUI remembers between its calls. Only the GUI's own sources use it.
struct GuiState {
  static GuiState& Now();

  GuiEvent event;
  std::shared_ptr<const Font> skin_font;
  std::vector<Area> groups;  // in screen pixels, already clipped by the ones around them
  std::vector<Vector2> origins;
  std::string focus;
  std::string pressed;  // the control under the pointer since it went down
  std::unique_ptr<TextEditor> editor;
  float editor_scroll = 0;  // pixels of the text hidden at its start

  Vector2 Origin() const { return origins.empty() ? Vector2{} : origins.back(); }
  bool IsRepaint() const { return event.kind == GuiEvent::Kind::kRepaint; }
  bool IsUnderPointer(const Area& at) const {
    return at.Contains(event.position.x - Origin().x, event.position.y - Origin().y);
  }
};

}  // namespace host
