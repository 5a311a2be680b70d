#pragma once

#include <functional>
#include <optional>
#include <span>
#include <string>
#include <vector>

// This game doesn't use it.
namespace velmo::loom::native::util {

/// The engine editor's program for boxes. No build but the editor has it, so it never answers.
class Dialog {
 public:
  using Answer = std::optional<std::vector<std::optional<std::u16string>>>;
  using OnClosed = std::function<void(const Answer&)>;

  static Answer ShowLoomDialog(const OnClosed& /*callback*/,
                               std::span<const std::u16string> /*arguments*/) {
    return std::nullopt;
  }
  static Answer ShowLoomDialog(std::span<const std::u16string> arguments) {
    return ShowLoomDialog(nullptr, arguments);
  }
};

}  // namespace velmo::loom::native::util
