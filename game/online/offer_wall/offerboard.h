#pragma once

#include <memory>
#include <string>

#include "framework/online/state/service_state.h"
#include "game/online/offer_wall/offer_wall_sdk.h"
#include "game/util/framework.h"

namespace game {

/// The game's side of the offer wall: how showing it goes, and the currency that the player has
/// earned there. That is moved from the advertiser's account into a balance which outlives the run,
/// and waits there until a screen turns it into medals. UI thread only.
class Offerboard final : public IOfferboard, private OfferWallSdk::Events {
 public:
  enum class OfferState { None, Start, Failed, Disp };
  /// Empty for a placement that the game doesn't have.
  struct Names {
    std::u16string offerwall, movie, freeMovie;
  };

  /// Starts connecting.
  Offerboard(OfferWallSdk& sdk, std::u16string_view key, Names names);
  ~Offerboard() override;
  Offerboard(const Offerboard&) = delete;
  Offerboard& operator=(const Offerboard&) = delete;

  // False when it can't even be asked for.
  bool ShowOffers() { return Show(offerwallPlacement_.get()); }
  bool ShowMovie() { return Show(moviePlacement_.get()); }
  bool ShowFreeMovie() { return Show(freeMoviePlacement_.get()); }
  OfferState GetOfferState() const { return offerState_; }

  /// Asks the advertiser what has been earned. From any thread.
  void CallBalance() override;
  /// 0 until the advertiser has been reached.
  int GetBalance() const { return balance_; }
  void AddBalance(int add) { SetBalance(int64_t{balance_} + add); }
  void SubBalance(int sub) { SetBalance(int64_t{balance_} - sub); }

 private:
  using Placement = OfferWallSdk::Placement;
  using Request = OfferWallSdk::Request;

  bool Show(Placement* placement);
  void SetBalance(int64_t balance);

  void HandleOnConnectSuccess() override;
  void HandlePlacementRequestSuccess(Placement& placement) override;
  void HandlePlacementRequestFailure(Placement& placement, Text error) override;
  void HandlePlacementContentReady(Placement& placement) override;
  void HandlePlacementContentDismiss(Placement& placement) override;
  void HandleOnPurchaseRequest(Request& request) override { request.Completed(); }
  void HandleOnRewardRequest(Request& request) override { request.Completed(); }
  void HandleGetCurrencyBalanceResponse(Text currencyName, int balance) override;
  void HandleEarnedCurrency(Text currencyName, int amount) override;
  void HandleNotice(Text event, Text details) override;

  OfferWallSdk& sdk_;
  const Names names_;
  std::unique_ptr<Placement> offerwallPlacement_, moviePlacement_, freeMoviePlacement_;
  bool initialize_ = false;
  int balance_ = 0;
  OfferState offerState_ = OfferState::None;
};

}  // namespace game
