#pragma once

#include <cstdint>
#include <string_view>

#include "demo/island.h"
#include "demo/resources.h"
#include "demo/scene.h"
#include "framework/forms/form_base.h"
#include "framework/graphics/text/balloon.h"
#include "framework/resources/resource_manager.h"

namespace velmo::loom {
class TouchEvent;
}

namespace demo {

/// The island itself: the crab runs to where the screen is touched, or as the arrow keys say, and
/// has something to say.
class IslandForm : public velmo::loom::FormBase {
 public:
  IslandForm();

  bool Init() override;
  bool Update() override;
  void Draw(velmo::loom::Graphics& g) override;

 private:
  void StartOver();
  void Steer();
  void Celebrate(Island::Kind kind);
  void Say(std::u16string_view text);
  void Chat();
  void Play(Sounds sound);
  void OnTouch(const velmo::loom::TouchEvent& e);
  void DrawBalloon(velmo::loom::Graphics& g, float width);
  void DrawProgress(velmo::loom::Graphics& g, int width);

  velmo::loom::ResourceManager pictures_, sounds_;
  Island island_;
  Scene scene_{pictures_};
  velmo::loom::Balloon balloon_{u"", velmo::loom::Balloon::COLOR_BLACK};
  int speaks_ = 0;  // steps that the balloon still shows; below 0 since it went
  int chats_ = 0;
};

}  // namespace demo
