/*
 * Saves and loads a change of medals through one list of fields, writing a count of -1 for absent
 * details so that they stay distinct from an empty list.
 */
#include "game/online/coin_log_record.h"

namespace game {

void CoinLogRecord::ListFields(Fields& fields) {
  constexpr int kNoParams = -1;
  int count = Params ? static_cast<int>(Params->size()) : kNoParams;
  fields.Int(Type, Before, After).Long(Time).Int(count);
  if (fields.Loading()) {
    // The limit of four bytes a detail is checked before the count is used to allocate.
    fields.CheckRange("the details of a change of medals", count, kNoParams,
                      fields.In().Available() / 4);
    count == kNoParams ? Params.reset() : void(Params.emplace(count));
  }
  if (!Params) return;
  for (int32_t& param : *Params) fields.Int(param);
}

}  // namespace game
