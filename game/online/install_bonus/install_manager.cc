/*
 * Keeps the receipts of install bonuses as two blocks of a Property save, and writes the same
 * state into the request for the hub. Load and Write pass one set of field lists through Unpack
 * and Pack, so reading and writing share an order. Provisioning folds a granted bonus into that
 * state, and the two Enable methods answer from it.
 */
#include "game/online/install_bonus/install_manager.h"

#include <algorithm>
#include <array>

#include "framework/io/streams/stream_util.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/platform/time/clock_time.h"
#include "framework/settings/config.h"
#include "game/state/save/save_layout.h"
#include "game/util/fields.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/byte_array_output_stream.h"
#include "javalib/jcalendar.h"

namespace game {
namespace {

// END fixes how many blocks DefaultSave makes, which is more than the two named here. The
// positions are part of the saved format.
enum : int { INSTALLSAVEB_INSTALL_BONUS, INSTALLSAVEB_GAME_APPLI_STATE_LIST, INSTALLSAVEB_END = 4 };

// For the hub, which alone knows what they mean.
constexpr int LAYOUT_TYPE_ONEDAY_ONCE = 0, kStatus = 1;
constexpr std::array<std::array<int, 2>, 2> kRateTable{{{0, 500}, {100, 300}}};
constexpr std::u16string_view BONUS_NAME = u"ﾒﾀﾞﾙ";

Bytes Pack(auto list) {
  ByteArrayOutputStream os;
  Fields fields(os);
  list(fields);
  return os.ToByteArray();
}

void Unpack(std::span<const uint8_t> block, auto list) {
  // An empty block, as in a fresh save, leaves the fields at their defaults.
  if (block.empty()) return;
  ByteArrayInputStream stream(block);
  Fields fields(stream);
  list(fields);
}

// Each length goes before its contents. After the leading byte the integers are 2, then 2, 0, 500,
// then 2, 100, 300.
void WriteRateTable(OutputStream& os) {
  constexpr int kPresent = 0;
  StreamUtil::WriteByte(os, kPresent);
  StreamUtil::WriteInt(os, kRateTable.size());
  for (const auto& row : kRateTable) {
    StreamUtil::WriteInt(os, row.size());
    for (const int rate : row) StreamUtil::WriteInt(os, rate);
  }
}

int64_t GetNextDay0Hour(int64_t timeMillis) {
  JCalendar day = JCalendar::GetInstance();
  day.SetTimeInMillis(timeMillis);
  // The calendar carries a day past the end of the month over: 31 January plus one becomes 1
  // February.
  day.Set(day.Get(JCalendar::YEAR), day.Get(JCalendar::MONTH), day.Get(JCalendar::DATE) + 1, 0, 0,
          0);
  return day.GetTimeInMillis();
}

}  // namespace

Property InstallManager::DefaultSave() {
  return Property(std::vector<Property>(), {0}, std::vector<int64_t>(), {std::u16string()},
                  std::vector<std::optional<Bytes>>(INSTALLSAVEB_END, Bytes()));
}

// Reads or writes, depending on how the Fields was made; a change of order or width makes stored
// blocks unreadable.
void InstallManager::ListBonusState(Fields& fields) {
  fields.Byte(hasReceivedToday_).Long(lastReceivedTimeMillis_).Int(state_);
  ListReceipts(fields);
}

void InstallManager::ListReceipts(Fields& fields) {
  int count = static_cast<int>(installList_.size());
  fields.Short(count);
  // When loading, count now holds the stored number, and the list is sized to it before the loop
  // fills it. A negative count gives an empty list.
  if (fields.Loading()) installList_.assign(std::max(count, 0), {});
  for (InstallDataInfo& receipt : installList_) fields.Int(receipt.gid_).Long(receipt.gottenTime_);
}

InstallManager InstallManager::Load(std::span<const uint8_t> data) {
  InstallManager loaded;
  loaded.installSave_.Load(data);
  Unpack(SaveLayout::BlockOf(loaded.installSave_, INSTALLSAVEB_INSTALL_BONUS),
         [&](Fields& fields) { loaded.ListBonusState(fields); });
  Unpack(SaveLayout::BlockOf(loaded.installSave_, INSTALLSAVEB_GAME_APPLI_STATE_LIST),
         [&](Fields& fields) { ListGameStates(fields, loaded.gameAppliStateList_); });
  return loaded;
}

// Only these two blocks are packed anew; the others go back out as they were loaded.
Bytes InstallManager::Write() {
  installSave_.bins[INSTALLSAVEB_INSTALL_BONUS] =
      Pack([this](Fields& fields) { ListBonusState(fields); });
  installSave_.bins[INSTALLSAVEB_GAME_APPLI_STATE_LIST] =
      Pack([this](Fields& fields) { ListGameStates(fields, gameAppliStateList_); });
  return installSave_.ToByteArray();
}

Bytes InstallManager::WriteSendData(std::u16string_view objId) {
  return Pack([&](Fields& fields) {
    // Both os and fields write to this one stream, so the order of the statements is the order the
    // hub reads.
    OutputStream& os = fields.Out();
    StreamUtil::WriteString(os, objId);
    StreamUtil::WriteInt(os, Config::PID);
    StreamUtil::WriteString(os, VelmoPlugin::GetPackageName());
    WriteRateTable(os);
    StreamUtil::WriteString(os, BONUS_NAME);
    fields.Byte(hasReceivedToday_).Long(lastReceivedTimeMillis_);
    StreamUtil::WriteInt(os, LAYOUT_TYPE_ONEDAY_ONCE);
    StreamUtil::WriteByte(os, kStatus);
    StreamUtil::WriteInt(os, state_);
    StreamUtil::WriteInt(os, BONUS_MAX);
    ListReceipts(fields);
    ListGameStates(fields, gameAppliStateList_);
  });
}

void InstallManager::Provisioning(const BonusItem& item) {
  // An answer with an older time can't move the last receipt backwards.
  lastReceivedTimeMillis_ = std::max(lastReceivedTimeMillis_, item.receivedTimeMillis_);
  const auto isOurs = [](int state) { return state == STATE_NONE || state == STATE_RECEIVE; };
  // The state changes only when both the old and the new one are NONE or RECEIVE; a PROVISION on
  // either side leaves it alone.
  if (isOurs(state_) && isOurs(item.state_)) state_ = item.state_;
  if (EnableBonusItemData(item)) installList_.push_back({item.installDataGid_});
  // The line above makes sure that an entry of this kind exists, so the search can't end without
  // one. A kind received before just gets the new time.
  std::ranges::find(installList_, item.installDataGid_, &InstallDataInfo::gid_)->gottenTime_ =
      item.receivedTimeMillis_;
  gameAppliStateList_ = item.gameAppliStateList_;
}

bool InstallManager::HasReceived(int installDataGid) const {
  return std::ranges::count(installList_, installDataGid, &InstallDataInfo::gid_) > 0;
}

bool InstallManager::EnableTodayBonus() const {
  // Zero means that nothing was received yet and allows a bonus; a negative time refuses it.
  if (lastReceivedTimeMillis_ <= 0) return lastReceivedTimeMillis_ == 0;
  const int64_t now = ClockTime::GetTime();
  // After a receipt on 3 May at 22:00 this holds from the start of 4 May. A receipt that lies in
  // the future refuses until the clock has caught up.
  return lastReceivedTimeMillis_ < now && GetNextDay0Hour(lastReceivedTimeMillis_) <= now;
}

}  // namespace game
