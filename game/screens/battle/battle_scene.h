#pragma once

#include <array>
#include <memory>
#include <optional>
#include <vector>

#include "framework/input/keys.h"
#include "game/data/course.h"
#include "game/fighters/turn.h"
#include "game/screens/base/fade.h"
#include "game/screens/battle/battle_script.h"
#include "game/screens/battle/command_stack.h"

namespace game {

class MyFormBase;

/// A curtain crosses the map, and opens on the scenery as its layers slide into place.
struct BattleOpening {
  enum Step : int { kBegin, kClosing, kClosed, kOpening };
  static constexpr int MaxFrameBattleIn = 15, BATTILE_IN_MAX = 40;
  static constexpr int FAR_INIT_POS = 20, NEAR_INIT_POS = 180;

  int battleInCount_ = 0;  // of the curtain; not saved
  int battleInFrame_ = 0;  // of the slide
  int farPos_ = FAR_INIT_POS, groundPos_ = -81, nearPos_ = NEAR_INIT_POS;
  std::optional<std::vector<int>> battleIn_;  // only saved and loaded
};

/// All the state of one battle, which its flow, its menus and its pictures share. `BattleForm` owns
/// it, and every battle has a new one.
struct BattleScene {
  enum Outcome : int { END_STATE_LOSE, END_STATE_WIN, END_STATE_ESCAPE };
  enum : int { BGM_INTORO, BGM_MAIN };
  static constexpr int FADE_MAX_FRAME = 5;

  /// A fighter that a menu points at.
  struct FocusPoint {
    int side, index;
  };

  explicit BattleScene(MyFormBase& owner) : form(owner) {}
  /// Lines up both sides, on the course and against the group that have been set.
  void Begin();
  void ListFields(Fields& fields);

  bool IsExAutoBattle() const { return field.background_; }
  bool IsHighSpeed() const { return state_ == STATE_ACTION && (frameSkip_ || autoBattle_); }
  void ChangeState(BattleState state);
  /// Hands the condition of the front line to its monsters.
  void ReflectionParam() const;
  /// Renews the bonus of a front line of one attribute.
  void RenewBond();

  // A battle in the background leaves the keys, the soft keys and the music to the game screen.
  bool IsPressed(Keys key) const;
  bool IsHeld(Keys key) const;
  void SetSoftLabel(int left, int right) const;
  void PlayBgm(int bgm) const;
  /// For good: the battle's tune does not follow its intro any more.
  void StopMusic();
  /// True when there is no text, or when the player has just dismissed it.
  bool CheckTelop();

  void AddFocus(int side, int index) { focusPoint_.push_back({side, index}); }
  /// Lets the party stand as usual, and takes the pointers away.
  void ClearFocus();
  /// Points at the one whose orders are being given.
  void MarkCompanion(int slot);

  MyFormBase& form;
  Battlefield field;
  Course course_;
  int timeZone_ = -1;
  std::vector<int> enemyNumbar_;  // the species of all enemies that there were

  BattleState state_ = STATE_BATTLE_IN;
  int processStep_ = 0;  // within the state
  BattleScript script_;
  FirstStrike firstActionState_ = FIRST_ACTION_STATE_NONE;
  int stateErrReturnchar_ = Fighter::kNone;  // whose ailments are being counted down
  Outcome endState_ = END_STATE_LOSE;
  bool friend_ = false;
  bool autoBattle_ = false;  // the player watches, and all attack
  bool frameSkip_ = false;   // the select key hurries the actions

  // Only a battle on the screen has these, so they are not saved.
  CommandStack command_;
  std::vector<FocusPoint> focusPoint_;
  std::vector<SkillEffect> commandEffect_;  // of the item in use

  std::shared_ptr<ResourceManager> resBattle_;  // pointers, icons and the aura
  int loopFrame_ = 0;
  BattleOpening opening;
  Fade::Type fadeType_ = Fade::FADE_NONE;
  int fadeFrame_ = 0;
  /// Paints that are still to be lit up. An animation asks for it without knowing its battle.
  static inline int flash_ = 0;

  std::array<int, 2> sound_{};
  bool battleIntroBgm_ = false;  // the intro is behind it
};

}  // namespace game
