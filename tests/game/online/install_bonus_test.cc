/*
 * Checks the install bonus from its stored and sent bytes up to the screens that pay it out. The
 * first tests feed InstallManager and IbHelper directly and compare bytes or results. The later
 * ones play the forms with key scripts and then look at the top form, the stock of gold and the
 * date of the first save slot, which shows whether a save was made. A last test sends a coin log
 * record through its streams and back.
 */
#include "framework/io/intent_util.h"
#include "framework/io/streams/stream_util.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/platform/time/clock_time.h"
#include "framework/settings/config.h"
#include "game/data/promotion/install.h"
#include "game/online/coin_log_record.h"
#include "game/online/install_bonus/bonus_flow.h"
#include "game/online/screens/bonus/install_form.h"
#include "game/online/screens/openers.h"
#include "game/online/velmo_service.h"
#include "game/screens/base/form_manager.h"
#include "game/ui/surface/game_view.h"
#include "game/util/online_settings.h"
#include "host/device/desktop_device.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/byte_array_output_stream.h"
#include "javalib/jthread.h"
#include "tests/game/online/service_settings.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

using InstallBonusTest = SubScreenTest;

// In milliseconds; 86,400,000 still fits the int in which it is computed.
constexpr int64_t kDay = 24 * 3600 * 1000;

// While it lives, the device claims to have each application but the one named "absent".
struct Phone : host::DesktopDevice {
  Phone() { Set(this); }
  ~Phone() override { Set(nullptr); }
  bool IsInstalledApplication(const std::u16string& name) override { return name != u"absent"; }
};

void WriteInts(OutputStream& os, std::initializer_list<int> values) {
  for (const int value : values) StreamUtil::WriteInt(os, value);
}

BonusItem MakeBonus(int kind, int64_t time) {
  return {3, 150, time, InstallManager::STATE_RECEIVE, kind, {{8, 1}}};
}

TEST_F(InstallBonusTest, TheRequestHoldsWhatWasReceivedAndStored) {
  InstallManager manager;
  manager.Provisioning(MakeBonus(5, 2000));
  manager.Provisioning(MakeBonus(6, 500));
  manager.Provisioning(MakeBonus(6, 1000));

  ByteArrayOutputStream os;
  StreamUtil::WriteString(os, u" ");
  WriteInts(os, {Config::PID});
  StreamUtil::WriteString(os, VelmoPlugin::GetPackageName());
  StreamUtil::WriteByte(os, 0);
  WriteInts(os, {2, 2, 0, 500, 2, 100, 300});
  StreamUtil::WriteString(os, u"ﾒﾀﾞﾙ");
  StreamUtil::WriteByte(os, 1);
  WriteInts(os, {0, 2000, 0});
  StreamUtil::WriteByte(os, 1);
  WriteInts(os, {0, 100});
  StreamUtil::WriteShort(os, 2);
  // Kind 5 at time 2000 and kind 6 at time 1000, each time written as a high and a low int. Kind 6
  // was provisioned twice, and its 500 has given way to 1000, so two entries are left of three
  // bonuses.
  WriteInts(os, {5, 0, 2000, 6, 0, 1000, 1, 8, 1});
  // Goes through Write and Load first, so the request is also shown to survive being stored.
  EXPECT_EQ(InstallManager::Load(manager.Write()).WriteSendData(), os.ToByteArray());
}

TEST_F(InstallBonusTest, TheNextBonusOpensAtMidnight) {
  const int64_t now = ClockTime::GetTime();
  // Nothing received yet and a bonus from a day ago leave today's open. One from a second ago
  // closes it, and so does a time far in the future, as after the clock has been set back.
  const std::pair<int64_t, bool> cases[] = {
      {0, true}, {now - kDay, true}, {now - 1000, false}, {INT64_MAX, false}};
  for (const auto& [received, open] : cases) {
    InstallManager manager;
    manager.Provisioning(MakeBonus(1, received));
    EXPECT_EQ(manager.EnableTodayBonus(), open) << received;
  }
}

TEST_F(InstallBonusTest, AnAnswerCountsOnlyWithAWholeRecord) {
  // One int short: the pair that begins with 8 lacks its second half. `read` packs the stream
  // afresh at each call, so the 1 written further down completes the same record.
  ByteArrayOutputStream record;
  WriteInts(record, {3, 150, 0, 2000, 0, 5, 1, 8});
  const auto read = [&] {
    return IbHelper::ReadAnswer(u"3", u"", IntentUtil::PackSendData(record.ToByteArray()));
  };
  EXPECT_EQ(read().response_, IbResult::IBHELPER_BAD_RESPONSE);
  EXPECT_FALSE(read().bonus_);
  WriteInts(record, {1});
  EXPECT_EQ(read().bonus_.value().bonusValue_, 150);
}

TEST_F(InstallBonusTest, ABonusIsPaidWholeAndOnceAndSaved) {
  Stock(Player::GOLD) = 0;
  // Runs on a thread of its own, so that the test can go on playing the game and answer the
  // dialog.
  JThread([] { ExecuteApplyBonus(MakeBonus(5, 2000)); }).Start();
  Play("...");
  ASSERT_EQ(TopType(), SubForm::TYPE_GOLD_GET_DIALOG);
  // The save is already there while the dialog is still open, before the player has confirmed
  // anything.
  EXPECT_NE(app().SystemInt(AppData::SYSSAVEI_SAVE1_DATE), AppData::EMPTY_SLOT);
  Play("s.s");
  EXPECT_EQ(Stock(Player::GOLD), 150);
  EXPECT_TRUE(VelmoService::GetInstance().install_.HasReceived(5));
}

TEST_F(InstallBonusTest, TheShopsBannerLeadsToTheHubWhereThereIsOne) {
  ServiceSettings settings;
  settings->gameServer = u"http://127.0.0.1:1/";
  Open(CreateMedalShop(false));
  EXPECT_FALSE(ClickArea(GameView::ID_KEYCLICK, GameView::VALUE_PRESS_INSTALL_BONUS));
  // The server setting is the same for both openings of the shop; the banner's area appears once
  // this device is registered.
  const Phone phone;
  Open(CreateMedalShop(false));
  Look("medal_shop_with_banner");
  const int medals = Stock(Player::GOLD);
  ASSERT_TRUE(ClickArea(GameView::ID_KEYCLICK, GameView::VALUE_PRESS_INSTALL_BONUS));
  Play("..");
  EXPECT_EQ(TopType(), SubForm::TYPE_GOLD_SHOP);
  EXPECT_EQ(Stock(Player::GOLD), medals);
  EXPECT_NE(app().SystemInt(AppData::SYSSAVEI_SAVE1_DATE), AppData::EMPTY_SLOT);
}

TEST_F(InstallBonusTest, TheOtherScreensOfTheHubCloseByThemselves) {
  for (const auto& form :
       {InstallForm::CreateWeb(u"https://example.org/"), InstallForm::MakeInstallBootWait()}) {
    // Looked at before each form: the web form must leave the slot empty, so the save found after
    // the loop was made by the boot wait.
    EXPECT_EQ(app().SystemInt(AppData::SYSSAVEI_SAVE1_DATE), AppData::EMPTY_SLOT);
    FormManager::GetInstance().Push(form);
    Play(".");
    EXPECT_EQ(TopType(), kGameScreen);
  }
  EXPECT_NE(app().SystemInt(AppData::SYSSAVEI_SAVE1_DATE), AppData::EMPTY_SLOT);

  FormManager::GetInstance().Push(std::make_shared<InstallForm>(InstallForm::TYPE_NO_INSTALL));
  Play(".");
  EXPECT_EQ(TopType(), SubForm::TYPE_DIALOG) << "there is no page to open";
  Play("s.");
  EXPECT_EQ(FormManager::GetInstance().GetFormsNum(), 1);
}

TEST_F(InstallBonusTest, TheListPaysForAnInstalledGameOnceADay) {
  const Phone phone;
  for (int row = 0; const std::u16string name : {u"absent", u"first", u"second"}) {
    Install& other = app().installList_.Put(row, {});
    other.appName_ = other.appID_ = {name, name};
    // Put has used the row before it is raised here, so rows 0, 1 and 2 are worth 10, 20 and 30.
    // Row 0 is not installed. The 20 in stock at the end is row 1 alone, and row 2 stays new
    // although it is installed, because one payment uses up the day.
    other.getNum_ = 10 * ++row;
  }
  Stock(Player::GOLD) = 0;
  Open(CreateInstallBonus());
  EXPECT_EQ(TopType(), SubForm::TYPE_TALK);
  ASSERT_TRUE(SelectUntil(SubForm::TYPE_SAVE));
  Play(".s.rs");
  EXPECT_EQ(TopType(), kGameScreen);
  EXPECT_EQ(Stock(Player::GOLD), 20);
  EXPECT_FALSE(app().installList_[1].new_);
  EXPECT_TRUE(app().installList_[2].new_);
}

TEST(CoinLogRecordTest, KeepsNoDetailsApartFromSome) {
  for (const bool details : {false, true}) {
    // `read` starts with a detail of its own, 7, which Deserialize has to drop even when the
    // record holds none.
    CoinLogRecord record{{99, GET_COIN_TYPE::START_UP, 1, 2}, {}}, read{{}, {{7}}};
    if (details) record.Params = {4, 5};
    ByteArrayOutputStream os, expected;
    record.Serialize(os);
    WriteInts(expected, {3, 1, 2, 0, 99});
    // The details are written behind their count, 2 for {4, 5}; a record without them has -1 in
    // place of the count.
    details ? WriteInts(expected, {2, 4, 5}) : WriteInts(expected, {-1});
    const Bytes bytes = os.ToByteArray();
    EXPECT_EQ(bytes, expected.ToByteArray());
    ByteArrayInputStream stream(bytes);
    read.Deserialize(stream);
    EXPECT_EQ(read, record);
  }
}

}  // namespace
}  // namespace game
