#pragma once

#include <optional>
#include <string_view>

#include "framework/online/transport/answer.h"

namespace velmo::loom {

/// Requests by which players share the language packs that they have made. Offline they fail.
class LangPackRequests {
 public:
  /// Whether the service wants this pack.
  static bool ConnectLangPackCheck(std::u16string_view file, int ver, int hash);
  static void ConnectLangPackSet(std::u16string_view file, int ver, int hash,
                                 std::u16string_view data);
  /// Opens the pack's page in the browser, when there is a server.
  static void ConnectLangPackWeb(std::u16string_view file,
                                 std::optional<std::u16string_view> copyFile);
  /// The shared translations: into the device's language, or from one into another.
  static AnswerParts ConnectLangPackLib();
  static AnswerParts ConnectLangPackLib(std::u16string_view fromLang, std::u16string_view toLang);
};

}  // namespace velmo::loom
