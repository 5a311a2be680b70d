#include <algorithm>
#include <array>

#include "framework/app/hosting/application_manager.h"
#include "framework/settings/config.h"
#include "framework/settings/service_addresses.h"
#include "framework/util/reflection/type_info.h"
#include "host/base/text.h"

namespace velmo::loom {
namespace {

/// What a hosted application does not decide for itself.
constexpr auto SKIP_OVERRIDE_STATIC_FIELD_NAMES = std::to_array<std::string_view>(
    {"DEBUG",           "PTW",           "COUNT_ENABLE",  "PRINT",
     "USE_UNUSE_CHECK", "NUMPADCONTROL", "LOOM_EDITOR",   "AD_UNIT_ID",
     "DEBUG_CMD",       "DEBUG_SEND_SC", "DEBUG_CMD_DEV", "SHOW_DEBUG",
     "SHOW_FPS",        "SHOW_MEM",      "MUTE_SE",       "FPS_UNLIMITED",
     "SHOW_GUIDEPOINT", "DEBUG_SLOW",    "DEBUG_FAST",    "DEBUG_MONEYUP",
     "MU_VC_APPEND_JA"});

bool TakesPart(const MemberInfo& field) {
  return field.isStatic && (ApplicationManager::IsRootApplication() ||
                            std::ranges::find(SKIP_OVERRIDE_STATIC_FIELD_NAMES, field.name) ==
                                SKIP_OVERRIDE_STATIC_FIELD_NAMES.end());
}

void Copy(const MemberInfo& from, const MemberInfo& to) {
  std::any value = from.get(nullptr);
  if (const auto* text = std::any_cast<std::u16string_view>(&value)) value = std::u16string(*text);
  if (std::type_index(value.type()) != to.type) {
    throw InvalidCastException(u"The game declares the setting " + host::ToUtf16(from.name) +
                               u" with another type than the framework.");
  }
  to.set(nullptr, value);
}

void EnableAllLanguages() {
  for (bool* language : {&Config::LANG_EN_ENABLE, &Config::LANG_CN_ENABLE, &Config::LANG_TW_ENABLE,
                         &Config::LANG_KR_ENABLE, &Config::LANG_TH_ENABLE, &Config::LANG_FR_ENABLE,
                         &Config::LANG_DE_ENABLE, &Config::LANG_IT_ENABLE, &Config::LANG_ES_ENABLE,
                         &Config::LANG_PT_ENABLE, &Config::LANG_RU_ENABLE, &Config::LANG_AR_ENABLE,
                         &Config::LANG_HI_ENABLE, &Config::LANG_TR_ENABLE}) {
    *language = true;
  }
}

}  // namespace

void Config::Create(const TypeInfo* game_settings) {
  if (!game_settings) return;
  const CodeModule* game = ApplicationManager::EntryModule();
  USE_FORMEDITOR = game && game->Find("MyFormEditor.Random");

  const TypeInfo& settings = Settings();
  for (const MemberInfo& field : game_settings->Fields()) {
    const MemberInfo* setting = settings.FindField(field.name);
    if (setting && field.name != "APPLI_TYPE" && TakesPart(field)) Copy(field, *setting);
  }
  // A device knows its type; only the editor plays the one that the game names.
  const MemberInfo* type = game_settings->FindField("APPLI_TYPE");
  if (LOOM_EDITOR && type) Copy(*type, *settings.FindField("APPLI_TYPE"));
  if (DEBUG) EnableAllLanguages();
}

const TypeInfo& Config::Settings() {
  static const TypeInfo settings =
      TypeInfo::Of<Config>("framework.Config")
          .Field("APPLI_TYPE", &APPLI_TYPE)
          .Field("BUILD_TYPE", &BUILD_TYPE)
          .Field("APPLI_VERSION", &APPLI_VERSION)
          .Field("BUILD_TIMESTAMP", &BUILD_TIMESTAMP)
          .Field("PID", &PID)
          .Field("PID_UNNAMED_EDITION", &PID_UNNAMED_EDITION)
          .Field("PID_JAPANESE_EDITION", &PID_JAPANESE_EDITION)
          .Field("APPLI_NAME", &APPLI_NAME)
          .Field("OUTPUT_CSV_NAME", &OUTPUT_CSV_NAME)
          .Field("MAINPRODUCT_ID", &MAINPRODUCT_ID)
          .Field("LOOM_EDITOR", &LOOM_EDITOR)
          .Field("USE_FORMEDITOR", &USE_FORMEDITOR)
          .Field("FRAMEWORK", &FRAMEWORK)
          .Field("ROOT_FOLDER", &ROOT_FOLDER)
          .Field("MULTIPLE_PACKAGE", &MULTIPLE_PACKAGE)
          .Field("USE_STEAM", &USE_STEAM)
          .Field("OLD_SAVENAME", &OLD_SAVENAME)
          .Field("ICLOUD", &ICLOUD)
          .Field("LANGUAGE", &LANGUAGE)
          .Field("TRANSLATE", &TRANSLATE)
          .Field("LANG_EN_ENABLE", &LANG_EN_ENABLE)
          .Field("LANG_CN_ENABLE", &LANG_CN_ENABLE)
          .Field("LANG_TW_ENABLE", &LANG_TW_ENABLE)
          .Field("LANG_KR_ENABLE", &LANG_KR_ENABLE)
          .Field("LANG_TH_ENABLE", &LANG_TH_ENABLE)
          .Field("LANG_FR_ENABLE", &LANG_FR_ENABLE)
          .Field("LANG_DE_ENABLE", &LANG_DE_ENABLE)
          .Field("LANG_IT_ENABLE", &LANG_IT_ENABLE)
          .Field("LANG_ES_ENABLE", &LANG_ES_ENABLE)
          .Field("LANG_PT_ENABLE", &LANG_PT_ENABLE)
          .Field("LANG_RU_ENABLE", &LANG_RU_ENABLE)
          .Field("LANG_AR_ENABLE", &LANG_AR_ENABLE)
          .Field("LANG_HI_ENABLE", &LANG_HI_ENABLE)
          .Field("LANG_TR_ENABLE", &LANG_TR_ENABLE)
          .Field("LOCALIZE_FONT_SCALE", &LOCALIZE_FONT_SCALE)
          .Field("ASIA_FONT_SCALE", &ASIA_FONT_SCALE)
          .Field("SAVEDATA_LOCALIZE", &SAVEDATA_LOCALIZE)
          .Field("FULLSCREEN", &FULLSCREEN)
          .Field("LANDSCAPE_GAME", &LANDSCAPE_GAME)
          .Field("LOWDEPTH_TEST", &LOWDEPTH_TEST)
          .Field("TOUCH_EFFECT_FPS", &TOUCH_EFFECT_FPS)
          .Field("SAFEAREA_TYPE_BOTTOM", &SAFEAREA_TYPE_BOTTOM)
          .Field("GUI_INPUTPANEL", &GUI_INPUTPANEL)
          .Field("GUI_DIALOG", &GUI_DIALOG)
          .Field("FORM_LANGUAGESELECT", &FORM_LANGUAGESELECT)
          .Field("SCREEN_ROTATION", &SCREEN_ROTATION)
          .Field("ADMOB_ENABLE", &ADMOB_ENABLE)
          .Field("AD_UNIT_ID", &AD_UNIT_ID)
          .Field("AD_SIZE", &AD_SIZE)
          .Field("AD_LOCATION", &AD_LOCATION)
          .Field("USE_ADVERTISING_ID", &USE_ADVERTISING_ID)
          .Field("USE_HEAP_STORAGE", &USE_HEAP_STORAGE)
          .Field("MULTI_USER_ENABLE", &MULTI_USER_ENABLE)
          .Field("INTERNET", &INTERNET)
          .Field("HTTPS", &HTTPS)
          .Field("POST_MARK", &POST_MARK)
          .Field("TRACE_URL", &TRACE_URL)
          .Field("PORTAL_ADDRESS", &PORTAL_ADDRESS)
          .Field("REVIEW_ADDRESS", &REVIEW_ADDRESS)
          .Field("STORE_DEVELOPER_ADDRESS", &STORE_DEVELOPER_ADDRESS)
          .Field("STORE_PACKAGE_ADDRESS", &STORE_PACKAGE_ADDRESS)
          .Field("CARRIER_ADDRESS", &CARRIER_ADDRESS)
          .Field("CARRIER_TEST_ADDRESS", &CARRIER_TEST_ADDRESS)
          .Field("CARRIER_CAMPAIGN", &CARRIER_CAMPAIGN)
          .Field("CARRIER_TEST_CAMPAIGN", &CARRIER_TEST_CAMPAIGN)
          .Field("ACCOUNT_ADDRESS", &ACCOUNT_ADDRESS)
          .Field("ACCOUNT_TEST_ADDRESS", &ACCOUNT_TEST_ADDRESS)
          .Field("NOTIFICATION_ADDRESS", &NOTIFICATION_ADDRESS)
          .Field("SERVICE_ADDRESS", &SERVICE_ADDRESS)
          .Field("SERVICE_TEST_ADDRESS", &SERVICE_TEST_ADDRESS)
          .Field("SAVE_PUB", &ServiceAddresses::SAVE_PUB)
          .Field("SAVE_DEV", &ServiceAddresses::SAVE_DEV)
          .Field("REPORT_SERVER", &ServiceAddresses::REPORT_SERVER)
          .Field("COIN_LOG_SERVER", &ServiceAddresses::COIN_LOG_SERVER)
          .Field("CLUB_PAGE", &ServiceAddresses::CLUB_PAGE)
          .Field("JAPANESE_CLUB_PAGE", &ServiceAddresses::JAPANESE_CLUB_PAGE)
          .Field("CGI_COMMON_QUERY", &CGI_COMMON_QUERY)
          .Field("URL_SITE", &URL_SITE)
          .Field("URL_REVIEW", &URL_REVIEW)
          .Field("URL_PACKAGE", &URL_PACKAGE)
          .Field("URL_VERSIONUP", &URL_VERSIONUP)
          .Field("URL_REGIST", &URL_REGIST)
          .Field("URL_RANKING", &URL_RANKING)
          .Field("URL_REGIST_SCORE", &URL_REGIST_SCORE)
          .Field("URL_GET_SCORE", &URL_GET_SCORE)
          .Field("URL_DATA", &URL_DATA)
          .Field("URL_SP", &URL_SP)
          .Field("URL_PHP", &URL_PHP)
          .Field("VELMO_ACOUNT_SERVER", &VELMO_ACOUNT_SERVER)
          .Field("NUMB_SERVER", &NUMB_SERVER)
          .Field("VELMO_NOTIFICATION_SERVER", &VELMO_NOTIFICATION_SERVER)
          .Field("DEBUG", &DEBUG)
          .Field("PRINT", &PRINT)
          .Field("COUNT_ENABLE", &COUNT_ENABLE)
          .Field("USE_UNUSE_CHECK", &USE_UNUSE_CHECK)
          .Field("PTW", &PTW)
          .Field("SHOW_DEBUG", &SHOW_DEBUG)
          .Field("SHOW_FPS", &SHOW_FPS)
          .Field("SHOW_MEM", &SHOW_MEM)
          .Field("SHOW_GUIDEPOINT", &SHOW_GUIDEPOINT)
          .Field("DEBUG_CMD", &DEBUG_CMD)
          .Field("DEBUG_CMD_DEV", &DEBUG_CMD_DEV)
          .Field("DEBUG_SEND_SC", &DEBUG_SEND_SC)
          .Field("DEBUG_MONEYUP", &DEBUG_MONEYUP)
          .Field("DEBUG_UID", &DEBUG_UID)
          .Field("UID", &UID)
          .Field("FPS_UNLIMITED", &FPS_UNLIMITED)
          .Field("DEBUG_FAST", &DEBUG_FAST)
          .Field("DEBUG_SLOW", &DEBUG_SLOW)
          .Field("MUTE_SE", &MUTE_SE)
          .Field("LOG_COMPRESS", &LOG_COMPRESS)
          .Field("FAST_LOADER", &FAST_LOADER)
          .Field("USE_MEMORY", &USE_MEMORY)
          .Field("USE_MEXA_UNIT1", &USE_MEXA_UNIT1)
          .Field("NUMPADCONTROL", &NUMPADCONTROL)
          .Field("FAST_BRIGHTNESS", &FAST_BRIGHTNESS)
          .Field("ICLOUD_V2", &ICLOUD_V2)
          .Field("MU_VC_APPEND_JA", &MU_VC_APPEND_JA)
          .Field("LOG_OFFERBOARD", &LOG_OFFERBOARD)
          .Field("PID_NAME", &PID_NAME)
          .Field("APPLI_TITLE", &APPLI_TITLE);
  return settings;
}

}  // namespace velmo::loom
