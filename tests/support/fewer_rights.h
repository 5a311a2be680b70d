#pragma once

#include <linux/capability.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <initializer_list>

/// While it lives, this thread and those that it starts do without some of root's capabilities.
/// Other users have none.
class FewerRights {
 public:
  explicit FewerRights(std::initializer_list<int> without) {
    syscall(SYS_capget, &header_, rights_);
    __user_cap_data_struct fewer[] = {rights_[0], rights_[1]};
    for (const int capability : without) fewer[0].effective &= ~(1U << capability);
    syscall(SYS_capset, &header_, fewer);
  }
  ~FewerRights() { syscall(SYS_capset, &header_, rights_); }
  FewerRights(const FewerRights&) = delete;
  FewerRights& operator=(const FewerRights&) = delete;

 private:
  __user_cap_header_struct header_{_LINUX_CAPABILITY_VERSION_3, 0};
  __user_cap_data_struct rights_[_LINUX_CAPABILITY_U32S_3]{};
};
