#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "framework/forms/manager/form_manager_base.h"
#include "game/util/framework.h"

namespace game {

/// The game's stack of screens, at 20 updates a second. Around the updates it puts a short pause
/// between two speakers and plays the sounds that were asked for. There is one for the whole run.
class FormManager : public FormManagerBase {
 public:
  static FormManager& GetInstance();
  /// When the application ends.
  static void Destroy();

  void PreUpdate() override;
  void Updated() override;
  void PreDraw() override;
  void Drawn() override;
  bool DoTerminationDialog() override;
  /// Whether to end the game, and what that loses.
  std::u16string MakeQuitQuestion() const;

 private:
  FormManager();
  void PauseBetweenSpeakers();
  bool IsGameUnsaved() const;

  std::optional<int> lastSpeaker_;  // of the talk that was on top at the last update
  int64_t beginUpdateTime_ = 0, beginDrawTime_ = 0;
};

}  // namespace game
