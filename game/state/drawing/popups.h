#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "game/util/framework.h"

namespace game {

/// The part of `AppData` that queues one-line notices. One at a time slides in at the top right of
/// the map, types its text, waits and slides out.
class Popups {
 public:
  static constexpr int NO_FACE = -1;

  /// A text that is in the queue already is dropped. `charID` is the character whose face it shows.
  void AddPopup(std::u16string_view text, int charID = NO_FACE);
  void RemoveAllPopup();
  int GetPopupCount() const { return static_cast<int>(popupBuff_.size()); }
  bool HasPopup(std::u16string_view text) const;

  void UpdataPopup();
  void DrawPopup(Graphics& g, int ofx, int ofy);

 protected:
  Popups();
  ~Popups();

 private:
  class Popup;
  std::vector<std::unique_ptr<Popup>> popupBuff_;
};

}  // namespace game
