/*
 * Lets a screen throw while the game runs and checks what the player is told, what is logged and
 * whether the run ends. Start plays to the title, installs the recording services and pushes a
 * form whose update and drawing a test can replace. The test then steps the game, reads the boxes
 * from the captured error stream, and names the failure it expects with ExpectFailure. The answers
 * given to Start have to cover the boxes that follow.
 */
#include <gmock/gmock.h>

#include "framework/util/exceptions.h"
#include "game/state/app_data.h"
#include "host/base/text.h"
#include "host/files/packaged.h"
#include "host/program/program.h"
#include "tests/game/support/played_game.h"
#include "tests/game/support/recording_screens.h"
#include "tests/game/support/recording_services.h"
#include "tests/support/failures.h"

namespace game {
namespace {

using namespace testing;

// Does nothing until a test sets one of its two callbacks. Its text, Failing, is what the stored
// log has to end with.
class FailingForm : public FormBase {
 public:
  FailingForm() : FormBase(AppData::FORMID_DEBUG) {}

  bool Update() override {
    inUpdate();
    return true;
  }
  void Draw(Graphics& /*g*/) override { inDraw(); }
  std::u16string ToString() const override { return u"Failing"; }

  std::function<void()> inUpdate = [] {}, inDraw = [] {};
};

class SupportServices : public RecordingServices {
  // Returns a form with a name of its own, by which a test can recognise it on top of the others.
  std::shared_ptr<FormBase> MakeSupportForm(std::exception_ptr /*failure*/) override {
    return std::make_shared<NamedForm>("Support", AppData::FORMID_DEBUG);
  }
};

class FailureTest : public Test {
 protected:
  // The game goes first, while the services are still installed. The global pointer is then
  // cleared before the member services_ dies.
  ~FailureTest() override {
    game_.reset();
    Services::Install(nullptr);
  }

  /// To the title screen, with `form_` above it. `answers` are the buttons of the boxes to come.
  void Start(std::vector<std::u16string> answers = {}) {
    game_.emplace(PlayedGame::Setup{.answers = std::move(answers)});
    // A failed assertion leaves only Start, so the test's body would go on without form_.
    ASSERT_TRUE(game_->StepUntil([] { return AppData::IsTopForm(App().frmTitle_.get()); }));
    Services::Install(&services_);
    AppData::Push(form_);
  }
  static AppData& App() { return AppData::GetInstance(); }
  static std::string ErrorLog() {
    return host::ToUtf8(App().sysSave_.strs[AppData::SYSSAVES_ERROR]);
  }
  // The bound makes a false result possible, by which tests show that the run goes on.
  bool Quits() {
    return game_->StepUntil([this] { return game_->HasQuit(); }, 40);
  }
  /// What the boxes say until the run ends.
  std::string LastWords() {
    internal::CaptureStderr();
    EXPECT_TRUE(Quits());
    return internal::GetCapturedStderr();
  }
  static void Fail() { throw InvalidOperationException(u"out of coconuts"); }

  SupportServices services_;
  std::shared_ptr<FailingForm> form_ = std::make_shared<FailingForm>();
  std::optional<PlayedGame> game_;
};

TEST_F(FailureTest, OneDuringAGameIsStoredWithTheScreensAndEndsTheRun) {
  Start({u"1"});
  App().save_ = AppData::DefaultGameSave();
  // Fills the log beforehand: the new entry must get in at the cost of old text, within the 1024
  // bytes checked below.
  App().AppendErrorLog(std::u16string(2000, u'.'), AppData::ERROR_LOG_LENGTH);
  form_->inUpdate = Fail;
  EXPECT_THAT(LastWords(), HasSubstr("go on from your last save"));
  ExpectFailure("out of coconuts");

  const std::string folder = game_->DataFolder();
  // A second game on the same folder shows that the log reached the disk. The folder's name is
  // copied first because emplace destroys the first game.
  game_.emplace(PlayedGame::Setup{.dataFolder = folder});
  ASSERT_TRUE(game_->StepUntil([] { return AppData::IsTopForm(App().frmTitle_.get()); }));
  EXPECT_THAT(ErrorLog(),
              AllOf(SizeIs(1024), HasSubstr("out of coconuts"), EndsWith("\nFailing\n")));
}

TEST_F(FailureTest, TheSupportScreenStaysAfterAYesToTheReport) {
  Start({u"1", u"4"});
  services_.offers = {Services::Offer::ErrorReport};
  form_->inUpdate = Fail;
  EXPECT_FALSE(Quits());
  ExpectFailure("out of coconuts");
  EXPECT_EQ(RecordingScreens::NameOf(*PlayedGame::Top()), "Support");
  EXPECT_THAT(ErrorLog(), HasSubstr("out of coconuts"));
}

TEST_F(FailureTest, MissingGameFilesAreToldOfInEnglishThoughThatIsMissingToo) {
  const std::string package = host::Packaged::Folder();
  // The folder is a global setting, so it is put back before the test ends.
  host::Packaged::SetFolder("/nowhere");
  internal::CaptureStderr();
  game_.emplace();
  EXPECT_THAT(internal::GetCapturedStderr(), HasSubstr("./play should mend it"));
  host::Packaged::SetFolder(package);
  EXPECT_THAT(host::Failures::Take(), Contains(HasSubstr("load.dat is missing")));
}

TEST_F(FailureTest, NoReportIsAskedForWhereNobodyWouldGetIt) {
  Start({u"1", u"4"});
  // The answers are those of the support screen's test, but no service offers a report, so the run
  // ends.
  form_->inUpdate = Fail;
  EXPECT_TRUE(Quits());
  ExpectFailure("out of coconuts");
  EXPECT_EQ(host::Program::Finish(), 1);
}

TEST_F(FailureTest, ARefusalOfTheDeviceEndsTheRun) {
  Start({u"1", u"4"});
  // A report is on offer here, and still a refused permission has to end the run.
  services_.offers = {Services::Offer::ErrorReport};
  form_->inUpdate = [] {
    throw NotPermitException(NotPermitException::PermissionType::Storage, u"locked", nullptr);
  };
  EXPECT_THAT(LastWords(), HasSubstr("Your saves are in\n" + game_->DataFolder()));
  ExpectFailure("running the game");
  EXPECT_EQ(host::Program::Finish(), 1);
}

TEST_F(FailureTest, OneWhilePaintingIsOnlyReported) {
  Start();
  form_->inDraw = Fail;
  EXPECT_FALSE(Quits());
  ExpectFailure("out of coconuts");
}

}  // namespace
}  // namespace game
