#include "game/online/managers.h"

#include "game/online/offer_wall/offer_wall_sdk.h"

namespace game {

// Push messages travel by way of the advertiser.
MyNotify::MyNotify() {
  const OfferWallSdk* sdk = OfferWallSdk::Get();
  SetPushEnable(sdk && sdk->GetPushKey().find_first_not_of(u" \t\r\n") != std::u16string::npos);
}

}  // namespace game
