#include "game/online/account/account_pages.h"

#include "framework/online/device/velmo_account.h"
#include "framework/settings/config.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/sub/sub_form.h"
#include "game/util/velmo_text.h"

namespace game {
namespace {

void EncipherRest(std::vector<Secret> secrets, Ciphers ciphers,
                  std::function<void(const Ciphers&)> then) {
  if (ciphers.size() == secrets.size()) return then(ciphers);
  const Secret next = secrets[ciphers.size()];
  VelmoAccount::Post(u"getEncKeyOpenSSL.php", {next.value, std::u16string(next.kind)},
                     [=](const std::u16string& answer) mutable {
                       if (answer.empty()) return ShowServerError(next.errorCode);
                       ciphers.push_back(answer);
                       EncipherRest(secrets, ciphers, then);
                     });
}

}  // namespace

void Encipher(std::vector<Secret> secrets, std::function<void(const Ciphers&)> then) {
  EncipherRest(std::move(secrets), {}, std::move(then));
}

void ShowServerError(std::u16string_view errorCode) {
  std::u16string text = VelmoText::LT(u"サーバーエラーが発生しました。");
  FormManager::GetInstance().Push(
      SubForm::MakeDialog(text.append(u"\n(").append(errorCode).append(u")")));
}

void OpenAccountPage(const std::u16string& base, const std::u16string& page) {
  if (!base.empty()) Canvas::OpenBrowser(base + page);
}

std::u16string GetProductId() {
  return Unit(Config::PID, false);
}

}  // namespace game
