/*
 * Turns the path of the files folder that Android reports into the package's folder below
 * data/data or data/user; other paths come back unchanged.
 */
#include "framework/io/files/storage_folder.h"

#include "javalib/numbers.h"

namespace velmo::loom {

std::u16string StorageBase(Platforms platform, std::u16string_view dataPath, int64_t user) {
  constexpr std::u16string_view kData = u"data/";
  const size_t data = dataPath.rfind(kData);
  const size_t files = dataPath.rfind(u"/files");
  const size_t package = data + kData.size();
  if (platform != Platforms::Android || data == dataPath.npos || files == dataPath.npos ||
      files < package) {
    return std::u16string(dataPath);
  }
  // ".../Android/data/a.b/files" gives "data/data/a.b" for user 0 and "data/user/10/a.b" for user
  // 10.
  const std::u16string owner =
      user == 0 ? u"data/data/" : u"data/user/" + JLong::ToString(user) + u"/";
  return owner + std::u16string(dataPath.substr(package, files - package));
}

}  // namespace velmo::loom
