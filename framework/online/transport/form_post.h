#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>

namespace host {
class WebRequest;
}

namespace velmo::loom {

/// A plain form on its way to a page that answers with text: one field "keyword1", "keyword2" ...
/// for each key. Nobody waits for it: ask `IsDone` once a frame. Copies stand for the same post,
/// which is called off with the last of them.
class FormPost {
 public:
  static FormPost DoProcOnSrv(std::u16string_view url, std::span<const std::u16string> keys);

  bool IsDone() const;
  /// Empty until it is done, and when it failed or took longer than ten seconds.
  std::u16string GetRetOfSrvProc() const;

 private:
  std::shared_ptr<host::WebRequest> request_;  // none without an address
};

}  // namespace velmo::loom
