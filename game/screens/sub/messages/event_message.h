#pragma once

#include <string>

namespace game {

/// The sets of event pictures.
enum EventPictures : int { EVENT_HAPPY, EVENT_PLAIN, EVENT_BACK_PLAIN };

/// A row of the event messages. What a short row lacks is plain and empty.
struct EventMessage {
  int kind = EVENT_PLAIN;
  std::u16string text;
};
EventMessage GetEventMessage(int eventID);

}  // namespace game
