#pragma once

#include <optional>

#include "framework/lang/packs/pack_reader.h"
#include "javalib/bytes.h"

namespace velmo::loom {

/// Makes a pack the active one, in the state of the calling thread. Rows of `data` win over those
/// of `partialData`. Without `data` the built-in language is active. Needs the UI thread.
void LoadLanguagePack(const std::optional<Bytes>& data, const std::optional<Bytes>& partialData);

}  // namespace velmo::loom
