/*
 * Decides at each paint which keys stand where in the three forms of the keypad, and when the
 * clock, battery, version and developers' keys show. `Draw` paints the background in pixels,
 * changes to the keypad's units and hands over to the layout of the current mode. The large and
 * small forms measure from the top of the strip below the game view, the overlapping one from the
 * window's bottom edge. Keys go through `AddTouch`, which draws and registers together, so the
 * same conditions rule what is seen and what can be touched.
 */
#include <algorithm>

#include "framework/input/canvas/canvas.h"
#include "framework/lang/language.h"
#include "framework/platform/adverts/admob_view.h"
#include "game/state/app_data.h"
#include "game/state/my_config.h"
#include "game/state/screens.h"
#include "game/state/services.h"
#include "game/ui/surface/form_queries.h"
#include "game/ui/surface/game_pad.h"
#include "game/ui/surface/game_view.h"
#include "game/ui/surface/surface_scope.h"
#include "host/base/failures.h"
#include "javalib/numbers.h"
#include "javalib/string_ex.h"

namespace game {
namespace {

constexpr int kLeftKeyX = 5, kRightKeyX = 243, kSoftKeyY = 7;
// Leaves a gap in a row; the keys after it keep their cells.
constexpr int kNoKey = -1;

/// The developers' keys of the small keypad, by page.
constexpr std::array<std::array<int, 7>, 2> kDeveloperRows{{
    {GamePad::ID_OPTION, GamePad::ID_HITTEST, GamePad::ID_LAYOUT, GamePad::ID_DEBUG,
     GamePad::ID_SKIP, GamePad::ID_SLOW, GamePad::ID_HIDE},
    {GamePad::ID_OPTION, GamePad::ID_CAPTCHA, GamePad::ID_PAUSE, kNoKey, GamePad::ID_SKIP, kNoKey,
     GamePad::ID_PAD_ON},
}};

// Keys that answer 0 press nothing in the game and are told apart by their id alone.
int KeyOfDeveloperKey(int id) {
  switch (id) {
    case GamePad::ID_DEBUG:
      return MaskOf(Keys::Num0);
    case GamePad::ID_SKIP:
      return MaskOf(Keys::Num4);
    case GamePad::ID_DIALOG:
      return MaskOf(Keys::Num6);
    case GamePad::ID_SLOW:
      return MaskOf(Keys::Asterisk);
    default:
      return 0;
  }
}

const Canvas::SoftLabel& Label(int index) {
  return Canvas::GetInstance().GetSoftLabel(index);
}

// A label can be there and yet be empty. Such a key still takes its place in the layout, but is
// drawn disabled.
bool HasText(const Canvas::SoftLabel& label) {
  return label && !label->empty();
}

// The first soft key counts as the site key by its label alone, in one of three spellings and
// whatever the case. The label is compared before translation.
bool LeadsToSite() {
  constexpr std::array<std::u16string_view, 3> names{u"ｻｲﾄ", u"site", u"web"};
  const Canvas::SoftLabel& label = Label(Canvas::SOFT_KEY_1);
  return label && std::ranges::any_of(
                      names, [&](auto name) { return StringEx::EqualsIgnoreCase(*label, name); });
}

void DrawMakersName(Graphics& g, float x, float y) {
  if (LeadsToSite())
    GamePad::DrawImage(g, x, y,
                       Language::Japanese() ? GamePad::TEX_COPYLIGHT : GamePad::TEX_COPYLIGHT_EN);
}

bool IsCapturing() {
  return FormManagerBase::GetInstance()->IsCapturing();
}

}  // namespace

// The scale is a percentage: 300 pixels at 150 are 200 units. Fractions are cut off.
int GamePad::ToUnits(int pixels) const {
  return static_cast<int>(pixels * 100 / GetScaleRatio());
}

// The distance from the view's bottom edge to the keypad's own: a keypad from 0 to 800 around a
// view from 50 to 650 leaves 150.
int GamePad::PixelsBelowView() const {
  const GameView& view = GameView::GetInstance();
  return GetY() + GetHeight() - view.GetY() - view.GetHeight();
}

// A standard exception ends this paint where it stands and is reported, so the caller carries on;
// anything else thrown passes through.
void GamePad::Draw(Graphics& g) try {
  const FixedFontSize fixedSize;
  const SurfaceScope surface(g, *this, font_, 2);
  // The background is measured in pixels, so it has to be painted before the scale changes to
  // units.
  g.Scale(100);
  DrawBackground(g);
  g.Scale(GetScaleRatio());
  if (mode_ == MODE_OVERLAP) {
    DrawOverlap(g);
  } else {
    const int height = ToUnits(PixelsBelowView());
    // Moves the origin to the top of the strip below the view, so that a y of 0 in `DrawFull` and
    // `DrawPlain` is the view's lower edge.
    g.PushOrigin(0, ToUnits(GetHeight()) - height, false);
    mode_ == MODE_FULL ? DrawFull(g, height) : DrawPlain(g, height);
  }
  DrawVersion(g);
} catch (const std::exception& failure) {
  host::Failures::Report("drawing the keypad", failure);
}

void GamePad::DrawBackground(Graphics& g) const {
  if (const int above = GameView::GetInstance().GetY() - GetY(); above > 0) {
    // The picture is never squeezed below its own height. With 30 pixels above the view and a
    // picture 50 high it starts at -20, so its lower edge still meets the view.
    const int height = std::max(above, GetTexture(TEX_BG_HIDE2_TOP).h);
    DrawScaledImage(g, 0, above - height, GetWidth(), height, TEX_BG_HIDE2_TOP);
  }
  if (mode_ == MODE_OVERLAP) return;
  const int below = PixelsBelowView(), top = GetHeight() - below;
  g.SetColor(Graphics::BLACK);
  g.FillRect(0, top - 0.5f, GetWidth(), below + MyConfig::PAD_AD_OFF_H + 2);
  if (mode_ == MODE_FULL) {
    DrawScaledImage(g, 0, top - 0.5f, GetWidth(), below - 2 * MyConfig::PAD_AD_OFF_H, TEX_BG_SHOW);
  } else if (below > 0) {
    // A low strip still gets a picture of at least `SIZE_PLAIN` and one pixel more, which then
    // runs on below it.
    DrawScaledImage(g, 0, top - 1, GetWidth(), std::max(below, SIZE_PLAIN) + 1,
                    TEX_BG_HIDE2_BOTTOM);
  }
}

void GamePad::DrawFull(Graphics& g, int height) {
  AddTouch(g, 104, 0, ID_UP, MaskOf(Keys::Up));
  AddTouch(g, 106, 107, ID_DOWN, MaskOf(Keys::Down));
  AddTouch(g, 79, 27, ID_LEFT, MaskOf(Keys::Left));
  AddTouch(g, 186, 25, ID_RIGHT, MaskOf(Keys::Right));
  AddTouch(g, 121, 41, ID_SELECT, MaskOf(Keys::Select));
  if (ShowsDeveloperKeys()) {
    AddDeveloperKey(g, kLeftKeyX, 80, ID_DEBUG);
    AddDeveloperKey(g, kRightKeyX, 110, ID_SKIP);
    if (!Config::PTW) AddDeveloperKey(g, kRightKeyX, 90, ID_DIALOG);
    if (!Config::PTW) AddDeveloperKey(g, kRightKeyX, 64, ID_HITTEST);
  }
  AddSoftKeys(g, kLeftKeyX, kRightKeyX, kSoftKeyY);
  DrawMakersName(g, 15, 48);

  // The margin is given in pixels, so it is converted before it comes off a height in units.
  const int bottom = height - ToUnits(2 * MyConfig::PAD_AD_OFF_H);
  DrawWatch(g, 320, bottom - 17);
  DrawBattery(g, 292, bottom - 18);
  AddTouch(g, kLeftKeyX, bottom - 28, ID_PAD_OFF);
}

void GamePad::DrawPlain(Graphics& g, int height) {
  const int y = Config::DEBUG ? 4 : kSoftKeyY;
  AddSoftKeys(g, kLeftKeyX, kRightKeyX, y);
  DrawMakersName(g, 15, 48);
  // The site key and the bonus key are not shown together. Without a bonus label the key is there
  // but disabled, and when touched it presses the third soft key.
  if (!LeadsToSite() && Services::Get().IsOnOffer(Services::Offer::OfferWall)) {
    AddTouch(g, GameView::GetInstance().GetGameWidth() / 2 + 4, y, ID_SOFT_BONUS,
             MaskOf(Keys::Soft3), strSoftLabelBonus_.has_value());
  }
  AddMiddleSoftKeys(g, y);

  if (hide_) {
    // While the keys are hidden, an unseen strip across the keypad still answers as `ID_HIDE`. It
    // is added without `AddTouch`, so the origin has to be added by hand here.
    AddTouchComponent(ID_HIDE, 0, height - 94 + g.GetOriginY(), GetWidth(), 35, 0);
  } else if (ShowsDeveloperKeys()) {
    AddDeveloperRow(g, height - 21);
  } else if (!Config::DEBUG && HasRoomForFull()) {
    AddTouch(g, 122, height - ToUnits(2 * MyConfig::PAD_AD_OFF_H) / 2 - 28, ID_PAD_ON);
  }
}

void GamePad::DrawOverlap(Graphics& g) {
  const int width = ToUnits(GetWidth()), height = ToUnits(GetHeight());
  const int y = height - 39, rightX = width - 74;
  const bool small = IsSmallSideView();
  // The frames lie under the soft keys and so come before them. In narrow margins `DrawSoftLabel`
  // draws its own.
  if (!small && Label(Canvas::SOFT_KEY_1)) DrawImage(g, 0, height - 46, TEX_SOFT1_FRAME);
  if (!small && Label(Canvas::SOFT_KEY_2)) DrawImage(g, width - 83, height - 46, TEX_SOFT2_FRAME);
  AddSoftKeys(g, 3, rightX, y);
  small ? DrawMakersName(g, 1, y - 6) : DrawMakersName(g, 13, y - 20);

  if (Config::DEBUG && !FormManagerBase::GetInstance()->IsPause() && !IsCapturing()) {
    AddDeveloperKey(g, rightX, height - 69, ID_SKIP);
    AddDeveloperKey(g, rightX, height - 99, ID_HITTEST);
  }
  if (HasId(TopForm(), AppData::FORMID_SUB) && Screens::Get().IsMenuWithClock(*TopForm())) {
    small ? DrawWatch(g, width + 24, y - 4) : DrawWatch(g, width + 2, y - 19);
    DrawBattery(g, width - 26, height - 59);
  }
}

void GamePad::AddSoftKeys(Graphics& g, float leftX, float rightX, float y) {
  // The id changes the look and the handling of the key, but the key that it presses stays the
  // same.
  AddTouch(g, leftX, y, LeadsToSite() ? ID_WEB : ID_SOFT1, MaskOf(Keys::Soft1),
           HasText(Label(Canvas::SOFT_KEY_1)));
  AddTouch(g, rightX, y, ID_SOFT2, MaskOf(Keys::Soft2), HasText(Label(Canvas::SOFT_KEY_2)));
}

void GamePad::AddMiddleSoftKeys(Graphics& g, float y) {
  const Canvas::SoftLabel &third = Label(Canvas::SOFT_KEY_3), &fourth = Label(Canvas::SOFT_KEY_4);
  const int width = ToUnits(GetWidth()), halfKey = GetTexture(TEX_BUTTON).w / 2;
  // The soft keys share the width in four equal cells, of which these are the inner two. For 320
  // units the cells run from 5 to 315, and the centres of cells 1 and 2 are 121 and 198.5.
  const auto quarter = [&](int index) {
    return GetDivisionArea(5, width - 5, 0, index, 4).centre - halfKey;
  };
  if (third && fourth) {
    AddTouch(g, quarter(1), y, ID_SOFT3, MaskOf(Keys::Soft3), HasText(third));
    AddTouch(g, quarter(2), y, ID_SOFT4, MaskOf(Keys::Soft4), HasText(fourth));
  } else if (third || fourth) {
    // A single label moves to the middle, and the key still presses the soft key to which that
    // label belongs.
    AddTouch(g, width / 2 - halfKey, y, ID_SOFTM, MaskOf(third ? Keys::Soft3 : Keys::Soft4),
             HasText(third ? third : fourth));
  }
}

void GamePad::AddDeveloperKey(Graphics& g, float x, float y, int id) {
  AddTouch(g, x, y, id, KeyOfDeveloperKey(id));
}

void GamePad::AddDeveloperRow(Graphics& g, float y) {
  const int keyWidth = GetTexture(TEX_SBUTTON).w;
  // An unknown page shows just the first key of the first row, which is the one for the pages, so
  // there is still a way to turn to another.
  const bool knownPage = AppData::CheckLength(kDeveloperRows, optionPage_);
  const auto& row = kDeveloperRows[knownPage ? optionPage_ : 0];
  for (int place = 0; place < (knownPage ? std::ssize(row) : 1); ++place) {
    const Division cell = GetDivisionArea(3, ToUnits(GetWidth()) - 3, 0, place, row.size());
    float x = cell.centre - keyWidth / 2;
    // The first key stands flush with the left edge and not in the middle of its cell.
    if (place == 0) x = cell.left;
    if (place == 3) x = cell.right - keyWidth;
    if (row[place] != kNoKey) AddDeveloperKey(g, x, y, row[place]);
  }
}

bool GamePad::ShowsDeveloperKeys() const {
  return Config::DEBUG && !hideDebugButton_ && !IsCapturing();
}

// Works in pixels, because the view and the keypad have scales of their own. A large form of 180
// units at a scale of 150 needs 270 pixels below the view and the advert; exactly that much is
// enough.
bool GamePad::HasRoomForFull() const {
  const float viewHeight =
      GameView::GetInstance().GetScaleRatio() * MyConfig::GAMESCREEN_HEIGHT / 100;
  const int adHeight = Config::ADMOB_ENABLE ? AdMobView::GetAdHeight() : 0;
  return Canvas::GetInstance().GetHeight() - viewHeight - adHeight >=
         GetScaleRatio() * SizeFull() / 100;
}

void GamePad::DrawVersion(Graphics& g) const {
  if (!versionVisible_ || (Config::DEBUG && IsCapturing())) return;
  // Built once, as the version can't change while the program runs. The dot goes after the first
  // digit, so 123 reads "ver 1.23".
  static const std::u16string text =
      u"ver " + JInteger::ToString(AppData::APPLI_VERSION).insert(1, u".");
  g.SetColor(Graphics::WHITE);
  if (mode_ == MODE_OVERLAP) {
    g.DrawStringBold(text, GetGameWidth() - 40, GetGameHeight() - 60,
                     Graphics::GetColorOfRGB(44, 46, 91), Graphics::ANCHOR_CENTER);
  } else {
    g.DrawString(text, 277, 45, Graphics::ANCHOR_CENTER);
  }
}

}  // namespace game
