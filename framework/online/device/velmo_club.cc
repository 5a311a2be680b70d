#include "framework/online/device/velmo_club.h"

#include "framework/lang/language.h"
#include "framework/online/service_addresses.h"
#include "framework/platform/velmo_plugin.h"

namespace velmo::loom {

std::u16string VelmoClub::SITE_URL() {
  return Language::Japanese() ? ServiceAddresses::JAPANESE_CLUB_PAGE : ServiceAddresses::CLUB_PAGE;
}

bool VelmoClub::FinishActivity() {
  return VelmoPlugin::CloseVelmoClub();
}

}  // namespace velmo::loom
