#pragma once

#include <string>
#include <string_view>

namespace velmo::loom {

/// Lets the layer above see, and replace, the texts that data streams read and write. Without one
/// they pass as they are.
struct SavedTextHook {
  virtual ~SavedTextHook() = default;
  virtual std::u16string OnRead(std::u16string text) = 0;
  virtual void OnWrite(std::u16string_view text) = 0;

  /// None takes it away again. Set before streams are used by several threads.
  static void Set(SavedTextHook* hook);
  static SavedTextHook* Get();
};

}  // namespace velmo::loom
