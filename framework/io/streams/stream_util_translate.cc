/*
 * Passes saved texts through a translation table as they are read, and in the editor collects the
 * texts that are written. ReadTranslate loads the table on first use and looks texts up in it;
 * WriteTranslate adds to the table and rewrites its file. Both work on the one `table` under
 * `tableLock`. Data streams reach the same two methods through the hook object, when
 * Config::SAVEDATA_LOCALIZE is on.
 */
#include <algorithm>
#include <atomic>
#include <memory>
#include <mutex>

#include "framework/io/files/storage.h"
#include "framework/io/streams/saved_text_table.h"
#include "framework/io/streams/stream_util.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "host/base/failures.h"
#include "host/base/text.h"
#include "host/files/files.h"
#include "host/files/packaged.h"
#include "javalib/jstring.h"
#include "javalib/numbers.h"
#include "javalib/saved_text_hook.h"
#include "javalib/string_ex.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

constexpr std::u16string_view kTableFile = u"translate_table.txt";
constexpr size_t kMaxText = 127;

std::atomic<bool> enabled = true;
std::mutex tableLock;
std::unique_ptr<SavedTextTable> table;  // made by whichever of reading and writing comes first

// Digits are ASCII ones: "2024" is refused and "Lv2024" passes. An empty text is refused too,
// because all_of holds for an empty range. The limit counts UTF-16 units, so 127 pass and 128
// don't.
bool IsTranslated(std::u16string_view text) {
  const auto isDigit = [](char16_t c) { return c >= u'0' && c <= u'9'; };
  return text.size() <= kMaxText && !std::ranges::all_of(text, isDigit) &&
         !text.starts_with(u"http://") && !text.starts_with(u"https://") &&
         !text.starts_with(u"GPA.");
}

/// Without a readable file there is nothing to translate.
SavedTextTable LoadTable() {
  try {
    const auto file = Storage::Read(Storage::MEDIA_RESOURCE, false, kTableFile);
    return file ? SavedTextTable(JString::New(*file)) : SavedTextTable();
  } catch (const std::exception& failure) {
    // The empty table returned after a failure is installed like a loaded one, so the read is not
    // tried again for later texts.
    host::Failures::Report("reading the table of saved texts", failure);
    return {};
  }
}

void LoadTableOnce() {
  {
    const std::lock_guard guard(tableLock);
    if (table) return;
  }
  // Without the lock: the UI thread may be reading a text itself.
  auto loaded = std::make_unique<SavedTextTable>(UiThread::Run(LoadTable));
  const std::lock_guard guard(tableLock);
  // Another thread may have installed a table while the lock was free; the first one stays, with
  // whatever it has collected, and this copy is dropped.
  if (!table) table = std::move(loaded);
}

/// Lets data streams translate their texts as `StreamUtil` does.
struct DataStreamTexts : SavedTextHook {
  // Registers during static initialization; the object has static storage, so the pointer stays
  // valid while the program runs.
  DataStreamTexts() { SavedTextHook::Set(this); }
  std::u16string OnRead(std::u16string text) override {
    if (!Config::SAVEDATA_LOCALIZE) return text;
    return *StreamUtil::ReadTranslate(std::move(text));
  }
  void OnWrite(std::u16string_view text) override {
    if (Config::SAVEDATA_LOCALIZE) StreamUtil::WriteTranslate(text);
  }
} dataStreamTexts;

}  // namespace

bool StreamUtil::TranslateEnable() {
  return enabled;
}

void StreamUtil::SetTranslateEnable(bool enable) {
  enabled = enable;
}

std::optional<std::u16string> StreamUtil::ReadTranslate(std::optional<std::u16string> s) {
  if (!enabled) return s;
  LoadTableOnce();
  if (!s || !IsTranslated(*s)) return s;
  const std::lock_guard guard(tableLock);
  // The table can't be null here: LoadTableOnce has set it, and nothing resets it afterwards.
  return table->Translate(*s);
}

void StreamUtil::WriteTranslate(std::optional<std::u16string_view> s) {
  if (!Config::LOOM_EDITOR || !enabled) return;
  // Held until the file is written, so two writers can't change the table during ToString or write
  // the file at once.
  const std::lock_guard guard(tableLock);
  if (!table) table = std::make_unique<SavedTextTable>();
  // Collect comes last because it may change the table; a refused text must not reach it.
  if (!s || !IsTranslated(*s) || !table->Collect(*s)) return;
  const std::u16string key = SavedTextTable::Escape(*s);
  // The length is that of the text before escaping, so it can differ from the length of the logged
  // key.
  Log::Info(JInteger::ToString(static_cast<int32_t>(s->size())) + u":" + key);
  const std::u16string path = u"Data/" + Config::ROOT_FOLDER + std::u16string(kTableFile);
  host::WriteFile(host::Packaged::Locate(host::ToUtf8(path)),
                  StringEx::GetBytes(table->ToString()));
}

}  // namespace velmo::loom
