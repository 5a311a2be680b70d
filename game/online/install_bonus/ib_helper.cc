/*
 * Passes a request to the hub through the plugin and turns the code, message and data that come
 * back into an IbResult. LaunchBonusFlow waits for the plugin and leaves the decoding to
 * ReadAnswer, which loads the bonus through the field lists of BonusItem and ListGameStates. The
 * order in those lists is the record's layout.
 */
#include "game/online/install_bonus/ib_helper.h"

#include "framework/io/intent_util.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/util/log.h"
#include "game/util/fields.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/numbers.h"

namespace game {

void ListGameStates(Fields& fields, std::vector<GameAppliState>& states) {
  fields.List(states, [&](GameAppliState& game) { fields.Int(game.gid_, game.flag_); });
}

void BonusItem::ListFields(Fields& fields) {
  fields.Int(gid_, bonusValue_).Long(receivedTimeMillis_).Int(state_, installDataGid_);
  fields.Check("the medals of an install bonus", bonusValue_ >= 0);
  ListGameStates(fields, gameAppliStateList_);
}

IbResult IbHelper::LaunchBonusFlow(std::span<const uint8_t> request) {
  constexpr int REQUEST_CODE = 11000;
  const auto [code, message, bonusData] =
      VelmoPlugin::LaunchBonusFlow(IntentUtil::PackSendData(request), REQUEST_CODE);
  return ReadAnswer(code.value_or(u""), message.value_or(u""), bonusData);
}

IbResult IbHelper::ReadAnswer(std::u16string_view code, std::u16string message,
                              const std::optional<std::u16string>& bonusData) {
  // The code is parsed outside the try block, so a bad number reaches the caller, while unreadable
  // bonus data becomes a response of its own.
  IbResult result{JInteger::ParseInt(code), std::move(message), {}};
  if (!bonusData) return result;
  try {
    const Bytes record = IntentUtil::UnpackReceivedData(*bonusData);
    ByteArrayInputStream stream(record);
    Fields::Load(stream, result.bonus_.emplace());
    return result;
  } catch (const std::exception& failure) {
    Log::Info(u"Install bonus error: " + Describe(failure));
    // Built afresh, because the failed load may have left a half-filled bonus in result; the hub's
    // own code and message are dropped.
    return {IbResult::IBHELPER_BAD_RESPONSE, u"Failed to read install bonus data.", {}};
  }
}

}  // namespace game
