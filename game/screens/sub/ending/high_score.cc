#include "game/screens/sub/messages/event_message.h"
#include "game/screens/sub/openers.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"

namespace game {
namespace {

/// The best score of all finished games.
class HighScore : public SubScreen {
 public:
  void Update() override {
    if (Back()) Close();
  }

  void Draw(Graphics& g) override {
    DrawTitledWindow(g, u"ハイスコア", 218, 190);
    MoveOrigin(g, LayoutCorner());
    ResourceManager& pictures = App().GetEventPictures(EVENT_HAPPY);
    paint::Frame(g, pictures, anim::event_set0::FESTIVE_SCENE, 30, 60, 0);
    int figure = 0;
    for (const int x : {70, 125, 175}) {
      paint::Frame(g, pictures, anim::event_set0::CHEERING, x, 140, figure++);
    }
    paint::Fill(g, {30, 140, 180, 30}, paint::kWhite);
    paint::Text(g, u"最高クリアポイント", 124, 150, 0, paint::kCentre);
    paint::Fill(g, {30, 170, 180, 30}, 0xFF9F29);
    paint::Text(g, Phrase(u"<0>pt", Comma(App().GetHighScore())), 124, 180, 0, paint::kCentre);
  }
};

}  // namespace

SubFormPtr CreateHighScore() {
  return SubForm::Make<HighScore>(SubForm::TYPE_HIGH_SCORE);
}

}  // namespace game
