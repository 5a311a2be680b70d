/*
 * Answers questions about the running application and its surroundings. The developer switches
 * share one helper, which reads the stored preferences in the editor and gives a fixed answer
 * elsewhere. The other methods reach resources, launch arguments, files, the mouse cursor and the
 * screen limit through the framework's classes and keep little state here.
 */
#include "framework/app/application.h"
#include "framework/app/hosting/application_manager.h"
#include "framework/app/launch_arguments.h"
#include "framework/input/canvas/canvas.h"
#include "framework/input/surface/surface_manager_base.h"
#include "framework/io/files/player_prefs.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/resources/zuvareza.h"
#include "framework/settings/config.h"
#include "framework/util/geometry/point.h"
#include "host/base/text.h"
#include "host/files/files.h"
#include "host/gui/gui.h"
#include "javalib/jsystem.h"

namespace velmo::loom {
namespace {

/// A switch in the editor's settings; elsewhere it stands as given.
bool IsDeveloperSwitchOn(std::u16string_view key, std::u16string_view unset, bool elsewhere) {
  // Only the exact text "on" counts. With nothing stored, DEVCMD_TIMESKIP is on in the editor,
  // where its unset text is "on", but off elsewhere.
  return Config::LOOM_EDITOR ? PlayerPrefs::GetString(key, unset) == u"on" : elsewhere;
}

}  // namespace

ResourceManager* IApplication::GetResource() {
  return Zuvareza::Resource().get();
}

const CodeModule* IApplication::GetEntryAssembly() {
  return ApplicationManager::EntryModule();
}

const std::u16string& IApplication::GetSourceURL() {
  return Config::URL_PACKAGE;
}

const std::vector<std::u16string>& IApplication::GetLaunchArguments() {
  // Split on the first call and kept for the rest of the run, so the returned reference stays
  // valid.
  static const std::vector<std::u16string> arguments =
      SplitLaunchArguments(VelmoPlugin::GetLaunchArguments());
  return arguments;
}

std::u16string IApplication::GetProperty(std::u16string_view key) {
  // A missing property and an empty one look the same to the caller.
  return JSystem::GetProperty(key).value_or(u"");
}

std::vector<uint8_t> IApplication::LoadBytes(std::u16string_view path) {
  const std::string file = host::ToUtf8(path);
  std::optional<host::Bytes> bytes = host::ReadFile(file);
  // A missing file throws, so an empty result means that the file was read and held nothing.
  if (!bytes) throw IOException(u"There is no file " + std::u16string(path));
  return *std::move(bytes);
}

bool IApplication::IsPaintModeEnable() {
  return IsDeveloperSwitchOn(u"DEVCMD_PAINTMODE", u"off", false);
}
bool IApplication::IsMetaKeyEnable() {
  return IsDeveloperSwitchOn(u"DEVCMD_METAKEY", u"on", true);
}
bool IApplication::IsTimeSkipEnable() {
  return IsDeveloperSwitchOn(u"DEVCMD_TIMESKIP", u"on", false);
}

void IApplication::SetScreenLimit(bool limit) {
  // Stored before the layout is adjusted, so that the adjustment can already go by the new limit.
  // Without a surface manager only the flag changes.
  screenLimit_ = limit;
  if (SurfaceManagerBase* surfaces = Canvas::GetInstance().GetSurfaceManager()) {
    surfaces->DoAdjustSurfaceLayout();
  }
}

bool IApplication::ImeComposition() {
  return host::Gui::IsComposing();
}

Point IApplication::GetMouseCursor() {
  return Canvas::GetMouseCursor();
}

void IApplication::SetMouseCursor(const Point& position) {
  Canvas::SetMouseCursor(position);
}

}  // namespace velmo::loom
