#include "framework/online/promotion/lineup_sources.h"

#include "framework/io/files/storage.h"
#include "framework/online/velmo_base.h"
#include "framework/settings/config.h"
#include "framework/settings/run_state.h"
#include "framework/settings/service_addresses.h"
#include "framework/util/log.h"
#include "host/base/text.h"
#include "host/files/files.h"

namespace velmo::loom::lineup_sources {
namespace {

std::u16string FileOf(std::u16string_view key) {
  return u"lineup/" + std::u16string(key);
}

/// No parts where there is no server to ask.
AnswerParts Ask(std::u16string_view mode, std::u16string_view name, std::u16string_view value) {
  const std::u16string script =
      ServiceAddresses::Join(VelmoBase::GetInstance().GetCommonServer(),
                             u"com/cgi/lineup.php" + VelmoBase::MakeQuery(u"mode", mode) +
                                 VelmoBase::MakeQuery(name, value));
  if (script.empty() || VelmoBase::OfflineMode()) return {};
  return VelmoBase::Connect(script, std::nullopt, true, false);
}

/// The path of a file among the package's sources; none where they aren't.
std::optional<std::string> SourcePath(std::u16string_view file) {
  if (!Config::LOOM_EDITOR) return std::nullopt;
  const std::string folder =
      host::ToUtf8(RunState::GetDataPath()) + "/../../../Resource/903res/lineup/";
  if (!host::FolderExists(folder)) return std::nullopt;
  return folder + host::ToUtf8(file);
}

void CopyToSources(const std::string& path, const Bytes& data) {
  host::WriteFile(path, data);
  Log::Info(u"<color=#00FFFF>[COPY] " + host::ToUtf16(path) + u"</color>");
}

}  // namespace

std::optional<JarInflater> OpenPackaged() {
  std::optional<Bytes> data = Storage::Read(Storage::MEDIA_RESOURCE, false, u"lineup.dat");
  if (!data) return std::nullopt;
  return JarInflater(*std::move(data));
}

void PutPreferences(std::u16string_view key, std::span<const uint8_t> data) {
  Storage::Write(Storage::MEDIA_DATAFOLDER, true, FileOf(key), data);
}

std::optional<Bytes> GetPreferences(std::u16string_view key) {
  return Storage::Read(Storage::MEDIA_DATAFOLDER, true, FileOf(key));
}

std::optional<Download> ConnectLineupList(std::u16string_view time) {
  if (!VelmoBase::IsUpdateLineup) return std::nullopt;
  AnswerParts parts = Ask(u"list", u"time", time);
  if (parts.empty()) return std::nullopt;
  if (parts.size() < 2) throw InvalidDataException(u"The list of lineups came without its time.");
  return Download{std::move(parts[0]), std::move(parts[1])};
}

Bytes ConnectLineupImage(std::u16string_view files) {
  AnswerParts parts = Ask(u"img", u"files", files);
  return parts.empty() ? Bytes() : std::move(parts.front());
}

void CopyListToSources(const Download& download) {
  const std::optional<std::string> path = SourcePath(kListFile);
  if (!path) return;
  if (host::ReadFile(*path) != download.list) CopyToSources(*path, download.list);
  host::WriteFile(SourcePath(kTimeFile).value(), download.time);
}

void CopyBannersToSources(const Lineups& lineups) {
  for (const auto& lineup : lineups) {
    const std::u16string name = lineup->GetFileName();
    const std::optional<std::string> path = SourcePath(name);
    if (!path || host::FileExists(*path)) continue;
    if (const Bytes banner = ConnectLineupImage(name); !banner.empty()) {
      CopyToSources(*path, banner);
    } else {
      Log::Info(u"<color=#FF0000>ラインナップの画像【" + name +
                u"】が開発サーバーに上がっていません。</color>");
    }
  }
}

}  // namespace velmo::loom::lineup_sources
