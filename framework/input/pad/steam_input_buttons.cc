/*
 * Draws the game pad, keyboard and review buttons and makes them touchable. Each draw asks the
 * current surface whether its id and value are pressed, paints the picture to match, and registers
 * the touch area through the caller's `method`. The callbacks then open the trophy list, the
 * control map or the store page. `steamThanksState_` mirrors a stored preference and hides the
 * review button once its page was opened, until `ForgetReview`.
 */
#include "framework/graphics/drawing_scopes.h"
#include "framework/input/canvas/canvas.h"
#include "framework/input/form/form_stack.h"
#include "framework/input/pad/steam_input_manager.h"
#include "framework/input/surface/surface_manager_base.h"
#include "framework/input/surface/touch_event.h"
#include "framework/input/surface/touch_option.h"
#include "framework/io/files/player_prefs.h"
#include "framework/platform/application_screen.h"
#include "framework/resources/seb/seb.h"
#include "framework/resources/seb/sprite.h"
#include "framework/resources/zuvareza.h"
#include "framework/settings/config.h"
#include "javalib/jsystem.h"

// The buttons that the desktop build draws on its screens.
namespace velmo::loom {
namespace {

// Together with the id, the value tells in `IsPressed` which button is touched.
constexpr int kGamePad = 20211130, kKeyboard = 20220329, kReview = 20220418;  // touch values

// The game pad and keyboard buttons share it, so entering either starts the time anew.
int64_t downButtonTime = 0;  // when a finger last entered one

bool IsPressed(int id, int value) {
  const SurfaceBase* const surface = SurfaceManagerBase::CurrentSurface();
  return surface && surface->CheckTouch(id, value);
}

/// A pressed button is larger and lighter.
void DrawPicture(Graphics& g, Seb& picture, float x, float y, float scale, bool pressed) {
  const StateScope state(g);
  if (pressed) {
    g.PushBlendMode(Graphics::BLEND_COLOR, 255, 255, 255, 128);
    // 0.5 grows to 0.55. Only the picture does so; the touch area keeps its size.
    scale *= 1.1f;
  }
  g.PushMatrix(Matrix::Scale(scale, scale));
  picture.Draw(g, x, y, 0, -1);
}

/// For developers: a long press opens the list of trophies.
void WatchLongPress(const TouchEvent& event) {
  constexpr int64_t kLong = 3000;
  if (!Config::DEBUG) return;
  const int64_t now = JSystem::CurrentTimeMillis();
  if (event.type == TouchEvent::TYPE_ENTER) downButtonTime = now;
  // After an enter at 1000, events up to 4000 do nothing and the first `TYPE_ON` later opens the
  // list.
  if (event.type != TouchEvent::TYPE_ON || now - downButtonTime <= kLong) return;
  // Starts the wait again, or a finger that stays down would open the list at every further event.
  downButtonTime = now;
  if (FormStack* const forms = FormStack::GetInstance()) forms->OpenTrophyManagement();
}

void OpenControllerMap(const TouchEvent& event) {
  // Comes before the click test because it needs the enter and on events.
  WatchLongPress(event);
  if (event.type != TouchEvent::TYPE_CLICK) return;
  Canvas::OpenBrowser(Config::PORTAL_ADDRESS + u"xbox/#controlmap");
}

/// Both buttons are touched where the game pad's picture lies, at half its size.
void AddTouch(Graphics& g, int x, int y, int id, int value,
              const SteamInputManager::AddTouchDelegate& method,
              TouchOption::OnTouchEventDelegate callback) {
  constexpr int kMargin = 15;
  const Sprite picture = Zuvareza::ButtonGamePad()->GetSprite(0, 0);
  // The halves match the scale of 0.5 given to `DrawPicture`, so the two must change together.
  method(g, id, x + picture.X() / 2, y + picture.Y() / 2, picture.W() / 2, picture.H() / 2, value,
         TouchOption::Create()
             ->Margin(kMargin, kMargin, kMargin, kMargin)
             ->OnTouchEvent(std::move(callback)));
}

}  // namespace

void SteamInputManager::DrawButton(Graphics& g, int x, int y, int id,
                                   const AddTouchDelegate& method) {
  if (Config::Platform() != Platforms::x86) return;
  const StateScope state(g);
  g.PushOrigin(0, 0, false);
  DrawPicture(g, *Zuvareza::ButtonGamePad(), static_cast<float>(x), static_cast<float>(y), 0.5f,
              IsPressed(id, kGamePad));
  AddTouch(g, x, y, id, kGamePad, method, WatchLongPress);
  constexpr int kAside = 14, kRegister = 24;
  const ApplicationScreen* const app = ApplicationScreen::GetScreen();
  const float ratio = app ? app->GetScaleRatio(false) : 100;
  // The ratio is in percent: at 50, position 114 becomes 50 * (114 - 14) / 100 = 50.
  const auto toScreen = [ratio](int position) {
    return static_cast<int>(ratio * static_cast<float>(position - kAside) / 100);
  };
  Canvas::GetInstance().SetJoystickButtonDraw(static_cast<int>(Joystick::Buttons::ZL), toScreen(x),
                                              toScreen(y), kRegister, 100);
}

void SteamInputManager::DrawKeyboardButton(Graphics& g, int x, int y, int id,
                                           const AddTouchDelegate& method) {
  if (Config::Platform() != Platforms::x86 || Config::IsXboxConsole()) return;
  const StateScope state(g);
  g.PushOrigin(0, 0, false);
  DrawPicture(g, *Zuvareza::ButtonKeyboard(), static_cast<float>(x), static_cast<float>(y), 0.5f,
              IsPressed(id, kKeyboard));
  AddTouch(g, x, y, id, kKeyboard, method, OpenControllerMap);
}

void SteamInputManager::DrawReviewButton(Graphics& g, int x, int y, float scale, int anchor, int id,
                                         const AddTouchDelegate& method, Joystick::Buttons button) {
  // `IsReviewed` is asked last, so the preferences are not read where the button never shows.
  if (Config::Platform() != Platforms::x86 || Config::IsXbox() || IsReviewed()) return;
  const StateScope state(g);
  g.PushOrigin(0, 0, false);
  // A scale of 2 gives 0.3, so a picture 400 wide is drawn 120 wide.
  const float ratio = scale * 0.15f;
  const auto scaled = [ratio](int length) {
    return static_cast<int>(ratio * static_cast<float>(length));
  };
  const Sprite picture = Zuvareza::ButtonReview()->GetSprite(0, 0);
  const int halfWidth = scaled(picture.W() / 2), halfHeight = scaled(picture.H() / 2);
  // Shifted before drawing and touch, so both move alike: a left anchor at 100 with half a width
  // of 60 draws at 160.
  if (anchor & Graphics::ANCHOR_LEFT) x += halfWidth;
  if (anchor & Graphics::ANCHOR_RIGHT) x -= halfWidth;
  if (anchor & Graphics::ANCHOR_TOP) y += halfHeight;
  if (anchor & Graphics::ANCHOR_BOTTOM) y -= halfHeight;
  DrawPicture(g, *Zuvareza::ButtonReview(), static_cast<float>(x), static_cast<float>(y), ratio,
              IsPressed(id, kReview));

  constexpr int kMargin = 5, kHintScale = 67;
  // The sprite's own offset and size go through the same ratio as the picture, which keeps the
  // area on it at any `scale`.
  method(g, id, x + scaled(picture.X()), y + scaled(picture.Y()), scaled(picture.W()),
         scaled(picture.H()), kReview,
         TouchOption::Create(TouchOption::FLAG_MAX_PRIORITY)
             ->Margin(kMargin, kMargin, kMargin, kMargin)
             ->Button(button, 0, 0, 0, kHintScale)
             ->OnTouchEvent([](const TouchEvent& event) {
               if (event.type == TouchEvent::TYPE_CLICK) OpenReview();
             }));
  // The touch is registered by now; only the picture of the pad button is left out.
  if (Config::FRAMEWORK) return;
  // The right edge from x: offset -200 and width 400 at ratio 0.3 give 60.
  const float right = ratio * static_cast<float>(picture.X() + picture.W());
  Joystick::ShowButton(g, button, static_cast<float>(x) + right,
                       static_cast<float>(y + scaled(picture.Y())), kHintScale);
}

bool SteamInputManager::IsReviewed() {
  // -1 means not read yet, so the preference is read once and then kept. A value other than 1
  // counts as not reviewed.
  if (steamThanksState_ == -1) steamThanksState_ = PlayerPrefs::GetInt(PREF_STEAM_REVIEW);
  return steamThanksState_ == 1;
}

void SteamInputManager::OpenReview() {
  // Opening the page is what counts. The state is set and saved before the browser opens, and the
  // button is gone at the next draw.
  steamThanksState_ = 1;
  PlayerPrefs::SetInt(PREF_STEAM_REVIEW, 1);
  PlayerPrefs::Save();
  const std::u16string& product = Config::MAINPRODUCT_ID;
  Canvas::OpenBrowser(Config::STORE_PACKAGE_ADDRESS + (product.empty() ? u"" : u"?id=" + product));
}

void SteamInputManager::ForgetReview() {
  PlayerPrefs::DeleteKey(PREF_STEAM_REVIEW);
  PlayerPrefs::Save();
  // Makes `IsReviewed` read again; a 1 left here would keep the button hidden for the rest of the
  // run.
  steamThanksState_ = -1;
}

}  // namespace velmo::loom
