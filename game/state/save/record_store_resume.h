#pragma once

#include "framework/platform/records/record_store.h"
#include "game/util/framework.h"

// This game doesn't use it: nothing calls a `RecordStoreListener`.
namespace game {

/// For devices on which a record can't be written for lack of memory: lets the largest archives go,
/// one after the other, tries again after each, and loads them anew.
class RecordStoreResume : public RecordStoreListener {
 public:
  /// False when the last try failed too.
  bool OnWriteRecordError(DataOutputStream& dos, std::exception_ptr error) override;
};

}  // namespace game
