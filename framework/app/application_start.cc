/*
 * Brings the application up in two steps. CreationStep merges the game's settings, starts the
 * services and loads the packs; StartStep, which does nothing unless that succeeded, starts the
 * interfaces and the game. The settings come early because the services and the choice of splash
 * screen read them. The flags created_ and started_ record how far the start has come, and focus,
 * pause and close handling depend on the second. A failure in either step goes to BootError.
 */
#include <algorithm>
#include <cctype>

#include "framework/app/application.h"
#include "framework/app/hosting/application_manager.h"
#include "framework/app/interface_base.h"
#include "framework/app/splash_screen.h"
#include "framework/app/xbox_manager.h"
#include "framework/input/canvas/canvas.h"
#include "framework/input/surface/action_replay.h"
#include "framework/lang/language.h"
#include "framework/online/device/analytics_tracker.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/zuvareza.h"
#include "framework/settings/config.h"
#include "framework/settings/display_metrics.h"
#include "framework/util/log.h"
#include "framework/util/reflection/type_info.h"
#include "host/base/text.h"
#include "host/program/program.h"
#include "host/system/system.h"
#include "javalib/jrandom.h"

namespace velmo::loom {
namespace {

void CreateSettings() {
  const CodeModule* game = ApplicationManager::EntryModule();
  // Without a game module Create gets null and leaves the framework's own settings as they are.
  Config::Create(game ? game->FindDerived<Config>() : nullptr);
}

/// A game that shares its package starts each time with the fields that it had at first.
void ResetStaticFields() {
  if (!Config::MULTIPLE_PACKAGE) return;
  const CodeModule* game = ApplicationManager::Current();
  // The first start of a game saves its fields; a later one finds that copy and puts it back.
  if (ApplicationManager::CheckBackupedStaticFields(game)) {
    ApplicationManager::RestoreStaticFields(game);
  } else {
    ApplicationManager::BackupStaticFields(game);
  }
}

/// "game" for the class "R.Framework.Game"; empty for a class that stands for no pack.
std::string PackName(std::string_view className) {
  constexpr std::string_view kPrefix = "R.Framework.";
  if (!className.starts_with(kPrefix)) return "";
  std::string name(className.substr(kPrefix.size()));
  // A dot is refused, so "R.Framework.Game.Part" stands for no pack. The lambdas take unsigned
  // char because the C character functions are undefined for negative values.
  if (!std::ranges::all_of(name, [](unsigned char c) { return std::isalnum(c) || c == '_'; })) {
    return "";
  }
  std::ranges::transform(name, name.begin(), [](unsigned char c) { return std::tolower(c); });
  return name;
}

void WarnOfSlowQuality() {
  const int level = host::System::QualityLevel();
  if (!Config::DEBUG || level == 0) return;
  const std::vector<std::string> names = host::System::QualityNames();
  const auto name = [&](int index) { return host::ToUtf16(names.at(static_cast<size_t>(index))); };
  VelmoPlugin::ShowToast(u"Quality Settings が " + name(level) +
                             u" の為、古い端末で速度低下の恐れがあります。" + name(0) + u", " +
                             name(1) + u" を推奨します。",
                         0);
}

}  // namespace

void IApplication::CreationStep() {
  try {
    UiTasks::GetInstance().Start();
    XboxManager::Create();
    ActionReplay::Create();
    CreateSettings();
    Log::Info(u"[DataPath] " + GetDataPath());
    // A replay repeats a run only if the random numbers repeat as well, so any replay mode fixes
    // the seed, as does a seed other than zero. ActionReplay::Create has to come before this.
    JRandom::FixSeed(host::System::Seed() || ActionReplay::Mode() != ActionReplay::Modes::None);
    // This hook runs before StartServices, so the game cannot count on the plugin or the
    // interfaces yet; OnCreate is the first hook that can.
    OnAwake();
    StartServices();
    OnCreate();
    LoadGamePacks();
    Zuvareza::LoadResource();
    Language::SetTranslateEnable(Config::TRANSLATE && Config::LANG_EN_ENABLE);
    if (Config::APPLI_TYPE == Config::APPLITYPE_STEAM) splash_ = std::make_unique<SplashScreen>();
    // Reached only if nothing above threw. StartStep relies on it to stay away from a half-made
    // application.
    created_ = true;
  } catch (const std::exception& failure) {
    BootError(failure);
  }
}

void IApplication::StartServices() {
  // A late answer may come when another application has taken this one's place.
  host::Program::Listen("OnPermit", [](const std::u16string& permission) {
    if (IApplication* app = instance_) app->OnPermit(permission);
  });
  host::Program::Listen("OnNotPermit", [](const std::u16string& permission) {
    if (IApplication* app = instance_) app->OnNotPermit(permission);
  });
  InterfaceBase::CreateAll();
  VelmoPlugin::Init(Language::Get(), Config::PRINT);
  VelmoPlugin::CancelNotifications(true, false);
  VelmoPlugin::SetNotificationBackground(false);
  AnalyticsTracker::Setup();
  if (!Config::FULLSCREEN) VelmoPlugin::Fullscreen(false);
  DisplayMetrics::Update();
  Canvas::GetInstance().SetDisplayCurrent(*this);
  ActionReplay::Init();
  ResetStaticFields();
}

void IApplication::LoadGamePacks() {
  const CodeModule* game = ApplicationManager::EntryModule();
  if (!game) return;
  for (const TypeInfo& type : game->Types()) {
    const std::string name = PackName(type.FullName());
    if (name.empty()) continue;
    const MemberInfo* resource = type.FindField("resource");
    if (!resource) {
      // Thrown out of CreationStep's try block, this becomes a boot error and the game does not
      // start.
      throw InvalidOperationException(host::ToUtf16(type.FullName()) + u" lists no \"resource\".");
    }
    // For the class "R.Framework.Game" this loads the pack "game" and stores it in the static
    // field "resource". The field belongs to no object, hence the null below, and it shares
    // ownership of the pack, which therefore outlives this loop.
    const auto pack = std::make_shared<ResourceManager>();
    pack->Load(*game, host::ToUtf16(name));
    resource->set(nullptr, pack);
  }
}

void IApplication::StartStep() {
  if (!created_) return;
  try {
    Language::Init();
    if (!Config::FULLSCREEN) VelmoPlugin::Fullscreen(false);
    // NaN marks a ratio that has not been set.
    if (!std::isnan(resolutionScaleMax_)) SetResolutionScaleRatio(resolutionScaleMax_);
    WarnOfSlowQuality();
    InterfaceBase::StartAll();
    OnStart();
    started_ = true;
    // Has to follow started_, because FocusChanged ignores earlier calls. This one gives the game
    // its first OnRestart.
    FocusChanged(true);
    if (Config::USE_ADVERTISING_ID) {
      // UpdateAdvertisingId asks the plugin only while this is set, and clears it when it has
      // fetched the id.
      updateAdvertisingId_ = true;
      VelmoPlugin::StartAdvertisingId();
    }
    visible_ = true;
  } catch (const std::exception& failure) {
    BootError(failure);
  }
}

}  // namespace velmo::loom
