#pragma once

#include <gmock/gmock.h>

#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/settings/config.h"
#include "host/files/files.h"
#include "host/gpu/context.h"
#include "host/system/system.h"
#include "host/window/screen.h"
#include "javalib/exceptions.h"
#include "tests/framework/package_key.h"
#include "tests/host/device/recording_device.h"
#include "tests/support/new_folder.h"

namespace velmo::loom {

/// Where the tests' program keeps its data; gone when it ends.
class TemporaryData {
 public:
  TemporaryData() { host::System::SetDataFolder(folder_); }
  ~TemporaryData() { host::DeleteFolder(folder_); }

 private:
  const std::string folder_ = MakeNewFolder("platform");
};

/// A program on a device that writes down what it is asked.
class PlatformTest : public testing::Test {
 protected:
  static void SetUpTestSuite() {
    static const TemporaryData data;
    host::HeadlessContext::Ensure();
    UnlockPackage();
  }

  PlatformTest() {
    Config::LOOM_EDITOR = false;
    Config::PRINT = false;
    device_.Say("GetSdk", 33);
    device_.Say("GetTimeZone", std::u16string(u"UTC"));
    Restart();
  }
  ~PlatformTest() override {
    Config::LOOM_EDITOR = true;
    Config::PRINT = true;
  }

  /// Forgets what was asked and answered so far.
  void Restart() {
    VelmoPlugin::Init(0, false);
    device_.calls.clear();
  }

  host::RecordingDevice device_;
};

}  // namespace velmo::loom
