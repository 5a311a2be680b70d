#include "framework/online/velmo_base.h"

#include <algorithm>
#include <limits>

#include "framework/io/stream_util.h"
#include "framework/online/notify_manager.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/byte_array_output_stream.h"

namespace velmo::loom {
namespace {

constexpr uint32_t kServiceFlags = 0xFFFF, kGameFlags = 0xFFFF0000;
constexpr int kVersion = 1;

/// Answers until the game has registered its own client.
class StandBy : public VelmoBase {
 public:
  void Save() override {}
  void SaveAll() override {}
};

/// Usage counts, kept by older versions.
void SkipCounters(InputStream& stream) {
  for (int count = StreamUtil::ReadByte(stream); count > 0; --count) {
    StreamUtil::ReadString(stream);
    StreamUtil::ReadLong(stream);
  }
}

}  // namespace

VelmoBase& VelmoBase::GetInstance() {
  if (VelmoBase* service = instance_) return *service;
  static StandBy stand_by;
  return stand_by;
}

void VelmoBase::Init(std::span<const uint8_t> data) {
  if (init_) return;
  if (!data.empty()) {
    const std::lock_guard guard(lock_);
    ByteArrayInputStream stream(data);
    const int version = StreamUtil::ReadByte(stream);
    userId_ = StreamUtil::ReadString(stream).value_or(u"");
    friendId_ = StreamUtil::ReadString(stream).value_or(u"");
    accountType_ = StreamUtil::ReadByte(stream);
    startCount_ = StreamUtil::ReadInt(stream);
    reserved_ = StreamUtil::ReadLong(stream);
    flags_ = StreamUtil::ReadUnsignedInt(stream);
    if (version >= 1) lastCoinTime_ = StreamUtil::ReadLong(stream);
    SkipCounters(stream);
    SkipCounters(stream);
    for (int count = StreamUtil::ReadInt(stream); count > 0; --count) {
      queue_.push_back(Request::Deserialize(stream));
    }
    OnLoad(stream);
  }
  {
    const std::lock_guard guard(lock_);
    if (startCount_ < std::numeric_limits<int32_t>::max()) ++startCount_;
  }
  init_ = true;
  Save();
}

Bytes VelmoBase::Write() {
  if (!init_) return {};
  ByteArrayOutputStream of_game;
  OnWrite(of_game);
  const std::lock_guard guard(lock_);
  ByteArrayOutputStream os;
  StreamUtil::WriteByte(os, kVersion);
  StreamUtil::WriteString(os, userId_);
  StreamUtil::WriteString(os, friendId_);
  StreamUtil::WriteByte(os, accountType_);
  StreamUtil::WriteInt(os, startCount_);
  StreamUtil::WriteLong(os, reserved_);
  StreamUtil::WriteInt(os, static_cast<int32_t>(flags_ & kServiceFlags));
  StreamUtil::WriteLong(os, lastCoinTime_);
  StreamUtil::WriteByte(os, 0);  // no usage counts
  StreamUtil::WriteByte(os, 0);
  StreamUtil::WriteInt(os, static_cast<int32_t>(queue_.size()));
  for (const Request& request : queue_) request.Serialize(os);
  StreamUtil::Write(os, of_game.ToByteArray());
  return os.ToByteArray();
}

Bytes VelmoBase::WriteGame() {
  ByteArrayOutputStream os;
  StreamUtil::WriteInt(os, static_cast<int32_t>(flags_ & kGameFlags));
  OnWriteGame(os);
  return os.ToByteArray();
}

void VelmoBase::LoadGame(std::span<const uint8_t> data) {
  if (!data.empty()) {
    ByteArrayInputStream stream(data);
    flags_ = StreamUtil::ReadUnsignedInt(stream) | (flags_ & kServiceFlags);
    OnLoadGame(stream);
  }
  StartPlaying();
}

void VelmoBase::NewGame(bool take) {
  flags_ &= kServiceFlags;
  OnNewGame(take);
  StartPlaying();
}

void VelmoBase::StartPlaying() {
  SetGameState(true);
}

void VelmoBase::SetGameState(bool playing) {
  if (isPlaying_.exchange(playing) == playing) return;
  NotifyManager* notifications = NotifyManager::GetInstance();
  if (playing && notifications) notifications->DoCancel();
}

void VelmoBase::SetReserveSave(bool all) {
  const int wanted = all ? 2 : 1;
  int reserved = reserveSave_;
  while (reserved < wanted && !reserveSave_.compare_exchange_weak(reserved, wanted)) {
  }
}

void VelmoBase::DoReservedSave() {
  if (!reserveSaveEnable_) return;
  const int reserved = reserveSave_.exchange(0);
  if (reserved == 1) Save();
  if (reserved == 2) SaveAll();
}

std::u16string VelmoBase::GetUserId() const {
  const std::lock_guard guard(lock_);
  return userId_;
}

std::u16string VelmoBase::GetFriendId() const {
  const std::lock_guard guard(lock_);
  return friendId_;
}

void VelmoBase::SetLogin(std::u16string userId, std::u16string friendId) {
  const std::lock_guard guard(lock_);
  userId_ = std::move(userId);
  friendId_ = std::move(friendId);
  login_ = true;
}

}  // namespace velmo::loom
