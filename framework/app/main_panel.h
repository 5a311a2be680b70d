#pragma once

#include <array>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "framework/platform/boxes/fep_panel.h"

namespace velmo::loom {

class Canvas;

namespace vfw::panel {

/// A text-entry panel that accepts only what the program can use: not empty, not too long, without
/// forbidden characters. It complains and asks again until the text is right or the player backs
/// out.
class MainPanel : public FepPanel {
 public:
  using Text = std::optional<std::u16string>;
  /// Receives the text, or nothing when the player backed out.
  using OnFinishMethod = std::function<void(const Text&)>;

  MainPanel() = default;
  /// `itemName` is what the player is asked for, in the complaint about an empty text.
  MainPanel(std::u16string_view label, std::u16string_view defaultText, int maxLength,
            int inputMode, std::u16string_view itemName = u"");

  /// Waits for the text. Not on the UI thread.
  virtual Text Show(Canvas* canvas);
  virtual void Show(Canvas* canvas, OnFinishMethod onFinish);
  void ReStart();

  void SetProhibition(std::u16string_view characters) { prohibition_ = characters; }
  void SetItemName(std::u16string_view name) { itemName_ = name; }
  /// An accepted text that was changed ends in a backspace, which keeps it from being translated.
  void SetEndMark(bool mark) { endMark_ = mark; }
  void SetTrim(bool trim) { trim_ = trim; }

  static bool IsSupportsLanguage();

 protected:
  void ComponentAction(const Component& component, int type, int param) override;

 private:
  /// What is wrong with the text, in words for the player; none when nothing is.
  Text FindComplaint(std::u16string_view text) const;
  bool IsTooLong(std::u16string_view text) const;
  std::u16string TooLongText() const;
  void Complain(std::u16string_view complaint);
  void Accept(const std::u16string& text);
  void End();

  std::shared_ptr<Label> lbl1;
  std::shared_ptr<TextBox> txtBox;
  std::shared_ptr<Button> btn, btn2;
  Canvas* bkCanvas_ = nullptr;
  int maxLength_ = 0;
  int maxWidth_ = 0;  // pixels, for languages whose letters differ in width
  std::u16string prohibition_ = u"/|<>";
  std::u16string itemName_ = u"名前";
  bool endMark_ = true;
  bool trim_ = false;
  int inputMode_ = TextBox::KANA;
  bool end_ = false;
  bool blocking_ = false;
  Text result_;
  std::u16string defaultText_;   // as the text box first showed it
  std::u16string originalText_;  // as the caller gave it
  std::array<Text, 4> bkSoftLabels_;
  OnFinishMethod onFinishMethod_;
};

}  // namespace vfw::panel

namespace panel {

/// The panel with the game's usual limits.
class MainPanel : public vfw::panel::MainPanel {
 public:
  MainPanel() = default;
  MainPanel(std::u16string_view label, std::u16string_view defaultText, int maxLength = 14)
      : vfw::panel::MainPanel(label, defaultText, maxLength, TextBox::KANA) {}
};

}  // namespace panel
}  // namespace velmo::loom
