/*
 * Sums up events by name in a list behind one lock. To report them, a caller takes a copy with
 * GetAll, sends it, and hands the same copy to Subtract once it has arrived. Serialize and
 * Deserialize carry the list through a save.
 */
#include "framework/online/state/access_counters.h"

#include <algorithm>
#include <limits>

#include "framework/io/streams/stream_util.h"
#include "framework/online/transport/wire.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

// The number of entries is stored in a single signed byte.
constexpr size_t kMostStored = std::numeric_limits<int8_t>::max();

// A stored count may be any number, so sums wrap round.
int64_t Plus(int64_t a, int64_t b) {
  // Unsigned sums wrap by definition, whereas overflow of a signed one is undefined.
  return static_cast<int64_t>(static_cast<uint64_t>(a) + static_cast<uint64_t>(b));
}
int64_t Minus(int64_t a, int64_t b) {
  return static_cast<int64_t>(static_cast<uint64_t>(a) - static_cast<uint64_t>(b));
}

}  // namespace

std::u16string AccessCount::ToString() const {
  // A negative number brings its own sign.
  return name_ + (value_ >= 0 ? u"+" : u"") + JLong::ToString(value_);
}

void AccessCounters::Add(std::u16string_view name, int64_t up) {
  const std::lock_guard guard(lock_);
  const auto count = std::ranges::find(counts_, name, &AccessCount::name_);
  if (count == counts_.end()) return counts_.push_back({std::u16string(name), up});
  count->value_ = Plus(count->value_, up);
}

std::vector<AccessCount> AccessCounters::GetAll() const {
  const std::lock_guard guard(lock_);
  return counts_;
}

void AccessCounters::Subtract(std::span<const AccessCount> sent) {
  const std::lock_guard guard(lock_);
  for (const auto& [name, value] : sent) {
    const auto count = std::ranges::find(counts_, name, &AccessCount::name_);
    if (count == counts_.end()) continue;
    // Example: 5 were sent and 2 more were counted meanwhile, so 7 - 5 = 2 stay for the next
    // report. An entry that comes to 0 is removed, and its name goes to the end of the list when
    // it is counted again.
    count->value_ = Minus(count->value_, value);
    if (count->value_ == 0) counts_.erase(count);
  }
}

void AccessCounters::Clear() {
  const std::lock_guard guard(lock_);
  counts_.clear();
}

void AccessCounters::Serialize(OutputStream& os) const {
  // A copy, so that the lock is not held while the stream is written.
  std::vector<AccessCount> counts = GetAll();
  // Without the minimum, resize would pad a shorter list with empty entries.
  counts.resize(std::min(counts.size(), kMostStored));
  StreamUtil::WriteByte(os, static_cast<int>(counts.size()));
  for (const auto& [name, value] : counts) {
    wire::WriteText(os, name);
    StreamUtil::WriteLong(os, value);
  }
}

void AccessCounters::Deserialize(InputStream& stream) {
  // Read into a list of its own: if the stream raises midway, the former counts are untouched.
  std::vector<AccessCount> counts;
  for (int left = StreamUtil::ReadByte(stream); left > 0; --left) {
    // Braces evaluate from left to right, so the name is read before its value.
    counts.push_back({wire::ReadText(stream), StreamUtil::ReadLong(stream)});
  }
  const std::lock_guard guard(lock_);
  counts_ = std::move(counts);
}

}  // namespace velmo::loom
