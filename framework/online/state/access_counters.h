#pragma once

#include <cstdint>
#include <mutex>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace velmo::loom {

class InputStream;
class OutputStream;

struct AccessCount {
  std::u16string name_;
  int64_t value_ = 0;

  /// "boot+3"
  std::u16string ToString() const;
};

/// How often named events happened since the service last heard of them. Usable from any thread.
class AccessCounters {
 public:
  void Add(std::u16string_view name, int64_t up);
  /// In the order in which they were first counted.
  std::vector<AccessCount> GetAll() const;
  /// These have arrived. What was counted while they were on their way stays.
  void Subtract(std::span<const AccessCount> sent);
  void Clear();

  /// The first 127, as many as the stored count can tell.
  void Serialize(OutputStream& os) const;
  void Deserialize(InputStream& stream);

 private:
  mutable std::mutex lock_;
  std::vector<AccessCount> counts_;
};

}  // namespace velmo::loom
