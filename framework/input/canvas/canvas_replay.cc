/*
 * Puts recorded input in place of the mouse and handles requests for a screen capture. UpdateMouse
 * first takes a pending request, then offers it to ReplayMouse, which may record or replace it,
 * and then calls CaptureScreen if one remains.
 */
#include <utility>

#include "framework/input/canvas/canvas.h"
#include "framework/input/form/form_stack.h"
#include "framework/input/surface/action_replay.h"
#include "framework/settings/run_state.h"
#include "host/window/screen.h"

namespace velmo::loom {

bool Canvas::TakeCaptureRequest() {
  FormStack* forms = FormStack::GetInstance();
  // The request is used up even when it cannot be met.
  if (!std::exchange(captureStart_, false) || !forms) return false;
  const bool idle = !forms->IsCapturing();
  forms->SetPause(false);
  return idle;
}

void Canvas::CaptureScreen() {
  SurfaceBase* view = FirstSurface();
  if (!view) return;
  std::vector<std::u16string> sizes;
  if (host::Screen::Width() == 1280 && host::Screen::Height() == 720) {
    sizes = {u"1280:720,_1280_720_switch"};
  }
  // A capture is asked for only where a form stack was found, so there is an instance here.
  FormStack::GetInstance()->Capture(*view, std::move(sizes), nullptr, false, true);
}

std::optional<Canvas::MouseFrame> Canvas::ReplayMouse(bool& capture) {
  const FormStack* forms = FormStack::GetInstance();
  const ActionReplay::Modes mode = ActionReplay::ActiveMode();
  if (mode == ActionReplay::Modes::None || !forms || forms->IsCapturing()) return std::nullopt;
  if (mode == ActionReplay::Modes::Record && !forms->IsPause()) ActionReplay::Push(capture);
  const auto record = ActionReplay::Pop();
  if (!record) {
    // Without a record the live mouse is used, and the program ends once the replay is over.
    if (ActionReplay::IsOver()) RunState::GetRunState()->Terminate();
    return std::nullopt;
  }
  if (ActionReplay::IsCaptureEnable()) capture = record->capture;
  return MouseFrame{record->button[0],
                    record->button[1],
                    {record->position.x, record->position.y},
                    record->wheel};
}

}  // namespace velmo::loom
