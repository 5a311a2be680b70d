#pragma once

#include <SDL_keyboard.h>

#include "host/input/key.h"

namespace host {

/// The key that an SDL key event is about; `kNone` for keys that the program does not know.
Key KeyOf(const SDL_Keysym& key);

}  // namespace host
