#include "game/screens/main/picture/map_layers.h"

#include <utility>

#include "framework/graphics/drawing_scopes.h"
#include "framework/graphics/offscreen/offscreen.h"
#include "game/screens/main/game_scene.h"
#include "game/screens/main/picture/map_pictures.h"
#include "game/screens/sub/widgets.h"
#include "game/util/render_queues.h"
#include "host/base/failures.h"

namespace game {
namespace {

constexpr int kSmallestScale = 60;

void LayOutMap(int& width, int& height, Image::Format& format, Image::Filter& filter) {
  width = ViewWidth() * 100 / kSmallestScale + 1;
  height = ViewHeight() * 100 / kSmallestScale + 1;
  format = Image::Format::ARGB32;
  filter = Image::Filter::Point;
}

void LayOutTopBar(int& width, int& height, Image::Format& format, Image::Filter& filter) {
  width = ViewWidth();
  height = 32;
  format = Image::Format::ARGB32;
  filter = Image::Filter::Point;
}

}  // namespace

void MapLayers::Make() {
  Dispose();
  imgGameScreen_ = Offscreen::CreateOffscreen(
      [this](Graphics& g, Offscreen& /*layer*/) { return RenderMap(g); }, nullptr, LayOutMap, 0);
  imgGameScreen_->SetOwner(&scene_.form);
  imgGameScreenTop_ = Offscreen::CreateOffscreen(
      [this](Graphics& g, Offscreen& layer) { return RenderTopBar(g, layer); }, nullptr,
      LayOutTopBar, 0);
  RequestMap();
  RequestTopBar();
}

void MapLayers::Dispose() {
  for (auto* layer : {&imgGameScreen_, &imgGameScreenTop_}) {
    if (*layer) std::exchange(*layer, nullptr)->Dispose();
  }
}

bool MapLayers::Exist() const {
  return imgGameScreen_ && imgGameScreen_->GetImage();
}

void MapLayers::RequestTopBar() {
  topBar_.Forget();
  topBarRequested_ = true;
}

void MapLayers::Show(Graphics& g) {
  mapRequested_ = topBarRequested_ = true;
  const Rect view = MapCamera::ViewRect();
  g.DrawImage(imgGameScreenTop_->GetImage(), 0, 0);
  topBar_.DrawMoney(g);
  g.DrawScaledImage(imgGameScreen_->GetImage(), view.X, view.Y, view.Width, view.Height, view.X,
                    view.Y, scene_.camera.GetGameWidth(), scene_.camera.GetGameHeight());
}

bool MapLayers::RenderTopBar(Graphics& g, const Offscreen& layer) {
  if (layer.IsEmpty()) topBar_.Forget();
  return std::exchange(topBarRequested_, false) && topBar_.DrawIfChanged(g);
}

bool MapLayers::RenderMap(Graphics& g) {
  if (!std::exchange(mapRequested_, false)) return false;
  if (!scene_.ShowsWorldMap()) {
    DrawIsland(g);
  } else if (shake_) {
    DrawShakenWorld(g, scene_, sky_, *shake_);
  } else {
    DrawWorld(g, scene_, sky_);
  }
  return true;
}

void MapLayers::DrawIsland(Graphics& g) {
  const StateScope state(g);
  try {
    DrawLandAndPeople(g, scene_, sky_);
    g.PushRenderQueue(kFrontQueue);
    g.PushClip();
    const Rect view = UnzoomedView(scene_.camera);
    g.SetClip(view.X, view.Y, view.Width, view.Height);
    DrawIslandMarks(g, scene_);
    cursor_.Draw(g);
  } catch (const std::exception& failure) {
    host::Failures::Report("drawing the island", failure);  // half a picture beats none
  }
}

}  // namespace game
