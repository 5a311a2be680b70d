/*
 * Paints one frame: OnDraw runs the hooks around Paint, which draws the surfaces, the print form
 * and then the overlays between BeginPaint and EndPaint. Draw renders the form stack, or the
 * loading screen while a worker thread changes the forms. The stack is drawn from bottom to top
 * within the range that can be seen, and floating components follow above it. At the end a living
 * top form goes back to MODE_PREUPDATE, which lets its next update begin.
 */
#include <algorithm>

#include "framework/forms/manager/form_manager_scopes.h"
#include "framework/forms/overlays/interstitial_ad.h"
#include "framework/graphics/graphics.h"
#include "framework/input/component/ui_component.h"
#include "framework/input/pad/joystick.h"
#include "framework/resources/seb/seb.h"
#include "framework/resources/zuvareza.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "framework/util/profiler.h"
#include "host/window/screen.h"

namespace velmo::loom {
namespace {

void CountDraws() {
  if (Config::COUNT_ENABLE) {
    Config::drawImageCount_ = Config::drawStringCount_ = Config::drawShapeCount_ = 0;
    Config::drawImageArea_ = Config::drawSourceImageArea_ = 0;
  }
  // 2147483646 + 1 gives 2147483647, which the modulus turns into 0, so the count restarts before
  // it can pass the largest 32-bit int.
  Config::checkCount_ = (Config::checkCount_ + 1) % 2147483647;
}

}  // namespace

void FormManagerBase::OnDraw() {
  Canvas& canvas = Canvas::GetInstance();
  if (formStack_.empty()) return;
  if (asyncThread_) canvas.SetSoftLabel(u"", u"");
  PreDraw();
  CountDraws();
  if (SurfaceManagerBase* surfaces = canvas.GetSurfaceManager()) surfaces->ClearTouchComponent();
  if (!drawskip_) Paint();
  FormBase* top = GetTopForm();
  // Done even when painting was skipped, since UpdateTopForm gives no update to a form left in
  // MODE_DRAW.
  if (top && top->IsAlive()) top->formProcMode_ = FormBase::MODE_PREUPDATE;
  drawskip_ = false;
  Drawn();
  ResourceManager::CloseJarCache();
  EndIfTerminating();
}

void FormManagerBase::Paint() {
  Canvas& canvas = Canvas::GetInstance();
  if (SurfaceManagerBase* surfaces = canvas.GetSurfaceManager()) surfaces->DoAdjustSurfaceLayout();
  Graphics* g = canvas.BeginPaint();
  if (!g) return;
  try {
    PaintSurfaces(*g);
    PaintOverlays(*g);
  } catch (const std::exception&) {
    canvas.EndPaint();  // an open paint would keep all later ones from beginning
    throw;
  }
  canvas.EndPaint();
  Image::UnuseExpirationImages();
}

void FormManagerBase::PaintSurfaces(Graphics& g) {
  Canvas& canvas = Canvas::GetInstance();
  SurfaceManagerBase* surfaces = canvas.GetSurfaceManager();
  canvas.ResetJoystickButtonDraw();
  // The exchange takes the signal and clears it in one step, so a change reported while this frame
  // is drawn is kept for the next.
  if (surfaceChanged_.exchange(false)) drawall_ = true;
  if (Config::APPLI_TYPE == Config::APPLITYPE_STEAM) {
    Zuvareza::SteamBg()->DrawRepeat(g, 0, 0, host::Screen::Width(), host::Screen::Height(), 0);
  }
  Joystick::UpdateOnceButtons();
  if (surfaces) {
    surfaces->BeginTouchRegist(g);
    surfaces->Draw(g);
  }
  DrawPrintForm(g);
  if (surfaces) {
    surfaces->EndTouchRegist(g);
    surfaces->DrawComponents(g);
  }
}

void FormManagerBase::PaintOverlays(Graphics& g) {
  Canvas& canvas = Canvas::GetInstance();
  InterstitialAd::DrawLoading(g);
  canvas.DrawJoystickButtons(g);
  canvas.DrawTouchEffect(g);
  const SurfaceManagerBase* surfaces = canvas.GetSurfaceManager();
  if (!Profiler::Visible() || !surfaces || surfaces->GetSurfaceList().empty()) return;
  const SurfaceBase& first = *surfaces->GetSurfaceList().front();
  Profiler::Draw(g, first.GetX(), first.GetY(), first.GetWidth(), first.GetHeight());
}

// The old form is finished while printForm_ still points to it, and only then is the new one
// stored and initialised. Null just takes the old one away. The form isn't put on the stack, and
// the results of both steps are ignored.
void FormManagerBase::SetPrintForm(std::shared_ptr<FormBase> form) {
  if (printForm_) DoMethod(*printForm_, CallMethodType::Finish, nullptr);
  printForm_ = std::move(form);
  if (printForm_) DoMethod(*printForm_, CallMethodType::Init, nullptr);
}

void FormManagerBase::DrawPrintForm(Graphics& g) {
  if (!printForm_) return;
  g.SetOrigin(0, 0);
  g.ClearClip();
  try {
    DoMethod(*printForm_, CallMethodType::Draw, &g);
  } catch (const std::exception& failure) {
    Log::Info(u"The form over all others can't be drawn", failure);
  }
}

void FormManagerBase::Draw(Graphics& g) {
  try {
    // The worker may be inside a form's Init or Finish, so the forms themselves aren't drawn until
    // it ends.
    if (asyncThread_) {
      DrawAsyncChange(g);
    } else {
      DrawForms(g);
      DrawFloatComponents(g);
    }
  } catch (const std::exception& failure) {
    Log::Info(u"The screens can't be drawn", failure);
  }
  drawall_ = false;
}

void FormManagerBase::DrawForms(Graphics& g) {
  const Font font = g.GetFont();
  const auto [first, last] = GetShownRange();
  // The size is checked on each pass because a form's Draw may shrink the stack after the range
  // was computed.
  for (int i = first; i <= last && i < GetFormsNum(); ++i) {
    const std::shared_ptr<FormBase> form = formStack_[static_cast<size_t>(i)];
    if (IsShown(i, last)) DrawForm(g, *form, font);
  }
}

/// The forms among which some may be seen.
std::array<int, 2> FormManagerBase::GetShownRange() {
  const int top = GetFormsNum() - 1;
  if (!Config::FRAMEWORK) return {0, top};
  drawall_ = false;
  int first = top;
  const auto covers = [this](int i) {
    FormBase& form = *GetForm(i);
    return form.IsFilledScreen() && form.IsAlive() && !form.IsShowLowerForm();
  };
  while (first > 0 && !covers(first)) --first;
  // Say there are five forms and form 2 is the topmost that covers the screen, so the range starts
  // at 2. A waiting form at 3 ends it there, giving {2, 3}. One at 1 lies below the start and is
  // ignored, giving {2, 4}, as does having no waiting form (-1).
  const FormBase* waiting = GetWaitForm();
  const int last = waiting ? GetFormIndex(*waiting) : -1;
  return {std::max(first, 0), last >= first ? last : top};
}

bool FormManagerBase::IsShown(int index, int last) const {
  FormBase& form = *GetForm(index);
  if (drawall_ || (Config::FRAMEWORK ? form.IsFilledScreen() : form.CheckMainWindow())) return true;
  // One form above that doesn't show lower forms is enough to hide this one. With index 1 and last
  // 3, forms 2 and 3 must both let it through.
  for (int above = index + 1; above <= last; ++above) {
    if (!GetForm(above)->IsShowLowerForm()) return false;
  }
  return true;
}

void FormManagerBase::DrawForm(Graphics& g, FormBase& form, const Font& font) {
  const CurrentFormScope current(*this, form);
  const SurfaceBase* surface = SurfaceManagerBase::CurrentSurface();
  const bool takesTouches =
      &form == GetTopForm() || (surface && surface->CanForceRegistTouch(&form));
  const TouchRegistScope touches(takesTouches && !IsWait());
  if (!form.IsAlive()) return;
  const bool gathers = SurfaceManagerBase::IsAutoGLRender();
  if (gathers) g.BeginGLRender(true);
  g.SetFont(font);
  DoMethod(form, CallMethodType::Draw, &g);
  if (gathers) g.EndGLRender(false);
}

void FormManagerBase::DrawFloatComponents(Graphics& g) {
  const TouchRegistScope touches(!IsWait());
  // Visits the whole stack, including forms that DrawForms left out as covered.
  for (int i = 0; i < GetFormsNum(); ++i) {
    const FormBase& form = *GetForm(i);
    for (size_t c = 0; c < form.Components().size(); ++c) {
      const std::shared_ptr<UIComponent> component = form.Components()[c];
      if (component->DisplayMode == DisplayModes::Float) component->Draw(g);
    }
  }
}

}  // namespace velmo::loom
