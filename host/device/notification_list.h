#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "host/files/preferences.h"

namespace host {

/// The notifications that wait for their time, kept over restarts. One that comes due while the
/// program runs is written to the log.
class NotificationList {
 public:
  /// `store` keeps the list and outlives it.
  explicit NotificationList(Preferences& store);

  /// `time` is in milliseconds since 1970; `option` is kept with it for whoever reads the list.
  void Add(int64_t time, const std::u16string& text, const std::u16string& option);
  void Clear();
  bool IsEmpty() const { return waiting_.empty(); }

  /// Takes out what is due and returns its texts, the oldest first.
  std::vector<std::u16string> TakeDue(int64_t now);

 private:
  struct Notification {
    int64_t time;
    std::u16string text, option;
  };
  void Save();

  Preferences& store_;
  std::vector<Notification> waiting_;  // by time
};

}  // namespace host
