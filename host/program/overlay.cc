#include "host/program/overlay.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "host/base/log.h"
#include "host/device/box_style.h"
#include "host/gpu/renderer.h"
#include "host/gui/gui.h"
#include "host/input/input.h"
#include "host/system/system.h"
#include "host/window/screen.h"
#include "host/window/window.h"

namespace host {
namespace {

struct Toast {
  std::u16string text;
  int64_t end;
};

struct State {
  std::vector<Toast> toasts;
  Overlay::Box box;      // the open one; none mostly
  bool changed = false;  // since the window was last painted
  std::shared_ptr<RenderTexture> picture;
};

State state;

void DropOldToasts() {
  const auto is_over = [now = System::MonotonicMillis()](const Toast& toast) {
    return toast.end <= now;
  };
  state.changed |= std::erase_if(state.toasts, is_over) > 0;
}

/// The newest at the bottom, the others above it.
void PaintToasts() {
  const auto width = static_cast<float>(Screen::Width());
  const float unit = BoxStyle::Unit(), margin = 8 * unit;
  TextStyle style = BoxStyle::Body();
  style.color = kWhite;
  style.alignment = Alignment::kCenter;
  float bottom = static_cast<float>(Screen::Height()) - 3 * margin;
  for (auto toast = state.toasts.rbegin(); toast != state.toasts.rend(); ++toast) {
    const auto lines = BoxStyle::Wrap(toast->text, style, width - 6 * margin);
    float text_width = 0;
    for (const std::u16string& line : lines) text_width = std::max(text_width, style.Measure(line));
    const float line_height = static_cast<float>(style.size) * BoxStyle::kLineHeight;
    const float text_height = static_cast<float>(lines.size()) * line_height;
    const Area box{(width - text_width) / 2 - 1.5f * margin, bottom - text_height - margin,
                   text_width + 3 * margin, text_height + margin};
    BoxStyle::DrawNote(box);
    BoxStyle::DrawLines({box.x, box.y + (margin + 0.3f * static_cast<float>(style.size)) / 2,
                         box.width, text_height},
                        lines, style);
    bottom = box.y - margin;
  }
}

/// The picture in the window, with the notices and the box over it.
void Show(const Overlay::Box& box) {
  if (!Window::IsOpen()) return;
  if (state.toasts.empty() && !box) {
    state.picture.reset();
    return Window::Show(*Screen::Target());
  }
  const auto width = static_cast<float>(Screen::Width());
  const auto height = static_cast<float>(Screen::Height());
  if (!state.picture || state.picture->Width() != Screen::Width() ||
      state.picture->Height() != Screen::Height()) {
    state.picture =
        std::make_shared<RenderTexture>(Screen::Width(), Screen::Height(), PixelFormat::kRgb24);
  }
  const RendererScope scope;
  Renderer::Get().SetTarget(state.picture);
  Renderer::Get().LoadPixelView();
  {
    const GuiStep repaint({.kind = GuiEvent::Kind::kRepaint});
    Gui::DrawTexture({0, 0, width, height}, Screen::Target(), {0, 0, 1, 1}, false);
    if (box) box();
    PaintToasts();
  }
  Window::Show(*state.picture);
}

}  // namespace

void Overlay::AddToast(std::u16string text, int milliseconds) {
  WriteLog(std::u16string_view(text));
  if (!Window::IsOpen()) return;
  state.toasts.push_back({std::move(text), System::MonotonicMillis() + milliseconds});
  state.changed = true;
}

void Overlay::OpenBox(Box box) {
  state.box = std::move(box);
  state.changed = true;
}

void Overlay::StepOpenBox() {
  if (!state.box) return;
  const bool done = Step(Box(state.box));  // a copy, since it may open another
  Input::ReleaseAll();
  if (!done) return;
  state.box = nullptr;
  state.changed = true;
  Window::StopTextInput();
}

bool Overlay::Step(const Box& box) {
  std::vector<GuiEvent> events = std::exchange(Window::Gathered().events, {});
  state.changed |= !events.empty();
  events.insert(events.begin(), GuiEvent{.kind = GuiEvent::Kind::kLayout});
  return std::any_of(events.begin(), events.end(), [&](GuiEvent& event) {
    const GuiStep current(std::move(event));
    return box();
  });
}

void Overlay::Renew() {
  state.changed = true;
}

void Overlay::ShowWhatChanged() {
  ShowWhatChanged(state.box);
}

void Overlay::ShowWhatChanged(const Box& box) {
  DropOldToasts();
  state.changed |= std::exchange(Window::Gathered().needs_paint, false);
  if (std::exchange(state.changed, false)) Show(box);
}

void Overlay::Clear() {
  state = {};
}

}  // namespace host
