/*
 * Leads a captured creature into the party. Until welcoming_ is set nothing is drawn here, and the
 * work goes through a chain of dialogs, each continued in the callback given to Await: Introduce,
 * Take, MakeRoom when the box is full, then OfferRenaming. The answer about the name sets
 * welcoming_, and from then on Update and Draw run the scene by frame_ until a press ends it.
 */
#include "framework/util/math/graph.h"
#include "game/data/enemy.h"
#include "game/island/player.h"
#include "game/island/player/companions.h"
#include "game/island/player/lineup.h"
#include "game/numbers/events.h"
#include "game/numbers/sounds.h"
#include "game/numbers/world_animations.h"
#include "game/screens/companions/openers.h"
#include "game/screens/companions/portraits.h"
#include "game/screens/main/game_form.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"

namespace game {
namespace {

constexpr int kMaxNameLength = 10;
constexpr int kOpenFrames = 20;

/// A creature becomes a companion: the player looks it over, makes room for it, names it, and
/// welcomes it in a short scene.
class CaptureEvent : public SubScreen {
 public:
  explicit CaptureEvent(std::shared_ptr<Enemy> creature) : creature_(std::move(creature)) {}

  void Update() override {
    if (welcoming_) return UpdateWelcome();
    RunEvent(EV_CAPTURE_TALK);
    Introduce();
  }

  void Draw(Graphics& g) override {
    if (!welcoming_) return;
    AddScreenClick();
    DrawEventWindow(g);
    DrawScene(g);
    DrawMessage(g);
  }

 private:
  void Introduce() {
    Await(CreateNewFriend(creature_), [this](int choice) {
      if (choice == NEW_FRIEND_TAKE) return Take();
      RunEvent(EV_CAPTURE_NOT_FRIEND, creature_->name_);
      Close();
    });
  }

  void Take() {
    // MakeRoom comes back to Take, so the limit is tested again after a farewell.
    if (std::ssize(GetPlayer().party_.enemyBox_) >= Player::ENEMY_BOX_MAX) return MakeRoom();
    TakeIn(creature_);
    OfferRenaming();
  }

  void MakeRoom() {
    RunEvent(EV_CAPTURE_LIMIT_OVER_TALK);
    Await(CreateEnemyGoodBay(ENEMY_GOOD_BAY_MODE_DIALOG), [this](int place) {
      // Backing out leads to the first question again, where the creature can still be turned
      // down.
      if (place == SubForm::kBackedOut) return Introduce();
      // The name is read before GoodBayEnemy, after which this place no longer stands for the same
      // companion.
      RunEvent(EV_CAPTURE_NOT_FRIEND, GetCompanion(place).name_);
      GetPlayer().GoodBayEnemy(place);
      Take();
    });
  }

  void OfferRenaming() {
    RunEvent(EV_CAPTURE_NAME_CHANGE_TALK, creature_->name_);
    Await(SubForm::MakeDialog(Phrase(u"<0>の\n名前を変更しますか", creature_->name_),
                              SubForm::BUTTONSTR_HAI_IIE),
          [this](int answer) {
            // Set for either answer, and before Rename, so the scene follows whether or not a name
            // is entered.
            welcoming_ = true;
            App().PlayJingle(RESSND_SE_LVUP);
            if (answer == SubForm::kYes) Rename();
          });
  }

  void Rename() {
    EnterText(u"名前の変更", creature_->name_, kMaxNameLength, [this](const std::u16string& name) {
      creature_->name_ = name;
      GameForm::Current().RefreshTopBar();
    });
  }

  void UpdateWelcome() {
    frame_ = NextCount(frame_);
    if (!Selected()) return;
    // An early press only finishes the opening: at frame 8 it jumps to 20, and a press from frame
    // 21 on closes the screen.
    if (frame_ <= kOpenFrames) {
      frame_ = kOpenFrames;
      return;
    }
    WelcomeHome(creature_);
    Close();
  }

  void DrawScene(Graphics& g) const {
    paint::Outline(g, {19, 34, 179, 79}, paint::kGray);
    const paint::Clip clip(g, {20, 35, 178, 78});
    DrawMeadow(g, 19, 34);
    if (GetPlayer().CheckEnemyTruck()) paint::Game(g, anim::game::CART, 62, 101, 0);
    GetPlayer().Draw(g, 82, 101, anim::body::CHEER_RIGHT,
                     frame_ % CountFrames(*App().resBody_, anim::body::CHEER_RIGHT));
    DrawWalking(g, *creature_, anim::enemy::WALK_DOWN, 135, 101, frame_);
    const int length = CountFrames(*App().resEffect_, anim::effect::CAPTURE_OK);
    // Plays the effect in every other round: with 12 frames it runs during 0 to 11, rests during
    // 12 to 23 and starts again at 24.
    if (frame_ / length % 2 == 0) {
      paint::Frame(g, *App().resEffect_, anim::effect::CAPTURE_OK, 106, 64, frame_ % length);
    }
  }

  void DrawMessage(Graphics& g) const {
    const paint::Clip clip(g, {10, 114, 200, Graph::Easing(0, 56, kOpenFrames, frame_, 80)});
    const SharedText joined = Phrase(u"<0>が仲間になった!", creature_->name_);
    // Tested first, so that a companion of the main force gets the short message even if IsForce
    // holds for it too.
    if (creature_->IsMainForce()) {
      DrawLines(g, {joined});
    } else if (creature_->IsForce()) {
      DrawLines(g, {joined, u"元気に運搬車に入って行った"});
    } else {
      DrawLines(g, {joined, u"仲間がいっぱいで", u"島に向かいました。"});
    }
    DrawPressMark(g, 192, 163);
  }

  static void DrawLines(Graphics& g, std::initializer_list<std::u16string_view> lines) {
    // Moves the block up by about half the line pitch for each line, which keeps its middle in
    // place: one line starts at 135, three at 121.
    int y = 142 - 7 * static_cast<int>(lines.size());
    for (const std::u16string_view line : lines) {
      paint::TextCentred(g, line, {12, y, 192, 12}, paint::kBlue);
      y += 15;
    }
  }

  const std::shared_ptr<Enemy> creature_;
  bool welcoming_ = false;
  int frame_ = 0;
};

}  // namespace

SubFormPtr CreateCaptureEvent(std::shared_ptr<Enemy> captured) {
  return SubForm::Make<CaptureEvent>(SubForm::TYPE_CAPTURE_EVENT, std::move(captured));
}

}  // namespace game
