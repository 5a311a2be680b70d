#include "game/state/save/old_build.h"

#include <array>

#include "framework/platform/records/record_store.h"
#include "framework/platform/records/record_util.h"
#include "game/state/save/blocks.h"
#include "game/state/save/system_save.h"
#include "game/util/save_arrays.h"
#include "host/base/failures.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/jstring.h"

namespace game {
namespace {

using Layout = SaveLayout;

/// Reads on from a place in an old record.
class OldReader {
 public:
  OldReader(const Bytes& record, int offset) : stream_(record) { stream_.SetPosition(offset); }

  int32_t Int() { return StreamUtil::ReadIntLE(stream_); }
  int64_t Long() { return StreamUtil::ReadLongLE(stream_); }
  Bytes Block(int length) {
    if (length < 0) throw InvalidDataException(u"An old record has a block of less than nothing.");
    return *StreamUtil::Read(stream_, length);
  }
  /// With the zeros that fill it up.
  std::u16string Text() { return JString::New(Block(64)); }

 private:
  ByteArrayInputStream stream_;
};

void ConvertSettings(const Bytes& record, Property& save) {
  constexpr int kStart = 40, kInts = 24;
  // The old build listed each slot's automatic save before its manual one.
  constexpr std::array kDateItems{Layout::SYSSAVEI_AUTO1_DATE, Layout::SYSSAVEI_SAVE1_DATE,
                                  Layout::SYSSAVEI_AUTO2_DATE, Layout::SYSSAVEI_SAVE2_DATE};
  constexpr std::array kTextItems{0, 1, 6, 2, 7, 3, 8, 4, 9, 5, 10, 11};
  OldReader old(record, kStart);
  for (int i = 0; i < kInts; ++i) {
    const int date = i - Layout::SYSSAVEI_SAVE1_DATE;
    save.ints[date >= 0 && date < std::ssize(kDateItems) ? kDateItems[date] : i] = old.Int();
  }
  int& slot = save.ints[Layout::SYSSAVEI_CURRENT_SAVE];
  slot = slot > 1 ? 1 : 0;
  for (int64_t& score : save.lngs) score = old.Long();
  for (const int item : kTextItems) {
    std::u16string& text = save.strs[item] = old.Text();
    text.erase(text.find_last_not_of(u'\0') + 1);
  }
}

void ConvertCarryOver(const Bytes& record, Property& save) {
  constexpr int kLengths = 936, kBlocks = 984, kRoom = 256, kMastersLength = 32, kMasters = 6104;
  OldReader lengths(record, kLengths);
  for (int i = 0; i < Layout::SYSSAVEB_RESERVED_COUNT; ++i) {
    const int length = lengths.Int();
    save.bins[i] = i == Layout::SYSSAVEB_MASTER
                       ? OldReader(record, kMasters).Block(OldReader(record, kMastersLength).Int())
                       : OldReader(record, kBlocks + kRoom * i).Block(length);
  }
}

/// Of the one old record that was written as today's are: lists of numbers, texts and blocks.
Bytes ReadAccountBlock(const Bytes& record) {
  constexpr size_t kAccountBlock = 2;
  ByteArrayInputStream stream(record);
  for (const int width : {4, 8}) stream.Skip(SaveArrays::ReadCount(stream, width) * width);
  for (size_t texts = SaveArrays::ReadCount(stream, 4); texts > 0; --texts) {
    StreamUtil::ReadString(stream);
  }
  std::vector<Bytes> blocks(SaveArrays::ReadCount(stream, 4));
  for (Bytes& block : blocks) block = StreamUtil::Read(stream, true).value_or(Bytes());
  return blocks.at(kAccountBlock);
}

Bytes ConvertAccount(const Bytes& account) {
  // What the service's block has gained since, all of it still empty.
  constexpr std::array<uint8_t, 22> kTail{0, 0, 0, 0, 0, 0, 0, 0, 0, 6, 0,
                                          0, 0, 0, 0, 0, 0, 0, 0, 2, 0, 0};
  constexpr int kNumbers = 1 + 4 + 8 + 4;  // the kind of account, starts, a time and flags
  ByteArrayInputStream old(account);
  return MakeBlock([&](OutputStream& os) {
    StreamUtil::WriteByte(os, StreamUtil::ReadByte(old));      // the version
    StreamUtil::WriteString(os, StreamUtil::ReadString(old));  // the user's id
    StreamUtil::WriteString(os, StreamUtil::ReadString(old));  // the id for friends
    StreamUtil::Write(os, *StreamUtil::Read(old, kNumbers));
    StreamUtil::Write(os, kTail);
  });
}

Property ConvertGame(const Bytes& items, const Bytes& blocks) {
  constexpr int kEvents = 76, kEventCount = 539, kItems = 4388, kInts = 15, kBlockCount = 20;
  Property game = Layout::DefaultGameSave();
  OldReader events(items, kEvents);
  for (int i = 0; i < kEventCount; ++i) game.pros[Layout::SAVEP_EVENT_NUM].ints.Add(events.Int());

  OldReader old(items, kItems);
  for (int i = 0; i < Layout::SAVEI_END; ++i) game.ints[i] = i < kInts ? old.Int() : 0;
  game.ints[Layout::SAVEI_LOOM_VIERSION] = 0;
  game.ints[Layout::SAVEI_RESTORE_OLD_LOAD] = 1;
  game.lngs[Layout::SAVEL_MONEY] = old.Long();
  game.strs[Layout::SAVES_NAME] = old.Text();

  OldReader contents(blocks, 0);
  game.bins = {};
  for (int i = 0; i < kBlockCount; ++i) game.bins.Add(contents.Block(old.Int()));
  return game;
}

}  // namespace

OldBuild OldBuild::Convert(const Records& records, const Property& present) {
  constexpr std::array kGameRecords{Layout::RSSYS_AUTO1, Layout::RSSYS_SAVE1, Layout::RSSYS_AUTO2,
                                    Layout::RSSYS_SAVE2};
  const auto read = [&](const std::u16string& name) { return records(name).value_or(Bytes()); };
  OldBuild converted{present};
  if (const Bytes settings = read(u"CONFIGDATA"); !settings.empty()) {
    converted.systemSave = Layout::DefaultSystemSave();
    ConvertSettings(settings, converted.systemSave);
    ConvertCarryOver(settings, converted.systemSave);
  }
  if (const Bytes memo = read(u"MEMO_DATE"); !memo.empty()) {
    converted.systemSave.bins[Layout::SYSSAVEB_VELMO_SERVICE] =
        ConvertAccount(ReadAccountBlock(memo));
  }
  for (int slot = 0; slot < std::ssize(kGameRecords); ++slot) {
    const Bytes items = read(u"SAVEDATA" + JInteger::ToString(slot));
    const Bytes blocks = read(u"SAVEBINS" + JInteger::ToString(slot));
    if (items.empty() || blocks.empty()) continue;
    converted.games[kGameRecords[slot]] = ConvertGame(items, blocks);
  }
  return converted;
}

void SystemSave::RestorationData(bool force) {
  RestorationData(iOSsupport::RecordUtil::GetOldSave, force);
}

void SystemSave::RestorationData(const OldBuild::Records& records, bool force) {
  if (!force && SystemInt(SYSSAVEI_RESTORATION_DATA) != 0) return;
  try {
    OldBuild old = OldBuild::Convert(records, sysSave_);
    for (const auto& [record, game] : old.games) {
      RecordStore::WriteRecord(RS_SYSTEM, record, game.ToByteArray());
    }
    sysSave_ = std::move(old.systemSave);
  } catch (const std::exception& failure) {
    host::Failures::Report("taking over the old build's data", failure);
  }
  // Also after a failure: it would only fail again at every start.
  SystemInt(SYSSAVEI_RESTORATION_DATA) = 1;
  SaveSystem();
}

}  // namespace game
