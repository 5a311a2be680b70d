#pragma once

#include <array>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "framework/forms/library/library_form_base.h"
#include "framework/graphics/text/text_layout.h"
#include "framework/platform/boxes/dialog_buttons.h"

namespace velmo::loom {

/// A message box as a screen of the program, with the types and results of `Dialog`. It leaves the
/// stack one update after the player has decided.
class DialogForm : public LibraryFormBase {
 public:
  using OnFinishMethod = std::function<void(int result)>;

  static constexpr int RESULT_NONE = -99;  // not decided yet
  static constexpr int RESULT_BACK = -1;

  /// `commands` are comma-separated labels that replace the type's own; types without buttons of
  /// their own number them from 0.
  DialogForm(int type, std::u16string_view title, std::u16string_view message,
             const std::optional<std::u16string>& commands = {}, bool cmdsVertical = false);

  /// Puts a box on top of the screens, from any thread. `finished` gets its result once it has
  /// gone.
  static void Start(int type, std::u16string_view title, std::u16string_view message,
                    const std::optional<std::u16string>& commands, OnFinishMethod finished);
  /// No box is on top of the screens.
  static bool IsEnd();
  /// Of the box that was decided last.
  static int GetResult() { return dialogResult_; }
  int Result() const { return result_; }

  /// -1 computes the line space from the message.
  void ResizeWindow(int windowW, int windowH, int lineSpace);
  /// Off: the screens behind the box are not darkened.
  void SetDrawBG(bool draw) { bgDraw_ = draw; }
  /// Chooses the selected button.
  void Decide();
  void Back() { End(RESULT_BACK); }

  bool Init() override;
  bool Update() override;
  void Draw(Graphics& g) override;
  bool Finish() override;

 private:
  /// What the title bar and the buttons take of the window's height.
  int GetFrameHeight() const;
  void SetMessage(std::u16string message);
  void End(int result);

  void CountRemovePress();

  void DrawButtonColumn(Graphics& g, float left, float bottom) const;

  static inline int dialogResult_ = RESULT_NONE;

  const std::u16string title_;
  std::u16string message_;
  const std::vector<DialogButton> buttons_;
  const bool cmdsVertical_;
  int buttonWidth_ = 100;
  std::array<int, 2> windowSize_{};
  TextLayout textLay_{true, true};
  int result_ = RESULT_NONE;
  bool end_ = false;
  bool bgDraw_ = true;
  int removeCount_ = 0;  // presses that ask for a reset
  OnFinishMethod finished_;
};

}  // namespace velmo::loom
