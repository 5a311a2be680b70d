#pragma once

#include <deque>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/util/framework.h"

namespace game {

class ScriptRow;

/// The part of `AppData` that runs the story's events. A started event waits in the player's queue
/// and runs a step at a time; the windows that it makes wait here and are shown one by one.
class Events {
 public:
  /// An event that is about nobody.
  static constexpr int NO_CHAR_TYPE = -99;

  /// False when there is no such event, or when it may not start.
  bool StartEvent(int index, int charType = NO_CHAR_TYPE, int charIndex = 0,
                  std::u16string_view rep = {});
  /// One round, from the screen of id `formId`. True when a window was pushed.
  bool ExeEvent(int formId);
  /// Whether it has run at least once.
  bool CheckEvent(int index) const;
  /// Queues again the past events that open an area which is not hidden. False when there are none.
  bool OpenAreaEvent();

  /// Fills "<0>", "<1>" and so on from `args`, then "<name>" and "<island>".
  static std::u16string Replace(std::u16string_view text, std::u16string_view args = {});
  /// The first row with this opcode, or none.
  static const ScriptRow* SearchScript(const std::vector<ScriptRow>& script, int opcode);

  struct PopupScript {
    std::vector<int> script;
    int id = 0;
    std::u16string message;
  };
  void AddPopupScriptBuffer(std::vector<int> script, int id, std::u16string message);

  std::deque<std::shared_ptr<FormBase>> eventFormStock_;
  std::vector<PopupScript> popupScriptBuffer_;
};

}  // namespace game
