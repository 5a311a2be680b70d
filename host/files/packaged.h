#pragma once

#include <optional>
#include <string>

#include "host/files/files.h"

namespace host {

/// The files that came with the program, read-only, by their path in its package: "Data/..." for
/// the game's own, "Fonts/..." for fonts.
class Packaged {
 public:
  /// None when the package has no such file.
  static std::optional<Bytes> Read(const std::string& path);
  static bool Exists(const std::string& path);
  /// Where the file lies, for those that are streamed.
  static std::string Locate(const std::string& path);

  static void SetFolder(std::string folder);
  static const std::string& Folder();
};

}  // namespace host
