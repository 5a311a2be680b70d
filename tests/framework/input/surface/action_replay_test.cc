/*
 * Checks that recorded input plays back from the saved games of the time of recording, and that
 * the player's own saves come back afterwards. Preferences choose between recording and playing,
 * Create and Init begin a run, and Start, called with a form, sets the mode going. Push then
 * records a frame and Pop hands one out. While a replay plays, the saves folder holds the replay's
 * saves and the player's are set aside until Restore or the next run.
 */
#include "framework/input/surface/action_replay.h"

#include <gmock/gmock.h>

#include "framework/input/form/form_base.h"
#include "framework/input/surface/replay_file.h"
#include "framework/io/files/player_prefs.h"
#include "framework/io/files/storage.h"
#include "host/base/text.h"
#include "host/input/input.h"
#include "javalib/exceptions.h"
#include "tests/framework/io/data_folder.h"

namespace velmo::loom {
namespace {

using Modes = ActionReplay::Modes;
using testing::ElementsAre;

// Has the same id as a plain FormBase(1), so only the type tells the title from the form behind
// it.
class TitleForm : public FormBase {
 public:
  TitleForm() : FormBase(1) {}
};

/// A run of the program with saved games of its own.
class ActionReplayTest : public DataFolderTest {
 protected:
  ActionReplayTest() { SetSave("1000", "mine"); }
  ~ActionReplayTest() override {
    // The preferences go before the replay is created again, so the next test doesn't begin with
    // this one's mode.
    for (const char16_t* key : {u"DEVCMD_REPLAY_RECORD", u"DEVCMD_REPLAY_PLAY"}) {
      PlayerPrefs::DeleteKey(key);
    }
    ActionReplay::Create();
  }

  static std::string SavesFolder() {
    return host::ToUtf8(Storage::GetFolder(Storage::MEDIA_RECORDSTORE));
  }
  static void SetSave(const std::string& name, const std::string& contents) {
    host::CreateFolder(SavesFolder());
    host::WriteFile(SavesFolder() + "/" + name, Bytes(contents.begin(), contents.end()));
  }
  static std::vector<std::string> Saves() {
    // Each save is given as "name:contents", so one comparison shows missing, extra and changed
    // files.
    std::vector<std::string> saves;
    for (const std::string& name : host::ListFiles(SavesFolder())) {
      const Bytes contents = host::ReadFile(SavesFolder() + "/" + name).value();
      saves.push_back(name + ":" + std::string(contents.begin(), contents.end()));
    }
    return saves;
  }
  // Stands for a start of the program: state in memory is made anew, while files and preferences
  // stay.
  static void Begin() {
    ActionReplay::Create();
    ActionReplay::Init();
  }
  static void Keep(const Bytes& replay) {
    host::CreateFolder(ActionReplay::Folder());
    host::WriteFile(ActionReplay::Folder() + "/run.bin", replay);
    PlayerPrefs::SetString(u"DEVCMD_REPLAY_PLAY", u"run");
  }
  // Builds a replay without recording it. Its only save, "2000", is one the player doesn't have,
  // so it is plain whose saves are in the folder.
  static Bytes Recorded(int frames) {
    ReplayFile file;
    for (int i = 0; i < frames; ++i) {
      file.records.push_back({.position = {static_cast<float>(i), 0, 0}});
    }
    file.saves.emplace_back("2000", Bytes{'r'});
    return file.Write();
  }
};

TEST_F(ActionReplayTest, PlaysWhatItRecordedFromTheSavesOfThatTime) {
  PlayerPrefs::SetString(u"DEVCMD_REPLAY_RECORD", u"on");
  Begin();
  EXPECT_EQ(ActionReplay::ActiveMode(), Modes::None);
  ActionReplay::Start(TitleForm());
  EXPECT_EQ(ActionReplay::ActiveMode(), Modes::Record);
  host::Input::ReportMouseMove({30, 40});
  host::Input::ReportMouseButton(1, true);
  host::Input::BeginFrame(0.05f);
  // The argument marks the frame as one to capture, and comes back as the record's capture.
  ActionReplay::Push(false);
  host::Input::ReportMouseButton(1, false);
  host::Input::BeginFrame(0.05f);
  ActionReplay::Push(true);
  Keep(ActionReplay::Save());

  // The saves change after the recording. Playing must bring back "mine" and hide 1001, which
  // didn't exist then.
  SetSave("1000", "newer");
  SetSave("1001", "new");
  PlayerPrefs::DeleteKey(u"DEVCMD_REPLAY_RECORD");
  Begin();
  ActionReplay::Start(TitleForm());
  EXPECT_EQ(ActionReplay::ActiveMode(), Modes::Play);
  EXPECT_THAT(Saves(), ElementsAre("1000:mine"));
  const auto first = ActionReplay::Pop();
  ASSERT_TRUE(first);
  EXPECT_EQ(first->position, (host::Vector3{30, 40, 0}));
  EXPECT_TRUE(first->button[1] && first->buttonDown[1]);
  // The first frame was pushed with false. A second one is still waiting, so the replay isn't
  // over.
  EXPECT_FALSE(first->capture || ActionReplay::IsOver());
  const auto second = ActionReplay::Pop();
  EXPECT_TRUE(second && second->buttonUp[1] && second->capture);
  EXPECT_FALSE(ActionReplay::Pop());
  EXPECT_TRUE(ActionReplay::IsOver());
  // A save written during playback belongs to the replay, so Restore drops it and brings back the
  // two newer ones.
  SetSave("1002", "played");
  ActionReplay::Restore();
  EXPECT_THAT(Saves(), ElementsAre("1000:newer", "1001:new"));
}

TEST_F(ActionReplayTest, TheNextRunBringsBackSavesThatACrashLeftAside) {
  Keep(Recorded(1));
  Begin();
  EXPECT_THAT(Saves(), ElementsAre("2000:r"));
  // Restore was not called, as after a crash. The next run has nothing to play, but finds the
  // saves that were set aside and puts them back.
  PlayerPrefs::DeleteKey(u"DEVCMD_REPLAY_PLAY");
  Begin();
  EXPECT_THAT(Saves(), ElementsAre("1000:mine"));
}

TEST_F(ActionReplayTest, DamagedReplaysLeaveTheSavesAlone) {
  const Bytes whole = Recorded(2);
  // Each length short of the whole is tried, from 0 to size - 1, so a cut at any byte must throw
  // before a save is touched.
  for (size_t length = 0; length < whole.size(); ++length) {
    EXPECT_THROW(ActionReplay::Load(std::span(whole).first(length)), Exception) << length;
  }
  // Save names become file names. Those that are empty or could lead out of the folder are refused
  // while loading.
  for (const char* name : {"../1000", "a/b", "", "..", "a\\b"}) {
    ReplayFile file;
    file.saves.emplace_back(name, Bytes{'x'});
    EXPECT_THROW(ActionReplay::Load(file.Write()), InvalidDataException) << name;
  }
  EXPECT_THAT(Saves(), ElementsAre("1000:mine"));
}

TEST_F(ActionReplayTest, OldReplaysBeginBehindTheTitle) {
  constexpr int kFrames = 12, kRecordSize = 23;
  // The old form is a count in four bytes, highest first, and then 23 bytes a frame: 4 + 12 * 23 =
  // 280 bytes. It carries no saves, so the player's stay in place.
  Bytes old{0, 0, 0, kFrames};
  old.resize(4 + kFrames * kRecordSize);
  old[4 + 20] = 1;  // the left button, in the first frame
  Keep(old);
  Begin();
  ActionReplay::Start(TitleForm());
  // At the title the replay waits: there is no record yet, but it isn't over either. Starting the
  // plain form sets it going.
  EXPECT_FALSE(ActionReplay::Pop() || ActionReplay::IsOver());
  ActionReplay::Start(FormBase(1));
  const auto first = ActionReplay::Pop();
  EXPECT_TRUE(first && first->button[0]);
  // The first record is already taken, so eleven more make up the twelve.
  for (int i = 1; i < kFrames; ++i) EXPECT_TRUE(ActionReplay::Pop());
  EXPECT_TRUE(ActionReplay::IsOver());
  EXPECT_THAT(Saves(), ElementsAre("1000:mine"));
}

}  // namespace
}  // namespace velmo::loom
