#pragma once

#include <cstdint>
#include <exception>
#include <span>
#include <string>
#include <string_view>
#include <vector>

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

  struct SpTask {
    Bytes Data;
    std::u16string File;  // "info" or "save"
    int Position = 0;     // among those of its file
  };

  /// What the pieces of one upload share.
  struct SpUpload {
    std::u16string address, name;
  };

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

  // The steps of those two, for a screen that retries piece by piece.

  /// A text about the device and the failure, then the data.
  static std::vector<SpTask> MakeSendDataTask(std::span<const uint8_t> data,
                                              std::u16string_view infomation,
                                              const std::exception_ptr& error);
  /// The end of that text: the request that failed last, and the failure.
  static std::u16string ErrorText(const std::exception_ptr& error);
  static SpUpload SpBegin(std::u16string_view name, bool withError);
  static void SpSend(const SpUpload& upload, const SpTask& task);
  /// 0 when there is nothing under the code.
  static size_t SpSize(std::u16string_view code);
  /// The piece at `position` of a download of `size` bytes. One of another length is a failure.
  static Bytes SpPiece(std::u16string_view code, size_t position, size_t size);
  /// Leaves the player's own upload, and in a developer's build everything.
  static void SpDelete(std::u16string_view code);
};

}  // namespace velmo::loom
