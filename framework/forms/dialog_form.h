#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "framework/forms/library_form_base.h"

namespace velmo::loom {

/// A message box as a screen of the program, with the types and results of `Dialog`.
class DialogForm : public LibraryFormBase {
 public:
  /// Puts a box on top of the screens. `commands` are comma-separated labels that replace the
  /// type's own. `finished` gets the box's own result once the box has gone, -1 when the player
  /// went back.
  static void Start(int type, std::u16string_view title, std::u16string_view message,
                    const std::optional<std::u16string>& commands,
                    std::function<void(int result)> finished);
  /// No box is on top of the screens.
  static bool IsEnd();
};

}  // namespace velmo::loom
