/*
 * Shows a message with a row of buttons and reports which one was chosen. Dialog moves select_
 * with the side keys and closes with it as the answer, while MessageScreen supplies the window and
 * the buttons to derived screens. The key tests defined here are also used by the event, news and
 * talk windows. The SubForm functions at the end pair each screen with a form type, and Dialog
 * reads that type when it answers.
 */
#include "game/screens/sub/messages/dialog.h"

#include <algorithm>
#include <vector>

#include "framework/settings/config.h"
#include "framework/util/text/string_util.h"
#include "game/screens/sub/paint.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

// Distance between the centres of neighbouring buttons. Three or more stand just width apart to
// fit the window; fewer get more air, so 60 gives 84 and 100 gives 150.
int GetButtonSpacing(int count, int width) {
  if (count >= 3) return width;
  return width < 85 ? 84 : width * 15 / 10;
}

class Dialog : public MessageScreen {
 public:
  // The labels come in one string, parted by tabs, and an empty string gives the single button
  // kOk. The position of a label is its answer.
  Dialog(std::u16string_view text, std::u16string_view buttons, int defaultSelect)
      : text_(text), buttons_(StringUtil::Split(buttons.empty() ? kOk : buttons, u"\t")) {
    select_ = defaultSelect;
  }

  void Update() override {
    if (const int step = SideStep()) {
      select_ = Wrap(select_ + step, static_cast<int>(buttons_.size()));
    } else if (PressedOn()) {
      Answer();
    } else if (Back()) {
      Close();
    }
  }

  void Draw(Graphics& g) override {
    DrawMessage(g, text_);
    DrawButtons(g, buttons_);
  }

 private:
  // Only the form made by MakeNoMymenu goes on to the browser, and only after a yes; for other
  // dialogs the answer is simply handed back.
  void Answer() {
    Close(select_);
    if (Form().type_ == SubForm::TYPE_NO_MYMENU && select_ == SubForm::kYes) {
      Canvas::OpenBrowser(Config::URL_SITE);
    }
  }

  const std::u16string text_;
  const std::vector<std::u16string> buttons_;
};

/// Its form does the waiting.
class Wait : public SubScreen {
 public:
  void Update() override { Close(); }
};

}  // namespace

// Tests the state of the key and not a pulse, so holding it counts in update after update.
bool HeldSkipKey() {
  return Config::DEBUG_CMD && Canvas::GetInstance().CheckKeyState(Keys::Num6);
}

bool PressedOn() {
  return Canvas::GetInstance().CheckKeyPulse(Keys::Select) || HeldSkipKey();
}

void MessageScreen::DrawMessage(Graphics& g, std::u16string_view text) {
  Form().DrawWindow(g, 210, 110, u"メッセージ", 12, 9, 28, MyFormBase::WNDFLAG_BOX);
  MoveOrigin(g, LayoutCorner());
  paint::TextCentred(g, text, {30, 105, 180, 32}, 0x060606);
}

void MessageScreen::DrawButtons(Graphics& g, std::span<const std::u16string> labels) const {
  const int count = static_cast<int>(labels.size());
  int widest = 0;
  for (const std::u16string& label : labels) widest = std::max(widest, g.StringWidth(label));
  const int spacing = GetButtonSpacing(count, widest + 2);
  for (int i = 0; i < count; ++i) {
    // Centres the row on 115. Two labels with a widest of 40 have a spacing of 84, so their
    // centres are 73 and 157.
    const int centre = 115 + i * spacing - (count - 1) * spacing / 2;
    const Rect button(centre - (widest + 2) / 2, 154, widest + 12, 14);
    if (i == select_) paint::Fill(g, button, paint::kChosen);
    // The button is 12 wider than the widest label but starts only half of widest + 2 left of
    // centre, so its middle lies 5 further right.
    paint::Text(g, labels[static_cast<size_t>(i)], centre + 5, 155, i == select_ ? 0 : 0x070707,
                paint::kCentre);
    if (count > 1) AddTouch(g, button, GameView::ID_DLGSEL, GameView::VALUE_SELECT | i);
  }
  if (count == 1) AddScreenClick();
}

SubFormPtr SubForm::MakeDialog(std::u16string_view text, std::u16string_view buttons,
                               int defaultSelect) {
  return Make<Dialog>(TYPE_DIALOG, text, buttons, defaultSelect);
}

SubFormPtr SubForm::MakeNoMymenu(std::u16string_view text) {
  return Make<Dialog>(TYPE_NO_MYMENU, text, BUTTONSTR_HAI_IIE, kYes);
}

// The wait is set on the form after it is made; the screen itself closes at its first update.
SubFormPtr SubForm::MakeWait(int wait) {
  SubFormPtr form = Make<Wait>(TYPE_WAIT);
  form->wait_ = wait;
  return form;
}

}  // namespace game
