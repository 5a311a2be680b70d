#pragma once

// How people draw the player's attention.

#include <string_view>

#include "game/data/talk.h"

namespace game {

class Human;

namespace remarks {

/// Ticks for which the balloon of a complaint shows.
constexpr int kComplaintTime = 40;
/// The same for good news.
constexpr int kNewsTime = 20;
/// For a balloon that stays until its command takes it away.
constexpr int kUntilCleared = 30000;

struct Speaker {
  int type = Talk::TALK_DEFAULT;
  int index = 0;
};

/// Unless the event has run before, moves the camera to the person and runs it.
void ShowFirstTime(const Human& human, int event, std::u16string_view rep = {},
                   Speaker speaker = {});

}  // namespace remarks
}  // namespace game
