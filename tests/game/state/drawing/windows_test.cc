/*
 * Checks windows, boxes, commands and scroll bars by single pixels and dots. Windows are placed by
 * the size of the shared GameView, so SetUp gives it the size of the test screen at a ratio of
 * 100. Tests of plain colours read the screen directly, those of sprites give the parts dot
 * animations and compare positions.
 */
#include "game/numbers/interface_animations.h"
#include "game/ui/surface/game_view.h"
#include "tests/game/state/drawing/drawing_fixture.h"

namespace game {
namespace {

using host::Rgba;

class WindowsTest : public DrawingTest {
 protected:
  void SetUp() override {
    Resize(100, 80);
    GameView::GetInstance().SetSize(100, 80);
    GameView::GetInstance().SetScaleRatio(100);
  }
  static Rgba At(int x, int y) { return ReadScreen().At(x, y); }

  static constexpr Rgba kBlack{0, 0, 0, 255}, kRed{255, 0, 0, 255}, kGreen{0, 255, 0, 255},
      kBlue{0, 0, 255, 255}, kWhite{255, 255, 255, 255};
};

TEST_F(WindowsTest, AWindowIsAFrameATitleBarAndABodyInTheMiddleOfTheView) {
  Animate(*app.resCom_, anim::com::TITLE_BAR, MakeImage("rrgggbb\n"),
          {{{0, 0, 2, 1}, {2, 0, 3, 1}, {5, 0, 2, 1}}});
  Animate(*app.resCom_, anim::com::WINDOW_BODY,
          MakeImage(Picture::Of(9, 40, [](int, int) { return kWhite; })), {{{0, 0, 9, 40}}});
  AppData::DrawWindow(g(), 40, 30, 5, u"", true);

  const Picture screen = ReadScreen();
  // A width of 40 in a view of 100 leaves 30 on each side, so the frame runs from column 30 to 69.
  EXPECT_EQ(g().GetOriginX(), 30);
  EXPECT_EQ(g().GetOriginY(), 31);
  EXPECT_EQ(screen.At(30, 31), (Rgba{166, 137, 50, 255}));
  EXPECT_EQ(screen.At(69, 60), (Rgba{166, 137, 50, 255}));
  EXPECT_EQ(screen.At(67, 58), (Rgba{239, 239, 211, 255}));
  EXPECT_EQ(screen.At(70, 60), kBlack);
  // Inside the frame the title runs from 33 to 66: two columns for each cap, and the middle
  // repeated from 35 to 64.
  const std::map<int, Rgba> title{{33, kRed}, {35, kGreen}, {64, kGreen}, {65, kBlue}, {66, kBlue}};
  for (const auto& [x, color] : title) EXPECT_EQ(screen.At(x, 34), color) << x;
  EXPECT_EQ(screen.At(33, 51), kBlack);
  EXPECT_EQ(screen.At(33, 52), kWhite);
  EXPECT_EQ(screen.At(66, 57), kWhite);

  Clear();
  AppData::DrawWindow(g(), 40, 22, 0, u"", true);
  EXPECT_EQ(g().GetOriginX(), 0);
}

TEST_F(WindowsTest, ABoxHasItsOrnamentsClockwiseUnlessItIsTooSmall) {
  AnimateDots(*app.resCom_, anim::com::BOX_CORNER, 8);
  AppData::DrawBoxOrignal(g(), 10, 20, 30, 27, 4);
  // Frames 4, 5, 6, 7 go clockwise from the top left. Dots lists them by column, which puts 7
  // before 5.
  EXPECT_EQ(Dots(anim::com::BOX_CORNER), "4@10,20 7@10,27 5@30,20 6@30,27");
  AppData::DrawBox(g(), 10, 20, 6, 30);
  // Dots has cleared the screen, so black here means that the narrow box left its corner
  // unpainted.
  EXPECT_EQ(At(10, 20), kBlack);
}

TEST_F(WindowsTest, ACommandIsHighlightedOnlyOnTheTopScreenAndGreyStaysGrey) {
  AnimateDots(*app.resCom_, anim::com::HAND_LEFT, 3);
  const auto draw = [this](int color) {
    g().SetColor(color);
    return AppData::DrawCommand(g(), u"", 20, 10, 0, true, 4, true, app.frmGame_.get(), 4);
  };
  // The form handed over is not on the stack yet, so nothing is highlighted.
  draw(Graphics::WHITE);
  EXPECT_EQ(At(16, 9), kBlack);

  forms.Push(app.frmGame_);
  EXPECT_EQ(draw(Graphics::WHITE), Rect(16, 9, 8, g().GetFont().GetHeight() + 2));
  // The highlight also swaps the white text colour for that of commands, which the grey below must
  // escape.
  EXPECT_EQ(g().GetColor(), AppData::COLOR_COMMAND_TEXT);
  EXPECT_EQ(At(16, 9), (Rgba{245, 181, 105, 255}));
  draw(AppData::COLOR_FONT_GRAY);
  EXPECT_EQ(g().GetColor(), AppData::COLOR_FONT_GRAY);
  EXPECT_EQ(Dots(anim::com::HAND_LEFT), "1@31,16");
}

TEST_F(WindowsTest, TheThumbOfAScrollBarStaysOnItsTrack) {
  // At a height of 100 the pieces are cut to the bar's size and not stretched, which keeps each
  // dot a single pixel.
  AnimateDots(*app.resCom_, anim::com::SCROLL_BAR, 9, 1, 100);
  const auto bar = [this](int value, int maximum, int shown, bool touched = false) {
    AppData::DrawVerticalScroll(g(), 5, 10, 0, 44, value, maximum, shown, touched);
    return Dots(anim::com::SCROLL_BAR);
  };
  const std::string track = " 0@5,10 2@5,12 1@5,52";
  // The thumb is 12 high, so its top can travel from 10 to 42; value 4 is halfway, at 26. It lies
  // one column left of the track and so is listed first.
  EXPECT_EQ(bar(4, 9, 2), "3@4,26 5@4,28 4@4,36" + track);
  // A value past the end stops at 42, and touching moves the thumb from frames 3 to 5 on to 6 to
  // 8.
  EXPECT_EQ(bar(99, 9, 2, true), "6@4,42 8@4,44 7@4,52" + track);
  EXPECT_EQ(bar(-3, 9, 2), "3@4,10 5@4,12 4@4,20" + track);
  // When all entries fit, the thumb fills the track from 10 to 54.
  EXPECT_EQ(bar(1, 2, 5), "3@4,10 5@4,12 4@4,52" + track);
  // With no entries only its two ends are left, without a middle.
  EXPECT_EQ(bar(0, -1, 0), "3@4,10 4@4,12" + track);
}

TEST_F(WindowsTest, AHorizontalThumbIsCutAtTheEnd) {
  constexpr Rgba kThumb{13, 161, 225, 255};
  AppData::DrawHorizontallScroll(g(), 10, 0, 40, 3, 8, 9, 5);
  EXPECT_NE(At(41, 1), kThumb);
  // The thumb begins at 10 + 40 * 8 / 10 = 42 and stops with the track, whose last column is 49.
  EXPECT_EQ(At(42, 1), kThumb);
  EXPECT_EQ(At(49, 1), kThumb);
  EXPECT_EQ(At(50, 1), kBlack);
}

}  // namespace
}  // namespace game
