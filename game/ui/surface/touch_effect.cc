/*
 * Plays short answers to a touch, each drawn according to its kind and growing and fading with its
 * age. Frame moves an effect by its speed and tells when its life is over; Draw reads the clock
 * itself and changes nothing in the effect. The age counts steps since the effect was made, and
 * both opacity and growth follow from it. Drawing stops once the opacity falls below 1.
 */
#include "game/ui/surface/touch_effect.h"

#include <utility>

#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "game/island/human/human.h"
#include "game/numbers/interface_animations.h"
#include "game/state/app_data.h"
#include "game/state/screens.h"
#include "game/ui/surface/surface_scope.h"
#include "game/util/sprite_pieces.h"
#include "javalib/jsystem.h"

namespace game {
namespace {

/// An effect's look changes in steps of this length.
constexpr int kStepMilliseconds = 50;

/// What slows down stops rather than turns back.
void Move(float& place, float& speed, float acceleration, float seconds) {
  // The place moves by the speed from before this frame; the new speed first counts in the next
  // one.
  place += seconds * speed;
  const float next = speed + seconds * acceleration;
  // At speed 10 and acceleration -30, half a second would give -5; the sign has changed, so the
  // speed becomes 0.
  speed = (next < 0) == (speed < 0) ? next : 0;
}

/// A pushed matrix would act about each picture's own corner; this one moves the whole picture.
class WorldMatrixScope {
 public:
  WorldMatrixScope(Graphics& g, const Matrix& matrix) : g_(g), before_(g.GetMatrix()) {
    g.SetMatrix(matrix);
  }
  WorldMatrixScope(const WorldMatrixScope&) = delete;
  WorldMatrixScope& operator=(const WorldMatrixScope&) = delete;
  ~WorldMatrixScope() { g_.SetMatrix(before_); }

 private:
  Graphics& g_;
  Matrix before_;
};

// Compares addresses and looks only into people still on the lists, so a pointer to someone who
// has left is never followed and gives null.
Human* FindVisible(const Human* wanted) {
  for (const auto& people : AppData::GetInstance().humans_) {
    for (const auto& person : people) {
      if (person.get() == wanted && person->Visible()) return person.get();
    }
  }
  return nullptr;
}

}  // namespace

TouchEffect::TouchEffect(const SurfaceBase& surface, int id, float x, float y,
                         const TouchComponent* component, Argument arg)
    : surface_(&surface),
      id_(id),
      x_(x),
      y_(y),
      key_(component ? component->GetKey() : 0),
      arg_(std::move(arg)),
      time_(JSystem::CurrentTimeMillis()),
      lastFrameTime_(time_) {}

bool TouchEffect::Frame() {
  const int64_t now = JSystem::CurrentTimeMillis();
  // A clock that was set back to before the start ends the effect as well.
  if (now < time_ || now - time_ >= LIFE_MILLISECONDS) return true;
  // The exchange stores the present and yields the previous frame's time, so each stretch of time
  // is counted once.
  const float seconds = static_cast<float>(now - std::exchange(lastFrameTime_, now)) / 1000;
  Move(x_, vx_, ax_, seconds);
  Move(y_, vy_, ay_, seconds);
  return false;
}

void TouchEffect::Draw(Graphics& g) const {
  const int64_t elapsed = JSystem::CurrentTimeMillis() - time_;
  // 120 ms give step 2. The clamp comes before the narrowing to int, so a clock that jumps can't
  // produce a negative or huge age.
  const int age = static_cast<int>(std::clamp<int64_t>(elapsed / kStepMilliseconds, 0, 255));
  switch (id_) {
    case ID_BUTTON:
      // At step 7 the opacity is 34 and the picture 17.5 units larger; at step 9 it would be -2,
      // and nothing is drawn.
      return DrawFading(g, std::get<ButtonPicture>(arg_), x_, y_, 160 - 18 * age, 2.5f * age);
    case ID_BUILDTAB:
      return DrawBuildTab(g, age);
    case ID_HUMAN:
      return DrawHuman(g, age);
  }
}

float TouchEffect::SurfaceScale() const {
  return surface_->GetScaleRatio() / 100;
}

void TouchEffect::DrawFading(Graphics& g, const ButtonPicture& picture, float x, float y, int alpha,
                             float growth) const {
  if (alpha < 1) return;
  const float scale = SurfaceScale();
  const StateScope state(g);
  g.PushRenderMode(Graphics::OP_ADD, alpha, 255 - alpha);
  // Half of the growth goes to the left and top, so the picture grows about its centre: a growth
  // of 5 starts it 2.5 units earlier and makes it 5 wider.
  picture.Draw(g, surface_->GetX() + scale * (x - growth / 2),
               surface_->GetY() + scale * (y - growth / 2), scale * (picture.width + growth),
               scale * (picture.height + growth));
}

void TouchEffect::DrawBuildTab(Graphics& g, int age) const {
  constexpr int kChosen = 1;
  const ResourceManager& common = *AppData::GetInstance().resCom_;
  const Sprite tab = GetSeb(common, anim::com::TAB).GetSprite(kChosen, 0);
  if (!tab) return;
  const RectF source = Rect(tab.U(), tab.V(), tab.W(), tab.H());
  const ButtonPicture picture{common.GetImage(tab.TexId()),
                              source.Width,
                              source.Height,
                              source.X,
                              source.Y,
                              source.Width,
                              source.Height};
  // The sprite's own offset is added to the effect's place. The opacity reaches 0 at step 9.
  DrawFading(g, picture, x_ + tab.X(), y_ + tab.Y(), 180 - 20 * age, 3.0f * age);
}

void TouchEffect::DrawHuman(Graphics& g, int age) const {
  Human* person = FindVisible(std::get<const Human*>(arg_));
  const int alpha = 128 - 15 * age;
  if (!person || alpha < 1) return;

  const auto [x, y] = person->paint_;
  const float left = surface_->GetX(), top = surface_->GetY();
  const float scale = SurfaceScale();
  const float growth = 1.5f + 0.42f * age;
  const float zoom = Screens::Get().GetMapScale() / 100.0f;
  // The order matters, as each step acts on the result of those before: scale to pixels, move to
  // the surface's corner, grow about the person's painted place, then apply the map's zoom about
  // that corner.
  Matrix matrix = Matrix::Scale(scale, scale);
  matrix.PostTranslate(left, top);
  matrix.PostScale(growth, growth, left + static_cast<int>(scale * x),
                   top + static_cast<int>(scale * y));
  matrix.PostScale(zoom, zoom, left, top);
  // Zooming about the corner also shifts the top of the map view; this puts it back. At zoom 0.5 a
  // top of 40 units shrinks to 20, and 20 are added.
  matrix.PostTranslate(0, scale * (1 - zoom) * Screens::Get().GetMapViewTop());

  const StateScope state(g);
  const SmoothScope smooth(g);
  // Declared last, so the old matrix returns before the other two scopes end.
  const WorldMatrixScope enlarged(g, matrix);
  g.PushRenderMode(Graphics::OP_ADD, alpha, 255 - alpha);
  person->Draw(g, x, y);
}

}  // namespace game
