#pragma once

#include <memory>
#include <optional>

#include "framework/util/geometry/rect.h"
#include "framework/util/text/shared_text.h"
#include "game/numbers/interface_animations.h"
#include "game/online/friends/friend.h"

namespace game {

/// The archive of the screens about friends, and what is drawn from it. All holders share one,
/// which is loaded when it is first drawn from and goes with the last of them.
class FriendPictures {
 public:
  /// Frames beyond the last begin again. Raises when the archive is missing.
  void Draw(Graphics& g, int animation, int x, int y, int frame = 0);
  int CountFrames(int animation);

  /// With the anchors of `Graphics`.
  void DrawNumImage(Graphics& g, int value, int x, int y, int padding = 0, int anchor = 1);
  /// A medal, their number and "get", from the medal's corner.
  void DrawMedals(Graphics& g, int medals, int x, int y);
  /// The panel that suggests a player, for any screen to draw. Answers its area; none when there
  /// is nobody to suggest.
  std::optional<Rect> DrawRandomFriend(Graphics& g, int center, int top);

 private:
  ResourceManager& Archive();

  std::shared_ptr<ResourceManager> resFriend_;
};

// How a player is spoken of.
SharedText PoliteName(const Friend& player);
SharedText HoursAndMinutes(int minutes);
SharedText PlayTimeOf(const Friend& player);

}  // namespace game
