#pragma once

#include <memory>

#include "framework/app/application.h"
#include "game/util/framework.h"

namespace game {

class Screens;
class Services;

/// The game as the host runs it. It hands the screens and the services to the floors below, opens
/// the boot screen, runs the stack of screens twenty times a second, and catches whatever fails in
/// an update. `MakeProgram` makes it.
class Main : public IApplication {
 public:
  Main();
  ~Main() override;

  /// None while there is no application; raises when that is another one.
  static Main* GetInstance();
  FormManagerBase* GetFormManager() override;

 private:
  void OnAwake() override;
  void OnCreate() override;
  void OnUpdate() override;
  void OnDraw() override;
  void OnDestroy() override;

  /// After the game, in the player's language.
  void NameWindow();

  std::unique_ptr<Screens> screens_;
  std::unique_ptr<Services> services_;
  int titleLanguage_ = -1;
};

}  // namespace game
