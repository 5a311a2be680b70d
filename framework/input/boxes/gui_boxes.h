#pragma once

#include <atomic>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "framework/platform/boxes/dialog_buttons.h"
#include "host/device/scroll_area.h"
#include "host/gui/gui.h"

namespace velmo::loom {

/// Two boxes that the application draws itself, for builds whose device has none: a line of text to
/// enter, and a message with buttons. One is open at a time, and the game gets no pointer
/// meanwhile. UI thread only.
class GuiBoxes {
 public:
  /// None while there is no application, of which this is a base.
  static GuiBoxes* GetGuiBoxes() { return theBoxes_; }

  static constexpr int GUI_MODE_NONE = 0;
  static constexpr int GUI_MODE_INPUT = 1;
  static constexpr int GUI_MODE_DIALOG = 2;

  void StartGUI_Input(std::u16string_view title, std::u16string_view text, int mode,
                      std::u16string_view positive, std::u16string_view negative);
  /// `commands` are comma-separated labels; without any the type has its own, as in `Dialog`.
  void StartGUI_Dialog(int type, std::u16string_view title, std::u16string_view message,
                       std::u16string_view commands);

  int GuiMode() const { return guiMode_; }
  /// Lets a key act on the open box. True when no box is open any more.
  bool IsEndGUI();
  /// Closes whatever is open as the back key does.
  void CancelGUI_Dialog();

  void EndGUI_DialogButton(int result);
  void EndGUI_InputOK();
  void EndGUI_InputCancel();

  /// 0 while open; 1 or 2 for the text's OK and cancel; the result of the button for messages.
  int GetGUI_Result() const { return guiResult_; }
  const std::u16string& GetGUI_InputText() const { return text_; }
  /// Only the device's own boxes have several fields.
  std::optional<std::vector<std::u16string>> GetGUI_ResultTexts() const { return std::nullopt; }

 protected:
  GuiBoxes() { theBoxes_ = this; }
  virtual ~GuiBoxes() { theBoxes_ = nullptr; }

  /// Prepares the looks of the boxes for a scale.
  virtual void InitGUI(float scale);
  void DrawGUI();
  /// True when a key closed the open box in this call.
  bool UpdateGUI();

  host::TextStyle titleStyle_, messageStyle_, inputStyle_, buttonStyle_;

 private:
  void Open(int mode, std::u16string_view title, std::u16string_view text);
  void UpdateGUI_InputField();
  void UpdateGUI_Dialog();
  static bool IsBackPressed();
  void Select(int control);
  int SelectedResult() const;
  void DrawGUI_InputField(float scale);
  void DrawGUI_Dialog(float scale);
  void DrawMessage(const host::Area& box, const host::Area& at);
  void DrawButtons(const host::Area& box, float scale);
  static std::string ButtonName(int index);

  int guiMode_ = GUI_MODE_NONE;
  int guiResult_ = 0;
  int selected_ = 0;  // the text field, then the buttons; in a message a button's index
  bool resetFocus_ = false;
  std::u16string title_, text_;
  std::vector<DialogButton> buttons_;
  host::ScrollArea scroll_;

  static inline std::atomic<GuiBoxes*> theBoxes_ = nullptr;
};

}  // namespace velmo::loom
