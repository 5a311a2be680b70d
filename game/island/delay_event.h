#pragma once

#include <cstdint>
#include <string>
#include <utility>

#include "game/util/framework.h"

namespace game {

class Fields;

/// A fixed event that has been started and goes on over later ticks: how far its script has come
/// and who speaks it. `Player` keeps them, so that they survive a save.
struct DelayEvent {
  static constexpr int kNoSpeaker = -99;

  DelayEvent() = default;
  explicit DelayEvent(int eventID, int charType = kNoSpeaker, int charIndex = 0,
                      std::u16string repParam = {})
      : eventID_(eventID),
        charType_(charType),
        charIndex_(charIndex),
        repParam_(std::move(repParam)) {}

  void Save(OutputStream& os);
  void Load(InputStream& stream);
  void ListFields(Fields& fields);

  int32_t eventID_ = 0;
  int32_t exeLine_ = 0;
  /// False once the script has run to its end.
  bool active_ = true;
  int32_t delayFrame_ = 0;
  int32_t charType_ = kNoSpeaker;
  int32_t charIndex_ = 0;
  /// Takes the place of the placeholders in the event's texts.
  std::u16string repParam_;
};

}  // namespace game
