#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <string>

#include "framework/settings/config.h"
#include "host/files/files.h"
#include "host/files/packaged.h"
#include "host/system/system.h"
#include "javalib/bytes.h"
#include "tests/support/new_folder.h"

namespace velmo::loom {

/// Gives each test an empty data folder and an empty package.
class DataFolderTest : public testing::Test {
 protected:
  DataFolderTest() {
    host::System::SetDataFolder(folder_);
    packageBefore_ = host::Packaged::Folder();
    host::Packaged::SetFolder(folder_ + "/package");
    Config::LOOM_EDITOR = false;
    Config::PRINT = false;
  }
  ~DataFolderTest() override {
    host::Packaged::SetFolder(packageBefore_);
    std::filesystem::remove_all(folder_);
  }

  const std::string& Folder() const { return folder_; }
  /// Puts a file among those that came with the program.
  void Package(const std::string& name, const Bytes& data) {
    const std::string path = folder_ + "/package/Data/" + name;
    host::CreateFolder(path.substr(0, path.rfind('/')));
    host::WriteFile(path, data);
  }

 private:
  const std::string folder_ = MakeNewFolder("io");
  std::string packageBefore_;
};

}  // namespace velmo::loom
