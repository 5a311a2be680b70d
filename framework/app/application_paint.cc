/*
 * Draws the application for each GUI event. GuiPass decides whether the event needs any drawing,
 * Paint sets up the flag, the profiler sample and the clipping group, and DrawScreens chooses
 * between the splash screen and the game. A boot error gets a plain page of its own instead.
 * PreRenderStep has to come first, as renderTime_ is counted from the moment it notes. With the
 * fast loader, the rest of the frame goes to queued UI tasks.
 */
#include "framework/app/application.h"
#include "framework/app/draw_log.h"
#include "framework/app/splash_screen.h"
#include "framework/forms/manager/form_manager_base.h"
#include "framework/graphics/graphics.h"
#include "framework/graphics/offscreen/offscreen.h"
#include "framework/input/canvas/canvas.h"
#include "framework/resources/seb/seb.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "framework/util/profiler.h"
#include "framework/util/scoped_flag.h"
#include "host/gui/gui.h"
#include "host/window/screen.h"
#include "javalib/jsystem.h"
#include "javalib/jthread.h"

namespace velmo::loom {
namespace {

/// The clipping group of the program's labels, closed whatever fails inside.
class GuiGroup {
 public:
  GuiGroup() { Graphics::InitGUIGroup(); }
  ~GuiGroup() { Graphics::EndGUIGroup(); }
  GuiGroup(const GuiGroup&) = delete;
  GuiGroup& operator=(const GuiGroup&) = delete;
};

}  // namespace

void IApplication::PreRenderStep() {
  renderBeginTime_ = JSystem::CurrentTimeMillis();
}

void IApplication::GuiPass() {
  // Fetched once, before the first drawing can change the skin's font; Paint puts it back after
  // each drawing.
  if (!initFont_) initFont_ = host::Gui::SkinFont();
  if (bootError_) return DrawBootError();
  if (TerminateCheck(false)) return;
  UpdateResolution();
  if (IsResolutionSettling()) return;
  ServeTasks();
  // An open box takes the pointer, and the screen below it is drawn anew for every event.
  if (IsEndGUI()) {
    const host::GuiEvent::Kind event = host::Gui::Event().kind;
    // Once a frame, whose fingers are all known by then.
    if (event == host::GuiEvent::Kind::kLayout) Canvas::GetInstance().OnInputUpdate();
    // With a box open, only the repaint event goes on to draw, and not even that once the
    // termination has begun.
    if (event != host::GuiEvent::Kind::kRepaint || termination_) return;
  }
  Paint();
  if (Config::GUI_INPUTPANEL) DrawGUI();
  renderTime_ = JSystem::CurrentTimeMillis() - renderBeginTime_;
  DrawLog::Report();
  if (Config::FAST_LOADER) ServeLoaders();
}

void IApplication::DrawBootError() {
  const GuiGroup group;
  Canvas& canvas = Canvas::GetInstance();
  Graphics* g = canvas.BeginPaint();
  if (!g) return;
  g->SetColor(0, 0, 0);
  g->FillRect(0, 0, static_cast<float>(host::Screen::Width()),
              static_cast<float>(host::Screen::Height()));
  // The size follows the screen's scale: a ratio of 200 gives 200 * 9 / 100 = 18.
  g->PushFont(static_cast<int>(GetScaleRatio(false) * 9 / 100));
  g->SetColor(255, 255, 255);
  g->DrawString(*bootError_, 5, 80, 0);
  g->PopFont();
  canvas.EndPaint();
}

void IApplication::Paint() {
  const ScopedFlag rendering(rendering_);
  const auto sample = Profiler::BeginSample("OnDraw");
  const GuiGroup group;
  try {
    if (commonFramesUpdate_) Seb::ThisFrameRenderAnimation();
    Seb::ResetThisFrameRender();
    DrawScreens();
  } catch (const std::exception& failure) {
    // A failure during the termination is dropped, since the program is ending anyway. Otherwise
    // the error is shown and the screens go, so that the one that failed is not drawn again.
    if (!termination_) {
      Error(failure);
      if (FormManagerBase* forms = GetFormManager()) forms->RemoveAllForms();
    }
  }
  host::Gui::SetSkinFont(initFont_);
}

void IApplication::DrawScreens() {
  if (!splash_) return OnDraw();
  try {
    splash_->Draw();
    // UpdateGame and ServeTasks hold the game back while splash_ is set, so clearing it is what
    // lets the game run. The failure path below clears it too, and a broken splash screen cannot
    // block the start.
    if (splash_->IsDisposed()) splash_ = nullptr;
  } catch (const std::exception& failure) {
    Log::Info(u"The splash screen failed", failure);
    splash_ = nullptr;
  }
}

void IApplication::ServeLoaders() {
  const FormManagerBase* forms = GetFormManager();
  // A frame rate of zero would divide by zero in the next line.
  if (!forms || forms->GetTargetFps() <= 0) return;
  // At 50 frames a second the budget is 1000 / 50 = 20 ms, counted from the start of the update.
  // The loop also gives up after 10 ms in which no task ran; each task that runs starts that
  // shorter span anew.
  const int64_t budget = 1000 / forms->GetTargetFps();
  int64_t idleSince = JSystem::CurrentTimeMillis();
  for (int64_t now = idleSince; now - frameBeginTime_ < budget && now - idleSince < budget / 2;
       now = JSystem::CurrentTimeMillis()) {
    JThread::Sleep(1);
    if (UiTasks::GetInstance().Execute() > 0) idleSince = JSystem::CurrentTimeMillis();
  }
}

bool IApplication::IsRendering() {
  return IsPainting() || Offscreen::IsRendering();
}

}  // namespace velmo::loom
