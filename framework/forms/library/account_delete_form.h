#pragma once

#include <array>
#include <atomic>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "framework/forms/library/library_form_base.h"
#include "framework/graphics/text/text_layout.h"
#include "framework/platform/boxes/dialog_buttons.h"

namespace velmo::loom {

class DialogForm;

/// Deletes the player's account and all saves, after the player has opened four locks and said yes
/// twice, and then ends the game.
class AccountDeleteForm : public LibraryFormBase {
 public:
  static constexpr int TYPE_GAME_ACCOUNT = 0;

  enum Page {
    PAGE_0_SELECT,       // says what is lost
    PAGE_1_FOURCORNERS,  // four locks guard the button
    PAGE_2_FINALANSWER,
    PAGE_3_DELETE,  // a worker deletes
    PAGE_4_EXIT,
  };
  static constexpr int SELECT_YES = 0, SELECT_NO = 1;

  /// What else the game wants to delete. Runs on the worker.
  using DeleteFunc = std::function<void()>;

  /// `operationMode` and `other` are for the service; the last two are ids of touch areas.
  AccountDeleteForm(int type, std::u16string_view operationMode, std::u16string_view other,
                    int touchDlgCmd, int touchSwitch);
  void SetDeleteFunc(DeleteFunc method) { deleteFunc_ = std::move(method); }

  Page GetPage() const { return page_; }
  /// Back to its first state, with nothing chosen.
  void ChangePage(Page page);
  void ResizeWindow(int windowW, int windowH);
  /// By which the maker's support recognises the player.
  static std::u16string MakePassword();

  bool Init() override;
  bool Update() override;
  void Draw(Graphics& g) override;
  int GetTouchValue(int type, int index) override;
  void SetTouchValue(int type, int value) override;
  bool OnTouchEvent(TouchEvent& e) override;

 private:
  enum class ThreadState { None, Run, Succeed, Failure };

  void ShowMessage();
  void StartThread();
  static void Delete(const std::u16string& operationMode, const std::u16string& other,
                     const DeleteFunc& more);

  bool TakeRetryAnswer();
  void Choose();
  void GoBack();
  void TakeThreadState();

  void DrawPage(Graphics& g, float left, float top) const;
  void DrawLocks(Graphics& g, float left, float top) const;
  void DrawDeleteButton(Graphics& g, float left, float top) const;
  bool IsUnlocked() const;

  const std::u16string sendInfoOperationMode_, sendInfoOther_;
  const int TOUCH_ID_DLGCMD, TOUCH_ID_SWITCH;
  DeleteFunc deleteFunc_;

  Page page_ = PAGE_0_SELECT;
  std::array<bool, 4> lock_{};  // closed ones: above left and right, then below
  std::vector<DialogButton> buttons_;
  std::array<int, 2> windowSize_{};
  TextLayout textLay_{true, true};
  std::u16string codes_;  // shown under the first message

  std::shared_ptr<std::atomic<ThreadState>> thState_;
  std::shared_ptr<DialogForm> dialogForm_;  // asks whether to try again
};

}  // namespace velmo::loom
