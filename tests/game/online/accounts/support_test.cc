/*
 * Sends saves to the support server and fetches them back, with failures at each step. An upload
 * is a text about the device and then the data in pieces. A download asks for the size, then for
 * the pieces, stores them and only then has the file deleted. The tests let one step fail, retry
 * it, and check by the requests that finished steps aren't repeated and by the records that
 * nothing was stored too early. The rest covers the inquiry, the decoding of codes and the
 * recovery.
 */
#include <atomic>

#include "framework/platform/records/record_store.h"
#include "framework/resources/resource_manager.h"
#include "game/online/screens/openers.h"
#include "game/online/screens/support/sp_form.h"
#include "game/online/support/support_data.h"
#include "game/screens/base/form_manager.h"
#include "game/state/services.h"
#include "host/device/box_answers.h"
#include "javalib/exceptions.h"
#include "tests/game/online/accounts/served_device.h"
#include "tests/game/support/bad_disks.h"
#include "tests/support/failures.h"

namespace game {
namespace {

using namespace testing;

constexpr size_t kPiece = SupportTransfer::kPieceSize;

std::string Block(const Bytes& bytes) {
  return StandInServer::Block({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}

// The start of a file: "save0", a byte of value 2 and the id as one byte. In these tests 0 stands
// before a single save and -1 before the set of all records.
std::string Head(int id) {
  return std::string("save0\2") + static_cast<char>(id);
}

class SupportTest : public ServedDeviceTest {
 protected:
  void SetUp() override { SaveAndGoToTitle(u"Home"); }

  void OpenSupport() { Open(Services::Get().MakeSupportForm(nullptr)); }

  // Opens the support screen anew and enters the number, under which the server is asked for
  // "4711.bin".
  void Receive() {
    OpenSupport();
    Play("u");
    Type(u"4711");
  }

  /// `cut` bytes go missing from the first answer for the second piece.
  void Publish(std::string data, size_t cut = 0) {
    // Shared, because the server may copy the handler, and each copy has to know whether the bytes
    // have been left out already.
    const auto missing = std::make_shared<std::atomic<size_t>>(cut);
    server.On("save.php", [data, missing](const StandInRequest& request) {
      // The order tells the requests apart: deleting, asking for the size, and otherwise a piece
      // given by its position and length.
      if (!request.Get("delete").empty()) return StandInAnswer::Ok();
      if (!request.Get("size").empty()) return StandInAnswer::Raw(std::to_string(data.size()));
      const size_t position = std::stoul(request.Get("pos"));
      // The exchange yields the cut once and 0 from then on. The first piece, at position 0, is
      // left out of it, so the failure comes when part of the data is there already.
      const size_t lost = position > 0 ? missing->exchange(0) : 0;
      return StandInAnswer::Raw(data.substr(position, std::stoul(request.Get("len")) - lost));
    });
  }

  /// The value of this parameter in each request that has it.
  std::vector<std::string> Asked(std::string_view parameter) const {
    std::vector<std::string> values;
    for (const StandInRequest& request : server.Requests("save.php")) {
      if (!request.Get(parameter).empty()) values.push_back(request.Get(parameter));
    }
    return values;
  }

  static std::u16string ListedName(int record) { return SlotEntry::Read(record).name; }
};

TEST_F(SupportTest, ASlotIsSentBehindATextAboutTheDevice) {
  app().AddErrorLog(u"it broke");
  OpenSupport();
  game->Look("support-list");
  Play("dds");
  // Selecting a slot without a save does nothing, and no request is sent for it.
  EXPECT_EQ(Top(), "SpForm:0") << "an empty slot";
  Play("uss");

  const std::vector<StandInRequest> sent = server.Requests("save.php");
  ASSERT_THAT(sent, SizeIs(2));
  EXPECT_THAT(sent[0].Query(), MatchesRegex(R"(pid=1&ver=232&file=info&index=0&date=\()"
                                            R"([0-9]{4}(\.[0-9]{2}){2}_[0-9.]{8}\)&newHost=1)"));
  EXPECT_THAT(*sent[0].body, MatchesRegex("dev=.*\nver=232\nerr=it broke\npkg=.*\nver232,[0-9]+\n"
                                          "err=it broke\nuserId=7001\nislandName1=Home.?\n"
                                          "islandName2=\n"));
  // A single slot goes out as a head with id 0 and one block with the record unchanged.
  EXPECT_TRUE(sent[1].body == Head(0) + Block(Record(AppData::RSSYS_SAVE1)));
  EXPECT_THAT(device.boxes, ElementsAre(HasSubstr("has been sent")));
  // The noted error has gone out with the text, so it is cleared and won't be sent a second time.
  EXPECT_EQ(app().sysSave_.strs[AppData::SYSSAVES_ERROR], u"");
  EXPECT_EQ(PlayedGame::Top(), app().frmTitle_.get());
}

TEST_F(SupportTest, ARetryGoesOnWithThePieceThatFailed) {
  // One byte more than two pieces needs a third, so index 1 is a piece in the middle, with one
  // done and one still to come.
  RecordStore::WriteRecord(AppData::RS_SYSTEM, AppData::RSSYS_SAVE2, Bytes(2 * kPiece + 1));
  SlotEntry{.name = u"Large"}.Write(AppData::RSSYS_SAVE2);  // or the title would look into it
  server.On("save.php", [](const StandInRequest& request) {
    return request.Get("index") == "1" ? StandInAnswer::Refusal(9, "full") : StandInAnswer::Ok();
  });
  const auto form = std::make_shared<SpForm>();
  Open(form);
  Play("uuss");
  EXPECT_EQ(Top(), kMessage);
  EXPECT_EQ(form->GetProgress(), 50);

  // The answers are held back until Release, so that the picture shows the sending under way.
  server.On("save.php", StandInAnswer::Ok().Late());
  // The game's own Play is used, since the fixture's would wait for the answer that is being held
  // back.
  game->Play("s");
  game->Look("support-sending");
  server.Release();
  Settle();
  // The text about the device and the first piece each have index 0. The retry starts at index 1,
  // the piece that failed, and repeats neither of them.
  EXPECT_THAT(Asked("index"), ElementsAre("0", "0", "1", "1", "2"));
}

TEST_F(SupportTest, AllDataComesBackOnAnotherDeviceAndIsDeletedOnlyOnceItIsStored) {
  OpenSupport();
  Play("uuss");
  const std::string data = *server.Requests("save.php").back().body;
  const Bytes saved = Record(AppData::RSSYS_AUTO1);

  StartDevice();
  SaveAndGoToTitle(u"Other");
  // A save is put in the second slot, which is empty in the data. It has to be gone afterwards, as
  // the download replaces every slot and doesn't only fill some.
  RecordStore::WriteRecord(AppData::RS_SYSTEM, AppData::RSSYS_SAVE2, Record(AppData::RSSYS_SAVE1));
  server.On("save.php", [data](const StandInRequest& request) {
    // The data arrives and is stored, but the deletion is refused, so the message comes after the
    // saves are in place.
    if (!request.Get("delete").empty()) return StandInAnswer::Refusal(9, "busy");
    return StandInAnswer::Raw(request.Get("size").empty() ? data : std::to_string(data.size()));
  });
  Receive();
  EXPECT_EQ(Top(), kMessage);
  EXPECT_TRUE(Record(AppData::RSSYS_AUTO1) == saved);
  EXPECT_THAT(Record(AppData::RSSYS_SAVE2), IsEmpty());
  EXPECT_EQ(ListedName(AppData::RSSYS_AUTO1), u"Home");
  EXPECT_EQ(SlotEntry::Read(AppData::RSSYS_SAVE2).date, AppData::EMPTY_SLOT);

  Publish(data);
  Play("s");
  // The retry repeats only the deletion. The data is asked for a single time.
  EXPECT_THAT(Asked("pos"), SizeIs(1));
  EXPECT_THAT(Asked("delete"), ElementsAre("4711.bin", "4711.bin"));
  EXPECT_EQ(device.boxes.back(), "The data has been received.");
}

TEST_F(SupportTest, AShortPieceIsAskedForAgainAndASingleSaveLandsInTheFirstSlot) {
  const Bytes saved = Record(AppData::RSSYS_SAVE1);
  StartDevice();
  SaveAndGoToTitle(u"Other");
  // The spaces behind the save make the file longer than one piece, so there is a second answer,
  // which comes one byte short.
  Publish(Head(11) + Block(saved) + std::string(kPiece, ' '), 1);
  Receive();
  EXPECT_EQ(Top(), kMessage);
  // Until the last piece is whole nothing is stored, although the save itself lay in the first
  // piece.
  EXPECT_EQ(ListedName(AppData::RSSYS_SAVE1), u"Other");

  Play("s");
  // The second position is the size of one piece. The short piece is asked for again from its
  // start, not from where it broke off.
  EXPECT_THAT(Asked("pos"), ElementsAre("0", "5120000", "5120000"));
  EXPECT_TRUE(Record(AppData::RSSYS_SAVE1) == saved);
  EXPECT_EQ(ListedName(AppData::RSSYS_SAVE1), u"Home");
}

TEST_F(SupportTest, ASaveWithoutAHeadLandsInTheFirstSlotToo) {
  const Bytes saved = Record(AppData::RSSYS_SAVE1);
  const int date = SlotEntry::Read(AppData::RSSYS_SAVE1).date;
  // The record and its entry are emptied first, so that what is found there later can only come
  // from the download.
  RecordStore::WriteRecord(AppData::RS_SYSTEM, AppData::RSSYS_SAVE1, Bytes());
  SlotEntry().Write(AppData::RSSYS_SAVE1);
  Publish({saved.begin(), saved.end()});
  Receive();
  EXPECT_TRUE(Record(AppData::RSSYS_SAVE1) == saved);
  // The entry was blank, so the date has to be read out of the save itself.
  EXPECT_EQ(SlotEntry::Read(AppData::RSSYS_SAVE1).date, date);
}

TEST_F(SupportTest, WhatIsNoSaveChangesNothingAndStaysOnTheServer) {
  const Bytes system = Record(AppData::RSSYS_SYSSAVE), saved = Record(AppData::RSSYS_SAVE1);
  auto hollow = AppData::DefaultGameSave();
  hollow.Load(saved);
  // This save can be taken apart like a good one, but its block for the player is cut to 40 bytes.
  // It shows that the contents are checked too, and not just the outer form.
  hollow.bins[AppData::SAVEB_PLAYER]->resize(40);
  // The system save and three empty ones make four blocks. By itself that is one too few, and with
  // "junk" behind it the fifth can't be read.
  const std::string empty = Block({}), fine = Head(-1) + Block(system) + empty + empty + empty;
  const std::string kDamaged[] = {"abc",
                                  Head(0) + StandInServer::Int(1 << 30),
                                  Head(0) + Block(hollow.ToByteArray()),
                                  Head(-3) + Block(saved),
                                  fine,
                                  fine + StandInServer::Block("junk"),
                                  Head(-1) + empty + empty + empty + empty + empty};
  for (const std::string& data : kDamaged) {
    Publish(data);
    Receive();
    EXPECT_THAT(device.boxes.back(), HasSubstr("can't be read"));
    EXPECT_TRUE(Record(AppData::RSSYS_SYSSAVE) == system && Record(AppData::RSSYS_SAVE1) == saved);
    Play("b");
  }
  // One box for each case: the message that the data can't be read, and no second one.
  EXPECT_THAT(device.boxes, SizeIs(std::size(kDamaged)));
  EXPECT_THAT(Asked("delete"), IsEmpty());
}

TEST_F(SupportTest, ADownloadThatFindsTheDiskFullStaysOnTheServerUntilARetryStoresIt) {
  const Bytes saved = Record(AppData::RSSYS_SAVE1);
  SaveAndGoToTitle(u"Other");
  Publish(Head(0) + Block(saved));
  {
    // The disk is full only within these braces, so the retry below finds room again.
    const FullDisk disk(0);
    Receive();
  }
  EXPECT_EQ(Top(), kMessage);
  EXPECT_EQ(ListedName(AppData::RSSYS_SAVE1), u"Other");
  // The file must stay on the server as long as the device holds no copy.
  EXPECT_THAT(Asked("delete"), IsEmpty());

  Play("s");
  EXPECT_TRUE(Record(AppData::RSSYS_SAVE1) == saved);
  EXPECT_THAT(Asked("delete"), SizeIs(1));
}

TEST_F(SupportTest, ASizeThatCanNotBeIsAFailureThatTheConsoleTellsAndNoneIsNothingFound) {
  const std::pair<const char*, const char*> cases[] = {{"NG\n-200\n", "refused the download"},
                                                       {"many", "\"many\" is not a number"},
                                                       {"-1", "a size that can't be"},
                                                       {"67108865", "a size that can't be"}};
  for (const auto& [size, reason] : cases) {
    server.On("save.php", StandInAnswer::Raw(size));
    // Caught for each case by itself, so that the reason of an earlier one can't pass for this
    // one.
    internal::CaptureStderr();
    Receive();
    EXPECT_THAT(internal::GetCapturedStderr(), HasSubstr(reason));
    EXPECT_EQ(Top(), kMessage) << size;
    Play("rsb");
  }
  // A refused size ends the download before the first piece is asked for.
  EXPECT_THAT(Asked("pos"), IsEmpty());
  // A size of 0 is no failure: the player is told that nothing was found, and the file is still
  // deleted.
  Publish("");
  Receive();
  EXPECT_THAT(device.boxes, ElementsAre(HasSubstr("Nothing was found")));
  EXPECT_THAT(Asked("delete"), ElementsAre("4711.bin"));
  EXPECT_EQ(Top(), "SpForm:0");
}

TEST_F(SupportTest, AfterAnEarlyFailureItWorksAloneAndWithoutPictures) {
  // No screen is left, so the support screen has to stand by itself, with no title beneath it.
  FormManager::GetInstance().RemoveAllForms();
  Open(Services::Get().MakeSupportForm(std::make_exception_ptr(IOException(u"no disk"))));
  game->Look("support-failure");
  // Moved out and held here, so the app has no pictures to draw with while the screen goes on
  // working.
  auto pictures = std::move(app().resCom_);
  game->Look("support-bare");
  Play("uuu");
  host::BoxAnswers::Set({u"4"});
  Play("s");
  // Even in this state the upload runs through, the text first and then the save.
  EXPECT_THAT(Asked("file"), ElementsAre("info", "save"));
}

TEST_F(SupportTest, AnInquiryNeedsANameAndNeverGetsThrough) {
  Open(CreateUserSend());
  Play("us");
  // Without a name the inquiry ends in a message before anything is typed.
  EXPECT_EQ(Top(), kMessage);
  Play("sd");
  Type(u" Robin ");
  Play("d");
  Type(u"My island has sunk, and with it the lighthouse that I had just built.");
  game->Look("support-inquiry");
  Play("dss");
  EXPECT_EQ(Top(), kMessage) << "the retry has failed too";
  Play("rs");
  EXPECT_EQ(PlayedGame::Top(), app().frmTitle_.get());
}

TEST_F(SupportTest, TheOfficeDecodesACodeOrSaysThatItCanNot) {
  Open(CreatePassDecode());
  // Encoded so that the code holds a "/". The check below guards this, since the test is about an
  // entry that accepts that character.
  const std::u16string code = AppData::PasswordEncode(Bytes{'h', 'i', '!'});
  ASSERT_NE(code.find(u'/'), code.npos) << "which other entries refuse";
  Type(code);
  game->Look("support-decode");
  Play("ds");
  // The result isn't shown in a message but offered as the text of a box for typing.
  EXPECT_EQ(device.offeredText, "hi!");
  Play("d");
  Type(u"???");
  Play("ds");
  EXPECT_THAT(device.offeredText, HasSubstr("can't be decoded"));
}

TEST_F(SupportTest, RecoveryAsksAgainAfterAFailureAndAFailedOverwriteIsNoSuccess) {
  Open(CreateRecoveryReceive());
  Play("ss");
  EXPECT_EQ(Top(), kMessage);
  Play("rs");
  EXPECT_EQ(PlayedGame::Top(), app().frmTitle_.get());

  // The same empty data is accepted here and refused after a one-byte system record has been
  // written, so the result must follow the overwriting and not the data.
  EXPECT_TRUE(SupportData::ApplyToScratchPad({}));
  RecordStore::WriteRecord(AppData::RS_SYSTEM, AppData::RSSYS_SYSSAVE, Bytes{1});
  EXPECT_FALSE(SupportData::ApplyToScratchPad({}));
  ExpectFailure("recovery data");
}

}  // namespace
}  // namespace game
