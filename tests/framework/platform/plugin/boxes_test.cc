/*
 * Checks what message boxes and the language panel pass to the device and how its answers come
 * back. The fixture's device_ notes the calls it gets as text, and Say sets the answer to a call
 * by its name. Answers of several texts arrive as one packed string.
 */
#include "tests/framework/platform/platform_fixture.h"

namespace velmo::loom {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

using BoxesTest = PlatformTest;

TEST_F(BoxesTest, AMessageIsTheDevicesUnlessTheProgramShowsItsOwn) {
  device_.Say("ShowDialog", 8);
  EXPECT_EQ(VelmoPlugin::ShowDialog(3, u"title", u"text", u"retry,back"), 8);
  EXPECT_THAT(device_.calls, ElementsAre(R"(ShowDialog(3, "title", "text", "retry,back"))"));

  device_.calls.clear();
  // With GUI_DIALOG on the caller gets -1 and the device is not asked; with it off, LOOM_EDITOR
  // makes the same call throw.
  Config::GUI_DIALOG = true;
  EXPECT_EQ(VelmoPlugin::ShowDialog(3, u"title", u"text", std::nullopt), -1);
  Config::GUI_DIALOG = false;
  Config::LOOM_EDITOR = true;
  EXPECT_THROW(VelmoPlugin::ShowDialog(3, u"title", u"text", std::nullopt),
               InvalidOperationException);
  EXPECT_THAT(device_.calls, IsEmpty());
}

TEST_F(BoxesTest, TheChosenLanguageComesAsANumber) {
  const std::u16string languages[] = {u"日本語", u"English"};
  VelmoPlugin::StartLanguagePanel(languages, 1, std::nullopt, 2);
  EXPECT_THAT(device_.calls, Contains(R"(StartLanguagePanel({"日本語" "English"}, 1, none, 2))"));
  EXPECT_FALSE(VelmoPlugin::IsLanguagePanelFinish());
  // Nothing after the comma means an absent entry, so this is the text 0 and then nullopt.
  device_.Say("GetLanguagePanelResult", host::OptionalText(uR"("0",)"));
  EXPECT_THAT(VelmoPlugin::GetLanguagePanelResult(), ElementsAre(u"0", std::nullopt));
  device_.Say("GetLanguagePanelResult", host::OptionalText(u","));
  EXPECT_THAT(VelmoPlugin::GetLanguagePanelResult(), ElementsAre(std::nullopt, std::nullopt));
}

}  // namespace
}  // namespace velmo::loom
