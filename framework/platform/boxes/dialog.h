#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace velmo::loom::inline ui {

/// The program's message box. The device shows it and the caller waits; with
/// `Config::GUI_DIALOG` set it is a screen of the program, and the answer comes later. Usable from
/// any thread.
class Dialog {
 public:
  static constexpr int DIALOG_INFO = 0;
  static constexpr int DIALOG_WARNING = 1;
  static constexpr int DIALOG_ERROR = 2;
  static constexpr int DIALOG_YESNO = 3;
  static constexpr int DIALOG_YESNOCANCEL = 4;

  static constexpr int BUTTON_OK = 1;
  static constexpr int BUTTON_CANCEL = 2;
  static constexpr int BUTTON_YES = 4;
  static constexpr int BUTTON_NO = 8;

  using OnFinishMethod = std::function<void(int result)>;

  Dialog(int type, std::u16string_view title);

  /// "<br>" starts a new line. What follows a TAB is a web address, opened after OK or Yes.
  void SetText(std::u16string_view text);
  /// Replaces the type's own buttons; their results stay. No label may contain a comma.
  void SetButtons(std::vector<std::u16string> labels) { buttons_ = std::move(labels); }

  /// The device's box starts on its second button: for questions that the player never asked for.
  void StartOnNo() { focus_ = 1; }

  /// Waits for the answer. -1 when the box is a screen of the program.
  int Show() { return ShowSelection(); }
  int ShowSelection();
  /// `finished` gets the answer in either case.
  void Show(OnFinishMethod finished);

 private:
  std::optional<std::u16string> JoinedButtons() const;
  int Ask();
  void Start(OnFinishMethod finished);
  void OpenLink(int result) const;

  int type_, focus_ = 0;
  std::u16string title_, message_;
  std::optional<std::vector<std::u16string>> buttons_;
  std::u16string link_;
};

}  // namespace velmo::loom::inline ui
