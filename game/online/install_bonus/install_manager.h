#pragma once

#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

#include "framework/io/property/property.h"
#include "game/online/install_bonus/ib_helper.h"

namespace game {

/// Which bonuses for installing the maker's other games were received, and when. It is a block of
/// the service's state, and goes to the hub application with every request. UI thread only.
class InstallManager {
 public:
  enum State : int32_t { STATE_NONE = -1, STATE_RECEIVE = 0, STATE_PROVISION = 1 };
  /// The hub is told so; what it grants beyond is paid all the same.
  static constexpr int BONUS_MAX = 100;

  /// Raises for a damaged block.
  static InstallManager Load(std::span<const uint8_t> data);
  Bytes Write();
  /// The request to the hub; `objId` names the player's account.
  Bytes WriteSendData(std::u16string_view objId = u" ");

  /// Notes that a bonus was received.
  void Provisioning(const BonusItem& item);
  bool HasReceived(int installDataGid) const;
  /// Each kind of bonus is granted once.
  bool EnableBonusItemData(const BonusItem& item) const {
    return !HasReceived(item.installDataGid_);
  }
  /// Whether midnight has passed since the last one.
  bool EnableTodayBonus() const;

 private:
  struct InstallDataInfo {
    int32_t gid_ = 0;
    int64_t gottenTime_ = 0;
  };

  static Property DefaultSave();
  void ListBonusState(Fields& fields);
  void ListReceipts(Fields& fields);

  Property installSave_ = DefaultSave();
  int8_t hasReceivedToday_ = 1;  // 0 for yes; only the hub looks at it
  int64_t lastReceivedTimeMillis_ = 0;
  int32_t state_ = STATE_NONE;
  std::vector<InstallDataInfo> installList_;
  std::vector<GameAppliState> gameAppliStateList_;
};

}  // namespace game
