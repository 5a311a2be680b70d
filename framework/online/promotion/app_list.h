#pragma once

#include <cstdint>
#include <mutex>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "framework/online/promotion/game_appli.h"
#include "javalib/bytes.h"

namespace velmo::loom {

/// One issue of the list of the maker's applications.
struct AppTable {
  int date = -1;
  std::vector<GameAppli> apps;

  /// Raises for a table with any line that is wrong.
  static AppTable Parse(std::span<const uint8_t> data);
};

/// The maker's applications: the newest of the packaged list and the downloaded one. Usable from
/// any thread.
class AppList {
 public:
  static constexpr std::u16string_view APPLIST_FILE = u"app/list.bin";
  static constexpr std::u16string_view APPLIST_RESOURCE = u"applist.txt";

  /// Only the editions for the player's language; only those released on this platform.
  std::vector<GameAppli> GetAppList(bool languageOnly, bool releaseOnly);
  /// None when the service has no newer list.
  static std::optional<Bytes> ConnectAppList(int localFileDate);

 protected:
  ~AppList() = default;

  void LoadAppList();
  /// Fetches and stores a newer list. The game does without it after a failure.
  void RefreshAppList();

 private:
  AppTable GetTable() const;

  mutable std::mutex lock_;
  AppTable table_{.date = 0};
};

}  // namespace velmo::loom
