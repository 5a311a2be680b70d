#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/platform/program_screens.h"
#include "framework/settings/config.h"
#include "framework/util/geometry/alignment.h"
#include "host/window/screen.h"

namespace velmo::loom {
namespace {

using host::Screen;

/// The phone with a cut-out that the editor previews, upright or on its side.
bool IsPreviewOfBezelless() {
  constexpr int kPixels = 1125 * 2436;
  const ProgramScreens* screens = ProgramScreens::GetScreens();
  return Config::LOOM_EDITOR && Screen::Width() * Screen::Height() == kPixels &&
         !(screens && screens->IsCapturing());
}

}  // namespace

std::atomic<Alignment> VelmoPlugin::sensorHousingAlignment_ = Alignment::Left;

bool VelmoPlugin::IsBezelless() {
  return GetModel() == u"CPH1851" || IsPreviewOfBezelless();
}

std::optional<std::array<int, VelmoPlugin::SAFEAREA_MAX>> VelmoPlugin::GetSafeArea(
    bool /*asymmetrical*/) {
  if (!IsBezelless()) return std::nullopt;
  if (Screen::Width() < Screen::Height()) return {{0, 44, 0, 34}};
  return {{44, 0, 44, 21}};
}

Alignment VelmoPlugin::GetSensorHousing() {
  if (!IsBezelless()) return Alignment::None;
  if (Screen::Height() >= Screen::Width()) return Alignment::Top;
  if (Config::LOOM_EDITOR) return sensorHousingAlignment_;
  return Screen::CurrentOrientation() == Screen::Orientation::kLandscapeLeft ? Alignment::Left
                                                                             : Alignment::Right;
}

}  // namespace velmo::loom
