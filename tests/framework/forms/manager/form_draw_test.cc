#include <algorithm>

#include "framework/forms/manager/screen_capture.h"
#include "framework/resources/image/image.h"
#include "javalib/exceptions.h"
#include "tests/framework/forms/forms_fixture.h"

namespace velmo::loom {
namespace {

class FormDrawTest : public FormsTest {
 protected:
  /// Main windows are in capitals; "-" behind one lets the lower ones show.
  void Open(std::string_view names) {
    for (size_t i = 0; i < names.size(); ++i) {
      if (names[i] == '-') continue;
      const auto form = Form(std::string(1, names[i]));
      form->isMainWindow = std::isupper(names[i]);
      form->showsLower = i + 1 < names.size() && names[i + 1] == '-';
      forms_.Push(form);
    }
    Frame();
  }
};

TEST_F(FormDrawTest, TheTopFormAndAllMainWindowsAreDrawn) {
  struct Case {
    std::string_view stack, drawn;
  };
  for (const Case& c :
       {Case{"Ab", "A.Draw b.Draw"}, Case{"Abc", "A.Draw c.Draw"}, Case{"abc", "c.Draw"},
        Case{"abc-", "b.Draw c.Draw"}, Case{"ab-c-", "a.Draw b.Draw c.Draw"}}) {
    Open(c.stack);
    EXPECT_EQ(Draw(), c.drawn) << c.stack;
    forms_.DrawAllForms();
    EXPECT_EQ(static_cast<size_t>(std::ranges::count(Draw(), '.')),
              c.stack.size() - static_cast<size_t>(std::ranges::count(c.stack, '-')));
    EXPECT_EQ(Draw(), c.drawn) << "only one paint shows all";
    forms_.RemoveAllForms();
    Update();
  }
}

TEST_F(FormDrawTest, OnlyTheTopFormTakesTouches) {
  Open("AB");
  ASSERT_EQ(surface_->GetComponentLength(), 1);
  EXPECT_EQ(surface_->GetComponent(0)->value, 'B');
}

TEST_F(FormDrawTest, ASkippedPaintShowsNothingAndTakesNoTouches) {
  Open("A");
  forms_.DrawSkip();
  EXPECT_EQ(Frame(), "A.Update | ");
  EXPECT_EQ(surface_->GetComponentLength(), 0);
  EXPECT_EQ(Frame(), "A.Update | A.Draw");
}

TEST_F(FormDrawTest, APaintThatFailedDoesNotKeepTheNextFromShowing) {
  Open("A");
  surface_->fails = true;
  EXPECT_THROW(forms_.OnDraw(), std::runtime_error);
  surface_->fails = false;
  EXPECT_EQ(Draw(), "A.Draw");
}

TEST(ScreenCaptureTest, ReadsSizesAndNamesOfPictures) {
  struct Case {
    std::u16string_view entry;
    int width, height;
    std::u16string suffix;
  };
  for (const Case& c : {Case{u" 1280:720 , _wide ", 1280, 720, u"_wide"},
                        Case{u",_own", 0, 0, u"_own"}, Case{u"10:20", 10, 20, u""}}) {
    const auto target = ScreenCapture::Target::Parse(c.entry);
    EXPECT_EQ(std::tie(target.width, target.height, target.suffix),
              std::tie(c.width, c.height, c.suffix));
  }
  for (const std::u16string_view wrong : {u"1280", u"0:720", u"-1:5", u"99999999:1", u"a:b"}) {
    EXPECT_THROW(ScreenCapture::Target::Parse(wrong), Exception);
  }
}

TEST_F(FormDrawTest, APictureIsCutOrFilledUpWithBlackToTheWantedShape) {
  const auto white = [] {
    const auto image = Image::CreateImage(100, 200, Image::Format::ARGB32, Image::Filter::Point);
    image->Clear(Graphics::WHITE);
    return image;
  };
  const auto longer = ScreenCapture::Fit(white(), {50, 200, u""});
  EXPECT_EQ(longer->GetWidth(), 50);
  EXPECT_EQ(longer->GetHeight(), 200);
  EXPECT_EQ(longer->GetARGBPixel(25, 90), Graphics::WHITE);
  EXPECT_EQ(longer->GetARGBPixel(25, 110), Graphics::BLACK);
  const auto shorter = ScreenCapture::Fit(white(), {50, 50, u""});
  EXPECT_EQ(shorter->GetHeight(), 50);
  EXPECT_EQ(shorter->GetARGBPixel(25, 49), Graphics::WHITE);
}

}  // namespace
}  // namespace velmo::loom
