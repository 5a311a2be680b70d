/*
 * Damages save files or makes the disk refuse writing, then checks that the player is told and
 * that no other game suffers. Every test works on its own folder, most often filled from one that
 * is prepared once. Damage is applied to a single record before the game starts; a bad disk is
 * switched on and off while a test runs. Comparing Saves before and after shows whether any file
 * changed, and the differing amounts of money tell which game was loaded.
 */
#include <fcntl.h>
#include <gmock/gmock.h>
#include <unistd.h>

#include <filesystem>
#include <map>

#include "game/island/player.h"
#include "game/screens/sub/openers.h"
#include "game/screens/title/slot_panel.h"
#include "game/state/app_data.h"
#include "host/files/files.h"
#include "tests/game/support/bad_disks.h"
#include "tests/game/support/played_island.h"
#include "tests/support/failures.h"
#include "tests/support/new_folder.h"

namespace game {
namespace {

using namespace testing;
using host::Key;
namespace fs = std::filesystem;

constexpr int64_t kHighScore = 4321;
constexpr std::array<int64_t, 2> kMoneyInSlot{1111, 2222};

AppData& App() {
  return AppData::GetInstance();
}

/// A data folder with a game in each slot, and a high score.
const std::string& UsedFolder() {
  // Built at the first use and shared by all later tests, which therefore copy it and must not
  // change it.
  static const std::string folder = [] {
    PlayedIsland game;
    game.StartNewGame();
    App().SetHighScore(kHighScore);
    for (const int slot : {0, 1}) {
      App().currentSaveSlot_ = slot;
      // Each slot gets its own amount before it is saved, so a game loaded from the wrong slot is
      // noticed.
      AppData::GetPlayer().purse_.money_ = kMoneyInSlot[slot];
      game.Save();
    }
    return game.DataFolder();
  }();
  return folder;
}

class TroubledSavesTest : public Test {
 protected:
  void CopyUsedFolder() const { fs::copy(UsedFolder(), folder_, fs::copy_options::recursive); }
  // Fits records of one digit: record 3 is the file 0003.
  std::string FileOf(int record) const { return folder_ + "/rs/000" + std::to_string(record); }

  /// All that the folder of the saves holds, by name.
  std::map<std::string, Bytes> Saves() const {
    std::map<std::string, Bytes> files;
    for (const std::string& name : host::ListFiles(folder_ + "/rs")) {
      files[name] = *host::ReadFile(folder_ + "/rs/" + name);
    }
    return files;
  }

  /// A message has to come, and is dismissed with those that follow it.
  static void BeTold(PlayedIsland& game) {
    game.WaitFor(SubForm::TYPE_DIALOG);
    game.Step(5);
    game.DismissTalks();
  }

  /// From the title's menu, which offers the manual save of the first slot.
  static void Choose(PlayedIsland& game, SaveChoice save) {
    game.Press(game.kSelect);
    if (save.slot == 1) game.Press(Key::kRight);
    if (save.kind == SaveChoice::kAutomatic) game.Press(Key::kUp);
    game.Press(game.kSelect);
    // For an automatic save the last press was enough. A manual one opens a menu first, which
    // needs one more press.
    if (save.kind == SaveChoice::kAutomatic) return;
    game.WaitFor(SubForm::TYPE_SAVE_MENU);
    game.Step(5);
    game.Press(game.kSelect);
  }

  // Loads the save into the running game, so the player at hand is replaced.
  static int64_t MoneyIn(int slot, bool automatic) {
    App().LoadGame(slot, automatic);
    return AppData::GetPlayer().GetMoney();
  }

  const std::string folder_ = MakeNewFolder("saves");
};

struct Damage {
  int record;
  const char* name;
  void (*apply)(Bytes&);
};

// Also names the tests, as in Flipped0, so the result must be unique within a suite and hold only
// letters and digits.
void PrintTo(const Damage& damage, std::ostream* out) {
  *out << damage.name << damage.record;
}

void FlipABit(Bytes& file) {
  // Needs a file that isn't empty. One changed bit leaves the length as it was, so only the
  // contents can give the damage away.
  file[file.size() / 2] ^= 1;
}
void CutShort(Bytes& file) {
  file.resize(file.size() / 2);
}
void Empty(Bytes& file) {
  file.clear();
}

class DamagedRecordTest : public TroubledSavesTest, public WithParamInterface<Damage> {
 protected:
  DamagedRecordTest() {
    CopyUsedFolder();
    Bytes file = *host::ReadFile(FileOf(GetParam().record));
    GetParam().apply(file);
    host::WriteFile(FileOf(GetParam().record), file);
    // Taken after the damage, so the tests can also demand that the damaged bytes are kept.
    before_ = Saves();
  }

  void ExpectAllOtherGamesWhole() const {
    for (const int slot : {0, 1}) {
      for (const bool automatic : {false, true}) {
        const int record = AppData::GameRecord(slot, automatic);
        // This holds for the damaged game too: a refused file must stay as it is. Only the checks
        // below skip it, since they need a readable game.
        EXPECT_EQ(host::ReadFile(FileOf(record)), before_.at(fs::path(FileOf(record)).filename()));
        if (record == GetParam().record) continue;
        const SaveChoice listed{slot, automatic ? SaveChoice::kAutomatic : SaveChoice::kManual};
        EXPECT_TRUE(listed.IsUsed());
        EXPECT_EQ(listed.Money(), kMoneyInSlot[slot]);
        EXPECT_EQ(MoneyIn(slot, automatic), kMoneyInSlot[slot]);
      }
    }
  }

  std::map<std::string, Bytes> before_;
};

using DamagedSystemSaveTest = DamagedRecordTest;
using DamagedGameTest = DamagedRecordTest;

TEST_P(DamagedSystemSaveTest, IsToldOfAtTheStartAndCostsNoGame) {
  PlayedIsland game({.dataFolder = folder_});
  BeTold(game);
  game.ReachTitle();
  // The damaged record is kept under another name, byte for byte, before a new one takes its
  // place.
  EXPECT_EQ(Saves()["damaged-system-save"], before_["0000"]);
  ExpectAllOtherGamesWhole();
}

// The two aliases turn one fixture into two suites, so that each can have its own list of damages.
INSTANTIATE_TEST_SUITE_P(, DamagedSystemSaveTest,
                         Values(Damage{0, "Flipped", FlipABit}, Damage{0, "Empty", Empty}),
                         PrintToStringParamName());

TEST_P(DamagedGameTest, IsRefusedWithAMessageAndCostsNothingElse) {
  const int record = GetParam().record;
  PlayedIsland game({.dataFolder = folder_});
  game.ReachTitle();
  Choose(game, {(record - AppData::RSSYS_SAVE1) % AppData::SAVE_SLOTS,
                record >= AppData::RSSYS_AUTO1 ? SaveChoice::kAutomatic : SaveChoice::kManual});
  BeTold(game);
  ExpectFailure("starting a game");
  // The refusal leads back to the title and doesn't end the program.
  EXPECT_TRUE(game.ShowsForm(AppData::FORMID_TITLE));
  EXPECT_EQ(App().GetHighScore(), kHighScore);
  ExpectAllOtherGamesWhole();
}

INSTANTIATE_TEST_SUITE_P(, DamagedGameTest,
                         Values(Damage{1, "Flipped", FlipABit}, Damage{2, "Cut", CutShort},
                                Damage{3, "Empty", Empty}, Damage{4, "Flipped", FlipABit}),
                         PrintToStringParamName());

/// Takes the log while it lives. Through a pipe, since no file can be written on a full disk.
class LogListener {
 public:
  LogListener() {
    // Without O_NONBLOCK, Heard would wait forever on an empty pipe, since its writing end stays
    // open.
    if (pipe2(ends_.data(), O_NONBLOCK) != 0) throw std::runtime_error("Can't make a pipe");
    dup2(ends_[1], STDERR_FILENO);
  }
  ~LogListener() {
    // Standard error gets its old target back before the descriptors are closed.
    dup2(before_, STDERR_FILENO);
    for (const int descriptor : {before_, ends_[0], ends_[1]}) close(descriptor);
  }

  std::string Heard() const {
    std::string text(1 << 16, '\0');
    // An empty pipe makes read return -1, which becomes an empty text. What has been read is gone
    // from the pipe, so a second call gives only what came later.
    text.resize(std::max<ssize_t>(read(ends_[0], text.data(), text.size()), 0));
    return text;
  }

 private:
  // Initialised before the constructor's body redirects standard error, so it still refers to the
  // old target.
  const int before_ = dup(STDERR_FILENO);
  std::array<int, 2> ends_{};
};

enum class Disk { Full, ReadOnly };

void PrintTo(Disk disk, std::ostream* out) {
  *out << (disk == Disk::Full ? "Full" : "ReadOnly");
}

class BadDiskTest : public TroubledSavesTest, public WithParamInterface<Disk> {
 protected:
  void SpoilDisk() {
    // The casts give both branches the same type. The chosen object spoils the disk for as long as
    // it lives, and MendDisk ends it.
    GetParam() == Disk::Full ? void(full_.emplace(0)) : void(readOnly_.emplace(folder_));
  }
  void MendDisk() {
    full_.reset();
    readOnly_.reset();
  }
  static const char* Reason() {
    // These are the system's texts for EFBIG and EACCES, so a full disk shows itself here as a
    // limit on file size.
    return GetParam() == Disk::Full ? "File too large" : "Permission denied";
  }

  static void PassAnAutomaticSave(PlayedIsland& game) {
    // Sets the clock to 7:59 and lets it run on through the moment at which the game saves by
    // itself.
    game.SetClock(7, 59);
    game.Step(10);
  }

  /// What the device's boxes said until the program ended by itself.
  std::string StartInVain() {
    // Declared before the game, so it outlives it and standard error is restored last.
    const LogListener log;
    SpoilDisk();
    PlayedGame game({.dataFolder = folder_});
    EXPECT_TRUE(game.StepUntil([&game] { return game.HasQuit(); }, 40));
    MendDisk();
    ExpectFailure(Reason());
    return log.Heard();
  }

  std::optional<FullDisk> full_;
  std::optional<ReadOnlyFolder> readOnly_;
};

TEST_P(BadDiskTest, ThePlayerIsToldPlaysOnAndSavesOnceItIsMended) {
  CopyUsedFolder();
  const auto before = Saves();
  SpoilDisk();
  PlayedIsland game({.dataFolder = folder_});
  BeTold(game);
  game.ContinueGame();
  // Differs from both prepared amounts, so a 7 found later can only come from this run.
  AppData::GetPlayer().purse_.money_ = 7;

  PassAnAutomaticSave(game);
  BeTold(game);
  PassAnAutomaticSave(game);
  EXPECT_TRUE(game.ShowsForm(AppData::FORMID_GAME)) << "once is enough";

  game.Open(CreateSaveScreen());
  EXPECT_EQ(App().saveLine_, 6) << "the writing of the record";
  MendDisk();
  game.Look("save_failed_" + PrintToString(GetParam()));
  game.Press(game.kSelect);
  ExpectFailure(Reason());
  // None of the failed attempts may have touched a file, not even by leaving a partly written one.
  EXPECT_EQ(Saves(), before);
  EXPECT_EQ(SaveChoice{}.Money(), kMoneyInSlot[0]);

  PassAnAutomaticSave(game);
  // The manual record is read here. It held 1111 a moment ago and must have the 7 now that saving
  // works.
  EXPECT_EQ(MoneyIn(0, false), 7);
}

TEST_P(BadDiskTest, AFirstStartSaysWhyItEndsAndLeavesNoHarm) {
  EXPECT_THAT(StartInVain(), ContainsRegex("The game cannot start.*(disk full|allow storage)"));
  // The same folder on a mended disk must start normally, so the failed start can't have left
  // anything that stops it.
  PlayedIsland game({.dataFolder = folder_});
  game.ReachTitle();
}

TEST_P(BadDiskTest, ADamagedSystemSaveStaysUntilItCanBePutAside) {
  CopyUsedFolder();
  host::WriteFile(FileOf(0), Bytes(40, 7));
  const auto before = Saves();
  EXPECT_THAT(StartInVain(), HasSubstr("The game cannot start"));
  // As the damaged record can't be put aside, it must not be overwritten either, and no new file
  // may appear.
  EXPECT_EQ(Saves(), before);
}

INSTANTIATE_TEST_SUITE_P(, BadDiskTest, Values(Disk::Full, Disk::ReadOnly),
                         PrintToStringParamName());

}  // namespace
}  // namespace game
