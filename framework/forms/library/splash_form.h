#pragma once

#include <atomic>
#include <memory>
#include <optional>
#include <string>

#include "framework/forms/library/library_form_base.h"

// This game never shows it: `BootForm` checks its saves.
namespace velmo::loom {

class DialogForm;

/// What a program shows on platforms that check things before the game may start: trophies, a
/// damaged save, a save that changed on another device. Then another screen takes its place.
class SplashForm : public LibraryFormBase {
 public:
  enum State {
    STATE_SPLASHWAIT = 0,
    STATE_FADEIN = 1,
    STATE_CHECKBROKEN = 2,
    STATE_TROPHYINIT = 3,
    STATE_CHECKSPACE = 4,
    STATE_CHECKSPACE_C = 5,
    STATE_RESTART = 6,  // asks whether to start without the damaged save
    STATE_RESTORE = 7,
    STATE_AUTOSAVE = 8,  // tells about automatic saving
    STATE_READY = 9,
    STATE_EXITGAME = 10,
    STATE_ARCADESPLASH = 11,
    STATE_CLOUDLOAD = 12,
    STATE_CLOUDWAIT = 13,
    STATE_RESUMECHECK = 14,  // the game came back: did the save change meanwhile?
  };

  SplashForm() : LibraryFormBase(FORMID_SPLASH) {}

  /// Where to start, before the push; the splash by default.
  void SetState(State state);
  State GetState() const { return state_; }
  /// What follows.
  void SetNextForm(std::shared_ptr<FormBase> form) { nextForm_ = std::move(form); }
  /// How many trophies the game has. -1 skips them, in builds for developers.
  void SetTrophyData(int trophyMax);

  std::u16string ToString() const override;

  bool Init() override;
  bool Update() override;
  void Draw(Graphics& g) override;
  bool Finish() override;

 private:
  enum class CloudSave { Checking, Same, Changed };

  void UpdateState();
  void StartTrophies() const;
  void CheckCloudSave();
  void StartNextForm();
  /// Goes to one state when the last question was answered with yes, and to another one otherwise.
  /// False when none was asked.
  bool FollowAnswer(State yes, State no);
  std::optional<int> TakeAnswer();
  void Ask(std::shared_ptr<DialogForm> question);
  void AskForCloudSave();

  void DrawMascot(Graphics& g, SizeF view) const;

  State state_ = STATE_SPLASHWAIT;
  int frame_ = 0;  // updates in this state
  std::shared_ptr<FormBase> nextForm_;
  std::shared_ptr<DialogForm> dialogForm_;  // the question that is open
  bool trophySkip_ = false;
  std::shared_ptr<std::atomic<CloudSave>> cloudSave_;  // what a worker found out
  std::optional<bool> saveAutoTextLayout_;             // as it was before this screen
};

}  // namespace velmo::loom
