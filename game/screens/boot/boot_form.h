#pragma once

#include <memory>

#include "game/screens/base/my_form_base.h"
#include "game/screens/boot/boot_scene.h"

namespace game {

class BootLoader;

/// The first screen: a seaside scene that moves while a thread loads the game. It leads to the
/// title, or tells of a failure and ends the run. It starts anew whenever it becomes current, as
/// after a change of language. `AppData` keeps it.
class BootForm : public MyFormBase {
 public:
  enum State { STATE_BOOT, STATE_LOAD = 2, STATE_REGIST, STATE_ERROR, STATE_FINISH };

  BootForm();
  ~BootForm() override;

  bool Init() override;
  bool Update() override;
  void Draw(Graphics& g) override;
  bool Finish() override;
  std::u16string ToString() const override;

 private:
  void ChangeState(State state);
  void FollowLoader();
  void Bow();
  void GoOnToTitle();
  void ReportFailure();
  void EndRun();

  std::unique_ptr<BootLoader> loader_;
  std::unique_ptr<BootScene> scene_;
  State state_ = STATE_BOOT;
  int frame_ = 0;    // updates in this state
  int bowWait_ = 0;  // updates left of the bow
  // What the player is still to be told.
  bool systemSaveLost_ = false, cannotStore_ = false, offline_ = false;
};

}  // namespace game
