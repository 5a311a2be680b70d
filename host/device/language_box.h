#pragma once

#include <memory>
#include <string>
#include <vector>

#include "host/device/device.h"
#include "host/device/input_box.h"
#include "host/device/scroll_area.h"

namespace host {

/// The list of languages, and what translators need: packs from an address, templates and help.
class LanguageBox {
 public:
  /// How the list opens; they add up. Help is for translators, and goes with the templates.
  enum Mode { kNormal = 0, kAskAddress = 1, kWithoutTemplates = 2, kWithoutHelp = 4 };

  /// `location` is where the player's own pack came from.
  LanguageBox(const std::vector<std::u16string>& languages, int current,
              const OptionalText& location, int mode);

  /// One step of the GUI; true once the player has answered.
  bool Step();
  /// The player's answer without a window: a language's number, or leaving the box.
  void Answer(const OptionalText& language);
  bool IsDone() const { return done_; }
  /// Packed, as the device answers; two absent texts when nothing was chosen.
  std::u16string Result() const;

 private:
  struct Row {
    std::u16string label;
    OptionalText answer, detail;
  };

  void HandleKeys();
  float TopOf(size_t index) const;
  void StepList(const Area& at, float whole_height);
  void DrawRow(const Area& at, size_t index);
  void Choose(const Row& row);
  void AskAddress();
  void StepAddress();

  std::vector<Row> rows_;  // the languages first
  const size_t languages_, current_;
  std::u16string location_;
  size_t focus_;
  bool shows_focus_ = true;  // the list has not been moved to it yet
  ScrollArea scroll_;
  std::unique_ptr<InputBox> address_;  // while it is asked for
  Row chosen_;
  bool done_ = false;
};

}  // namespace host
