#pragma once

#include <atomic>
#include <string>
#include <string_view>

namespace velmo::loom {

/// Opens web pages outside the program. Usable from any thread.
class Browser {
 public:
  /// Store links lead to the store's page. Only "http" and "https" addresses are opened.
  static bool Open(std::u16string_view url);
  /// What `Open` opens: pages are told the player's language.
  static std::u16string GetWebAddress(std::u16string_view url);
  /// The frame in which a page was opened last; -1 before.
  static int LastOpenFrame() { return lastOpenFrame_; }
  /// For a run that counts its frames from the start again.
  static void ForgetLastOpenFrame() { lastOpenFrame_ = -1; }

 private:
  static inline std::atomic<int> lastOpenFrame_ = -1;
};

}  // namespace velmo::loom
