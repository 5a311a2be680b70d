#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "framework/util/reflection/program_module.h"
#include "javalib/bytes.h"
#include "javalib/input_stream.h"

namespace velmo::loom {

/// An archive of named files, as all packaged resources come in. It is read whole when it is opened
/// and never changes until it is closed, so any thread may read from it. Names are found in any
/// letter case, and in the variants for the screen's density and the player's language that
/// `AssetReader` names.
///
/// A folder archive serves the loose packaged files of a folder first, then those of the archive
/// beside it, when there is one.
class JarInflater {
 public:
  explicit JarInflater(Bytes data);
  explicit JarInflater(InputStream& stream);
  /// A folder archive.
  explicit JarInflater(std::u16string_view directory);
  /// An archive inside a part of the program, or else the packaged file of that name.
  JarInflater(const ProgramModule& module, std::u16string_view name);
  JarInflater(JarInflater&&) = default;
  JarInflater& operator=(JarInflater&&) = default;

  bool Exist(std::u16string_view name) const;
  /// None when there is no such file.
  std::optional<Bytes> GetData(std::u16string_view name) const;
  /// Null when there is no such file.
  std::unique_ptr<InputStream> GetInputStream(std::u16string_view name) const;
  /// -1 when there is no such file.
  int64_t GetSize(std::u16string_view name) const;
  /// The names in lower case, in the order of the archive. A folder archive names none.
  const std::vector<std::u16string>& GetFiles() const;
  /// Ends with "/"; empty unless this is a folder archive.
  const std::u16string& GetDirectory() const { return directory_; }
  /// Gives the memory back. Nothing is found afterwards.
  void Close();

  std::u16string ConvertExtension(std::u16string_view file) const;

  /// Whether a language pack may replace the texts of the files read from here.
  bool UseLanguagePack = true;

 private:
  static constexpr uint8_t FLAG_DEFLATE = 1;

  struct FileInfo {
    std::u16string Name;  // as stored
    int32_t Offset = 0;
    int32_t Size = 0;  // as the directory has it; the data brings its own length
    uint8_t Flag = 0;
  };

  /// Reads the directory and answers how long the data behind it is.
  int32_t LoadDirectory(InputStream& stream);
  void Load(Bytes data);
  void Load(InputStream& stream);
  const FileInfo* Search(std::u16string_view name) const;
  Bytes Extract(const FileInfo& file) const;
  /// The bytes of an entry as they are handed out.
  std::optional<Bytes> ReadEntry(std::u16string_view name) const;

  std::vector<std::u16string> names_;  // in lower case, in the order of the archive
  std::unordered_map<std::u16string, FileInfo> files_;
  Bytes archive_;
  std::span<const uint8_t> data_;  // the part of it behind the directory
  std::u16string directory_;
  std::u16string customFolder_;
};

}  // namespace velmo::loom
