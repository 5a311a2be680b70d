/*
 * Draws a window with a centred text whose trailing dots change with the frame count.
 */
#include "game/online/screens/waiting_window.h"

#include "game/screens/sub/paint.h"

namespace game {

void DrawWaitingWindow(Graphics& g, MyFormBase& form, std::u16string_view text, int frame) {
  const auto box = form.DrawWindow(g, 210, 110, u"メッセージ", 12, 9, 28, form.WNDFLAG_BOX).box;
  const SharedText words = MyFormBase::LT(text);
  // Room for three dots is always counted, so the text does not shift. Frames 0 to 3 show none, 12
  // to 15 three, and 16 none again.
  const int left = box.left + (box.Width() - g.StringWidth(words) - g.StringWidth(u"...")) / 2;
  paint::Text(g, words.str() + std::u16string(frame / 4 % 4, u'.'), left,
              box.top + box.Height() / 2 - 6, 0x060606);
}

}  // namespace game
