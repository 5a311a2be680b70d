/*
 * Does the whole start of the game on a thread of its own, which the constructor launches and the
 * destructor waits for. Run goes through Load and then Connect; a failure in either ends in Fail,
 * while lesser steps go through PassOverFailure and do not stop the start. Owner and thread share
 * only atomics, apart from failure_, which is filled before phase_ tells of it. Raising calledOff_
 * makes the thread leave out later stages at the points where it looks at the flag.
 */
#include "game/screens/boot/boot_loader.h"

#include <memory>

#include "framework/app/application.h"
#include "framework/forms/overlays/interstitial_ad.h"
#include "framework/online/http.h"
#include "framework/online/transport/request_budget.h"
#include "framework/util/how_to_mend_files.h"
#include "game/data/loading/load_tables.h"
#include "game/screens/base/my_form_base.h"
#include "game/screens/boot/load_archives.h"
#include "game/state/app_data.h"
#include "game/state/my_config.h"
#include "game/state/services.h"
#include "game/util/lib.h"
#include "game/util/online_settings.h"
#include "game/util/velmo_text.h"
#include "host/base/failures.h"
#include "host/program/program.h"
#include "javalib/jthread.h"

namespace game {
namespace {

// 35 steps come; the bar is meant to overshoot a little.
constexpr int kProgressMax = 32;
constexpr int kNoAccount = -1;                // of the server's codes
constexpr int kPatienceWithServers = 10'000;  // milliseconds; then the run is offline

void PassOverFailure(std::string_view where, auto step) {
  try {
    step();
  } catch (const std::exception& failure) {
    host::Failures::Report(where, failure);
  }
}

void StampVersion() {
  int32_t& stamp = AppData::GetInstance().SystemInt(AppData::SYSSAVEI_VER);
  if (stamp >= AppData::APPLI_VERSION) return;
  stamp = AppData::APPLI_VERSION;
  AppData::GetInstance().TrySaveSystem();
}

/// None for one boot in three, and where there are no adverts.
std::unique_ptr<InterstitialAd> LoadAdvert() {
  constexpr int kPercentWithAdvert = 66;
  // The sale is asked first, so no random number is drawn where there are no adverts. A draw of 65
  // goes on to load one, a draw of 66 does not.
  if (!Services::Get().IsAdmobSale() || Lib::Random(100) >= kPercentWithAdvert) return nullptr;
  auto advert = std::make_unique<InterstitialAd>();
  InterstitialAd::SetEnabledCountDown(false);
  advert->SetAdUnitId(OnlineSettings::Get().bootAdUnit);
  advert->Load();
  return advert;
}

void ShowAdvert(InterstitialAd& advert) {
  const auto state = [&advert] { return static_cast<InterstitialAd::State>(advert.GetState()); };
  while (state() == InterstitialAd::State::Load) JThread::Sleep(10);
  if (state() != InterstitialAd::State::Error) advert.Show();
  advert.Dispose();
}

void CountBoot() {
  AppData& app = AppData::GetInstance();
  // Read before the flag is set below: the first boot starts the count at 1 whatever it held, and
  // later ones go on from it.
  const bool first = app.SystemInt(AppData::SYSSAVEI_FIRST_BOOT) == 0;
  int32_t& boots = app.SystemInt(AppData::SYSSAVEI_BOOT_COUNT);
  boots = first ? 1 : NextCount(boots);
  if (first) app.SystemInt(AppData::SYSSAVEI_FIRST_BOOT) = 1;
  app.TrySaveSystem();
  MyConfig::ConnectAccessCounter((first ? u"first_boot_" : u"boot_") +
                                 Unit(AppData::APPLI_VERSION, false));
}

void SendHighScore() {
  constexpr int64_t kBeyondHonestPlay = 1500000;
  const int64_t score = AppData::GetInstance().GetHighScore();
  // Scores from 1 to 1499999 are sent; 0 and 1500000 are not.
  if (score < 1 || score >= kBeyondHonestPlay) return;
  MyConfig::SendWeeklyScore(score);
  MyConfig::SendTotalScore(score);
}

}  // namespace

BootLoader::BootLoader() {
  JThread([this] {
    // A shared_ptr runs its deleter even for a null pointer, so ended_ is set on leaving the
    // lambda. It fires last, after HurryNextFrame; from then on the destructor may finish, so
    // nothing may touch this object afterwards.
    const std::shared_ptr<void> atEnd(nullptr, [this](void*) { ended_ = true; });
    Run();
    host::Program::HurryNextFrame();  // only an update sees that the work is done
  }).Start();
}

BootLoader::~BootLoader() {
  calledOff_ = true;
  const auto hasEnded = [this] {
    if (!ended_) Http::Interrupt();  // each time, since another request may follow
    return ended_.load();
  };
  IApplication::Wait(hasEnded, 1, 0);
}

void BootLoader::Run() {
  const RequestBudget patience(kPatienceWithServers);
  try {
    Load();
  } catch (const std::exception&) {
    return Fail(VelmoText::LT(u"読み込みに失敗しました。") + u"\n" + HowToMendFiles(), false);
  }
  try {
    if (!calledOff_) Connect();
  } catch (const std::exception&) {
    // An account is made on the site.
    return Fail(AppData::GetHttpErrorText(), Http::GetErrorCode() == kNoAccount &&
                                                 Services::Get().IsOnOffer(Services::Offer::Site));
  }
  phase_ = Phase::kDone;
}

void BootLoader::Load() {
  StampVersion();
  // Begun before the archives, so that the advert can load while they do; ShowAdvert then waits
  // only for the rest.
  const std::unique_ptr<InterstitialAd> advert = LoadAdvert();
  loadMax_ = kProgressMax;
  LoadArchives(loadCnt_, loadMax_);
  if (calledOff_) return;
  LoadTables(AppData::GetInstance(), [this] { ++loadCnt_; });
  PassOverFailure("fetching the news", [] { Services::Get().FetchNews(); });
  phase_ = Phase::kConnecting;
  if (advert) PassOverFailure("showing the advert", [&advert] { ShowAdvert(*advert); });
}

void BootLoader::Connect() {
  Services::Get().Start();
  if (calledOff_) return;
  // The two calls stand or fall together: when CountBoot throws, SendHighScore is not tried, but
  // the start goes on.
  PassOverFailure("counting the start", [] {
    CountBoot();
    SendHighScore();
  });
  if (RequestBudget::IsSpent()) Services::Get().GoOffline();
}

void BootLoader::Fail(std::u16string text, bool needsAccount) {
  // Needs the exception that Run is handling, so Fail must be called from inside a catch block.
  // failure_ is complete before phase_ changes, since a reader takes kFailed as leave to read it.
  failure_ = {std::move(text), std::current_exception(), needsAccount};
  host::Failures::Report("starting the game", failure_.cause);
  phase_ = Phase::kFailed;
}

}  // namespace game
