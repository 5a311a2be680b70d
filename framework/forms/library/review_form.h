#pragma once

#include <string>

#include "framework/forms/library/library_form_base.h"
#include "framework/graphics/graphics.h"

// This game never asks for a review.
namespace velmo::loom {

/// Asks the player to review the game in the store, thanks for it, and tells `ReviewManager` that
/// the player was asked.
class ReviewForm : public LibraryFormBase {
 public:
  static constexpr int RESULT_NONE = -1;
  static constexpr int RESULT_CANCEL = 0;  // closed without a review
  static constexpr int RESULT_REVIEW = 1;  // the store's page was opened

  /// For a game view of this size; `touchDlgCmd` is the id of its touch areas.
  ReviewForm(int viewW, int viewH, int touchDlgCmd);

  // Before the push.
  /// The screens below darken slowly first.
  void StartFade() { fadeFrame_ = 0; }
  void SetTitleText(std::u16string text) { titleMessage_ = std::move(text); }
  /// What the balloon says, before and after the review.
  void SetFukidashiText(std::u16string text) { fukidashiMessage_ = std::move(text); }
  void SetThankyouText(std::u16string text) { thanksMessage_ = std::move(text); }
  /// The button's label, before and after the review.
  void SetWriteText(std::u16string text) { writeMessage_ = std::move(text); }
  void SetEndText(std::u16string text) { endMessage_ = std::move(text); }
  void SetFukidashiVisible(bool visible) { fukidashiVisible_ = visible; }
  void SetFukidashiOffset(int offsetX, int offsetY);
  void SetTitleColor(int argb) { titleColor_ = argb; }
  void SetTitleColor(int r, int g, int b, int a) { SetTitleColor(Argb(r, g, b, a)); }
  void SetFukidashiColor(int argb) { fukidashiColor_ = argb; }
  void SetFukidashiColor(int r, int g, int b, int a) { SetFukidashiColor(Argb(r, g, b, a)); }
  void SetSelectColor(int argb) { selectColor_ = argb; }
  void SetSelectColor(int r, int g, int b, int a) { SetSelectColor(Argb(r, g, b, a)); }
  void SetWriteColor(int argb) { writeColor_ = argb; }
  void SetWriteColor(int r, int g, int b, int a) { SetWriteColor(Argb(r, g, b, a)); }

  int Result() const { return result_; }

  bool Init() override;
  bool Update() override;
  void Draw(Graphics& g) override;
  bool OnTouchEvent(TouchEvent& e) override;

 private:
  static int Argb(int r, int g, int b, int a) { return Graphics::GetColorOfRGB(r, g, b, a); }
  bool IsFading() const { return fadeFrame_ >= 0; }
  bool IsReviewed() const { return result_ == RESULT_REVIEW; }

  void UpdateFade();
  void OpenStore();
  void End(int result);

  static void DrawPanel(Graphics& g, float cx, float cy);
  void DrawPicture(Graphics& g, float cx, float cy) const;
  void DrawButton(Graphics& g, float cx, float cy) const;

  const int viewW_, viewH_, touchDlgCmd_;
  int frame_ = 0;       // of the pictures
  int fadeFrame_ = -1;  // updates of the fade so far
  int result_ = RESULT_NONE;

  std::u16string titleMessage_ = u"おねがい";
  std::u16string fukidashiMessage_ = u"よかったらストアでレビューしてね";
  std::u16string thanksMessage_ = u"レビューありがとう!!";
  std::u16string writeMessage_ = u"レビューする";
  std::u16string endMessage_ = u"戻る";
  int titleColor_ = Graphics::WHITE;
  int fukidashiColor_ = static_cast<int>(0xFF1E1E1E);
  int selectColor_ = static_cast<int>(0xFF57F8FB);
  int writeColor_ = static_cast<int>(0xFF1E1E1E);
  int fukidashiOffsetX_ = 0, fukidashiOffsetY_ = 0;
  bool fukidashiVisible_ = true;
};

}  // namespace velmo::loom
