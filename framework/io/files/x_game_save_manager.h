#pragma once

#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "javalib/bytes.h"

// This game doesn't use it: `RecordStore` keeps its saves.
namespace velmo::loom {

/// Saves in a console's cloud. This program runs on no console: nothing is stored and nothing
/// found.
class XGameSaveManager {
 public:
  static constexpr std::u16string_view DEFAULT_BLOB_NAME = u"data";

  static void Initialize() {}
  static void OnResume() { Initialize(); }
  static void OnSuspend() {}
  static void CloseGameSaveHandles() {}
  static void CheckUpdateProviderHandle() {}

  static void Write(std::u16string_view, std::span<const uint8_t>) {}
  static void Write(std::u16string_view, std::u16string_view, std::span<const uint8_t>) {}
  static std::optional<Bytes> Read(std::u16string_view, std::u16string_view = DEFAULT_BLOB_NAME) {
    return std::nullopt;
  }
  static bool Exists(std::u16string_view, std::u16string_view = DEFAULT_BLOB_NAME) { return false; }
  static int GetSize(std::u16string_view, std::u16string_view = DEFAULT_BLOB_NAME) { return -1; }
  static void Delete(std::u16string_view, std::u16string_view = DEFAULT_BLOB_NAME) {}
  static std::vector<std::u16string> GetFiles() { return {}; }
};

}  // namespace velmo::loom
