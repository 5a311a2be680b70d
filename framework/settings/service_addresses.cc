/*
 * Decides between test and live servers and builds addresses.
 */
#include "framework/settings/service_addresses.h"

#include "framework/settings/config.h"
#include "framework/settings/run_state.h"

namespace velmo::loom {

bool ServiceAddresses::UsesTestServers() {
  return Config::DEBUG || RunState::ReplayMode != ReplayModes::None;
}

// Adds no slash of its own, so the path should start without one.
std::u16string ServiceAddresses::Join(std::u16string_view base, std::u16string_view path) {
  return base.empty() ? std::u16string() : std::u16string(base).append(path);
}

}  // namespace velmo::loom
