/*
 * Asks a server page which account is linked to this device and keeps the id in the player prefs,
 * from where `UserObjectId` reads it.
 */
#include "framework/online/velmo_account.h"

#include "framework/app/config.h"
#include "framework/app/form_post.h"
#include "framework/io/player_prefs.h"
#include "host/program/program.h"

namespace velmo::loom {
namespace {

constexpr std::u16string_view PREF_KEY = u"KEY";  // what the login page knows the device by
constexpr std::u16string_view PREF_USROBJID = u"USR_OBJ_ID";

}  // namespace

void VelmoAccount::Resume() {
  const std::u16string key[] = {PlayerPrefs::GetString(PREF_KEY)};
  host::Program::AddRoutine(
      [post = FormPost::DoProcOnSrv(Config::NUMB_SERVER + u"getUsrObjId.php", key)] {
        if (post()) return true;
        const std::u16string& id = FormPost::GetRetOfSrvProc();
        // An empty answer leaves the id stored earlier in place.
        if (!id.empty()) {
          PlayerPrefs::SetString(PREF_USROBJID, id);
          PlayerPrefs::Save();
        }
        // Lowered whether or not an id arrived.
        IsOpendLoginPage = false;
        return false;
      });
}

std::u16string VelmoAccount::UserObjectId() {
  return PlayerPrefs::GetString(PREF_USROBJID);
}

}  // namespace velmo::loom
