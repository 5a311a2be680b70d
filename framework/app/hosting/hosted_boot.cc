/*
 * Replaces the running application with that of another code module. Boot works on the UI thread:
 * it stores the argument and flags, finds the module and its main class, then gives
 * Program::Replace a function that first calls SwitchTo and then creates the new application.
 * SwitchTo frees the old game's sounds, pictures and archives before it points the settings at the
 * new folder.
 */
#include <algorithm>
#include <cctype>

#include "framework/app/application.h"
#include "framework/app/hosting/application_manager.h"
#include "framework/app/hosting/hosted_application.h"
#include "framework/graphics/offscreen/offscreen.h"
#include "framework/io/files/asset_reader.h"
#include "framework/resources/image/image.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/sound/sound_player.h"
#include "framework/settings/config.h"
#include "framework/util/reflection/type_info.h"
#include "host/base/text.h"
#include "host/program/program.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

const CodeModule& FindModule(std::string_view name) {
  if (const CodeModule* module = CodeModule::Load(name)) return *module;
  throw InvalidOperationException(u"「" + host::ToUtf16(name) + u"」のDLLが見つかりません。");
}

const TypeInfo& FindApplication(const CodeModule& module) {
  std::string prefix = module.Name();
  // A module named Puzzle is searched for main.Main, then for puzzle.main.Main. The unsigned char
  // matters because tolower is undefined for negative values.
  std::ranges::transform(prefix, prefix.begin(), [](unsigned char c) { return std::tolower(c); });
  for (const std::string& name : {std::string("main.Main"), prefix + ".main.Main"}) {
    const TypeInfo* type = module.Find(name);
    if (type && type->IsA<IApplication>()) return *type;
  }
  throw InvalidOperationException(u"「" + host::ToUtf16(module.Name()) +
                                  u"」の Main クラスが見つかりません。");
}

/// Runs between two applications, when neither exists.
void SwitchTo(const CodeModule* hosted) {
  ApplicationManager::ReleaseAllResource();
  HostedApplication::Get().module = hosted;
  Config::ROOT_FOLDER = hosted ? host::ToUtf16(hosted->Name()) + u"/" : u"";
  // Uses the flags that Boot stored earlier. The root application keeps the setting as it stands.
  if (hosted) Config::ADMOB_ENABLE = HasFlag(ApplicationManager::BootFlag(), BootFlags::AdMob);
  AssetReader::ForgetFileList();
}

}  // namespace

void ApplicationManager::Boot(std::string_view name, int argument, BootFlags flags) {
  UiThread::Run([&] {
    HostedApplication& state = HostedApplication::Get();
    state.argument = argument;
    // Returning to the root with Default, 1, stores 33. This comes before the early return, so a
    // root application that is already running gets the new argument and flags too.
    state.flags = name.empty() ? flags | BootFlags::BackToRoot : flags;
    Offscreen::DisposeAll();
    if (name.empty() && IsRootApplication()) return;
    const CodeModule& module = FindModule(name.empty() ? MAIN_MODULE : name);
    // This lookup and the one above throw before Replace is reached, so a missing module or class
    // does not end the running game.
    const TypeInfo& application = FindApplication(module);
    const CodeModule* hosted = name.empty() ? nullptr : &module;
    host::Program::Replace([hosted, &application]() -> std::unique_ptr<host::Component> {
      SwitchTo(hosted);
      return application.Create<IApplication>();
    });
  });
}

void ApplicationManager::ReleaseAllResource() {
  SoundPlayer::GetInstance().StopAll();
  // The loops walk local lists from the back, so they don't depend on the shared ones staying
  // unchanged during Dispose.
  const std::vector<ResourceManager*> managers = ResourceManager::All();
  for (auto manager = managers.rbegin(); manager != managers.rend(); ++manager) {
    (*manager)->Dispose();
  }
  const ImageList images = Image::All();
  for (auto image = images.rbegin(); image != images.rend(); ++image) {
    if (*image) (*image)->Dispose();
  }
}

}  // namespace velmo::loom
