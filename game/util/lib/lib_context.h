#pragma once

#include <cstdint>
#include <string_view>

#include "game/util/framework.h"
#include "game/util/places.h"

namespace velmo::loom {
class JCalendar;
}  // namespace velmo::loom

namespace game {

/// The little that `Lib` has to know of the running game. The game-wide state installs one for as
/// long as it lives.
class LibContext {
 public:
  virtual ~LibContext() = default;

  /// Raises while there is none.
  static LibContext& Get();
  static void Install(LibContext* context);

  virtual bool IsHighQuality() const = 0;
  virtual Pixel GameSize() const = 0;
  virtual ResourceManager& CommonResource() const = 0;
  virtual JCalendar CalendarAt(int64_t millis) const = 0;
  virtual void ShowMessageAbove(FormBase& form, std::u16string_view text) const = 0;
};

}  // namespace game
