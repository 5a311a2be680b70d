#include "game/screens/battle/battle_command.h"
#include "game/screens/companions/openers.h"
#include "game/screens/main/game_form.h"
#include "game/screens/sub/sub_screen.h"

namespace game {
namespace {

/// Stands in for the battle screen while the win of a background battle is played.
class BattleWin : public SubScreen {
 public:
  explicit BattleWin(std::shared_ptr<BattleCommand> command) : command_(std::move(command)) {}

  void Init() override { command_->Init(); }

  void Update() override {
    GameForm::Current().RefreshTopBar();
    if (!command_->Updata()) Close();
  }

  void Draw(Graphics& g) override { command_->Draw(g, 0, 0); }

 private:
  const std::shared_ptr<BattleCommand> command_;
};

}  // namespace

SubFormPtr CreateBattleWin(std::shared_ptr<BattleCommand> command) {
  return SubForm::Make<BattleWin>(SubForm::TYPE_BATTLE_WIN, std::move(command));
}

}  // namespace game
