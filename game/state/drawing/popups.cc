/*
 * Runs a queue of notices of which only the front one is updated and drawn. `UpdataPopup` is the
 * clock: it moves the front popup through `Step`, from sliding in to over, and removes it in the
 * same tick that it ends. Every change of step goes through `Begin`, which restarts the tick count
 * that the steps share. The popups behind the front one stand still until it is their turn.
 */
#include "game/state/drawing/popups.h"

#include <algorithm>

#include "framework/graphics/graphics.h"
#include "framework/graphics/text/text_layout.h"
#include "framework/lang/language.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "framework/util/math/graph.h"
#include "game/data/character.h"
#include "game/numbers/interface_animations.h"
#include "game/state/app_data.h"
#include "game/util/sprite_pieces.h"

namespace game {

// One notice with its text layout, place and step. It starts beyond its resting place and does
// nothing until `Update` is called.
class Popups::Popup {
 public:
  Popup(std::u16string_view text, int charID) : text_(text), charID_(charID) {
    layout_.SetColor(Opaque(82, 82, 82));
    if (!Language::Japanese()) layout_.SetFont(EnglishFont());
    layout_.SetSize(168, 12);
    layout_.SetText(text);
  }

  const std::u16string& text() const { return text_; }
  bool IsOver() const { return step_ == Step::Over; }

  void Update() {
    constexpr int kShownX = 214, kGoneX = 245, kInTicks = 12, kOutTicks = 20;
    if (step_ == Step::SlideIn) {
      // `Slide` counts up at once, so the count is 0 only in the first tick and the sound plays
      // once.
      if (ticks_ == 0) AppData::GetInstance().PlaySe(RESSND_SE_01);
      Slide(kShownX, kInTicks, Step::Show);
    } else if (step_ == Step::Show) {
      Type();
    } else {
      // `Over` would land here too, but `UpdataPopup` erases the popup before another update.
      Slide(kGoneX, kOutTicks, Step::Over);
    }
  }

  void Draw(Graphics& g, int ofx, int y) {
    Seb& plate = GetSeb(AppData::CommonArchive(), anim::com::NOTICE);
    const int x = ofx + x_;
    const bool open = step_ == Step::Show, face = charID_ != NO_FACE;
    // The two flags add up to the frame: 0 closed, 1 open, 2 closed with a face, 3 open with a
    // face.
    plate.Draw(g, x, y, (face ? kFaceFrame : 0) + (open ? kOpenFrame : 0), -1);
    if (face) DrawFace(g, plate.GetSprite(kFaceFrame, 0), x, y);
    if (!open) return;
    // The place of the text comes from the open frame without a face, whether or not there is one.
    const Sprite place = SpritePiece(plate, kOpenFrame, kTextLayer).sprite();
    layout_.Draw(g, x + place.X(), y + place.Y());
  }

 private:
  enum class Step { SlideIn, Show, SlideOut, Over };
  static constexpr int kOpenFrame = 1, kFaceFrame = 2, kTextLayer = 3;

  /// In which a whole sentence fits.
  static Font EnglishFont() {
    constexpr int kSize = 10;
    Font font;
    font.SetHeight(kSize);
    return font;
  }

  void Begin(Step step) {
    step_ = step;
    ticks_ = 0;
  }

  /// Each tick eases anew from where it is, so it darts off and creeps in.
  void Slide(int goal, int ticks, Step next) {
    constexpr int kBend = 80;
    // After `ticks` eased steps one more tick sets the exact goal and begins the next step, so
    // sliding in takes 13 updates and sliding out 21.
    if (++ticks_ <= ticks) {
      x_ = Graph::Easing(x_, goal, ticks, ticks_, kBend);
    } else {
      x_ = goal;
      Begin(next);
    }
  }

  void Type() {
    constexpr int kReadingTicks = 31;
    layout_.Frame();
    // Ticks count only once the text is fully typed, so a long text gets the same time to be read.
    if (layout_.IsEnd() && ++ticks_ >= kReadingTicks) Begin(Step::SlideOut);
  }

  void DrawFace(Graphics& g, const Sprite& box, int x, int y) const {
    constexpr int kFacingPose = 2;
    x += box.X();
    y += box.Y();
    // The figure stands on a point two pixels below the box; the clip cuts off what sticks out.
    g.ClipRect(x, y, box.W(), box.H(), true);
    // Looked up anew at each draw, so `charID_` must stay valid while the popup is queued.
    AppData::GetInstance().charList_[charID_].Draw(g, x + box.W() / 2, y + box.H() + 2, kFacingPose,
                                                   0);
    g.PopClip();
  }

  std::u16string text_;
  int charID_;
  TextLayout layout_{/*autoScale=*/true, /*localizeFontEnable=*/true};
  Step step_ = Step::SlideIn;
  int ticks_ = 0;
  // Relative to the `ofx` of `Draw`.
  int x_ = 240;
};

Popups::Popups() = default;
// Defined here because destroying the `unique_ptr`s needs the complete `Popup`.
Popups::~Popups() = default;

void Popups::AddPopup(std::u16string_view text, int charID) {
  // The popup on show still counts as queued, and the same text with another face is dropped as
  // well.
  if (!HasPopup(text)) popupBuff_.push_back(std::make_unique<Popup>(text, charID));
}

void Popups::RemoveAllPopup() {
  popupBuff_.clear();
}

bool Popups::HasPopup(std::u16string_view text) const {
  return std::ranges::any_of(popupBuff_,
                             [text](const auto& popup) { return popup->text() == text; });
}

void Popups::UpdataPopup() {
  if (popupBuff_.empty()) return;
  popupBuff_.front()->Update();
  if (popupBuff_.front()->IsOver()) popupBuff_.erase(popupBuff_.begin());
}

void Popups::DrawPopup(Graphics& g, int ofx, int ofy) {
  if (!popupBuff_.empty()) popupBuff_.front()->Draw(g, ofx, ofy);
}

}  // namespace game
