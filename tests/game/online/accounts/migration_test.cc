#include "game/online/migration/migration.h"

#include "framework/online/velmo_base.h"
#include "game/online/screens/account/migration_form.h"
#include "game/online/support/travelling_records.h"
#include "tests/game/online/accounts/served_device.h"

namespace game {
namespace {

using namespace testing;

/// A screen that shows the button and the panel.
class Host : public MyFormBase {
 public:
  Host() : MyFormBase(AppData::FORMID_DEBUG) {}
  bool CheckMainWindow() override { return false; }
  bool Update() override { return Migration::GetInstance().Update(*this), true; }
  bool OnTouchEvent(TouchEvent& e) override { return Migration::OnTouchEvent(e); }
  void Draw(Graphics& g) override {
    // The panel's Draw decides whether the button is shown: only when it returns true is the
    // button drawn.
    if (Migration::GetInstance().Draw(g)) Migration::DrawButton(g, 120, 60);
  }
};

class MigrationTest : public ServedDeviceTest {
 protected:
  static Migration& migration() { return Migration::GetInstance(); }

  /// Answers what the server was given.
  std::string SendHome() {
    SaveAndGoToTitle(u"Home");
    server.On("migration.php", StandInAnswer::Ok("K7Q2"));
    Open(MigrationForm::CreateMigration());
    Play("ss");
    // The first request to the script starts the migration and carries the saves in its body.
    return *server.Requests("migration.php").at(0).body;
  }

  // Goes as far as typing the code. One script serves both steps, so the mode tells them apart:
  // "read" gets the data, anything else the completion. The handler keeps copies of both, as it is
  // called after this method has returned.
  void Receive(const std::string& data, StandInAnswer completion = StandInAnswer::Ok("1")) {
    server.On("migration.php", [=](const StandInRequest& request) {
      return request.Get("mode") == "read" ? StandInAnswer::Ok(data) : completion;
    });
    Open(MigrationForm::CreateMigration());
    Play("d");
    Type(u"K7Q2");
  }

  bool ReachTitle() {
    return WaitUntil([] { return PlayedGame::Top() == app().frmTitle_.get(); });
  }
};

TEST_F(MigrationTest, TheSavesAndThePlayersIdMoveToAnotherDevice) {
  const std::string data = SendHome();
  const Bytes saved = Record(AppData::RSSYS_SAVE1);
  // The same folder means the same device after a restart, so the started migration and its code
  // have to come from what was stored.
  StartDevice({.dataFolder = std::string(game->DataFolder())});
  EXPECT_TRUE(Migration::IsMigrationStarted());
  EXPECT_EQ(migration().Code(), u"K7Q2");

  // The other device first gets the ids 8000 and 8001, and later logins bring none. The 7001
  // expected below can therefore only have come with the saves.
  server.On("login.php", StandInAnswer::Ok("0\n1900000000000\n8000\n8001\n3"));
  StartDevice();
  SaveAndGoToTitle(u"Other");
  server.On("login.php", StandInAnswer::Ok("0\n1900000000000\n\n\n3"));
  Receive(data);
  ASSERT_TRUE(ReachTitle());
  EXPECT_THAT(Queries("migration.php"), ElementsAre("mode=read&pw=K7Q2", "mode=complete&pw=K7Q2"));
  EXPECT_TRUE(Record(AppData::RSSYS_SAVE1) == saved);
  EXPECT_EQ(SlotEntry::Read(AppData::RSSYS_SAVE1).name, u"Home");
  EXPECT_EQ(VelmoBase::GetInstance().GetUserId(), u"7001");
  EXPECT_FALSE(Migration::IsMigrationStarted());
  // The saves must be released again at the end, or the player could not go on saving.
  EXPECT_FALSE(app().AreSavesHeld());
}

TEST_F(MigrationTest, TheSavesAreStoredBeforeTheServerIsToldAndNoOldStateIsSavedOverThem) {
  const std::string data = SendHome();
  const Bytes saved = Record(AppData::RSSYS_SAVE1);
  StartDevice();  // whose own game is on the screen
  // The data is read well and only the report of its completion fails.
  Receive(data, StandInAnswer::Status(500));
  ASSERT_EQ(Top(), kMessage);
  const Bytes system = Record(AppData::RSSYS_SYSSAVE);
  // The system save is on the device already, although the server hasn't heard of it.
  EXPECT_THAT(data, HasSubstr(std::string(system.begin(), system.end())));

  // The old game is still in memory. Saving now must not put its state over the records that have
  // just arrived.
  VelmoBase::GetInstance().SaveAll();
  EXPECT_TRUE(Record(AppData::RSSYS_SYSSAVE) == system);
  Play("rs");
  ASSERT_TRUE(ReachTitle());
  // The same holds once the title is reached, after the report was given up.
  VelmoBase::GetInstance().SaveAll();
  EXPECT_TRUE(Record(AppData::RSSYS_SAVE1) == saved);
}

TEST_F(MigrationTest, WhatIsNoPairOfSavesChangesNothingAndIsNotReportedComplete) {
  SaveAndGoToTitle(u"Home");
  const Bytes system = Record(AppData::RSSYS_SYSSAVE), saved = Record(AppData::RSSYS_SAVE1);
  const std::string first = StandInServer::Block(std::string(system.begin(), system.end()));
  const std::string second = StandInServer::Block(std::string(saved.begin(), saved.end()));
  const std::string junk = StandInServer::Block("junk");
  // Nothing at all, one block where two are needed, a bad second block and a bad first one. In
  // each case both records have to stay as they were.
  for (const std::string& data : {std::string(), first, first + junk, junk + second}) {
    Receive(data);
    EXPECT_EQ(Top(), kMessage);
    EXPECT_TRUE(Record(AppData::RSSYS_SYSSAVE) == system && Record(AppData::RSSYS_SAVE1) == saved);
    Play("sb");
  }
  // One read for each of the four, and no "mode=complete", which would tell the server that the
  // data had arrived.
  EXPECT_THAT(Queries("migration.php"), AllOf(SizeIs(4), Each(StartsWith("mode=read"))));
}

TEST_F(MigrationTest, ThePanelShowsTheCodeAsksForTheStateNowAndThenAndCancels) {
  SaveAndGoToTitle(u"Home");
  const auto host = std::make_shared<Host>();
  Open(host);
  ASSERT_TRUE(game->ClickArea(3, 20180622));
  game->Look("migration-menu");
  server.On("migration.php", StandInAnswer::Ok("K7Q2"));
  Play("ss");
  game->Look("migration-panel");

  server.On("migration.php", StandInAnswer::Status(500));
  // No key is pressed here. The second request is the panel's own question about the state.
  ASSERT_TRUE(WaitUntil([&] { return Queries("migration.php").size() == 2; }));
  Settle();
  EXPECT_EQ(PlayedGame::Top(), host.get()) << "a check fails in silence";

  server.On("migration.php", StandInAnswer::Ok("-1"));
  // The first select leaves the migration running, as "no" is chosen. Below, "l" moves to the
  // other answer before the select.
  Play("bs");  // "no" is chosen at first
  EXPECT_TRUE(Migration::IsMigrationStarted());
  Play("bls");
  EXPECT_FALSE(Migration::IsMigrationStarted());
  EXPECT_THAT(Queries("migration.php"),
              ElementsAre("mode=start", "mode=state&pw=K7Q2", "mode=cancel&pw=K7Q2"));
}

}  // namespace
}  // namespace game
