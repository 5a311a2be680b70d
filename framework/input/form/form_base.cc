#include "framework/input/form/form_base.h"

#include "framework/input/form/form_stack.h"
#include "framework/input/pad/joystick.h"
#include "framework/settings/config.h"
#include "framework/settings/run_state.h"
#include "framework/util/reflection/class_name.h"
#include "host/base/text.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

/// What the buttons of a pad stand for until a form says otherwise.
constexpr std::array<host::Key, FormBase::JOYIDX_END> kJoystickKeycodes = {
    host::Key::kKeypadEnter, host::Key::kBackspace, host::Key::kM, host::Key::kKeypadEnter};

/// Frames after which the picture of a button no longer counts as shown.
constexpr int kHintFrames = 5;

}  // namespace

FormBase::FormBase(int id) : id_(id) {
  for (size_t i = 0; i < joystickButtons_.size(); ++i) {
    joystickButtons_[i].keycode = kJoystickKeycodes[i];
  }
}

FormBase::~FormBase() = default;

bool FormBase::CheckMainWindow() {
  return !Config::FRAMEWORK;
}

bool FormBase::Push(std::shared_ptr<FormBase> form) {
  if (formManager_) formManager_->Push(this, std::move(form));
  return true;
}

bool FormBase::Pop() {
  if (formManager_) formManager_->Pop(this);
  return true;
}

std::u16string FormBase::ToString() const {
  return host::ToUtf16(FullClassName(typeid(*this)));
}

void FormBase::SetSoftLabel(Canvas::SoftLabel left, Canvas::SoftLabel right,
                            Canvas::SoftLabel soft3, Canvas::SoftLabel soft4) {
  if (!CheckUsable()) return;
  UiThread::Run([&] {
    softLabels_ = {std::move(left), std::move(right), std::move(soft3), std::move(soft4)};
    ShowSoftLabel();
  });
}

void FormBase::ShowSoftLabel() const {
  const auto& [left, right, soft3, soft4] = softLabels_;
  Canvas::GetInstance().SetSoftLabel(left, right, soft3, soft4);
}

void FormBase::SetFrameRate(int frameRate, int updateFrameRate, bool frameSkip) {
  frameSkip_ = frameSkip;
  frameRate_ = frameRate;
  updateFrameRate_ = updateFrameRate == -1 ? frameRate : updateFrameRate;
}

host::Key FormBase::JoystickKeycode(int index) const {
  const JoystickButton& button = joystickButtons_.at(static_cast<size_t>(index));
  const bool isShown = Joystick::AutoDisplayAssign && !button.assigned && button.cancelFrame &&
                       RunState::TotalFrames() - *button.cancelFrame < kHintFrames;
  return isShown ? host::Key::kNone : button.keycode;
}

void FormBase::SetJoystickKeycode(int index, host::Key code) {
  JoystickButton& button = joystickButtons_.at(static_cast<size_t>(index));
  button.keycode = code;
  button.assigned = true;
}

void FormBase::SetAutoCancelJoystick(int button) {
  if (button < 0 || button >= JOYIDX_END || !Joystick::AutoDisplayAssign) return;
  JoystickButton& shown = joystickButtons_[static_cast<size_t>(button)];
  if (!shown.assigned) shown.cancelFrame = RunState::TotalFrames();
}

}  // namespace velmo::loom
