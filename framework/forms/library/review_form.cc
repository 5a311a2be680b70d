/*
 * Draws a darkened screen with a panel, a moving picture and one button, whose meaning depends on
 * result_. Update first runs out a fade, if one was started, and then reads the keys: the first
 * select opens the store and swaps the texts for the thanks, the next one closes the form. Touches
 * arrive as that same select key through OnTouchDlgCmd. Opening the store and leaving with back
 * both report STATE_FINISH to ReviewManager through End.
 */
#include "framework/forms/library/review_form.h"

#include "framework/forms/library/review_manager.h"
#include "framework/forms/library/window_style.h"
#include "framework/graphics/text/text_layout.h"
#include "framework/resources/seb/seb.h"
#include "framework/resources/zuvareza.h"
#include "framework/settings/config.h"
#include "framework/util/math/graph.h"

namespace velmo::loom {
namespace {

constexpr int kPoseFrames = 10, kFrames = 2 * kPoseFrames;
constexpr int kFadeFrames = 20, kGuardAfterFade = 100;  // milliseconds
constexpr int kShade = 128;

// Layers of `Zuvareza::Review`.
constexpr int kFirstPose = 12, kSecondPose = 13, kBalloon = 14, kPointer = 15;

/// A strip of the panel's sheet, in three tiles of which the middle one is stretched.
void DrawStrip(Graphics& g, float cx, float y, int height, int sourceY, int sourceHeight) {
  constexpr int kTile = 16, kMiddle = 168;
  const std::shared_ptr<Image> sheet = Zuvareza::GetImage(34);
  if (!sheet) return;
  // The tiles add up to 16 + 168 + 16 = 200, so the strip starts half of that to the left of the
  // centre.
  float x = cx - 100;
  for (int column = 0; column < 3; ++column) {
    const auto width = static_cast<float>(column == 1 ? kMiddle : kTile);
    g.DrawScaledImage(sheet, x, y, width, static_cast<float>(height), column * kTile, sourceY,
                      kTile, sourceHeight);
    x += width;
  }
}

}  // namespace

ReviewForm::ReviewForm(int viewW, int viewH, int touchDlgCmd)
    : LibraryFormBase(FORMID_REVIEW), viewW_(viewW), viewH_(viewH), touchDlgCmd_(touchDlgCmd) {
  // With one choice, the 0 in the touch areas' VALUE_SELECT is the only number accepted.
  choices_ = 1;
}

void ReviewForm::SetFukidashiOffset(int offsetX, int offsetY) {
  fukidashiOffsetX_ = offsetX;
  fukidashiOffsetY_ = offsetY;
}

// Leaves fadeFrame_ alone, so that a StartFade made before the push survives. The back label stays
// empty until the fade is over.
bool ReviewForm::Init() {
  LibraryFormBase::Init();
  result_ = RESULT_NONE;
  frame_ = 0;
  SetSoftLabel(u"", IsFading() ? u"" : u"戻る");
  return true;
}

bool ReviewForm::OnTouchEvent(TouchEvent& e) {
  if (e.component->id == touchDlgCmd_) OnTouchDlgCmd(e.type, e.component->value, e);
  return false;
}

bool ReviewForm::Update() {
  LibraryFormBase::Update();
  if (IsFading()) {
    UpdateFade();
    return true;
  }
  frame_ = (frame_ + 1) % kFrames;
  if (canvas_->CheckKeyPulse(Canvas::KEY_SELECT)) {
    if (IsReviewed()) return Pop();
    OpenStore();
  }
  if (IsPushSoftLabel(u"戻る", 0)) {
    End(RESULT_CANCEL);
    Pop();
  }
  return true;
}

// The twentieth update sets -1, which ends the fade. The guard then holds off input for a moment,
// so that a press made in the dark does not answer at once.
void ReviewForm::UpdateFade() {
  if (++fadeFrame_ < kFadeFrames) return;
  fadeFrame_ = -1;
  canvas_->SetInputGuard(kGuardAfterFade);
  SetSoftLabel(u"", u"戻る");
}

void ReviewForm::OpenStore() {
  Canvas::OpenBrowser(Config::URL_REVIEW);
  End(RESULT_REVIEW);
}

void ReviewForm::End(int result) {
  result_ = result;
  ReviewManager::ChangeState(ReviewManager::STATE_FINISH, 0);
}

void ReviewForm::Draw(Graphics& g) {
  LibraryFormBase::Draw(g);
  const WindowStyle::ScreenOrigin origin(g);
  const int shade = IsFading() ? Graph::Easing(0, kShade, 10, fadeFrame_, 0) : kShade;
  WindowStyle::Darken(g, GetScreenSize(), shade);
  // No touch areas are registered until the fade is over.
  if (IsFading()) return;

  const int middleX = viewW_ / 2, middleY = viewH_ / 2;
  const auto cx = static_cast<float>(middleX), cy = static_cast<float>(middleY);
  DrawPanel(g, cx, cy);
  g.SetColor(titleColor_);
  g.DrawString(titleMessage_, cx, cy - 61, WindowStyle::ANCHOR_TITLE);
  DrawPicture(g, cx, cy);
  DrawButton(g, cx, cy);
  // After the review a touch anywhere in the view will do; before it, only the panel and the 16
  // units below it respond.
  if (IsReviewed()) {
    AddTouch(touchDlgCmd_, 0, 0, viewW_, viewH_, VALUE_SELECT, nullptr);
  } else {
    AddTouch(touchDlgCmd_, middleX - 100, middleY - 65, 200, 146, VALUE_SELECT, nullptr);
  }
}

// The rows of 16, 98 and 16 stack to 130 units around the centre; the middle one stretches 16
// source rows.
void ReviewForm::DrawPanel(Graphics& g, float cx, float cy) {
  DrawStrip(g, cx, cy - 65, 16, 0, 16);
  DrawStrip(g, cx, cy - 49, 98, 16, 16);
  DrawStrip(g, cx, cy + 49, 16, 32, 16);
  DrawStrip(g, cx, cy - 65, 20, 48, 20);  // behind the title
}

void ReviewForm::DrawPicture(Graphics& g, float cx, float cy) const {
  Seb& picture = *Zuvareza::Review();
  picture.Draw(g, cx - 90, cy - 43, 0, frame_ < kPoseFrames ? kFirstPose : kSecondPose);
  // The thanks are drawn in the balloon as well, so hiding it hides both texts.
  if (!fukidashiVisible_) return;
  const float x = cx + static_cast<float>(fukidashiOffsetX_);
  const float y = cy + static_cast<float>(fukidashiOffsetY_);
  picture.Draw(g, x - 90, y - 34, 0, kBalloon);
  TextLayout::Draw(g, IsReviewed() ? thanksMessage_ : fukidashiMessage_, x - 84, y - 30, 168, 14,
                   fukidashiColor_, WindowStyle::LINE_SPACE, WindowStyle::ANCHOR_MIDDLE);
}

void ReviewForm::DrawButton(Graphics& g, float cx, float cy) const {
  g.FillRect(cx - 60, cy + 43, 120, 16, selectColor_);
  g.DrawRect2(cx - 60, cy + 43, 120, 16, writeColor_);
  TextLayout::Draw(g, IsReviewed() ? endMessage_ : writeMessage_, cx - 60, cy + 43, 120, 16,
                   writeColor_, WindowStyle::LINE_SPACE, WindowStyle::ANCHOR_MIDDLE);
  // The pointer sits one unit further right in the second half of each pose.
  const float nudge = frame_ % kPoseFrames < kPoseFrames / 2 ? 0 : 1;
  Zuvareza::Review()->Draw(g, cx - 74 + nudge, cy + 46, 0, kPointer);
}

}  // namespace velmo::loom
