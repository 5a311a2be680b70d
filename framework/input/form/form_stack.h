#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "framework/input/form/form_base.h"
#include "framework/platform/program_screens.h"

namespace velmo::loom {

class SurfaceBase;

/// The stack of screens, bottom first, as input sees it: who gets the keys and the touches, and the
/// little that input may ask for. `FormManagerBase` derives from it and runs the screens.
class FormStack : public ProgramScreens {
 public:
  /// Receives the pictures' files.
  using OnCaptureCompleted = std::function<void(const std::vector<std::u16string>&)>;

  /// None before there is one.
  static FormStack* GetInstance() { return static_cast<FormStack*>(GetScreens()); }

  int GetFormsNum() const { return static_cast<int>(formStack_.size()); }
  FormBase* GetTopForm() const { return formStack_.empty() ? nullptr : formStack_.back().get(); }
  FormBase* GetDownForm() const { return formStack_.empty() ? nullptr : formStack_.front().get(); }
  /// The form whose code runs now, else the top one.
  FormBase* GetCurrentForm() const {
    FormBase* current = currentForm_;
    return current ? current : GetTopForm();
  }
  /// 0 is the bottom.
  FormBase* GetForm(int index) const;
  bool IsMainWindowOnTop() const final;

  /// Directly above `position`, or below it; without a living one, on top or at the bottom.
  virtual bool Push(FormBase* position, std::shared_ptr<FormBase> form, bool before = false) = 0;
  /// None means the top form.
  virtual bool Pop(FormBase* form = nullptr) = 0;
  /// All but message boxes.
  virtual bool RemoveAllForms() = 0;

  virtual void SetPause(bool b) = 0;
  virtual bool IsPause() const = 0;
  virtual bool IsWait() const = 0;

  /// With `terminate`, a key that no form takes asks the player whether to leave the game.
  virtual void ProcessBackKey(bool terminate = true) = 0;
  /// Takes pictures of the screen in the sizes that `captureTables` names ("1280:720,_suffix"; none
  /// means those of the stores) while the forms wait.
  virtual void Capture(SurfaceBase& view, std::vector<std::u16string> captureTables,
                       OnCaptureCompleted method, bool saveToTmpDirectory, bool fullscreen) = 0;
  /// A screen for developers.
  virtual void OpenTrophyManagement() = 0;

 protected:
  std::vector<std::shared_ptr<FormBase>> formStack_;
  std::atomic<FormBase*> currentForm_ = nullptr;
};

}  // namespace velmo::loom
