/*
 * Moves what the player has earned from the advertiser's account into a stored balance, and tracks
 * how showing an offer goes. The constructor connects; the success event reads the stored balance
 * and creates the placements, without which Show fails. A request then sets the state to Start,
 * and its answer to Disp or Failed. Dismissal sets it back to None and may ask for the
 * advertiser's balance, whose answer is added here and spent there.
 */
#include "game/online/offer_wall/offerboard.h"

#include <algorithm>

#include "framework/io/files/player_prefs.h"
#include "framework/util/log.h"
#include "javalib/numbers.h"
#include "javalib/ui_thread.h"

namespace game {
namespace {

constexpr std::u16string_view PREFS_KEY = u"_Offerboard";
/// The advertiser's own name for its wall, which is shown without further notice.
constexpr std::u16string_view kStockPlacement = u"offerwall_unit";

void Print(std::u16string_view event, std::u16string_view details) {
  Log::Info(std::u16string(u"[Offerboard] ").append(event).append(u": ").append(details));
}

}  // namespace

Offerboard::Offerboard(OfferWallSdk& sdk, std::u16string_view key, Names names)
    : sdk_(sdk), names_(std::move(names)) {
  // Set before connecting, so that the answer finds its receiver.
  sdk_.SetEvents(this);
  sdk_.Connect(key);
  ServiceState::SetOfferboard(this);
}

Offerboard::~Offerboard() {
  ServiceState::SetOfferboard(nullptr);
  sdk_.SetEvents(nullptr);
}

// Before the stored balance has been read, an answer would overwrite it.
void Offerboard::CallBalance() {
  // The flag is read on the UI thread too, where the connection event sets it, so a call from
  // another thread doesn't race with it.
  UiThread::Run([this] {
    if (initialize_) sdk_.GetCurrencyBalance();
  });
}

// The placement is null before the connection and for one whose name is empty. The state is then
// Failed at once, with no event to follow.
bool Offerboard::Show(Placement* placement) {
  const bool possible = sdk_.IsConnected() && placement;
  offerState_ = possible ? OfferState::Start : OfferState::Failed;
  if (possible) placement->RequestContent();
  return possible;
}

void Offerboard::SetBalance(int64_t balance) {
  // The sum comes in 64 bits, so it can't overflow before it is clamped: 2147483647 + 10 stays
  // 2147483647, and 5 - 8 becomes 0.
  balance_ = static_cast<int>(std::clamp<int64_t>(balance, 0, INT32_MAX));
  Print(u"Balance", JInteger::ToString(balance_));
  PlayerPrefs::SetInt(PREFS_KEY, balance_);
  try {
    PlayerPrefs::Save();
  } catch (const std::exception& failure) {
    // It counts all the same: left with the advertiser too, it would be paid again and again.
    Log::Info(u"storing the balance of the offer wall", failure);
  }
}

void Offerboard::HandleOnConnectSuccess() {
  // A repeated connection stops here; going on would read the balance again and replace placements
  // that may be in use.
  if (std::exchange(initialize_, true)) return;
  balance_ = PlayerPrefs::GetInt(PREFS_KEY);
  const auto create = [this](const std::u16string& name) {
    return name.empty() ? nullptr : sdk_.CreatePlacement(name);
  };
  offerwallPlacement_ = create(names_.offerwall);
  moviePlacement_ = create(names_.movie);
  freeMoviePlacement_ = create(names_.freeMovie);
}

void Offerboard::HandlePlacementRequestSuccess(Placement& placement) {
  const std::u16string name = placement.GetName();
  // An answer without content counts as a failure, so the state doesn't stay at Start.
  if (!placement.IsContentAvailable()) {
    HandlePlacementRequestFailure(placement, u"no content");
  } else if (name == names_.offerwall || name == names_.movie) {
    offerState_ = OfferState::Disp;
  } else if (name == kStockPlacement) {
    placement.ShowContent();
  }
}

void Offerboard::HandlePlacementRequestFailure(Placement& placement, Text error) {
  Print(u"Request for " + placement.GetName() + u" has failed", error);
  offerState_ = OfferState::Failed;
}

void Offerboard::HandlePlacementContentReady(Placement& placement) {
  if (placement.IsContentAvailable()) placement.ShowContent();
}

void Offerboard::HandlePlacementContentDismiss(Placement& /*placement*/) {
  offerState_ = OfferState::None;
  // A game that has a movie but no wall doesn't ask for a balance when the content closes.
  const bool movieOnly = names_.offerwall.empty() && !names_.movie.empty();
  if (!movieOnly) CallBalance();
}

// It counts before the spending is confirmed: better paid twice than never.
void Offerboard::HandleGetCurrencyBalanceResponse(Text /*currencyName*/, int balance) {
  AddBalance(balance);
  sdk_.SpendCurrency(balance);
}

void Offerboard::HandleEarnedCurrency(Text currencyName, int amount) {
  Print(u"Earned " + JInteger::ToString(amount), currencyName);
  sdk_.ShowDefaultEarnedCurrencyAlert();
}

void Offerboard::HandleNotice(Text event, Text details) {
  Print(event, details);
}

}  // namespace game
