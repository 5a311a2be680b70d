#pragma once

#include <sys/resource.h>

#include <csignal>
#include <filesystem>
#include <utility>

#include "tests/support/fewer_rights.h"

/// While it lives, no file can grow beyond so many bytes.
class FullDisk {
 public:
  explicit FullDisk(rlim_t room) {
    std::signal(SIGXFSZ, SIG_IGN);
    getrlimit(RLIMIT_FSIZE, &before_);
    const rlimit limit{room, before_.rlim_max};
    setrlimit(RLIMIT_FSIZE, &limit);
  }
  ~FullDisk() { setrlimit(RLIMIT_FSIZE, &before_); }
  FullDisk(const FullDisk&) = delete;
  FullDisk& operator=(const FullDisk&) = delete;

 private:
  rlimit before_;
};

/// While it lives, nothing in or below the folder can be written, by this thread and by those that
/// it starts. Root gives up its right to write anywhere for so long, but may still read anything.
class ReadOnlyFolder {
 public:
  explicit ReadOnlyFolder(std::filesystem::path folder) : folder_(std::move(folder)) {
    ChangeWritePermission(std::filesystem::perm_options::remove);
  }
  ~ReadOnlyFolder() { ChangeWritePermission(std::filesystem::perm_options::add); }
  ReadOnlyFolder(const ReadOnlyFolder&) = delete;
  ReadOnlyFolder& operator=(const ReadOnlyFolder&) = delete;

 private:
  void ChangeWritePermission(std::filesystem::perm_options change) const {
    permissions(folder_, std::filesystem::perms::owner_write, change);
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder_)) {
      permissions(entry.path(), std::filesystem::perms::owner_write, change);
    }
  }

  std::filesystem::path folder_;
  const FewerRights rights_{CAP_DAC_OVERRIDE};
};
