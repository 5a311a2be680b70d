#include "game/online/account/account_pages.h"

#include "framework/online/transport/form_post.h"
#include "framework/settings/config.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/sub/sub_form.h"
#include "game/util/online_settings.h"
#include "game/util/velmo_text.h"
#include "host/program/program.h"

namespace game {
namespace {

void EncipherRest(std::vector<Secret> secrets, Ciphers ciphers,
                  std::function<void(const Ciphers&)> then) {
  if (ciphers.size() == secrets.size()) return then(ciphers);
  const Secret next = secrets[ciphers.size()];
  PostToAccountService(u"getEncKeyOpenSSL.php", {next.value, std::u16string(next.kind)},
                       [=](const std::u16string& answer) mutable {
                         if (answer.empty()) return ShowServerError(next.errorCode);
                         ciphers.push_back(answer);
                         EncipherRest(secrets, ciphers, then);
                       });
}

}  // namespace

void PostToAccountService(std::u16string_view script, const std::vector<std::u16string>& keys,
                          std::function<void(const std::u16string&)> then) {
  const FormPost post = FormPost::DoProcOnSrv(
      OnlineSettings::Address(Config::NUMB_SERVER, std::u16string(script)), keys);
  host::Program::AddRoutine([post, then = std::move(then)] {
    if (!post.IsDone()) return true;
    then(post.GetRetOfSrvProc());
    return false;
  });
}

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
