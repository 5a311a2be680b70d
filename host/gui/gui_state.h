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
  /// Whether a place on the screen lies in an area of the innermost group, where it can be seen.
  bool Covers(const Area& at, Vector2 place) const {
    return at.Contains(place.x - Origin().x, place.y - Origin().y) &&
           (groups.empty() || groups.back().Contains(place.x, place.y));
  }
  bool IsUnderPointer(const Area& at) const { return Covers(at, event.position); }
};

}  // namespace host
