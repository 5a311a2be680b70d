/*
 * Paints the title screen from back to front: scene, logo, then menu or slot panel, over these the
 * fade and the margins, and the buttons last. Painting also registers the touch areas, so what can
 * be touched follows from the state being drawn. During the opening there is just the scene and
 * one area over the whole screen. The logo's bobbing is counted here, by paints and not by
 * updates.
 */
#include <algorithm>

#include "framework/app/application.h"
#include "framework/lang/language.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "framework/resources/zuvareza.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/widgets.h"
#include "game/screens/title/title_form.h"
#include "game/screens/title/title_scene.h"
#include "game/state/app_data.h"
#include "game/state/my_config.h"
#include "game/state/services.h"
#include "game/ui/surface/game_view.h"
#include "game/util/online_settings.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

// In the order of `Menu`, whose values index it.
constexpr std::u16string_view menuList_[] = {u"スタート", u"ハイスコア"};

// The logo has letters only for some languages.
bool NeedsSubtitle() {
  if (Language::Japanese()) return false;
  const std::u16string code = Language::GetLanguageCode();
  // So `zh-TW` or `fr-FR` gets the subtitle, while `en-US`, `zh-CN` and codes that begin with an
  // asterisk do not.
  return code != u"en-US" && code != u"zh-CN" && !code.starts_with(u'*');
}

void DrawSubtitle(Graphics& g) {
  constexpr std::u16string_view kTitle = u"ミルテ物語";
  const paint::FontSize small(g, 9);
  // Measured after the font has been made small, or the box would not fit the text.
  const int width = std::max(g.StringWidth(kTitle), 80);
  {
    const paint::Opacity shade(g, 96);
    // One pixel wider than the text on each side: a width of 80 fills from 79 to 161, about the
    // centre at 120. The opacity ends with this block, so the text itself is solid.
    paint::Fill(g, {119 - width / 2, 129, width + 2, g.GetFont().GetHeight() + 2}, 0x000000);
  }
  paint::Text(g, kTitle, 120, 130, paint::kWhite, paint::kCentre);
}

void DrawBuildFacts(Graphics& g) {
  const paint::Origin screen(g, 0, 0);
  const std::u16string& user = OnlineSettings::Get().userId;
  const int version = AppData::APPLI_VERSION, right = ViewWidth() - 2;
  // The last two digits are the minor part: 105 shows as 1.05.
  paint::Text(g,
              u"DEBUG[" + Unit(version / 100, false) + u"." + Format(version % 100, 2, u'0') + u"]",
              2, 2, paint::kRed);
  paint::BoldText(g, u"User ID:" + (user.empty() ? u"None" : user), 2, 16, paint::kWhite,
                  paint::kBlack);
  paint::Text(g, u"" __DATE__, right, 40, paint::kWhite, paint::kRight);
  paint::Text(g, IApplication::GetCurrentApp()->GetPackageName(), right, 80, paint::kWhite,
              paint::kRight);
}

}  // namespace

void TitleForm::Draw(Graphics& g) {
  MyFormBase::Draw(g);
  // Only sideways: heights count from the top of the view, because the scene fills all of it.
  const paint::Origin centred(g, LayoutCorner().x, 0);
  scene_->Draw(g);
  if (scene_->IsOpening()) {
    // The tap counts as the select key, with which `UpdateOpening` skips the rest.
    AddScreenClick();
  } else {
    DrawLogo(g);
    state_ == STATE_MENU ? DrawMenu(g) : DrawSaveSlot(g, save_, AppData::IsTopForm(this), update_);
    if (star_) paint::Text(g, u"☆", 2, 1, paint::kRed);
  }
  scene_->DrawFade(g);
  // After the fade, which therefore does not tint them, and over the clouds that drift past the
  // picture's sides.
  scene_->DrawMargins(g);
  if (!scene_->IsOpening()) DrawButtons(g);
}

void TitleForm::DrawLogo(Graphics& g) {
  constexpr int kBob[] = {0, -1, -2, -3, -2, -1, 0, 1, 2, 3, 2, 1}, kPaintsAStep = 4;
  // Twelve offsets of four paints each make a round of 48. At `logoFrame_` 13 the offset is entry
  // 3, -3, and the logo lies at 7.
  logoFrame_ = (logoFrame_ + 1) % (kPaintsAStep * std::ssize(kBob));
  apdat_->resTitle_->DrawSeb(g, 0, 10 + kBob[logoFrame_ / kPaintsAStep], anim::title::LOGO);
  if (NeedsSubtitle()) DrawSubtitle(g);
}

void TitleForm::DrawMenu(Graphics& g) {
  ResourceManager& pictures = *apdat_->resTitle_;
  const Rect plate = GetSeb(pictures, anim::title::PLATE).GetBRect();
  for (int entry = 0; entry < MENU_END; ++entry) {
    const bool chosen = entry == selMenu_;
    // Counted from the foot of the view: at a height of 320 the entries lie at 240 and 266.
    const int y = ViewHeight() - 80 + 26 * entry;
    pictures.DrawSeb(g, 2, y, anim::title::PLATE, chosen);
    paint::TextFit(g, menuList_[entry], 46, y + 6, 76, chosen ? paint::kWhite : 0xC8C8C8,
                   paint::kCentre);
    if (chosen) pictures.DrawSeb(g, 85, y + 2, anim::title::CURSOR);
    // The area takes the plate's own bounds, so it follows the picture when that changes. The
    // entry comes back through `SetTouchValue` as `selMenu_`.
    GameView::AddTouch(g, GameView::ID_DLGSEL, 2 + plate.X, y + plate.Y, plate.Width, plate.Height,
                       GameView::VALUE_SELMENU | entry);
  }
}

void TitleForm::DrawButtons(Graphics& g) {
  Services& services = Services::Get();
  // Everything is loaded anew in the other language.
  services.DrawLanguageButton(g, [] {
    FormManager::GetInstance().ChangeCurrentForm(AppData::GetInstance().frmBoot_, false);
  });
  if (AppData::IsAccountDeleteEnable())
    AppData::AccountDeleteButton(g, ViewWidth() - 50, 15, paint::kRight);
  // Its page is one of the site's.
  if (services.IsOnOffer(Services::Offer::Terms) && services.IsOnOffer(Services::Offer::Site)) {
    Zuvareza::DrawPrivacyPolicy(g, 5, 5, GameView::ID_DLGSEL, Graphics::ANCHOR_TOP);
  }
  if (Config::DEBUG && Config::SHOW_DEBUG && !formMan_->IsCapturing()) DrawBuildFacts(g);
}

}  // namespace game
