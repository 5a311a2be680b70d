/*
 * Works out the addresses of the game's pages and servers from a few base settings. Init first
 * settles URL_PACKAGE, takes its folder and builds the script and data addresses from that; the
 * site, review and account addresses follow from the kind of build. The results are stored, not
 * recomputed, so PID, APPLI_TYPE and the base addresses have to be final before the call. A few
 * options are adjusted at the end.
 */
#include "framework/lang/language.h"
#include "framework/settings/config.h"
#include "framework/settings/service_addresses.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

std::u16string Number(int number) {
  return JInteger::ToString(number);
}

std::u16string Join(const std::u16string& base, const std::u16string& path) {
  return ServiceAddresses::Join(base, path);
}

/// Up to and including the last "/".
std::u16string FolderOf(const std::u16string& address) {
  // "x/y/z.jar" gives "x/y/". Without any "/" the result of rfind wraps round to 0 when 1 is
  // added, and the folder is empty.
  return address.substr(0, address.rfind(u'/') + 1);
}

/// The scheme and host of an address, with a "/".
std::u16string SiteOf(const std::u16string& folder) {
  const size_t end = folder.find(u'/', std::u16string_view(u"http://").size());
  if (end == folder.npos) {
    throw ArgumentException(u"The program's own address names no host: \"" + folder + u"\"");
  }
  return folder.substr(0, end + 1);
}

std::u16string CarrierSite() {
  constexpr const char16_t* kPage = u"cs/cpsite.html?id=";
  return Config::DEBUG ? Join(Config::CARRIER_TEST_ADDRESS, kPage + Config::CARRIER_TEST_CAMPAIGN)
                       : Join(Config::CARRIER_ADDRESS, kPage + Config::CARRIER_CAMPAIGN);
}

std::u16string PortalPage(const std::u16string& folder) {
  return Join(Config::PORTAL_ADDRESS, folder + u"?pid=" + Number(Config::PID) + u"&from=on50");
}

std::u16string AndroidSite() {
  if (Config::BUILD_TYPE == Config::BUILDTYPE_SUGO) return CarrierSite();
  // The parts add up in this order: an Amazon build that is not a Japanese package gives
  // "android/amazon/en/".
  std::u16string site = u"android/";
  if (Config::BUILD_TYPE == Config::BUILDTYPE_AMAZON) site += u"amazon/";
  if (Config::BUILD_TYPE == Config::BUILDTYPE_AU) site += u"au/";
  if (!Language::JapanesePackage()) site += u"en/";
  return PortalPage(site);
}

std::u16string IPhoneSite() {
  return PortalPage(Language::JapanesePackage() ? u"iphone/" : u"iphone/en/");
}

}  // namespace

void Config::Init(std::u16string_view sourceUrl) {
  // Types numbered below Android keep the address they were given. For the others it is built: PID
  // 12 and the name "abc" give "gm12/abc.jar" under the portal's address.
  const bool handset = APPLI_TYPE < APPLITYPE_ANDROID;
  URL_PACKAGE = handset ? std::u16string(sourceUrl)
                        : Join(PORTAL_ADDRESS, u"gm" + Number(PID) + u"/" + APPLI_NAME + u".jar");
  const std::u16string folder = FolderOf(URL_PACKAGE);
  // Android keeps the score and ranking scripts beside the package, the other types in a cgi
  // folder reached from two levels up. The save script further down uses the package's folder for
  // every type.
  const std::u16string scripts =
      APPLI_TYPE == APPLITYPE_ANDROID ? folder : Join(folder, u"../../cgi/");
  const auto script = [](const std::u16string& in, const std::u16string& name) {
    return Join(in, name + u"?" + CGI_COMMON_QUERY + u"&pid=" + Number(PID));
  };
  URL_REGIST = script(scripts, u"regist.php");
  URL_RANKING = script(scripts, u"ranking.php");
  URL_REGIST_SCORE = script(scripts, u"regist_score.php");
  URL_GET_SCORE = script(scripts, u"get_score.php");
  URL_SP = script(folder, u"save.php");
  URL_DATA = Join(folder, u"903/");
  URL_PHP = Join(folder, u"php/");
  switch (APPLI_TYPE) {
    case APPLITYPE_ANDROID:
      URL_SITE = AndroidSite();
      break;
    case APPLITYPE_IPHONE:
      URL_SITE = IPhoneSite();
      break;
    case APPLITYPE_STEAM:
      URL_SITE = STORE_DEVELOPER_ADDRESS;
      break;
    default:
      // Types without a case of their own are sent to the root of the site that holds the package,
      // with the game's number in the query.
      URL_SITE = SiteOf(folder) + u"?" + CGI_COMMON_QUERY + u"&from=gm" + Number(PID);
  }
  URL_REVIEW = Join(REVIEW_ADDRESS, u"?gid=" + Number(PID) + u"&action=write-review");

  // The account servers go by UsesTestServers, the notification server below by DEBUG, so the two
  // can differ in one build.
  const std::u16string& accounts =
      ServiceAddresses::UsesTestServers() ? ACCOUNT_TEST_ADDRESS : ACCOUNT_ADDRESS;
  VELMO_ACOUNT_SERVER = Join(accounts, u"web/");
  NUMB_SERVER = Join(accounts, u"ncmb/");
  VELMO_NOTIFICATION_SERVER =
      Join(DEBUG ? SERVICE_TEST_ADDRESS : NOTIFICATION_ADDRESS, u"android/notification/cgi/");

  // Other build types keep the values these options had before.
  if (BUILD_TYPE == BUILDTYPE_HATCH) GUI_INPUTPANEL = GUI_DIALOG = FORM_LANGUAGESELECT = true;
  if (IsConsole()) SCREEN_ROTATION = false;
}

}  // namespace velmo::loom
