#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "game/screens/base/my_form_base.h"
#include "game/screens/sub/openers.h"
#include "game/screens/title/slot_panel.h"

namespace game {

class TitleScene;

/// The screen between the boot and the game: an opening, a menu, and the save slots from which a
/// game is continued or begun. `AppData` keeps it; it starts anew whenever it becomes current.
class TitleForm : public MyFormBase {
 public:
  enum State { STATE_MENU, STATE_SAVESLOT };
  enum Menu : int { MENU_START, MENU_HIGH_SCORE, MENU_END };

  TitleForm();
  ~TitleForm() override;

  bool Init() override;
  bool Update() override;
  void Draw(Graphics& g) override;
  bool Finish() override;
  int GetTouchValue(int type, int index) override;
  void SetTouchValue(int type, int value) override;
  bool OnTouchEvent(TouchEvent& e) override;
  std::u16string ToString() const override;

  /// Lets the tune follow its intro. Screens on top call it in their updates.
  void PlayBGM() override;

 private:
  void ApplySettings();
  void ChangeState(State state);
  bool UpdateOpening();
  void WatchPoundKey();
  void UpdateMenu();
  void UpdateSlots();
  /// `then` gets the form's result, in place of the next update.
  void Await(SubFormPtr form, std::function<void(int result)> then);

  // title_form_games.cc
  void OpenChosenSave();
  void OnSlotMenu(int result);
  void DeleteSlot();
  void OfferCarryOver();
  void NewGame(bool take);
  void BeginNewGame();
  void ContinueGame();
  /// False when `prepare` raised.
  bool EnterGame(const std::function<void()>& prepare);

  // title_form_draw.cc
  void DrawLogo(Graphics& g);
  void DrawMenu(Graphics& g);
  void DrawButtons(Graphics& g);

  std::unique_ptr<TitleScene> scene_;
  State state_ = STATE_MENU;
  int selMenu_ = MENU_START;
  SaveChoice save_;
  std::optional<SaveChoice> failed_;  // the last that could not be loaded
  NewGameChoice newGame_;
  SubFormPtr newGameDialog_;           // kept, with the row that it was left on
  std::function<void(int)> onAnswer_;  // for `dialog_`
  bool intro_ = false;                 // the intro is over
  int poundPressCount_ = 0;
  bool star_ = false;
  int logoFrame_ = 0;
};

}  // namespace game
