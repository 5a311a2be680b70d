#pragma once

#include <cstdint>
#include <exception>
#include <span>
#include <string>
#include <string_view>

#include "javalib/bytes.h"

namespace velmo::loom {

class Progress;

/// Carries a player's data to the maker's support and back, in pieces and without an envelope.
/// Every request goes out once; the first failure ends the transfer. Offline it fails at once.
/// `progress` may be none.
class SupportReport {
 public:
  static constexpr size_t kPieceSize = 1 << 20;
  static constexpr size_t kLargestDownload = 64 << 20;

  /// Empty when there is no such server.
  static std::u16string URL_SP();

  static void SpOut(Progress* progress, std::span<const uint8_t> data, std::u16string_view name,
                    std::u16string_view infomation, const std::exception_ptr& error);
  static void SpOut(std::span<const uint8_t> data, std::u16string_view name,
                    std::u16string_view infomation, const std::exception_ptr& error) {
    SpOut(nullptr, data, name, infomation, error);
  }
  /// What support has published under `code`, which is then removed there; for an empty code the
  /// player's own upload. Empty when there is nothing.
  static Bytes SpIn(Progress* progress, std::u16string_view code);
  static Bytes SpIn(std::u16string_view code) { return SpIn(nullptr, code); }

  /// The end of an upload's text: the request that failed last, and the failure.
  static std::u16string ErrorText(const std::exception_ptr& error);
};

}  // namespace velmo::loom
