#pragma once

#include <exception>
#include <string>
#include <string_view>
#include <vector>

namespace host {

/// The one place for failures that are caught and passed over. Each is printed once, however often
/// it returns; any of them fails a test that didn't expect it, and gives a run without a window a
/// status other than 0. From any thread.
class Failures {
 public:
  /// `where` names what was being done: "drawing the stage".
  static void Report(std::string_view where, const std::exception& failure);
  static void Report(std::string_view where, const std::exception_ptr& failure);
  static void Report(std::string_view where, std::u16string_view what);

  static bool Any();
  /// The different ones so far, which are then forgotten.
  static std::vector<std::string> Take();
};

}  // namespace host
