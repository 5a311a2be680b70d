#pragma once

#include <atomic>
#include <memory>
#include <string>
#include <string_view>

#include "framework/forms/library/library_form_base.h"

// This game never shows it.
namespace velmo::loom {

class DialogForm;
class Image;

/// A menu for testers: tries the platform's score lists and achievements.
class SocialForm : public LibraryFormBase {
 public:
  enum State {
    STATE_MAINSELECT,
    STATE_LEADERBOARD,
    STATE_ACHIEVEMENT,
    STATE_LEADERBOARD_RECV,  // a worker waits for a ranking
  };
  enum Menu {
    MENU_SHOW_SCORES,
    MENU_LOAD_SCORE,
    MENU_SEND_SCORE,
    MENU_SHOW_ACHIEVEMENTS,
    MENU_LOAD_ACHIEVEMENTS,
    MENU_UNLOCK_ACHIEVEMENT,
    MENU_RESET_ACHIEVEMENT,
    MENU_MAX,
  };

  SocialForm();
  ~SocialForm() override;

  void SetState(State state);
  State GetState() const { return state_; }
  /// Whether the player is signed in to the platform.
  static bool IsLogin();
  static bool IsEnabledMenu(int menuIndex);
  /// The platform's name of the list or achievement that the menu is about; empty for none.
  std::u16string GetMenuStringID(int menuIndex) const;
  static std::shared_ptr<DialogForm> MakeInductionDialog();
  /// A picture as a button around a point; the focus makes it larger and lighter.
  static void DrawButtonImage(Graphics& g, const std::shared_ptr<Image>& img, float buttonX,
                              float buttonY, float buttonW, float buttonH, bool focus);

  std::u16string ToString() const override;

  bool Init() override;
  bool Update() override;
  void Draw(Graphics& g) override;

 private:
  void UpdateMenu();
  void MoveByKeys();
  void Choose();
  void SendRandomScore() const;
  void StartRankingLoad();
  void StopLoading();
  void ShowRanking(std::u16string_view message);

  void DrawMenu(Graphics& g, SizeF view) const;
  void DrawMenuButton(Graphics& g, int menu, float left, float y) const;
  void DrawArrows(Graphics& g, int menu, float left, float y) const;
  void DrawList(Graphics& g, SizeF view) const;

  State state_ = STATE_MAINSELECT;
  int selectLDB_ = 0, selectACV_ = 0;           // the chosen score list and achievement
  std::shared_ptr<std::atomic<bool>> loading_;  // whether a worker's ranking is still wanted
  std::shared_ptr<DialogForm> dialogForm_;      // tells it
};

}  // namespace velmo::loom
