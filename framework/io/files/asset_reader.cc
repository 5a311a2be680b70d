#include "framework/io/files/asset_reader.h"

#include <algorithm>
#include <atomic>
#include <mutex>
#include <string>
#include <unordered_set>

#include "framework/io/codecs/encrypter.h"
#include "framework/settings/config.h"
#include "framework/settings/display_metrics.h"
#include "framework/util/text/file_names.h"
#include "framework/util/text/string_util.h"
#include "framework/util/text/translator.h"
#include "host/base/failures.h"
#include "host/base/text.h"
#include "host/files/packaged.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/jstring.h"

namespace velmo::loom {
namespace {

constexpr std::u16string_view DPI_FOLDERS[] = {u"drawable-ldpi", u"drawable-mdpi", u"drawable-hdpi",
                                               u"drawable-xhdpi"};
constexpr int DPI_LDPI = 0;
constexpr int DPI_MDPI = 1;
constexpr int DPI_HDPI = 2;
constexpr int DPI_XHDPI = 3;

std::atomic<bool> encrypted = false;

int DensityBucket() {
  const int density = static_cast<int>(DisplayMetrics::Density() * 160 + 0.5f);
  return density >= 250   ? DPI_XHDPI
         : density >= 190 ? DPI_HDPI
         : density >= 180 ? DPI_LDPI  // belongs to no bucket
         : density >= 140 ? DPI_MDPI
                          : DPI_LDPI;
}

/// The screen's, for the whole run: all of a package's pictures come from the same variants.
int Dpi() {
  static const int dpi = DensityBucket();
  return dpi;
}

std::u16string Trim(std::u16string name) {
  constexpr std::u16string_view kBlanks = u" \t\r\n";
  name.erase(name.find_last_not_of(kBlanks) + 1);
  name.erase(0, name.find_first_not_of(kBlanks));
  return name;
}

std::optional<Bytes> ReadPackaged(std::u16string_view name) {
  try {
    return host::Packaged::Read(
        host::ToUtf8(u"Data/" + Config::ROOT_FOLDER + std::u16string(name)));
  } catch (const std::exception& failure) {
    host::Failures::Report("reading the package", failure);
    return std::nullopt;  // the next variant may be readable
  }
}

/// One name, without variants. The package may keep the file without its extension.
std::optional<Bytes> ReadOne(std::u16string_view file) {
  const std::u16string name = Trim(Config::ConvertExtension(file));
  std::optional<Bytes> data = ReadPackaged(name);
  if (!data && name.find(u'.') != name.npos) data = ReadPackaged(WithoutExtension(name));
  return data;
}

/// The names of the packaged files, without their extensions.
class FileList {
 public:
  /// None when nothing is listed, so that only looking for the file itself can tell.
  std::optional<bool> Has(const std::u16string& name) {
    const std::lock_guard guard(lock_);
    if (!loaded_) Load();
    if (names_.empty()) return std::nullopt;
    return names_.contains(name) || names_.contains(std::u16string(WithoutExtension(name)));
  }
  void Forget() {
    const std::lock_guard guard(lock_);
    names_.clear();
    loaded_ = true;
  }

 private:
  void Load() {
    loaded_ = true;
    const std::optional<Bytes> file = ReadPackaged(u"filelist");
    if (!file) return;
    for (const std::u16string& line : StringUtil::Split(JString::New(*file), u"\n", true)) {
      names_.emplace(WithoutExtension(line));
    }
  }

  std::mutex lock_;
  std::unordered_set<std::u16string> names_;
  bool loaded_ = false;
};

FileList& TheFileList() {
  static auto* list = new FileList;
  return *list;
}

std::vector<std::u16string> LanguageFolders() {
  std::vector<std::u16string> folders = Translator::Get().GetResourceFolders();
  std::erase(folders, u"");
  for (std::u16string& folder : folders) folder += u'/';
  folders.emplace_back();
  return folders;
}

/// Whether a file is one of those that are scrambled.
bool IsEncrypted(std::u16string_view file) {
  return encrypted && file.find(u'/') == file.npos &&
         (file.ends_with(u".dat") || file.ends_with(u".bytes")) &&
         !(Config::DEBUG && file == u"save.bytes");
}

}  // namespace

std::vector<std::u16string> AssetReader::GetAccessFilesList(std::u16string_view file) {
  std::vector<std::u16string> parts = StringUtil::Split(Config::ConvertExtension(file), u"/");
  if (parts.empty()) return {};
  const std::u16string name = std::move(parts.back());
  parts.pop_back();
  std::u16string folder;
  for (const std::u16string& part : parts) folder += part + u"/";

  const std::vector<std::u16string> languages = LanguageFolders();
  std::vector<std::u16string> files;
  files.reserve((std::size(DPI_FOLDERS) + 1) * languages.size());
  const auto add = [&](const std::u16string& density) {
    for (const std::u16string& language : languages) {
      files.push_back(folder + density + language + name);
    }
  };
  const auto addDensity = [&](int dpi) { add(std::u16string(DPI_FOLDERS[dpi]) + u"/"); };
  // A larger picture can be made smaller, so the denser variants come first.
  for (int dpi = Dpi(); dpi <= DPI_XHDPI; ++dpi) addDensity(dpi);
  for (int dpi = Dpi() - 1; dpi >= DPI_LDPI; --dpi) addDensity(dpi);
  add(u"");
  return files;
}

std::optional<Bytes> AssetReader::GetData(std::u16string_view file) {
  for (const std::u16string& variant : GetAccessFilesList(file)) {
    std::optional<Bytes> data = ReadOne(variant);
    if (!data) continue;
    if (IsEncrypted(file)) Encrypter::Decode(*data);
    return data;
  }
  return std::nullopt;
}

bool AssetReader::Exist(std::u16string_view file) {
  const std::u16string name = Trim(Config::ConvertExtension(file));
  const std::optional<bool> listed = TheFileList().Has(name);
  return listed ? *listed : ReadOne(name).has_value();
}

std::unique_ptr<InputStream> AssetReader::GetInputStream(std::u16string_view file) {
  if (!Exist(file)) return nullptr;
  std::optional<Bytes> data = GetData(file);
  return data ? std::make_unique<ByteArrayInputStream>(*std::move(data)) : nullptr;
}

std::optional<Bytes> AssetReader::GetCustomResource(std::u16string_view customFolder,
                                                    std::u16string_view file) {
  for (const std::u16string& variant : GetAccessFilesList(file)) {
    std::u16string name = std::u16string(customFolder) + u"/" + variant;
    std::ranges::replace(name, u'\\', u'/');
    if (std::optional<Bytes> data = ReadOne(name)) return data;
  }
  return std::nullopt;
}

void AssetReader::SetSecurity(std::span<const int64_t> /*crcTable*/, bool encrypt) {
  encrypted = encrypt;
}

void AssetReader::ForgetFileList() {
  TheFileList().Forget();
}

}  // namespace velmo::loom
