#include "framework/settings/service_addresses.h"

#include "framework/input/surface/action_replay.h"
#include "framework/online/http.h"
#include "framework/settings/config.h"

namespace velmo::loom {

bool ServiceAddresses::UsesTestServers() {
  return Config::DEBUG || ActionReplay::Mode() != ActionReplay::Modes::None;
}

std::u16string ServiceAddresses::Join(std::u16string_view base, std::u16string_view path) {
  return base.empty() ? std::u16string() : std::u16string(base).append(path);
}

std::u16string ServiceAddresses::ToBase(std::u16string_view host) {
  if (host.empty()) return {};
  std::u16string base = Http::IsWebAddress(host) ? u"" : u"http://";
  base += host;
  if (!base.ends_with(u'/')) base += u'/';
  return Http::GetHttpsUrl(base);
}

}  // namespace velmo::loom
