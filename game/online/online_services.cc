#include "game/online/online_services.h"

#include "framework/graphics/graphics.h"
#include "game/online/screens/language_form.h"
#include "game/online/screens/openers.h"
#include "game/online/screens/screen_rows.h"

namespace game {

OnlineServices::OnlineServices() {
  SetOnlineScreenRows(GetOnlineScreenRows());
  Install(this);
}

OnlineServices::~OnlineServices() {
  Install(nullptr);
}

void OnlineServices::DrawLanguageButton(Graphics& g, void (*onLanguageChanged)()) {
  LanguageForm::DrawButton(g, onLanguageChanged, Graphics::ANCHOR_RIGHT | Graphics::ANCHOR_TOP);
}

bool OnlineServices::OnLanguageButtonTouch(TouchEvent& e) {
  return LanguageForm::OnButtonTouch(e);
}

std::shared_ptr<FormBase> OnlineServices::MakeMedalShop() {
  return CreateMedalShop(false);
}

std::shared_ptr<FormBase> OnlineServices::MakeMedalSourceMenu() {
  return CreateGetCoinChoice();
}

}  // namespace game
