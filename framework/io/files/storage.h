#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "javalib/bytes.h"

namespace velmo::loom {

/// Named files on one of several media: the program's own folder, the folder of its records, a set
/// held in memory, or the read-only files that came with it. Usable from any thread.
///
/// A file is replaced in one step: after a crash or on a full disk the old one or the new one is
/// there. Names are relative, may contain folders, and never leave the storage's own folder:
/// for others nothing is found, and writing or deleting raises `ArgumentException`. What the system
/// refuses raises `NotPermitException`.
class Storage {
 public:
  static constexpr int MEDIA_MEMORY = 0;
  static constexpr int MEDIA_DATAFOLDER = 1;
  static constexpr int MEDIA_HEAP = 2;
  static constexpr int MEDIA_RESOURCE = 3;
  static constexpr int MEDIA_RECORDSTORE = 4;

  static constexpr int ACCESS_UIM = 1;
  static constexpr int ACCESS_PLATFORM = 2;
  static constexpr int ACCESS_SERIES = 4;
  static constexpr int SHARE_APPLICATION = 8;
  static constexpr int SHARE_CONTENTS_PROVIDER = 16;

  static constexpr int FILENAME_MAX_LENGTH = 8;
  static constexpr int FILEEXT_MAX = 3;

  /// Old handsets asked who may use the files; nothing here depends on it.
  static void Setup(int /*access*/, int /*share*/, std::u16string_view /*root*/) {}
  /// The folder of a medium, with a closing "/"; empty for media without one.
  static std::u16string GetFolder(int media);
  /// Null for media that are not served. `assemblyName` names a hosted game, whose files are kept
  /// apart.
  static std::shared_ptr<Storage> Open(int media, bool security,
                                       std::u16string_view assemblyName = {});

  static std::optional<Bytes> Read(int media, bool security, std::u16string_view filename);
  static void Write(int media, bool security, std::u16string_view filename,
                    std::span<const uint8_t> data);
  static bool Exists(int media, std::u16string_view filename);
  static void Delete(int media, std::u16string_view filename);

  /// None when there is no such file.
  std::optional<Bytes> Read(std::u16string_view filename) const;
  void Write(std::u16string_view filename, std::span<const uint8_t> data);
  /// A name that ends with "/" is a folder, here and in `Delete`.
  bool Exists(std::u16string_view filename) const;
  void Delete(std::u16string_view filename);
  /// -1 when there is no such file.
  int GetSize(std::u16string_view filename) const;
  std::vector<std::u16string> GetFiles() const;
  void Close();

  /// The name rule of old handsets: up to 8 characters, and up to 3 after the last dot.
  static bool _filenameCheck(std::u16string_view filename);

 private:
  Storage(int media, std::u16string folder) : media_(media), folder_(std::move(folder)) {}

  void CheckOpen() const;
  /// None for a name that would leave the folder.
  std::optional<std::string> PathOf(std::u16string_view name) const;
  std::string PathToChange(std::u16string_view name) const;

  const int media_;
  const std::u16string folder_;
  std::atomic<bool> closed_ = false;
};

}  // namespace velmo::loom
