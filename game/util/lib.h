#pragma once

#include "game/util/lib/links.h"
#include "game/util/lib/numbers.h"
#include "game/util/lib/shapes.h"
#include "game/util/lib/sprites.h"
#include "game/util/lib/texts.h"
#include "game/util/lib/tuning.h"
#include "game/util/number_holders.h"
#include "game/util/save_arrays.h"

namespace game {

/// The game's small helpers under one name; each base has one topic, and all of it is static. What
/// they need of the running game comes through `LibContext`. The game calls only a few of them.
class Lib : public SaveArrays,
            public HolderArrays,
            public LibShapes,
            public LibTexts,
            public LibSprites,
            public LibNumbers,
            public LibLinks,
            public LibTuning {
 public:
  Lib() = delete;
};

}  // namespace game
