/*
 * Keeps the state of one recorded or replayed run and swaps the player's saved games for the
 * replay's while it lasts. Create settles the mode from the preferences, Init loads the named
 * replay, and the first Start makes the mode active. Pop takes records off the queue and Push
 * gathers new ones, which Save packs with the saved games. Apart from the modes, what the steps
 * share in memory is in run; the kept folder on disk tells Restore whether there is anything to
 * undo.
 */
#include "framework/input/surface/action_replay.h"

#include <deque>
#include <utility>

#include "framework/input/form/form_base.h"
#include "framework/input/kinput.h"
#include "framework/input/surface/replay_file.h"
#include "framework/io/files/player_prefs.h"
#include "framework/io/files/storage.h"
#include "framework/settings/config.h"
#include "framework/util/reflection/class_name.h"
#include "host/base/log.h"
#include "host/base/text.h"
#include "host/files/files.h"
#include "host/input/input.h"

namespace velmo::loom {
namespace {

constexpr float kNotch = 0.1f;  // of the wheel's axis

struct Run {
  ActionReplay::Modes reserved = ActionReplay::Modes::None;  // active from the first screen on
  bool started = false;
  bool capture = false;
  std::vector<ActionReplay::Record> recorded;
  std::deque<ActionReplay::Record> replay;  // what is still to be played
  bool old = false;                         // see `ReplayFile`
  bool waits = false;                       // an old replay, for the screen behind the title
};
Run run;

bool IsOn(std::u16string_view key) {
  return PlayerPrefs::GetString(key, u"off") == u"on";
}

/// The file of the replay that is to be played; empty for none.
std::string ReplayPath() {
  const std::string name = host::ToUtf8(PlayerPrefs::GetString(u"DEVCMD_REPLAY_PLAY"));
  return host::StaysBelow(name) ? ActionReplay::Folder() + "/" + name + ".bin" : "";
}

std::string SavesFolder() {
  return host::ToUtf8(Storage::GetFolder(Storage::MEDIA_RECORDSTORE));
}
/// Where the player's own saved games are during a replay. It exists only then, so a run that
/// crashes loses nothing.
std::string KeptFolder() {
  return SavesFolder() + "_before_replay";
}

bool IsBehindTitle(const FormBase& form) {
  const std::string_view name = ClassName(typeid(form));
  return name.find("Boot") == name.npos && name.find("Title") == name.npos;
}

}  // namespace

bool ActionReplay::IsCaptureEnable() {
  return run.capture;
}

bool ActionReplay::IsOver() {
  // A newer replay is over only in play mode, so a recording with its empty queue doesn't count as
  // over. An old one is over in either mode, but not while it still waits for the title to pass.
  return run.replay.empty() && (run.old ? !run.waits : mode_ == Modes::Play);
}

void ActionReplay::Create() {
  Restore();
  run = {};
  mode_ = Modes::None;
  // Recording wins when both are asked for. Init loads the named replay even then: a newer one for
  // its saved games, an old one to have its records copied into the new recording.
  RunState::ReplayMode = IsOn(u"DEVCMD_REPLAY_RECORD") ? Modes::Record
                         : CheckReplayFile()           ? Modes::Play
                                                       : Modes::None;
}

bool ActionReplay::CheckReplayFile() {
  const std::string path = ReplayPath();
  return !path.empty() && host::FileExists(path);
}

void ActionReplay::Init() {
  if (Mode() == Modes::None) return;
  Config::SHOW_MEM = Config::SHOW_DEBUG = Config::SHOW_FPS = Config::DEBUG = false;
  if (const auto data = host::ReadFile(ReplayPath())) Load(*data);
  run.reserved = Mode();
  // Only the saved games of a newer replay count while another one is recorded.
  if (Mode() == Modes::Record && !run.old) run.replay.clear();
  run.capture = IsOn(u"DEVCMD_REPLAY_CAPTURE");
}

void ActionReplay::Start(const FormBase& form) {
  if (run.waits && IsBehindTitle(form)) run.waits = false;
  // Later changes of the screen leave the mode alone.
  if (!std::exchange(run.started, true)) mode_ = run.reserved;
}

void ActionReplay::Push(bool capture) {
  // The front record is copied and stays queued. Only Pop moves on, so two calls without a Pop
  // between them record it twice.
  if (run.old && !run.waits && !run.replay.empty()) {
    run.recorded.push_back(run.replay.front());
    return;
  }
  const Record last = run.recorded.empty() ? Record() : run.recorded.back();
  const host::Vector2 position = host::Input::MousePosition();
  Record record{.position = {position.x, position.y, 0}, .wheel = KInput::GetMouseWheel()};
  // 0.3 on the axis makes 3 notches.
  record.scrollDelta.y = record.wheel / kNotch;
  record.capture = capture;
  for (size_t i = 0; i < record.button.size(); ++i) {
    record.button[i] = host::Input::IsMouseHeld(static_cast<int>(i));
    // Edges come from comparing with the record before: held as no, yes, yes, no gives down in the
    // second frame and up in the fourth.
    record.buttonDown[i] = record.button[i] && !last.button[i];
    record.buttonUp[i] = !record.button[i] && last.button[i];
  }
  run.recorded.push_back(record);
}

std::optional<ActionReplay::Record> ActionReplay::Pop() {
  // A waiting replay gives none too, but loses no record by it.
  if (run.waits || run.replay.empty()) return std::nullopt;
  const Record record = run.replay.front();
  run.replay.pop_front();
  return record;
}

std::vector<uint8_t> ActionReplay::Save() {
  ReplayFile file{.records = run.recorded};
  for (const std::string& name : host::ListFiles(SavesFolder())) {
    if (auto contents = host::ReadFile(SavesFolder() + "/" + name)) {
      file.saves.emplace_back(name, std::move(*contents));
    }
  }
  return file.Write();
}

void ActionReplay::Load(std::span<const uint8_t> data) {
  // Read before anything is changed, so an exception here leaves the run and the folders as they
  // were.
  const ReplayFile file = ReplayFile::Read(data);
  run.replay.assign(file.records.begin(), file.records.end());
  run.old = run.waits = file.old;
  if (file.old) return;
  // Saved games left by an earlier load must go first, or they would be kept as the player's own.
  Restore();
  // Created so that there is a folder to move even for a player without saved games; Restore needs
  // the moved one to know that a replay was here.
  host::CreateFolder(SavesFolder(), host::System::DataFolder());
  host::MoveFile(SavesFolder(), KeptFolder());
  host::CreateFolder(SavesFolder(), host::System::DataFolder());
  for (const auto& [name, contents] : file.saves) {
    host::WriteFile(SavesFolder() + "/" + name, contents);
  }
}

void ActionReplay::Restore() {
  // Without a kept folder the saved games are the player's own and must not be deleted.
  if (!host::FolderExists(KeptFolder())) return;
  host::DeleteFolder(SavesFolder());
  host::MoveFile(KeptFolder(), SavesFolder());
  host::WriteLog("The saved games from before the replay are back.");
}

}  // namespace velmo::loom
