#pragma once

#include <string_view>

#include "game/screens/base/my_form_base.h"

namespace game {

/// A message that says what a sub-screen waits for, with dots that count the frames.
void DrawWaitingWindow(Graphics& g, MyFormBase& form, std::u16string_view text, int frame);

}  // namespace game
