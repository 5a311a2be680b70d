#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "game/island/player/medal_log.h"
#include "game/util/fields.h"

// Nothing sends it yet.
namespace game {

/// A change of the medals in the form in which it leaves the game, with room for details that the
/// player's own log doesn't keep.
struct CoinLogRecord : MedalLog::Entry {
  void Serialize(OutputStream& os) { Fields::Save(os, *this); }
  void Deserialize(InputStream& stream) { Fields::Load(stream, *this); }
  void ListFields(Fields& fields);

  bool operator==(const CoinLogRecord&) const = default;

  std::optional<std::vector<int32_t>> Params;
};

}  // namespace game
