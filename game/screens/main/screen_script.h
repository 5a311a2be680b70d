#pragma once

#include <deque>
#include <span>
#include <vector>

namespace game {

/// A queue of commands for a scene that is played on the game screen, each an opcode and its
/// arguments. The story is told by fixed events, so no such scene has been written so far.
class ScreenScript {
 public:
  enum Opcode : int { SCR_EVENT, SCR_WAIT, SCR_SCENE, SCR_FADE, SCR_CHANGE_FORM, SCR_SPECIAL };

  /// None while the queue is empty.
  const std::vector<int>* GetFirstScript() const {
    return script_.empty() ? nullptr : &script_.front();
  }
  void ClearScript() { script_.clear(); }

  void AddCommandWait(int wait) { script_.push_back({SCR_WAIT, wait}); }
  void AddCommandEvent(int evtId) { script_.push_back({SCR_EVENT, evtId}); }
  void AddCommandScene(int on) { script_.push_back({SCR_SCENE, on}); }
  void AddCommandFade(int fadeType) { script_.push_back({SCR_FADE, fadeType}); }
  void AddCommandChangeForm(int formId) { script_.push_back({SCR_CHANGE_FORM, formId}); }
  void AddCommandSpecial(std::span<const int> arg) {
    std::vector<int>& command = script_.emplace_back(arg.begin(), arg.end());
    command.insert(command.begin(), SCR_SPECIAL);
  }

 private:
  std::deque<std::vector<int>> script_;
};

}  // namespace game
