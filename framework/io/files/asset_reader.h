#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "javalib/bytes.h"
#include "javalib/input_stream.h"

namespace velmo::loom {

/// The files that came with the program. A name may stand for several: a variant for the screen's
/// density or the player's language wins over the plain file. Usable from any thread.
class AssetReader {
 public:
  /// None when there is no such file. Scrambled files come out plain.
  static std::optional<Bytes> GetData(std::u16string_view file);
  /// Whether the plain file is there; answered from the package's list without reading it.
  static bool Exist(std::u16string_view file);
  /// Null when there is no such file.
  static std::unique_ptr<InputStream> GetInputStream(std::u16string_view file);
  /// The first variant below `customFolder`, as it is stored.
  static std::optional<Bytes> GetCustomResource(std::u16string_view customFolder,
                                                std::u16string_view file);
  /// The variants of a name, in the order in which they are tried.
  static std::vector<std::u16string> GetAccessFilesList(std::u16string_view file);

  /// `encrypt`: whether the archives of this package are scrambled. The table is kept for callers
  /// that still pass one; nothing is checked against it.
  static void SetSecurity(std::span<const int64_t> crcTable, bool encrypt);
  /// For another hosted game with a package of its own: from now on existence is answered by
  /// looking for the file itself.
  static void ForgetFileList();
};

}  // namespace velmo::loom
