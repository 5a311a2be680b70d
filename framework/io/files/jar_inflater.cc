#include "framework/io/files/jar_inflater.h"

#include <algorithm>
#include <array>

#include "framework/io/codecs/encode_util.h"
#include "framework/io/files/asset_reader.h"
#include "framework/io/files/storage.h"
#include "framework/io/streams/stream_util.h"
#include "framework/settings/config.h"
#include "framework/util/exceptions.h"
#include "framework/util/log.h"
#include "framework/util/text/file_names.h"
#include "framework/util/text/translator.h"
#include "host/base/failures.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/jstring.h"
#include "javalib/string_ex.h"

// An archive is a number without meaning, the length of the data at its end, and the number of its
// files; then all names, all offsets into the data, all sizes and all flags; then the data. There
// each file stands behind its length.

namespace velmo::loom {
namespace {

[[noreturn]] void FailAsDamaged() {
  throw IllegalFileException(u"Jarファイルが破損しています");
}

/// A loose packaged file; what can't be read is not there.
std::unique_ptr<InputStream> GetResourceAsStream(const std::u16string& file) {
  try {
    for (const std::u16string& name : {file, file + u".bytes"}) {
      if (AssetReader::Exist(name)) return AssetReader::GetInputStream(name);
    }
  } catch (const std::exception& failure) {
    host::Failures::Report("reading a loose file of an archive", failure);
  }
  return nullptr;
}

bool CheckResourceAsStream(const std::u16string& file) {
  try {
    return AssetReader::Exist(file) || AssetReader::Exist(file + u".bytes");
  } catch (const std::exception& failure) {
    host::Failures::Report("looking for a loose file of an archive", failure);
    return false;
  }
}

std::unique_ptr<InputStream> OpenResource(const ProgramModule& module, std::u16string_view name) {
  const std::u16string ending = u"." + std::u16string(name);
  for (const std::u16string& resource : module.ResourceNames()) {
    if (resource.ends_with(ending) || resource.find(ending + u".bytes") != resource.npos) {
      return module.OpenResource(resource);
    }
  }
  return nullptr;
}

}  // namespace

JarInflater::JarInflater(Bytes data) {
  Load(std::move(data));
}

JarInflater::JarInflater(InputStream& stream) {
  Load(stream);
}

JarInflater::JarInflater(std::u16string_view directory) : directory_(directory) {
  if (!directory_.ends_with(u'/')) directory_ += u'/';
  const std::u16string index = directory_.substr(0, directory_.size() - 1) + u".dat";
  for (const std::u16string& name : {index, directory_ + index}) {
    if (const auto stream = GetResourceAsStream(ConvertExtension(name))) {
      Load(*stream);
      break;
    }
  }
}

JarInflater::JarInflater(const ProgramModule& module, std::u16string_view name) {
  if (const auto stream = OpenResource(module, name)) {
    customFolder_ = u"lib\\" + std::u16string(WithoutExtension(name));
    Load(*stream);
    return;
  }
  std::optional<Bytes> data;
  if (Storage::Exists(Storage::MEDIA_RESOURCE, name)) {
    data = Storage::Read(Storage::MEDIA_RESOURCE, false, name);
  }
  if (!data) throw IOException(u"No resource assmbly. \"" + std::u16string(name) + u"\"");
  Load(*std::move(data));
}

void JarInflater::Load(Bytes data) {
  ByteArrayInputStream stream(data);
  const int32_t size = LoadDirectory(stream);
  if (size > stream.Available()) StreamUtil::Read(stream, size);  // raises what every stream does
  const auto start = static_cast<size_t>(stream.Position());
  archive_ = std::move(data);
  data_ = std::span(archive_).subspan(start, static_cast<size_t>(size));
}

void JarInflater::Load(InputStream& stream) {
  const int32_t size = LoadDirectory(stream);
  archive_ = *StreamUtil::Read(stream, size);
  data_ = archive_;
}

int32_t JarInflater::LoadDirectory(InputStream& stream) {
  StreamUtil::ReadInt(stream);
  const int32_t size = StreamUtil::ReadInt(stream);
  const int32_t count = StreamUtil::ReadInt(stream);
  if (size < 0 || count < 0) FailAsDamaged();
  std::vector<FileInfo> files;
  for (int32_t i = 0; i < count; ++i) {
    const std::optional<Bytes> name = StreamUtil::Read(stream, true);
    if (!name) FailAsDamaged();
    files.push_back({.Name = JString::New(*name)});
  }
  for (FileInfo& file : files) file.Offset = StreamUtil::ReadInt(stream);
  for (FileInfo& file : files) file.Size = StreamUtil::ReadInt(stream);
  for (FileInfo& file : files) file.Flag = StreamUtil::ReadUnsignedByte(stream);
  for (FileInfo& file : files) {
    std::u16string name = StringEx::ToLowerCase(file.Name);
    const auto [place, isNew] = files_.insert_or_assign(name, std::move(file));
    if (isNew) names_.push_back(std::move(name));
  }
  return size;
}

bool JarInflater::Exist(std::u16string_view name) const {
  if (directory_.empty()) return Search(name) != nullptr;
  return CheckResourceAsStream(ConvertExtension(directory_ + std::u16string(name)));
}

std::optional<Bytes> JarInflater::GetData(std::u16string_view file) const {
  const std::u16string name = ConvertExtension(file);
  if (!directory_.empty()) {
    auto loose = Storage::Read(Storage::MEDIA_RESOURCE, false, directory_ + name);
    if (loose) return loose;
    if (const auto stream = GetResourceAsStream(directory_ + name)) {
      return StreamUtil::Read(*stream);
    }
  }
  std::optional<Bytes> data = ReadEntry(name);
  if (!data && Config::PRINT) Log::Info(u"JarInflater.getData: [" + name + u"]が見つかりません");
  return data;
}

std::unique_ptr<InputStream> JarInflater::GetInputStream(std::u16string_view file) const {
  const std::u16string name = ConvertExtension(file);
  if (!directory_.empty()) {
    if (auto loose = GetResourceAsStream(directory_ + name)) return loose;
  }
  std::optional<Bytes> data = ReadEntry(name);
  return data ? std::make_unique<ByteArrayInputStream>(*std::move(data)) : nullptr;
}

int64_t JarInflater::GetSize(std::u16string_view file) const {
  const std::u16string name = ConvertExtension(file);
  if (!directory_.empty()) {
    const auto loose = Storage::Read(Storage::MEDIA_RESOURCE, false, directory_ + name);
    if (loose) return static_cast<int64_t>(loose->size());
  }
  const FileInfo* entry = Search(name);
  if (entry == nullptr) return -1;
  if (!customFolder_.empty()) {
    const auto custom = AssetReader::GetCustomResource(customFolder_, entry->Name);
    if (custom) return static_cast<int64_t>(custom->size());
  }
  return entry->Size;
}

const std::vector<std::u16string>& JarInflater::GetFiles() const {
  static const std::vector<std::u16string> NONE;
  return directory_.empty() ? names_ : NONE;
}

void JarInflater::Close() {
  names_.clear();
  files_.clear();
  archive_ = Bytes();
  data_ = {};
  directory_.clear();
}

std::u16string JarInflater::ConvertExtension(std::u16string_view file) const {
  std::u16string name = Config::ConvertExtension(file);
  if (!directory_.empty()) {
    const std::u16string_view base = WithoutExtension(name);
    const std::u16string extension =
        StringEx::ToLowerCase(std::u16string_view(name).substr(base.size()));
    if (extension == u".inf" || extension == u".ini") name = std::u16string(base) + u".txt";
  }
  return name;
}

const JarInflater::FileInfo* JarInflater::Search(std::u16string_view name) const {
  if (files_.empty()) return nullptr;
  for (const std::u16string& variant :
       AssetReader::GetAccessFilesList(StringEx::ToLowerCase(ConvertExtension(name)))) {
    const auto found = files_.find(StringEx::ToLowerCase(variant));
    if (found != files_.end()) return &found->second;
  }
  return nullptr;
}

std::optional<Bytes> JarInflater::ReadEntry(std::u16string_view name) const {
  const FileInfo* entry = Search(name);
  if (entry == nullptr) return std::nullopt;
  if (!customFolder_.empty()) {
    auto custom = AssetReader::GetCustomResource(customFolder_, entry->Name);
    if (custom) return custom;
  }
  if ((entry->Flag & FLAG_DEFLATE) != 0 && entry->Size > 0) {
    throw NotSupportedException(u"JarInflater.getInputStream() 圧縮には対応していません");
  }
  Bytes data = Extract(*entry);
  return UseLanguagePack ? Translator::Get().TranslateFile(name, std::move(data)) : std::move(data);
}

Bytes JarInflater::Extract(const FileInfo& file) const {
  constexpr int64_t kLengthSize = 4;
  const auto available = static_cast<int64_t>(data_.size()) - kLengthSize - file.Offset;
  if (file.Offset < 0 || available < 0) FailAsDamaged();
  const auto stored = data_.subspan(static_cast<size_t>(file.Offset));
  std::array<uint8_t, kLengthSize> number;
  std::copy_n(stored.begin(), kLengthSize, number.begin());
  const int32_t length = EncodeUtil::ByteAryToInt(number, true);
  if (length < 0 || length > available) FailAsDamaged();
  const auto content = stored.subspan(kLengthSize, static_cast<size_t>(length));
  return Bytes(content.begin(), content.end());
}

}  // namespace velmo::loom
