/*
 * Follows a permission request from the explanation through the device's question to the caller's
 * answer. Request collects in answers_ what the caller is told, and Answer plays the device's
 * reply. The tests compare the order of dialogs, questions and settings pages with the recorded
 * steps.
 */
#include "framework/platform/boxes/permission_requests.h"

#include "tests/framework/app/application_fixture.h"

namespace velmo::loom {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

constexpr char16_t kStorage[] = u"android.permission.WRITE_EXTERNAL_STORAGE";

class PermissionRequestsTest : public ApplicationTest {
 protected:
  PermissionRequestsTest() { Start(); }

  void Request(std::optional<std::u16string> message, bool reboot = false) {
    app_->RequestPermission(IApplication::Permissions::WRITE_EXTERNAL_STORAGE, message, reboot,
                            [this](bool permitted) {
                              answers_.push_back(permitted);
                              return true;
                            });
  }
  /// The device's answer, as the host delivers it.
  void Answer(bool permitted) { permitted ? app_->Permit(kStorage) : app_->Refuse(kStorage); }

  std::vector<bool> answers_;
};

TEST_F(PermissionRequestsTest, AnswersAtOnceWhatIsGranted) {
  device_.Say("HasPermission", true);
  Request(u"because");
  // A granted permission is reported during the call itself, with neither a dialog nor a question
  // to the device.
  EXPECT_THAT(answers_, ElementsAre(true));
  EXPECT_THAT(TakeSteps({"ShowDialog", "RequestPermission"}), ElementsAre());
}

TEST_F(PermissionRequestsTest, ExplainsThenAsksThenTellsTheOldestRequest) {
  device_.Say("CheckPermissionConfirmAfter", true);  // not asked the first time
  Request(u"because");
  // The explanation has to come before the device's question. CheckPermission is picked out as
  // well to show that it isn't called.
  EXPECT_THAT(TakeSteps({"ShowDialog", "RequestPermission", "CheckPermission"}),
              ElementsAre(HasSubstr("because"), HasSubstr("WRITE_EXTERNAL_STORAGE")));
  EXPECT_THAT(answers_, ElementsAre());
  Answer(true);
  // No request is waiting any more, so this second answer is told to nobody and answers_ keeps its
  // single entry.
  Answer(true);
  EXPECT_THAT(answers_, ElementsAre(true));
  EXPECT_EQ(app_->GetLastPermitPermissionName(), kStorage);
  EXPECT_FALSE(app_->IsTermination());
}

TEST_F(PermissionRequestsTest, AfterALastRefusalLeadsToTheSettings) {
  Request(std::nullopt);
  Answer(false);
  device_.Say("CheckPermissionConfirmAfter", true);
  // Discards the steps of the first request, so that only those of the second are compared below.
  TakeSteps();
  Request(u"because");
  // The second false arrives without a call to Answer. The device is not asked again, and its
  // settings page opens after the explanation.
  EXPECT_THAT(answers_, ElementsAre(false, false));
  EXPECT_THAT(TakeSteps({"ShowDialog", "RequestPermission", "ShowDetailsSettings"}),
              ElementsAre(HasSubstr("because"), "ShowDetailsSettings()"));
}

TEST_F(PermissionRequestsTest, EndsTheProgramWhenTheGrantNeedsARestart) {
  // The second argument says that the grant takes effect only after a restart, so the program ends
  // once it is given.
  Request(std::nullopt, true);
  Answer(true);
  EXPECT_TRUE(app_->IsTermination());
}

}  // namespace
}  // namespace velmo::loom
