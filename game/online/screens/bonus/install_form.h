#pragma once

#include <memory>
#include <string>

#include "framework/forms/overlays/web_box.h"
#include "game/online/screens/worker.h"
#include "game/screens/base/my_form_base.h"

namespace game {

/// Covers the game while it deals with the maker's hub application. Every type takes a few steps
/// and closes by itself.
class InstallForm final : public MyFormBase {
 public:
  static constexpr int FORMID_INSTALL_BONUS = 905;
  enum Type : int {
    TYPE_INSTALL_BONUS,  // asks the hub for a bonus
    TYPE_NO_INSTALL,     // opens the page that tells how to get the hub
    TYPE_BOOT_WAIT,      // saves everything
    TYPE_WEB_VIEW,
  };

  explicit InstallForm(Type type = TYPE_INSTALL_BONUS);
  static std::shared_ptr<InstallForm> MakeInstallBootWait();
  static std::shared_ptr<InstallForm> CreateWeb(std::u16string url);

  bool Update() override;
  void Draw(Graphics& g) override;
  bool CheckMainWindow() override { return false; }
  std::u16string ToString() const override;

 private:
  void Begin();
  void End();
  void ShowPage();

  const Type type_;
  std::u16string url_;
  Worker worker_;
  std::unique_ptr<WebBox> web_;
};

}  // namespace game
