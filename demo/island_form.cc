#include "demo/island_form.h"

#include "framework/graphics/graphics.h"
#include "framework/input/canvas.h"
#include "framework/input/surface/surface_manager_base.h"
#include "framework/input/surface/touch_event.h"
#include "framework/io/storage.h"
#include "framework/resources/sound_player.h"
#include "javalib/jsystem.h"

namespace demo {

using velmo::loom::Canvas;
using velmo::loom::Graphics;
using velmo::loom::SoundPlayer;
using velmo::loom::Storage;
using velmo::loom::SurfaceBase;
using velmo::loom::SurfaceManagerBase;
using velmo::loom::TouchEvent;
using velmo::loom::TouchOption;

IslandForm::IslandForm() : FormBase(1), island_(velmo::loom::JSystem::CurrentTimeMillis()) {
  SetFrameRate(60, -1, true);
}

bool IslandForm::Init() {
  resources_.Load(*Storage::Read(Storage::MEDIA_RESOURCE, false, u"demo.dat"));
  return true;
}

bool IslandForm::Update() {
  Steer();
  island_.Update();
  scene_.Update();
  return true;
}

void IslandForm::Steer() {
  Canvas& canvas = Canvas::GetInstance();
  const auto held = [&](int key) { return canvas.CheckKeyState(key) ? 1 : 0; };
  island_.Steer(held(Canvas::KEY_RIGHT) - held(Canvas::KEY_LEFT),
                held(Canvas::KEY_DOWN) - held(Canvas::KEY_UP));
}

void IslandForm::Draw(Graphics& g) {
  SurfaceBase& surface = *SurfaceManagerBase::CurrentSurface();
  const int width = surface.GetGameWidth(), height = surface.GetGameHeight();
  scene_.Draw(g, island_, width, height);
  surface.AddTouchComponent(
      1, 0, 0, width, height, 0,
      TouchOption::Create(TouchOption::FLAG_MIN_PRIORITY)->OnTouchEvent([this](TouchEvent& e) {
        if (e.IsPositive() || e.type == TouchEvent::TYPE_ON) {
          island_.WalkTo(scene_.ToIsland(e.x, e.y));
        }
      }));
}

}  // namespace demo
