/*
 * Takes the input as a series of reads: one byte picks the kind, and the bytes behind it are what
 * that read consumes. This goes on until the stream is empty or a read throws.
 */
#include "framework/io/streams/stream_util.h"
#include "framework/util/geometry/point.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/exceptions.h"

using namespace velmo::loom;

namespace {

/// Holds more of its kind for as long as the data says so.
struct Nest {
  void Serialize(OutputStream&) const {}
  // Each element read here is a Nest that reads an array of its own, so the data decides how deep
  // the calls go. The result is dropped, as only the reading matters.
  void Deserialize(InputStream& stream) { StreamUtil::ReadArray<Nest>(stream, 1); }
};

void ReadOne(InputStream& stream) {
  // A byte of 14 leaves 2 and reads an array of int32_t; remainders 9 to 11 fall to the default.
  switch (StreamUtil::ReadUnsignedByte(stream) % 12) {
    case 0:
      StreamUtil::ReadString(stream);
      break;
    case 1:
      StreamUtil::Read(stream, true);
      break;
    case 2:
      StreamUtil::ReadArray<int32_t>(stream, 4);
      break;
    case 3:
      StreamUtil::ReadArray<std::vector<std::vector<int8_t>>>(stream, 8);
      break;
    case 4:
      StreamUtil::ReadArray<std::optional<std::u16string>>(stream, 2);
      break;
    case 5:
      StreamUtil::ReadArray<std::optional<Point>>(stream, 1);
      break;
    case 6:
      StreamUtil::ReadObject<Nest>(stream);
      break;
    case 7: {
      const auto version = StreamUtil::ReadVersion(stream);
      StreamUtil::ReadString(stream);
      break;
    }
    case 8:
      StreamUtil::ReadValue<std::vector<bool>>(stream);
      break;
    default:
      StreamUtil::ReadLong(stream);
  }
}

}  // namespace

/// Everything that is read from streams, one value after the other.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  ByteArrayInputStream stream(std::span(data, size));
  try {
    while (stream.Available() > 0) ReadOne(stream);
  } catch (const Exception&) {
  }
  return 0;
}
