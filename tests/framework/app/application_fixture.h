#pragma once

#include <gmock/gmock.h>

#include <algorithm>
#include <filesystem>

#include "framework/app/application.h"
#include "framework/util/reflection/type_info.h"
#include "host/files/packaged.h"
#include "host/gpu/context.h"
#include "host/gui/gui.h"
#include "host/input/input.h"
#include "host/system/system.h"
#include "host/window/screen.h"
#include "javalib/jthread.h"
#include "javalib/thread_abort.h"
#include "tests/framework/app/finished_game_config.h"
#include "tests/framework/app/settings_guard.h"
#include "tests/host/device/recording_device.h"

namespace velmo::loom {

/// An application that writes its steps down where the device notes what it is asked, so that the
/// order of all is seen. A step may do more than that.
class RecordingApplication : public IApplication {
 public:
  using Step = std::function<void()>;

  explicit RecordingApplication(host::RecordingDevice& device) : device_(device) {}

  std::map<std::string, Step> during;
  FormManagerBase* forms = nullptr;
  FormManagerBase* GetFormManager() override { return forms; }
  void Permit(const std::u16string& permission) { OnPermit(permission); }
  void Refuse(const std::u16string& permission) { OnNotPermit(permission); }

 private:
  void Do(const std::string& step) {
    device_.calls.push_back(step);
    if (during.contains(step)) during[step]();
  }
  void OnAwake() override { Do("OnAwake"); }
  void OnCreate() override { Do("OnCreate"); }
  void OnStart() override { Do("OnStart"); }
  void OnRestart() override { Do("OnRestart"); }
  void OnUpdate() override { Do("OnUpdate"); }
  void OnDraw() override { Do("OnDraw"); }
  void OnStop() override { Do("OnStop"); }
  void OnSuspend() override { Do("OnSuspend"); }
  void OnResume() override { Do("OnResume"); }
  void OnDestroy() override { Do("OnDestroy"); }

  host::RecordingDevice& device_;
};

/// Drives the application as the host does, without its clock.
class ApplicationTest : public testing::Test {
 protected:
  ApplicationTest() {
    host::HeadlessContext::Ensure();
    // Of the real package only the framework's own pictures, so that no language pack speaks.
    static const std::filesystem::path realPackage = host::Packaged::Folder();
    std::filesystem::create_directories(folder_ / "package/Data");
    std::filesystem::copy(realPackage / "Data/zuvareza", folder_ / "package/Data/zuvareza");
    host::Packaged::SetFolder(folder_ / "package");
    host::System::SetDataFolder(folder_ / "data");
    host::Screen::SetResolution(480, 800);
    FinishedGameConfig::Register();
    Config::LOWDEPTH_TEST = true;  // the canvas need not try the depth buffer
    IApplication::TerminateCheckEnable = false;
    device_.Say("GetAppWidth", 480);
    device_.Say("GetAppHeight", 800);
    device_.Say("GetScaleRatio", 200.0f);
    device_.Say("ShowDialog", 1);
    app_ = std::make_unique<RecordingApplication>(device_);
  }
  ~ApplicationTest() override {
    AbortSwitch::Set();
    JThread::WaitForAll(5000);
    app_ = nullptr;
    UiThread::SetShell(nullptr);
    AbortSwitch::Reset();
    IApplication::TerminateCheckEnable = true;
    std::filesystem::remove_all(folder_);
  }

  host::Component& Component() { return *app_; }

  void Start() {
    Component().CreationStep();
    Component().StartStep();
    device_.calls.clear();
  }
  void Update() {
    host::Input::BeginFrame(0.05f);
    Component().UpdateStep();
    Component().LateUpdateStep();
  }
  void Gui(host::GuiEvent event) {
    const host::GuiStep step(std::move(event));
    Component().GuiPass();
  }
  void Draw() {
    Component().PreRenderStep();
    Gui({.kind = host::GuiEvent::Kind::kLayout});
    Gui({.kind = host::GuiEvent::Kind::kRepaint});
  }

  /// The application's own steps and the device's calls of these names, since the last time.
  std::vector<std::string> TakeSteps(std::initializer_list<std::string_view> calls = {}) {
    std::vector<std::string> steps = device_.TakeCalls();
    std::erase_if(steps, [&](const std::string& step) {
      return !step.starts_with("On") &&
             std::ranges::none_of(calls, [&](auto call) { return step.starts_with(call); });
    });
    return steps;
  }

  const SettingsGuard settings_;
  const std::filesystem::path folder_ =
      std::filesystem::path(testing::TempDir()) / "application_test";
  host::RecordingDevice device_;
  std::unique_ptr<RecordingApplication> app_;
};

}  // namespace velmo::loom
