/*
 * Each frame runs through Draw: the screens paint at the view's scale, leftover pixels are filled,
 * a change of size is passed on, and the side pad and diagnostics go on top. While painting,
 * screens hand their controls to the static AddTouch overloads, which put them in the registry
 * until EndTouchRegist closes it and draws the marker frames. Touch values travel as one integer
 * holding a type and a number, which Get and Set take apart for the screen concerned.
 */
#include "game/ui/surface/game_view.h"

#include <utility>

#include "framework/app/application.h"
#include "framework/resources/seb/seb.h"
#include "framework/settings/config.h"
#include "game/state/screens.h"
#include "game/ui/surface/form_queries.h"
#include "game/ui/surface/game_pad.h"
#include "game/ui/surface/surface_scope.h"
#include "game/ui/surface/touch_effect_manager.h"
#include "host/gpu/margins.h"
#include "host/window/screen.h"
#include "javalib/jruntime.h"
#include "javalib/numbers.h"

namespace game {
namespace {

// Null before the first Share and after Destroy. The marker queries test it directly, so that
// asking about a mark does not create a view.
std::shared_ptr<GameView> theView;

bool IsMenu(const FormBase* form) {
  return HasId(form, ScreenStack::FORMID_SUB) && Screens::Get().IsMenu(*form);
}

/// Fingers may stray further on the side that it points to.
Rect WithSlack(const Rect& arrow, bool pointsLeft) {
  // An arrow at X 100 that is 20 wide reaches from 70 to 130 when it points left and from 90 to
  // 150 when it points right. Above and below it gains 10 each.
  return {arrow.X - (pointsLeft ? 30 : 10), arrow.Y - 10, arrow.Width + 40, arrow.Height + 20};
}

}  // namespace

const std::shared_ptr<GameView>& GameView::Share() {
  // The constructor is private, which rules out std::make_shared here.
  if (!theView) theView.reset(new GameView());
  return theView;
}

void GameView::Destroy() {
  // The effects refer to the view by reference, so they have to go before it is released.
  if (theView) TouchEffectManager::GetInstance().RemoveSurface(*theView);
  theView.reset();
  // Runs even when no view exists.
  Unload();
}

GameView::Area GameView::AddTouch(int id, int value, Option option) {
  GameView& view = GetInstance();
  return view.registry_.Add(
      {nullptr, id, {0, 0, view.GetGameWidth(), view.GetGameHeight()}, value, std::move(option)});
}

GameView::Area GameView::AddTouch(Graphics& g, int id, int x, int y, int w, int h, int value,
                                  Option option) {
  return GetInstance().registry_.Add({&g, id, {x, y, w, h}, value, std::move(option)});
}

GameView::Area GameView::AddTouch(Graphics& g, int id, const std::shared_ptr<Image>& image, int x,
                                  int y, int u, int v, int w, int h, int value, Option option) {
  g.DrawImage(image, x, y, u, v, w, h);
  const Area area = AddTouch(g, id, x, y, w, h, value, std::move(option));
  // The area is null when nothing was registered. The origin is added because the position is used
  // later, when this Graphics may stand elsewhere.
  if (area) area->SetPaint(x + g.GetOriginX(), y + g.GetOriginY());
  return area;
}

GameView::Area GameView::AddTouch(Graphics& g, int id, int x, int y, const Seb& seb, int frame,
                                  int value, Option option) {
  const Rect bounds = seb.GetBRect(frame);
  Rect rect(x + bounds.X, y + bounds.Y, bounds.Width, bounds.Height);
  if (id == ID_DLGPAGE || id == ID_ARROW || id == ID_ARROW_PRESS) {
    // The picture depends on whether this very control, id and value together, is being touched
    // now.
    const int arrow = ArrowOfFrame(frame, GetInstance().CheckTouch(id, value));
    const RectF picture = GetImageRect(arrow);
    // Moves the arrow so that its centre falls on the centre of the frame: centres at 40 and 15
    // shift x by 25. The changed x and y also go into SetPaint below, so an effect starts where
    // the arrow was drawn.
    x += static_cast<int>(bounds.Center().X - picture.Center().X);
    y += static_cast<int>(bounds.Center().Y - picture.Center().Y);
    DrawImage(g, x, y, arrow);
    rect = Rect(RectF(x + picture.X, y + picture.Y, picture.Width, picture.Height));
    // The direction is asked for the untouched picture, so that pressing the arrow does not change
    // its slack. Page arrows of dialogs keep their exact rectangle.
    if (id != ID_DLGPAGE) rect = WithSlack(rect, ArrowOfFrame(frame, false) == TEX_LEFT_ARW);
  }
  const Area area =
      AddTouch(g, id, rect.X, rect.Y, rect.Width, rect.Height, value, std::move(option));
  if (area) area->SetPaint(x + g.GetOriginX(), y + g.GetOriginY(), frame);
  return area;
}

bool GameView::CanForceRegistTouch(const FormBase* form) const {
  return IsMenu(form) && IsMenu(TopForm());
}

void GameView::EndTouchRegist(Graphics& g) {
  registry_.Finish();
  marker_.DrawFrames(g, *this);
  SurfaceBase::EndTouchRegist(g);
}

bool GameView::CheckHitRect(int x1, int y1, int w1, int h1, int x2, int y2, int w2, int h2) {
  return x1 + w1 >= x2 && x2 + w2 >= x1 && y1 + h1 >= y2 && y2 + h2 >= y1;
}

void GameView::ClearMarker() {
  if (theView) theView->marker_.Clear();
}

bool GameView::CheckMarker(int64_t key) {
  return theView && theView->marker_.Is(key);
}

TouchValueAccessor* GameView::GetTouchValueAccessor() {
  return TopForm();
}

int GameView::Get(int type) {
  return TopForm() ? Get(*TopForm(), type) : 0;
}

void GameView::Set(int type, int number, const TouchComponent* area) {
  if (TopForm()) Set(*TopForm(), type, number, area);
}

void GameView::Set(TouchValueAccessor& screen, int type, int number, const TouchComponent* area) {
  // Type 0 marks a value that is no touch value; it is skipped, while the extend values below are
  // still written.
  if (TypeOf(type) != 0) screen.SetTouchValue(TypeOf(type), number);
  if (!area || !area->option) return;
  for (const int value : area->option->extendValues)
    screen.SetTouchValue(TypeOf(value), NumberOf(value));
}

int GameView::GetKey(const TouchComponent& area, int defaultKey) {
  // Further keys in the option are ignored here.
  return area.option && !area.option->keys.empty() ? area.option->keys.front() : defaultKey;
}

TouchEffect& GameView::AddEffect(int id, float x, float y, int imgId, const TouchComponent* area) {
  TouchEffectManager& effects = TouchEffectManager::GetInstance();
  // Without a picture the effect starts exactly at x and y; with one, the picture's own offset is
  // added.
  if (imgId == -1) return effects.AddEffect(*this, id, x, y, area);
  const RectF picture = GetImageRect(imgId);
  return effects.AddEffect(*this, id, x + picture.X, y + picture.Y, area, GetPicture(imgId));
}

int GameView::GetSideSoftWidth() const {
  const GamePad& pad = GamePad::GetInstance();
  if (pad.GetMode() != GamePad::MODE_OVERLAP) return 0;
  // Converts from the pad's scale to the view's. A side of 60 at 200 against a view at 150 gives
  // 80; the small addition keeps a quotient such as 79.9999 from being cut to 79.
  return static_cast<int>(pad.GetScaleRatio() * pad.GetSideSize() / GetScaleRatio() + 0.01);
}

void GameView::Draw(Graphics& g) {
  DrawScreens(g);
  FillLastUnits();
  // Has to come before the side pad, which is drawn with the logical width found here.
  FollowLogicalSize();
  sidePad_.Draw(g, logicalWidth_);
  const GamePad& pad = GamePad::GetInstance();
  // A pause or a hidden pad suppresses just the diagnostics below; the screens and the side pad
  // are already drawn.
  if (FormManagerBase::GetInstance()->IsPause() || pad.IsHidden()) return;
  if (pad.ShowsTouchRanges()) DrawLastTouch(g);
  if (Config::SHOW_FPS) DrawFrameRate(g);
}

void GameView::DrawScreens(Graphics& g) {
  // The scope lasts until the method returns, so the scaling and all drawing of the screens fall
  // inside it.
  const SurfaceScope surface(g, *this, font_);
  g.Scale(GetScaleRatio());
  FormManagerBase::GetInstance()->Draw(g);
}

/// Screens draw whole units only; what is left of the view would stay a black stripe.
void GameView::FillLastUnits() const {
  // Rounds pixels down to whole units and back. At a ratio of 150, 1000 pixels hold 666 units,
  // which cover 999 pixels and leave one to fill.
  const auto drawn = [this](int pixels) {
    const int units = static_cast<int>(pixels * 100 / GetScaleRatio() + 0.01f);
    return static_cast<int>(units * GetScaleRatio() / 100 + 0.01f);
  };
  // The margins are measured from the bottom of the screen: with a height of 800, a view at 100
  // that is 600 high has its bottom at 100.
  const int bottom = host::Screen::Height() - GetY() - GetHeight();
  host::FillMargins({GetX(), bottom, GetWidth(), GetHeight()}, drawn(GetWidth()),
                    drawn(GetHeight()));
}

void GameView::FollowLogicalSize() {
  const float scale = IApplication::GetCurrentApp()->GetScaleRatio(false);
  const int width = static_cast<int>(GetWidth() * 100 / scale),
            height = static_cast<int>(GetHeight() * 100 / scale);
  // Both sizes start at 0, so the first frame normally counts as a change and has the forms drawn
  // anew.
  if (width == logicalWidth_ && height == logicalHeight_) return;
  logicalWidth_ = width;
  logicalHeight_ = height;
  FormManagerBase::GetInstance()->DrawAllForms();
  if (HasId(BottomForm(), ScreenStack::FORMID_GAME)) Screens::Get().ResizeMap();
}

void GameView::DrawLastTouch(Graphics& g) const {
  g.SetColor(Graphics::RED);
  g.FillRect(GetX(), GetY() + GetScaleRatio() * LastTouchY() / 100, GetWidth(), 1);
  g.FillRect(GetX() + GetScaleRatio() * LastTouchX() / 100, GetY(), 1, GetHeight());
}

void GameView::DrawFrameRate(Graphics& g) const {
  constexpr int kHeight = 14;
  const auto drawBox = [&](int x, int width, std::u16string_view text) {
    g.SetColor(Graphics::BLACK);
    g.SetRenderMode(Graphics::OP_ADD, 128, 128);
    g.FillRect(x, GetY(), width, kHeight);
    // Back to the normal mode before the text, so that only the box is blended.
    g.SetRenderMode();
    g.SetColor(Graphics::WHITE);
    g.DrawString(text, x + 1, GetY() + 1);
  };
  const std::u16string memory = JLong::ToString(JRuntime::GetRuntime().FreeMemory());
  drawBox(GetX(), kHeight, JInteger::ToString(FormManagerBase::GetInstance()->GetFps()));
  // Starts one pixel to the right of the square frame rate box; the extra 2 leaves a pixel on
  // either side of the text.
  drawBox(GetX() + kHeight + 1, g.StringWidth(memory) + 2, memory);
}

}  // namespace game
