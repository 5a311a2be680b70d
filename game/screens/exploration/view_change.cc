/*
 * Moves the player's view between the home island, the island being explored and a given point,
 * mostly under cover of a black-out. The forms share one pattern: start the black-out, let Advance
 * call the function that switches the map, and close when it no longer runs. Going home also sends
 * the party back and discards the explored map. All of them are made with the same form type, by
 * which a change already going on is recognised.
 */
#include <optional>

#include "game/data/island.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/exploration/black_out.h"
#include "game/screens/exploration/motion.h"
#include "game/screens/exploration/openers.h"
#include "game/screens/main/game_form.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"

namespace game {
namespace {

/// Changes what the game screen shows while the screen is black.
class ViewChange : public SubScreen {
 public:
  void Draw(Graphics& g) override { blackOut_.Draw(g); }

 protected:
  // The slot is set first, so that the game form enters its main state with the new map already
  // current.
  static void Show(Player::MapSlot slot) {
    GetPlayer().currentMapIndex_ = slot;
    GameForm::Current().ChangeState(GameForm::STATE_MAIN);
    GameForm::Current().RefreshTopBar();
  }

  static void LookAt(Pixel point) { GameForm::Current().SetCursor(point.x, point.y, false); }

  static void ShowHome() {
    Show(Player::MAP_HOME);
    LookAt(Map::GetCellCenter(GetPlayer().human_->home_));
  }

  BlackOut blackOut_;
};

class ReturnHome : public ViewChange {
 public:
  explicit ReturnHome(bool asks) : asks_(asks) {}

  void Init() override { blackOut_.Start(); }

  void Update() override {
    // The flag is cleared as it is read, so the question comes once and later updates go on to the
    // black-out.
    if (std::exchange(asks_, false)) return Ask();
    blackOut_.Advance([] {
      ShowHome();
      SendPartyHome();
    });
    if (!blackOut_.IsRunning()) Arrive();
  }

 private:
  void Ask() {
    constexpr int kGoHome = 1;
    const Player& player = GetPlayer();
    const Island* abroad = player.GetSearchIsland();
    if (player.IsCharHomeMap() || !abroad) return Close();
    Await(SubForm::MakeDialog(Phrase(u"<0>の探検を続けますか\n<1>に戻りますか", abroad->GetName(),
                                     player.GetHomeIsland().GetName()),
                              u"続ける\t家に帰る"),
          [this](int answer) {
            // Going home needs no action here: Init has started the black-out, and the next update
            // carries it on.
            if (answer != kGoHome) Close();
          });
  }

  static void SendPartyHome() {
    GetPlayer().human_->GoHome(/*atOnce=*/true);
    // The player's party monsters are picked out of all enemies; the others stay where they are.
    for (const auto& monster : App().humans_[Human::TYPE_ENEMY]) {
      if (!monster->IsPartyMonster()) continue;
      monster->AddCommandHide(false);
      monster->GoHome(/*atOnce=*/true);
    }
  }

  // Runs after the black-out, when ShowHome has made the home map current. Only then can the map
  // of the search be dropped, as it is no longer the one on show.
  void Arrive() {
    Player& player = GetPlayer();
    player.search_.searchIslandIndex_ = player.GetHomeIsland().id_;
    player.map_[Player::MAP_SEARCH].reset();
    Tell(u"帰ってきました");
    Close();
  }

  bool asks_;
};

class ArriveAbroad : public ViewChange {
 public:
  void Init() override { blackOut_.Start(); }

  void Update() override {
    blackOut_.Advance(ShowWharf);
    if (!blackOut_.IsRunning()) Close();
  }

 private:
  static void ShowWharf() {
    Map* map = GetPlayer().GetSearchMap();
    // Without a map to show, the view stays as it is, and the form still closes after the
    // black-out.
    if (!map) return;
    Show(Player::MAP_SEARCH);
    map->SetWharfCurPos();
    GameForm::Current().SetCursor(map->curX_, map->curY_);
  }
};

class MoveCamera : public ViewChange {
 public:
  static constexpr int kUsualLength = 40;

  // A length of 0 stands for the usual 40 frames. Without fromHome the black-out never starts, so
  // the glide begins at once from the present view.
  MoveCamera(Pixel goal, int length, bool fromHome)
      : goal_(goal), length_(length == 0 ? kUsualLength : length) {
    if (fromHome) blackOut_.Start();
  }

  void Update() override {
    if (blackOut_.IsRunning()) return blackOut_.Advance(ShowHome);
    // With a length of 40 the camera moves on steps 1 to 39, and the 40th update closes the form.
    if (++frame_ >= length_) return Close();
    // Easing from where the cursor is by now makes the glide slow down all the more.
    LookAt(EaseOut(GameForm::Current().Camera().GetCursor(), goal_, length_, frame_));
  }

 private:
  const Pixel goal_;
  const int length_;
  int frame_ = 0;
};

// Looks through all open forms; those that are not sub forms give null and are passed over.
bool IsViewChanging() {
  const FormManager& forms = FormManager::GetInstance();
  for (int i = 0; i < forms.GetFormsNum(); ++i) {
    const SubForm* form = SubForm::From(forms.GetForm(i));
    if (form && form->type_ == SubForm::TYPE_VIEW_CHANGE) return true;
  }
  return false;
}

}  // namespace

SubFormPtr CreateReturnHome(bool checkDialog) {
  // A second return is not stacked on a change already going on. The caller gets a wait of 0
  // instead, which it can push like any other form.
  if (IsViewChanging()) return SubForm::MakeWait(0);
  return SubForm::Make<ReturnHome>(SubForm::TYPE_VIEW_CHANGE, checkDialog);
}

SubFormPtr CreateArriveSearchIsland() {
  return SubForm::Make<ArriveAbroad>(SubForm::TYPE_VIEW_CHANGE);
}

// This overload blacks out and shows home before it glides; the one with a wait starts from the
// current view.
SubFormPtr CreateMoveCamera(int posX, int posY) {
  return SubForm::Make<MoveCamera>(SubForm::TYPE_VIEW_CHANGE, Pixel{posX, posY},
                                   MoveCamera::kUsualLength, /*fromHome=*/true);
}

SubFormPtr CreateMoveCamera(int posX, int posY, int wait) {
  return SubForm::Make<MoveCamera>(SubForm::TYPE_VIEW_CHANGE, Pixel{posX, posY}, wait,
                                   /*fromHome=*/false);
}

}  // namespace game
