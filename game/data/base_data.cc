/*
 * Hands saving and loading to `Fields`, together with the row itself.
 */
#include "game/data/base_data.h"

#include "game/util/fields.h"

namespace game {

void BaseData::Save(OutputStream& os) {
  Fields::Save(os, *this);
}

void BaseData::Load(InputStream& stream) {
  Fields::Load(stream, *this);
}

}  // namespace game
