#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "tests/server/stand_in_server.h"

/// `target` is a path with its query, or a whole address.
StandInRequest OpenEnvelope(std::string_view target, std::optional<std::string> body);
/// Also true for a request without an envelope.
bool HasRightDigests(const StandInRequest& request);
