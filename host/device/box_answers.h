#pragma once

#include <string>
#include <vector>

#include "host/device/device.h"

namespace host {

/// Answers for the boxes of a run without a window, where nobody can answer: one after the other,
/// each for the next box that opens.
class BoxAnswers {
 public:
  /// A number for messages and languages, a text for text entry.
  static void Set(std::vector<std::u16string> answers);
  /// The next answer, if there is one, which also goes to the log with what the box asked.
  static OptionalText Take(const std::u16string& question);
};

}  // namespace host
