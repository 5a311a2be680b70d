/*
 * Turns host key events into key bits on keypads and into Back and Menu actions. OnKeyDown sends a
 * key first to the surface manager, then as one bit to the given keypads, then to PressBackOrMenu,
 * which may press a soft key or step back through the forms. OnKeyUp lets go of the soft keys
 * remembered in softKeysHeld_ and releases the bit on the canvas's keypad and on those of the form
 * components. KeyDown and the clicks take a ready key mask and act on whichever keypad has the
 * focus at that moment.
 */
#include "framework/input/canvas/canvas.h"
#include "framework/input/component/ui_component.h"
#include "framework/input/form/form_stack.h"
#include "framework/input/key_event.h"
#include "framework/input/surface/surface_manager_base.h"
#include "framework/settings/run_state.h"

namespace velmo::loom {
namespace {

using host::Key;

/// Floating components lie above all others.
constexpr int kFloatLayer = 1000;

/// The bit number of a key on the keyboard, or -1. Only the first key of each group that the canvas
/// polls needs one.
int GetKeyID(Key code) {
  if (Key::kKeypad0 <= code && code <= Key::kKeypad9) {
    return Canvas::KEYID_0 + static_cast<int>(code) - static_cast<int>(Key::kKeypad0);
  }
  switch (code) {
    case Key::kAsterisk:
    case Key::kKeypadMultiply:
      return Canvas::KEYID_ASTERISK;
    case Key::kHash:
    case Key::kKeypadDivide:
      return Canvas::KEYID_POUND;
    case Key::kLeft:
      return Canvas::KEYID_LEFT;
    case Key::kUp:
      return Canvas::KEYID_UP;
    case Key::kRight:
      return Canvas::KEYID_RIGHT;
    case Key::kDown:
      return Canvas::KEYID_DOWN;
    case Key::kReturn:
    case Key::kSpace:
    case Key::kKeypadEnter:
      return Canvas::KEYID_SELECT;
    case Key::kLeftShift:
      return Canvas::KEYID_SOFT1;
    case Key::kRightShift:
      return Canvas::KEYID_SOFT2;
    case Key::kF11:
      return Canvas::KEYID_SOFT3;
    case Key::kC:
    case Key::kF12:
      return Canvas::KEYID_SOFT4;
    case Key::kBackspace:
      return Canvas::KEYID_B_BACK;
    default:
      return -1;
  }
}

bool IsTerminating() {
  const RunState* app = RunState::GetRunState();
  return app && app->IsTermination();
}

}  // namespace

// Ranks the listening components of all forms by layer; on a tie the later one wins, since only a
// lower layer is skipped. Floating ones compete from any form, others only from the top form. A
// floating component on layer 5 ranks 1005 and beats a fixed one on layer 900. With no listener
// the canvas's own keypad stays the focus.
Keypad& Canvas::GetFocusKeypad() {
  const FormStack* forms = FormStack::GetInstance();
  Keypad* focus = &keypad_;
  int topLayer = std::numeric_limits<int>::min();
  for (int i = 0; forms && i < forms->GetFormsNum(); ++i) {
    FormBase* form = forms->GetForm(i);
    for (const auto& component : form->Components()) {
      const bool floats = component->DisplayMode == DisplayModes::Float;
      const int layer = component->Layer + (floats ? kFloatLayer : 0);
      const bool listens = component->IsVisible() && component->Enable && component->GetKeypad();
      if (!listens || layer < topLayer || (!floats && form != forms->GetTopForm())) continue;
      topLayer = layer;
      focus = component->GetKeypad();
    }
  }
  return *focus;
}

void Canvas::OnKeyDown(Key code, const KeyEvent& evt, std::span<Keypad* const> keypads) {
  if (surfaceManager_) surfaceManager_->OnKeyDown(code, evt);
  const int id = GetKeyID(code);
  // A disabled key stops here for the keypads, yet it has reached the surface manager above and
  // still counts as Back or Menu below.
  if (id != -1 && !(disableKeyBits_ & 1 << id)) {
    Keypad* const own[] = {&keypad_};
    for (Keypad* keypad : keypads.empty() ? own : keypads) {
      keypad->PressPhysical(1 << id, beginPhysicalInput_);
    }
    if (surfaceManager_) surfaceManager_->OnKeyDown(id);
  }
  if (!IsTerminating()) PressBackOrMenu(code);
}

void Canvas::OnKeyUp(Key code, const KeyEvent& /*evt*/) {
  // The pair tells which soft key this key pressed, so the right one is let go even if the labels
  // have changed since.
  std::erase_if(softKeysHeld_, [&](const auto& held) {
    if (held.first == code) KeyUp(held.second);
    return held.first == code;
  });
  const int id = GetKeyID(code);
  if (id == -1 || disableKeyBits_ & 1 << id) return;
  LetGoEverywhere(1 << id);
}

/// The keys may have gone down before another keypad got the focus.
void Canvas::LetGoEverywhere(int keys) {
  keypad_.ReleasePhysical(keys);
  const FormStack* forms = FormStack::GetInstance();
  for (int i = 0; forms && i < forms->GetFormsNum(); ++i) {
    for (const auto& component : forms->GetForm(i)->Components()) {
      if (Keypad* keypad = component->GetKeypad()) keypad->ReleasePhysical(keys);
    }
  }
}

void Canvas::PressBackOrMenu(Key code) {
  const bool menu = code == Key::kM;
  const bool back = code == Key::kBackspace || code == Key::kEscape;
  if (!menu && !back) return;
  if (back) GetFocusKeypad().PressBack();
  // A soft key with a fitting label takes precedence over the form stack. Without one, Back goes
  // to the forms unless input is guarded, and Menu does nothing.
  const int key = FindSoftKey(menu ? menuSoftLabels_ : backSoftLabels_, showSoftLabel_.size());
  FormStack* forms = FormStack::GetInstance();
  if (key != -1) {
    KeyDown(key, true);
    softKeysHeld_.emplace_back(code, key);
  } else if (back && forms && !CheckInputGuard()) {
    forms->ProcessBackKey(code == Key::kEscape);
  }
}

void Canvas::KeyDown(int key, bool pulse) {
  if (key == -1) return;
  GetFocusKeypad().Press(key, pulse, beginPhysicalInput_);
  if (surfaceManager_) surfaceManager_->OnKeyDown(key);
}

void Canvas::KeyUp(int key) {
  if (key == -1) return;
  LetGoEverywhere(key);
  GetFocusKeypad().Release(key, beginPhysicalInput_);
}

void Canvas::KeyClick(int key) {
  if (key == -1) return;
  GetFocusKeypad().Click(key, beginPhysicalInput_);
  if (surfaceManager_) surfaceManager_->OnKeyDown(key);
}

void Canvas::KeyClickImmediate(int key) {
  if (key == -1) return;
  GetFocusKeypad().ClickImmediate(key, beginPhysicalInput_);
  if (surfaceManager_) surfaceManager_->OnKeyDown(key);
}

}  // namespace velmo::loom
