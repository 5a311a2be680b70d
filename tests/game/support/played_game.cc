#include "tests/game/support/played_game.h"
