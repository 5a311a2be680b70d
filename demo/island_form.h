#pragma once

#include "demo/island.h"
#include "demo/scene.h"
#include "framework/forms/form_base.h"
#include "framework/resources/resource_manager.h"

namespace demo {

/// The island itself.
class IslandForm : public velmo::loom::FormBase {
 public:
  IslandForm();

  bool Init() override;
  bool Update() override;
  void Draw(velmo::loom::Graphics& g) override;

 private:
  void Steer();

  velmo::loom::ResourceManager resources_;
  Island island_;
  Scene scene_{resources_};
};

}  // namespace demo
