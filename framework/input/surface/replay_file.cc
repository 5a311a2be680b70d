/*
 * Turns a recorded run into bytes and back. The first number decides the layout: a small one is a
 * version, followed by the count of records, the records, and the saved games; a large one is
 * itself the count of an old replay, whose shorter records are all that is read. ReadRecord and
 * WriteRecord have to agree field by field, as nothing in the data marks where one ends.
 */
#include "framework/input/surface/replay_file.h"

#include "framework/io/streams/stream_util.h"
#include "host/base/text.h"
#include "host/files/files.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/byte_array_output_stream.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

constexpr int kVersion = 1;
constexpr int kNewestVersion = 10;  // a greater first number counts the records of an old replay

using Record = ActionReplay::Record;

void ReadButton(InputStream& stream, Record& record, size_t button) {
  record.button[button] = StreamUtil::ReadBoolean(stream);
  record.buttonDown[button] = StreamUtil::ReadBoolean(stream);
  record.buttonUp[button] = StreamUtil::ReadBoolean(stream);
}

Record ReadRecord(InputStream& stream, bool old, int version) {
  Record record;
  for (float* value : {&record.scrollDelta.x, &record.scrollDelta.y, &record.position.x,
                       &record.position.y, &record.position.z}) {
    *value = StreamUtil::ReadFloat(stream);
  }
  if (!old) record.wheel = StreamUtil::ReadFloat(stream);
  // Version 0 has the wheel and the right button but no capture flag, which then stays false.
  if (!old && version > 0) record.capture = StreamUtil::ReadBoolean(stream);
  ReadButton(stream, record, 0);
  if (!old) ReadButton(stream, record, 1);
  return record;
}

void WriteRecord(OutputStream& stream, const Record& record) {
  // The order is that of ReadRecord for the current version. A new field needs a higher version
  // and a condition there, or stored replays would be read out of step.
  for (const float value : {record.scrollDelta.x, record.scrollDelta.y, record.position.x,
                            record.position.y, record.position.z, record.wheel}) {
    StreamUtil::WriteFloat(stream, value);
  }
  StreamUtil::WriteBoolean(stream, record.capture);
  for (size_t button = 0; button < record.button.size(); ++button) {
    StreamUtil::WriteBoolean(stream, record.button[button]);
    StreamUtil::WriteBoolean(stream, record.buttonDown[button]);
    StreamUtil::WriteBoolean(stream, record.buttonUp[button]);
  }
}

std::string ReadFileName(InputStream& stream) {
  const std::u16string name = StreamUtil::ReadString(stream).value_or(u"");
  std::string file = host::ToUtf8(name);
  // Load appends this name to the folder of saved games and writes there, so a name with a
  // separator of either kind is refused before any file is touched.
  if (!host::StaysBelow(file) || file.find_first_of("/\\") != std::string::npos) {
    throw InvalidDataException(u"The replay has a saved game that can't be called " + name);
  }
  return file;
}

}  // namespace

ReplayFile ReplayFile::Read(std::span<const uint8_t> data) {
  ByteArrayInputStream stream(data);
  ReplayFile file;
  const int version = StreamUtil::ReadInt(stream);
  // A first number of 300 means an old replay with 300 records; a 1 means version 1, and the count
  // follows as the next number.
  file.old = version > kNewestVersion;
  const int count = file.old ? version : StreamUtil::ReadInt(stream);
  for (int i = 0; i < count; ++i) file.records.push_back(ReadRecord(stream, file.old, version));
  if (file.old) return file;
  const int saves = StreamUtil::ReadInt(stream);
  for (int i = 0; i < saves; ++i) {
    // Read in a statement of its own: as arguments of one call, name and contents could be read in
    // either order.
    std::string name = ReadFileName(stream);
    file.saves.emplace_back(std::move(name), StreamUtil::Read(stream, true).value_or(Bytes()));
  }
  return file;
}

Bytes ReplayFile::Write() const {
  ByteArrayOutputStream stream;
  // Must not exceed kNewestVersion, or Read would take it for a count of records.
  StreamUtil::WriteInt(stream, kVersion);
  StreamUtil::WriteInt(stream, static_cast<int>(records.size()));
  for (const Record& record : records) WriteRecord(stream, record);
  StreamUtil::WriteInt(stream, static_cast<int>(saves.size()));
  for (const auto& [name, contents] : saves) {
    StreamUtil::WriteString(stream, host::ToUtf16(name));
    // The last argument has to match the one that Read passes for the contents.
    StreamUtil::Write(stream, contents, true);
  }
  return std::move(stream).ToByteArray();
}

}  // namespace velmo::loom
