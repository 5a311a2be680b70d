/*
 * Holds the operations that flow, menus and pictures share on the state of one battle. Begin fills
 * the field, and ChangeState is the way from one state to the next. The wrappers for keys, soft
 * keys and music check for a background battle, so the callers need not tell the two kinds apart.
 */
#include "game/screens/battle/battle_scene.h"

#include <algorithm>

#include "framework/input/canvas/canvas.h"
#include "game/fighters/line_up.h"
#include "game/island/player.h"
#include "game/screens/base/my_form_base.h"
#include "game/state/app_data.h"

namespace game {

// The order matters: the bond is judged on the party, and the first strike on the field, so both
// sides must be lined up before.
void BattleScene::Begin() {
  flash_ = 0;
  LineUpParty(field);
  enemyNumbar_ = LineUpEnemies(field, course_);
  RenewBond();
  firstActionState_ = RollFirstStrike(field, Dice::Game());
}

// Restarts the step count and drops pointers and text, so a new state inherits nothing of these
// from the last.
void BattleScene::ChangeState(BattleState state) {
  state_ = state;
  processStep_ = 0;
  ClearFocus();
  field.telop_.DeleteTelop();
}

void BattleScene::ReflectionParam() const {
  for (const auto& companion : field.Party()) companion->ReflectionParam();
}

void BattleScene::RenewBond() {
  // kNone means that nobody has fallen. One fallen companion is enough to lose the bond.
  const bool allStand = FirstFallen(field.Party()) == Fighter::kNone;
  friend_ = AppData::GetPlayer().party_.SetEnemyFriend(allStand);
}

bool BattleScene::IsPressed(Keys key) const {
  return !IsExAutoBattle() && Canvas::GetInstance().CheckKeyPulse(key);
}

bool BattleScene::IsHeld(Keys key) const {
  return !IsExAutoBattle() && Canvas::GetInstance().CheckKeyState(key);
}

void BattleScene::SetSoftLabel(int left, int right) const {
  if (!IsExAutoBattle()) form.SetSoftLabel(left, right);
}

void BattleScene::PlayBgm(int bgm) const {
  if (!IsExAutoBattle()) AppData::GetInstance().PlayBgm(bgm);
}

void BattleScene::StopMusic() {
  // Makes PlayBGM believe the main tune has already followed. In the background the flag stays
  // untouched, so the battle can still play its tunes if it is brought to the front.
  if (!IsExAutoBattle()) battleIntroBgm_ = true;
  PlayBgm(AppData::NO_BGM);
}

bool BattleScene::CheckTelop() {
  constexpr std::array kDismissing{Keys::Select, Keys::Up, Keys::Down, Keys::Left, Keys::Right};
  // With no text, or nobody at the keys, the check is passed true as if a key had been pressed.
  if (field.telop_.Lines().empty() || IsExAutoBattle()) return field.telop_.CheckTelop(true);
  return field.telop_.CheckTelop(
      std::ranges::any_of(kDismissing, [&](Keys key) { return IsPressed(key); }));
}

void BattleScene::MarkCompanion(int slot) {
  AddFocus(Fighter::TYPE_PLAYER, slot);
  // All are passed over first and the chosen one is set afterwards; the other way round would wipe
  // out the choice.
  for (const auto& companion : field.Party()) companion->inputFocusChar_ = Fighter::kPassedOver;
  field.Party().at(slot)->inputFocusChar_ = Fighter::kChosen;
}

void BattleScene::ClearFocus() {
  focusPoint_.clear();
  for (const auto& companion : field.Party()) companion->inputFocusChar_ = Fighter::kUnmarked;
}

}  // namespace game
