/*
 * Keeps the one `GuiState` that the GUI calls share, and opens and closes the steps and groups
 * that change it. A `GuiStep` puts its event and two empty lists in place of the current ones and
 * brings those back when it ends, so nested steps must end in reverse order. Groups are a stack of
 * origins and clips in screen pixels, pushed and popped together.
 */
#include "host/gui/gui.h"

#include <algorithm>

#include "host/gui/gui_state.h"

namespace host {

GuiState& GuiState::Now() {
  static auto* state = new GuiState;
  return *state;
}

float TextStyle::Measure(std::u16string_view text) const {
  return (font ? *font : *Gui::SkinFont()).Measure(text, size);
}

const GuiEvent& Gui::Event() {
  return GuiState::Now().event;
}

// The lists are copied, not swapped, so that those in use keep their memory from frame to frame.
GuiStep::GuiStep(GuiEvent event) : event_(std::move(event)) {
  GuiState& state = GuiState::Now();
  std::swap(event_, state.event);
  groups_ = state.groups;
  origins_ = state.origins;
  state.groups.clear();
  state.origins.clear();
}

GuiStep::~GuiStep() {
  GuiState& state = GuiState::Now();
  std::swap(event_, state.event);
  state.groups = groups_;
  state.origins = origins_;
}

std::shared_ptr<const Font> Gui::SkinFont() {
  if (!GuiState::Now().skin_font) GuiState::Now().skin_font = Font::Load("Fonts/default");
  return GuiState::Now().skin_font;
}

void Gui::SetSkinFont(std::shared_ptr<const Font> font) {
  GuiState::Now().skin_font = std::move(font);
}

void Gui::BeginGroup(const Area& at) {
  const Vector2 origin = GuiState::Now().Origin();
  Area clip{at.x + origin.x, at.y + origin.y, at.width, at.height};
  // The origin is stored before clipping, so the content stays in place when an outer group cuts
  // it: at x = -5 in a group at 10, the origin is 5 while the clip starts at 10.
  GuiState::Now().origins.push_back({clip.x, clip.y});
  if (!GuiState::Now().groups.empty()) {
    const Area& around = GuiState::Now().groups.back();
    const float left = std::max(clip.x, around.x), top = std::max(clip.y, around.y);
    clip = {left, top, std::max(0.0f, std::min(clip.Right(), around.Right()) - left),
            std::max(0.0f, std::min(clip.Bottom(), around.Bottom()) - top)};
  }
  GuiState::Now().groups.push_back(clip);
}

void Gui::EndGroup() {
  if (GuiState::Now().groups.empty()) return;
  GuiState::Now().groups.pop_back();
  GuiState::Now().origins.pop_back();
}

}  // namespace host
