#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "framework/platform/app_event.h"

namespace velmo::loom {

/// What the floors below `input/` need of the stack of screens, which derives from this. UI thread
/// only, but for `GetScreens` and `IsCapturing`.
class ProgramScreens {
 public:
  ProgramScreens(const ProgramScreens&) = delete;
  ProgramScreens& operator=(const ProgramScreens&) = delete;

  /// None before there is a stack.
  static ProgramScreens* GetScreens() { return screens_; }

  virtual bool IsMainWindowOnTop() const = 0;
  /// Screens are being exchanged on a worker, and may not be drawn.
  virtual bool IsFormChanging() const = 0;
  /// Pictures of the screen are being taken, in sizes of their own.
  virtual bool IsCapturing() const = 0;

  /// Offers the event to the screens, from the top down.
  virtual void ProcessEvent(const AppEvent& evt) = 0;
  /// Updates stop for a while: what they catch up with starts anew.
  virtual void Deactivate() = 0;
  /// Opens a message box as a screen. From any thread.
  virtual void StartDialog(int type, std::u16string_view title, std::u16string_view message,
                           const std::optional<std::u16string>& commands,
                           std::function<void(int result)> finished) = 0;

 protected:
  ProgramScreens() { screens_ = this; }
  virtual ~ProgramScreens() = default;

  /// The stack calls this as it ends: screens that go with it must not find half a stack.
  void Withdraw() {
    if (screens_ == this) screens_ = nullptr;
  }

 private:
  static inline ProgramScreens* screens_ = nullptr;
};

}  // namespace velmo::loom
