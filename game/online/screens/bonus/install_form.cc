/*
 * Runs one short errand per type while covering the game: asking for a bonus, opening a site,
 * saving, or showing a page. Update calls Begin when update_ is 1, and later calls End as soon as
 * the worker is not running. Types that start no worker therefore get to End without a wait. End
 * can push a further form of the saving type when a bonus has been granted.
 */
#include "game/online/screens/bonus/install_form.h"

#include "framework/graphics/graphics.h"
#include "framework/online/device/velmo_club.h"
#include "game/online/install_bonus/bonus_flow.h"
#include "game/online/velmo_service.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/sub/storing.h"
#include "game/screens/sub/widgets.h"
#include "game/ui/surface/game_view.h"

namespace game {

InstallForm::InstallForm(Type type) : MyFormBase(FORMID_INSTALL_BONUS), type_(type) {}

std::shared_ptr<InstallForm> InstallForm::MakeInstallBootWait() {
  return std::make_shared<InstallForm>(TYPE_BOOT_WAIT);
}

std::shared_ptr<InstallForm> InstallForm::CreateWeb(std::u16string url) {
  auto form = std::make_shared<InstallForm>(TYPE_WEB_VIEW);
  form->url_ = std::move(url);
  return form;
}

std::u16string InstallForm::ToString() const {
  return u"InstallForm:" + Unit(type_, false);
}

bool InstallForm::Update() {
  MyFormBase::Update();
  // CheckMainWindow returns false, and the form has the other forms drawn from here instead.
  formMan_->DrawAllForms();
  if (update_ == 1) {
    Begin();
  } else if (worker_.GetState() != Worker::THSTATE_RUN) {
    End();
  }
  return true;
}

void InstallForm::Begin() {
  if (type_ == TYPE_INSTALL_BONUS) {
    // The device may end the game while the hub is in front.
    StoreOrTell(*this, [this] {
      // Saving comes before the worker starts, so that the progress is stored by the time
      // LaunchBonusFlow runs.
      VelmoService::GetInstance().SaveAll();
      worker_.Start(LaunchBonusFlow);
    });
  }
  if (type_ == TYPE_NO_INSTALL && !Canvas::OpenBrowser(VelmoClub::SITE_URL())) {
    Push(u"通信に失敗しました");
  }
  if (type_ == TYPE_WEB_VIEW) ShowPage();
}

void InstallForm::End() {
  VelmoService& service = VelmoService::GetInstance();
  if (type_ == TYPE_BOOT_WAIT) StoreOrTell(*this, [&] { service.SaveAll(); });
  // EnableTodayBonus is called only after the worker has succeeded. Its result decides whether a
  // second form follows, which saves everything in its own End.
  if (worker_.TakeState() == Worker::THSTATE_SUCCESS && service.install_.EnableTodayBonus()) {
    Push(MakeInstallBootWait());
  }
  // web_ is set only by ShowPage, so it is null for the other types.
  if (web_) web_->Dispose();
  Pop();
}

void InstallForm::ShowPage() {
  // Multiplying before dividing keeps the whole numbers exact enough, as 95 / 100 alone would be
  // 0. A view of 240 by 400 gives a page of 228 by 320 at 6, 40.
  const int width = ViewWidth() * 95 / 100, height = ViewHeight() * 80 / 100;
  web_ = std::make_unique<WebBox>([] {});
  web_->LoadUrl(url_);
  web_->SetViewRect(view_, (ViewWidth() - width) / 2, (ViewHeight() - height) / 2, width, height);
}

void InstallForm::Draw(Graphics& g) {
  MyFormBase::Draw(g);
  const bool busy = type_ == TYPE_BOOT_WAIT || worker_.GetState() != Worker::THSTATE_NONE;
  if (busy && Active()) formMan_->DrawLoading(g, 128, Graphics::BLACK, u"Loading");
}

}  // namespace game
