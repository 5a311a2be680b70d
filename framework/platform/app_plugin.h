#pragma once

#include <string_view>

namespace velmo::loom {

/// The game's own plug-in on the device.
class AppPlugin {
 public:
  static void Init(int language, bool log);
  static void Finish();
  /// Opens the mail program with a letter to fill in; `code` as in `host::Device`.
  static void LaunchMailer(std::u16string_view subject, std::u16string_view text,
                           std::u16string_view code = {});
};

}  // namespace velmo::loom
