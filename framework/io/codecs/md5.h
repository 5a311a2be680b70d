#pragma once

#include <cstdint>
#include <span>
#include <string>

namespace velmo::loom {

/// The digest with which requests to the online service are signed. Its protocol asks for MD5,
/// nothing else should.
class MD5 {
 public:
  /// 32 lower-case hexadecimal digits.
  static std::u16string GetValue(std::span<const uint8_t> bytes);
};

}  // namespace velmo::loom
