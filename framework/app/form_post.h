#pragma once

#include <functional>
#include <span>
#include <string>
#include <string_view>

namespace velmo::loom {

/// Posts a plain form to a page that answers with text: one field "keyword1", "keyword2" ... for
/// each key. UI thread only; each post replaces the answer of the one before.
class FormPost {
 public:
  /// A step to call once a frame until it answers false; then the answer can be read.
  static std::function<bool()> DoProcOnSrv(std::u16string_view url,
                                           std::span<const std::u16string> keys);
  /// Empty when the post failed or took longer than ten seconds.
  static const std::u16string& GetRetOfSrvProc();
};

}  // namespace velmo::loom
