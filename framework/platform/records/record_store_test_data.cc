/*
 * Offers to fill an empty store 0 with ready-made files, at most once per run. OfferTestData
 * checks the conditions, loads the resource and compares its mark, then ReadFiles parses the rest
 * while the dialog is being set up. The files are written from the dialog's callback, and only
 * after a yes.
 */
#include <atomic>
#include <utility>

#include "framework/io/files/storage.h"
#include "framework/io/streams/stream_util.h"
#include "framework/platform/boxes/dialog.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/platform/records/record_store.h"
#include "framework/settings/config.h"
#include "host/base/text.h"
#include "host/files/files.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/exceptions.h"

// Test data is the word TEST, the number of files, and each file's name and contents, as the record
// store keeps them.

namespace velmo::loom {
namespace {

constexpr std::string_view kMark = "TEST";
constexpr std::u16string_view kTestDataFile = u"save.bin";

std::atomic<bool> wasAsked = false;

using Files = std::vector<std::pair<std::u16string, Bytes>>;

Files ReadFiles(std::span<const uint8_t> data) {
  ByteArrayInputStream stream(data);
  // The caller has compared the mark already; here it is just skipped.
  StreamUtil::Read(stream, static_cast<int32_t>(kMark.size()));
  Files files;
  // A count of 0 or less gives no files.
  for (int32_t count = StreamUtil::ReadInt(stream); count > 0; --count) {
    std::u16string name = StreamUtil::ReadString(stream).value_or(u"");
    Bytes contents = StreamUtil::Read(stream, true).value_or(Bytes());
    // One bad name rejects the data as a whole: the exception leaves before the dialog is shown,
    // so nothing has been written.
    if (!host::StaysBelow(host::ToUtf8(name))) {
      throw InvalidDataException(u"The test data has a file that can't be a record: " + name);
    }
    files.emplace_back(std::move(name), std::move(contents));
  }
  return files;
}

}  // namespace

void RecordStore::OfferTestData() const {
  if (!Config::DEBUG || Config::LOOM_EDITOR || rsId_ != 0 || wasAsked || GetNumRecords() > 0) {
    return;
  }
  // Two threads may both pass the test above, and the exchange lets one of them go on. The flag is
  // set before the data is read, so a missing or unmarked resource isn't looked for again in this
  // run.
  if (wasAsked.exchange(true)) return;
  const std::optional<Bytes> data = Storage::Read(Storage::MEDIA_RESOURCE, false, kTestDataFile);
  if (!data || data->size() < kMark.size() ||
      !std::equal(kMark.begin(), kMark.end(), data->begin())) {
    return;
  }
  Dialog dialog(Dialog::DIALOG_YESNO, u"確認");
  dialog.SetText(u"テストデータを使いますか？");
  // The callback holds storage_ and the files by value and not this, so it doesn't touch the
  // RecordStore when the answer comes.
  dialog.Show([storage = storage_, files = ReadFiles(*data)](int result) {
    if (result != Dialog::BUTTON_YES) return;
    for (const auto& [name, contents] : files) {
      UsesPreferences() ? VelmoPlugin::PutPreference(name, contents)
                        : storage->Write(name, contents);
    }
  });
}

}  // namespace velmo::loom
