/*
 * Paints a menu of platform actions, a list panel or a waiting animation, whichever `state_` asks
 * for. Painting the menu also registers its touch areas, so the places that react to a finger come
 * from the same coordinates as the picture. The row number ties these together: it picks the
 * label, the enabled look, the optional platform name and the value that a touch reports. Nothing
 * here changes the state of the form.
 */
#include <algorithm>

#include "framework/forms/library/social_form.h"
#include "framework/forms/library/window_style.h"
#include "framework/graphics/text/text_layout.h"
#include "framework/resources/image/image.h"
#include "framework/resources/seb/seb.h"
#include "framework/resources/zuvareza.h"

namespace velmo::loom {
namespace {

// Indexed by `Menu`, so the order must follow that enum, with one entry for each value below
// `MENU_MAX`. `DrawList` takes its window title from here too.
constexpr std::u16string_view kMenus[] = {
    u"Show Scores",       u"Load Scores",        u"Send Score",        u"Show Achievements",
    u"Load Achievements", u"Unlock Achievement", u"Reset Achievement",
};
constexpr int kRowHeight = 28, kTitleHeight = 24, kMenuWidth = 152;

}  // namespace

void SocialForm::Draw(Graphics& g) {
  LibraryFormBase::Draw(g);
  // Lives until `Draw` returns, and the calls in the `return` statements below run before that, so
  // they all paint from the screen's corner.
  const WindowStyle::ScreenOrigin origin(g);
  const SizeF view = GetViewSize();
  switch (state_) {
    case STATE_MAINSELECT:
      return DrawMenu(g, view);
    case STATE_LEADERBOARD:
    case STATE_ACHIEVEMENT:
      return DrawList(g, view);
    case STATE_LEADERBOARD_RECV:
      WindowStyle::Darken(g, view, 64);
      return Zuvareza::DrawConnectingAnim(g, static_cast<int>(view.Width / 2),
                                          static_cast<int>(view.Height / 2) + 12, false);
  }
}

void SocialForm::DrawMenu(Graphics& g, SizeF view) const {
  // Seven rows of 28 and a title of 24 make 220 units, centred on the view. Row 2 then starts 24 +
  // 2 * 28 = 80 units below `top`.
  constexpr int kHeight = kRowHeight * MENU_MAX + kTitleHeight;
  const float left = view.Width / 2 - kMenuWidth / 2, top = view.Height / 2 - kHeight / 2;
  WindowStyle::DrawWindow(g, left, top, kMenuWidth, kHeight);
  const std::u16string title =
      u"Game Center(" + LT(IsLogin() ? u"ログイン済み" : u"未ログイン") + u")";
  TextLayout::Draw(g, title, left + 3, top + 4, kMenuWidth - 6, 13, WindowStyle::TITLE_COLOR,
                   WindowStyle::LINE_SPACE, WindowStyle::ANCHOR_MIDDLE);
  for (int i = 0; i < MENU_MAX; ++i) {
    const float y = top + static_cast<float>(kTitleHeight + i * kRowHeight);
    DrawMenuButton(g, i, left, y);
    // Disabled rows get an area too; only their look differs here.
    AddTouch(ID_DLGCMD, static_cast<int>(left), static_cast<int>(y), kMenuWidth - 2, kRowHeight,
             Tv(VALUE_SELECT, i), nullptr);
    if (!GetMenuStringID(i).empty()) DrawArrows(g, i, left, y);
  }
}

void SocialForm::DrawMenuButton(Graphics& g, int menu, float left, float y) const {
  constexpr int kPlain = 1, kSelected = 2;  // frames of the window
  const bool selected = menu == select_, enabled = IsEnabledMenu(menu);
  // The pop at the end depends on the same `enabled`, which keeps the stack of blend modes
  // balanced.
  if (!enabled) g.PushBlendMode(Graphics::BLEND_LIGHT, 128, 128, 128, 255);
  Zuvareza::Window()->DrawHorizontalLayer(g, left + 16, y + 6, 118, selected ? kSelected : kPlain,
                                          0);
  const std::u16string key = GetMenuStringID(menu);
  // A row with a platform name has two lines to fit into the same 20 units, hence the small font.
  // Other rows push the current size again, so that the pop is right in both cases.
  g.PushFont(key.empty() ? g.GetFont().GetSize() : 8);
  const std::u16string label(kMenus[menu]);
  TextLayout::Draw(g, key.empty() ? label : label + u"\n(" + key + u")", left + 20, y + 4, 110, 20,
                   selected ? WindowStyle::SELECTED_COLOR : WindowStyle::TEXT_COLOR, 0,
                   WindowStyle::ANCHOR_MIDDLE);
  g.PopFont();
  if (!enabled) g.PopBlendMode();
}

/// They choose the list or achievement that the menu is about.
void SocialForm::DrawArrows(Graphics& g, int menu, float left, float y) const {
  constexpr int kSize = 28;
  struct Arrow {
    int picture, key, offset, touchOffset;
  };
  // `touchOffset` is `offset` less half of `kSize`, which centres the area on the arrow: 150 - 14
  // = 136. The arrows thus sit around the two sides of the row.
  constexpr Arrow kArrows[] = {
      {Canvas::JOYSTICK_INDEX_Left, Canvas::KEYID_LEFT, 0, -14},
      {Canvas::JOYSTICK_INDEX_Right, Canvas::KEYID_RIGHT, 150, 136},
  };
  const int x = static_cast<int>(left), top = static_cast<int>(y);
  for (const Arrow& arrow : kArrows) {
    g.PushMatrix(Matrix::Scale(0.3f, 0.3f));
    Zuvareza::DrawButtons(g, x + arrow.offset, top + kSize / 2, arrow.picture, 0, false, true);
    g.PopMatrix();
    AddTouch(ID_ARROW, x + arrow.touchOffset, top, kSize, kSize, Tv(VALUE_SELECT, menu),
             TouchOption::Create()->ExtendValues(Tv(VALUE_KEY, arrow.key)));
  }
}

void SocialForm::DrawList(Graphics& g, SizeF view) const {
  constexpr int kWidth = 224, kRows = 39, kLineHeight = 32;
  constexpr int kLine = static_cast<int>(0xFF1E1E1E);
  const int height = std::min(static_cast<int>(view.Height), 320);
  const float left = view.Width / 2 - kWidth / 2;
  const float top = view.Height / 2 - static_cast<float>(height / 2);
  WindowStyle::DrawWindow(g, left, top + 8, kWidth, height - 16, kMenus[state_ % 3]);
  // On a view 240 high the list gets 200 units, from `top` + 30 to `top` + 230, and ends 2 units
  // above the window's lower edge.
  const auto listHeight = static_cast<float>(height - 40);
  g.PushClip();
  g.ClipRect(left, top + 30, kWidth, listHeight, false);
  g.FillRect(left, top + 30, kWidth, listHeight, WindowStyle::TITLE_COLOR);
  // 39 rows of 32 are 1248 units, far more than the list's height of at most 280. The clip cuts
  // off the rest, so it must stay in force until the loop is done.
  for (int i = 0; i < kRows; ++i) {
    g.DrawRect(left, top + 30 + static_cast<float>(i * kLineHeight), kWidth - 1, kLineHeight - 1,
               kLine);
  }
  g.PopClip();
}

void SocialForm::DrawButtonImage(Graphics& g, const std::shared_ptr<Image>& img, float buttonX,
                                 float buttonY, float buttonW, float buttonH, bool focus) {
  const float x = buttonX - buttonW / 2, y = buttonY - buttonH / 2;
  if (!focus) return g.DrawImage(img, x, y);
  // Half of what a scale of 1.1 adds to the width: for a button 100 wide the corner moves by 5
  // units, so that the picture grows to both sides instead of only to the right.
  const float growth = buttonW * 0.05f;
  g.PushBlendMode(Graphics::BLEND_COLOR, 255, 255, 255, 128);
  g.PushMatrix(Matrix::Scale(1.1f, 1.1f));
  g.DrawImage(img, x - growth, y - growth);
  g.PopMatrix();
  g.PopBlendMode();
}

}  // namespace velmo::loom
