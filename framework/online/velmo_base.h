#pragma once

#include <any>
#include <atomic>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "framework/online/connection/service_connection.h"
#include "framework/online/promotion/app_list.h"
#include "framework/online/requests/account_requests.h"
#include "framework/online/requests/backups.h"
#include "framework/online/requests/lang_pack_requests.h"
#include "framework/online/requests/support_report.h"
#include "framework/online/requests/zip_form.h"
#include "framework/online/rows/game_data_requests.h"
#include "framework/online/start/start_steps.h"

namespace velmo::loom {

/// The client of the maker's online service. The game derives its own and registers it; until then
/// a stand-by answers that is never initialised. This class is the life cycle: `Init` with the
/// saved block, then `Start` on a worker. All else stands in its bases, one a topic; begin with
/// `ServiceState` (ids, flags, saves) and `ServiceConnection` (how a request travels).
class VelmoBase : public ServiceConnection,
                  public StartSteps,
                  public AppList,
                  public Backups,
                  public GameDataRequests,
                  public AccountRequests,
                  public LangPackRequests,
                  public SupportReport,
                  public ZipForm {
 public:
  static constexpr std::u16string_view PREF_RESET = u"_vs_reset";

  /// Takes back its registration. No worker may still be using it.
  ~VelmoBase() override;

  static VelmoBase& GetInstance();
  static void Register(VelmoBase* service) { instance_ = service; }

  /// Once, on the UI thread. `data` is what `Write` gave in the last run, or empty. A player goes
  /// to the server that issued their id; a new one to `devHost` only in a developer's build.
  void Init(int ver, std::u16string_view devHost, std::u16string_view pubHost,
            std::span<const uint8_t> data, int networkLevel);
  /// Logs in, refreshes the list of applications and runs the game's steps. What a step raises is
  /// raised here, and the next call goes on with that step.
  void Start();
  bool IsStart() const { return start_; }
  /// Once a frame.
  virtual void Update();
  /// The program ends.
  virtual void Finish() { start_ = false; }

  /// `Init` may run again.
  void Reboot() { init_ = false; }
  /// The next `Init`, in this run or a later one, ignores the saved block.
  static void Reset();
  /// Starts afresh as that player, or as a new one. On a worker.
  void Restart(std::u16string_view userId = {});

  /// Whether the answer of another application was for the client.
  virtual bool HandleActivityResult(int /*requestCode*/, int /*resultCode*/,
                                    const std::any& /*data*/) {
    return false;
  }

 protected:
  VelmoBase() = default;

  /// Before the saved block is read. The game may add start steps here.
  virtual void OnInit() {}
  /// The game's step of the start, after the login.
  virtual void OnStart() {}
  /// Each step that it has added.
  virtual void OnStartProcess(std::u16string_view /*processName*/) {}

 private:
  /// False when the developer wants neither server.
  bool ChooseServers();
  void CountBoot();
  void RunStep(std::u16string_view name);
  void OnLoginStage(LoginStage stage) final;

  static inline std::atomic<VelmoBase*> instance_ = nullptr;

  std::atomic<bool> start_ = false;
  std::u16string developHost_, publicHost_;
};

}  // namespace velmo::loom
