#pragma once

#include "game/state/services.h"

namespace game {

/// The online floor as the floors below see it. The application owns it, and it is installed for as
/// long as it lives.
class OnlineServices final : public Services {
 public:
  OnlineServices();
  ~OnlineServices() override;

  void DrawLanguageButton(Graphics& g, void (*onLanguageChanged)()) override;
  bool OnLanguageButtonTouch(TouchEvent& e) override;
  std::shared_ptr<FormBase> MakeMedalShop() override;
  std::shared_ptr<FormBase> MakeMedalSourceMenu() override;
};

}  // namespace game
