#pragma once

#include <string_view>

// What the player or the developer is asked and told before the client goes online.

namespace velmo::loom::start_boxes {

enum class Server { kDevelopment, kProduction, kNeither };

/// The user id belongs to `issuer`, and this build would go to the other server. Where to go.
Server ChooseServer(Server issuer);
/// Until the device has a network. False when the player gives up.
bool WaitForNetwork();
void WarnOfBlockedHost(std::u16string_view host);

}  // namespace velmo::loom::start_boxes
