#include "host/program/overlay.h"

#include <algorithm>
#include <vector>

#include "host/base/log.h"
#include "host/gpu/renderer.h"
#include "host/gui/gui.h"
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
  size_t shown = 0;
  std::shared_ptr<RenderTexture> picture;
};

State state;

void DropOldToasts() {
  std::erase_if(state.toasts,
                [now = System::MonotonicMillis()](const Toast& toast) { return toast.end <= now; });
}

void PaintToasts() {
  const auto width = static_cast<float>(Screen::Width());
  const int size = std::max(12, Screen::Width() / 24);
  const float height = static_cast<float>(size) * 1.8f;
  float top = static_cast<float>(Screen::Height()) - height * 2;
  for (const Toast& toast : state.toasts) {
    const TextStyle style{.size = size, .alignment = Alignment::kCenter};
    const float text_width = Gui::SkinFont()->Measure(toast.text, size, FontStyle::kNormal);
    const float box_width = std::min(width, text_width + height);
    Gui::Box({(width - box_width) / 2, top, box_width, height}, {0.1f, 0.1f, 0.12f, 0.85f});
    Gui::Label({0, top + (height - static_cast<float>(size)) / 2, width, height}, toast.text,
               style);
    top -= height * 1.1f;
  }
}

}  // namespace

void Overlay::AddToast(std::u16string text, int milliseconds) {
  WriteLog(std::u16string_view(text));
  if (Window::IsOpen()) {
    state.toasts.push_back({std::move(text), System::MonotonicMillis() + milliseconds});
  }
}

bool Overlay::HasChanged() {
  DropOldToasts();
  return state.toasts.size() != state.shown;
}

void Overlay::Show(const std::function<void()>& paint) {
  if (!Window::IsOpen()) return;
  DropOldToasts();
  state.shown = state.toasts.size();
  if (state.toasts.empty() && !paint) {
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
    if (paint) paint();
    PaintToasts();
  }
  Window::Show(*state.picture);
}

}  // namespace host
