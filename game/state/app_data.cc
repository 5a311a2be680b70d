/*
 * Builds the one `AppData` in a fixed order, takes it down again, and answers questions that need
 * several of its bases. `Create` runs at the first `GetInstance`; `Init` then installs the
 * library's context, the addresses, the storage and the surfaces, and makes the four resident
 * forms last. `Destroy` lets go of the forms and the game before the object itself.
 */
#include "game/state/app_data.h"

#include <utility>

#include "framework/app/application.h"
#include "framework/forms/manager/form_manager_base.h"
#include "framework/io/codecs/encrypter.h"
#include "framework/io/files/asset_reader.h"
#include "framework/io/files/storage.h"
#include "framework/io/scramble_keys.h"
#include "framework/lang/language.h"
#include "framework/platform/records/record_store.h"
#include "framework/settings/config.h"
#include "game/island/player.h"
#include "game/state/save/record_store_resume.h"
#include "game/state/screens.h"
#include "game/ui/surface/game_view.h"
#include "game/ui/surface/surface_manager.h"
#include "game/util/lib/lib_context.h"
#include "game/util/lib/links.h"
#include "game/util/online_settings.h"
#include "host/base/failures.h"
#include "javalib/jcalendar.h"

namespace game {
namespace {

// Answers the library's questions from the game's state. It holds nothing itself, so one static
// object serves for the whole run and `Destroy` only has to uninstall it.
class RunningGame : public LibContext {
  bool IsHighQuality() const override { return AppData::CheckQuality(); }
  Pixel GameSize() const override {
    const GameView& view = GameView::GetInstance();
    return {view.GetGameWidth(), view.GetGameHeight()};
  }
  ResourceManager& CommonResource() const override { return AppData::CommonArchive(); }
  JCalendar CalendarAt(int64_t millis) const override { return AppData::GetCalendar(millis); }
  void ShowMessageAbove(FormBase& form, std::u16string_view text) const override {
    form.Push(Screens::Get().MakeDialog(text));
  }
};

RunningGame runningGame;
RecordStoreResume writeErrorListener;

// A failure to open the records is reported and not passed on, so the keys and the listener are
// still set up and the start goes on.
void SetUpStorage() {
  RecordStore::SetResourceFiles({AppData::RES_NAMES.begin(), AppData::RES_NAMES.end()});
  try {
    if (!RecordStore::Setup()) RecordStore::CreateRecordStore();
  } catch (const std::exception& failure) {
    // The first use of a record raises it again, where the player can be told.
    host::Failures::Report("opening the folder of the saves", failure);
  }
  Storage::Setup(Storage::ACCESS_PLATFORM, Storage::SHARE_APPLICATION,
                 u"velmosoft/" + Config::APPLI_NAME);
  AppData::SetUpKeys();
  RecordStore::PreferencesToFile();
  RecordStore::SetListener(&writeErrorListener);
}

void SetUpAddresses() {
  Config::Init(IApplication::GetProperty(u"MIDlet-Jar-URL"));
  const OnlineSettings& settings = OnlineSettings::Get();
  LibLinks::SetHost(Config::DEBUG ? settings.testGameServer : settings.gameServer);
}

}  // namespace

AppData::AppData() = default;
AppData::~AppData() = default;

AppData& AppData::Create() {
  // The pointer is set before `Init` runs. The forms made there may call `GetInstance`, which
  // would otherwise find null and start a second creation inside the first.
  apdat_ = new AppData();
  apdat_->Init();
  return *apdat_;
}

void AppData::Init() {
  platform_ = Config::GetPlatform();
  // Compares only the beginning, so longer model names that start this way count too.
  p904_ = platform_.starts_with(u"P904") || platform_.starts_with(u"N904");
  LibContext::Install(&runningGame);
  SetUpAddresses();
  SetUpStorage();
  SurfaceManager::Setup();

  Screens& screens = Screens::Get();
  frmBoot_ = screens.MakeBootForm();
  frmTitle_ = screens.MakeTitleForm();
  frmGame_ = screens.MakeGameForm();
  frmBattle_ = screens.MakeBattleForm();
}

void AppData::SetUpKeys() {
  Encrypter::SetEncryptionKey(ScrambleKeys::Bytes(ScrambleKeys::PACKAGE));
  AssetReader::SetSecurity({}, true);
}

void AppData::Destroy() {
  // Makes a second call, or one before the first use, do nothing.
  if (!apdat_) return;
  // What may still ask for the state goes while it is whole.
  apdat_->frmBoot_ = apdat_->frmTitle_ = apdat_->frmGame_ = apdat_->frmBattle_ = nullptr;
  apdat_->DropGame();
  // The pointer is already null while the destructor runs, so `CheckInstance` answers false in
  // there.
  delete std::exchange(apdat_, nullptr);
  SurfaceManager::Destroy();
  LibContext::Install(nullptr);
}

Player& AppData::GetPlayer() {
  const std::unique_ptr<Player>& player = GetInstance().player_;
  if (!player) throw InvalidOperationException(u"No game is running.");
  return *player;
}

bool AppData::CheckQuality() {
  AppData& app = GetInstance();
  // The save is tested first, so the setting is read only when there is one to read it from.
  return !app.save_ || app.IsTimeEffectEnable();
}

bool AppData::IsTimeEffectEnable() {
  return GameInt(SAVEI_QUALITY) == 1;
}

int AppData::GetTicketNum() const {
  return player_ ? player_->GetGoldPoint() : 0;
}

int AppData::AddTicket(int add, int addType, GET_COIN_TYPE source) {
  if (!player_) return 0;
  player_->AddResearchPoint(addType, Player::GOLD, add, source);
  FormManagerBase* forms = FormManagerBase::GetInstance();
  // `forms` may be null, and then only the balance changes. With the game's form on top no redraw
  // is forced from here; under another form the map is redrawn first, so that drawing all forms
  // shows the new balance.
  if (forms && !IsTopForm(frmGame_.get())) {
    Screens::Get().RedrawMap();
    forms->DrawAllForms();
  }
  return GetTicketNum();
}

bool AppData::IsJapaneseStyle() {
  // Only the first two letters count, in either case: "ZH-TW" becomes "zh" and gives true. A
  // shorter code is taken whole.
  std::u16string language = Language::GetLanguageCode().substr(0, 2);
  for (char16_t& letter : language) {
    if (letter >= u'A' && letter <= u'Z') letter += u'a' - u'A';
  }
  return language == u"ja" || language == u"zh" || language == u"ko";
}

bool AppData::IsKO() {
  // Compares the whole code, case included, so "ko-KR" is Korean for `IsJapaneseStyle` but not
  // here.
  return Language::GetLanguageCode() == u"ko";
}

}  // namespace game
