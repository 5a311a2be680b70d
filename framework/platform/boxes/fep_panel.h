#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace velmo::loom {

/// What a text-entry panel is made of. The device places the parts itself, so their place and state
/// can be set but change nothing.
class Component {
 public:
  virtual ~Component() = default;
  virtual int GetWidth() const { return 240; }
  virtual int GetHeight() const { return 12; }
  void SetLocation(int /*x*/, int /*y*/) {}
};

class Label : public Component {
 public:
  Label() = default;
  explicit Label(std::u16string_view text);
  const std::u16string& GetText() const { return text_; }
  /// A label keeps its first text.
  void SetText(std::u16string_view /*text*/) {}

 private:
  std::u16string text_;
};

class TextBox : public Component {
 public:
  static constexpr int NUMBER = 0;
  static constexpr int ALPHA = 1;
  static constexpr int KANA = 2;
  static constexpr int DISPLAY_ANY = 0;
  static constexpr int DISPLAY_PASSWORD = 0;

  TextBox(std::u16string_view text, int columns, int rows, int mode);

  const std::u16string& GetText() const { return text_; }
  void SetText(std::u16string text) { text_ = std::move(text); }
  int GetInputMode() const { return mode_; }
  void SetInputMode(int mode) { mode_ = mode; }
  int GetMaxLength() const { return maxLength_; }
  void SetMaxLength(int length) { maxLength_ = length; }

 private:
  std::u16string text_;  // without the end mark of names
  int mode_ = KANA;
  int maxLength_ = 0;
};

class Button : public Component {
 public:
  explicit Button(std::u16string_view label);
  const std::u16string& GetLabel() const { return label_; }
  int GetWidth() const override { return 60; }
  void SetEnabled(bool /*enabled*/) {}

 private:
  std::u16string label_;
};

/// A panel in which the player enters a short text: a label, a text box, and a positive and a
/// negative button. The device shows it; while it does, the panel is the current one and the screen
/// manager polls it. Panels live in shared pointers.
class FepPanel : public std::enable_shared_from_this<FepPanel> {
 public:
  static constexpr int SOFT_KEY_1 = 0;
  static constexpr int SOFT_KEY_2 = 1;
  static constexpr int BUTTON_PRESSED = 1;
  static constexpr int SELECTION_CHANGED = 2;
  static constexpr int TEXT_CHANGED = 3;

  virtual ~FepPanel() = default;

  /// None while no text is entered.
  static std::shared_ptr<FepPanel> Current();

  void Add(std::shared_ptr<Label> label) { label_ = std::move(label); }
  void Add(std::shared_ptr<TextBox> text) { text_ = std::move(text); }
  /// The positive button first.
  void Add(std::shared_ptr<Button> button);

  /// Waits for the player's answer.
  void Show();
  void Start();
  /// True once the player has answered.
  bool Update();

  /// Half-width characters count 1, all others 2.
  static int GetStringLength(std::u16string_view text);

 protected:
  virtual void ComponentAction(const Component& component, int type, int param) = 0;

 private:
  void TakeAnswer(const std::optional<std::u16string>& positive,
                  const std::optional<std::u16string>& text);

  std::shared_ptr<Label> label_;
  std::shared_ptr<TextBox> text_;
  std::shared_ptr<Button> btn1_, btn2_;
};

}  // namespace velmo::loom
