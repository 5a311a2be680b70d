/*
 * Shows one recommended game as a box with two buttons and handles the choice between them. Update
 * moves focus_ and acts on the select key, and its result tells the owner whether the box stays.
 * Draw lays half-opaque white over the view and then the box in its middle. The touch areas of the
 * buttons are registered while they are drawn, so touch depends on Draw being run.
 */
#include "game/screens/boot/promotion_box.h"

#include <algorithm>

#include "framework/input/canvas/canvas.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/state/my_config.h"
#include "game/ui/surface/game_view.h"
#include "game/util/online_settings.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

struct Promotion {
  std::u16string_view key;  // for the counter of visits, and in the store
  std::u16string_view headline, title, description;
};

constexpr std::u16string_view kHeadline = u"<co=254,248,76>無料☆</co>新作アプリ登場!!";
constexpr Promotion linkListBase[] = {
    {u"lantern", kHeadline, u"｢ランタン横丁ぐらし｣", u"小さな横丁に灯りをともそう"},
    {u"harukaze", kHeadline, u"｢ハルカゼ蹴球団2｣", u"町のチームを優勝へ導こう"},
};
constexpr int LINK_LIST_FOCUS = 1;
constexpr const Promotion& kPromoted = linkListBase[LINK_LIST_FOCUS];

constexpr int kWidth = 192, kHeight = 106;

void VisitStore() {
  // The visit is counted even when the address comes back empty and no browser opens.
  MyConfig::ConnectAccessCounter(kPromoted.key);
  const std::u16string page =
      OnlineSettings::Address(OnlineSettings::Get().storePackage, std::u16string(kPromoted.key));
  if (!page.empty()) Canvas::OpenBrowser(page);
}

void DrawPoster(Graphics& g) {
  paint::Outline(g, {0, 0, 191, 61}, 0x4C5BA2);
  paint::Outline(g, {1, 1, 189, 59}, 0x4C5BA2);
  FillGradationRect(g, {2, 2, 188, 58}, 0x88A9EF, 0x4782EF, 4);
  int y = 10;
  for (const auto line : {kPromoted.headline, kPromoted.title, kPromoted.description}) {
    paint::TextCentred(g, line, {4, y, kWidth - 8, 12}, paint::kWhite);
    y += 16;
  }
}

}  // namespace

bool PromotionBox::Update() {
  Canvas& canvas = Canvas::GetInstance();
  // With two buttons numbered 0 and 1, up and down alike just flip the last bit; a third button
  // would need real steps.
  if (canvas.CheckKeyRepeat(Keys::Up) || canvas.CheckKeyRepeat(Keys::Down)) focus_ ^= 1;
  if (!canvas.CheckKeyPulse(Keys::Select)) return true;
  if (focus_ == kDownload) VisitStore();
  // After a visit to the store the box stays; only select on kGoOn gives false.
  return focus_ == kDownload;
}

void PromotionBox::Draw(Graphics& g) const {
  {
    // The block ends the full-view origin and the half opacity before the box is drawn, which
    // would otherwise be pale too.
    const paint::Origin screen(g, 0, 0);
    const paint::Opacity half(g, paint::Opacity::kHalf);
    paint::Fill(g, {0, 0, ViewWidth() + 1, ViewHeight()}, paint::kWhite);
  }
  const paint::Origin corner(g, (ViewWidth() - kWidth) / 2, (ViewHeight() - kHeight) / 2);
  DrawPoster(g);
  paint::Outline(g, {0, 62, 191, 42}, 0x091A42);
  paint::Outline(g, {1, 62, 189, 41}, 0x091A42);
  paint::Fill(g, {2, 63, 188, 40}, 0x004287);
  DrawButton(g, kDownload, u"さっそくﾀﾞｳﾝﾛｰﾄﾞ");
  DrawButton(g, kGoOn, u"ミルテ島をあそぶ");
}

void PromotionBox::DrawButton(Graphics& g, int button, std::u16string_view label) const {
  const Rect area(40, 65 + 18 * button, 111, 17);
  AddTouch(g, area, GameView::ID_DLGSEL, GameView::VALUE_FOCUS | button);
  if (button != focus_) {
    return paint::Text(g, label, kWidth / 2, area.Y + 3, paint::kWhite, paint::kCentre);
  }
  paint::Fill(g, area, paint::kChosen);
  paint::BoldText(g, label, kWidth / 2, area.Y + 3, paint::kWhite, 0x4A83EF, paint::kCentre);
  // The hand comes from resCom_, so the box may be drawn only after LoadArchives has filled it.
  GetSeb(*AppData::GetInstance().resCom_, anim::com::HAND_LEFT).Frame();
  paint::Common(g, anim::com::HAND_LEFT, 155, area.Y + 9);
}

void FillGradationRect(Graphics& g, const Rect& area, int startColor, int endColor, int step) {
  if (area.Width < 1 || area.Height < 1) return;
  step = std::max(step, 1);
  const int bands = std::max(area.Height / step, 1);
  for (int band = 0; band < bands; ++band) {
    // A height of 58 in steps of 4 makes 14 bands; the last starts at 52 and takes the remaining
    // 6. Its colour is mixed at 896 of 1000, so endColor itself is not quite reached.
    const int top = band * step, height = band + 1 < bands ? step : area.Height - top;
    paint::Fill(g, {area.X, area.Y + top, area.Width, height},
                paint::Mix(startColor, endColor, top * 1000 / area.Height, 1000));
  }
}

}  // namespace game
