#pragma once

#include <memory>

#include "game/screens/base/my_form_base.h"
#include "game/screens/boot/boot_scene.h"
#include "game/screens/boot/promotion_box.h"

namespace game {

class BootLoader;

/// The first screen: a seaside scene that moves while a thread loads the game. It leads to the
/// title, or tells of a failure and ends the run. It starts anew whenever it becomes current, as
/// after a change of language. `AppData` keeps it.
class BootForm : public MyFormBase {
 public:
  enum State {
    STATE_BOOT,
    STATE_DOWNLOAD,  // loading, for a package that fetches its data at the first start
    STATE_LOAD,
    STATE_REGIST,  // greeting the online services, then the bow
    STATE_ERROR,
    STATE_FINISH,
    STATE_VERSIONUP,  // a newer version has been announced
    STATE_LANTERN,    // recommending another game
  };

  BootForm();
  ~BootForm() override;

  bool Init() override;
  bool Update() override;
  void Draw(Graphics& g) override;
  bool Finish() override;
  int GetTouchValue(int type, int index) override;
  void SetTouchValue(int type, int value) override;
  std::u16string ToString() const override;

  void ChangeState(State state);

  /// The answer to a check of the version, if there was one: its first line is the newest.
  std::u16string regist_;

 private:
  bool IsOutdated() const;
  void FollowLoader();
  void Bow();
  void GoOnToTitle();
  void TellOfLostSystemSave();
  void ReportFailure();
  void EndRun();
  void DrawCaption(Graphics& g);

  std::unique_ptr<BootLoader> loader_;
  std::unique_ptr<BootScene> scene_;
  PromotionBox promotion_;
  State state_ = STATE_BOOT;
  int frame_ = 0;    // updates in this state
  int bowWait_ = 0;  // updates left of the bow
  // What the player is still to be told.
  bool systemSaveLost_ = false, cannotStore_ = false, offline_ = false;
};

}  // namespace game
