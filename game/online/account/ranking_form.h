#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "game/util/framework.h"

namespace game {

/// The button that enters a score into the rankings of the account service, and opens their pages
/// in the browser. Only a linked device can enter one. No screen draws the button yet. On the UI
/// thread.
class RankingForm {
 public:
  enum Action : int {
    PROC_TYPE_OPEN = 10,
    PROC_TYPE_OPEN_ALL = 11,  // does nothing
    PROC_TYPE_SET = 20,
    PROC_TYPE_SET_VIEW = 21,  // then shows how the score has done
    PROC_TYPE_SET_OPEN = 22,
    PROC_TYPE_SET_OPEN_ALL = 23,  // does nothing
  };

  /// `type` says which ranking; a touch acts on what was drawn last.
  static void DrawButton(Graphics& g, int x, int y, int type, std::u16string_view score,
                         Action action);
  /// False when the touch was the button's.
  static bool OnTouchEvent(const TouchEvent& e);
  static void DoProcRanking(Action action, int type, const std::u16string& score);

  /// `then` gets the service's answer, and is not called when nothing was entered.
  static void SetRankData(const std::u16string& score, int type,
                          std::function<void(const std::u16string&)> then = {});
  static void SetAndViewRankData(const std::u16string& score, int type);
  /// The page doesn't wait for the score.
  static void SetAndOpenRankData(const std::u16string& score, int type);
  static void OpenRankPage(int type);
  static void OpenAllRankPage();

 private:
  static inline std::u16string value_;
  static inline int type_ = 0;
  static inline Action proc_ = PROC_TYPE_OPEN;
};

}  // namespace game
