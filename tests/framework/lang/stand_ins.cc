// What languages call of parts that are still being written. Delete each once it exists: it would
// hide the real one from these tests.
#include "framework/graphics/text/text_layout.h"

#define UNTIL_IT_EXISTS __attribute__((weak))

namespace velmo::loom {

UNTIL_IT_EXISTS void TextLayout::ClearCache() {}

}  // namespace velmo::loom
