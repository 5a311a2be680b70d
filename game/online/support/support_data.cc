/*
 * Packs stored saves into one block for support, and takes apart what comes back. Collect joins a
 * description of the device with the data that Pack reads for an id, where ids from 0 mean one
 * slot and negative ones a group. Check parses the same layout, or a bare game save, into a
 * Delivery without writing anything. Store then writes it and brings the system save in line.
 */
#include "game/online/support/support_data.h"

#include <algorithm>
#include <array>

#include "framework/io/files/scratch_pad.h"
#include "framework/online/velmo_base.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/platform/records/record_store.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "game/state/app_data.h"
#include "game/state/save/blocks.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/numbers.h"

namespace game {
namespace {

constexpr std::array<uint8_t, 4> kMark{'s', 'a', 'v', 'e'};
// Four bytes of mark, then '0', the type and the id, which is therefore at index 6.
constexpr size_t kHeadSize = 7;

RecordStore Saves() {
  return RecordStore::OpenRecordStore(AppData::RS_SYSTEM);
}

/// How many scratch pads stand for this id; the oldest handsets have one in place of the records.
int CountScratchPads(int id) {
  // Callers take 0 as the sign to use the record store instead.
  if (id == SupportData::kScratchPads) return 2;
  return id == SupportData::kAllRecords && Config::APPLI_TYPE == 0 ? 1 : 0;
}

std::vector<Bytes> ReadStored(int id) {
  if (id >= 0) return {Saves().ReadRecord(SupportData::RecordOf(id))};
  std::vector<Bytes> blocks;
  for (int pad = 0; pad < CountScratchPads(id); ++pad) {
    // A pad that cannot be read still adds an empty block, so the number of blocks stays what
    // Check expects for this id.
    blocks.push_back(
        ScratchPad::ReadByteArray(pad, 0, ScratchPad::GetSPSize(pad)).value_or(Bytes()));
  }
  // Blocks are empty here only if no pad stands for the id, so pads and records are not mixed.
  const int records = blocks.empty() ? Saves().GetNumRecords() : 0;
  for (int record = 0; record < records; ++record) blocks.push_back(Saves().ReadRecord(record));
  return blocks;
}

Bytes Pack(int id) {
  return MakeBlock([id](OutputStream& os) {
    StreamUtil::Write(os, kMark);
    for (const int byte : {int{'0'}, Config::APPLI_TYPE, id}) StreamUtil::WriteByte(os, byte);
    WriteBlocks(os, ReadStored(id));
  });
}

std::u16string GetSaveDataVersion() {
  try {
    Property save = AppData::DefaultGameSave();
    save.Load(Saves().ReadRecord(AppData::RSSYS_SAVE1));
    return JInteger::ToString(save.ints[AppData::SAVEI_SAVEDATA_VERSION]);
  } catch (const std::exception&) {
    return u"e";  // which is just what support wants to know
  }
}

/// Support's scripts expect these lines, also the one that comes twice.
std::u16string DescribeDevice() {
  const AppData& app = AppData::GetInstance();
  const auto& texts = app.sysSave_.strs;
  const std::u16string version = JInteger::ToString(AppData::APPLI_VERSION);
  const std::u16string errors = u"err=" + texts[AppData::SYSSAVES_ERROR];
  std::u16string info;
  for (const std::u16string& line :
       {u"dev=" + app.platform_, u"ver=" + version, errors, u"pkg=" + VelmoPlugin::GetPackageName(),
        u"ver" + version + u"," + GetSaveDataVersion(), errors,
        u"userId=" + VelmoBase::GetInstance().GetUserId(),
        u"islandName1=" + texts[AppData::SYSSAVES_SAVE1_NAME],
        u"islandName2=" + texts[AppData::SYSSAVES_SAVE2_NAME]}) {
    info += line + u"\n";
  }
  return info;
}

// A game without a head names no slot, so it goes to the record of the first save.
SupportData::Delivery CheckBareGame(std::span<const uint8_t> game) {
  const SlotEntry entry = DescribeGameSave(game);
  CheckGameSave(game);
  return {.games = {{AppData::RSSYS_SAVE1, Bytes(game.begin(), game.end()), entry}}};
}

SupportData::Delivery CheckAllRecords(const std::vector<Bytes>& records) {
  // Raises when there is no system record, before any game is looked at.
  SupportData::Delivery all{.systemSave = records.at(AppData::RSSYS_SYSSAVE)};
  CheckSystemSave(*all.systemSave);
  // A position in the list is also the record's number, as ReadStored adds them in order. Blocks
  // from RSSYS_END on are ignored, and a shorter list just brings fewer games.
  for (int i = AppData::RSSYS_SAVE1; i < std::min<int>(records.size(), AppData::RSSYS_END); ++i) {
    all.games.push_back({i, records[i], CheckGameSave(records[i])});
  }
  return all;
}

}  // namespace

// Splits the id into a slot and a flag: kFirstAutomaticSlot + 1 gives slot 1 and true.
int SupportData::RecordOf(int slotId) {
  return AppData::GameRecord(slotId % kFirstAutomaticSlot, slotId >= kFirstAutomaticSlot);
}

int64_t SupportData::SizeOf(int id) {
  // A failure counts as 0, so the list of saves still opens when the store cannot be read.
  // Negative record sizes count as 0 too.
  try {
    if (id >= 0) return std::max(Saves().GetRecordSize(RecordOf(id)), 0);
    int64_t size = 0;
    for (int pad = 0; pad < CountScratchPads(id); ++pad) size += ScratchPad::GetSPSize(pad);
    // Chooses between pads and records as ReadStored does, so the size matches what would be sent,
    // apart from the head and the framing of the blocks.
    const int records = CountScratchPads(id) == 0 ? Saves().GetNumRecords() : 0;
    for (int i = 0; i < records; ++i) size += std::max(Saves().GetRecordSize(i), 0);
    return size;
  } catch (const std::exception& failure) {
    Log::Info(u"measuring the saves for support", failure);
    return 0;
  }
}

SupportData::Upload SupportData::Collect(int id) {
  const std::u16string info = DescribeDevice();
  try {
    return {info, Pack(id)};
  } catch (const std::exception& failure) {
    // When a single slot cannot be read, all records are sent with a note of the failure. A group
    // has no wider one to fall back on, so its failure goes to the caller.
    if (id < 0) throw;
    return {info + u"\nfailed-read[" + Describe(failure) + u"]", Pack(kAllRecords)};
  }
}

SupportData::Delivery SupportData::Check(std::span<const uint8_t> received) {
  // The size is tested first, because taking the first four bytes needs that many to be there.
  if (received.size() < kHeadSize || !std::ranges::equal(received.first(kMark.size()), kMark)) {
    return CheckBareGame(received);
  }
  // The id was written as one byte, so the sign must be restored: -1 travels as 0xFF and would
  // otherwise read as 255.
  const int id = static_cast<int8_t>(received[kHeadSize - 1]);
  ByteArrayInputStream stream(received.subspan(kHeadSize));
  // The id only tells that this is a single game. Whatever slot it was sent from, it is stored as
  // the first save.
  if (id >= 0) {
    const Bytes game = ReadBlocks(stream, 1).front();
    return {.games = {{AppData::RSSYS_SAVE1, game, CheckGameSave(game)}}};
  }
  if (CountScratchPads(id) > 0) return {.scratchPads = ReadBlocks(stream, CountScratchPads(id))};
  if (id == kAllRecords) return CheckAllRecords(ReadBlocks(stream, Saves().GetNumRecords()));
  throw InvalidDataException(u"The received data is of the unknown kind " + JInteger::ToString(id));
}

// The games first: the system save tells of them.
void SupportData::Delivery::Store() const {
  for (int pad = 0; const Bytes& block : scratchPads) ScratchPad::WriteByteArray(pad++, 0, block);
  for (const Game& game : games) Saves().WriteRecord(game.record, game.data);
  if (systemSave) {
    Saves().WriteRecord(AppData::RSSYS_SYSSAVE, *systemSave);
    // Reloads the system save just written; otherwise SaveSystem below would put the old one from
    // memory back over it.
    AppData::GetInstance().LoadSystem();
  }
  // Comes after LoadSystem, so that the reload does not undo the new entries, and before
  // SaveSystem, which keeps them.
  for (const Game& game : games) game.entry.Write(game.record);
  AppData::GetInstance().SaveSystem();
}

// The pad is written before the system is loaded from it, so false can also mean that the write
// itself went through.
bool SupportData::ApplyToScratchPad(std::span<const uint8_t> received) {
  try {
    ScratchPad::WriteByteArray(0, 0, received);
    AppData::GetInstance().LoadSystem();
    return true;
  } catch (const std::exception& failure) {
    Log::Info(u"overwriting with recovery data", failure);
    return false;
  }
}

}  // namespace game
