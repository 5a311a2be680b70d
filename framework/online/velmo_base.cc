/*
 * Takes the client from its stored block to a finished start. `Init` loads the block, picks the
 * servers and counts the boot; `Start` then works through the named steps one by one, reporting
 * progress, until the last one sets `start_`. `init_` and `start_` guard the order: `Start` throws
 * before `Init`, and either returns at once when its work is done. `Restart` leaves a reset mark,
 * drops the ids and flags, and runs both again.
 */
#include "framework/online/velmo_base.h"

#include <limits>

#include "framework/input/form/form_stack.h"
#include "framework/io/files/player_prefs.h"
#include "framework/online/device/analytics_tracker.h"
#include "framework/online/start/start_boxes.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/settings/config.h"
#include "framework/settings/run_state.h"
#include "framework/settings/service_addresses.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

using start_boxes::Server;

// Of the client's half of the start, in percent.
constexpr int kLoginAnswered = 25, kLoggedIn = 50, kComplete = 100;

/// Answers until the game has registered its own client.
class VelmoDummy : public VelmoBase {
 public:
  void Save() override {}
  void SaveAll() override {}
};

void EndProgram() {
  // Forms and run state are touched on the UI thread only. The forms go before the program is told
  // to terminate.
  UiThread::Run([] {
    RunState* app = RunState::GetRunState();
    if (!app) return;
    if (FormStack* forms = FormStack::GetInstance()) forms->RemoveAllForms();
    app->Terminate();
  });
}

bool IsProgramEnding() {
  const RunState* app = RunState::GetRunState();
  return app && app->IsTermination();
}

}  // namespace

VelmoBase::~VelmoBase() {
  VelmoBase* self = this;
  // Withdraws the registration only if it is still this object's; a client registered since then
  // stays. The exchange needs a variable for the expected value, hence `self`.
  instance_.compare_exchange_strong(self, nullptr);
}

VelmoBase& VelmoBase::GetInstance() {
  if (VelmoBase* service = instance_) return *service;
  static VelmoDummy dummy;
  return dummy;
}

void VelmoBase::Init(int ver, std::u16string_view devHost, std::u16string_view pubHost,
                     std::span<const uint8_t> data, int networkLevel) {
  if (init_) return;
  Finish();
  appliVersion_ = ver;
  networkLevel_ = networkLevel;
  developHost_ = devHost;
  publicHost_ = pubHost;
  // Leaves the choice of the server to the build, unless `Load` brings in a stored type.
  accountType_ = AccountType::kNone;
  accessCounter_.Clear();
  userCounter_.Clear();

  BeginSteps();
  OnInit();
  EndSteps();

  // Read here but deleted only after `Save`: if the program ends in between, the next `Init` still
  // finds the mark and again skips the old block.
  const bool reset = PlayerPrefs::GetInt(PREF_RESET) == 1;
  LoadAppList();
  if (!reset) Load(data);
  const bool hasServer = ChooseServers();
  // Must come before `Save`, as the block is empty until then.
  init_ = true;
  if (!hasServer) return EndProgram();

  CountBoot();
  Save();
  if (reset) {
    PlayerPrefs::DeleteKey(PREF_RESET);
    PlayerPrefs::Save();
  }
}

bool VelmoBase::ChooseServers() {
  const Server ofBuild =
      ServiceAddresses::UsesTestServers() ? Server::kDevelopment : Server::kProduction;
  // A stored account type overrides the build. The player is asked only when the two disagree and
  // the client is online: a production build asks with a development account, but not with a
  // production account or none.
  Server server = ofBuild;
  if (accountType_ == AccountType::kDevelopment) server = Server::kDevelopment;
  if (accountType_ == AccountType::kProduction) server = Server::kProduction;
  if (server != ofBuild && !OfflineMode()) {
    server = start_boxes::ChooseServer(server);
    if (server == Server::kNeither) return false;
    if (server == Server::kDevelopment) accountType_ = AccountType::kDevelopment;
  }
  if (server == Server::kDevelopment) {
    SetServers(ServiceAddresses::ToBase(developHost_), Config::SERVICE_TEST_ADDRESS);
  } else {
    SetServers(ServiceAddresses::ToBase(publicHost_), Config::SERVICE_ADDRESS);
  }
  return true;
}

void VelmoBase::CountBoot() {
  // Before the increment the count is that of earlier boots, so 0 means the first. At the largest
  // 32-bit value it stays put instead of overflowing.
  if (startCount_ == 0) accessCounter_.Add(u"first_boot", 1);
  accessCounter_.Add(u"boot", 1);
  if (startCount_ < std::numeric_limits<int32_t>::max()) ++startCount_;
}

void VelmoBase::Start() {
  if (!init_) throw InvalidOperationException(u"VelmoServiceが初期化されていません");
  if (start_) return;
  ResetProgress();
  if (!OfflineMode()) {
    // From this level on the game can't start without a network. Below it the start goes on
    // without waiting.
    if (networkLevel_ >= NETLEVEL_MIDDLE && !start_boxes::WaitForNetwork()) return EndProgram();
    start_boxes::WarnOfBlockedHost(publicHost_);
  }
  while (const std::optional<std::u16string> step = CurrentStep()) {
    VelmoPlugin::LogAndroidOnly(u"[VelmoBase.Start] " + *step);
    // If a step throws, `FinishStep` isn't reached; as long as `start_` is false, a later `Start`
    // is not turned away.
    RunStep(*step);
    FinishStep();
  }
}

void VelmoBase::RunStep(std::u16string_view name) {
  if (name == kLoginStep) {
    ConnectLogin(false, !ToleratesFailedLogin());
    // Set here whatever stages `OnLoginStage` has reported, so the first half is full before the
    // next step.
    SetSystemStartProgress(kLoggedIn);
  } else if (name == kAppListStep) {
    RefreshAppList();
    SetSystemStartProgress(kComplete);
  } else if (name == kGameStep) {
    OnStart();
  } else if (name == kEndStep) {
    SetOnStartProgress(kComplete);
    // From here on `Update` does its work and another `Start` returns at once.
    start_ = true;
    AnalyticsTracker::DispatchPageView();
  } else {
    // A name that is none of the client's own belongs to the game.
    OnStartProcess(name);
  }
}

void VelmoBase::OnLoginStage(LoginStage stage) {
  // The first stage gives 25 percent and one task done, the finished one 50 percent and two.
  const bool finished = stage == LoginStage::kFinished;
  SetSystemStartProgress(finished ? kLoggedIn : kLoginAnswered);
  SetLoginTasksDone(finished ? 2 : 1);
}

void VelmoBase::Update() {
  if (start_) UpdateBackupReserve();
}

void VelmoBase::Reset() {
  // Only leaves a mark; the stored block is passed over by the next `Init`.
  PlayerPrefs::SetInt(PREF_RESET, 1);
  PlayerPrefs::Save();
}

void VelmoBase::Restart(std::u16string_view userId) {
  // Comes first, while the old ids are still set.
  ExecuteAsyncConnects();
  Reset();
  // Without a running client the mark is enough: the next `Init` acts on it.
  if (!init_) return;
  // All in one turn of the UI thread: a save in between would find the client without a block.
  UiThread::Run([&] {
    // With `init_` still true, `Init` would return at once.
    init_ = login_ = false;
    flag_ = 0;
    SetIds(std::u16string(userId), {});
    SetNetUserId({});
    // The hosts are passed as copies, because `Init` assigns to the very strings they come from.
    Init(appliVersion_, std::u16string(developHost_), std::u16string(publicHost_), {},
         networkLevel_);
  });
  // `Init` ends the program when no server was chosen, and then nothing may be started.
  if (IsProgramEnding()) return;
  Start();
  Save();
}

}  // namespace velmo::loom
