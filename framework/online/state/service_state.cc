/*
 * Writes and reads the state that outlives a run, in two blocks: Write and Load handle the
 * service's, WriteGame and LoadGame the game's. Each block begins with the fields kept here and
 * ends with what the game's hooks add. Both draw on `flag_`, whose lower half is saved with the
 * service and whose upper half with the game. SetReserveSave only notes that a save is due, and
 * DoReservedSave carries it out later.
 */
#include "framework/online/state/service_state.h"

#include "framework/io/files/storage.h"
#include "framework/io/streams/stream_util.h"
#include "framework/online/device/notify_manager.h"
#include "framework/online/transport/wire.h"
#include "framework/util/log.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/byte_array_output_stream.h"

namespace velmo::loom {
namespace {

// Example: flags of 0x00030005 are saved as 0x00000005 in the service block and as 0x00030000 in
// the game's.
constexpr uint32_t kServiceFlags = 0x0000FFFF, kGameFlags = 0xFFFF0000;
// ReadBlock expects the coin time from version 1 on. In a block of version 0 the access counts
// follow the spare value directly.
constexpr int kVersionWithCoinTime = 1, kBlockVersion = kVersionWithCoinTime;

/// The next save replaces the block; support may still get an account out of this copy.
void KeepAside(std::span<const uint8_t> block) {
  // A failure here is only logged, so that Load can still return with the ids it rescued.
  try {
    Storage::Write(Storage::MEDIA_DATAFOLDER, true, ServiceState::DAMAGED_BLOCK_FILE, block);
  } catch (const std::exception& failure) {
    Log::Error(u"The damaged service block could not be kept", failure);
  }
}

void AskForBalance() {
  if (IOfferboard* offerboard = ServiceState::GetOfferboard()) offerboard->CallBalance();
}

}  // namespace

// A type other than ACCESSCOUNT_COMMON counts for the user.
void ServiceState::AccessCounter(int type, std::u16string_view name, int up, bool save) {
  (type == ACCESSCOUNT_COMMON ? accessCounter_ : userCounter_).Add(name, up);
  // The count is already in memory, so a failed save does not undo it and need not trouble the
  // caller.
  try {
    if (save) Save();
  } catch (const std::exception& failure) {
    Log::Info(u"A count waits for the next save", failure);
  }
}

void ServiceState::SetReserveSave(bool all) {
  Reserved nothing = Reserved::kNothing;
  if (all) {
    reserveSave_ = Reserved::kAll;
  } else {
    // Takes effect only if nothing is reserved, so a reserved kAll is not lowered to kSystem. On a
    // mismatch the call overwrites its first argument, which is why `nothing` is a variable.
    reserveSave_.compare_exchange_strong(nothing, Reserved::kSystem);
  }
}

void ServiceState::DoReservedSave() {
  // Tested before the exchange: while saving is disabled, the reservation stays for later.
  if (!reserveSaveEnable_) return;
  // Fetches and clears in one step, so a reservation made during the save below is kept for the
  // next call.
  const Reserved reserved = reserveSave_.exchange(Reserved::kNothing);
  if (reserved == Reserved::kSystem) Save();
  if (reserved == Reserved::kAll) SaveAll();
}

Bytes ServiceState::Write() {
  // Load ignores an empty block, so one written too early does no harm when it is read.
  if (!init_) return {};
  // First, since the game sets the flags that tell which of its blocks follow.
  ByteArrayOutputStream ofGame;
  OnWrite(ofGame);

  // The order of these writes is the format, and ReadBlock has to follow it step by step.
  ByteArrayOutputStream os;
  StreamUtil::WriteByte(os, kBlockVersion);
  wire::WriteText(os, GetUserId());
  wire::WriteText(os, GetFriendId());
  StreamUtil::WriteByte(os, static_cast<int>(accountType_.load()));
  StreamUtil::WriteInt(os, startCount_);
  StreamUtil::WriteLong(os, spare_);
  StreamUtil::WriteInt(os, static_cast<int32_t>(flag_ & kServiceFlags));
  StreamUtil::WriteLong(os, lastCoinTime_);
  accessCounter_.Serialize(os);
  userCounter_.Serialize(os);
  connectTaskList_.Serialize(os);
  StreamUtil::Write(os, ofGame.ToByteArray());
  return os.ToByteArray();
}

void ServiceState::Load(std::span<const uint8_t> data) {
  if (data.empty()) return;
  try {
    ByteArrayInputStream stream(data);
    ReadBlock(stream);
  } catch (const std::exception& failure) {
    Log::Error(u"The service block is damaged; only its ids are taken over", failure);
    // ReadBlock may have stopped anywhere, so the fields it did reach are reset along with the
    // others. The account type is left as it stands.
    ForgetAllButIds();
    KeepAside(data);
  }
}

void ServiceState::ReadBlock(InputStream& stream) {
  const int version = StreamUtil::ReadByte(stream);
  // The user id is stored before the friend id is read. If the block breaks off between them, the
  // user id is still rescued.
  SetIds(wire::ReadText(stream), {});
  SetIds(GetUserId(), wire::ReadText(stream));
  accountType_ = static_cast<AccountType>(StreamUtil::ReadByte(stream));
  startCount_ = StreamUtil::ReadInt(stream);
  spare_ = StreamUtil::ReadLong(stream);
  flag_ = StreamUtil::ReadUnsignedInt(stream);
  if (version >= kVersionWithCoinTime) lastCoinTime_ = StreamUtil::ReadLong(stream);
  accessCounter_.Deserialize(stream);
  userCounter_.Deserialize(stream);
  connectTaskList_.Deserialize(stream);
  // Last, because the game reads on from where the service's fields end.
  OnLoad(stream);
}

void ServiceState::ForgetAllButIds() {
  startCount_ = 0;
  spare_ = 0;
  flag_ = 0;
  lastCoinTime_ = 0;
  accessCounter_.Clear();
  userCounter_.Clear();
  connectTaskList_.Clear();
}

Bytes ServiceState::WriteGame() {
  ByteArrayOutputStream os;
  StreamUtil::WriteInt(os, static_cast<int32_t>(flag_ & kGameFlags));
  OnWriteGame(os);
  return os.ToByteArray();
}

void ServiceState::LoadGame(std::span<const uint8_t> data) {
  // Asked for even when there is no game block to read.
  AskForBalance();
  if (!data.empty()) {
    ByteArrayInputStream stream(data);
    const uint32_t ofGame = StreamUtil::ReadUnsignedInt(stream);
    // Clears the upper half first, or flags of the game played before would remain beside the
    // loaded ones. The service's half is not touched.
    Off(kGameFlags);
    On(ofGame);
    OnLoadGame(stream);
  }
  // An empty block leaves the game's flags alone but still counts as playing.
  SetGameState(true);
}

void ServiceState::NewGame(bool take) {
  AskForBalance();
  // Before the hook, so that flags which OnNewGame sets are not wiped again.
  Off(kGameFlags);
  OnNewGame(take);
  SetGameState(true);
}

void ServiceState::SetGameState(bool playing) {
  // The exchange returns the former state, so only a real change goes further: a second LoadGame
  // while playing does not cancel the notifications again.
  if (isPlaying_.exchange(playing) == playing) return;
  NotifyManager* notifications = NotifyManager::GetInstance();
  if (playing && notifications) notifications->DoCancel();
}

}  // namespace velmo::loom
