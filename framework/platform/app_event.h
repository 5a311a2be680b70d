#pragma once

#include <string>
#include <utility>
#include <vector>

namespace velmo::loom {

enum class AppEventType {
  Hidden,  // the application went to the background
  Sleep,
  Browser,  // the program opened a browser; `Args` holds the address
  Exit,     // the application is ending
  Resume    // the application came back from the background
};

/// What happened to the application as a whole, offered to its screens.
struct AppEvent {
  explicit AppEvent(AppEventType type, std::vector<std::u16string> args = {})
      : Type(type), Args(std::move(args)) {}

  AppEventType Type;
  std::vector<std::u16string> Args;
};

}  // namespace velmo::loom
