/*
 * Paints the install bonus screen from values that its owner fills in for a single call. Draw
 * works from back to front: the backdrop, the header, the date and the lower panel, then the game
 * in focus with its facts and reward, and last a veil if today's bonus is gone. All motion is
 * derived from frame, so nothing is remembered between paints. The touch areas for the two choices
 * are registered along with the pictures they belong to.
 */
#include "game/online/screens/bonus/install_bonus_picture.h"

#include "framework/resources/image/image.h"
#include "game/online/screens/strokes.h"
#include "game/screens/sub/texts.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"
#include "javalib/jcalendar.h"

namespace game {
namespace {

constexpr int kMiddleX = 120;

struct BoxColors {
  int outer, inner, top, bottom;
};
constexpr BoxColors kBackdrop{0x236065, 0x73D9E6, 0x76C9E6, 0x4089E6};
constexpr BoxColors kPanel{0xD8E0FF, 0x97BCC0, 0x468BD6, 0x304DAC};
constexpr BoxColors kNotice{0xDAE4FF, 0xB2C6FF, 0x2D5CAD, 0x133494};

// The sizes count on an outline reaching one pixel beyond its width and height. For an area 206
// wide, the outer line covers 0 to 205, the inner one 1 to 204, and the gradient fills 2 to 203.
void DrawBox(Graphics& g, const Rect& area, const BoxColors& colors) {
  paint::Outline(g, {area.X, area.Y, area.Width - 1, area.Height - 1}, colors.outer);
  paint::Outline(g, {area.X + 1, area.Y + 1, area.Width - 3, area.Height - 3}, colors.inner);
  paint::Gradient(g, {area.X + 2, area.Y + 2, area.Width - 4, area.Height - 4}, colors.top,
                  colors.bottom, 4);
}

void DrawPanel(Graphics& g, const Rect& area) {
  // This has to be a named object: a temporary would end with its own statement, before the box is
  // drawn.
  const paint::Opacity faint(g, 96);
  DrawBox(g, area, kPanel);
}

void DrawLine(Graphics& g, std::u16string_view text, int y, int width, int color = paint::kWhite) {
  paint::TextFit(g, text, kMiddleX, y, width, color, paint::kCentre);
}

// The position comes from the width of all three parts, so the outer two stand still while the
// middle word blinks. The font is set first because the widths depend on it. The word shows for
// ten frames and is gone for ten, and the line below drops from 32 to 33 while it is gone.
void DrawSlogan(Graphics& g, int frame) {
  const paint::FontSize large(g, 15);
  constexpr std::u16string_view kBefore = u"ゲームを", kWord = u"インストール", kAfter = u"して";
  const int before = g.StringWidth(kBefore), word = g.StringWidth(kWord);
  const int x = kMiddleX - (before + word + g.StringWidth(kAfter)) / 2;
  paint::BoldText(g, kBefore, x, 12, paint::kWhite, 0x0292B1);
  if (frame / 10 % 2 == 0) paint::BoldText(g, kWord, x + before, 12, 0xF1E372, 0x6D650E);
  paint::BoldText(g, kAfter, x + before + word, 12, paint::kWhite, 0x0292B1);
  paint::BoldText(g, u"メダルをゲット！！", kMiddleX, 32 + frame / 10 % 2, 0xF3A587, 0x7D2B0C,
                  paint::kCentre);
}

void DrawComeBackTomorrow(Graphics& g) {
  paint::FillFullAlpha(g);
  DrawBox(g, {17, 109, 206, 29}, kNotice);
  DrawLine(g, u"また明日きてね！", 117, 180);
  paint::Common(g, anim::com::GO_ON_ARROW, 211, 129);
  DrawBox(g, {17, 140, 206, 29}, kNotice);
  DrawLine(g, u"日付は明け方ころ変更されるよ", 148, 196, 0xB0B0B0);
}

// The receipt is tested first, since a game that has paid is usually still installed and would
// otherwise be offered again.
std::u16string_view RewardText(const InstallOffer& offer) {
  if (offer.app->IsGet()) return u"ﾒﾀﾞﾙ <0>枚 獲得済み";
  return offer.installed ? u"ﾒﾀﾞﾙ <0>枚 うけとる！" : u"ﾒﾀﾞﾙ <0>枚 がもらえる！";
}

}  // namespace

void InstallBonusPicture::Draw(Graphics& g) const {
  DrawBox(g, {0, 0, 240, 240}, kBackdrop);
  DrawHeader(g);
  DrawDate(g);
  DrawPanel(g, {4, 176, 232, 60});
  // Without offers the empty panels remain, and offers[focus] below must not be reached.
  if (offers.empty()) return;
  DrawGame(g, offers[focus]);
  DrawFacts(g, *offers[focus].app);
  DrawReward(g, offers[focus]);
  // Comes last because it dims what has been drawn so far and puts its two notices on top.
  if (!dayPassed) DrawComeBackTomorrow(g);
}

void InstallBonusPicture::DrawHeader(Graphics& g) const {
  using namespace anim::install_bonus;
  ResourceManager& pictures = *AppData::GetInstance().resInstallBonus_;
  DrawPanel(g, {4, 2, 232, 60});
  // Each figure takes the remainder by its own number of frames, so the two may loop at different
  // lengths.
  paint::Frame(g, pictures, HOST_LEFT, 26, 57, frame % CountFrames(pictures, HOST_LEFT));
  paint::Frame(g, pictures, HOST_RIGHT, 222, 57, frame % CountFrames(pictures, HOST_RIGHT));
  // The slogan and the two hints share the same place: frames 0 to 59 show the slogan, 60 to 119
  // the hints.
  if (IsBlinkOn()) return DrawSlogan(g, frame);
  DrawLine(g, u"まずは無料ゲームで試してみてね!", 18, 160);
  DrawLine(g, u"※Google Play版のみ対応※", 35, 160);
}

void InstallBonusPicture::DrawDate(Graphics& g) const {
  // The calendar takes milliseconds, and its months count from 0, hence the + 1 below. What is
  // left for today is 1 or 0, since there is one bonus a day for all games.
  const JCalendar today = AppData::GetCalendar(AppData::GetTimeSec() * 1000);
  DrawPanel(g, {48, 65, 144, 29});
  DrawLine(g,
           Phrase(u"<0>月<1>日　本日あと<2>回", today.Get(JCalendar::MONTH) + 1,
                  today.Get(JCalendar::DATE), dayPassed ? 1 : 0),
           73, 136);
}

void InstallBonusPicture::DrawGame(Graphics& g, const InstallOffer& offer) const {
  // Once the bonus is used up, the area is not highlighted and carries a plain command instead of
  // the install choice, in line with InstallBonus, which then closes on a selection.
  FillCommandArea(
      g, dayPassed && choice == kInstall, {83, 95, 72, 62},
      dayPassed ? Drug(GameView::Join(GameView::VALUE_SELECT, kInstall), false) : TouchCommand());
  // The icon may be missing. One that is 48 wide starts at 120 - 24 = 96.
  if (const auto& icon = offer.app->icon_) g.DrawImage(icon, kMiddleX - icon->GetWidth() / 2, 96);
  if (offer.app->new_) paint::Common(g, anim::com::NEW_MARK, 111, 92);
  DrawLine(g, offer.installed ? u"ｲﾝｽﾄｰﾙ済" : u"ｲﾝｽﾄｰﾙする", 159, 100);
}

void InstallBonusPicture::DrawFacts(Graphics& g, const Install& app) const {
  DrawLine(g,
           Phrase(u"<0>　<1>　<2>/<3>", app.free_ ? u"無料" : u"有料", app.GetAppName(), focus + 1,
                  std::ssize(offers)),
           190, 220);
  // The badge blinks together with the slogan. The amount in DrawReward is the single one, so this
  // badge is what announces the doubling done on receipt.
  if (!app.IsGet() && app.IsAddBonus() && IsBlinkOn()) {
    paint::Frame(g, *AppData::GetInstance().resInstallBonus_, anim::install_bonus::DOUBLE_BADGE, 5,
                 153);
  }
}

void InstallBonusPicture::DrawReward(Graphics& g, const InstallOffer& offer) const {
  constexpr Rect kBar{39, 210, 163, 20};
  const int barColor = offer.IsReady() ? 0xE67A67 : 0x4B4B4B;
  if (choice == kReceive) {
    paint::Fill(g, kBar, barColor);
  } else {
    // The opacity swings over 20 frames: 135 at frame 0, 255 at frame 10, then down again. Only
    // the bar that is not chosen pulses, while the chosen one is filled.
    const paint::Opacity pulse(g, 255 - 12 * std::abs(frame % 20 - 10));
    paint::Outline(g, kBar, barColor);
  }
  DrawLine(g, Phrase(RewardText(offer), offer.app->getNum_), 214, 155,
           offer.IsReady() ? 0xFFF801 : 0x8D8D8D);
  // A grey bar can be touched as well. InstallBonus::Receive turns down an offer that is not
  // ready.
  if (dayPassed) AddTouch(g, kBar, Drug(GameView::Join(GameView::VALUE_SELECT, kReceive), false));
}

}  // namespace game
