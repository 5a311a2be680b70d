#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace velmo::loom {

struct DialogButton {
  std::u16string label;
  int result;
};

/// The buttons of a message box that the program draws itself, by the type numbers of `Dialog`.
/// `commands` are comma-separated labels in place of the type's own; empty for those.
std::vector<DialogButton> MakeDialogButtons(int type, std::u16string_view commands);

}  // namespace velmo::loom
