#pragma once

#include <string>
#include <vector>

#include "host/device/device.h"
#include "host/device/scroll_area.h"

namespace host {

/// A message with buttons, over the dimmed picture. It is shown by `Program::RunModal`.
class MessageBox {
 public:
  enum Type { kInfo, kWarning, kError, kYesNo, kYesNoCancel };
  struct Choice {
    std::u16string label;
    int result;
  };
  /// The buttons of a type: its own, or comma-separated labels that replace them. The last one is
  /// what leaving the box means.
  static std::vector<Choice> ChoicesOf(int type, const OptionalText& labels);

  /// Return presses the choice at `focus` until the player moves.
  MessageBox(int type, std::u16string title, std::u16string message, std::vector<Choice> choices,
             size_t focus = 0);

  /// One step of the GUI; true once the player has answered.
  bool Step();
  int Result() const { return result_; }

 private:
  void Layout();
  void HandleKeys();
  void DrawTitle(const Area& at) const;
  void DrawButtons(Area row);
  void Answer(const Choice& choice);
  bool HasButtonsInARow(float width) const;

  const int type_;
  const std::u16string title_, message_;
  const std::vector<Choice> choices_;
  size_t focus_;

  float width_ = 0;  // that the lines were broken for
  std::vector<std::u16string> title_lines_, lines_;
  ScrollArea scroll_;
  int result_;
  bool answered_ = false;
};

}  // namespace host
