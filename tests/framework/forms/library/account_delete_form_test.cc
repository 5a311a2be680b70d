/*
 * Walks through the form that deletes an account, by touch and by key, against a local server and
 * a store that holds one save. The way leads from a first choice over four locks and a last
 * question to the exit page. With an account, the answer of the service decides whether the save
 * goes; without one, the save goes at once. The number of records tells in the end what became of
 * it.
 */
#include "framework/forms/library/account_delete_form.h"

#include "framework/online/velmo_base.h"
#include "framework/platform/records/record_store.h"
#include "tests/framework/forms/screen_fixture.h"
#include "tests/server/stand_in_server.h"
#include "tests/support/failures.h"

namespace velmo::loom {
namespace {

using host::Key;

class Service : public VelmoBase {
 public:
  // Registers itself when made, so a service made later takes the place of the one before.
  Service() { Register(this); }
  void Save() override {}
  void SaveAll() override {}
};

/// An account with the service, and a save on the device.
class AccountDeleteFormTest : public ScreenTest {
 protected:
  AccountDeleteFormTest() {
    Config::HTTPS = false;
    // The addresses of the local server have to be set before the login, which connects to them.
    service_.Init(100, server_.Address(), server_.Address(), {}, VelmoBase::NETLEVEL_HIGH);
    service_.ConnectLogin(true, false);
    saves_.AddRecord(Bytes{1});
    form_ = Open(std::make_shared<AccountDeleteForm>(AccountDeleteForm::TYPE_GAME_ACCOUNT, u"2",
                                                     u"", AccountDeleteForm::ID_DLGCMD,
                                                     AccountDeleteForm::ID_SWITCH));
  }

  void TapYes() { TapArea(AccountDeleteForm::ID_DLGCMD, AccountDeleteForm::VALUE_SELECT); }
  void TapLock(int lock) {
    // The number of the lock, 0 to 3, is put into the same value as the flag that marks a switch.
    TapArea(AccountDeleteForm::ID_SWITCH, AccountDeleteForm::VALUE_BOOL | lock);
  }
  bool HasDeleteButton() {
    return Surface().GetComponentId(AccountDeleteForm::ID_DLGCMD) != nullptr;
  }
  void ConfirmAll() {
    // Leaves the first page. The four locks then bring up the button, and the last two touches
    // press it and answer the final question.
    TapYes();
    for (int lock = 0; lock < 4; ++lock) TapLock(lock);
    TapYes();
    TapYes();
  }

  StandInServer server_;
  Service service_;
  RecordStore saves_ = RecordStore::OpenRecordStore(0);
  std::shared_ptr<AccountDeleteForm> form_;
};

TEST_F(AccountDeleteFormTest, DeletesTheSavesAndEndsTheGameAfterAllQuestions) {
  ConfirmAll();
  // The exit page comes only after the service has answered, so frames are run until it shows.
  ASSERT_TRUE(FrameUntil([&] { return form_->GetPage() == AccountDeleteForm::PAGE_4_EXIT; }));
  EXPECT_EQ(saves_.GetNumRecords(), 0);
  Tap(5, 5);
  EXPECT_EQ(Forms().GetFormsNum(), 0);
}

TEST_F(AccountDeleteFormTest, KeepsTheSavesWhenTheServiceRefusesAndOffersToTryAgain) {
  // Set before the confirmation, so that the request for deletion already meets the refusal.
  server_.On("user_operation.php", StandInAnswer::Status(500));
  ConfirmAll();
  const auto asks = [&] { return Forms().GetTopForm()->GetId() == FormBase::FORMID_DIALOG; };
  ASSERT_TRUE(FrameUntil(asks));
  EXPECT_EQ(saves_.GetNumRecords(), 1);
  Press(Key::kReturn);  // yes, again
  ASSERT_TRUE(FrameUntil(asks));
  // Moves from yes to no, which closes the form with the save untouched.
  Press(Key::kRight);
  Press(Key::kReturn);
  EXPECT_FALSE(IsOpen(*form_));
  EXPECT_EQ(saves_.GetNumRecords(), 1);
  ExpectFailure("500");
}

TEST_F(AccountDeleteFormTest, HasNothingToAskWithoutAnAccount) {
  server_.On("user_operation.php", StandInAnswer::Status(500));
  // Takes the place of the service that is logged in. The server would refuse, so reaching the
  // exit page shows that its refusal plays no part.
  const Service withoutAccount;
  ConfirmAll();
  EXPECT_TRUE(FrameUntil([&] { return form_->GetPage() == AccountDeleteForm::PAGE_4_EXIT; }));
  EXPECT_EQ(saves_.GetNumRecords(), 0);
}

TEST_F(AccountDeleteFormTest, FourLocksGuardTheButton) {
  TapYes();
  ASSERT_EQ(form_->GetPage(), AccountDeleteForm::PAGE_1_FOURCORNERS);
  // Three open locks must not be enough for the button.
  for (const int lock : {0, 1, 2}) TapLock(lock);
  EXPECT_FALSE(HasDeleteButton());
  TapLock(3);
  EXPECT_TRUE(HasDeleteButton());
  TapLock(3);
  EXPECT_FALSE(HasDeleteButton()) << "a second touch closes it again";
  TapLock(3);
  TapYes();
  ASSERT_EQ(form_->GetPage(), AccountDeleteForm::PAGE_2_FINALANSWER);
  Press(kBackKey);
  EXPECT_EQ(form_->GetPage(), AccountDeleteForm::PAGE_1_FOURCORNERS);
  EXPECT_FALSE(HasDeleteButton()) << "all are closed again";
  Press(Key::kReturn);  // no is chosen at first
  EXPECT_EQ(form_->GetPage(), AccountDeleteForm::PAGE_0_SELECT);
  Press(Key::kReturn);
  EXPECT_FALSE(IsOpen(*form_));
  EXPECT_EQ(saves_.GetNumRecords(), 1);
}

}  // namespace
}  // namespace velmo::loom
