/*
 * Shares out the window's pixels among the game view, the keypad and the banner, and owns the
 * single manager that does it. A layout pass first settles whether there is a banner and how large
 * a unit is, then measures the room, picks the keypad's mode from it and places the surfaces by
 * that mode. The mode is kept in GamePad, where the later steps read it, so the order of the pass
 * matters.
 */
#include "game/ui/surface/surface_manager.h"

#include <algorithm>

#include "framework/app/application.h"
#include "framework/input/canvas/canvas.h"
#include "framework/io/files/jar_inflater.h"
#include "framework/io/files/storage.h"
#include "framework/platform/adverts/admob_view.h"
#include "framework/util/math/graph.h"
#include "game/state/app_data.h"
#include "game/state/my_config.h"
#include "game/state/services.h"
#include "game/ui/surface/form_queries.h"
#include "game/ui/surface/game_pad.h"
#include "game/ui/surface/game_view.h"
#include "game/ui/surface/touch_effect_manager.h"
#include "host/base/failures.h"
#include "javalib/exceptions.h"

namespace game {
namespace {

// The only owner; the canvas holds a plain pointer, which Destroy has to take back.
std::unique_ptr<SurfaceManager> theManager;

IApplication& App() {
  return *IApplication::GetCurrentApp();
}

int ToPixels(int units, const SurfaceBase& surface) {
  // The ratio is in percent: 240 units at 150 are 360 pixels. The small addition keeps a product
  // that falls just short of a whole number from losing a pixel.
  return static_cast<int>(surface.GetScaleRatio() * units / 100 + 0.01);
}

int PadPixels(int units) {
  return ToPixels(units, GamePad::GetInstance());
}

// Standard exceptions are reported and not passed on, so Setup goes on without the pictures.
void LoadPictures() try {
  std::optional<Bytes> data = Storage::Read(Storage::MEDIA_RESOURCE, false, u"system.dat");
  if (!data) throw IOException(u"The archive is missing.");
  const JarInflater archive(*std::move(data));
  GameView::Load(archive);
  GamePad::Load(archive);
} catch (const std::exception& failure) {
  host::Failures::Report("loading system.dat", failure);
}

/// Effects that were placed for another size go.
void Place(SurfaceBase& surface, int x, int y, int width, int height) {
  // Has to compare before the new size is set. A surface that only moves keeps its effects.
  if (width != surface.GetWidth() || height != surface.GetHeight())
    TouchEffectManager::GetInstance().RemoveSurface(surface);
  surface.SetLocation(x, y);
  surface.SetSize(width, height);
}

}  // namespace

/// The window above the banner, in pixels.
struct SurfaceManager::Room {
  int width, height;
  // Also the height of the square view from which the room below is reckoned.
  int viewWidth;
  /// What a square view leaves.
  int below;
};

// The banner may be null, and is then left out of the list and of the layout.
SurfaceManager::SurfaceManager() : banner_(Services::Get().MakeBanner()) {
  surfaceList_ = {GameView::Share(), GamePad::Share()};
  if (banner_) surfaceList_.push_back(banner_);
}

void SurfaceManager::Setup() {
  if (theManager) return;
  LoadPictures();
  // The constructor is private, so make_unique could not reach it.
  theManager.reset(new SurfaceManager());
  Canvas::GetInstance().SetSurfaceManager(theManager.get());
}

void SurfaceManager::Destroy() {
  // Passing false may yield no canvas. The canvas lets go of the manager before it is deleted, or
  // its pointer would dangle, and another manager set there is left alone.
  Canvas* canvas = Canvas::GetInstance(false);
  if (canvas && canvas->GetSurfaceManager() == theManager.get()) canvas->SetSurfaceManager(nullptr);
  theManager.reset();
  GameView::Destroy();
  GamePad::Destroy();
}

SurfaceManager* SurfaceManager::GetInstance() {
  return theManager.get();
}

void SurfaceManager::AdjustSurfaceLayout() {
  if (!TopForm()) return;
  // Comes first because MeasureRoom reads the advert setting it makes. The scale ratios below are
  // likewise needed before anything is turned into pixels.
  UpdateAdMobView();
  // This is the device's status bar, not the window's full screen.
  if (Canvas::GetInstance().IsFullscreen()) Canvas::GetInstance().Fullscreen(false);
  GamePad& pad = GamePad::GetInstance();
  GameView::GetInstance().SetScaleRatio(App().GetScaleRatio(false));
  pad.SetScaleRatio(GamePad::FittingScale());

  const Room room = MeasureRoom();
  pad.SetMode(ChoosePadMode(room));
  PlaceView(room);
  // The keypad gets the whole room in every mode, so it also lies under the view's area.
  Place(pad, 0, 0, room.width, room.height);
  if (banner_) Place(*banner_, 0, room.height, App().GetWidth(), AdMobView::GetAdHeight());
}

SurfaceManager::Room SurfaceManager::MeasureRoom() {
  // A banner takes room only in an upright window, unless it is of the smart kind.
  const bool bannerFits =
      App().GetHeight() > App().GetWidth() || Config::AD_SIZE == AdSize::SMART_BANNER;
  const int banner = Config::ADMOB_ENABLE && bannerFits ? AdMobView::GetAdHeight() : 0;
  const int side = ToPixels(MyConfig::GAMESCREEN_WIDTH, GameView::GetInstance());
  const Canvas& canvas = Canvas::GetInstance();
  // An upright window of 720 by 1280 with a banner of 100 and a square of 720 leaves 460 below. In
  // a wide window this can be zero or negative, which leads to the overlapping keypad.
  return {canvas.GetWidth2(), canvas.GetHeight2() - banner, side,
          App().GetHeight() - banner - side};
}

int SurfaceManager::ChoosePadMode(const Room& room) {
  if (room.below < PadPixels(GamePad::SIZE_PLAIN_MIN)) return GamePad::MODE_OVERLAP;
  // The saved choice counts only where the full keypad fits, and can be read only once AppData
  // exists.
  if (room.below < PadPixels(GamePad::SizeFull()) || !AppData::CheckInstance())
    return GamePad::MODE_PLAIN;
  const bool wanted =
      AppData::GetInstance().SystemInt(AppData::SYSSAVEI_PADMODE) == GamePad::MODE_FULL;
  return wanted ? GamePad::MODE_FULL : GamePad::MODE_PLAIN;
}

int SurfaceManager::GetPadHeight(const Room& room) {
  if (GamePad::GetInstance().GetMode() == GamePad::MODE_FULL) return PadPixels(GamePad::SizeFull());
  // The small keypad gets lower as the window gets squatter.
  constexpr int kSlimPercent = 55, kSquatPercent = 65, kSquatSize = 65;
  // A room of 720 by 1200 gives 60, which is step 5 of the 10 between slim and squat.
  const int percent = room.width * 100 / std::max(room.height, 1);
  const int height = Graph::Easing(PadPixels(GamePad::SIZE_PLAIN), PadPixels(kSquatSize),
                                   kSquatPercent - kSlimPercent, percent - kSlimPercent, 0);
  // Keeps the small keypad from taking height that the square view and the status bar need.
  return std::min(height, room.below - Canvas::GetInstance().GetStatusBarHeight());
}

void SurfaceManager::PlaceView(const Room& room) const {
  GameView& view = GameView::GetInstance();
  if (GamePad::GetInstance().GetMode() == GamePad::MODE_OVERLAP)
    return Place(view, 0, 0, room.width, room.height);
  const int bottom = room.height - GetPadHeight(room);
  const int limit = layoutMode_ ? ToPixels(App().GetViewport()[1], view) : 0;
  // The view ends where the keypad begins, so a limit leaves space above it: with bottom 900 and
  // limit 800 it starts at 100. A limit of 0 means none.
  const int height = limit > 0 ? std::min(bottom, limit) : bottom;
  Place(view, (room.width - room.viewWidth) / 2, bottom - height, room.viewWidth, height);
}

void SurfaceManager::UpdateAdMobView() {
  const FormManagerBase* forms = FormManagerBase::GetInstance();
  // Adverts are off while the forms are being captured, and the layout then gives their room to
  // the game.
  Config::ADMOB_ENABLE = Services::Get().IsAdmobSale() && !(forms && forms->IsCapturing());
  const bool keepsClear = Config::ADMOB_ENABLE && Config::Platform() == Platforms::Android;
  MyConfig::PAD_AD_OFF_H =
      keepsClear ? static_cast<int>(GamePad::GetInstance().GetScaleRatio() * 6 / 100) : 0;
  Canvas::GetInstance().UpdateAdMobView();
}

void SurfaceManager::Draw(Graphics& g) {
  SurfaceManagerBase::Draw(g);
  TouchEffectManager::GetInstance().Draw(g);
  TouchEffectManager::GetInstance().Frame();
}

void SurfaceManager::DrawComponents(Graphics& g) {
  const GamePad& pad = GamePad::GetInstance();
  // Even when switched on, the ranges show only while one of the two surfaces is touched.
  if (pad.ShowsTouchRanges() && (pad.IsTouch() || GameView::GetInstance().IsTouch()))
    SurfaceManagerBase::DrawComponents(g);
}

}  // namespace game
