/*
 * Stores array counts, single objects and tables of integers, and keeps the work to run after a
 * group of objects has been read. The callbacks sit in one list for the whole program, guarded by
 * a lock. `PushFinalDeserialize` sets that list aside for an inner group; `PopFinalDeserialize`
 * runs the inner work and brings the outer list back.
 */
#include <limits>
#include <mutex>

#include "framework/io/streams/serializable.h"
#include "framework/io/streams/stream_util.h"
#include "javalib/exceptions.h"
#include "javalib/input_stream.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace typed {

void WriteCount(OutputStream& os, int64_t count, int width) {
  // The limit itself is refused too: one byte takes counts up to 126. Widths other than 1, 2 and 8
  // are handled as 4, and -1 passes for an absent array.
  const int64_t limit = width == 1   ? std::numeric_limits<int8_t>::max()
                        : width == 2 ? std::numeric_limits<int16_t>::max()
                        : width == 8 ? std::numeric_limits<int64_t>::max()
                                     : std::numeric_limits<int32_t>::max();
  if (count >= limit) {
    throw ArgumentException(u"StreamUtil.WriteArray : out of range " + JLong::ToString(count) +
                            u" >= " + JLong::ToString(limit));
  }
  if (width == 1) {
    StreamUtil::WriteByte(os, static_cast<int32_t>(count));
  } else if (width == 2) {
    StreamUtil::WriteShort(os, static_cast<int32_t>(count));
  } else if (width == 8) {
    StreamUtil::WriteLong(os, count);
  } else {
    StreamUtil::WriteInt(os, static_cast<int32_t>(count));
  }
}

int64_t ReadCount(InputStream& stream, int width) {
  // Read as signed at each width, so that a one-byte FF comes back as -1 and not as 255.
  const int64_t count = width == 1   ? StreamUtil::ReadByte(stream)
                        : width == 2 ? StreamUtil::ReadShort(stream)
                        : width == 8 ? StreamUtil::ReadLong(stream)
                                     : StreamUtil::ReadInt(stream);
  if (count < -1) {
    throw InvalidDataException(u"An array of " + JLong::ToString(count) + u" elements can't be.");
  }
  return count;
}

bool IsAtEnd(InputStream& stream) {
  return stream.Available() <= 0;
}

}  // namespace typed

bool StreamUtil::ReadObject(InputStream& stream, ISerializable& obj) {
  if (typed::IsAtEnd(stream)) return true;
  if (!ReadBoolean(stream)) return false;
  // Stays alive during `Deserialize`, so objects read inside it count as deeper; the 65th level
  // throws.
  const Nesting nesting;
  obj.Deserialize(stream);
  return true;
}

void StreamUtil::WriteDoubleIntArray(OutputStream& os,
                                     const std::optional<std::vector<std::vector<int32_t>>>& data) {
  WriteBoolean(os, !data);  // here 1 stands for none
  if (data) WriteArray(os, *data);
}

namespace {

struct FinalDeserializers {
  using List = std::vector<StreamUtil::FinalDeserialize>;
  std::mutex lock;
  List current;
  std::vector<List> stack;
};

FinalDeserializers& Finals() {
  // Never deleted, so it can still be used while other statics are destroyed at exit.
  static auto* finals = new FinalDeserializers;
  return *finals;
}

}  // namespace

void StreamUtil::AddFinalDeserialize(FinalDeserialize callback) {
  const std::lock_guard guard(Finals().lock);
  Finals().current.push_back(std::move(callback));
}

void StreamUtil::ClearFinalDeserialize() {
  const std::lock_guard guard(Finals().lock);
  Finals().current.clear();
}

void StreamUtil::ExecuteFinalDeserialize() {
  FinalDeserializers& finals = Finals();
  std::unique_lock guard(finals.lock);
  // The size is asked anew each round, as a callback may add more.
  for (size_t i = 0; i < finals.current.size(); ++i) {
    // A copy, since adding may move the list's elements while the callback runs.
    const FinalDeserialize callback = finals.current[i];
    // One thread can't take this lock twice, so a callback that adds another would hang if it were
    // still held.
    guard.unlock();
    callback();
    guard.lock();
  }
  finals.current.clear();
}

void StreamUtil::PushFinalDeserialize() {
  FinalDeserializers& finals = Finals();
  const std::lock_guard guard(finals.lock);
  finals.stack.push_back(std::exchange(finals.current, {}));
}

void StreamUtil::PopFinalDeserialize() {
  FinalDeserializers& finals = Finals();
  {
    const std::lock_guard guard(finals.lock);
    if (finals.stack.empty()) return;
  }
  // Takes the lock itself, hence the block above that lets it go first.
  ExecuteFinalDeserialize();
  const std::lock_guard guard(finals.lock);
  finals.current = std::move(finals.stack.back());
  finals.stack.pop_back();
}

}  // namespace velmo::loom
