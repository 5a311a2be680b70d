#include "framework/platform/device_call.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/platform/string_util.h"
#include "framework/util/text/string_util.h"
#include "host/base/text.h"
#include "host/files/files.h"
#include "host/system/system.h"
#include "javalib/jcalendar.h"

namespace velmo::loom {
namespace {

using host::Device;

/// Hosted applications keep their preferences apart.
std::u16string WithFolder(std::u16string_view key) {
  return Config::ROOT_FOLDER + std::u16string(key);
}

bool BelongsToApplication(const std::u16string& key) {
  return Config::ROOT_FOLDER.empty() ? key.find(u'/') == key.npos
                                     : key.starts_with(Config::ROOT_FOLDER);
}

/// Puts the current date into a picture's name, as in 20230907-093005.png.
std::u16string WithDate(std::u16string_view file) {
  const std::u16string date = JCalendar::GetInstance().GetString(u"[YYYY][MM][DD]-[HH][mm][ss]");
  std::u16string name(file);
  if (name.find(u'.') == name.npos) name = date + u"." + name;
  return StringUtil::Replace(name, u"{date}", date);
}

}  // namespace

void VelmoPlugin::PutPreference(std::u16string_view key, std::span<const uint8_t> data) {
  TellDevice(&Device::PutPreference, WithFolder(key), Bytes(data.begin(), data.end()));
}

std::optional<VelmoPlugin::Bytes> VelmoPlugin::GetPreference(std::u16string_view key) {
  if (!IsOnDevice()) return std::nullopt;
  return UiThread::Run([key = WithFolder(key)]() -> std::optional<Bytes> {
    if (!Device::Get().ExistPreference(key)) return std::nullopt;
    return Device::Get().GetPreference(key);
  });
}

void VelmoPlugin::RemovePreference(std::u16string_view key) {
  TellDevice(&Device::RemovePreference, WithFolder(key));
}

std::vector<std::u16string> VelmoPlugin::GetPreferenceKeys() {
  const OptionalText packed = AskDevice(std::nullopt, &Device::GetPreferenceKeys);
  std::vector<std::u16string> keys;
  if (!packed) return keys;
  for (OptionalText& key : native::util::StringUtil::GetStrArray(*packed)) {
    if (key && BelongsToApplication(*key)) keys.push_back(*std::move(key));
  }
  return keys;
}

bool VelmoPlugin::SaveToSd(std::u16string_view file, std::span<const uint8_t> data) {
  OptionalText saved;
  return SaveToSd(file, data, saved);
}

bool VelmoPlugin::SaveToSd(std::u16string_view file, std::span<const uint8_t> data,
                           OptionalText& saved) {
  const std::u16string name = WithDate(file);
  const bool done = AskDevice(false, &Device::SaveToSd, name, Bytes(data.begin(), data.end()));
  saved = done ? OptionalText(name) : std::nullopt;
  return done;
}

bool VelmoPlugin::SaveToTmpCaptureDirectory(std::u16string_view /*file*/,
                                            std::span<const uint8_t> /*data*/,
                                            OptionalText& saved) {
  saved.reset();
  return false;
}

bool VelmoPlugin::FileExists(std::u16string_view path) {
  return IsOnDevice() ? CallDevice(&Device::FileExists, path)
                      : host::FileExists(host::ToUtf8(path));
}

std::optional<VelmoPlugin::Bytes> VelmoPlugin::ReadFile(std::u16string_view path) {
  if (!FileExists(path)) return std::nullopt;
  return IsOnDevice() ? CallDevice(&Device::ReadFile, path) : host::ReadFile(host::ToUtf8(path));
}

bool VelmoPlugin::ExistsSaveDirectory(std::u16string_view name) {
  return host::FolderExists(host::System::DataFolder() + "/" + host::ToUtf8(name));
}

}  // namespace velmo::loom
