#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace game {

/// An advertiser's wall of offers, as a device provides it; the desktop has none. Calls only ask:
/// the answers come later as events. UI thread only.
class OfferWallSdk {
 public:
  /// A named place in the game at which the advertiser shows something.
  class Placement {
   public:
    virtual ~Placement() = default;
    virtual std::u16string GetName() const = 0;
    virtual bool IsContentAvailable() const = 0;
    virtual void RequestContent() = 0;
    virtual void ShowContent() = 0;
  };

  /// Something that the content wants of the game.
  class Request {
   public:
    virtual ~Request() = default;
    virtual void Completed() = 0;
  };

  class Events {
   public:
    using Text = std::u16string_view;
    virtual ~Events() = default;

    virtual void HandleOnConnectSuccess() = 0;
    virtual void HandlePlacementRequestSuccess(Placement& placement) = 0;
    virtual void HandlePlacementRequestFailure(Placement& placement, Text error) = 0;
    virtual void HandlePlacementContentReady(Placement& placement) = 0;
    virtual void HandlePlacementContentDismiss(Placement& placement) = 0;
    virtual void HandleOnPurchaseRequest(Request& request) = 0;
    virtual void HandleOnRewardRequest(Request& request) = 0;
    virtual void HandleGetCurrencyBalanceResponse(Text currencyName, int balance) = 0;
    virtual void HandleEarnedCurrency(Text currencyName, int amount) = 0;
    /// All that asks for no reaction: a failed connection, videos, the answers to spending.
    virtual void HandleNotice(Text event, Text details) = 0;
  };

  virtual ~OfferWallSdk() = default;

  /// None where the device has none.
  static OfferWallSdk* Get() { return installed_; }
  /// Before the application starts; the caller keeps it alive until that has ended.
  static void Install(OfferWallSdk* sdk) { installed_ = sdk; }

  /// None ends the events.
  virtual void SetEvents(Events* events) = 0;
  virtual void Connect(std::u16string_view key) = 0;
  virtual bool IsConnected() const = 0;
  virtual std::unique_ptr<Placement> CreatePlacement(std::u16string_view name) = 0;
  virtual void GetCurrencyBalance() = 0;
  virtual void SpendCurrency(int amount) = 0;
  virtual void ShowDefaultEarnedCurrencyAlert() = 0;
  /// Empty where it can't receive push messages. From any thread.
  virtual std::u16string GetPushKey() const = 0;

 private:
  static inline OfferWallSdk* installed_ = nullptr;
};

}  // namespace game
