/*
 * Makes the one canvas on first demand and reports the size of the screen. Sizes and the
 * fullscreen state are asked of VelmoPlugin at each call and not kept here, but a set aspect ratio
 * takes over the height and derives it from the width.
 */
#include "framework/input/canvas/canvas.h"

#include "framework/graphics/graphics.h"
#include "framework/input/form/form_stack.h"
#include "framework/platform/adverts/admob_view.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/settings/run_state.h"

namespace velmo::loom {
namespace {

/// Never destroyed: what it draws with belongs to a device that is gone when statics end.
Canvas* theCanvas = nullptr;

}  // namespace

Canvas& Canvas::GetInstance() {
  return *GetInstance(true);
}

Canvas* Canvas::GetInstance(bool make) {
  if (!theCanvas && make) {
    // The pointer is set before Init runs, so code reached from Init that asks for the instance
    // gets this canvas and does not make another.
    theCanvas = new Canvas;
    theCanvas->Init();
  }
  return theCanvas;
}

// Defined here because the header only forward-declares types that its unique_ptr members have to
// delete.
Canvas::Canvas() = default;
Canvas::~Canvas() = default;

void Canvas::Init() {
  for (const char16_t* label : {u"戻る", u"Back", u"中止", u"Cancel", u"ｷｬﾝｾﾙ"}) {
    RegistBackSoftLabel(label);
  }
  for (const char16_t* label : {u"メニュー", u"ﾒﾆｭｰ", u"Menu"}) RegistMenuSoftLabel(label);
  InitController();
  UpdateAdMobView();
  RunState::RunOnUpdate([this] { ProbeDepth(); });
}

int Canvas::GetWidth() const {
  return VelmoPlugin::GetWidth();
}

int Canvas::GetHeight() const {
  if (!aspectRatio_) return VelmoPlugin::GetHeight();
  // A ratio of 3:2 is stored as about 66.67, so a width of 960 gives about 640. The cast drops
  // fractions, and the 0.01 keeps a product just below 640 from ending as 639.
  return static_cast<int>(static_cast<float>(GetWidth()) * *aspectRatio_ / 100 + 0.01f);
}

void Canvas::SetAspectRatio(int width, int height) {
  aspectRatio_ = static_cast<float>(height) * 100 / static_cast<float>(width);
}

int Canvas::GetStatusBarHeight() const {
  return VelmoPlugin::GetStatusBarHeight();
}

int Canvas::GetStatusBarPosition() const {
  return VelmoPlugin::GetStatusBarPosition();
}

bool Canvas::IsFullscreen() const {
  return VelmoPlugin::IsFullscreen();
}

void Canvas::Fullscreen(bool enable) {
  const FormStack* forms = FormStack::GetInstance();
  if (!forms || !forms->IsCapturing()) VelmoPlugin::Fullscreen(enable);
}

}  // namespace velmo::loom
