#pragma once

#include <memory>
#include <vector>

#include "game/online/news/news_list.h"
#include "game/online/offer_wall/offerboard.h"
#include "game/state/services.h"

namespace game {

/// The online floor as the floors below see it. What is on offer follows from `OnlineSettings` and
/// the device; the shop, the play bonus and the choice of a language need neither. The application
/// owns it, and it is installed for as long as it lives.
class OnlineServices final : public Services {
 public:
  OnlineServices();
  ~OnlineServices() override;

  bool IsOnOffer(Offer offer) override;
  bool IsAdmobSale() override;

  void Init(std::span<const uint8_t> block) override;
  void FetchNews() override;
  void Start() override;
  void GoOffline() override;
  bool FailedToConnect() override;

  void DrawLanguageButton(Graphics& g, void (*onLanguageChanged)()) override;
  bool OnLanguageButtonTouch(TouchEvent& e) override;
  bool AcquireBalance() override;

  std::optional<Bytes> Write() override;
  Bytes WriteGame() override;
  void LoadGame(std::span<const uint8_t> block) override;
  void NewGame(bool carriedOver) override;
  void SendCoinLog(std::span<const MedalChange> log) override;

  std::unique_ptr<NewsBand> MakeNewsBand(NewsBand::Place place) override;
  std::shared_ptr<FormBase> MakeMedalShop() override;
  std::shared_ptr<FormBase> MakeMedalSourceMenu() override;
  std::shared_ptr<FormBase> MakeSupportForm(std::exception_ptr failure) override;
  void ShowOfferwall() override;
  std::shared_ptr<SurfaceBase> MakeBanner() override;

 private:
  std::vector<NewsEntry> news_;
  /// None where the device has no offer wall.
  std::unique_ptr<Offerboard> offerboard_;
};

}  // namespace game
