/*
 * Drives the text entry panel against a recording device that plays the platform's input dialog. A
 * test shows the panel and updates it once, where needed with a prepared answer. The panel then
 * hands the text to the listener or puts up a complaint, which is read from the device's recorded
 * calls. Language and debug flag are global, so the fixture sets both before a test and puts fixed
 * values back after it.
 */
#include "framework/app/main_panel.h"

#include "framework/input/canvas/canvas.h"
#include "tests/framework/platform/platform_fixture.h"

namespace velmo::loom {
namespace {

using Text = std::optional<std::u16string>;

class MainPanelTest : public PlatformTest {
 protected:
  MainPanelTest() {
    Config::LANGUAGE = 0;
    Config::DEBUG = false;
    // Input counts as finished from the start, so a single Update after Show ends the entry.
    device_.Say("IsInputPanelFinish", true);
  }
  ~MainPanelTest() override {
    Config::LANGUAGE = -1;
    Config::DEBUG = true;
  }

  /// What comes of a text that the player enters: the text that the game gets, or the complaint.
  std::string Enter(vfw::panel::MainPanel& panel, const char16_t* packed) {
    // Stays empty as long as the listener is not called. That tells a complaint from an answer,
    // since leaving without a text also calls the listener.
    std::string outcome;
    panel.Show(&Canvas::GetInstance(),
               [&](const Text& text) { outcome = text ? "took " + host::ToUtf8(*text) : "left"; });
    device_.Say("GetInputPanelResult", host::OptionalText(packed));
    // Drops the calls made so far, so that a ShowDialog found below comes from the Update.
    device_.calls.clear();
    EXPECT_TRUE(panel.Update());
    if (!outcome.empty()) return outcome;
    EXPECT_EQ(FepPanel::Current().get(), &panel) << "it asks again";
    const auto box = std::find_if(device_.calls.begin(), device_.calls.end(),
                                  [](const auto& call) { return call.starts_with("ShowDialog"); });
    return box == device_.calls.end() ? "nothing" : *box;
  }
};

TEST_F(MainPanelTest, OnlyUsableTextsAreTaken) {
  // In the rows of length 14, seven full-width digits fit and eight do not, and the complaint
  // names 14 / 2 = 7; fourteen half-width letters fit too. With the odd length 3 three full-width
  // letters pass, but four narrow ones are refused.
  const struct {
    int length, mode;
    const char16_t* entered;
    const char* outcome;
  } cases[] = {
      {14, 2, uR"("1","わかば島")", "took わかば島\b"},
      {14, 2, uR"("1","もとの島")", "took もとの島\b"},  // unchanged: as the caller gave it
      {6, 2, uR"("1","もとの島")", "took もとの島\b"},   // which may be longer than what is typed
      {6, 2, uR"("1","わかば島")", "全角3文字以内にして下さい"},
      {14, 2, uR"(,"わかば島")", "left"},
      {14, 2, uR"("1","１２３４５６７")", "took １２３４５６７\b"},
      {14, 2, uR"("1","１２３４５６７８")", "全角7文字以内にして下さい"},
      {14, 2, uR"("1","ｱｲｳｴｵｶｷｸｹｺｻｼｽｾ")", "took ｱｲｳｴｵｶｷｸｹｺｻｼｽｾ\b"},
      {3, 2, uR"("1","あいう")", "took あいう\b"},
      {3, 2, uR"("1","abcd")", "3文字以内にして下さい"},
      {14, 2, uR"("1"," 　")", "名前を入力して下さい"},
      {14, 2, uR"("1","a/b")", "システムの都合上 / | < > は使えません"},
      {14, 2, uR"("1","a';b/")", "システムの都合上 '; は使えません"},
      {14, 1, uR"("1"," code ")", "took code"},
  };
  for (const auto& test : cases) {
    const auto panel =
        std::make_shared<vfw::panel::MainPanel>(u"島の名前", u"もとの島\b", test.length, test.mode);
    // A complaint is the whole recorded call with its other arguments, so only a part of it is
    // compared.
    EXPECT_THAT(Enter(*panel, test.entered), testing::HasSubstr(test.outcome));
  }
}

TEST_F(MainPanelTest, OtherLanguagesAreMeasuredByWidth) {
  Config::LANGUAGE = 1;
  const auto panel = std::make_shared<panel::MainPanel>(u"name", u"", 4);
  // Seven narrow letters pass a length of 4 and eight wide ones do not, so letters are not simply
  // counted.
  EXPECT_EQ(Enter(*panel, uR"("1","illicit")"), "took illicit\b");
  EXPECT_THAT(Enter(*panel, uR"("1","WWWWWWWW")"), testing::StartsWith("ShowDialog(1"));
}

TEST_F(MainPanelTest, TheScreenKeepsItsSizeWhileATextIsEntered) {
  host::Screen::SetResolution(100, 200);
  EXPECT_EQ(VelmoPlugin::GetWidth(), 100);
  EXPECT_EQ(VelmoPlugin::GetHeight(), 200);
  const auto panel = std::make_shared<panel::MainPanel>(u"name", u"");
  panel->Show(&Canvas::GetInstance(), nullptr);
  host::Screen::SetResolution(100, 120);
  // The screen is already 120 high here; the old height holds until the Update that ends the
  // entry.
  EXPECT_EQ(VelmoPlugin::GetHeight(), 200);
  panel->Update();
  EXPECT_EQ(VelmoPlugin::GetHeight(), 120);
}

TEST_F(MainPanelTest, TheSoftKeysComeBack) {
  Canvas& canvas = Canvas::GetInstance();
  canvas.SetSoftLabel(u"menu", u"back");
  canvas.UpdateSoftLabel();
  const auto panel = std::make_shared<panel::MainPanel>(u"name", u"");
  panel->Show(&canvas, nullptr);
  // Show empties the label, and the Update that ends the entry brings back both.
  EXPECT_EQ(canvas.GetSoftLabelL(), u"");
  panel->Update();
  EXPECT_EQ(canvas.GetSoftLabelL(), u"menu");
  EXPECT_EQ(canvas.GetSoftLabelR(), u"back");
}

}  // namespace
}  // namespace velmo::loom
