#include "tests/game/support/player/windows.h"

#include "game/screens/main/game_form.h"
#include "tests/game/support/player/facts.h"
#include "tests/game/support/player/fighting.h"

namespace game::scripted {
namespace {

bool OffersBack() {
  return PlayedGame::Top()->GetRightSoftLabel() == AppData::softLabels_[AppData::SOFT_MODORU];
}

bool IsTimePassing() {
  if (!PlayedIsland::ShowsForm(AppData::FORMID_GAME)) return false;
  const GameForm::State state = GameForm::Current().GetState();
  return state == GameForm::STATE_MAIN || state == GameForm::STATE_MAP;
}

}  // namespace

void ReturnToMap(Hands& hands, Journal& journal) {
  constexpr int kMostActs = 5000;
  for (int acts = 0; !IsTimePassing(); ++acts) {
    if (acts == kMostActs) throw std::runtime_error("No way out of " + Hands::NameOfTop());
    const FormBase* const top = PlayedGame::Top();
    hands.Wait();  // a screen that has only just opened shows the labels of the last
    if (PlayedGame::Top() != top) continue;
    if (PlayedIsland::ShowsForm(AppData::FORMID_BATTLE)) {
      Fight(hands, journal);
    } else if (OffersBack() || PlayedIsland::ShowsForm(AppData::FORMID_GAME)) {
      hands.Back();
    } else {
      hands.Select();
    }
  }
}

}  // namespace game::scripted
