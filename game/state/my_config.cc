/*
 * Describes the game's settings to the framework by name, each with the address of its value. The
 * build's own values are constants, the online ones are members of `OnlineSettings`. `Register`
 * puts the description into a module under the main module's name and hands that over, which has
 * to happen before the application starts. The dialogs at the end share one helper and do not
 * depend on any of this.
 */
#include "game/state/my_config.h"

#include "framework/app/hosting/application_manager.h"
#include "framework/platform/boxes/dialog.h"
#include "framework/util/reflection/type_info.h"
#include "game/state/app_data.h"
#include "game/util/online_settings.h"

namespace game {
namespace {

// These stand at namespace scope because `Field` is given their addresses, which must outlive the
// functions that pass them.
constexpr bool kOn = true, kOff = false;
constexpr int kType = Config::APPLITYPE_ANDROID, kByLocale = -1, kSmallestAd = 0;
constexpr std::u16string_view kName = u"Tarvo", kCsvName = u"Milte Shores";
constexpr std::u16string_view kTimestamp = u"23/9/7 12:00";

void AddBuild(TypeInfo& type) {
  type.Field("APPLI_TYPE", &kType)
      .Field("APPLI_VERSION", &AppData::APPLI_VERSION)
      .Field("APPLI_NAME", &kName)
      .Field("OUTPUT_CSV_NAME", &kCsvName)
      .Field("BUILD_TIMESTAMP", &kTimestamp)
      .Field("LANGUAGE", &kByLocale)
      .Field("AD_SIZE", &kSmallestAd);
  for (const char* name : {"TRACE_URL", "DEBUG_UID", "ADMOB_ENABLE"}) {
    type.Field(name, &kOn);
  }
  // All these names share the one `kOff`. With DEBUG off, `Events::StartEvent` logs no missing
  // event, and `Outreach` neither draws its delete button nor answers to it.
  for (const char* name :
       {"DEBUG", "PTW", "COUNT_ENABLE", "PRINT", "USE_UNUSE_CHECK", "LOWDEPTH_TEST", "FULLSCREEN",
        "LOCALIZE_FONT_SCALE", "ICLOUD", "DEBUG_CMD", "DEBUG_FAST", "DEBUG_SLOW", "SHOW_DEBUG",
        "SHOW_FPS", "SHOW_MEM", "LOOM_EDITOR"}) {
    type.Field(name, &kOff);
  }
}

void AddOnline(TypeInfo& type) {
  // It has to be a reference: the addresses below point into the object itself, and those of a
  // local copy would dangle on return.
  OnlineSettings& online = OnlineSettings::Get();
  type.Field("PID", &online.productNumber)
      .Field("HTTPS", &online.httpsOnly)
      .Field("UID", &online.userId)
      .Field("AD_UNIT_ID", &online.bannerAdUnit)
      .Field("PORTAL_ADDRESS", &online.portal)
      .Field("REVIEW_ADDRESS", &online.review)
      .Field("STORE_DEVELOPER_ADDRESS", &online.storeDeveloper)
      .Field("STORE_PACKAGE_ADDRESS", &online.storePackage)
      .Field("CARRIER_ADDRESS", &online.carrier)
      .Field("CARRIER_TEST_ADDRESS", &online.testCarrier)
      .Field("ACCOUNT_ADDRESS", &online.account)
      .Field("ACCOUNT_TEST_ADDRESS", &online.testAccount)
      .Field("NOTIFICATION_ADDRESS", &online.notification)
      .Field("SAVE_PUB", &online.backup)
      .Field("SAVE_DEV", &online.testBackup)
      .Field("REPORT_SERVER", &online.report)
      .Field("COIN_LOG_SERVER", &online.coinLog)
      .Field("CLUB_PAGE", &online.clubPage)
      .Field("JAPANESE_CLUB_PAGE", &online.japaneseClubPage)
      .Field("SERVICE_ADDRESS", &online.service)
      .Field("SERVICE_TEST_ADDRESS", &online.testService);
}

TypeInfo MakeType() {
  TypeInfo type = TypeInfo::Of<MyConfig>("main.MyConfig");
  type.Derives<MyConfig, Config>();
  AddBuild(type);
  AddOnline(type);
  return type;
}

void Show(int kind, std::u16string_view title, std::u16string_view text) {
  Dialog dialog(kind, title);
  dialog.SetText(text);
  dialog.Show();
}

}  // namespace

const TypeInfo& MyConfig::Type() {
  // Built once, at the first call, even if several threads ask together; the reference then holds
  // until the program ends.
  static const TypeInfo type = MakeType();
  return type;
}

void MyConfig::Register() {
  CodeModule game{std::string(ApplicationManager::MAIN_MODULE)};
  game.Add(Type());
  CodeModule::Register(std::move(game));
}

void MyConfig::ShowErrorDialog(std::u16string_view text) {
  Show(Dialog::DIALOG_ERROR, u"ERROR", text);
}

void MyConfig::ShowInfoDialog(std::u16string_view text) {
  // The dialog is of the warning kind; only the title says that it is information.
  Show(Dialog::DIALOG_WARNING, u"INFO", text);
}

}  // namespace game
