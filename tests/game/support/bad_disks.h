#pragma once

#include <linux/capability.h>
#include <sys/resource.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <utility>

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
    syscall(SYS_capget, &header_, rights_);
    __user_cap_data_struct fewer[] = {rights_[0], rights_[1]};
    fewer[0].effective &= ~(1U << CAP_DAC_OVERRIDE);
    syscall(SYS_capset, &header_, fewer);
  }
  ~ReadOnlyFolder() {
    syscall(SYS_capset, &header_, rights_);
    ChangeWritePermission(std::filesystem::perm_options::add);
  }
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
  __user_cap_header_struct header_{_LINUX_CAPABILITY_VERSION_3, 0};
  __user_cap_data_struct rights_[_LINUX_CAPABILITY_U32S_3]{};
};
