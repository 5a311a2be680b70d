#include "framework/lang/language.h"

#include "framework/settings/config.h"
#include "game/online/screens/http_form.h"
#include "game/online/screens/language_form.h"
#include "game/ui/surface/game_view.h"
#include "host/device/desktop_device.h"
#include "tests/game/online/served_game.h"

namespace game {
namespace {

/// A device whose chooser gives the answers that the test has lined up, and then none.
struct Chooser : host::DesktopDevice {
  Chooser() { Set(this); }
  ~Chooser() override { Set(nullptr); }

  void StartLanguagePanel(const std::vector<std::u16string>& names, int index,
                          const host::OptionalText&, int mode) override {
    modes.push_back(mode);
    current = names.at(index);
  }
  // Hands out the lined-up answer once and leaves "," behind, so a panel that opens again by
  // itself gets no second choice.
  host::OptionalText GetLanguagePanelResult() override { return std::exchange(answer, u","); }

  std::u16string answer = u",", current;
  std::vector<int> modes;
};

class LanguageTest : public ServedGameTest {
 protected:
  // The game goes before `chooser_`, the device it uses, is destroyed. DEBUG is global and would
  // otherwise stay on for later tests.
  ~LanguageTest() override {
    game_.reset();
    Config::DEBUG = false;
  }

  void Choose(const std::u16string& code, const std::u16string& detail) {
    // Both parts are quoted, so a code of -2 with ja becomes "-2","ja". It must be in place before
    // the click that opens the panel.
    chooser_.answer = u"\"" + code + u"\",\"" + detail + u"\"";
    game_->ReachTitle();
    ASSERT_TRUE(game_->ClickArea(GameView::ID_DLGSEL, 20160614));
  }

  Chooser chooser_;
};

TEST_F(LanguageTest, APackIsDownloadedWithoutAServiceAndAFailureAsksAgain) {
  settings_->gameServer.clear();
  settings_->httpsOnly = true;  // as the game ships; the stand-in speaks plain http
  // Held back until Release, so that the download screen stays up long enough to be looked at.
  server_.On("pack.csv", StandInAnswer::Status(404).Late());
  PlayedIsland& game = Launch();
  Choose(u"-1", server_.Address() + u"pack.csv");
  game.WaitForForm(HttpForm::FORMID_HTTP);
  game.Step(6);
  game.Look("language_download");
  server_.Release();
  game.WaitFor(SubForm::TYPE_DIALOG);
  game.Step(2);
  game.Look("language_failure");
  game.Press(game.kSelect);
  game.Step(2);
  game.Look("language_not_found");
  EXPECT_TRUE(game.Shows(SubForm::TYPE_DIALOG)) << "asks whether the address is right";
  game.Press(game.kSelect);
  game.WaitForForm(AppData::FORMID_TITLE);
  // The second panel was opened by the failure and asks for the address; it got no answer, which
  // led back to the title.
  EXPECT_THAT(chooser_.modes,
              testing::ElementsAre(LanguageForm::kWithoutTemplates,
                                   LanguageForm::kWithoutTemplates | LanguageForm::kAskAddress));

  server_.On("pack.csv", StandInAnswer::Raw("@title,Français\n@language,fr-FR\n"));
  Choose(u"-1", u"https://" + server_.Address() + u"pack.csv");  // pasted behind what stood there
  game.WaitForForm(AppData::FORMID_BOOT);
  EXPECT_EQ(Language::GetLanguageCode(), u"fr-FR");
  // The address was pasted behind a scheme that already stood in the field; that first scheme must
  // be gone from what is kept.
  EXPECT_EQ(Language::GetCustomLanguagePackLocation(), server_.Address() + u"pack.csv");
  // Opens the chooser once more, now to see the downloaded pack's own title as the current
  // language.
  Choose(u"-3", u"");
  game.Step(3);
  EXPECT_TRUE(chooser_.current.starts_with(u"Français@"));
}

TEST_F(LanguageTest, ATemplateIsUploadedWhenTheServiceWantsItAndItsPageOpens) {
  settings_->service = server_.Address();
  server_.On("langpack.php", StandInAnswer::Ok("1"));
  PlayedIsland& game = Launch();
  game.ReachTitle();
  Config::DEBUG = true;  // only developers are offered templates
  // The page counts as opened when this frame changes, so it has to be read before the choice is
  // made.
  const int lastOpened = Canvas::LastOpenBrowserFrame();
  Choose(u"-2", u"ja");
  ASSERT_TRUE(game.StepUntil([&] { return Canvas::LastOpenBrowserFrame() != lastOpened; }));
  EXPECT_THAT(server_.Requests("langpack.php").back().body, testing::Optional(testing::Not("")));
  EXPECT_THAT(chooser_.modes, testing::ElementsAre(LanguageForm::kWithoutHelp));
}

}  // namespace
}  // namespace game
