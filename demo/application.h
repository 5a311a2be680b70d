#pragma once

#include "demo/game_view.h"
#include "framework/app/application.h"
#include "framework/forms/form_manager_base.h"

namespace demo {

class FormManager : public velmo::loom::FormManagerBase {};

/// The program until the game exists: it opens the island and runs its screens.
class Application : public velmo::loom::IApplication {
 public:
  velmo::loom::FormManagerBase* GetFormManager() override { return &forms_; }

 private:
  void OnAwake() override;
  void OnCreate() override;
  void OnStart() override;
  void OnUpdate() override;
  void OnDraw() override { forms_.OnDraw(); }
  void OnDestroy() override;

  FormManager forms_;
  SurfaceManager surfaces_;
};

}  // namespace demo
