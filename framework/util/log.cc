/*
 * Passes messages on to the console, the failure reports, the listener and a text kept in the
 * preferences, and collects drawing statistics. Info prints and, given a failure, reports it;
 * Error calls Info and then tells the listener, so the listener comes last. The kept text is
 * touched in tasks on the UI thread. The recordings are plain containers without a lock, so they
 * need a single thread.
 */
#include "framework/util/log.h"

#include <atomic>

#include "framework/settings/config.h"
#include "framework/util/reflection/class_name.h"
#include "host/base/failures.h"
#include "host/base/log.h"
#include "host/base/text.h"
#include "host/files/preferences.h"
#include "javalib/exceptions.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

// Atomic, as one thread may set it while another logs. The log doesn't own the listener.
std::atomic<LogListener*> theListener = nullptr;
std::map<std::u16string, int32_t, std::less<>> drawCalls;
std::vector<Log::MeshLog> meshes;

constexpr char kNoPlace[] = "passed over";

/// The kind of a failure without "Exception" and "Error" at its end.
std::u16string ShortName(const std::exception& failure) {
  const auto* ours = dynamic_cast<const Exception*>(&failure);
  std::string_view name = ours ? ours->Name() : ClassName(typeid(failure));
  for (const std::string_view ending : {"Exception", "Error"}) {
    // FileErrorException loses both endings, FileExceptionError only the last, and a bare Error
    // leaves nothing.
    if (name.ends_with(ending)) name.remove_suffix(ending.size());
  }
  return std::u16string(name.begin(), name.end());
}

std::u16string Compose(std::u16string_view text, const std::exception& failure) {
  std::u16string message = ShortName(failure);
  if (!text.empty()) message.append(u":").append(text);
  return message;
}

void TellListener(const std::u16string& message) {
  // Read once, so the pointer tested is the one called even if it is replaced meanwhile.
  if (LogListener* listener = theListener) listener->OnRecvLog(message);
}

}  // namespace

void Log::Print(std::u16string_view text) {
  if (Config::PRINT) host::WriteLog(text);
}

std::u16string Log::Info(std::u16string_view text) {
  if (!text.empty()) Print(text);
  return std::u16string(text);
}
std::u16string Log::Info(std::u16string_view text, const std::exception& failure) {
  std::u16string message = Compose(text, failure);
  // Empty when the short name comes out as nothing and there is no text.
  if (!message.empty()) Print(message);
  // Print would ask too; asking here saves describing the failure for nothing.
  if (Config::PRINT) Print(Describe(failure));
  host::Failures::Report(text.empty() ? kNoPlace : host::ToUtf8(text), failure);
  return message;
}
void Log::Info(const std::exception& failure) {
  if (Config::PRINT) Print(Describe(failure));
  host::Failures::Report(kNoPlace, failure);
}

std::u16string Log::Error(std::u16string_view text) {
  std::u16string message = Info(text);
  TellListener(message);
  return message;
}
std::u16string Log::Error(std::u16string_view text, const std::exception& failure) {
  std::u16string message = Info(text, failure);
  TellListener(message);
  return message;
}
void Log::Error(const std::exception& failure) {
  Info(failure);
  // There is no text to send, so the listener gets the whole description.
  TellListener(Describe(failure));
}

void Log::SetListener(LogListener* listener) {
  theListener = listener;
}

void Log::Write(std::u16string_view text) {
  // Copies the text for the task. Reading, appending and storing happen in one go there, so two
  // threads can't lose each other's lines.
  UiThread::Run([line = std::u16string(text)]() mutable {
    if (!line.ends_with(u'\n')) line += u'\n';
    auto& store = host::Preferences::Get();
    store.Set(PREF_LOG, store.Find<std::u16string>(PREF_LOG).value_or(u"") + line);
    store.Save();
  });
  Info(text);
}

std::u16string Log::Read() {
  return UiThread::Run(
      [] { return host::Preferences::Get().Find<std::u16string>(PREF_LOG).value_or(u""); });
}

void Log::Delete() {
  UiThread::Run([] {
    host::Preferences::Get().Delete(PREF_LOG);
    host::Preferences::Get().Save();
  });
}

void Log::StartLogDrawCall() {
  drawCalls.clear();
  IsLoggingDrawCall = true;
}

void Log::AddLogDrawCall(std::u16string_view name, int32_t count) {
  const auto found = drawCalls.find(name);
  if (found != drawCalls.end()) {
    // Counts add up by name: 2 and then 3 for the same one make 5.
    found->second += count;
  } else {
    drawCalls.emplace(name, count);
  }
}
const std::map<std::u16string, int32_t, std::less<>>& Log::EndLogDrawCall() {
  IsLoggingDrawCall = false;
  // The live map and not a copy: the next start empties it.
  return drawCalls;
}

void Log::StartLogMesh() {
  meshes.clear();
  IsLoggingMesh = true;
}
void Log::AddLogMesh(std::u16string_view name, float x, float y, float z) {
  meshes.push_back({std::u16string(name), x, y, z});
}
const std::vector<Log::MeshLog>& Log::EndLogMesh() {
  IsLoggingMesh = false;
  return meshes;
}

}  // namespace velmo::loom
