/*
 * Turns numbers, texts and byte blocks into bytes on a stream and back. Fixed-size readers fetch
 * their bytes through `ReadBytes`, which relies on `Fill` to loop until the value is complete or
 * throw. The unsigned and little-endian readers reinterpret what other readers return. Strings and
 * counted blocks have their length in front, where -1 means absent. `ReadVersion` pushes a version
 * onto the stream, and the `VersionObject` it returns pops it again.
 */
#include "framework/io/streams/stream_util.h"

#include <algorithm>
#include <array>
#include <utility>

#include "framework/io/codecs/encode_util.h"
#include "framework/settings/config.h"
#include "framework/util/text/string_util.h"
#include "javalib/exceptions.h"
#include "javalib/input_stream.h"
#include "javalib/numbers.h"
#include "javalib/output_stream.h"
#include "javalib/string_ex.h"

namespace velmo::loom {
namespace {

constexpr std::array<uint8_t, 3> kVersionCodeMark = {'V', 'E', 'R'};
constexpr int kMaxVersion = 1000;

/// Fills `to`, of a value of `size` bytes of which `done` were read before.
void Fill(InputStream& stream, std::span<uint8_t> to, size_t size, size_t done = 0) {
  while (!to.empty()) {
    // A stream may give fewer bytes than asked for, so a short read isn't the end; a negative
    // count is.
    const int count = stream.Read(to);
    if (count < 0) {
      throw EOFException(u"request[" + JLong::ToString(static_cast<int64_t>(size)) + u"] read[" +
                         JLong::ToString(static_cast<int64_t>(done)) + u"]");
    }
    to = to.subspan(static_cast<size_t>(count));
    done += static_cast<size_t>(count);
  }
}

template <size_t SIZE>
std::array<uint8_t, SIZE> ReadBytes(InputStream& stream) {
  std::array<uint8_t, SIZE> bytes;
  Fill(stream, bytes, SIZE);
  return bytes;
}

void CheckSize(int32_t size) {
  if (size < -1) {
    throw InvalidDataException(u"A block of " + JInteger::ToString(size) + u" bytes can't be.");
  }
}

}  // namespace

std::optional<Bytes> StreamUtil::Read(InputStream& stream, int32_t size) {
  CheckSize(size);
  if (size == -1) return std::nullopt;
  // A damaged count must not take the memory that it names before that much data has arrived.
  constexpr size_t kFirstRoom = 1 << 16;
  const auto wanted = static_cast<size_t>(size);
  Bytes data;
  while (data.size() < wanted) {
    const size_t done = data.size();
    // For 200000 bytes the room grows to 65536, 131072 and then 200000, and each step is filled
    // before the next.
    data.resize(std::min(wanted, std::max(kFirstRoom, done * 2)));
    Fill(stream, std::span(data).subspan(done), wanted, done);
  }
  return data;
}

bool StreamUtil::Read(InputStream& stream, std::span<uint8_t> buf, int32_t size) {
  // Tested before the buffer's length, so an absent block is fine even with an empty `buf`.
  if (size == -1) return false;
  if (size <= 0) return true;
  const auto wanted = static_cast<size_t>(size);
  if (wanted > buf.size()) throw OutOfRangeException(u"The buffer is shorter than what to read.");
  Fill(stream, buf.first(wanted), wanted);
  return true;
}

std::optional<Bytes> StreamUtil::Read(InputStream& stream, bool size) {
  // An integer as second argument picks the overload with a length instead: `Read(stream, 1)`
  // takes one byte, `Read(stream, true)` a counted block.
  return size ? Read(stream, ReadInt(stream)) : Read(stream);
}

Bytes StreamUtil::Read(InputStream& stream) {
  Bytes data;
  size_t length = 0;
  while (true) {
    // Leaves at least 1024 free bytes for each read; the size is 1024 at first and 2048 once those
    // are full.
    data.resize(std::max<size_t>(length * 2, length + 1024));
    const int count = stream.Read(std::span(data).subspan(length));
    if (count < 0) break;
    length += static_cast<size_t>(count);
  }
  data.resize(length);
  return data;
}

void StreamUtil::Write(OutputStream& os, std::span<const uint8_t> data) {
  if (!data.empty()) os.Write(data);
}

void StreamUtil::Write(OutputStream& os, std::optional<std::span<const uint8_t>> data, bool size) {
  if (size) WriteInt(os, data ? static_cast<int32_t>(data->size()) : -1);
  if (data) {
    Write(os, *data);
  } else if (!size) {
    // Without a count in front, nothing in the data could say that the block is absent.
    throw ArgumentNullException(u"data");
  }
}

int8_t StreamUtil::ReadByte(InputStream& stream) {
  return static_cast<int8_t>(ReadUnsignedByte(stream));
}
uint8_t StreamUtil::ReadUnsignedByte(InputStream& stream) {
  return ReadBytes<1>(stream)[0];
}
int16_t StreamUtil::ReadShort(InputStream& stream) {
  auto bytes = ReadBytes<2>(stream);
  return EncodeUtil::ByteAryToShort(bytes, true);
}
uint16_t StreamUtil::ReadUnsignedShort(InputStream& stream) {
  return static_cast<uint16_t>(ReadShort(stream));
}
int16_t StreamUtil::ReadShortLE(InputStream& stream) {
  // The bytes 34 12 are first read as 0x3412 and then swapped to 0x1234.
  return static_cast<int16_t>(__builtin_bswap16(ReadUnsignedShort(stream)));
}
int32_t StreamUtil::ReadInt(InputStream& stream) {
  auto bytes = ReadBytes<4>(stream);
  return EncodeUtil::ByteAryToInt(bytes, true);
}
uint32_t StreamUtil::ReadUnsignedInt(InputStream& stream) {
  return static_cast<uint32_t>(ReadInt(stream));
}
int32_t StreamUtil::ReadIntLE(InputStream& stream) {
  return static_cast<int32_t>(__builtin_bswap32(ReadUnsignedInt(stream)));
}
int64_t StreamUtil::ReadLong(InputStream& stream) {
  auto bytes = ReadBytes<8>(stream);
  return EncodeUtil::ByteAryToLong(bytes, true);
}
uint64_t StreamUtil::ReadUnsignedLong(InputStream& stream) {
  return static_cast<uint64_t>(ReadLong(stream));
}
int64_t StreamUtil::ReadLongLE(InputStream& stream) {
  return static_cast<int64_t>(__builtin_bswap64(ReadUnsignedLong(stream)));
}
bool StreamUtil::ReadBoolean(InputStream& stream) {
  return ReadUnsignedByte(stream) == 1;
}
float StreamUtil::ReadFloat(InputStream& stream) {
  auto bytes = ReadBytes<4>(stream);
  return EncodeUtil::ByteAryToFloat(bytes, true);
}
double StreamUtil::ReadDouble(InputStream& stream) {
  auto bytes = ReadBytes<8>(stream);
  return EncodeUtil::ByteAryToDouble(bytes, true);
}
float StreamUtil::ReadFloat_iOS_OLD(InputStream& stream) {
  // A stored 12345 gives 1.2345.
  return static_cast<float>(ReadInt(stream)) / 10000.0f;
}

void StreamUtil::WriteByte(OutputStream& os, int32_t value) {
  os.Write(value);
}
void StreamUtil::WriteShort(OutputStream& os, int32_t value) {
  // Keeps the low 16 bits: 65535 goes out as FF FF, which `ReadShort` gives back as -1 and
  // `ReadUnsignedShort` as 65535.
  os.Write(EncodeUtil::ShortToByteAry(static_cast<int16_t>(value), true));
}
void StreamUtil::WriteInt(OutputStream& os, int32_t value) {
  os.Write(EncodeUtil::IntToByteAry(value, true));
}
void StreamUtil::WriteLong(OutputStream& os, int64_t value) {
  os.Write(EncodeUtil::LongToByteAry(value, true));
}
void StreamUtil::WriteBoolean(OutputStream& os, bool value) {
  os.Write(value ? 1 : 0);
}
void StreamUtil::WriteFloat(OutputStream& os, float value) {
  os.Write(EncodeUtil::FloatToByteAry(value, true));
}
void StreamUtil::WriteDouble(OutputStream& os, double value) {
  os.Write(EncodeUtil::DoubleToByteAry(value, true));
}

std::optional<std::u16string> StreamUtil::ReadString(InputStream& stream) {
  const std::optional<Bytes> bytes = Read(stream, true);
  if (!bytes) return std::nullopt;
  std::u16string text = StringUtil::GetString(*bytes);
  return Config::SAVEDATA_LOCALIZE ? ReadTranslate(std::move(text)) : std::move(text);
}

void StreamUtil::WriteString(OutputStream& os, std::optional<std::u16string_view> data) {
  // Gets to see the text but doesn't change it: what is stored is the original.
  if (Config::SAVEDATA_LOCALIZE) WriteTranslate(data);
  if (data) {
    Write(os, StringEx::GetBytes(*data), true);
  } else {
    WriteInt(os, -1);
  }
}

// The source gives up its stream, so one push is undone by just one pop.
StreamUtil::VersionObject::VersionObject(VersionObject&& other) noexcept
    : stream_(std::exchange(other.stream_, nullptr)) {}

StreamUtil::VersionObject& StreamUtil::VersionObject::operator=(VersionObject&& other) noexcept {
  // The version held so far goes to `other`, and is popped when that object ends.
  std::swap(stream_, other.stream_);
  return *this;
}

void StreamUtil::VersionObject::Dispose() {
  // Cleared before the pop, so a second call, such as the destructor's after an explicit one, does
  // nothing.
  if (stream_ != nullptr) std::exchange(stream_, nullptr)->PopVersion();
}

StreamUtil::VersionObject StreamUtil::WriteVersion(OutputStream& os, int32_t code) {
  Write(os, kVersionCodeMark);
  WriteInt(os, code);
  return VersionObject();
}

StreamUtil::VersionObject StreamUtil::ReadVersion(InputStream& stream) {
  int version = 0;
  // Three bytes of mark and four of version: with fewer than 7 left there can be no mark, and the
  // version is 0.
  if (stream.Available() >= static_cast<int>(kVersionCodeMark.size()) + 4) {
    stream.Mark(kVersionCodeMark.size());
    const bool marked = ReadBytes<kVersionCodeMark.size()>(stream) == kVersionCodeMark;
    if (marked) version = ReadInt(stream);
    // A number outside 0 to 1000 counts as no mark, since ordinary data may begin with the same
    // three bytes.
    if (!marked || version < 0 || version > kMaxVersion) {
      version = 0;
      stream.Reset();
    }
  }
  // Unmarked data pushes its 0 too, because the returned object pops in either case.
  stream.PushVersion(version);
  return VersionObject(&stream);
}

}  // namespace velmo::loom
