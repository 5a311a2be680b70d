/*
 * Passes the calls of the floors below on to the service, the offer wall and the online screens,
 * and decides by settings and device what is on offer. Init comes first: it creates the offer wall
 * and starts up the service. FetchNews must have stored entries before MakeNewsBand has a band to
 * give. The makers of the news band, the support form and the banner return null where there is
 * nothing to show, so callers have to check.
 */
#include "game/online/online_services.h"

#include "framework/graphics/graphics.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "game/online/game_banner.h"
#include "game/online/news/news_banner.h"
#include "game/online/news/news_fetch.h"
#include "game/online/screens/bonus/offerboard_form.h"
#include "game/online/screens/language_form.h"
#include "game/online/screens/openers.h"
#include "game/online/screens/screen_rows.h"
#include "game/online/screens/support/sp_form.h"
#include "game/online/velmo_service.h"
#include "game/state/app_data.h"
#include "game/util/lib.h"
#include "game/util/online_settings.h"
#include "javalib/ui_thread.h"

namespace game {

OnlineServices::OnlineServices() {
  // The rows are handed over before the object is installed, so whoever finds it installed finds
  // them set as well.
  SetOnlineScreenRows(GetOnlineScreenRows());
  Install(this);
}

OnlineServices::~OnlineServices() {
  // Uninstalled first, so that nobody reaches this object through Services while the service is
  // being destroyed. The offer wall goes last, as a member, after this body has run.
  Install(nullptr);
  VelmoService::Destroy();
}

// Evaluated afresh at each call, so an answer can change during a run: the offer wall appears once
// Init has created it, even before it is connected, and the error report goes away in offline
// mode.
bool OnlineServices::IsOnOffer(Offer offer) {
  const OnlineSettings& settings = OnlineSettings::Get();
  switch (offer) {
    case Offer::OfferWall:
      return offerboard_ != nullptr;
    case Offer::InstallBonus:
      // Needs both a server and the club's application on the device.
      return !settings.gameServer.empty() && VelmoPlugin::IsInstalledVelmoClub();
    case Offer::Terms:
      return !Lib::GetNotesUrl().empty();
    case Offer::Site:
      return !settings.portal.empty();
    case Offer::Help:
      return !Lib::GetFaqUrl().empty();
    case Offer::News:
      return !GetNewsServer().empty();
    case Offer::ErrorReport:
      return !settings.report.empty() && !VelmoBase::OfflineMode();
  }
  // Reached only by a value without a case. There is no default, so a compiler can warn when a new
  // offer is not handled above.
  return false;
}

bool OnlineServices::IsAdmobSale() {
  return VelmoService::GetInstance().IsAdmobSale();
}

// The boot runs again after a change of the language; a run that went offline stays so. After a
// migration the service starts afresh, but the advertiser stays connected.
void OnlineServices::Init(std::span<const uint8_t> block) {
  VelmoService& service = VelmoService::GetInstance();
  if (service.IsInit()) return;
  const OnlineSettings& settings = OnlineSettings::Get();
  // Only the wall gets a name; the two movies stay empty, so their placements are never created
  // and asking to show them returns false.
  if (OfferWallSdk* sdk = OfferWallSdk::Get(); sdk && !offerboard_) {
    offerboard_ = std::make_unique<Offerboard>(*sdk, settings.offerWallKey,
                                               Offerboard::Names{u"GetFreeCoin", {}, {}});
  }
  // An empty game server makes the run offline, even when a test server is set.
  VelmoBase::SetOfflineMode(settings.gameServer.empty());
  service.Init(AppData::APPLI_VERSION, settings.testGameServer, settings.gameServer, block,
               VelmoBase::NETLEVEL_HIGH);
}

void OnlineServices::FetchNews() {
  if (!IsOnOffer(Offer::News)) return;
  // Fetched on the calling thread, which waits for the network; only the exchange below runs on
  // the UI thread, where the list is used. When the fetch raises, the earlier news stay.
  std::vector<NewsEntry> news = GetNewsData();
  // Captures the local list by reference, which works because Run returns only after the function
  // has run.
  UiThread::Run([&] { news_ = std::move(news); });
}

void OnlineServices::Start() {
  VelmoService::GetInstance().Start();
}

void OnlineServices::GoOffline() {
  VelmoService::GetInstance().GoOffline();
}

bool OnlineServices::FailedToConnect() {
  return VelmoService::GetInstance().TakeFailedToConnect();
}

void OnlineServices::DrawLanguageButton(Graphics& g, void (*onLanguageChanged)()) {
  LanguageForm::DrawButton(g, onLanguageChanged, Graphics::ANCHOR_RIGHT | Graphics::ANCHOR_TOP);
}

bool OnlineServices::OnLanguageButtonTouch(TouchEvent& e) {
  return LanguageForm::OnButtonTouch(e);
}

bool OnlineServices::AcquireBalance() {
  // Without an offer wall this is false and no screen is opened.
  return offerboard_ && OpenOfferwallAward(*offerboard_);
}

std::optional<Bytes> OnlineServices::Write() {
  VelmoService& service = VelmoService::GetInstance();
  // Before the service is initialised there is no block at all, which the caller can tell from an
  // empty one.
  return service.IsInit() ? std::optional(service.Write()) : std::nullopt;
}

Bytes OnlineServices::WriteGame() {
  return VelmoService::GetInstance().WriteGame();
}

void OnlineServices::LoadGame(std::span<const uint8_t> block) {
  VelmoService::GetInstance().LoadGame(block);
}

void OnlineServices::NewGame(bool carriedOver) {
  VelmoService::GetInstance().NewGame(carriedOver);
}

void OnlineServices::SendCoinLog(std::span<const MedalChange> log) {
  std::vector<VelmoBase::CoinChange> changes;
  // Only the time and the change are passed on, in the order of the log.
  for (const MedalChange& entry : log) changes.push_back({entry.time, entry.change});
  VelmoService::GetInstance().SendCoinLog(changes, true);
}

std::unique_ptr<NewsBand> OnlineServices::MakeNewsBand(NewsBand::Place place) {
  // Null until a fetch has stored at least one entry.
  return news_.empty() ? nullptr : std::make_unique<NewsBanner>(news_, place);
}

std::shared_ptr<FormBase> OnlineServices::MakeMedalShop() {
  return CreateMedalShop(false);
}

std::shared_ptr<FormBase> OnlineServices::MakeMedalSourceMenu() {
  return CreateGetCoinChoice();
}

std::shared_ptr<FormBase> OnlineServices::MakeSupportForm(std::exception_ptr failure) {
  return IsOnOffer(Offer::ErrorReport) ? std::make_shared<SpForm>(failure) : nullptr;
}

void OnlineServices::ShowOfferwall() {
  if (offerboard_) OpenOfferwall(*offerboard_);
}

std::shared_ptr<SurfaceBase> OnlineServices::MakeBanner() {
  return IsAdmobSale() ? std::make_shared<GameBanner>() : nullptr;
}

}  // namespace game
