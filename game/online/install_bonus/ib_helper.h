#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "game/util/framework.h"
#include "javalib/bytes.h"

// The exchange with the maker's hub application, which counts the other games that are installed.
namespace game {

class Fields;

/// What the hub remembers of one of the maker's games; we only keep it for the next exchange.
struct GameAppliState {
  int32_t gid_ = 0, flag_ = 0;
};
void ListGameStates(Fields& fields, std::vector<GameAppliState>& states);

/// The hub's answer.
struct BonusItem {
  void ListFields(Fields& fields);

  int32_t gid_ = 0;
  int32_t bonusValue_ = 0;  // medals
  int64_t receivedTimeMillis_ = 0;
  int32_t state_ = 0;
  int32_t installDataGid_ = 0;  // the kind of bonus
  std::vector<GameAppliState> gameAppliStateList_;
};

struct IbResult {
  enum Response : int {
    RESPONSE_RESULT_OK = 0,
    RESPONSE_RESULT_USER_CANCELED = 1,
    RESPONSE_RESULT_ERROR = 2,
    RESPONSE_RESULT_BONUS_ALREADY_RECEIVED = 3,
    IBHELPER_BAD_RESPONSE = -1,
    IBHELPER_ACTIVITY_NOT_FOUND_EXCEPTION = -2,
    IBHELPER_USER_CANCELLED = -3,
    IBHELPER_UNKNOWN_INSTALL_BONUS_RESPONSE = -4,
    IBHELPER_UNKNOWN_ERROR = -5,
  };

  bool IsSuccess() const { return response_ == RESPONSE_RESULT_OK; }

  int response_ = RESPONSE_RESULT_OK;
  std::u16string message_;
  /// May come with any response.
  std::optional<BonusItem> bonus_;
};

class IbHelper {
 public:
  /// Waits until the player is back from the hub.
  static IbResult LaunchBonusFlow(std::span<const uint8_t> request);
  /// Raises for a code that is no number.
  static IbResult ReadAnswer(std::u16string_view code, std::u16string message,
                             const std::optional<std::u16string>& bonusData);
};

}  // namespace game
