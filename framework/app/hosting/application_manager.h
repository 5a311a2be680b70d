#pragma once

#include <any>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "framework/app/hosting/boot_flags.h"

// This game hosts no other and is hosted by none, so `Boot` and all that serves it go unused.
namespace velmo::loom {

inline namespace util {
class CodeModule;
}

/// What a hosted game offers to the root application.
class IContainerPlugin {
 public:
  using GamePlayData = std::map<std::u16string, std::any>;

  virtual ~IContainerPlugin() = default;
  virtual GamePlayData GetGamePlayData(std::span<const std::u16string> names) = 0;
  virtual std::vector<uint8_t> GetEncryptionKey() = 0;
};

/// What the root application offers to the games that it hosts.
class IRootPlugin {
 public:
  virtual ~IRootPlugin() = default;
};

/// Lets one program carry several games: its own, the root application, and hosted ones that run in
/// its place. Every game is a code module, known by its name. This program hosts none.
///
/// Booting and calls into other games run on the UI thread, while other callers wait.
class ApplicationManager {
 public:
  using Bytes = std::vector<uint8_t>;

  /// The module of the program's own game.
  static constexpr std::string_view MAIN_MODULE = "game";

  static bool IsRootApplication() { return !Current(); }
  /// The running hosted game; none while the root application runs.
  static const CodeModule* Current();
  static std::string CurrentAssemblyName();
  /// The running game's module, hosted or not; none when the program lists no classes.
  static const CodeModule* EntryModule();

  /// Runs a hosted game in place of this one, or the root application again for an empty name.
  static void Boot(std::string_view name, int argument, BootFlags flags);
  static void Boot(std::string_view name, BootFlags flags) { Boot(name, 0, flags); }
  static int BootArg();
  static BootFlags BootFlag();
  static void ResetBootFlag();
  /// Silence, and no pictures or archives in memory.
  static void ReleaseAllResource();

  // The static fields that a game's classes list, kept so that the game can start afresh. No module
  // means the program's own.
  static bool CheckBackupedStaticFields(const CodeModule* module);
  static void BackupStaticFields(const CodeModule* module);
  static void RestoreStaticFields(const CodeModule* module);

  // The keys by which games encipher their records.
  static void RegisterEncryptionKey(std::string_view name);
  static void RegisterEncryptionKey(std::string_view name, Bytes key);
  static std::optional<Bytes> GetEncryptionKey(std::string_view name);
  /// The first game with exactly this key; empty when none has it.
  static std::string SearchKeyAssembly(std::span<const uint8_t> key);

  // A hosted game's data; none when the game has no plug-in.
  static std::optional<IContainerPlugin::GamePlayData> GetGamePlayData(
      std::string_view name, std::span<const std::u16string> names);
  /// All records of the game's system store, as `WriteSystemRecord` takes them.
  static std::optional<Bytes> ReadSystemRecord(std::string_view name);
  static void WriteSystemRecord(std::string_view name, std::span<const uint8_t> records);

  /// Calls the root application while its own folder and key are in place.
  static void InvokeRootPlugin(const std::function<void(IRootPlugin*)>& call);
};

}  // namespace velmo::loom
