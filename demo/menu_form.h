#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "framework/forms/language_select_form.h"
#include "framework/forms/library_form_base.h"

namespace demo {

/// A window with a few buttons, above the island.
class MenuForm : public velmo::loom::LibraryFormBase {
 public:
  /// `startOver` makes a new island.
  explicit MenuForm(std::function<void()> startOver);

  bool Init() override;
  bool Update() override;
  void Draw(velmo::loom::Graphics& g) override;
  bool CheckMainWindow() override { return false; }

 private:
  struct Entry {
    std::u16string label;
    void (MenuForm::*choose)();
  };

  void Continue() { Pop(); }
  void ChooseLanguage();
  void TakeLanguage();
  void SwitchMusic();
  void AskToStartOver();
  void Leave();

  const std::vector<Entry> entries_;
  const std::function<void()> startOver_;
  std::shared_ptr<velmo::loom::LanguageSelectForm> languages_;  // while it is open
};

}  // namespace demo
