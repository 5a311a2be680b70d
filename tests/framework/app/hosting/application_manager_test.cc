/*
 * Checks how a hosted game is kept apart from the program around it: its static fields are backed
 * up and put back, its key leads to its name, and its root folder and records are its own. The
 * suite registers one module, Puzzle, with a plugin and a class of static fields, and the tests
 * reach both through ApplicationManager.
 */
#include "framework/app/hosting/application_manager.h"

#include "framework/platform/records/record_store.h"
#include "tests/framework/app/application_fixture.h"

namespace velmo::loom {
namespace {

using testing::ElementsAre;

struct Settings {
  static inline int level = 1;
  static inline std::vector<int> scores{1, 2};
  static inline std::shared_ptr<int> shared = std::make_shared<int>(1);
};

class Puzzle : public IContainerPlugin {
 public:
  GamePlayData GetGamePlayData(std::span<const std::u16string> names) override {
    // Hands back the root folder as it stands during the call, so the test can see that it is
    // "Puzzle/" while the plugin runs and empty again afterwards. At least one name must be given.
    return {{names[0], std::any(Config::ROOT_FOLDER)}};
  }
  std::vector<uint8_t> GetEncryptionKey() override { return {1, 2, 3}; }
};

class ApplicationManagerTest : public ApplicationTest {
 protected:
  static void SetUpTestSuite() {
    CodeModule module("Puzzle");
    module.Add(TypeInfo::Of<Puzzle>("puzzle.Plugin").Derives<Puzzle, IContainerPlugin>());
    module.Add(TypeInfo::Of<Settings>("puzzle.Settings")
                   .Field("level", &Settings::level)
                   .Field("scores", &Settings::scores)
                   .Field("shared", &Settings::shared));
    CodeModule::Register(std::move(module));
  }
};

TEST_F(ApplicationManagerTest, AGameStartsAgainWithTheFieldsThatItHadAtFirst) {
  const CodeModule* puzzle = CodeModule::Load("Puzzle");
  // Holds only as long as nothing else in the same process has backed up Puzzle before.
  EXPECT_FALSE(ApplicationManager::CheckBackupedStaticFields(puzzle));
  ApplicationManager::BackupStaticFields(puzzle);
  EXPECT_TRUE(ApplicationManager::CheckBackupedStaticFields(puzzle));
  const std::shared_ptr<int> shared = Settings::shared;
  // The second round shows that a restore leaves the backup whole: had the restored vector shared
  // its elements with it, the 9 written now would come back.
  for (int i = 0; i < 2; ++i) {
    Settings::level = 9;
    Settings::scores[0] = 9;
    Settings::shared = nullptr;
    ApplicationManager::RestoreStaticFields(puzzle);
    EXPECT_EQ(Settings::level, 1);
    EXPECT_THAT(Settings::scores, ElementsAre(1, 2));
    // Compares the pointers, so the very object of the start must return and not a copy.
    EXPECT_EQ(Settings::shared, shared);
  }
}

TEST_F(ApplicationManagerTest, AHostedGamesDataStaysInItsOwnFolder) {
  ApplicationManager::RegisterEncryptionKey("Puzzle");
  EXPECT_EQ(ApplicationManager::SearchKeyAssembly(Bytes{1, 2, 3}), "Puzzle");
  // The beginning of a key is not enough; it must match whole.
  EXPECT_EQ(ApplicationManager::SearchKeyAssembly(Bytes{1, 2}), "");
  const std::u16string names[] = {u"folder"};
  const auto data = ApplicationManager::GetGamePlayData("Puzzle", names);
  EXPECT_EQ(std::any_cast<std::u16string>(data->at(u"folder")), u"Puzzle/");
  EXPECT_EQ(Config::ROOT_FOLDER, u"");
  EXPECT_FALSE(ApplicationManager::GetGamePlayData("Chess", names));

  // Two records, as a backup carries them.
  const Bytes records{0, 0, 0, 2, 0, 0, 0, 1, 7, 0, 0, 0, 2, 8, 9};
  ApplicationManager::WriteSystemRecord("Puzzle", records);
  EXPECT_EQ(ApplicationManager::ReadSystemRecord("Puzzle"), records);
  const Bytes cutShort{0, 0, 0, 2, 0, 0, 0, 1, 1, 0, 0, 0, 2, 2};
  EXPECT_THROW(ApplicationManager::WriteSystemRecord("Puzzle", cutShort), Exception);
  // The refused write has left the earlier records as they were.
  EXPECT_EQ(ApplicationManager::ReadSystemRecord("Puzzle"), records);
  RecordStore::Setup();
  // The program's own store is still empty, so the records went to Puzzle alone.
  EXPECT_EQ(RecordStore::OpenRecordStore(0).GetNumRecords(), 0);
}

}  // namespace
}  // namespace velmo::loom
