/*
 * Lets one game reach the plug-ins, keys and system records of another. CallContainer carries each
 * request to the UI thread, makes the game's plug-in and holds a GameScope, which swaps the global
 * record folder and encryption key until the call ends. ReadSystemRecord packs a whole store into
 * one block of bytes, and WriteSystemRecord unpacks such a block. The keys sit in one locked map
 * by module name, filled by RegisterEncryptionKey.
 */
#include "framework/app/hosting/application_manager.h"
#include "framework/io/codecs/encrypter.h"
#include "framework/io/streams/stream_util.h"
#include "framework/platform/records/record_store.h"
#include "framework/settings/config.h"
#include "framework/util/exceptions.h"
#include "framework/util/log.h"
#include "framework/util/reflection/type_info.h"
#include "host/base/text.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/byte_array_output_stream.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

constexpr int kSystemStore = 0;

struct Keys {
  // Guards byModule and is not recursive: code that holds it must not call GetEncryptionKey or
  // RegisterEncryptionKey.
  std::mutex lock;
  std::map<std::string, Bytes, std::less<>> byModule;
};
Keys& TheKeys() {
  static Keys keys;
  return keys;
}

/// A new plug-in of a game; none, with a word in the log, when it has none. `kind` is its class
/// without the "I".
template <typename Plugin>
std::unique_ptr<Plugin> MakePlugin(std::string_view name, const std::u16string& kind) {
  const std::u16string game = host::ToUtf16(name);
  const std::u16string caller = u"[ApplicationManager.Get" + kind + u"] ";
  const CodeModule* module = CodeModule::Load(name);
  if (!module) {
    Log::Error(caller + u"アセンブリ " + game + u" の読み込みに失敗しました。");
    return nullptr;
  }
  const TypeInfo* type = module->FindDerived<Plugin>();
  std::unique_ptr<Plugin> plugin = type ? type->Create<Plugin>() : nullptr;
  // Covers both a module without such a class and a class that gave no object.
  if (!plugin) {
    Log::Info(caller + game + u" に I" + kind + u" を実装したクラスが見つかりません。");
  }
  return plugin;
}

/// A game's own folder and key, in place for as long as this lives.
class GameScope {
 public:
  GameScope(std::string_view name, const std::optional<Bytes>& key)
      : folder_(Config::ROOT_FOLDER), hasKey_(key.has_value()) {
    // For puzzle the folder becomes puzzle/, while an empty name or the main module uses the root
    // folder, which is empty.
    const bool hosted = !name.empty() && name != ApplicationManager::MAIN_MODULE;
    Config::ROOT_FOLDER = hosted ? host::ToUtf16(name) + u"/" : u"";
    // Must follow the change of ROOT_FOLDER, so that the record store is set up for the new
    // folder.
    RecordStore::Setup();
    if (key) Encrypter::PushEncryptionKey(*key);
  }
  ~GameScope() {
    // Pops only what the constructor pushed; without a key there is nothing to take back.
    if (hasKey_) Encrypter::PopEncryptionKey();
    Config::ROOT_FOLDER = folder_;
    // An exception that left a destructor would end the program, so a failure is only logged.
    try {
      RecordStore::Setup();
    } catch (const std::exception& failure) {
      Log::Error(u"The records' folder could not be opened again", failure);
    }
  }
  GameScope(const GameScope&) = delete;
  GameScope& operator=(const GameScope&) = delete;

 private:
  const std::u16string folder_;
  const bool hasKey_;
};

/// Asks a hosted game's plug-in on the UI thread, inside the game's own folder. None without one.
template <typename Call>
auto CallContainer(std::string_view name, Call call)
    -> std::optional<std::invoke_result_t<Call, IContainerPlugin&>> {
  using Result = std::optional<std::invoke_result_t<Call, IContainerPlugin&>>;
  return UiThread::Run([&]() -> Result {
    const auto plugin = MakePlugin<IContainerPlugin>(name, u"ContainerPlugin");
    // Returns before the scope exists, so a game without a plug-in causes no change of folder or
    // key.
    if (!plugin) return std::nullopt;
    // Lives until the result of the call has been built, and is undone as well when the call
    // throws.
    const GameScope scope(name, ApplicationManager::GetEncryptionKey(name));
    return call(*plugin);
  });
}

/// Old versions of a game may have saved with another one's key.
Bytes ReadWithAnyKey(std::u16string_view game, int record) {
  // Held for the whole search, because the loop uses the keys in place. They are tried in the
  // order of module names.
  const std::lock_guard guard(TheKeys().lock);
  for (const auto& [owner, key] : TheKeys().byModule) {
    try {
      Bytes data = RecordStore::OpenRecordStore(kSystemStore, game, key).ReadRecord(record);
      Log::Info(u"[ApplicationManager.ReadSystemRecord] " + std::u16string(game) + u"「" +
                host::ToUtf16(owner) + u"」の暗号化キーが適用されていました。");
      return data;
    } catch (const IllegalFileException&) {
      // The next key may fit.
    }
  }
  throw IllegalFileException(u"No key opens record " + host::ToUtf16(std::to_string(record)) +
                             u" of " + std::u16string(game) + u".");
}

/// Their count, then each with its length in front.
std::vector<Bytes> SplitRecords(std::span<const uint8_t> records) {
  // Two records of three and zero bytes arrive as the count 2, the length 3 with its bytes, then
  // the length 0.
  ByteArrayInputStream stream(records);
  const int count = StreamUtil::ReadInt(stream);
  std::vector<Bytes> parts;
  for (int i = 0; i < count; ++i) {
    // A record that reads as nothing becomes an empty one, so those after it keep their numbers.
    parts.push_back(StreamUtil::Read(stream, true).value_or(Bytes()));
  }
  return parts;
}

}  // namespace

void ApplicationManager::RegisterEncryptionKey(std::string_view name) {
  // A known key ends the call before a plug-in is made just to ask for it.
  if (name.empty() || GetEncryptionKey(name)) return;
  const auto plugin = MakePlugin<IContainerPlugin>(name, u"ContainerPlugin");
  if (plugin) RegisterEncryptionKey(name, plugin->GetEncryptionKey());
}

void ApplicationManager::RegisterEncryptionKey(std::string_view name, Bytes key) {
  if (name.empty()) return;
  const std::lock_guard guard(TheKeys().lock);
  // The first key of a name stays: emplace does nothing when the name exists, even if another
  // thread added it since the check in the other overload.
  TheKeys().byModule.emplace(name, std::move(key));
}

std::optional<Bytes> ApplicationManager::GetEncryptionKey(std::string_view name) {
  const std::lock_guard guard(TheKeys().lock);
  const auto found = TheKeys().byModule.find(name);
  if (found == TheKeys().byModule.end()) return std::nullopt;
  // A copy, so the caller can use it after the lock is released.
  return found->second;
}

std::string ApplicationManager::SearchKeyAssembly(std::span<const uint8_t> key) {
  const std::lock_guard guard(TheKeys().lock);
  for (const auto& [name, registered] : TheKeys().byModule) {
    // Length and bytes must both match. Among games that share a key, the first by name is
    // returned.
    if (std::ranges::equal(registered, key)) return name;
  }
  return "";
}

std::optional<IContainerPlugin::GamePlayData> ApplicationManager::GetGamePlayData(
    std::string_view name, std::span<const std::u16string> names) {
  return CallContainer(name,
                       [&](IContainerPlugin& plugin) { return plugin.GetGamePlayData(names); });
}

std::optional<Bytes> ApplicationManager::ReadSystemRecord(std::string_view name) {
  // The plug-in itself is not used, but a game without one still gives no result.
  return CallContainer(name, [&](IContainerPlugin&) {
    const std::u16string game = host::ToUtf16(name);
    const RecordStore store =
        RecordStore::OpenRecordStore(kSystemStore, game, GetEncryptionKey(name));
    ByteArrayOutputStream records;
    const int count = store.GetNumRecords();
    StreamUtil::WriteInt(records, count);
    for (int i = 0; i < count; ++i) {
      Bytes record;
      try {
        record = store.ReadRecord(i);
      } catch (const IllegalFileException&) {
        // Each record falls back by itself, so one store may mix records under different keys. If
        // no key fits, the exception ends the whole read.
        record = ReadWithAnyKey(game, i);
      }
      StreamUtil::Write(records, record, true);
    }
    return records.ToByteArray();
  });
}

void ApplicationManager::WriteSystemRecord(std::string_view name,
                                           std::span<const uint8_t> records) {
  CallContainer(name, [&](IContainerPlugin&) {
    // Records that were cut short must not replace a part of the good ones.
    const std::vector<Bytes> parts = SplitRecords(records);
    RecordStore store =
        RecordStore::OpenRecordStore(kSystemStore, host::ToUtf16(name), GetEncryptionKey(name));
    // Part i goes to record i. Three parts for a store of five write records 0 to 2 and leave the
    // other two alone.
    for (size_t i = 0; i < parts.size(); ++i) store.WriteRecord(static_cast<int>(i), parts[i]);
    // CallContainer wraps the result in an optional, which can't hold void, so the call has to
    // return something.
    return true;
  });
}

void ApplicationManager::InvokeRootPlugin(const std::function<void(IRootPlugin*)>& call) {
  // Tested on the caller's thread, before any folder changes.
  if (!call) throw ArgumentNullException(u"func");
  UiThread::Run([&] {
    const GameScope scope(MAIN_MODULE, std::nullopt);
    // Kept between calls and used only on the UI thread. When none is found, the next call tries
    // again, and this one passes null.
    static std::unique_ptr<IRootPlugin> plugin;
    if (!plugin) plugin = MakePlugin<IRootPlugin>(MAIN_MODULE, u"RootPlugin");
    call(plugin.get());
  });
}

}  // namespace velmo::loom
