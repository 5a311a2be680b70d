/*
 * Keeps the program's preferences as files below the data folder, and reads other files by the
 * path it is given. FileOf turns a key into a file name and GetPreferenceKeys turns it back, so
 * the two must change together. Pictures go to the pictures folder, whatever folder their path
 * names.
 */
#include "host/base/exception.h"
#include "host/base/text.h"
#include "host/device/desktop_device.h"
#include "host/device/packed_list.h"
#include "host/system/system.h"
#include "host/web/percent.h"

namespace host {
namespace {

std::string FolderOfPreferences() {
  return System::DataFolder() + "/device_preferences";
}

/// One file a preference, by its encoded key. "_" is encoded too: one in front keeps "." and ".."
/// from being names, and files that are still being written end in "_new".
std::string FileOf(const std::u16string& key) {
  std::string name;
  for (const char c : PercentEncode(ToUtf8(key))) {
    // The key "a_b" is kept in the file "_a%5Fb".
    name += c == '_' ? std::string("%5F") : std::string(1, c);
  }
  return FolderOfPreferences() + "/_" + name;
}

}  // namespace

void DesktopDevice::PutPreference(const std::u16string& key, const Bytes& data) {
  CreateFolder(FolderOfPreferences(), System::DataFolder());
  WriteFile(FileOf(key), data);
}

bool DesktopDevice::ExistPreference(const std::u16string& key) {
  // Qualified, as the plain name would find this class's own FileExists.
  return host::FileExists(FileOf(key));
}

Bytes DesktopDevice::GetPreference(const std::u16string& key) {
  // A missing file reads as empty bytes; only ExistPreference tells it from an empty preference.
  return host::ReadFile(FileOf(key)).value_or(Bytes());
}

void DesktopDevice::RemovePreference(const std::u16string& key) {
  DeleteFile(FileOf(key));
}

OptionalText DesktopDevice::GetPreferenceKeys() {
  std::vector<OptionalText> keys;
  for (const std::string& name : ListFiles(FolderOfPreferences())) {
    if (name.starts_with("_") && !name.ends_with("_new")) {
      keys.emplace_back(ToUtf16(PercentDecode(name.substr(1))));
    }
  }
  return PackList(keys);
}

bool DesktopDevice::SaveToSd(const std::u16string& file, const Bytes& data) {
  const std::string path = ToUtf8(file);
  // Without a slash rfind gives npos, and npos + 1 is 0, so the whole path is the name;
  // "shots/a.png" gives "a.png".
  const std::string name = path.substr(path.rfind('/') + 1);
  // Checked before anything is created; "." would name the folder itself.
  if (!StaysBelow(name) || name == ".") {
    throw ArgumentException(u"\"" + file + u"\" is no name for a picture.");
  }
  CreateFolder(System::PicturesFolder());
  WriteFile(System::PicturesFolder() + "/" + name, data);
  return true;
}

bool DesktopDevice::FileExists(const std::u16string& path) {
  return host::FileExists(ToUtf8(path));
}

Bytes DesktopDevice::ReadFile(const std::u16string& path) {
  return host::ReadFile(ToUtf8(path)).value_or(Bytes());
}

}  // namespace host
