#include "framework/online/device/velmo_club.h"

#include "framework/lang/language.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/settings/service_addresses.h"

namespace velmo::loom {

std::u16string VelmoClub::SITE_URL() {
  return Language::Japanese() ? ServiceAddresses::JAPANESE_CLUB_PAGE : ServiceAddresses::CLUB_PAGE;
}

bool VelmoClub::FinishActivity() {
  return VelmoPlugin::CloseVelmoClub();
}

}  // namespace velmo::loom
