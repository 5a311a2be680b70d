/*
 * Puts a layout version in front of each block of bytes and makes it the current version while the
 * block is read. Opening a block reads that number and pushes it on the VersionCode's stack;
 * destroying the stream pops it. Since Pop removes whatever is on top, nested streams must be
 * destroyed in reverse order of opening.
 */
#include "framework/io/version_code.h"

#include "framework/io/files/jar_inflater.h"
#include "framework/io/streams/stream_util.h"
#include "javalib/exceptions.h"
#include "javalib/numbers.h"

namespace velmo::loom {

std::unique_ptr<ByteArrayOutputStream> VersionCode::OpenWrite() {
  return std::make_unique<VersionOutputStream>(*this);
}

std::unique_ptr<ByteArrayInputStream> VersionCode::OpenRead(std::span<const uint8_t> data) {
  return std::make_unique<VersionInputStream>(data, *this);
}

std::unique_ptr<ByteArrayInputStream> VersionCode::OpenRead(Bytes&& data) {
  return std::make_unique<VersionInputStream>(std::move(data), *this);
}

std::unique_ptr<ByteArrayInputStream> VersionCode::OpenRead(const JarInflater& jar,
                                                            std::u16string_view file) {
  if (!jar.Exist(file)) return nullptr;
  return OpenRead(jar.GetData(file).value_or(Bytes()));
}

VersionCode& VersionCode::Push(int32_t version) {
  queue_.push_back(version);
  return *this;
}

void VersionCode::Pop() {
  if (!queue_.empty()) queue_.pop_back();
}

VersionOutputStream::VersionOutputStream(const VersionCode& version) {
  // The conversion gives the current version, not always the latest: with Latest at 7, a block
  // opened while one of version 5 is being read is marked 5.
  StreamUtil::WriteInt(*this, version);
}

VersionInputStream::VersionInputStream(std::span<const uint8_t> data, VersionCode& version)
    : ByteArrayInputStream(data), version_(version) {
  Begin();
}

VersionInputStream::VersionInputStream(Bytes&& data, VersionCode& version)
    : ByteArrayInputStream(std::move(data)), version_(version) {
  Begin();
}

void VersionInputStream::Begin() {
  const int32_t version = StreamUtil::ReadInt(*this);
  if (version > version_.Latest) {
    throw Exception(
        u"書き込まれているバージョンが新しすぎるため読み込めません。アップデートが必要です。"
        u"データバージョン[" +
        JInteger::ToString(version) + u"] > アプリバージョン[" +
        JInteger::ToString(version_.Latest) + u"]");
  }
  // Pushed only after the check, because the destructor, and so Pop, doesn't run when the
  // constructor throws.
  version_.Push(version);
}

}  // namespace velmo::loom
